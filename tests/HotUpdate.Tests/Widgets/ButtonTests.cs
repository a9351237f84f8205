/*
 * Checks how buttons, toggles and click limiters turn presses into callbacks. The widgets are
 * built from JSON and their callbacks write into one list, which Take joins and empties, so an
 * assertion sees what came since the last one. Hold plays a finger for a number of frames, and
 * most cases depend on those counts. ThrottleUnityAction and DebounceAction are timed by the real
 * clock instead, hence the sleeps.
 */
using System.Collections.Generic;

namespace HotUpdate.Tests;

public class ButtonTests : WidgetTest
{
    readonly List<string> told = [];

    string Take()
    {
        string all = string.Join(' ', told);
        told.Clear();
        return all;
    }

    /// <summary>
    /// One more frame runs after the release. Two holds in a row thus have their releases 1 +
    /// frames apart, with the frames of the second hold.
    /// </summary>
    void Hold(SceneObject target, int frames)
    {
        Press(target, true);
        Frame(frames);
        Press(target, false);
        Frame();
    }

    [Fact]
    public void A_button_tells_taps_from_double_taps_and_long_presses()
    {
        BeginCanvas();
        var button = Show("""{ "name": "b", "rect": { "size": [200, 100] }, "components": ["Image", "CustomButton"] }""").Get<CustomButton>();
        button.onClick = () => told.Add("tap");
        button.onDoubleClick = () => told.Add("double");
        button.onLongPress = () => told.Add("long");

        Hold(button.SceneObject, 2);
        Hold(button.SceneObject, 2);
        // The releases are 3 frames apart: the second one reports the double tap and then still
        // its own tap.
        Assert.Equal("tap double tap", Take());
        Frame(10);
        Hold(button.SceneObject, 2);
        // Now the releases are 1 + 8 + 2 = 11 frames apart, too far for a double tap.
        Frame(8);
        Hold(button.SceneObject, 2);
        Assert.Equal("tap tap", Take());
        Frame(10);
        // The second release comes in the very moment in which it is too late.
        button.doubleClickCd = 2 * Time.Delta;
        Hold(button.SceneObject, 1);
        Hold(button.SceneObject, 1);
        // The late second tap opens a new window, so the third one, two frames after it, makes the
        // double.
        button.doubleClickCd = .2f;
        Hold(button.SceneObject, 1);
        Assert.Equal("tap tap double tap", Take());
        Frame(10);
        // By default a long hold is reported once, however long it lasts, and the tap still
        // follows.
        Hold(button.SceneObject, 18);
        Assert.Equal("long tap", Take());
        Frame(10);
        // With this off the report repeats during the hold, three times in 17 frames.
        button.OnUpTriggerLongPress = false;
        Hold(button.SceneObject, 17);
        Assert.Equal("long long long tap", Take());

        // One that went away below the finger isn't held when it comes back.
        Press(button.SceneObject, true);
        Frame();
        button.SceneObject.SetActive(false);
        Frame();
        button.SceneObject.SetActive(true);
        // Longer than the hold that gave three reports above, so a press that survived the hiding
        // would show.
        Frame(20);
        Assert.Equal("", Take());
    }

    /// <summary>
    /// The toggle's Graphic is the child for the off state, so it is visible while the toggle is
    /// not chosen. It takes no raycasts, which leaves the presses to the item.
    /// </summary>
    const string Item = """
        { "name": "item", "rect": { "size": [100, 50] },
          "components": ["Image", { "type": "CustomToggle", "Graphic": "#off:Image" }],
          "children": [{ "name": "off", "id": "off", "rect": {}, "components": [{ "type": "Image", "RaycastTarget": false }] }] }
        """;

    [Fact]
    public void A_toggle_group_makes_its_toggles_and_tells_every_tap()
    {
        BeginCanvas(("commonItem/ToggleTextItem", Item));
        var group = Show("""{ "name": "g", "rect": { "size": [700, 60] }, "components": ["CustomToggleGroup", "HorizontalLayout"] }""").Get<CustomToggleGroup>();
        group.OnToggleClick = index => told.Add(index.ToString());
        group.EnsureSize(typeof(UIType_ToggleTextItem.ToggleTextItem), 5);
        for (int i = 0; i < 5; i++)
            group.GetChild<CustomToggle>(i).index = i;
        var first = group.GetChild<CustomToggle>(0);
        // Shrinking has to remove the surplus from the children and from Toggles alike.
        group.EnsureSize(typeof(UIType_ToggleTextItem.ToggleTextItem), 3);
        Assert.Equal(3, group.childCount);
        Assert.Equal(3, group.Toggles.Count);
        Frame();

        // Item 1 is tapped twice on purpose: the tap on a toggle that is already active must be
        // told too.
        foreach (int i in new[] { 1, 1, 2 })
            Hold(group.GetChild<CustomToggle>(i).SceneObject, 1);
        Assert.Equal("1 1 2", Take());
        Assert.Same(group.GetChild<CustomToggle>(2), group.Active);
        // An alpha of 1 means not chosen here, because the graphic is the off picture; just the
        // active toggle has 0.
        Assert.Equal((1f, 1f, 0f), (first.Graphic.Tint.A, group.GetChild<CustomToggle>(1).Graphic.Tint.A, group.GetChild<CustomToggle>(2).Graphic.Tint.A));
        group.Clear();
        Assert.Equal(0, group.childCount);
    }

    /// <summary>List items are found by the name of their class.</summary>
    static class UIType_ToggleTextItem
    {
        public class ToggleTextItem;
    }

    [Fact]
    public void A_switch_flips_within_a_quarter_of_a_second()
    {
        BeginCanvas();
        var flip = Show("""
            { "name": "s", "id": "s", "rect": { "size": [0, 40] },
              "components": ["Image", { "type": "ToggleController", "toggleBgImage": "#s:Image", "toggle": "#s", "handle": "#knob", "handleOffset": 2, "speed": 1,
                "onColorBg": "#00FF00", "offColorBg": "#FF0000" }],
              "children": [{ "name": "knob", "id": "knob", "rect": { "size": [20, 20] }, "components": ["Image"] }] }
            """).Get<ToggleController>();
        Assert.Equal((24f, -24f), (flip.onPosX, flip.offPosX));
        Assert.Equal(-24, flip.handleTransform.LocalPosition.X);
        flip.SetListener(on => told.Add(on ? "on" : "off"));
        flip.Switching();
        // Without icons two of the four steps of a frame are left.
        Frame(16);
        // The listener hears of the change when the handle arrives and not when the flip starts:
        // nothing after 16 frames, "on" by frame 18.
        Assert.Equal("", Take());
        Frame(2);
        Assert.Equal("on", Take());
        Assert.Equal(24, flip.handleTransform.LocalPosition.X, 0.01);
        Assert.Equal("#00FF00FF", flip.toggleBgImage.Color.ToHex());
    }

    [Fact]
    public void Click_limits_run_their_actions_on_the_next_pass()
    {
        BeginCanvas();
        bool allowed = false;
        var throttle = new ThrottleUnityAction(() => told.Add("once"), 60, () => allowed);
        throttle.OnClick();
        allowed = true;
        // Allowed by now, but so soon after the refused click that it is dropped as well.
        throttle.OnClick();
        Frame();
        Assert.Equal("", Take());
        // Twice the limit of 60, so the next click counts; the one right behind it falls within
        // the limit. The action waits for the next frame and doesn't run inside OnClick.
        System.Threading.Thread.Sleep(120);
        throttle.OnClick();
        throttle.OnClick();
        Assert.Equal("", Take());
        Frame();
        Assert.Equal("once", Take());

        var debounce = new DebounceAction<int>(value => told.Add(value.ToString()), 40);
        for (int i = 1; i <= 3; i++)
            debounce.OnClick(i);
        Until(() => told.Count > 0);
        // Waits beyond the 40 once more, so that a late run for 1 or 2 would show up beside the 3.
        System.Threading.Thread.Sleep(60);
        Frame();
        Assert.Equal("3", Take());

        var button = Show("""{ "name": "b", "rect": { "size": [200, 100] }, "components": ["Image", "Button", "IntervalButton"] }""").Get<Button>();
        button.OnClick.Add(() => told.Add("tap"));
        // The second tap comes 1 + 5 + 1 = 7 frames after the first and is swallowed; the third
        // comes 42 frames after that and counts.
        foreach (int wait in new[] { 5, 40, 1 })
        {
            Hold(button.SceneObject, 1);
            Frame(wait);
        }
        Assert.Equal("tap tap", Take());
    }
}
