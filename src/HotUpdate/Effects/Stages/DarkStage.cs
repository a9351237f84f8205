/// <summary>Draws whoever is meant once more, bright, over the background that makes the stage dark.</summary>
sealed class DarkStage : RenderPass
{
    const float Seconds = 0.5f, Darkness = 0.8f;
    const string Color = "_BaseColor";

    static readonly DarkStage pass = new();
    static readonly int bright = Layers.Mask("NativeMapCapture");
    static Renderer background;
    static Tween fade;
    /// <summary>
    /// fadesOut is set by a slow End and stays set after that fade is done, until Begin or another
    /// fade clears it.
    /// </summary>
    static bool isAdded, fadesOut;

    static DarkStage() => TestReset.Register(static () =>
    {
        background = null;
        fade = null;
        isAdded = fadesOut = false;
        Remove(pass);
    });

    /// <summary>Goes with the stage: whatever comes next is bright.</summary>
    public static bool IsOn => background != null && background.SceneObject.IsActive;

    public override PassPoint Point => PassPoint.AfterTransparent;

    /// <summary>
    /// The camera must draw both the bright layer and the background's own. A layer number becomes
    /// a mask by the shift: layer 5 gives 32.
    /// </summary>
    public override bool Wants(Camera camera) => IsOn && (camera.CullingMask & bright) != 0 && (camera.CullingMask & 1 << background.SceneObject.Layer) != 0;

    public override void Record(PassContext context)
    {
        // Without this, the depth of what is already drawn could hide the second drawing.
        context.ClearDepth();
        context.Draw(layers: bright);
    }

    public static void Begin(Renderer dark, bool slowly)
    {
        var full = dark.Material.GetColor(Color);
        if (slowly)
        {
            dark.Material.SetColor(Color, full.WithAlpha(0));
            Fade(dark, Darkness);
        }
        else if (fadesOut && ReferenceEquals(fade.Target, dark))
        {
            fade.Kill();
            fadesOut = false;
            dark.Material.SetColor(Color, full.WithAlpha(Darkness));
        }
        dark.Enabled = true;
        // Begin may come twice without an End; the pass is added only once.
        if (!isAdded)
            Add(pass);
        isAdded = true;
        background = dark;
    }

    public static void End(Renderer dark, bool slowly)
    {
        Remove(pass);
        isAdded = false;
        // Cleared before the fade, so IsOn is false at once although the background still shows
        // for half a second.
        background = null;
        if (slowly)
        {
            Fade(dark, 0).OnComplete(() => dark.Enabled = false);
            fadesOut = true;
        }
        else
        {
            // Takes a running fade to its end value, so a cut fade-in doesn't leave a half-dark
            // alpha for the next quick Begin.
            fade?.Complete();
            dark.Enabled = false;
        }
    }

    static Tween Fade(Renderer dark, float to)
    {
        // Only one fade may run, as two would write the same alpha against each other.
        fade?.Kill();
        fadesOut = false;
        var material = dark.Material;
        return fade = Tween.To(() => material.GetColor(Color).A, a => material.SetColor(Color, material.GetColor(Color).WithAlpha(a)), to, Seconds).SetTarget(dark);
    }
}
