/*
 * Handles what happens to the seats from frame to frame: a resized window, the props of the
 * avatars and presses on the screen. OnUpdate does nothing until seats exist. A press is cast as a
 * ray into the scene, and the user data of the seat it hits decides between the profile page and a
 * request to change seats. The tracking methods report clicks through one builder that fills in
 * the room's parameters.
 */
using System.Linq;
using System.Numerics;
using static BusinessTrackHelper;

namespace VoiceRooms;

// A finger on a free seat asks for it, one on somebody shows who they are.
public partial class GeneralRoomSeatCtrl
{
    const float SEAT_CLICK_COOLDOWN = 1, BetweenLooks = 0.25f;
    const int MicrophoneOn = 1;

    bool isNewWindow;
    /// <summary>
    /// Negative infinity lets the first request through whatever the clock says, since the time
    /// passed then counts as infinite.
    /// </summary>
    double lastSeatClickTime = double.NegativeInfinity, lastLook;

    VoiceRoomModel VoiceRoom => GeneralRoomMdu.VoiceRoomMdu.Model;

    public override void OnUpdate()
    {
        if (microSeatDict.Count == 0)
            return;
        // The canvas follows the window a frame later.
        bool wasNew = isNewWindow;
        // PlaceSeats stores the size it placed for. After a resize the seats are placed in that
        // frame, and once more in the next because wasNew is still true; the frame after that does
        // nothing.
        isNewWindow = shownOn != new Vector2(Screen.Width, Screen.Height);
        if (isNewWindow || wasNew)
        {
            // The map must be adjusted first, because PlaceSeats calculates positions from it.
            Stage.gameMap.AdjustCharacterArea();
            PlaceSeats();
        }
        if (Time.Now - lastLook >= BetweenLooks)
        {
            lastLook = Time.Now;
            foreach (var seat in microSeatDict.Values)
                seat.AvatarCtrl?.MindProps();
        }
        // Press uses Camera.Main directly, so it is checked here. Presses that land on UI stay
        // with the UI.
        if (Input.IsPointerPressed && Camera.Main != null && !RaycastUtility.IsPointerOverUIObject())
            Press();
    }

    void Press()
    {
        // The phone shows the picture first, and who holds it when that is closed.
        foreach (var seat in microSeatDict.Values)
            seat.AvatarCtrl?.OnClickProp();
        if (!Physics.Raycast(Camera.Main.ScreenRay(Input.PointerPosition), out var hit, 1000, Layers.Mask("Space")))
            return;
        var circle = hit.Collider.GetInParents<GeneralRoomAvatarHeadCircle>(true);
        if (circle == null)
        {
            YLog.Error("not found target component: " + hit.Collider.SceneObject.Name);
            return;
        }
        // The model makes an entry for a seat it does not know yet, so the result can be read
        // directly. A null UserInfo means that the seat is free.
        if (GeneralRoomMdu.Model.GetOrAddUserDataBySeatId((uint)circle.SeatNum).UserInfo is { } user)
        {
            EventSystem.Answer();
            OpenProfilePage(user.Uid);
            ClickSeatAvatarTrack(user.Uid);
        }
        else
            RequestSeatChange(circle.SeatNum);
    }

    /// <summary>
    /// One wait covers all seats. After a request at 10.0 another at 10.6 is dropped, and one at
    /// 11.0 passes. A dropped request does not start the wait again.
    /// </summary>
    public void RequestSeatChange(int seat)
    {
        if (Time.Now - lastSeatClickTime < SEAT_CLICK_COOLDOWN)
            return;
        lastSeatClickTime = Time.Now;
        EventSystem.Answer();
        GeneralRoomMdu.VoiceRoomMdu.VoiceRoomManager.RequestChangeSeats(VoiceRoomConst.ERoomBizType.KivChat, seat);
    }

    /// <summary>
    /// Without cached content the image wall and the couple info go out as null, and the page is
    /// opened all the same.
    /// </summary>
    public void OpenProfilePage(string uid)
    {
        GeneralRoomMdu.CtrlGroup.NetCtrl.GetUserData(uid, out var content, out var profile);
        var model = GeneralRoomMdu.Model;
        var room = VoiceRoom.EnterParams.RoomBaseInfo;
        NativeUtil.OpenVoiceRoomProfilePage(uid, profile, content?["image_wall"], content?["couple_info"], model.IsRoomOwner(DataManager.GetMyUid()) ? 1 : 0,
            room.RoomId, room.ImGroupId, room.RoomType, room.RoomBizType, room.ShowId, model.GreetingKeys, "message_chat_sayhi_fromkivshow", GetMicOpen(uid));
    }

    /// <summary>
    /// Somebody without a microphone entry counts as open, as does everybody while the list is
    /// missing. The answer is false only for an entry whose type is not MicrophoneOn.
    /// </summary>
    public bool GetMicOpen(string uid) => GeneralRoomMdu.Model?.MultiMicInfo?.MicInfoMap.Values.FirstOrDefault(m => m.Uid == uid) is not { } microphone || microphone.MicType == MicrophoneOn;

    public void ClickSeatAvatarTrack(string uid) => ClickWidget(Clicked("avatar_card").SetFriendId(uid));

    public void ClickSeatTrack(string uid) => ClickWidget(Clicked("voice_room_card").SetActionID("seat").SetParam("user_location", "on_mic"));

    Builder Clicked(string card) => new Builder().SetPage("PageVoiceRoom").SetCard(card).SetParam("room_id", VoiceRoom.CurrentRoomId).SetParam("show_id", VoiceRoom.CurrentShowId)
        .SetParam("game_id", VoiceRoom.CurrentGameId).SetParam("homeowner_user_id", VoiceRoom.RoomOwnerUserId);
}
