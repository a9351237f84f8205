using System;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>The properties that text shaders know, and what they mean for the size of a glyph's quad.</summary>
public static class TextMaterial
{
    /// <summary>-1 to 1: thinner to bolder. 1 is an eighth of the font size.</summary>
    public const string FaceDilate = "_FaceDilate";

    /// <summary>0 to 0.5: a line around the letters, twice this wide in the measure of dilations.</summary>
    public const string OutlineWidth = "_OutlineWidth";
    public const string OutlineColor = "_OutlineColor";

    /// <summary>A second drawing of the letters behind them: a shadow, or with dilation alone an outline.</summary>
    public const string Underlay = "UNDERLAY_ON";
    public const string UnderlayColor = "_UnderlayColor";
    public const string UnderlayDilate = "_UnderlayDilate";
    public const string UnderlayOffsetX = "_UnderlayOffsetX";
    public const string UnderlayOffsetY = "_UnderlayOffsetY";
    public const string UnderlaySoftness = "_UnderlaySoftness";

    public static readonly Shader Ui = Shader.Find("UI/Text"), World = Shader.Find("World/Text"), Sprite = Shader.Find("UI/Default");

    internal static Material Create(GlyphAtlas atlas, string name)
    {
        var material = new Material(Ui) { Name = name };
        material.SetTexture("_MainTex", atlas.Texture);
        material.SetColor("_FaceColor", Color.White);
        material.SetColor(OutlineColor, Color.Black);
        material.SetColor(UnderlayColor, new(0, 0, 0, 0.5f));
        return material;
    }

    sealed class Twin
    {
        public Material From, Copy;
        public int FromRevision, LettersRevision;
    }

    static readonly string[] states =
        ["_Stencil", "_StencilComp", "_StencilCompare", "_StencilOp", "_StencilReadMask", "_StencilWriteMask", "_ZTest", "_ZWrite", "_Cull", "_CullMode", "_ColorMask"];

    static readonly ConditionalWeakTable<Material, Twin> twins = [];

    /// <summary>What pictures among letters are drawn with: their own material, at the letters' place in the order, depth and stencil.</summary>
    internal static Material ForPictures(SpriteAsset sprites, Material letters)
    {
        var own = sprites.Material;
        if (letters.RenderQueue < 0 && !Array.Exists(states, letters.Numbers.ContainsKey))
            return own;
        var twin = twins.GetOrCreateValue(letters);
        if (ReferenceEquals(twin.From, own) && twin.FromRevision == own.Revision && twin.LettersRevision == letters.Revision)
            return twin.Copy;
        (twin.From, twin.FromRevision, twin.LettersRevision) = (own, own.Revision, letters.Revision);
        twin.Copy ??= new Material(own);
        twin.Copy.CopyFrom(own);
        twin.Copy.RenderQueue = letters.RenderQueue;
        foreach (var state in states)
            if (letters.Numbers.TryGetValue(state, out var value))
                twin.Copy.SetVector(state, value);
        return twin.Copy;
    }

    /// <summary>Something is drawn behind the letters' faces.</summary>
    public static bool HasBack(Material material) => material.GetFloat(OutlineWidth) > 0 || material.IsKeywordOn(Underlay);

    /// <summary>How far beyond the ink the drawing may reach, as a part of the font size.</summary>
    public static float Padding(Material material)
    {
        const float Smooth = 0.5f;
        float reach = 0;
        if (material != null)
        {
            float face = material.GetFloat(FaceDilate);
            reach = face + 2 * material.GetFloat(OutlineWidth);
            if (material.IsKeywordOn(Underlay))
                reach = Math.Max(reach, face + material.GetFloat(UnderlayDilate) + material.GetFloat(UnderlaySoftness)
                    + Math.Max(Math.Abs(material.GetFloat(UnderlayOffsetX)), Math.Abs(material.GetFloat(UnderlayOffsetY))));
        }
        return Math.Clamp(reach + Smooth, 0, 2) * GlyphAtlas.Reach;
    }
}
