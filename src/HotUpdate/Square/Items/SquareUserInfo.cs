/*
 * Carries what the square knows of a person and lets them stand as an item there. SquarePerson
 * holds the fields, the outfit and the size, and its subclasses add only their ItemType. JSON
 * fills the fields, and the outfit is unpacked when first asked for.
 */
using System.Collections.Generic;
using App.Data.Models;
using Newtonsoft.Json;

/// <summary>Somebody of the square, whatever they do there.</summary>
public abstract class SquarePerson : ISquareItemBase
{
    [JsonProperty("userid")] public string UserId;
    [JsonProperty("nick_name")] public string NickName;
    [JsonProperty("privacy_area_status")] public int PrivacyAreaStatus;
    [JsonProperty("dress_data")] public string _DressDataStr;
    [JsonProperty("tag_names")] public List<string> TagNames;
    [JsonProperty("user_type")] public int UserType;
    [JsonProperty("lon")] public double Lon;
    [JsonProperty("lat")] public double Lat;
    [JsonProperty("online_status")] public OnlineStatus OnlineStatus;
    [JsonProperty("index")] public int Index;
    [JsonProperty("follow_status")] public int FollowStatus;
    [JsonProperty("is_bff")] public int IsBff;
    [JsonProperty("is_vip")] public bool IsVip;
    [JsonProperty("profile")] public string Profile;
    [JsonProperty("effect_stack")] public EffectStack[] EffectStacks;

    /// <summary>
    /// Only a result that isn't null is kept, so an unreadable string is tried again at each
    /// access.
    /// </summary>
    Equipments dressData;

    /// <summary>Null when it can't be read.</summary>
    [JsonIgnore]
    public Equipments DressData
    {
        get => dressData ??= PackedOutfit.Read(_DressDataStr);
        set => dressData = value;
    }

    [JsonIgnore] public abstract SquareItemType ItemType { get; }
    /// <summary>
    /// Doesn't depend on the subclass: one person shown as two kinds of item has the same id in
    /// both.
    /// </summary>
    [JsonIgnore] public string UniqueId => UserId;
    [JsonIgnore] public int SlotsIndex => Index;
    /// <summary>
    /// Measured from the default animation, not from what the person does, and looked up at each
    /// read.
    /// </summary>
    [JsonIgnore] public Cells Size => SquareFootprint.OfUser;
}

/// <summary>Somebody without a post.</summary>
public class SquareUserInfo : SquarePerson
{
    [JsonIgnore] public override SquareItemType ItemType => SquareItemType.SquareUser;
}

public class IntimateUserFocusInfo : SquarePerson
{
    [JsonIgnore] public override SquareItemType ItemType => SquareItemType.IntimateUserFocus;
}
