/*
 * Writes the look of a bubble to its view, and mostly to the fields from which Refresh can repeat
 * it. SetIsImageContent has to come first, since the picture's setters do little or nothing on a
 * text bubble. Sizes run down a chain: SetImageSizeDelta calls SetPadding, which calls
 * SetCornerRadius, because each result depends on the one before. Loading shares request,
 * isLoading and wasShown with SetIsImageContent, so that a late picture can't undo a newer choice.
 */
using System;
using System.Numerics;
using Extension;

// Each answers the bubble, so that calls can be chained.
public partial class CommonChatBubbleItem
{
    /// <summary>Very short texts get some room at both sides.</summary>
    public CommonChatBubbleItem SetTextContent(string content, bool isTrim = true)
    {
        content ??= "";
        if (isTrim)
            content = content.Trim();
        // "ok" becomes "  ok  ". Trimming comes first, so Refresh can pass the shown text in again
        // without the spaces piling up.
        Content = content.Length <= 2 ? $"  {content}  " : content;
        return this;
    }

    public CommonChatBubbleItem SetIsImageContent(bool isImage, Vector2 sizeDelta)
    {
        isImageContent = isImage;
        viewRef.TxtContent.SceneObject.SetActive(!isImage);
        viewRef.TxtBox.enabled = !isImage;
        // What LoadPicture restores at its end: a bubble turned to text during loading won't show
        // the picture afterwards.
        wasShown = isImage;
        viewRef.ImgContent.SceneObject.SetActive(isImage && !isLoading);
        if (isImage)
            SetPadding(Padding);
        // A zero size means that the present one stays.
        return sizeDelta == Vector2.Zero ? this : SetImageSizeDelta(sizeDelta);
    }

    public CommonChatBubbleItem SetImageContent(string url, bool showMosaic)
    {
        if (!isImageContent)
            return this;
        // Without an address the present picture stays and just the mosaic changes.
        if (!string.IsNullOrEmpty(url))
            LoadPicture(url);
        return SetIsShowMosaic(showMosaic, null);
    }

    /// <summary>Hidden until the picture that was asked for last is there.</summary>
    async void LoadPicture(string url)
    {
        imageUrl = url;
        // Numbers the loads, so that an older one that ends late sees a higher request and leaves
        // the picture hidden for the newer.
        int number = ++request;
        var image = viewRef.ImgContent;
        // During a load the picture is hidden by this method itself, so its state then says
        // nothing about what was wanted.
        if (!isLoading)
            wasShown = image.SceneObject.ActiveSelf;
        isLoading = true;
        image.SceneObject.SetActive(false);
        await image.LoadImageFromUrlAsync(url);
        // The bubble may have been destroyed during the wait.
        if (this == null || number != request)
            return;
        isLoading = false;
        image.SceneObject.SetActive(wasShown);
    }

    public CommonChatBubbleItem SetIsShowMosaic(bool showMosaic, Texture texture = null)
    {
        isShowMosaic = showMosaic;
        var mosaic = viewRef.ImgMosaicContent;
        mosaic.SceneObject.SetActive(showMosaic);
        // A material that nobody has written onto is shared: it stays so for pictures that were never hidden.
        if (showMosaic || viewRef.ImgContent.Material.GetFloat(ImgEnableMosaic) > 0)
            viewRef.ImgContent.Material.SetFloat(ImgEnableMosaic, showMosaic ? 1 : 0);
        if (!showMosaic)
            return this;
        if (texture != null)
            mosaic.Sprite = new(texture);
        var fitter = mosaic.SceneObject.GetOrAdd<AspectRatioFitter>();
        fitter.Mode = AspectMode.FitInParent;
        // The cast keeps the fraction: 300 by 200 gives 1.5, not 1.
        fitter.Ratio = (float)mosaic.MainTexture.Width / mosaic.MainTexture.Height;
        return this;
    }

    public CommonChatBubbleItem SetImageSizeDelta(Vector2 sizeDelta)
    {
        // Kept for a text bubble too, so that it counts once the bubble turns to a picture and is
        // refreshed.
        imageSizeDelta = sizeDelta;
        if (!isImageContent)
            return this;
        viewRef.ImgBG.Rect.SizeDelta = sizeDelta;
        return SetPadding(Padding);
    }

    public CommonChatBubbleItem SetPadding(Padding padding)
    {
        Padding = padding;
        if (!isImageContent)
            return this;
        // The picture is the bubble's size less the padding on each axis. Its corners depend on
        // that size, so they are set again afterwards.
        viewRef.ImgContent.Rect.SizeDelta = imageSizeDelta - new Vector2(padding.Along(0), padding.Along(1));
        return SetCornerRadius(cornerRadius);
    }

    public CommonChatBubbleItem SetPaddingRound(int width) => SetPadding(new(width, width, width, width));

    /// <summary>A picture's corners follow those of the bubble in proportion.</summary>
    public CommonChatBubbleItem SetCornerRadius(float radius)
    {
        cornerRadius = radius;
        viewRef.ImgBG.CornerRadius = new(radius);
        // Scales by the two diagonals: a radius of 30 on a bubble of 300 by 400 gives 30 * 400 /
        // 500 = 24 on a picture of 240 by 320. The lower limit of 1 avoids dividing by zero while
        // the bubble has no size.
        if (isImageContent)
            viewRef.ImgContent.CornerRadius = new(radius * viewRef.ImgContent.Rect.Size.Length() / MathF.Max(viewRef.ImgBG.Rect.Size.Length(), 1));
        return this;
    }

    /// <summary>With or without "#"; what is no colour changes nothing.</summary>
    public CommonChatBubbleItem SetBackgroundColor(string htmlString) =>
        Color.TryParse("#" + htmlString?.TrimStart('#'), out var color) ? SetBackgroundColor(color) : this;

    public CommonChatBubbleItem SetBackgroundColor(Color color)
    {
        bgColor = color;
        viewRef.ImgBG.Color = color;
        viewRef.ImgArrows.Color = color;
        return this;
    }

    public CommonChatBubbleItem SetIsShowArrow(bool isShow)
    {
        isShowArrow = isShow;
        var arrow = viewRef.ImgArrows;
        arrow.SceneObject.SetActive(isShow);
        // Takes back any mirroring, so SetIsArrowReversed has to be called after this.
        arrow.Transform.LocalScale = Vector3.One;
        arrow.Rect.Pivot = new(0.5f, 1);
        return this;
    }

    public CommonChatBubbleItem SetIsArrowReversed(bool isArrowReversed)
    {
        arrowReversed = isArrowReversed;
        viewRef.ImgArrows.Transform.LocalScale = new(isArrowReversed ? -1 : 1, 1, 1);
        return this;
    }

    /// <summary>
    /// Maps -1, 0 and 1 to the anchors 0, 0.5 and 1. The turn depends on the other axis: with the
    /// vertical offset strictly between its ends the arrow sits at a side and gets 90 or -90, else
    /// 180 at the top and 0 at the bottom. SetArrowVerticalOffset sets the same angle by its own
    /// rule, so the later call wins.
    /// </summary>
    public CommonChatBubbleItem SetArrowHorizontalOffset(float offset)
    {
        var arrow = viewRef.ImgArrows.Rect;
        if (isSetAnchor)
            Anchor(arrow, new(offset * 0.5f + 0.5f, Math.Clamp(arrowVerticalOffset * 0.5f + 0.5f, 0, 1)));
        else
            arrow.AnchoredPosition = arrow.AnchoredPosition with { X = rectTransform.Size.X * 0.5f * (offset - 1) };
        bool isBetween = arrowVerticalOffset is > -1 and < 1;
        arrow.LocalEuler = new(0, 0, isBetween ? offset >= 0 ? 90 : -90 : arrowVerticalOffset > 0 ? 180 : 0);
        return this;
    }

    public CommonChatBubbleItem SetArrowVerticalOffset(float offset)
    {
        var arrow = viewRef.ImgArrows.Rect;
        if (isSetAnchor)
            Anchor(arrow, new(arrowHorizontalOffset * 0.5f + 0.5f, offset * 0.5f + 0.5f));
        else
            arrow.AnchoredPosition = arrow.AnchoredPosition with { Y = rectTransform.Size.Y * 0.5f * (offset - 1) };
        bool isBetween = arrowHorizontalOffset is > -1 and < 1;
        arrow.LocalEuler = new(0, 0, isBetween ? offset > 0 ? 180 : 0 : arrowHorizontalOffset >= 0 ? 90 : -90);
        return this;
    }

    static void Anchor(RectTransform arrow, Vector2 anchor)
    {
        // Both anchors on one point with no distance to it put the arrow's pivot exactly there.
        arrow.AnchorMin = arrow.AnchorMax = anchor;
        arrow.AnchoredPosition = Vector2.Zero;
    }

    public CommonChatBubbleItem SetRangeWidth(Vector2 range)
    {
        RangeWidth = range;
        return this;
    }

    public CommonChatBubbleItem SetRangeHeight(Vector2 range)
    {
        RangeHeight = range;
        return this;
    }

    public CommonChatBubbleItem SetIsShowButtonError(bool isShow)
    {
        viewRef.BtnError.SceneObject.SetActive(isShow);
        return this;
    }

    public CommonChatBubbleItem SetClickBackgroundCallback(Action callback) => Replace(onClickBackground, callback);

    public CommonChatBubbleItem SetClickBtnErrorCallback(Action callback)
    {
        // Assigned, not added, so repeated calls don't make one click count twice.
        viewRef.BtnError.onClick = _onClickBtnError.Invoke;
        return Replace(_onClickBtnError, callback);
    }

    public CommonChatBubbleItem SetOnDestroyCallback(Action callback) => Replace(onDestroy, callback);

    /// <summary>
    /// Drops all listeners of the signal, also those added to it elsewhere.
    /// </summary>
    CommonChatBubbleItem Replace(Signal signal, Action callback)
    {
        signal.RemoveAll();
        signal.Add(callback);
        return this;
    }

    public CommonChatBubbleItem SetIsAnchor(bool isSet) => this;
}
