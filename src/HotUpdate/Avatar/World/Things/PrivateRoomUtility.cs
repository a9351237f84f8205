using AssetCfg;
using Vector3 = System.Numerics.Vector3;

/// <summary>Between the cells of a room, four to a unit, and the world.</summary>
public static class PrivateRoomUtility
{
    const float Cell = 0.25f;

    /// <summary>The floor tile below a place, as one number: z above x.</summary>
    public static long GetCellIndex(Vector3 position)
    {
        var (x, z) = RoomCellData.IndexOf(position);
        return (long)z << 32 | (uint)x;
    }

    public static Vector3 GetPosFromCellIndex(string assetId, Vector3 cellPos)
    {
        var item = AssetConfig<PrivateRoomItem>.Get(assetId);
        return (cellPos + new Vector3((item?.XSize ?? 0) * 0.5f, 0, (item?.ZSize ?? 0) * 0.5f)) * Cell;
    }

    public static Vector3 GetAvatarPosFromCellIndex(Vector3 cellPos) => cellPos * Cell + new Vector3(0.5f, 0, 0.5f);
}
