// Where others call on the creatures.
public partial class RoomNet
{
    /// <summary>
    /// Takes the room's draws back to the first as well.
    /// </summary>
    static partial void SeedCreatures(int seed) => RoomUtil.RandomGenerator.SetNetSeed(seed);
}

public abstract partial class RoomSyncBase
{
    /// <summary>
    /// False leaves the records in the store.
    /// </summary>
    static partial void DestroyCreatures() => RoomUtil.DestroyAllPlimmo(false);
    /// <summary>
    /// Without that component in the space nothing happens.
    /// </summary>
    static partial void LoadCreatures(string spaceId) => World.GetCRoomLoadPlimmo(spaceId)?.Reset();
}

public partial class DataManager
{
    public PlimmoDataModule PlimmoDataModule { get; } = new();
}
