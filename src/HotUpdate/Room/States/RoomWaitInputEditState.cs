/*
 * Waits for a finger while the room is decorated, and turns a press on furniture into a drag.
 * Enter picks the cube, finds the room and closes panels that aren't for decorating; Begin runs
 * only when the decoration panel isn't open yet. Each Update reads a tap and a press from
 * RoomWaitInput; a press puts its furniture into the brush controller and wishes for
 * DragEditState.
 */
using static BaseRoomStateMachine;

/// <summary>Decorating, while nothing is being dragged. The decoration panel stays open meanwhile.</summary>
public class RoomWaitInputEditState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    const float PressSeconds = 0.3f;

    readonly RoomWaitInput _roomWaitInput = new();
    CRoom _cRoom;

    public override void Enter(params object[] args)
    {
        // The first cube, unless that was taken back.
        Store.CurSelectSpaceIndex = Store.GetSpaceInfoByIndex(0) != null ? 0 : Store.SelectOneRoom();
        _cRoom = World.GetCRoom(SpaceId);
        _roomWaitInput.Initial(PressSeconds);
        // With the panel still open, the backup made by Begin must stay: a new one would hold the
        // changes made so far, and cancelling would keep them.
        if (!Panels.GetUIIsOpenning(UIType.RoomEditPanel))
            Begin();
        if (Panels.GetUI<RoomFurniturePanel>(UIType.RoomFurniturePanel) is { IsPlayer: true })
            Panels.CloseUI(UIType.RoomFurniturePanel);
        Panels.CloseUI(UIType.RoomPlayerPanel);
        RoomUtil.HideAllAvatarAndOwnFurniture(SpaceId);
        BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage("PageDecorate"));
        NativeServiceUtil.GetVipQueryInfo(null, static reply =>
        {
            if (reply != null)
                DataManager.GetMyModel().SetVipType(reply.vipType);
        });
        RoomUtil.DestroyAllPlimmo(Store, SpaceId);
    }

    /// <summary>Cancelling brings back the room as it is now.</summary>
    void Begin()
    {
        Store.DeepClone();
        // Each getter resets its field as it is read, so these wishes serve one opening only.
        Panels.ShowUI(UIType.RoomEditPanel, new RoomEditPanelInfo
        {
            isOpenShop = Store.GetRoomEditPanelOpenShopFlag(),
            defaultTab = Store.GetRoomEditPanelDefaultMenuType(),
            defaultTabMenuId = Store.GetRoomEditPanelDefaultMenuId(),
            defaultSelectedCardId = Store.GetRoomEditPanelDefaultCardId(),
            theTempFittingIds = Store.GetRoomEditPanelTempFittingData(),
        });
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateDecoration);
    }

    public override void Update()
    {
        _roomWaitInput.WaitInput(out var tapped, out var pressed, out _);
        // Ends the whole Update: a press in the same frame isn't looked at either.
        if (tapped is Furniture { furnitureInsId: null })
        {
            YLog.Error("furniture entity is null:");
            return;
        }
        if (tapped is Furniture thing)
        {
            FurnitureHelper.OnClickFurniture(thing.furnitureInsId);
            Messenger.Broadcast(MsgType.FocusOnFurniture, true);
        }
        else if (tapped is RoomPlayer)
        {
            Panels.CloseUI(UIType.RoomFurniturePanel);
        }
        // The id must have at least one character; a press on an avatar or on nothing leaves the
        // state as it is.
        if (pressed is not Furniture { furnitureInsId: { Length: > 0 } id } moved)
            return;
        FurnitureHelper.OnClickFurniture(id);
        Messenger.Broadcast(MsgType.FocusOnFurniture, false);
        _cRoom.RoomBrushController.PressedFurniture = moved;
        Wish = StateType.DragEditState;
    }

    public override void Exit() => RoomTool.HideAllGrid(SpaceId);
}
