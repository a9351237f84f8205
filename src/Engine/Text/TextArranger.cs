/*
 * Keeps one TextLayout and redoes only the steps whose inputs changed. Read renews the text when
 * it was forgotten or the font is another object; Arrange calls Read first, then compares
 * rectangle and colour. Other settings are not compared, so whoever changes them must call Forget.
 */
using System;

namespace Engine;

/// <summary>Keeps a text's layout up to date with the least work.</summary>
sealed class TextArranger(bool inScene)
{
    readonly TextLayout layout = new() { Scale = inScene ? 0.1f : 1 };
    FontAsset readWith;
    Rect arrangedIn;
    Color painted;
    bool readDirty = true, arrangeDirty = true;

    /// <summary>Counts up when the characters were placed or painted anew.</summary>
    public int Revision { get; private set; }

    public void Forget(bool text)
    {
        readDirty |= text;
        arrangeDirty = true;
    }

    public TextLayout Read(TextSettings settings)
    {
        var font = settings.Font == null ? FontAsset.Default : settings.Font;
        if (!readDirty && ReferenceEquals(readWith, font))
            return layout;
        readDirty = false;
        readWith = font;
        arrangeDirty = true;
        layout.Read(settings);
        return layout;
    }

    public TextLayout Arrange(TextSettings settings, Rect rect, Color color, Action<TextLayout> arranged)
    {
        Read(settings);
        bool same = !arrangeDirty && rect.X == arrangedIn.X && rect.Y == arrangedIn.Y && rect.Width == arrangedIn.Width && rect.Height == arrangedIn.Height;
        if (same && painted == color)
            return layout;
        Revision++;
        painted = color;
        // Paint overwrites the colours of all characters, so a new colour alone is enough only
        // without a callback; with one, everything is placed again and the callback starts from
        // fresh corners.
        if (same && arranged == null)
        {
            layout.Paint(color);
            return layout;
        }
        arrangeDirty = false;
        arrangedIn = rect;
        layout.Arrange(rect);
        layout.Paint(color);
        // Bending moves the flat corners, so it needs a fresh arrangement each time.
        if (settings.Circle.On)
            settings.Circle.Bend(layout, inScene);
        arranged?.Invoke(layout);
        return layout;
    }

    public float PreferredWidth(TextSettings settings) =>
        Math.Max(Read(settings).PreferredWidth + settings.Margin.X + settings.Margin.Z, 0);

    public float PreferredHeight(TextSettings settings, float width)
    {
        var m = settings.Margin;
        // X and Z are taken from the width, Y and W added to the height: width 100 with X 10 and Z
        // 20 measures at 70.
        return Math.Max(Read(settings).PreferredHeight(Math.Max(width - m.X - m.Z, 0)) + m.Y + m.W, 0);
    }
}
