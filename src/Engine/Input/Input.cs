using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// Fingers, mouse, keys and wheel as they are in this frame. The mouse is finger 0; while Control is held, a second finger mirrors it
/// through the middle of the screen. The window program feeds what happens at any time; it counts from the next frame on.
/// </summary>
public static class Input
{
    const int MirrorFinger = 10;

    struct Change
    {
        public int Finger;
        public TouchPhase Phase;
        public Vector2 Position;
    }

    static readonly List<Change> changes = [];
    static readonly List<Touch> touches = [];
    static readonly HashSet<Key> held = [], pressed = [], released = [];
    static readonly List<(Key Key, bool Down)> keyChanges = [];
    static bool mouseHeld, mirrored;
    static Vector2 mouse, wheelFed;
    static string textFed = "";
    static double lastSign;

    static Input() => Loop.Add(FramePhase.Messages, Advance);

    /// <summary>Those that went up in this frame are still among them.</summary>
    public static IReadOnlyList<Touch> Touches => touches;

    public static int TouchCount => touches.Count;

    public static Touch GetTouch(int index) => touches[index];

    /// <summary>Where the mouse is, or where the first finger was last.</summary>
    public static Vector2 PointerPosition { get; private set; }

    /// <summary>Where the mouse or a finger was last, also when the phone app has taken it: for what looks after it.</summary>
    public static Vector2 WatchedPointer { get; private set; }

    /// <summary>Since somebody last touched, moved or typed anything, wherever it is.</summary>
    public static double IdleSeconds => Time.UnscaledNow - lastSign;

    /// <summary>The mouse button or the first finger is down, wherever it is.</summary>
    public static bool IsPointerHeld { get; private set; }

    public static bool IsPointerPressed { get; private set; }

    public static bool IsPointerReleased { get; private set; }

    /// <summary>Notches since the last frame: right and up are positive.</summary>
    public static Vector2 Wheel { get; private set; }

    public static string TypedText { get; private set; } = "";

    /// <summary>Set it as long as something in the scene turns by the arrow keys; otherwise they walk through what can be pressed.</summary>
    public static bool TakesArrows { get; set; }

    /// <summary>Something here is written into: typed text and its keys come to the scene instead of the phone app.</summary>
    public static bool TakesText { get; set; }

    /// <summary>Something here can do with typed text that the phone app has no field for. A window gives none unless somebody wants it.</summary>
    public static bool HearsText { get; set; }

    /// <summary>Where down is for the device, in g; zero where there is no sensor.</summary>
    public static Vector3 Gravity { get; set; }

    public static bool IsHeld(Key key) => held.Contains(key);

    /// <summary>Went down in this frame.</summary>
    public static bool IsPressed(Key key) => pressed.Contains(key);

    public static bool IsReleased(Key key) => released.Contains(key);

    /// <summary>A place given as fractions of the screen, from its lower left corner.</summary>
    public static Vector2 AtFraction(float x, float y) => new(x * Screen.Width, y * Screen.Height);

    public static void FeedFinger(int finger, TouchPhase phase, Vector2 position) =>
        changes.Add(new() { Finger = finger, Phase = phase, Position = position });

    /// <summary>The mouse's place and its main button.</summary>
    public static void FeedMouse(Vector2 position, bool down)
    {
        mouse = position;
        if (down != mouseHeld)
        {
            FeedFinger(0, down ? TouchPhase.Began : TouchPhase.Ended, position);
            if (down)
                mirrored |= held.Contains(Key.LeftControl) || held.Contains(Key.RightControl);
            if (mirrored)
                FeedFinger(MirrorFinger, down ? TouchPhase.Began : TouchPhase.Ended, Mirror(position));
            mirrored &= down;
        }
        else if (down)
        {
            FeedFinger(0, TouchPhase.Moved, position);
            if (mirrored)
                FeedFinger(MirrorFinger, TouchPhase.Moved, Mirror(position));
        }
        mouseHeld = down;
    }

    /// <summary>What the phone app has taken.</summary>
    public static void Watch(in WindowEvent e)
    {
        lastSign = Time.UnscaledNow;
        if (e.Kind is WindowEventKind.FingerDown or WindowEventKind.FingerMove or WindowEventKind.PointerMove)
            WatchedPointer = new(e.X, Screen.Height - e.Y);
    }

    /// <summary>What the phone app has left for the 3D part. Control held with the mouse adds the second finger.</summary>
    public static void Feed(in WindowEvent e)
    {
        Watch(e);
        var place = new Vector2(e.X, Screen.Height - e.Y);
        switch (e.Kind)
        {
            case WindowEventKind.FingerDown or WindowEventKind.FingerMove or WindowEventKind.FingerUp when e.Finger == 0:
                if (e.Kind == WindowEventKind.FingerDown)
                    mirrored = (e.Modifiers & KeyModifiers.Control) != 0;
                FeedMouse(place, e.Kind != WindowEventKind.FingerUp);
                break;
            case WindowEventKind.FingerDown:
                FeedFinger(e.Finger, TouchPhase.Began, place);
                break;
            case WindowEventKind.FingerMove:
                FeedFinger(e.Finger, TouchPhase.Moved, place);
                break;
            case WindowEventKind.FingerUp:
                FeedFinger(e.Finger, TouchPhase.Ended, place);
                break;
            case WindowEventKind.FingerCancel:
                FeedFinger(e.Finger, TouchPhase.Canceled, place);
                break;
            case WindowEventKind.Wheel:
                mouse = place;
                FeedWheel(new(0, e.Amount));
                break;
            case WindowEventKind.KeyDown or WindowEventKind.KeyUp:
                if (KeyNames.Find(e.Text) is not Key.None and var key)
                    FeedKey(key, e.Kind == WindowEventKind.KeyDown);
                break;
            case WindowEventKind.Text:
                FeedText(e.Text);
                break;
        }
    }

    static Vector2 Mirror(Vector2 p) => new Vector2(Screen.Width, Screen.Height) - p;

    public static void FeedWheel(Vector2 notches) => wheelFed += notches;

    public static void FeedKey(Key key, bool down) => keyChanges.Add((key, down));

    public static void FeedText(string text) => textFed += text;

    /// <summary>Lets go of everything, as when the window loses its focus.</summary>
    public static void ReleaseAll()
    {
        foreach (var touch in touches)
            if (touch.Phase < TouchPhase.Ended && !touch.IsFromWheel)
                FeedFinger(touch.FingerId, TouchPhase.Canceled, touch.Position);
        foreach (var key in held)
            FeedKey(key, false);
        mouseHeld = mirrored = false;
    }

    static void Advance()
    {
        AdvanceTouches();
        WheelFingers.Advance(touches);

        pressed.Clear();
        released.Clear();
        foreach (var (key, down) in keyChanges)
            if (down ? held.Add(key) : held.Remove(key))
                (down ? pressed : released).Add(key);
        keyChanges.Clear();
        Wheel = wheelFed;
        wheelFed = default;
        TypedText = textFed;
        textFed = "";
    }

    static void AdvanceTouches()
    {
        for (int i = touches.Count - 1; i >= 0; i--)
        {
            var touch = touches[i];
            if (touch.Phase >= TouchPhase.Ended)
            {
                touches.RemoveAt(i);
                continue;
            }
            touch.Phase = TouchPhase.Stationary;
            touch.Delta = default;
            touch.Seconds += Time.UnscaledDelta;
            touches[i] = touch;
        }

        // A finger goes down or up once a frame: a tap shorter than a frame takes two.
        int kept = 0;
        for (int i = 0; i < changes.Count; i++)
        {
            var change = changes[i];
            if (IsWaiting(change.Finger, kept) || !Apply(change))
                changes[kept++] = change;
        }
        changes.RemoveRange(kept, changes.Count - kept);

        int first = touches.FindIndex(static t => !t.IsFromWheel);
        IsPointerPressed = first >= 0 && touches[first].Phase == TouchPhase.Began;
        IsPointerReleased = first >= 0 && touches[first].Phase >= TouchPhase.Ended;
        IsPointerHeld = first >= 0 && !IsPointerReleased;
        PointerPosition = first >= 0 ? touches[first].Position : mouse;
        if (first >= 0 && !mouseHeld)
            mouse = touches[first].Position;
    }

    static bool IsWaiting(int finger, int kept)
    {
        for (int i = 0; i < kept; i++)
            if (changes[i].Finger == finger)
                return true;
        return false;
    }

    static bool Apply(in Change change)
    {
        int finger = change.Finger;
        int at = -1;
        for (int i = 0; i < touches.Count; i++)
            if (touches[i].FingerId == finger)
                at = i;
        if (change.Phase == TouchPhase.Began)
        {
            if (at >= 0)
                return touches[at].Phase < TouchPhase.Ended;
            touches.Add(new() { FingerId = finger, Phase = TouchPhase.Began, Position = change.Position, PressPosition = change.Position });
            return true;
        }
        if (at < 0)
            return true;
        var touch = touches[at];
        if (touch.Phase >= TouchPhase.Ended)
            return true;
        bool ends = change.Phase >= TouchPhase.Ended;
        if (touch.Phase == TouchPhase.Began)
        {
            if (change.Position != touch.Position || ends)
                return false;
            return true;
        }
        touch.Delta += change.Position - touch.Position;
        touch.Position = change.Position;
        touch.Phase = ends ? change.Phase : touch.Delta == default ? TouchPhase.Stationary : TouchPhase.Moved;
        touches[at] = touch;
        return true;
    }
}
