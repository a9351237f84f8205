/*
 * Holds the name, size and kind of one GL texture and keeps its sampling in step with what the
 * main thread asks for. Allocate makes storage, Upload fills a part of it, and Bind puts it on a
 * unit and applies WantedSampling if that has changed since. A colour target can also hand out
 * Stored, a second object that views the same memory without the sRGB conversion; its GL name is
 * made in its first Bind, and it goes when its source is freed. Objects that were dropped without
 * Free are queued by the finalizer for the drawing thread.
 */
using System;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// Allocate turns these into sRGB bytes, plain bytes, 16-bit floats and 24-bit depth that is
/// compared when sampled.
/// </summary>
enum PixelKind : byte { Color, Numbers, Half, Shadow }

/// <summary>The graphics side of a texture. The main thread passes it around; only the drawing thread touches the name.</summary>
sealed unsafe class GpuTexture
{
    /// <summary>
    /// 0 until Allocate, or for a view until its first Bind.
    /// </summary>
    public uint Name;
    public int Width, Height;
    public PixelKind Kind;
    public bool Mipmaps;

    /// <summary>As the main thread wants it, and as it was set last.</summary>
    public volatile int WantedSampling;
    /// <summary>
    /// The packed value that the GL texture has now; -1 makes the next Bind set everything.
    /// </summary>
    int sampling = -1;

    /// <summary>
    /// Filter in the low four bits, wrap above them: filter 2 with wrap 1 is 2 | 16 = 18, and Bind
    /// takes it apart as 18 &amp; 15 = 2 and 18 &gt;&gt; 4 = 1. A filter has to stay below 16.
    /// </summary>
    public static int Sampling(TextureFilter filter, TextureWrap wrap) => (int)filter | (int)wrap << 4;

    /// <summary>The driver can read a picture's numbers as they are stored.</summary>
    public static bool HasViews;

    /// <summary>The last slow picture that shows it.</summary>
    public int HeldBy;

    /// <summary>A slow picture still shows it: what changes has to become another texture.</summary>
    public bool IsHeld => Drawing.IsHeldBy(HeldBy);

    /// <summary>
    /// The view made from this texture, and for a view the texture it belongs to. A view's kind is
    /// Numbers, so its own Stored is itself.
    /// </summary>
    GpuTexture stored, source;

    /// <summary>The same picture, its colours as they are stored: not turned into light. Only a target has it.</summary>
    public GpuTexture Stored => HasViews && Kind == PixelKind.Color && !Mipmaps ? stored ??= new() { Kind = PixelKind.Numbers, source = this } : this;

    public void Allocate(GL gl, int width, int height, bool isTarget = false)
    {
        // An existing name is used again, with new storage. Not so for a target with fixed
        // storage: that can't be allocated twice, so Free has to come between.
        if (Name == 0)
            Name = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, Name);
        Width = width;
        Height = height;
        var (internalFormat, format, type) = Kind switch
        {
            PixelKind.Color => (InternalFormat.Srgb8Alpha8, PixelFormat.Rgba, PixelType.UnsignedByte),
            PixelKind.Numbers => (InternalFormat.Rgba8, PixelFormat.Rgba, PixelType.UnsignedByte),
            PixelKind.Half => (InternalFormat.Rgba16f, PixelFormat.Rgba, PixelType.HalfFloat),
            _ => (InternalFormat.DepthComponent24, PixelFormat.DepthComponent, PixelType.UnsignedInt),
        };
        // A view can be made only of storage whose size and format are fixed, which TexStorage2D
        // gives. The condition has to agree with the one in Stored.
        if (isTarget && HasViews && Kind == PixelKind.Color && !Mipmaps)
            gl.TexStorage2D(TextureTarget.Texture2D, 1, SizedInternalFormat.Srgb8Alpha8, (uint)width, (uint)height);
        else
            gl.TexImage2D(TextureTarget.Texture2D, 0, internalFormat, (uint)width, (uint)height, 0, format, type, null);
        // Without mipmaps the top level is the only one. If GL expected more, a filter that uses
        // them would find the texture incomplete.
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, Mipmaps ? 1000 : 0);
        if (Kind == PixelKind.Shadow)
        {
            // Sampling gives the result of "reference <= stored depth" instead of the depth
            // itself.
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareMode, (int)GLEnum.CompareRefToTexture);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareFunc, (int)GLEnum.Lequal);
        }
        sampling = -1;
    }

    /// <summary>
    /// One uint for each pixel, rows without gaps. GL reads width * height of them from the pointer
    /// and knows nothing of the span's length, and the region must lie within what Allocate made.
    /// </summary>
    public void Upload(GL gl, int x, int y, int width, int height, ReadOnlySpan<uint> pixels)
    {
        gl.BindTexture(TextureTarget.Texture2D, Name);
        fixed (uint* p = pixels)
            gl.TexSubImage2D(TextureTarget.Texture2D, 0, x, y, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, p);
    }

    public void Bind(GL gl, int unit)
    {
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        // Made this late because the source needs its storage first. The name must be fresh and
        // not yet bound when it becomes a view.
        if (source != null && Name == 0)
        {
            Name = gl.GenTexture();
            gl.TextureView(Name, TextureTarget.Texture2D, source.Name, (GLEnum)SizedInternalFormat.Rgba8, 0, 1, 0, 1);
        }
        gl.BindTexture(TextureTarget.Texture2D, Name);
        // A view follows its source. Read once, as the main thread may change it in between: what
        // is compared is then also what is set.
        int wanted = source == null ? WantedSampling : source.WantedSampling;
        if (wanted == sampling)
            return;
        sampling = wanted;
        var filter = (TextureFilter)(wanted & 15);
        var wrap = (TextureWrap)(wanted >> 4) switch
        {
            TextureWrap.Repeat => TextureWrapMode.Repeat,
            TextureWrap.Mirror => TextureWrapMode.MirroredRepeat,
            _ => TextureWrapMode.ClampToEdge,
        };
        // Trilinear without mipmaps falls through to plain linear; a filter that asks for missing
        // levels would make the texture unusable.
        var min = filter switch
        {
            TextureFilter.Point => Mipmaps ? TextureMinFilter.NearestMipmapNearest : TextureMinFilter.Nearest,
            TextureFilter.Trilinear when Mipmaps => TextureMinFilter.LinearMipmapLinear,
            _ => Mipmaps ? TextureMinFilter.LinearMipmapNearest : TextureMinFilter.Linear,
        };
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)min);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)(filter == TextureFilter.Point ? TextureMagFilter.Nearest : TextureMagFilter.Linear));
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)wrap);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)wrap);
    }

    public void Free(GL gl)
    {
        if (Name != 0)
            gl.DeleteTexture(Name);
        Name = 0;
        // The view shares this memory, so it has to give up its name too. Its next Bind makes a
        // new one from the source.
        stored?.Free(gl);
    }

    /// <summary>
    /// Runs on the collector's thread, which has no context. Queueing the method keeps the object
    /// alive until the drawing thread has called it, before its next list.
    /// </summary>
    ~GpuTexture()
    {
        if (Name != 0)
            GpuThread.Abandoned.Enqueue(Free);
    }
}
