namespace KivoroFramework;

/// <summary>A panel's settings, on the root of its template. The defaults are a dialog's.</summary>
public class UIDetail : Component
{
    /// <summary>The panel below stays active.</summary>
    public bool ModelDialog;

    /// <summary>Every opening makes a panel of its own.</summary>
    public bool Multiple;

    public bool HasBgMask = true;

    /// <summary>0 to 255.</summary>
    public float BgMaskAlpha = 237;

    /// <summary>A tap beside the panel closes it.</summary>
    public bool CanCloseByBgMask = true;

    /// <summary>Shows the blurred scene behind the panel.</summary>
    public bool isBlurredBg;

    public float BgBlurLevel = 0.05f;
    public UILayer Layer;

    /// <summary>Among notices the highest lies on top.</summary>
    public int NoticePriority;

    public UIAnimatioinDetail m_AnimationDetail = new();
}
