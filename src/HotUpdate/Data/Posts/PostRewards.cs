/*
 * Maps JSON about points, follow relations, badges, batteries and kivergy to plain classes. The
 * roots are independent of each other, so the caller picks the one that fits its JSON; RewardInfo,
 * for instance, leads to PointsInfo, and KivergyModel to KivergyInfoModel with its reward details.
 * Wrapped objects are null when the JSON lacks them, so check each level before going deeper.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

// What posting brings.
namespace App.Data.Models;

public class RewardInfo
{
    [JsonProperty("points_info")] public PointsInfo PointsInfo;
}

public class PointsInfo
{
    [JsonProperty("obtain_points")] public int ObtainPoints;
    [JsonProperty("obtain_vip_points")] public int ObtainVipPoints;
    [JsonProperty("is_first_biz_reward")] public int IsFirstBizReward;
}

public class Relation
{
    [JsonProperty("follow_status")] public int FollowStatus;
    [JsonProperty("followed_status")] public int FollowedStatus;
}

public class BadgeInfo
{
    [JsonProperty("landmark_badge_url")] public string LandmarkBadgeUrl;
}

public class AssetInfoModel
{
    [JsonProperty("assetInfo")] public ActivityModel AssetInfo;
}

public class PostBatteryInfoModel
{
    /// <summary>
    /// The inner class shares the keys kivergy_type and kiv_to_battery with PostAdhesiveModel but
    /// not its types, so a changed key may concern both.
    /// </summary>
    [JsonProperty("adhesive_info")] public PostBatteryModel PostBatteryInfo;
}

public class PostBatteryModel
{
    [JsonProperty("kivergy_type")] public int kivergyType;
    [JsonProperty("kiv_to_battery")] public PostBatteryId KivToBattery;
}

public class PostBatteryId
{
    [JsonProperty("battery_id")] public string BatteryId;
}

public class KivergyModel
{
    [JsonProperty("kivergy_status")] public int KivergyStatus;
    [JsonProperty("kivergy_info")] public KivergyInfoModel KivergyInfo;
}

public class KivergyInfoModel
{
    [JsonProperty("record_id")] public string RecordId;
    [JsonProperty("available_kivergy")] public int AvailableKivergy;
    [JsonProperty("obtain_total_num")] public int ObtainTotalNum;
    [JsonProperty("luckday_rate_num")] public int LuckdayRateNum;
    /// <summary>
    /// Null, not empty, when the key is missing.
    /// </summary>
    [JsonProperty("obtain_reward_detail")] public List<KivergyRewardDetailModel> ObtainRewardDetail;
}

public class KivergyRewardDetailModel
{
    [JsonProperty("reward_type")] public int RewardType;
    [JsonProperty("reward_num")] public int RewardNum;
}
