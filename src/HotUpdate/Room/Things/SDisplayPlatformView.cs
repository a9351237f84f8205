/*
 * Picks a top for each pier by the floor nearest to its middle, and shows it at
 * "floortable_point". On update, Choose finds the floor and takes a path from that floor's list;
 * Load fetches the asset without blocking, and Put swaps the old top for the new. CurComState goes
 * to Preparing when the choice begins and to Done when the top stands or the floor is the same.
 * The refresh message sets it back to None.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>Gives a pier the top that goes with the nearest floor.</summary>
public class SDisplayPlatformView : RoomSystemBase
{
    const string TopPlace = "floortable_point";

    readonly Action<string, CDisplayPlatformView, CFurnitureData, CFurnitureView> choose;

    public SDisplayPlatformView(WorldBase world) : base(world) => choose = Choose;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CDisplayPlatformView), nameof(CFurnitureData), nameof(CFurnitureView)];

    public override void RegisterEvent() => Life.Hear(MsgType.RefreshDisplayPlatformData, ChooseAgain);

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, choose);

    /// <summary>
    /// Only the state is reset. FloorAssetId stays, so a pier whose floor has the same asset goes
    /// to Done without loading.
    /// </summary>
    void ChooseAgain()
    {
        var platforms = new List<(string, CDisplayPlatformView)>();
        ECSUtil.All(_worldBase, platforms, nameof(CDisplayPlatformView));
        foreach (var (_, platform) in platforms)
            platform.CurComState = COMPONENTSTATE.None;
    }

    void Choose(string uid, CDisplayPlatformView platform, CFurnitureData data, CFurnitureView view)
    {
        if (!platform.IsRefresh() || !view.IsComplete())
            return;
        platform.CurComState = COMPONENTSTATE.Preparing;
        var (conf, place) = (data.FurnitureConf, data.GetCoord);
        // Whole-number halves: an xSize of 5 adds 2 cells.
        var middle = place + new Cells(conf.xSize / 2, 0, conf.zSize / 2);
        var nearest = World.GetCRoomDataModuleData(platform.SpaceId)?.RoomDataModule is { RoomInfo: not null } store ? store.GetMinDistanceSpaceInfo(middle) : null;
        if (nearest?.Floor is not { } floor || World.GetCFurnitureData(floor.object_id, platform.SpaceId) is not { } floorData)
            return;
        if (platform.FloorAssetId == floor.asset_id)
        {
            platform.CurComState = COMPONENTSTATE.Done;
            return;
        }
        platform.FloorAssetId = floor.asset_id;
        if (floorData.FurnitureConf?.ExhibitionStandPaths is not { Count: > 0 } paths)
        {
            YLog.Debug("ExhibitionStandPaths is null");
            return;
        }
        // The parameter counts from 1, so "2" takes the second path. With "0" or a number beyond
        // the list ElementAtOrDefault gives null, and nothing is loaded.
        if (int.TryParse(conf.functionParams, out int number) && paths.ElementAtOrDefault(number - 1) is { } path)
            Load(uid, platform, path);
    }

    /// <summary>
    /// Nobody can await an async void method, so a failed load is caught and logged here.
    /// </summary>
    async void Load(string uid, CDisplayPlatformView platform, string path)
    {
        platform.Path = path;
        var old = platform.AssetHandleWrapper;
        // The stored handle also marks the latest request. If a second path is chosen while the
        // first loads, the first finds another handle after its wait and stops.
        var handle = platform.AssetHandleWrapper = ResourcesMgr.LoadAssetAsyncByHandle<SceneObject>(path);
        if (old != null)
            ResourcesMgr.ReleaseAssetHandle(old, "");
        try
        {
            await handle.Awaitable;
            // Another one was chosen, or the pier went.
            if (platform.AssetHandleWrapper != handle || handle.GetAssetObject<SceneObject>() is not { } template)
                return;
            // The view is looked up again after the wait, as it or its model may have changed
            // meanwhile.
            if (World.GetComponent<CFurnitureView>(uid, nameof(CFurnitureView))?.Go?.Transform.FindDeep(TopPlace) is { } place)
                Put(platform, template, place);
        }
        catch (Exception e)
        {
            YLog.Error(e, path);
        }
    }

    static void Put(CDisplayPlatformView platform, SceneObject template, Transform place)
    {
        // DestroyNow has to remove the child at once: with a delayed removal ChildCount would stay
        // above zero and the loop wouldn't end.
        while (place.ChildCount > 0)
            SceneObject.DestroyNow(place.GetChild(0).SceneObject);
        // Covers a former top that isn't under this place.
        SceneObject.DestroyNow(platform.Go);
        platform.Go = SceneObject.Instantiate(template, place);
        var top = platform.Go.Transform;
        (top.LocalPosition, top.LocalRotation, top.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        platform.CurComState = COMPONENTSTATE.Done;
    }
}
