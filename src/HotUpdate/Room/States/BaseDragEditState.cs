/// <summary>Something that was pressed follows the finger. Its brush asks for the next mode when it is let go.</summary>
public abstract class BaseDragEditState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    protected CRoom _cRoom;
    protected CRoomGrid _cRoomGrid;
    protected RoomCameraComponent _cameraController;

    public override void Enter(params object[] args)
    {
        (_cRoom, _cRoomGrid) = (World.GetCRoom(SpaceId), World.GetCRoomGrid(SpaceId));
        _cameraController = RoomCamera;
        if (_cameraController != null)
            Messenger.Broadcast(MsgType.UseItemMove, true);
        BeginDrag(_cRoom.RoomBrushController, _cameraController, _cRoomGrid);
    }

    public override void Exit()
    {
        _cRoom.RoomBrushController.End();
        Messenger.Broadcast(MsgType.UseItemMove, false);
        World.GetCRoomSync(SpaceId)?.RoomSyncModuel?.CatchUp();
    }
}
