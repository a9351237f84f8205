/// <summary>
/// Holds the parts of one place tag, which ShowOffLocationRoot changes directly.
/// </summary>
public class ShowOffLocationItem : Behaviour
{
    public Image LocationIcon, EventIcon;
    public Label osm_name;
    public Button RemoveBtn;
    public RectTransform LocationBtn;
    public CanvasGroup canvasGroup;
}
