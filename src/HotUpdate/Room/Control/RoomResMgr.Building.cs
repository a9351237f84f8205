/*
 * Turns a room's data record into entities through RoomEntityFactory, and destroys them again
 * through the world. LoadRoom is the full path: it clears the loading data, resets space and
 * walls, lets LoadContent go through the record kind by kind, and marks loading as started.
 * RefreshRoom clears first and then takes the same path with refreshOld set. Nothing is stored
 * here: the world is looked up on use and the record comes from the space's data component, except
 * in ReloadRoomDynamic, which reads the shared store.
 */
using System;
using System.Linq;
using static BaseRoomStateMachine;

// The room's records become entities; what shows them loads by itself.
public partial class RoomResMgr
{
    /// <summary>
    /// The least lead expire_time must have over ServerNow, and it has to be exceeded: a lead of
    /// exactly 1000 is too little.
    /// </summary>
    const long Moment = 1000;

    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;

    /// <summary>
    /// A gap anywhere in the chain gives null, which LoadRoom takes as no content and
    /// LoadRoomAllAvatar as no people.
    /// </summary>
    static IRoomInfo InfoOf(string spaceId) => World?.GetCRoomDataModuleData(spaceId)?.RoomDataModule?.RoomInfo;

    /// <summary>What is there already is kept and refreshed when <paramref name="refreshOld"/> says so, else made anew.</summary>
    public void LoadRoom(string spaceId, bool refreshOld)
    {
        if (World is not { } world)
            return;
        // Held in a local because it is used at both ends: emptied before anything is made,
        // started when all has been asked for.
        var loading = world.GetCRoomLoadingData(spaceId);
        loading?.Clear();
        world.GetCRoomSpace(spaceId)?.SetRoomSpaceInfo();
        world.GetCRoomPlimmoWallGroup(spaceId)?.Reset();
        // Without a record only the content is skipped; the resets around it and the start of
        // loading still happen.
        if (InfoOf(spaceId) is { } info)
            LoadContent(world, info, spaceId, refreshOld);
        world.GetCRoomLoadPlimmo(spaceId)?.Reset();
        // Goes up last, once this call has requested all its entities, so nobody sees a started
        // load that is still being filled.
        if (loading != null)
            loading.IsStart = true;
    }

    void LoadContent(ECSRoomWorld world, IRoomInfo info, string spaceId, bool refreshOld)
    {
        StartLoadSpace(info, spaceId, refreshOld);
        LoadBackground(info, spaceId, refreshOld);
        LoadNormalFurniture(info, spaceId, refreshOld);
        LoadOrnamentFurniture(info, spaceId, refreshOld);
        LoadCubFurniture(info, spaceId, refreshOld);
        LoadWindowFurniture(info, spaceId, refreshOld);
        LoadLight(info, spaceId, refreshOld);
        LoadClimate(info, spaceId);
        LoadSound(info, spaceId, refreshOld);
        LoadRoomOutFurniture(info, spaceId, refreshOld);
        LoadWeatherStick(info, spaceId, refreshOld);
        Messenger.Broadcast(MsgType.RefreshRoomEnergyBubble);
        // A null from PersonalRoomData on makes the comparison false. The links before it need no
        // check, as info was reached through them.
        if (world.GetCRoomDataModuleData(spaceId).RoomDataModule.PersonalRoomData?.FlowerInfos?.new_slot_count > 0)
            world.AddRoomComponent(spaceId, nameof(CNewFlowerSlote));
        // While decorating, people and notes stay as they are.
        if (world.GetCRoomStateMachine(spaceId)?.CurState
            is StateType.HardDecorationState or StateType.WaitInputEditState or StateType.RoomRefreshResetState)
            return;
        // A room that has no state machine yet matches none of the states above, so its notes and
        // people are loaded too.
        Messenger.Broadcast(MsgType.ReloadNote);
        LoadRoomAllAvatar(spaceId, refreshOld);
    }

    void StartLoadSpace(IRoomInfo info, string spaceId, bool refreshOld)
    {
        // A null space gives three null parts and a space with a floor alone gives two; Make skips
        // them, so no check is needed here.
        foreach (var space in info.GetSpaceInfos() ?? [])
            foreach (RoomObjInfo part in new RoomObjInfo[] { space?.Floor, space?.WallLeft, space?.WallRight })
                Make(part, spaceId, refreshOld);
    }

    static void Make(RoomObjInfo record, string spaceId, bool refreshOld)
    {
        if (record != null)
            RoomEntityFactory.CreateFurnitureEntity(record.object_id, spaceId, record.asset_id, refreshOld, true);
    }

    /// <summary>
    /// Needs a RoomInfoNew with a stick, enough time left and a view that hasn't failed; a view not
    /// made yet counts as not failed. With expire_time 5000 the stick is active at ServerNow 3500
    /// (1500 left) but not at 4000 (1000 left). If the personal data is missing, 0 stands for now.
    /// </summary>
    static bool IsWeatherStickActive(IRoomInfo info, string spaceId) => info is RoomInfoNew { weather_stick: { } stick }
        && stick.expire_time - (World.GetCRoomDataModuleData(spaceId)?.RoomDataModule?.PersonalRoomData?.ServerNow ?? 0) > Moment
        && World.GetCWeatherStickView(stick.object_id, spaceId) is not { HasFailed: true };

    public void LoadBackground(IRoomInfo info, string spaceId, bool refreshOld)
    {
        // An active stick takes the place of background and lights: LoadBackground, LoadLight and
        // LoadWeatherStick ask the same question, so they must keep using the same check.
        if (info.GetBackgroundInfos() is { } background && !IsWeatherStickActive(info, spaceId))
            RoomEntityFactory.CreateBackgroundEntity(background.object_id, spaceId, refreshOld);
    }

    void LoadNormalFurniture(IRoomInfo info, string spaceId, bool refreshOld)
    {
        // Works on a copy, so the list may change while entities are made without breaking the
        // loop.
        foreach (var furniture in info.GetAllFurnitureInfos()?.ToArray() ?? [])
            LoadFurnitures(furniture, spaceId, refreshOld);
    }

    /// <summary>What doesn't fit the grid isn't shown. Resetting a room leaves alone what somebody sits on.</summary>
    public void LoadFurnitures(FurnitureInfo info, string spaceId, bool refreshOld)
    {
        // The null test comes first and guards object_id. Whether somebody sits there is asked of
        // the shared store, not of the data component of spaceId.
        if (info == null || World.GetCRoomStateMachine(spaceId)?.CurState == StateType.RoomRefreshResetState
            && DataManager.Instance.RoomDataModule.FurnitureIsInteracting(info.object_id))
            return;
        Make(info, spaceId, refreshOld);
        // Whether it fits is known only from the transform of the finished entity, hence make
        // first and destroy after. An entity without a transform is left alone.
        if (World.GetCFurnitureTransform(info.object_id, spaceId) is { PlaceSucceed: false })
            World.DestroyEntity(RoomEntityFactory.GetEntityUid(spaceId, info.object_id));
    }

    void LoadOrnamentFurniture(IRoomInfo info, string spaceId, bool refreshOld)
    {
        foreach (var ornament in info.GetAllOrnamentInfos() ?? [])
            Make(ornament, spaceId, refreshOld);
    }

    void LoadCubFurniture(IRoomInfo info, string spaceId, bool refreshOld)
    {
        foreach (var cube in info.GetAllCubeFurnitureInfos() ?? [])
            Make(cube, spaceId, refreshOld);
    }

    void LoadWindowFurniture(IRoomInfo info, string spaceId, bool refreshOld)
    {
        foreach (var window in info.GetAllWindowFurnitureInfos() ?? [])
            if (window != null)
                RoomEntityFactory.CreateWindowEntity(window.object_id, spaceId, window.asset_id, refreshOld);
    }

    public void LoadLight(IRoomInfo info, string spaceId, bool refreshOld)
    {
        // Only skips making lights; those already standing are taken away by DeleteLight.
        if (IsWeatherStickActive(info, spaceId))
            return;
        // Making one writes into the list.
        foreach (var light in info.GetAllLightInfos()?.ToArray() ?? [])
            if (light != null)
                RoomEntityFactory.CreateLightEntity(light.object_id, spaceId, light.asset_id, refreshOld, false);
    }

    void LoadClimate(IRoomInfo info, string spaceId)
    {
        // Takes no refreshOld and passes false, so the climate is made anew even when RefreshRoom
        // runs.
        if (info.GetClimateInfos() is { } climate)
            RoomEntityFactory.CreateFurnitureEntity(climate.object_id, spaceId, climate.asset_id, false);
    }

    void LoadSound(IRoomInfo info, string spaceId, bool refreshOld)
    {
        foreach (var music in info.GetAllBackgroundMusicInfos()?.ToArray() ?? [])
            if (music != null)
                RoomEntityFactory.CreateBackgroundMusicEntity(music.object_id, spaceId, music.asset_id, refreshOld, false);
    }

    void LoadRoomOutFurniture(IRoomInfo info, string spaceId, bool refreshOld)
    {
        // Other kinds of room info turn into null here and load nothing. These go through
        // LoadFurnitures, so the rules for the grid and for seats in use hold for them as well.
        foreach (var furniture in (info as RoomInfoNew)?.AllFurnitureOffRoom ?? [])
            LoadFurnitures(furniture, spaceId, refreshOld);
    }

    void LoadWeatherStick(IRoomInfo info, string spaceId, bool refreshOld)
    {
        // The cast can't fail: the check is true only for a RoomInfoNew whose stick is not null.
        if (IsWeatherStickActive(info, spaceId))
            RoomEntityFactory.CreateWeatherStickEntity(((RoomInfoNew)info).weather_stick.object_id, spaceId, refreshOld);
    }

    public void LoadRoomAllAvatar(string spaceId, bool refreshOld)
    {
        var avatars = InfoOf(spaceId)?.GetUserAvatarInfos();
        // Runs from the end, so removing the current entry wouldn't shift those still to come. A
        // missing list starts at -1 and loads nobody.
        for (int i = (avatars?.Count ?? 0) - 1; i >= 0; i--)
            LoadRoomAvatar(avatars[i].userid, spaceId, avatars[i], refreshOld);
    }

    public void LoadRoomAvatar(string userId, string spaceId, UserAvatarInfo info, bool refreshOld) =>
        RoomEntityFactory.CreateAvatarEntity(userId, spaceId, info, RoomNewDataUtil.GetAvatarConf(userId), refreshOld);

    /// <summary>After the room's data has changed.</summary>
    public void RefreshRoom(string spaceId, Action loadRoomDone = null)
    {
        // Has to come before loading, which only adds or refreshes and would leave entities
        // standing whose records are gone.
        ClearRoomInfoNoExist(spaceId);
        LoadRoom(spaceId, true);
        // Called as soon as LoadRoom returns, when entities have been requested but their models
        // may still be loading.
        loadRoomDone?.Invoke();
    }

    /// <summary>People only, with what they brought.</summary>
    public void ReloadRoomDynamic()
    {
        // Takes room and space id from the shared store, so it serves the store's room and no
        // other.
        var store = DataManager.Instance.RoomDataModule;
        foreach (var avatar in store.RoomInfo?.GetUserAvatarInfos()?.ToArray() ?? [])
        {
            LoadRoomAvatar(avatar.userid, store.SpaceId, avatar, false);
            // The avatar holds only ids; an id with no record in the room is passed over.
            foreach (string id in avatar.OwnFurnitureID ?? [])
                if (store.RoomInfo.FindFurnitureInfo(id) is { } brought)
                    RoomEntityFactory.CreateFurnitureEntity(id, store.SpaceId, brought.asset_id, false);
        }
    }

    /// <summary>The room's own entity stays.</summary>
    public void ClearRoom(string spaceId) => World?.RoomEntityMgr.DestroyRoomInfos(spaceId);

    public void ClearRoomInfoNoExist(string spaceId) => World?.RoomEntityMgr.DestroyRoomInfoNoExist(spaceId);

    public void DeleteLight(IRoomInfo roomInfo, string spaceId)
    {
        // The entity ids are built from the record, so call this while roomInfo still lists the
        // lights that are to go.
        foreach (var light in roomInfo?.GetAllLightInfos() ?? [])
            World?.DestroyEntity(RoomEntityFactory.GetEntityUid(spaceId, light.object_id));
    }

    public void DeleteBackGround(IRoomInfo roomInfo, string spaceId)
    {
        if (roomInfo?.GetBackgroundInfos() is { } background)
            World?.DestroyEntity(RoomEntityFactory.GetEntityUid(spaceId, background.object_id));
    }
}
