public class CRoomAvatarData(string uid) : RoomBaseComponent(uid)
{
    public UserAvatarInfo Info { get; private set; }
    public FurnitureConf Conf { get; private set; }

    public void SetData(UserAvatarInfo info, FurnitureConf conf) => (Info, Conf) = (info, conf);
}
