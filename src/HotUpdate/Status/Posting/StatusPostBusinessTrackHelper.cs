/*
 * Reports page views, taps and publishing times of the status page to the tracking helper. Events
 * of the editing page start from Edit, which adds the page the user came from. The two publishing
 * times differ in page name and unit and meet in the private PageTime.
 */
using static BusinessTrackHelper;

/// <summary>What people do on the status page.</summary>
public static class StatusPostBusinessTrackHelper
{
    const string Editing = "PageActionShowEdit", Publishing = "PageActionShowPublish", Done = "PageActionShowPublishDone";

    static Builder Edit(string previousPage) => new Builder().SetPage(Editing).SetParam("previous_page", previousPage ?? "");

    public static void ShowStatusPostPanel(string previousPage) => ExposePage(Edit(previousPage));
    public static void ClickPostBtn(string previousPage) => ClickWidget(Edit(previousPage).SetActionID("ensure"));
    public static void ClickCloseBtn(string previousPage) => ClickWidget(Edit(previousPage).SetActionID("cancel"));
    public static void ClickImgPicBtn(string previousPage) => ClickWidget(Edit(previousPage).SetActionID("add_pic"));
    public static void ClickEditBtn(string previousPage) => ClickWidget(Edit(previousPage).SetActionID("edit_text"));
    public static void ShowPublishingState() => ExposePage(new Builder().SetPage(Publishing));
    public static void ClickGoSeeBtn() => ClickWidget(new Builder().SetPage(Done).SetActionID("go_view").SetParam("is_matched", 0));

    /// <param name="errorType">Null without an error.</param>
    public static void PageTimePublishingState(bool isSuccess, int? errorType, double seconds) =>
        PageTime(Publishing, isSuccess, errorType, (long)(seconds * 1000));

    /// <summary>What went on when the page had gone.</summary>
    public static void PageTimePublishingStateOnBackground(bool isSuccess, int? errorType, long milliseconds) =>
        PageTime("dressup_update_actionshow", isSuccess, errorType, milliseconds);

    /// <summary>
    /// Takes whole milliseconds: 2.5 seconds from PageTimePublishingState arrive as 2500, and a
    /// fraction of a millisecond is cut off.
    /// </summary>
    static void PageTime(string page, bool isSuccess, int? errorType, long milliseconds)
    {
        var builder = new Builder().SetPage(page).SetDurationTime(milliseconds).SetParam("is_publish_success", isSuccess ? 1 : 0);
        // The class name is needed because the method of the same name here hides the imported
        // one. A null errorType leaves the parameter out, while 0 would be sent.
        BusinessTrackHelper.PageTime(errorType is { } type ? builder.SetParam("error_type", type) : builder);
    }
}
