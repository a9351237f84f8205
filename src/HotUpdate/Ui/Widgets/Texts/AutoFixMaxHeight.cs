/// <summary>A box that grows with its text up to a height, then stays and cuts the text.</summary>
public class AutoFixMaxHeight : Behaviour
{
    public int textSizeMaxHeight = 500;
    [Runtime] public Label t;
    public RectTransform rectTransform;

    /// <summary>Its vertical mode is switched.</summary>
    public ContentSizeFitter contentSizeFitter;
    [Runtime] public bool forceUpdate;

    void OnEnable() => t = GetInChildren<Label>(includeInactive: true);

    void OnDisable() => t = null;

    void LateUpdate()
    {
        if (t == null)
            return;
        Layout.Run();
        bool grows = forceUpdate || rectTransform.Size.Y < textSizeMaxHeight;
        if (grows)
        {
            forceUpdate = false;
            SetMode(FitMode.Preferred);
            Layout.Run();
            grows = rectTransform.Size.Y < textSizeMaxHeight;
        }
        t.Overflow = grows ? TextOverflow.Overflow : TextOverflow.Ellipsis;
        if (grows)
            return;
        SetMode(FitMode.Unconstrained);
        rectTransform.SetSize(1, textSizeMaxHeight);
    }

    /// <summary>After another text was set: measures from scratch.</summary>
    public void UpdateText()
    {
        SetMode(FitMode.Preferred);
        if (t == null)
            return;
        forceUpdate = true;
        rectTransform.SetSize(1, 0);
    }

    void SetMode(FitMode mode)
    {
        if (contentSizeFitter.Vertical != mode)
            contentSizeFitter.Vertical = mode;
    }
}
