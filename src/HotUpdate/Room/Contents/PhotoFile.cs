using System;
using System.IO;
using System.Threading.Tasks;

/// <summary>Photos of this device, read beside the frames, which a large one would hold up.</summary>
static class PhotoFile
{
    /// <summary>Null for what is no picture of the app's own folders.</summary>
    /// <param name="longest">A larger one is made smaller.</param>
    public static Task<Texture2D> Load(string path, int longest = int.MaxValue) => Read(LocalPictures.Own(path), path, longest);

    /// <summary>One that the user has just picked, wherever it lies.</summary>
    public static Task<Texture2D> LoadPicked(string path, int longest) => Read(path, path, longest);

    static async Task<Texture2D> Read(string path, string name, int longest)
    {
        var pixels = path == null ? default : await Task.Run(() => Read(path, longest));
        return pixels.Pixels == null ? null : PictureDecoder.Make(pixels, name);
    }

    static (uint[] Pixels, int Width, int Height) Read(string path, int longest)
    {
        try
        {
            return Shrink(PictureDecoder.Read(File.ReadAllBytes(path)), longest);
        }
        catch (Exception e)
        {
            YLog.Error("Failed to read in local address：" + path + " " + e.Message);
            return default;
        }
    }

    /// <summary>By whole steps: each pixel is the mean of a square.</summary>
    static (uint[] Pixels, int Width, int Height) Shrink((uint[] Pixels, int Width, int Height) from, int longest)
    {
        int step = (Math.Max(from.Width, from.Height) - 1) / longest + 1;
        if (step == 1)
            return from;
        var (width, height, count) = (from.Width / step, from.Height / step, (uint)(step * step));
        var small = new uint[width * height];
        for (int i = 0; i < small.Length; i++)
        {
            int corner = i / width * step * from.Width + i % width * step;
            uint red = 0, green = 0, blue = 0, alpha = 0;
            for (int k = 0; k < count; k++)
            {
                uint pixel = from.Pixels[corner + k / step * from.Width + k % step];
                (red, green, blue, alpha) = (red + (pixel & 255), green + (pixel >> 8 & 255), blue + (pixel >> 16 & 255), alpha + (pixel >> 24));
            }
            small[i] = red / count | green / count << 8 | blue / count << 16 | alpha / count << 24;
        }
        return (small, width, height);
    }
}
