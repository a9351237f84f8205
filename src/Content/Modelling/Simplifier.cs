/*
 * Lowers the triangle count of a surface by merging the two ends of an edge again and again,
 * cheapest first. Reduce gathers a quadric for each corner from its triangles, adds upright planes
 * along borders and seams, and queues edges at a cost set by Offer. An edge taken from the queue
 * has to pass the version test, MayJoin and Flips before corner j is merged into i. The local
 * functions share Reduce's arrays, so positions, corners, around and quadrics have to agree before
 * one is called. Compact then builds the result.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Content.Modelling;

/// <summary>Edge collapse by quadric error. Borders and seams between paints keep their lines.</summary>
public static class Simplifier
{
    /// <summary>
    /// A sum of weighted squared distances to planes, kept as the ten distinct entries of a
    /// symmetric 4x4 matrix. Adding two quadrics adds their planes, so a merged corner still
    /// remembers the planes of both.
    /// </summary>
    struct Quadric
    {
        public double A, B, C, D, E, F, G, H, I, J;

        /// <summary>
        /// The normal has to have length 1, or the error is no squared distance.
        /// </summary>
        public static Quadric Plane(Vector3 n, Vector3 p, double weight)
        {
            double x = n.X, y = n.Y, z = n.Z, d = -Vector3.Dot(n, p);
            return new()
            {
                A = x * x * weight, B = x * y * weight, C = x * z * weight, D = x * d * weight,
                E = y * y * weight, F = y * z * weight, G = y * d * weight,
                H = z * z * weight, I = z * d * weight, J = d * d * weight,
            };
        }

        public static Quadric operator +(in Quadric a, in Quadric b) => new()
        {
            A = a.A + b.A, B = a.B + b.B, C = a.C + b.C, D = a.D + b.D, E = a.E + b.E,
            F = a.F + b.F, G = a.G + b.G, H = a.H + b.H, I = a.I + b.I, J = a.J + b.J,
        };

        public readonly double Error(Vector3 p)
        {
            double x = p.X, y = p.Y, z = p.Z;
            return A * x * x + 2 * B * x * y + 2 * C * x * z + 2 * D * x + E * y * y + 2 * F * y * z + 2 * G * y + H * z * z + 2 * I * z + J;
        }

        /// <summary>
        /// Finds the place of least error by Cramer's rule on the upper 3x3 part. On a flat patch
        /// the planes are parallel, the determinant is about 0 and no single place is best, so it
        /// returns false. Comparing with the cube of the trace keeps the test independent of the
        /// scale of the weights.
        /// </summary>
        public readonly bool Best(out Vector3 p)
        {
            double a = E * H - F * F, b = C * F - B * H, c = B * F - C * E;
            double determinant = A * a + B * b + C * c;
            p = default;
            double size = A + E + H;
            if (Math.Abs(determinant) < 1e-3 * size * size * size)
                return false;
            double d = A * H - C * C, e = B * C - A * F, f = A * E - B * B;
            p = new(
                (float)(-(a * D + b * G + c * I) / determinant),
                (float)(-(b * D + d * G + e * I) / determinant),
                (float)(-(c * D + e * G + f * I) / determinant));
            return true;
        }
    }

    /// <param name="detail">How dear a place is; 1 where not given.</param>
    public static Surface Reduce(Surface source, int triangles, Func<Vector3, float> detail = null)
    {
        var positions = source.Positions.ToArray();
        var corners = source.Triangles.ToArray();
        int count = source.Count, alive = count;
        if (alive <= triangles)
            return Compact(positions, corners, source.Paint);

        var quadrics = new Quadric[positions.Length];
        var around = new List<int>[positions.Length];
        for (int i = 0; i < around.Length; i++)
            around[i] = [];
        // Keyed by direction: a neighbour with the same winding runs along the shared edge the
        // other way, so (j, i) finds the paint across.
        var edgePaint = new Dictionary<(int, int), int>();
        for (int t = 0; t < count; t++)
        {
            var (a, b, c) = (positions[corners[t * 3]], positions[corners[t * 3 + 1]], positions[corners[t * 3 + 2]]);
            var cross = Vector3.Cross(b - a, c - a);
            float area = cross.Length();
            for (int k = 0; k < 3; k++)
            {
                int v = corners[t * 3 + k];
                around[v].Add(t);
                // The cross product's length, twice the area, serves as weight; a triangle without
                // area has no usable normal.
                if (area > 1e-14f)
                    quadrics[v] += Quadric.Plane(cross / area, a, area);
                edgePaint[(v, corners[t * 3 + (k + 1) % 3])] = source.Paint[t];
            }
        }
        var seam = new bool[positions.Length];
        foreach (var ((i, j), paint) in edgePaint)
        {
            if (edgePaint.TryGetValue((j, i), out int other) && other == paint)
                continue;
            seam[i] = seam[j] = true;
            var along = positions[j] - positions[i];
            foreach (int t in around[i])
            {
                if (corners[t * 3] != j && corners[t * 3 + 1] != j && corners[t * 3 + 2] != j)
                    continue;
                // The normal of a plane through the edge, upright on its triangle: leaving the
                // line sideways becomes dear while sliding along it costs nothing.
                var n = Vector3.Cross(Vector3.Cross(positions[corners[t * 3 + 1]] - positions[corners[t * 3]], positions[corners[t * 3 + 2]] - positions[corners[t * 3]]), along);
                if (n.LengthSquared() < 1e-20f)
                    continue;
                var plane = Quadric.Plane(Vector3.Normalize(n), positions[i], along.LengthSquared() * 8);
                quadrics[i] += plane;
                quadrics[j] += plane;
            }
        }

        // Offers carry the versions of both ends, so outdated ones are recognised on leaving the
        // queue and need not be searched for; -1 marks a corner that is gone and matches no offer.
        var version = new int[positions.Length];
        var queue = new PriorityQueue<(int I, int J, int Vi, int Vj, Vector3 To), double>();
        for (int t = 0; t < count; t++)
            for (int k = 0; k < 3; k++)
            {
                int i = corners[t * 3 + k], j = corners[t * 3 + (k + 1) % 3];
                // A shared edge is offered once, from its lower corner; a border edge has no
                // reverse and is offered as it stands.
                if (i < j || !edgePaint.ContainsKey((j, i)))
                    Offer(i, j);
            }

        var dead = new bool[count];
        int atLastRound = int.MaxValue;
        float slimmest = .22f;
        while (alive > triangles)
        {
            // When the queue runs dry the slimness limit is halved and the edges are offered
            // again: .22, .11, .055, .0275. Below .03 it gives up once a round removes less than
            // about 1 in 100, so the result can stay above the wanted count.
            if (!queue.TryDequeue(out var edge, out _))
            {
                // edges that could not go may go now that others have
                if (alive > atLastRound * .99f && slimmest < .03f)
                    break;
                atLastRound = alive;
                slimmest *= .5f;
                for (int t = 0; t < count; t++)
                    for (int k = 0; !dead[t] && k < 3; k++)
                        Offer(corners[t * 3 + k], corners[t * 3 + (k + 1) % 3]);
                continue;
            }
            var (i, j, vi, vj, to) = edge;
            // The version test has to come first, since MayJoin would walk the list of a corner
            // already gone, which is null.
            if (version[i] != vi || version[j] != vj || !MayJoin(i, j))
                continue;
            if (Flips(i, j, to) || Flips(j, i, to))
            {
                // The middle could pull a seam off its line, so only free corners try it.
                if (seam[i] || seam[j])
                    continue;
                to = (positions[i] + positions[j]) / 2;
                if (Flips(i, j, to) || Flips(j, i, to))
                    continue;
            }
            positions[i] = to;
            quadrics[i] += quadrics[j];
            seam[i] |= seam[j];
            version[i]++;
            version[j] = -1;
            foreach (int t in around[j])
            {
                if (dead[t])
                    continue;
                int shared = 0;
                for (int k = 0; k < 3; k++)
                    if (corners[t * 3 + k] == i)
                        shared = 1;
                if (shared == 1)
                {
                    dead[t] = true;
                    alive--;
                    // Corner j is left out because its list is being walked here and must not
                    // change.
                    for (int k = 0; k < 3; k++)
                        if (corners[t * 3 + k] != j)
                            around[corners[t * 3 + k]].Remove(t);
                    continue;
                }
                for (int k = 0; k < 3; k++)
                    if (corners[t * 3 + k] == j)
                        corners[t * 3 + k] = i;
                around[i].Add(t);
            }
            around[j] = null;
            var neighbours = new SortedSet<int>();
            foreach (int t in around[i])
                for (int k = 0; k < 3; k++)
                    neighbours.Add(corners[t * 3 + k]);
            neighbours.Remove(i);
            foreach (int n in neighbours)
                Offer(i, n);
        }

        var kept = new List<int>();
        var paints = new List<int>();
        for (int t = 0; t < count; t++)
            if (!dead[t])
            {
                kept.AddRange([corners[t * 3], corners[t * 3 + 1], corners[t * 3 + 2]]);
                paints.Add(source.Paint[t]);
            }
        return Compact(positions, [.. kept], paints);

        // A seam corner draws a free one onto itself. Otherwise the best place counts only if it
        // is nearer to the middle than the edge is long, which keeps out far-off solutions.
        void Offer(int i, int j)
        {
            var sum = quadrics[i] + quadrics[j];
            Vector3 a = positions[i], b = positions[j], middle = (a + b) / 2;
            float length = (a - b).Length();
            Vector3 to = middle;
            if (seam[i] != seam[j])
                to = seam[i] ? a : b;
            else if (sum.Best(out var best) && (best - middle).Length() < length)
                to = best;
            // Rounding can push the error below 0. The length term has the same dimension, area
            // times squared distance, and decides on flat ground: an edge of .01 costs a sixteenth
            // of one of .02.
            double cost = Math.Max(sum.Error(to), 0) + length * length * length * length * .0006;
            if (detail != null)
                cost *= detail(to);
            queue.Enqueue((i, j, version[i], version[j], to), cost);
        }

        // Two corners may join only when they share no more than the triangles at their edge.
        bool MayJoin(int i, int j)
        {
            int common = 0, edgeTriangles = 0;
            var ring = new HashSet<int>();
            foreach (int t in around[i])
                for (int k = 0; k < 3; k++)
                    ring.Add(corners[t * 3 + k]);
            var seen = new HashSet<int>();
            foreach (int t in around[j])
            {
                bool has = false;
                for (int k = 0; k < 3; k++)
                {
                    int v = corners[t * 3 + k];
                    has |= v == i;
                    if (v != i && v != j && ring.Contains(v) && seen.Add(v))
                        common++;
                }
                if (has)
                    edgeTriangles++;
            }
            // Inside the surface an edge has two triangles and two common neighbours, at a border
            // one and one; a further common neighbour would press two sheets together. Between two
            // seam corners an inside edge may go only if the seam runs along it.
            return common == edgeTriangles && edgeTriangles > 0 && !(seam[i] && seam[j] && edgeTriangles == 2 && !SeamEdge(i, j));
        }

        // An edge across a strip between two seams must stay, or the seams would touch.
        bool SeamEdge(int i, int j)
        {
            int first = -1;
            foreach (int t in around[i])
            {
                if (corners[t * 3] != j && corners[t * 3 + 1] != j && corners[t * 3 + 2] != j)
                    continue;
                // The second triangle at the edge settles it: different paints mean a seam. With
                // one triangle the edge is a border and counts as well.
                if (first >= 0)
                    return source.Paint[t] != source.Paint[first];
                first = t;
            }
            return true;
        }

        // Tells whether moving i spoils a triangle that survives the merge. Its normal may turn by
        // about 57 degrees, cosine .55. Twice the area times 3.46 over the sum of the squared
        // sides is about 1 for an equilateral triangle, .866 * 3.46 / 3, and falls towards 0 as it
        // thins.
        bool Flips(int i, int other, Vector3 to)
        {
            foreach (int t in around[i])
            {
                int a = corners[t * 3], b = corners[t * 3 + 1], c = corners[t * 3 + 2];
                if (a == other || b == other || c == other)
                    continue;
                var before = Vector3.Cross(positions[b] - positions[a], positions[c] - positions[a]);
                Vector3 pa = a == i ? to : positions[a], pb = b == i ? to : positions[b], pc = c == i ? to : positions[c];
                var after = Vector3.Cross(pb - pa, pc - pa);
                float size = after.Length();
                if (Vector3.Dot(before, after) <= .55f * before.Length() * size)
                    return true;
                // thin slivers turn over at the next step
                if (size * 3.46f < slimmest * ((pb - pa).LengthSquared() + (pc - pb).LengthSquared() + (pa - pc).LengthSquared()))
                    return true;
            }
            return false;
        }
    }

    /// <summary>
    /// Numbers positions in the order the corners first use them; those without a triangle are left
    /// behind.
    /// </summary>
    static Surface Compact(Vector3[] positions, int[] corners, List<int> paint)
    {
        var result = new Surface { Paint = [.. paint] };
        var at = new int[positions.Length];
        Array.Fill(at, -1);
        foreach (int v in corners)
        {
            if (at[v] < 0)
            {
                at[v] = result.Positions.Count;
                result.Positions.Add(positions[v]);
            }
            result.Triangles.Add(at[v]);
        }
        return result;
    }
}
