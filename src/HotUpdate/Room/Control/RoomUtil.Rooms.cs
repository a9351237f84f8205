/*
 * Opens a room in its scene and closes it again. CreateRoom clears what ran before under the same
 * space id, ties scene objects to the room's entity, fills the store, starts the managers and adds
 * the state machine last. ClearRoom goes the other way: it sends the machine through its quit
 * state, quits the managers and calls the callback CreateRoom kept. That callback is a single
 * static field, so it belongs to the room opened last.
 */
using System;
using static BaseRoomStateMachine;

// A room's beginning and end.
public static partial class RoomUtil
{
    const string SceneName = "sc_room_RoomStart";

    static Action onRoomDestroy;

    /// <summary>
    /// A static constructor runs once, so the reset of these two static values is registered once.
    /// </summary>
    static RoomUtil() => TestReset.Register(static () => (onRoomDestroy, ProfileEnterNote) = (null, false));

    /// <summary>Ties the room's entity to the scene and lets its modes begin, as soon as the room's data is there.</summary>
    public static void CreateRoom(EnterRoomSceneMsg enterParams, Action OnRoomInit = null, Action OnRoomDestory = null)
    {
        if (enterParams == null)
        {
            YLog.Error("enterParams is null");
            return;
        }
        string spaceId = enterParams.SpaceId;
        // Must come before onRoomDestroy is set below: ClearRoom calls and empties that field, so
        // the other way round the new room's callback would be spent on the old one.
        ClearRoom(spaceId);
        OnRoomInit?.Invoke();
        onRoomDestroy = OnRoomDestory;
        // OnRoomInit has already run by now, even if there turns out to be no room entity.
        if (RoomMgr.Instance.ECSRoomWorld?.GetCRoom(spaceId) is not { } room)
            return;
        // If the scene object isn't found, the roots below become null as well, and the methods
        // that attach models to them then do nothing.
        room.RoomRoot = SceneObject.Find(SceneName);
        room.FurnitureRoot = ChildOf(room.RoomRoot, "Root");
        room.UI_3D_Root = ChildOf(room.RoomRoot, "Root/room_3d_ui_root");
        room.RoomSlotRoot = ChildOf(room.RoomRoot, "Root/room_slot_root");
        if (room.UI_3D_Root != null)
            room.UI_3D_Root.SetActive(false);
        // Cast by number to the RoomType declared in this class: 0 is Single, 1 is Attach.
        var kind = (RoomType)enterParams.roomType;
        SetCameraActive(room.RoomRoot, kind);
        SetRoomEnvActive(room.RoomRoot, kind);
        NetManager.Instance.RoomNet.Init();
        NetManager.Instance.ItemShopNet.Init();
        // Stored before the machine exists, since IsFullScreen and so the place of any error panel
        // are read from it.
        DataManager.Instance.RoomDataModule.RoomSceneMsg = enterParams;
        SetRoomState(enterParams);
        RoomMgr.Instance.Init();
        RoomAudioMgr.Instance.Init();
        ShowMutterKeyboard(kind);
        // Comes last because the room's modes begin with it, and they need roots, store and
        // managers in place. ClearRoom also tells by this component that there is something to
        // clear.
        RoomMgr.Instance.ECSRoomWorld.AddRoomComponent(spaceId, nameof(CRoomStateMachine));
    }

    static SceneObject ChildOf(SceneObject root, string path) => root != null && root.Transform.Find(path) is { } child ? child.SceneObject : null;

    /// <summary>Whatever fails on the way holds up nothing of the rest.</summary>
    public static void ClearRoom(string spaceId)
    {
        // With no machine, or one without data, there is nothing to quit and the callback isn't
        // called.
        if (RoomMgr.Instance.ECSRoomWorld?.GetCRoomStateMachine(spaceId) is not { RoomDataModule: not null } machine)
            return;
        Guard(() =>
        {
            if (machine.RoomStateMachine == null)
                return;
            machine.CurState = StateType.RoomQuitState;
            // Switches at once; setting CurState alone would wait for the next frame, when the
            // managers have already quit.
            machine.SwitchState();
        });
        RoomMgr.Instance.Quit();
        Guard(RoomAudioMgr.Instance.Destroy);
        Guard(onRoomDestroy);
        // Emptied so that a second clearing doesn't call it again.
        onRoomDestroy = null;

        static void Guard(Action step)
        {
            try
            {
                // A null step is simply skipped, so a room opened without a callback needs no
                // check.
                step?.Invoke();
            }
            catch (Exception e)
            {
                YLog.Error(e, "ClearRoom");
            }
        }
    }

    // These stand in the room's scene for a room with a page of its own.
    public static void SetCameraActive(SceneObject roomObj, RoomType roomType) => SetChildActive(roomObj, "Camera", roomType);
    public static void SetRoomEnvActive(SceneObject roomObj, RoomType roomType) => SetChildActive(roomObj, "Environment", roomType);
    public static void SetRoomBackgroundActive(SceneObject roomObj, RoomType roomType) => SetChildActive(roomObj, "Background", roomType);

    static void SetChildActive(SceneObject roomObj, string name, RoomType roomType)
    {
        // Attach switches the child off rather than leaving it as it was; a missing child is
        // ignored.
        if (ChildOf(roomObj, name) is { } child)
            child.SetActive(roomType == RoomType.Single);
    }

    /// <summary>What comes after the room has loaded.</summary>
    public static void SetRoomState(EnterRoomSceneMsg enterParams)
    {
        var store = DataManager.Instance.RoomDataModule;
        store.CanEnterPlimmoEditState = enterParams.OpenPlimmoEditPanel;
        if (enterParams.parameters is not { } wishes)
            return;
        // When both are asked for, operating wins over editing.
        if (wishes.forceRoomOperate)
            store.CanEnterRoomOperateState = true;
        else if (wishes.forceRoomEdit)
            store.CanEnterEditState = true;
        store.EnterRoomSceneParams = wishes;
    }

    public static void ShowMutterKeyboard(RoomType roomType)
    {
        if (roomType == RoomType.Single
            && (UIManager.Instance.GetUIIsOpenning(UIType.LullenEditPanel) || UIManager.Instance.GetUIIsOpenning(UIType.RoomPostTextBoardPanel)))
            Messenger.Broadcast(MsgType.RoomMutterShowKeyboard);
    }
}
