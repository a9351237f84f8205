using System;
using System.Collections.Generic;
using System.Numerics;

// Those who stand behind each other speak one above the other, and whoever is seen can be read to the end.
public partial class KivFieldChatBubble
{
    const float Gap = .008f, Edge = .02f, LiftSpeed = 8;

    static readonly List<KivFieldChatBubble> all = [];
    static readonly List<(KivFieldChatBubble Bubble, Vector2 Low, Vector2 High)> speaking = [];
    static readonly List<(Vector2 Low, Vector2 High)> taken = [];
    static readonly List<(KivFieldChatBubble Bubble, Vector2 Low, Vector2 High, Vector2 Way)> placed = [];

    Vector3 place;
    float lift, aside;

    void OnEnable() => all.Add(this);

    void OnDisable() => all.Remove(this);

    void LateUpdate()
    {
        if (all[0] == this)
            KeepApart();
    }

    /// <summary>Where something is being said, in the window's own points: what else lies over the room leaves it free.</summary>
    public static IEnumerable<(Vector2 Low, Vector2 High)> Places()
    {
        var size = new Vector2(Screen.Width, Screen.Height);
        foreach (var bubble in all)
            if (bubble.showing && !bubble.isAr && bubble.c_ != null)
            {
                var (low, high) = bubble.OnScreen();
                yield return (low * size, high * size);
            }
    }

    static void KeepApart()
    {
        speaking.Clear();
        taken.Clear();
        placed.Clear();
        foreach (var bubble in all)
            if (bubble.showing && !bubble.isAr && bubble.c_ != null)
            {
                bubble.Transform.Position = bubble.place;
                var (low, high) = bubble.OnScreen();
                speaking.Add((bubble, low, high));
            }
        speaking.Sort(static (one, other) => one.Low.Y.CompareTo(other.Low.Y));
        foreach (var (bubble, first, last) in speaking)
        {
            float up = 0, across = bubble.FromEdge(first.X, last.X);
            Vector2 low = first with { X = first.X + across }, high = last with { X = last.X + across };
            // From below, so that one look is enough.
            taken.Sort(static (one, other) => one.Low.Y.CompareTo(other.Low.Y));
            foreach (var (otherLow, otherHigh) in taken)
                if (low.X < otherHigh.X && otherLow.X < high.X && low.Y + up < otherHigh.Y + Gap && otherLow.Y < high.Y + up + Gap)
                    up = otherHigh.Y + Gap - low.Y;
            taken.Add((low with { Y = low.Y + up }, high with { Y = high.Y + up }));
            placed.Add((bubble, low with { Y = low.Y + up }, high with { Y = high.Y + up }, new(across, up)));
        }
        // From above, what would lie under the title comes down, and with it what is below.
        taken.Clear();
        placed.Sort(static (one, other) => other.High.Y.CompareTo(one.High.Y));
        foreach (var (bubble, low, high, way) in placed)
        {
            float top = bubble.c_.WorldToViewport(bubble.place).Y is < 0 or > 1 ? high.Y : Math.Min(high.Y, 1 - BaiscService.TitleHeight / Screen.Height);
            foreach (var (otherLow, otherHigh) in taken)
                if (low.X < otherHigh.X && otherLow.X < high.X && top > otherLow.Y - Gap)
                    top = otherLow.Y - Gap;
            taken.Add((low with { Y = low.Y + top - high.Y }, high with { Y = top }));
            bubble.Move(way.Y + top - high.Y, way.X);
        }
    }

    /// <summary>How far it has to move to be seen whole; not after somebody who is out of sight.</summary>
    float FromEdge(float left, float right) =>
        c_.WorldToViewport(place).X is < 0 or > 1 || right - left > 1 - 2 * Edge ? 0 : Math.Max(0, Edge - left) + Math.Min(0, 1 - Edge - right);

    /// <summary>From its own place, by parts of the picture's height and width.</summary>
    void Move(float up, float across)
    {
        var (seen, above, beside) = (c_.WorldToViewport(place), c_.Transform.Up, c_.Transform.Right);
        Approach(ref lift, up, c_.WorldToViewport(place + above).Y - seen.Y);
        Approach(ref aside, across, c_.WorldToViewport(place + beside).X - seen.X);
        Transform.Position = place + above * lift + beside * aside;

        static void Approach(ref float now, float wanted, float meter) =>
            now += ((Math.Abs(meter) > 1e-4f ? wanted / meter : 0) - now) * Math.Min(1, LiftSpeed * Time.Delta);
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
