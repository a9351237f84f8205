using System;
using System.Collections.Generic;

public enum AvatarStatusAnimDirectionType { Any = 1, PickOne, Current }

/// <summary>Where an avatar looks meanwhile: degrees between two bounds.</summary>
public class AvatarStatusAnimDirection
{
    public AvatarStatusAnimDirectionType type;
    public float minValue, maxValue;

    public static AvatarStatusAnimDirection Of(AvatarStatusAnimDirectionType type, IReadOnlyList<float> values) => values.Count switch
    {
        0 => new() { type = type },
        1 => new() { type = type, minValue = values[0], maxValue = values[0] },
        _ => new() { type = type, minValue = MathF.Min(values[0], values[1]), maxValue = MathF.Max(values[0], values[1]) },
    };
}

/// <summary>One thing that an avatar with a status may do.</summary>
public struct AvatarStatusAnimClipData
{
    public string AssetId, GraphId, NodeId, PokeId;

    /// <summary>It takes the avatar along.</summary>
    public bool IsMovable;
    public bool SupportSayHi;
    public int Weight, MinLoopCount;
    public float Speed, PokeSpeed, BlendTime;
    public AvatarStatusAnimDirection Direction, PokeDirection;
}
