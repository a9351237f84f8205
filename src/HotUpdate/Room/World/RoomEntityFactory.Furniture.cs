using System.Collections.Generic;
using AssetCfg;
using KivoroFramework.RoomECS;

// Which components a piece of furniture has follows from its kind.
public static partial class RoomEntityFactory
{
    /// <summary>Null for an asset that is neither furniture nor weather.</summary>
    public static EntityBase CreateFurnitureEntity(string id, string spaceId, string assetId, bool refreshOld, bool isAddTempObj = false)
    {
        var conf = RoomNewDataUtil.GetConf(assetId);
        string uid = GetEntityUid(spaceId, id);
        if (ECSRoomWorld.EntityManager.FindEntity(uid) is { } known)
        {
            if (conf == null)
                return known;
            if (refreshOld)
            {
                RefreshOldEntity(spaceId, id, conf);
                return known;
            }
            ECSRoomWorld.DestroyEntity(uid);
        }
        var made = conf != null ? CreateByType(id, spaceId, assetId, conf)
            : AssetConfig<PrivateClimateItem>.Get(assetId) != null ? CreateClimateEntity(id, spaceId) : null;
        Entities.AddFurnitureEntity(made);
        Entities.AddFurnitureEntityOnlySelf(made);
        return made;
    }

    static EntityBase CreateClimateEntity(string id, string spaceId) => Create(spaceId, id, nameof(CClimateView), nameof(CClimate));

    static EntityBase CreateByType(string id, string spaceId, string assetId, FurnitureConf conf)
    {
        switch (conf.furnitureType)
        {
            case nameof(FURNITURETYPE.wallleft) or nameof(FURNITURETYPE.wallright):
                return Create(spaceId, id, nameof(CWallView), nameof(CWall), nameof(CFurnitureData), nameof(CTempWallFloorView));
            case nameof(FURNITURETYPE.floor):
                return Create(spaceId, id, nameof(CFloorView), nameof(CFloor), nameof(CFurnitureData), nameof(CDownFloorView),
                    nameof(COutRoomFurnitureColor), nameof(CTempWallFloorView));
        }
        var types = IsTooNew(conf.furnitureType)
            ? [nameof(CFurniture), nameof(CFurnitureData), nameof(CDefaultBoxView), nameof(CFurnitureTransform)] : TypesOf(assetId, conf);
        var made = Create(spaceId, id, [.. types]);
        if (conf.furnitureType != nameof(FURNITURETYPE.ornament))
            ECSRoomWorld.GetCFurnitureTransform(id, spaceId)?.SetFurnitureInfo();
        return made;
    }

    static List<string> TypesOf(string assetId, FurnitureConf conf)
    {
        List<string> usual =
        [
            nameof(CFurniture), nameof(CFurnitureData), nameof(CFurnitureAnim), nameof(CFurnitureView), nameof(CFurnitureTransform),
            nameof(CFurnitureHighlight), nameof(CTempObjView),
        ];
        switch (conf.furnitureType)
        {
            case nameof(FURNITURETYPE.clothing):
                return [nameof(CCloth), nameof(CFurnitureData), nameof(CClothView), nameof(CFurnitureTransform), nameof(CTempObjView)];
            case nameof(FURNITURETYPE.ornament):
                return
                [
                    nameof(COrnament), nameof(CFurnitureData), nameof(COrnamentView), nameof(CFurnitureAnim), nameof(CFurnitureTransform), nameof(CTempObjView),
                ];
            case nameof(FURNITURETYPE.cube):
                return [nameof(CFurnitureData), nameof(CCube), nameof(CCubeView), nameof(CFurnitureTransform), nameof(CTempObjView)];
            case nameof(FURNITURETYPE.polaroid):
                usual.Remove(nameof(CFurnitureHighlight));
                break;
            case nameof(FURNITURETYPE.windows) or nameof(FURNITURETYPE.lightwindows):
                usual =
                [
                    nameof(CFurniture), nameof(CFurnitureData), nameof(CFurnitureAnim), nameof(CFurnitureTransform), nameof(CWindowView), nameof(CTempObjView),
                ];
                break;
            case nameof(FURNITURETYPE.messageboard):
                usual.Insert(usual.Count - 1, nameof(CNoteBoardView));
                break;
        }
        if (AssetConfig<AssetConfArtItem>.Get(assetId)?.AnimType == Held)
            usual.Add(nameof(CHeldAnim));
        if (conf.furnitureType is not (nameof(FURNITURETYPE.polaroid) or nameof(FURNITURETYPE.kongminglantern) or nameof(FURNITURETYPE.windows)
            or nameof(FURNITURETYPE.lightwindows) or nameof(FURNITURETYPE.messageboard)))
            AddByFunction(usual, (FunctionType)conf.functionType);
        return usual;
    }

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
                if (conf.functionType == (int)FunctionType.Block
                    && ECSRoomWorld.GetFurnitureComponent<CDisplayPlatformView>(id, spaceId, nameof(CDisplayPlatformView)) is { } platform)
                    platform.CurComState = COMPONENTSTATE.None;
                break;
        }
    }

    /// <summary>A window that is kept takes its record anew.</summary>
    public static EntityBase CreateWindowEntity(string id, string spaceId, string assetId, bool refreshOld)
    {
        if (refreshOld && ECSRoomWorld.EntityManager.FindEntity(GetEntityUid(spaceId, id)) is { } known && ECSRoomWorld.GetCFurnitureData(id, spaceId) != null
            && InfoOf(spaceId)?.FindFurnitureInfo<FurnitureInfo>(id) is { } record)
        {
            RoomSyncFacade.RefreshFurniture([record], spaceId, false);
            return known;
        }
        return CreateFurnitureEntity(id, spaceId, assetId, false);
    }
}
