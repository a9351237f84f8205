/*
 * Answers questions about a thing by its id: where it is, which kind it is and whether it can
 * turn. The lookups go through components of the world and fall back to null, -1, false or a zero
 * vector when the world or the component is missing. For the marker arrow, GetArrowTypeByEntityId
 * gives the kind, and GetTarTopPosition takes that kind to find the point. ChangeCubColor is the
 * one that writes to the room.
 */
using System;
using System.Globalization;
using Vector3 = System.Numerics.Vector3;

// Where things of the room are and what they are, by their ids.
public partial class RoomTool
{
    // Over what the marker arrow stands.
    const int Furniture = 0, Avatar = 1, Cube = 2, Creature = 3, Flower = 4, Nothing = -1;
    /// <summary>
    /// Added to the height of a creature's bottom position: y = 1 gives 1.25.
    /// </summary>
    const float OverCreature = 0.25f;

    /// <summary>
    /// A missing thing gives (0, 0, 0), which can't be told from a thing that really stands there.
    /// </summary>
    public static Vector3 GetFurniturePos(string id, string spaceId) =>
        World?.GetCFurnitureView(id, spaceId)?.GetBottomPosition() ?? default;
    /// <summary>
    /// The center is the position of the object's transform; no bounds are measured.
    /// </summary>
    public static Vector3 GetFurnitureCenterPos(string id, string spaceId) =>
        GetFurnitureTransform(id, spaceId) is { } place ? place.Position : default;
    public static Transform GetFurnitureTransform(string id, string spaceId) => TransformOf(World?.GetCFurnitureView(id, spaceId)?.Go);
    public static Transform GetPlimmoTransform(string id, string spaceId) => TransformOf(World?.GetCPlimmoView(id, spaceId)?.Go);

    /// <summary>Of a creature, whatever the name says.</summary>
    public static Vector3 GetFurnitureTopPos(string id, string spaceId) =>
        World?.GetCPlimmoView(id, spaceId) is { } view ? view.GetBottomPosition() + new Vector3(0, OverCreature, 0) : default;

    static Transform TransformOf(SceneObject shown) => shown != null ? shown.Transform : null;

    public static int GetArrowTypeByEntityId(string id)
    {
        if (World is not { } world)
            return Nothing;
        string here = Here;
        // The first match wins, so the order of the checks counts, and a cube is the last guess.
        // An id "1" found only as a cube gives Cube, and GetTarTopPosition then parses it to index
        // 1.
        if (world.GetCPlimmo(id, here) != null)
            return Creature;
        if (world.GetCFurniture(id, here) != null || world.GetCOrnamentView(id, here) != null || world.GetCCubeView(id, here) != null
            || world.GetCClothView(id, here) != null)
            return Furniture;
        if (world.GetCFlowerView(id, here) != null)
            return Flower;
        return world.GetCRoomAvatar(id, here) != null ? Avatar : world.GetCRoomSpace(id) != null ? Cube : Nothing;
    }

    /// <summary>Where the marker arrow points to.</summary>
    public static Vector3 GetTarTopPosition(int arrowType, string id, string spaceId) => arrowType switch
    {
        Furniture => World?.GetCFurnitureView(id, spaceId)?.GetTopPosition(),
        Avatar => World?.GetCRoomAvatarView(id, spaceId)?.GetTopPosition(),
        Cube when int.TryParse(id, NumberStyles.Integer, CultureInfo.InvariantCulture, out int index) =>
            World?.GetCRoomSpace(id)?.GetArrowPos(index),
        Creature => World?.GetCPlimmoView(id, spaceId)?.GetTopPosition(),
        Flower => World?.GetCFlowerView(id, spaceId)?.GetTopPosition(),
        _ => null,
    } ?? default;

    public static bool FurnitureIsOrnament(string id) => false;
    public static bool FurnitureIsCub(string id, string spaceId) => World?.GetCCube(id, spaceId) != null;

    public static void ChangeCubColor(string id, Color color, string spaceId)
    {
        if (World?.GetCCubeView(id, spaceId) is not { CubeFurnitureInfo: { } cube } view)
            return;
        // The record takes whole numbers from 0 to 255, the view takes the color as given.
        cube.colorParam = new() { r = Channel(color.R), g = Channel(color.G), b = Channel(color.B), a = Channel(color.A) };
        view.UpdateMatColor(color);

        // 0.5 becomes 127.5 and rounds to the even 128; 1.2 is clamped to 1 and gives 255.
        static int Channel(float value) => (int)MathF.Round(Math.Clamp(value, 0, 1) * 255);
    }

    static FurnitureConf ConfOf(string id, string spaceId) => World?.GetCFurnitureData(id, spaceId)?.FurnitureConf;

    public static string GetFurnitureAssetId(string id, string spaceId) => World?.GetCFurnitureData(id, spaceId)?.RoomObjInfo?.asset_id;
    public static int GetFunctionType(string id, string spaceId) => ConfOf(id, spaceId)?.functionType ?? -1;

    /// <summary>
    /// Case doesn't matter in the name; a missing or unknown one gives -1.
    /// </summary>
    public static int GetFurnitureType(string id, string spaceId) =>
        Enum.TryParse(ConfOf(id, spaceId)?.furnitureType, true, out FURNITURETYPE type) ? (int)type : -1;

    /// <summary>What hangs stays as it is, and so does the pier.</summary>
    public static bool CheckSelectEquipIsCanRotate(string id)
    {
        if (string.IsNullOrEmpty(id) || World?.GetCFurnitureData(id, Here) is not { } data)
            return false;
        // All of it must hold: not a pier, canRotation set, facing FaceY, and no ornament. A null
        // FurnitureInfo fails, too.
        if (data.FurnitureConf is { } conf)
            return conf.functionType != (int)FunctionType.Block && conf.canRotation
                && data.FurnitureInfo is { Direction: FaceDirection.FaceY } and not OrnamentInfo;
        YLog.Error("no configuration of " + id);
        return false;
    }
}
