public class RoomNearCameraState(CRoomStateMachine machine) : BaseNearCameraState(machine);
