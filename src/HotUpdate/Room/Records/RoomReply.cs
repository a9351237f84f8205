/*
 * Holds the server's answer about a room as records that Json.NET fills by field name or by the
 * key in JsonProperty, so a renamed field without a key no longer gets its value.
 * RoomInfoReceiveMsg is the root and the other records hang below it; lists and nested classes
 * start null and stay so when the reply leaves them out. After reading,
 * AddDefaultDataAndUpgradeMsg can complete the room itself, but it relies on the room type in the
 * shared RoomDataModule, which must be set by then. RoomTypes separates public places from other
 * rooms.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

// A room and everything around it, as the server answers.
namespace App
{
    /// <summary>
    /// The numbers are spelled out and have gaps, so a new type needs its own explicit value.
    /// OwnedSpaceInfo.SpaceType carries the same numbers as a plain int, such as 105 for
    /// CoupleRoom.
    /// </summary>
    public enum RoomType { None = 0, Personale = 101, Event = 102, POI = 103, CoupleRoom = 105 }

    /// <summary>
    /// None, Personale and CoupleRoom are not public, and neither is a number cast to RoomType that
    /// has no name here.
    /// </summary>
    public static class RoomTypes
    {
        /// <summary>A place of the town, with or without a party. Nobody lives there.</summary>
        public static bool IsPublic(this RoomType type) => type is RoomType.Event or RoomType.POI;
    }
}

namespace App.Data.Models
{
    public class RoomInfoReceiveMsg
    {
        /// <summary>
        /// Filled from the key space_info, or from event_space_info through the private setter
        /// EventSpaceInfo, so readers need only this one field for both kinds of reply.
        /// </summary>
        public RoomInfoNew space_info;
        public SpaceLevelInfo space_level_info;
        public SpaceBuffInfo space_buff_info;
        public List<room_user_info> user_list;
        /// <summary>
        /// A struct, so it can't be null: a reply without it gives space_status 0 and
        /// hasLocationInfo false.
        /// </summary>
        public RoomMeta space_meta;
        public RoomExtraData extra;
        public int old_to_new;
        public List<string> put_failed_item_ids;
        public string put_failed_item_name_key;
        public int note_permission;
        public Dictionary<string, int> note_permission_map;

        /// <summary>Milliseconds.</summary>
        public long current_server_time;
        public int growth_points, room_count, has_new_room, has_upgrade_level;
        public FlowerInfo flower_info;
        public FlowerInteractionInfo interaction_info;
        public int has_seed;
        public OwnedSpaceInfo owned_space_info;

        /// <summary>Garden and growth: a later message counts only with a newer one.</summary>
        public long get_space_timestamp;

        /// <summary>2 for the newer rules.</summary>
        public int is_new_flower_version;
        public bool like_red_point;
        [JsonProperty("interaction_guide")] public InteractionGuideData InteractionGuideData;
        [JsonProperty("reward_info")] public SpaceRewardInfo RewardInfo;
        /// <summary>
        /// By itself Json.NET throws when null or an object arrives for a bool, and that one flag
        /// would fail the reading of the whole reply. The converter turns such values into false.
        /// </summary>
        [JsonProperty("limited_shop_reward"), JsonConverter(typeof(LooseFlag))] public bool LimitedShopReward;

        // Event rooms name two of them otherwise.
        [JsonProperty("event_space_info")] RoomInfoNew EventSpaceInfo { set => space_info = value; }
        /// <summary>
        /// The key must keep this spelling to match the reply. Neither alias has a getter, so both
        /// are read but not written out again, and if a reply had both keys for one field, the
        /// later would win.
        /// </summary>
        [JsonProperty("on_stage_uesr_list")] List<room_user_info> OnStageUsers { set => user_list = value; }

        /// <summary>What an old or an empty room lacks.</summary>
        public void AddDefaultDataAndUpgradeMsg()
        {
            // Asks the shared module, not this message. With no room type known there, the reply
            // is left untouched and space_info may still be null afterwards.
            if (DataManager.Instance.RoomDataModule.RoomType == RoomType.None)
                return;
            space_info ??= new();
            // Runs before the upgrade, which therefore works on a record that already has its
            // defaults.
            space_info.AddDefaultData();
            space_info.UpgradeUserSpace();
        }

        /// <summary>A number that isn't 0 is true; what is neither number nor truth is false.</summary>
        sealed class LooseFlag : JsonConverter<bool>
        {
            /// <summary>
            /// Loading the whole token moves the reader past the value even when it is an object or
            /// a list, so reading goes on at the next key. Integers are compared as text and can't
            /// overflow. The values true and 2 give true; 0, null and the text "1" give false.
            /// </summary>
            public override bool ReadJson(JsonReader reader, Type type, bool existing, bool hasExisting, JsonSerializer serializer) => JToken.Load(reader) switch
            {
                { Type: JTokenType.Boolean } token => (bool)token,
                { Type: JTokenType.Integer } token => token.ToString() != "0",
                _ => false,
            };

            /// <summary>
            /// Goes out as true or false, so a number that came in isn't restored.
            /// </summary>
            public override void WriteJson(JsonWriter writer, bool value, JsonSerializer serializer) => writer.WriteValue(value);
        }
    }

    public struct RoomMeta
    {
        public string subject;
        public long subject_update_at;
        public int space_status;
        public float lon, lat;

        /// <summary>
        /// Just status 1 counts as having a location; 2 would read as false. Setting false stores
        /// 0, so another status that stood there is lost.
        /// </summary>
        public bool hasLocationInfo { readonly get => space_status == 1; set => space_status = value ? 1 : 0; }
    }

    /// <summary>Guides and tips that have been seen.</summary>
    public class RoomExtraData
    {
        /// <summary>
        /// A flag the reply leaves out is false, so its guide or tip counts as not seen. A new flag
        /// must also be added to Copy by hand, or it stays behind.
        /// </summary>
        public bool IsOldUser, NoNeedOperateGuide, NoNeedSpaceExtendTips, NoNeedSpaceUnlockTips, NoNeedNoteTips, NoNeed492Tips, NoNeedFlowerTips;
        public bool NoNeedCoupleSpaceGuide, NoNeedFlowerUpgradeTips510, NoNeedFlowerTips510, NoNeedInteraction510, NoNeedFlowerGuide510Drop;
        public bool NoNeedBuffTips510;

        /// <summary>All but <see cref="NoNeedFlowerGuide510Drop"/>.</summary>
        public void Copy(RoomExtraData other)
        {
            (IsOldUser, NoNeedOperateGuide) = (other.IsOldUser, other.NoNeedOperateGuide);
            (NoNeedSpaceExtendTips, NoNeedSpaceUnlockTips) = (other.NoNeedSpaceExtendTips, other.NoNeedSpaceUnlockTips);
            (NoNeedNoteTips, NoNeed492Tips, NoNeedFlowerTips) = (other.NoNeedNoteTips, other.NoNeed492Tips, other.NoNeedFlowerTips);
            (NoNeedCoupleSpaceGuide, NoNeedFlowerUpgradeTips510) = (other.NoNeedCoupleSpaceGuide, other.NoNeedFlowerUpgradeTips510);
            (NoNeedFlowerTips510, NoNeedInteraction510) = (other.NoNeedFlowerTips510, other.NoNeedInteraction510);
            // A false in the other record also clears a true here, since nothing is merged. The
            // other record must not be null.
            NoNeedBuffTips510 = other.NoNeedBuffTips510;
        }
    }

    public class OnLineState
    {
        /// <summary>0 is offline.</summary>
        public int status;
        public long timestamp;
    }

    public class room_user_info
    {
        public string userid, nickname;

        /// <summary>What the viewer calls them.</summary>
        public string notename;
        public string profile;
        [JsonProperty("gender")] public int Gender;
        public int user_status, is_follow, join_scene;

        /// <summary>By the viewer.</summary>
        public int block_status;

        /// <summary>The viewer, by them.</summary>
        [JsonProperty("blocked_status")] public int blockedStatus;
        public int follow_status, followed_status, is_bot, vip_type, is_bff;
        public string brief_describe;
        public int follow_num, followed_num;
        /// <summary>
        /// Null when the reply tells nothing about it, so check that before reading status.
        /// </summary>
        public OnLineState online_status;

        /// <summary>9 is an official account.</summary>
        public int user_type;
        public List<EffectStack> effect_stack;
    }

    public class SpaceLevelInfo
    {
        [JsonProperty("space_level")] public int SpaceLevel;
        [JsonProperty("space_level_icon")] public string SpaceLevelIcon;
        [JsonProperty("current_energy_points")] public long CurrentEnergyPoints;

        /// <summary>1 when it has just risen.</summary>
        [JsonProperty("has_upgrade_level")] public int HasRoomNewLv;
    }

    public class SpaceBuffInfo
    {
        /// <summary>Seconds left.</summary>
        [JsonProperty("buff_expire_time")] public int BuffExpireTime;
        /// <summary>
        /// Each of the two lists can be null on its own, even while the other is filled.
        /// </summary>
        [JsonProperty("prop_list")] public List<BuffItemInfo> PropList;
        [JsonProperty("extra_list")] public List<BuffItemInfo> ExtraList;
    }

    public class BuffItemInfo
    {
        [JsonProperty("icon")] public string Icon;
        [JsonProperty("name")] public string Name;
        [JsonProperty("prop_num")] public int PropNum;
        /// <summary>
        /// Arrives as text, so it has to be parsed before any arithmetic.
        /// </summary>
        [JsonProperty("coefficient")] public string Coefficient;
        [JsonProperty("text")] public string Text;
        [JsonProperty("title")] public string Title;
        [JsonProperty("filter")] public int Filter;
    }

    public class InteractionGuideData
    {
        [JsonProperty("got_assets")] public List<InteractionAssetGifting> GotAssetsGifting;
    }

    public class InteractionAssetGifting
    {
        [JsonProperty("icon")] public string Icon;
        [JsonProperty("name")] public string Name;
        [JsonProperty("num")] public int Num;
    }

    public class OwnedSpaceInfo
    {
        [JsonProperty("current_space_id")] public string SpaceId;

        /// <summary>A <see cref="RoomType"/>.</summary>
        [JsonProperty("current_space_type")] public int SpaceType;
        [JsonProperty("has_couple_space")] public int HasCoupleSpace;
        [JsonProperty("space_changed_code")] public int SpaceChangedCode;
        [JsonProperty("couple_level")] public int CoupleLevel;

        /// <summary>Of a place.</summary>
        [JsonProperty("space_name")] public string SpaceName;
    }

    /// <summary>What the room's rank gives.</summary>
    public class SpaceRewardInfo
    {
        [JsonProperty("rank")] public int Rank;
        /// <summary>
        /// Null means that no end time came, which is not the same as 0. Comparing null with a time
        /// by &lt; or &gt; is false both ways, so test for a value first.
        /// </summary>
        [JsonProperty("space_badge_end_time")] public long? SpaceBadgeEndTime;
        [JsonProperty("secret_shop_end_time")] public long? SecretShopEndTime;
    }
}
