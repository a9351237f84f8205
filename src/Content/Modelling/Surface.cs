/*
 * Holds an indexed triangle mesh and cuts it along the zero line of a field. Split paints the
 * inner side, after SnapToLine has moved near corners onto the line; Borders traces the line
 * between two groups of triangles, and Keep throws one group away. Triangle t owns entries t * 3
 * to t * 3 + 2 of Triangles and entry t of Paint, so the two lists have to change together.
 * Positions stay when their triangles go.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Content.Modelling;

/// <summary>A triangle surface at work: positions, triangles, and a paint number a triangle.</summary>
public sealed class Surface
{
    public List<Vector3> Positions = [];
    public List<int> Triangles = [];
    public List<int> Paint = [];

    public int Count => Triangles.Count / 3;

    public Surface Copy() => new() { Positions = [.. Positions], Triangles = [.. Triangles], Paint = [.. Paint] };

    public void Keep(Func<int, bool> triangle)
    {
        // Survivors move down in place. As this never passes t, the triangle asked about still has
        // its own corners and paint.
        int to = 0;
        for (int t = 0; t < Count; t++)
        {
            if (!triangle(t))
                continue;
            for (int k = 0; k < 3; k++)
                Triangles[to * 3 + k] = Triangles[t * 3 + k];
            Paint[to++] = Paint[t];
        }
        Triangles.RemoveRange(to * 3, Triangles.Count - to * 3);
        Paint.RemoveRange(to, Paint.Count - to);
    }

    /// <summary>
    /// Cuts triangles along the line where <paramref name="line"/> is zero, so that a seam is exact however coarse the mesh;
    /// triangles on its inner side get the paint.
    /// </summary>
    public void Split(Field line, int paint)
    {
        var values = new float[Positions.Count];
        for (int i = 0; i < values.Length; i++)
            values[i] = line(Positions[i]);
        // Has to come before the cuts: it moves corners and sets their values to exactly 0, which
        // the tests below rely on.
        SnapToLine(line, values);

        // One new corner for each cut edge, so the triangles on both sides share it and no crack
        // opens.
        var cuts = new Dictionary<(int, int), int>();
        // Pieces are appended past this count and not visited; they use new corners, for which
        // values has no entry.
        int count = Count;
        for (int t = 0; t < count; t++)
        {
            Span<int> v = [Triangles[t * 3], Triangles[t * 3 + 1], Triangles[t * 3 + 2]];
            bool inner = values[v[0]] < 0 || values[v[1]] < 0 || values[v[2]] < 0;
            bool outer = values[v[0]] > 0 || values[v[1]] > 0 || values[v[2]] > 0;
            if (!inner)
                continue;
            if (!outer)
            {
                Paint[t] = paint;
                continue;
            }
            int old = Paint[t];
            // turn until the first corner stands alone on its side or on the line with the others apart
            for (int turn = 0; turn < 3 && !Alone(values[v[0]], values[v[1]], values[v[2]]); turn++)
                (v[0], v[1], v[2]) = (v[1], v[2], v[0]);
            // Values 2, -1, 3 have turned once to -1, 3, 2. Turning keeps the winding, and with
            // both signs present one of the turns fits.
            float a = values[v[0]], b = values[v[1]], c = values[v[2]];
            if (a == 0)
            {
                int m = Cut(v[1], v[2]);
                Set(t, v[0], v[1], m, b < 0 ? paint : old);
                Add(v[0], m, v[2], c < 0 ? paint : old);
            }
            else
            {
                // The lone corner keeps a small triangle and the remaining quad is split from ab
                // to v[2]. With -1, 3, 2 the small one gets the paint and the other two keep the
                // old.
                int ab = Cut(v[0], v[1]), ac = Cut(v[0], v[2]);
                Set(t, v[0], ab, ac, a < 0 ? paint : old);
                Add(ab, v[1], v[2], a < 0 ? old : paint);
                Add(ab, v[2], ac, a < 0 ? old : paint);
            }
        }

        static bool Alone(float a, float b, float c) => a == 0 ? b * c < 0 : a * b < 0 && a * c < 0;

        int Cut(int i, int j)
        {
            var key = i < j ? (i, j) : (j, i);
            if (cuts.TryGetValue(key, out int made))
                return made;
            Vector3 p = Positions[key.Item1], q = Positions[key.Item2];
            float vp = line(p);
            // Halving needs only the sign, so the field need not run evenly along the edge; 12
            // steps leave 1/4096 of it. p stays on the side of the first end.
            for (int step = 0; step < 12; step++)
            {
                var m = (p + q) / 2;
                float vm = line(m);
                if (vm < 0 == vp < 0)
                    p = m;
                else
                    q = m;
            }
            Positions.Add((p + q) / 2);
            return cuts[key] = Positions.Count - 1;
        }

        void Set(int t, int a, int b, int c, int colour)
        {
            (Triangles[t * 3], Triangles[t * 3 + 1], Triangles[t * 3 + 2]) = (a, b, c);
            Paint[t] = colour;
        }

        void Add(int a, int b, int c, int colour)
        {
            Triangles.AddRange([a, b, c]);
            Paint.Add(colour);
        }
    }

    // Corners very near the line move onto it; otherwise the cut leaves slivers.
    void SnapToLine(Field line, float[] values)
    {
        var reach = new float[Positions.Count];
        Array.Fill(reach, float.MaxValue);
        for (int t = 0; t < Triangles.Count; t += 3)
            for (int k = 0; k < 3; k++)
            {
                int i = Triangles[t + k], j = Triangles[t + (k + 1) % 3];
                float length = (Positions[i] - Positions[j]).Length();
                reach[i] = MathF.Min(reach[i], length);
                reach[j] = MathF.Min(reach[j], length);
            }
        for (int i = 0; i < values.Length; i++)
        {
            // Corners without a triangle still hold MaxValue. With a shortest edge of .008, values
            // up to .002 either way are snapped.
            if (reach[i] == float.MaxValue || MathF.Abs(values[i]) > reach[i] * .25f)
                continue;
            Positions[i] -= line.Normal(Positions[i]) * values[i];
            values[i] = 0;
        }
    }

    /// <summary>The closed lines between the triangles that pass and the others.</summary>
    public List<Vector3[]> Borders(Func<int, bool> triangle)
    {
        var next = new Dictionary<int, int>();
        // Edges of failing triangles are stored reversed, so a passing neighbour finds them in its
        // own direction. An open rim has no triangle across and is not reported.
        var others = new HashSet<(int, int)>();
        for (int t = 0; t < Count; t++)
            for (int k = 0; !triangle(t) && k < 3; k++)
                others.Add((Triangles[t * 3 + (k + 1) % 3], Triangles[t * 3 + k]));
        for (int t = 0; t < Count; t++)
            for (int k = 0; triangle(t) && k < 3; k++)
                if (others.Contains((Triangles[t * 3 + k], Triangles[t * 3 + (k + 1) % 3])))
                    next[Triangles[t * 3 + k]] = Triangles[t * 3 + (k + 1) % 3];
        var loops = new List<Vector3[]>();
        var starts = new List<int>(next.Keys);
        // Dictionary order is not promised; sorting fixes the order of the loops and where each
        // begins.
        starts.Sort();
        foreach (int start in starts)
        {
            var loop = new List<Vector3>();
            int at = start;
            // Taking entries out ends the walk back at the start and leaves later starts on the
            // same loop empty. Loops under 8 corners or not closed are dropped.
            while (next.Remove(at, out int to))
            {
                loop.Add(Positions[at]);
                at = to;
            }
            if (loop.Count >= 8 && at == start)
                loops.Add([.. loop]);
        }
        return loops;
    }
}
