/// <summary>
/// Holds a furniture entity's FurnitureSource for others to set and read.
/// </summary>
public class CFurniture(string uid) : RoomBaseComponent(uid)
{
    public FurnitureSource FurnitureSource;
}
