/*
 * Changes a scene's floor, lights, ambient light and volume when the time of day changes.
 * ChangeWeather notes the new time in GlobalWeather, then either applies it at once or starts
 * ChangeOverTime, which calls Apply once a frame. Apply looks up the groups of both times at the
 * engine's present quality and hands them to BlendGroups. LateUpdate separately puts the present
 * group on again when the quality changes. The floor material is static, so a colour set by one
 * manager shows on the floors of the others that share it.
 */
using System;
using System.Collections;

public static class GlobalWeather
{
    static GlobalWeather() => TestReset.Register(static () => CurrentWeatherType = (int)WeatherTime.Daylight);

    /// <summary>
    /// Static, so it outlasts a scene: a manager that comes later starts from the time set last.
    /// </summary>
    public static int CurrentWeatherType = (int)WeatherTime.Daylight;
}

/// <summary>Turns a scene's light from one time of day into another.</summary>
public class DotWeatherManager : Behaviour
{
    const string Main = "_MainColor", Second = "_SecondColor", Shadow = "_ShadowColor", DovSpaceShadowOff = "_DOVSPACEMODESHADOW_OFF";

    public static readonly float ChangeTime = 3;

    /// <summary>Whether each scene has a floor material of its own.</summary>
    public static bool QuarnConnected;

    // All such scenes share the first one's floor.
    static Material _material;

    public LightComponent Lights = new();
    public PostVolume GlobalVolume;
    public DotEffectLoader EffectLoader;

    [Runtime] Renderer _renderer;
    [Runtime] float _mCurTime;
    /// <summary>
    /// The first is true while a change is running, and clearing it ends the loop in
    /// ChangeOverTime. The second is set by the first ChangeWeather with sceneLoaded and stays set;
    /// from then on a new time is blended in.
    /// </summary>
    [Runtime] bool _mCanChange, _changed;
    [Runtime] Routine _currentAnimation;

    static DotWeatherManager() => TestReset.Register(static () => (_material, QuarnConnected) = (null, false));

    DotDovSpaceLevelsConfig Levels => EffectLoader == null ? null : EffectLoader.DovSpaceLevelsConfig;

    void Awake()
    {
        // The first renderer found among the children serves as the floor.
        _renderer = GetInChildren<Renderer>();
        if (_material == null && _renderer != null)
            _material = QuarnConnected ? _renderer.Material : _renderer.SharedMaterial;
        ShareFloor();
    }

    void Start() => ShaderGlobals.SetKeyword("_BACKLIGHT_ON", true);

    void OnEnable() => ShaderGlobals.SetFloat(DovSpaceShadowOff, 1);

    /// <summary>
    /// The value is global to the shaders, so it is put back when this goes off.
    /// </summary>
    void OnDisable() => ShaderGlobals.SetFloat(DovSpaceShadowOff, 0);

    void OnDestroy() => StopRoutine(_currentAnimation);

    void LateUpdate()
    {
        // Looks at every tenth frame, and does nothing without a loader or its levels.
        if (Time.Frame % 10 != 0 || Levels is not { } levels)
            return;
        var engines = KivoroQualityLevelExtension.Engines;
        // ChangeWeather writes this value too, so a quality that it has already taken up causes no
        // second refresh here.
        if (EffectLoader.QualityLevel == engines)
            return;
        EffectLoader.QualityLevel = engines;
        // Has to come before Refresh, which applies the group to the component stored here.
        levels.UpdateReferenceComponent(EffectLoader.ReferencesComponent);
        levels.Refresh(engines);
    }

    void ShareFloor()
    {
        if (_renderer == null || _material == null)
            return;
        if (QuarnConnected)
            _renderer.Material = _material;
        else
            _renderer.SharedMaterial = _material;
    }

    public void SetWeatherEnvActive(bool active) => SceneObject.SetActive(active);

    /// <summary>At once when the scene has just come, over three seconds afterwards.</summary>
    public void ChangeWeather(int changeToWeatherType, bool sceneLoaded = true)
    {
        // Read before it is overwritten below, as the blend needs the time that it starts from.
        int from = GlobalWeather.CurrentWeatherType;
        // Worked out before _changed is updated, so the first call does not count as due. With
        // Daylight set, a first ChangeWeather(4) applies night at once; a later ChangeWeather(1)
        // runs from 4 to 1 over ChangeTime.
        bool isDue = _changed && changeToWeatherType != from;
        GlobalWeather.CurrentWeatherType = changeToWeatherType;
        if (Levels is { } levels)
        {
            if (changeToWeatherType is >= 1 and <= 4)
                EffectLoader.PreviewTime = (WeatherTime)changeToWeatherType;
            EffectLoader.QualityLevel = levels.qualityLevel = KivoroQualityLevelExtension.Engines;
        }
        _changed |= sceneLoaded;
        if (isDue)
        {
            // One change at a time: two would write the same lights and share _mCurTime.
            StopRoutine(_currentAnimation);
            _currentAnimation = StartRoutine(ChangeOverTime(from, changeToWeatherType));
        }
        else if (!_mCanChange)
        {
            // Reached by the first change and by a repeat of the present time. A repeat during a
            // running blend is left to that blend.
            Apply(from, changeToWeatherType, 1);
        }
    }

    IEnumerator ChangeOverTime(int from, int to)
    {
        for (_mCurTime = 0, _mCanChange = true; _mCanChange && _mCurTime <= ChangeTime;)
        {
            _mCurTime += Time.Delta;
            // Half way, at 1.5 seconds, the factor is .5; from 2.97 seconds on it stays at .99.
            Apply(from, to, Math.Clamp(_mCurTime / ChangeTime, 0, .99f));
            yield return null;
        }
        (_mCurTime, _mCanChange) = (0, false);
    }

    void Apply(int from, int to, float factor)
    {
        if (Levels is not { } levels)
            return;
        var quality = KivoroQualityLevelExtension.Engines;
        levels.qualityLevel = quality;
        levels.PreviewTime = EffectLoader.PreviewTime = (WeatherTime)to;
        // The time indexer clamps, so a time of 0 is looked up as morning. If either group is
        // missing, the lights stay as they are.
        if (levels[quality] is { } groups && groups[from] is { } first && groups[to] is { } second)
            BlendGroups(first.Data, second.Data, factor);
        ShareFloor();
    }

    void BlendGroups(TimeEffectComponent from, TimeEffectComponent to, float factor)
    {
        // Without a floor material nothing at all is blended, lights included, and clearing the
        // flag lets a running ChangeOverTime end.
        if (_material == null)
        {
            _mCanChange = false;
            return;
        }
        float t = Math.Clamp(factor, 0, 1);
        var floor = Color.Lerp(from.Floor.BaseColor, to.Floor.BaseColor, t);
        _material.SetColor(Main, floor);
        _material.SetColor(Second, floor);
        _material.SetColor(Shadow, Color.Lerp(from.Effect.ShadowColor, to.Effect.ShadowColor, t));
        EffectItem a = from.Effect, b = to.Effect;
        DotLightController.UpdateMainLight(Lights, a.MainLight, b.MainLight, factor);
        DotLightController.UpdateFaceLight(Lights, a.GetLightById(LightID.FaceLight), b.GetLightById(LightID.FaceLight), factor);
        // If the first time has no back light, the second's own record stands in as the start, so
        // there is something to blend from.
        DotLightController.UpdateBackLight(Lights, a.GetLightById(LightID.BackLight) ?? b.GetLightById(LightID.BackLight), b.GetLightById(LightID.BackLight), factor);
        DotRenderingController.Apply(a.Rendering, b.Rendering, factor);
        // Not blended: the new time's volume is put on at the first step.
        DotVolumeController.Apply(GlobalVolume, b.Volume);
    }
}
