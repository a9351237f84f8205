using static BaseRoomStateMachine;

/// <summary>The garden as it was before one planted, and back to looking around.</summary>
public class RoomEditFlowerCancelSaveState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    public override void Enter(params object[] args)
    {
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateNormal, true);
        Store.SetRoomInfoDeepClone(true);
        if (Store.GetRoomInfo<RoomInfoNew>()?.SpaceInfos is { } cubes)
            World.GetCRoomGrid(SpaceId)?.ChangeSize(cubes);
        Wish = StateType.WaitInputOperateState;
        RoomResMgr.Instance.RefreshRoom(SpaceId);
        Windows?.SelectLightWindow();
        Net.OnPostRoomDecoratingSet(SpaceId, 0, _ => { });
    }
}
