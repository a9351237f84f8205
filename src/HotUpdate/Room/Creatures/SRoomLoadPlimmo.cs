/*
 * Decides whether the creatures of a refreshed room stay or are placed anew. Visit waits until the
 * room's components are complete and IsSettled agrees, then boils down what decides their places
 * to a text and compares it with the last one. If the text is the same and every creature is
 * known, KeepPlimmos carries the old places over to the fresh records. Otherwise all are destroyed
 * and LoadPlimmos gives them new places.
 */
using System;
using System.Linq;
using KivoroFramework.RoomECS;

/// <summary>Gives all creatures their places as soon as the room stands, and anew whenever it was rebuilt.</summary>
public class SRoomLoadPlimmo(WorldBase world) : RoomSystemBase(world)
{
    const float LongestWait = 3;

    Action<string, CRoomPlimmoWallGroup, CRoomLoadPlimmo, CRoomData, CRoomDataModuleData, CRoomGrid> visit;
    /// <summary>
    /// The text of the last placement; null before the first, so that one is always carried out.
    /// </summary>
    string placedFor;
    float waited;

    public override void InitComponnentTypes() =>
        _componenttypes = [nameof(CRoomPlimmoWallGroup), nameof(CRoomLoadPlimmo), nameof(CRoomData), nameof(CRoomDataModuleData), nameof(CRoomGrid)];

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, visit ??= Visit);

    void Visit(string uid, CRoomPlimmoWallGroup walls, CRoomLoadPlimmo loading, CRoomData data, CRoomDataModuleData store, CRoomGrid grid)
    {
        // IsSettled stands last because it counts time: its wait starts only when the rest is
        // ready.
        if (!loading.IsRefresh() || !grid.IsComplete() || !data.IsComplete() || !walls.IsComplete() || !IsSettled(store.RoomDataModule, data.SpaceId))
            return;
        loading.CurComState = COMPONENTSTATE.Done;
        var info = store.RoomDataModule?.RoomInfo;
        // The text holds the seed, the creatures' ids, and the places of rooms, furniture and
        // ornaments, in list order. The creatures' own positions aren't in it, since they are the
        // result. Another kind of room info gives an empty text.
        string now = Describe(info);
        // KeepPlimmos changes the fresh records, so it must run only when the text is the same.
        if (now == placedFor && KeepPlimmos(info, data.SpaceId))
            return;
        placedFor = now;
        // Those outside walk around other cubes now.
        store.RoomDataModule.isInitPlimmoSpaceInfo = false;
        RoomUtil.DestroyAllPlimmo(false);
        LoadPlimmos(info, data.SpaceId, false);
    }

    /// <summary>All that decides where creatures are.</summary>
    static string Describe(IRoomInfo info) => info is not RoomInfoNew room ? "" : string.Join(' ', (object[])
    [
        RoomUtil.RandomGenerator.NetSeed,
        .. (room.PlimmoInfos ?? []).Select(c => c.object_id),
        .. (room.SpaceInfos ?? []).Select(s => s.Position),
        .. (room.AllFurnitureInfos ?? []).Concat(room.AllFurnitureOffRoom ?? []).Concat(room.AllOrnamentInfos ?? []).Select(f => (f.object_id, f.Position, f.Rotation)),
    ]);

    /// <summary>Fresh data of the same room: they stay where they are, and the new records learn where that is.</summary>
    bool KeepPlimmos(IRoomInfo info, string spaceId)
    {
        var creatures = (info as RoomInfoNew)?.PlimmoInfos ?? [];
        // All are checked before the first is changed, so a false leaves the fresh records
        // untouched. An empty list passes, and nothing needs to be placed.
        if (!creatures.TrueForAll(c => World.GetCPlimmoData(c.object_id, spaceId)?.GetPlimmoInfo() != null))
            return false;
        foreach (var fresh in creatures)
        {
            var data = World.GetCPlimmoData(fresh.object_id, spaceId);
            var known = data.GetPlimmoInfo();
            (fresh.Position, fresh.Rotation, fresh.Direction) = (known.Position, known.Rotation, known.Direction);
            (fresh.furniture_id, fresh.isRandomPos, fresh.extra, fresh.drawn) = (known.furniture_id, known.isRandomPos, known.extra, known.drawn);
            data.SetPlimmoInfo(fresh);
            // The furniture's record may be fresh too and know nothing of who sits there, so the
            // creature is entered again.
            if (World.GetCPlimmoInteractFurniture(fresh.object_id, spaceId) is { } seat && World.GetCFurnitureData(seat.GetFurnitureUid(), spaceId)?.FurnitureInfo is { } furniture)
                (furniture.hold_plimmo_with ??= []).TryAdd(fresh.object_id, new());
        }
        return true;
    }

    // With another seed, or before people have their places, they would stand elsewhere than others see them. What doesn't come holds
    // nobody up for long.
    bool IsSettled(RoomDataModule store, string spaceId)
    {
        // A room without creatures is settled at once. Otherwise the seed must have come and each
        // person's view must be complete; a missing store isn't settled.
        bool isSettled = store?.GetPlimmoInfoCount() == 0 || store?._plimmoSeedMsg != null
            && (store.RoomInfo?.GetUserAvatarInfos() ?? []).TrueForAll(p => World.GetCRoomAvatarView(p.userid, spaceId)?.IsComplete() == true);
        // As long as something is missing the time adds up. Past 3 seconds waited falls back to
        // zero, which means go, and the next wait starts afresh.
        if (isSettled || (waited += Time.Delta) > LongestWait)
            waited = 0;
        return waited == 0;
    }

    public void LoadPlimmos(IRoomInfo info, string spaceId, bool refreshOld)
    {
        if (info is not RoomInfoNew { PlimmoInfos: { Count: > 0 } creatures })
            return;
        RoomUtil.PickNeedRandomPlimmo(creatures);
        // Reset for the whole list before the first placement, so that no creature starts from a
        // value left by an earlier one.
        creatures.ForEach(static c => c.drawn = 0);
        // Runs over a copy, so the loop holds even if placing a creature changes the list.
        foreach (var creature in creatures.ToArray())
            RoomUtil.NewRandomPlacePlimmo(creature, spaceId, false);
    }
}
