/*
 * Keeps exactly one of the two scroll directions switched on and rearranges the content when the
 * direction changes. The flags of the last call are the reference: they settle unclear settings
 * and show whether a turn is due.
 */
using System.Numerics;

// From a row to a column and back.
public partial class InfiniteScroll
{
    void FollowSwitches()
    {
        // Both on means that the other one was just added: after a row, the pair becomes false and
        // true, a column. Both off brings the last direction back.
        if (Horizontal && Vertical)
            (Horizontal, Vertical) = (!_previousHorizontal, !_previousVertical);
        if (!Horizontal && !Vertical)
            (Horizontal, Vertical) = (_previousHorizontal, _previousVertical);
        if (isLaidOut && (Vertical && !_previousVertical && Axis == 0 || Horizontal && !_previousHorizontal && Axis == 1))
            Turn();
        (_previousHorizontal, _previousVertical) = (Horizontal, Vertical);
    }

    void Turn()
    {
        var line = _horizontalOrVerticalLayoutGroup = _horizontalOrVerticalLayoutGroup.SwitchBetweenHorizontalAndVerticalLayoutGroup();
        // The layout group is on just for this rebuild; the positions it gives the children are
        // read below.
        line.Enabled = true;
        Layout.Rebuild(Content);
        line.Enabled = false;
        var (first, last) = (Content.GetFirstChild(), Content.GetLastChild());
        if (first != null)
        {
            // In a content 500 wide, a last child 200 from the first and 100 wide makes a row of
            // 300, so the content is moved by 100 to centre it.
            var way = last.AnchoredPosition - first.AnchoredPosition;
            Content.AnchoredPosition = Axis == 0
                ? new((Content.Size.X - (way.X + last.Size.X)) / 2, 0)
                : new(0, (-way.Y - last.Size.Y) / 2);
        }
        SetContentTransform();
        _contentPositionPrevious = PreviousPosition = Content.AnchoredPosition;
    }

    void SetContentTransform()
    {
        (Content.AnchorMin, Content.AnchorMax, Content.Pivot) = (Vector2.Zero, Vector2.One, new(0.5f));
        // With the anchors in the parent's corners, a zero delta makes the content exactly as
        // large as its parent.
        Content.SizeDelta = Vector2.Zero;
    }
}
