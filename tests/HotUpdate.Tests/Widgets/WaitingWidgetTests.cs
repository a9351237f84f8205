/*
 * Checks three helpers of the UI: a layout that swaps its loading, empty and retry children, a tip
 * that closes after some time, and a pool of scene objects. Each test calls BeginCanvas first,
 * because Show puts its template on the common layer of the panels. Time is stepped by hand
 * through Loop.Frame or Frame, so no test waits for a real clock.
 */
using System.Collections.Generic;
using System.Linq;
using static LoadingSmileLayoutMono;

namespace HotUpdate.Tests;

/// <summary>What stands in for a list, helps for a moment, or is kept for the next use.</summary>
public class WaitingWidgetTests : WidgetTest
{
    /// <summary>Tenths of a second.</summary>
    static void Pass(int tenths)
    {
        // Many short frames rather than one long one: Pass(49) runs 49 frames that add up to 4.9
        // seconds.
        for (int i = 0; i < tenths; i++)
            Loop.Frame(0.1);
    }

    [Fact]
    public void A_list_that_failed_is_asked_for_again_behind_its_loading_sign()
    {
        BeginCanvas();
        var place = Show("""
            { "rect": { "size": [600, 600] }, "components": [{ "type": "LoadingSmileLayoutMono", "LoadingSmileLayout": "#loading", "ListEmptyLayout": "#empty", "RetryLayout": "#retry", "RetryBtn": "#button:Button" }],
              "children": [{ "name": "loading", "id": "loading", "rect": {} }, { "name": "empty", "id": "empty", "rect": {} },
                { "name": "retry", "id": "retry", "rect": {}, "children": [{ "name": "button", "id": "button", "rect": { "size": [200, 80] }, "components": ["Image", "Button"] }] }] }
            """).Get<LoadingSmileLayoutMono>();
        // Names the active direct children at the moment of the call, in child order, so an empty
        // text means that none is active.
        string Shown() => string.Join(' ', Enumerable.Range(0, place.Transform.ChildCount).Select(i => place.Transform.GetChild(i).SceneObject).Where(o => o.IsActive).Select(o => o.Name));
        var asked = new List<string>();
        // The callback notes what is visible while it runs. The last assertion thus proves both
        // that the loading sign was up before the list was asked for and that it was asked for
        // once.
        place.Init(() => asked.Add(Shown()), LayoutStatus.None);
        Assert.Equal("", Shown());
        place.SetLayoutStatus(LayoutStatus.ListEmpty);
        Assert.Equal("empty", Shown());
        place.SetLayoutStatus(LayoutStatus.RetryLayout);
        Frame();
        Tap(place.RetryBtn);
        Assert.Equal(["loading"], asked);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_tip_goes_by_itself_or_when_it_is_told_to(bool isTold)
    {
        BeginCanvas();
        var tip = Show("""{ "rect": {}, "components": [{ "type": "PropItemGuideTipSample", "Text": "#text:Label" }], "children": [{ "name": "text", "id": "text", "rect": {}, "components": ["Label"] }] }""").Get<PropItemGuideTipSample>();
        int closed = 0;
        tip.SetData("some_key", () => closed++, true);
        Pass(49);
        Assert.Equal((0, true), (closed, tip != null));
        if (isTold)
            tip.Dismiss();
        // Untold, the tip must close between 4.9 and 10.9 seconds. Told, it has closed already,
        // and these 6 seconds show that its callback isn't run a second time.
        Pass(60);
        // The variable is never reassigned, so it equals null here because a destroyed component
        // compares equal to null.
        Assert.Equal((1, true), (closed, tip == null));
    }

    [Fact]
    public void A_pool_hands_out_what_came_back_and_makes_more_when_it_is_empty()
    {
        BeginCanvas();
        var (template, home) = (Show("""{ "name": "one", "rect": {} }"""), Show("""{ "name": "home", "rect": {} }"""));
        var pool = new UIObjectPoolComponent();
        pool.InitPool(template, home, 1);
        var first = pool.GetObjectFromPool();
        // Nothing has come back yet, so this must be another object than the first.
        var second = pool.GetObjectFromPool();
        Assert.NotSame(first, second);
        Assert.True(first.IsActive && second.IsActive);
        pool.ReturnObject(second);
        Assert.Equal((false, home.Transform), (second.IsActive, second.Transform.Parent));
        Assert.Same(second, pool.GetObjectFromPool());
        pool.ReturnObject(second);
        pool.DestroyAllObject();
        // Destroying reaches the object that lies in the pool, while the one still handed out
        // lives on.
        Assert.True(second == null && first != null);
    }
}
