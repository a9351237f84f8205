using static BaseRoomStateMachine;

/// <summary>Drags a whole cube of the room. It stays where it is for now.</summary>
public class BrushSpace(DragSession dragSession, SpaceSign space) : BrushBase(dragSession)
{
    protected readonly SpaceSign _spaceSign = space;
    StateType _nextState;

    public override void Start(StateType nextState) => _nextState = nextState;

    public override void Update()
    {
        if (!DragSession.TryGetRay(out _, true))
            RoomMgr.Instance.ECSRoomWorld.GetCRoomStateMachine(DataManager.Instance.RoomDataModule.SpaceId).CurState = _nextState;
    }
}
