/*
 * Registers four states that share one view and uid, with LoadDress as the first. Each state
 * chooses its successor by calling Enter on the machine: LoadDress goes to DefaultPose, which goes
 * to Tween or, with an entrance, directly to Complete, where Tween ends too. The base class below
 * gives the states their side and a way to place the holder.
 */
using KivoroFramework;

/// <summary>Brings one avatar on stage: dresses it out of sight, starts its first animation, and lets it slide in.</summary>
public class PChatAvatarStateMachine : StateMachine<PChatAvatarStateMachine.StateType>
{
    public enum StateType { LoadDress, DefaultPose, Tween, Complete }

    /// <summary>It has an entrance of its own.</summary>
    public bool CustomSpawnAnim;

    public readonly PrivateChatTrap Trap;

    public PChatAvatarStateMachine(ChatAvatarView view, string uid, PrivateChatTrap trap) : base(StateType.LoadDress)
    {
        Trap = trap;
        AddState(StateType.LoadDress, new PChatAvatarLoadDressState(this, view, uid));
        AddState(StateType.DefaultPose, new PChatAvatarDefaultPoseState(this, view, uid));
        AddState(StateType.Tween, new PChatAvatarPlayAnimState(this, view, uid));
        AddState(StateType.Complete, new PChatAvatarCompleteState(this, view, uid));
    }
}

public abstract class PChatAvatarState(PChatAvatarStateMachine machine, ChatAvatarView view, string uid) : IState<PChatAvatarStateMachine.StateType>
{
    protected readonly PChatAvatarStateMachine Machine = machine;
    protected readonly ChatAvatarView View = view;
    protected readonly string Uid = uid;

    public PChatAvatarStateMachine.StateType StateType { get; set; }

    /// <summary>
    /// My avatar stands on the right, the friend's on the left; ResetAllHumanPos in
    /// PrivateChatTrapMgr uses the same sides and has to agree.
    /// </summary>
    protected PrivateTrapSide Side => View.IsMe ? PrivateTrapSide.Right : PrivateTrapSide.Left;

    public bool CanEnter() => true;

    public virtual void Enter(params object[] args) { }

    public virtual void Exit() { }

    public virtual void Update() { }

    protected void Place(PrivateTrapType type)
    {
        // Does nothing when the scene's traps are gone, leaving the holder where it is.
        if (PrivateChatTrapMgr.Instance.Alive() is { } traps)
            traps.SetAvatarPos(View.AvatarParentGo, type, Side);
    }
}

/// <summary>
/// The end of the way: it overrides nothing, so the avatar stays here until something else acts on
/// the machine.
/// </summary>
public class PChatAvatarCompleteState(PChatAvatarStateMachine machine, ChatAvatarView view, string uid) : PChatAvatarState(machine, view, uid);
