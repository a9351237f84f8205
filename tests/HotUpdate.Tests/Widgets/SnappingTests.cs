/*
 * Checks scroll views that settle on an item, and how nested views and a panel's grip share a
 * drag. Make fills a JSON template with a component and repeated items, and Drag plays a whole
 * gesture: press, even steps with a frame each, release, then rest. The frames of a drag set its
 * speed and those after it let the snapping finish, so both numbers matter to where a view stops.
 * Two tests feed the mouse directly, to stop halfway or to pull a panel.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace HotUpdate.Tests;

/// <summary>Scroll views that come to rest on one of their items.</summary>
public class SnappingTests : WidgetTest
{
    /// <summary>
    /// COMPONENT and ITEMS are filled in by Make. The content of 1200 fits four items of 300, so a
    /// different count or size needs another template.
    /// </summary>
    const string Row = """
        { "name": "view", "rect": { "size": [300, 200] }, "components": ["Image", { "type": "ScrollRect", "Content": "#content", "Vertical": false }, "COMPONENT"],
          "children": [{ "name": "content", "id": "content", "rect": { "anchors": [0, 0.5], "pivot": [0, 0.5], "size": [1200, 200] }, "components": ["HorizontalLayout"], "children": [ITEMS] }] }
        """;

    SceneObject Make(string component, string template = Row, int count = 4, string item = """{ "rect": { "size": [300, 200] }, "components": ["Image"] }""")
    {
        BeginCanvas();
        // Replace minds upper and lower case, so the components keys stay untouched. A template
        // without COMPONENT, such as the picker's, ignores that argument.
        return Show(template.Replace("COMPONENT", component).Replace("ITEMS", string.Join(',', Enumerable.Repeat(item, count))));
    }

    void Drag(SceneObject target, float x, float y = 0, int frames = 5, int rest = 60)
    {
        // Runs to frames inclusive, so the first press is at the start and the last at the full
        // distance; -200 in 20 frames moves 10 a frame.
        for (int i = 0; i <= frames; i++)
        {
            Press(target, true, x * i / frames, y * i / frames);
            Frame();
        }
        Press(target, false, x, y);
        Frame(rest);
    }

    /// <summary>
    /// Both kinds are dragged 490, which is 1.63 items of 300. The first goes to the nearest item,
    /// 2; the second goes on by a single item, to 1, however long the drag.
    /// </summary>
    [Theory]
    [InlineData("CustomContentScrollSnapHorizontal", 2)]
    [InlineData("CustomFixedDistanceContentScrollSnap", 1)]
    public void A_pager_stops_at_an_item_wherever_it_is_let_go(string kind, int afterLongDrag)
    {
        var view = Make(kind);
        var pager = view.Get<ContentScrollSnap>();
        var told = new List<int>();
        pager.ItemSnappedTo.Add(told.Add);
        int started = 0;
        pager.MovementStarted.Add(() => started++);
        float first = view.Get<ScrollRect>().Content.LocalPosition.X;
        // Counts whole items from the position noted before the first drag.
        int Shown() => (int)MathF.Round((first - view.Get<ScrollRect>().Content.LocalPosition.X) / 300);

        // Thirty frames make the drag slow, so that distance decides and not a flick.
        Drag(view, -10, frames: 30);
        Assert.Equal(0, Shown());
        // Half way between items 1 and 2 is 450; the further 40 keeps clear of that border.
        Drag(view, -450 - 40, frames: 30, rest: 120);
        Assert.Equal(afterLongDrag, Shown());
        Assert.Equal(afterLongDrag, told[^1]);
        Assert.False(pager.Moving);

        pager.GoTo(new(ContentScrollSnap.MoveInfo.IndexType.PositionIndex, 3, false, 0.2f));
        Frame(2);
        Assert.True(pager.Moving);
        // Switching the view off in the middle of a move must not leave it between items: it is
        // found at the target, no longer moving.
        view.SetActive(false);
        view.SetActive(true);
        Assert.Equal((3, false), (Shown(), pager.Moving));
        // Without a duration the pager jumps, so the position is right at once.
        pager.GoTo(new(ContentScrollSnap.MoveInfo.IndexType.PositionIndex, 0));
        Assert.Equal(0, Shown());
        Assert.Equal(3, started);
    }

    [Fact]
    public void The_child_in_the_middle_is_the_largest()
    {
        var view = Make("ListChildAutoCenter");
        int chosen = -1;
        view.Get<ListChildAutoCenter>().InitList(0, index => chosen = index);
        Frame(20);
        // 200 of 300 is more than half an item, so child 1 becomes the nearest to the middle.
        Drag(view, -200, frames: 20);
        Assert.Equal(1, chosen);
        // The child in the middle has its full size and the others are shrunk to 0.86.
        Assert.Equal([0.86f, 1, 0.86f, 0.86f], view.Get<ScrollRect>().Content.GetAllInChildren<Image>().Select(i => i.Transform.LocalScale.X));
        var middle = view.Get<ScrollRect>().Content.GetChild(1).SceneObject.Rect;
        Assert.Equal(view.Rect.LocalToScreen(view.Rect.Rect.Center).X, middle.LocalToScreen(middle.Rect.Center).X, 1.0);
    }

    [Fact]
    public void A_column_of_a_picker_stops_on_whole_steps()
    {
        // The handler sits on the content, inside an extra window object. Eight items of 100 make
        // up its 800, and the view shows two at a time.
        var view = Make("", """
            { "name": "view", "rect": { "size": [300, 200] }, "components": ["Image", { "type": "ScrollRect", "Content": "#content", "Horizontal": false }],
              "children": [{ "name": "window", "rect": { "stretch": [0, 0, 0, 0] }, "children": [
                { "name": "content", "id": "content", "rect": { "anchors": [0.5, 1], "pivot": [0.5, 1], "size": [300, 800] }, "components": [{ "type": "Image" }, "ScorllViewAutoHandler", "VerticalLayout"], "children": [ITEMS] }] }] }
            """, 8, """{ "rect": { "size": [300, 100] }, "components": ["Image"] }""");
        var column = view.GetInChildren<ScorllViewAutoHandler>();
        int chosen = -1;
        column.Select = index => chosen = index;
        // Pulling up by 170 is 1.7 steps, which is rounded to 2.
        Drag(view, 0, 170, 20);
        Assert.Equal(2, chosen);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_list_in_a_list_leaves_the_other_direction_to_it(bool isAcross)
    {
        BeginCanvas();
        // The inner list covers the whole window of the outer one, so a press in the middle lands
        // on the inner list, whichever way the drag then goes.
        var outer = Show("""
            { "name": "outer", "rect": { "size": [300, 400] }, "components": ["Image", { "type": "ScrollRect", "Content": "#long", "Horizontal": false }],
              "children": [{ "name": "long", "id": "long", "rect": { "anchors": [0.5, 1], "pivot": [0.5, 1], "size": [300, 1200] }, "children": [
                { "name": "inner", "rect": { "anchors": [0.5, 1], "position": [0, -200], "size": [300, 400] }, "components": ["Image", { "type": "ScrollRect", "Content": "#wide", "Vertical": false }, "ScrollConflictManager"],
                  "children": [{ "name": "wide", "id": "wide", "rect": { "anchors": [0, 0.5], "pivot": [0, 0.5], "size": [900, 400] } }] }] }] }
            """);
        var inner = outer.GetInChildren<ScrollConflictManager>();
        // The inner list has to know its parent to pass a drag on to it.
        inner.SetParentScrollRect(outer.Get<ScrollRect>());
        var (wide, tall) = (inner.Get<ScrollRect>().Content.AnchoredPosition.X, outer.Get<ScrollRect>().Content.AnchoredPosition.Y);
        Drag(outer, isAcross ? -100 : 0, isAcross ? 0 : 100);
        Assert.Equal(isAcross, inner.Get<ScrollRect>().Content.AnchoredPosition.X < wide - 50);
        Assert.Equal(!isAcross, outer.Get<ScrollRect>().Content.AnchoredPosition.Y > tall + 50);
        // However the drag was shared out, the inner list must be usable for the next one.
        Assert.True(inner.Get<ScrollRect>().Enabled);

        // Hidden under the finger.
        outer.Get<ScrollRect>().StopMovement();
        // The vertical case has moved the outer list; going back to the top puts the inner one
        // under the pointer again.
        outer.Get<ScrollRect>().VerticalNormalizedPosition = 1;
        Frame(2);
        Input.FeedMouse(new(Screen.Width / 2f, Screen.Height / 2f), true);
        Frame();
        Input.FeedMouse(new(Screen.Width / 2f, Screen.Height / 2f + 60), true);
        Frame(2);
        Assert.True(outer.Get<ScrollRect>().IsDragging);
        // The button is still down here. Hiding the inner list must end the drag it passed on,
        // because a hidden object would not see the release, and must leave its own scrolling
        // enabled.
        inner.SceneObject.SetActive(false);
        Assert.True(inner.Get<ScrollRect>().Enabled);
        Assert.False(outer.Get<ScrollRect>().IsDragging);
    }

    /// <summary>
    /// With a threshold of 0.1, a pull of 60 down is too short to close the panel and one of 300 is
    /// enough.
    /// </summary>
    [Theory]
    [InlineData(-60, true)]
    [InlineData(-300, false)]
    public void A_panel_pulled_down_by_its_grip_closes_or_comes_back(float way, bool stays)
    {
        BeginCanvas();
        Panels.ShowUI(UIType.DefaultFaultPanel);
        var panel = Panels.GetUI(UIType.DefaultFaultPanel);
        var grip = new SceneObject("grip", panel.Transform, ui: true);
        grip.Rect.SizeDelta = new(200, 100);
        // The image gives the grip something for the pointer to hit.
        grip.Add<Image>();
        var handle = grip.Add<DragHandle>();
        handle.closeThresholdPercent = 0.1f;
        // The panel's opening has to be over before its place is noted for comparison.
        Frame(20);
        var place = ((RectTransform)panel.Transform).AnchoredPosition;
        for (int i = 0; i <= 10; i++)
        {
            Input.FeedMouse(new(Screen.Width / 2f, Screen.Height / 2f + way * i / 10), true);
            Frame();
        }
        Input.FeedMouse(new(Screen.Width / 2f, Screen.Height / 2f + way), false);
        Frame(30);
        // A closed panel is destroyed and then compares equal to null, although the variable still
        // refers to it.
        Assert.Equal(stays, panel != null);
        if (stays)
            Assert.Equal(place, ((RectTransform)panel.Transform).AnchoredPosition);
    }
}
