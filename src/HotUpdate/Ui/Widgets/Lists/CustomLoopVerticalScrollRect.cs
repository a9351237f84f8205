using System;
using System.Globalization;
using System.Numerics;

public class CustomLoopVerticalScrollRect : CustomLoopScrollRect
{
    public enum JumpType { None, Click, Swipe, Delete, AutoSelect }

    /// <summary>Told the normalised position; 1 is the list's end.</summary>
    [Runtime] public Action<Vector2> onScrollEndDrag;
    [Runtime] public Action onScrollStartDrag;
    [Runtime] public int cufClickIndex = -1;

    /// <summary>Extra distance of a centred cell from the top.</summary>
    public float emptyDis;
    [Runtime] public float rectHeight, itemHeight;
    [Runtime] public int preSelectIndex = -1;

    /// <summary>Share of the way to the centre that a second is worth.</summary>
    public float lerp = 7;

    /// <summary>Which part of the cell goes to the middle.</summary>
    public float indexOffset = 0.5f;

    bool isTurnedOn;
    int leastPerRow;
    float leastGap, fittedWidth;

    public int ContentConstraintCount
    {
        get
        {
            FitWidth();
            return CellsPerRow;
        }
    }

    public void EnsureSize(Type t, int totalCount, bool isRefresh) => Ensure(t, totalCount, isRefresh);

    public override void OnBeginDrag(PointerEvent e)
    {
        base.OnBeginDrag(e);
        onScrollStartDrag?.Invoke();
    }

    public override void OnEndDrag(PointerEvent e)
    {
        base.OnEndDrag(e);
        onScrollEndDrag?.Invoke(NormalizedPosition);
    }

    /// <summary>The wheel counts as a drag: it shows the bar, and asks for more at the end.</summary>
    public override void OnScroll(PointerEvent e)
    {
        isTurnedOn = e.ScrollDelta.Y < 0;
        onScrollStartDrag?.Invoke();
        base.OnScroll(e);
    }

    protected override void OnWheelEnded()
    {
        var place = NormalizedPosition;
        if (isTurnedOn && Content.Size.Y <= View.Size.Y)
            place.Y = 1;
        onScrollEndDrag?.Invoke(place);
    }

    /// <summary>As many cells side by side as the layout says, more in a wide window, with equal gaps.</summary>
    protected override void FitWidth()
    {
        float width = View.Size.X;
        if (width == fittedWidth || width <= 0 || Content.Get<GridLayout>() is not { Constraint: GridConstraint.FixedColumns } grid)
            return;
        if (leastPerRow == 0)
            (leastPerRow, leastGap) = (grid.ConstraintCount, grid.Spacing.X);
        fittedWidth = width;
        float cell = grid.CellSize.X;
        int perRow = Math.Max(leastPerRow, (int)((width - leastGap) / (cell + leastGap)));
        float gap = MathF.Floor(Math.Max(0, (width - perRow * cell) / (perRow + 1)));
        (grid.ConstraintCount, grid.Spacing) = (perRow, grid.Spacing with { X = gap });
        float side = (width - perRow * (cell + gap) + gap) / 2;
        grid.Padding = grid.Padding with { Left = side, Right = side };
    }

    protected override void LateUpdate()
    {
        FitWidth();
        base.LateUpdate();
        cufClickIndex = -1;
    }

    public void InitAutoScroll()
    {
        rectHeight = View.Size.Y * 0.5f;
        itemHeight = Content.Get<GridLayout>().CellSize.Y;
    }

    /// <summary>Called once a frame, brings a cell to the middle bit by bit. Cells are named after their items' ids.</summary>
    public void JumpToItem(int index, bool amendIndex = false, bool clearPreSelectIndex = false, JumpType jumpType = JumpType.None)
    {
        if (clearPreSelectIndex)
            preSelectIndex = -1;
        if (amendIndex)
        {
            int id = index;
            string name = id.ToString(CultureInfo.InvariantCulture);
            for (int i = 0; i < Content.ChildCount; i++)
                if (Content.GetChild(i).Name == name)
                    index = i;
            cufClickIndex = id;
        }
        if (index < 0 || Content.ChildCount == 0)
            return;
        if (index != preSelectIndex)
        {
            if (Content.ChildCount < index + 1)
            {
                YLog.Error($"JumpToItem index:{index} out of range!");
            }
            else
            {
                Messenger.Broadcast(MsgType.CustomLoopVerticalScrollRectAutoSelectItem, int.Parse(Content.GetChild(index).Name, CultureInfo.InvariantCulture), jumpType);
                preSelectIndex = index;
            }
        }
        var target = new Vector2(0, emptyDis - (rectHeight - (indexOffset + index) * itemHeight));
        SetContentAnchoredPosition(Vector2.Lerp(Content.AnchoredPosition, target, Math.Clamp(Time.Delta * lerp, 0, 1)));
        PreviousPosition = Content.AnchoredPosition;
    }
}
