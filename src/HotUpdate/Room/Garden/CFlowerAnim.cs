public class CFlowerAnim(string uid) : RoomBaseComponent(uid)
{
    public bool NeedPlayShakeAnim, IsPlayingShakeAnim, IsPlayingGrowthAnim;

    public override void InitParam() => NeedPlayShakeAnim = IsPlayingShakeAnim = IsPlayingGrowthAnim = false;
}
