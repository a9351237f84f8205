// What it does with things. Written with how people sit, lie and hold.
public partial class CRoomAvatarView
{
    public void StopObjInteract(string furnitureUid, bool align, bool resetSkill) { }
}
