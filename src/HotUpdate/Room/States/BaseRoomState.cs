/// <summary>One mode of a room.</summary>
public abstract class BaseRoomState(CRoomStateMachine machine) : IState<BaseRoomStateMachine.StateType>
{
    protected CRoomStateMachine _cRoomStateMachine = machine;

    /// <summary>
    /// These read through the machine or the managers on each use, so a mode that lives as long as
    /// its machine doesn't hold on to an old room.
    /// </summary>
    protected string SpaceId => _cRoomStateMachine.SpaceId;
    protected RoomDataModule Store => _cRoomStateMachine.RoomDataModule;
    protected static RoomNet Net => NetManager.Instance.RoomNet;
    /// <summary>
    /// Null while there is no world, which is why callers use a conditional call. World below can
    /// be null for the same reason.
    /// </summary>
    protected CWindowMgr Windows => RoomMgr.Instance.ECSRoomWorld?.GetCWindowMgr(SpaceId);
    protected static UIManager Panels => UIManager.Instance;
    protected static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;

    /// <summary>Null without a scene.</summary>
    protected static RoomCameraComponent RoomCamera =>
        Camera.Main is { } camera && camera != null ? camera.SceneObject.Get<RoomCameraComponent>() : null;

    /// <summary>The other modes are asked for here; see <see cref="CRoomStateMachine.CurState"/>.</summary>
    protected BaseRoomStateMachine.StateType Wish { get => _cRoomStateMachine.CurState; set => _cRoomStateMachine.CurState = value; }

    public virtual BaseRoomStateMachine.StateType StateType { get; set; }

    /// <summary>
    /// A mode that must refuse entry overrides this; by default it can be entered.
    /// </summary>
    public virtual bool CanEnter() => true;

    public virtual void Enter(params object[] args) { }

    public virtual void Exit() { }

    public virtual void Update() { }

    /// <summary>Of what was pressed. Where that can't be dragged the mode before comes back.</summary>
    protected void BeginDrag(RoomBrushController brushes, RoomCameraComponent camera, CRoomGrid grid)
    {
        // Noted before SetBrush gets to work on the controller.
        bool isFlower = brushes.PressedFlower != null;
        // Without a camera there is no session, and SetBrush is given null.
        var session = camera != null ? camera.CreateDragSession() : null;
        brushes.SetBrush(session, grid, _cRoomStateMachine);
        if (brushes.CurBrush is { } brush)
        {
            // The brush gets the mode before this one, the same that is wished for below when
            // nothing can be dragged.
            brush.Start(_cRoomStateMachine.PreState);
        }
        else if (!isFlower)
        {
            // No brush took the session over, so it is disposed here before going back. A pressed
            // flower without a brush doesn't go back: the mode stays.
            session?.Dispose();
            Wish = _cRoomStateMachine.PreState;
        }
    }
}
