/*
 * Converts between whole cells and scene lengths, and works out where furniture, clothes and cubes
 * stand and how they are turned. The centre methods take half the turned size from the lowest
 * corner, then move the centre onto the face by which the piece is attached, and scale to the
 * scene last. The rest finds cubes from cells, projects points along a ray, gives clothes a
 * furniture record, and shifts furniture and avatars by whole cubes.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using AssetCfg;
using Vector3 = System.Numerics.Vector3;

/// <summary>Between cells and the scene: four cells are one length, a cube is 16 cells wide.</summary>
public static partial class FurnitureHelper
{
    public const int EditOffset = 1;
    /// <summary>
    /// Has to stay a power of two, because GetSpacePosByCoord uses it as a bit mask.
    /// </summary>
    const int CubeWidth = 16;
    const float Cell = 0.25f;

    public record struct TransformData
    {
        public Vector3 position;
        public Quaternion angle;
    }

    static Quaternion Yaw(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees * MathF.PI / 180);

    /// <summary>Where a model's pivot goes. The size is the one after turning.</summary>
    public static TransformData GetCenterPosition(Cells globalSize, Vector3 position, FaceDirection facing, ObjRotation rotation, bool rootAtFoot)
    {
        // Computed in cells throughout and scaled only on return. Size (4, 2, 1) at (8, 0, 0) has
        // its middle at (10, 1, 0.5); standing on the floor it becomes (10, 0, 0.5), in the scene
        // (2.5, 0, 0.125).
        var center = position + new Vector3(globalSize.x, globalSize.y, globalSize.z) / 2;
        float yaw;
        switch (facing)
        {
            case FaceDirection.FaceX:
                (yaw, center.X) = (0, position.X);
                break;
            case FaceDirection.FaceZ:
                (yaw, center.Z) = (-90, position.Z);
                break;
            // The two B directions attach at the far side, so the size is added to the position.
            case FaceDirection.FaceXB:
                (yaw, center.X) = (180, position.X + globalSize.x);
                break;
            case FaceDirection.FaceZB:
                (yaw, center.Z) = (90, position.Z + globalSize.z);
                break;
            // Everything else stands on its lower side, and only here does the rotation count, its
            // number taken as degrees.
            default:
                (yaw, center.Y) = ((int)rotation, position.Y);
                break;
        }
        // Comes after the switch so that it also lowers pieces on walls, whose y is otherwise
        // their middle.
        if (rootAtFoot)
            center.Y = position.Y;
        return new() { position = center * Cell, angle = Yaw(yaw) };
    }

    /// <summary>
    /// The size comes first here and is already turned. The overloads that take it after the
    /// direction expect the unturned size and turn it themselves, so the order of arguments decides
    /// which is meant.
    /// </summary>
    public static TransformData GetCenterPosition(Cells globalSize, Cells position, FaceDirection facing, ObjRotation rotation, bool rootAtFoot) =>
        GetCenterPosition(globalSize, ToVector(position), facing, rotation, rootAtFoot);

    public static TransformData GetCenterPosition(Vector3 position, FaceDirection facing, Cells objSize, ObjRotation rotation, bool rootAtFoot) =>
        GetCenterPosition(GridHelper.GetGlobalSize(facing, objSize, rotation), position, facing, rotation, rootAtFoot);

    public static TransformData GetCenterPosition(Cells position, FaceDirection facing, Cells objSize, ObjRotation rotation, bool rootAtFoot) =>
        GetCenterPosition(ToVector(position), facing, objSize, rotation, rootAtFoot);

    /// <summary>
    /// Turns a quarter further than GetCenterPosition: FaceX has 90 instead of 0, FaceZ 0 instead
    /// of -90, FaceY the rotation plus 90. Other directions keep the full middle and no turn.
    /// </summary>
    public static TransformData GetClothCenterPosition(Cells position, FaceDirection facing, Cells objSize, ObjRotation rotation)
    {
        var size = GridHelper.GetGlobalSize(facing, objSize, rotation);
        var center = ToVector(position) + new Vector3(size.x, size.y, size.z) / 2;
        var angle = Quaternion.Identity;
        switch (facing)
        {
            case FaceDirection.FaceZ:
                center.Z = position.z;
                break;
            case FaceDirection.FaceY:
                (center.Y, angle) = (position.y, Yaw((int)rotation + 90));
                break;
            case FaceDirection.FaceX:
                (center.X, angle) = (position.x, Yaw(90));
                break;
        }
        return new() { position = center * Cell, angle = angle };
    }

    public static TransformData GetCubeCenterPosition(Cells position, FaceDirection facing, Cells objSize, ObjRotation rotation) =>
        GetClothCenterPosition(position, facing, objSize, rotation);

    static Vector3 ToVector(Cells cells) => new(cells.x, cells.y, cells.z);

    public static Vector3 ScaleToFloat(Cells cells) => ToVector(cells) * Cell;

    /// <summary>
    /// To the nearest cell, by adding a half and cutting off the fraction: 1.1 gives 4.9 and so 4,
    /// and 1.2 gives 5.3 and so 5.
    /// </summary>
    public static Cells ScaleRound(Vector3 place) => new((int)(place.X * 4 + 0.5f), (int)(place.Y * 4 + 0.5f), (int)(place.Z * 4 + 0.5f));

    /// <summary>The corner of the cube, or its middle.</summary>
    public static Vector3 GetPositionBySpaceCoord(Cells spaceCoord, bool pivotOffset) =>
        new Vector3(spaceCoord.x / CubeWidth, 0, spaceCoord.z / CubeWidth) * 4 + (pivotOffset ? new Vector3(2, 0, 2) : default);

    /// <summary>The corner of the cube that a cell lies in.</summary>
    public static Cells GetSpacePosByCoord(Cells cell) => new(cell.x & ~(CubeWidth - 1), 0, cell.z & ~(CubeWidth - 1));

    /// <summary>
    /// Counts cubes instead of cells: x 32 is cube 2.
    /// </summary>
    public static Cells SpacePos2CellPos(RoomSpaceInfo space) => new(space.Position.x / CubeWidth, space.Position.y / CubeWidth, space.Position.z / CubeWidth);

    /// <summary>
    /// One step along the facing axis; a direction without an entry leaves the position as it is.
    /// </summary>
    public static Vector3 GetEditPosition(FaceDirection facing, Vector3 oldPos) => oldPos + EditOffset * facing switch
    {
        FaceDirection.FaceX => Vector3.UnitX, FaceDirection.FaceY => Vector3.UnitY, FaceDirection.FaceZ => Vector3.UnitZ, _ => default,
    };

    // Along a ray to the plane through the origin; where it never gets there, the start.
    public static Vector3 ProjectX(Vector3 origin, Vector3 direction) => Project(origin, direction, origin.X, direction.X);
    public static Vector3 ProjectY(Vector3 origin, Vector3 direction) => Project(origin, direction, origin.Y, direction.Y);
    public static Vector3 ProjectZ(Vector3 origin, Vector3 direction) => Project(origin, direction, origin.Z, direction.Z);
    /// <summary>
    /// Origins already on the plane, or rays parallel to it, come back untouched without going
    /// through floats and rounding.
    /// </summary>
    public static Cells ProjectX(Cells origin, Vector3 direction) => origin.x == 0 || direction.X == 0 ? origin : ScaleRound(ProjectX(ScaleToFloat(origin), direction));
    public static Cells ProjectY(Cells origin, Vector3 direction) => origin.y == 0 || direction.Y == 0 ? origin : ScaleRound(ProjectY(ScaleToFloat(origin), direction));
    public static Cells ProjectZ(Cells origin, Vector3 direction) => origin.z == 0 || direction.Z == 0 ? origin : ScaleRound(ProjectZ(ScaleToFloat(origin), direction));

    /// <summary>
    /// The direction needs no unit length, and a plane behind the start is reached backwards. For
    /// Y, (4, 8, 0) along (1, -2, 0) has the factor -4 and lands on (8, 0, 0).
    /// </summary>
    static Vector3 Project(Vector3 origin, Vector3 direction, float from, float along) => from == 0 || along == 0 ? origin : origin - direction * (from / along);

    /// <summary>Of a copy; the first keeps the id.</summary>
    public static string GetNewObjectId(string oriObjectId, int index) => index == 0 ? oriObjectId : oriObjectId + "_" + index;

    /// <summary>Clothes on display.</summary>
    public static FurnitureConf GetFurnitureConfByBaseConf(AbsEquipmentConfItem conf)
    {
        if (conf == null)
            return null;
        var size = GetBoxSizeArt(conf);
        return new()
        {
            xSize = size.x, ySize = size.y, zSize = size.z, faceDirection = 7, furnitureType = nameof(FURNITURETYPE.clothing),
            canStackBelow = true, canRotation = true, canStackUpper = true,
        };
    }

    public static Cells GetBoxSizeArt(AbsEquipmentConfItem conf)
    {
        // An outline of 0 counts as not given and becomes 2 on that axis alone, so (0, 3, 0) gives
        // (2, 3, 2). Anything but a ClothArtItem is 2 each way.
        return conf is ClothArtItem cloth ? new(OrTwo(cloth.OutlineX), OrTwo(cloth.OutlineY), OrTwo(cloth.OutlineZ)) : new(2, 2, 2);

        static int OrTwo(int value) => value == 0 ? 2 : value;
    }

    public static (int, int) GetOffset(List<RoomSpaceInfo> spaces) => (0, 0);

    /// <summary>By whole cubes.</summary>
    public static void OffsetFurniturePosition(IEnumerable<FurnitureInfo> infos, int offsetX, int offsetY, int offsetZ)
    {
        // Changes the given records themselves; an offset of 1 moves them by 16 cells.
        foreach (var info in infos)
            info.Position += new Cells(offsetX * CubeWidth, offsetY * CubeWidth, offsetZ * CubeWidth);
    }

    public static void OffsetAvatarPosition(IEnumerable<UserAvatarInfo> infos, int offsetX, int offsetY, int offsetZ, string spaceId)
    {
        // Without a world, or data for this room in it, nobody is moved.
        if (RoomMgr.Instance.ECSRoomWorld?.GetCRoomDataModuleData(spaceId) == null)
            return;
        foreach (var avatar in infos)
        {
            // What an avatar owns moves with it by the same offset, and ids that the room doesn't
            // know are passed over. Don't also shift those props separately, or they move twice.
            OffsetFurniturePosition([avatar], offsetX, offsetY, offsetZ);
            foreach (string id in avatar.OwnFurnitureID ?? [])
                if (RoomNewDataUtil.GetFurnitureInfo(DataManager.Instance.RoomDataModule.RoomInfo, id) is { } prop)
                    OffsetFurniturePosition([prop], offsetX, offsetY, offsetZ);
        }
    }

    public static void OnClickFurniture(string furnitureEntity)
    {
        Messenger.Broadcast(MsgType.SelectEquip, furnitureEntity);
        Messenger.Broadcast(MsgType.OnOpenFurnitureOperUI, furnitureEntity);
        UIManager.Instance.ShowUI(UIType.RoomFurniturePanel, furnitureEntity);
    }
}
