/*
 * Builds a room from a RoomDataInfo and keeps its walls, floors, furniture, avatars and background
 * as child entities. RefreshRoomData walks the lists and calls the Create methods, which let the
 * world make the entity and then pass it to AddRoomEntity. Walls later look up their cell in
 * roomGridData through their parent room.
 */
using System;
using System.Numerics;

/// <summary>A small room made of other entities.</summary>
public class ET_Room : ET_Entity
{
    const string Poses = "QV_gr_ty_avatar_ani";
    static readonly string[] poseNodes = ["2001013", "2001012", "2001011"];

    public RoomGridData roomGridData { get; private set; }
    public event Action<ET_Avatar> OnAvatarSkinComplete;

    public override bool IsSkinComplete() => true;

    public void RefreshRoomData(RoomDataInfo roomData)
    {
        // Set before any wall is made, because a wall reads it when its model has loaded; without
        // a grid the wall's visibility is left alone.
        roomGridData = roomData.roomGridData;
        foreach (var wall in roomData.LeftWalls)
            CreateWallFloor(wall.AssetId, E_EntityType.LefWall, wall.Pos);
        foreach (var wall in roomData.RightWalls)
            CreateWallFloor(wall.AssetId, E_EntityType.RightWall, wall.Pos);
        foreach (var floor in roomData.Floors)
            CreateWallFloor(floor.AssetId, E_EntityType.Floor, floor.Pos);
        // Cells become units with half the item's size added. An item of 2 by 1 cells at cell (4,
        // 0, 2) has its middle at (5, 0, 2.5) and so stands at (1.25, 0, 0.625). Wall and floor
        // positions are used as they are.
        foreach (var furniture in roomData.Furnitures)
            CreateFurniture(furniture.assetId, PrivateRoomUtility.GetPosFromCellIndex(furniture.assetId, furniture.Pos), furniture.Rotation);
        foreach (var person in roomData.Avatars)
        {
            var avatar = CreatePrivateRoomAvatar(GameUtility.CreateDefaultDressUp(GameUtility.Normal), PrivateRoomUtility.GetAvatarPosFromCellIndex(person.Pos), person.YRotation);
            int pose = person.AvatarAnimIndex;
            avatar.GetCom<CM_DressUp>().onDressUpComplete = () =>
            {
                // Indexes 0 to 2 pick a pose; any other number, such as -1, leaves the avatar
                // without one.
                if (pose >= 0 && pose < poseNodes.Length)
                    avatar.PlaySkillTimeline(Poses, poseNodes[pose], false, -1, 0, -1, 1);
            };
        }
        // RoomDataInfo starts with a background, so it has to be set to null to get a room without
        // one.
        if (roomData.backGround is { } background)
            CreateBackGround(background.AssetId, background.Color);
    }

    public ET_WallFloor CreateWallFloor(string assetId, E_EntityType entityType, Vector3 pos) => Added(world.CreateWallFloor(assetId, entityType, pos));

    public ET_Furniture CreateFurniture(string assetId, Vector3 pos, float yRotation)
    {
        var furniture = world.CreateFurniture(assetId, pos);
        furniture.SetEulerAngles(new(0, yRotation, 0));
        return Added(furniture);
    }

    public ET_PrivateRoomAvatar CreatePrivateRoomAvatar(DT_DressUp dressUp, Vector3 pos, float yRotation)
    {
        var avatar = world.CreateAvatar<ET_PrivateRoomAvatar>(dressUp, pos);
        avatar.SetEulerAngles(new(0, yRotation, 0));
        AddRoomEntity(avatar);
        avatar.GetCom<CM_DressUp>().onDressUpComplete = () => OnAvatarSkinComplete?.Invoke(avatar);
        return avatar;
    }

    public ET_BackGround CreateBackGround(string assetId, Color color) => Added(world.CreateBackGround(assetId, color));
    public ET_Column CreateColumn(string assetId, Color color, Vector3 pos) => Added(world.CreateColumn(assetId, color, pos));

    T Added<T>(T entity) where T : ET_Entity
    {
        AddRoomEntity(entity);
        return entity;
    }

    /// <summary>Its place counts from the room from now on.</summary>
    public void AddRoomEntity(ET_Entity entity)
    {
        // The false keeps the local values, so a position and turn set before this call now count
        // from the room. An entity created at (1, 0, 1) ends up there inside the room, wherever
        // the room stands.
        entity.Transform.SetParent(Transform, false);
        AddChildEntity(entity);
    }
}
