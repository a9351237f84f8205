using System;
using System.IO;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Threading;
using System.Threading.Tasks;

namespace Extension;

/// <summary>
/// Pictures from the web, the phone or the asset packages, into UI elements. Each is loaded once, shared by all who show it,
/// and destroyed with the last of them. Of several requests of one element the last one wins. What the network or a server keeps back
/// shows later, by itself.
/// </summary>
public static partial class ImageExtension
{
    public const string DefaultImagePath = "Assets/IncludeRes/ExportBundle/ui/ui_sprites/ab_common_sprites/head_icon_default.png";

    /// <summary>Without a size it asks for twice the element's. Answers what the element shows in the end; null when it is gone.</summary>
    public static Task<Texture2D> LoadImageFromUrlAsync<T>(
        this T image, string url, Vector2 size = default, string type = "astc", bool isShowDefaultImage = true, string defaultImage = DefaultImagePath,
        CancellationToken cancellationToken = default, [CallerFilePath] string callerFile = "", [CallerLineNumber] int callerLine = 0) where T : Image =>
        LoadImageAsync(
            image, url, size, type, isShowDefaultImage ? defaultImage : null, texture => Show(image, texture), () => Clear(image),
            cancellationToken, FormatCallerInfo(callerFile, callerLine));

    public static Task<Texture2D> LoadImageFromPathAsync<T>(
        this T image, string path, Vector2 size = default, string type = "astc", bool isShowDefaultImage = true, string defaultImage = DefaultImagePath,
        CancellationToken cancellationToken = default, [CallerFilePath] string callerFile = "", [CallerLineNumber] int callerLine = 0) where T : Image =>
        image.LoadImageFromUrlAsync(path, size, type, isShowDefaultImage, defaultImage, cancellationToken, callerFile, callerLine);

    /// <summary>Without a default picture the earlier one stays until the new one is there.</summary>
    public static Task<Texture2D> LoadImageFromUrlAsync(
        this RawImage rawImage, string url, Vector2 size = default, string type = "astc", bool isShowDefaultImage = true, string defaultImage = DefaultImagePath,
        CancellationToken cancellationToken = default, [CallerFilePath] string callerFile = "", [CallerLineNumber] int callerLine = 0) =>
        LoadImageAsync(
            rawImage, url, size, type, isShowDefaultImage ? defaultImage : null, texture => rawImage.Texture = texture, null,
            cancellationToken, FormatCallerInfo(callerFile, callerLine));

    public static Task<Texture2D> LoadImageFromPathAsync(
        this RawImage rawImage, string path, Vector2 size = default, string type = "astc", bool isShowDefaultImage = true, string defaultImage = DefaultImagePath,
        CancellationToken cancellationToken = default, [CallerFilePath] string callerFile = "", [CallerLineNumber] int callerLine = 0) =>
        rawImage.LoadImageFromUrlAsync(path, size, type, isShowDefaultImage, defaultImage, cancellationToken, callerFile, callerLine);

    /// <summary>For what isn't somebody's face: hidden until it is there.</summary>
    public static void ShowFromUrl(this Image image, string url) => _ = image.ShowFromUrlAsync(url);

    /// <inheritdoc cref="ShowFromUrl"/>
    public static async Task ShowFromUrlAsync(this Image image, string url)
    {
        image.Enabled = false;
        await LoadImageAsync(image, url, default, "astc", null, texture =>
        {
            Show(image, texture);
            image.Enabled = true;
        }, () => Clear(image), default, "");
        if (image != null)
            image.Enabled = image.Sprite != null;
    }

    static EngineObject ShownBy(Graphic graphic) => graphic is Image image ? image.Sprite : (graphic as RawImage)?.Texture;

    static string FormatCallerInfo(string file, int line) => string.IsNullOrEmpty(file) ? "" : $"[{Path.GetFileName(file)}:{line}]";

    static void Show(Image image, Texture2D texture) => image.Sprite = new Sprite(texture) { Flags = ObjectFlags.DontSave };

    /// <summary>Only a sprite that was made here.</summary>
    static void Clear(Image image)
    {
        if (image.Sprite is { } sprite && (sprite.Flags & ObjectFlags.DontSave) != 0)
            image.Sprite = null;
    }

    static async Task<Texture2D> LoadImageAsync(
        Graphic graphic, string url, Vector2 size, string type, string standIn, Action<Texture2D> show, Action clear, CancellationToken token, string caller,
        int failures = 0)
    {
        if (graphic == null)
            return null;
        var listener = ImageCleanupListener.Of(graphic);
        var wanted = string.IsNullOrEmpty(url) ? null : GetOrCreateCacheEntry(graphic, url, size, type, caller, failures);
        listener.Want(wanted);
        using var taken = wanted?.Texture != null ? default : token.Register(() =>
        {
            if (wanted == null || listener.Wanted != wanted)
                return;
            listener.Want(null);
            GiveUp(wanted, graphic);
        });
        if (wanted?.Texture == null)
        {
            if (TryGetDefaultImage(standIn, out var picture))
                show(picture);
            else
                clear?.Invoke();
            if (picture != null || clear != null)
                listener.Show(null);
            if (wanted != null)
                await wanted.Loading;
        }
        if (graphic == null)
            return null;
        if (listener.Wanted == wanted && wanted?.Texture != null)
        {
            show(wanted.Texture);
            listener.Show(wanted);
        }
        else if (listener.Wanted == wanted && wanted is { MayCome: true })
        {
            var meanwhile = ShownBy(graphic);
            listener.Again(failures, () =>
            {
                // Somebody may have given it another one.
                if (!token.IsCancellationRequested && ReferenceEquals(ShownBy(graphic), meanwhile))
                    _ = LoadImageAsync(graphic, url, size, type, standIn, show, clear, token, caller, failures + 1);
            });
        }
        return (graphic is Image { Sprite: { IsDestroyed: false } sprite } ? sprite.Texture : (graphic as RawImage)?.Texture) as Texture2D;
    }
}
