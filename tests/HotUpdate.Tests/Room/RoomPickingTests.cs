/*
 * Feeds fingers into RoomWaitInput frame by frame and checks which room object it reports as
 * tapped or held. The constructor sets up the screen, an event system and a camera at z -5; Put
 * places colliders on the line through the middle of the screen, and Press plays a whole touch
 * there. Touches must be fed before the frame that handles them, and WaitInput is read after it.
 * Presses on nothing are counted through a broadcast message.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Numerics;

namespace HotUpdate.Tests;

public class RoomPickingTests : FeatureTest
{
    readonly RoomWaitInput picker = new();
    /// <summary>
    /// Half of the 540 by 1170 screen, so the touch goes through x 0, y 0 in the world, where Put
    /// places things.
    /// </summary>
    readonly Vector2 middle = new(270, 585);
    /// <summary>
    /// Reset by each Press, whereas the count of empty clicks runs on through the whole test.
    /// </summary>
    IRoomObj selected, moved;
    int empty;

    public RoomPickingTests()
    {
        Screen.Resize(540, 1170);
        _ = new SceneObject("events").Add<EventSystem>();
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.Transform.Position = new(0, 0, -5);
        // The time that parts a tap from a hold: a press of .4 seconds is past it.
        picker.Initial(.3f);
        Input.ReleaseAll();
        Frame();
        Messenger.AddListener(MsgType.RoomClickEmpty, () => empty++);
    }

    /// <summary>
    /// The camera looks on from z -5, so a smaller z is nearer to it.
    /// </summary>
    static T Put<T>(string layer, float z, string tag = "Untagged") where T : Component, IRoomObj
    {
        var o = new SceneObject(layer) { Layer = Layers.Index(layer), Tag = tag };
        o.Transform.Position = new(0, 0, z);
        o.Add<BoxCollider>();
        return o.Add<T>();
    }

    void Press(float seconds = 0, Vector2 travel = default)
    {
        (selected, moved) = (null, null);
        Input.FeedFinger(0, TouchPhase.Began, middle);
        Step();
        // Only fills up a long press: Press(.4f) adds about eleven steps of a thirtieth of a
        // second, Press() none.
        for (float t = 1 / 30f; t < seconds; t += 1 / 30f)
            Step();
        Input.FeedFinger(0, TouchPhase.Moved, middle + travel);
        Step();
        Input.FeedFinger(0, TouchPhase.Ended, middle + travel);
        Step();
    }

    /// <summary>
    /// An object may be reported in just one frame of a press, so the first one found is kept and
    /// later nulls don't wipe it out.
    /// </summary>
    void Step()
    {
        Frame();
        picker.WaitInput(out var tapped, out var held, out _);
        (selected, moved) = (selected ?? tapped, moved ?? held);
    }

    [Fact]
    public void People_come_before_things_and_the_room_last()
    {
        Press();
        Assert.Equal(1, empty);
        var wall = Put<Wall>("Default", 0);
        // Listed from last choice to first, and placed from near to far. The player is farthest
        // away at 10 and still has to win, so distance alone can't give this order.
        List<IRoomObj> expected = [wall, Put<WallContainer>("WallContainer", 2), Put<Flower>("Flower", 4), Put<Room3dIcon>("UI3D", 6),
            Put<Furniture>("Furniture", 8),
            Put<RoomPlayer>("Player", 10)];
        for (int i = expected.Count - 1; i >= 0; i--)
        {
            Press();
            Assert.Same(expected[i], selected);
            // With the winner gone, the next press must find the one ranked below it.
            SceneObject.Destroy(((Component)expected[i]).SceneObject);
        }
        Assert.Equal(1, empty);
    }

    [Fact]
    public void A_tap_selects_however_long_a_frame_lasts()
    {
        var chair = Put<Furniture>("Furniture", 0);
        Input.FeedFinger(0, TouchPhase.Began, middle);
        Input.FeedFinger(0, TouchPhase.Ended, middle);
        // Each frame lasts .5, longer than the hold time, and still no hold may come of it. The
        // second call overwrites the first, so the tap must be reported in the second frame.
        for (int i = 0; i < 2; i++)
        {
            Loop.Frame(.5);
            picker.WaitInput(out selected, out moved, out _);
        }
        Assert.Equal((chair, null), (selected, moved));
    }

    [Fact]
    public void Pictures_and_creatures_are_picked_when_nothing_is_before_them()
    {
        var player = Put<RoomPlayer>("Player", 3);
        var creature = Put<Plimmo>("Default", 5);
        Press();
        Assert.Same(player, selected);
        // Moved from 5 to 0, the creature is now before the player at 3 and wins by distance.
        creature.Transform.Position = default;
        Press();
        Assert.Same(creature, selected);
        var board = Put<Furniture>("UI3D", -2, "DisplayBoard");
        Press();
        Assert.Same(board, selected);
    }

    [Fact]
    public void Who_naps_on_a_sofa_is_picked_where_one_sees_them_and_the_sofa_beside_them()
    {
        var sofa = Put<Furniture>("Furniture", 0);
        // The creature lies behind the sofa's front, at 1 against 0, but as the sofa's child it is
        // picked through it. Shifted 5 aside it is no longer under the finger.
        var creature = Put<Plimmo>("Default", 1);
        creature.Transform.SetParent(sofa.Transform, true);
        Press();
        Assert.Same(creature, selected);
        creature.Transform.Position += new Vector3(5, 0, 0);
        Press();
        Assert.Same(sofa, selected);
    }

    [Fact]
    public void A_held_press_moves_and_a_drag_or_second_finger_is_the_cameras()
    {
        var chair = Put<Furniture>("Furniture", 0);
        Press(.4f);
        Assert.Equal((null, (IRoomObj)chair), (selected, moved));
        Press(0, new(BaseSceneController.MaxTapMove * 1.1f, 0));
        Assert.Null(selected ?? moved);
        // This finger is never lifted, so the whole following press is made with two fingers down.
        Input.FeedFinger(1, TouchPhase.Began, middle);
        Press();
        Assert.Null(selected ?? moved);
        Assert.Equal(0, empty);
    }

    [Fact]
    public void One_tap_waits_for_a_second()
    {
        var chair = Put<Furniture>("Furniture", 0);
        (IRoomObj One, IRoomObj Two) Tap(int times)
        {
            (IRoomObj, IRoomObj) found = default;
            for (int frame = 0; frame < 20; frame++)
            {
                // Even frames press and odd ones lift: one tap uses frames 0 and 1, two taps
                // frames 0 to 3. The remaining frames let the wait for a second tap run out.
                if (frame < times * 2)
                    Input.FeedFinger(0, frame % 2 == 0 ? TouchPhase.Began : TouchPhase.Ended, middle);
                Frame();
                picker.WaitInput(out var one, out _, out var two, out _);
                found = (found.Item1 ?? one, found.Item2 ?? two);
            }
            return found;
        }
        Assert.Equal((chair, null), Tap(1));
        Assert.Equal((null, chair), Tap(2));
    }

    [Fact]
    public void A_pick_among_two_hundred_things_is_quick()
    {
        for (int i = 0; i < 200; i++)
            Put<Furniture>("Furniture", i % 20).Transform.Position += new Vector3(i % 10, i / 20, 0);
        Input.FeedFinger(0, TouchPhase.Began, middle);
        Frame();
        // A first pick outside the timing keeps one-time costs out. The best of fifty is then
        // judged, so a pause of the machine can't fail the test.
        picker.GetClickObj(false);
        double best = double.MaxValue;
        for (int i = 0; i < 50; i++)
        {
            long start = Stopwatch.GetTimestamp();
            Assert.NotNull(picker.GetClickObj(false));
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        Assert.InRange(best, 0, 1);
    }
}
