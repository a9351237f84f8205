using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading;
using System.Threading.Tasks;

namespace Content.Modelling;

/// <summary>Something that puts triangles into a mesh at three levels of detail.</summary>
public interface IPart
{
    void Build(MeshMaker mesh, int level);
}

/// <summary>A shape with paint, openings and hems.</summary>
public sealed class Solid(Field shape, int rgb, Vector3 low, Vector3 high) : IPart
{
    readonly List<Vector4> paints = [Colour.Of(rgb)];
    readonly List<(Field Line, int Paint, Hem Hem)> steps = [];
    readonly List<(Vector3[] Loop, Vector3[] Normals, Vector3[] Out, Hem Hem)> hems = [];
    readonly HashSet<int> fine = [];
    readonly Lock gate = new();
    Surface[] levels;

    public float Cell = .008f;
    public int[] Budget = [3000, 1100, 420];

    /// <summary>How far below the shape it stays.</summary>
    public float[] Sunk = [0, 0, 0];
    public int Submesh;

    /// <summary>Lies within another shape until that bends, and then looks like a part of it.</summary>
    public bool Inner;
    public Func<Vector3, float> Detail;

    /// <summary>Texture coordinates of a place.</summary>
    public Func<Vector3, Vector2> Uv;

    /// <summary>Second coordinates, the region of a whole triangle and how deep a place lies in it.</summary>
    public Func<Vector3, float> Region;
    public Func<Vector3, float, float> Depth;

    /// <summary>Changes a corner's colour by its place.</summary>
    public Func<Vector3, Vector4, Vector4> Tone;

    public Field Field => shape;

    public float Shine { init => paints[0] = paints[0] with { W = value }; }

    /// <summary>Another colour where the region is below zero, with an exact edge.</summary>
    public Solid Paint(int colour, Field region, float shine = .15f)
    {
        paints.Add(Colour.Of(colour, shine));
        steps.Add((region, paints.Count - 1, null));
        return this;
    }

    /// <summary>Another colour, with some room around whatever else is painted.</summary>
    /// <param name="more">How many times the triangles the pattern takes.</param>
    /// <param name="middle">Of the motif at a place, when only whole ones will do.</param>
    /// <param name="also">A second colour over the first.</param>
    public void Print(int colour, Field region, float more, Func<Vector3, Vector3> middle = null, (int Colour, Field Where)? also = null)
    {
        float room = middle == null ? .010f : .026f;
        Field[] others = [.. steps.Where(s => s.Paint > 0).Select(s => s.Line)];
        var layers = also is { } second ? [(colour, region), second] : new[] { (colour, region) };
        foreach (var (i, (rgb, where)) in layers.Index())
        {
            if (also != null)
                fine.Add(paints.Count);
            paints.Add(Colour.Of(rgb, paints[0].W));
            steps.Insert(i, (p => others.Aggregate(where(p), (least, other) => MathF.Max(least, room - other(middle == null ? p : middle(p)))), paints.Count - 1, null));
        }
        Budget = [(int)(Budget[0] * more), (int)(Budget[1] * more), (int)(Budget[2] * (also == null ? more : 1))];
    }

    /// <summary>Takes the surface away where the region is below zero and finishes the edge.</summary>
    public Solid Open(Field region, Hem hem = null)
    {
        steps.Add((region, -1, hem));
        return this;
    }

    public void Build(MeshMaker mesh, int level)
    {
        lock (gate)
            levels ??= Prepare();
        var surface = levels[level];
        mesh.Submesh = Submesh;
        mesh.Bright = Inner;
        var corners = new Dictionary<(int, int, int), int>();
        var normals = new Vector3[surface.Positions.Count];
        Parallel.For(0, normals.Length, i => normals[i] = shape.Normal(surface.Positions[i]));
        Span<int> made = stackalloc int[3];
        for (int t = 0; t < surface.Count; t++)
        {
            float region = 0;
            if (Region != null)
                region = Region((surface.Positions[surface.Triangles[t * 3]] + surface.Positions[surface.Triangles[t * 3 + 1]] + surface.Positions[surface.Triangles[t * 3 + 2]]) / 3);
            for (int k = 0; k < 3; k++)
            {
                int v = surface.Triangles[t * 3 + k];
                var key = (v, surface.Paint[t], (int)(region * 64));
                if (!corners.TryGetValue(key, out made[k]))
                {
                    var p = surface.Positions[v];
                    var colour = paints[surface.Paint[t]];
                    corners[key] = made[k] = mesh.Corner(p, normals[v], Tone?.Invoke(p, colour) ?? colour, Uv?.Invoke(p) ?? default, new(region, Depth?.Invoke(p, region) ?? 0));
                }
            }
            mesh.Triangle(made[0], made[1], made[2]);
        }
        mesh.Bright = false;
        foreach (var (loop, loopNormals, out_, hem) in hems)
            hem.Build(mesh, loop, loopNormals, out_, paints[0], level);
    }

    Surface[] Prepare()
    {
        
        var whole = Mesher.Mesh(shape, low, high, Cell);
        
        foreach (var (line, paint, hem) in steps)
        {
            whole.Split(line, paint);
            if (paint >= 0)
                continue;
            if (hem != null)
                foreach (var loop in whole.Borders(t => whole.Paint[t] < 0))
                {
                    var around = Curve.Resample(loop, Math.Clamp((int)(loop.Length * Cell / .012f), 16, 52));
                    hems.Add((around, Array.ConvertAll(around, p => shape.Normal(p, .004f)), Array.ConvertAll(around, p => -line.Normal(p, .004f)), hem));
                }
            whole.Keep(t => whole.Paint[t] >= 0);
        }
        var result = new Surface[3];
        var source = whole;
        for (int level = 0; level < 3; level++)
        {
            // From far away nobody sees small figures, and their edges would keep the triangles.
            if (level == 2)
                for (int t = 0; t < source.Paint.Count; t++)
                    if (fine.Contains(source.Paint[t]))
                        source.Paint[t] = 0;
            source = Simplifier.Reduce(source, Budget[level], Detail);
            result[level] = source.Copy();
            var positions = result[level].Positions;
            for (int i = 0; i < positions.Count; i++)
            {
                var pulled = shape.Pull(positions[i], 2);
                if ((pulled - positions[i]).Length() < Cell * 2)
                    positions[i] = pulled - shape.Normal(pulled) * Sunk[level];
            }
        }
        
        return result;
    }
}
