public class CHeldAnim(string uid) : RoomBaseComponent(uid)
{
    public void Stop(bool reset) { }
}
