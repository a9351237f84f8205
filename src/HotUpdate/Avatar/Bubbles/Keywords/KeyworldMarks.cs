using System;
using App.Common.Localization;
using ImageRCResource = WebImagePool.ImageRCResource;

/// <summary>A web picture of a keyword's part: the last one asked for, and nothing any more once it is let go.</summary>
sealed class KeyworldPicture
{
    ImageRCResource held;

    /// <param name="shown">Gets null for a picture that can't be had.</param>
    public void Load(string url, int width, int height, Action<Texture2D> shown)
    {
        Release();
        if (string.IsNullOrEmpty(url) || !LocalPictures.IsWeb(url))
        {
            shown(null);
            return;
        }
        var mine = held = ImageCache.Instance.LoadWebRCImage(url, width, height);
        mine.completedResult += _ =>
        {
            if (held == mine)
                shown(mine.Result);
        };
    }

    public void Release()
    {
        held?.Dispose();
        held = null;
    }
}

/// <summary>The signs of an activity on a keyword: its icon with a shadow, and the pattern behind.</summary>
sealed class KeyworldMarks(Transform root, Action<Texture> setPattern)
{
    const int IconSize = 172, PatternSize = 256;

    readonly Renderer _icon = root.FindDeep("Icon").Get<Renderer>(), _iconShadow = root.FindDeep("IconShadow").Get<Renderer>();
    readonly KeyworldPicture icon = new(), pattern = new();

    public void SetIcon(string iconPath)
    {
        Show(false);
        if (string.IsNullOrEmpty(iconPath))
            return;
        icon.Load(iconPath, IconSize, IconSize, picture =>
        {
            if (picture == null)
            {
                YLog.Error("LoadWebRCImage is Failed! iconPath = " + iconPath);
                return;
            }
            _icon.Material.SetTexture("_BaseMap", picture);
            _iconShadow.Material.SetTexture("_BaseMap", picture);
            Show(true);
        });
    }

    void Show(bool isShown)
    {
        _icon.SceneObject.SetActive(isShown);
        _iconShadow.SceneObject.SetActive(isShown);
    }

    public void SetBg(string bgPath)
    {
        setPattern(null);
        if (!string.IsNullOrEmpty(bgPath))
            pattern.Load(bgPath, PatternSize, PatternSize, setPattern);
    }

    public void Release()
    {
        Show(false);
        setPattern(null);
        icon.Release();
        pattern.Release();
    }
}
