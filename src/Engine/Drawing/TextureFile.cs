/*
 * Turns encoded pictures into textures, and textures back into PNG or JPEG bytes. Rows are turned
 * over both ways, because the codec puts the top row first and a texture the bottom row. Decode
 * does its work in one call on a managed array, while Loader splits it: Prepare reads and decodes
 * into LooseMemory, and Create only wraps that in a texture. Both ways of decoding check the size
 * the picture claims before they allocate its pixels.
 */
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
        // Trilinear filtering blends between mipmap levels, so it is chosen only where there are
        // some.
        if (mipmaps)
            texture.Filter = TextureFilter.Trilinear;
        return texture;
    }

    /// <summary>Bottom row first. From any thread.</summary>
    public static (uint[] Pixels, int Width, int Height) DecodePixels(ReadOnlySpan<byte> bytes)
    {
        using var data = SKData.CreateCopy(bytes);
        using var codec = Open(data);
        // The size comes from the picture's header, so Count has to refuse it before the array is
        // allocated.
        var pixels = new uint[Count(codec.Info.Width, codec.Info.Height)];
        Decode(codec, pixels);
        return (pixels, codec.Info.Width, codec.Info.Height);
    }

    static SKCodec Open(SKData data) => SKCodec.Create(data) ?? throw new InvalidDataException("not a picture, or a damaged one");

    static unsafe void Decode(SKCodec codec, Span<uint> pixels)
    {
        // Four bytes a pixel with red first, as Texture2D uploads them, and colours not multiplied
        // by alpha.
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        fixed (uint* p = pixels)
        {
            // IncompleteInput passes as well: a file that breaks off early still gives a picture.
            // Any other failure throws.
            var result = codec.GetPixels(info, (nint)p);
            if (result is not (SKCodecResult.Success or SKCodecResult.IncompleteInput))
                throw new InvalidDataException($"a damaged picture ({result})");
        }
        Flip(pixels, info.Width, info.Height);
    }

    /// <summary>How many pixels it has. Throws when those are too many.</summary>
    internal static int Count(int width, int height) => (long)width * height <= MostPixels
        ? width * height
        : throw new InvalidDataException($"a picture of {width} x {height} is too large");

    public static byte[] EncodePng(this Texture2D texture) => Encode(texture, SKEncodedImageFormat.Png, 100);

    /// <summary>Quality from 1 to 100. Transparent places become black.</summary>
    public static byte[] EncodeJpeg(this Texture2D texture, int quality = 75) => Encode(texture, SKEncodedImageFormat.Jpeg, quality);

    /// <summary>
    /// Reads the pixels without changing them, since ReadPixels may hand out the texture's own
    /// array. Where no copy is in memory it waits for the graphics side.
    /// </summary>
    static byte[] Encode(Texture2D texture, SKEncodedImageFormat format, int quality)
    {
        int width = texture.Width, height = texture.Height;
        var pixels = texture.ReadPixels();
        // The top row first.
        using var turned = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        // A view of the bitmap's own memory, so the loop below fills the bitmap directly. With
        // height 3, row 0 is taken from row 2 of the texture.
        var rows = MemoryMarshal.Cast<byte, uint>(turned.GetPixelSpan());
        for (int y = 0; y < height; y++)
            pixels.AsSpan((height - 1 - y) * width, width).CopyTo(rows[(y * width)..]);
        using var pixmap = turned.PeekPixels();
        // PNG loses nothing, so quality counts only for the other format.
        using var data = format == SKEncodedImageFormat.Png
            ? pixmap.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 3))
            : pixmap.Encode(format, quality);
        return data.ToArray();
    }

    /// <summary>
    /// Swaps rows in place from the outside inwards, with one spare row. Of 5 rows, 0 and 4 then 1
    /// and 3 change places, and row 2 stays.
    /// </summary>
    static void Flip(Span<uint> pixels, int width, int height)
    {
        var row = new uint[width];
        for (int top = 0, bottom = height - 1; top < bottom; top++, bottom--)
        {
            var a = pixels.Slice(top * width, width);
            var b = pixels.Slice(bottom * width, width);
            a.CopyTo(row);
            b.CopyTo(a);
            row.CopyTo(b);
        }
    }

    internal sealed class Loader : AssetLoader
    {
        public override unsafe object Prepare(string path, Stream file)
        {
            using var bytes = new LooseMemory((int)file.Length);
            file.ReadExactly(bytes.Of<byte>());
            fixed (byte* p = bytes.Of<byte>())
            {
                // The codec reads straight from the pinned bytes, so they must stay until it is
                // disposed; the usings end in reverse order and see to that.
                using var data = SKData.Create((nint)p, (int)file.Length);
                using var codec = TextureFile.Open(data);
                // Not disposed here, because it leaves with the result and the texture takes it
                // over. Count's limit keeps the product at 200,000,000 bytes, which fits an int.
                var pixels = new LooseMemory(Count(codec.Info.Width, codec.Info.Height) * sizeof(uint));
                Decode(codec, pixels.Of<uint>());
                return (pixels, codec.Info.Width, codec.Info.Height);
            }
        }

        public override EngineObject Create(AssetSource source, object prepared)
        {
            // Unboxing needs exactly the tuple type that Prepare returns; change both together.
            var (pixels, width, height) = ((LooseMemory, int, int))prepared;
            return new Texture2D(pixels, width, height) { Filter = TextureFilter.Trilinear };
        }
    }
}
