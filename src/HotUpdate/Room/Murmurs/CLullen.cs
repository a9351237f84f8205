/// <summary>
/// Adds one murmur's data to a piece of furniture with a uid.
/// </summary>
public class CLullen(string uid) : CFurniture(uid)
{
    public RoomMutterItemData Data;
}
