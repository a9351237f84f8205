/// <summary>The sea's surface: what the device can afford, and its glow for the sights that want it.</summary>
public class FloatingWaterController : Behaviour
{
    const string Glow = "_BLUE_TEARS", FoamSize = "_FoamSize";
    const float Seconds = 5, Shown = 0.001f, Hidden = 0.999f, ShadowDistance = 20;

    public MeshRenderer m_WaterObject;

    float originShadowDistance = 100;
    Tween m_Tweener;

    Material Water => m_WaterObject == null ? null : m_WaterObject.SharedMaterial;

    void OnEnable() => SetWaterQuality();

    void OnDisable() => ResetWaterQuality();

    /// <summary>The boats show in it.</summary>
    public bool IsMirror { get; private set; } = true;

    /// <summary>Nothing out there is near enough to throw a shadow far.</summary>
    void SetWaterQuality()
    {
        (originShadowDistance, Drawing.ShadowDistance) = (Drawing.ShadowDistance, ShadowDistance);
        IsMirror = DynamicPerformanceUtility.GetCurrentQualityLevel() != QualityLevel.Low;
    }

    void ResetWaterQuality() => Drawing.ShadowDistance = originShadowDistance;

    void Start()
    {
        if (Water == null)
        {
            YLog.Error("Water object or Material is null");
            return;
        }
        Water.SetKeyword(Glow, false);
        Water.SetFloat(FoamSize, Hidden);
    }

    public void ShowBlueTears()
    {
        if (Water == null)
            return;
        Water.SetKeyword(Glow, true);
        Foam(Shown);
    }

    public void HideBlueTears()
    {
        if (Water != null)
            Foam(Hidden).OnComplete(() => Water.SetKeyword(Glow, false));
    }

    Tween Foam(float size)
    {
        m_Tweener?.Kill();
        return m_Tweener = Tween.To(() => Water.GetFloat(FoamSize), value => Water.SetFloat(FoamSize, value), size, Seconds).SetTarget(this);
    }
}
