using System;
using System.IO;
using System.Threading.Tasks;

/// <summary>Photos of this device.</summary>
static class PhotoFile
{
    /// <summary>Read beside the frames, which a large one would hold up. Null for what is no picture of the app's own folders.</summary>
    public static async Task<Texture2D> Load(string path)
    {
        var pixels = await Task.Run(() => Read(path));
        return pixels.Item1 == null ? null : PictureDecoder.Make(pixels, path);
    }

    static (uint[], int, int) Read(string path)
    {
        try
        {
            return LocalPictures.Own(path) is { } own ? PictureDecoder.Read(File.ReadAllBytes(own)) : default;
        }
        catch (Exception e)
        {
            YLog.Error("Failed to read in local address：" + path + " " + e.Message);
            return default;
        }
    }
}
