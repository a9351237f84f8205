using System;
using System.Numerics;

namespace Engine.Tests;

/// <summary>A fresh canvas of 750 x 1624 on a screen of that size, with an event system.</summary>
public abstract class UiTest : IDisposable
{
    protected readonly Canvas canvas;
    protected readonly EventSystem events;

    protected UiTest()
    {
        MainThread.Adopt();
        Clear();
        Input.ReleaseAll();
        Loop.Frame(0.1);
        Loop.Frame(0.1);
        Screen.Resize(750, 1624);
        var root = new SceneObject("canvas", null, ui: true);
        root.Add<CanvasScaler>();
        canvas = root.Add<Canvas>();
        events = new SceneObject("events").Add<EventSystem>();
    }

    public void Dispose() => Clear();

    static void Clear()
    {
        while (Scene.Active.Roots.Count > 0)
            EngineObject.DestroyNow(Scene.Active.Roots[^1]);
    }

    /// <summary>A rectangle by its lower left corner in the parent.</summary>
    protected static T Make<T>(string name, Transform parent, float x, float y, float width, float height) where T : Component
    {
        var o = new SceneObject(name, parent, ui: true);
        o.Rect.AnchorMin = o.Rect.AnchorMax = Vector2.Zero;
        o.Rect.SizeDelta = new(width, height);
        o.Rect.AnchoredPosition = new(x + width / 2, y + height / 2);
        return typeof(T) == typeof(RectTransform) ? (T)(Component)o.Rect : o.Add<T>();
    }

    protected static void Frames(int count = 1)
    {
        for (int i = 0; i < count; i++)
            Loop.Frame(0.02);
    }

    /// <summary>One frame a place: down at the first, up at the last.</summary>
    protected static void Swipe(params Vector2[] places)
    {
        for (int i = 0; i < places.Length; i++)
        {
            Input.FeedMouse(places[i], true);
            Frames();
        }
        Input.FeedMouse(places[^1], false);
        Frames();
    }

    protected static void Tap(float x, float y) => Swipe(new Vector2(x, y));
}
