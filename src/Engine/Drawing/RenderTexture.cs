using System;
using System.Collections.Generic;
using Silk.NET.OpenGL;

namespace Engine;

public enum RenderFormat { Color, Numbers, Half }

/// <summary>A picture that cameras and passes draw into, with depth and an 8-bit stencil. Begins transparent black.</summary>
public sealed class RenderTexture : Texture
{
    static readonly List<(RenderTexture Texture, int Frame)> pool = [];

    GpuTarget target;

    public RenderFormat Format { get; }

    /// <summary>Samples a pixel, for smooth edges; 1 is plain.</summary>
    public int Samples { get; }

    public bool HasMipmaps { get; }

    public RenderTexture(int width, int height, RenderFormat format = RenderFormat.Color, int samples = 1, bool mipmaps = false)
    {
        Width = Math.Max(width, 1);
        Height = Math.Max(height, 1);
        Format = format;
        Samples = samples;
        HasMipmaps = mipmaps;
    }

    /// <summary>Makes a kept texture anew when it is missing or of another size.</summary>
    internal static void Fit(ref RenderTexture texture, int width, int height, string name, int samples = 1)
    {
        if (texture != null && texture.Width == width && texture.Height == height && texture.Samples == samples)
            return;
        DestroyNow(texture);
        texture = new(width, height, samples: samples) { Name = name };
    }

    /// <summary>One of that kind from the pool. Give it back with <see cref="Return"/>.</summary>
    /// <param name="isEmpty">Cleared; without that it holds whatever was in it, for who fills it anyway.</param>
    public static RenderTexture Borrow(int width, int height, RenderFormat format = RenderFormat.Color, int samples = 1, bool mipmaps = false, bool isEmpty = true)
    {
        for (int i = pool.Count - 1; i >= 0; i--)
        {
            var t = pool[i].Texture;
            if (t == null)
            {
                pool.RemoveAt(i);
                continue;
            }
            if (t.Width != width || t.Height != height || t.Format != format || t.Samples != samples || t.HasMipmaps != mipmaps)
                continue;
            pool.RemoveAt(i);
            // One that was never drawn is clear.
            if (isEmpty && t.target != null)
                t.Clear(Color.Clear);
            return t;
        }
        return new(width, height, format, samples, mipmaps) { Name = "borrowed" };
    }

    public void Return() => pool.Add((this, Time.Frame));

    /// <summary>Forgets those that nobody has wanted for a while.</summary>
    internal static void TrimPool()
    {
        for (int i = pool.Count - 1; i >= 0; i--)
            if (Time.Frame - pool[i].Frame > 120)
            {
                DestroyNow(pool[i].Texture);
                pool.RemoveAt(i);
            }
    }

    internal GpuTarget Target
    {
        get
        {
            if (target != null)
                return target;
            ThrowIfDestroyed();
            Gpu = new() { Kind = (PixelKind)(int)Format, Mipmaps = HasMipmaps };
            return target = new(Gpu, Width, Height, Samples);
        }
    }

    internal override GpuTexture Prepare(CommandList list)
    {
        if (target == null)
            list.Upload(Target.Ensure);
        Gpu.WantedSampling = GpuTexture.Sampling(Filter, Wrap);
        return Gpu;
    }

    public void Clear(Color color)
    {
        var l = color.ToLinear();
        Drawing.List.Add(new PassStart
        {
            Target = Target,
            Width = Width,
            Height = Height,
            Clear = ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit,
            ClearColor = l,
            Srgb = true,
        });
    }

    public void MakeMipmaps()
    {
        var gpu = Gpu;
        if (HasMipmaps && gpu != null)
            Drawing.List.Add(gl =>
            {
                gl.ActiveTexture(TextureUnit.Texture0);
                gl.BindTexture(TextureTarget.Texture2D, gpu.Name);
                gl.GenerateMipmap(TextureTarget.Texture2D);
            });
    }

    static void TakeAlphaOut(uint[] pixels)
    {
        for (int i = 0; i < pixels.Length; i++)
        {
            uint a = pixels[i] >> 24;
            if (a is 0 or 255)
                continue;
            var c = Color.Unpack(pixels[i]).ToLinear();
            pixels[i] = new Color(c.R / c.A, c.G / c.A, c.B / c.A, c.A).ToSrgb().Pack();
        }
    }

    /// <summary>Its pixels as they are now, the bottom row first, colours multiplied by alpha. Waits until all that was asked for before is drawn.</summary>
    public unsafe uint[] ReadPixels(int mip = 0)
    {
        var from = Target;
        int width = Math.Max(Width >> mip, 1), height = Math.Max(Height >> mip, 1);
        var pixels = new uint[width * height];
        if (mip > 0)
            MakeMipmaps();
        Drawing.List.Add(gl =>
        {
            fixed (uint* p = pixels)
            {
                if (mip > 0)
                {
                    gl.BindTexture(TextureTarget.Texture2D, from.Texture.Name);
                    gl.GetTexImage(TextureTarget.Texture2D, mip, PixelFormat.Rgba, PixelType.UnsignedByte, p);
                    return;
                }
                from.BindForReading(gl);
                gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, p);
            }
        });
        Drawing.Finish();
        return pixels;
    }

    /// <summary>A plain texture with the same picture, its colours free of alpha.</summary>
    public Texture2D Read(int mip = 0, bool mipmaps = false) => ToTexture(ReadPixels(mip), Math.Max(Width >> mip, 1), Math.Max(Height >> mip, 1), mipmaps);

    /// <param name="into">A texture that has these pixels already.</param>
    internal Texture2D ToTexture(uint[] pixels, int width, int height, bool mipmaps = false, Texture2D into = null)
    {
        if (Format == RenderFormat.Color)
            TakeAlphaOut(pixels);
        if (into == null)
            return new(pixels, width, height, Format == RenderFormat.Numbers, mipmaps);
        into.Apply();
        return into;
    }

    protected override void OnDestroyed()
    {
        if (target is { } gone)
            Drawing.Free(gone.Free);
        target = null;
        Gpu = null;
    }
}
