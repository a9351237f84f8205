/*
 * Keeps the guide pages sent for rooms and the history of visits. VisitRecordData collects counts
 * and two lists of VisitRecord under one user id; assigning a different id through userId empties
 * it, so set the id before storing what belongs to it. A VisitRecord works out its date and time
 * texts from create_at each time they are read.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json;

// Guides of a room, and who came by.
namespace App.Data.Models;

public class FlowerGuideItem
{
    [JsonProperty("title_key")] public string TitleKey;
    [JsonProperty("content_key")] public string ContentKey;
    [JsonProperty("url")] public string ImageUrl;
}

public class FlowerConfigResponse
{
    [JsonProperty("guide_info")] public List<FlowerGuideItem> FlowerSeedList;
}

public class CoupleSpaceConfigResponse
{
    [JsonProperty("guide_info")] public List<FlowerGuideItem> CoupleSpaceConfigList;
}

public class RoomFlowerMsg;

public class RoomVisitorModel;

public class RoomVisitor
{
    [JsonProperty("userid")] public string userId;
    [JsonProperty("profile")] public string icon;
    [JsonProperty("nickname")] public string nick_name;
    public bool IsVip, IsBff;
    public int ItemType;
    public OnLineState online_status;
}

public class VisitRecord : RoomVisitor
{
    public int status;

    /// <summary>Unix milliseconds.</summary>
    public long create_at;

    DateTime Local => TimerUtility.GetDateTime(create_at);

    /// <summary>
    /// The year is shown for earlier years alone: 5 March gives "3-05" this year, but "2020-3-05"
    /// for a record of 2020.
    /// </summary>
    [JsonIgnore] public string date => Local.ToString(Local.Year < Engine.Time.Local.Year ? "yyyy-M-dd" : "M-dd");
    [JsonIgnore] public string time => Local.ToString("HH:mm");
}

/// <summary>Of one room; another one begins anew.</summary>
public class VisitRecordData
{
    /// <summary>
    /// Assign through userId instead, since writing this field directly keeps the counts and lists
    /// of the previous id.
    /// </summary>
    public string _userId;
    public int total_visit_count, today_visit_count, new_visit_count, visitMe_records_last_id, i_visit_records_last_id;
    public readonly List<VisitRecord> visitMe_records = [], i_visit_records = [];

    /// <summary>Whether the server has told: of who came, where the user was, and how many.</summary>
    public bool knowsVisitors, knowsVisits, knowsCounts;

    const int MostShown = 999;

    public string GetTotalVisitCount() => FormatUtil.Instance.GetNumberFormat(total_visit_count, limit: MostShown);
    public string GetTodayVisitCount() => FormatUtil.Instance.GetNumberFormat(today_visit_count, limit: MostShown);

    public string userId
    {
        get => _userId;
        set
        {
            // Setting the same id again keeps everything, so a refresh doesn't lose what was
            // loaded.
            if (value != _userId)
            {
                total_visit_count = today_visit_count = new_visit_count = visitMe_records_last_id = i_visit_records_last_id = 0;
                // Cleared with the counts, so that a 0 isn't taken for the server's answer.
                knowsVisitors = knowsVisits = knowsCounts = false;
                // The lists are emptied in place and not replaced, so whoever holds a reference
                // sees them empty too.
                visitMe_records.Clear();
                i_visit_records.Clear();
            }
            _userId = value;
        }
    }
}
