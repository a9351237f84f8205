/*
 * Carries event drafts from the phone app and the templates and assets a user can pick from,
 * mostly as plain JSON records. Only the native draft computes something: its end time and the
 * note card made from it. The two list models each hold a page of results with the id to go on
 * from.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>A draft as the phone app hands it over.</summary>
public class EventPostTemplateModelNative
{
    [JsonProperty("isCustomMemberCount")] public bool IsCustomMemberCount;
    /// <summary>
    /// Any value but 0 takes precedence over EndTime. On a Monday, 3 gives Friday at 00:00, so
    /// Thursday is the last full day.
    /// </summary>
    [JsonProperty("days")] public int Days;
    [JsonProperty("previousPage")] public string PreviousPage;
    [JsonProperty("actionType")] public int ActionType;
    [JsonProperty("title")] public string Title;
    [JsonProperty("endTime")] public long EndTime;
    [JsonProperty("describe")] public string Describe;
    [JsonProperty("memberCount")] public int MemberCount;
    [JsonProperty("actionList")] public string ActionList;

    /// <summary>With days given: the midnight after the last of them.</summary>
    public long GetEndTimeLong() => Days == 0 ? EndTime : TimeUtility.ConvertDateTimeToInt(Time.Local.Date.AddDays(Days + 1));

    /// <summary>
    /// With Days set this is worked out anew at each call, so the text moves on when the local day
    /// changes.
    /// </summary>
    public string GetEndTimeDetail() => EventPostConst.Date(GetEndTimeLong());

    /// <summary>
    /// The member text is the bare number, such as "50", without the "0/" that
    /// GetTemplateMemberDetail puts before it.
    /// </summary>
    public PostItNoteDetail GetPostItNoteDetail() => new()
    {
        MemberDetail = MemberCount.ToString(CultureInfo.InvariantCulture), EndTimeDetail = GetEndTimeDetail(), TitleDetail = Title, DescribeDetail = Describe,
    };
}

public class EventPostTemplateModel
{
    [JsonProperty("id")] public string Id;
    [JsonProperty("title")] public string Title;
    [JsonProperty("event_title")] public string EventTitle;
    [JsonProperty("describe")] public string Describe;
    [JsonProperty("icon")] public string Icon;
    [JsonProperty("duration_time")] public long DurationTime;
    [JsonProperty("member_count")] public int MemberCount;
    [JsonProperty("action_type")] public int ActionType;
    [JsonProperty("action_list")] public string ActionList;
    public Dictionary<string, string> ActionObjectIdList;
}

public class EventPostTemplateListModel
{
    [JsonProperty("list")] public List<EventPostTemplateModel> List;
    [JsonProperty("last_id")] public int LastId;
    [JsonProperty("has_next_page")] public bool HasNextPage;
}

public class EventPostTemplateAssetListModel
{
    [JsonProperty("last_id")] public long lastId;
    [JsonProperty("cdn_domain")] public string cdnDomain;
    public List<EventPostTtemplateItem> list;
}

public class EventPostTtemplateItem : BaseUIItemInfo<BaseItemInfo>
{
    /// <summary>
    /// Says yes for each UI type; the argument is not looked at.
    /// </summary>
    public override bool GetIsSupport(UIType uiType = UIType.None) => true;
}
