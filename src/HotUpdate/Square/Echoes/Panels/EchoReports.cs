/*
 * Builds the entries of a report sheet and opens it. OfContent and OfPlace differ only in the
 * title key and scene that they hand to Item, which translates the title and writes the content
 * model as JSON. Ask takes the finished entries and drops the null ones, so a caller can pass null
 * for a choice that doesn't apply.
 */
using System.Globalization;
using App.Common.Localization;

/// <summary>Lets the phone ask what of a post is wrong: what it says, or the place it tells.</summary>
static class EchoReports
{
    const string Content = "global_sheetbutton_general_select_showoffcontent", Place = "global_sheetbutton_general_select_showoffposition";

    /// <summary>
    /// Longitude comes first. The invariant culture keeps the decimal point, so 12.5 and 41.25 give
    /// "12.5,41.25"; a decimal comma would blur where one number ends.
    /// </summary>
    public static string Position(double longitude, double latitude) => string.Create(CultureInfo.InvariantCulture, $"{longitude},{latitude}");

    public static MultiReportDataClassParams OfContent(ReportProcessKey key, BaseReportContentModel content, string userId) =>
        Item(Content, "showOffContent", key, content, userId);

    public static MultiReportDataClassParams OfPlace(ReportProcessKey key, BaseReportContentModel content, string userId) =>
        Item(Place, "showOffPlace", key, content, userId);

    static MultiReportDataClassParams Item(string title, string scene, ReportProcessKey key, BaseReportContentModel content, string userId) => new()
    {
        report_title = LanguageManager.Instance.GetStringForKey(title),
        report_params = new()
        {
            processKey = key.ToString(), reportedUserId = userId, reportedContent = Json.Write(content), reportedScene = scene,
            reportedReasonCode = "", reportedReasonContent = "", businessCode = "", region = "", previousPage = "",
        },
    };

    /// <summary>Parts that are null are left out.</summary>
    public static void Ask(params MultiReportDataClassParams[] items) =>
        ReportExamineMdu.Instance.MReportCtrl.DoReportMulti(new() { multi_report_items = [.. System.Linq.Enumerable.Where(items, item => item != null)] });
}
