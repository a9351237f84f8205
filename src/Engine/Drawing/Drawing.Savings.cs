using System;

namespace Engine;

/// <summary>What is drawn of what the quality allows.</summary>
public static partial class Drawing
{
    /// <summary>
    /// Levers for whoever balances looks and speed: they take away from the quality that is set, whoever sets it anew meanwhile.
    /// Pictures that are kept know nothing of them.
    /// </summary>
    public static class Savings
    {
        /// <summary>Parts of the full value.</summary>
        public static float RenderScale = 1, ShadowDistance = 1, ShadowSize = 1, Detail = 1;

        /// <summary>So many steps less; shadows go with the last one.</summary>
        public static int ShadowQuality, Smoothing;

        /// <summary>Left out altogether.</summary>
        public static bool Grading, Transparent;

        /// <summary>Opaque things aren't drawn from near to far, or not by their materials.</summary>
        public static bool Sorting, Batching;
    }

    static float PictureScale => inFullLight ? RenderScale : RenderScale * Savings.RenderScale;

    static int PictureSamples => inFullLight ? Samples : Math.Max(Samples >> Savings.Smoothing, 1);

    /// <summary>Whoever has one sample a pixel only can't have fewer.</summary>
    static bool RoundsEdges => PictureSamples == 1 && (inFullLight || Savings.Smoothing < (Samples == 1 ? 1 : 2));

    internal static int ShadowWidth => inFullLight || ShadowSize == 0 ? ShadowSize : Math.Max((int)(ShadowSize * Savings.ShadowSize), 64);

    internal static float ShadowReach => inFullLight ? ShadowDistance : ShadowDistance * Savings.ShadowDistance;

    /// <summary>Below 0 there are none.</summary>
    internal static int ShadowSoftness => inFullLight ? ShadowQuality : ShadowQuality - Savings.ShadowQuality;

    internal static float Fineness => inFullLight ? 1 : LodBias * Savings.Detail;

    internal static bool Leaves(bool saving) => saving && !inFullLight;
}
