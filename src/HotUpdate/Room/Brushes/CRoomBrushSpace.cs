public class CRoomBrushSpace(string uid) : RoomBrushComponent(uid)
{
    public void Init(DragSession dragSession, SpaceSign space) => Take(new BrushSpace(dragSession, space));
}
