/// <summary>How developers' tools look.</summary>
static class ToolLook
{
    /// <summary>
    /// ToolFrame, ToolPanel and ToolField share these, so a change here shows in all three.
    /// </summary>
    public static readonly Color Ink = new(0.23f, 0.16f, 0.23f), Quiet = new(0.55f, 0.48f, 0.53f), White = new(1, 1, 1), Paper = new(1, 0.97f, 0.95f), Coral = new(0.95f, 0.47f, 0.42f), Faint = new(0.92f, 0.86f, 0.86f);

    /// <summary>
    /// Sets no size or place; the caller lays the box out.
    /// </summary>
    public static Image Box(string name, Transform parent, Color color, float radius)
    {
        var box = new SceneObject(name, parent, ui: true).Add<Image>();
        (box.Color, box.Radius) = (color, radius);
        return box;
    }

    /// <summary>Fills its parent.</summary>
    public static Label Word(string text, Transform parent, float size, TextAlign align = TextAlign.Left)
    {
        // Takes no pointer, so that a press on the word reaches the face below it. Callers change
        // size, colour or overflow afterwards where they need to.
        var word = new SceneObject("Word", parent, ui: true).Add<Label>();
        word.Rect.Stretch();
        (word.Text, word.FontSize, word.Color, word.RaycastTarget) = (text, size, Ink, false);
        (word.Align, word.Anchor, word.Overflow) = (align, TextAnchor.Middle, TextOverflow.Ellipsis);
        return word;
    }
}
