/*
 * Checks dragging, gliding and springing back in ScrollRect, and the reuse of cells in
 * LoopScrollList. Some tests feed the mouse and run frames of 0.02 seconds; others call the drag
 * handlers directly, so that no glide mixes into the numbers. MakeView builds a plain view, while
 * MakeList builds a recycling list fed by Cells, whose cells are named after their item so that
 * Shown and TopOf can tell what is where. A list made this way shows its items after a call to
 * RefillCells or RefillCellsFromEnd.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Xunit;

namespace Engine.Tests;

public class ScrollTests : UiTest
{
    /// <summary>
    /// The view scrolls along one axis. Its content hangs from the upper left corner, so an
    /// anchored position of 0 is the start and Y grows as the content moves up.
    /// </summary>
    ScrollRect MakeView(Transform parent, bool horizontal, float width, float height, Vector2 content)
    {
        var view = Make<Image>("view", parent, 0, 0, width, height).SceneObject.Add<ScrollRect>();
        (view.Horizontal, view.Vertical) = (horizontal, !horizontal);
        var inner = new SceneObject("content", view.Transform, ui: true).Rect;
        inner.AnchorMin = inner.AnchorMax = inner.Pivot = new(0, 1);
        inner.SizeDelta = content;
        view.Content = inner;
        return view;
    }

    [Fact]
    public void The_content_follows_the_finger_glides_on_and_comes_back_from_beyond_its_end()
    {
        var view = MakeView(canvas.Transform, false, 500, 500, new(500, 2000));
        Frames();
        Assert.Equal(1, view.VerticalNormalizedPosition);
        Input.FeedMouse(new(250, 100), true);
        Frames();
        // These 20 pixels start the drag without moving the content. The way counts from 120, so
        // the finger at 160 gives 40 and at 400 gives 280.
        Input.FeedMouse(new(250, 120), true);
        Frames();
        for (int y = 160; y <= 400; y += 40)
        {
            Input.FeedMouse(new(250, y), true);
            Frames();
            Assert.Equal(y - 120, view.Content.AnchoredPosition.Y, 0.01);
        }
        Input.FeedMouse(new(250, 400), false);
        Frames(2);
        float speed = view.Velocity.Y;
        // The finger made 40 pixels per frame of 0.02 seconds, which is 2000 a second; the range
        // leaves room for smoothing and slowing.
        Assert.InRange(speed, 1000, 2100);
        float after = view.Content.AnchoredPosition.Y;
        Frames(200);
        Assert.True(view.Content.AnchoredPosition.Y > after + 200);
        Assert.Equal(0, view.Velocity.Y);

        view.VerticalNormalizedPosition = 1;
        Input.FeedMouse(new(250, 400), true);
        Frames(2);
        Input.FeedMouse(new(250, 385), true);
        Frames();
        // Pulls 285 down from where the drag began, with the content already at its start. It
        // follows by less than that, and 50 beyond the start is already 1 + 50 / 1500 = 1.033.
        Input.FeedMouse(new(250, 100), true);
        Frames();
        Assert.InRange(view.Content.AnchoredPosition.Y, -285, -50);
        Assert.True(view.VerticalNormalizedPosition > 1.01f);
        Input.FeedMouse(new(250, 100), false);
        Frames(60);
        Assert.Equal(0, view.Content.AnchoredPosition.Y, 0.01);
        Assert.Equal(1, view.VerticalNormalizedPosition);
    }

    [Fact]
    public void A_flick_between_two_frames_moves_the_content_and_lets_it_glide()
    {
        var view = MakeView(canvas.Transform, false, 500, 500, new(500, 2000));
        Frames();
        Input.FeedMouse(new(250, 100), true);
        Frames();
        // The move of 300 and the release arrive in the same frame, so the content has to move and
        // take up speed from that frame alone.
        Input.FeedMouse(new(250, 400), true);
        Input.FeedMouse(new(250, 400), false);
        Frames();
        float after = view.Content.AnchoredPosition.Y;
        Assert.InRange(after, 280, 400);
        Frames(200);
        Assert.True(view.Content.AnchoredPosition.Y > after + 200);
    }

    [Theory]
    [InlineData(300, 100)]
    [InlineData(800, 0)]
    public void A_centred_row_stands_in_the_middle_while_it_fits(int length, int expected)
    {
        var view = MakeView(canvas.Transform, true, 500, 100, new(400, 100));
        view.Centered = true;
        Frames();
        Assert.Equal(50, view.Content.AnchoredPosition.X);
        // What is left over is halved: (500 - 400) / 2 = 50 before and (500 - 300) / 2 = 100 now.
        // At 800 nothing is left over and the row begins at the left edge.
        view.Content.SizeDelta = new(length, 100);
        Frames(60);
        Assert.Equal(expected, view.Content.AnchoredPosition.X, 0.01);
    }

    [Fact]
    public void The_same_drag_event_twice_moves_once()
    {
        var view = MakeView(canvas.Transform, false, 500, 500, new(500, 2000));
        var e = new PointerEvent { Position = new(100, 100), PressPosition = new(100, 90) };
        view.OnBeginDrag(e);
        view.OnBeginDrag(e);
        // The content is placed by the distance from where the drag began, 150 - 100 = 50, and not
        // by adding up steps, so a repeated event changes nothing. The 10 pixels between press and
        // beginning do not count.
        e.Position = new(100, 150);
        view.OnDrag(e);
        view.OnDrag(e);
        Assert.Equal(50, view.Content.AnchoredPosition.Y, 0.01);
        // Off and on again under the finger: it goes on from there.
        view.Enabled = false;
        view.Enabled = true;
        e.Position = new(100, 300);
        // The first drag after switching on moves nothing and takes 300 as its new beginning; the
        // 10 to 310 are then added to the old 50.
        view.OnDrag(e);
        e.Position = new(100, 310);
        view.OnDrag(e);
        Assert.Equal(60, view.Content.AnchoredPosition.Y, 0.01);
    }

    [Fact]
    public void A_drag_across_a_view_moves_the_one_around_it()
    {
        var outer = MakeView(canvas.Transform, true, 600, 600, new(1800, 600));
        var inner = MakeView(outer.Content, false, 600, 600, new(600, 1800));
        // The first step is 20 sideways and 2 up, so the inner vertical view leaves the drag to
        // the outer one. Counted from 280, the way to 150 is -130, and the tolerance takes in the
        // glide after the release.
        Swipe(new(300, 300), new(280, 302), new(200, 310), new(150, 350));
        Assert.Equal(-130, outer.Content.AnchoredPosition.X, 40.0);
        Assert.Equal(0, inner.Content.AnchoredPosition.Y);
        // Without this the outer view would glide on during the next swipe and spoil the
        // comparison with x.
        outer.StopMovement();
        float x = outer.Content.AnchoredPosition.X;
        Swipe(new(300, 300), new(302, 320), new(350, 400));
        Assert.Equal(x, outer.Content.AnchoredPosition.X, 0.01);
        Assert.True(inner.Content.AnchoredPosition.Y > 70);
    }

    [Fact]
    public void Scrollbar_and_view_move_each_other()
    {
        var view = MakeView(canvas.Transform, false, 500, 500, new(500, 2000));
        var track = Make<Image>("track", canvas.Transform, 600, 0, 20, 500);
        var handle = Make<Image>("handle", track.Transform, 0, 0, 0, 0);
        handle.Rect.Stretch();
        var bar = track.SceneObject.Add<Scrollbar>();
        bar.Direction = SliderDirection.BottomToTop;
        bar.Handle = handle.Rect;
        view.VerticalScrollbar = bar;
        Frames();
        // 500 of 2000 are visible, hence the size 0.25 and a handle of 125. A value of 1 is the
        // top, as with the view's normalized position.
        Assert.Equal((1f, 0.25f), (bar.Value, bar.Size));
        Assert.Equal(125, handle.Rect.Size.Y, 0.1);
        // The handle can travel 500 - 125 = 375, and 450 to 262.5 is half of that, counted from
        // the press. Half of the content's 1500 to scroll is 750.
        Swipe(new(610, 450), new(610, 400), new(610, 262.5f));
        Assert.Equal(0.5f, view.VerticalNormalizedPosition, 0.01);
        Assert.Equal(750, view.Content.AnchoredPosition.Y, 1.0);
    }

    /// <summary>
    /// Makes, fills and takes back the cells of a list. Made counts new objects, so that a test can
    /// tell reuse from creation.
    /// </summary>
    sealed class Cells(LoopScrollList list, Func<int, float> length) : ICellProvider, ICellSource
    {
        public readonly Stack<SceneObject> Pool = new();
        public int Made;

        /// <summary>
        /// A cell from the pool comes back inactive and with its old name, which ProvideData
        /// replaces; the index plays no part in the choice.
        /// </summary>
        public SceneObject GetObject(int index)
        {
            if (Pool.TryPop(out var cell))
                return cell;
            Made++;
            return new SceneObject("cell", null, ui: true);
        }

        public void ReturnObject(Transform cell)
        {
            cell.SceneObject.SetActive(false);
            // Parked under the list itself and not under its content, because Shown takes every
            // child of the content for a visible item.
            cell.SetParent(list.Transform, keepWorld: false);
            Pool.Push(cell.SceneObject);
        }

        public void ProvideData(Transform cell, int index)
        {
            cell.Name = index.ToString();
            // Without a length function the size is left to the layout, as in the grid, which has
            // its own cell size.
            if (length != null)
                ((RectTransform)cell).SizeDelta = new(400, length(index));
        }
    }

    /// <summary>
    /// The view is 500 x 1000, and its content spans the full width from the upper edge. The layout
    /// is set up before the list gets its source and count.
    /// </summary>
    LoopScrollList MakeList<TLayout>(int count, Func<int, float> length, out Cells cells, Action<TLayout> set) where TLayout : LayoutGroup
    {
        var list = Make<Image>("list", canvas.Transform, 0, 0, 500, 1000).SceneObject.Add<LoopScrollList>();
        list.Content = new SceneObject("content", list.Transform, ui: true).Rect;
        list.Content.AnchorMin = new(0, 1);
        list.Content.AnchorMax = new(1, 1);
        list.Content.SizeDelta = Vector2.Zero;
        set(list.Content.SceneObject.Add<TLayout>());
        cells = new(list, length);
        (list.CellProvider, list.DataSource, list.TotalCount) = (cells, cells, count);
        return list;
    }

    static string[] Shown(LoopScrollList list) => [.. Enumerable.Range(0, list.Content.ChildCount).Select(i => list.Content.GetChild(i).Name)];

    /// <summary>Distance of an item's upper edge from the view's.</summary>
    static float TopOf(LoopScrollList list, int item)
    {
        var cell = list.CellOf(item);
        // Goes through world space, so the content's scroll position is included. 0 is flush with
        // the view's upper edge, and larger values are further down.
        return list.Rect.Rect.Top - list.Rect.ToLocalPoint(cell.ToWorldPoint(new(0, cell.Rect.Top, 0))).Y;
    }

    [Fact]
    public void A_long_grid_has_cells_for_the_visible_items_only()
    {
        var list = MakeList<GridLayout>(10_000, null, out var cells, grid =>
        {
            grid.CellSize = new(100, 190);
            grid.Spacing = new(20, 10);
            grid.Padding = new(0, 0, 0, 50);
        });
        list.RefillCells();
        Frames();
        // Four cells and three gaps take 4 * 100 + 3 * 20 = 460 of the 500; a fifth would need
        // 580.
        Assert.Equal(4, list.CellsPerRow);
        Assert.Equal(50, TopOf(list, 0), 0.01);
        Assert.Equal(0, list.NormalizedPosition.Y);
        // Rows begin at 50, 250, 450, 650 and 850, so five rows of 4 are visible and item 19 is
        // the last. Up to two spare rows are allowed.
        Assert.InRange(Shown(list).Length, 20, 28);
        Assert.Equal(19, list.LastVisibleItem);

        for (int i = 0; i < 60; i++)
        {
            // Set anew in every frame, as the speed wears off: 5000 * 0.02 is about 100 pixels or
            // half a row per frame.
            list.Velocity = new(0, 5000);
            Frames();
            int first = int.Parse(Shown(list)[0]);
            // The children have to be an unbroken run of items in order, however often cells have
            // moved from one end to the other.
            Assert.Equal(Enumerable.Range(first, Shown(list).Length).Select(n => n.ToString()), Shown(list));
        }
        Assert.True(list.FirstVisibleItem > 80);
        // Thirty or so rows have passed, yet at most 32 cells may have been made: the rest must
        // come from the pool.
        Assert.InRange(cells.Made, 20, 32);

        list.StopMovement();
        float place = list.Content.AnchoredPosition.Y;
        list.RefreshCells();
        Assert.Equal(place, list.Content.AnchoredPosition.Y);
        var (grid, length) = (list.Content.SceneObject.Get<GridLayout>(), list.Content.Size.Y);
        grid.Padding = grid.Padding with { Bottom = grid.Padding.Bottom + 90 };
        list.Velocity = new(0, 100);
        Frames();
        Assert.Equal(length + 90, list.Content.Size.Y);
        // Here 1 is the end and 0 the start, the other way round than with ScrollRect's vertical
        // position.
        list.VerticalNormalizedPosition = 1;
        Assert.Equal(9999, list.LastVisibleItem);
        list.RefillCells();
        Assert.Equal(0, list.FirstVisibleItem);
        list.TotalCount = 0;
        list.RefillCells();
        Assert.Empty(Shown(list));
        // Every cell ever made is back in the pool, so none was lost or destroyed on the way.
        Assert.Equal(cells.Made, cells.Pool.Count);
    }

    [Fact]
    public void Cells_of_different_lengths_stay_in_place_while_the_list_gets_to_know_them()
    {
        // Lengths run from 50 to 249, as % comes before +: item 499 gives 18463 % 200 = 63 and so
        // 113.
        float Length(int i) => 50 + i * 37 % 200;
        var list = MakeList<VerticalLayout>(500, Length, out _, line => line.Spacing = 10);
        list.RefillCellsFromEnd();
        Frames();
        Assert.Equal(499, list.LastVisibleItem);
        Assert.Equal(1000, TopOf(list, 499) + Length(499), 0.1);
        Assert.Equal(1, list.NormalizedPosition.Y, 0.001);

        // Upwards, over items whose length nobody has seen yet.
        for (int i = 0; i < 40; i++)
        {
            int item = list.FirstVisibleItem + 1;
            float before = TopOf(list, item);
            // Each round pulls the finger down by 80, which brings earlier items in from above. No
            // frame runs in this loop, so a known item has to move by exactly those 80, whatever
            // the new cells turn out to measure.
            var e = new PointerEvent { Position = new(100, 500) };
            list.OnBeginDrag(e);
            e.Position = new(100, 420);
            list.OnDrag(e);
            list.OnEndDrag(e);
            Assert.Equal(before + 80, TopOf(list, item), 0.1);
            // Neighbours must also join without a gap or overlap: each begins 10, the spacing,
            // below the end of the one before.
            for (int next = item; next < list.LastVisibleItem; next++)
                Assert.Equal(TopOf(list, next) + Length(next) + 10, TopOf(list, next + 1), 0.1);
        }

        list.StopMovement();
        list.ScrollToCellWithinTime(100, 0.3f);
        // 40 frames are 0.8 seconds, well over the 0.3 asked for.
        Frames(40);
        Assert.Equal(0, TopOf(list, 100), 1.0);
        list.ScrollToCell(120, 4000, centered: true);
        Frames(60);
        // Centred means that the middle of the item is at half of the view's 1000.
        Assert.Equal(500, TopOf(list, 120) + Length(120) / 2, 1.0);
    }

    [Fact]
    public void A_short_list_rests_at_its_start_and_tells_a_pull_beyond_its_end()
    {
        var list = MakeList<VerticalLayout>(2, _ => 100, out _, _ => { });
        // The two cells fill 200 of 1000. Filling from the end would suggest the lower edge, but a
        // list that fits goes to its start.
        list.RefillCellsFromEnd();
        Frames(3);
        Assert.Equal(0, TopOf(list, 0), 0.01);
        Assert.Equal(0, list.NormalizedPosition.Y);
        var e = new PointerEvent { Position = new(100, 300) };
        list.OnBeginDrag(e);
        e.Position = new(100, 500);
        list.OnDrag(e);
        // There is nothing to scroll, yet the position still has to pass 1, so that a pull beyond
        // the end can be noticed.
        Assert.True(list.NormalizedPosition.Y > 1);
    }
}
