/*
 * Keeps the camera on one avatar and sorts out what is touched meanwhile. LookAtTran has to be set
 * first; Enter and ChangeTarget then point the camera at it. Store.CurSelectUserId tells Update
 * whether a tapped avatar is the one already shown, which is poked, or another, which MoveOn
 * selects and goes near.
 */
using static BaseRoomStateMachine;

/// <summary>Close to one avatar. A tap on another one moves on.</summary>
public abstract class BaseNearCameraState(CRoomStateMachine machine) : TouchingState(machine)
{
    const float PressSeconds = 0.4f;

    /// <summary>Set before this mode is asked for, or its target changes.</summary>
    public static Transform LookAtTran;

    /// <summary>
    /// A static field outlives the room, so it is registered to be cleared on a reset.
    /// </summary>
    static BaseNearCameraState() => TestReset.Register(static () => LookAtTran = null);

    public override void Enter(params object[] args)
    {
        _roomWaitInput.Initial(PressSeconds);
        ChangeTarget();
        if (Store.RoomType != App.RoomType.POI)
            OpenRoomPlayerPanel();
    }

    /// <summary>
    /// Called from Enter, and again when the target changes without leaving the mode; the panel
    /// hook runs before the camera moves.
    /// </summary>
    public void ChangeTarget()
    {
        OnChangeTargetOpenPanel();
        FocusAvatar();
    }

    protected virtual void OnChangeTargetOpenPanel() { }

    protected virtual void FocusAvatar()
    {
        if (LookAtTran != null && RoomCamera is { } camera)
            camera.FocusOnAvatar(LookAtTran, true);
        else
            YLog.Error("LookAtTran is nil!");
    }

    void OpenRoomPlayerPanel()
    {
        string user = Store.CurSelectUserId;
        // The selected user may have no avatar in this room, and then no panel opens.
        if (!string.IsNullOrEmpty(user) && World.GetCRoomAvatar(user, SpaceId) != null)
            ShowPlayerPanel(user);
    }

    static void ShowPlayerPanel(string user) =>
        Panels.ShowUI(UIType.RoomPlayerPanel, user, user == Me ? RoomPlayerPanel_SubType.Self : RoomPlayerPanel_SubType.Friend);

    public override void Update()
    {
        _roomWaitInput.WaitInput(out var tapped, out var pressed, out _);
        // A prop that opens ends the frame: no bubble is closed and a press isn't looked at.
        if (tapped is Furniture thing && OpenProp(thing))
            return;
        if (tapped != null)
            Messenger.Broadcast(MsgType.NearStateClickOtherToCloseBubble);
        if (tapped is Furniture shown)
            OpenContent(shown);
        if (tapped is RoomPlayer other)
        {
            // With A selected, a tap on A pokes and leaves the method, while a tap on B moves on
            // and still lets a press be handled.
            if (other.Uid == Store.CurSelectUserId)
            {
                Poke(other.Uid);
                return;
            }
            MoveOn(other);
        }
        else if (tapped is Flower flower)
        {
            SelectFlower(flower);
        }
        if (pressed is RoomPlayer avatar)
            Press(avatar);
    }

    /// <summary>They feel it, and may say something.</summary>
    void Poke(string user)
    {
        // One's own avatar isn't poked, and the message goes out only when LetPoke agrees.
        if (user != Me && RoomAnimHelper.LetPoke(user, SpaceId))
            NativeUtil.SendMessageByTargetId(user, new { assetId = "pokeMessage", space_id = SpaceId }, "QV:NotStoredActiveAction");
    }

    void MoveOn(RoomPlayer avatar)
    {
        // Written first, even when empty, so that the next tap is compared with this avatar.
        Store.CurSelectUserId = avatar.Uid;
        // An avatar without a user has nothing to show, so the old panel closes and the camera
        // stays; the broadcasts below go out all the same.
        if (string.IsNullOrEmpty(avatar.Uid))
        {
            Panels.CloseUI(UIType.RoomPlayerPanel);
        }
        else
        {
            ShowPlayerPanel(avatar.Uid);
            Panels.ShowUI(UIType.RoomFurniturePanel, avatar.Uid);
            GoNear(avatar.Uid);
        }
        Messenger.Broadcast(MsgType.SelectRoomNearCameraStateRoomPlayer, avatar);
        Messenger.Broadcast(MsgType.NearStateClickOtherToCloseBubble);
    }

    public override void Exit()
    {
        Panels.CloseUI(UIType.RoomOperateStatePanel);
        Panels.CloseUI(UIType.RoomPlayerPanel);
    }
}
