/// <summary>The place of an avatar on the room's grid.</summary>
public class CAvatarTransform(string uid) : RoomBaseComponent(uid)
{
    public void Place() { }
}
