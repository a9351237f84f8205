using System.Collections.Generic;
using AssetCfg;

namespace Content.Skills;

/// <summary>A node as its description tells it.</summary>
/// <param name="Times">Below 1 for ever.</param>
public sealed record NodeDraft(string Id, string Clip, int Times, string Next)
{
    /// <summary>What features call it.</summary>
    public string Name { get; init; } = Clip;
}

/// <summary>An animation that features play by its id.</summary>
public sealed record SkillDraft(string Id, SkillKind Kind, IReadOnlyList<NodeDraft> Nodes, int Line)
{
    /// <summary>The number by which tables know it; 0 for any.</summary>
    public long Number;

    /// <summary>Null when nobody picks it from a menu.</summary>
    public CardDraft Card;
}

/// <summary>How a menu offers an animation.</summary>
/// <param name="Menu">The menu's name and, after a blank, that of a category in it.</param>
/// <param name="Mood">When simulated friends use it; "none" for never.</param>
/// <param name="Moment">Seconds into the first clip, for the picture.</param>
/// <param name="Look">Who shows it.</param>
public sealed record CardDraft(string Menu, string Mood, float Moment, string Look);

/// <summary>What part of the avatar an animation takes, and what it leaves to others.</summary>
/// <param name="Act">How a chat calls what it does.</param>
public sealed record SkillKind(AvatarPart Parts, int Type, bool Loops, string Act = "emotion")
{
    const AvatarPart Legs = AvatarPart.RightFoot | AvatarPart.LeftFoot | AvatarPart.DownBody;
    const AvatarPart Body = (AvatarPart)127, Whole = (AvatarPart)255;

    /// <summary>How a show-off shares the avatar: this one moves these parts, and claims those.</summary>
    public AvatarPart ShowOffParts = Parts & Body, Claims = Parts;

    public bool HasFace => Loops || Parts == 0 || Parts.HasFlag(AvatarPart.Face);

    public static readonly Dictionary<string, SkillKind> All = new()
    {
        ["pose"] = new(Legs, 5, true, "pose") { ShowOffParts = Body },
        ["seat"] = new(Legs, 1, true, "pose") { ShowOffParts = Body },
        ["state"] = new(Legs, 4, true, "state") { ShowOffParts = Body },
        ["held"] = new(AvatarPart.RightHand, 4, true, "state"),
        ["shown"] = new(Legs | AvatarPart.RightHand | AvatarPart.LeftHand, 4, true, "state") { ShowOffParts = Body },
        ["talk"] = new(0, 4, true) { ShowOffParts = Body, Claims = Whole },
        ["whole"] = new(0, 3, false) { ShowOffParts = Body, Claims = Whole },
        ["emotion"] = new(Whole & ~Legs, 3, false),
        ["hand"] = new(AvatarPart.RightHand, 3, false),
    };
}
