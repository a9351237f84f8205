using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Values of a rectangle that a component sets by itself.</summary>
[Flags]
public enum Driven
{
    None = 0,
    Position = 1,
    Width = 2,
    Height = 4,
    Size = Width | Height,
    Anchors = 8,
    Pivot = 16,
    Scale = 32,
    Rotation = 64,
    All = 127,
}

/// <summary>Marks rectangles whose values one component owns, until it clears them.</summary>
public sealed class DrivenRects
{
    readonly List<RectTransform> rects = [];

    public void Add(Component driver, RectTransform rect, Driven values)
    {
        if (!ReferenceEquals(rect.Driver, driver))
        {
            rect.Driver = driver;
            rect.Driven = Driven.None;
            rects.Add(rect);
        }
        rect.Driven |= values;
    }

    public void Clear()
    {
        foreach (var rect in rects)
        {
            rect.Driver = null;
            rect.Driven = Driven.None;
        }
        rects.Clear();
    }
}
