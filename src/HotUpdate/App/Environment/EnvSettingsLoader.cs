using System;

/// <summary>Lights each kind of scene in its own way. Stands on a template that brings the skies.</summary>
public class EnvSettingsLoader : Behaviour
{
    public static EnvSettingsLoader instance;

    public Material skyboxMatCustom, skyboxMatDefault, skyboxMatDovSpace, skyboxMatFloating;

    [Runtime] public EnvSettingRecorder envSettingRecorder;
    [Runtime] public CurrentScene currentScene;

    static EnvSettingsLoader() => TestReset.Register(static () => instance = null);

    /// <summary>What the page in front is lit with. Pages put it aside when another one covers them.</summary>
    public static (CurrentScene Kind, RenderEnvironment Light) Now
    {
        get => (instance == null ? default : instance.currentScene, RenderEnvironment.Current);
        set
        {
            RenderEnvironment.Current = value.Light;
            if (instance != null)
                instance.currentScene = value.Kind;
        }
    }

    void Awake() => instance = this;

    /// <summary>A page that chooses no light of its own has that of the home page, whatever was in front before.</summary>
    public static void Begin()
    {
        RenderEnvironment.Current = new();
        if (instance != null)
            instance.ChangeEnvSettings(CurrentScene.NativeMapScene);
    }

    /// <summary>Holds until the next call.</summary>
    public void ChangeEnvSettings(CurrentScene kind)
    {
        currentScene = kind;
        if (!Enum.IsDefined(kind))
            throw new ArgumentOutOfRangeException(nameof(kind));
        var settings = EnvSettings.All[(int)kind];
        envSettingRecorder = settings.Record(settings.Sky switch
        {
            EnvSky.Custom => skyboxMatCustom,
            EnvSky.Default => skyboxMatDefault,
            EnvSky.DovSpace => skyboxMatDovSpace,
            _ => skyboxMatFloating,
        });
        Output(envSettingRecorder);
    }

    public static void Output(EnvSettingRecorder recorder)
    {
        ref var now = ref RenderEnvironment.Current;
        now.Fog = recorder.fog;
        now.FogStart = recorder.fogStartDistance;
        now.FogEnd = recorder.fogEndDistance;
        now.FogMode = recorder.fogMode;
        now.FogColor = recorder.fogColor;
        now.FogDensity = recorder.fogDensity;
        now.AmbientMode = recorder.ambientMode;
        now.AmbientSky = recorder.ambientSkyColor;
        now.AmbientEquator = recorder.ambientEquatorColor;
        now.AmbientGround = recorder.ambientGroundColor;
        now.AmbientIntensity = recorder.ambientIntensity;
        now.SkyMaterial = recorder.skybox;
        now.ReflectionIntensity = recorder.reflectionIntensity;
        now.ReflectionBounces = recorder.reflectionBounces;
        // Last: it decides the ambient light, whatever the colours would have made.
        now.Probe = recorder.ambientProbe;
    }

    public static void GetAmbientProbe(float[] floats, ref AmbientProbe probe) => probe = AmbientProbe.Of(floats);
}
