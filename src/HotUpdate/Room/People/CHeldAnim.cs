public class CHeldAnim(string uid) : RoomBaseComponent(uid)
{
    /// <summary>Others began it: its sound is heard for one round.</summary>
    public bool isSync;

    public void Stop(bool reset) { }
}
