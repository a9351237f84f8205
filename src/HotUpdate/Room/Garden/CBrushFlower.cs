/// <summary>A flower is being dragged to another place.</summary>
public class CBrushFlower(string uid) : RoomBaseComponent(uid)
{
    public DragSession dragSession;
    public CFlowerTransform SelectFlowerView;
    public bool IsInit;
    public BaseRoomStateMachine.StateType NextState;

    public override void InitParam() => IsInit = false;
    public override bool IsRefresh() => !IsInit;
}
