public class CStateAnim(string uid) : CAbsRoomAnim(uid)
{
    public void Stop() { }
}
