public abstract class BaseNearCameraState(CRoomStateMachine machine) : BaseRoomState(machine);
