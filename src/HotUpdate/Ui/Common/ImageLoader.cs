/*
 * Fetches pictures through WebImagePool and records each returned resource, so that Dispose can
 * release them together. The methods that take an element go through Show, which hides it if
 * asked, checks the address and gives Load its two callbacks; Set has no element and goes to Load
 * directly. Since answers can come late, Show stamps each request into wanted, and only the newest
 * stamp for an element and texture name may draw or report.
 */
using System;
using System.Collections.Generic;
using ImageRCResource = WebImagePool.ImageRCResource;

/// <summary>Loads web pictures into elements and keeps them until it is disposed together with its owner.</summary>
public class ImageLoader
{
    public class SuccessParma
    {
        public string ImgUrl, Flag;
        public ImageRCResource ImageRcResource;
        public Texture2D Texture2D;
    }

    readonly List<ImageRCResource> _imageRcResources = [];

    /// <summary>What each element is to show at last, by the texture's name in its material.</summary>
    readonly Dictionary<(Graphic Element, string Texture), object> wanted = [];

    public ImageRCResource Set(string url, Action<SuccessParma> success = null, Action failed = null, string formart = null) =>
        IsWeb(url, failed) ? Load(url, formart, failed, success) : null;

    /// <summary>The image is hidden until its picture is there.</summary>
    public ImageRCResource SetImage(Image image, string url, Action<SuccessParma> t = null, Action failed = null, string formart = null, bool needHide = true) =>
        Show(image, url, needHide, t, failed, formart, picture => image.Sprite = new(picture));

    public ImageRCResource SetMaterailImage(Image image, string textureName, string url, Action<SuccessParma> t = null, Action failed = null, string formart = null) =>
        Show(image, url, true, t, failed, formart, picture =>
        {
            // The texture goes into a new Material built from the present or default one, not into
            // the instance the image had, which other elements may use as well.
            image.Material = new Material(image.Material == null ? Graphic.DefaultMaterial : image.Material);
            image.Material.SetTexture(textureName, picture);
        }, textureName);

    public ImageRCResource SetRawImage(RawImage rawImage, string url, Action<SuccessParma> t = null, Action failed = null, string formart = null) =>
        Show(rawImage, url, true, t, failed, formart, picture => rawImage.Texture = picture);

    /// <summary>Fades in when asked.</summary>
    public ImageRCResource SetImageLoadWebRCImage(
        Image image, string url, bool needAnim, float duration, AnimationCurve curve, Action<SuccessParma> t = null, Action failed = null)
    {
        // A fade still running from an earlier picture would go on changing the alpha that Show
        // sets next.
        if (image != null)
            image.KillTweens();
        return Show(image, url, true, shown =>
        {
            shown.Flag = null;
            if (needAnim)
            {
                // Show has already set the alpha to 1 and switched the image on, so the fade has
                // to start over from 0 here.
                image.SetColorAlpha(0);
                image.TweenAlpha(1, duration).SetEase(curve);
            }
            t?.Invoke(shown);
        }, failed, "png", picture => image.Sprite = new(picture));
    }

    ImageRCResource Show(
        Graphic element, string url, bool hides, Action<SuccessParma> shown, Action failed, string format, Action<Texture2D> put, string texture = "")
    {
        // The object's identity marks this request. If A is asked for and then B, B's object
        // replaces A's, so a late A finds IsWanted false and neither draws nor calls back. The
        // stamp is set before the address is tested, so an empty address also cancels an earlier
        // load.
        var mine = new object();
        if (element != null)
            wanted[(element, texture)] = mine;
        bool IsWanted() => element != null && wanted[(element, texture)] == mine;
        if (string.IsNullOrEmpty(url) || element == null)
        {
            failed?.Invoke();
            return null;
        }
        if (hides)
        {
            element.SetColorAlpha(0);
            element.SceneObject.SetActive(false);
        }
        // By now the element may be hidden, and an address refused here leaves it so.
        if (!IsWeb(url, failed))
            return null;
        return Load(url, format, element == null ? null : () =>
        {
            if (IsWanted())
                failed?.Invoke();
        }, result =>
        {
            if (!IsWanted())
                return;
            put(result.Texture2D);
            element.SetColorAlpha(1);
            element.SceneObject.SetActive(true);
            shown?.Invoke(result);
        });
    }

    ImageRCResource Load(string url, string format, Action failed, Action<SuccessParma> done)
    {
        var resource = WebImagePool.SetImage(url, url, (address, flag, picture) =>
        {
            if (picture?.Result is { } texture)
                done?.Invoke(new() { ImgUrl = address, Flag = flag, ImageRcResource = picture, Texture2D = texture });
            else
                failed?.Invoke();
        }, format);
        // Kept even if the picture turns out to be unwanted, because this class releases resources
        // in Dispose and nowhere else.
        _imageRcResources.Add(resource);
        return resource;
    }

    /// <summary>
    /// Runs failed itself when it returns false, so callers just return and must not report again.
    /// </summary>
    static bool IsWeb(string url, Action failed)
    {
        if (!string.IsNullOrEmpty(url) && url.StartsWith("http"))
            return true;
        failed?.Invoke();
        return false;
    }

    public void Dispose()
    {
        foreach (var resource in _imageRcResources)
            resource?.Dispose();
    }
}
