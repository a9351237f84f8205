public class CAvatarFrozenEffect(string uid) : RoomBaseComponent(uid)
{
    /// <summary>1 is frozen, 2 glitches.</summary>
    public int EffectType;

    /// <summary>It has been shown.</summary>
    public bool IsEffect;

    public override bool IsComplete() => false;
}
