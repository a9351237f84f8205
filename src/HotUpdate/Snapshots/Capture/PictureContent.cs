using System;

/// <summary>Finds what a picture shows, on blocks of eight by eight pixels, and cuts pictures.</summary>
static class PictureContent
{
    public const int Block = 8;

    /// <summary>The average of each block; what is left over at the right and top is ignored.</summary>
    public static uint[] Blocks(Texture2D picture)
    {
        int width = picture.Width / Block, height = picture.Height / Block;
        var blocks = new uint[width * height];
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                blocks[y * width + x] = Average(picture, x * Block, y * Block);
        return blocks;
    }

    static uint Average(Texture2D picture, int left, int bottom)
    {
        uint r = 0, g = 0, b = 0, a = 0;
        for (int y = bottom; y < bottom + Block; y++)
            foreach (uint p in picture.Pixels.AsSpan(y * picture.Width + left, Block))
            {
                r += p & 255;
                g += p >> 8 & 255;
                b += p >> 16 & 255;
                a += p >> 24;
            }
        const uint Half = Block * Block / 2, Count = Block * Block;
        return (r + Half) / Count | (g + Half) / Count << 8 | (b + Half) / Count << 16 | (a + Half) / Count << 24;
    }

    /// <summary>A part of the picture in a new one; what lies outside is transparent.</summary>
    public static Texture2D Cut(Texture2D picture, int left, int bottom, int width, int height)
    {
        var part = new Texture2D(Math.Max(width, 1), Math.Max(height, 1));
        int from = Math.Max(left, 0), to = Math.Min(left + part.Width, picture.Width);
        for (int y = Math.Max(bottom, 0); y < Math.Min(bottom + part.Height, picture.Height) && from < to; y++)
            picture.Pixels.AsSpan(y * picture.Width + from, to - from).CopyTo(part.Pixels.AsSpan((y - bottom) * part.Width + from - left));
        part.Apply();
        return part;
    }
}
