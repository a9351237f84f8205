using System.Collections.Generic;

/// <summary>A place for a flower along the room's open edges.</summary>
public record struct GardenSlotData
{
    public int SpaceIndex;

    /// <summary>0 to 3 on the cube's x edge, from 4 on the z edge.</summary>
    public int PosIndex;
    public int RoomPosIndex;

    /// <summary>The cell of its lowest corner.</summary>
    public Cells Position;

    /// <summary>Empty for a free one.</summary>
    public string FlowerObjectId;
}

public class CGardenSlot(string uid) : RoomBaseComponent(uid)
{
    public List<GardenSlotData> GardenSlots = [];
}
