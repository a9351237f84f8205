/*
 * Lets a user's status stand as an item on the square, and holds the couple and greeting data that
 * come with it. Json.NET fills the attributed members, and those marked JsonIgnore are worked out
 * from them when asked. The outfits of the user and of the partner are unpacked from their strings
 * at first read and then kept. Flags decide what counts: HasState for the user's own action,
 * HaveCouple for the partner.
 */
using System.Collections.Generic;
using App.Data.Models;
using Newtonsoft.Json;

public partial class SquareStatePostInfo : ISquareItemBase
{
    /// <summary>
    /// Once this is filled, a change to _DressDataStr alone has no effect. Assign null to DressData
    /// to have the string read again.
    /// </summary>
    Equipments dressData;

    [JsonProperty("nickname")] public string Nickname { get; set; }
    [JsonProperty("dress_data")] public string _DressDataStr { get; set; }
    [JsonProperty("effect_stack")] public EffectStack[] EffectStacks { get; set; }
    /// <summary>
    /// The fallback of CurrentActionAssetInfo, which is therefore null when this is missing and
    /// there is no status action.
    /// </summary>
    [JsonProperty("random_action")] public SquareRandomAnimInfo _randomAction { get; set; }
    [JsonProperty("voice_emotion_color")] public string VoiceEmotionColor { get; set; }
    [JsonProperty("voice_emotion_color_sec")] public string VoiceEmotionColorSec { get; set; }
    [JsonProperty("final_text")] public string ContentText { get; set; }
    [JsonProperty("voice_icon")] public string ContentImageUrl { get; set; }
    /// <summary>
    /// Counts only while HasState is true. CurrentActionAssetInfo then wraps it in a new object at
    /// each read, with IsCouple false and no node named, so the default node applies.
    /// </summary>
    [JsonProperty("resident_id")] public string ActionAssetId { get; set; }
    [JsonProperty("have_state")] public bool HasState { get; set; }
    [JsonProperty("gender")] public int Gender { get; set; }
    [JsonProperty("have_couple")] public bool HaveCouple { get; set; }
    /// <summary>
    /// May be filled while HaveCouple is false; Partner stays null then, so go through Partner
    /// rather than this.
    /// </summary>
    [JsonProperty("couple_info")] public CoupleInfo CoupleInfo { get; set; }
    [JsonProperty("greet_info")] public List<GreetInfo> GreetInfos { get; set; }

    /// <summary>Null when it can't be read.</summary>
    [JsonIgnore]
    public Equipments DressData
    {
        get => dressData ??= PackedOutfit.Read(_DressDataStr);
        set => dressData = value;
    }

    /// <summary>What they do: their status, or else what the server picked.</summary>
    [JsonIgnore] public SquareRandomAnimInfo CurrentActionAssetInfo =>
        HasState && !string.IsNullOrEmpty(ActionAssetId) ? new(ActionAssetId, false) : _randomAction;

    /// <summary>Null without a partner.</summary>
    [JsonIgnore] public CoupleUserMsg Partner => HaveCouple ? CoupleInfo?.CoupleUser : null;
    /// <summary>
    /// Empty both without a partner and when the partner's id is null, so callers can compare it
    /// without a null check.
    /// </summary>
    [JsonIgnore] public string PartnerId => Partner?.Userid ?? "";

    [JsonIgnore] public SquareItemType ItemType => SquareItemType.SquareStatePost;
    /// <summary>
    /// The id is the user's, so two statuses of one user would share it.
    /// </summary>
    [JsonIgnore] public string UniqueId => UserId;
    [JsonIgnore] public int SlotsIndex => 0;
    /// <summary>
    /// Fixed at 3 by 3 cells whatever the action is, unlike posts, which measure their animation
    /// through SquareFootprint.
    /// </summary>
    [JsonIgnore] public Cells Size => new(3, 0, 3);
}

public class CoupleInfo
{
    [JsonProperty("couple")] public CoupleMsg Couple;
    [JsonProperty("couple_user")] public CoupleUserMsg CoupleUser;
}

public class CoupleMsg
{
    [JsonProperty("couple_level")] public int CoupleLevel;
    [JsonProperty("partner_uid")] public string PartnerUid;
    [JsonProperty("couple_intimacy_score")] public long CoupleScore;
    [JsonProperty("couple_days")] public int CoupleDays;
    [JsonProperty("couple_rank")] public int CoupleRank;
}

/// <summary>The partner beside a status.</summary>
public class CoupleUserMsg
{
    [JsonProperty("userid")] public string Userid;
    [JsonProperty("nickname")] public string Nickname;
    [JsonProperty("profile")] public string Profile;
    [JsonProperty("online_status")] public OnlineStatus OnlineStatus;
    [JsonProperty("is_vip")] public bool IsVip;
    /// <summary>
    /// Nullable, so that a missing type can be told from 0 here; UserType turns both into 0.
    /// </summary>
    [JsonProperty("user_type")] public int? userType;
    [JsonProperty("show_off_id")] public string ShowOffID;
    [JsonProperty("effect_stack")] public List<user_info.EffectStackItem> EffectStack;
    [JsonProperty("gender")] public int Gender;
    [JsonProperty("dress_data")] public string DressData;
    [JsonProperty("voice_emotion_color")] public string VoiceEmotionColor;
    [JsonProperty("voice_emotion_color_sec")] public string VoiceEmotionColorSec;
    [JsonProperty("voice_emotion_color_third")] public string VoiceEmotionColorThird;
    [JsonProperty("final_text")] public string FinalText;
    [JsonProperty("voice_icon")] public string VoiceIcon;
    [JsonProperty("resident_id")] public string ResidentID;
    [JsonProperty("have_state")] public bool HasState;

    /// <summary>
    /// Kept from the first read of Equipments that gives a result. There is no setter, so a later
    /// change to DressData doesn't show.
    /// </summary>
    Equipments equipments;

    [JsonIgnore] public int UserType => userType ?? 0;
    [JsonIgnore] public Equipments Equipments => equipments ??= CompressUtility.GetEquipments(DressData);
}

public class GreetInfo
{
    [JsonProperty("type")] public string Type;
    [JsonProperty("content_key")] public string ContentKey;
    [JsonProperty("summary_key")] public string SummaryKey;
    [JsonProperty("icon")] public string Icon;
    [JsonProperty("anim_url")] public string AnimURL;
    [JsonProperty("conv_icon")] public string ConvIcon;
    [JsonProperty("greet_type")] public string GreetType;
}
