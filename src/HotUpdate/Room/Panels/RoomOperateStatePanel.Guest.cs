/*
 * Handles the buttons a visitor gets in someone else's room. Guest_OnAwake connects them and
 * ShowGuestButtons sets the starting state, with the sub bar closed. Toys and notes first pass
 * IsMyAccountFrozen, which tells the player why nothing happens; notes go through further checks
 * on the owner's account and permission. A like is sent to the server, and isLiking keeps a second
 * one back until the answer is there. The couple title and level are filled in here as well.
 */
using System.Linq;
using App;
using App.Common.Localization;

namespace KivoroFramework;

// What a guest can do in a friend's room: bring toys, leave a note, like it.
public partial class RoomOperateStatePanel
{
    const int FriendsOnly = 1;
    /// <summary>
    /// The text key shown when the owner of the room is suspended, and the effect played after a
    /// like that went through.
    /// </summary>
    const string FrozenFriend = "global_security_toast_otheraccout_fmb", LikeEffect = "26020309591710030000800";

    /// <summary>
    /// True from the press until the answer, so quick presses send one request.
    /// </summary>
    bool isLiking;

    void Guest_OnAwake()
    {
        viewRef.FriendInteractionBtn.OnClick.Add(OnClickFriendInteractionBtn);
        viewRef.FriendBtnBack.OnClick.Add(OnClickFriendBackBtn);
        viewRef.FriendBtnToyItem.OnClick.Add(OnClickFriendToyItemBtn);
        viewRef.FriendBtnNoteItem.OnClick.Add(OnClickFriendNoteBtn);
        viewRef.BtnFriendLike.onClick = OnClickFriendLike;
    }

    /// <summary>
    /// Sets each button anew, so it can be called again for another room. Couple rooms and public
    /// rooms can't be liked.
    /// </summary>
    void ShowGuestButtons()
    {
        Show(true, viewRef.FriendInteractionBtn.SceneObject);
        Show(false, viewRef.FriendSubBar.SceneObject);
        Show(!IsCoupleRoom && !RoomType.IsPublic(), viewRef.BtnFriendLike.SceneObject);
        SetFriendNoteBtn();
    }

    /// <summary>A note without a board would be seen by nobody.</summary>
    void SetFriendNoteBtn() => Show(Room.GetNoteBoardFurnitureInfo(Uid) != null, viewRef.FriendBtnNoteItem.SceneObject);

    void OnClickFriendInteractionBtn()
    {
        RoomBusinessTrackHelper.ClickFriendInteractCard(Room.SpaceId);
        OpenBar(viewRef.FriendInteractionBtn.SceneObject, viewRef.FriendSubBar);
    }

    /// <summary>
    /// Takes the same button and bar as the opening above; the two calls have to stay a pair.
    /// </summary>
    void OnClickFriendBackBtn() => CloseBar(viewRef.FriendInteractionBtn.SceneObject, viewRef.FriendSubBar);

    /// <summary>
    /// Static, so the space id is handed in by the caller instead of being read here.
    /// </summary>
    static void TrackFriend(string card, string spaceId) => BusinessTrackHelper.ClickWidget(
        new BusinessTrackHelper.Builder().SetPage(FriendPage).SetCard(card).SetParam("space_id", spaceId));

    static void OnClickFriendShareItem(string spaceId) => TrackFriend("share_card", spaceId);
    static void OnClickFriendAvatarGroupBtnTrack(string spaceId) => TrackFriend("space_visitor_card", spaceId);

    void SetCoupleTitle()
    {
        // Takes two owners at most, and a missing room gives an empty list. The title needs both:
        // with one name it stays empty rather than showing half a couple.
        string[] names = [.. (Room.GetRoomInfo<RoomInfoNew>()?.GetRoomOwnerUserIds() ?? []).Take(2).Select(Room.GetUserNameFromDynamic)];
        viewRef.FriendRoomName.Text = names.Length == 2 ? FormatCoupleName(names[0], names[1]) : "";
        SetFriendCoupleRoomLevel();
    }

    /// <summary>
    /// The translated text holds a %s for the level. Level 5 puts a 5 there; when the level isn't
    /// known, the place is left empty.
    /// </summary>
    void SetFriendCoupleRoomLevel() => viewRef.FriendCoupleSpaceLevel.Text =
        Text("mine_profile_couplespace_grade_lv").Replace("%s", $"{Room.PersonalRoomData?.OwnedSpaceInfo?.CoupleLevel}");

    static string FormatCoupleName(string one, string other) => $"{RoomHelper.TrimText(one, 12)} & {RoomHelper.TrimText(other, 12)}";

    /// <summary>
    /// Not a mere question: it also shows the toast when the answer is yes, so callers just return.
    /// Missing account data counts as not frozen.
    /// </summary>
    static bool IsMyAccountFrozen()
    {
        if (DataManager.GetMyAvatarInfo()?.accountState != AccountState.Suspended)
            return false;
        Toast(Frozen);
        return true;
    }

    void OnClickFriendToyItemBtn()
    {
        // Checked before anything is tracked or moved, so a suspended player leaves no click
        // behind.
        if (IsMyAccountFrozen())
            return;
        SetRoomUpperPos();
        RoomBusinessTrackHelper.ClickFriendToyCard(Room.SpaceId);
        OpenToys();
    }

    void OnClickFriendNoteBtn()
    {
        // The checks run from the player to the owner to the permission, and the first that fails
        // gives the only message.
        if (IsMyAccountFrozen())
            return;
        if (Room.AccountState == (int)AccountState.Suspended)
        {
            Toast(FrozenFriend);
            return;
        }
        // Tracked before the permission is known, so a press that ends in the friends-only toast
        // is counted too.
        RoomBusinessTrackHelper.ClickFriendPostNote(Room.SpaceId);
        // The rest runs only if the account check calls back. The permission is read at that
        // moment, not at the press.
        RoomMgr.Instance.OnAccountStateTipsAction(Me, () =>
        {
            if (Room.PersonalRoomData?.GetMainUserNotePermission() == FriendsOnly && !DataManager.IsFriend(Uid))
            {
                Toast("kzone_personalspace_space_toast_notfriendfornotesboard");
                return;
            }
            // Both panels are closed before the note panel opens for this room's owner.
            UIManager.Instance.CloseUI(UIType.RoomPlayerPanel);
            UIManager.Instance.CloseUI(UIType.RoomFurniturePanel);
            Open(UIType.RoomPostNotePanel, Uid);
        });
    }

    void OnClickFriendLike()
    {
        if (isLiking)
            return;
        isLiking = true;
        RoomBusinessTrackHelper.ClickWidgetLikeCard(Room.SpaceId);
        // There may be no call at all. Then no answer will come to reset isLiking, so it is reset
        // right here.
        var call = Net.LikePublish(Room.SpaceId);
        if (call == null)
            isLiking = false;
        else
            call.completed += () =>
            {
                // Reset before the check on this, and for failures too, so that a failed like can
                // be tried again.
                isLiking = false;
                // A valid answer brings its text key in msg_key, a failed one in the error. Either
                // is translated below, and an empty one shows nothing.
                string word = call.IsValid ? (string)call.Result?["msg_key"] : call.Error.msg;
                if (this == null)
                    return;
                if (!string.IsNullOrEmpty(word))
                    UIManager.Instance.ShowMessage(LanguageManager.Instance.GetX7FLanguage(word));
                // A failed like shows its message but no burst.
                if (call.IsValid)
                    PanelBurst.Play(LikeEffect, viewRef.BtnFriendLike.Transform.Find("PanelEffect"));
            };
    }
}
