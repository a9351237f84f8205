using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Tasks;
using System.Web;
using Host.Bridge;

namespace Host.Server;

/// <summary>
/// Pictures and sounds over HTTP, for this computer only: "files/" is what people uploaded, "content/" what the program brings.
/// </summary>
public sealed class FileServer : IDisposable
{
    public const long Largest = 100_000_000;

    /// <summary>So much of what was made for somebody stays; the rest is made again.</summary>
    const int MostMade = 8 << 20;

    const int FirstPort = 18610, LastPort = 18699;
    static readonly string[] kinds = ["png", "jpg", "jpeg", "webp", "gif", "mp4", "webm", "mov", "mkv", "mp3", "wav", "ogg", "m4a", "aac"];

    readonly HttpListener listener;
    readonly string uploads, content;
    readonly HostLog log;
    readonly ConcurrentDictionary<string, Promised> promised = new();
    readonly Queue<(Promised Of, int Length)> made = new();
    int madeBytes;
    static readonly ConcurrentDictionary<string, FileServer> open = new();

    public string Address { get; }

    public int Port { get; }

    public bool HasUploads => Directory.EnumerateFiles(uploads).Any();

    /// <summary>Takes the preferred port, or the next free one: addresses with the port in them are stored and cached.</summary>
    public FileServer(string dataFolder, string contentFolder, int preferredPort, HostLog log)
    {
        this.log = log;
        uploads = Path.GetFullPath(Path.Combine(dataFolder, "files"));
        content = Path.GetFullPath(contentFolder);
        Directory.CreateDirectory(uploads);
        foreach (var port in Enumerable.Range(FirstPort, LastPort - FirstPort + 1).Prepend(preferredPort).Where(p => p > 0))
        {
            var candidate = new HttpListener();
            candidate.Prefixes.Add($"http://127.0.0.1:{port}/");
            try { candidate.Start(); }
            catch (HttpListenerException) { continue; }
            (listener, Port, Address) = (candidate, port, $"http://127.0.0.1:{port}/");
            break;
        }
        if (listener == null) throw new IOException($"No free port between {FirstPort} and {LastPort}.");
        open[Address] = this;
        log.Write($"Pictures and sounds at {Address}");
        _ = Task.Run(Listen);
    }

    /// <summary>Keeps the bytes under a name made from them; returns the path to put behind <see cref="Address"/>.</summary>
    public string Save(byte[] bytes, string extension)
    {
        extension = new string((extension ?? "").Where(char.IsAsciiLetterOrDigit).Take(5).ToArray()).ToLowerInvariant();
        var name = Convert.ToHexStringLower(SHA256.HashData(bytes))[..32] + "." + (extension == "" ? "bin" : extension);
        var file = Path.Combine(uploads, name);
        if (new FileInfo(file) is not { Exists: true } kept || kept.Length != bytes.Length)
        {
            var unfinished = file + "." + Guid.NewGuid().ToString("N");
            using (var stream = new FileStream(unfinished, FileMode.CreateNew))
            {
                stream.Write(bytes);
                stream.Flush(flushToDisk: true);
            }
            File.Move(unfinished, file, true);
        }
        return "files/" + name;
    }

    /// <summary>A picture of what a video shows lies beside it.</summary>
    public void SaveStill(string video, byte[] picture) => File.WriteAllBytes(Path.Combine(uploads, Path.ChangeExtension(Path.GetFileName(video), "jpg")), picture);

    /// <summary>Empty without one.</summary>
    public string StillOf(string video) => Path.ChangeExtension(video, "jpg") is { Length: > 0 } still && (Find(still) != null || promised.ContainsKey(Path.GetFileName(still))) ? still : "";

    /// <summary>A path whose bytes are made when somebody asks for them, and again when they were forgotten meanwhile. The same key has the same path.</summary>
    public string Promise(string key, string extension, Func<byte[]> make)
    {
        var name = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(key)))[..32] + "." + extension;
        promised.TryAdd(name, new(make));
        return "files/" + name;
    }

    /// <summary>Null for what nobody has promised.</summary>
    byte[] Made(string path)
    {
        if (!promised.TryGetValue(path.Split('/')[^1], out var one)) return null;
        var bytes = one.Bytes;
        lock (made)
        {
            if (one.IsKept) return bytes;
            one.IsKept = true;
            made.Enqueue((one, bytes.Length));
            for (madeBytes += bytes.Length; madeBytes > MostMade && made.Count > 1; madeBytes -= made.Peek().Length, made.Dequeue()) made.Peek().Of.Forget();
        }
        return bytes;
    }

    sealed class Promised(Func<byte[]> make)
    {
        Lazy<byte[]> bytes = new(make);

        public byte[] Bytes => bytes.Value;

        public bool IsKept;

        public void Forget() => (bytes, IsKept) = (new(make), false);
    }

    /// <summary>Keeps a picture, video or sound that lies on this computer; null when there is none at the path.</summary>
    public string Keep(string path)
    {
        var extension = Path.GetExtension(path ?? "").TrimStart('.').ToLowerInvariant();
        return kinds.Contains(extension) && File.Exists(path) && new FileInfo(path).Length <= Largest ? Save(File.ReadAllBytes(path), extension) : null;
    }

    /// <summary>
    /// Own files are stored without the address, whose port may change. What is neither theirs nor the web's is nothing:
    /// someone's picture must not name a file of whoever looks at it.
    /// </summary>
    public string Absolute(string path) =>
        path.StartsWith("files/") || path.StartsWith("content/") ? Address + path
        : path.StartsWith("http://") || path.StartsWith("https://") ? path
        : "";

    /// <summary>How an address is stored.</summary>
    public string Relative(string address) => address.StartsWith(Address) ? address[Address.Length..] : address;

    /// <summary>The file behind a path of this server, or null.</summary>
    public string Find(string path)
    {
        var parts = path.Split('/', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length < 2 || parts.Any(part => part.StartsWith('.') || part.IndexOfAny(['\\', ':', '\0']) >= 0)) return null;
        var root = parts[0] switch { "files" => uploads, "content" => content, _ => null };
        if (root == null) return null;
        var file = Path.GetFullPath(Path.Combine([root, .. parts[1..]]));
        return file.StartsWith(root + Path.DirectorySeparatorChar, StringComparison.Ordinal) && File.Exists(file) ? file : null;
    }

    public void Dispose()
    {
        if (open.TryRemove(new(Address, this))) listener.Close();
    }

    /// <summary>The same bytes as over HTTP, for whoever is in this program; null for what no server here has.</summary>
    public static async Task<byte[]> ReadNear(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && open.TryGetValue(uri.GetLeftPart(UriPartial.Authority) + "/", out var server) ? await server.Read(uri) : null;

    async Task<byte[]> Read(Uri address)
    {
        var path = Uri.UnescapeDataString(address.AbsolutePath);
        if (Find(path) is not { } file) return Made(path);
        return await PictureSizes.Fit(file, HttpUtility.ParseQueryString(address.Query)["type"]) ?? await File.ReadAllBytesAsync(file);
    }

    async Task Listen()
    {
        while (listener.IsListening)
        {
            HttpListenerContext context;
            try { context = await listener.GetContextAsync(); }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException or InvalidOperationException) { return; }
            _ = Task.Run(() => Answer(context));
        }
    }

    async Task Answer(HttpListenerContext context)
    {
        try
        {
            var bytes = context.Request.HttpMethod is "GET" or "HEAD" ? await Read(context.Request.Url) : null;
            if (bytes == null)
            {
                log.Once($"No file {context.Request.HttpMethod} {context.Request.Url?.AbsolutePath}");
                context.Response.StatusCode = 404;
            }
            else
            {
                context.Response.ContentType = ContentType(bytes, context.Request.Url!.AbsolutePath);
                context.Response.ContentLength64 = bytes.Length;
                context.Response.Headers["Cache-Control"] = "max-age=86400";
                if (context.Request.HttpMethod == "GET") await context.Response.OutputStream.WriteAsync(bytes);
            }
            context.Response.Close();
        }
        catch (Exception e)
        {
            log.Write($"Sending {context.Request.Url?.AbsolutePath} failed: {e.Message}");
            context.Response.Abort();
        }
    }

    static string ContentType(byte[] bytes, string file) => bytes switch
    {
        [0x89, (byte)'P', ..] => "image/png",
        [0xFF, 0xD8, ..] => "image/jpeg",
        [(byte)'R', (byte)'I', (byte)'F', (byte)'F', _, _, _, _, (byte)'W', (byte)'E', ..] => "image/webp",
        _ => Path.GetExtension(file).ToLower(CultureInfo.InvariantCulture) switch
        {
            ".json" => "application/json",
            ".mp3" => "audio/mpeg",
            ".ogg" => "audio/ogg",
            ".wav" => "audio/wav",
            ".mp4" => "video/mp4",
            _ => "application/octet-stream",
        },
    };
}
