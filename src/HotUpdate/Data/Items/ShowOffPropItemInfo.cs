/*
 * Turns a show-off card's items into the animations to play. GetTotalAnimIds builds an AnimIdsInfo
 * for each item with a content id, takes the step from menuType, and keeps the list for
 * GetAnimIdInfo and later calls. So itemList and menuType have to be set before the first of these
 * calls.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace App.Data.Models;

public enum ShowOffMenuType { None = 0, RecentlyUsed = 23, Emotion = 24, Animation = 25 }

/// <summary>The steps of a show-off, in their order.</summary>
public enum SequenceSkillType { None = -1, Enter, Voice, Preceding, Resident, Prop, Exit }

/// <summary>One animation of a show-off. Two are equal when they play the same in the same step.</summary>
public class AnimIdsInfo(string assetId, string nodeId, SequenceSkillType skillType, object param = null) : IEquatable<AnimIdsInfo>
{
    [Newtonsoft.Json.JsonProperty("asset_id")] public string AssetId = assetId;
    [Newtonsoft.Json.JsonProperty("node_id")] public string NodeId = nodeId;
    [Newtonsoft.Json.JsonIgnore] public SequenceSkillType SkillType = skillType;
    [Newtonsoft.Json.JsonIgnore] public object Param = param;

    /// <summary>
    /// Tests with "is null", since == on this type would call this operator again.
    /// </summary>
    public static bool operator ==(AnimIdsInfo a, AnimIdsInfo b) => a is null ? b is null : a.Equals(b);
    public static bool operator !=(AnimIdsInfo a, AnimIdsInfo b) => !(a == b);

    /// <summary>
    /// Param takes no part, so two entries that differ just in it are equal.
    /// </summary>
    public bool Equals(AnimIdsInfo other) =>
        other is not null && AssetId == other.AssetId && NodeId == other.NodeId && SkillType == other.SkillType;

    public override bool Equals(object other) => Equals(other as AnimIdsInfo);
    /// <summary>
    /// The asset id alone keeps the rule that equal objects share a hash; Equals tells the rest
    /// apart.
    /// </summary>
    public override int GetHashCode() => AssetId?.GetHashCode() ?? 0;
}

/// <summary>A card of the show-off menus.</summary>
public class ShowOffPropItemInfo : BaseUIItemInfo<BaseItemInfo>
{
    readonly List<AnimIdsInfo> _totalAnimIds = [];

    public ShowOffMenuType menuType;

    public List<AnimIdsInfo> GetTotalAnimIds()
    {
        // An empty list isn't taken as a finished one and is built again at the next call.
        if (_totalAnimIds.Count > 0)
            return _totalAnimIds;
        var skill = menuType switch
        {
            ShowOffMenuType.Emotion => SequenceSkillType.Preceding,
            ShowOffMenuType.RecentlyUsed or ShowOffMenuType.Animation => SequenceSkillType.Resident,
            _ => SequenceSkillType.None,
        };
        _totalAnimIds.AddRange(itemList.Where(i => i.GetContentFirstId() != null).Select(i => new AnimIdsInfo(i.GetContentFirstId(), i.nodeId, skill)));
        return _totalAnimIds;
    }

    public AnimIdsInfo GetAnimIdInfo(int index)
    {
        var ids = GetTotalAnimIds();
        // index counts the kept animations, which can be fewer than the items; past the end gives
        // null.
        return index < ids.Count ? ids[index] : null;
    }

    public override bool GetIsSupport(UIType uiType = UIType.None)
    {
        if (cardType is not (UICardOrItemType.Bag or UICardOrItemType.Free or UICardOrItemType.Animation) || displayType > 0)
            return false;
        string id = GetFirstAssetId();
        return string.IsNullOrEmpty(id) || LocalAssets.CheckAssetIsValid(id, LoadAssetDefine.BusinessType.ShowOff);
    }
}
