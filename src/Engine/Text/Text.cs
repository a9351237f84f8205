namespace Engine;

/// <summary>The plain text component: tags and emoji work as in a label.</summary>
public class Text : Label
{
    public Text()
    {
        FontSize = 14;
        Wrap = true;
    }
}

/// <summary>A label for what people write, emoji included.</summary>
public class EmojiLabel : Label;
