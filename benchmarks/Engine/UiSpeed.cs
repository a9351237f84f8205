/*
 * Times a canvas under three loads: many moving sprites, pointer raycasts, and opening a panel
 * full of buttons. Run hands one canvas to the three in turn, and each clears its own objects away
 * so that the next starts without them. Milliseconds gives the average time of a call and does no
 * warming up; where that matters, the caller runs it once before and drops the result.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Numerics;
using Engine;

namespace Benchmarks;

/// <summary>What canvases cost the main thread.</summary>
static class UiSpeed
{
    public static void Run()
    {
        var canvas = Gallery.MakeCanvas();
        Sprites(canvas);
        Raycasts(canvas);
        Panel(canvas);
    }

    static void Clear(Canvas canvas)
    {
        // Ends because DestroyNow takes the child away at once; with a delayed removal the count
        // would stay and the loop would go on forever.
        while (canvas.Transform.ChildCount > 0)
            EngineObject.DestroyNow(canvas.Transform.GetChild(0).SceneObject);
    }

    static double Milliseconds(Action action, int times)
    {
        var clock = Stopwatch.StartNew();
        for (int i = 0; i < times; i++)
            action();
        return clock.Elapsed.TotalMilliseconds / times;
    }

    static void Sprites(Canvas canvas)
    {
        var sprite = new Sprite(new Texture2D(64, 64));
        var images = new List<Image>();
        for (int i = 0; i < 2000; i++)
        {
            var o = new SceneObject("sprite", canvas.Transform, ui: true);
            o.Rect.SizeDelta = new(20);
            images.Add(o.Add<Image>());
            images[^1].Sprite = sprite;
        }
        float time = 0;
        // One frame of work: each sprite gets a new place, angle and colour, so none can be left
        // as it was.
        void Frame()
        {
            time += 0.016f;
            for (int i = 0; i < images.Count; i++)
            {
                var rect = images[i].Rect;
                rect.AnchoredPosition = new(MathF.Sin(time + i) * 300, MathF.Cos(time * 0.7f + i * 0.1f) * 700);
                rect.LocalEuler = new(0, 0, time * 90 + i);
                // Green climbs from 0 to 1 over 256 sprites and starts again; the sine, halved and
                // shifted, keeps blue between 0 and 1.
                images[i].Color = new(1, (i & 255) / 255f, MathF.Sin(time) * 0.5f + 0.5f);
            }
            Canvas.RefreshAll();
        }
        // Warm-up, left out of both the time and the bytes.
        Milliseconds(Frame, 100);
        long before = GC.GetAllocatedBytesForCurrentThread();
        double each = Milliseconds(Frame, 300);
        // The divisor must match the number of frames measured above.
        long allocated = (GC.GetAllocatedBytesForCurrentThread() - before) / 300;
        Console.WriteLine($"2000 sprites, all moving, turning and changing colour: {each:0.00} ms a frame, {allocated} bytes, {canvas.Geometry.Draws.Count} draws");
        Console.WriteLine($"the same at rest: {Milliseconds(Canvas.RefreshAll, 1000):0.000} ms");
        Clear(canvas);
    }

    static void Raycasts(Canvas canvas)
    {
        for (int i = 0; i < 300; i++)
        {
            var o = new SceneObject("cell", canvas.Transform, ui: true);
            o.Rect.SizeDelta = new(90);
            // Columns are 93 apart and cells 90 wide, so they stay clear of each other. Rows are
            // just 40 apart, so they overlap and one point can lie in several cells.
            o.Rect.AnchoredPosition = new(i % 8 * 93 - 330, i / 8 * 40 - 760);
            o.Add<Image>();
        }
        Canvas.RefreshAll();
        var hits = new List<PointerHit>();
        int x = 0;
        // x++ has already counted up when the second argument is read, so the first ray goes to
        // (0, 1). The points wander diagonally and the remainders keep them on the screen. One
        // list takes the hits of all casts.
        void Cast() => EventSystem.RaycastAll(new(x++ % Screen.Width, x % Screen.Height), hits);
        Milliseconds(Cast, 2000);
        Console.WriteLine($"RaycastAll over 300 graphics: {Milliseconds(Cast, 5000) * 1000:0.0} microseconds");
        Clear(canvas);
    }

    static void Panel(Canvas canvas)
    {
        var text = new SceneObject("text", canvas.Transform, ui: true).Add<Label>();
        // Sprites and Raycasts make no labels, so they haven't warmed up text for this one.
        Console.WriteLine($"first text of the process: {Milliseconds(() => { text.Text = "Button number 1234567890"; Canvas.RefreshAll(); }, 1):0.0} ms");
        Clear(canvas);

        // Kept inactive and off the canvas, the template takes no part in the refreshes being
        // timed; Open activates its copies.
        var template = new SceneObject("panel", null, ui: true);
        template.SetActive(false);
        var column = template.Add<VerticalLayout>();
        (column.ControlWidth, column.ExpandWidth) = (true, true);
        template.Rect.Stretch();
        // 40 rows, each with two buttons and their two captions, make 200 elements below the
        // panel.
        for (int i = 0; i < 40; i++)
        {
            var row = new SceneObject("row", template.Transform, ui: true);
            row.Rect.SizeDelta = new(0, 40);
            row.Add<Image>().Radius = 12;
            row.Add<HorizontalLayout>().Spacing = 8;
            for (int k = 0; k < 2; k++)
            {
                var button = new SceneObject("button", row.Transform, ui: true);
                button.Rect.SizeDelta = new(200, 36);
                button.Add<Image>().Radius = 18;
                button.Add<Button>();
                button.Add<PressScale>();
                var caption = new SceneObject("text", button.Transform, ui: true);
                caption.Rect.Stretch();
                caption.Add<Label>().Text = $"Button number {i * 2 + k}";
            }
        }
        SceneObject open = null;
        void Open()
        {
            open = EngineObject.Instantiate(template);
            open.SetActive(true);
            open.Transform.SetParent(canvas.Transform, keepWorld: false);
            // Stretched after SetParent, so that it fits its new parent, the canvas.
            open.Rect.Stretch();
            Canvas.RefreshAll();
        }
        var times = new List<double>();
        for (int i = 0; i < 20; i++)
        {
            times.Add(Milliseconds(Open, 1));
            // Destroying happens outside the timing, and before the next round, so that one panel
            // is open at a time.
            EngineObject.DestroyNow(open);
        }
        // Must be read before sorting, which loses the order. Of 20 sorted times, [10] is the
        // upper of the two in the middle.
        double first = times[0];
        times.Sort();
        Console.WriteLine($"panel of 200 elements, opened and laid out: first {first:0.0} ms, then {times[10]:0.0} ms (median)");
        // Clear wouldn't reach the template, as it isn't a child of the canvas.
        EngineObject.DestroyNow(template);
    }
}
