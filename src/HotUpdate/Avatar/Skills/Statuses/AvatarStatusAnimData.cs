using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>Clips that go together; one is drawn after the other.</summary>
public class AvatarStatusAnimGroupData
{
    public AvatarStatusAnimClipData[] Anims = [];

    public AvatarStatusAnimClipData? GetStateAnimAtIndex(int index) => Anims.Length == 0 ? null : Anims[index % Anims.Length];

    /// <summary>The first one for a node that isn't there.</summary>
    public AvatarStatusAnimClipData? GetStateAnimOrDefault(string nodeId) =>
        Anims.Length == 0 ? null : Anims[Math.Max(Array.FindIndex(Anims, a => a.NodeId == nodeId), 0)];

    public AvatarStatusAnimClipData? RandomStateAnim() => Pick(Anims);
    public AvatarStatusAnimClipData? RandomStayStateAnim() => Pick(Anims.Where(a => !a.IsMovable));
    public AvatarStatusAnimClipData? RandomMoveStateAnim() => Pick(Anims.Where(a => a.IsMovable));

    /// <summary>Standing if it can.</summary>
    public AvatarStatusAnimClipData RandomPreviewStateAnim() =>
        (Anims.Any(a => !a.IsMovable) ? RandomStayStateAnim() : RandomMoveStateAnim()) ?? throw new InvalidOperationException("Invalid StateGroup for random preview state anim");

    /// <summary>By weight; null when none has any.</summary>
    internal static AvatarStatusAnimClipData? Pick(IEnumerable<AvatarStatusAnimClipData> clips)
    {
        var all = clips.ToArray();
        int left = Random.Shared.Next(Math.Max(all.Sum(c => c.Weight), 1)) + 1;
        foreach (var clip in all)
            if ((left -= clip.Weight) <= 0)
                return clip;
        return null;
    }
}

/// <summary>Where somebody stands before the phone's camera.</summary>
public struct ArParameter
{
    public float Radius, CenterX, CenterY, CenterZ;
}

/// <summary>What avatars with a status do.</summary>
public class AvatarStatusAnimData : DataCloneable
{
    public string AssetId;
    public int DressUpFlag;
    public AvatarStatusAnimGroupData[] Groups = [];
    public ArParameter ArParam;
    public float ARScale = 1;

    /// <summary>Any one without an index.</summary>
    public AvatarStatusAnimGroupData GetOrRandomStateGroup(int? index = null) =>
        Groups.Length == 0 ? null : Groups[index is { } i ? i % Groups.Length : Random.Shared.Next(Groups.Length)];

    public AvatarStatusAnimClipData? RandomStateAnim() => AvatarStatusAnimGroupData.Pick(Groups.SelectMany(g => g.Anims));
}
