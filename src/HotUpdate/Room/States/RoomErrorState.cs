/// <summary>
/// Handles a failed room just as BaseErrorState does, without additions.
/// </summary>
public class RoomErrorState(CRoomStateMachine machine) : BaseErrorState(machine);
