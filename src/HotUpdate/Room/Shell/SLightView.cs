/*
 * Keeps the room's light loaded as the asset that suits its id and the hour, and passes it on to
 * the scene. Load is called for each CLightView at every update but does its work only when the
 * wanted id changes; it loads the template and broadcasts LoadLightDone. OnLoaded hears that,
 * marks the light as done, gives its mood to the window manager, from which SWindowView takes it,
 * and starts the effect loader with the template.
 */
using System;
using KivoroFramework.RoomECS;

/// <summary>Loads the room's light and puts it on the scene and its windows.</summary>
public class SLightView : RoomSystemBase
{
    const string Morning = "roomlightMorning", Night = "roomlightNight";

    readonly Action<string, CLightView> load;

    public SLightView(WorldBase world) : base(world) => load = Load;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CLightView)];

    public override void RegisterEvent() => Life.Hear<string, SceneObject>(MsgType.LoadLightDone, OnLoaded);

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, load);

    /// <summary>The light that every room begins with follows the day; one that somebody has chosen stays.</summary>
    static string ByNow(string light) => light != RoomConst.room_default_light().Item1 ? light
        : Time.Local.Hour switch { < 6 or >= 19 => Night, < 9 => Morning, _ => light };

    void Load(string uid, CLightView light)
    {
        if (string.IsNullOrEmpty(light.AssetId))
            return;
        // The default light becomes Night at hour 5 or 19 and Morning at 7, and stays itself at
        // 12. This is asked at each update, so the light can turn while the room is open.
        string now = ByNow(light.AssetId);
        // IsLoading stays true after a load, so until InitParam clears it only a changed id gets
        // past here.
        if (light.IsLoading && light.ShownId == now)
            return;
        // The room waits for its first light only.
        var loading = light.IsLoading ? null : World.GetCRoomLoadingData(light.SpaceId);
        (light.IsLoading, light.ShownId) = (true, now);
        loading?.AddItem(uid);
        try
        {
            // Without a path the handle in use is kept, since Release comes only afterwards.
            if (AssetUtility.LoadAssetItemResourcePath(now) is not { Length: > 0 } path)
                return;
            light.Release();
            light.AssetHandleWrapper = ResourcesMgr.LoadAssetSyncByHandle<SceneObject>(path);
            if (light.AssetHandleWrapper.GetAssetObject<SceneObject>() is { } template && template != null)
                Messenger.Broadcast(MsgType.LoadLightDone, light.BussinessId, template);
        }
        finally
        {
            // The room opens also when its light can't be had.
            loading?.Done(uid);
        }
    }

    void OnLoaded(string objectId, SceneObject template)
    {
        // The light is looked up in the current room, so one that belongs to another room is
        // passed over.
        var room = DataManager.Instance.RoomDataModule;
        if (World.GetCLightView(objectId, room.SpaceId) is not { } light)
            return;
        light.IsLoadModelDone = true;
        string mood = RoomConst.GetLightDescByAssetId(light.ShownId);
        if (string.IsNullOrEmpty(mood))
            return;
        if (World.GetCWindowMgr(light.SpaceId) is { } windows)
            windows.Mood = mood;
        // Templates are compared by name: if the loader has this one already, it isn't started
        // again.
        if (template != null && DotRoomWeatherManager.Current is { } weather && weather != null && weather.Get<DotEffectLoader>() is { } loader && loader != null
            && (loader.LevelsPrefabAsset == null || loader.LevelsPrefabAsset.Name != template.Name))
        {
            loader.LevelsPrefabAsset = template;
            loader.StartLoad();
            // The ground outside lies in the same light.
            if (room.RoomInfo?.GetBackgroundInfos() is { } ground)
                World.GetFurnitureComponent<CBackgroundView>(ground.object_id, light.SpaceId, nameof(CBackgroundView))?.UpdateMatColor();
        }
        RoomCameraComponent.SetAvatarBirthPosition();
        room.BroadcastSelectedIds();
    }
}
