/*
 * Fills a card with a room that has one or two owners, or shows its empty look. SetData binds the
 * click and starts loading the picture, which comes back as a broadcast with the room's id.
 * SetTexture2D takes it if the card still shows that room, so a late picture doesn't land on the
 * wrong card.
 */
using System;
using EntryType = KivoroFramework.RoomGoFriendSpaceListPanel.EntryType;

namespace KivoroFramework;

/// <summary>The room of a friend, or of two.</summary>
public class RoomGoFriendRoomListItem : RoomListItem
{
    const int LongestName = 12, Yes = 1;

    public Image RoomIcon;
    public Label RoomName;
    public SceneObject EmptyRoot, ItemRoot;

    [Runtime] FriendRoomInfo _roomData;
    [Runtime] EntryType _selectToggleType;
    [Runtime] bool isListening;

    public void SetData(EntryType selectToggleType, FriendRoomInfo data, Action<FriendRoomInfo> callback)
    {
        // The same object again changes nothing, even if its contents have changed.
        if (data == _roomData)
            return;
        (_selectToggleType, _roomData) = (selectToggleType, data);
        EmptyRoot.SetActive(data.IsEmpty);
        ItemRoot.SetActive(!data.IsEmpty);
        if (data.IsEmpty)
            return;
        Bind(() =>
        {
            RoomGoFriendSpaceListPanel.ClickCard(GetTrackAction(), trackKey, data.space_id, data.user_info_list is [{ } first, ..] ? first.userid : null);
            callback?.Invoke(data);
        });
        // SetData may run many times, but the card listens once.
        if (!isListening)
            Messenger.AddListener<Texture2D, string>(MsgType.RequestRoomIconDone, SetTexture2D);
        isListening = true;
        LoadPicture(data.space_img, RoomIcon, texture => Messenger.Broadcast(MsgType.RequestRoomIconDone, texture, data.space_id));
        var owners = data.user_info_list ?? [];
        // Two names are cut to 12 each to share the line; a single name stays whole.
        RoomName.Text = owners switch
        {
            [var one, var other, ..] => $"{RoomHelper.TrimText(Called(one), LongestName)} & {RoomHelper.TrimText(Called(other), LongestName)}",
            [var one] => Called(one),
            _ => "",
        };
        // Matches a list of exactly one owner.
        Vip.SetActive(owners is [{ vip_type: Yes }]);
        Bff.SetActive(owners is [{ is_bff: Yes }]);
        FillButtonText(data.IsHasEnergy);
        FillFlowerList(data.flowers);
    }

    static string Called(room_user_info user) => string.IsNullOrEmpty(user.notename) ? user.nickname : user.notename;

    public string GetTrackAction() => _selectToggleType == EntryType.MineTab_Friend
        ? RoomGoFriendSpaceListPanel.Card_friend_tab : RoomGoFriendSpaceListPanel.Card_recent_visit_tab;

    void SetTexture2D(Texture2D picture, string spaceId)
    {
        if (RoomIcon != null && spaceId == _roomData?.space_id)
            RoomIcon.Sprite = new(picture);
    }

    protected override void OnDestroy()
    {
        // Otherwise the static Messenger would keep calling a destroyed card.
        if (isListening)
            Messenger.RemoveListener<Texture2D, string>(MsgType.RequestRoomIconDone, SetTexture2D);
        base.OnDestroy();
    }
}
