/*
 * Spreads the restoring over three states that share the machine's Restore: pose or shared action,
 * then held things, then states. Each does its work in Enter and moves on in its next Update,
 * without waiting for animations to end.
 */
using static PrivateChatStateMachine;

public class PrivateChatLoadServerPoseOrTogetherState(PrivateChatStateMachine machine) : PrivateChatState(machine)
{
    public override void Enter(params object[] args)
    {
        // Held and States in the later states use what is read here.
        Machine.Restore.Read();
        if (!Machine.Restore.Together())
            Machine.Restore.Poses();
    }

    public override void Update() => Go(StateType.LoadServerHeld);
}

public class PrivateChatLoadServerHeldState(PrivateChatStateMachine machine) : PrivateChatState(machine)
{
    public override void Enter(params object[] args) => Machine.Restore.Held();

    public override void Update() => Go(StateType.LoadServerState);
}

public class PrivateChatLoadServerStateState(PrivateChatStateMachine machine) : PrivateChatState(machine)
{
    public override void Enter(params object[] args) => Machine.Restore.States();

    public override void Update() => Go(StateType.PlayOfflineMsg);
}
