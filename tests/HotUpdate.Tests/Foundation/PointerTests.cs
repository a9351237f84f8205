/*
 * Checks two unrelated helpers in the running scene loop. The pointer tests ask RaycastUtility
 * whether the middle of the screen lies over UI, and the constructor gives each test a fresh
 * canvas for its pictures. Pictures count only after a Frame has passed, so the tests put one
 * between changing the scene and asking. The last test counts how often actions wrapped by
 * Throttle really run.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using App.KivoroFramework.Extension;

namespace HotUpdate.Tests;

public class PointerTests : RunningTest
{
    readonly Transform canvas;
    readonly Vector2 middle = new(Screen.Width / 2f, Screen.Height / 2f);

    public PointerTests()
    {
        var root = new SceneObject("canvas", ui: true);
        root.Add<Canvas>();
        canvas = root.Transform;
    }

    SceneObject Picture(string name, Transform parent = null)
    {
        var o = new SceneObject(name, parent ?? canvas, ui: true);
        o.Rect.Size = new(120, 120);
        o.Add<Image>();
        return o;
    }

    [Fact]
    public void Bubbles_and_listed_objects_leave_the_tap_to_the_scene()
    {
        // With no EventSystem in the scene the answer is true, even where nothing is drawn, so the
        // other pointer test adds one first as well.
        Assert.True(RaycastUtility.IsPointerOverUIObject(middle));
        new SceneObject("events").Add<EventSystem>();
        Assert.False(RaycastUtility.IsPointerOverUIObject(middle));

        var bubble = Picture("bubble");
        bubble.Layer = Layers.Define("Lullen");
        Frame();
        Assert.False(RaycastUtility.IsPointerOverUIObject(middle));
        // The bubble on this layer is skipped by default; passing false as second argument makes
        // it count.
        Assert.True(RaycastUtility.IsPointerOverUIObject(middle, false));

        var panel = Picture("panel");
        Frame();
        Assert.True(RaycastUtility.IsPointerOverUIObject(middle));
        // The list takes the panel's Image component here and the panel's SceneObject below;
        // either way the panel is skipped.
        Assert.False(RaycastUtility.IsPointerOverUIObject(middle, true, [panel.Get<Image>()]));
        Picture("label", panel.Transform);
        Frame();
        // Listing an object doesn't cover its children: the label inside the panel is hit and
        // makes the answer true.
        Assert.True(RaycastUtility.IsPointerOverUIObject(middle, true, [panel]));
    }

    [Fact]
    public void The_test_allocates_nothing()
    {
        new SceneObject("events").Add<EventSystem>();
        // Fifteen columns 50 apart from -350 to 350 and twenty rows 80 apart from -800 to 720, so
        // pictures of 120 overlap and several lie under the tested point.
        for (int i = 0; i < 300; i++)
            Picture("p" + i).Rect.AnchoredPosition = new(i % 15 * 50 - 350, i / 15 * 80 - 800);
        Frame();
        // Runs the code before measuring, so that allocations made only on first use aren't
        // counted.
        for (int i = 0; i < 50; i++)
            RaycastUtility.IsPointerOverUIObject(middle);
        var watch = System.Diagnostics.Stopwatch.StartNew();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
            RaycastUtility.IsPointerOverUIObject(middle);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Console.WriteLine($"over UI: {watch.Elapsed.TotalMilliseconds / 100:0.0000} ms");
    }

    [Fact]
    public void Quick_calls_run_once()
    {
        var ran = new List<string>();
        Action save = () => ran.Add("save");
        var throttled = save.Throttle(150, () => ran.Add("dropped"));
        throttled();
        throttled();
        Assert.Equal(["save", "dropped"], ran);

        // Throttle is called on a null action and still returns one that runs save. The first
        // all() adds an entry, the second adds none, and the one after five frames adds another: 2
        // + 1 + 0 + 1 = 4.
        Action all = null;
        all = all.Throttle(save, 100);
        all();
        all();
        Frame(5);
        all();
        Assert.Equal(4, ran.Count);
        Assert.Null(all.RemoveThrottle(save));
    }
}
