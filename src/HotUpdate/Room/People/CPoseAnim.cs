public class CPoseAnim(string uid) : CPersistentAnim(uid)
{
    /// <summary>-1 while it plays none.</summary>
    public int CurAnimIndex { get; protected set; } = -1;

    public void PlayNextAnim() { }
}
