/*
 * Holds the server's answers about a room's growth: scores, tasks, visits, the history of points,
 * the next upgrade and seeds from collected energy. JSON fills the fields, while the JsonIgnore
 * properties work out texts and flags from them at each read, so the two cannot drift apart.
 * Number texts go through RoomFlowerGrowthModel.Number, and progress like done of limit through
 * Counted. Most of the models are structs, so an item read from a list is a copy, and changing it
 * leaves the list as it was.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

// What the owner of a room has earned by looking after it, and what else can be earned.
namespace App.Data.Models;

public struct RoomFlowerGrowthModel
{
    [JsonProperty("is_vip")] public int VipMember;
    [JsonProperty("space_growth_points")] public PersonalScore PersonalScore;
    /// <summary>
    /// Null when the answer has no such list; RoomLevelPanel, for one, hides its task group for a
    /// null or empty list.
    /// </summary>
    [JsonProperty("interact_task_list")] public List<InteractTask> InteractTaskList;
    [JsonProperty("invite_interact_task")] public InviteInteractTask InviteInteractTask;

    /// <summary>Nothing more today.</summary>
    [JsonProperty("reach_limit_flag")] public bool IsReachLimitFlag;
    [JsonProperty("task_introduction_text")] public string TaskIntroductionText;

    /// <summary>
    /// Only 1 means a member; a missing is_vip leaves 0 and gives false.
    /// </summary>
    [JsonIgnore] public readonly bool IsVip => VipMember == 1;
    /// <summary>
    /// Asks the model of the user on this device at each read and has nothing to do with the fields
    /// here.
    /// </summary>
    public static bool IsEcoSystemEnable => DataManager.GetMyModel().IsEcoSystemEnable();

    /// <summary>As people of this language write it.</summary>
    internal static string Number(long number) => FormatUtil.Instance.GetNumberFormat(number);

    /// <summary>How often of how often, where there is a limit.</summary>
    internal static string Counted(int done, int limit) => limit < 1 ? "" : $" ({Number(done)}/{Number(limit)}) ";
}

/// <summary>
/// Each number exists twice, and the names differ only in the first letter: the lower-case field is
/// for reckoning, the upper-case property is the same number as text for display.
/// </summary>
public struct PersonalScore
{
    [JsonProperty("current")] public int growthScore;
    [JsonProperty("upgrade_next_level")] public int upgradeNextLevelScore;

    /// <summary>A member's limit for a day.</summary>
    [JsonProperty("vip_upper_limit")] public int vipUpperLimitScore;
    [JsonProperty("obtained_today_growth_points")] public int obtainedTodayGrowthScore;
    [JsonProperty("obtained_today_upper_limit")] public int obtainedTodayUpperLimitScore;

    [JsonIgnore] public readonly string GrowthScore => RoomFlowerGrowthModel.Number(growthScore);
    [JsonIgnore] public readonly string UpgradeNextLevelScore => RoomFlowerGrowthModel.Number(upgradeNextLevelScore);
    [JsonIgnore] public readonly string VipUpperLimitScore => RoomFlowerGrowthModel.Number(vipUpperLimitScore);
    [JsonIgnore] public readonly string ObtainedTodayGrowthScore => RoomFlowerGrowthModel.Number(obtainedTodayGrowthScore);
    [JsonIgnore] public readonly string ObtainedTodayUpperLimitScore => RoomFlowerGrowthModel.Number(obtainedTodayUpperLimitScore);
}

/// <summary>
/// Something to do for points. TaskType decides on the button's text and on whether the item is
/// shown; the numbers give the reward and today's progress.
/// </summary>
public struct InteractTask
{
    /// <summary>Kinds: flowers are poked, toys are used.</summary>
    public const int Poke = 1, UseToys = 2;

    [JsonProperty("task_type")] public int TaskType;
    [JsonProperty("task_title")] public string TaskTitle;
    [JsonProperty("image")] public string Image;
    [JsonProperty("reward_number")] public int rewardNumber;
    /// <summary>
    /// Comes on top of rewardNumber for members. GetVip widens to long before adding, so that two
    /// large ints cannot overflow.
    /// </summary>
    [JsonProperty("vip_extra_reward_number")] public int extraRewardNumber;
    [JsonProperty("completed_number")] public int completedNumber;

    /// <summary>0 for none.</summary>
    [JsonProperty("today_upper_limit_number")] public int todayUpperLimitNumber;

    [JsonIgnore] public readonly string RewardNumber => RoomFlowerGrowthModel.Number(rewardNumber);
    [JsonIgnore] public readonly string ExtraRewardNumber => RoomFlowerGrowthModel.Number(extraRewardNumber);
    [JsonIgnore] public readonly string CompletedNumber => RoomFlowerGrowthModel.Number(completedNumber);
    [JsonIgnore] public readonly string TodayUpperLimitNumber => RoomFlowerGrowthModel.Number(todayUpperLimitNumber);

    /// <summary>What a member gets.</summary>
    [JsonIgnore] public readonly string GetVip => RoomFlowerGrowthModel.Number((long)rewardNumber + extraRewardNumber);

    /// <summary>
    /// A translation key, not the text itself. Another kind gives an empty one, and IsShowItem is
    /// false for the same kinds.
    /// </summary>
    [JsonIgnore] public readonly string ButtonText => TaskType switch
    {
        Poke => "mine_kzone_flowers_growth_button_click", UseToys => "mine_kzone_flowers_growth_button_use", _ => "",
    };

    [JsonIgnore] public readonly bool IsShowItem => TaskType is Poke or UseToys;
    /// <summary>
    /// True in just the cases where Suffix is not empty, since both ask for a limit of at least 1.
    /// </summary>
    [JsonIgnore] public readonly bool IsAddSuffix => todayUpperLimitNumber > 0;
    /// <summary>
    /// 2 done of 5 reads " (2/5) ", with its own spaces, so that it can follow a title directly as
    /// in GrowthTaskRow.Fill; a limit of 0 gives an empty text.
    /// </summary>
    [JsonIgnore] public readonly string Suffix => RoomFlowerGrowthModel.Counted(completedNumber, todayUpperLimitNumber);
    [JsonIgnore] public readonly bool IsCompleted => completedNumber == todayUpperLimitNumber;
}

/// <summary>
/// Groups the visit tasks under one title; the numbers are in the single InviteItem entries.
/// </summary>
public struct InviteInteractTask
{
    [JsonProperty("task_title")] public string TaskTitle;
    [JsonProperty("sub_task_list")] public List<InviteItem> SubTaskList;

    /// <summary>
    /// The same translation key for each answer, as there is only one kind of button here.
    /// </summary>
    [JsonIgnore] public readonly string ButtonText => "mine_kzone_flowers_growth_button_invite";
}

/// <summary>What others' visits give: it depends on who they are.</summary>
public struct InviteItem
{
    [JsonProperty("task_title")] public string TaskTitle;
    [JsonProperty("task_text")] public string TaskText;
    [JsonProperty("image")] public string Image;
    [JsonProperty("completed_number")] public int completedNumber;
    [JsonProperty("today_upper_limit_number")] public int todayUpperLimitNumber;
    [JsonProperty("stranger_number")] public int strangerNumber;
    [JsonProperty("friend_number")] public int friendNumber;
    [JsonProperty("vip_member_number")] public int vipNumber;

    [JsonIgnore] public readonly string CompletedNumber => RoomFlowerGrowthModel.Number(completedNumber);
    [JsonIgnore] public readonly string TodayUpperLimitNumber => RoomFlowerGrowthModel.Number(todayUpperLimitNumber);
    [JsonIgnore] public readonly string StrangerNumber => RoomFlowerGrowthModel.Number(strangerNumber);
    [JsonIgnore] public readonly string FriendNumber => RoomFlowerGrowthModel.Number(friendNumber);
    [JsonIgnore] public readonly string VipNumber => RoomFlowerGrowthModel.Number(vipNumber);
    /// <summary>
    /// Follows the same rule as in InteractTask: a limit of 10 with 3 done gives " (3/10) ", and no
    /// limit gives no suffix.
    /// </summary>
    [JsonIgnore] public readonly bool IsAddSuffix => todayUpperLimitNumber > 0;
    [JsonIgnore] public readonly string Suffix => RoomFlowerGrowthModel.Counted(completedNumber, todayUpperLimitNumber);
}

/// <summary>One page of where points came from.</summary>
public struct RoomFlowerGrowthDetailModel
{
    /// <summary>
    /// Null when the answer carries no list, so check before walking through it.
    /// </summary>
    [JsonProperty("list")] public List<RoomFlowerGrowthDetailItem> DetailList;

    /// <summary>Where the next page begins; empty after the last.</summary>
    [JsonProperty("last_id")] public string LastId;
    [JsonProperty("type")] public int Type;
    [JsonProperty("space_growth_points")] public SpaceGrowthPointsModel SpaceGrowthPoints;
}

/// <summary>
/// One entry of the history. The yes-or-no values come as numbers, and the properties take only 1
/// as yes, so a missing one reads as no.
/// </summary>
public struct RoomFlowerGrowthDetailItem
{
    [JsonProperty("action")] public string ActionText;
    [JsonProperty("create_time")] public long CreateTime;
    [JsonProperty("add_points")] public int addPoints;
    [JsonProperty("username")] public string Username;
    [JsonProperty("gender")] public int Gender;
    [JsonProperty("is_friend")] public int FriendNumber;
    [JsonProperty("is_bff")] public int BffNumber;
    [JsonProperty("is_vip")] public int VipNumber;
    [JsonProperty("profile")] public string Profile;

    [JsonIgnore] public readonly string AddPoints => RoomFlowerGrowthModel.Number(addPoints);
    [JsonIgnore] public readonly bool IsFriend => FriendNumber == 1;
    [JsonIgnore] public readonly bool IsBFF => BffNumber == 1;
    [JsonIgnore] public readonly bool IsVip => VipNumber == 1;
}

/// <summary>
/// The three numbers are taken as sent; none is worked out from the others, so do not count on them
/// adding up.
/// </summary>
public struct SpaceGrowthPointsModel
{
    [JsonProperty("current")] public int currentPoints;
    [JsonProperty("self_interact")] public int selfInteractPoints;
    [JsonProperty("invite_interact")] public int inviteInteractPoints;

    [JsonIgnore] public readonly string CurrentPoints => RoomFlowerGrowthModel.Number(currentPoints);
    [JsonIgnore] public readonly string SelfInteractPoints => RoomFlowerGrowthModel.Number(selfInteractPoints);
    [JsonIgnore] public readonly string InviteInteractPoints => RoomFlowerGrowthModel.Number(inviteInteractPoints);
}

/// <summary>The next step of the room, which comes with enough points or for coins.</summary>
public class RoomFlowerGrowthUpgradeModel
{
    /// <summary>
    /// The points and levels here are taken as sent, and nothing in this class checks them against
    /// each other.
    /// </summary>
    [JsonProperty("current_points")] public int currentPoints;
    [JsonProperty("upgrade_next_level_points")] public int upgradeNextLevelPoints;
    [JsonProperty("next_level_points")] public int nextLevelPoints;
    [JsonProperty("conf_list")] public List<FlowerGrowthUpgradeConfItem> ConfList;
    [JsonProperty("current_level")] public int CurrentLevel;
    [JsonProperty("upgrade_next_level")] public int UpgradeNextLevel;
    [JsonProperty("upgrade_text")] public string UpgradeText;

    /// <summary>In whole coins.</summary>
    [JsonProperty("price")] public int Price;
    [JsonProperty("sku_id")] public string SkuId;
    [JsonProperty("snapshot_id")] public string SnapshotId;
    /// <summary>
    /// Carries no JSON name of its own, unlike its neighbours, and is false by default. As this is
    /// a class, whoever holds the same object sees a change to it.
    /// </summary>
    public bool IsOnlyRefreshSelectItem;

    [JsonIgnore] public string CurrentPoints => RoomFlowerGrowthModel.Number(currentPoints);
    [JsonIgnore] public string UpgradeNextLevelPoints => RoomFlowerGrowthModel.Number(upgradeNextLevelPoints);
    [JsonIgnore] public string NextLevelPoints => RoomFlowerGrowthModel.Number(nextLevelPoints);
    /// <summary>
    /// Without a SKU there is nothing to order, so a null or empty id hides the button.
    /// </summary>
    [JsonIgnore] public bool IsShowUpgradeBtn => !string.IsNullOrEmpty(SkuId);
}

public struct FlowerGrowthUpgradeConfItem
{
    /// <summary>
    /// Comes from the server and is not derived from needPoints and currentPoints.
    /// </summary>
    [JsonProperty("completed_flag")] public bool IsCompletedFlag;
    [JsonProperty("image")] public string Image;
    [JsonProperty("need_points")] public int needPoints;
    [JsonProperty("current_points")] public int currentPoints;
    /// <summary>
    /// Stays 0 until somebody sets it. On a struct that changes only the copy at hand, which then
    /// has to be passed on or stored back.
    /// </summary>
    public int DataIndex;

    [JsonIgnore] public readonly string NeedPoints => RoomFlowerGrowthModel.Number(needPoints);
    [JsonIgnore] public readonly string CurrentPoints => RoomFlowerGrowthModel.Number(currentPoints);
}

/// <summary>What came of collecting a cube's energy.</summary>
public class PostRoomReceiveEnergyMsg
{
    /// <summary>
    /// Has no JsonProperty, so its own name serves as the JSON key, and renaming it would lose the
    /// value.
    /// </summary>
    public InterActionResultMsg space_opt_res;
    /// <summary>
    /// Can be null when no seeds came; RoomGetFlowerSeedPanel takes a missing list as an empty one.
    /// </summary>
    [JsonProperty("add_seed_list")] public List<SeedItem> AddSeedItemList;
}
