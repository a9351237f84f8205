using static BaseRoomStateMachine;

/// <summary>Something is being dragged: a component of the room, for as long as that lasts.</summary>
public interface IBrushBase
{
    /// <param name="nextState">The room's mode afterwards.</param>
    void Start(StateType nextState);
    void Update();
    void End();
}

/// <summary>One drag, from the press to the release. Each is a new one.</summary>
public abstract class BrushBase(DragSession dragSession)
{
    protected readonly DragSession DragSession = dragSession;

    public abstract void Start(StateType nextState);

    /// <summary>The finger has let go, or the room's mode ends for another reason.</summary>
    public virtual void End() => DragSession?.Dispose();

    public abstract void Update();
}
