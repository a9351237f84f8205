/// <summary>Close to one avatar.</summary>
public abstract class BaseNearCameraState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    /// <summary>Set before this mode is asked for, or its target changes.</summary>
    public static Transform LookAtTran;

    static BaseNearCameraState() => TestReset.Register(static () => LookAtTran = null);

    public void ChangeTarget() { }
}
