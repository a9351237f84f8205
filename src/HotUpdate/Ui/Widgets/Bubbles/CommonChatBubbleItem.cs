/*
 * Keeps the state of a chat bubble and joins it to the view's events; the setters in the other
 * half of the class do the drawing. Start calls Refresh, which replays the fields through those
 * setters, so a field changed directly shows after the next Refresh. Text, padding and size ranges
 * have no field here, as the text box itself holds them. OnEnable and OnDisable pair the text
 * listener and the tracker.
 */
using System;
using System.Numerics;

/// <summary>A chat message as a speech bubble: text, or a picture that may be covered until it may be seen.</summary>
public partial class CommonChatBubbleItem : UIItemViewRef<APP.CommonChatBubbleItemRef>, IPointerClick
{
    const string ImgEnableMosaic = "_EnableMosaic";

    public Color bgColor = Color.White;
    public float cornerRadius = 30;
    public bool isImageContent;
    public Vector2 imageSizeDelta = Vector2.One;
    public string imageUrl;
    public bool isShowMosaic, isShowArrow, arrowReversed;

    /// <summary>Places the arrow by anchors, else by its position.</summary>
    public bool isSetAnchor = true;

    /// <summary>-1 to 1 across the bubble and up.</summary>
    public float arrowHorizontalOffset, arrowVerticalOffset;

    public Signal onClickBackground = new(), onDestroy = new();
    [Authored] Signal _onClickBtnError = new();

    readonly DrivenRects _tracker = new();
    /// <summary>
    /// Number of the latest picture load; a load with a lower one is out of date.
    /// </summary>
    int request;
    /// <summary>
    /// While isLoading is set the picture is hidden, and wasShown holds whether it is to be visible
    /// afterwards.
    /// </summary>
    bool isLoading, wasShown;

    public RectTransform rectTransform => (RectTransform)Transform;
    public FigmaImage ImgContent => viewRef.ImgContent;
    public AutoResizeTextBox AutoResizeTextBox => viewRef.TxtBox;
    public Label TMPText => viewRef.TxtContent;
    public string TextContent => viewRef.TxtBox.text;

    public string Content
    {
        get => viewRef.TxtBox.text;
        set => viewRef.TxtBox.text = value;
    }

    public Padding Padding
    {
        get => viewRef.TxtBox.padding;
        set => viewRef.TxtBox.padding = value;
    }

    public Vector2 RangeWidth
    {
        get => viewRef.TxtBox.rangeWidth;
        set => viewRef.TxtBox.rangeWidth = value;
    }

    public Vector2 RangeHeight
    {
        get => viewRef.TxtBox.rangeHeight;
        set => viewRef.TxtBox.rangeHeight = value;
    }

    void Start() => Refresh();

    void OnEnable()
    {
        viewRef.TxtBox.onTextValueChanged.Add(OnTextValueChanged);
        // Marks the label's rectangle as driven by this component until OnDisable clears it.
        _tracker.Add(this, viewRef.TxtContent.Rect, Driven.All);
    }

    /// <summary>Shows what its fields say.</summary>
    public void Refresh()
    {
        // Has to come first, since it sets the kind of content that the others ask for. The zero
        // leaves the size to SetImageSizeDelta below.
        SetIsImageContent(isImageContent, Vector2.Zero);
        if (isImageContent)
        {
            SetImageContent(imageUrl, isShowMosaic);
            SetImageSizeDelta(imageSizeDelta);
        }
        else
        {
            SetTextContent(TextContent, true);
        }
        SetBackgroundColor(bgColor);
        SetArrowHorizontalOffset(arrowHorizontalOffset);
        SetArrowVerticalOffset(arrowVerticalOffset);
        SetPadding(Padding);
        SetCornerRadius(cornerRadius);
        // Resets the arrow's scale, so the mirroring has to follow it.
        SetIsShowArrow(isShowArrow);
        SetIsArrowReversed(arrowReversed);
    }

    public void OnTextValueChanged(string text) => SetCornerRadius(cornerRadius);

    public void OnPointerClick(PointerEvent e) => onClickBackground.Invoke();

    /// <summary>A place of the bubble in the world: 1 upper left, 2 upper middle, 4 upper right, 16 to 64 the middle row, 256 to 1024 the lower one.</summary>
    public Vector3 GetAlignmentPosition(int alignment)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rectTransform.GetWorldCorners(corners);
        // The corners run from the lower left through the upper left and upper right to the lower
        // right, so 0 and 2 are opposite and their mean is the centre. A number not listed gives
        // zero.
        var (low, high) = (corners[0], corners[2]);
        return alignment switch
        {
            1 => corners[1],
            2 => (corners[1] + high) / 2,
            4 => high,
            16 => (low + corners[1]) / 2,
            32 => (low + high) / 2,
            64 => (high + corners[3]) / 2,
            256 => low,
            512 => (low + corners[3]) / 2,
            1024 => corners[3],
            _ => Vector3.Zero,
        };
    }

    void OnDisable()
    {
        viewRef.TxtBox.onTextValueChanged.Remove(OnTextValueChanged);
        _tracker.Clear();
    }

    void OnDestroy() => onDestroy.Invoke();
}
