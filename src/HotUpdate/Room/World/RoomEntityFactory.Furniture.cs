/*
 * Creates or refreshes the entity for a piece of furniture, a wall, a floor or a climate.
 * CreateFurnitureEntity looks up the asset's configuration, deals with an entity already under
 * that uid, and otherwise lets CreateByType pick a creator by furnitureType. Ordinary furniture
 * starts from the Usual list, which AddByFunction alters when the configuration has a
 * functionType. The creators end in Create, mostly by way of CreatePlaced, which also puts the
 * object in place. ECSRoomWorld has to be set before any of this runs.
 */
using System.Collections.Generic;
using AssetCfg;
using KivoroFramework.RoomECS;

// Which components a piece of furniture has follows from its kind.
public static partial class RoomEntityFactory
{
    /// <summary>Null for an asset that is neither furniture nor weather.</summary>
    public static EntityBase CreateFurnitureEntity(string id, string spaceId, string assetId, bool refreshOld, bool isAddTempObj = false)
    {
        // Null here means that the asset has no furniture configuration. That isn't yet a failure,
        // since the asset may still be a climate, which is looked up further down.
        var conf = RoomNewDataUtil.GetConf(assetId);
        string uid = GetEntityUid(spaceId, id);
        if (ECSRoomWorld.EntityManager.FindEntity(uid) is { } known)
        {
            // A kept entity is returned from here, so it isn't added to the entity lists a second
            // time.
            if (refreshOld)
            {
                // Without a configuration there is no kind to refresh by, so a known climate
                // entity comes back unchanged.
                if (conf != null)
                    RefreshOldEntity(spaceId, id, conf);
                return known;
            }
            // The uid has to be free before a new entity takes it. The old one goes before the
            // asset is judged, so an asset of neither kind leaves nothing under this uid.
            ECSRoomWorld.DestroyEntity(uid);
        }
        // The furniture configuration takes precedence; the climate table is asked only when there
        // is none.
        var made = conf != null ? CreateByType(id, spaceId, assetId, conf)
            : AssetConfig<PrivateClimateItem>.Get(assetId) != null ? CreateClimateEntity(id, spaceId) : null;
        Entities.AddFurnitureEntity(made);
        Entities.AddFurnitureEntityOnlySelf(made);
        return made;
    }

    static EntityBase CreateClimateEntity(string id, string spaceId) => Create(spaceId, id, nameof(CClimateView), nameof(CClimate));

    /// <summary>
    /// Picks the creator in three steps: walls and floors first, then the version test, then the
    /// remaining kinds.
    /// </summary>
    static EntityBase CreateByType(string id, string spaceId, string assetId, FurnitureConf conf)
    {
        // Walls and floors are settled before the version test, so they are never replaced by the
        // default box.
        switch (conf.furnitureType)
        {
            case nameof(FURNITURETYPE.wallleft) or nameof(FURNITURETYPE.wallright):
                return CreateWallEntity(id, spaceId);
            case nameof(FURNITURETYPE.floor):
                return CreateFloorEntity(id, spaceId);
        }
        // Any other kind that is too new becomes a default box whatever its function. For the rest
        // the named kinds win over functionType: a cube with a nonzero functionType is still made
        // as a cube, and only kinds not named here get function components.
        return IsTooNew(conf.furnitureType) ? CreateDefaultBoxEntity(id, spaceId) : conf.furnitureType switch
        {
            nameof(FURNITURETYPE.clothing) => CreateClothEntity(id, spaceId),
            nameof(FURNITURETYPE.polaroid) => CreatePolaroidEntity(id, spaceId, assetId),
            nameof(FURNITURETYPE.kongminglantern) => CreateLanternEntity(id, spaceId, assetId),
            nameof(FURNITURETYPE.ornament) => CreateOrnamentEntity(id, spaceId),
            nameof(FURNITURETYPE.cube) => CreateCubeEntity(id, spaceId),
            nameof(FURNITURETYPE.windows) or nameof(FURNITURETYPE.lightwindows) => CreateWindowEntity(id, spaceId, assetId),
            nameof(FURNITURETYPE.messageboard) => CreateRoomNoteBoardEntity(id, spaceId, assetId),
            _ => conf.functionType != 0 ? CreateFunctionFurnitureEntity(id, spaceId, assetId, (FunctionType)conf.functionType) : CreateNormalEntity(id, spaceId, assetId),
        };
    }

    /// <summary>
    /// Each read builds a new list, so callers may add to it or remove from it without changing
    /// what the next caller gets. Turning this into a shared field would break that.
    /// </summary>
    static List<string> Usual =>
    [
        nameof(CFurniture), nameof(CFurnitureData), nameof(CFurnitureAnim), nameof(CFurnitureView), nameof(CFurnitureTransform),
        nameof(CFurnitureHighlight), nameof(CTempObjView),
    ];

    /// <summary>It stands where its record says.</summary>
    static EntityBase CreatePlaced(string id, string spaceId, params string[] types)
    {
        var made = Create(spaceId, id, types);
        // Has to follow Create, because the transform is one of the components just made. When no
        // transform is found, as may be for a photo wall, placing is skipped.
        ECSRoomWorld.GetCFurnitureTransform(id, spaceId)?.SetFurnitureInfo();
        return made;
    }

    /// <summary>Some things are held in the hand.</summary>
    static EntityBase CreatePlaced(string id, string spaceId, string assetId, List<string> types)
    {
        // Adds to the caller's own list, after any function components, so CHeldAnim comes last.
        if (AssetConfig<AssetConfArtItem>.Get(assetId)?.AnimType == Held)
            types.Add(nameof(CHeldAnim));
        return CreatePlaced(id, spaceId, [.. types]);
    }

    static EntityBase CreateWallEntity(string id, string spaceId) =>
        Create(spaceId, id, nameof(CWallView), nameof(CWall), nameof(CFurnitureData), nameof(CTempWallFloorView));

    static EntityBase CreateFloorEntity(string id, string spaceId) => Create(spaceId, id,
        nameof(CFloorView), nameof(CFloor), nameof(CFurnitureData), nameof(CDownFloorView), nameof(COutRoomFurnitureColor), nameof(CTempWallFloorView));

    static EntityBase CreateDefaultBoxEntity(string id, string spaceId) =>
        CreatePlaced(id, spaceId, nameof(CFurniture), nameof(CFurnitureData), nameof(CDefaultBoxView), nameof(CFurnitureTransform));

    static EntityBase CreateClothEntity(string id, string spaceId) =>
        CreatePlaced(id, spaceId, nameof(CCloth), nameof(CFurnitureData), nameof(CClothView), nameof(CFurnitureTransform), nameof(CTempObjView));

    /// <summary>
    /// Six of the seven usual components, in the same order, without the highlight.
    /// </summary>
    static EntityBase CreatePolaroidEntity(string id, string spaceId, string assetId) =>
        CreatePlaced(id, spaceId, assetId, Usual.FindAll(static type => type != nameof(CFurnitureHighlight)));

    static EntityBase CreateLanternEntity(string id, string spaceId, string assetId) => CreatePlaced(id, spaceId, assetId, Usual);

    /// <summary>Hangs on a wall, not on the grid.</summary>
    static EntityBase CreateOrnamentEntity(string id, string spaceId) => Create(spaceId, id,
        nameof(COrnament), nameof(CFurnitureData), nameof(COrnamentView), nameof(CFurnitureAnim), nameof(CFurnitureTransform), nameof(CTempObjView));

    static EntityBase CreateCubeEntity(string id, string spaceId) =>
        CreatePlaced(id, spaceId, nameof(CFurnitureData), nameof(CCube), nameof(CCubeView), nameof(CFurnitureTransform), nameof(CTempObjView));

    static EntityBase CreateWindowEntity(string id, string spaceId, string assetId) => CreatePlaced(id, spaceId, assetId,
        [nameof(CFurniture), nameof(CFurnitureData), nameof(CFurnitureAnim), nameof(CFurnitureTransform), nameof(CWindowView), nameof(CTempObjView)]);

    static EntityBase CreateRoomNoteBoardEntity(string id, string spaceId, string assetId)
    {
        var types = Usual;
        // Goes in before the last name: with seven usual names the index is 6, so CNoteBoardView
        // comes seventh and CTempObjView stays at the end.
        types.Insert(types.Count - 1, nameof(CNoteBoardView));
        return CreatePlaced(id, spaceId, assetId, types);
    }

    static EntityBase CreateNormalEntity(string id, string spaceId, string assetId) => CreatePlaced(id, spaceId, assetId, Usual);

    static EntityBase CreateFunctionFurnitureEntity(string id, string spaceId, string assetId, FunctionType function)
    {
        var types = Usual;
        AddByFunction(types, function);
        return CreatePlaced(id, spaceId, assetId, types);
    }

    /// <summary>
    /// Changes the given list in place. A function without a case here leaves the list as it was,
    /// so such furniture gets the same components as a normal piece.
    /// </summary>
    static void AddByFunction(List<string> types, FunctionType function)
    {
        switch (function)
        {
            case FunctionType.PhotoFrame or FunctionType.Poster:
                types.Add(nameof(CPhotoFrameView));
                break;
            case FunctionType.video:
                types.Add(nameof(CVideoView));
                break;
            case FunctionType.Switch:
                types.Add(nameof(CLampState));
                break;
            case FunctionType.TextBoard:
                types.Add(nameof(CTextBoardView));
                break;
            case FunctionType.PhotoBoard:
                types.Add(nameof(CPhotoBoardView));
                break;
            case FunctionType.PhotoWall:
                // It takes a whole wall, not a place on the grid.
                types.Remove(nameof(CFurnitureTransform));
                types.AddRange([nameof(CPhotoWallView), nameof(CPhotoWallData), nameof(CClickProp), nameof(CPhotoWallPlay)]);
                break;
            case FunctionType.Block:
                types.AddRange([nameof(CDunZiShadow), nameof(COutRoomFurnitureColor), nameof(CDisplayPlatformView), nameof(CDunZiPosition)]);
                break;
        }
    }

    /// <summary>
    /// Brings a kept entity up to date from the room's record instead of rebuilding it. Walls and
    /// floors are refreshed by id alone; ornaments and other furniture need their record, and
    /// without one that refresh is left out.
    /// </summary>
    static void RefreshOldEntity(string spaceId, string id, FurnitureConf conf)
    {
        switch (conf.furnitureType)
        {
            case nameof(FURNITURETYPE.ornament):
                if (InfoOf(spaceId)?.FindFurnitureInfo<OrnamentInfo>(id) is { } ornament)
                    RoomSyncFacade.RefreshOrnament(ornament, spaceId, false);
                break;
            case nameof(FURNITURETYPE.wallleft) or nameof(FURNITURETYPE.wallright):
                RoomSyncFacade.RefreshWall(id, spaceId, conf.furnitureType);
                break;
            case nameof(FURNITURETYPE.floor):
                RoomSyncFacade.RefreshFloor(id, spaceId);
                break;
            default:
                if (InfoOf(spaceId)?.FindFurnitureInfo<FurnitureInfo>(id) is { } furniture)
                    RoomSyncFacade.RefreshFurniture([furniture], spaceId, false);
                // Stands apart from the record test above, so a block's platform has its state set
                // back to None even when no record was found.
                if (conf.functionType == (int)FunctionType.Block
                    && ECSRoomWorld.GetFurnitureComponent<CDisplayPlatformView>(id, spaceId, nameof(CDisplayPlatformView)) is { } platform)
                    platform.CurComState = COMPONENTSTATE.None;
                break;
        }
    }

    /// <summary>A window that is kept takes its record anew.</summary>
    public static EntityBase CreateWindowEntity(string id, string spaceId, string assetId, bool refreshOld)
    {
        // Keeping the window takes all of these: the caller allows it, the entity exists, it has
        // its furniture data, and the room has a record for it.
        if (refreshOld && ECSRoomWorld.EntityManager.FindEntity(GetEntityUid(spaceId, id)) is { } known && ECSRoomWorld.GetCFurnitureData(id, spaceId) != null
            && InfoOf(spaceId)?.FindFurnitureInfo<FurnitureInfo>(id) is { } record)
        {
            RoomSyncFacade.RefreshFurniture([record], spaceId, false);
            return known;
        }
        // Passes false even if refreshOld was true. A known window that failed one of the tests
        // above is thus destroyed and rebuilt, not kept half filled.
        return CreateFurnitureEntity(id, spaceId, assetId, false);
    }
}
