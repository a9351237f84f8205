using System;
using KivoroFramework.RoomECS;

/// <summary>Gives all creatures their places as soon as the room stands, and anew whenever it was rebuilt.</summary>
public class SRoomLoadPlimmo(WorldBase world) : RoomSystemBase(world)
{
    const float LongestWait = 3;

    Action<string, CRoomPlimmoWallGroup, CRoomLoadPlimmo, CRoomData, CRoomDataModuleData, CRoomGrid> visit;
    float waited;

    public override void InitComponnentTypes() =>
        _componenttypes = [nameof(CRoomPlimmoWallGroup), nameof(CRoomLoadPlimmo), nameof(CRoomData), nameof(CRoomDataModuleData), nameof(CRoomGrid)];

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, visit ??= Visit);

    void Visit(string uid, CRoomPlimmoWallGroup walls, CRoomLoadPlimmo loading, CRoomData data, CRoomDataModuleData store, CRoomGrid grid)
    {
        if (!loading.IsRefresh() || !grid.IsComplete() || !data.IsComplete() || !walls.IsComplete() || !KnowsSeed(store.RoomDataModule))
            return;
        loading.CurComState = COMPONENTSTATE.Done;
        RoomUtil.DestroyAllPlimmo(false);
        LoadPlimmos(store.RoomDataModule?.RoomInfo, data.SpaceId, false);
    }

    // With another seed they would stand elsewhere than others see them. A server that doesn't answer holds nobody up for long.
    bool KnowsSeed(RoomDataModule store)
    {
        if (store?._plimmoSeedMsg != null || store?.GetPlimmoInfoCount() == 0 || (waited += Time.Delta) > LongestWait)
            waited = 0;
        return waited == 0;
    }

    public void LoadPlimmos(IRoomInfo info, string spaceId, bool refreshOld)
    {
        if (info is not RoomInfoNew { PlimmoInfos: { Count: > 0 } creatures })
            return;
        RoomUtil.PickNeedRandomPlimmo(creatures);
        foreach (var creature in creatures.ToArray())
            RoomUtil.NewRandomPlacePlimmo(creature, spaceId, false);
    }
}
