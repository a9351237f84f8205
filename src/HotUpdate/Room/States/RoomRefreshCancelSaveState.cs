/// <summary>The room is built as it was when decorating began; its data is that already.</summary>
public class RoomRefreshCancelSaveState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    public override void Enter(params object[] args)
    {
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateNormal, true);
        var world = RoomMgr.Instance.ECSRoomWorld;
        if (Store.RoomInfo?.GetSpaceInfos() is { Count: > 0 } cubes)
            world.GetCRoomGrid(SpaceId)?.ChangeSize(cubes);
        Wish = BaseRoomStateMachine.StateType.WaitInputOperateState;
        RoomResMgr.Instance.RefreshRoom(SpaceId);
        world.GetCWindowMgr(SpaceId)?.SelectLightWindow();
        Store.BroadcastSelectedIds();
        Messenger.Broadcast(MsgType.FurnitureColorsChanged);
    }
}
