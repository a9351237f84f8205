using System;

public interface ISquareAgent
{
    SquareMdu SquareMdu { get; }
    string UniqueId { get; }
    ISquareItemBase SquareItemBase { get; }
    SquareAgentContext AgentContext { get; }
    SquareAgentActor SquareActor { get; }
    bool Registered { get; }
    void OnInit();
    void OnUpdate();
    void OnResume();
    void OnPause();
}

/// <summary>What one item of a square does while it is near enough to be seen.</summary>
public abstract class SquareBaseAgent : ISquareAgent, IDisposable
{
    /// <summary>The context comes first: states look at it when they are made.</summary>
    protected SquareBaseAgent(SquareMdu squareMdu, ISquareItemBase item, SquareAgentActor actor, SquareAgentContext context)
    {
        (SquareMdu, SquareItemBase, SquareActor, AgentContext) = (squareMdu, item, actor, context);
        StateMachine = new(this, squareMdu);
        StateMachine.Start();
    }

    /// <summary>Null once the agent has gone.</summary>
    public SquareStateMachine StateMachine { get; private set; }
    public SquareAgentContext AgentContext { get; private set; }
    public SquareAgentActor SquareActor { get; }
    public ISquareItemBase SquareItemBase { get; protected set; }
    public SquareMdu SquareMdu { get; }

    public string UniqueId => SquareItemBase.UniqueId;
    public bool Registered => SquareActor is { IsRegistered: true };

    /// <summary>Null while there is nothing to see.</summary>
    public abstract ISquareView View { get; }

    protected SquareDisplayGroup Displays => SquareMdu.SquareDisplayGroup;
    protected SquareItemStateType State => StateMachine.CurrentStateType;

    public abstract void OnInit();

    public virtual void OnUpdate()
    {
        try
        {
            StateMachine?.Update();
        }
        catch (Exception problem)
        {
            YLog.Error(problem, "SquareAgent StateMachine");
        }
    }

    public virtual void OnResume() { }
    public virtual void OnPause() { }
    public virtual void OnShow() { }

    /// <param name="direction">After so many seconds it comes back; never when negative.</param>
    public virtual void OnHide(float direction) { }

    /// <summary>Makes room to look at somebody behind.</summary>
    public virtual void CloakSelf(bool enable) { }

    public virtual void Dispose()
    {
        AgentContext?.Dispose();
        AgentContext = null;
        StateMachine?.Stop();
        StateMachine = null;
    }

    public abstract void UpdateSquareItemBase(ISquareItemBase item);

    protected void HideUnless(SquareItemStateType loading, SquareItemStateType hidden, float direction)
    {
        if (State != loading)
            StateMachine.Enter(hidden, direction);
    }

    /// <summary>Between what it does and standing aside.</summary>
    protected void Cloak(bool enable, SquareItemStateType cloaked, params ReadOnlySpan<SquareItemStateType> from)
    {
        if (enable && from.Contains(State))
            StateMachine.EnterOrTrigger(cloaked);
        else if (!enable && State == cloaked)
            StateMachine.EnterOrTrigger(StateMachine.PrevStateType);
    }

    /// <summary>Takes a free place beside it.</summary>
    protected bool TryStep(bool canMove)
    {
        if (!canMove || AgentContext is not SquareWalkerContext context)
            return false;
        var direction = context.Direction;
        if (!SquareMdu.ControllerGroup.SquarePatrolCtr.TryMoveActor(SquareActor, out var target, ref direction))
            return false;
        (context.TargetPosition, context.Direction) = (target, direction);
        return true;
    }
}
