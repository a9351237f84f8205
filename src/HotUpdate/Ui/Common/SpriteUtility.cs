/*
 * Converts between sprites, textures and encoded bytes, and resizes textures pixel by pixel.
 * Pixels lie row after row, with column x of row y at y * Width + x, and Apply is called once
 * after they are written. The byte conversions build on SpriteToTexture and TextureToSprite, while
 * ScaleTexture asks Sample for each target pixel.
 */
using System;
using System.Numerics;

namespace KivoroFramework;

/// <summary>Pictures, textures and bytes into one another.</summary>
public static class SpriteUtility
{
    /// <summary>Null and an error when the pixels can't be read.</summary>
    public static Texture2D SpriteToTexture(Sprite sprite)
    {
        try
        {
            var source = sprite.Texture.ToTexture2D();
            var rect = sprite.Rect;
            var copy = new Texture2D((int)rect.Width, (int)rect.Height);
            // A sprite can be a part of a wider texture, so rows are copied one at a time. With a
            // rect at X 10, Y 20 in a source 100 wide, row 0 is read from 20 * 100 + 10 = 2010 and
            // written at 0.
            for (int y = 0; y < copy.Height; y++)
                source.Pixels.AsSpan(((int)rect.Y + y) * source.Width + (int)rect.X, copy.Width).CopyTo(copy.Pixels.AsSpan(y * copy.Width));
            copy.Apply();
            return copy;
        }
        catch (Exception e)
        {
            YLog.Error(e, nameof(SpriteToTexture));
            return null;
        }
    }

    public static Sprite TextureToSprite(Texture2D texture) => new(texture, new(0, 0, texture.Width, texture.Height), Vector2.Zero);

    public static Sprite ByteToSprite(byte[] bytes) => TextureToSprite(TextureFile.Decode(bytes));

    /// <summary>
    /// Null when SpriteToTexture failed, as it logs the error and doesn't throw.
    /// </summary>
    public static byte[] SpriteToBytes(Sprite sprite) => SpriteToTexture(sprite)?.EncodePng();

    /// <summary>Smoothly, to any size.</summary>
    public static Texture2D ScaleTexture(Texture2D source, int width, int height, bool mipmap = false)
    {
        source = source.ToTexture2D();
        var scaled = new Texture2D(width, height, source.IsLinear, mipmap);
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                scaled.Pixels[y * width + x] = Sample(source, (float)x / width, (float)y / height);
        scaled.Apply();
        return scaled;
    }

    static uint Sample(Texture2D source, float u, float v)
    {
        // The half pixel shifts to pixel centres, and the clamp keeps the borders inside. From
        // width 4 to 2, target column 1 has u 0.5 and x 1.5, an even blend of columns 1 and 2;
        // column 0 gives -0.5 and 0.5 - no more than the clamp allows - so it starts from 0.5 * 0
        // = 0.
        float x = Math.Clamp(u * source.Width - 0.5f, 0, source.Width - 1), y = Math.Clamp(v * source.Height - 0.5f, 0, source.Height - 1);
        int left = (int)x, low = (int)y, right = Math.Min(left + 1, source.Width - 1), high = Math.Min(low + 1, source.Height - 1);
        Color At(int column, int row) => Color.Unpack(source.Pixels[row * source.Width + column]);
        return Color.Lerp(Color.Lerp(At(left, low), At(right, low), x - left), Color.Lerp(At(left, high), At(right, high), x - left), y - low).Pack();
    }
}
