/*
 * Carries out the buttons of the furniture panel: using the chosen thing, or looking closely at
 * its content. Both report the action while the selection can still be read, and then leave the
 * near view.
 */
using App.Common.Localization;

namespace KivoroFramework;

// Sitting down, taking something into the hand.
public partial class RoomFurniturePanel
{
    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    void OnClickInteractBtn()
    {
        if (Thing is not { AssetConfArtItem: { } art } thing)
        {
            YLog.Error("no furniture " + _selectEntityId);
            return;
        }
        // If the thing can't be used now, the panel stays open and nothing is reported.
        if (!RoomHands.Use(thing, art))
            return;
        Track("interact");
        OnClickCloseBtn();
    }

    void OnClickPreviewBtn()
    {
        // The view, its object and its Furniture component must all exist; if one is missing, the
        // click does nothing.
        if (World?.GetCFurnitureView(_selectEntityId, Room.SpaceId)?.Go.Alive()?.GetInChildren<Furniture>() is not { } thing)
            return;
        Track("view");
        // The near view is left before the content opens. The thing was looked up above, so the
        // selection isn't needed any more.
        OnClickCloseBtn();
        TouchingState.OpenContent(thing);
    }

    /// <summary>
    /// Thing may be gone by now, and the asset id is then null.
    /// </summary>
    void Track(string action) => BusinessTrackHelper.ClickDialog(new BusinessTrackHelper.Builder()
        .SetPage(IsMeRoom ? "PageMySpace" : "PageFriendSpace").SetCard("furniture_inter_card").SetActionID(action)
        .SetParam("space_id", Room.SpaceId).SetParam("asset_id", Thing?.RoomObjInfo?.asset_id));
}
