/*
 * Loads pictures and hands them to callbacks. One overload of SetImage passes on the handle from
 * LoadWebRCImage and keeps it in refrence_ImageRCData until it completes; the three that deal in
 * textures end in Show, which chooses between the picture callback and onError. The two loaders at
 * the end decode their bytes at once and answer null when those don't decode.
 */
using System;
using System.IO;

// One call from the address to the callback.
public partial class WebImagePool
{
    /// <summary>The callback owns the handle.</summary>
    public static ImageRCResource SetImage(string url, string flags, Action<string, string, ImageRCResource> t, string formart = null)
    {
        if (string.IsNullOrEmpty(url))
            return null;
        var image = ImageCache.Instance.LoadWebRCImage(url, formart ?? "png");
        // Added before the callback is hooked up, so that Remove finds it however soon the picture
        // completes.
        refrence_ImageRCData.Add(image);
        image.completed += () =>
        {
            refrence_ImageRCData.Remove(image);
            // Whether the load worked isn't checked here; the receiver has to look at the handle.
            t?.Invoke(url, flags, image);
        };
        return image;
    }

    public static void SetImage(string url, Action<Texture2D> t, Action onError) => SetImage(url, (texture, _) => t?.Invoke(texture), onError);

    public static void SetImage(string url, Action<Texture2D, string> t, Action onError)
    {
        // An empty address calls neither callback.
        if (!string.IsNullOrEmpty(url))
            Show(url, texture => t?.Invoke(texture, url), onError);
    }

    /// <summary>
    /// Domain and url are joined as they are, with no slash between, and t gets the url without the
    /// domain. A failed load stays silent, as onError is null.
    /// </summary>
    public static ImageResource SetImage(string domain, string url, Action<string, Texture2D> t) =>
        string.IsNullOrEmpty(domain) || string.IsNullOrEmpty(url) ? null : Show(domain + url, texture => t?.Invoke(url, texture), null);

    static ImageResource Show(string address, Action<Texture2D> show, Action onError)
    {
        var image = ImageCache.Instance.LoadWebImage(address);
        Refrence(image);
        image.completed += () =>
        {
            Release(image);
            if (image.Target is { } texture)
                show(texture);
            else
                onError?.Invoke();
        };
        return image;
    }

    /// <summary>Null when the file is missing or no picture.</summary>
    public static Texture2D LoadLocalTexture(string file_path, int width, int height)
    {
        if (string.IsNullOrEmpty(file_path))
        {
            YLog.Error("LoadLocalTexture: FilePath = null.");
            return null;
        }
        byte[] bytes = File.ReadAllBytes(file_path);
        try
        {
            return PictureDecoder.Make(PictureDecoder.Read(bytes));
        }
        catch (Exception e)
        {
            YLog.Error($"ImageResource load image failed{file_path} {e.Message}");
            return null;
        }
    }

    internal static Texture2D LoadFromMemory(MemoryStream stream)
    {
        if (stream is not { Length: > 0 })
            return null;
        try
        {
            // ToArray takes the whole stream, wherever its position stands.
            return PictureDecoder.Make(PictureDecoder.Read(stream.ToArray()));
        }
        catch (Exception)
        {
            return null;
        }
    }
}
