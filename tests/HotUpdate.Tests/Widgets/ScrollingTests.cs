using System;
using System.Linq;

namespace HotUpdate.Tests;

public class ScrollingTests : WidgetTest
{
    // Cells of 100 in a window of 300 (or 320 by 100).
    InfiniteScroll Carousel(int cells, string settings)
    {
        BeginCanvas();
        string Cell(int i) => $$"""{ "name": "{{i}}", "rect": { "size": [100, 100] }, "components": ["Image"] }""";
        return Show($$"""
            { "rect": { "size": [300, 100] }, "components": ["Image", { "type": "InfiniteScroll", "Content": "#content:RectTransform", "Vertical": false{{settings}} }],
              "children": [{ "id": "content", "rect": { "size": [{{cells * 100}}, 100] }, "components": ["HorizontalLayout"],
                "children": [{{string.Join(',', Enumerable.Range(0, cells).Select(Cell))}}] }] }
            """).Get<InfiniteScroll>();
    }

    static string Order(InfiniteScroll scroll) => string.Concat(Enumerable.Range(0, scroll.Content.ChildCount).Select(i => scroll.Content.GetChild(i).Name));

    static string Middle(InfiniteScroll scroll)
    {
        scroll.FindElementClosestToCentreOfViewport(0, out var element, out float distance, out _);
        return MathF.Abs(distance) < 2 ? element.Name : $"{element.Name} at {distance}";
    }

    [Fact]
    public void Children_go_round_and_the_nearest_comes_to_the_middle()
    {
        var scroll = Carousel(5, """, "_useSnapping": true""");
        Frame(20);
        Assert.Equal(("01234", "2"), (Order(scroll), Middle(scroll)));
        scroll.Content.AnchoredPosition += new System.Numerics.Vector2(170, 0);
        Frame(40);
        Assert.Equal(("40123", "0"), (Order(scroll), Middle(scroll)));
        scroll.Content.AnchoredPosition -= new System.Numerics.Vector2(430, 0);
        Frame(40);
        Assert.Equal("4", Middle(scroll));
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
        scroll.SetTarget(-5);
        Frame(3);
        Assert.Equal(-5, told);
        Frame(40);
        Assert.Equal(("0", "012"), (Middle(scroll), Order(scroll)));
        scroll.Previous(instant: true);
        Assert.Equal("0", Middle(scroll));
        scroll.SetTargetImmediately(9);
        Assert.Equal("2", Middle(scroll));
    }

    [Fact]
    public void Cells_without_a_size_end_the_round()
    {
        var scroll = Carousel(2, "");
        for (int i = 0; i < 2; i++)
            ((RectTransform)scroll.Content.GetChild(i)).SizeDelta = default;
        Frame(3);
        scroll.Content.AnchoredPosition += new System.Numerics.Vector2(500, 0);
        Frame(3);
        Assert.Equal(2, scroll.Content.ChildCount);
    }

    SwitchList Picker()
    {
        BeginCanvas();
        string Row(string id) => $$"""
            { "id": "{{id}}", "rect": { "size": [200, 40] }, "components": [{ "type": "SwitchListItem", "Big": "#{{id}}/Big:Label", "Small": "#{{id}}/Small:Label", "Normal": "#{{id}}/Normal:Label" }],
              "children": [{{string.Join(',', new[] { "Big", "Small", "Normal" }.Select(n => $$"""{ "name": "{{n}}", "rect": {}, "components": ["Label"] }"""))}}] }
            """;
        string[] rows = [.. Enumerable.Range(0, 6).Select(i => "r" + i)], few = ["s0", "s1", "s2"];
        string List(string[] ids) => string.Join(',', ids.Select(id => $"\"#{id}:SwitchListItem\""));
        return Show($$"""
            { "rect": { "size": [200, 210] }, "components": [{ "type": "SwitchList", "MaskNormal": "#large", "MaskSmall": "#small", "items": [{{List(rows)}}], "smallItems": [{{List(few)}}] }],
              "children": [
                { "id": "large", "rect": {}, "children": [{{string.Join(',', rows.Select(Row))}}] },
                { "id": "small", "rect": {}, "children": [{{string.Join(',', few.Select(Row))}}] }] }
            """).Get<SwitchList>();
    }

    static string Rows(SwitchList list) => string.Join(' ', list.items
        .Where(i => i.SceneObject.ActiveSelf && i.Index is >= 0 and < 5)
        .OrderByDescending(i => i.rectTransform.AnchoredPosition.Y)
        .Select(i => i.Big.SceneObject.ActiveSelf ? $"[{i.Big.Text}]" : i.Big.Text));

    [Fact]
    public void A_picker_keeps_the_choice_in_the_middle()
    {
        var list = Picker();
        string[] names = ["a", "b", "c", "d", "e", "f", "g"];
        list.Init([.. names], 1);
        Assert.Equal("a [b] c d e", Rows(list));
        string[] expected = ["a b [c] d e", "b c [d] e f", "c d [e] f g", "d e [f] g", "d e f [g]", "d e f [g]"];
        foreach (string rows in expected)
        {
            list.ScrollNext();
            Frame(10);
            Assert.Equal(rows, Rows(list));
        }
        for (int i = 0; i < 4; i++)
            list.ScrollPre();
        Frame(10);
        Assert.Equal("b [c] d e f", Rows(list));
        list.Init(["a", "b", "c"], 9);
        Assert.Equal((2, true, false), (list.SelectedIndex, list.MaskSmall.ActiveSelf, list.MaskNormal.ActiveSelf));
        list.Init(["a"], 0);
        Assert.False(list.MaskSmall.ActiveSelf || list.MaskNormal.ActiveSelf);
    }
}
