/*
 * Reports views, clicks and time spent to the statistics, each event tied to a page and mostly to
 * a card on it. On starts the builder for nearly all of them, and the methods add what is special
 * to their event. Apart from the time spent, the chosen state and the post's activity, they depend
 * only on their arguments.
 */
using System;

namespace KivoroFramework;

// What the statistics learn.
public partial class ShowOffMainPanel
{
    /// <summary>
    /// The events are told apart by these names, so a changed one would count as a new page.
    /// </summary>
    const string EditPage = "PageEditShowOff", MatchPage = "PageMatchShowOff", ConfirmPage = "PageConfirmShowOff", DressPage = "PageQuickDressChange";

    /// <summary>
    /// A new builder for each event, so nothing carries over from the last one. Without a card the
    /// event concerns the page or, with an asset id, a piece of clothing.
    /// </summary>
    static BusinessTrackHelper.Builder On(string page, string card = null)
    {
        var builder = new BusinessTrackHelper.Builder().SetPage(page);
        return card == null ? builder : builder.SetCard(card);
    }

    static void ShowOffEditExposeBusinessTrack() => BusinessTrackHelper.ExposePage(On(EditPage));
    static void ShowOffMatchExposeBusinessTrack() => BusinessTrackHelper.ExposePage(On(MatchPage));
    /// <summary>
    /// Sent on each entry into MatchDone, coming back from Saving included.
    /// </summary>
    static void ExposeShowOffMatchingDoneBusinessTrack() => BusinessTrackHelper.ExposePage(On(ConfirmPage));
    /// <summary>
    /// From seconds to whole milliseconds: 12.5 becomes 12500.
    /// </summary>
    void ShowOffConfirmStayDurationBusinessTrack() => BusinessTrackHelper.PageTime(On(ConfirmPage).SetDurationTime((long)(_stayTime * 1000)));
    static void ClickKeyBoardBtnBusinessTrack() => BusinessTrackHelper.ClickWidget(On(EditPage, "keyboard_card"));
    static void ReleaseAudioCancelRecordingBusinessTrack() => BusinessTrackHelper.ClickWidget(On(EditPage, "cancel_voice_card"));
    static void ReleaseAudioRecordingBusinessTrack() => BusinessTrackHelper.ClickWidget(On(EditPage, "voice_card"));
    static void ClickKeyBoardNextBtnBusinessTrack() => BusinessTrackHelper.ClickWidget(On(EditPage, "text_card"));
    /// <summary>
    /// Sent by SetPanelState when it opens the movements, whichever button led there.
    /// </summary>
    static void ClickOpenPropPanelBusinessTrack() => BusinessTrackHelper.ClickWidget(On(ConfirmPage, "change_action"));
    /// <summary>
    /// Reported under the dress page, whichever of the three panels was open.
    /// </summary>
    static void ClickDoneThreePanelBusinessTrack() => BusinessTrackHelper.ClickWidget(On(DressPage, "finish_card"));

    static void ClickQuickPostBusinessTrack() => BusinessTrackHelper.ClickWidget(On(EditPage, "fast_show_off_card"));

    static void ClickPrivacySettingBusinessTrack(bool isPublic) =>
        BusinessTrackHelper.ClickWidget(On(ConfirmPage, isPublic ? "all_visitor" : "only_friend"));

    static void ClickShowoffDownBusinessTrack() => BusinessTrackHelper.ClickWidget(On(ConfirmPage, "post_show_off").SetActivityId(null));

    /// <summary>
    /// A post without an activity reports an empty id and type 0. curInfo itself has to exist.
    /// </summary>
    void ClickPostBusinessTrack() => BusinessTrackHelper.ClickWidget(On(EditPage, "show_off_card").SetActionID("ensure")
        .SetActivityId(curInfo.activity_info?.activityId ?? "").SetActivityType(curInfo.activity_info?.activityType ?? 0).SetParam("is_fast_show_off", 0));

    static void ClickEditExitConfirmBusinessTrack() => ConfirmExit(EditPage);
    static void ClickMatchExitConfirmBusinessTrack() => ConfirmExit(MatchPage);
    static void ClickMatchDoneExitConfirmBusinessTrack() => ConfirmExit(ConfirmPage);
    /// <summary>
    /// Shared by the three exits, which differ only in the page.
    /// </summary>
    static void ConfirmExit(string page) => BusinessTrackHelper.ClickDialog(On(page, "exit_page_popup").SetActionID("confirm_exit"));

    /// <summary>
    /// Has to run before the work flow changes, since the state tells which page is being left.
    /// Saving reports nothing.
    /// </summary>
    void ExitConfirmBusinessTrack()
    {
        if (_curWorkFlowState == ShowOffWorkFlowState.Edit)
            ClickEditExitConfirmBusinessTrack();
        else if (_curWorkFlowState == ShowOffWorkFlowState.Matching)
            ClickMatchExitConfirmBusinessTrack();
        else if (_curWorkFlowState == ShowOffWorkFlowState.MatchDone)
            ClickMatchDoneExitConfirmBusinessTrack();
    }

    /// <summary>
    /// Seen and clicked clothes carry the same page and asset id, so the two can be set against
    /// each other.
    /// </summary>
    static void ExposeSuitsListBusinessTrack(string assetId) => BusinessTrackHelper.RView(On(DressPage).SetAssetId(assetId));
    static void ClickSuitItemBusinessTrack(string assetId) => BusinessTrackHelper.ClickWidget(On(DressPage).SetAssetId(assetId));
    static void ClickChangeSuitRefreshBusinessTrack() => BusinessTrackHelper.ClickWidget(On(DressPage, "more_dress"));

    static void ShowActivityList(string name, string id) => BusinessTrackHelper.ViewWidget(ActivityCard(name, id));
    public void ClickActivityItem(string name, string id) => BusinessTrackHelper.ClickWidget(ActivityCard(name, id));
    static void ShowAllActivityBtn() => BusinessTrackHelper.ViewWidget(On(EditPage, "all_activity"));
    internal static void ClickAllActivityBtn() => BusinessTrackHelper.ClickWidget(On(EditPage, "click_all_activity"));

    /// <summary>
    /// Used for both seeing and clicking an activity, which keeps the two events alike in all but
    /// their kind.
    /// </summary>
    static BusinessTrackHelper.Builder ActivityCard(string name, string id) =>
        On(EditPage, "activity_card").SetActivityId(id).SetParam("activity_name", name);
}
