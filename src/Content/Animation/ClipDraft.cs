using System.Collections.Generic;

namespace Content.Animation;

/// <summary>A whole pose at a moment, and how the way to the next one goes.</summary>
public sealed record KeyPose(float Time, float[] Values, bool Even = false);

/// <summary>A clip as its description tells it.</summary>
public sealed record ClipDraft(string Name, float Length, bool Loop, IReadOnlyList<KeyPose> Keys)
{
    /// <summary>Which parts of the body it is for: "all", "upper", "hand" or "pose".</summary>
    public string Parts = "all";

    /// <summary>Ground that passes under the feet in a second, for those who move the figure.</summary>
    public float Speed;

    public IReadOnlyList<(float Time, string Function)> Events = [];
}
