public class CHeldAnim(string uid) : RoomBaseComponent(uid)
{
    /// <summary>Others began it: its sound is heard for one round.</summary>
    public bool isSync;

    /// <summary>Null while nobody holds it.</summary>
    public SkillGraph TruAnimGraph { get; protected set; }

    /// <summary>Its turn in the round of what an avatar can play.</summary>
    public bool NextRound;

    public int CurAnimIndexHeld { get; protected set; }

    public int GetTotalAnimCount() => TruAnimGraph?.skillTimelines.Count ?? 0;

    public void NextAnimHeld() { }

    public void Stop(bool reset) { }
}
