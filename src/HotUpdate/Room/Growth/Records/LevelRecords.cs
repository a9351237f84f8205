/*
 * Holds what the server tells of a room's level: its points, the ladder of levels with what each
 * unlocks, and the tasks that earn points. Json.NET fills the raw numbers through their
 * JsonProperty names, and the JsonIgnore properties turn them into text for the screen whenever
 * they are read. That text comes from RoomFlowerGrowthModel or, for a task, from an InteractTask
 * built on the spot, so the rules for showing numbers stay out of these records.
 * RoomNet.RequestLevelInfo asks for a RoomLevelModel, and the score, the ladder and the tasks hang
 * from it.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

// The levels that a room rises through.
namespace App.Data.Models;

/// <summary>
/// A value type, so whoever changes a property changes only their own copy. The lists are still
/// shared between copies, and a list that the answer leaves out stays null.
/// </summary>
public struct RoomLevelModel
{
    /// <summary>
    /// Kept as the number that was sent; IsVip turns it into a yes or no.
    /// </summary>
    [JsonProperty("is_vip")] public int VipMember { get; set; }
    [JsonProperty("space_current_xp_points")] public SpaceLevelScore SpaceLevelScore { get; set; }
    [JsonProperty("space_xp_points_list")] public List<SpaceXpPointItem> SpaceXpPintsList { get; set; }
    [JsonProperty("interact_task_list")] public List<SpaceInteractTask> InteractTaskList { get; set; }
    [JsonProperty("invite_interact_task")] public List<SpaceInteractTask> InviteInteractTask { get; set; }

    /// <summary>Nothing more today.</summary>
    [JsonProperty("reach_limit_flag")] public bool IsReachLimitFlag { get; set; }
    [JsonProperty("task_introduction_text")] public string TaskIntroductionText { get; set; }

    /// <summary>
    /// Only exactly 1 counts: 0, 2 or a missing field all give false.
    /// </summary>
    [JsonIgnore] public readonly bool IsVip => VipMember == 1;
    /// <summary>
    /// Passes on a switch for the whole app, not something read for this room. Being static, it
    /// takes no part in the JSON.
    /// </summary>
    public static bool IsEcoSystemEnable => RoomFlowerGrowthModel.IsEcoSystemEnable;
}

public struct SpaceLevelScore
{
    /// <summary>
    /// The lower-case name holds the number and CurrentLevel gives its text. They differ only in
    /// their first letter, so take care which of them is bound: the number is for reckoning, the
    /// text for labels.
    /// </summary>
    [JsonProperty("current_level")] public int currentLevel { get; set; }
    [JsonProperty("current_xp_points")] public int current_xp_points { get; set; }
    [JsonProperty("upgrade_next_level_xp_points")] public int upgrade_next_level_xp_points { get; set; }
    /// <summary>
    /// Sent as a flag of its own; nothing here works it out from the points.
    /// </summary>
    [JsonProperty("reach_highest_level")] public bool ReachHighestlevel { get; set; }

    [JsonIgnore] public readonly string CurrentLevel => RoomFlowerGrowthModel.Number(currentLevel);
    [JsonIgnore] public readonly string CurrentXpPoints => RoomFlowerGrowthModel.Number(current_xp_points);
    [JsonIgnore] public readonly string UpgradeNextLevelXpPoints => RoomFlowerGrowthModel.Number(upgrade_next_level_xp_points);
}

public struct SpaceXpPointItem
{
    /// <summary>
    /// Read as sent, not worked out by comparing level_xp_points with the room's score.
    /// </summary>
    [JsonProperty("reach_level")] public bool IsReachLevel { get; set; }
    [JsonProperty("level")] public int level { get; set; }
    [JsonProperty("level_icon")] public string level_icon { get; set; }
    [JsonProperty("level_icon_big")] public string level_icon_big { get; set; }
    [JsonProperty("level_show")] public string level_show_Img { get; set; }

    /// <summary>Needed for it.</summary>
    [JsonProperty("level_xp_points")] public int level_xp_points { get; set; }
    [JsonProperty("flower_slot_count")] public int flower_slot_count { get; set; }
    [JsonProperty("room_count")] public int room_count { get; set; }
    [JsonProperty("unlock_item_list")] public List<UnlockItemListItem> unlock_item_list { get; set; }
    /// <summary>
    /// Not in the JSON, so it is 0 after reading until somebody sets it. Since this is a struct, an
    /// item taken from a list must be put back after the change, or the list keeps the old value.
    /// </summary>
    [JsonIgnore] public int DataIndex { get; set; }

    /// <summary>
    /// Made afresh on each read, so the text follows the number if that is changed. JsonIgnore
    /// keeps it from being written beside "level".
    /// </summary>
    [JsonIgnore] public readonly string Level => RoomFlowerGrowthModel.Number(level);
    [JsonIgnore] public readonly string LevelXpPoints => RoomFlowerGrowthModel.Number(level_xp_points);
    [JsonIgnore] public readonly string FlowerSlotCount => RoomFlowerGrowthModel.Number(flower_slot_count);
    [JsonIgnore] public readonly string RoomCount => RoomFlowerGrowthModel.Number(room_count);
}

/// <summary>What comes with a level.</summary>
public struct UnlockItemListItem
{
    /// <summary>
    /// This and the next three have no JsonProperty and are bound by their own names, so renaming
    /// one in C# changes which field of the JSON it reads.
    /// </summary>
    public string name { get; set; }
    public string icon { get; set; }
    public int num { get; set; }
    public string h5_detail_url { get; set; }
    [JsonIgnore] public int DataIndex { get; set; }
}

public struct SpaceInteractTask
{
    [JsonProperty("task_type")] public int TaskType { get; set; }
    [JsonProperty("task_title")] public string TaskTitle { get; set; }
    [JsonProperty("image")] public string Image { get; set; }
    [JsonProperty("reward_number")] public int rewardNumber { get; set; }
    [JsonProperty("vip_extra_reward_number")] public int extraRewardNumber { get; set; }
    [JsonProperty("completed_number")] public int completedNumber { get; set; }
    [JsonProperty("today_upper_limit_number")] public int todayUpperLimitNumber { get; set; }

    /// <summary>
    /// Copies the five numbers into a new InteractTask on every read, so that wording and
    /// completion follow its rules. If those rules come to need another value, it must be copied
    /// here too, or they will see only what new() leaves there. Being private, it is passed over by
    /// Json.NET.
    /// </summary>
    readonly InteractTask Task => new()
    {
        TaskType = TaskType, rewardNumber = rewardNumber, extraRewardNumber = extraRewardNumber,
        completedNumber = completedNumber, todayUpperLimitNumber = todayUpperLimitNumber,
    };

    [JsonIgnore] public readonly string RewardNumber => Task.RewardNumber;
    [JsonIgnore] public readonly string ExtraRewardNumber => Task.ExtraRewardNumber;
    [JsonIgnore] public readonly string CompletedNumber => Task.CompletedNumber;
    [JsonIgnore] public readonly string TodayUpperLimitNumber => Task.TodayUpperLimitNumber;
    [JsonIgnore] public readonly string ButtonText => Task.ButtonText;
    /// <summary>
    /// Does not ask Task, as its neighbours do: a task of this kind is shown whatever its numbers
    /// are.
    /// </summary>
    [JsonIgnore] public readonly bool IsShowItem => true;
    [JsonIgnore] public readonly bool IsAddSuffix => Task.IsAddSuffix;
    [JsonIgnore] public readonly string Suffix => Task.Suffix;
    [JsonIgnore] public readonly bool IsCompleted => Task.IsCompleted;

    /// <summary>What a member gets.</summary>
    public readonly string GetVip() => Task.GetVip;
}

public struct SpaceInviteInteractTask
{
    [JsonProperty("task_title")] public string TaskTitle { get; set; }
    [JsonProperty("sub_task_list")] public List<SpaceInviteItem> SubTaskList { get; set; }

    /// <summary>
    /// A fixed key, the same for each invitation, and not the words themselves.
    /// </summary>
    [JsonIgnore] public readonly string ButtonText => "mine_kzone_flowers_growth_button_invite";
}

public struct SpaceInviteItem
{
    [JsonProperty("task_title")] public string TaskTitle { get; set; }
    [JsonProperty("task_text")] public string TaskText { get; set; }
    [JsonProperty("image")] public string Image { get; set; }
    /// <summary>
    /// Sent beside the counts of strangers, friends and members; nothing here adds those up or
    /// checks them against it.
    /// </summary>
    [JsonProperty("completed_number")] public int completedNumber { get; set; }
    [JsonProperty("today_upper_limit_number")] public int todayUpperLimitNumber { get; set; }
    [JsonProperty("stranger_number")] public int strangerNumber { get; set; }
    [JsonProperty("friend_number")] public int friendNumber { get; set; }
    [JsonProperty("vip_member_number")] public int vipNumber { get; set; }

    [JsonIgnore] public readonly string CompletedNumber => RoomFlowerGrowthModel.Number(completedNumber);
    [JsonIgnore] public readonly string TodayUpperLimitNumber => RoomFlowerGrowthModel.Number(todayUpperLimitNumber);
    [JsonIgnore] public readonly string StrangerNumber => RoomFlowerGrowthModel.Number(strangerNumber);
    [JsonIgnore] public readonly string FriendNumber => RoomFlowerGrowthModel.Number(friendNumber);
    [JsonIgnore] public readonly string VipNumber => RoomFlowerGrowthModel.Number(vipNumber);
    /// <summary>
    /// A limit of 0 or less means there is nothing to count towards: 3 of 10 has a suffix, 3 of 0
    /// has none. Suffix doesn't check this itself, so ask here first.
    /// </summary>
    [JsonIgnore] public readonly bool IsAddSuffix => todayUpperLimitNumber > 0;
    [JsonIgnore] public readonly string Suffix => RoomFlowerGrowthModel.Counted(completedNumber, todayUpperLimitNumber);
}
