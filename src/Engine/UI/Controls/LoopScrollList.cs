using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Makes and keeps the cells of a list.</summary>
public interface ICellProvider
{
    SceneObject GetObject(int index);

    /// <summary>The cell isn't needed any more; it is to leave the content.</summary>
    void ReturnObject(Transform cell);
}

/// <summary>Fills a cell for an item.</summary>
public interface ICellSource
{
    void ProvideData(Transform cell, int index);
}

/// <summary>
/// A scroll view for any number of items with cells for the visible ones only. The layout component on the content says how cells lie:
/// a grid, or a line in which each cell may have its own length. Upright unless it is set to scroll horizontally.
/// Its vertical normalised position is 0 at the first item and 1 at the last.
/// </summary>
public partial class LoopScrollList : ScrollRect
{
    const int MostRounds = 8;

    readonly List<RectTransform> cells = [];
    readonly List<float> lengths = [];
    readonly DrivenRects driven = new();
    float[] starts = new float[1];
    int firstItem, count;
    bool startsDirty = true, isArranging;
    LayoutGroup layout;

    [Runtime] public ICellProvider CellProvider;
    [Runtime] public ICellSource DataSource;

    /// <summary>Takes effect with the next refill or refresh.</summary>
    [Runtime] public int TotalCount;

    public LoopScrollList() => Horizontal = false;

    int Axis => Vertical ? 1 : 0;

    LayoutGroup Line
    {
        get
        {
            if (layout == null)
                layout = Content.Get<LayoutGroup>();
            return layout;
        }
    }

    /// <summary>Cells side by side.</summary>
    public int CellsPerRow
    {
        get
        {
            if (Line is not GridLayout grid)
                return 1;
            if (grid.Constraint != GridConstraint.Flexible)
                return grid.ConstraintCount;
            int across = 1 - Axis;
            float step = grid.CellSize[across] + grid.Spacing[across];
            float room = Content.Size[across] - grid.Padding.Along(across) + grid.Spacing[across];
            return step <= 0 ? 1 : Math.Max(1, (int)MathF.Floor((room + 0.001f) / step));
        }
    }

    int Rows => (count + CellsPerRow - 1) / CellsPerRow;

    float Spacing => Line switch { GridLayout grid => grid.Spacing[Axis], LineLayout line => line.Spacing, _ => 0 };

    float Before => Line == null ? 0 : Axis == 0 ? Line.Padding.Left : Line.Padding.Top;

    float After => Line == null ? 0 : Axis == 0 ? Line.Padding.Right : Line.Padding.Bottom;

    /// <summary>How far the view has gone into the content.</summary>
    float Offset => Axis == 1 ? Content.AnchoredPosition.Y : -Content.AnchoredPosition.X;

    float ViewLength => View.Size[Axis];

    float FullLength => starts[Rows] - (Rows > 0 ? Spacing : 0) + After;

    /// <summary>Items of which some part is in the view; -1 when there are none.</summary>
    public int FirstVisibleItem => count == 0 ? -1 : Math.Min(RowAt(Offset) * CellsPerRow, count - 1);

    public int LastVisibleItem => count == 0 ? -1 : Math.Min((RowAt(Offset + ViewLength - 0.01f) + 1) * CellsPerRow, count) - 1;

    /// <summary>The live cell of an item, or null.</summary>
    public RectTransform CellOf(int index) => index >= firstItem && index < firstItem + cells.Count ? cells[index - firstItem] : null;

    public override Vector2 NormalizedPosition
    {
        get
        {
            var place = base.NormalizedPosition;
            return place with { Y = 1 - place.Y };
        }
        set => base.NormalizedPosition = value;
    }

    protected override void SetNormalized(float value, int axis) => base.SetNormalized(axis == 1 ? 1 - value : value, axis);

    /// <summary>Fills every cell anew from an item on, which then lies at the beginning of the view, or that much before it.</summary>
    public void RefillCells(int startItem = 0, float offset = 0)
    {
        if (!Prepare())
            return;
        StartAnew();
        Measure();
        MoveTo(startItem <= 0 ? offset : StartOf(startItem) + offset);
        Arrange();
        // The first look at the cells has told their real lengths.
        if (startItem > 0)
            MoveTo(Math.Clamp(StartOf(startItem) + offset, 0, Furthest));
        Arrange();
    }

    /// <summary>Fills every cell anew with the last item, or the one that many before it, at the end of the view. A list that fits stays at the start.</summary>
    public void RefillCellsFromEnd(int itemsAfter = 0)
    {
        if (!Prepare())
            return;
        StartAnew();
        for (int round = 0; round < MostRounds; round++)
        {
            Measure();
            int row = Math.Max(0, Rows - 1 - itemsAfter / CellsPerRow);
            float end = itemsAfter <= 0 ? FullLength : starts[Math.Min(row + 1, Rows)] - Spacing;
            float to = Math.Clamp(end - ViewLength, 0, Furthest);
            if (round > 0 && MathF.Abs(to - Offset) < 0.01f)
                break;
            MoveTo(to);
            Arrange();
        }
    }

    /// <summary>Fills the live cells again where they are, and takes a changed count into account.</summary>
    public void RefreshCells()
    {
        if (!Prepare())
            return;
        count = TotalCount;
        for (int i = 0; i < cells.Count; i++)
        {
            int item = firstItem + i;
            if (item >= count)
                break;
            if (CanKeep(cells[i], item))
            {
                DataSource?.ProvideData(cells[i], item);
                continue;
            }
            CellProvider.ReturnObject(cells[i]);
            cells[i] = Take(item);
            cells[i].SiblingIndex = i;
        }
        startsDirty = true;
        Measure();
        MeasureCells();
        if (!IsDragging && Offset > Furthest && Offset > 0)
            MoveTo(Furthest);
        Arrange();
    }

    public void ClearCells()
    {
        TotalCount = 0;
        if (Content != null)
            RefillCells();
    }

    float Furthest => MathF.Max(0, FullLength - ViewLength);

    /// <summary>Whether a refresh may fill this cell for the item; else it gets another cell.</summary>
    protected virtual bool CanKeep(Transform cell, int index) => true;

    bool Prepare()
    {
        if (Content == null || CellProvider == null)
            return false;
        if (Line != null)
            Line.Enabled = false;
        if (Content.Get<ContentSizeFitter>() is { } fitter)
            fitter.Enabled = false;
        if (!ReferenceEquals(Content.Driver, this))
        {
            driven.Add(this, Content, Driven.Anchors | Driven.Pivot | (Axis == 1 ? Driven.Height : Driven.Width));
            float side = Axis;
            var (min, max, pivot) = (Content.AnchorMin, Content.AnchorMax, Content.Pivot);
            min[Axis] = max[Axis] = pivot[Axis] = side;
            (Content.AnchorMin, Content.AnchorMax, Content.Pivot) = (min, max, pivot);
            MoveTo(0);
        }
        return true;
    }

    void StartAnew()
    {
        ReturnAll();
        count = TotalCount;
        lengths.Clear();
        startsDirty = true;
        StopMovement();
        journey = null;
        Announce();
    }

    void MoveTo(float offset)
    {
        var position = Content.AnchoredPosition;
        position[Axis] = Axis == 1 ? offset : -offset;
        Shift(position - Content.AnchoredPosition);
    }

    /// <summary>Where each row starts; rows that were never shown count as long as the others on average.</summary>
    void Measure()
    {
        int rows = Rows;
        // The layout's padding may have changed, too.
        if (!startsDirty && starts.Length > rows && Content.Size[Axis] == FullLength)
            return;
        startsDirty = false;
        while (lengths.Count < rows)
            lengths.Add(-1);
        if (lengths.Count > rows)
            lengths.RemoveRange(rows, lengths.Count - rows);
        if (starts.Length <= rows)
            starts = new float[Math.Max(rows + 1, starts.Length * 2)];
        float average = 100;
        if (Line is GridLayout grid)
        {
            average = grid.CellSize[Axis];
        }
        else
        {
            float sum = 0;
            int known = 0;
            foreach (float length in lengths)
                if (length >= 0)
                {
                    sum += length;
                    known++;
                }
            if (known > 0)
                average = sum / known;
        }
        float spacing = Spacing;
        starts[0] = Before;
        for (int i = 0; i < rows; i++)
            starts[i + 1] = starts[i] + (lengths[i] >= 0 ? lengths[i] : average) + spacing;
        Content.SetSize(Axis, FullLength);
    }

    int RowAt(float offset)
    {
        int at = Array.BinarySearch(starts, 0, Rows + 1, offset);
        return Math.Clamp(at < 0 ? ~at - 1 : at, 0, Math.Max(Rows - 1, 0));
    }

    float StartOf(int item) => starts[Math.Clamp(item / CellsPerRow, 0, Rows)];

    /// <summary>Gives each item in the view, and a little around it, its cell.</summary>
    void Arrange()
    {
        if (CellProvider == null || isArranging)
            return;
        isArranging = true;
        try
        {
            for (int round = 0; round < MostRounds; round++)
            {
                Measure();
                int perRow = CellsPerRow;
                float margin = Rows == 0 ? 0 : (FullLength - Before - After) / Rows / 2;
                int from = RowAt(Offset - margin) * perRow;
                int to = Math.Min((RowAt(Offset + ViewLength + margin) + 1) * perRow, count);
                if (from == firstItem && to == firstItem + cells.Count && round > 0)
                    break;
                Exchange(from, to);
                if (!MeasureCells())
                    break;
            }
            Place();
        }
        finally
        {
            isArranging = false;
        }
    }

    /// <summary>Cells that have left the view at either end, still children of the content there, until others need them.</summary>
    protected int RemovedAtStart, RemovedAtEnd;

    void Exchange(int from, int to)
    {
        int end = firstItem + cells.Count;
        RemovedAtStart = Math.Clamp(from - firstItem, 0, cells.Count);
        RemovedAtEnd = Math.Clamp(end - to, 0, cells.Count - RemovedAtStart);
        cells.RemoveRange(cells.Count - RemovedAtEnd, RemovedAtEnd);
        cells.RemoveRange(0, RemovedAtStart);
        if (cells.Count == 0)
            firstItem = from;
        else
            firstItem += RemovedAtStart;

        while (firstItem > from)
        {
            var cell = (RectTransform)GetFromTempPool(--firstItem);
            cell.SiblingIndex = RemovedAtStart;
            cells.Insert(0, cell);
        }
        while (firstItem + cells.Count < to)
        {
            var cell = (RectTransform)GetFromTempPool(firstItem + cells.Count);
            cell.SiblingIndex = RemovedAtStart + cells.Count;
            cells.Add(cell);
        }
        for (; RemovedAtStart > 0; RemovedAtStart--)
            CellProvider.ReturnObject(Content.GetChild(0));
        for (; RemovedAtEnd > 0; RemovedAtEnd--)
            CellProvider.ReturnObject(Content.GetChild(Content.ChildCount - 1));
    }

    /// <summary>A filled cell for an item, below the content: one that has just left the view, else one from the provider.</summary>
    protected virtual Transform GetFromTempPool(int index)
    {
        Transform cell;
        if (RemovedAtStart > 0)
        {
            RemovedAtStart--;
            cell = Content.GetChild(0);
            cell.SetLast();
        }
        else if (RemovedAtEnd > 0)
        {
            RemovedAtEnd--;
            cell = Content.GetChild(Content.ChildCount - 1);
        }
        else
        {
            return Take(index);
        }
        DataSource?.ProvideData(cell, index);
        return cell;
    }

    RectTransform Take(int index)
    {
        var cell = CellProvider.GetObject(index);
        cell.Transform.SetParent(Content, keepWorld: false);
        cell.SetActive(true);
        DataSource?.ProvideData(cell.Transform, index);
        return cell.Rect;
    }

    void ReturnAll()
    {
        foreach (var cell in cells)
            if (cell != null)
                CellProvider.ReturnObject(cell);
        cells.Clear();
        firstItem = 0;
    }

    /// <summary>Reads how long the live cells are; whether that was news.</summary>
    bool MeasureCells()
    {
        if (Line is GridLayout)
            return false;
        // The first cell that begins in the view stays where it is, whatever becomes known about those above it.
        int anchor = -1;
        bool news = false;
        for (int i = 0; i < cells.Count; i++)
        {
            int item = firstItem + i;
            if (item >= lengths.Count)
                break;
            if (anchor < 0 || starts[anchor] < Offset - 0.01f)
                anchor = item;
            float length = LengthOf(cells[i]);
            news |= MathF.Abs(length - (starts[item + 1] - starts[item] - Spacing)) > 0.01f;
            lengths[item] = length;
        }
        if (!news)
            return false;
        float before = starts[anchor];
        startsDirty = true;
        Measure();
        if (starts[anchor] != before)
            MoveTo(Offset + starts[anchor] - before);
        return true;
    }

    float LengthOf(RectTransform cell)
    {
        int across = 1 - Axis;
        if (Line is LineLayout line && (across == 0 ? line.ControlWidth || line.ExpandWidth : line.ControlHeight || line.ExpandHeight))
            cell.PutFromTopLeft(across, 0, Content.Size[across] - line.Padding.Along(across));
        if (cell.IsLayoutQueued)
            Layout.Rebuild(cell);
        return Line is LineLayout controls && (Axis == 0 ? controls.ControlWidth : controls.ControlHeight)
            ? LayoutSizes.Preferred(cell, Axis)
            : cell.Size[Axis];
    }

    void Place()
    {
        int perRow = CellsPerRow, across = 1 - Axis;
        for (int i = 0; i < cells.Count; i++)
        {
            int item = firstItem + i;
            var cell = cells[i];
            int row = item / perRow;
            if (Line is GridLayout grid)
            {
                float used = perRow * (grid.CellSize[across] + grid.Spacing[across]) - grid.Spacing[across];
                float at = grid.StartOffset(across, used) + item % perRow * (grid.CellSize[across] + grid.Spacing[across]);
                cell.PutFromTopLeft(Axis, starts[row], grid.CellSize[Axis]);
                cell.PutFromTopLeft(across, at, grid.CellSize[across]);
                continue;
            }
            bool stretches = Line is LineLayout line && (Axis == 0 ? line.ControlWidth : line.ControlHeight);
            cell.PutFromTopLeft(Axis, starts[row], stretches ? lengths[row] : -1);
            cell.PutFromTopLeft(across, Line == null ? 0 : Line.StartOffset(across, cell.Size[across]), -1);
        }
    }

    protected override void SetContentAnchoredPosition(Vector2 position)
    {
        base.SetContentAnchoredPosition(position);
        Arrange();
    }

    sealed class Journey
    {
        public int Item;
        public float Speed, Seconds;
        public bool Centered;
    }

    Journey journey;

    /// <summary>Scrolls until the item is at the beginning of the view, or in its middle, at so many units a second.</summary>
    public void ScrollToCell(int index, float speed, bool centered = false) =>
        journey = new() { Item = Math.Clamp(index, 0, Math.Max(count - 1, 0)), Speed = speed, Centered = centered };

    public void ScrollToCellWithinTime(int index, float seconds, bool centered = false) =>
        journey = new() { Item = Math.Clamp(index, 0, Math.Max(count - 1, 0)), Seconds = MathF.Max(seconds, 1e-4f), Centered = centered };

    public override void OnPrepareDrag(PointerEvent e)
    {
        base.OnPrepareDrag(e);
        journey = null;
    }

    void Travel(float delta)
    {
        int row = journey.Item / CellsPerRow;
        float to = starts[row] - Before;
        if (journey.Centered)
            to = (starts[row] + starts[row + 1] - Spacing - ViewLength) / 2;
        to = Math.Clamp(to, 0, Furthest);
        float left = to - Offset;
        float step;
        if (journey.Speed > 0)
        {
            step = MathF.Min(journey.Speed * delta, MathF.Abs(left));
        }
        else
        {
            step = MathF.Abs(left) * MathF.Min(1, delta / journey.Seconds);
            journey.Seconds = MathF.Max(journey.Seconds - delta, 1e-4f);
        }
        var position = Content.AnchoredPosition;
        position[Axis] += MathF.Sign(left) * (Axis == 1 ? step : -step);
        SetContentAnchoredPosition(position);
        if (MathF.Abs(to - Offset) < 0.5f)
            journey = null;
    }

    protected override void LateUpdate()
    {
        if (Content != null && CellProvider != null && ReferenceEquals(Content.Driver, this))
        {
            if (journey != null && count > 0)
                Travel(Time.UnscaledDelta);
            if (MeasureCells() || View.Size != seenView)
            {
                seenView = View.Size;
                startsDirty = true;
                Arrange();
            }
        }
        base.LateUpdate();
    }

    Vector2 seenView;
}
