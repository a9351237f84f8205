/*
 * Drives the room camera with made-up fingers and frames and measures where it ends up. The
 * constructor builds the scene afresh for every test; a test then picks a mode through the
 * controller, feeds gestures and reads the camera or its parameters. Drag and Pinch leave the
 * fingers down, so the held view can be checked before Release or ReleaseBoth lets the camera
 * settle.
 */
using System;
using System.Linq;
using System.Numerics;
using static RoomCameraController;

namespace HotUpdate.Tests;

public class RoomCameraTests : FeatureTest
{
    /// <summary>
    /// Half of the 540 by 1170 screen set in the constructor.
    /// </summary>
    static readonly Vector2 middle = new(270, 585);

    readonly RoomCameraComponent component;
    readonly RoomCameraController controller;
    readonly Camera camera;

    public RoomCameraTests()
    {
        Screen.Resize(540, 1170);
        _ = new SceneObject("events").Add<EventSystem>();
        var o = new SceneObject("Camera") { Tag = "MainCamera" };
        camera = o.Add<Camera>();
        camera.Orthographic = true;
        o.Transform.Euler = new(30, -135, 0);
        component = o.Add<RoomCameraComponent>();
        controller = component.Controller;
        Input.ReleaseAll();
        Frame();
    }

    /// <summary>
    /// Counts 30 frames to a second, so Wait(2) runs 60.
    /// </summary>
    static void Wait(float seconds)
    {
        for (int i = 0; i < seconds * 30; i++)
            Frame();
    }

    // Where the room's centre shows: above (+) or below the middle of the picture.
    float Shift => Vector3.Dot(camera.Transform.Position - controller.Center, camera.Transform.Up);

    [Theory]
    [InlineData(State.HomePage, -4.2f)]
    [InlineData(State.Normal, 0)]
    [InlineData(State.FullScreen, 0)]
    [InlineData(State.Decoration, -3.864f)]
    public void The_first_mode_shows_at_once_and_a_later_one_is_reached(State state, float shift)
    {
        controller.Current = state;
        // No frame has run yet, so the first mode must have been applied at once.
        Check();
        // A detour through another mode, so that setting the tested one again is a real change
        // that has to be reached over time.
        controller.Current = state == State.Normal ? State.FullScreen : State.Normal;
        controller.Current = state;
        Wait(2);
        Check();

        void Check()
        {
            Assert.Equal(8, camera.OrthographicSize, .01f);
            Assert.Equal(shift, Shift, .01f);
            // The camera stands 30 behind the centre along its line of sight, in whichever mode.
            Assert.Equal(-30, Vector3.Dot(camera.Transform.Position - controller.Center, camera.Transform.Forward), .01f);
        }
    }

    [Fact]
    public void Modes_are_reached_softly()
    {
        controller.Current = State.HomePage;
        controller.Current = State.Normal;
        float last = Shift, longest = 0;
        for (int i = 0; i < 60; i++)
        {
            Frame();
            // From -4.2 up to 0 without turning back or overshooting, apart from rounding.
            Assert.InRange(Shift, last - .001f, .001f);
            longest = Math.Max(longest, Shift - last);
            last = Shift;
        }
        // At most 1 of the 4.2 in a single frame; a jump would fail here.
        Assert.InRange(longest, 0, 1);
        Assert.Equal(0, last, .02f);
    }

    /// <summary>
    /// The values lie on a line from 0 at size 6.4 to .8 at size 2, and stay 0 above it. Size 4
    /// gives (6.4 - 4) / (6.4 - 2) * .8 = .4364.
    /// </summary>
    [Theory]
    [InlineData(8, 0)]
    [InlineData(6.4f, 0)]
    [InlineData(4, .4364f)]
    [InlineData(2, .8f)]
    public void The_closer_one_is_the_farther_one_may_look(float size, float factor) =>
        Assert.Equal(factor, controller.GetPositionFactor(size), .001f);

    [Fact]
    public void The_room_follows_the_finger()
    {
        controller.Current = State.Normal;
        var move = new Vector2(30, -70);
        var way = controller.GetMoveVector(move.X, move.Y);
        Assert.True(Vector2.Distance(move, controller.ReverseMoveVector(way)) < .01f);
        // A finger's way is told by halves.
        var before = camera.WorldToScreen(controller.Center);
        camera.Transform.Position += controller.GetMoveVector(15, -35);
        var after = camera.WorldToScreen(controller.Center);
        Assert.Equal(30, after.X - before.X, .1f);
        Assert.Equal(-70, after.Y - before.Y, .1f);
    }

    /// <summary>
    /// Puts a finger down in the middle and moves it in equal steps, ending exactly at middle +
    /// way. It stays down until Release.
    /// </summary>
    void Drag(Vector2 way, int frames = 10)
    {
        Input.FeedFinger(0, TouchPhase.Began, middle);
        Frame();
        for (int i = 1; i <= frames; i++)
        {
            Input.FeedFinger(0, TouchPhase.Moved, middle + way * i / frames);
            Frame();
        }
    }

    static void Release()
    {
        // Ends where the finger already is, so lifting it adds no movement.
        Input.FeedFinger(0, TouchPhase.Ended, Input.PointerPosition);
        Frame();
    }

    void Pinch(float factor)
    {
        Vector2 half = new(100, 0);
        Input.FeedFinger(0, TouchPhase.Began, middle - half);
        Input.FeedFinger(1, TouchPhase.Began, middle + half);
        Frame();
        for (int i = 1; i <= 10; i++)
        {
            // Grows by the same ratio every frame. For factor 4 the fingers start 200 apart, are
            // 400 apart after five steps and 800 after ten.
            float now = MathF.Pow(factor, i / 10f);
            Input.FeedFinger(0, TouchPhase.Moved, middle - half * now);
            Input.FeedFinger(1, TouchPhase.Moved, middle + half * now);
            Frame();
        }
    }

    /// <summary>
    /// Both fingers end before the same frame, so none is left over to be taken for a drag.
    /// </summary>
    static void ReleaseBoth()
    {
        Input.FeedFinger(0, TouchPhase.Ended, Input.GetTouch(0).Position);
        Input.FeedFinger(1, TouchPhase.Ended, Input.GetTouch(1).Position);
        Frame();
    }

    [Theory]
    [InlineData(State.Normal, true)]
    [InlineData(State.Decoration, false)]
    public void One_finger_swings_the_whole_room_which_returns_unless_decorated(State state, bool returns)
    {
        controller.Current = state;
        // 2340 pixels, far more than the swing allows, so the angle must stop at its maximum.
        Drag(new(Screen.Height * 2f, 0));
        Assert.Equal(MaxAngleY, controller.GetCameraParam().Angle.Y, .1f);
        Release();
        Wait(2);
        Assert.Equal(returns ? 0 : MaxAngleY, controller.GetCameraParam().Angle.Y, .1f);
    }

    [Fact]
    public void Close_up_one_finger_moves_the_room_within_its_limits()
    {
        controller.Current = State.Normal;
        Pinch(4);
        ReleaseBoth();
        Wait(1);
        // Size 8 divided by the pinch of 4. This close, a finger shifts the position and leaves
        // the angle at zero.
        Assert.Equal(2, camera.OrthographicSize, .05f);
        Drag(new(150, 0));
        var held = controller.GetCameraParam();
        Assert.InRange(held.Angle.Length(), 0, .001f);
        Assert.InRange(held.Position.Length(), .3f, 2.3f);
        Release();
        Wait(1);
        // The limit is checked with .81, a little above the factor .8 that belongs to size 2, to
        // allow for rounding.
        Assert.True(controller.Limiter.ChedkPosition(controller.GetCameraParam().Position, .81f, 0));
        Assert.InRange(Vector3.Distance(held.Position, controller.GetCameraParam().Position), .03f, .2f);
    }

    [Theory]
    [InlineData(.2f, 12, 8)]
    [InlineData(8, 1.333f, 2)]
    public void Zoom_gives_way_beyond_its_ends_and_springs_back(float pinch, float held, float rest)
    {
        controller.Current = State.Normal;
        Pinch(pinch);
        // Without resistance a pinch of .2 would give 8 / .2 = 40 and one of 8 would give 1. The
        // view is held at 12 and 1.333 instead, and returns to 8 and 2 after release.
        Assert.Equal(held, camera.OrthographicSize, held * .06f);
        ReleaseBoth();
        Wait(2);
        Assert.Equal(rest, camera.OrthographicSize, .05f);
    }

    [Fact]
    public void A_dragged_thing_scrolls_the_room_at_the_edges_and_gives_the_view_back()
    {
        controller.Current = State.NormalFocus;
        using (var session = component.CreateDragSession())
        {
            Assert.Equal(State.Dragging, controller.Current);
            session.UpdateMoveVector(Screen.Width * .04f, Screen.Height * .5f);
            // The finger is at 4% of the width, near the left edge, so the room scrolls by 1% of
            // the screen height: 11.7 to the left.
            Assert.Equal(new(-.01f * Screen.Height, 0), controller.DragMove);
            session.UpdateMoveVector(Screen.Width * .5f, Screen.Height * .96f);
            Assert.Equal(new(0, .01f * Screen.Height), controller.DragMove);
            Assert.False(session.TryGetRay(out _, true));
            // Asking for the ray also stops the scrolling set just before.
            Assert.Equal(default, controller.DragMove);
        }
        // Disposing the session leads to Normal, though the drag began in NormalFocus.
        Assert.Equal(State.Normal, controller.Current);
    }

    [Fact]
    public void Places_on_the_map_limit_along_the_diagonals()
    {
        var center = Vector3.Zero;
        var limiter = new POICameraLimiter([new(2, 0, 2), new(6, 0, 6)], ref center);
        // The limiter writes the centre back: midway between the two places, at height 2.
        Assert.True(Vector3.Distance(new(4, 2, 4), center) < .001f);
        Vector3 along = new(9, 0, 9), across = new(3, 0, -3), mmt = new(1);
        // Positions count from the centre. The places reach 2 to either side along this diagonal,
        // so 9 is cut to 2; across it they have no width, so nothing remains.
        limiter.ClampPosition(ref along, ref mmt, -Vector3.UnitY, 1, 1);
        limiter.ClampPosition(ref across, ref mmt, -Vector3.UnitY, 1, 1);
        Assert.True(Vector3.Distance(new(2, 0, 2), along) < .001f);
        Assert.True(across.Length() < .001f);
    }

    [Fact]
    public void Events_reach_the_camera_until_it_goes()
    {
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateHomePage);
        Assert.Equal(State.HomePage, controller.Current);
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateDecoration, true);
        Assert.Equal(State.Decoration, controller.Current);
        SceneObject.Destroy(component.SceneObject);
        // Lets the destruction take effect; a listener left behind would then switch the mode to
        // HomePage.
        Frame();
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateHomePage);
        Assert.Equal(State.Decoration, controller.Current);
    }

    [Fact]
    public void The_welcome_jumps_and_leaves_the_camera_where_it_was()
    {
        controller.Current = State.Normal;
        float height = camera.Transform.Position.Y, highest = 0;
        component.Shake();
        // 75 frames are 2.5 seconds, enough for the jump to end. The peak is sampled per frame,
        // hence the wide tolerance.
        for (int i = 0; i < 75; i++)
        {
            Frame();
            highest = Math.Max(highest, camera.Transform.Position.Y - height);
        }
        Assert.Equal(.6f, highest, .1f);
        Assert.Equal(height, camera.Transform.Position.Y, .001f);
    }
}
