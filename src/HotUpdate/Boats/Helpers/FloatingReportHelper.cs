/*
 * Fills in report parameters and hands them to MReportCtrl: ReportUser sends a single set about a
 * person, ReportUserAndContent a list of two items. In both, the scene serves as reportedScene and
 * as businessCode.
 */
using App.Common.Localization;

/// <summary>Reports of somebody in the other boat.</summary>
public static class FloatingReportHelper
{
    const string Page = "FloatingScene", Person = "REPORT_USER", OfPerson = "User_Report";

    public static void ReportUser(string uid, string nickName, string profile, string reportedContent, string scene) => ReportExamineMdu.Instance.MReportCtrl.DoReportUserAndContent(new()
    {
        reportedType = Person, processKey = OfPerson, reportedUserId = uid, reportedUserName = nickName, reportedUserIcon = profile, reportedContent = reportedContent,
        reportedScene = scene, businessCode = scene, region = "", previousPage = Page,
    });

    /// <summary>The user chooses between the person and what was said.</summary>
    public static void ReportUserAndContent(string uid, string nickName, string profile, string groupId, string roomId, string scene)
    {
        // Both choices carry this JSON, so a report of the person also names the group and the
        // room.
        string said = Json.Write(new { groupId, roomId });
        ReportExamineMdu.Instance.MReportCtrl.DoReportMulti(new()
        {
            multi_report_items =
            [
                Choice(Person, OfPerson, uid, "settings_report_user_type_title"), Choice("REPORT_CHAT", "Report_Floating_Text_Im", groupId, "settings_details_report_category_message"),
            ],
        });

        // Takes nickname, picture, scene and said from the enclosing method. What lands in
        // reportedUserId depends on the choice: uid for the person, groupId for the messages; name
        // and picture are the person's in both.
        MultiReportDataClassParams Choice(string type, string process, string whom, string title) => new()
        {
            report_title = LanguageManager.Instance.GetStringForKey(title),
            report_params = new()
            {
                reportedType = type, processKey = process, reportedReasonCode = "", reportedUserId = whom, reportedUserName = nickName, reportedUserIcon = profile,
                reportedReasonContent = "", reportedContent = said, reportedScene = scene, businessCode = scene, region = "", previousPage = Page,
            },
        };
    }
}
