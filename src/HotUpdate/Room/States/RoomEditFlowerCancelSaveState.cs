using static BaseRoomStateMachine;

/// <summary>The garden as it was before one planted, and back to looking around.</summary>
public class RoomEditFlowerCancelSaveState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    public override void Enter(params object[] args)
    {
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateNormal, true);
        // People have come and gone meanwhile: only the garden goes back.
        if (Store.HasRoomBackupData() && Store.GetRoomInfo<RoomInfoNew>() is { } room)
            room.Flowers = Store.GetCacheRoomInfoNew().Flowers ?? [];
        Store.ClearRoomBackupData();
        Messenger.Broadcast(MsgType.RefreshGardenFlowersShow);
        Wish = StateType.WaitInputOperateState;
        Net.OnPostRoomDecoratingSet(SpaceId, 0, _ => { });
    }
}
