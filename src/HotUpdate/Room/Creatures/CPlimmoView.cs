using System.Numerics;

public class CPlimmoView(string uid) : RoomBaseComponent(uid)
{
    public SceneObject Go => null;

    public Vector3 GetBottomPosition() => default;
    public Vector3 GetTopPosition() => default;
}
