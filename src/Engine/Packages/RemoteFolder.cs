/*
 * Reads small files whole and fetches bundles to disk, from the web or a local folder; LocalPath
 * decides which by returning null for web addresses. Fetch streams what Open gives it into a file
 * aside, hashing on the way, and moves it to its target only if size and hash agree. Failures come
 * out as exceptions, which IsRefusal sorts into lasting ones and those worth another try.
 */
using System;
using System.Buffers;
using System.IO;
using System.Net;
using System.Net.Http;
using System.Security.Cryptography;
using System.Threading;
using System.Threading.Tasks;

namespace Engine;

/// <summary>Where a package's files come from: a web address or a local folder, a relative one counting from the program's packaged files.</summary>
static class RemoteFolder
{
    public const string Unfinished = ".part";

    /// <summary>
    /// No timeout of its own, because each call brings a token with its limit. The 64 MiB cap
    /// concerns answers read whole, as in Read, and not streamed bundles.
    /// </summary>
    static readonly HttpClient client = new() { Timeout = Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = 64 << 20 };

    /// <summary>The source has answered, and will say the same next time: not there, not allowed, damaged.</summary>
    public static bool IsRefusal(Exception e) =>
        e is InvalidDataException or FileNotFoundException or DirectoryNotFoundException or UnauthorizedAccessException
            or HttpRequestException { StatusCode: >= HttpStatusCode.BadRequest and < HttpStatusCode.InternalServerError };

    public static async Task<byte[]> Read(string folder, string file, double timeout)
    {
        if (LocalPath(folder, file) is { } path)
            return await File.ReadAllBytesAsync(path).ConfigureAwait(false);
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(timeout));
        return await client.GetByteArrayAsync(Address(folder, file), limit.Token).ConfigureAwait(false);
    }

    /// <summary>Writes aside, checks, then puts the file in its place.</summary>
    public static async Task Fetch(string folder, BundleInfo bundle, string target, double timeout, Action<long> progress, CancellationToken cancel)
    {
        // The random part keeps two fetches of one target from writing to the same file; staying
        // in the target's folder makes the move a mere rename.
        string aside = target + "." + Guid.NewGuid().ToString("N")[..8] + Unfinished;
        // A first start fetches hundreds.
        var buffer = ArrayPool<byte>.Shared.Rent(1 << 17);
        try
        {
            using var hasher = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
            await using (var to = new FileStream(aside, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0, useAsync: true))
            {
                await using var from = await Open(folder, bundle.FileName, timeout, cancel).ConfigureAwait(false);
                long left = bundle.Size;
                while (true)
                {
                    // A new limit for each read measures silence, not the whole transfer: a slow
                    // file may take minutes as long as bytes keep coming.
                    using var silence = CancellationTokenSource.CreateLinkedTokenSource(cancel);
                    silence.CancelAfter(TimeSpan.FromSeconds(timeout));
                    int count = await from.ReadAsync(buffer, silence.Token).ConfigureAwait(false);
                    // Stops before writing anything beyond the promised size. With Size 100 and
                    // two reads of 60, left goes to 40, then -20, and the check below refuses it,
                    // as it does a short file.
                    if (count == 0 || (left -= count) < 0)
                        break;
                    hasher.AppendData(buffer, 0, count);
                    await to.WriteAsync(buffer.AsMemory(0, count), cancel).ConfigureAwait(false);
                    progress(count);
                }
                if (left != 0 || Convert.ToHexStringLower(hasher.GetHashAndReset()) != bundle.Hash)
                    throw new InvalidDataException($"{bundle.FileName} arrived damaged");
                // The contents must be on the disk before the name is, or a power cut could leave
                // an empty file under the target's name.
                to.Flush(flushToDisk: true);
            }
            File.Move(aside, target, overwrite: true);
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(buffer);
            // After a successful move there is nothing here, and deleting a missing file does
            // nothing.
            File.Delete(aside);
        }
    }

    static async Task<Stream> Open(string folder, string file, double timeout, CancellationToken cancel)
    {
        if (LocalPath(folder, file) is { } path)
            return new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read, bufferSize: 0, useAsync: true);
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(cancel);
        limit.CancelAfter(TimeSpan.FromSeconds(timeout));
        // Returns once the headers are in, so this limit covers the answer's beginning and the
        // body is left to the caller's reads.
        var response = await client.GetAsync(Address(folder, file), HttpCompletionOption.ResponseHeadersRead, limit.Token).ConfigureAwait(false);
        response.EnsureSuccessStatusCode();
        return await response.Content.ReadAsStreamAsync(limit.Token).ConfigureAwait(false);
    }

    static string LocalPath(string folder, string file)
    {
        if (folder.StartsWith("http://", StringComparison.Ordinal) || folder.StartsWith("https://", StringComparison.Ordinal))
            return null;
        // Combine drops what stands before a rooted path, so an absolute folder stays as it is and
        // a relative one lands in the packaged files.
        return Path.Combine(Runtime.PackagedFolder, folder.StartsWith("file://", StringComparison.Ordinal) ? new Uri(folder).LocalPath : folder, file);
    }

    static string Address(string folder, string file) => folder.TrimEnd('/') + "/" + Uri.EscapeDataString(file);
}
