/*
 * Times text from its first use to whole canvases of changing labels, and prints time and
 * allocated bytes per call. Run makes the shared canvas that Add needs, then takes the one-off
 * costs before the repeated ones, since each cold measurement counts just once. Labels stay on the
 * canvas, so later refreshes run with the earlier ones present.
 */
using System;
using System.Diagnostics;
using System.Linq;
using Engine;

namespace Benchmarks;

/// <summary>What texts cost the main thread.</summary>
static class TextSpeed
{
    static readonly string[] lines = ["Mia invited you to see her new room now!", "Ben and Lou are waiting for you, hurry!!"];

    static Canvas canvas;

    public static void Run()
    {
        canvas = Gallery.MakeCanvas();
        Measure("first text of the run", 1, Fresh("Hello"));
        // The two ranges of 500 don't overlap, so the second batch is new as well, but meets code
        // that has already run. The strings are built before the clock starts.
        Measure("500 Chinese characters never seen before", 1, Fresh(new(Enumerable.Range(0x4e00, 500).Select(i => (char)i).ToArray())));
        Measure("500 more", 1, Fresh(new(Enumerable.Range(0x6e00, 500).Select(i => (char)i).ToArray())));

        int turn = 0;
        var one = Add("");
        void Set()
        {
            // Taking turns between two lines makes each text differ from the one before; the reads
            // below ask for its size and mesh.
            one.Text = lines[turn++ & 1];
            _ = one.PreferredWidth + one.PreferredHeight + one.Mesh.VertexCount;
        }
        Repeat("40 characters set, measured and drawn up", Set, 20000);
        Repeat("the same when nothing changed", () => _ = one.PreferredWidth + one.PreferredHeight + one.Mesh.VertexCount, 20000);

        // 125 labels of 40 characters make the 5000.
        var many = Enumerable.Range(0, 125).Select(_ => Add("")).ToArray();
        Repeat("5000 characters new in every frame, canvas included", () =>
        {
            turn++;
            foreach (var label in many)
                label.Text = lines[turn & 1];
            Canvas.RefreshAll();
        }, 300);
    }

    static Action Fresh(string text) => () =>
    {
        Add(text);
        Canvas.RefreshAll();
    };

    static Label Add(string text)
    {
        var o = new SceneObject("text", canvas.Transform, ui: true);
        o.Rect.SizeDelta = new(690, 40);
        var label = o.Add<Label>();
        label.Text = text;
        return label;
    }

    static void Measure(string what, int times, Action action)
    {
        // Counts this thread's allocations alone, the stopwatch included, and rounds down to whole
        // bytes per call.
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        var clock = Stopwatch.StartNew();
        for (int i = 0; i < times; i++)
            action();
        double each = clock.Elapsed.TotalMicroseconds / times;
        bytes = (GC.GetAllocatedBytesForCurrentThread() - bytes) / times;
        Console.WriteLine($"{what}: {(each < 1000 ? $"{each:0.0} microseconds" : $"{each / 1000:0.0} ms")}, {bytes} bytes");
    }

    /// <summary>
    /// Runs the action as often unmeasured first, so that compiling and growing buffers stay out of
    /// the result: 20000 times means 40000 calls.
    /// </summary>
    static void Repeat(string what, Action action, int times)
    {
        for (int i = 0; i < times; i++)
            action();
        Measure(what, times, action);
    }
}
