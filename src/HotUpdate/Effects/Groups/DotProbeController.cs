/// <summary>Puts the settings of one reflection probe on another.</summary>
public static class DotProbeController
{
    /// <summary>Without a source the scene's own is off.</summary>
    public static void Apply(ReflectionProbe from, ReflectionProbe to, float lerp = 1)
    {
        if (to == null)
            return;
        to.Enabled = from != null && from.Enabled;
        if (!to.Enabled)
            return;
        (to.Importance, to.Hdr, to.BlendDistance) = (from.Importance, from.Hdr, from.BlendDistance);
        (to.BoxSize, to.BackgroundColor, to.Resolution) = (from.BoxSize, from.BackgroundColor, from.Resolution);
    }

    public static void Save(ReflectionProbe from, ReflectionProbe to)
    {
        if (from != null)
            Apply(from, to);
    }
}
