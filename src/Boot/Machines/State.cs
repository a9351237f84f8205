/*
 * Base of the states an Fsm runs; the machine sets Fsm before Init, and OnEnter supplies the
 * owner.
 */
namespace framework.common;

public abstract class State<T>
{
    public Fsm<T> Fsm { get; internal set; }

    /// <summary>What the last change into this state brought.</summary>
    public object data;

    /// <summary>
    /// Null or default until the base OnEnter has run, so an override that uses it must call the
    /// base first.
    /// </summary>
    public T Owner;

    public int PreStateType => Fsm.GetPreStateIndex();

    /// <summary>Once, when registered.</summary>
    public virtual void Init() { }

    public abstract int GetStateType();

    public virtual bool BeforeEnterCheck(T owner) => true;

    public virtual void OnEnter(T owner, object data) => Owner = owner;

    public virtual void OnExit(T owner) { }

    public virtual void OnUpdate(T owner, float deltaTime) { }
}
