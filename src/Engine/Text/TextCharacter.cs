using System.Numerics;

namespace Engine;

/// <summary>One drawn unit of a text: a letter, a mark, an emoji sequence, a blank or a line feed.</summary>
public struct TextCharacter
{
    /// <summary>Where it stands in the text, in UTF-16 units, and how many it takes. An added ellipsis takes none.</summary>
    public int Index, Length;

    /// <summary>The (first) character's code.</summary>
    public int Code;

    public int Line;

    /// <summary>Has something to draw that isn't cut off.</summary>
    public bool Visible;

    public bool IsLineFeed;

    /// <summary>Sits on the character before it, as Thai vowels and tones do.</summary>
    public bool IsMark;

    /// <summary>The edges of the space that it takes in its line. <see cref="Right"/> minus <see cref="Left"/> is its width.</summary>
    public float Left, Right;

    public float Baseline;

    /// <summary>Font size that it is drawn with.</summary>
    public float Size;

    /// <summary>
    /// Corners of its ink; of a blank, its space up to the capitals. After an arrangement these may be moved: the drawing follows them.
    /// </summary>
    public Vector3 BottomLeft, TopLeft, TopRight, BottomRight;

    /// <summary>Height of the ink's top above the baseline and of the ink itself, as measured in a font whose capitals are 65.125 high.</summary>
    public float BearingY, Height;

    /// <summary>Colours of the corners, in the order of the positions.</summary>
    public uint ColorBottomLeft, ColorTopLeft, ColorTopRight, ColorBottomRight;

    internal short Slot, Style;
    internal GlyphCell Cell;
    internal Vector2 Ink;
    internal TextSprite Sprite;

    public readonly float Width => Right - Left;

    public readonly Vector3 Center => (BottomLeft + TopRight) / 2;
}

public struct TextLine
{
    /// <summary>In the list of characters.</summary>
    public int First, Count;

    /// <summary>Without the blanks at its end.</summary>
    public float Width;
    public float Left, Baseline, Ascent, Descent;

    public readonly int Last => First + Count - 1;
}

/// <summary>A part of a text that can be tapped.</summary>
public struct TextLink
{
    public string Id;

    /// <summary>In the list of characters.</summary>
    public int First, Count;
}
