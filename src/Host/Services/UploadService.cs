using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>Takes pictures, videos and sounds that the 3D part made, and gives them an address.</summary>
class UploadService : HostService
{
    const long Largest = 100_000_000;
    readonly FileServer files;

    public UploadService(string name, FileServer files, string[] actions, string[] extensions) : base(name)
    {
        this.files = files;
        foreach (var action in actions)
            On(action, async p =>
            {
                var url = await Upload(p.Get("path", ""), extensions);
                return new JObject { ["url"] = url, ["remoteUrl"] = url, ["urlForAccess"] = url, ["taskId"] = p.Get("taskId", "") };
            });
    }

    async Task<string> Upload(string path, string[] extensions)
    {
        if (path.StartsWith("file://")) path = path["file://".Length..];
        var extension = Path.GetExtension(path).TrimStart('.').ToLowerInvariant();
        if (!extensions.Contains(extension)) throw new ServiceError(ServerError.Malformed, "not a file of this kind");
        if (!File.Exists(path)) throw new ServiceError(ServerError.NotFound, "no such file");
        if (new FileInfo(path).Length > Largest) throw new ServiceError(ServerError.Malformed, "the file is too large");
        return files.Address + files.Save(await File.ReadAllBytesAsync(path), extension);
    }
}
