/*
 * Lays out a long column from row heights alone and fills views just for the rows near the window.
 * Setting Count or calling Refresh drops tops and marks the shown rows stale; the next arrangement
 * measures again and calls Moved, which also runs at each change of Offset. Moved puts rows out of
 * sight into spare, takes views from there before making new ones, and fills the stale ones again.
 */
using System;
using System.Collections.Generic;
using SkiaSharp;

namespace Host.Shell;

/// <summary>A long list that keeps views only for the rows in sight and hands them on as it scrolls.</summary>
public sealed class RowList : Scroller
{
    readonly Func<View> make;
    readonly Action<View, int> fill;
    readonly Dictionary<int, View> shown = [];
    readonly Stack<View> spare = new();
    readonly List<int> gone = [];
    readonly HashSet<int> stale = [];
    float[] tops = [0];
    int count;

    /// <param name="make">Makes an empty row.</param>
    /// <param name="fill">Writes an item into a row, whatever stood there before.</param>
    public RowList(Func<View> make, Action<View, int> fill)
    {
        this.make = make;
        this.fill = fill;
    }

    /// <summary>
    /// Measure doesn't notice a change to these or to HeightOf, so Refresh has to follow it.
    /// </summary>
    public float RowHeight = 72, Gap;

    /// <summary>A short list stands at the lower end.</summary>
    public bool FromEnd;

    public Func<int, float, float> HeightOf;

    public int Count
    {
        get => count;
        set
        {
            count = value;
            Refresh();
        }
    }

    /// <summary>Rows that exist, in sight or waiting.</summary>
    public int Rows => shown.Count + spare.Count;

    /// <summary>Fills the rows in sight again and keeps the place.</summary>
    public void Refresh()
    {
        stale.UnionWith(shown.Keys);
        tops = null;
        Relayout();
    }

    void Rest(View row)
    {
        row.Visible = false;
        spare.Push(row);
    }

    protected override SKSize MeasureContent(SKSize room)
    {
        Measure(room.Width);
        return new SKSize(room.Width, Math.Min(room.Height, tops[^1]));
    }

    void Measure(float width)
    {
        if (tops != null && tops.Length == count + 1 && width == measuredFor) return;
        measuredFor = width;
        tops = new float[count + 1];
        // Three rows of 72 with a Gap of 8 give 0, 80, 160, 232: an entry is its row's top, and
        // the last one is the full height, with no gap after the last row.
        for (var i = 0; i < count; i++) tops[i + 1] = tops[i] + (HeightOf?.Invoke(i, width) ?? RowHeight) + (i < count - 1 ? Gap : 0);
    }

    float measuredFor;

    protected override void ArrangeContent(SKRect inside)
    {
        if (inside.Width != measuredFor) tops = null;
        Measure(inside.Width);
        // Settle and Place depend on Length, so it is set before them.
        Length = tops[^1] + Padding.Down;
        Settle();
        Moved();
        // With no height of its own it hasn't put away the rows that are gone.
        foreach (var (index, row) in shown)
            if (index < count) row.Arrange(Place(index));
    }

    SKRect Place(int index) => SKRect.Create(
        Padding.Left, Padding.Top + tops[index] - Offset + (FromEnd ? Math.Max(0, Frame.Height - Length) : 0), measuredFor, tops[index + 1] - tops[index] - (index < count - 1 ? Gap : 0));

    protected override void Moved()
    {
        // After Refresh tops is null until the next measuring, and count may have changed, so no
        // row can be placed yet.
        if (tops == null || Frame.Height <= 0) return;
        var first = RowAt(Offset - Padding.Top - 20);
        var last = RowAt(Offset - Padding.Top + Frame.Height + 20);
        gone.Clear();
        foreach (var index in shown.Keys)
            if (index < first || index > last || index >= count) gone.Add(index);
        foreach (var index in gone)
        {
            Rest(shown[index]);
            // It is filled anyway when it comes back into sight.
            stale.Remove(index);
            shown.Remove(index);
        }
        for (var index = first; index <= last && index < count; index++)
        {
            if (!shown.TryGetValue(index, out var row))
            {
                if (!spare.TryPop(out row)) Add(row = make());
                row.Visible = true;
                fill(row, index);
                shown[index] = row;
            }
            else if (stale.Remove(index)) fill(row, index);
            row.Arrange(Place(index));
        }
        Scrolled?.Invoke();
    }

    /// <summary>
    /// Finds the last row whose top is at or above y. With tops 0, 80, 160, a y of 100 isn't found,
    /// the search gives ~2, and the result is row 1; a y beyond either end gives the first or last
    /// row.
    /// </summary>
    int RowAt(float y)
    {
        if (count == 0) return 0;
        var found = Array.BinarySearch(tops, 0, count, Math.Max(0, y));
        return Math.Clamp(found < 0 ? ~found - 1 : found, 0, count - 1);
    }

    public void ScrollToEnd(bool gently = true)
    {
        Display?.Layout();
        ScrollTo(End, gently);
    }

    public void ScrollToRow(int index, bool gently = true)
    {
        Display?.Layout();
        if (tops != null && count > 0) ScrollTo(tops[Math.Clamp(index, 0, count - 1)], gently);
    }
}
