using System.Collections.Generic;
using System.Linq;
using App;
using AssetCfg;

// Who sits where.
public static partial class RoomAnimHelper
{
    /// <summary>What gives no seats has one all the same, but for places on the map.</summary>
    public static bool HasEmptySeat(string insId, AssetConfArtItem conf, string roomId)
    {
        if (string.IsNullOrEmpty(insId) || conf?.Seats == null)
            return false;
        if (RoomMgr.Instance.ECSRoomWorld is not { } world || world.GetCRoomDataModuleData(roomId)?.RoomDataModule is not { } store)
        {
            YLog.Error("RoomDataModule is null");
            return false;
        }
        string id = RoomEntityFactory.GetObjectIdByUID(insId);
        int seats = store.RoomType == RoomType.POI ? conf.Seats.Count : System.Math.Max(conf.Seats.Count, 1);
        var taken = new HashSet<int>();
        foreach (string uid in world.RoomEntityMgr.GetAllAvatarEntitiy(roomId).Keys)
            if (world.GetCRoomAvatarData(RoomEntityFactory.GetObjectIdByUID(uid), roomId)?.Info?.interacted_by?.FirstOrDefault() is { Key: { } used, Value: { } place } && used == id)
                taken.Add(place.interact_furniture_pos_index);
        return taken.Count < seats;
    }

    // Written with what people do in a room.
    static partial void EndUse(string spaceId, string furnitureId);

    /// <summary>The thing goes: who uses it stops.</summary>
    public static void ResetAnimData(string spaceId, string furnitureId) => EndUse(spaceId, furnitureId);
}
