using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using KivoroFramework.CKNetwork;

/// <summary>Pictures by their address: fetched once, one texture for all who show it, destroyed when the last one lets go.</summary>
public partial class WebImagePool(string cachePath, int maxDownload) : WebCache(cachePath, maxDownload)
{
    const string Version = "0";
    const int Priority = 100;

    // Stored pictures show at once as long as a frame has time for it; the rest are decoded by workers.
    const double DecodingMilliseconds = 8;
    const long LargeBytes = 200_000;

    double decoded;
    int decodingFrame;

    readonly Dictionary<IWebResource, ImageRCData> textures = [];

    // Files that didn't decode and were deleted; once is enough.
    readonly HashSet<string> dropped = [];

    /// <summary>Marks requests as this app's; a setting of the build.</summary>
    public static string ViewerTag { get; set; } = "kivoro3d";

    /// <summary>The type "astc" or "png", cut to the size in the middle; 0 leaves a side free. Dispose the handle when the picture is no longer shown.</summary>
    public ImageRCResource LoadWebRCImage(string url, string type, int width, int height)
    {
        string address = HttpUtility.ModifyGetParameters(url, new()
        {
            ["type"] = width > 0 || height > 0 ? $"{type}_{width}x{height}" : type ?? "",
            ["cropmode"] = "center",
        });
        var file = GetWebResource(Version, address, PictureNames.OfPicture(address), Priority);
        string tagged = Tag(address);
        if (file.IsDone && file.IsValid && !IsHeld(file) && (decodingFrame == Time.Frame && decoded > DecodingMilliseconds || IsLarge(file)))
            file.PrepareLater(Prepare);
        if (!file.IsDone)
            file.completed += () => ReportFailure(file, tagged);
        if (!textures.TryGetValue(file, out var data))
            textures.Add(file, data = new ImageRCData { res = file });
        return new ImageRCResource(this, data, tagged);
    }

    public ImageRCResource LoadWebRCImage(string url, string type, ImageCutLevel cutLevel) => LoadWebRCImage(url, type, (int)cutLevel, 0);

    public ImageRCResource LoadWebRCImage(string url, string type) => LoadWebRCImage(url, type, 0, 0);

    public ImageRCResource LoadWebRCImage(string url, int width, int height) => LoadWebRCImage(url, "astc", width, height);

    public ImageRCResource LoadWebRCImage(string url, System.Numerics.Vector2 size) =>
        LoadWebRCImage(url, (int)MathF.Round(size.X), (int)MathF.Round(size.Y));

    public ImageRCResource LoadWebRCImage(string url, string blockSize, byte quality, int width, int height) =>
        LoadWebRCImage(HttpUtility.ModifyGetParameters(url, new() { ["blocksize"] = blockSize, ["quality"] = quality.ToString() }), width, height);

    // Decoding is the dear part: done while the file is being written, it costs no frame.
    protected override object Prepare(byte[] data)
    {
        try
        {
            return PictureDecoder.Read(data);
        }
        catch (Exception)
        {
            // Told when somebody asks for the picture.
            return null;
        }
    }

    /// <summary>Null and a line in the log when the file is damaged, which then goes, so that the next load fetches it again.</summary>
    Texture2D Decode(WebResource file)
    {
        string path = file.DiskPath;
        try
        {
            var picture = file.TakePrepared() is ValueTuple<uint[], int, int> ready ? ready : ReadNow(path);
            return PictureDecoder.Make(picture, path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            YLog.Error($"Failed to read image: {path}. Error: {e.Message}");
        }
        catch (Exception e)
        {
            YLog.Error($"ImageResource load image failed: {path} {e.Message}");
        }
        if (dropped.Add(path))
            Drop(file);
        return null;
    }

    (uint[], int, int) ReadNow(string path)
    {
        if (decodingFrame != Time.Frame)
            (decodingFrame, decoded) = (Time.Frame, 0);
        long begin = Stopwatch.GetTimestamp();
        var picture = PictureDecoder.Read(File.ReadAllBytes(path));
        decoded += Stopwatch.GetElapsedTime(begin).TotalMilliseconds;
        return picture;
    }

    // Whoever was told that it is there may ask for it at any time.
    bool IsHeld(WebResource file) => file.prepared != null || textures.ContainsKey(file);

    static bool IsLarge(WebResource file) => new FileInfo(file.DiskPath) is { Exists: true, Length: > LargeBytes };

    static void ReportFailure(IWebResource file, string address)
    {
        if (!file.IsValid)
            BusinessTrackHelper.PhotoError(address, "");
    }

    static string Tag(string address)
    {
        string me = DataManager.GetMyUid();
        return me == "" ? address : $"{address}{(address.Contains('?') ? '&' : '?')}vid={(ViewerTag + me).Md5()}";
    }

    /// <summary>What the handles of one picture share.</summary>
    public class ImageRCData
    {
        public WebResource res;
        public Texture2D texture;
        public int count;
    }
}
