public class CStateAnim(string uid) : CAbsRoomAnim(uid)
{
    public int CurAnimIndexState { get; protected set; }

    /// <summary>What it uses, or null.</summary>
    public string StateFurnitureUid => null;

    public void NextInteractAnimState() { }

    public void Stop() { }
}
