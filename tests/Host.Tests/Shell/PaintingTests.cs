/*
 * Checks that painting the changed parts frame by frame gives the same picture as painting afresh,
 * and that Pictures answers with null for sources it can't show. In the first test Frames paints
 * again and again on one surface, as a window would, and Same compares it with a new surface
 * painted at once. The moments are chosen within and after movements, where stale pixels would be
 * left over.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Threading;
using Host.Pages;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;
using Xunit;

namespace Host.Tests.Shell;

public class PaintingTests
{
    /// <summary>Curves that are cut by the painted part get slightly other edges.</summary>
    const int EdgesOfCurves = 24;

    [Fact]
    public void Painting_only_what_changed_gives_the_same_picture_as_painting_all()
    {
        var hand = new Hand();
        var display = hand.Screen.Display;
        display.Resize(507, 1098);
        var info = new SKImageInfo(507, 1098, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var bits = new SKBitmap(info);
        // Paints straight into the memory of bits, which therefore has to outlive the surface;
        // using disposes them in reverse order.
        using var surface = SKSurface.Create(info, bits.GetPixels());
        using var again = new SKBitmap(info);

        void Frames(int count)
        {
            // Nothing is cleared between frames, so a change that isn't reported leaves old pixels
            // behind for Same to find.
            for (var i = 0; i < count; i++)
            {
                display.Update(1 / 60f);
                display.Over.Paint(surface, display.PixelsPerPoint, display.Pixels);
            }
        }

        void Same(string when)
        {
            // A surface that hasn't been painted before gets the whole picture, without moving
            // time on.
            using var fresh = SKSurface.Create(info, again.GetPixels());
            display.Over.Paint(fresh, display.PixelsPerPoint, display.Pixels);
            var one = bits.GetPixelSpan();
            var other = again.GetPixelSpan();
            // Compares bytes, four to a pixel. Byte 4060 belongs to pixel 1015, which is reported
            // as 1, 2, since 1015 is 2 rows of 507 and 1 more.
            for (var i = 0; i < one.Length; i++)
                if (Math.Abs(one[i] - other[i]) > EdgesOfCurves) Assert.Fail($"{when}: {i / 4 % 507}, {i / 4 / 507} differs");
        }

        Frames(3);
        Same("at first");
        hand.Screen.Toast("Saved");
        // Eight frames are about 0.13 seconds, in the middle of the movement; the runs of 40 and
        // more let it come to rest.
        Frames(8);
        Same("while a toast comes");
        _ = hand.Screen.Dialog(JObject.Parse("{title:'Sure?',positive:'Yes',negative:'No'}"));
        Frames(7);
        Same("while a dialog opens");
        Frames(40);
        hand.Screen.Back();
        Frames(4);
        Same("while it closes");
        Frames(40);
        var page = hand.Screen.Push(new WebPage("https://example.com", "Help"));
        Frames(9);
        Same("while a page slides in");
        Frames(60);
        page.View.Add(new TextField { Name = "Field", Fill = SKColors.White, Height = 50, Margin = (40, 0) });
        // The new field needs a layout before it can be found and touched.
        Frames(2);
        display.TryFind("Field", out var field);
        display.Touch(new Touch(1, TouchKind.Down, field.MidX, field.MidY));
        display.Touch(new Touch(1, TouchKind.Up, field.MidX, field.MidY));
        ((TextField)display.Focus).Insert("Hello 👋");
        Frames(50);
        Same("with the caret blinking");
        page.Close();
        Frames(200);
        Same("after all");
    }

    /// <summary>A hundred bytes that unfold to 475 MB, a device that never ends, and no addresses.</summary>
    [Fact]
    public void Pictures_that_would_fill_the_memory_and_addresses_that_are_none_show_nothing()
    {
        const string Claim = "iVBORw0KGgoAAAANSUhEUgAAKpQAACqUAQAAAABSuYz4AAAAGklEQVR42u3BMQEAAADCoPVPbQ0PoAAA4M8ACqgAAcwpBUQAAAAASUVORK5CYII=";
        Assert.Null(Pictures.Decode(Convert.FromBase64String(Claim)));
        var display = new Display();
        var answers = new List<SKImage>();
        // The last address has a port above 65535, the highest there is.
        string[] sources = ["/dev/zero", "http://[", "http://here:99999/"];
        foreach (var source in sources) Pictures.Get(source, display, answers.Add);
        // Answers are collected while Update runs on this thread, so it is called until all have
        // come or 20 seconds are over. After a timeout the list is too short and the comparison
        // below fails.
        SpinWait.SpinUntil(() =>
        {
            display.Update(0.01f);
            return answers.Count == sources.Length;
        }, 20000);
        // A source that can't be shown still has to answer, once, with null, or whoever asked
        // would wait for it.
        Assert.Equal([null, null, null], answers);
    }
}
