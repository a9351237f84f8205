public class CRoomAvatarDefaultAnim(string uid) : CAbsRoomAnim(uid)
{
    public void SetAnimIndex(string index) { }
}
