using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>What is done to a finished picture. As a file, an "*.asset" of the type "PostProfile" with the fields below; see docs/drawing.md.</summary>
public sealed class PostProfile : EngineObject
{
    /// <summary>In stops.</summary>
    public float Exposure;

    /// <summary>-100 to 100, 0 for none.</summary>
    public float Contrast, Saturation;

    /// <summary>Degrees.</summary>
    public float HueShift;
    public Color Filter = Color.White;

    /// <summary>0 to 1: deeper darks and softer lights, as on film.</summary>
    public float Tone;

    /// <summary>How strongly bright places glow, from which brightness on, and how far (0 to 1).</summary>
    public float Bloom, BloomThreshold = 0.9f, BloomScatter = 0.6f;
    public Color BloomTint = Color.White;

    /// <summary>A weak device leaves that out.</summary>
    public bool Glows { get; set; } = true;

    /// <summary>How far the corners' colour reaches in, and how softly.</summary>
    public float Vignette, VignetteSoftness = 0.5f;
    public Color VignetteColor = Color.Black;

    internal bool Grades => Exposure != 0 || Contrast != 0 || Saturation != 0 || HueShift != 0 || Filter != Color.White || Vignette > 0;

    internal static PostProfile Read(AssetSource source, JObject file)
    {
        var profile = new PostProfile();
        foreach (var (name, value) in file)
        {
            if (name is "type" or "note")
                continue;
            var field = typeof(PostProfile).GetField(name) ?? throw new JsonException($"a PostProfile has no \"{name}\"");
            field.SetValue(profile, field.FieldType == typeof(Color) ? Color.Parse((string)value) : (float)value);
        }
        return profile;
    }
}
