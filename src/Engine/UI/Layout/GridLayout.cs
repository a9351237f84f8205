/*
 * Lays children out in equal cells, by rows or by columns, from a chosen corner. Layout calls
 * Arrange for the width and then the height, and both calls reach Place: the first only sizes the
 * children, the second works out columns and rows and puts each child in its cell. Measure reports
 * the space that the cells need; under a flexible constraint its height follows from the present
 * width, so the width has to be settled first.
 */
using System;
using System.Numerics;

namespace Engine;

public enum GridCorner { UpperLeft, UpperRight, LowerLeft, LowerRight }

public enum GridConstraint { Flexible, FixedColumns, FixedRows }

/// <summary>Children in cells of one size.</summary>
public class GridLayout : LayoutGroup
{
    [Authored] Vector2 cellSize = new(100), spacing;
    [Authored] GridCorner startCorner;
    [Authored] bool fillColumnsFirst;
    [Authored] GridConstraint constraint;
    [Authored] int constraintCount = 2;

    public Vector2 CellSize { get => cellSize; set => Set(ref cellSize, value); }
    public Vector2 Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>Where the first child stands.</summary>
    public GridCorner StartCorner
    {
        get => startCorner;
        set
        {
            startCorner = value;
            SetDirty();
        }
    }

    /// <summary>Fills a column before it begins the next; else rows.</summary>
    public bool FillColumnsFirst { get => fillColumnsFirst; set => Set(ref fillColumnsFirst, value); }

    public GridConstraint Constraint
    {
        get => constraint;
        set
        {
            constraint = value;
            SetDirty();
        }
    }

    /// <summary>Columns or rows, as the constraint says.</summary>
    public int ConstraintCount { get => constraintCount; set => Set(ref constraintCount, Math.Max(1, value)); }

    /// <summary>Cells in a row at the width that the grid has now.</summary>
    public int Columns => constraint switch
    {
        GridConstraint.FixedColumns => constraintCount,
        GridConstraint.FixedRows => Math.Max(1, Up(Children.Count, constraintCount)),
        _ => Fitting(0),
    };

    int Fitting(int axis)
    {
        // Cells need one gap fewer than their number, so one spacing is added before dividing: 320
        // without padding, cells of 100 and gaps of 10 give 330 / 110 = 3, not 2. The 0.001 keeps
        // an exact fit from falling short by rounding.
        float step = cellSize[axis] + spacing[axis];
        return step <= 0 ? int.MaxValue : Math.Max(1, (int)MathF.Floor((Rect.Size[axis] - Padding.Along(axis) + spacing[axis] + 0.001f) / step));
    }

    /// <summary>
    /// Division rounded up: 7 children by 3 gives 9 / 3 = 3.
    /// </summary>
    static int Up(int count, int by) => (count + by - 1) / by;

    protected override void Measure(int axis, out float min, out float preferred, out float flexible)
    {
        int count = Children.Count;
        int least, wanted;
        if (axis == 0)
        {
            // Without a constraint the grid would like to be about square, so 10 children ask for
            // 4 columns, but it can shrink to one.
            wanted = constraint == GridConstraint.Flexible ? (int)MathF.Ceiling(MathF.Sqrt(count)) : Columns;
            least = constraint == GridConstraint.Flexible ? 1 : wanted;
        }
        else
        {
            least = wanted = constraint == GridConstraint.FixedRows ? constraintCount : Up(count, Columns);
        }
        flexible = -1;
        min = Space(axis, least);
        preferred = Space(axis, wanted);
    }

    float Space(int axis, int cells) => Padding.Along(axis) + MathF.Max(0, cells * (cellSize[axis] + spacing[axis]) - spacing[axis]);

    protected override void Place(int axis)
    {
        var children = Children;
        int count = children.Count;
        // Column and row may depend on the height, which is settled only in the next pass, so the
        // children just get their size here, at offset 0.
        if (axis == 0)
        {
            foreach (var child in children)
            {
                Put(child, 0, 0, cellSize.X);
                Put(child, 1, 0, cellSize.Y);
            }
            return;
        }
        if (count == 0)
            return;

        // No more columns than children, so that 2 children in a grid with room for 5 are aligned
        // as a block of 2.
        int columns = Math.Min(constraint == GridConstraint.Flexible && fillColumnsFirst ? Up(count, Fitting(1)) : Columns, count);
        int rows = constraint switch
        {
            GridConstraint.FixedRows => Math.Min(constraintCount, count),
            GridConstraint.Flexible when fillColumnsFirst => Math.Min(Fitting(1), count),
            _ => Up(count, columns),
        };
        var used = new Vector2(
            columns * (cellSize.X + spacing.X) - spacing.X,
            rows * (cellSize.Y + spacing.Y) - spacing.Y);
        float left = StartOffset(0, used.X), top = StartOffset(1, used.Y);
        for (int i = 0; i < count; i++)
        {
            // With 7 children in 3 columns and 3 rows, child 5 goes to column 2, row 1 when
            // filling rows, but to column 1, row 2 when filling columns.
            int column = fillColumnsFirst ? i / rows : i % columns;
            int row = fillColumnsFirst ? i % rows : i / columns;
            if (startCorner is GridCorner.UpperRight or GridCorner.LowerRight)
                column = columns - 1 - column;
            if (startCorner is GridCorner.LowerLeft or GridCorner.LowerRight)
                row = rows - 1 - row;
            Put(children[i], 0, left + column * (cellSize.X + spacing.X), cellSize.X);
            Put(children[i], 1, top + row * (cellSize.Y + spacing.Y), cellSize.Y);
        }
    }
}
