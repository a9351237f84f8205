using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace App.Data.Models;

/// <summary>What a user shows together with an animation.</summary>
public interface IAnimItemInfoContents
{
    void ParseFrom(Dictionary<string, string> contents);
    IAnimItemInfoContents Clone();
    bool AreAllEquals(IAnimItemInfoContents other);
}

/// <summary>One animation. Equal by its asset alone.</summary>
public class AnimItemInfo(string assetId, int index, IAnimItemInfoContents contents) : IEquatable<AnimItemInfo>
{
    public string AssetId { get; } = assetId;
    public int Index { get; } = index;
    public IAnimItemInfoContents Contents { get; } = contents;

    public static AnimItemInfo CreateWith(string assetId, int index, Dictionary<string, string> contents)
    {
        IAnimItemInfoContents made = contents?.GetValueOrDefault("type") switch
        {
            "1" => new TextContainerInfo(),
            "2" => new PhotoContainerInfo(),
            "3" => new MusicContainerInfo(assetId),
            _ => null,
        };
        made?.ParseFrom(contents);
        return new(assetId, index, made);
    }

    public bool Equals(AnimItemInfo other) => other is not null && other.AssetId == AssetId;
    public override bool Equals(object other) => Equals(other as AnimItemInfo);
    public override int GetHashCode() => AssetId?.GetHashCode() ?? 0;

    public bool AllEquals(AnimItemInfo other)
    {
        if (ReferenceEquals(this, other))
            return true;
        if (other == null || other.Index != Index || AnimInfoGroup.CompareAnimItemInfo(this, other) != 0)
            return false;
        return ReferenceEquals(Contents, other.Contents) || Contents != null && other.Contents != null && Contents.AreAllEquals(other.Contents);
    }
}

/// <summary>The animations of a status, the default one first.</summary>
public class AnimInfoGroup
{
    readonly List<AnimItemInfo> _animItemInfos;

    public AnimInfoGroup(List<AnimItemInfo> infos) => _animItemInfos = Sorted(infos.Where(i => i != null));

    public AnimInfoGroup(AnimItemInfo info) => _animItemInfos = [info];

    public AnimInfoGroup(string assetId) : this(new AnimItemInfo(assetId, 0, null)) { }

    public AnimInfoGroup(List<PostAnimItemModel> infos) =>
        _animItemInfos = Sorted(infos.Where(i => i != null).Select(i => AnimItemInfo.CreateWith(i.AssetId, i.Index, i.Contents)));

    public AnimInfoGroup(AnimInfoGroup other) => _animItemInfos = [.. other._animItemInfos.Select(i => new AnimItemInfo(i.AssetId, i.Index, i.Contents?.Clone()))];

    static List<AnimItemInfo> Sorted(IEnumerable<AnimItemInfo> infos) => [.. infos.Order(Comparer<AnimItemInfo>.Create(CompareAnimItemInfo))];

    public List<AnimItemInfo> GetAllAnimInfos() => _animItemInfos;

    public AnimItemInfo GetDefaultAnimInfo() => _animItemInfos[0];

    public AnimItemInfo GetAnimInfoByAssetId(string assetId) => _animItemInfos.Find(i => i.AssetId == assetId);

    public bool IsEqualTo(AnimInfoGroup other) => other != null && _animItemInfos.SequenceEqual(other._animItemInfos);

    public bool AllEquals(AnimInfoGroup other) =>
        other != null && other._animItemInfos.Count == _animItemInfos.Count && _animItemInfos.Zip(other._animItemInfos).All(p => p.First.AllEquals(p.Second));

    public static int CompareAnimItemInfo(AnimItemInfo a, AnimItemInfo b) => string.Compare(a.AssetId, b.AssetId, CultureInfo.InvariantCulture, CompareOptions.None);
}
