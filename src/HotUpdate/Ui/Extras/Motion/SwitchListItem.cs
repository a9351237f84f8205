/// <summary>A row of a <see cref="SwitchList"/> with its text in three sizes.</summary>
public class SwitchListItem : Behaviour
{
    public Label Big, Small, Normal;

    /// <summary>Rows from the top.</summary>
    [Runtime] public int Index;

    /// <summary>Which entry it shows.</summary>
    [Runtime] public int DataIndex;

    public RectTransform rectTransform => (RectTransform)Transform;

    public void SetText(string text) => Big.Text = Small.Text = Normal.Text = text;

    public void SelectItem(bool selected, bool normal)
    {
        Big.SceneObject.SetActive(selected);
        Normal.SceneObject.SetActive(!selected && normal);
        Small.SceneObject.SetActive(!selected && !normal);
    }
}
