/*
 * Turns a picture request into one shared TextureCacheEntry, fills it, and frees the texture when
 * no element holds it any more. GetOrCreateCacheEntry finds the entry in TextureCache or starts
 * Load, which reads an asset, a local file, the disk cache or the network. Callers await
 * entry.Loading and then look at entry.Texture, because Load catches its exceptions and leaves the
 * texture null. GiveUp ends a load that nobody waits for, while Leave and the end of Load destroy
 * what nobody shows. Reading and decoding run in Task.Run, but the dictionaries have no lock and
 * are changed outside it.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using System.Threading;
using System.Threading.Tasks;
using KivoroFramework.CKNetwork;
using KivoroFramework.Utility;

namespace Extension;

public static partial class ImageExtension
{
    public const string WebCacheDir = "Cache/LogicImagePool";

    static readonly Dictionary<string, TextureCacheEntry> TextureCache = [];
    static readonly Dictionary<string, (Texture2D Texture, AssetHandleWrapper Handle)> DefaultImageCache = [];

    static ImageExtension() => TestReset.Register(static () =>
    {
        foreach (var entry in TextureCache.Values)
            entry.Abandoned.Cancel();
        TextureCache.Clear();
        DefaultImageCache.Clear();
    });

    /// <summary>Pictures in memory.</summary>
    public static int Count => TextureCache.Count;

    static bool IsRemoteOrMobileLocal(string url) => url.StartsWith("http") || url.StartsWith("file");

    /// <summary>The address with the size that is wanted, cut in the middle.</summary>
    static string GetRemoteRequestUrl(string url, string type, Vector2 size)
    {
        // With type "astc", a size of 100.4 by 50 gives "astc_100x50". The bare "astc" is sent
        // only when both sides round to less than 1, so 0 by 50 still gives "astc_0x50".
        int width = (int)MathF.Round(size.X), height = (int)MathF.Round(size.Y);
        return HttpUtility.ModifyGetParameters(url, new()
        {
            ["type"] = width < 1 && height < 1 ? type : $"{type}_{width}x{height}",
            ["cropmode"] = "center",
        });
    }

    static string GetWebCachePath(string address) => Path.Combine(Dirs.DataDir(WebCacheDir), PictureNames.OfPicture(address));

    /// <summary>The entry of the picture, with the graphic among those who wait for it. The first one starts the load.</summary>
    static TextureCacheEntry GetOrCreateCacheEntry(Graphic graphic, string url, Vector2 size, string type, string caller, int failures)
    {
        // The phone app hands over plain paths, too.
        if (Path.IsPathFullyQualified(url))
            url = new Uri(url).AbsoluteUri;
        bool isWeb = IsRemoteOrMobileLocal(url);
        // The size is part of the key, so one url can have several entries: a 40 by 40 element
        // without a given size asks for 80 by 80 and shares only with requests for that size.
        string key = isWeb ? GetRemoteRequestUrl(url, type, size == Vector2.Zero ? graphic.Rect.Rect.Size * 2 : size) : url;
        if (TextureCache.TryGetValue(key, out var entry))
        {
            entry.AddGraphic(graphic);
            return entry;
        }
        // Both the entry and its graphic must be in place before Load starts. Load runs at once up
        // to its first real wait, and at its end it destroys an entry without a living graphic.
        TextureCache.Add(key, entry = new(key));
        entry.AddGraphic(graphic);
        entry.Loading = Load(entry, url, isWeb, entry.Abandoned.Token, caller, failures);
        return entry;
    }

    static async Task Load(TextureCacheEntry entry, string url, bool isWeb, CancellationToken token, string caller, int failures)
    {
        try
        {
            entry.Texture = isWeb ? await LoadRemoteImageAsync(url, entry, token) : await LoadAssetImageAsync(entry);
            if (isWeb && entry.Texture != null)
                entry.Texture.Name = caller + Path.GetFileName(url.Split('?')[0]);
        }
        catch (OperationCanceledException)
        {
            // Nobody waits for it any more.
        }
        catch (Exception e)
        {
            string what = $"Load image failed for url: {url}, error: {e.Message}";
            if (failures == 0)
                YLog.Error(what);
            else
                YLog.Debug(what);
        }
        // Reached after success, failure and cancellation alike. An entry without a texture leaves
        // the cache, so the next request for the same key starts a new load instead of finding the
        // failed one.
        if (entry.Texture == null || !entry.HasAliveGraphic())
            DestroyTextureEntry(entry);
    }

    static async Task<Texture2D> LoadAssetImageAsync(TextureCacheEntry entry)
    {
        // The handle is stored before the asset is looked at, so DestroyTextureEntry can release
        // it even when the asset is neither a sprite nor a texture and the result is null.
        entry.Handle = await ResourcesMgr.LoadUniAssetByHandle<EngineObject>(entry.Key);
        return entry.Handle.AssetObject is Sprite sprite ? sprite.Texture as Texture2D : entry.Handle.AssetObject as Texture2D;
    }

    static async Task<Texture2D> LoadRemoteImageAsync(string url, TextureCacheEntry entry, CancellationToken token)
    {
        if (url.StartsWith("file"))
            return PictureDecoder.Make(await Task.Run(() => PictureDecoder.Read(File.ReadAllBytes(new Uri(url).LocalPath)), token));
        string path = GetWebCachePath(entry.Key);
        if (File.Exists(path))
        {
            // A stored file that can't be read or decoded is deleted, and the code goes on to the
            // download below. Cancellation is let through, as it says nothing about the file.
            try
            {
                return PictureDecoder.Make(await Task.Run(() => PictureDecoder.Read(File.ReadAllBytes(path)), token));
            }
            catch (Exception e) when (e is not OperationCanceledException)
            {
                YLog.Warning($"A stored picture is damaged and fetched again: {path}, {e.Message}");
                File.Delete(path);
            }
        }
        using var request = new WebRequest(entry.Key);
        // The registration lasts only as long as the request, so a later cancel can't abort a
        // finished one. The check after it reports an abort as cancellation, before it could be
        // taken for a network error.
        await using (token.Register(request.Abort))
            await request;
        token.ThrowIfCancellationRequested();
        if (request.Result != WebResult.Success)
        {
            // Set before the throw, because LoadImageAsync reads it after the load to decide on
            // another try. A lost connection, 429 or 503 is tried again; a 404 is not.
            entry.MayCome = request.Result == WebResult.ConnectionError || request.StatusCode is 408 or 429 or >= 500;
            throw new IOException(request.Error);
        }
        if (request.Bytes.Length == 0)
            return null;
        // Decoding comes before Keep, so bytes that make Read throw never reach the disk cache.
        return PictureDecoder.Make(await Task.Run(() =>
        {
            var picture = PictureDecoder.Read(request.Bytes);
            Keep(path, request.Bytes);
            return picture;
        }, token));
    }

    static void Keep(string path, byte[] bytes)
    {
        try
        {
            SafeFile.Write(path, bytes);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            YLog.Warning($"Write image cache failed: {path}, {e.Message}");
        }
    }

    /// <summary>Kept for the whole run.</summary>
    static bool TryGetDefaultImage(string path, out Texture2D texture)
    {
        texture = null;
        if (string.IsNullOrEmpty(path))
            return false;
        if (!DefaultImageCache.TryGetValue(path, out var kept))
        {
            var handle = ResourcesMgr.LoadAssetSyncByHandle<Texture2D>(path);
            DefaultImageCache.Add(path, kept = (handle.GetAssetObject<Texture2D>(), handle));
        }
        texture = kept.Texture;
        return texture != null;
    }

    /// <summary>One of those who wait doesn't want it any more; the load ends with the last of them.</summary>
    static void GiveUp(TextureCacheEntry entry, Graphic graphic)
    {
        entry.RemoveGraphic(graphic);
        if (entry.Texture != null || entry.HasAliveGraphic())
            return;
        // The entry leaves the cache before the cancel, so a new request can't join a load that is
        // about to end.
        Forget(entry);
        entry.Abandoned.Cancel();
    }

    static void Forget(TextureCacheEntry entry)
    {
        // An abandoned load gets here a second time when it ends. By then another entry may have
        // the same key, and that one must stay.
        if (TextureCache.GetValueOrDefault(entry.Key) == entry)
            TextureCache.Remove(entry.Key);
    }

    internal static void Leave(TextureCacheEntry entry, Graphic graphic)
    {
        entry.RemoveGraphic(graphic);
        // One that still loads looks for itself when it is done.
        if (entry.Texture != null && !entry.HasAliveGraphic())
            DestroyTextureEntry(entry);
    }

    static void DestroyTextureEntry(TextureCacheEntry entry)
    {
        Forget(entry);
        // A texture from an asset belongs to its handle and goes with the release; one decoded
        // here has no handle and is destroyed directly.
        if (entry.Handle != null)
            ResourcesMgr.ReleaseAssetHandle(entry.Handle, "CleanupDestroyedImage");
        else
            EngineObject.DestroyNow(entry.Texture);
        entry.Texture = null;
    }
}
