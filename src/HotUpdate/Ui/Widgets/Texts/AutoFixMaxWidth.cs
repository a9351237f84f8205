/// <summary>A box that grows with its text up to a width, then stays and cuts the text. A second label beside it keeps its full width.</summary>
public class AutoFixMaxWidth : Behaviour
{
    /// <summary>Room to grow again once the width was fixed.</summary>
    const int Slack = 10;

    public int textSizeMaxWidth = 500;
    public RectTransform rectTransform;

    /// <summary>Its horizontal mode is switched.</summary>
    public ContentSizeFitter contentSizeFitter;
    [Runtime] public Label t;
    public Label distanceText;
    [Runtime] public HorizontalLayout layout;
    [Runtime] public bool forceUpdate;
    /// <summary>
    /// The width at which the box was last fixed, 0 until then; UpdateAutoSize goes back to it.
    /// </summary>
    [Runtime] public int preSize;

    void OnEnable()
    {
        layout = rectTransform.Get<HorizontalLayout>();
        t = rectTransform.GetInChildren<Label>(includeInactive: true);
    }

    void OnDisable()
    {
        layout = null;
        t = distanceText = null;
    }

    void LateUpdate() => SetSize();

    public void SetSize()
    {
        if (t == null)
            return;
        Layout.Run();
        // A box fixed at a limit of 500 is not below 500, so it skips the measuring until
        // forceUpdate is set or something makes it narrower.
        if (forceUpdate || rectTransform.Size.X < textSizeMaxWidth)
        {
            forceUpdate = false;
            if (Distance is { } free)
                free.Enabled = false;
            SetMode(FitMode.Preferred);
            t.Overflow = TextOverflow.Overflow;
            // Lays out again with nothing held back: a text that needs 300 of 500 ends here, one
            // that needs 620 goes on to be cut.
            Layout.Run();
            if (rectTransform.Size.X < textSizeMaxWidth)
                return;
        }
        if (Distance is { } held)
        {
            held.Enabled = true;
            // With the least width equal to the preferred one, the row cannot squeeze this label,
            // so the main text has to give way.
            held.MinWidth = held.PreferredWidth = distanceText.PreferredWidth;
        }
        preSize = textSizeMaxWidth;
        // The fitter has to let go before the width is written, or the next layout would put its
        // own width back.
        SetMode(FitMode.Unconstrained);
        rectTransform.SetSize(0, textSizeMaxWidth);
        t.Overflow = TextOverflow.Ellipsis;
    }

    /// <summary>
    /// Null without a second label or without a layout element on it; SetSize then leaves that part
    /// out.
    /// </summary>
    LayoutElement Distance => distanceText == null ? null : distanceText.Get<LayoutElement>();

    /// <summary>After another text was set: measures from scratch.</summary>
    public void UpdateText()
    {
        SetMode(FitMode.Preferred);
        if (t == null)
            return;
        // The layout at the start of SetSize can already bring the box back to the limit, and only
        // this flag makes it measure then.
        forceUpdate = true;
        rectTransform.SetSize(0, 0);
    }

    public void UpdateAutoSize(bool isAutoSize)
    {
        if (contentSizeFitter.Horizontal == FitMode.Preferred)
            return;
        if (isAutoSize)
        {
            // A limit of 500 gives 490, which is under the value that SetSize compares with.
            rectTransform.SetSize(0, textSizeMaxWidth - Slack);
            SetMode(FitMode.Preferred);
            return;
        }
        rectTransform.SetSize(0, preSize);
        if (preSize >= textSizeMaxWidth)
            SetMode(FitMode.Unconstrained);
    }

    void SetMode(FitMode mode)
    {
        if (contentSizeFitter.Horizontal != mode)
            contentSizeFitter.Horizontal = mode;
    }
}
