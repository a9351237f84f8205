/*
 * Gathers vertices and triangles for one mesh, then bakes them into MeshData. Callers add geometry
 * through Corner, Triangle and Net, with Submesh and Bright acting as modes for whatever is added
 * next, and may record drawn moves against corner numbers. Finish comes last: it copies the lists,
 * darkens colours by sampling a field around each corner, assigns weights, drops unused bones and
 * builds the blend shapes. Corner numbers stay the same from Corner to the finished mesh, which is
 * what ties drawn moves and bright marks to their vertices.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Threading.Tasks;
using Engine;

namespace Content.Modelling;

/// <summary>Collects corners and triangles of one mesh; shade, weights and shapes are worked out at the end.</summary>
public sealed class MeshMaker
{
    /// <summary>
    /// Positions, Normals, Uv, Uv2 and Colours run in parallel: one index is one corner. Corner
    /// adds to all five, and anything added directly must keep their lengths equal.
    /// </summary>
    public readonly List<Vector3> Positions = [];
    public readonly List<Vector3> Normals = [];

    /// <summary>v counts from the bottom of a picture.</summary>
    public readonly List<Vector2> Uv = [];
    public readonly List<Vector2> Uv2 = [];
    public readonly List<Vector4> Colours = [];
    public readonly List<List<int>> Submeshes = [];

    /// <summary>
    /// One entry for each shape name, in order of first use; the keys of Moves are corner numbers.
    /// </summary>
    readonly List<(string Name, Dictionary<int, Vector3> Moves)> drawn = [];

    /// <summary>The submesh that new triangles go to.</summary>
    public int Submesh;

    /// <summary>New corners get no shade from what is around them.</summary>
    public bool Bright;

    /// <summary>
    /// Numbers of the corners added while Bright was set; Finish gives them full light.
    /// </summary>
    readonly HashSet<int> bright = [];

    public int Triangles
    {
        get
        {
            int sum = 0;
            foreach (var s in Submeshes)
                sum += s.Count / 3;
            return sum;
        }
    }

    public int Corner(Vector3 position, Vector3 normal, Vector4 colour, Vector2 uv = default, Vector2 uv2 = default)
    {
        Positions.Add(position);
        Normals.Add(normal);
        Colours.Add(colour);
        Uv.Add(uv);
        Uv2.Add(uv2);
        if (Bright)
            bright.Add(Positions.Count - 1);
        return Positions.Count - 1;
    }

    public void Triangle(int a, int b, int c)
    {
        // Choosing a higher Submesh also creates the empty ones before it, so that list positions
        // match submesh numbers.
        while (Submeshes.Count <= Submesh)
            Submeshes.Add([]);
        if (a != b && b != c && a != c)
            Submeshes[Submesh].AddRange([a, b, c]);
    }

    /// <summary>Moves a corner in a named shape; for shapes that are drawn rather than worked out from a rule.</summary>
    public void Move(string shape, int corner, Vector3 by)
    {
        // Tiny moves are ignored rather than stored, so a zero does not undo an earlier move of
        // the same corner. A larger one replaces it.
        if (by.LengthSquared() < 1e-12f)
            return;
        int at = drawn.FindIndex(s => s.Name == shape);
        if (at < 0)
        {
            at = drawn.Count;
            drawn.Add((shape, []));
        }
        drawn[at].Moves[corner] = by;
    }

    /// <summary>
    /// A net of points, first index around, second along. Its front is where (second direction) x (first direction) points;
    /// <paramref name="turn"/> turns it over.
    /// </summary>
    public int[,] Net(Vector3[,] points, bool closed, Func<int, int, Vector4> colour, bool turn = false)
    {
        int n = points.GetLength(0), m = points.GetLength(1);
        var corners = new int[n, m];
        for (int i = 0; i < n; i++)
            for (int j = 0; j < m; j++)
            {
                // The direction comes from the neighbours on both sides. A closed net wraps round,
                // and adding n - 1 instead of subtracting 1 keeps the index from going negative;
                // an open net uses the edge point itself.
                var around = points[closed ? (i + 1) % n : Math.Min(i + 1, n - 1), j] - points[closed ? (i + n - 1) % n : Math.Max(i - 1, 0), j];
                if (around.LengthSquared() < 1e-10f)
                {
                    // a tip: the ring before it still knows the way around
                    int near = j == 0 ? 1 : j - 1;
                    around = points[closed ? (i + 1) % n : Math.Min(i + 1, n - 1), near] - points[closed ? (i + n - 1) % n : Math.Max(i - 1, 0), near];
                }
                var along = points[i, Math.Min(j + 1, m - 1)] - points[i, Math.Max(j - 1, 0)];
                var normal = Vector3.Cross(along, around);
                if (turn)
                    normal = -normal;
                corners[i, j] = Corner(points[i, j], normal.LengthSquared() < 1e-16f ? Vector3.UnitY : Vector3.Normalize(normal), colour(i, j));
            }
        // A closed net gets one more strip, joining the last line to the first.
        for (int i = 0; i < (closed ? n : n - 1); i++)
            for (int j = 0; j < m - 1; j++)
            {
                int a = corners[i, j], b = corners[i, j + 1], c = corners[(i + 1) % n, j + 1], d = corners[(i + 1) % n, j];
                // Swapping these two reverses the winding of both triangles, to match the normals
                // negated above.
                if (turn)
                    (b, d) = (d, b);
                if ((points[i, j] - points[(i + 1) % n, j]).LengthSquared() > 1e-12f)
                    Triangle(a, c, d);
                if ((points[i, j + 1] - points[(i + 1) % n, j + 1]).LengthSquared() > 1e-12f)
                    Triangle(a, b, c);
            }
        return corners;
    }

    /// <param name="weights">Bones and weights of a place; none for a rigid mesh.</param>
    /// <param name="shade">What lies near and keeps light away; none for no shade.</param>
    /// <param name="shapes">Blend shapes as rules that move places.</param>
    public MeshData Finish(string name, Rig rig, Func<Vector3, BoneWeight> weights, Field shade, params (string Name, Func<Vector3, Vector3> Move)[] shapes) =>
        Finish(name, rig, weights, shade, .22f, shapes);

    /// <param name="darkest">The light that is left in the narrowest corner.</param>
    public MeshData Finish(string name, Rig rig, Func<Vector3, BoneWeight> weights, Field shade, float darkest, params (string Name, Func<Vector3, Vector3> Move)[] shapes)
    {
        int count = Positions.Count;
        var mesh = new MeshData
        {
            Name = name,
            Positions = [.. Positions],
            Normals = [.. Normals],
            Uv = [.. Uv],
            Uv2 = [.. Uv2],
            Colors = new uint[count],
            Weights = weights == null ? [] : new BoneWeight[count],
        };
        // Runs on several threads, so shade and weights must bear being called at the same time.
        // Each pass writes only its own index.
        Parallel.For(0, count, i =>
        {
            float light = shade == null || bright.Contains(i) ? 1 : MathF.Max(darkest, Light(shade, mesh.Positions[i], mesh.Normals[i]));
            // The fourth factor is 1, so shade darkens the colour but leaves the shine alone.
            mesh.Colors[i] = Colour.Pack(Colours[i] * new Vector4(light, light, light, 1));
            if (weights != null)
                mesh.Weights[i] = weights(mesh.Positions[i]);
        });
        if (weights != null)
        {
            // The full rig goes in first because UseFewBones picks from these lists by the old
            // bone numbers.
            mesh.Bones = rig.BoneNames;
            mesh.BindPoses = rig.BindPoses;
            UseFewBones(mesh);
        }
        foreach (var submesh in Submeshes)
            mesh.Submeshes.Add([.. submesh]);

        foreach (var (shape, move) in shapes)
        {
            var moves = new Vector3[count];
            var turns = new Vector3[count];
            Parallel.For(0, count, i =>
            {
                var p = mesh.Positions[i];
                moves[i] = move(p);
                turns[i] = Turned(p, mesh.Normals[i], move) - mesh.Normals[i];
            });
            // When nothing was drawn under this name, Find returns a default tuple whose Moves is
            // null.
            var extra = drawn.Find(d => d.Name == shape).Moves;
            // Where a corner was also drawn, the rule is applied at the place already drawn to,
            // and both moves add up. The normal's change still comes from the rule alone, taken at
            // the resting place.
            AddShape(mesh, shape, i => extra != null && extra.TryGetValue(i, out var by) ? by + move(mesh.Positions[i] + by) : moves[i], i => turns[i]);
        }
        foreach (var (shape, moves) in drawn)
            if (Array.FindIndex(shapes, s => s.Name == shape) < 0)
                AddShape(mesh, shape, i => moves.GetValueOrDefault(i), _ => default);
        return mesh;
    }

    static void AddShape(MeshData mesh, string name, Func<int, Vector3> move, Func<int, Vector3> turn)
    {
        var vertices = new List<int>();
        var positions = new List<Vector3>();
        var normals = new List<Vector3>();
        for (int i = 0; i < mesh.Positions.Length; i++)
        {
            var by = move(i);
            // Only corners that move by at least 1e-5 are stored, so Vertices maps each entry back
            // to its corner.
            if (by.LengthSquared() < 1e-10f)
                continue;
            vertices.Add(i);
            positions.Add(by);
            normals.Add(turn(i));
        }
        mesh.Shapes.Add(new ShapeData { Name = name, Vertices = [.. vertices], Positions = [.. positions], Normals = [.. normals] });
    }

    // The normal after the move, from how the move bends two directions in the surface.
    static Vector3 Turned(Vector3 p, Vector3 normal, Func<Vector3, Vector3> move)
    {
        const float step = .003f;
        // The cross product with an axis nearly parallel to the normal would vanish, so steep
        // normals use X instead of Y.
        var side = Vector3.Normalize(MathF.Abs(normal.Y) < .9f ? Vector3.Cross(normal, Vector3.UnitY) : Vector3.Cross(normal, Vector3.UnitX));
        var other = Vector3.Cross(normal, side);
        // The vector between two moved samples on either side of p. Without any move it is just
        // side * 2 * step, and the normal comes out as before.
        var a = side * 2 * step + move(p + side * step) - move(p - side * step);
        var b = other * 2 * step + move(p + other * step) - move(p - other * step);
        var n = Vector3.Cross(a, b);
        if (n.LengthSquared() < 1e-16f)
            return normal;
        n = Vector3.Normalize(n);
        // Keeps the new normal on the same side as the old one.
        return Vector3.Dot(n, normal) < 0 ? -n : n;
    }

    static float Light(Field near, Vector3 p, Vector3 normal)
    {
        float taken = 0, weight = 1;
        for (int k = 1; k <= 5; k++)
        {
            float reach = .012f * k * k * .62f;
            // Samples at growing distances, from about .007 to .186, and counts how far the
            // nearest solid falls short of each. The extra .002 lets a flat open surface lose
            // nothing. If all five are fully blocked, the weights sum to about 2.88 and some .22
            // of the light is left.
            taken += weight * MathF.Max(0, reach - MathF.Max(near(p + normal * (reach + .002f)), 0)) / reach;
            weight *= .72f;
        }
        return Math.Clamp(1 - taken * .27f, 0, 1);
    }

    static void UseFewBones(MeshData mesh)
    {
        var used = new SortedSet<int>();
        foreach (var w in mesh.Weights)
        {
            // A bone named with zero weight does not count as used.
            if (w.Weight0 > 0) used.Add(w.Bone0);
            if (w.Weight1 > 0) used.Add(w.Bone1);
            if (w.Weight2 > 0) used.Add(w.Bone2);
            if (w.Weight3 > 0) used.Add(w.Bone3);
        }
        var order = new List<int>(used);
        var to = new Dictionary<int, ushort>();
        // Sorted order makes the numbering repeatable: used bones 2, 5 and 9 become 0, 1 and 2.
        foreach (int bone in order)
            to[bone] = (ushort)to.Count;
        for (int i = 0; i < mesh.Weights.Length; i++)
        {
            ref var w = ref mesh.Weights[i];
            // A bone that was dropped maps to 0, which can only happen in a slot without weight.
            w.Bone0 = to.GetValueOrDefault(w.Bone0);
            w.Bone1 = to.GetValueOrDefault(w.Bone1);
            w.Bone2 = to.GetValueOrDefault(w.Bone2);
            w.Bone3 = to.GetValueOrDefault(w.Bone3);
        }
        // Must use the same order as the map above, or weights would point at the wrong bones. New
        // lists are made, so the rig's own are not changed.
        mesh.Bones = [.. order.ConvertAll(b => mesh.Bones[b])];
        mesh.BindPoses = [.. order.ConvertAll(b => mesh.BindPoses[b])];
    }
}
