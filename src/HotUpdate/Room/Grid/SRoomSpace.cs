using System;
using KivoroFramework.RoomECS;

/// <summary>A room has its cubes as soon as its data is there.</summary>
public class SRoomSpace(WorldBase world) : RoomSystemBase(world)
{
    readonly Action<string, CRoomSpace, CRoomData> build = (_, spaces, data) =>
    {
        if (data.IsComplete() && !spaces.IsComplete())
            spaces.SetRoomSpaceInfo();
    };

    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomSpace), nameof(CRoomData)];

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, build);
}
