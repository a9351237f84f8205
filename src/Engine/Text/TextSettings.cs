using System;
using System.Numerics;

namespace Engine;

public enum TextAlign { Left, Center, Right, Justified }

public enum TextAnchor { Top, Middle, Bottom, Baseline, Capline }

/// <summary>What happens to text that its rectangle has no room for.</summary>
public enum TextOverflow { Overflow, Ellipsis, Truncate }

[Flags]
public enum TextStyle { Normal = 0, Bold = 1, Italic = 2, Underline = 4, Strikethrough = 8, UpperCase = 16, LowerCase = 32 }

/// <summary>Everything that decides how a text is laid out, wherever it is shown.</summary>
[Serializable]
public sealed class TextSettings
{
    public string Text = "";

    /// <summary>Off: tags are plain text. Use that for what people write.</summary>
    public bool Markup = true;

    public FontAsset Font;
    public SpriteAsset Sprites;
    public float Size = 36;
    public TextStyle Style;

    /// <summary>100 to 900; 0 takes the font's own.</summary>
    public int Weight;

    public TextAlign Align;
    public TextAnchor Anchor;
    public bool Wrap = true;
    public TextOverflow Overflow;

    /// <summary>Hundredths of the font size added between characters, words, lines and paragraphs; may be very negative.</summary>
    public float CharacterSpacing, WordSpacing, LineSpacing, ParagraphSpacing;

    /// <summary>Left, top, right, bottom. Negative ones reach beyond the rectangle.</summary>
    public Vector4 Margin;

    /// <summary>Takes the largest size between the two that fits.</summary>
    public bool AutoSize;
    public float SmallestSize = 18, LargestSize = 72;

    public int MaxVisibleCharacters = int.MaxValue, MaxVisibleLines = int.MaxValue;

    /// <summary>Multiplies the letters' colours: top and bottom, or top left, top right, bottom left, bottom right. Null for none.</summary>
    public Color[] Gradient;

    public TextCircle Circle = new();
}
