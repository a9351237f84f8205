/*
 * Moves walkers in steps, with velocities that keep them off walls and each other. Add gives an
 * id, SetWish says where its walker wants to go, and outlines count only after UseOutlines. In
 * Step, Choose turns walls and then neighbours into limits, half-planes of allowed velocities, and
 * Solve looks for the best velocity within all of them and the top speed. Where there is none,
 * LeastBreach finds a compromise. The lists limits, eased and near are shared and filled anew for
 * each walker, so steps can't run side by side on one crowd.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>
/// Lets many walk on the ground without touching each other or a wall. Each says where they want to go; a step finds for everybody the nearest
/// velocity that is safe as long as the others do their half of giving way.
/// </summary>
public sealed class Crowd
{
    /// <summary>How somebody walks. The horizons are how long ahead they look, in the crowd's own time.</summary>
    public record struct Manner(float NeighbourDistance, int MostNeighbours, float Horizon, float WallHorizon, float Radius, float Speed, Vector2 Velocity);

    sealed class Walker
    {
        public int Id;
        public Manner Manner;
        public Vector2 Position, Velocity, Wish, Next;
    }

    /// <summary>Velocities to the left of the line are allowed.</summary>
    readonly record struct Limit(Vector2 Point, Vector2 Along)
    {
        /// <summary>
        /// How far the velocity lies on the forbidden side; zero or less is allowed. It is a true
        /// distance only because Along has length one, which whoever makes a Limit has to see to.
        /// </summary>
        public float Breach(Vector2 velocity) => Cross(Along, Point - velocity);
    }

    const float Tiny = 1e-5f;

    /// <summary>For the whole program.</summary>
    public static readonly Crowd Instance = new();

    readonly List<Walker> walkers = [];
    readonly Dictionary<int, Walker> byId = [];
    readonly List<Vector2[]> outlines = [], walls = [];
    readonly List<Limit> limits = [], eased = [];
    readonly List<(float Far, Walker Walker)> near = [];
    int lastId;

    static Crowd() => TestReset.Register(static () =>
    {
        Instance.Clear();
        Instance.ClearOutlines();
    });

    /// <summary>Of the crowd's own time, at each step.</summary>
    public float TimeStep = .25f;
    /// <summary>
    /// Copied into a walker at Add, so a later change reaches only those added after it.
    /// </summary>
    public Manner Usual = new(15, 10, 5, 5, .3f, .1f, default);

    public int Count => walkers.Count;

    public int Add(Vector2 position, Manner? manner = null)
    {
        var walker = new Walker { Id = ++lastId, Manner = manner ?? Usual, Position = position };
        walker.Velocity = walker.Manner.Velocity;
        walkers.Add(walker);
        byId.Add(walker.Id, walker);
        return walker.Id;
    }

    public bool Has(int id) => byId.ContainsKey(id);

    public void Remove(int id)
    {
        if (byId.Remove(id, out var walker))
            walkers.Remove(walker);
    }

    /// <summary>Numbers aren't given again.</summary>
    public void Clear()
    {
        walkers.Clear();
        byId.Clear();
    }

    /// <summary>
    /// This and the three members below throw KeyNotFoundException for an id that isn't there,
    /// unlike Remove, which ignores it.
    /// </summary>
    public Vector2 GetPosition(int id) => byId[id].Position;
    public void SetPosition(int id, Vector2 position) => byId[id].Position = position;
    public Vector2 GetWish(int id) => byId[id].Wish;
    public void SetWish(int id, Vector2 velocity) => byId[id].Wish = velocity;

    /// <summary>A closed outline that nobody crosses, from <see cref="UseOutlines"/> on.</summary>
    public void AddOutline(ReadOnlySpan<Vector2> corners) => outlines.Add(corners.ToArray());

    public void ClearOutlines()
    {
        outlines.Clear();
        walls.Clear();
    }

    public void UseOutlines()
    {
        walls.Clear();
        walls.AddRange(outlines);
    }

    public void Step()
    {
        // All choose before anyone moves. Otherwise later walkers would see new positions and
        // velocities of earlier ones, and the two halves of giving way wouldn't fit together.
        foreach (var walker in walkers)
            walker.Next = Choose(walker);
        foreach (var walker in walkers)
        {
            walker.Velocity = walker.Next;
            walker.Position += walker.Next * TimeStep;
        }
    }

    Vector2 Choose(Walker walker)
    {
        limits.Clear();
        foreach (var wall in walls)
            KeepOff(walker, wall);
        // Wall limits stand first in the list; this number is the border by which LeastBreach
        // tells them from those of neighbours.
        int fixedOnes = limits.Count;
        near.Clear();
        float reach = walker.Manner.NeighbourDistance * walker.Manner.NeighbourDistance;
        foreach (var other in walkers)
            if (other != walker && Vector2.DistanceSquared(other.Position, walker.Position) is var far && far < reach)
                near.Add((far, other));
        // Sorting is needed only when some have to be left out. Equal distances are decided by id,
        // so that the choice is the same each time.
        if (near.Count > walker.Manner.MostNeighbours)
            near.Sort(static (a, b) => a.Far != b.Far ? a.Far.CompareTo(b.Far) : a.Walker.Id.CompareTo(b.Walker.Id));
        for (int i = 0; i < near.Count && i < walker.Manner.MostNeighbours; i++)
            limits.Add(GiveWay(walker, near[i].Walker));
        int failed = Solve(limits, walker.Manner.Speed, walker.Wish, false, out var velocity);
        return failed < limits.Count ? LeastBreach(failed, fixedOnes, walker.Manner.Speed, velocity) : velocity;
    }

    // An edge is avoided at its nearest point: beyond the corner that is the corner, so that one goes round it.
    void KeepOff(Walker walker, Vector2[] wall)
    {
        var (place, radius, horizon) = (walker.Position, walker.Manner.Radius, walker.Manner.WallHorizon);
        // Walls farther off can't be reached within the horizon: with the usual manner .3 + 5 * .1
        // = .8.
        float range = radius + horizon * walker.Manner.Speed;
        bool isInside = false;
        var (exit, least) = (default(Vector2), float.MaxValue);
        for (int i = 0, j = wall.Length - 1; i < wall.Length; j = i++)
        {
            var (a, b) = (wall[j], wall[i]);
            // Counts the edges crossed on the way to the right; an odd number means inside. An
            // edge counts only if its ends lie on different sides of the walker's height, which
            // also keeps a level edge from dividing by zero.
            if (a.Y > place.Y != b.Y > place.Y && place.X < (b.X - a.X) * (place.Y - a.Y) / (b.Y - a.Y) + a.X)
                isInside = !isInside;
            var edge = b - a;
            // Clamped to the edge's two ends. Two equal corners make an edge of length zero; Tiny
            // then prevents a division by zero, and the corner itself is the nearest point.
            var nearest = a + edge * Math.Clamp(Vector2.Dot(place - a, edge) / MathF.Max(edge.LengthSquared(), Tiny), 0, 1);
            if (Vector2.Distance(place, nearest) is var far && far < least)
                (exit, least) = (nearest, far);
        }
        if (isInside)
        {
            // Inside, the way out is towards the edge and the distance counts as negative, so
            // Forbid demands a speed outwards. The other edges are left out, as their limits would
            // push back in.
            Forbid(exit - place, -least);
            return;
        }
        for (int i = 0, j = wall.Length - 1; i < wall.Length; j = i++)
        {
            var edge = wall[i] - wall[j];
            var nearest = wall[j] + edge * Math.Clamp(Vector2.Dot(place - wall[j], edge) / MathF.Max(edge.LengthSquared(), Tiny), 0, 1);
            if (Vector2.Distance(place, nearest) is var far && far < range && far > Tiny)
                Forbid(place - nearest, far);
        }

        void Forbid(Vector2 away, float far)
        {
            away = away.LengthSquared() > Tiny * Tiny ? Vector2.Normalize(away) : Vector2.UnitX;
            // The greatest speed towards the wall. At distance .5, with radius .3 and horizon 5,
            // it is .04. Closer than the radius it turns negative and asks to be clear within one
            // step: at .2 that would be -.4, but .9 of the top speed, here -.09, is the most
            // asked, so that this limit can be met at all.
            float inwards = far >= radius ? (far - radius) / horizon : MathF.Max((far - radius) / TimeStep, -.9f * walker.Manner.Speed);
            limits.Add(new(-away * inwards, new(away.Y, -away.X)));
        }
    }

    /// <summary>Velocities with which the two won't meet within the horizon, if the other changes theirs by as much.</summary>
    Limit GiveWay(Walker walker, Walker other)
    {
        var (between, approach) = (other.Position - walker.Position, walker.Velocity - other.Velocity);
        float radii = walker.Manner.Radius + other.Manner.Radius, far = between.LengthSquared();
        bool touch = far <= radii * radii;
        // Those who touch already have to part within one step, not within the horizon.
        float seconds = touch ? TimeStep : walker.Manner.Horizon;
        var beyond = approach - between / seconds;
        float length = beyond.Length(), towards = Vector2.Dot(beyond, between);
        Vector2 along, change;
        // The velocities to avoid form a cone cut off by a circle around between / seconds, and
        // beyond is measured from that centre. The test finds whether the circle or a side of the
        // cone is nearer. Two at the same spot with the same velocity have no direction to part
        // in, so their ids send one to the right and the other to the left.
        if (touch || towards < 0 && towards * towards > radii * radii * length * length)
        {
            // The round end of the cone.
            var away = length > Tiny ? beyond / length : far > Tiny ? -Vector2.Normalize(between) : walker.Id < other.Id ? Vector2.UnitX : -Vector2.UnitX;
            along = new(away.Y, -away.X);
            // The shortest way to the rim. Radii of .6 together and 5 seconds make a circle of
            // .12; an approach .02 from its centre needs a change of .1, of which this walker
            // takes .05.
            change = (radii / seconds - length) * away;
        }
        else
        {
            // Length of the tangent from the walker to the circle of both radii: distance 5 and
            // radii 3 give 4. Those who touch went the other way, so the root is never of a
            // negative number.
            float side = MathF.Sqrt(far - radii * radii);
            // Takes the side of the cone on which the velocity already lies, with the line turned
            // so that its left is outside.
            along = Cross(between, beyond) > 0
                ? new Vector2(between.X * side - between.Y * radii, between.X * radii + between.Y * side) / far
                : -new Vector2(between.X * side + between.Y * radii, between.Y * side - between.X * radii) / far;
            change = Vector2.Dot(approach, along) * along - approach;
        }
        return new(walker.Velocity + change / 2, along);
    }

    /// <summary>The allowed velocity nearest to the wish, or farthest along it. Answers the first limit that can't be kept, else their number.</summary>
    static int Solve(List<Limit> limits, float speed, Vector2 wish, bool isDirection, out Vector2 velocity)
    {
        // As a direction, wish must have length one, since it is stretched to the full speed here.
        velocity = isDirection ? wish * speed : wish.LengthSquared() > speed * speed ? Vector2.Normalize(wish) * speed : wish;
        for (int i = 0; i < limits.Count; i++)
            if (limits[i].Breach(velocity) > 0)
            {
                // If the best velocity so far breaks this limit, the new best lies on its line, so
                // a search along that line is enough. OnLine heeds only the limits before it;
                // later ones are checked as the loop gets to them.
                if (OnLine(limits, i, speed, wish, isDirection) is not { } better)
                    return i;
                velocity = better;
            }
        return limits.Count;
    }

    static Vector2? OnLine(List<Limit> limits, int line, float speed, Vector2 wish, bool isDirection)
    {
        var (point, along) = (limits[line].Point, limits[line].Along);
        // Finds the piece of the line within the top speed, as distances from point. With point
        // (.06, 0), along (0, 1) and speed .1, middle is 0 and within .0064, so it runs from -.08
        // to .08. Below zero the line lies wholly beyond the top speed.
        float middle = -Vector2.Dot(point, along), within = middle * middle + speed * speed - point.LengthSquared();
        if (within < 0)
            return null;
        float low = middle - MathF.Sqrt(within), high = middle + MathF.Sqrt(within);
        for (int i = 0; i < line; i++)
        {
            // The lines cross at gap / slant. The sign of slant tells which end of the piece the
            // other limit cuts off; nearly parallel lines don't cross usefully, so there gap alone
            // tells whether this line is allowed.
            float slant = Cross(along, limits[i].Along), gap = Cross(limits[i].Along, point - limits[i].Point);
            if (MathF.Abs(slant) <= Tiny)
            {
                if (gap < 0)
                    return null;
                continue;
            }
            if (slant > 0)
                high = MathF.Min(high, gap / slant);
            else
                low = MathF.Max(low, gap / slant);
            if (low > high)
                return null;
        }
        float best = isDirection ? Vector2.Dot(wish, along) > 0 ? high : low : Math.Clamp(Vector2.Dot(along, wish - point), low, high);
        return point + best * along;
    }

    /// <summary>In a dense crowd not all can be kept: walls are, and others come equally near.</summary>
    Vector2 LeastBreach(int from, int fixedOnes, float speed, Vector2 velocity)
    {
        // The breach accepted so far. A limit broken by no more than this is passed over; one
        // broken by more calls for a new compromise.
        float breach = 0;
        for (int i = from; i < limits.Count; i++)
        {
            var limit = limits[i];
            if (limit.Breach(velocity) <= breach)
                continue;
            eased.Clear();
            for (int k = 0; k < fixedOnes && k < i; k++)
                eased.Add(limits[k]);
            // Puts in place of each earlier neighbour's limit the line where it and the current
            // one are broken equally. On its left the earlier one is broken no more than the
            // current one. Limits that point the same way have no such line and are skipped; for
            // opposite ones it runs halfway between.
            for (int k = fixedOnes; k < i; k++)
            {
                var other = limits[k];
                float slant = Cross(limit.Along, other.Along);
                Vector2 point;
                if (MathF.Abs(slant) > Tiny)
                    point = limit.Point + Cross(other.Along, limit.Point - other.Point) / slant * limit.Along;
                else if (Vector2.Dot(limit.Along, other.Along) > 0)
                    continue;
                else
                    point = (limit.Point + other.Point) / 2;
                if (other.Along - limit.Along is var along && along.LengthSquared() > Tiny * Tiny)
                    eased.Add(new(point, Vector2.Normalize(along)));
            }
            // Goes as far as it can towards the allowed side of the current limit, which is to the
            // left of its line. If even the eased limits can't all be kept, the velocity stays as
            // it was.
            if (Solve(eased, speed, new(-limit.Along.Y, limit.Along.X), true, out var better) == eased.Count)
                velocity = better;
            breach = limit.Breach(velocity);
        }
        return velocity;
    }

    /// <summary>
    /// Positive when b points to the left of a, zero when they are parallel; the meaning of left in
    /// Limit rests on this sign.
    /// </summary>
    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
