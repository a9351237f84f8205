/*
 * Drives the looping scroll lists through real frames and checks which cells exist, where they
 * stand and what the callbacks report. Most tests build a list from the JSON in List, call
 * EnsureSize with a count, let a frame pass and then read Content. The item class given to
 * EnsureSize picks the cell template, which BeginCanvas must have been given first. Later tests
 * feed drags, wheel and keys to the list, also with a FadeInOutScrollBar attached, and cover a
 * pager and a chat with two kinds of cells.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace HotUpdate.Tests;

public class ListTests : WidgetTest
{
    /// <summary>
    /// These stay empty because only their names count: they match the "commonItem/" paths handed
    /// to BeginCanvas, and as type arguments of EnsureSize they choose the template.
    /// </summary>
    class CommonAnimAssetItem;
    class CommonAnimTextItem;

    static string Cell(string name, int height) => $$"""{ "name": "{{name}}", "rect": { "size": [100, {{height}}] }, "components": ["Image"] }""";

    /// <summary>
    /// A view of 400 by 600 with cells of 100 by 100, so four columns and six full rows. Some tests
    /// change this text with Replace, which does nothing if the spelling or spacing differs, so
    /// edit both together.
    /// </summary>
    const string List = """
        { "name": "list", "rect": { "size": [400, 600] },
          "components": [{ "type": "Image" }, { "type": "CustomLoopVerticalScrollRect", "Content": "#content" }],
          "children": [{ "name": "content", "id": "content", "rect": { "anchors": [0, 1, 1, 1], "pivot": [0.5, 1], "size": [0, 0] },
            "components": [{ "type": "GridLayout", "CellSize": [100, 100] }] }] }
        """;

    CustomLoopVerticalScrollRect Make()
    {
        BeginCanvas(("commonItem/CommonAnimAssetItem", Cell("asset", 100)), ("commonItem/CommonAnimTextItem", Cell("text", 100)));
        return Show(List).Get<CustomLoopVerticalScrollRect>();
    }

    static List<string> Shown(LoopScrollList list) => [.. Enumerable.Range(0, list.Content.ChildCount).Select(i => list.Content.GetChild(i).Name)];

    [Fact]
    public void Only_what_shows_has_cells_and_they_are_used_again()
    {
        var list = Make();
        var filled = new List<int>();
        list.provideData = (cell, index) =>
        {
            cell.Name = index.ToString();
            filled.Add(index);
        };
        list.EnsureSize<CommonAnimAssetItem>(10000, false);
        Frame();
        Assert.Equal(4, list.ContentConstraintCount);
        // Six visible rows of four make 24 cells; 36 leaves room for three spare rows, far from
        // the 10000 asked for.
        Assert.InRange(list.Content.ChildCount, 24, 36);
        int most = list.Content.ChildCount;

        // 2500 rows are 250000 high. Half of the 249400 that can be scrolled is 124700, so the
        // view ends at 125300 and shows row 1250, whose first cell is 5000.
        list.VerticalNormalizedPosition = 0.5f;
        Frame();
        Assert.Contains("5000", Shown(list));
        // Cells in use and in the pool are counted together: a jump may create at most two more
        // rows, the rest must be reused.
        Assert.InRange(list.Content.ChildCount + list.pool.Count, most, most + 8);

        var place = list.Content.AnchoredPosition;
        // With true the list keeps its place although the count changes; with false, as below, it
        // is filled afresh.
        list.EnsureSize<CommonAnimAssetItem>(9999, true);
        Assert.Equal(place, list.Content.AnchoredPosition);
        list.EnsureSize<CommonAnimAssetItem>(0, false);
        Assert.Empty(Shown(list));
        // The object on top of the pool is remembered to prove that the next cell is that very
        // object and not a new one.
        var next = list.pool.Peek();
        list.EnsureSize<CommonAnimAssetItem>(1, false);
        Assert.Equal(["0"], Shown(list));
        Assert.Same(next, list.Content.GetChild(0).SceneObject);
    }

    /// <summary>
    /// As many cells go in a row as fit with the spacing of 20, but not under 3. At 1500, six need
    /// 6 * 214 + 5 * 20 = 1384 and seven would need 1618. What is left is shared out in whole
    /// pixels: (1500 - 6 * 214) / 7 = 30.8 gives 30, and (700 - 3 * 214) / 4 = 14.5 gives 14.
    /// </summary>
    [Theory, InlineData(700, 3, 14), InlineData(740, 3, 24), InlineData(1500, 6, 30)]
    public void A_wide_list_has_more_cells_side_by_side_with_equal_gaps(int width, int perRow, int gap)
    {
        BeginCanvas(("commonItem/CommonAnimAssetItem", Cell("asset", 214)));
        var list = Show(List.Replace("\"CellSize\": [100, 100]", "\"CellSize\": [214, 214], \"Spacing\": [20, 20], \"Constraint\": \"FixedColumns\", \"ConstraintCount\": 3"))
            .Get<CustomLoopVerticalScrollRect>();
        list.EnsureSize<CommonAnimAssetItem>(20, false);
        list.Rect.SizeDelta = new(width, 600);
        Frame();
        Assert.Equal(perRow, list.ContentConstraintCount);
        // The anchored position is that of the pivot, so the pivot's share of the width is taken
        // off to get the left edge.
        float Left(int cell) => list.CellOf(cell).AnchoredPosition.X - list.CellOf(cell).Pivot.X * 214;
        Assert.Equal(214 + gap, Left(1) - Left(0), .01f);
        // Pixels lost by rounding the gaps down may end up at the margin, hence the small range.
        Assert.InRange(Left(0), gap, gap + perRow);
        Assert.Equal(Left(0), Left(perRow));
    }

    [Fact]
    public void Another_item_class_gets_cells_of_its_own_template()
    {
        var list = Make();
        list.EnsureSize<CommonAnimAssetItem>(3, false);
        list.EnsureSize<CommonAnimTextItem>(4, false);
        Assert.All(Shown(list), name => Assert.StartsWith("text", name));
        // The count is 4 already and the place is kept, so only the change of class can cause the
        // new cells.
        list.EnsureSize<CommonAnimAssetItem>(4, true);
        Assert.All(Shown(list), name => Assert.StartsWith("asset", name));
        Assert.Equal(4, list.Content.ChildCount);
    }

    [Fact]
    public void Scrolling_a_long_list_allocates_nothing()
    {
        var list = Make();
        // A static lambda captures nothing, so the callback adds no allocations of its own to the
        // count.
        list.provideData = static (_, _) => { };
        list.EnsureSize<CommonAnimAssetItem>(10000, false);
        void Scroll(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                // Set again before each frame to hold the speed: 3000 a second at 30 frames a
                // second is about 100 a frame.
                list.Velocity = new(0, 3000);
                Loop.Frame(1 / 30.0);
            }
        }
        // Runs first so that what is created only once, such as cells and compiled code, is not
        // counted below.
        Scroll(120);
        double from = list.Content.AnchoredPosition.Y;
        long before = GC.GetAllocatedBytesForCurrentThread();
        Scroll(100);
        long allocated = GC.GetAllocatedBytesForCurrentThread() - before;
        // Without this a list that stands still would pass, since it allocates nothing either.
        Assert.True(list.Content.AnchoredPosition.Y > from + 5000, "it did not scroll");
        Assert.True(allocated < 100 * 100, $"{allocated / 100} bytes a frame");
    }

    [Fact]
    public void A_drag_shows_the_bar_and_its_end_at_the_bottom_asks_for_more()
    {
        var list = Make();
        list.EnsureSize<CommonAnimAssetItem>(400, false);
        var bar = Show("""{ "name": "bar", "rect": {}, "components": [{ "type": "Image", "Color": "#FFFFFF00" }, "Scrollbar"] }""");
        list.VerticalScrollbar = bar.Get<Scrollbar>();
        int asked = 0;
        var fader = new FadeInOutScrollBar(bar.Get<Image>(), list.VerticalScrollbar, list, () => asked++);
        list.VerticalNormalizedPosition = 0.9f;
        Frame(2);
        Assert.False(fader.isShowScrollBar);

        // Moves the finger up by the given pixels in eleven frames and lets go in the next. The
        // fader's OnUpdate is called by hand after each frame of the drag.
        void Drag(float pixels)
        {
            for (int i = 0; i <= 10; i++)
            {
                Press(list.SceneObject, true, 0, -200 + pixels * i / 10);
                Frame();
                fader.OnUpdate();
            }
            Press(list.SceneObject, false, 0, -200 + pixels);
            Frame();
        }
        // At 0.9 of the 9400 that can be scrolled the end is still 940 away, so 50 pixels show the
        // bar but ask for nothing.
        Drag(50);
        Assert.True(fader.isShowScrollBar);
        Assert.Equal(0, asked);
        list.VerticalNormalizedPosition = 1;
        Frame();
        Drag(100);
        Assert.Equal(1, asked);
        // Of a flick the finger is gone before the end comes.
        list.VerticalNormalizedPosition = 1 - 170 / (list.Content.Size.Y - list.View.Size.Y);
        Frame();
        Drag(100);
        Assert.Equal(1, asked);
        for (int i = 0; i < 70; i++)
        {
            Frame();
            fader.OnUpdate();
        }
        Assert.Equal((false, 2), (fader.isShowScrollBar, asked));
        fader.Dispose();
        // Dispose has to take the fader's callback off the list, which may live longer.
        Assert.Null(list.onScrollEndDrag);
    }

    [Theory]
    [InlineData("wheel")]
    [InlineData("key")]
    public void The_wheel_and_the_page_key_ask_for_more_as_a_finger_does(string by)
    {
        var list = Make();
        list.EnsureSize<CommonAnimAssetItem>(40, false);
        int asked = 0;
        var bar = Show("""{ "name": "bar", "rect": { "size": [0, 0] }, "components": ["Image", "Scrollbar"] }""");
        _ = new FadeInOutScrollBar(bar.Get<Image>(), bar.Get<Scrollbar>(), list, () => asked++);
        // Puts the pointer over the list without pressing, so that the wheel has a target.
        Press(list.SceneObject, false);
        void Turn()
        {
            if (by == "wheel")
                Input.FeedWheel(new(0, -2));
            // For the wheel case the key is fed as not pressed, which lets both cases share the
            // same steps.
            Input.FeedKey(Key.PageDown, by == "key");
            Frame();
            Input.FeedKey(Key.PageDown, false);
            Frame(60);
        }
        Turn();
        Assert.InRange(list.VerticalNormalizedPosition, 0.1f, 1);
        for (int i = 0; i < 3 && asked == 0; i++)
            Turn();
        Assert.Equal(1, asked);
        // Four cells fill one row and leave nothing to scroll, yet a turn must still ask for more.
        list.EnsureSize<CommonAnimAssetItem>(4, false);
        Turn();
        Assert.Equal(2, asked);
    }

    [Fact]
    public void A_pager_rests_on_one_picture_and_tells_which()
    {
        BeginCanvas(("commonItem/CommonAnimAssetItem", """{ "name": "page", "rect": { "size": [400, 300] }, "components": ["Image"] }"""));
        var pager = Show("""
            { "name": "pager", "rect": { "size": [400, 300] }, "components": ["Image", { "type": "CustomLoopGalleryScrollRect", "Content": "#content" }],
              "children": [{ "name": "content", "id": "content", "rect": { "anchors": [0, 0, 0, 1], "pivot": [0, 0.5], "size": [0, 0] }, "components": ["HorizontalLayout"] }] }
            """).Get<CustomLoopGalleryScrollRect>();
        var told = new List<int>();
        pager.Centred = told.Add;
        pager.EnsureSize<CommonAnimAssetItem>(5, false);
        // Frames sets how quick the drag is, and rest how long the finger lies still before it
        // lets go. The 30 frames at the end give the pager time to settle.
        void Drag(float by, int frames, int rest)
        {
            for (int i = 0; i <= frames; i++)
            {
                Press(pager.SceneObject, true, by * i / frames);
                Frame();
            }
            Frame(rest);
            Press(pager.SceneObject, false, by);
            Frame(30);
        }
        // 90 is less than half a page of 400, so the quick release is what turns the page. The
        // same distance, slower and with a rest, springs back below.
        Drag(-90, 4, 0);
        Assert.Equal(-400, pager.Content.AnchoredPosition.X, 1.0);
        Drag(-90, 10, 30);
        Assert.Equal(-400, pager.Content.AnchoredPosition.X, 1.0);
        Input.FeedWheel(new(0, -1));
        Frame(30);
        Assert.Equal(-800, pager.Content.AnchoredPosition.X, 1.0);
        Drag(150, 4, 0);
        Drag(150, 4, 0);
        Drag(150, 4, 0);
        Assert.Equal(0, pager.Content.AnchoredPosition.X, 1.0);
        // One entry for each gesture, even if the page stays the same: the slow drag tells 1
        // again, and the third drag back tells 0 again at the first page.
        Assert.Equal([1, 1, 2, 1, 0, 0], told);
    }

    [Fact]
    public void A_chat_keeps_its_newest_message_in_view_with_cells_of_both_kinds()
    {
        BeginCanvas();
        var list = Show(List.Replace("CustomLoopVerticalScrollRect", "CustomLoopVerticalMultiTypeScrollRect").Replace("""{ "type": "GridLayout", "CellSize": [100, 100] }""", "\"VerticalLayout\""))
            .Get<CustomLoopVerticalMultiTypeScrollRect>();
        SceneObject mine = Read(Cell("mine", 90), "mine"), theirs = Read(Cell("theirs", 150), "theirs");
        var shown = new Dictionary<Transform, string>();
        // Even numbers use one template, odd ones the other, and PushData returns the index of the
        // new entry. The callback notes the text per cell, so a reused cell overwrites its old
        // one.
        for (int i = 0; i < 30; i++)
            Assert.Equal(i, list.PushData(i % 2 == 0 ? mine : theirs, "message " + i, (text, cell) => shown[cell] = text, isRefillCellsFromEnd: true));
        Frame(2);
        var last = list.Content.GetChild(list.Content.ChildCount - 1);
        Assert.Equal("message 29", shown[last]);
        Assert.Equal(1, list.VerticalNormalizedPosition, 0.001);
        for (int step = 0; step <= 20; step++)
        {
            list.VerticalNormalizedPosition = step / 20f;
            Frame();
            for (int i = 0; i < list.Content.ChildCount; i++)
            {
                var cell = list.Content.GetChild(i);
                // [8..] cuts off "message " and leaves the number, whose parity tells which
                // template the cell must come from.
                Assert.StartsWith(int.Parse(shown[cell][8..]) % 2 == 0 ? "mine" : "theirs", cell.Name);
            }
        }
        var data = new object();
        Assert.False(list.Exists(data));
        // True here does not mean that something was removed: the data was never in the list.
        Assert.True(list.RemoveDataByData(data));
        Assert.True(list.RemoveDataByPrefab([theirs]));
        // Removing the 15 odd entries leaves 0 to 14, so index 14 is the last one and exists only
        // once.
        Assert.True(list.RemoveDataByIndex(14));
        Assert.False(list.RemoveDataByIndex(14));
        list.Clear();
        Frame();
        Assert.Equal(0, list.Content.ChildCount);
    }
}
