/*
 * Checks how fed mouse, key and wheel input turns into pointer events, clicks, drags and touches.
 * Each test places rectangles on the canvas inherited from UiTest, feeds Input and then runs
 * frames, because the fed input takes effect in those frames. Handlers write into the static
 * Recorder.Log, which the constructor empties: xUnit makes a new instance for every test, while
 * the list lives on. Places are canvas pixels counted from the lower left corner.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Xunit;

namespace Engine.Tests;

/// <summary>
/// Puts its object's name before each event, so that one log shows the receiver as well as the
/// order.
/// </summary>
public class Recorder : Behaviour, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit, IBeginDrag, IDrag, IEndDrag, IScroll
{
    public static readonly List<string> Log = [];
    public void OnPointerDown(PointerEvent e) => Log.Add(Name + " down");
    public void OnPointerUp(PointerEvent e) => Log.Add(Name + " up");
    public void OnPointerClick(PointerEvent e) => Log.Add(Name + " click");
    public void OnPointerEnter(PointerEvent e) => Log.Add(Name + " enter");
    public void OnPointerExit(PointerEvent e) => Log.Add(Name + " exit");
    public void OnBeginDrag(PointerEvent e) => Log.Add(Name + " begin");
    /// <summary>
    /// Writes the step of this event and then the whole way since the press, X only: "list drag 20
    /// of 45" is a step of 20 that ends 45 from the pressed place.
    /// </summary>
    public void OnDrag(PointerEvent e) => Log.Add($"{Name} drag {e.Delta.X} of {(e.Position - e.PressPosition).X}");
    public void OnEndDrag(PointerEvent e) => Log.Add(Name + " end");
    public void OnScroll(PointerEvent e) => Log.Add($"{Name} scroll {e.ScrollDelta.Y}");
}

public class EventTests : UiTest
{
    public EventTests() => Recorder.Log.Clear();

    [Fact]
    public void Release_comes_before_the_click_and_the_click_only_over_what_was_pressed()
    {
        var button = Make<Image>("button", canvas.Transform, 100, 100, 100, 100);
        button.SceneObject.Add<Button>().OnClick.Add(() => Recorder.Log.Add("clicked"));
        button.SceneObject.Add<Listener>();
        // The icon covers 110 to 140 both ways, so the tap at 120 lands on it and has to reach the
        // handlers on its parent.
        Make<Image>("icon", button.Transform, 10, 10, 30, 30);

        Tap(120, 120);
        Assert.Equal(["up", "clicked"], Recorder.Log);
        Recorder.Log.Clear();
        // Let go at 400, outside the button's 100 to 200: the pressed object still hears the
        // release, but no click follows.
        Swipe(new(150, 150), new(400, 400));
        Assert.Equal(["up"], Recorder.Log);
        Recorder.Log.Clear();

        button.Get<Button>().Enabled = false;
        Tap(150, 150);
        Assert.Equal(["up"], Recorder.Log);
        // The log is not cleared from here on, so the single entry is the "up" of the tap before.
        events.Enabled = false;
        Tap(150, 150);
        Assert.Single(Recorder.Log);
    }

    class Listener : Behaviour, IPointerUp, IPointerDown
    {
        public void OnPointerDown(PointerEvent e) { }
        public void OnPointerUp(PointerEvent e) => Recorder.Log.Add("up");
    }

    [Fact]
    public void A_drag_takes_the_press_away_from_what_lies_on_the_dragged_thing()
    {
        var list = Make<Image>("list", canvas.Transform, 0, 0, 500, 500);
        list.SceneObject.Add<Recorder>();
        var cell = Make<Image>("cell", list.Transform, 0, 0, 100, 100);
        bool clicked = false;
        cell.SceneObject.Add<Button>().OnClick.Add(() => clicked = true);
        Frames();
        Recorder.Log.Clear();
        // The 5 pixels to 55 begin no drag. At 75 the way is 25, so the drag begins there and its
        // first step is that frame's 20.
        Swipe(new(50, 50), new(55, 50), new(75, 50), new(95, 50));
        Assert.False(clicked);
        // The filter drops the "enter" and "exit" lines. A "list down", "list up" or "list click"
        // would get through and break the comparison, so the list must not receive them.
        Assert.Equal(["list begin", "list drag 20 of 25", "list drag 20 of 45", "list end"], Recorder.Log.FindAll(l => !l.Contains("er") && !l.Contains("exit")));
        Tap(50, 50);
        Assert.True(clicked);
    }

    [Fact]
    public void A_tap_within_one_frame_is_not_lost()
    {
        int clicks = 0;
        Make<Image>("button", canvas.Transform, 0, 0, 100, 100).SceneObject.Add<Button>().OnClick.Add(() => clicks++);
        // Four changes before any frame runs: keeping just the latest state of the mouse would
        // lose both clicks.
        Input.FeedMouse(new(50, 50), true);
        Input.FeedMouse(new(50, 50), false);
        Input.FeedMouse(new(50, 50), true);
        Input.FeedMouse(new(50, 50), false);
        Frames(6);
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void A_button_can_be_touched_beside_itself_or_only_in_its_middle()
    {
        int clicks = 0;
        var button = Make<Image>("button", canvas.Transform, 100, 100, 100, 100);
        button.SceneObject.Add<Button>().OnClick.Add(() => clicks++);
        Tap(90, 150);
        Assert.Equal(0, clicks);
        // Positive padding shrinks the touched area and negative padding widens it: left 100 - 20
        // = 80, right 200 - 30 = 170. So 90 now hits, and 190 misses although the picture is
        // there.
        button.RaycastPadding = new(-20, 0, 30, 0);
        Tap(90, 150);
        Assert.Equal(1, clicks);
        Tap(190, 150);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_shrinking_button_can_be_clicked_at_its_edge()
    {
        int clicks = 0;
        Make<Image>("behind", canvas.Transform, 0, 0, 750, 1624);
        var button = Make<Image>("button", canvas.Transform, 100, 100, 400, 100);
        button.SceneObject.Add<Button>().OnClick.Add(() => clicks++);
        button.SceneObject.Add<PressScale>();
        // At scale 0.95 the 400 wide button is 380 wide around its middle at 300, so its left edge
        // moves from 100 to 110. The release at 101 then lies over "behind" and must still count
        // as a click.
        Input.FeedMouse(new(101, 150), true);
        Frames(10);
        Assert.Equal(0.95f, button.Transform.LocalScale.X, 0.001f);
        Input.FeedMouse(new(101, 150), false);
        Frames(30);
        Assert.Equal(1, clicks);
        Assert.Equal(Vector3.One, button.Transform.LocalScale);
    }

    [Fact]
    public void The_wheel_scrolls_what_can_be_scrolled_and_pinches_the_rest()
    {
        Make<Image>("list", canvas.Transform, 0, 0, 300, 300).SceneObject.Add<Recorder>();
        Input.FeedMouse(new(100, 100), false);
        Frames();
        Recorder.Log.Clear();
        Input.FeedWheel(new(0, -1));
        Frames(2);
        Assert.Equal(["list scroll -1"], Recorder.Log);
        Assert.Equal(0, Input.TouchCount);

        // X 600 is beyond the list's right edge at 300, so nothing there takes the wheel and two
        // touches moving apart stand in for it, until they end by themselves.
        Input.Feed(new WindowEvent(WindowEventKind.Wheel) { X = 600, Y = Screen.Height - 600, Amount = 2 });
        Frames(2);
        Assert.Equal(2, Input.TouchCount);
        float before = Vector2.Distance(Input.GetTouch(0).Position, Input.GetTouch(1).Position);
        Frames(4);
        Assert.True(Vector2.Distance(Input.GetTouch(0).Position, Input.GetTouch(1).Position) > before * 1.1f);
        Frames(30);
        Assert.Equal(0, Input.TouchCount);
    }

    [Fact]
    public void Control_mirrors_the_mouse_as_a_second_finger()
    {
        Input.FeedKey(Key.LeftControl, true);
        Frames();
        Input.FeedMouse(new(100, 200), true);
        Frames();
        Assert.Equal(2, Input.TouchCount);
        // Mirrored through the middle of the screen: 750 - 100 = 650 and 1624 - 200 = 1424. A
        // mouse step of +100 therefore moves the second finger by -100.
        Assert.Equal(new Vector2(650, 1424), Input.GetTouch(1).Position);
        Input.FeedMouse(new(200, 200), true);
        Frames();
        Assert.Equal(new Vector2(-100, 0), Input.GetTouch(1).Delta);
        Input.FeedMouse(new(200, 200), false);
        Input.FeedKey(Key.LeftControl, false);
        Frames(3);
        Assert.Equal(0, Input.TouchCount);
    }
}
