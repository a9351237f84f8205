/*
 * Lays a shade tile under each cube of a room that has a weather stick. Begin does so once the
 * stick's model has loaded; the two messages rebuild the tiles of a given room or clear those of
 * the current one. All of these end in Build, which needs the stick's record and its loaded model
 * and otherwise does nothing.
 */
using System;
using System.Linq;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>Below the floors of a room there is shade while a stick makes its weather, but for while things are moved.</summary>
public class SWeatherStickShadow : RoomSystemBase
{
    const float Cell = 0.25f, Middle = 8, Below = 0.5f;

    readonly Action<string, CWeatherStickShadow> begin;

    public SWeatherStickShadow(WorldBase world) : base(world) => begin = Begin;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CWeatherStickShadow)];

    public override void RegisterEvent()
    {
        Life.Hear<string>(MsgType.RefreshWeatherStickShadow, RefreshShadow);
        Life.Hear(MsgType.HideWeatherStickShadow, Hide);
    }

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, begin);

    void Begin(string uid, CWeatherStickShadow shadow)
    {
        // SWeatherStickView clears IsInit for a newly loaded model, so the tiles are laid again. A
        // missing view counts as not loaded.
        if (shadow.IsInit || World.GetCWeatherStickView(shadow.BussinessId, shadow.SpaceId)?.IsLoadComplete != true)
            return;
        shadow.IsInit = true;
        RefreshShadow(shadow.SpaceId);
    }

    void RefreshShadow(string spaceId) => Build(spaceId, true);
    void Hide() => Build(DataManager.Instance.CurRoomSpaceId, false);

    void Build(string spaceId, bool isShown)
    {
        if (World.GetCRoomDataModuleData(spaceId)?.RoomDataModule?.RoomInfo is not RoomInfoNew { weather_stick: { } stick, SpaceInfos: { } cubes }
            || World.GetCWeatherStickView(stick.object_id, spaceId) is not { IsLoadComplete: true, Go: { } shown })
            return;
        // When hiding, the filter lets no cube through and BuildTile gets an empty list. When
        // showing, a cube at (16, 0, 0) gives (24, 0, 8) * 0.25, less 0.5 in height: (6, -0.5, 2).
        shown.GetOrAdd<WeatherStickProceduralShadow>().BuildTile(
        [
            .. cubes.Where(_ => isShown).Select(cube => new WeatherStickProceduralShadow.TileData
            {
                center = new Vector3(cube.Position.x + Middle, cube.Position.y, cube.Position.z + Middle) * Cell - Vector3.UnitY * Below,
            }),
        ]);
    }
}
