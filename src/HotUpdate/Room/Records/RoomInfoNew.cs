/*
 * Describes the content of a room as it is sent and saved, with the searches and changes made on
 * it. Content lies in separate lists by kind, and walls and floors lie inside the cubes of
 * SpaceInfos, so a search by id tries them one after another. Lists may be null: most reads take
 * that as empty, and most additions then do nothing, so the Create methods must come first where a
 * list is needed. UpgradeUserSpace and AddDefaultData fill in what a saved room lacks. Getters
 * hand out the lists themselves, not copies.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>A room's content. Owners change it in place; a copy is saved.</summary>
public partial class RoomInfoNew : IRoomInfo
{
    const int Block = 22;

    [JsonProperty("space_version")] public long SpaceVersion;
    [JsonProperty("space_id")] public string SpaceId;
    [JsonProperty("all_furniture_infos")] public List<FurnitureInfo> AllFurnitureInfos;
    [JsonProperty("all_ornament_infos")] public List<OrnamentInfo> AllOrnamentInfos;
    [JsonProperty("all_cube_furniture_infos")] public List<CubeFurnitureInfo> AllCubeFurnitureInfos;
    [JsonProperty("all_window_furniture_infos")] public List<WindowFurnitureInfo> AllWindowFurnitureInfos;
    [JsonProperty("background")] public BackGroundInfo BackGround;
    [JsonProperty("climate")] public RoomClimateInfo Climate;
    /// <summary>
    /// Starts empty, yet a null in the JSON can still replace it, so it is checked like the others.
    /// </summary>
    [JsonProperty("background_music")] public List<BackgroundMusic> BackgroundMusic = [];
    [JsonProperty("light")] public List<RoomLight> Light;
    /// <summary>
    /// Walls and floors of a cube have two ids. The Real...ObjectId names the owned object, and
    /// object_id adds "_" and the cube's index to tell cubes apart: "w7" and "w7_2" for cube 2.
    /// Change them together.
    /// </summary>
    [JsonProperty("block_infos")] public List<RoomSpaceInfo> SpaceInfos;
    [JsonProperty("data_version")] public int DataVersion;
    [JsonProperty("min_code_version")] public int MinCodeVersion;
    [JsonProperty("user_avatar_infos")] public List<UserAvatarInfo> UserAvatarInfos;
    [JsonProperty("space_owner")] public string UserId;

    /// <summary>A couple's room has two.</summary>
    [JsonProperty("space_owner_list")] public List<string> UserIdsList;
    [JsonProperty("all_furniture_off_room")] public List<FurnitureInfoOutRoom> AllFurnitureOffRoom;
    [JsonProperty("off_stage_avatar_infos")] public List<OffStageInfo> OffStageAvatarInfos;
    [JsonProperty("all_plimmo_infos")] public List<PlimmoInfo> PlimmoInfos;
    [JsonProperty("plimmo_count_max")] public int PlimmoMaxCount;
    public WeatherStickInfo weather_stick;
    [JsonProperty("flowers")] public List<FlowersInfo> Flowers;

    public bool IsRoomOwnerByUserId(string userId) => UserIdsList?.Contains(userId) == true;
    public List<string> GetRoomOwnerUserIds() => UserIdsList;
    /// <summary>
    /// Null if there is no list or no such flower; RoomData relies on that when it looks up a
    /// flower's place.
    /// </summary>
    public FlowersInfo GetFlowersInfo(string objectId) => Flowers?.Find(f => f.object_id == objectId);

    /// <summary>Those that are planted.</summary>
    public int GetCurRoomFlowerCount() => Flowers?.Count(f => f.spaceIndex >= 0) ?? 0;

    /// <summary>Null when it has run out or isn't shown.</summary>
    public WeatherStickInfo GetCurEffectWeatherStickInfo() =>
        weather_stick is { expire_time: >= 1 } stick && DataManager.Instance.RoomDataModule is { PersonalRoomData.current_server_time: >= 1 } store
        && RoomMgr.Instance.ECSRoomWorld?.GetCWeatherStickView(stick.object_id, store.SpaceId) != null ? stick : null;

    public PlimmoInfo GetPlimmoInfo(string id) => PlimmoInfos?.Find(p => p.object_id == id);

    /// <summary>The last to come first.</summary>
    public List<UserAvatarInfo> GetTop3UserAvatarInfosByEnterStageTime() =>
        [.. (UserAvatarInfos ?? []).OrderByDescending(a => a.EnterStageTime).Take(3)];

    /// <summary>
    /// Finds the piece that has this object among the keys of its ShowWith, and returns the piece
    /// itself, not an id.
    /// </summary>
    public FurnitureInfoOutRoom GetOffRoomFurnitureIdByShowWith(string objectId) => AllFurnitureOffRoom?.Find(f => f.ShowWith?.ContainsKey(objectId) == true);
    public FurnitureInfoOutRoom GetOffRoomFurnitureIdByObjectId(string objectId) => AllFurnitureOffRoom?.Find(f => f.object_id == objectId);

    /// <summary>
    /// What is a board is told by the asset's configuration, whose type is text and is compared
    /// with the name of the enum value.
    /// </summary>
    public FurnitureInfo GetNoteBoardFurnitureInfo(string userId) => AllFurnitureInfos?.Find(f =>
        f.owner_userid == userId && RoomNewDataUtil.GetConf(f.asset_id)?.furnitureType == nameof(FURNITURETYPE.messageboard));

    /// <summary>The room's pier.</summary>
    public FurnitureInfoOutRoom GetBlockInfo() => AllFurnitureOffRoom?.Find(f => RoomNewDataUtil.GetConf(f.asset_id)?.functionType == Block);

    public UserAvatarInfo FindUserAvatarInfo(string userId) => UserAvatarInfos?.Find(a => a.userid == userId);
    public int GetMinCodeVersion() => MinCodeVersion;
    public int GetDataVersion() => DataVersion;
    public List<FurnitureInfo> GetAllFurnitureInfos() => AllFurnitureInfos;
    public List<WindowFurnitureInfo> GetAllWindowFurnitureInfos() => AllWindowFurnitureInfos;
    public List<CubeFurnitureInfo> GetAllCubeFurnitureInfos() => AllCubeFurnitureInfos;
    public List<RoomLight> GetAllLightInfos() => Light;
    public List<BackgroundMusic> GetAllBackgroundMusicInfos() => BackgroundMusic;
    public RoomClimateInfo GetClimateInfos() => Climate;
    public BackGroundInfo GetBackgroundInfos() => BackGround;
    public List<FurnitureInfoOutRoom> GetAllFurnitureOffRoom() => AllFurnitureOffRoom;
    public List<RoomSpaceInfo> GetSpaceInfos() => SpaceInfos;
    public List<UserAvatarInfo> GetUserAvatarInfos() => UserAvatarInfos;
    /// <summary>
    /// Creates and keeps the list when it is missing, unlike its neighbours, which may return null.
    /// </summary>
    public List<OrnamentInfo> GetAllOrnamentInfos() => AllOrnamentInfos ??= [];

    /// <summary>
    /// Drops what was there. AddFurnitureInfo adds nothing while its list is null, so call this
    /// first for a new room.
    /// </summary>
    public void CreateAllFurnitureInfos() => AllFurnitureInfos = [];
    public void CreateAllWindowFurnitureInfos() => AllWindowFurnitureInfos = [];
    public void CreateAllCubeFurnitureInfos() => AllCubeFurnitureInfos = [];
    public void CreateAllOrnamentInfos() => AllOrnamentInfos = [];

    /// <summary>The middle of the box around all cubes, in scene lengths.</summary>
    public Vector3 GetRoomsSpaceCenter()
    {
        // The same point that a single cube at position 0 gives.
        if (SpaceInfos is not { Count: > 0 })
            return new(2, 0, 2);
        return new(Middle(SpaceInfos.Min(s => s.Position.x), SpaceInfos.Max(s => s.Position.x)), 0,
            Middle(SpaceInfos.Min(s => s.Position.z), SpaceInfos.Max(s => s.Position.z)));

        // Positions count quarters of a scene length, and a cube is 4 long, which is added to the
        // far end. Cubes at 0 and 16 reach from 0 to 16 / 4 + 4 = 8, so the middle is 4.
        static float Middle(int least, int greatest) => least / 4f + (greatest / 4f + 4 - least / 4f) / 2;
    }

    public void UpdatePlimmoInfoFurniturePlacement(string id, FurniturePlacement placement)
    {
        // An unknown id is ignored.
        if (GetPlimmoInfo(id) is { } creature)
            (creature.Position, creature.Rotation, creature.Direction) = (placement.Position, placement.Rotation, placement.Direction);
    }

    public void AddFurnitureInfoOutRoom(FurnitureInfoOutRoom info)
    {
        AllFurnitureOffRoom ??= [];
        // Keeps ids unique: a piece that is already there stays, and the new one is dropped.
        if (GetOffRoomFurnitureIdByObjectId(info.object_id) == null)
            AllFurnitureOffRoom.Add(info);
    }

    /// <summary>Nothing happens without a list of its kind.</summary>
    public void AddFurnitureInfo(FurnitureInfo info)
    {
        // Cube furniture is a kind of FurnitureInfo, so without this test it would land in the
        // general list.
        if (info is CubeFurnitureInfo cube)
            AllCubeFurnitureInfos?.Add(cube);
        else
            AllFurnitureInfos?.Add(info);
    }

    public void AddUserAvatarInfo(UserAvatarInfo info) => UserAvatarInfos?.Add(info);
    public void DeleteUserAvatarInfo(string userId) => RemoveFirst(UserAvatarInfos, a => a.userid == userId);

    public void UpdateAvatarInfo(UserAvatarInfo info)
    {
        // Works for newcomers as well, as the removal may find nobody. The entry moves to the end
        // of the list.
        DeleteUserAvatarInfo(info.userid);
        AddUserAvatarInfo(info);
    }

    /// <summary>
    /// Takes the caller's list as its own. After null, AddUserAvatarInfo does nothing until a list
    /// is set again.
    /// </summary>
    public void UpdateAvatarInfos(List<UserAvatarInfo> infos) => UserAvatarInfos = infos;

    /// <summary>The first of that id. The weather stays, and so does a last light.</summary>
    public void DeleteFurnitureInfo(string objectId)
    {
        // The || stops at the first list that had the id, so one call removes at most one item.
        if (RemoveFirst(AllFurnitureInfos, Is) || RemoveFirst(AllOrnamentInfos, Is) || RemoveFirst(AllCubeFurnitureInfos, Is)
            || RemoveFirst(AllWindowFurnitureInfos, Is) || RemoveFirst(AllFurnitureOffRoom, Is))
            return;
        // A match with the climate ends the search without removing anything.
        if (Climate?.object_id == objectId || RemoveFirst(BackgroundMusic, Is))
            return;
        RemoveFirst(Light, Is);
        // A room needs a light, so the default takes the place of the last one. A list that was
        // empty before gets it too; a null list stays null.
        if (Light is { Count: 0 })
            Light.Add(RoomConst.GetDefaultLight());

        bool Is(RoomObjInfo info) => info.object_id == objectId;
    }

    static bool RemoveFirst<T>(List<T> list, System.Predicate<T> isIt)
    {
        // A null list counts as not found, which lets the callers chain these calls without
        // checks.
        int index = list?.FindIndex(isIt) ?? -1;
        if (index >= 0)
            list.RemoveAt(index);
        return index >= 0;
    }

    /// <summary>
    /// Gives null both for an unknown id and for an object of another type.
    /// </summary>
    public T FindFurnitureInfo<T>(string objectId) where T : RoomObjInfo => FindFurnitureInfo(objectId) as T;

    /// <summary>Walls and floors answer to the id of the wallpaper, too.</summary>
    public RoomObjInfo FindFurnitureInfo(string objectId)
    {
        // The order decides when an id occurs twice: the first hit wins, and the cubes are asked
        // last.
        return First(AllFurnitureInfos) ?? First(AllOrnamentInfos) ?? First(AllCubeFurnitureInfos) ?? First(AllWindowFurnitureInfos)
            ?? One(Climate) ?? First(Light) ?? One(BackGround) ?? First(AllFurnitureOffRoom) ?? First(BackgroundMusic) ?? One(weather_stick) ?? OfTheCubes();

        RoomObjInfo One(RoomObjInfo info) => info?.object_id == objectId ? info : null;

        RoomObjInfo First<T>(List<T> list) where T : RoomObjInfo
        {
            foreach (var info in list ?? [])
                if (info?.object_id == objectId)
                    return info;
            return null;
        }

        RoomObjInfo OfTheCubes()
        {
            // The loop goes on after a hit, so the last cube wins where several share a wallpaper:
            // with "w7" in cubes 0 and 2, "w7" finds the part of cube 2, while "w7_0" finds that
            // of cube 0.
            RoomObjInfo found = null;
            foreach (var space in SpaceInfos ?? [])
                if (Covers(space.WallLeft, space.RealWallLeftObjectId))
                    found = space.WallLeft;
                else if (Covers(space.WallRight, space.RealWallRightObjectId))
                    found = space.WallRight;
                else if (Covers(space.Floor, space.RealFloorObjectId))
                    found = space.Floor;
            return found;
        }

        bool Covers(RoomObjInfo part, string realId) => part != null && (objectId == realId || objectId == part.object_id);
    }

    /// <summary>Everything that was chosen for the room. Walls and floors are copies, on request with the id of what is owned.</summary>
    public List<RoomObjInfo> GetAllRoomObjInfos(bool resetWallAndFloorId)
    {
        // The list is new, but apart from walls and floors it holds the room's own objects, so
        // changing one changes the room. Flowers and PlimmoInfos aren't included.
        var all = new List<RoomObjInfo>();
        all.AddRange(AllFurnitureInfos ?? []);
        all.AddRange(AllOrnamentInfos ?? []);
        all.AddRange(AllCubeFurnitureInfos ?? []);
        all.AddRange(AllWindowFurnitureInfos ?? []);
        all.AddRange(BackgroundMusic ?? []);
        all.AddRange(Light ?? []);
        AddOne(Climate);
        AddOne(BackGround);
        all.AddRange(AllFurnitureOffRoom ?? []);
        foreach (var space in SpaceInfos ?? [])
        {
            AddPart(space.WallLeft, space.RealWallLeftObjectId);
            AddPart(space.WallRight, space.RealWallRightObjectId);
            AddPart(space.Floor, space.RealFloorObjectId);
        }
        AddOne(weather_stick);
        return all;

        void AddOne(RoomObjInfo info)
        {
            if (info != null)
                all.Add(info);
        }

        void AddPart<T>(T part, string realId) where T : RoomObjInfo
        {
            if (part == null || realId == "")
                return;
            // Copied before the id is set; otherwise the room's own part would lose its suffix,
            // "w7_2" turning into "w7".
            var copy = CloneUtility.DeepCopyWithJsonConvert(part);
            if (resetWallAndFloorId)
                copy.object_id = realId;
            all.Add(copy);
        }
    }

    /// <summary>Object ids with their assets, without what every room has.</summary>
    public Dictionary<string, string> GetObjectInfos()
    {
        var assets = new Dictionary<string, string>();
        // Asks for the owned ids, so a wallpaper used in three cubes comes three times with one
        // id. Assigning by key folds them into one entry, where Add would throw.
        foreach (var info in GetAllRoomObjInfos(true))
            if (!string.IsNullOrEmpty(info.object_id) && !info.object_id.Contains(RoomConst.DefaultObjectIdTag))
                assets[info.object_id] = info.asset_id;
        return assets;
    }

    /// <summary>Each once. Without weather, surroundings, garden and creatures.</summary>
    public List<string> GetAllAssetIds() =>
    [
        .. new IEnumerable<RoomObjInfo>[] { AllFurnitureInfos, AllOrnamentInfos, AllCubeFurnitureInfos, AllWindowFurnitureInfos, BackgroundMusic, Light }
            .SelectMany(list => list ?? []).Concat((SpaceInfos ?? []).SelectMany(s => new RoomObjInfo[] { s.WallLeft, s.WallRight, s.Floor }))
            .Where(info => info != null).Select(info => info.asset_id).Distinct(),
    ];

    /// <summary>
    /// A new list of the room's own objects: taking one out leaves the room as it is, changing one
    /// doesn't.
    /// </summary>
    public List<FurnitureInfo> GetAllRoomFurniturenfos() =>
        [.. AllFurnitureInfos ?? [], .. AllCubeFurnitureInfos ?? [], .. AllWindowFurnitureInfos ?? [], .. AllOrnamentInfos ?? []];

    public void AddDefaultData()
    {
        // Fills gaps only, so it can be called again without harm to what was chosen.
        BackGround ??= RoomConst.GetBackGroundInfo();
        Light ??= [];
        if (Light.Count == 0)
            Light.Add(RoomConst.GetDefaultLight());
    }

    /// <summary>For rooms saved before there were cubes.</summary>
    public void UpgradeUserSpace()
    {
        // The floor of the first cube decides for the whole room: without it, the stored cubes are
        // thrown away.
        if (SpaceInfos is { Count: > 0 } && SpaceInfos[0].Floor != null)
        {
            foreach (var space in SpaceInfos)
                if (string.IsNullOrEmpty(space.Floor?.asset_id))
                    SetDefaultParts(space, "_" + space.Index);
        }
        else
        {
            SpaceInfos = [new()];
            SetDefaultParts(SpaceInfos[0], "");
            // Set here because the room now has the form with cubes; the branch above leaves the
            // version alone.
            DataVersion = RoomConst.DataVersion;
        }
        // Done in both cases, so AddFurnitureInfo has a list to add to afterwards.
        AllFurnitureInfos ??= [];
    }

    static void SetDefaultParts(RoomSpaceInfo space, string suffix)
    {
        // The real ids are copied before the suffix is added. Reversed, they would carry it too
        // and no longer name the object: "f" and "f_1" would both be "f_1".
        space.Floor = RoomConst.GetDefaultNewFloorFurnitureInfo();
        space.WallLeft = RoomConst.GetDefaultWallLeftInfo();
        space.WallRight = RoomConst.GetDefaultWallRightFurnitureInfo();
        (space.RealFloorObjectId, space.RealWallLeftObjectId, space.RealWallRightObjectId) =
            (space.Floor.object_id, space.WallLeft.object_id, space.WallRight.object_id);
        space.Floor.object_id += suffix;
        space.WallLeft.object_id += suffix;
        space.WallRight.object_id += suffix;
    }
}
