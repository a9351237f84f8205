/*
 * Builds a controller with day, month and year wheels in front of a camera, and turns them by
 * direct calls, finger, mouse wheel and keys. Time advances only by the frames the tests run, at
 * 30 a second. A wheel's position is its offset, and on the year wheel a number rests at offset
 * number - 1. The list told collects the dates the controller reports.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace HotUpdate.Tests.Effects;

public class NumberWheelTests : RunningTest
{
    readonly NumberWheelController wheels;
    readonly List<(int Year, int Month, int Day)> told = [];

    public NumberWheelTests()
    {
        Time.Clock = new Host.Bridge.SettableClock();
        var camera = new SceneObject("camera") { Tag = "MainCamera" }.Add<Camera>();
        (camera.Orthographic, camera.OrthographicSize) = (true, 2);
        camera.Transform.Position = new(0, 0, -10);
        var root = new SceneObject("wheels");
        // The root stays inactive until the three wheel fields are set, so the controller doesn't
        // start without its wheels.
        root.SetActive(false);
        wheels = root.Add<NumberWheelController>();
        (wheels.wheelDay, wheels.wheelMonth, wheels.wheelYear) = (Wheel<NumberWheelDay>(-.6f), Wheel<NumberWheelMonth>(0),
            Wheel<NumberWheelYear>(.6f));
        root.SetActive(true);
        Frame(2, 1 / 30d);
        // Hooked up after the first frames, so told holds nothing from the start-up.
        wheels.OnBirthdaySelectionChanged = (year, month, day) => told.Add((year, month, day));
        wheels.SetCanTouch(true);

        T Wheel<T>(float x) where T : NumberWheelBase
        {
            var wheel = new SceneObject(typeof(T).Name, root.Transform).Add<T>();
            wheel.Transform.LocalPosition = new(x, 0, 0);
            // At .5 wide and .6 apart the colliders don't overlap, so a touch at a wheel's centre
            // meets that wheel alone.
            wheel.SceneObject.Add<BoxCollider>().Size = new(.5f, 1, .1f);
            return wheel;
        }
    }

    /// <summary>
    /// The number is the rounded offset plus 1, wrapped at 30. Offset 30 wraps to 0 and gives 1, -1
    /// gives 30, 2.5 rounds to 2 and gives 3, and 3.5 rounds to 4 and gives 5.
    /// </summary>
    [Theory]
    [InlineData(30, 1)]
    [InlineData(-1, 30)]
    [InlineData(2.5f, 3)]
    [InlineData(3.5f, 5)]
    public void Days_go_round_and_halves_to_the_even_neighbour(float offset, int day)
    {
        wheels.wheelDay.SetDays(30);
        Assert.Equal(day, wheels.wheelDay.GetNumber(offset));
    }

    [Theory]
    [InlineData(2023, 28)]
    [InlineData(2024, 29)]
    public void A_day_stays_within_its_month(int year, int last)
    {
        wheels.SetDate(year, 1, 31, false);
        // Drops whatever SetDate reported, so that only the month's change is compared.
        told.Clear();
        wheels.wheelMonth.SetNumber(2);
        // A change of month is told twice: first with the old day 31, then with the day cut to the
        // month's last. A listener must therefore bear a date that doesn't exist for a moment.
        Assert.Equal([(year, 2, 31), (year, 2, last)], told);
    }

    [Fact]
    public void A_day_that_turns_while_the_month_comes_to_rest_goes_on_from_what_it_shows()
    {
        wheels.SetDate(2000, 1, 5, false);
        var day = wheels.wheelDay;
        (day.currentOffset, day.velocity, day.hasInertia) = (11.3f, 4, true);
        wheels.wheelMonth.SetNumber(2);
        Assert.Equal(11.3, day.currentOffset, .001);
        Frame(90, 1 / 30d);
        // Three seconds later the wheel has run on from 11.3 and rests at offset 12, which is day
        // 13.
        Assert.Equal((2000, 2, 13), wheels.GetCurrentDate());
    }

    [Fact]
    public void Four_flicks_go_back_twenty_five_years_and_the_wheel_rests_on_a_number()
    {
        var wheel = wheels.wheelYear;
        wheel.swipeSensitivity = .025f;
        int year = wheel.number;
        for (int flick = 0; flick < 4 && wheel.number > year - 25; flick++)
        {
            var at = Camera.Main.WorldToScreen(wheel.Transform.Position);
            Input.FeedFinger(1, TouchPhase.Began, new(at.X, at.Y));
            Frame(1, 1 / 30d);
            // One move a frame, 150 pixels in five frames, gives the wheel a speed to keep after
            // the finger lifts. The 90 frames after that let it come to rest.
            for (int i = 1; i <= 5; i++)
            {
                Input.FeedFinger(1, TouchPhase.Moved, new(at.X, at.Y - i * 30));
                Frame(1, 1 / 30d);
            }
            Input.FeedFinger(1, TouchPhase.Ended, new(at.X, at.Y - 150));
            Frame(90, 1 / 30d);
        }
        Assert.InRange(wheel.number, 1900, year - 25);
        Assert.Equal(wheel.number - 1, wheel.currentOffset, .01);
    }

    [Fact]
    public void Each_number_that_passes_under_the_finger_is_heard()
    {
        int clicks = 0;
        // Lets the wheels settle before the sound is set, so that no click comes from their start.
        Frame(90, 1 / 30d);
        wheels.SetupSFX(() => clicks++);
        var wheel = wheels.wheelYear;
        wheel.swipeSensitivity = .025f;
        var at = Camera.Main.WorldToScreen(wheel.Transform.Position);
        Input.FeedFinger(1, TouchPhase.Began, new(at.X, at.Y));
        Frame(1, 1 / 30d);
        float before = wheel.currentOffset;
        for (int tenths = 0; MathF.Abs(wheel.currentOffset - before) < 4 && tenths < 99; tenths++)
        {
            // Turns tenths of a number into finger travel. At .025 one number takes 40 pixels on a
            // screen 2400 high, so each pass moves the finger 4 more; smaller screens scale this
            // down.
            Input.FeedFinger(1, TouchPhase.Moved, new(at.X, at.Y - tenths * .1f / wheel.swipeSensitivity * Screen.Height / 2400));
            Frame(1, 1 / 30d);
        }
        Assert.Equal(4, clicks);
    }

    [Fact]
    public void A_notch_or_an_arrow_turns_one_number_and_never_beyond_the_end()
    {
        int year = wheels.wheelYear.number;
        Press(Key.Up);
        Assert.Equal(year - 1, wheels.wheelYear.number);
        Press(Key.Down);
        // The first Down returns to the starting year, which is the wheel's last; the second
        // pushes against the end and must leave number and offset there.
        Press(Key.Down);
        Frame(60, 1 / 30d);
        Assert.Equal((year, year - 1f), (wheels.wheelYear.number, MathF.Round(wheels.wheelYear.currentOffset, 2)));
        wheels.SetDate(year, 5, 5, false);
        var at = Camera.Main.WorldToScreen(wheels.wheelMonth.Transform.Position);
        Input.FeedMouse(new Vector2(at.X, at.Y), false);
        Input.FeedWheel(new(0, 1));
        Frame(1, 1 / 30d);
        Assert.Equal(4, wheels.wheelMonth.number);

        // Press and release get a frame each, so that a second press of the same key counts as a
        // new one.
        static void Press(Key key)
        {
            Input.FeedKey(key, true);
            Frame(1, 1 / 30d);
            Input.FeedKey(key, false);
            Frame(1, 1 / 30d);
        }
    }
}
