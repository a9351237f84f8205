/*
 * Runs a weather stick from loading to expiry. Refresh is called for entities with both
 * components: it loads the model if there is none, and later compares the server's time with the
 * record's expire_time. ResLoadDone swaps the room's own light and background for the stick's;
 * CancleCurWeatherStick, called on expiry or by message, does the reverse. A failed load also
 * brings back the room's own, and the stick is still cancelled when its time is up.
 */
using System;
using System.Linq;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>Brings the weather of a stick, and the room's own surroundings and light back when its time is up.</summary>
public class SWeatherStickView : RoomSystemBase
{
    const string Preview = "preview", Around = "around", Ground = "ground", PierShade = "shadow_clumntable";

    /// <summary>The model's middle lies within so many cells.</summary>
    const int ModelCells = 8, CubeCells = 16;

    readonly Action<string, CWeatherStickView, CWeatherStickShadow> refresh;

    public SWeatherStickView(WorldBase world) : base(world) => refresh = Refresh;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CWeatherStickView), nameof(CWeatherStickShadow)];

    public override void RegisterEvent()
    {
        Life.Hear<string, string>(MsgType.CancleCurWeatherStick, CancleCurWeatherStick);
        Life.Hear<string>(MsgType.RefreshWeatherStickShadow, PlaceAgain);
    }

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, refresh);

    RoomInfoNew RoomOf(string spaceId) => World.GetCRoomDataModuleData(spaceId)?.RoomDataModule?.RoomInfo as RoomInfoNew;

    void Refresh(string uid, CWeatherStickView stick, CWeatherStickShadow shadow)
    {
        // A record without a positive expire_time neither starts nor ends anything here.
        if (RoomOf(stick.SpaceId)?.weather_stick is not { expire_time: > 0 } record)
            return;
        // IsRefresh holds until Load has set Entity. Expiry is checked only after the load has
        // succeeded or failed, and only with a server time above 0, so a time of 0 can't end the
        // stick.
        if (stick.IsRefresh())
            Load(uid, stick, shadow);
        else if ((stick.WeatherStickInfo != null || stick.HasFailed) && World.GetCRoomDataModuleData(stick.SpaceId).RoomDataModule.PersonalRoomData is { ServerNow: > 0 and var now }
            && now >= record.expire_time)
        {
            CancleCurWeatherStick(record.object_id, stick.SpaceId);
            Messenger.Broadcast(MsgType.WeatherStickIsOutTime);
        }
    }

    void Load(string uid, CWeatherStickView stick, CWeatherStickShadow shadow)
    {
        var loading = World.GetCRoomLoadingData(stick.SpaceId);
        // Matched by Done in both callbacks, whichever way the load ends.
        loading?.AddItem(uid);
        stick.Entity = RoomMgr.Instance.CurRoomWord.CreateCommonEntity(stick.AssetId, default);
        var model = stick.Entity.GetCom<CM_CommonSkin>();
        model.onSkinComplete = () =>
        {
            loading?.Done(uid);
            // Read anew, since the room's record may have changed during the load.
            stick.WeatherStickInfo = RoomOf(stick.SpaceId)?.weather_stick;
            ResLoadDone(stick, shadow);
        };
        model.onSkinFailed = () =>
        {
            loading?.Done(uid);
            stick.HasFailed = true;
            if (RoomOf(stick.SpaceId) is not { } room)
                return;
            RoomResMgr.Instance.LoadBackground(room, stick.SpaceId, false);
            RoomResMgr.Instance.LoadLight(room, stick.SpaceId, false);
        };
    }

    void ResLoadDone(CWeatherStickView stick, CWeatherStickShadow shadow)
    {
        // Lets SWeatherStickShadow.Begin lay the shade for this model; it still waits for
        // IsLoadComplete, which is therefore set last.
        shadow.IsInit = false;
        // Returns before anything is deleted, so the room's own light and background aren't taken
        // away when there is no model to replace them.
        if (RoomOf(stick.SpaceId) is not { } room || stick.Go is not { } shown)
            return;
        RoomResMgr.Instance.DeleteLight(room, stick.SpaceId);
        RoomResMgr.Instance.DeleteBackGround(room, stick.SpaceId);
        var model = shown.Transform;
        RoomUtil.SetFurnitureToRoot(model, stick.SpaceId);
        (model.LocalPosition, model.LocalRotation, model.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        // Has to follow the reset to zero, which would otherwise undo the place.
        SetWeatherStickPos(stick);
        if (stick.FurnitureConf?.associatedLightAssetId is { Length: > 0 } light)
            RoomEntityFactory.CreateWeatherStickLightEntity(stick.BussinessId, stick.SpaceId, light, false);
        if (model.FindDeep(Preview) is { } preview)
            preview.SceneObject.SetActive(false);
        if (model.FindDeep(Around) is { } around)
            around.SceneObject.SetActive(true);
        stick.FloorShadowDunZi = model.FindDeep(PierShade)?.Get<LookAtCamera>();
        // What stands outside goes with the ground.
        if (model.FindDeep(Ground)?.Get<MeshRenderer>() is { } ground)
            Messenger.Broadcast(MsgType.BackGroundChangeColor, ground.SharedMaterial.GetColor("_BaseColor"));
        stick.IsLoadComplete = true;
    }

    /// <summary>By whole metres.</summary>
    void SetWeatherStickPos(CWeatherStickView stick)
    {
        // Min and Max below need at least one cube.
        if (RoomOf(stick.SpaceId)?.SpaceInfos is not { Count: > 0 } cubes || stick.Go is not { } shown)
            return;
        shown.Transform.LocalPosition = new(Middle(c => c.Position.x), 0, Middle(c => c.Position.z));

        int Middle(Func<RoomSpaceInfo, int> cell)
        {
            // Cubes at x 0 and 16 span 0 to 32, which gives (0 + (32 - 0 - 8) / 2) * .25 = 3; a
            // single cube at 0 gives 1. The cast drops any fraction, toward zero.
            int least = cubes.Min(cell), most = cubes.Max(cell) + CubeCells;
            return (int)((least + (most - least - ModelCells) / 2) * .25f);
        }
    }

    void PlaceAgain(string spaceId)
    {
        // SWeatherStickShadow hears the same message for the shade; here the model is moved, and
        // only in the current room, as the cubes may span a different area now.
        if (spaceId == DataManager.Instance.CurRoomSpaceId && RoomOf(spaceId)?.weather_stick is { } record
            && World.GetCWeatherStickView(record.object_id, spaceId) is { } stick)
            SetWeatherStickPos(stick);
    }

    void CancleCurWeatherStick(string objectId, string spaceId)
    {
        if (World.GetCRoomDataModuleData(spaceId)?.RoomDataModule?.RoomInfo is not { } info)
            return;
        if (info is RoomInfoNew room)
        {
            // The stick's light is an entity of its own, under the stick's uid with a suffix, so
            // both have to be destroyed.
            string uid = RoomEntityFactory.GetEntityUid(spaceId, objectId);
            World.DestroyEntity(uid + RoomConst.WeatherStickLightKeyEnd);
            World.DestroyEntity(uid);
            // Cleared before the loads below, so they are given a room without a stick, and
            // Refresh finds no record any more.
            room.weather_stick = null;
        }
        // Other kinds of room info skip the block above but have their background and light loaded
        // all the same.
        RoomResMgr.Instance.LoadBackground(info, spaceId, false);
        RoomResMgr.Instance.LoadLight(info, spaceId, false);
    }
}
