/*
 * Checks that waits and repeated calls of a Lifetime follow scaled game time and stop when it
 * ends. Loop.Frame advances the loop by a given number of seconds, which Time.Scale multiplies, so
 * each step below is worked out to fall just before or just after a limit.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;

namespace HotUpdate.Tests;

public class GameTimeTests : PageTest
{
    [Fact]
    public void Waits_go_by_the_games_clock_and_end_with_their_owner()
    {
        Begin();
        var life = new Lifetime();
        var notes = new List<string>();
        async Task Scene()
        {
            await life.Wait(1000);
            notes.Add("one");
            notes.Add("held " + await life.Until(() => notes.Contains("now"), 60000));
            notes.Add("held " + await life.Until(() => false, 2000));
            await life.Wait(5000);
            notes.Add("never");
        }

        life.Play(Scene);
        // At scale 0 no game time passes, so the first wait can't end however many frames go by.
        Time.Scale = 0;
        Loop.Frame(0.1);
        Loop.Frame(0.1);
        Assert.Empty(notes);
        Time.Scale = 20;
        try
        {
            // At scale 20 this frame is 0.98 s of game time, just short of the 1000 ms. The next
            // adds 0.04 s and passes it.
            Loop.Frame(0.049);
            Assert.Empty(notes);
            Loop.Frame(0.002);
            notes.Add("now");
            Loop.Frame(0.002);
            // Two seconds of game time use up the second Until, whose condition stays false, so it
            // returns False instead of True.
            Loop.Frame(0.1);
            Loop.Frame(0.002);
            Assert.Equal(["one", "now", "held True", "held False"], notes);
            life.End();
            for (int i = 0; i < 5; i++)
                Loop.Frame(0.3);
            Assert.Equal(4, notes.Count);
            life.Play(Scene);
            // On an ended lifetime this must not run, or its exception would show up in Errors.
            life.Play(() => throw new InvalidOperationException("nobody is there"));
        }
        finally
        {
            // The scale is static and would carry over into other tests.
            Time.Scale = 1;
        }
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_repeated_call_never_drifts_and_stops_at_once()
    {
        Begin();
        var life = new Lifetime();
        int calls = 0, stopped = 0;
        life.Every(0.1f, () => calls++);
        Routine other = null;
        other = life.Every(0.01f, () =>
        {
            if (++stopped == 3)
                other.Stop();
        });
        for (int i = 0; i < 300; i++)
            Loop.Frame(1 / 15.0);
        // 300 frames of 1/15 s are 20 s, which makes 200 calls. Counting anew from the frame of
        // the last call would fire on every second frame and give 150.
        Assert.InRange(calls, 199, 200);
        Assert.Equal(3, stopped);
        life.End();
        Loop.Frame(0.3);
        Assert.InRange(calls, 199, 200);
    }
}
