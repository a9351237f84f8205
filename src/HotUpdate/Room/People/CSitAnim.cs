public class CSitAnim(string uid) : CAbsRoomAnim(uid)
{
    public void Stop() { }
}
