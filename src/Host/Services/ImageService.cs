/*
 * Takes picture uploads through its base class and makes moving pictures out of folders of PNG
 * files with AnimatedWebp.
 */
using System;
using System.IO;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.Services;

sealed class ImageService : UploadService
{
    const double FramesPerSecond = 18;

    /// <summary>
    /// Encoding many pictures takes time, so it runs on a pool thread and not on the caller's.
    /// </summary>
    public ImageService(FileServer files, string album) : base("ImageService", files, ["uploadImage", "uploadWebp", "saveImage"], ["png", "jpg", "jpeg", "webp", "gif"], album) =>
        On("generateAndSaveWebpFromDirectory", p => Task.Run(() => Animate(p.Get("directoryPath", ""), p.Get("outputPath", ""))));

    /// <summary>Turns a folder of numbered pictures into one moving picture in the same folder.</summary>
    static JToken Animate(string folder, string output)
    {
        if (!Directory.Exists(folder)) throw new ServiceError(ServerError.NotFound, "no such folder");
        // The ending must be ".webp" in small letters, and both paths are made full before they
        // are compared.
        if (Path.GetExtension(output) != ".webp" || Path.GetFullPath(Path.GetDirectoryName(output) ?? "") != Path.GetFullPath(folder).TrimEnd(Path.DirectorySeparatorChar))
            throw new ServiceError(ServerError.Malformed, "the moving picture belongs into the same folder");
        var pictures = Directory.GetFiles(folder, "*.png");
        // Ordered by character, "10.png" comes before "2.png", so numbers need leading zeros.
        Array.Sort(pictures, StringComparer.Ordinal);
        try { File.WriteAllBytes(output, AnimatedWebp.Encode(pictures, FramesPerSecond)); }
        catch (InvalidDataException e) { throw new ServiceError(ServerError.Malformed, e.Message); }
        return new JObject { ["path"] = output };
    }
}
