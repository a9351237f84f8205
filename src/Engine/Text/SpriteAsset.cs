using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Engine;

/// <summary>A small picture inside a text. Lengths are parts of the font size.</summary>
public sealed class TextSprite
{
    public string Name = "";
    public int Index;
    public float Width, Height, Advance;

    /// <summary>Its lower edge above the baseline.</summary>
    public float Bottom;

    internal SpriteAsset Owner;
    internal int X, Y, W, H;
}

/// <summary>
/// Pictures for texts, by name ("&lt;sprite name=star&gt;"), by number or by character. With an emoji font it draws
/// that font's characters when they are first needed.
/// </summary>
public sealed class SpriteAsset : EngineObject
{
    const int Cell = 96, Gap = 4, Largest = 4096;

    /// <summary>Middle of the capitals, where sprites are centred.</summary>
    const float Middle = 0.34f;

    static SpriteAsset standard;
    static bool looked;

    readonly Dictionary<string, TextSprite> byName = [];
    readonly Dictionary<string, TextSprite> byText = [];
    readonly Dictionary<string, TextSprite>.AlternateLookup<ReadOnlySpan<char>> byTextSpan;
    readonly List<TextSprite> all = [];
    readonly FontFace face;
    int x = Gap, y = Gap, shelf;

    public SpriteAsset(string name = "sprites")
    {
        Name = name;
        byTextSpan = byText.GetAlternateLookup<ReadOnlySpan<char>>();
        Texture = new Texture2D(512, 512, mipmaps: true) { Name = name, Filter = TextureFilter.Trilinear };
        Material = new Material(TextMaterial.Sprite) { Name = name + " Material" };
        Material.SetTexture("_MainTex", Texture);
    }

    public SpriteAsset(FontFace emoji) : this(emoji.ToString()) => face = emoji;

    public Texture2D Texture { get; }

    public Material Material { get; set; }

    public List<SpriteAsset> Fallbacks = [];

    public IReadOnlyList<TextSprite> Sprites => all;

    /// <summary>The pictures of texts that have none of their own: at first the system's emoji.</summary>
    public static SpriteAsset Default
    {
        get
        {
            if (standard != null || looked)
                return standard;
            looked = true;
            return standard = FromSystem();
        }
        set
        {
            standard = value;
            looked = value != null;
        }
    }

    /// <summary>The system's emoji; null when it has none.</summary>
    public static SpriteAsset FromSystem()
    {
        foreach (var name in new[] { "notocoloremoji", "applecoloremoji", "seguiemj" })
            if (FontFiles.All.TryGetValue(name, out var path))
                return new(FontFace.Open(path));
        return null;
    }

    /// <summary>Room in the text for something that is shown over it.</summary>
    public TextSprite AddBlank(string name, float width, float height = 1.1f) =>
        byName[name] = new() { Name = name, Width = width, Height = height, Advance = width, Bottom = Middle - height / 2 };

    /// <summary>Adds a picture. It is a little higher than the capitals unless <paramref name="height"/>, in parts of the font size, says otherwise.</summary>
    public TextSprite Add(string name, Texture2D picture, float height = 1.1f)
    {
        var sprite = new TextSprite { Name = name, Width = height * picture.Width / picture.Height, Height = height, Bottom = Middle - height / 2 };
        sprite.Advance = sprite.Width + 0.06f;
        using var whole = new SKBitmap(new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        picture.ReadPixels().CopyTo(MemoryMarshal.Cast<byte, uint>(whole.GetPixelSpan()));
        int width = Math.Clamp(picture.Width * Cell / picture.Height, 1, Cell * 4), rows = Math.Min(picture.Height, Cell);
        Store(sprite, whole, width, rows);
        byName[name] = sprite;
        return sprite;
    }

    /// <summary>Makes a picture stand for a character or an emoji sequence.</summary>
    public void Assign(string text, TextSprite sprite) => byText[text] = sprite;

    public TextSprite Find(ReadOnlySpan<char> name)
    {
        if (byName.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out var sprite))
            return sprite;
        foreach (var other in Fallbacks)
            if (other != null && other.Find(name) is { } found)
                return found;
        return null;
    }

    public TextSprite At(int index) => (uint)index < (uint)all.Count ? all[index] : null;

    /// <summary>The picture of an emoji, joined sequences included; null when there is none.</summary>
    public TextSprite ForText(ReadOnlySpan<char> text)
    {
        if (!byTextSpan.TryGetValue(text, out var sprite))
            byText[text.ToString()] = sprite = Draw(text);
        if (sprite != null)
            return sprite;
        foreach (var other in Fallbacks)
            if (other != null && other.ForText(text) is { } found)
                return found;
        return null;
    }

    TextSprite Draw(ReadOnlySpan<char> text)
    {
        if (face == null)
            return null;
        ushort glyph = Shaper.SingleGlyph(face, text);
        if (glyph == 0)
            return null;
        // Colour fonts hold pictures of one size; ask for that size and let the copy be scaled down smoothly.
        using var font = new SKFont(face.Typeface, 109) { Edging = SKFontEdging.Antialias, EmbeddedBitmaps = true };
        using var blob = SKTextBlob.Create(BitConverter.GetBytes(glyph).AsSpan(), SKTextEncoding.GlyphId, font);
        if (blob == null)
            return null;
        using var large = new SKBitmap(new SKImageInfo(144, 144, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(large))
        using (var paint = new SKPaint())
        {
            canvas.Clear();
            canvas.Scale(1, -1, 0, 72);
            canvas.DrawText(blob, 4, 112, paint);
        }
        var sprite = new TextSprite { Name = text.ToString(), Width = 1.22f, Height = 1.22f, Bottom = Middle - 0.61f, Advance = 1.2f };
        Store(sprite, large, Cell, Cell);
        return sprite;
    }

    /// <summary>The picture's first row is its lowest.</summary>
    void Store(TextSprite sprite, SKBitmap picture, int width, int height)
    {
        using var scaled = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using (var image = SKImage.FromBitmap(picture))
        using (var pixmap = scaled.PeekPixels())
            image.ScalePixels(pixmap, new SKSamplingOptions(SKCubicResampler.Mitchell));
        var pixels = MemoryMarshal.Cast<byte, uint>(scaled.GetPixelSpan());
        if (x + width + Gap > Texture.Width)
        {
            x = Gap;
            y += shelf + Gap;
            shelf = 0;
        }
        while (y + height + Gap > Texture.Height || width + 2 * Gap > Texture.Width)
            if (!Grow())
                return;
        shelf = Math.Max(shelf, height);
        sprite.Owner = this;
        sprite.Index = all.Count;
        (sprite.X, sprite.Y, sprite.W, sprite.H) = (x, y, width, height);
        all.Add(sprite);
        for (int row = 0; row < height; row++)
            pixels.Slice(row * width, width).CopyTo(Texture.Pixels.AsSpan((y + row) * Texture.Width + x));
        Bleed(x, y, width, height);
        Texture.ApplyRows(y - 2, height + 4);
        x += width + Gap;
    }

    /// <summary>Transparent pixels take their neighbours' colour, so that smoothing draws no dark rim.</summary>
    void Bleed(int left, int bottom, int width, int height)
    {
        var pixels = Texture.Pixels;
        int stride = Texture.Width;
        for (int round = 0; round < 4; round++)
        {
            for (int py = bottom - 2; py < bottom + height + 2; py++)
                for (int px = left - 2; px < left + width + 2; px++)
                {
                    int at = py * stride + px;
                    if (pixels[at] != 0)
                        continue;
                    uint near = 0;
                    if ((near = pixels[at - 1]) == 0 && (near = pixels[at + 1]) == 0 && (near = pixels[at - stride]) == 0)
                        near = pixels[at + stride];
                    pixels[at] = near & 0x00FFFFFF;
                }
        }
    }

    bool Grow()
    {
        int old = Texture.Width;
        if (old == Largest)
        {
            Log.Error($"The pictures of {Name} no longer fit into one texture; new ones stay blank.");
            return false;
        }
        var pixels = Texture.Pixels;
        Texture.Resize(old * 2, old * 2);
        for (int row = 0; row < old; row++)
            pixels.AsSpan(row * old, old).CopyTo(Texture.Pixels.AsSpan(row * old * 2));
        return true;
    }

    /// <summary>For the form of the file see docs/text.md.</summary>
    internal static SpriteAsset Read(AssetSource source, JObject file)
    {
        string name = System.IO.Path.GetFileNameWithoutExtension(source.Path);
        var sprites = (bool?)file["emoji"] == true ? SpriteAsset.FromSystem() ?? new SpriteAsset() : new SpriteAsset();
        sprites.Name = name;
        foreach (var (sprite, value) in file["sprites"] as JObject ?? [])
        {
            string path = (string)(value as JObject)?["picture"] ?? (value.Type == JTokenType.String ? (string)value : null);
            float height = (float?)(value as JObject)?["height"] ?? 1.1f;
            if (path == null)
                sprites.AddBlank(sprite, (float?)(value as JObject)?["width"] ?? height, height);
            else if (source.Load<Texture2D>(path) is { } picture)
                sprites.Add(sprite, picture, height);
            else
                Log.Error($"{source.Path}: no picture \"{path}\"");
        }
        return sprites;
    }

    protected internal override EngineObject CopyAsset() => throw new NotSupportedException("a sprite asset is shared, not copied");
}
