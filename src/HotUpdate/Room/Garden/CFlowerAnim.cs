/// <summary>
/// Holds a flower's animation flags; InitParam lowers all three and leaves Shake as it is.
/// </summary>
public class CFlowerAnim(string uid) : RoomBaseComponent(uid)
{
    public bool NeedPlayShakeAnim, IsPlayingShakeAnim, IsPlayingGrowthAnim;
    public Sequence Shake;

    public override void InitParam() => NeedPlayShakeAnim = IsPlayingShakeAnim = IsPlayingGrowthAnim = false;
}
