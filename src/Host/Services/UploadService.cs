/*
 * Registers one handler for each action name it is given, and all of them run Upload with the same
 * list of permitted extensions. Upload checks the kind, existence and size of the file before
 * reading it whole into memory, stores it with the file server, and answers its address.
 */
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>Takes pictures, videos and sounds that the 3D part made, and gives them an address.</summary>
class UploadService : HostService
{
    static readonly string[] videoTypes = ["mp4", "webm", "mov", "mkv"];
    readonly FileServer files;
    readonly string album;

    /// <param name="album">What is saved, and not only uploaded, is also put here for the person.</param>
    public UploadService(string name, FileServer files, string[] actions, string[] extensions, string album = null) : base(name)
    {
        (this.files, this.album) = (files, album);
        foreach (var action in actions)
            On(action, async p =>
            {
                // The action's name decides: one that starts with "save" also puts a copy into the
                // album, if there is one.
                var url = await Upload(p.Get("path", ""), extensions, action.StartsWith("save"));
                return new JObject { ["url"] = url, ["remoteUrl"] = url, ["urlForAccess"] = url, ["taskId"] = p.Get("taskId", "") };
            });
    }

    async Task<string> Upload(string path, string[] extensions, bool forThePerson)
    {
        if (path.StartsWith("file://")) path = path["file://".Length..];
        var extension = Path.GetExtension(path).TrimStart('.').ToLowerInvariant();
        if (!extensions.Contains(extension)) throw new ServiceError(ServerError.Malformed, "not a file of this kind");
        if (!File.Exists(path)) throw new ServiceError(ServerError.NotFound, "no such file");
        if (new FileInfo(path).Length > FileServer.Largest) throw new ServiceError(ServerError.Malformed, "the file is too large");
        var kept = files.Save(await File.ReadAllBytesAsync(path), extension);
        if (videoTypes.Contains(extension) && await Film.Still(path) is { } still) files.SaveStill(kept, still);
        if (forThePerson && album != null)
        {
            Directory.CreateDirectory(album);
            // Takes the stored file's name, not the source's, and replaces a file already there.
            File.Copy(path, Path.Combine(album, Path.GetFileName(kept)), true);
        }
        return files.Address + kept;
    }
}
