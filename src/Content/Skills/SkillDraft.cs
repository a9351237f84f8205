using System.Collections.Generic;
using AssetCfg;

namespace Content.Skills;

/// <summary>A node as its description tells it.</summary>
/// <param name="Times">Below 1 for ever.</param>
public sealed record NodeDraft(string Id, string Clip, int Times, string Next);

/// <summary>An animation that features play by its id.</summary>
public sealed record SkillDraft(string Id, SkillKind Kind, IReadOnlyList<NodeDraft> Nodes, int Line);

/// <summary>What part of the avatar an animation takes, and what it leaves to others.</summary>
public sealed record SkillKind(AvatarPart Parts, int Type, bool Loops)
{
    const AvatarPart Legs = AvatarPart.RightFoot | AvatarPart.LeftFoot | AvatarPart.DownBody;
    const AvatarPart Body = (AvatarPart)127, Whole = (AvatarPart)255;

    /// <summary>How a show-off shares the avatar: this one moves these parts, and claims those.</summary>
    public AvatarPart ShowOffParts = Parts & Body, Claims = Parts;

    public bool HasFace => Parts == 0 || Parts == Legs || Parts.HasFlag(AvatarPart.Face);

    public static readonly Dictionary<string, SkillKind> All = new()
    {
        ["pose"] = new(Legs, 5, true) { ShowOffParts = Body },
        ["state"] = new(Legs, 4, true) { ShowOffParts = Body },
        ["talk"] = new(0, 4, true) { ShowOffParts = Body, Claims = Whole },
        ["whole"] = new(0, 3, false) { ShowOffParts = Body, Claims = Whole },
        ["emotion"] = new(Whole & ~Legs, 3, false),
        ["hand"] = new(AvatarPart.RightHand, 3, false),
    };
}
