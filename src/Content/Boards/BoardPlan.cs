using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Content.Boards;

/// <summary>
/// Where the spaces of the board game lie. The ring runs round four arms, and each colour's lane leads from the tip of its arm to the middle:
/// so a flight crosses an arm, and no way is longer than another. Plans are drawn as a phone shows them: right, and away from who looks.
/// </summary>
static class BoardPlan
{
    public const int Seats = 4, Ring = 36, Lane = 5, End = 10000;

    const int PerArm = Ring / Seats, FirstTip = 35;
    const float Length = 11, Half = 2, Deeper = 1.2f;

    /// <summary>The camera looks towards -x and -z, at this point.</summary>
    static readonly Vector3 middle = new(-1.27f, 0, -1.27f), right = new(-.7071f, 0, .7071f), away = new(-.7071f, 0, -.7071f);

    /// <summary>The arms, the first one nearest to who looks, then against the clock.</summary>
    static readonly Vector2[] arms = [new(-.55f, -.835f), new(.55f, -.835f), new(.55f, .835f), new(-.55f, .835f)];
    static readonly Vector2[] bases = [new(-1.2f, -10), new(7, -3.8f), new(1.2f, 10), new(-7, 3.8f)];

    public static Vector3 InWorld(Vector2 plan) => middle + right * plan.X + away * (plan.Y * Deeper);

    /// <summary>All spaces by their numbers.</summary>
    public static IReadOnlyDictionary<int, Vector2> Spaces { get; } = Make();

    /// <summary>To whom a space belongs; -1 for the end.</summary>
    public static int SeatOf(int space) => space == End ? -1 : space > End ? space - End - 1 : space > 100 ? space / 100 - 1 : (space - 1) % Seats;

    public static bool IsFlight(int space) => space is > 0 and <= Ring && space % PerArm == 4;

    /// <summary>All spaces over which a colour goes, from its pad to the end.</summary>
    public static IEnumerable<int> Way(int seat) =>
    [
        End + 1 + seat, .. Enumerable.Range(0, FirstTip).Select(step => (seat * PerArm + step) % Ring + 1), .. Enumerable.Range(1, Lane).Select(step => (seat + 1) * 100 + step), End,
    ];

    static Dictionary<int, Vector2> Make()
    {
        var made = new Dictionary<int, Vector2> { [End] = default };
        for (int seat = 0; seat < Seats; seat++)
        {
            made[End + 1 + seat] = bases[seat];
            var way = Between(arms[seat], arms[(seat + 1) % Seats]);
            for (int step = 0; step < PerArm; step++)
                made[(FirstTip + seat * PerArm + step - 1) % Ring + 1] = Along(way, step / (float)PerArm);
            for (int step = 1; step <= Lane; step++)
                made[(seat + 1) * 100 + step] = arms[seat] * Length * (1 - step / (Lane + 1f));
        }
        return made;
    }

    /// <summary>From the tip of an arm round the corner to the next one's.</summary>
    static List<Vector2> Between(Vector2 from, Vector2 to)
    {
        Vector2 left = new(-from.Y, from.X), right = new(to.Y, -to.X);
        // Where the two sides meet.
        float t = Vector2.Dot(right * Half - left * Half, right) / Vector2.Dot(from, right);
        List<Vector2> way = [from * Length, from * Length + left * Half, left * Half + from * t, to * Length + right * Half, to * Length];
        for (int round = 0; round < 3; round++)
        {
            List<Vector2> rounder = [way[0]];
            for (int i = 1; i < way.Count; i++)
            {
                rounder.Add(Vector2.Lerp(way[i - 1], way[i], i == 1 ? .5f : .25f));
                rounder.Add(Vector2.Lerp(way[i - 1], way[i], i == way.Count - 1 ? .5f : .75f));
            }
            rounder.Add(way[^1]);
            way = rounder;
        }
        return way;
    }

    static Vector2 Along(List<Vector2> way, float part)
    {
        float left = part * way.Skip(1).Select((p, i) => Vector2.Distance(way[i], p)).Sum();
        for (int i = 1; i < way.Count; i++)
        {
            float length = Vector2.Distance(way[i - 1], way[i]);
            if (left <= length)
                return length == 0 ? way[i] : Vector2.Lerp(way[i - 1], way[i], left / length);
            left -= length;
        }
        return way[^1];
    }
}
