using System;
using HotUpdate.Application.Module.Floating.MVC.Model;
using ImageRCResource = WebImagePool.ImageRCResource;

namespace KivoroFramework;

/// <summary>A photo. The other's is a handful of coloured squares until one has shown one of one's own.</summary>
public class FloatingImageCardItem : UIItemViewRef<APP.FloatingImageCardItemRef>
{
    const int SquaresWide = 9, SquaresHigh = 7;

    (string Address, bool IsCovered) shown;
    ImageRCResource picture;

    public void SetData(FloatingChatModel message, bool isCovered, Action<FloatingChatModel> tapped)
    {
        viewRef.VLayoutGroup.Alignment = message.IsMe ? ChildAlignment.MiddleRight : ChildAlignment.MiddleLeft;
        viewRef.ImgIcon.SetActive(isCovered);
        viewRef.BtnImg.OnClick.RemoveAll();
        viewRef.BtnImg.OnClick.Add(() => tapped(message));
        // A new line fills all rows again: what shows already stays.
        if (shown != (message.Content.ImageUri, isCovered))
            Load(message.Content.ImageUri, isCovered);
    }

    void Load(string address, bool isCovered)
    {
        shown = (address, isCovered);
        var (before, place) = (picture, viewRef.ImgContent.Rect.Rect.Size);
        viewRef.ImgContent.Sprite = null;
        var asked = picture = isCovered
            ? ImageCache.Instance.LoadWebRCImage(address, "png", SquaresWide, SquaresHigh)
            : ImageCache.Instance.LoadWebRCImage(address, "png", (int)place.X * 2, (int)place.Y * 2);
        before?.Dispose();
        asked.completed += () =>
        {
            if (asked != picture || this == null || asked.Result is not { } texture)
                return;
            if (isCovered)
                texture.Filter = TextureFilter.Point;
            viewRef.ImgContent.Sprite = new(texture);
        };
    }

    void OnDestroy() => picture?.Dispose();
}
