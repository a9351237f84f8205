using System;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

// Lists of rooms, a page at a time, and small signs of what is new in them.
public partial class RoomNet
{
    /// <summary>Rooms in which the user lives. Null when they can't be had.</summary>
    public void GetRequestRoomPinList(long lastId, Action<bool, RoomData.RoomPinListInfo> action) =>
        GetPage("roommate/pin_list_v2", new() { ["last_id"] = lastId }, action);

    public void GetRequestRoomFriendList(long lastId, string lastUserId, Action<bool, FriendRoomListInfo> action) =>
        GetPage("friend/space_v2", new() { ["last_ts"] = lastId, ["last_userid"] = lastUserId }, action);

    /// <summary>Where the user was lately.</summary>
    public void GetRequestMyBrowseRoomList(long lastId, Action<bool, FriendRoomListInfo> action) =>
        GetPage("recent_visit/space_v2", new() { ["last_id"] = lastId }, action);

    /// <summary>Who came to this room.</summary>
    public void GetRequestVisitorRecordList(long lastId, Action<bool, RoomData.VisitorRecordInfo> action) =>
        GetPage("visitor/record", new() { ["last_id"] = lastId, ["space_id"] = Store.SpaceId }, action, isQuiet: true);

    static void GetPage<T>(string path, Dictionary<string, object> query, Action<bool, T> action, bool isQuiet = false) where T : class =>
        Get(Us + path, query, reply =>
        {
            var page = reply.Success ? Read<T>(reply.ResultStr) : null;
            action?.Invoke(page != null, page);
            if (reply.Success)
                return;
            if (isQuiet)
                YLog.Error($"{path}: {reply.Async.Error.msg}");
            else
                ShowError(reply.Async.Error);
        });

    /// <summary>A link that leads whoever gets it into the room.</summary>
    public void GetRoomSharingLink(string spaceId, Action<bool, string> action, string targetUserId = "") =>
        Post(Us + "share/link", new { space_id = spaceId, target_userid = targetUserId }, reply =>
        {
            string link = reply.Success ? Read<RoomData.RoomShareInfo>(reply.ResultStr)?.ShareUrl : null;
            if (!reply.Success)
                ShowError(reply.Async.Error);
            action?.Invoke(link != null, link);
        });

    /// <summary>Null when it can't be known.</summary>
    public void GetRequestVisitorHasEnergyUrl(Action<HasEnergyModel> action) =>
        Get(Us + "has_energy", new() { ["space_id"] = Store.SpaceId }, reply =>
        {
            var found = reply.Success ? Read<HasEnergyModel>(reply.ResultStr) : null;
            if (found == null)
                YLog.Error("has_energy: " + reply.Async.Error.msg);
            action?.Invoke(found);
        });

    public void GetRequestVisitorHasNewVisitorUrl(Action<bool> action) => GetFlag("has_new_visitor", "has_visitor", action);

    public void GetRequestRefreshMysteriousMerchantUrl(Action<bool> action) => GetFlag("secretshop/new_refresh", "has_new_refresh", action);

    static void GetFlag(string path, string flag, Action<bool> action) => Get(Us + path, new() { ["space_id"] = Store.SpaceId }, reply =>
        action?.Invoke(reply.Success && Read<JObject>(reply.ResultStr)?[flag]?.ToString() == "1"));
}

/// <summary>Whether there is energy to collect at friends', and where the user lives.</summary>
public class HasEnergyModel
{
    public int friend_has_energy, pin_has_energy;

    public bool IsFriendHasEnergy => friend_has_energy == 1;
    public bool IsPinHasEnergy => pin_has_energy == 1;
}
