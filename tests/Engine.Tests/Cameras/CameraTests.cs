/*
 * Drives virtual cameras and checks what the real camera shows. Each virtual camera describes a
 * place, turn and lens, optionally altered by framing, aim or path components; the CameraBrain
 * picks the live one and moves the main camera there, blending over BlendTime. Tests change the
 * virtual cameras, call Run to pass frames of 0.05 s, and then read the main camera. Real and
 * virtual cameras hang under one root, so the whole set can be moved or switched off together.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Xunit;

namespace Engine.Tests;

public class CameraTests
{
    readonly Camera main;
    readonly CameraBrain brain;
    readonly SceneObject root;

    public CameraTests()
    {
        MainThread.Adopt();
        // Scene.Active is shared between tests, so objects left by an earlier one could take part
        // in choosing the live camera.
        while (Scene.Active.Roots.Count > 0)
            EngineObject.DestroyNow(Scene.Active.Roots[^1]);
        root = new SceneObject("game");
        main = new SceneObject("camera", root.Transform).Add<Camera>();
        brain = main.SceneObject.Add<CameraBrain>();
    }

    /// <summary>
    /// Each camera gets its own size and priority over a common near plane of -20, which the lens
    /// checks below rely on.
    /// </summary>
    VirtualCamera Make(string name, Vector3 place, float size = 5, int priority = 0)
    {
        var made = new SceneObject(name, root.Transform).Add<VirtualCamera>();
        made.Transform.Position = place;
        (made.Orthographic, made.OrthographicSize, made.Near, made.Priority) = (true, size, -20, priority);
        return made;
    }

    static void Run(float seconds)
    {
        // Rounded rather than cut off, because a float quotient may land just under a whole number
        // and lose a frame.
        for (int i = (int)MathF.Round(seconds / 0.05f); i > 0; i--)
            Loop.Frame(0.05);
    }

    static void Near(Vector3 wanted, Vector3 found, float by = 0.001f) =>
        Assert.True(Vector3.Distance(wanted, found) <= by, $"{found} instead of {wanted}");

    [Fact]
    public void The_highest_is_live_then_the_one_switched_on_last()
    {
        // Without blending, the main camera must stand exactly at the live camera in the same
        // frame, which Look checks each time.
        brain.BlendTime = 0;
        var follow = Make("follow", new(1, 0, 0));
        var far = Make("far", new(2, 0, 0));
        var pinch = Make("pinch", new(3, 0, 0), priority: 20);
        far.SceneObject.SetActive(false);
        pinch.SceneObject.SetActive(false);
        var seen = new List<string>();
        void Look()
        {
            Run(0.05f);
            seen.Add(brain.Live.Name);
            Assert.Equal(brain.Live.Transform.Position, main.Transform.Position);
        }

        Look();
        far.SceneObject.SetActive(true);
        Look();
        pinch.SceneObject.SetActive(true);
        Look();
        // Switching follow off and on makes it the newest of priority 0. Pinch hides this with its
        // priority of 20 until it goes away.
        follow.Enabled = false;
        follow.Enabled = true;
        Look();
        pinch.SceneObject.SetActive(false);
        Look();
        // The page is covered and comes back.
        root.SetActive(false);
        root.SetActive(true);
        Look();
        follow.Enabled = false;
        Look();
        Assert.Equal(["follow", "far", "pinch", "pinch", "follow", "follow", "far"], seen);
    }

    [Fact]
    public void Blends_start_where_the_picture_is_and_take_place_turn_and_lens_along()
    {
        brain.BlendTime = 1;
        var a = Make("a", new(0, 0, 0), 4);
        // The first camera is taken without a blend, so the size is 4 after a single frame.
        Run(0.05f);
        Near(default, main.Transform.Position);
        Assert.Equal((true, 4f, -20f), (main.Orthographic, main.OrthographicSize, main.Near));

        var b = Make("b", new(8, 0, 0), 12);
        b.Near = -100;
        b.Transform.Euler = new(0, 90, 0);
        Run(0.25f);
        // The blend eases by 3t² - 2t³. At t = 0.25 that is 0.15625, which puts X at 1.25 instead
        // of 2.
        float quarter = 3 / 16f - 2 / 64f;
        Near(new(8 * quarter, 0, 0), main.Transform.Position);
        Run(0.25f);
        Near(new(4, 0, 0), main.Transform.Position);
        // Size, near plane and turn are packed into one vector: halfway they are 8, -60 and 45.
        Near(new(8, -60, 45), new(main.OrthographicSize, main.Near, main.Transform.Euler.Y));

        // Turned back half-way: no jump, and a whole second again.
        b.SceneObject.SetActive(false);
        // The way back starts from the picture at X = 4. One frame of the new blend covers 0.725
        // percent of it, so X is about 3.97.
        Run(0.05f);
        Assert.InRange(main.Transform.Position.X, 3.9f, 4);
        // 0.95 s after the turn back the blend still runs; the next frame completes the full
        // second and must land exactly on size 4.
        Run(0.9f);
        Assert.True(brain.IsBlending);
        Run(0.05f);
        Assert.Equal(4, main.OrthographicSize);
        Near(default, main.Transform.Position);
    }

    [Fact]
    public void A_blend_on_something_that_moves_goes_along()
    {
        brain.BlendTime = 1;
        Make("a", default);
        Run(0.05f);
        Make("b", new(8, 0, 0));
        Run(0.5f);
        // Moves both virtual cameras in mid-blend. Were the start kept as a fixed world point, Z
        // would reach about 57 instead of 100.
        root.Transform.Position += new Vector3(0, 0, 100);
        Run(0.05f);
        Assert.Equal(100, main.Transform.Position.Z, 3);
        Assert.InRange(main.Transform.Position.X, 4, 5);
    }

    [Fact]
    public void A_framed_target_glides_to_the_middle_and_the_camera_keeps_its_turn()
    {
        var camera = Make("follow", new(5, 5, 5));
        camera.Transform.Euler = new(35, -135, 0);
        var framing = camera.SceneObject.Add<CameraFraming>();
        (framing.Offset, framing.Distance) = (new(0, 1, 0), 30);
        var first = new SceneObject("first").Transform;
        var second = new SceneObject("second").Transform;
        second.Position = new(4, 0, 3);
        // The expected place: 30 units behind the raised target along the camera's own view. It
        // reads the turn on each call, which holds because framing leaves the turn alone.
        Vector3 PlaceFor(Transform target) => target.Position + new Vector3(0, 1, 0) - camera.Transform.Forward * 30;

        framing.Damping = new(0.8f);
        camera.Follow = first;
        // Damping is set, but the first frame with a target goes straight there, with the target
        // in the middle at depth 30.
        Run(0.05f);
        Near(PlaceFor(first), main.Transform.Position);
        Near(new(0.5f, 0.5f, 30), main.WorldToViewport(new(0, 1, 0)));

        // The new target is 5 units away. After 0.2 s part of that remains; after the damping time
        // of 0.8 s about one percent, hence the 0.06.
        camera.Follow = second;
        Run(0.2f);
        Assert.InRange(Vector3.Distance(PlaceFor(second), main.Transform.Position), 1, 4.5f);
        Run(0.6f);
        Near(PlaceFor(second), main.Transform.Position, 0.06f);

        framing.Damping = default;
        camera.Follow = first;
        Run(0.05f);
        Near(PlaceFor(first), main.Transform.Position);
        Assert.Equal(35, main.Transform.Euler.X, 2);
        // 225 is the same turn as the -135 set above, read back in the range up to 360.
        Assert.Equal(225, main.Transform.Euler.Y, 2);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_aim_keeps_its_target_at_a_height_of_the_picture(bool orthographic)
    {
        var camera = Make("aim", new(3, 6, -12));
        camera.Orthographic = orthographic;
        var aim = camera.SceneObject.Add<CameraAim>();
        camera.LookAt = new SceneObject("singer").Transform;
        aim.Offset = new(0, 1.5f, 0);
        foreach (float y in new[] { 0.5f, 0.4f, 0.8f })
        {
            aim.ScreenY = y;
            Run(0.05f);
            var seen = main.WorldToViewport(new(0, 1.5f, 0));
            Assert.Equal(0.5f, seen.X, 3);
            // ScreenY counts down from the top and the viewport up from the bottom, so 0.4 must
            // appear at 0.6.
            Assert.Equal(1 - y, seen.Y, 3);
        }
    }

    [Fact]
    public void A_camera_on_a_path_goes_the_short_way_round()
    {
        brain.BlendTime = 0;
        var path = new SceneObject("path").Add<WaypointPath>();
        path.Looped = true;
        path.Waypoints = [new(10, 0, 0), new(0, 0, 10), new(-10, 0, 0), new(0, 0, -10)];
        // Position counts waypoints here, not distance, and wraps on a loop: 7 with four points is
        // waypoint 3.
        var body = Make("roll", default).SceneObject.Add<CameraOnPath>();
        (body.Path, body.Position, body.Damping) = (path, 7, 0);
        Run(0.05f);
        Near(new(0, 0, -10), main.Transform.Position);

        body.Damping = 0.5f;
        body.Position = 7.9f;
        Run(1);
        // Let go, it snaps to a waypoint that has a smaller number.
        body.Position = 0;
        for (int i = 0; i < 20; i++)
        {
            Run(0.05f);
            Assert.InRange(Vector3.Distance(new(10, 0, 0), main.Transform.Position), 0, 1.7f);
        }
        Near(new(10, 0, 0), main.Transform.Position, 0.01f);
    }

    [Fact]
    public void What_an_animator_does_to_the_object_shows()
    {
        var clip = new AnimationClip(1, loop: false) { Name = "KTVCameraPath_1" };
        // Two samples take X from 0 to 6 over the second. The empty name addresses the object that
        // carries the player.
        clip.Tracks.Add(new("", TrackKind.Position, "", 3, 1, [0, 2, -10, 6, 2, -10]));
        var camera = Make("path", default);
        var player = camera.SceneObject.Add<ClipPlayer>();
        player.Add(clip, clip.Name);
        player.Play(clip.Name);
        camera.LookAt = new SceneObject("singer").Transform;
        camera.SceneObject.Add<CameraAim>();
        Run(0.5f);
        Assert.InRange(main.Transform.Position.X, 2, 4);
        // The singer stands at the origin, so its depth equals the camera's distance from there
        // when the aim follows the animated place.
        Near(new(0.5f, 0.5f, main.Transform.Position.Length()), main.WorldToViewport(default));
    }

    [Fact]
    public void Whoever_listens_sees_the_camera_where_it_is_drawn_and_nothing_is_allocated()
    {
        // Long enough that the blend to the second camera is still running in all the measured
        // steps.
        brain.BlendTime = 100;
        var camera = Make("follow", default);
        camera.Follow = camera.LookAt = new SceneObject("pawn").Transform;
        camera.SceneObject.Add<CameraFraming>().Damping = new(1);
        camera.SceneObject.Add<CameraAim>().Damping = 1;
        Vector3 told = default;
        brain.Updated += () => told = main.Transform.Position;
        Run(0.1f);
        Make("other", new(3, 3, 3));
        Run(0.5f);
        // A tolerance of 0: Updated must come after the main camera got its final place for the
        // frame.
        Near(main.Transform.Position, told, 0);
        // The smallest of twenty measurements counts, so a one-time allocation in an early step
        // does not fail the test. Step is called directly to leave the rest of the frame out.
        long least = long.MaxValue;
        for (int i = 0; i < 20; i++)
        {
            camera.Follow.Position += Vector3.One;
            long before = GC.GetAllocatedBytesForCurrentThread();
            brain.Step(0.02f);
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.Equal(0, least);
    }
}
