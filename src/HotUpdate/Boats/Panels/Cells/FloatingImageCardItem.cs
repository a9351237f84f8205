/*
 * Fills a photo card for one message and covers the other's photo with squares until isUnlock is
 * set. SetData runs at each filling: it sets colours and buttons, asks for the photo and then
 * writes the shader's values. The photo comes later, through the completed handler, which swaps
 * the texture and calls Fit once more for its shape. shown and _imageRcResource say which photo
 * the card stands for at the moment. The resource and the card's material are given up in
 * OnDestroy.
 */
using System;
using System.Numerics;
using HotUpdate.Application.Module.Floating.MVC.Model;
using ImageRCResource = WebImagePool.ImageRCResource;

namespace KivoroFramework;

/// <summary>A photo. The other's is a handful of coloured squares until one has shown one of one's own.</summary>
public class FloatingImageCardItem : UIItemViewRef<APP.FloatingImageCardItemRef>, IFloatingMessageCell
{
    const string BgWidth = "_Width", BgHeight = "_Height", BgRoundRadius = "_RoundRadius", ImgEnableMosaic = "_EnableMosaic", MosaicSize = "_MosaicSize", Ratio = "_Ratio";
    const float Squares = 9, Roundness = 0.1f;

    /// <summary>
    /// The newest load. The handler compares itself with it, so the answer to a replaced load is
    /// dropped.
    /// </summary>
    ImageRCResource _imageRcResource;
    /// <summary>
    /// The address last asked for, or null after a failure, which lets the next filling ask again.
    /// </summary>
    string shown;

    /// <summary>Each card's own, or one clear photo would uncover all.</summary>
    Material material;

    public void SetData(FloatingChatModel message, bool isUnlock, Action<FloatingChatModel> reply, Action<FloatingChatModel> moment, Action<FloatingChatModel> resend)
    {
        bool isCovered = !message.IsMe && !isUnlock;
        Get<VerticalLayout>().Alignment = message.Side();
        viewRef.ImgBG.Color = message.Bubble();
        viewRef.TxtTitle.Color = viewRef.ImgArrow.Color = message.Letters();
        viewRef.BtnResponse.SceneObject.SetActive(isCovered);
        viewRef.ImgContent.Transform.Find("ImgIcon").SceneObject.SetActive(isCovered);
        viewRef.BtnResend.ShowFor(message, resend);
        viewRef.BtnImg.AddListenerGracefully(() => moment?.Invoke(message));
        viewRef.BtnResponse.AddListenerGracefully(() => moment?.Invoke(message));
        // A file on the device goes before the address on the net.
        _LoadImage(string.IsNullOrEmpty(message.Content.LocalPath) ? message.Content.ImageUri : message.Content.LocalPath);
        RefreshImgContent(isCovered);
        Layout.Rebuild((RectTransform)Transform);
    }

    /// <summary>A new line fills all rows again: what shows already stays.</summary>
    void _LoadImage(string address)
    {
        if (string.IsNullOrEmpty(address) || address == shown)
            return;
        shown = address;
        viewRef.ImgContent.Texture = viewRef.Tex2DDefault;
        // The place's size doubled is what is asked for: 300.7 by 200 gives 600 by 400, as the
        // cast cuts the fraction before the doubling.
        var (before, place) = (_imageRcResource, viewRef.ImgContent.Rect.Rect.Size);
        var asked = _imageRcResource = ImageCache.Instance.LoadWebRCImage(address, "png", (int)place.X * 2, (int)place.Y * 2);
        before?.Dispose();
        asked.completed += () =>
        {
            // By now the row may hold another photo, or be destroyed.
            if (asked != _imageRcResource || this == null)
                return;
            if (asked.Result is not { } texture)
            {
                // Tried again when the rows are filled again.
                shown = null;
                return;
            }
            viewRef.ImgContent.Texture = texture;
            Fit(texture);
        };
    }

    void RefreshImgContent(bool isCovered)
    {
        var photo = viewRef.ImgContent;
        // Copied at the first filling and kept for later ones.
        if (material == null)
            photo.Material = material = new(photo.Material);
        var size = photo.Rect.Rect.Size;
        material.SetFloat(BgWidth, size.X);
        material.SetFloat(BgHeight, size.Y);
        material.SetFloat(BgRoundRadius, Roundness);
        material.SetFloat(MosaicSize, Squares);
        // The shader takes the switch as a number: 1 covers, 0 shows the photo clearly.
        material.SetFloat(ImgEnableMosaic, isCovered ? 1 : 0);
        Fit(photo.Texture);
    }

    /// <summary>Fills the place: what is too long at one side is cut off.</summary>
    void Fit(Texture texture)
    {
        var size = viewRef.ImgContent.Rect.Rect.Size;
        // The photo's shape divided by the place's. A photo of 400 by 200 in a square place gives
        // 2 and so the ratio (0.5, 1): half its width is used and all its height. One of 100 by
        // 200 gives 0.5 and (1, 0.5). Without a texture it is 1, which cuts nothing. The cast to
        // float keeps the division from being one of whole numbers.
        float wide = texture == null ? 1 : texture.Width / (float)texture.Height / (size.X / size.Y);
        material.SetVector(Ratio, new Vector4(MathF.Min(1 / wide, 1), MathF.Min(wide, 1), 1, 1));
    }

    void OnDestroy()
    {
        // A material made with new doesn't go away with the card, so it is destroyed by hand.
        _imageRcResource?.Dispose();
        if (material != null)
            EngineObject.Destroy(material);
    }
}
