/*
 * Writes seven skin thresholds into the materials of an avatar's body renderers.
 * AvatarBodyClipParams holds them as texts and parses one each time it is read; ApplySkinClip
 * collects the numbers, or all ones when clipping is off, and sets them at each level of detail.
 */
using System;
using System.Globalization;
using System.Linq;

/// <summary>How much skin of each zone stays, as texts from 0 to 1; 1 hides nothing.</summary>
public class AvatarBodyClipParams(string foots, string legs, string body, string arms, string hands, string body1, string body2)
{
    bool _enable = true;

    public bool Enabled => _enable;
    public float Foots => Read(foots);
    public float Legs => Read(legs);
    public float Body => Read(body);
    public float Arms => Read(arms);
    public float Hands => Read(hands);
    public float Body1 => Read(body1);
    public float Body2 => Read(body2);

    public void Disable() => _enable = false;

    /// <summary>
    /// A missing text gives 0, the strongest clipping, and not 1. The invariant culture reads "0.5"
    /// alike under any locale; a text that is no number throws.
    /// </summary>
    static float Read(string text) => string.IsNullOrEmpty(text) ? 0 : float.Parse(text, CultureInfo.InvariantCulture);
}

/// <summary>Leaves out the skin that clothes cover, at every level of detail.</summary>
public class AvatarBodyClipController
{
    /// <summary>
    /// Gives _ClipThreshold01 to _ClipThreshold07. They pair by index with the values in
    /// ApplySkinClip, so the two orders must agree.
    /// </summary>
    static readonly string[] thresholds = [.. Enumerable.Range(1, 7).Select(i => "_ClipThreshold0" + i)];

    public static void ApplySkinClip(SceneObject body, AvatarBodyClipParams clip)
    {
        if (body == null)
            return;
        bool on = clip is { Enabled: true };
        // With no clip or a disabled one, the ones overwrite what an earlier outfit left in the
        // material.
        ReadOnlySpan<float> values = on ? [clip.Foots, clip.Legs, clip.Body, clip.Arms, clip.Hands, clip.Body1, clip.Body2] : [1, 1, 1, 1, 1, 1, 1];
        foreach (var renderer in body.GetAllInChildren<SkinnedRenderer>(true))
        {
            if (renderer.Name is not ("body_LOD0" or "body_LOD1" or "body_LOD2") || renderer.Material is not { } material)
                continue;
            material.SetFloat("_Skin_Clip", on ? 1 : 0);
            for (int i = 0; i < values.Length; i++)
                material.SetFloat(thresholds[i], Math.Clamp(values[i], 0, 1));
        }
    }
}
