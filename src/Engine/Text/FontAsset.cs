using System;
using System.Collections.Generic;
using System.IO;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>
/// What a text is written with: a family at a weight, a material, and other fonts for characters that it lacks.
/// A copy shares the drawn glyphs and the material, and has its own list of fallbacks.
/// </summary>
public sealed class FontAsset : EngineObject
{
    static FontAsset standard;
    static readonly List<FontAsset> lastResorts = [];
    static readonly Dictionary<int, FontAsset> resorts = [];
    static readonly string[] resortNames =
        ["Noto Sans", "Noto Sans Thai", "Noto Sans CJK SC", "Noto Sans Symbols", "Noto Sans Symbols2", "DejaVu Sans", "Droid Sans Fallback"];
    static bool resortsListed;

    public readonly FontFamily Family;
    public readonly int Weight;

    /// <summary>Asked in their order, and theirs after them.</summary>
    public List<FontAsset> Fallbacks = [];

    public FontAsset(FontFamily family, int weight = 400)
    {
        Family = family ?? throw new ArgumentNullException(nameof(family));
        Weight = weight;
        Name = family.Name;
        Face = family.Face(weight, out _);
        Material = TextMaterial.Create(family.Atlas, family.Name + " Atlas Material");
    }

    Material material, sceneMaterial;

    /// <summary>What texts with this font are drawn with unless they have their own.</summary>
    public Material Material
    {
        get => material;
        set
        {
            material = value;
            sceneMaterial = null;
        }
    }

    /// <summary>The same for texts in the scene, which fog may cover.</summary>
    public Material SceneMaterial
    {
        get
        {
            if (material.Shader != TextMaterial.Ui)
                return material;
            if (sceneMaterial == null)
                sceneMaterial = new Material(material) { Shader = TextMaterial.World };
            return sceneMaterial;
        }
    }

    public FontFace Face { get; }

    public GlyphAtlas Atlas => Family.Atlas;

    /// <summary>The size in which <see cref="TextCharacter"/> reports bearing and height: its capitals are 65.125 high.</summary>
    public float SamplingSize => 65.125f / Face.CapHeight;

    /// <summary>The font of texts that have none. Kanit where it is installed.</summary>
    public static FontAsset Default
    {
        get
        {
            if (standard == null)
                standard = FirstOf("Kanit", "Noto Sans", "Nunito", "Lato", "Open Sans", "DejaVu Sans", "Segoe UI", "Helvetica Neue", "Arial")
                    ?? throw new FileNotFoundException("No font is installed. Kanit or Noto Sans is enough.");
            return standard;
        }
        set => standard = value;
    }

    static FontAsset FirstOf(params string[] families)
    {
        foreach (var name in families)
            if (FontFamily.Find(name) is { } family)
                return new(family);
        return null;
    }

    /// <summary>This font or the first fallback that has the character; null when none has.</summary>
    public FontAsset For(int code)
    {
        if (Face.Glyph(code) != 0)
            return this;
        return Among(Fallbacks, code, 0) ?? LastResort(code);
    }

    static FontAsset Among(List<FontAsset> fonts, int code, int depth)
    {
        for (int i = 0; i < fonts.Count; i++)
        {
            var font = fonts[i];
            if (font == null)
                continue;
            if (font.Face.Glyph(code) != 0)
                return font;
            if (depth < 4 && font.Fallbacks.Count > 0 && Among(font.Fallbacks, code, depth + 1) is { } deeper)
                return deeper;
        }
        return null;
    }

    /// <summary>
    /// Opens, on any thread, what holds characters that the program's own fonts lack: the largest take so long that the first name
    /// written in them would hold up a frame.
    /// </summary>
    public static void OpenLastResorts()
    {
        foreach (var name in resortNames)
            foreach (var (weight, file) in FontFiles.Find(name))
                if (weight is 400 or 700)
                    FontFace.Open(file.Path, file.Index);
    }

    /// <summary>Any installed font with that character.</summary>
    static FontAsset LastResort(int code)
    {
        if (resorts.TryGetValue(code, out var found))
            return found;
        if (!resortsListed)
        {
            resortsListed = true;
            foreach (var name in resortNames)
                if (FontFamily.Find(name) is { } family)
                    lastResorts.Add(new(family));
        }
        found = Among(lastResorts, code, 0);
        if (found is null)
            foreach (var (name, path) in FontFiles.All)
                if (name.StartsWith("noto") && name.EndsWith("regular") && FontFace.Open(path).Glyph(code) != 0)
                {
                    lastResorts.Add(found = new(FontFamily.FromFile(path)));
                    break;
                }
        return resorts[code] = found;
    }

    /// <summary>For the form of the file see docs/text.md.</summary>
    internal static FontAsset Read(AssetSource source, JObject file)
    {
        string name = (string)file["family"];
        var family = FontFamily.Find(name);
        if (family == null)
            Log.Warning($"{source.Path}: the font {name} isn't installed, {FontAsset.Default.Family.Name} stands in");
        var font = new FontAsset(family ?? FontAsset.Default.Family, (int?)file["weight"] ?? 400) { Name = System.IO.Path.GetFileNameWithoutExtension(source.Path) };
        if ((bool?)file["scene"] == true)
            font.Material.Shader = TextMaterial.World;
        foreach (var (property, value) in file["material"] as JObject ?? [])
            if (value.Type == JTokenType.String)
                font.Material.SetColor(property, Color.Parse((string)value));
            else if (value.Type == JTokenType.Boolean)
                font.Material.SetKeyword(property, (bool)value);
            else
                font.Material.SetFloat(property, (float)value);
        foreach (var path in file["fallbacks"] as JArray ?? [])
            if (source.Load<FontAsset>((string)path) is { } fallback)
                font.Fallbacks.Add(fallback);
        return font;
    }

    protected internal override EngineObject CopyAsset() =>
        new FontAsset(Family, Weight) { Name = Name, Material = Material, Fallbacks = [.. Fallbacks] };
}
