using System;
using Newtonsoft.Json.Linq;

// Lists of rooms, a page at a time, and small signs of what is new in them.
public partial class RoomNet
{
    /// <summary>Rooms in which the user lives.</summary>
    public void GetRequestRoomPinList(Lifetime life, long lastId, Action<Answer<RoomData.RoomPinListInfo>> then) =>
        GetPage(life, "roommate/pin_list_v2", new { last_id = lastId }, then);

    public void GetRequestRoomFriendList(Lifetime life, long lastId, string lastUserId, Action<Answer<FriendRoomListInfo>> then) =>
        GetPage(life, "friend/space_v2", new { last_ts = lastId, last_userid = lastUserId }, then);

    /// <summary>Where the user was lately.</summary>
    public void GetRequestMyBrowseRoomList(Lifetime life, long lastId, Action<Answer<FriendRoomListInfo>> then) =>
        GetPage(life, "recent_visit/space_v2", new { last_id = lastId }, then);

    /// <summary>Who came to this room.</summary>
    public void GetRequestVisitorRecordList(Lifetime life, long lastId, Action<Answer<RoomData.VisitorRecordInfo>> then) =>
        GetPage(life, "visitor/record", new { last_id = lastId, space_id = Store.SpaceId }, then);

    // The list says by itself that nobody knows yet, but has no place for a refusal.
    static void GetPage<T>(Lifetime life, string path, object query, Action<Answer<T>> then) => life.Fetch<T>(Us + path, query, answer =>
    {
        then(answer);
        if (!answer.IsGood && !answer.IsUnknown)
            ShowError(answer.Error);
    });

    /// <summary>A link that leads whoever gets it into the room.</summary>
    /// <param name="isAwaited">Nobody waits for it else: trouble makes no difference.</param>
    public void GetRoomSharingLink(Lifetime life, string spaceId, Action<bool, string> action, string targetUserId = "", bool isAwaited = true)
    {
        var query = new { space_id = spaceId, target_userid = targetUserId };
        if (isAwaited)
            life.Fetch<RoomData.RoomShareInfo>(Us + "share/link", query, Take, byPost: true);
        else
            life.Ask<RoomData.RoomShareInfo>(Us + "share/link", query, Take);

        void Take(Answer<RoomData.RoomShareInfo> answer)
        {
            string link = answer.IsGood ? answer.Value.ShareUrl : null;
            action(link != null, link);
        }
    }

    /// <summary>Once it is known.</summary>
    public void GetRequestVisitorHasEnergyUrl(Lifetime life, Action<HasEnergyModel> action) =>
        FetchKnown(life, "has_energy", new { space_id = Store.SpaceId }, action);

    /// <summary>Tells only if so, as the next one does.</summary>
    public void GetRequestVisitorHasNewVisitorUrl(Lifetime life, Action isSo) => GetFlag(life, "has_new_visitor", "has_visitor", isSo);

    public void GetRequestRefreshMysteriousMerchantUrl(Lifetime life, Action isSo) => GetFlag(life, "secretshop/new_refresh", "has_new_refresh", isSo);

    static void GetFlag(Lifetime life, string path, string flag, Action isSo) => FetchKnown<JObject>(life, path, new { space_id = Store.SpaceId }, answer =>
    {
        if (answer[flag]?.ToString() == "1")
            isSo();
    });
}

/// <summary>Whether there is energy to collect at friends', and where the user lives.</summary>
public class HasEnergyModel
{
    public int friend_has_energy, pin_has_energy;

    public bool IsFriendHasEnergy => friend_has_energy == 1;
    public bool IsPinHasEnergy => pin_has_energy == 1;
}
