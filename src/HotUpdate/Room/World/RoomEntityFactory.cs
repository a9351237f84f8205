/*
 * Creates the entities of a room: the room itself, avatars, lights, notes, music, flowers and
 * others. Each creator passes a space id, an object id and component names to Create, which keeps
 * or replaces an entity already under that uid, and then fills the components that need data. Many
 * results are also added to the entity manager's lists, through Listed or directly. All of it
 * works on the static ECSRoomWorld, which has to be set first, and several creators also read the
 * room's data component, which belongs to the room entity.
 */
using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using KivoroFramework.RoomECS;

public static partial class RoomEntityFactory
{
    /// <summary>
    /// Held is compared with an asset's AnimType, while Frozen and Glitching are values for
    /// EffectType, so the two 2s have nothing to do with each other.
    /// </summary>
    const int Held = 2, Frozen = 1, Glitching = 2;

    /// <summary>The world that entities go into; set with each new one.</summary>
    public static ECSRoomWorld ECSRoomWorld;

    static RoomEntityMgr Entities => ECSRoomWorld.RoomEntityMgr;

    /// <summary>This program can't show such furniture yet.</summary>
    public static bool IsTooNew(string furnitureType) => RoomMgr.Instance.GetRoomFunctionVersionType(furnitureType) > CacheUtility.AppVersion;

    /// <summary>
    /// Null when the space has no data component, module or info yet. The world itself must already
    /// be set.
    /// </summary>
    static IRoomInfo InfoOf(string spaceId) => ECSRoomWorld.GetCRoomDataModuleData(spaceId)?.RoomDataModule?.RoomInfo;

    /// <summary>One that is there is kept when <paramref name="refreshOld"/> says so, else made anew.</summary>
    static EntityBase Create(string spaceId, string id, bool refreshOld, out bool isKept, params string[] types)
    {
        string uid = GetEntityUid(spaceId, id);
        var known = ECSRoomWorld.EntityManager.FindEntity(uid);
        // True only for an entity that existed and was allowed to stay. Callers use it to tell a
        // fresh entity, which still needs its data, from one that has it.
        isKept = known != null && refreshOld;
        if (isKept)
            return known;
        // Destroy comes before CreateEntity because both use the same uid.
        if (known != null)
            ECSRoomWorld.DestroyEntity(uid);
        return ECSRoomWorld.CreateEntity(uid, [.. types]);
    }

    /// <summary>
    /// Replaces whatever is under the uid, so it suits callers that have already dealt with a known
    /// entity or want a fresh one.
    /// </summary>
    static EntityBase Create(string spaceId, string id, params string[] types) => Create(spaceId, id, false, out _, types);

    /// <summary>
    /// Also receives kept entities, so AddFurnitureEntity can be called again with one it was given
    /// before.
    /// </summary>
    static EntityBase Listed(EntityBase entity)
    {
        Entities.AddFurnitureEntity(entity);
        return entity;
    }

    public static EntityBase CreateRoomEntity(string spaceId)
    {
        var room = Create(spaceId, GetRoomEntityUid(spaceId),
            nameof(CRoom), nameof(CRoomData), nameof(CRoomGrid), nameof(CGridShadow), nameof(CGridWallMgr), nameof(CRoomSync), nameof(CRoomSpace),
            nameof(CRoomNote), nameof(CRoomSpaceGrid), nameof(CRoomLullen), nameof(CVideoMgr), nameof(CWindowMgr), nameof(CRoomLoadingData),
            nameof(CSkuItemData), nameof(CRoomDataModuleData), nameof(CRoomAvatarDataCatch), nameof(CRoomProperty), nameof(CRoomPlimmoWallGroup),
            nameof(CRoomPlimmoOutHome), nameof(CRoomLoadPlimmo), nameof(CGardenSlot), nameof(CGardenView), nameof(CRoomEnergyBubbleView),
            nameof(CFlowerDragBrush));
        Entities.AddRoomEntity(room);
        return room;
    }

    /// <summary>A room at a place of the map: without notes, murmurs and garden.</summary>
    public static EntityBase CreatePOIRoomEntity(string spaceId) => Create(spaceId, GetRoomEntityUid(spaceId), true, out _,
        nameof(CRoom), nameof(CRoomGrid), nameof(CGridShadow), nameof(CGridWallMgr), nameof(CRoomSpace), nameof(CRoomSync), nameof(CRoomLoadingData),
        nameof(CRoomDataModuleData), nameof(CRoomAvatarDataCatch), nameof(CRoomProperty));

    public static EntityBase CreateAvatarEntity(string userId, string spaceId, UserAvatarInfo info, FurnitureConf conf, bool refreshOld)
    {
        // Without the room's data component no avatar is made and the result is null. The
        // component may exist while its module is still null, which is why store is read with null
        // checks below.
        if (ECSRoomWorld.GetCRoomDataModuleData(spaceId) is not { RoomDataModule: var store })
            return null;
        if (refreshOld && ECSRoomWorld.EntityManager.FindEntity(GetEntityUid(spaceId, userId)) is { } known)
        {
            // A kept avatar is refreshed from the room's record, not from the info and conf passed
            // in. With no record it is returned as it is.
            if (store?.RoomInfo?.FindUserAvatarInfo(userId) is { } record)
                RoomSyncFacade.RefreshAvatar(record, spaceId);
            return known;
        }
        var avatar = CreatePerson(userId, spaceId, info, conf,
            nameof(CRoomAvatar), nameof(CRoomAvatarView), nameof(CRoomAvatarAnim), nameof(CRoomAvatarData), nameof(CAvatarTransform),
            nameof(CRoomAvatarDefaultAnim), nameof(CSitAnim), nameof(CStateAnim), nameof(CPoseAnim), nameof(CPersistentAnim), nameof(CRoomChat),
            nameof(CPokeAnim), nameof(CFurnitureHighlight), nameof(CKeyworldBubble));
        // Effects come on top of the fixed components and only for a newly made avatar. An entry
        // with State 1 and the name "glitch" adds the component with EffectType 2; one with State
        // 0, or with another name, adds nothing. A missing module, user or stack counts as no
        // effects.
        foreach (var effect in store?.PersonalRoomData?.GetRoomUserInfo(userId)?.effect_stack ?? [])
            if (effect is { State: 1, Name: "frozen" or "glitch" }
                && ECSRoomWorld.AddComponent(avatar.UID, nameof(CAvatarFrozenEffect)) is CAvatarFrozenEffect frost)
                frost.EffectType = effect.Name == "frozen" ? Frozen : Glitching;
        return avatar;
    }

    /// <summary>Brought in for as long as what they say can be read.</summary>
    public static EntityBase CreatePlayChatAvatarEntity(string userId, string spaceId, UserAvatarInfo info, FurnitureConf conf) =>
        CreatePerson(userId, spaceId, info, conf, nameof(CRoomAvatar), nameof(CRoomAvatarView), nameof(CRoomAvatarAnim), nameof(CRoomAvatarData),
            nameof(CRoomAvatarDefaultAnim), nameof(CRoomChat));

    /// <summary>
    /// Has the same components as the chat avatar, but with CFireworkAnim in place of CRoomChat.
    /// </summary>
    public static EntityBase CreatePlayFirworkAvatarEntity(string userId, string spaceId, UserAvatarInfo info, FurnitureConf conf) =>
        CreatePerson(userId, spaceId, info, conf, nameof(CRoomAvatar), nameof(CRoomAvatarView), nameof(CRoomAvatarAnim), nameof(CRoomAvatarData),
            nameof(CRoomAvatarDefaultAnim), nameof(CFireworkAnim));

    /// <summary>
    /// Replaces any entity the user has in this space. SetData has to follow Create, as the data
    /// component is made there, and the avatar is listed only once its data has been offered.
    /// </summary>
    static EntityBase CreatePerson(string userId, string spaceId, UserAvatarInfo info, FurnitureConf conf, params string[] types)
    {
        var avatar = Create(spaceId, userId, types);
        ECSRoomWorld.GetCRoomAvatarData(userId, spaceId)?.SetData(info, conf);
        Entities.AddAvatarEntity(avatar);
        return avatar;
    }

    public static EntityBase CreatePlimmoEnttiy(string id, string spaceId, int placeType, bool refreshOld)
    {
        List<string> types = [nameof(CPlimmo), nameof(CPlimmoView), nameof(CPlimmoData)];
        // Place type 0 adds the floor component and 1 the furniture one. Any other value leaves
        // just the three basic components.
        if (placeType is 0 or 1)
            types.Add(placeType == 1 ? nameof(CPlimmoInteractFurniture) : nameof(CPlimmoPlaceOnFloor));
        return Listed(Create(spaceId, id, refreshOld, out _, [.. types]));
    }

    /// <summary>Also the room's new light from now on.</summary>
    public static EntityBase CreateLightEntity(string id, string spaceId, string assetId, bool refreshOld, bool checkOwner)
    {
        ECSRoomWorld.GetCRoomDataModuleData(spaceId)?.RoomDataModule?.SetLight(assetId, id, "", checkOwner);
        return CreateLight(id, spaceId, assetId, false);
    }

    /// <summary>
    /// The light's id is the given id with a fixed ending. Unlike CreateLightEntity, this doesn't
    /// set the light in the room's data.
    /// </summary>
    public static EntityBase CreateWeatherStickLightEntity(string id, string spaceId, string assetId, bool refreshOld) =>
        CreateLight(id + RoomConst.WeatherStickLightKeyEnd, spaceId, assetId, refreshOld);

    static EntityBase CreateLight(string id, string spaceId, string assetId, bool refreshOld)
    {
        var light = Create(spaceId, id, refreshOld, out _, nameof(CLightView));
        // Runs for kept lights too, so a kept light takes on the new asset id.
        if (ECSRoomWorld.GetCLightView(id, spaceId) is { } view)
            view.AssetId = assetId;
        return light;
    }

    public static EntityBase CreateNoteEntity(Note note, string spaceId, FurnitureConf conf)
    {
        var entity = Create(spaceId, note.id, true, out bool isKept, nameof(CNote), nameof(CFurnitureData), nameof(CFurnitureView));
        string storeId = ECSRoomWorld.GetCRoomDataModuleData(spaceId)?.RoomDataModule?.SpaceId;
        // A kept note returns here, which keeps the load handler below from being attached a
        // second time.
        if (isKept || ECSRoomWorld.GetCFurnitureData(note.id, storeId) is not { } data)
            return entity;
        // The view works from furniture data, so a record is put together from the note's id, its
        // board's owner and the configuration's asset.
        data.SetFurnitureData(new FurnitureInfo { object_id = note.id, asset_id = conf.asset_id, owner_userid = note.note_board_owner_userid }, conf);
        if (ECSRoomWorld.GetFurnitureComponent<CFurnitureView>(note.id, storeId, nameof(CFurnitureView)) is not { } view)
            return entity;
        view.InitParam();
        // Text that can't be parsed as a color gives the fixed color 0, 1, 0, 1.
        if (!Color.TryParse(note.color, out var color))
            color = new(0, 1, 0, 1);
        // The color waits for the load to finish, because the renderers belong to the loaded
        // object. If that object is gone by then, nothing is painted.
        view.OnLoadComplete += () =>
        {
            foreach (var renderer in view.Go?.GetAllInChildren<MeshRenderer>(true) ?? [])
                renderer.Material.SetColor("_BaseColor", color);
        };
        return entity;
    }

    public static EntityBase CreateEnergyBubbleEntity(string id, string spaceId) => Create(spaceId, id, true, out _, nameof(CRoomEnergyBubbleView));

    /// <summary>
    /// The name comes from the enum because the class behind it is called COtherObjView.
    /// </summary>
    public static EntityBase CreateOtherEntity(string id, string spaceId) => Create(spaceId, id, true, out _, nameof(ROOMCOMPONENTTYPE.COtherView));

    public static EntityBase CreateLullenEntity(RoomMutterItemData murmur, string spaceId)
    {
        var entity = Create(spaceId, murmur.ObjectId, true, out _, nameof(CLullen), nameof(CLullenView));
        // Set on new and kept entities alike, so a kept one shows the latest murmur.
        if (ECSRoomWorld.GetFurnitureComponent<CLullen>(murmur.ObjectId, spaceId, nameof(CLullen)) is { } lullen)
            lullen.Data = murmur;
        return entity;
    }

    public static EntityBase CreateBackgroundEntity(string id, string spaceId, bool refreshOld)
    {
        var background = Create(spaceId, id, refreshOld, out bool isKept, nameof(CBackgroundView));
        // Only a kept background needs this call; a new one gets its view built from the current
        // record.
        if (isKept)
            ECSRoomWorld.GetFurnitureComponent<CBackgroundView>(id, spaceId, nameof(CBackgroundView))?.UpdateMatColor();
        return Listed(background);
    }

    public static EntityBase CreateFireworkEntity(string id, string spaceId, bool refreshOld) =>
        Listed(Create(spaceId, id, refreshOld, out _, nameof(CFireworkAnim)));

    public static EntityBase CreateFlowerFertilizerEntity(string id, string spaceId, bool refreshOld) =>
        Listed(Create(spaceId, id, refreshOld, out _, nameof(CFlowerFertilizer)));

    public static EntityBase CreateWeatherStickEntity(string id, string spaceId, bool refreshOld) =>
        Listed(Create(spaceId, id, refreshOld, out _, nameof(CWeatherStick), nameof(CWeatherStickView), nameof(CWeatherStickShadow)));

    /// <summary>Only one plays.</summary>
    public static EntityBase CreateBackgroundMusicEntity(string id, string spaceId, string assetId, bool refreshOld, bool checkOwner)
    {
        string own = GetEntityUid(spaceId, id);
        // Looks through the whole world, not just this space. If "12_5" is wanted while "12_4"
        // plays, "12_4" is destroyed. This happens before the test below, so it holds even when
        // the wanted music is already there and kept.
        foreach (string uid in ECSRoomWorld.EntityManager.GetAllEntitiesByCompoentTypes([nameof(CBackgroundMusicView)]))
            if (uid != own)
                ECSRoomWorld.DestroyEntity(uid);
        // Kept music leaves the room's music url untouched.
        if (refreshOld && ECSRoomWorld.EntityManager.FindEntity(own) is { } known)
            return known;
        // The url is set in the room's data before the view entity is made.
        ECSRoomWorld.GetCRoomDataModuleData(spaceId)?.RoomDataModule?.SetBackgroundMusicUrl(assetId, id, checkOwner);
        return Listed(Create(spaceId, id, nameof(CBackgroundMusicView)));
    }

    /// <summary>One that is kept finds its place anew.</summary>
    public static void CreateRoomFlowerEntity(string id, string spaceId, string assetId, bool refreshOld)
    {
        Create(spaceId, id, refreshOld, out bool isKept, nameof(CFlower), nameof(CFlowerView), nameof(CFlowerTransform), nameof(CFlowerAnim), nameof(CTempObjView));
        // Clearing IsInit marks the kept flower's transform as not yet set up. A new flower
        // doesn't need it.
        if (isKept && ECSRoomWorld.GetCFlowerTransform(id, spaceId) is { } place)
            place.IsInit = false;
    }
}
