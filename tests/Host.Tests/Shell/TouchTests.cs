/*
 * Drives a long RowList through a Hand and through raw touches, and checks what is tapped, how far
 * the list scrolls and what is painted again. The constructor hangs the list into the display and
 * lets it run briefly, so that its rows stand before a test touches them. Raw touches carry their
 * own times in seconds, while Run and Update let frames pass, so a test can drive the two clocks
 * apart. Taps on rows end up in the shared list of indexes.
 */
using System;
using System.Collections.Generic;
using Host.Shell;
using SkiaSharp;
using Xunit;

namespace Host.Tests.Shell;

public class TouchTests
{
    readonly Hand hand = new();
    readonly List<int> tapped = [];
    readonly RowList list;

    public TouchTests()
    {
        // Few row views serve 10,000 indexes, so the second callback has to set both the text and
        // Tapped anew; a handler left from an earlier filling would report the wrong index.
        list = new RowList(() => new View { Fill = SKColors.White }.Add(new Label()), (row, index) =>
        {
            ((Label)row.Children[0]).Text = "Row " + index;
            row.Tapped = () => tapped.Add(index);
        }) { Count = 10_000, RowHeight = 50, Height = 400, Down = Align.Start };
        hand.Screen.Display.Over.Root.Add(list);
        hand.Run(0.1);
    }

    [Fact]
    public void A_tap_presses_and_a_drag_scrolls()
    {
        // Rows are 50 high, so a y of 75 falls into row 1, which reaches from 50 to 100.
        hand.Tap(100, 75);
        Assert.Equal([1], tapped);
        hand.Drag(100, 300, 100, 100);
        Assert.InRange(list.Offset, 190, 210);
        hand.Run(4);
        Assert.InRange(list.Offset, 250, 2000);
        Assert.False(hand.Screen.Display.Motion.Runs(list, "scroll"));
        Assert.Equal([1], tapped);
    }

    [Fact]
    public void What_slides_away_under_a_resting_finger_is_tapped_all_the_same()
    {
        var display = hand.Screen.Display;
        display.Touch(new Touch(1, TouchKind.Down, 100, 75, 0));
        // The row is gone from under the finger before it lifts, so the tap must go to what was
        // pressed, not to what lies there at the end.
        list.X = -600;
        display.Touch(new Touch(1, TouchKind.Up, 101, 75, 0.08));
        Assert.Equal([1], tapped);
    }

    [Theory]
    [InlineData(1 / 60.0)]
    [InlineData(0.3)]
    public void A_thrown_list_glides_as_far_when_frames_are_long(double frame)
    {
        var display = hand.Screen.Display;
        display.Touch(new Touch(1, TouchKind.Down, 100, 390, 0));
        // At 1/60 these are 36 moves of 10 points, at 0.3 two moves of 180, both 600 points a
        // second. The display is told of 0.1 seconds a frame at most, so with long frames a speed
        // reckoned by its clock would come out three times too high.
        for (var i = 1; i <= Math.Round(0.6 / frame); i++)
        {
            display.Update((float)Math.Min(frame, 0.1));
            display.Touch(new Touch(1, TouchKind.Move, 100, 390 - (float)(600 * i * frame), i * frame));
        }
        display.Touch(new Touch(1, TouchKind.Up, 100, 30, 0.6));
        hand.Run(5);
        Assert.InRange(list.Offset, 610, 670);
    }

    [Fact]
    public void Whoever_rests_before_they_throw_throws_as_far()
    {
        var display = hand.Screen.Display;
        display.Touch(new Touch(1, TouchKind.Down, 100, 390, 0));
        // After half a second of rest the finger covers 60 points in 0.1 seconds, again 600 a
        // second. The range below is those 60 plus a glide of 250 to 310, the same glide that
        // follows the 360 points dragged in the test above.
        for (var i = 1; i <= 6; i++) display.Touch(new Touch(1, TouchKind.Move, 100, 390 - 10 * i, 0.5 + i / 60.0));
        display.Touch(new Touch(1, TouchKind.Up, 100, 330, 0.6));
        hand.Run(5);
        Assert.InRange(list.Offset, 310, 370);
    }

    [Fact]
    public void Pulled_past_its_end_a_list_springs_back()
    {
        hand.Drag(100, 100, 100, 390);
        // The finger went 290 points, but past its end the list follows by less.
        Assert.InRange(list.Offset, -200, -40);
        hand.Run(2);
        Assert.Equal(0, list.Offset);
    }

    [Fact]
    public void A_long_list_keeps_few_rows_and_fills_them_rightly()
    {
        list.ScrollToRow(7000, gently: false);
        hand.Run(0.1);
        Assert.InRange(list.Rows, 8, 12);
        Assert.True(hand.Sees("Row 7003"));
        Assert.False(hand.Sees("Row 3"));
        list.Refresh();
        hand.Run(0.1);
        // 7000 rows of 50 each; Refresh must not lose the place.
        Assert.Equal(350_000, list.Offset);
        hand.Tap("Row 7003");
        Assert.Equal([7003], tapped);
        list.Count = 2;
        hand.Run(0.1);
        // Two rows are 100 high and fit into 400, so there is nothing left to scroll and the
        // offset falls back to 0.
        Assert.Equal(0, list.Offset);
        Assert.True(hand.Sees("Row 1"));
    }

    [Fact]
    public void A_list_without_room_may_lose_rows()
    {
        list.Height = 0;
        list.Relayout();
        hand.Run(0.1);
        list.Count = 1;
        hand.Run(0.1);
        list.Height = 400;
        list.Relayout();
        hand.Run(0.1);
        Assert.True(hand.Sees("Row 0"));
        Assert.False(hand.Sees("Row 1"));
    }

    [Fact]
    public void Only_what_changed_is_painted_again()
    {
        using var surface = SKSurface.Create(new SKImageInfo(390, 844));
        var display = hand.Screen.Display;
        SKRectI Paint() => display.Over.Paint(surface, display.PixelsPerPoint, display.Pixels);
        Assert.Equal(844, Paint().Height);
        hand.Run(0.2);
        Assert.Equal(SKRectI.Empty, Paint());
        Assert.True(display.TryFind("Row 2", out var row));
        list.Children[2].Opacity = 0.5f;
        // One row of 50 and a narrow margin, not the whole 844.
        Assert.InRange(Paint().Height, 50, 60);
    }
}
