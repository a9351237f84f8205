public class CRoomSpace(string uid) : RoomBaseComponent(uid)
{
    public void SetRoomSpaceInfo() { }
}
