namespace Engine;

/// <summary>A label that starts small.</summary>
public class Text : Label
{
    public Text() => FontSize = 14;
}

/// <summary>A label by the name that templates with emoji ask for; all labels draw them.</summary>
public class EmojiLabel : Label;
