/*
 * Builds a room from a saved JSON reply: walls and floor first, then the grid, the furniture, the
 * people and the background. The small helpers below read one tile, place or colour each and fill
 * in what the JSON lacks. The level-of-detail methods do nothing.
 */
using System.IO;
using System.Numerics;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

public static partial class GameUtility
{
    const float Cell = 0.25f;

    /// <summary>Levels of detail belong to the models themselves.</summary>
    public static void CreateOrSetLodGroupEx(CM_Component component, SceneObject o, Bounds box) { }

    public static void AddSkinEntityLOD(int skinID, LODGroupEx group) { }

    /// <summary>The room saved beside the program's packages, to try things in; null when it can't be read.</summary>
    public static RoomDataInfo CreateTestRoom()
    {
        JObject reply = null;
        try
        {
            reply = JObject.Parse(File.ReadAllText(Path.Combine(Runtime.PackagedFolder, "EditRoomData.txt")));
        }
        catch (System.Exception e) when (e is IOException or JsonException)
        {
            YLog.Error("msg is null");
            return null;
        }
        if (reply["space_info"] is not JObject space)
        {
            YLog.Error("msg.space_info is null");
            return null;
        }
        var room = new RoomDataInfo();
        // A missing list counts as empty, so a room may lack blocks, furniture or people.
        foreach (var block in space["block_infos"] ?? new JArray())
        {
            // Blocks are counted in cells: (4, 0, 2) becomes (1, 0, 0.5).
            var position = Place(block["position"]) * Cell;
            if (Tile(block["wall_left"], position, E_EntityType.LefWall) is { } left)
                room.AddLeftWall(left);
            if (Tile(block["floor"], position, E_EntityType.Floor) is { } floor)
                room.AddFloor(floor);
            if (Tile(block["wall_right"], position, E_EntityType.RightWall) is { } right)
                room.AddRightWall(right);
        }
        // Comes after all tiles have been added and before the furniture; keep this order.
        room.roomGridData.InitAllCellData();
        // Furniture and people keep the file's positions, with no scaling by Cell. A missing
        // rotation is 0.
        foreach (var item in space["all_furniture_infos"] ?? new JArray())
            room.AddFurniture(new(SkinIdGenerator.GenId(), (string)item["asset_id"]) { Pos = Place(item["position"]), Rotation = (float?)item["rotation"] ?? 0 });
        foreach (var person in space["user_avatar_infos"] ?? new JArray())
            room.AddPrivateRoomAvatar(new() { Pos = Place(person["position"]), YRotation = (float?)person["rotation"] ?? 0, AvatarAnimIndex = (int?)person["avatar_anim_index"] ?? 0 });
        room.backGround = space["background"] is JObject background
            ? new() { AssetId = (string)background["asset_id"], Color = Colour(background["color"]) }
            : null;
        return room;
    }

    /// <summary>
    /// Null for a side the block doesn't have, which the caller then skips.
    /// </summary>
    static DT_WallFloor Tile(JToken piece, Vector3 position, E_EntityType type) =>
        piece is JObject ? new() { AssetId = (string)piece["asset_id"], Pos = position, EntityType = type } : null;

    static Vector3 Place(JToken place) => place is JObject ? new((float?)place["x"] ?? 0, (float?)place["y"] ?? 0, (float?)place["z"] ?? 0) : default;

    /// <summary>
    /// Channels run from 0 to 255, so 51 gives 0.2; a missing one counts as full.
    /// </summary>
    static float Part(JToken channel) => ((float?)channel ?? 255) / 255;

    static Color Colour(JToken color) => color is JObject ? new(Part(color["r"]), Part(color["g"]), Part(color["b"]), Part(color["a"])) : Color.White;
}
