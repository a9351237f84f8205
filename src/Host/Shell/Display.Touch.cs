/*
 * Turns touches, the wheel and keys into calls on views, and keeps the focus. Touch converts
 * pixels to points and passes them to Down, Move and Up; a finger that lands on a view gets a
 * Finger record, which holds at most one of a Pressed view, for a tap or hold, and a Dragging
 * view, which gets its movement. UpdateTouches, run by Update, counts the time for holds. Key
 * offers a key to the focus first, then moves the focus among the stops that Collect finds. Forget
 * must clear a view from all this state when it goes.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using SkiaSharp;

namespace Host.Shell;

public sealed partial class Display
{
    const float Slop = 8, HoldSeconds = 0.5f;

    sealed class Finger
    {
        public View Hit, Pressed, Dragging;
        public SKPoint Start, Last;
        public float Time;
        /// <summary>
        /// Moved rules out a hold and any further search for a view to drag; Held rules out the tap
        /// on lifting.
        /// </summary>
        public bool Moved, Held;

        /// <summary>Where it was lately, each with the time at which it was touched, however long frames are.</summary>
        public readonly List<(double Time, SKPoint At)> Trail = [];
    }

    /// <summary>
    /// Holds just the fingers that came down on a view. One that began on the 3D part is unknown
    /// here, so Touch answers false for its moves and its lifting.
    /// </summary>
    readonly Dictionary<int, Finger> fingers = [];

    /// <summary>What one is about to tap had better stay where it is.</summary>
    public bool IsTouched => fingers.Count > 0;

    public View Focus { get; private set; }

    /// <summary>The ring around the focus shows only to those who use the keyboard.</summary>
    public bool ShowsFocus { get; private set; }

    /// <summary>A touch on the 3D part doesn't end what is being written.</summary>
    public bool SharesFocus { get; set; }

    public event Action FocusChanged;

    /// <summary>The keyboard is about to move on: what it can reach should be there.</summary>
    public event Action KeysWalk;

    /// <summary>Answers true when the touch belongs to the phone app; all others are the 3D part's.</summary>
    public bool Touch(Touch touch)
    {
        using var here = Here();
        var at = new SKPoint(touch.X / PixelsPerPoint, touch.Y / PixelsPerPoint);
        switch (touch.Kind)
        {
            case TouchKind.Down: return Down(touch.Finger, at, touch.Seconds);
            case TouchKind.Move: return fingers.TryGetValue(touch.Finger, out var moving) && Move(moving, at, touch.Seconds);
            default:
                if (!fingers.Remove(touch.Finger, out var lifted)) return false;
                // A lifted finger's last place still counts as movement; a cancelled touch skips
                // this and ends without tap or speed.
                if (touch.Kind == TouchKind.Up) Move(lifted, at, touch.Seconds);
                Up(lifted, touch.Kind == TouchKind.Up);
                return true;
        }
    }

    bool Down(int id, SKPoint at, double? seconds)
    {
        Layout();
        // The same finger coming down again means that its lifting was missed, so the old touch is
        // cancelled first.
        if (fingers.Remove(id, out var lost)) Up(lost, false);
        var hit = Over.Root.Hit(at);
        if (ShowsFocus)
        {
            Focus?.Repaint();
            ShowsFocus = false;
        }
        if (Focus != null && (hit == null ? !SharesFocus : !KeepsFocus(hit))) SetFocus(null);
        if (hit == null) return false;
        var finger = new Finger { Hit = hit, Start = at, Last = at };
        fingers[id] = finger;
        finger.Trail.Add((seconds ?? 0, at));
        if (TakePinch(finger)) return true;
        // From the touched view outwards, the first that wants the touch at once gets it as a
        // drag. A disabled view met before that swallows the touch.
        for (var view = hit; view != null; view = view.Parent)
        {
            if (!view.Enabled) return true;
            if (!view.TakesTouch(at)) continue;
            finger.Dragging = view;
            finger.Moved = true;
            view.DragBegan(Inside(view, at));
            return true;
        }
        // The loop above reached the root without meeting a disabled view, so the nearest one that
        // reacts may be pressed.
        for (var view = hit; view != null && finger.Pressed == null; view = view.Parent)
            if (view.Reacts) finger.Pressed = view;
        if (finger.Pressed != null) finger.Pressed.Pressed = true;
        return true;
    }

    /// <summary>The second finger on such a view makes both its own.</summary>
    bool TakePinch(Finger second)
    {
        if (fingers.Count != 2) return false;
        var first = fingers.Values.First(finger => finger != second);
        for (var view = second.Hit; view is { Enabled: true }; view = view.Parent)
        {
            // The view must contain the places where both fingers came down, and the innermost
            // such view wins.
            if (!view.TakesPinch || !Holds(view, first.Hit)) continue;
            // A drag that the first finger had going in another view ends here, without speed.
            if (first.Dragging != view) first.Dragging?.DragEnded(default);
            foreach (var finger in new[] { first, second })
            {
                Release(finger);
                (finger.Dragging, finger.Moved) = (view, true);
            }
            return true;
        }
        return false;
    }

    static bool Holds(View view, View inside)
    {
        while (inside != null && inside != view) inside = inside.Parent;
        return inside != null;
    }

    static bool KeepsFocus(View hit)
    {
        for (var view = hit; view != null; view = view.Parent)
            if (view is TextField || view.KeepsFocus) return true;
        return false;
    }

    bool Move(Finger finger, SKPoint at, double? seconds)
    {
        var by = at - finger.Last;
        finger.Last = at;
        // Drops the oldest place while it is over 0.1 s old and the next is at least 0.03 s old.
        // With places at 0, 0.05, 0.12 and 0.16 s, the first two go and the speed is taken from
        // 0.12 on.
        var trail = finger.Trail;
        trail.Add((seconds ?? finger.Time, at));
        // Long frames bring few places, so the last one before them counts, too; after a rest there are enough without it.
        while (trail[0].Time < trail[^1].Time - 0.1 && trail[1].Time <= trail[^1].Time - 0.03) trail.RemoveAt(0);
        if (finger.Dragging is { TakesPinch: true } && fingers.Count == 2 && fingers.Values.First(one => one != finger) is var other && other.Dragging == finger.Dragging)
        {
            // Each finger's move is measured against the other's last place. From 100 points apart
            // to 110 gives a factor of 1.1, relative to the previous move and not to the start.
            // Distances up to 1 point are left out, as they would give wild factors.
            float before = (at - by - other.Last).Length, now = (at - other.Last).Length;
            if (before > 1 && now > 1) finger.Dragging.Pinched(Inside(finger.Dragging, other.Last), now / before);
            return true;
        }
        if (finger.Dragging != null)
        {
            if (by != default) finger.Dragging.Dragged(Inside(finger.Dragging, at), by);
            return true;
        }
        var moved = at - finger.Start;
        if (finger.Moved || moved.Length < Slop) return true;
        finger.Moved = true;
        // The first view outwards that accepts this direction takes the drag. The press is
        // released before that, so lifting won't tap.
        for (var view = finger.Hit; view != null; view = view.Parent)
        {
            if (!view.TakesDrag(Inside(view, finger.Start), moved)) continue;
            Release(finger);
            finger.Dragging = view;
            view.DragBegan(Inside(view, finger.Start));
            // Takes the slop off the first step so that the view doesn't jump: after 10 points,
            // past is 0.2 and the view is dragged by 2.
            var past = 1 - Slop / moved.Length;
            view.Dragged(Inside(view, at), new SKPoint(moved.X * past, moved.Y * past));
            return true;
        }
        // Nobody wanted the drag. Away from the pressed view the press is lost for good; otherwise
        // Moved is taken back, so the next move asks again and a hold can still come.
        if (finger.Pressed != null && !Near(finger.Pressed, at)) Release(finger);
        else finger.Moved = false;
        return true;
    }

    void Up(Finger finger, bool lifted)
    {
        if (finger.Dragging != null)
        {
            var (time, from) = finger.Trail[0];
            var passed = (float)(finger.Trail[^1].Time - time);
            // Speed in points per second over the trail: 30 points in 0.1 s give 300. Less than 5
            // ms is too short to divide by, so it counts as rest.
            finger.Dragging.DragEnded(!lifted || passed < 0.005f ? default : new SKPoint((finger.Last.X - from.X) / passed, (finger.Last.Y - from.Y) / passed));
            return;
        }
        var pressed = finger.Pressed;
        Release(finger);
        // A page that still slides in may take it away from under a finger that rests.
        var isMeant = (finger.Last - finger.Start).Length < Slop || pressed != null && Near(pressed, finger.Last);
        // A tap needs a view that is still on this display, no hold before it, and a finger that
        // stayed near.
        if (lifted && pressed != null && pressed.Display == this && !finger.Held && isMeant && pressed.Tapped is { } answer)
        {
            Sounds?.Invoke("tap");
            answer();
        }
    }

    static void Release(Finger finger)
    {
        if (finger.Pressed != null) finger.Pressed.Pressed = false;
        finger.Pressed = null;
    }

    static bool Near(View view, SKPoint at)
    {
        // Allows 22 points on each side, so a button of 44 still counts within 88.
        var box = view.OnScreen(view.Bounds);
        box.Inflate(22, 22);
        return box.Contains(at);
    }

    static SKPoint Inside(View view, SKPoint at)
    {
        if (view.Parent != null) at = Inside(view.Parent, at);
        return view.FromParent(at);
    }

    void UpdateTouches(float seconds)
    {
        if (fingers.Count == 0) return;
        // Works on a copy, since what a hold sets off may change the fingers.
        foreach (var finger in fingers.Values.ToArray())
        {
            finger.Time += seconds;
            if (finger.Held || finger.Moved || finger.Pressed?.Held == null || finger.Time < HoldSeconds) continue;
            finger.Held = true;
            finger.Pressed.Held();
        }
    }

    public bool Wheel(float x, float y, float acrossPoints, float downPoints)
    {
        Layout();
        var hit = Over.Root.Hit(new SKPoint(x / PixelsPerPoint, y / PixelsPerPoint));
        for (var view = hit; view != null; view = view.Parent)
            if (view.Wheel(Inside(view, new SKPoint(x / PixelsPerPoint, y / PixelsPerPoint)), new SKPoint(acrossPoints, downPoints))) return true;
        // True over any view, even if none used the wheel, so the 3D part below doesn't get it.
        return hit != null;
    }

    public void SetFocus(View view)
    {
        if (Focus == view) return;
        var before = Focus;
        before?.Repaint();
        // Set before FocusLost and FocusGained, so both already see the new focus.
        Focus = view;
        (before as TextField)?.FocusLost();
        view?.Repaint();
        (view as TextField)?.FocusGained();
        FocusChanged?.Invoke();
    }

    /// <summary>Keys go to the focus; Tab walks through what can be pressed, an arrow to the nearest on its side.</summary>
    public bool Key(string key, KeyMods mods)
    {
        using var here = Here();
        if (Focus != null && Focus.Key(key, mods)) return true;
        if (key is not ("Tab" or "Down" or "Right" or "Up" or "Left")) return false;
        // Comes before the layout and the search, so that views added by its listeners are among
        // the stops.
        KeysWalk?.Invoke();
        Layout();
        var stops = new List<View>();
        Collect(Over.Root, stops);
        if (stops.Count == 0) return false;
        var now = stops.IndexOf(Focus);
        var step = key == "Tab" && mods.HasFlag(KeyMods.Shift) ? -1 : 1;
        // Tab wraps round: with three stops, Shift+Tab from the first gives (0 - 1 + 3) % 3 = 2,
        // the last. Without a focus among the stops, any of these keys takes the first, or
        // Shift+Tab the last.
        var next = now < 0 ? stops[step > 0 ? 0 : ^1] : key == "Tab" ? stops[(now + step + stops.Count) % stops.Count] : Beside(Focus, key, stops);
        ShowsFocus = true;
        if (next == null) return true;
        SetFocus(next);
        next.Reveal();
        return true;
    }

    /// <summary>For those who came by keyboard.</summary>
    public void FocusFirst(View inside)
    {
        Layout();
        var stops = new List<View>();
        // Passing false leaves out the checks for opacity and reach, so views that are still
        // fading or sliding in count, too.
        Collect(inside, stops, false);
        if (stops.Find(stop => stop.Name != "Outside") is { } first) SetFocus(first);
    }

    static View Beside(View from, string side, List<View> stops)
    {
        var start = from.OnScreen(from.Bounds);
        View nearest = null;
        var least = float.MaxValue;
        foreach (var stop in stops)
        {
            var box = stop.OnScreen(stop.Bounds);
            var (away, aside) = side switch
            {
                "Down" => (box.MidY - start.MidY, Apart(box.Left, box.Right, start.Left, start.Right)),
                "Up" => (start.MidY - box.MidY, Apart(box.Left, box.Right, start.Left, start.Right)),
                "Right" => (box.MidX - start.MidX, Apart(box.Top, box.Bottom, start.Top, start.Bottom)),
                _ => (start.MidX - box.MidX, Apart(box.Top, box.Bottom, start.Top, start.Bottom)),
            };
            // The lowest score wins: distance between middles plus three times the sideways gap.
            // Going down, 50 away with no gap (50) beats 20 away with a gap of 15 (65). Under 2
            // points leaves out the start itself, and Left and Right stay within the same row.
            if (away < 2 || side is "Left" or "Right" && aside > 0 || away + aside * 3 >= least) continue;
            (nearest, least) = (stop, away + aside * 3);
        }
        return nearest;

        static float Apart(float from, float to, float otherFrom, float otherTo) => Math.Max(0, Math.Max(from - otherTo, otherFrom - to));
    }

    void Collect(View from, List<View> stops, bool seen = true)
    {
        if (!from.Visible || !from.Enabled || seen && from.Opacity < 0.05f) return;
        // A stop that is scrolled out of sight still counts if its scroller can be reached; Key
        // then reveals it.
        if (from.TakesFocus && (!seen || Reachable(from) || from.Around<Scroller>() is { } scroller && Reachable(scroller))) stops.Add(from);
        foreach (var child in from.Children) Collect(child, stops, seen);
    }

    internal void Forget(View view)
    {
        Motion.Forget(view);
        if (Focus == view) SetFocus(null);
        foreach (var finger in fingers.Values)
        {
            // The finger itself stays known, so the rest of its touch isn't passed to the 3D part.
            if (finger.Dragging == view) finger.Dragging = null;
            if (finger.Pressed == view) finger.Pressed = null;
        }
    }
}
