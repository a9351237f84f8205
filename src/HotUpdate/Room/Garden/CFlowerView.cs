using System.Numerics;

public class CFlowerView(string uid) : RoomBaseComponent(uid)
{
    public Vector3 GetTopPosition() => default;
}
