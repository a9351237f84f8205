public abstract class BaseWaitInputOperateState(CRoomStateMachine machine) : BaseRoomState(machine);
