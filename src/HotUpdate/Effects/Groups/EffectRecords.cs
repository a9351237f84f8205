using System;
using System.Numerics;

// One lighting state of a scene, as written down in its template.

/// <summary>The engine's quality, from the weakest to the best.</summary>
public enum KivoroQualityLevel { C, B, A, APlus }

public enum WeatherTime { Morning = 1, Daylight, Afternoon, Night, POI, Overcast }

public enum LightID { MainLight, FaceLight, BackLight }

public enum LightComponentRenderMode { Auto, Important, NotImportant }

/// <summary>Ambient light from the sky, of one colour, or of three.</summary>
public enum RenderingMode { SkyBox, Color, Gradient }

[Serializable]
public struct CustomTransform
{
    public Vector3 Position, Rotation;
}

[Serializable]
public class EffectLight
{
    public LightID Type = LightID.FaceLight;
    public bool Enable = true;

    /// <summary>A place at the origin leaves the light where it is.</summary>
    public CustomTransform Transform;
    public Color Color = Color.White;
    public float Intensity = 1, ShadowStrength = 1;
    public LightComponentRenderMode RenderMode = LightComponentRenderMode.NotImportant;

    public EffectLight() { }

    public EffectLight(LightID id, LightComponentRenderMode mode) => (Type, RenderMode) = (id, mode);

    public string ToJson() => Json.Write(this);
}

/// <summary>What is done to the finished picture, and where the volume that does it stands.</summary>
[Serializable]
public class GlobalVolumeConfig
{
    public Vector3 Position, Rotation;
    public PostProfile Profile;
}

[Serializable]
public class RenderingLighting
{
    public RenderingMode RenderingMode;
    public float SkyBoxIntensity = 1;
    public Color AmbientColor = Color.White, AmbientEquatorColor = Color.White, AmbientGroundColor = Color.White;
}

[Serializable]
public class Rendering
{
    /// <summary>How dark all shadows are.</summary>
    public float GI = 1;
    public RenderingLighting Lighting = new();
}

[Serializable]
public class EffectItem
{
    public EffectLight MainLight = new(LightID.MainLight, LightComponentRenderMode.Important);
    public EffectLight[] OtherLights;
    public GlobalVolumeConfig Volume = new();
    public Rendering Rendering = new();

    /// <summary>Its settings are copied to the scene's own.</summary>
    public ReflectionProbe ReflectionProbe;
    public Color ShadowColor = Color.White;

    /// <summary>Null when the group has no such light: it is off.</summary>
    public EffectLight GetLightById(LightID id) => id == LightID.MainLight ? MainLight : Array.Find(OtherLights ?? [], l => l.Type == id);

    public void SetLight(LightID id, EffectLight component)
    {
        if (id == LightID.MainLight)
            MainLight = component;
        else
            OtherLights = [.. OtherLights ?? [], component];
    }
}

[Serializable]
public class FloorConfig
{
    public Color BaseColor = Color.White;
}

[Serializable]
public class TimeEffectComponent
{
    public string Desc = "";
    public EffectItem Effect = new();
    public FloorConfig Floor = new();
}

/// <summary>The scene's own lights; any may be missing.</summary>
[Serializable]
public class LightComponent
{
    public Light MainLight, FaceLight, BackLight;

    internal Light Of(LightID id) => id switch { LightID.MainLight => MainLight, LightID.FaceLight => FaceLight, _ => BackLight };
}

/// <summary>Scene templates of a personal space by time of day.</summary>
[Serializable]
public class PersonalSpaceConfigLink
{
    public SceneObject MorningPerfab, DaylightPerfab, NightPerfab;
}

[Serializable]
public class DotConfigLink
{
    public PersonalSpaceConfigLink PersonalSpaceConfig;
}
