using System.Collections.Generic;

public class CRoomAvatarData(string uid) : RoomBaseComponent(uid)
{
    public UserAvatarInfo Info { get; private set; }
    public FurnitureConf Conf { get; private set; }

    public void SetData(FurnitureInfo info, FurnitureConf conf) => (Info, Conf) = (info as UserAvatarInfo, conf);
    public void SetData(FurnitureInfo info) => Info = info as UserAvatarInfo;

    /// <summary>The room's own things in its hands. They stay there.</summary>
    public void StopAllHold_NotBag(out List<CFurnitureView> held, string spaceId) => held = [];

    public void StopInteractOrHold(string furnitureUid, bool restore) { }
}
