using System;
using System.Collections.Generic;
using System.Linq;
using static ServiceBusCaller;

// Who came by, who is to go, and where the user has been.
public partial class RoomNet
{
    const string LastVisitors = "Last_Visitor_Count_";
    const double StatsRest = 10;

    static double stats_request_time;
    static string stats_request_id;

    /// <summary>Of the user's own room when this run first asked; later ones are new.</summary>
    static int last_visitor_count;

    /// <summary>A guest has to leave; with <paramref name="isBlack"/> 1 they can't come back for a day.</summary>
    public void SpaceKickOut(string spaceId, string userId, int isBlack, Action<bool> action) => PostDirect(
        Us + "mile/kickout", new() { ["space_id"] = spaceId, ["kickout_userid"] = userId, ["is_black"] = isBlack }, call =>
        {
            if (call.IsValid)
                Messenger.Broadcast(MsgType.RoomVisterReduce, userId);
            action?.Invoke(call.IsValid);
        });

    static VisitRecordData RecordOf(string spaceId) => World?.GetCRoomDataModuleData(spaceId)?.RoomDataModule?.CurrentRoomRecord;

    /// <summary>The next page of who was in this room, into its record of visits.</summary>
    public void SpaceWhoSeeMeRecord(string spaceId) => NextVisits(spaceId, "mile/my_visitor_list", r => r.visitMe_records,
        r => r.visitMe_records_last_id, (r, last) => r.visitMe_records_last_id = last);

    /// <summary>The next page of where the user was.</summary>
    public void SpaceWhoISeeRecord(string spaceId) => NextVisits(spaceId, "mile/visit_space_list", r => r.i_visit_records,
        r => r.i_visit_records_last_id, (r, last) => r.i_visit_records_last_id = last);

    static void NextVisits(
        string spaceId, string path, Func<VisitRecordData, List<VisitRecord>> list, Func<VisitRecordData, int> mark, Action<VisitRecordData, int> setMark)
    {
        int from = RecordOf(spaceId) is { } held && held.userId == spaceId ? mark(held) : 0;
        Get(Us + path, new() { ["space_id"] = spaceId, ["last_id"] = from }, reply =>
        {
            if (RecordOf(spaceId) is not { } record)
                return;
            record.userId = spaceId;
            if (!reply.Success || Read<SpaceVisitHistoryResult>(reply.ResultStr) is not { } page)
                return;
            if (page.last_id < mark(record) || list(record).Count == 0)
            {
                list(record).AddRange(page.user_list ?? page.space_list ?? []);
                setMark(record, page.last_id);
            }
            Messenger.Broadcast(MsgType.RoomVisitorRecordRefresh);
        });
    }

    /// <summary>How many came; asked at most every ten seconds.</summary>
    public void SpaceFieldRoomStats(string spaceId)
    {
        if (RecordOf(spaceId) == null)
            return;
        bool isDue = spaceId != stats_request_id || Time.Now - stats_request_time > StatsRest;
        if (isDue)
        {
            (stats_request_time, stats_request_id) = (Time.Now, spaceId);
            Get(Us + "mile/visit_stats", new() { ["space_id"] = spaceId }, reply =>
            {
                if (reply.Success && Read<SpaceFieldRoomStatsResult>(reply.ResultStr) is { } stats)
                    TakeStats(spaceId, stats);
                else
                    YLog.Error("no visit statistics of " + spaceId);
            });
        }
        Messenger.Broadcast(MsgType.RoomVisitorRecordRefresh);
    }

    static void TakeStats(string spaceId, SpaceFieldRoomStatsResult stats)
    {
        if (DataManager.IsMe(spaceId))
        {
            if (last_visitor_count == 0)
            {
                last_visitor_count = LocalStorage.GetInt(LastVisitors + spaceId, stats.total_visitor);
                LocalStorage.SetInt(LastVisitors + spaceId, stats.total_visitor);
            }
            stats.new_visitor = Math.Max(0, stats.total_visitor - last_visitor_count);
        }
        if (World?.GetCRoomDataModuleData(spaceId)?.RoomDataModule is not { } room)
            return;
        var record = room.CurrentRoomRecord ??= new();
        record.userId = spaceId;
        (record.total_visit_count, record.today_visit_count, record.new_visit_count) = (stats.total_visitor, stats.day_visitor, stats.new_visitor);
        Messenger.Broadcast(MsgType.RoomVisitorRecordRefresh);
    }

    /// <summary>The owner has seen all visits so far.</summary>
    public static void KeepVisitorCount(string userId, int total)
    {
        LocalStorage.SetInt(LastVisitors + userId, total);
        last_visitor_count = total;
    }
}

public class SpaceVisitHistoryResult
{
    public List<VisitRecord> user_list, space_list;
    public int last_id;
}

public class SpaceFieldRoomStatsResult
{
    public int total_visitor, day_visitor, new_visitor;
}
