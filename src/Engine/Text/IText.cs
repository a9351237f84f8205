using System;
using System.Numerics;

namespace Engine;

/// <summary>What texts of the UI and of the scene have in common.</summary>
public interface IText
{
    string Text { get; set; }

    /// <summary>Off: tags are plain text. Use that for what people write.</summary>
    bool Markup { get; set; }
    FontAsset Font { get; set; }
    float FontSize { get; set; }
    Color Color { get; set; }
    TextStyle Style { get; set; }
    bool Wrap { get; set; }
    TextOverflow Overflow { get; set; }
    TextAlign Align { get; set; }
    TextAnchor Anchor { get; set; }

    /// <summary>Left, top, right, bottom; may be negative.</summary>
    Vector4 Margin { get; set; }
    float LineSpacing { get; set; }
    float CharacterSpacing { get; set; }

    /// <summary>Typewriters raise it; the layout stays as it is.</summary>
    int MaxVisibleCharacters { get; set; }

    float PreferredWidth { get; }
    float PreferredHeight { get; }

    /// <summary>The characters in their places, up to date with everything that was set.</summary>
    TextLayout Layout { get; }

    /// <summary>Drawn with this; shared with other texts unless they have their own.</summary>
    Material SharedMaterial { get; set; }

    /// <summary>A copy of the material that only this text uses, made when first asked for.</summary>
    Material OwnMaterial { get; set; }

    /// <summary>After the characters were placed and coloured: may move, turn, hide and paint them.</summary>
    event Action<TextLayout> Arranged;

    /// <summary>Bends the text when it is on. Call <see cref="Rearrange"/> after a change.</summary>
    TextCircle Circle { get; set; }

    /// <summary>Arranges anew although nothing was set.</summary>
    void Rearrange();
}
