/// <summary>Texts that stand before a scene instead of a panel.</summary>
static class TextLooks
{
    const float Width = 0.1f;

    public static void Outline(this Label label)
    {
        label.OutlineColor = Color.Black;
        label.OutlineWidth = Width;
    }

    /// <summary>For labels that read tags: what people write stays text.</summary>
    public static string Plain(string text) => text?.Replace("<", "<noparse><</noparse>");
}
