using System;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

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
    LooseMemory file;

    public Texture2D(int width, int height, bool linear = false, bool mipmaps = false)
    {
        IsLinear = linear;
        HasMipmaps = mipmaps;
        Resize(width, height);
    }

    /// <summary>Out of a file: the pixels go when it is drawn.</summary>
    internal Texture2D(LooseMemory file, int width, int height)
    {
        (this.file, Width, Height, HasMipmaps) = (file, width, height, true);
        resized = true;
        ApplyRows(0, height);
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

    /// <summary>Null where the copy in memory was dropped, and for a loaded file.</summary>
    public uint[] Pixels => pixels;

    /// <summary>Its pixels, to read only: those in memory, or else those of the graphics side, which takes a moment.</summary>
    public unsafe uint[] ReadPixels()
    {
        if (pixels != null)
            return pixels;
        ThrowIfDestroyed();
        if (file != null)
            return file.Of<uint>().ToArray();
        var copy = new uint[Width * Height];
        var gpu = Gpu;
        Drawing.List.Add(gl =>
        {
            gl.ActiveTexture(TextureUnit.Texture0);
            gl.BindTexture(TextureTarget.Texture2D, gpu.Name);
            fixed (uint* p = copy)
                gl.GetTexImage(TextureTarget.Texture2D, 0, PixelFormat.Rgba, PixelType.UnsignedByte, p);
        });
        Drawing.Finish();
        return copy;
    }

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
        bool isChanged = changedTo > changedFrom && (pixels ?? (object)file) != null;
        if (isChanged && Gpu is { IsHeld: true } held)
        {
            Drawing.Free(held.Free);
            Gpu = null;
            resized = true;
        }
        Gpu ??= new() { Kind = IsLinear ? PixelKind.Numbers : PixelKind.Color, Mipmaps = HasMipmaps };
        Gpu.WantedSampling = GpuTexture.Sampling(Filter, Wrap);
        if (isChanged && pixels == null)
            UploadFile(list);
        else if (isChanged)
            Upload(list);
        return Gpu;
    }

    void UploadFile(CommandList list)
    {
        var (gpu, file, width, height) = (Gpu, this.file, Width, Height);
        this.file = null;
        changedFrom = changedTo = 0;
        resized = false;
        list.Upload(gl =>
        {
            gpu.Allocate(gl, width, height);
            gpu.Upload(gl, 0, 0, width, height, file.Of<uint>());
            file.Dispose();
            gl.GenerateMipmap(TextureTarget.Texture2D);
        });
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
        // A copy has to last only until it is sent. Arrays of that size would pile up beside the collector's other ones.
        var whole = dropAfterUpload || uploadsInPlace ? pixels : null;
        nint copy = 0;
        if (whole == null)
            unsafe
            {
                copy = (nint)NativeMemory.Alloc((nuint)count, sizeof(uint));
                pixels.AsSpan(from * width, count).CopyTo(new((void*)copy, count));
            }
        if (dropAfterUpload)
            pixels = null;
        uploadsInPlace = false;
        list.Upload(gl =>
        {
            if (allocate)
                gpu.Allocate(gl, width, height);
            unsafe
            {
                gpu.Upload(gl, 0, from, width, count / Math.Max(width, 1), whole != null ? whole : new ReadOnlySpan<uint>((void*)copy, count));
                NativeMemory.Free((void*)copy);
            }
            if (gpu.Mipmaps)
                gl.GenerateMipmap(TextureTarget.Texture2D);
        });
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        file?.Dispose();
        file = null;
    }

    static Texture2D Solid(string name, uint color, bool linear = false)
    {
        var texture = new Texture2D(4, 4, linear) { Name = name };
        Array.Fill(texture.pixels, color);
        return texture;
    }
}
