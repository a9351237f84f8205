public class CRoomBrushAvatar(string uid) : RoomBrushComponent(uid)
{
    public void InitBrushAvatar(DragSession dragSession, RoomPlayer avatar) => Take(new BrushAvatar(dragSession, avatar));
}
