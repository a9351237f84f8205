using System;

namespace Engine;

/// <summary>How much is drawn, and how well.</summary>
public static partial class Drawing
{
    static readonly ShadowMap usualShadow = new(), fullShadow = new();
    static bool inFullLight;

    internal static bool IsInFullLight => inFullLight;

    internal static ShadowMap Shadow => inFullLight ? fullShadow : usualShadow;

    /// <summary>Samples a pixel of the screen's picture, for smooth edges. With 1, which suits a machine without a graphics card, they are rounded afterwards.</summary>
    public static int Samples = 4;

    /// <summary>Size of the 3D picture as a part of the screen's; canvases stay sharp.</summary>
    public static float RenderScale = 1;

    /// <summary>Width of the shadow map; 0 switches shadows off.</summary>
    public static int ShadowSize = 2048;

    /// <summary>What a device like this can bear.</summary>
    public static int MostShadowSize => Quality < 2 || IsSoftware ? 1024 : 4096;

    /// <summary>Below 1 models get along with fewer triangles sooner.</summary>
    public static float LodBias = 1;

    /// <summary>Leaves out what costs most in every pixel; for machines without a graphics card.</summary>
    public static bool SimpleShading;

    /// <summary>0 hard, 1 soft, 2 softer.</summary>
    public static int ShadowQuality = 2;

    /// <summary>How far from a camera its shadows reach.</summary>
    public static float ShadowDistance = 60;

    /// <summary>Lamps beside the sun, up to 10.</summary>
    public static int AdditionalLights = 10;

    /// <summary>0 (a machine without a graphics card) to 3. Begins as the device allows.</summary>
    public static int Quality { get; private set; } = 3;

    public static void SetQuality(int level)
    {
        Quality = Math.Clamp(level, 0, 3);
        Samples = Quality < 2 || IsSoftware ? 1 : 4;
        ShadowSize = Quality < 2 || IsSoftware ? 1024 : 2048;
        ShadowQuality = Math.Max(Quality - 1, 0);
        SimpleShading = Quality == 0;
    }

    /// <summary>Draws as well as it can until the result is disposed: for pictures that are kept.</summary>
    public static FullLight InFullLight() => new();

    public readonly struct FullLight : IDisposable
    {
        readonly (int, int, int, int, bool, float) kept = (Samples, ShadowSize, ShadowQuality, AdditionalLights, SimpleShading, RenderScale);
        readonly (bool, bool, bool, bool) effects = (PostEffects.Enabled, PostEffects.Bloom, PostEffects.Tone, inFullLight);

        public FullLight()
        {
            (Samples, ShadowSize, ShadowQuality, AdditionalLights, SimpleShading, RenderScale) = (4, 2048, 2, 10, false, 1);
            PostEffects.Enabled = PostEffects.Bloom = PostEffects.Tone = inFullLight = true;
        }

        public void Dispose()
        {
            (Samples, ShadowSize, ShadowQuality, AdditionalLights, SimpleShading, RenderScale) = kept;
            (PostEffects.Enabled, PostEffects.Bloom, PostEffects.Tone, inFullLight) = effects;
        }
    }
}
