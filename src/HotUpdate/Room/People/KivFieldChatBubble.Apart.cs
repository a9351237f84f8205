using System;
using System.Collections.Generic;
using System.Numerics;

// Those who stand behind each other speak one above the other.
public partial class KivFieldChatBubble
{
    const float Gap = .008f, LiftSpeed = 8;

    static readonly List<KivFieldChatBubble> all = [];
    static readonly List<(KivFieldChatBubble Bubble, Vector2 Low, Vector2 High)> speaking = [];
    static readonly List<(Vector2 Low, Vector2 High)> taken = [];

    Vector3 place;
    float lift;

    void OnEnable() => all.Add(this);

    void OnDisable() => all.Remove(this);

    void LateUpdate()
    {
        if (all[0] == this)
            KeepApart();
    }

    static void KeepApart()
    {
        speaking.Clear();
        taken.Clear();
        foreach (var bubble in all)
            if (bubble.showing && !bubble.isAr && bubble.c_ != null)
            {
                bubble.Transform.Position = bubble.place;
                var (low, high) = bubble.OnScreen();
                speaking.Add((bubble, low, high));
            }
        speaking.Sort(static (one, other) => one.Low.Y.CompareTo(other.Low.Y));
        foreach (var (bubble, low, high) in speaking)
        {
            float up = 0;
            // From below, so that one look is enough.
            taken.Sort(static (one, other) => one.Low.Y.CompareTo(other.Low.Y));
            foreach (var (otherLow, otherHigh) in taken)
                if (low.X < otherHigh.X && otherLow.X < high.X && low.Y + up < otherHigh.Y + Gap && otherLow.Y < high.Y + up + Gap)
                    up = otherHigh.Y + Gap - low.Y;
            taken.Add((low with { Y = low.Y + up }, high with { Y = high.Y + up }));
            bubble.Lift(up);
        }
    }

    /// <summary>From its own place, by a part of the picture's height.</summary>
    void Lift(float up)
    {
        var above = c_.Transform.Up;
        float meter = c_.WorldToViewport(place + above).Y - c_.WorldToViewport(place).Y;
        float wanted = meter > 1e-4f ? up / meter : 0;
        lift += (wanted - lift) * Math.Min(1, LiftSpeed * Time.Delta);
        Transform.Position = place + above * lift;
    }

    (Vector2 Low, Vector2 High) OnScreen()
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        ColorObj[showing_isText ? 0 : 2].Rect.GetWorldCorners(corners);
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var corner in corners)
        {
            var seen = c_.WorldToViewport(corner);
            (low, high) = (Vector2.Min(low, new(seen.X, seen.Y)), Vector2.Max(high, new(seen.X, seen.Y)));
        }
        return (low, high);
    }
}
