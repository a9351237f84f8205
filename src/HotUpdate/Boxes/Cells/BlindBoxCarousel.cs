using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>A row that rests with one cell in the middle, says which is nearest while a finger moves it, and goes one cell further at most when flicked.</summary>
public class BlindBoxCarousel : Behaviour, IBeginDrag, IEndDrag, IScroll, ICellProvider
{
    const float FlickSpeed = 50;

    [Runtime] public Action DragBegan;

    /// <summary>Gets the cell that the row comes to rest at.</summary>
    [Runtime] public Action<int> DragEnded;
    [Runtime] public Action<int> NearestChanged;

    readonly Stack<Transform> spare = new();
    LoopScrollList list;
    SceneObject template;
    Action<SceneObject, int> fill;
    int nearest = -1, pressed;

    /// <summary>Where the row is going to rest: what passes the middle on the way there isn't chosen.</summary>
    int? going;
    float notches, width;

    public static BlindBoxCarousel Of(LoopScrollList list)
    {
        var carousel = list.SceneObject.GetOrAdd<BlindBoxCarousel>();
        carousel.list = list;
        return carousel;
    }

    public IEnumerable<SceneObject> Cells =>
        Enumerable.Range(0, list.TotalCount).Select(list.CellOf).Where(c => c != null).Select(c => c.SceneObject);

    public int Nearest => going ?? Math.Max(nearest, 0);

    /// <param name="name">Of the cell's template, which lies below the list.</param>
    public void Show(string name, int count, Action<SceneObject, int> fill)
    {
        this.fill = fill;
        if (template == null)
        {
            template = list.Transform.FindDeep(name).SceneObject;
            template.Transform.SetParent(list.Transform, false);
            template.SetActive(false);
        }
        width = 0;
        Fit();
        (list.CellProvider, list.TotalCount, list.WheelSensitivity) = (this, count, 0);
        list.RefillCells();
        (nearest, going) = (-1, null);
    }

    /// <summary>Half a view beside the first and the last, so that they reach the middle. A panel that opens has no width yet, and windows change theirs.</summary>
    bool Fit()
    {
        if (list.View.Size.X == width)
            return false;
        width = list.View.Size.X;
        int side = (int)MathF.Max(0, (width - template.Rect.Size.X) / 2);
        var layout = list.Content.Get<LayoutGroup>();
        layout.Padding = layout.Padding with { Left = side, Right = side };
        return true;
    }

    public SceneObject GetObject(int index)
    {
        var cell = spare.TryPop(out var used) ? used.SceneObject : Instantiate(template);
        cell.Name = template.Name;
        cell.SetActive(true);
        fill(cell, index);
        return cell;
    }

    public void ReturnObject(Transform cell)
    {
        cell.SceneObject.SetActive(false);
        cell.SetParent(list.Transform, false);
        spare.Push(cell);
    }

    public void JumpTo(int index)
    {
        list.ScrollToCellWithinTime(index, 0, centered: true);
        (nearest, going) = (index, null);
    }

    public void SnapTo(int index)
    {
        going = Math.Clamp(index, 0, Math.Max(list.TotalCount - 1, 0));
        list.ScrollToCenterCell(going.Value);
    }

    void Update()
    {
        if (list == null || list.TotalCount == 0)
            return;
        if (Fit())
        {
            list.RefreshCells();
            JumpTo(Nearest);
            return;
        }
        if (FindNearest() is not (>= 0 and var now) || going != null && now != going)
            return;
        going = null;
        if (now == nearest)
            return;
        nearest = now;
        NearestChanged?.Invoke(now);
    }

    int FindNearest()
    {
        float middle = MiddleOf(list.View);
        var (best, distance) = (-1, float.MaxValue);
        for (int i = 0; i < list.TotalCount; i++)
            if (list.CellOf(i) is { } cell && MathF.Abs(MiddleOf(cell) - middle) is var away && away < distance)
                (best, distance) = (i, away);
        return best;
    }

    static float MiddleOf(RectTransform rect) => rect.ToWorldPoint(new Vector3(rect.Rect.Center, 0)).X;

    public void OnBeginDrag(PointerEvent e)
    {
        pressed = Math.Max(FindNearest(), 0);
        going = null;
        DragBegan?.Invoke();
    }

    public void OnEndDrag(PointerEvent e)
    {
        float speed = list.Velocity.X;
        int to = Math.Max(FindNearest(), 0);
        if (to == pressed && MathF.Abs(speed) >= FlickSpeed)
            to -= MathF.Sign(speed);
        Rest(to);
    }

    public void OnScroll(PointerEvent e)
    {
        notches -= e.ScrollDelta.Y;
        if (MathF.Abs(notches) < 1)
            return;
        DragBegan?.Invoke();
        Rest(Nearest + MathF.Sign(notches));
        notches = 0;
    }

    void Rest(int index)
    {
        index = Math.Clamp(index, 0, Math.Max(list.TotalCount - 1, 0));
        list.StopMovement();
        SnapTo(index);
        DragEnded?.Invoke(index);
    }
}
