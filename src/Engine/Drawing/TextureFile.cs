using System;
using System.IO;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Textures from and to picture files.</summary>
public static class TextureFile
{
    /// <summary>Small files can claim any number; these take 200 MB.</summary>
    const long MostPixels = 50_000_000;

    /// <summary>PNG, JPEG, WebP and whatever else the codec knows.</summary>
    public static Texture2D Decode(ReadOnlySpan<byte> bytes, bool mipmaps = false, bool linear = false)
    {
        var (pixels, width, height) = DecodePixels(bytes);
        return Make(pixels, width, height, mipmaps, linear);
    }

    /// <summary>Takes the pixels over, without a copy.</summary>
    public static Texture2D Make(uint[] pixels, int width, int height, bool mipmaps = false, bool linear = false)
    {
        var texture = new Texture2D(pixels, width, height, linear, mipmaps);
        if (mipmaps)
            texture.Filter = TextureFilter.Trilinear;
        return texture;
    }

    /// <summary>Bottom row first. From any thread.</summary>
    public static (uint[] Pixels, int Width, int Height) DecodePixels(ReadOnlySpan<byte> bytes)
    {
        using var data = SKData.CreateCopy(bytes);
        using var codec = SKCodec.Create(data) ?? throw new InvalidDataException("not a picture, or a damaged one");
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        var pixels = NewPixels(info.Width, info.Height);
        var handle = GCHandle.Alloc(pixels, GCHandleType.Pinned);
        try
        {
            var result = codec.GetPixels(info, handle.AddrOfPinnedObject());
            if (result is not (SKCodecResult.Success or SKCodecResult.IncompleteInput))
                throw new InvalidDataException($"a damaged picture ({result})");
        }
        finally
        {
            handle.Free();
        }
        Flip(pixels, info.Width, info.Height);
        return (pixels, info.Width, info.Height);
    }

    internal static uint[] NewPixels(int width, int height) => (long)width * height <= MostPixels
        ? new uint[width * height]
        : throw new InvalidDataException($"a picture of {width} x {height} is too large");

    public static byte[] EncodePng(this Texture2D texture) => Encode(texture, SKEncodedImageFormat.Png, 100);

    /// <summary>Quality from 1 to 100. Transparent places become black.</summary>
    public static byte[] EncodeJpeg(this Texture2D texture, int quality = 75) => Encode(texture, SKEncodedImageFormat.Jpeg, quality);

    static byte[] Encode(Texture2D texture, SKEncodedImageFormat format, int quality)
    {
        int width = texture.Width, height = texture.Height;
        var pixels = texture.ReadPixels();
        // The top row first.
        using var turned = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        var rows = MemoryMarshal.Cast<byte, uint>(turned.GetPixelSpan());
        for (int y = 0; y < height; y++)
            pixels.AsSpan((height - 1 - y) * width, width).CopyTo(rows[(y * width)..]);
        using var pixmap = turned.PeekPixels();
        using var data = format == SKEncodedImageFormat.Png
            ? pixmap.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 3))
            : pixmap.Encode(format, quality);
        return data.ToArray();
    }

    static void Flip(uint[] pixels, int width, int height)
    {
        var row = new uint[width];
        for (int top = 0, bottom = height - 1; top < bottom; top++, bottom--)
        {
            var a = pixels.AsSpan(top * width, width);
            var b = pixels.AsSpan(bottom * width, width);
            a.CopyTo(row);
            b.CopyTo(a);
            row.CopyTo(b);
        }
    }

    internal sealed class Loader : AssetLoader
    {
        public override object Prepare(string path, byte[] bytes) => DecodePixels(bytes);

        public override EngineObject Create(AssetSource source, object prepared)
        {
            var (pixels, width, height) = ((uint[], int, int))prepared;
            var texture = Make(pixels, width, height, mipmaps: true);
            texture.Apply(dropCopy: true);
            return texture;
        }
    }
}
