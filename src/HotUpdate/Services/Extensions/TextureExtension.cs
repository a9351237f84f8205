using System;
using System.Numerics;

public static class TextureExtension
{
    /// <summary>A copy whose pixels can be read.</summary>
    public static Texture2D ToTexture2D(this Texture texture)
    {
        var target = RenderTexture.Borrow(texture.Width, texture.Height);
        try
        {
            Drawing.Copy(texture, target);
            return target.Read();
        }
        finally
        {
            target.Return();
        }
    }

    /// <summary>Each pixel becomes the mean of its neighbours, three times in both directions; nothing stays transparent.</summary>
    public static void Soften(this Texture2D texture)
    {
        const int Reach = 2;
        int width = texture.Width, height = texture.Height;
        var line = new Vector4[Math.Max(width, height)];
        for (int round = 0; round < 3; round++)
        {
            for (int y = 0; y < height; y++)
                Run(y * width, 1, width);
            for (int x = 0; x < width; x++)
                Run(x, width, height);
        }
        texture.Apply();

        void Run(int start, int step, int count)
        {
            for (int i = 0; i < count; i++)
                line[i] = Unpack(texture.Pixels[start + i * step]);
            for (int i = 0; i < count; i++)
            {
                var sum = Vector4.Zero;
                for (int j = -Reach; j <= Reach; j++)
                    sum += line[Math.Clamp(i + j, 0, count - 1)];
                texture.Pixels[start + i * step] = Pack(sum / (Reach * 2 + 1));
            }
        }

        static Vector4 Unpack(uint p) => new(p & 255, p >> 8 & 255, p >> 16 & 255, 255);

        static uint Pack(Vector4 c) => (uint)(c.X + 0.5f) | (uint)(c.Y + 0.5f) << 8 | (uint)(c.Z + 0.5f) << 16 | 0xFF000000;
    }
}
