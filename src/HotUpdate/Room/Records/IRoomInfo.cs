/*
 * Declares what callers may ask of a room. IRoomInfo covers its objects, surfaces and avatars;
 * IRoomData joins such a room, through GetRoomInfo and SetRoomInfo, with its users and the people
 * off stage. The Create methods return nothing, so a caller reads the lists through the Get
 * methods.
 */
using System.Collections.Generic;

namespace App.Data.Models;

/// <summary>What stands in a room.</summary>
public interface IRoomInfo
{
    void UpdateAvatarInfo(UserAvatarInfo info);
    void UpdateAvatarInfos(List<UserAvatarInfo> infos);
    /// <summary>
    /// Returns nothing, so a caller isn't told whether the id was found.
    /// </summary>
    void DeleteFurnitureInfo(string objectId);
    int GetMinCodeVersion();
    int GetDataVersion();
    List<FurnitureInfo> GetAllFurnitureInfos();
    /// <summary>
    /// These derive from CubeFurnitureInfo, so they carry a colour besides their pier links.
    /// </summary>
    List<FurnitureInfoOutRoom> GetAllFurnitureOffRoom();
    void CreateAllFurnitureInfos();
    List<WindowFurnitureInfo> GetAllWindowFurnitureInfos();
    List<RoomLight> GetAllLightInfos();
    List<BackgroundMusic> GetAllBackgroundMusicInfos();
    RoomClimateInfo GetClimateInfos();
    BackGroundInfo GetBackgroundInfos();
    void CreateAllWindowFurnitureInfos();
    List<CubeFurnitureInfo> GetAllCubeFurnitureInfos();
    void CreateAllCubeFurnitureInfos();
    List<OrnamentInfo> GetAllOrnamentInfos();
    void CreateAllOrnamentInfos();
    UserAvatarInfo FindUserAvatarInfo(string userId);
    List<RoomSpaceInfo> GetSpaceInfos();
    List<UserAvatarInfo> GetUserAvatarInfos();
    List<RoomObjInfo> GetAllRoomObjInfos(bool resetWallAndFloorId);
    Dictionary<string, string> GetObjectInfos();
    /// <summary>
    /// The constraint is RoomObjInfo, so records such as FlowersInfo and WeatherStickInfo, which
    /// aren't a FurnitureInfo, can be asked for too.
    /// </summary>
    T FindFurnitureInfo<T>(string objectId) where T : RoomObjInfo;
    RoomObjInfo FindFurnitureInfo(string objectId);
    List<string> GetRoomOwnerUserIds();
}

/// <summary>A room with its people.</summary>
public interface IRoomData
{
    void RemoveUserAvatarList(string userId);
    bool IsFriend(string userId);
    void Add2UserAvatarList(UserAvatarInfo avatar, room_user_info user);
    void AddFurnitureInfo(FurnitureInfo info);
    IRoomInfo GetRoomInfo();
    void SetRoomInfo(IRoomInfo info);
    List<room_user_info> GetUserInfos();
    void SetUserInfos(List<room_user_info> infos);
    /// <summary>
    /// OffStageInfo has no position or rotation, so an avatar can't be placed from it alone.
    /// </summary>
    List<OffStageInfo> GetOffStageAvatarInfos();
    void CreateOffStageAvatarInfos();
    string GetSpaceId();
}
