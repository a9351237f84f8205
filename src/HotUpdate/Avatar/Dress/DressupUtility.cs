/*
 * Carries an outfit's colours and the head's shapes over to renderers: materials get shader
 * values, meshes get blend shape weights. Colours come as ColorInfo by tag and are read by
 * ParseColor or, where a slider is involved, mixed by Slide as hue, saturation and value. Shapes
 * are found through a configuration table that lists a shape's name at three levels of detail. Two
 * caches are shared by all calls, one for curve textures and one for the rows of that table.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using AssetCfg;
using Cfg;
using static AvatarShaderConstants;
using Vector3 = System.Numerics.Vector3;

/// <summary>An outfit's colours and shapes on the avatar's materials and meshes.</summary>
public static class DressupUtility
{
    /// <summary>
    /// Weak references, so that this cache alone doesn't keep a texture in memory.
    /// </summary>
    static readonly Dictionary<string, WeakReference<Texture>> SkeletonCurveTextures = [];

    public static void SetPartColorData(Dictionary<string, ColorInfo> colors, PartColorMessage message)
    {
        // The first colour's tag counts, and the shade's only when there is no first colour. Both
        // colours are replaced together, so a message without a shade removes the earlier shade.
        string tag = (message.colorInfo ?? message.clolor_shade_info)?.tag;
        if (!string.IsNullOrEmpty(tag))
            colors[tag] = new ColorInfo { firstColor = message.colorInfo, secondColor = message.clolor_shade_info };
    }

    /// <summary>An HTML colour; transparent black for none, and for what can't be read.</summary>
    public static Color ParseColor(string text)
    {
        if (string.IsNullOrEmpty(text))
            return default;
        if (Color.TryParse(text, out var color))
            return color;
        YLog.Error("no colour: " + text);
        return default;
    }

    /// <summary>Null unless there are three numbers.</summary>
    static Vector3? Triple(string text)
    {
        // Empty text and a wrong count such as "10,20" give null without a log; three parts that
        // aren't all numbers are logged. The invariant culture keeps the point as decimal sign on
        // every device.
        if (string.IsNullOrEmpty(text) || text.Split(',') is not [var x, var y, var z])
            return null;
        if (float.TryParse(x, CultureInfo.InvariantCulture, out float h) && float.TryParse(y, CultureInfo.InvariantCulture, out float s) && float.TryParse(z, CultureInfo.InvariantCulture, out float v))
            return new(h, s, v);
        YLog.Error("no three numbers: " + text);
        return null;
    }

    /// <summary>From left over mid to right as the slider goes from 0 to 100.</summary>
    static Vector3? Slide(string left, string mid, string right, float percent) =>
        Triple(left) is not { } l || Triple(mid) is not { } m || Triple(right) is not { } r ? null
        : percent <= 50 ? l + Math.Clamp(percent / 50, 0, 1) * (m - l)
        : m + Math.Clamp((percent - 50) / 50, 0, 1) * (r - m);

    /// <summary>
    /// color_type chooses the treatment: 2 puts the selected colour over a white texture, 1 keeps
    /// the given texture and adds a colour that follows the slider. From 1 up, hue, saturation and
    /// value are shifted as well if their three triples can be read. Below 1 nothing but the
    /// keyword and AddColorOff is set.
    /// </summary>
    public static void UpdateSkinColor(SkinnedRenderer renderer, Texture baseMap, ColorInfo colorInfo, Color selected)
    {
        if (renderer == null || renderer.Material is not { } material || colorInfo?.firstColor is not { } color)
            return;
        float percent = color.slide_percent;
        // The keyword says the opposite of its name.
        material.SetKeyword("_ADD_COLOR_OFF", color.color_type >= 1);
        material.SetFloat(AddColorOff, color.color_type >= 1 ? 0 : 1);
        if (color.color_type == 2)
        {
            material.SetFloat(CurveFactor, DefaultBodyCurveFactor);
            material.SetColor(AddColor, selected);
            SetBase(material, Texture2D.White);
            SetCurve(material, "SkeletonResources/skin_not_fresh_curve_map");
        }
        else if (color.color_type == 1)
        {
            material.SetFloat(CurveFactor, DefaultHeadCurveFactor);
            // Stays in use only when one of the three triples is missing or unreadable.
            var add = percent >= 50 ? Color.White : selected;
            // With hues 0, 20 and 60, a slider at 25 gives 0 + 0.5 * 20 = 10, and one at 75 gives
            // 20 + 0.5 * 40 = 40.
            if (Slide(color.addcolor_left_hsv, color.addcolor_mid_hsv, color.addcolor_right_hsv, percent) is { } hsv)
                add = ColorUtils.ConvertHsvToRgb(hsv.X, hsv.Y, hsv.Z);
            material.SetColor(AddColor, add);
            if (baseMap != null)
                SetBase(material, baseMap);
            SetCurve(material, "SkeletonResources/skin_fresh_curve_map");
        }
        if (color.color_type < 1 || Slide(color.left_hsv, color.mid_hsv, color.right_hsv, percent) is not { } shift)
            return;
        material.SetFloat(Hue, shift.X);
        material.SetFloat(Saturation, shift.Y);
        material.SetFloat(Value, shift.Z);
    }

    /// <summary>As it came out of its template.</summary>
    public static void ResetSkinColor(SkinnedRenderer renderer, Texture baseMap, Material bare)
    {
        if (renderer.Material is not { } material)
            return;
        // Undoes UpdateSkinColor property by property. A property newly set there has to be added
        // here too, or it stays on the material after the reset.
        material.SetKeyword("_ADD_COLOR_OFF", bare.IsKeywordOn("_ADD_COLOR_OFF"));
        foreach (string number in (ReadOnlySpan<string>)[AddColorOff, CurveFactor, AddColor, Hue, Saturation, Value])
            material.SetVector(number, bare.GetVector(number));
        material.SetTexture(CurveTex, bare.GetTexture(CurveTex));
        if (baseMap != null)
            SetBase(material, baseMap);
    }

    /// <summary>
    /// Shaders name their main texture BaseMap or Albedo, so both are tried, as in
    /// DressupData.UpdateBaseMap.
    /// </summary>
    static void SetBase(Material material, Texture texture)
    {
        if (material.Has(BaseMap))
            material.SetTexture(BaseMap, texture);
        if (material.Has(Albedo))
            material.SetTexture(Albedo, texture);
    }

    static void SetCurve(Material material, string path)
    {
        // The property is checked first, so nothing is loaded for a shader without a curve; if the
        // load gives null, the old curve stays.
        if (material.Has(CurveTex) && GetCurveTexture(path) is { } curve)
            material.SetTexture(CurveTex, curve);
    }

    public static Texture GetCurveTexture(string path)
    {
        // An entry whose texture has been collected is loaded again and replaced. A load that gave
        // null leaves an empty reference, so the next call tries once more.
        if (SkeletonCurveTextures.TryGetValue(path, out var kept) && kept.TryGetTarget(out var texture) && texture != null)
            return texture;
        texture = BuiltInAssets.Load<Texture>(path);
        SkeletonCurveTextures[path] = new(texture);
        return texture;
    }

    public static void SetHairColor(Dictionary<string, ColorInfo> colors, ClothArtItem row, SceneObject hair, bool qvModel)
    {
        if (hair == null)
            return;
        bool dyed = colors.TryGetValue("HairColor", out var color);
        var first = ParseColor(color?.firstColor?.select_color);
        // Without a second colour the ramp gets the first one, and HairRampOn below is 0.
        var second = color?.secondColor == null ? first : ParseColor(color.secondColor.select_color);
        var model = hair.Get<SkinDressPartModel>();
        // Pairs each worn material with its bare one by position; the bare one supplies the values
        // for undyed hair, which takes off an earlier dye. Zip ends with the shorter list, so a
        // material without a partner is left alone.
        foreach (var (material, bare) in hair.GetAllInChildren<SkinnedRenderer>().SelectMany(r => r.Materials.Zip(model.Alive()?.FreshMaterials(r) ?? r.SharedMaterials)))
        {
            if (material == null || !material.Shader.Name.Contains("Hair"))
                continue;
            material.SetColor(BaseColor, dyed ? first : bare.GetColor(BaseColor));
            material.SetFloat(HairRampOn, dyed ? color.secondColor != null ? 1 : 0 : bare.GetFloat(HairRampOn));
            material.SetColor(HairRampColor, dyed ? second : bare.GetColor(HairRampColor));
            material.SetFloat(HairKivoroStyleOn, qvModel ? 1 : 0);
            // 0 only when qvModel is set and the row is null or lacks IsNormalOnQVModel.
            material.SetFloat(HairNormalOn, !qvModel || row?.IsNormalOnQVModel == true ? 1 : 0);
        }
    }

    public static void SetLitAddColor(Dictionary<string, ColorInfo> colors, SceneObject model, string tag)
    {
        if (model == null)
            return;
        // A tag without a colour gives transparent black, which overwrites what was added before.
        var color = ParseColor(colors.GetValueOrDefault(tag)?.firstColor?.select_color);
        foreach (var renderer in model.GetAllInChildren<SkinnedRenderer>())
            renderer.Material?.SetColor(AddColor, color);
    }

    /// <summary>A shape by its name at any level of detail, on all three levels.</summary>
    public static void SetLODValue(IBodyFeatureBlendShape feature, SkinnedRenderer lod0, SkinnedRenderer lod1, SkinnedRenderer lod2, string name, float value)
    {
        // A name that the table doesn't know changes nothing and isn't logged.
        if (FindKey(name) is not { } row)
            return;
        SetAllKey(feature, lod0, row, value);
        SetAllKey(feature, lod1, row, value);
        SetAllKey(feature, lod2, row, value);
    }

    /// <summary>
    /// Rows by their Lod0 name, along with the table they were built from: when Conf hands out
    /// another table, FindKey builds them anew.
    /// </summary>
    static (BSKeyDataConf Table, Dictionary<string, BSKeyData> Rows) byName;

    static BSKeyData FindKey(string name)
    {
        var table = Conf.Get<BSKeyDataConf>();
        if (byName.Table != table)
        {
            byName = (table, []);
            // If two rows have the same Lod0 name, the first one is kept.
            foreach (var row in table.Dic.Values)
                byName.Rows.TryAdd(row.Lod0, row);
        }
        // Rows are keyed without a level, so "a_LOD1.b" and "a_LOD2.b" both look up "a.b".
        return byName.Rows.GetValueOrDefault(name.Replace("_LOD1", "").Replace("_LOD2", ""));
    }

    public static void SetAllKey(IBodyFeatureBlendShape feature, SkinnedRenderer renderer, BSKeyData row, float value)
    {
        if (renderer == null)
            return;
        foreach (string name in (ReadOnlySpan<string>)[row.Lod0, row.Lod1, row.Lod2])
            if (!string.IsNullOrEmpty(name))
                feature?.SetBlendShape(renderer, name, value);
        BlendShapeController.Remember(renderer);
    }

    /// <summary>What sits on the head follows its shapes.</summary>
    public static void SetSameBSNameValue(AvatarSkeletonController skeleton, IBodyFeatureBlendShape feature, SkinnedRenderer[] renderers)
    {
        foreach (var renderer in renderers)
        {
            if (renderer == null || renderer.Mesh == null)
                continue;
            // The renderer's name decides which head it follows; without LOD1 or LOD2 in it, that
            // is the most detailed one.
            var head = renderer.Name.Contains("LOD1") ? skeleton.headSkinLOD1 : renderer.Name.Contains("LOD2") ? skeleton.headSkinLOD2 : skeleton.headSkin;
            if (head == null || head.Mesh == null)
                continue;
            for (int i = 0; i < renderer.Mesh.ShapeCount; i++)
            {
                // The same shape can have different indices in the two meshes, so it is matched by
                // name: i belongs to the renderer, shape to the head. A shape that the head lacks
                // gives a negative index and keeps its weight.
                if (head.Mesh.ShapeIndex(renderer.Mesh.ShapeName(i)) is not (>= 0 and var shape))
                    continue;
                feature?.SetBlendShape(renderer, i, head.GetShapeWeight(shape));
            }
            BlendShapeController.Remember(renderer);
        }
    }

    /// <summary>Avatars receive shadows on every stage.</summary>
    public static void SetShadow(Transform transform, bool show)
    {
        foreach (var renderer in transform.GetAllInChildren<SkinnedRenderer>(true))
        {
            // A renderer on the given transform itself is passed over; those below it are handled,
            // hidden ones too.
            if (renderer.Transform == transform || renderer.Material is not { } material || !material.Has(ReceiveShadows))
                continue;
            material.SetKeyword("_RECEIVE_SHADOWS_OFF", false);
            material.SetFloat(ReceiveShadows, 1);
        }
    }
}

public static class ColorUtils
{
    public const float MaxHue = 360, MaxSaturation = 100, MaxValue = 100;

    /// <summary>Degrees and two times per cent; more than 100 shines.</summary>
    public static Color ConvertHsvToRgb(float hue, float saturation, float value)
    {
        float h = hue / MaxHue * 6, s = saturation / MaxSaturation, v = value / MaxValue;
        float Channel(float n)
        {
            // For hue 120 with full saturation and value h is 2: red gets k = 1 and so 0, green k
            // = 5 and so 1, blue k = 3 and so 0, which is green. The remainder makes hue 480 the
            // same as 120.
            float k = (n + h) % 6;
            return v - v * s * Math.Clamp(Math.Min(k, 4 - k), 0, 1);
        }
        return new(Channel(5), Channel(3), Channel(1));
    }

    public static Color ColorEvaluate(float part, Color from, Color to)
    {
        // A part outside 0 to 1 gives the nearer end; 0.25 between 0 and 0.8 gives 0.2, and alpha
        // is mixed like the rest.
        float t = Math.Clamp(part, 0, 1);
        return new(from.R + t * (to.R - from.R), from.G + t * (to.G - from.G), from.B + t * (to.B - from.B), from.A + t * (to.A - from.A));
    }
}
