/*
 * Describes an event in its request and published forms and turns its numbers into the texts of a
 * note card. The plain getters use the published figures, MemberCurCount, MemberMaxLimit and
 * EndAt; those with Template in their names use MemberCount and DurationTime. EventPostModel adds
 * what exists once an event is published, and TimesDetail stands apart with the posting allowance.
 * Nothing here checks or sends anything.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>The four texts of an event's note card.</summary>
public class PostItNoteDetail
{
    /// <summary>
    /// Left out of JSON, so these are null after reading until code sets them.
    /// EventPostRequestParam inherits them beside its own Title and Describe, which are separate
    /// values.
    /// </summary>
    [JsonIgnore] public string MemberDetail, EndTimeDetail, TitleDetail, DescribeDetail;
}

/// <summary>An event that friends may join. Times are milliseconds since 1970.</summary>
public class EventPostRequestParam : PostItNoteDetail
{
    [JsonProperty("member_max_limit")] public int MemberMaxLimit;
    [JsonProperty("member_cur_count")] public int MemberCurCount;
    [JsonProperty("image")] public string EventImage;
    [JsonProperty("start_at")] public long StartAt;
    [JsonProperty("end_at")] public long EndAt;
    [JsonProperty("end_type")] public long EndType;
    [JsonProperty("event_status")] public int EventStatus;
    [JsonProperty("audit_status")] public int EventAuditStatus;
    [JsonProperty("creator_userid")] public string CreatorUserId;
    [JsonProperty("creator_nickname")] public string CreatorUserNickname;
    [JsonProperty("creator_profile")] public string CreatorUserProfile;
    [JsonProperty("content_state_type")] public int ContentStateType;
    [JsonProperty("is_join_event")] public bool HasJoinEvent;
    [JsonProperty("is_join_group")] public bool HasJoinEventSpace;
    [JsonProperty("action")] public PostStateModel StateData;
    [JsonProperty("buzz_info")] public PostBuzzModel BuzzInfo;
    [JsonProperty("buzz_topic_info")] public PostBuzzTopicInfo BuzzTopicInfo;
    [JsonProperty("dress_data")] public Equipments DressData;
    [JsonProperty("ext_data")] public Dictionary<string, object> ExtData;
    [JsonProperty("is_space_kicked_out")] public bool IsSpaceKickedOut;
    /// <summary>
    /// Not part of the JSON, so each newly read event starts as true.
    /// </summary>
    [JsonIgnore] public bool isFirstFolded = true;
    [JsonProperty("title")] public string Title;
    [JsonProperty("describe")] public string Describe;
    [JsonProperty("icon")] public string Icon;
    [JsonProperty("duration_time")] public long DurationTime;
    [JsonProperty("member_count")] public int MemberCount;
    [JsonProperty("action_type")] public int ActionType;
    [JsonProperty("action_list")] public string ActionList;
    /// <summary>
    /// Kept apart from EndAt and never serialized. It is 0 until SetDraftEndTime is called, and
    /// CheckTimeIsValid then returns false.
    /// </summary>
    [JsonIgnore] public long _draftEndTime;

    /// <summary>
    /// For example "3/50" with three members and a limit of fifty.
    /// </summary>
    public string GetMemberDetail() => $"{MemberCurCount}/{MemberMaxLimit}";
    public string GetEndTimeDetail() => EventPostConst.Date(EndAt);
    /// <summary>
    /// The present moment at each call, not StartAt, so two calls can differ.
    /// </summary>
    public long GetStartTime() => TimeUtility.GetTimeStamp();
    public string GetStartTimeString() => EventPostConst.Date(GetStartTime());
    /// <summary>
    /// Worked out from DurationTime by TimeUtility; EndAt plays no part.
    /// </summary>
    public long GetEndTime() => TimeUtility.GetRoundedTimeLong(DurationTime);
    public long GetDraftEndTime() => _draftEndTime;
    public void SetDraftEndTime(long time) => _draftEndTime = time;
    public void SetActionList(string list) => ActionList = list;
    public bool CheckTimeIsValid() => TimeUtility.GetTimeStamp() < _draftEndTime;

    /// <summary>
    /// Null stands for a duration that was not given. Only 0 counts as that: the -1 of
    /// EventPostConst.GetInitTemplate goes on to GetEndTime.
    /// </summary>
    public string GetTemplateEndTimeDetail() => DurationTime == 0 ? null : EventPostConst.Date(GetEndTime());
    /// <summary>
    /// A template has no members yet, hence the fixed 0: a count of 50 gives "0/50", and 0 gives
    /// null.
    /// </summary>
    public string GetTemplateMemberDetail() => MemberCount == 0 ? null : $"0/{MemberCount}";
    public string GetTemplateMemberDetailForPreviewPanel() => MemberCount == 0 ? null : MemberCount.ToString(CultureInfo.InvariantCulture);

    public PostItNoteDetail GetPostItNoteDetail() => new()
    {
        MemberDetail = GetMemberDetail(), EndTimeDetail = GetEndTimeDetail(), TitleDetail = Title, DescribeDetail = Describe,
    };

    /// <summary>
    /// Title and description come from TitleDetail and DescribeDetail, not from Title and Describe
    /// as in GetPostItNoteDetail, so they have to be set before this is called. Member count and
    /// end time may be null.
    /// </summary>
    public PostItNoteDetail GetPostItNoteDetailForPreviewPanel() => new()
    {
        MemberDetail = GetTemplateMemberDetailForPreviewPanel(), EndTimeDetail = GetTemplateEndTimeDetail(),
        TitleDetail = TitleDetail, DescribeDetail = DescribeDetail,
    };
}

/// <summary>A published event.</summary>
public class EventPostModel : EventPostRequestParam
{
    [JsonProperty("event_space_id")] public string EventSpaceId;
    [JsonProperty("version")] public string Version;
    [JsonProperty("event_id")] public string EventId;
    [JsonProperty("total_remain_times")] public int TotalRemainTimes;
    [JsonProperty("is_show_kivergy")] public bool IsShowKivergy;
    [JsonProperty("available_kivergy")] public int AvailableKivergy;
    [JsonProperty("obtain_total_num")] public int ObtainTotalNum;
    [JsonProperty("luckday_rate_num")] public int LuckdayRateNum;
    [JsonProperty("obtain_reward_detail")] public List<KivergyRewardDetailModel> ObtainRewardDetail;
}

/// <summary>How many events a user may still post, and what more cost.</summary>
public class TimesDetail
{
    [JsonProperty("free_times_per_day")] public int FreeTimesPerDay;
    [JsonProperty("total_remain_times")] public int TotalRemainTimes;
    [JsonProperty("can_purchase_times")] public int PurchaseCurTimes;
    [JsonProperty("times_price")] public float TimesPrice;

    public float GetTimesPrice() => TimesPrice * 1000;
    /// <summary>
    /// True at exactly zero, which is also the value when the JSON lacks the field.
    /// </summary>
    public bool TotalRemainTimesRunOut() => TotalRemainTimes == 0;
}
