/// <summary>On a room whose owner has places for flowers that they haven't seen yet.</summary>
public class CNewFlowerSlote(string uid) : RoomBaseComponent(uid)
{
    public bool IsInit;

    public override void InitParam() => IsInit = false;
}
