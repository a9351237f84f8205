public class CRoomAvatarView(string uid) : RoomBaseComponent(uid)
{
    public SceneObject Go => null;
}
