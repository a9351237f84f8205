/*
 * Feeds a scripted finger at the middle of the screen into an EntityInputChecker, and in one test
 * into a scene controller, and checks what counts as a tap, a long press or a drag. Put places
 * things along the camera's axis, so one touch meets them all. The checker reports taps through
 * the callback into tapped, while Step collects what is to be moved from WaitInput.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace HotUpdate.Tests.Avatar;

public class PickingTests : FeatureTest
{
    readonly EntityInputChecker checker = new();
    readonly List<IRoomObj> tapped = [];
    readonly Vector2 middle = Input.AtFraction(.5f, .5f);
    IRoomObj moved;

    public PickingTests()
    {
        var camera = new SceneObject("cam").Add<Camera>();
        camera.Transform.Position = new(0, 0, -5);
        checker.Initial(camera, tapped.Add);
    }

    /// <summary>
    /// The layer and the optional tag decide what kind of thing the checker sees; the collider lets
    /// the touch find it.
    /// </summary>
    static T Put<T>(string layer, float z, string tag = null) where T : Component, IRoomObj, new()
    {
        var o = new SceneObject(layer) { Layer = Layers.Index(layer) };
        if (tag != null)
            o.Tag = tag;
        o.Transform.Position = new(0, 0, z);
        o.Add<BoxCollider>();
        return o.Add<T>();
    }

    /// <summary>
    /// Holds the finger still for the given time, then travels and lifts. The loop starts at 1/30
    /// because the first Step has already passed, so 0 seconds adds no further frame.
    /// </summary>
    void Press(float seconds, Vector2 travel = default)
    {
        Input.FeedFinger(0, TouchPhase.Began, middle);
        Step();
        for (float t = 1 / 30f; t < seconds; t += 1 / 30f)
            Step();
        Input.FeedFinger(0, TouchPhase.Moved, middle + travel);
        Step();
        Input.FeedFinger(0, TouchPhase.Ended, middle + travel);
        Step();
    }

    void Step()
    {
        Frame();
        checker.WaitInput(out _, out var move, out _);
        // Keeps the first thing reported, as later steps may report null again.
        moved ??= move;
    }

    [Fact]
    public void Avatars_come_before_furniture_and_pictures_before_both()
    {
        // A tap on the empty scene is reported too, as null, which is why the expected list begins
        // with it.
        Press(0);
        var chair = Put<Furniture>("Furniture", 0);
        Press(0);
        // Each new thing stands farther from the camera (z 0, 2, 4) and still wins, so kind goes
        // before distance.
        var player = Put<RoomPlayer>("Player", 2);
        Press(0);
        var board = Put<Furniture>("UI3D", 4, "DisplayBoard");
        Press(0);
        Assert.Equal([null, chair, player, board], tapped);
    }

    sealed class Scene : BaseSceneController
    {
        [Runtime] public int Taps, Swipes;

        protected override bool HandleTap => true;
        protected override bool IsOverUI(int fingerId, Vector2 position) => false;

        void Update() => HandleInput(GestureDelta);

        public override bool HandleSceneClickEvent(SceneObject picked) => ++Taps > 0;
        public override bool HandleSwipeGesture(float dx, float dy, Vector2 pos) => ++Swipes > 0;
    }

    [Fact]
    public void A_tap_counts_however_long_a_frame_lasts_and_the_next_touch_too()
    {
        Put<Furniture>("Furniture", 0);
        var scene = new SceneObject("gestures").Add<Scene>();
        scene.MainCamera = Camera.All[0];
        Frame();
        // Touch and release are both queued before a frame runs, so the whole tap falls within one
        // long frame.
        Input.FeedFinger(0, TouchPhase.Began, middle);
        Input.FeedFinger(0, TouchPhase.Ended, middle);
        for (int i = 0; i < 5 && scene.Taps == 0; i++)
            Loop.Frame(.3);
        // This finger is not lifted, so it must yield swipes and leave the tap count at 1.
        Input.FeedFinger(0, TouchPhase.Began, middle);
        for (int i = 0; i < 5; i++)
            Loop.Frame(.3);
        Assert.Equal(1, scene.Taps);
        Assert.NotEqual(0, scene.Swipes);
    }

    [Fact]
    public void A_long_press_moves_and_a_drag_does_nothing()
    {
        var chair = Put<Furniture>("Furniture", 0);
        Press(.4f);
        Assert.Same(chair, moved);
        // At 1.1 times MaxTapMove the finger has gone just too far for a tap.
        Press(0, new(BaseSceneController.MaxTapMove * 1.1f, 0));
        Assert.Empty(tapped);
    }
}
