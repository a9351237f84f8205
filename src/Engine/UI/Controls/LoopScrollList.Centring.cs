using System;

namespace Engine;

// A list that always rests with an item in the middle of its view: pictures to leaf through, notes, the pages of a guide.
public partial class LoopScrollList
{
    const float CentreSeconds = 0.2f, FlickSpeed = 300, FlickSeconds = 0.1f;

    /// <summary>Set, the list centres the nearest item after every drag, and the next one when it is flicked or the wheel turns. Told its index.</summary>
    [Runtime] public Action<int> Centred;

    int pressedItem;
    float notches;

    public void ScrollToCenterCell(int index) => ScrollToCellWithinTime(index, CentreSeconds, centered: true);

    int ItemInMiddle(float offset) => Math.Clamp(RowAt(offset + ViewLength / 2) * CellsPerRow, 0, Math.Max(count - 1, 0));

    public override void OnBeginDrag(PointerEvent e)
    {
        pressedItem = ItemInMiddle(Offset);
        base.OnBeginDrag(e);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        bool wasDragging = IsDragging;
        base.OnEndDrag(e);
        if (Centred == null || count == 0 || !wasDragging || IsDragging)
            return;
        float speed = Axis == 1 ? Velocity.Y : -Velocity.X;
        int to = ItemInMiddle(Offset + speed * FlickSeconds);
        if (to == pressedItem && MathF.Abs(speed) > FlickSpeed)
            to += Math.Sign(speed) * CellsPerRow;
        Centre(to);
    }

    public override void OnScroll(PointerEvent e)
    {
        if (Centred == null || count == 0)
        {
            base.OnScroll(e);
            return;
        }
        notches -= e.ScrollDelta.Y;
        if (MathF.Abs(notches) < 1)
            return;
        int from = journey?.Item ?? ItemInMiddle(Offset);
        Centre(from + Math.Sign(notches) * CellsPerRow);
        notches = 0;
    }

    void Centre(int item)
    {
        item = Math.Clamp(item, 0, count - 1);
        StopMovement();
        ScrollToCenterCell(item);
        Centred(item);
    }
}
