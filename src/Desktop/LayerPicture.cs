using System;
using System.Runtime.InteropServices;
using Engine;
using SkiaSharp;

namespace Desktop;

/// <summary>A layer of the phone app as a texture, painted in place.</summary>
sealed class LayerPicture : IDisposable
{
    GCHandle pin;

    public Texture2D Texture { get; private set; }
    public SKSurface Surface { get; private set; }

    public void Fit(int width, int height)
    {
        if (Texture != null && Texture.Width == width && Texture.Height == height)
            return;
        Dispose();
        Texture = new Texture2D(width, height, linear: true) { Name = "phone layer", Filter = TextureFilter.Point };
        pin = GCHandle.Alloc(Texture.Pixels, GCHandleType.Pinned);
        Surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), pin.AddrOfPinnedObject(), width * 4);
    }

    /// <summary>Paints what has changed; answers where, as a part of the picture, from its lower left.</summary>
    public Rect Paint(Func<SKSurface, SKRectI> paint)
    {
        var changed = paint(Surface);
        if (changed.Width <= 0 || changed.Height <= 0)
            return default;
        Texture.ApplyRows(Math.Max(0, changed.Top), Math.Min(Texture.Height, changed.Bottom) - Math.Max(0, changed.Top));
        float width = Texture.Width, height = Texture.Height;
        return new(changed.Left / width, 1 - changed.Bottom / height, changed.Width / width, changed.Height / height);
    }

    /// <summary>As RGB, from the lower right: what a larger window would go on with. Null where something else shows through.</summary>
    public uint? Corner => Texture.Pixels[^1] is var pixel && pixel >> 24 == 255 ? (pixel & 255) << 16 | pixel & 0xff00 | pixel >> 16 & 255 : null;

    public void Dispose()
    {
        Surface?.Dispose();
        if (pin.IsAllocated)
            pin.Free();
        EngineObject.DestroyNow(Texture);
        Texture = null;
    }
}
