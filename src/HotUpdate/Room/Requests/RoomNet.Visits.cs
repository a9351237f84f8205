/*
 * Sends the room requests about visitors, guests who must leave, the subject and the map, and
 * keeps what the replies say about visits. Commands go through `Sent`, which hands back the
 * running request. Lists and counts go through `Fetch`; their replies pass through `Begin`, which
 * finds the room's record again, and end in a `RoomVisitorRecordRefresh` broadcast. The time of
 * the last count request and the visitor count to compare with are static, so every `RoomNet`
 * shares them.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json;

// Who came by, who is to go, where the user has been, and where a room stands on the map.
public partial class RoomNet
{
    /// <summary>
    /// The user's id follows it, so each account on a device has its own stored count.
    /// </summary>
    const string LastVisitors = "Last_Visitor_Count_";
    const double StatsRest = 10;

    static double stats_request_time;
    /// <summary>
    /// Null differs from any real room id, so after `ForgetStatsTime` the next
    /// `SpaceFieldRoomStats` asks at once, whatever the time.
    /// </summary>
    static string stats_request_id;
    Lifetime statsAsked;

    /// <summary>Whoever comes back sees the numbers of that moment.</summary>
    public static void ForgetStatsTime() => (stats_request_time, stats_request_id) = (0, null);

    /// <summary>How many had been in this user's room when this run first asked; later ones are new.</summary>
    static (string User, int Count) last_visitor_count;

    [ApiPath("api/proxy/userspace/mile/kickout", true)]
    public class SpaceKickOutRequestMsg : HttpReqMsg
    {
        public string space_id;
        [JsonProperty("kickout_userid")] public string user_id;

        /// <summary>With 1 they can't come back for a day.</summary>
        public int is_black;
    }

    [ApiPath("api/proxy/userspace/space/updatesubject", true)]
    public class SpaceUpdateSubjectRequestMsg : HttpReqMsg
    {
        public string space_id, subject;
    }

    [ApiPath("api/proxy/userspace/mile/my_visitor_list", false)]
    public class SpaceWhoSeeMeRequestMsg : HttpReqMsg<SpaceVisitHistoryResult>
    {
        public string space_id;
        public int last_id;
    }

    [ApiPath("api/proxy/userspace/mile/visit_space_list", false)]
    public class SpaceWhoISeeRequestMsg : HttpReqMsg<SpaceWhoISeeResult>
    {
        public string space_id;
        public int last_id;
    }

    [ApiPath("api/proxy/userspace/space/retrieve", true)]
    public class SpaceFieldRoomRecoverRequestMsg : HttpReqMsg
    {
        public string space_id;
    }

    [ApiPath("api/proxy/userspace/space/place", true)]
    public class SpaceFieldRoomPlaceRequestMsg : HttpReqMsg
    {
        public float lon, lat;
        /// <summary>
        /// `SpaceFildRoomPlace` sets just the coordinates and leaves these null.
        /// </summary>
        public string geo_country, geo_administrative_area, geo_locality, geo_sub_administrative_area, geo_sub_locality;
    }

    [ApiPath("api/proxy/userspace/mile/visit_stats", false)]
    public class SpaceFieldRoomStatsRequestMsg : HttpReqMsg<SpaceFieldRoomStatsResult>
    {
        public string space_id;
    }

    /// <summary>Whose room it is, and where it stands.</summary>
    [ApiPath("api/proxy/userspace/mile/get_space_base", false)]
    public class SpaceBaseRequest : HttpReqMsg<SpaceBaseInfo>
    {
        public string space_id;
    }

    /// <summary>
    /// The handler is attached before sending, so that an early end isn't missed. A null `done`
    /// adds nothing, and the caller can still follow the returned request.
    /// </summary>
    static T Sent<T>(T request, Action done = null) where T : IHttpReqMsg
    {
        request.OnDone += done;
        request.SendMsg();
        return request;
    }

    /// <summary>A guest has to leave.</summary>
    public SpaceKickOutRequestMsg SpaceKickOut(string spaceId, string userId, int isBlack)
    {
        var request = new SpaceKickOutRequestMsg { space_id = spaceId, user_id = userId, is_black = isBlack };
        return Sent(request, () =>
        {
            if (request.IsValid)
                Messenger.Broadcast(MsgType.RoomVisterReduce, userId);
        });
    }

    public SpaceUpdateSubjectRequestMsg SpaceUpdateSubject(string spaceId, string subject) =>
        Sent(new SpaceUpdateSubjectRequestMsg { space_id = spaceId, subject = subject });

    /// <summary>
    /// Null when there is no world or it has no data for the room; callers take that as a closed
    /// room.
    /// </summary>
    static RoomDataModule StoreOf(string spaceId) => World?.GetCRoomDataModuleData(spaceId)?.RoomDataModule;

    /// <summary>The next page of who was in this room, into its record of visits.</summary>
    public void SpaceWhoSeeMeRecord(Lifetime life, string spaceId)
    {
        // The mark counts only if the record belongs to this room. With a record of A at mark 40,
        // a request for B sends 0 and so starts at its first page.
        var record = StoreOf(spaceId)?.CurrentRoomRecord;
        new SpaceWhoSeeMeRequestMsg { space_id = spaceId, last_id = record?.userId == spaceId ? record.visitMe_records_last_id : 0 }.Fetch(life, answer =>
        {
            // The room is looked up again, since it may have closed while the request ran; the
            // page is then dropped.
            if (answer.IsGood && Begin(spaceId) is { } held)
                Append(held.visitMe_records, ref held.visitMe_records_last_id, ref held.knowsVisitors, answer.Value.user_list, answer.Value.last_id);
        });
    }

    /// <summary>The next page of where the user was.</summary>
    public void SpaceWhoISeeRecord(Lifetime life, string spaceId)
    {
        var record = StoreOf(spaceId)?.CurrentRoomRecord;
        new SpaceWhoISeeRequestMsg { space_id = spaceId, last_id = record?.userId == spaceId ? record.i_visit_records_last_id : 0 }.Fetch(life, answer =>
        {
            if (answer.IsGood && Begin(spaceId) is { } held)
                Append(held.i_visit_records, ref held.i_visit_records_last_id, ref held.knowsVisits, answer.Value.user_list, answer.Value.last_id);
        });
    }

    /// <summary>The room's record, emptied when it was another one's. Null once the room is closed.</summary>
    static VisitRecordData Begin(string spaceId)
    {
        if (StoreOf(spaceId) is not { } room)
            return null;
        var record = room.CurrentRoomRecord ??= new();
        // This makes the comparison in the next request succeed, so that it continues from the
        // stored mark.
        record.userId = spaceId;
        return record;
    }

    /// <summary>The same page may have been asked for twice.</summary>
    static void Append(List<VisitRecord> list, ref int mark, ref bool isKnown, List<VisitRecord> page, int last)
    {
        // Set for an empty page too, which tells "nobody came" from "not asked yet".
        isKnown = true;
        // Marks fall from page to page. An empty list takes a page ending at 80, then one ending
        // at 60; if the latter comes twice, 60 < 60 fails and it isn't added again.
        if (last < mark || list.Count == 0)
        {
            list.AddRange(page ?? []);
            mark = last;
        }
        // Sent for a dropped page as well, so whoever waits for the reply hears of it.
        Messenger.Broadcast(MsgType.RoomVisitorRecordRefresh);
    }

    /// <summary>How many came; asked at most every ten seconds.</summary>
    public void SpaceFieldRoomStats(string spaceId)
    {
        if (StoreOf(spaceId) == null)
            return;
        // Asked at 100 s, the same room is not asked again at 105 or 110 s, but is at 111 s;
        // another room is asked at once. The time is noted before the reply, so a failed request
        // also uses up the wait.
        if (spaceId != stats_request_id || Time.Now - stats_request_time > StatsRest)
        {
            (stats_request_time, stats_request_id) = (Time.Now, spaceId);
            new SpaceFieldRoomStatsRequestMsg { space_id = spaceId }.Fetch(visit.Instead(ref statsAsked), answer =>
            {
                if (answer.IsGood)
                    TakeStats(spaceId, answer.Value);
            });
        }
        // Shows the numbers already held without waiting; `TakeStats` broadcasts again once new
        // ones are in.
        Messenger.Broadcast(MsgType.RoomVisitorRecordRefresh);
    }

    static void TakeStats(string spaceId, SpaceFieldRoomStatsResult stats)
    {
        // For somebody else's room `new_visitor` stays as the server sent it.
        if (DataManager.IsMe(spaceId))
        {
            if (last_visitor_count.User != spaceId || last_visitor_count.Count == 0)
            {
                // Read before the next line overwrites it. With 50 stored and a total of 57, 50
                // stays in memory, 57 is stored, and 7 are new. At a total of 60 it is 10 new,
                // while the next run would start from 57. With nothing stored the total itself is
                // the default, so nobody is new.
                last_visitor_count = (spaceId, LocalStorage.GetInt(LastVisitors + spaceId, stats.total_visitor));
                LocalStorage.SetInt(LastVisitors + spaceId, stats.total_visitor);
            }
            // A total below the remembered count gives 0, not a negative number.
            stats.new_visitor = Math.Max(0, stats.total_visitor - last_visitor_count.Count);
        }
        // The remembered count above is kept even if the room has closed meanwhile.
        if (Begin(spaceId) is not { } record)
            return;
        (record.total_visit_count, record.today_visit_count, record.new_visit_count) = (stats.total_visitor, stats.day_visitor, stats.new_visitor);
        record.knowsCounts = true;
        Messenger.Broadcast(MsgType.RoomVisitorRecordRefresh);
    }

    /// <summary>The owner has seen all visits so far.</summary>
    public static void KeepVisitorCount(string userId, int total)
    {
        // Both places change together: memory makes the new visits 0 in this run, storage carries
        // the total into the next.
        LocalStorage.SetInt(LastVisitors + userId, total);
        last_visitor_count = (userId, total);
    }

    /// <summary>Takes a room back from the map.</summary>
    public SpaceFieldRoomRecoverRequestMsg SpaceFieldRoomRecover(string spaceId)
    {
        var request = new SpaceFieldRoomRecoverRequestMsg { space_id = spaceId };
        return Sent(request, () =>
        {
            if (!request.IsValid)
                return;
            // The room may be closed by now; the message below still goes out, as the server has
            // taken it back.
            if (StoreOf(spaceId)?.PersonalRoomData is { } room)
                room.RoomMeta.hasLocationInfo = false;
            Messenger.Broadcast(MsgType.ArRoomRevoker, spaceId);
        });
    }

    /// <summary>Puts the user's room on the map.</summary>
    public SpaceFieldRoomPlaceRequestMsg SpaceFildRoomPlace(float lon, float lat) =>
        Sent(new SpaceFieldRoomPlaceRequestMsg { lon = lon, lat = lat });
}

public class SpaceVisitHistoryResult : HttpResult
{
    public List<VisitRecord> user_list;
    public int last_id;
}

public class SpaceWhoISeeResult : HttpResult
{
    /// <summary>
    /// Under the same name as in `SpaceVisitHistoryResult`, though the server calls it otherwise.
    /// </summary>
    [JsonProperty("space_list")] public List<VisitRecord> user_list;
    public int last_id;
}

public class SpaceFieldRoomStatsResult : HttpResult
{
    public int total_visitor, day_visitor, new_visitor;
}

public class SpaceBaseInfo : HttpResult
{
    public UserInfo user_info;
    public SpaceMeta space_meta;

    public class UserInfo
    {
        public string userid, nickname, audit_nickname, profile, user_status;
    }

    public class SpaceMeta
    {
        public string user_space_image, subject;
        public int space_status;
        public float lon, lat;

        /// <summary>
        /// A view of `space_status`, which alone travels as JSON. Any status but 1 reads as false,
        /// and setting it writes 1 or 0 over whatever was there.
        /// </summary>
        [JsonIgnore] public bool hasLocationInfo { get => space_status == 1; set => space_status = value ? 1 : 0; }
    }
}
