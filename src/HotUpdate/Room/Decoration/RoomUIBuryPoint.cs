/*
 * Sends the statistics events of decorating. Each event starts from a new Builder, so nothing
 * carries over from one to the next, and goes to the BusinessTrackHelper method for its kind: a
 * card or dialog seen, a click, or time spent. On is the start for cards on the decorate page,
 * Dialog the one for popups.
 */
using static BusinessTrackHelper;

/// <summary>What people do while they decorate, as the statistics know it.</summary>
public static class RoomUIBuryPoint
{
    /// <summary>
    /// These texts are sent as they are, so a changed one arrives as a different page or card.
    /// </summary>
    const string Page = "PageDecorate", Extend = "extend_cube_popup_card", Soon = "coming_soon_popup_card";

    static Builder On(string card) => new Builder().SetPage(Page).SetCard(card);
    /// <summary>
    /// Sets no page. Where a popup is shown, the decorate page is given as the previous one
    /// instead; clicks in it name just card and action.
    /// </summary>
    static Builder Dialog(string card) => new Builder().SetCard(card);

    public static void UnlockCubeGuideCard() => ViewCard(On("unlock_cube_guide_card"));
    public static void SoftDecorateCard() => ClickWidget(On("soft_decorate_card"));
    public static void HardDecorateCard() => ClickWidget(On("hard_decorate_card"));
    public static void ExtendCubePopupCardExposure() => ViewDialog(Dialog(Extend).SetPreviousPage(Page));
    public static void SpaceUnlockDetailExposure() => ViewDialog(Dialog("kiv_friend_guide_popup_card").SetPreviousPage(Page));
    public static void ExtendCubePopupCardClickInvite() => ClickDialog(Dialog(Extend).SetActionID("invite"));
    public static void ExtendCubePopupCardClickClose() => ClickDialog(Dialog(Extend).SetActionID("close"));
    public static void ComingSoonPopupCardExposure() => ViewDialog(Dialog(Soon).SetPreviousPage(Page));
    public static void ComingSoonPopupCardClickConfirm() => ClickDialog(Dialog(Soon).SetActionID("confirm"));
    public static void ComingSoonPopupCardClickClose() => ClickDialog(Dialog(Soon).SetActionID("close"));
    public static void AddSpaceCard() => ClickWidget(On("add_cube_card"));
    /// <summary>
    /// Both recycle events share one card, and the action id alone tells them apart.
    /// </summary>
    public static void RecycleCardSoft() => ClickWidget(On("recycle_card").SetActionID("soft"));
    public static void RecycleCardHard() => ClickWidget(On("recycle_card").SetActionID("hard"));

    /// <param name="time">In milliseconds.</param>
    public static void PageDecorateStayTime(long time) => PageTime(new Builder().SetPage(Page).SetDurationTime(time));

    /// <summary>
    /// The space id is read at the moment of the call, so call it while the store is still on the
    /// decorated space.
    /// </summary>
    public static void PageDecorateSave() =>
        ClickWidget(On("finish_card").SetParam("space_id", DataManager.Instance.RoomDataModule.SpaceId));

    /// <summary>Isn't counted.</summary>
    public static void PageDecorateNewSave(bool isSave) { }

    public static void PageInvite(string actionID, string previousPage) =>
        ClickWidget(new Builder().SetPage("PageInvite").SetActionID(actionID).SetPreviousPage(previousPage));
}
