/*
 * Checks where layout components put their children and how large they make them. Child adds an
 * element of a given size, Frames lets the engine arrange, and Box and Boxes turn the result into
 * text that is compared with the expected rectangles. That text counts from the upper left corner
 * of the parent, while the positions given to Make count from below. The circle is the exception:
 * its children are compared by the angle of their middles.
 */
using System;
using System.Linq;
using System.Numerics;
using Xunit;

namespace Engine.Tests;

public class ArrangingTests : UiTest
{
    /// <summary>
    /// The -1 leaves a preferred or flexible width unset, so the layout falls back on its own rules
    /// for it.
    /// </summary>
    static LayoutElement Child(RectTransform parent, float width, float height, float preferred = -1, float flexible = -1)
    {
        var o = new SceneObject("child", parent, ui: true);
        o.Rect.SizeDelta = new(width, height);
        var element = o.Add<LayoutElement>();
        element.PreferredWidth = preferred;
        element.FlexibleWidth = flexible;
        return element;
    }

    /// <summary>Left, top, width and height in the parent, from its upper left corner.</summary>
    static string Box(RectTransform rect)
    {
        var outer = ((RectTransform)rect.Parent).Rect;
        // The lower left corner of the rect in the space of its parent, whatever its pivot. Scale
        // is left out, and so it is in the size.
        var at = rect.LocalPosition + new Vector3(rect.Rect.Min, 0);
        // Heights grow upwards here, so the distance from the top is the parent's top less the
        // child's bottom and height. Numbers are rounded to whole ones: 52.5 is written as 53.
        return $"{at.X - outer.X:0} {outer.Top - at.Y - rect.Size.Y:0} {rect.Size.X:0} {rect.Size.Y:0}";
    }

    static string Boxes(RectTransform parent)
    {
        var boxes = new string[parent.ChildCount];
        for (int i = 0; i < boxes.Length; i++)
            boxes[i] = Box((RectTransform)parent.GetChild(i));
        return string.Join(", ", boxes);
    }

    /// <summary>
    /// The row has 280 inside its padding. Unsized, the children take 40 + 10 + 60 = 110, so at the
    /// right they start at 290 - 110 = 180. Expanding shares the spare 170 as 85 each: the first
    /// slot is 125 wide, and its child stands centred at 10 + 42.5.
    /// </summary>
    [Theory]
    [InlineData(false, false, ChildAlignment.UpperLeft, "10 5 40 20, 60 5 60 30")]
    [InlineData(false, false, ChildAlignment.LowerRight, "180 75 40 20, 230 65 60 30")]
    [InlineData(false, true, ChildAlignment.MiddleCenter, "53 40 40 20, 188 35 60 30")]
    [InlineData(true, false, ChildAlignment.UpperLeft, "10 5 70 20, 90 5 200 30")]
    [InlineData(true, true, ChildAlignment.UpperLeft, "10 5 113 20, 133 5 157 30")]
    public void A_row_places_and_sizes_its_children(bool control, bool expand, ChildAlignment alignment, string expected)
    {
        var row = Make<HorizontalLayout>("row", canvas.Transform, 0, 0, 300, 100);
        row.Padding = new(10, 5, 10, 5);
        row.Spacing = 10;
        (row.ControlWidth, row.ExpandWidth, row.Alignment) = (control, expand, alignment);
        Child(row.Rect, 40, 20, 70);
        // Sized children take their preferred 70 each, which leaves 130 to share. Without
        // expanding the second has the only flexible width and grows to 200. With it the first
        // counts as 1 against 2, so they get 70 + 43.3 and 70 + 86.7.
        Child(row.Rect, 60, 30, 70, control && !expand ? 1 : control ? 2 : -1);
        // This child and the inactive one after it must take no room, or the first two would be
        // moved or squeezed.
        Child(row.Rect, 500, 30).IgnoreLayout = true;
        Child(row.Rect, 500, 30).SceneObject.SetActive(false);
        Frames();
        // Boxes lists the two left out as well, so only the beginning is compared. The comma at
        // the end keeps a height of 30 from matching 300.
        Assert.StartsWith(expected + ", ", Boxes(row.Rect));
    }

    [Fact]
    public void A_row_that_counts_scale_puts_the_edges_of_large_children_side_by_side()
    {
        var row = Make<HorizontalLayout>("row", canvas.Transform, 0, 0, 300, 100);
        row.ScaleWidth = true;
        Child(row.Rect, 40, 20).Transform.LocalScale = new(2);
        Child(row.Rect, 60, 20);
        Frames();
        // The first reaches from 0 to 80, its middle stands at 40.
        Assert.Equal("20 0 40 20, 80 0 60 20", Boxes(row.Rect));
    }

    [Fact]
    public void A_fitted_column_grows_with_its_content_and_so_does_what_holds_it()
    {
        // Built before it has a place, measured at once.
        var page = new SceneObject("page", null, ui: true).Add<VerticalLayout>();
        page.SceneObject.Add<ContentSizeFitter>().Vertical = FitMode.Preferred;
        var card = new SceneObject("card", page.Transform, ui: true).Add<VerticalLayout>();
        card.Padding = new(0, 10, 0, 10);
        card.Spacing = 5;
        page.ControlHeight = true;
        Child(card.Rect, 50, 40);
        var second = Child(card.Rect, 50, 40);
        Layout.Rebuild(page.Rect);
        // Padding, two children and the gap: 10 + 40 + 5 + 40 + 10 = 105. Rebuild has to reach
        // this without a canvas and without a frame.
        Assert.Equal((105, 105), (card.Rect.Size.Y, page.Rect.Size.Y));

        page.Transform.SetParent(canvas.Transform, keepWorld: false);
        ((RectTransform)second.Transform).SizeDelta = new(50, 100);
        Frames();
        // The second child is now 100 high, which adds 60. The change has to climb from the child
        // through the card to the page.
        Assert.Equal((165, 165), (card.Rect.Size.Y, page.Rect.Size.Y));
        second.SceneObject.SetActive(false);
        Frames();
        // A hidden child takes its gap with it: 10 + 40 + 10.
        Assert.Equal(60, page.Rect.Size.Y);
        Assert.Equal(Driven.Height, page.Rect.Driven & Driven.Height);

        card.Enabled = false;
        second.SceneObject.SetActive(true);
        Frames();
        // With the layout switched off the children keep the places it gave them last, also the
        // one that was hidden meanwhile.
        Assert.Equal("0 10 50 40, 0 55 50 100", Boxes(card.Rect));
    }

    /// <summary>
    /// Three cells of 90 with two gaps take 290 of the 300, so the flexible grid breaks after three
    /// and ignores the count of 2. The other two put their first cell in the named corner and go on
    /// from there, along the row or, in the last case, up the column.
    /// </summary>
    [Theory]
    [InlineData(GridConstraint.Flexible, false, GridCorner.UpperLeft, "0 0 90 40, 100 0 90 40, 200 0 90 40, 0 50 90 40")]
    [InlineData(GridConstraint.FixedColumns, false, GridCorner.UpperRight, "100 0 90 40, 0 0 90 40, 100 50 90 40, 0 50 90 40")]
    [InlineData(GridConstraint.FixedRows, true, GridCorner.LowerLeft, "0 50 90 40, 0 0 90 40, 100 50 90 40, 100 0 90 40")]
    public void A_grid_fills_its_cells_in_order(GridConstraint constraint, bool columnsFirst, GridCorner corner, string expected)
    {
        var grid = Make<GridLayout>("grid", canvas.Transform, 0, 0, 300, 100);
        (grid.CellSize, grid.Spacing) = (new(90, 40), new(10));
        (grid.Constraint, grid.ConstraintCount, grid.StartCorner, grid.FillColumnsFirst) = (constraint, 2, corner, columnsFirst);
        for (int i = 0; i < 4; i++)
            Child(grid.Rect, 10, 10);
        Frames();
        Assert.Equal(expected, Boxes(grid.Rect));
        // Two rows in each of the cases: 40 + 10 + 40.
        Assert.Equal(90, grid.PreferredHeight);
    }

    [Theory]
    [InlineData(AspectMode.WidthControlsHeight, "0 25 100 50")]
    [InlineData(AspectMode.FitInParent, "0 50 200 100")]
    [InlineData(AspectMode.EnvelopeParent, "-100 0 400 200")]
    public void A_picture_keeps_its_proportion(AspectMode mode, string expected)
    {
        var frame = Make<RectTransform>("frame", canvas.Transform, 0, 0, 200, 200);
        // Placed 125 from below with a height of 50, it is 200 - 125 - 50 = 25 from the top. In
        // the first case it has the right proportion already and must stay there; the other two
        // replace both place and size.
        var picture = Make<AspectRatioFitter>("picture", frame, 0, 125, 100, 50);
        (picture.Ratio, picture.Mode) = (2, mode);
        Frames();
        Assert.Equal(expected, Box((RectTransform)picture.Transform));
    }

    [Fact]
    public void A_layout_inside_a_stretched_child_follows_its_parent()
    {
        var row = Make<HorizontalLayout>("row", canvas.Transform, 0, 0, 300, 100);
        (row.ControlWidth, row.ExpandWidth) = (true, true);
        var cell = Child(row.Rect, 10, 100);
        var inner = new SceneObject("inner", cell.Transform, ui: true);
        inner.Rect.Stretch();
        var list = inner.Add<HorizontalLayout>();
        list.Alignment = ChildAlignment.UpperRight;
        Child(list.Rect, 20, 20);
        Frames();
        // The cell fills the row, and the inner list fills the cell: 300 - 20 = 280. Widening the
        // row to 500 must pass through the stretched object in between, which has no layout of its
        // own.
        Assert.Equal("280 0 20 20", Boxes(list.Rect));
        row.Rect.SizeDelta = new(500, 100);
        Frames();
        Assert.Equal("480 0 20 20", Boxes(list.Rect));
    }

    /// <summary>
    /// Spread over the whole circle, four children stand 90 apart. A sector of 90 puts three at its
    /// ends and middle, a centred one leaves equal gaps at the ends too: two children at 30 and 60.
    /// </summary>
    [Theory]
    [InlineData(4, 90, false, false, false, true, new[] { 90, 180, 270, 0 })]
    [InlineData(3, 0, true, false, false, true, new[] { 0, 45, 90 })]
    [InlineData(3, 0, true, false, false, false, new[] { 0, -45, -90 })]
    [InlineData(1, 30, true, false, false, true, new[] { 30 })]
    [InlineData(2, 0, true, true, false, true, new[] { 30, 60 })]
    [InlineData(3, 0, true, true, true, true, new[] { 35, 45, 55 })]
    public void Children_stand_on_a_circle(int count, int first, bool isSector, bool isCentred, bool keepsDistance, bool grows, int[] angles)
    {
        var circle = Make<Image>("circle", canvas.Transform, 0, 0, 300, 300).SceneObject.Add<CircleLayoutGroup>();
        (circle.Mode, circle.Radius, circle.InitAngle, circle.SectorAngle) = (isSector ? LayoutMode.Sector : LayoutMode.Hypodispersion, 100, first, 90);
        (circle.SectorAlignCenter, circle.KeepRadLen, circle.KeepRadLenVal, circle.SectorClockwise) = (isCentred, keepsDistance, 100 * MathF.PI / 18, grows);
        var children = Enumerable.Range(0, count).Select(i => Make<Image>("child", circle.Transform, 0, 0, 20 + i * 10, 40).Rect).ToArray();
        Frames();
        Assert.All(children.Zip(angles), pair =>
        {
            var (child, angle) = pair;
            // The middle of the child and not its pivot has to be on the circle, which the
            // differing widths put to the test.
            var middle = child.LocalPosition + new Vector3(child.Rect.Center, 0);
            Assert.Equal(100 * MathF.Cos(angle * MathF.PI / 180), middle.X, 0.01);
            Assert.Equal(100 * MathF.Sin(angle * MathF.PI / 180), middle.Y, 0.01);
        });
    }
}
