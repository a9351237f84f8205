/*
 * Tests the tween components one by one: a move, a curved path, a group of timed items, curves
 * read from text, and a view that closes by itself. Each test makes its component on a fresh
 * object, advances time by frames of a chosen length, and compares positions or states with values
 * worked out from those lengths.
 */
using System.Linq;
using System.Numerics;

namespace HotUpdate.Tests;

public class TweenComponentTests : RunningTest
{
    /// <summary>
    /// The objects are made as UI objects because Place casts their transform to RectTransform.
    /// </summary>
    static T Make<T>(string name = "") where T : Component => new SceneObject(name, null, ui: true).Add<T>();

    static Vector2 Place(Component c) => ((RectTransform)c.Transform).AnchoredPosition;

    [Fact]
    public void A_move_takes_its_usual_time_and_the_screens_width()
    {
        Screen.Resize(1080, 2340);
        var move = Make<PositionTween>();
        (move.endPosition, move.IsAdaptScreenWidth) = (new(0, 10), true);
        move.PlayTween();
        // No duration was set, so 0.3 applies, and the start is moved out by the screen's width of
        // 1080.
        Assert.Equal((0.3f, 1080), (move.duration, move.startPosition.X));
        Frame(2, 0.1);
        // After 0.2 of 0.3 seconds a third of the way is left: 1080 / 3 = 360.
        Assert.Equal(360, Place(move).X, 1f);
        var first = move.tween;
        move.PlayTween();
        Assert.True(first.IsKilled);
        move.enabled = false;
        // A disabled component hands back the tween it has and starts no new one.
        Assert.Same(move.tween, move.PlayTween());
        EngineObject.DestroyNow(move.SceneObject);
        Assert.Null(move.tween);
    }

    [Theory]
    [InlineData(BezierPathTween.CurveDirection.Up, 100, 100)]
    [InlineData(BezierPathTween.CurveDirection.Left, 0, 0)]
    [InlineData(BezierPathTween.CurveDirection.Custom, 100, 0)]
    public void A_bow_goes_through_its_middle(BezierPathTween.CurveDirection direction, float x, float y)
    {
        var bow = Make<BezierPathTween>();
        (bow.endPosition, bow.curveDirection, bow.customCurveOffset) = (new(200, 0), direction, default);
        // The middle between 0 and 200 is (100, 0). Up and Left shift it by 100, and a custom
        // offset of zero leaves it there.
        Assert.Equal(new(x, y), bow.CalculateControlPoint());
        bow.PlayTween();
        Frame(20, 0.05);
        Assert.Equal(200, bow.Transform.LocalPosition.X, 0.01f);
    }

    [Fact]
    public void A_group_starts_each_item_with_the_one_before_plus_its_delay()
    {
        var group = Make<TweenGroup>();
        (group.autoPlay, group.delay) = (false, 2);
        var items = new[] { 0, 0.5f, 0.5f }.Select(delay => new TweenItem
        {
            targetObject = new SceneObject("item"), tweenType = TweenType.LocalMove, delay = delay, duration = 0.25f, endValue = new(8, 0, 0), easeType = Ease.Linear,
        }).ToArray();
        group.tweenItems.AddRange(items);
        group.Play();
        float X(int i) => items[i].targetObject.Transform.LocalPosition.X;
        Frame(5, 0.125);
        // At 0.625 seconds item 0 is done, item 1 started at 0.5 and is half through its 0.25, and
        // item 2 waits until 0.5 + 0.5 = 1. The group's own delay of 2 does not hold back a call
        // to Play.
        Assert.Equal((8, 4, 0), (X(0), X(1), X(2)));
        Frame(4, 0.125);
        Assert.Equal((8, 8, 4), (X(0), X(1), X(2)));
        Assert.True(group.IsPlaying());
        Frame(8, 0.125);
        Assert.False(group.IsPlaying());
        group.Play();
        Frame(2, 0.125);
        group.Stop();
        // Stop leaves the items where they are; only Reset takes them back to their start.
        Assert.Equal((8, 8, 8), (X(0), X(1), X(2)));
        group.Reset();
        Assert.Equal((0, 0, 0), (X(0), X(1), X(2)));
    }

    [Theory]
    [InlineData("0.32, 1.25, 0.2, 1", 3.90625f, 0)]
    [InlineData("（0.25，0.1，0.25，1）", 0.4f, 0)]
    [InlineData("0,0,1,1", 0f, 0)]
    [InlineData("-0.2,0,1,1", null, 0)]
    [InlineData("0.25,0.1,0.25", null, 0)]
    [InlineData("", null, 0)]
    public void Curves_are_read_from_their_control_points(string text, float? first, float last)
    {
        Assert.Equal(first != null, CurveManager.TryGetCurvesByStr(text, out var curve));
        if (first == null)
            return;
        Assert.Equal(first.Value, curve.Keys[0].OutTangent, 0.00001f);
        Assert.Equal(last, curve.Keys[1].InTangent);
    }

    [Fact]
    public void What_closes_by_itself_closes_once_for_every_showing()
    {
        int closed = 0;
        var view = Make<AutoCloseOnCountdownOrClick>();
        view.SetOnCloseCallback(() => closed++);
        Frame(2, 1);
        Assert.True(view.SceneObject.ActiveSelf);
        Frame(2, 1);
        Assert.False(view.SceneObject.ActiveSelf);
        // The view is closed already, so neither call may report a second closing.
        view.StartCountdown();
        view.ManualClose();
        Assert.Equal(1, closed);

        // Showing the view again allows one more closing, this time by a click.
        view.SceneObject.SetActive(true);
        Input.FeedMouse(new(5, 5), true);
        Frame(1, 0.01);
        Input.FeedMouse(new(5, 5), false);
        Frame(2, 0.01);
        Assert.Equal(2, closed);
    }
}
