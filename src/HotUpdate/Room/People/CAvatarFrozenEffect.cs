public class CAvatarFrozenEffect(string uid) : RoomBaseComponent(uid)
{
    public int EffectType;
}
