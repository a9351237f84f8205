/*
 * Loads a web texture and fits it into a rounded image. Subclasses call Load with a callback that
 * passes their width and corner radius to Show, and Release when they are done.
 */
using System;

namespace App.Modules.Common.Player.Bubble;

/// <summary>A picture of fixed width in a bubble that follows its height.</summary>
public abstract class RoundPicture : FoldingView
{
    public Image _bgImage, _activeImage;

    WebImagePool.ImageRCResource _imageResource;

    protected void Load(string url, Action<Texture2D> show)
    {
        Release();
        var asked = _imageResource = ImageCache.Instance.LoadWebRCImage(url, "png", ImageCutLevel.High);
        asked.completed += () =>
        {
            // A slow answer to an earlier request, or one after Release, no longer matches and is
            // ignored.
            if (asked == _imageResource && _activeImage != null && asked.Result is { } texture)
                show(texture);
        };
    }

    protected void Show(Texture2D texture, int width, Func<int, float> radius)
    {
        // Multiplies before the integer division: 284 * 600 / 800 is 213.
        int height = width * texture.Height / texture.Width;
        _activeImage.Sprite = new(texture);
        _bgImage.Rect.SizeDelta = new(width, height);
        // A material of its own, so that this size doesn't reach other images sharing it.
        var material = new Material(_activeImage.Material);
        material.SetInt("_Width", width);
        material.SetInt("_Height", height);
        material.SetFloat("_RoundRadius", radius(height));
        material.SetFloat("_Padding", 0);
        _activeImage.Material = material;
    }

    protected void Release()
    {
        _imageResource?.Dispose();
        _imageResource = null;
    }
}
