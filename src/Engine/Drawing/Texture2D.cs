using System;
using System.Buffers;

namespace Engine;

/// <summary>
/// A picture in memory, 8 bits a channel, red first, the bottom row first. Keeps its identity when its size changes.
/// Set pixels, then <see cref="Apply"/>.
/// </summary>
public class Texture2D : Texture
{
    public static readonly Texture2D White = Solid("white", 0xFFFFFFFF);
    public static readonly Texture2D Black = Solid("black", 0xFF000000);
    public static readonly Texture2D Clear = Solid("clear", 0);

    /// <summary>A normal map without bumps.</summary>
    public static readonly Texture2D Flat = Solid("flat", 0xFFFF8080, linear: true);

    uint[] pixels;

    public Texture2D(int width, int height, bool linear = false, bool mipmaps = false)
    {
        IsLinear = linear;
        HasMipmaps = mipmaps;
        Resize(width, height);
    }

    /// <summary>Takes the pixels over, without a copy.</summary>
    internal Texture2D(uint[] pixels, int width, int height, bool linear, bool mipmaps)
    {
        (this.pixels, Width, Height, IsLinear, HasMipmaps) = (pixels, width, height, linear, mipmaps);
        resized = uploadsInPlace = true;
        ApplyRows(0, height);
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
        resized = true;
        uploadsInPlace = false;
        ApplyRows(0, height);
    }

    public void SetPixels(ReadOnlySpan<uint> source)
    {
        pixels ??= new uint[Width * Height];
        source.CopyTo(pixels);
    }

    /// <summary>Makes the changes visible; optionally keeps them on the graphics side only.</summary>
    public void Apply(bool dropCopy = false)
    {
        ApplyRows(0, Height);
        dropAfterUpload = dropCopy;
    }

    /// <summary>Makes the changes in some rows visible; cheaper than all of a large picture.</summary>
    public void ApplyRows(int first, int count)
    {
        int last = Math.Min(first + count, Height);
        first = Math.Max(first, 0);
        (changedFrom, changedTo) = changedTo > changedFrom ? (Math.Min(changedFrom, first), Math.Max(changedTo, last)) : (first, last);
        Revision++;
    }

    int changedFrom, changedTo;
    bool resized, dropAfterUpload;

    // What is changed while the drawing thread still reads is applied, and so sent, once more.
    bool uploadsInPlace;

    internal override GpuTexture Prepare(CommandList list)
    {
        bool isChanged = changedTo > changedFrom && pixels != null;
        if (isChanged && Gpu is { IsHeld: true } held)
        {
            Drawing.Free(held.Free);
            Gpu = null;
            resized = true;
        }
        Gpu ??= new() { Kind = IsLinear ? PixelKind.Numbers : PixelKind.Color, Mipmaps = HasMipmaps };
        Gpu.WantedSampling = GpuTexture.Sampling(Filter, Wrap);
        if (isChanged)
            Upload(list);
        return Gpu;
    }

    void Upload(CommandList list)
    {
        var gpu = Gpu;
        int width = Width, height = Height, from = changedFrom, count = (changedTo - changedFrom) * width;
        bool allocate = resized;
        changedFrom = changedTo = 0;
        resized = false;
        if (allocate || dropAfterUpload || uploadsInPlace)
            (from, count) = (0, width * height);
        uint[] copy;
        if (dropAfterUpload)
        {
            copy = pixels;
            pixels = null;
        }
        else if (uploadsInPlace)
        {
            copy = pixels;
        }
        else
        {
            copy = ArrayPool<uint>.Shared.Rent(count);
            pixels.AsSpan(from * width, count).CopyTo(copy);
        }
        bool pooled = !dropAfterUpload && !uploadsInPlace;
        uploadsInPlace = false;
        list.Upload(gl =>
        {
            if (allocate)
                gpu.Allocate(gl, width, height);
            gpu.Upload(gl, 0, from, width, count / Math.Max(width, 1), copy);
            if (gpu.Mipmaps)
                gl.GenerateMipmap(Silk.NET.OpenGL.TextureTarget.Texture2D);
            if (pooled)
                ArrayPool<uint>.Shared.Return(copy);
        });
    }

    static Texture2D Solid(string name, uint color, bool linear = false)
    {
        var texture = new Texture2D(4, 4, linear) { Name = name };
        Array.Fill(texture.pixels, color);
        return texture;
    }
}
