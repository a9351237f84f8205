using System;

namespace Engine;

/// <summary>
/// A picture in memory, 8 bits a channel, red first, the bottom row first. Keeps its identity when its size changes.
/// Set pixels, then <see cref="Apply"/>.
/// </summary>
public class Texture2D : Texture
{
    public static readonly Texture2D White = Solid("white", 0xFFFFFFFF);
    public static readonly Texture2D Black = Solid("black", 0xFF000000);

    uint[] pixels;

    public Texture2D(int width, int height, bool linear = false, bool mipmaps = false)
    {
        IsLinear = linear;
        HasMipmaps = mipmaps;
        Resize(width, height);
    }

    /// <summary>Numbers rather than colours: sampled as they stand.</summary>
    public bool IsLinear { get; }

    public bool HasMipmaps { get; }

    /// <summary>Null once the copy in memory was dropped.</summary>
    public uint[] Pixels => pixels;

    public void Resize(int width, int height)
    {
        Width = width;
        Height = height;
        pixels = new uint[width * height];
        Revision++;
    }

    public void SetPixels(ReadOnlySpan<uint> source)
    {
        pixels ??= new uint[Width * Height];
        source.CopyTo(pixels);
    }

    /// <summary>Makes the changes visible; optionally keeps them on the graphics side only.</summary>
    public void Apply(bool dropCopy = false)
    {
        Revision++;
        DropAfterUpload = dropCopy;
    }

    internal bool DropAfterUpload;

    internal void DropPixels() => pixels = null;

    static Texture2D Solid(string name, uint color)
    {
        var texture = new Texture2D(4, 4) { Name = name };
        Array.Fill(texture.pixels, color);
        return texture;
    }
}
