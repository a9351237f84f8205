/*
 * Checks the search for the box around a picture's content on flat pixel arrays of 5 by 4, stored
 * row by row, before a transparent and a white background.
 */
using System;

namespace HotUpdate.Tests.Snapshots;

public class PictureContentTests
{
    const uint Ink = 0xFF204060, Paper = 0xFFFFFFFF;

    static uint[] Grid(uint background, params (int X, int Y)[] content)
    {
        var grid = new uint[5 * 4];
        Array.Fill(grid, background);
        foreach (var (x, y) in content)
            grid[y * 5 + x] = Ink;
        return grid;
    }

    [Fact]
    public void The_box_holds_all_content()
    {
        Assert.Equal((1, 3, 1, 2, true), SnapshotUtility.CalcBbox2d(Grid(0, (1, 2), (3, 1)), 5, 4));
        Assert.Equal((1, 3, 1, 2, true), SnapshotUtility.CalcBbox2dWhite(Grid(Paper, (1, 2), (3, 1)), 5, 4));
    }

    [Fact]
    public void A_first_row_or_column_alone_is_no_content()
    {
        Assert.Equal((-1, -1, -1, -1, false), SnapshotUtility.CalcBbox2d(Grid(0), 5, 4));
        Assert.Equal((-1, -1, 0, -1, false), SnapshotUtility.CalcBbox2d(Grid(0, (2, 0)), 5, 4));
        // Pixels at x 0 in rows 1 and 2 give 0, -1, 1, 2: the greatest x stays -1, so the flag is
        // false.
        Assert.Equal((0, -1, 1, 2, false), SnapshotUtility.CalcBbox2d(Grid(0, (0, 1), (0, 2)), 5, 4));
    }
}
