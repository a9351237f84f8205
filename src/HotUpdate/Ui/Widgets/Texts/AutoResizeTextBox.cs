/*
 * Sizes a box from the preferred size of its label plus padding, held within a range for each
 * axis. OnEnable finds the label, listens for its layout changes and sizes once. After that
 * OnLayoutDirtied reacts to the label, and Update notices changed padding or ranges. Both end in
 * UpdateTextBoxSize, which writes the box, the layout element and, if the label lies on a child,
 * the label's own rect.
 */
using System.Numerics;

/// <summary>A box that follows the size of the text in it, within limits.</summary>
public class AutoResizeTextBox : Behaviour
{
    /// <summary>Lets the letters use a little of the padding.</summary>
    static readonly Vector4 textMargin = new(-0.4f, -4, -0.4f, -4);

    /// <summary>The first text below when none is set.</summary>
    public Label tmpText;
    public Padding padding;

    /// <summary>Least and most.</summary>
    public Vector2 rangeWidth, rangeHeight;


    /// <summary>The text, whenever it has become another one.</summary>
    public Signal<string> onTextValueChanged = new();

    readonly DrivenRects _tracker = new();
    Padding _previousPadding;
    Vector2 _previousRangeWidth, _previousRangeHeight;
    string _previousText;
    /// <summary>
    /// True while UpdateTextBoxSize writes to the label; those writes can dirty its layout, and
    /// without this flag they would start the sizing again.
    /// </summary>
    bool isSizing;

    public RectTransform rectTransform => (RectTransform)Transform;

    /// <summary>Switches the layout element beside it too.</summary>
    public bool enabled
    {
        get => Enabled;
        set
        {
            Enabled = value;
            if (LayoutElement is { } element)
                element.Enabled = value;
        }
    }

    public LayoutElement LayoutElement => Get<LayoutElement>();

    /// <summary>
    /// Without a label this reads as empty, and a written text is dropped.
    /// </summary>
    public string text
    {
        get => tmpText == null ? "" : tmpText.Text;
        set
        {
            if (tmpText != null)
                tmpText.Text = value;
        }
    }

    /// <summary>Whether the text lies on an object of its own below the box.</summary>
    public bool TMPIsSelf => tmpText != null && !ReferenceEquals(tmpText.Transform, Transform) && tmpText.Transform.IsBelow(Transform);

    void OnEnable()
    {
        if (tmpText == null)
            tmpText = GetInChildren<Label>(includeInactive: true);
        if (tmpText == null)
            return;
        tmpText.LayoutDirtied += OnLayoutDirtied;
        _tracker.Add(this, rectTransform, Driven.Size);
        if (TMPIsSelf)
            _tracker.Add(this, tmpText.Rect, Driven.All);
        // Remembers the text found at the start, so that a later layout change with the same text
        // raises no signal.
        _previousText = tmpText.Text;
        UpdateTextBoxSize();
    }

    void OnDisable()
    {
        if (tmpText != null)
            tmpText.LayoutDirtied -= OnLayoutDirtied;
        _tracker.Clear();
    }

    void OnLayoutDirtied()
    {
        if (isSizing || tmpText == null)
            return;
        // The box is sized before the signal goes out, so listeners already find the new size.
        UpdateTextBoxSize();
        if (tmpText.Text == _previousText)
            return;
        // Stored before the call, so a listener that sets yet another text is compared with this
        // one.
        _previousText = tmpText.Text;
        onTextValueChanged.Invoke(_previousText);
    }

    void Update()
    {
        if (tmpText == null)
            return;
        // Padding and ranges are plain fields that report no change, so they are compared with the
        // values of the last sizing.
        if (padding.Along(0) != _previousPadding.Along(0) || padding.Along(1) != _previousPadding.Along(1)
            || Differs(rangeWidth, _previousRangeWidth) || Differs(rangeHeight, _previousRangeHeight))
            UpdateTextBoxSize();
        RemoveFitter(SceneObject);
        RemoveFitter(tmpText.SceneObject);
    }

    /// <summary>
    /// The limit is squared: 1e-10 means a distance of 0.00001.
    /// </summary>
    static bool Differs(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) >= 1e-10f;

    static void RemoveFitter(SceneObject owner)
    {
        if (owner.Get<ContentSizeFitter>() is not { } fitter)
            return;
        // Removed at once rather than at the end of the frame, since a fitter would write the same
        // size as this box.
        EngineObject.DestroyNow(fitter);
        YLog.Warning($"{owner.Name}: a content-size fitter beside an AutoResizeTextBox isn't allowed and was removed");
    }

    public void UpdateTextBoxSize()
    {
        if (tmpText == null || isSizing)
            return;
        isSizing = true;
        (_previousPadding, _previousRangeWidth, _previousRangeHeight) = (padding, rangeWidth, rangeHeight);

        tmpText.Transform.LocalScale = Vector3.One;
        tmpText.Wrap = true;
        tmpText.Margin = textMargin;
        // The margins are negative, so subtracting them adds room: a preferred width of 200 with
        // padding 20 gives 200 + 0.4 + 0.4 + 20 = 220.8, and a range of 100 to 150 makes it 150.
        float width = Within(tmpText.PreferredWidth - textMargin.X - textMargin.Z + padding.Along(0), rangeWidth);
        float textWidth = width - padding.Along(0);
        // Asked only once the width is final, because the limit on the width decides how many
        // lines the text wraps into. With 150 wide and padding 20, the height is measured for 130.
        float wanted = tmpText.HeightFor(textWidth) - textMargin.Y - textMargin.W + padding.Along(1);
        float height = Within(wanted, rangeHeight);
        rectTransform.SetSize(0, width);
        rectTransform.SetSize(1, height);
        if (LayoutElement is { } element)
            (element.PreferredWidth, element.PreferredHeight) = (width, height);
        if (TMPIsSelf)
        {
            var inner = tmpText.Rect;
            // Pins the label to the upper left corner, so the padding counts to the right and,
            // with a minus, downwards.
            inner.AnchorMin = inner.AnchorMax = inner.Pivot = new(0, 1);
            inner.AnchoredPosition = new(padding.Left, -padding.Top);
            inner.Size = new(textWidth, height - padding.Along(1));
        }
        // Compares the height before it was limited, as the limited one cannot exceed the range.
        if (wanted > rangeHeight.Y)
            tmpText.Overflow = TextOverflow.Ellipsis;
        isSizing = false;
    }

    /// <summary>
    /// Unlike Math.Clamp this does not throw when the range is the wrong way round; the lower limit
    /// is checked first and wins.
    /// </summary>
    static float Within(float value, Vector2 range) => value < range.X ? range.X : value > range.Y ? range.Y : value;
}
