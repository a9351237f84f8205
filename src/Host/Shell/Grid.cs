/*
 * Lays out the visible children row by row in cells of equal width. Measuring and arranging share
 * Rows: with place off it only adds up the height, with place on it also hands each finished row
 * to PlaceRow, so both passes break rows alike.
 */
using System;
using SkiaSharp;

namespace Host.Shell;

/// <summary>Equal cells in columns, each row as high as its highest child.</summary>
public sealed class Grid : View
{
    public int Columns = 2;
    public float Gap = Theme.Space;

    /// <summary>Whether a child alone in its row takes all of it.</summary>
    public bool Fills = true;

    protected override SKSize MeasureContent(SKSize room) => new(room.Width, Rows(room.Width, default, false));

    protected override void ArrangeContent(SKRect inside) => Rows(inside.Width, inside, true);

    float Rows(float width, SKRect inside, bool place)
    {
        // With a width of 320, a gap of 10 and 3 columns, a cell is (320 - 20) / 3 = 100 wide.
        var cell = (width - Gap * (Columns - 1)) / Columns;
        float top = 0, high = 0;
        int column = 0, start = 0;
        // Runs one step past the last child, so that the last row is closed by the same branch as
        // the others.
        for (var i = 0; i <= Children.Count; i++)
        {
            if (i < Children.Count && !Children[i].Visible) continue;
            if (column == Columns || i == Children.Count)
            {
                if (place) PlaceRow(start, i, inside.Left, inside.Top + top, column == 1 && Fills ? width : cell, high);
                top += column == 0 ? 0 : high + Gap;
                column = 0;
                high = 0;
                start = i;
                if (i == Children.Count) break;
            }
            high = Math.Max(high, MeasureWithMargin(Children[i], new SKSize(cell, float.PositiveInfinity)).Height);
            column++;
        }
        // Each row added a gap below itself; the last one is taken off, and a grid without visible
        // children stays at 0.
        return Math.Max(0, top - Gap);
    }

    void PlaceRow(int from, int to, float left, float top, float cell, float high)
    {
        for (var i = from; i < to; i++)
        {
            if (!Children[i].Visible) continue;
            Place(Children[i], SKRect.Create(left, top, cell, high), Children[i].Across, Children[i].Down);
            left += cell + Gap;
        }
    }
}
