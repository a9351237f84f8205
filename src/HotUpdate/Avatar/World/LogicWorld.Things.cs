/*
 * Creates the things of a world other than avatars, each by the same path: Begin, then a component
 * whose data names the asset, then Finish. The data has to be in place before Finish, because
 * Create initialises the components there. Overloads without a position use Parking. Several
 * methods end with Named, which shows the asset id in the scene object's name.
 */
using System.Numerics;

public abstract partial class LogicWorld
{
    public ET_Furniture CreateFurniture(string assetId) => CreateFurniture(assetId, Parking);

    public ET_Furniture CreateFurniture(string assetId, Vector3 position)
    {
        var furniture = Begin<ET_Furniture>(position);
        // Here the component gets a whole new data object, with an id from SkinIdGenerator for
        // this one piece.
        furniture.AddCom<CM_Furniture>().data = new(SkinIdGenerator.GenId(), assetId);
        return Named(Finish(furniture, E_EntityType.Furniture, position), assetId);
    }

    public ET_WallFloor CreateWallFloor(string assetId, E_EntityType type) => CreateWallFloor(assetId, type, Parking);

    public ET_WallFloor CreateWallFloor(string assetId, E_EntityType type, Vector3 position)
    {
        var tile = Begin<ET_WallFloor>(position);
        // Wall and floor data is the component's own object, filled in place and not replaced.
        var data = tile.AddCom<CM_WallFloor>().data;
        data.skinId = SkinIdGenerator.GenId();
        (data.AssetId, data.Pos, data.EntityType) = (assetId, position, type);
        // The type goes to both the tile's data and the entity, so that the two agree on what the
        // tile is.
        return Named(Finish(tile, type, position), assetId);
    }

    public ET_Column CreateColumn(string assetId, Color color) => CreateColumn(assetId, color, Parking);

    public ET_Column CreateColumn(string assetId, Color color, Vector3 position)
    {
        var column = Begin<ET_Column>(position);
        var data = column.AddCom<CM_Column>().data;
        // The colour is only recorded here. DT_Column applies it once the model has loaded, since
        // there is nothing to dye before that.
        data.skinId = SkinIdGenerator.GenId();
        (data.AssetId, data.Color) = (assetId, color);
        return Named(Finish(column, E_EntityType.Column, position), assetId);
    }

    /// <summary>Backgrounds have their own colours.</summary>
    public ET_BackGround CreateBackGround(string assetId, Color color)
    {
        // The null position means that Begin adds no CM_Transform and Finish places nothing, so
        // the scene object stays where it was created.
        var background = Begin<ET_BackGround>(null);
        var data = background.AddCom<CM_BackGround>().data;
        data.skinId = SkinIdGenerator.GenId();
        data.AssetId = assetId;
        return Named(Finish(background, E_EntityType.RoomBackGround, null), assetId);
    }

    static T Named<T>(T entity, string name) where T : ET_Entity
    {
        // Changes only the scene object; data.name keeps the form type#uid. It must follow Finish,
        // because before Create there is no scene object to rename.
        entity.SceneObject.Name = name;
        return entity;
    }

    public ET_PhotoBoard CreatePhotoBoard(PhotoParams photoBoardParams)
    {
        var board = Begin<ET_PhotoBoard>(photoBoardParams.Position);
        // The parameters give the position and the asset id, and are also kept in the data for the
        // component. The board keeps its type#uid name, as Named is not called.
        board.AddCom<CM_PhotoBoard>().data = new(SkinIdGenerator.GenId(), photoBoardParams.AssetId) { PhotoBoardParams = photoBoardParams };
        return Finish(board, E_EntityType.PhotoBoard, photoBoardParams.Position);
    }

    public ET_PhotoFrame CreatePhotoFrame(PhotoParams photoFrameParams)
    {
        var frame = Begin<ET_PhotoFrame>(photoFrameParams.Position);
        // Built like the photo board, with its own component and entity type.
        frame.AddCom<CM_PhotoFrame>().data = new(SkinIdGenerator.GenId(), photoFrameParams.AssetId) { PhotoFrameParams = photoFrameParams };
        return Finish(frame, E_EntityType.PhotoFrame, photoFrameParams.Position);
    }

    public ET_CommonEntity CreateCommonEntity(string assetId) => CreateCommonEntity(assetId, Parking);

    public ET_CommonEntity CreateCommonEntity(string assetId, Vector3 position)
    {
        var entity = Begin<ET_CommonEntity>(position);
        // The position is stored in the data as well as in CM_Transform, so a later SetPosition on
        // the entity does not by itself alter data.pos.
        entity.AddCom<CM_CommonSkin>().data = new(SkinIdGenerator.GenId(), assetId) { pos = position };
        return Finish(entity, E_EntityType.CommonEntity, position);
    }

    public ET_Plimmo CreatePlimmoEntity(string assetId) => CreatePlimmoEntity(assetId, Parking);

    public ET_Plimmo CreatePlimmoEntity(string assetId, Vector3 position)
    {
        var creature = Begin<ET_Plimmo>(position);
        // As for the common entity, pos in the data is the place of creation.
        creature.AddCom<CM_Plimmo>().data = new(SkinIdGenerator.GenId(), assetId) { pos = position };
        return Named(Finish(creature, E_EntityType.Plimmo, position), assetId);
    }

    public ET_ExhibitionStand CreateExhibitionStandEntity(string path) => CreateExhibitionStandEntity(path, Parking);

    public ET_ExhibitionStand CreateExhibitionStandEntity(string path, Vector3 position)
    {
        var stand = Begin<ET_ExhibitionStand>(position);
        // Takes a path where the other things take an asset id.
        stand.AddCom<CM_ExhibitionStand>().data = new(SkinIdGenerator.GenId(), path) { pos = position };
        return Finish(stand, E_EntityType.ExhibitionStand, position);
    }

    public ET_Room CreateRoom(RoomDataInfo roomData)
    {
        // Finished before it has any content: the room data is applied to an entity that already
        // has its scene object.
        var room = Finish(Begin<ET_Room>(null), E_EntityType.Room, null);
        room.RefreshRoomData(roomData);
        return room;
    }
}
