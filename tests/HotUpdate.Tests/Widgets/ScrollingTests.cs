/*
 * Drives InfiniteScroll, AdsorptiveScrollRect and SwitchList in scenes built from JSON and checks
 * where their content comes to rest. Carousel, Picker and the inline scenes build a widget; a test
 * then shifts the content, feeds presses or calls the widget's methods, and lets frames pass so
 * that layout, wrapping and snapping can act. Order, Middle and Rows turn the outcome into short
 * strings, so that a failed comparison shows the whole arrangement at once.
 */
using System;
using System.Linq;

namespace HotUpdate.Tests;

public class ScrollingTests : WidgetTest
{
    // Cells of 100 in a window of 300 (or 320 by 100).
    InfiniteScroll Carousel(int cells, string settings)
    {
        BeginCanvas();
        // A cell is named after its index, so that Order can join the names into a string such as
        // 40123.
        string Cell(int i) => $$"""{ "name": "{{i}}", "rect": { "size": [100, 100] }, "components": ["Image"] }""";
        // The settings are pasted right behind a value, so they must be empty or begin with a
        // comma. The content is as wide as its cells together and starts centred: of five cells,
        // number 2 is in the middle.
        return Show($$"""
            { "rect": { "size": [300, 100] }, "components": ["Image", { "type": "InfiniteScroll", "Content": "#content:RectTransform", "Vertical": false{{settings}} }],
              "children": [{ "id": "content", "rect": { "size": [{{cells * 100}}, 100] }, "components": ["HorizontalLayout"],
                "children": [{{string.Join(',', Enumerable.Range(0, cells).Select(Cell))}}] }] }
            """).Get<InfiniteScroll>();
    }

    static string Order(InfiniteScroll scroll) => string.Concat(Enumerable.Range(0, scroll.Content.ChildCount).Select(i => scroll.Content.GetChild(i).Name));

    static string Middle(InfiniteScroll scroll)
    {
        // The first argument is the axis, 0 for across and 1 for down. A cell within 2 units of
        // the centre counts as resting there; otherwise the distance joins the name, so a
        // comparison fails and shows how far off it is.
        scroll.FindElementClosestToCentreOfViewport(0, out var element, out float distance, out _);
        return MathF.Abs(distance) < 2 ? element.Name : $"{element.Name} at {distance}";
    }

    [Fact]
    public void Children_go_round_and_the_nearest_comes_to_the_middle()
    {
        var scroll = Carousel(5, """, "_useSnapping": true""");
        Frame(20);
        Assert.Equal(("01234", "2"), (Order(scroll), Middle(scroll)));
        // Cell 0 lay 200 left of the centre and is now 30 left of it, nearer than cell 1 at 70
        // right, so snapping picks 0. The shift also leaves a gap at the left edge, which cell 4
        // fills by moving to the front.
        scroll.Content.AnchoredPosition += new System.Numerics.Vector2(170, 0);
        Frame(40);
        Assert.Equal(("40123", "0"), (Order(scroll), Middle(scroll)));
        // From 0 in the middle, cell 3 comes to 130 left of the centre. Cell 4, put back behind
        // it, is then 30 left and the nearest.
        scroll.Content.AnchoredPosition -= new System.Numerics.Vector2(430, 0);
        Frame(40);
        Assert.Equal("4", Middle(scroll));
        // Cell 0 follows cell 4 only because the row goes round.
        scroll.Next(instant: false);
        Frame(40);
        Assert.Equal("0", Middle(scroll));
    }

    [Fact]
    public void A_target_beyond_the_end_is_the_last_child()
    {
        var scroll = Carousel(3, """, "_useSnapping": true, "_disableInfiniteScroll": true""");
        int told = 0;
        scroll.OnTargetIndexChange = index => told = index;
        // The callback gets the index as it was asked for, -5, while the scroll itself stops at
        // the nearest child there is, number 0.
        scroll.SetTarget(-5);
        Frame(3);
        Assert.Equal(-5, told);
        Frame(40);
        Assert.Equal(("0", "012"), (Middle(scroll), Order(scroll)));
        // An instant move is finished when the call returns, so no frame is needed before the
        // check. There is nothing before child 0, and it stays.
        scroll.Previous(instant: true);
        Assert.Equal("0", Middle(scroll));
        scroll.SetTargetImmediately(9);
        Assert.Equal("2", Middle(scroll));
    }

    [Fact]
    public void Cells_without_a_size_end_the_round()
    {
        var scroll = Carousel(2, "");
        // Cells without width can't fill the gap that the shift of 500 opens, however many are
        // moved. Wrapping has to give up on them, and reaching the assertion at all is part of the
        // check.
        for (int i = 0; i < 2; i++)
            ((RectTransform)scroll.Content.GetChild(i)).SizeDelta = default;
        Frame(3);
        scroll.Content.AnchoredPosition += new System.Numerics.Vector2(500, 0);
        Frame(3);
        Assert.Equal(2, scroll.Content.ChildCount);
    }

    [Fact]
    public void It_tells_which_cells_come_and_go()
    {
        var scroll = Carousel(5, """, "_disableInfiniteScroll": true""");
        Frame(3);
        // When centred, cells 0 and 4 only touch the window's edges. The 20 takes them off that
        // boundary: 0 now shows 20 of its width and 4 is hidden. Listeners are added after this,
        // so these first changes aren't recorded.
        scroll.Content.AnchoredPosition += new System.Numerics.Vector2(20, 0);
        Frame(2);
        var told = new System.Collections.Generic.List<string>();
        foreach (var (sign, signal) in new[]
        {
            ("+", scroll.ElementFullyEnteredViewport), ("-", scroll.ElementFullyExitsViewport),
            ("(+)", scroll.ElementPartiallyEnteredViewport), ("(-)", scroll.ElementPartiallyExitsViewport),
        })
            signal.Add(cell => told.Add(sign + cell.Name));
        // The content ends 20 left of centre. Cell 0 leaves altogether, 1 sticks out by 20 at the
        // left, 3 fits whole again and 4 shows its first 20.
        scroll.Content.AnchoredPosition -= new System.Numerics.Vector2(40, 0);
        Frame(2);
        Assert.Equal(["(-)0", "-1", "+3", "(+)4"], told);
    }

    [Fact]
    public void A_row_turns_into_a_column_when_asked()
    {
        var scroll = Carousel(3, """, "_useSnapping": true""");
        Frame(20);
        // Setting one direction is enough: the other is switched off and the content's layout is
        // exchanged for a vertical one.
        scroll.Vertical = true;
        Frame(40);
        Assert.Equal((false, "VerticalLayout"), (scroll.Horizontal, scroll.Content.Get<LineLayout>().GetType().Name));
        var places = Enumerable.Range(0, 3).Select(i => ((RectTransform)scroll.Content.GetChild(i)).AnchoredPosition).ToArray();
        // The cells are 100 high and y grows upwards, so each next one lies 100 lower.
        Assert.Equal((0, -100f), (places[1].X - places[0].X, places[1].Y - places[0].Y));
        scroll.FindElementClosestToCentreOfViewport(1, out _, out float distance, out _);
        Assert.InRange(distance, -2, 2);
    }

    [Fact]
    public void A_plain_view_becomes_one_without_an_end()
    {
        BeginCanvas();
        var plain = Show("""
            { "rect": { "size": [300, 100] }, "components": ["Image", { "type": "ScrollRect", "Content": "#content:RectTransform", "Vertical": false, "DecelerationRate": 0.3 }],
              "children": [{ "id": "content", "rect": { "size": [400, 100] }, "components": [{ "type": "HorizontalLayout", "Spacing": 5 }] }] }
            """).Get<ScrollRect>();
        int told = 0;
        // The listener is added to the plain view before the conversion, so it is told of the
        // later move only if the new view takes the listeners over.
        plain.OnValueChanged.Add(_ => told++);
        var made = plain.ToInfiniteScroll();
        Frame(3);
        // Settling may raise the event as well; from here on only the one shift of 9 counts.
        told = 0;
        made.Content.AnchoredPosition += new System.Numerics.Vector2(9, 0);
        Frame();
        Assert.Equal((1, 0.3f, true, false), (told, made.DecelerationRate, made.Horizontal, made.Vertical));
        Assert.Equal(5, made.Content.Get<HorizontalLayout>().SwitchToVerticalLayoutGroup().Spacing);
    }

    SwitchList Picker()
    {
        BeginCanvas();
        // The references are paths that start at the row's id, so ids must differ between the
        // large and the small list, hence r0 and s0.
        string Row(string id) => $$"""
            { "id": "{{id}}", "rect": { "size": [200, 40] }, "components": [{ "type": "SwitchListItem", "Big": "#{{id}}/Big:Label", "Small": "#{{id}}/Small:Label", "Normal": "#{{id}}/Normal:Label" }],
              "children": [{{string.Join(',', new[] { "Big", "Small", "Normal" }.Select(n => $$"""{ "name": "{{n}}", "rect": {}, "components": ["Label"] }"""))}}] }
            """;
        // Six rows serve a window of five, which leaves a spare one to come in while scrolling.
        // The three small rows are for short lists.
        string[] rows = [.. Enumerable.Range(0, 6).Select(i => "r" + i)], few = ["s0", "s1", "s2"];
        string List(string[] ids) => string.Join(',', ids.Select(id => $"\"#{id}:SwitchListItem\""));
        return Show($$"""
            { "rect": { "size": [200, 210] }, "components": [{ "type": "SwitchList", "MaskNormal": "#large", "MaskSmall": "#small", "items": [{{List(rows)}}], "smallItems": [{{List(few)}}] }],
              "children": [
                { "id": "large", "rect": {}, "children": [{{string.Join(',', rows.Select(Row))}}] },
                { "id": "small", "rect": {}, "children": [{{string.Join(',', few.Select(Row))}}] }] }
            """).Get<SwitchList>();
    }

    /// <summary>
    /// Gives the visible names from top to bottom, with the chosen one in brackets. Rows whose
    /// Index is outside 0 to 4 are left out, which drops the spare one; the chosen row is known by
    /// its active Big label.
    /// </summary>
    static string Rows(SwitchList list) => string.Join(' ', list.items
        .Where(i => i.SceneObject.ActiveSelf && i.Index is >= 0 and < 5)
        .OrderByDescending(i => i.rectTransform.AnchoredPosition.Y)
        .Select(i => i.Big.SceneObject.ActiveSelf ? $"[{i.Big.Text}]" : i.Big.Text));

    /// <summary>
    /// Twelve tabs of 100 in a window of 400 let the content lie between 0 and -800, and these two
    /// ends are the expected values.
    /// </summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(-1, -800)]
    public void A_strip_of_tabs_flicked_beyond_its_end_rests_there(int way, float expected)
    {
        BeginCanvas();
        var strip = Show("""
            { "name": "strip", "rect": { "size": [400, 100] }, "components": ["Image", { "type": "AdsorptiveScrollRect", "Content": "#tabs", "Vertical": false }],
              "children": [{ "name": "tabs", "id": "tabs", "rect": { "anchors": [0, 0.5], "pivot": [0, 0.5], "size": [1200, 100] }, "components": ["HorizontalLayout"] }] }
            """).Get<AdsorptiveScrollRect>();
        for (int i = 0; i < 12; i++)
            new SceneObject("tab", strip.Content, ui: true).Rect.SizeDelta = new(100, 100);
        Frame();
        int told = -1;
        strip.onAdsorptiveTarget = tab => told = tab;
        // Starts 40 from the end, at -40 or -760. The drag of 175 would take the content to 135 or
        // -935, past the end in both cases.
        strip.HorizontalNormalizedPosition = way > 0 ? 0.05f : 0.95f;
        for (int i = 0; i <= 5; i++)
        {
            Press(strip.SceneObject, true, way * 35 * i);
            Frame();
        }
        Press(strip.SceneObject, false, way * 175);
        Frame(60);
        // It began as -1, so a value in range proves that the callback ran.
        Assert.InRange(told, 0, 11);
        Assert.Equal(expected, strip.Content.AnchoredPosition.X, 1.0);
    }

    [Fact]
    public void A_picker_keeps_the_choice_in_the_middle()
    {
        var list = Picker();
        string[] names = ["a", "b", "c", "d", "e", "f", "g"];
        list.Init([.. names], 1);
        Assert.Equal("a [b] c d e", Rows(list));
        // The window follows the choice until the names run out: with f chosen only four rows are
        // left, and g then moves the mark instead of the rows. The repeated last entry is a step
        // beyond the end, which changes nothing.
        string[] expected = ["a b [c] d e", "b c [d] e f", "c d [e] f g", "d e [f] g", "d e f [g]", "d e f [g]"];
        foreach (string rows in expected)
        {
            list.ScrollNext();
            Frame(10);
            Assert.Equal(rows, Rows(list));
        }
        // All four steps come before any frame, and none may be lost: from g, index 6, they lead
        // to c, index 2.
        for (int i = 0; i < 4; i++)
            list.ScrollPre();
        Frame(10);
        Assert.Equal("b [c] d e f", Rows(list));
        // Index 9 is brought down to the last name, 2, and three names use the small list.
        list.Init(["a", "b", "c"], 9);
        Assert.Equal((2, true, false), (list.SelectedIndex, list.MaskSmall.ActiveSelf, list.MaskNormal.ActiveSelf));
        // A single name leaves nothing to choose, so both lists are hidden.
        list.Init(["a"], 0);
        Assert.False(list.MaskSmall.ActiveSelf || list.MaskNormal.ActiveSelf);
    }
}
