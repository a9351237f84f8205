/*
 * Builds vertical strips below the outer sides of a set of square tiles. BuildTile stores the
 * tiles and finds a material; BuildTileShadowMesh then clears the old strips, collects the
 * unshared sides, joins them into paths and hangs one mesh from each path. Edges get a fixed
 * direction and paths grow at both ends, so the order of the tiles does not matter for what joins.
 * Hang also lengthens the ends of the lists in paths, which therefore hold the final ends and not
 * the tile corners.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>The shade below a room that stands in some weather: strips that hang from its outer edges, where one sees them.</summary>
public class WeatherStickProceduralShadow : Behaviour
{
    /// <summary>The floor of one cube.</summary>
    public struct TileData
    {
        public Vector3 center;
    }

    /// <summary>One side of a tile, the same whichever of two neighbours made it.</summary>
    readonly struct Edge
    {
        public readonly Vector3 a, b, normal;

        public Edge(Vector3 from, Vector3 to, Vector3 outward)
        {
            // The end with the smaller X comes first, and at equal X the one with the smaller Z.
            // Two neighbours walk their common side in opposite directions but get the same a and
            // b.
            bool isInOrder = from.X < to.X || MathF.Abs(from.X - to.X) < Close && from.Z < to.Z;
            (a, b, normal) = isInOrder ? (from, to, outward) : (to, from, outward);
        }

        public Vector3 Middle => (a + b) / 2;
    }

    /// <summary>
    /// Close decides whether two points are one; SameSide compares the middles of sides and is much
    /// wider, so slightly displaced neighbours still share a side.
    /// </summary>
    const float Close = 0.00001f, SameSide = 0.3f;
    const string Ends = "_MaskDistortionIntensity";

    static readonly Vector3[] corners = [new(-1, 0, -1), new(1, 0, -1), new(1, 0, 1), new(-1, 0, 1)];
    /// <summary>
    /// Index i belongs to the side from corner i to corner i + 1: corners 0 and 1 both have Z -1,
    /// so the first normal is (0, 0, -1). Both arrays must keep this order.
    /// </summary>
    static readonly Vector3[] outwards = [new(0, 0, -1), new(1, 0, 0), new(0, 0, 1), new(-1, 0, 0)];
    static readonly Vector3 across = Vector3.Normalize(new(1, 0, -1));

    [Runtime] public List<TileData> tileDataList = [];
    public float tileSize = 4, extrudeHeight = 4, uvScaleU = 1, uvScaleV = 1;

    /// <summary>How far a strip goes on beyond its ends, of its length.</summary>
    public float extendRatio = 0.056f;
    public bool flipNormals;

    /// <summary>That of the pier's shade, if none is given.</summary>
    public Material material;

    /// <summary>From which the strips hang.</summary>
    [Runtime] public List<List<Vector3>> paths = [];

    [Runtime] SceneObject tileShadowRoot;

    /// <summary>Takes the place of all strips before; none without tiles.</summary>
    public void BuildTile(List<TileData> datas)
    {
        tileDataList = datas;
        if (material == null && Transform.FindDeep("shadow_clumntable") is { } pier)
            material = pier.GetInChildren<Renderer>(true)?.SharedMaterial;
        if (material == null)
            Log.Error("a weather stick without the material of its shade");
        BuildTileShadowMesh();
    }

    void BuildTileShadowMesh()
    {
        if (tileShadowRoot == null)
        {
            tileShadowRoot = new("TileShadowRoot");
            tileShadowRoot.Transform.SetParent(Transform, keepWorld: true);
            tileShadowRoot.Transform.LocalPosition = default;
        }
        // Runs backwards because DestroyNow takes each child away at once and would shift the
        // indices still to come.
        for (int i = tileShadowRoot.Transform.ChildCount - 1; i >= 0; i--)
            DestroyNow(tileShadowRoot.Transform.GetChild(i).SceneObject);
        paths = BuildPaths(GetUniqueEdges());
        paths.ForEach(Hang);
    }

    /// <summary>Sides that no two tiles share, and that look to whoever looks at the room. A small step between tiles doesn't part them.</summary>
    List<Edge> GetUniqueEdges()
    {
        List<List<Edge>> sides = [];
        foreach (var tile in tileDataList ?? [])
            for (int i = 0; i < corners.Length; i++)
            {
                // A tile of size 4 at the origin has its first side from (-2, 0, -2) to (2, 0,
                // -2), with the middle (0, 0, -2). The modulo closes the ring from corner 3 to
                // corner 0.
                var edge = new Edge(tile.center + corners[i] * tileSize / 2, tile.center + corners[(i + 1) % corners.Length] * tileSize / 2, outwards[i]);
                // Equal sides are gathered, not dropped at once, so that a third one nearby still
                // finds its group. With size 4, tiles at X 0 and X 4 both have a side with its
                // middle at X 2: that group counts two and is left out below.
                if (sides.Find(side => side.Exists(e => Vector3.Distance(e.Middle, edge.Middle) < SameSide)) is { } known)
                    known.Add(edge);
                else
                    sides.Add([edge]);
            }
        // Of the four normals only (1, 0, 0) and (0, 0, 1) have a positive sum, so sides towards
        // -X and -Z fall away.
        return [.. sides.Where(side => side.Count == 1).Select(side => side[0]).Where(edge => edge.normal.X + edge.normal.Z > 0)];
    }

    static List<List<Vector3>> BuildPaths(List<Edge> edges)
    {
        static bool Meet(Vector3 one, Vector3 other) => Vector3.Distance(one, other) < Close;
        List<List<Vector3>> joined = [];
        List<Edge> left = [.. edges];
        while (left.Count > 0)
        {
            // Starts from the side that reaches farthest in X. Every path thus has at least two
            // points, which Hang relies on.
            var first = left.MaxBy(edge => MathF.Max(edge.a.X, edge.b.X));
            left.Remove(first);
            List<Vector3> path = [first.a, first.b];
            // Takes any remaining side that touches either end of the path. When none does, the
            // path is finished and the outer loop starts another.
            while (left.FindIndex(e => Meet(e.a, path[^1]) || Meet(e.b, path[^1]) || Meet(e.a, path[0]) || Meet(e.b, path[0])) is >= 0 and var next)
            {
                var edge = left[next];
                left.RemoveAt(next);
                if (Meet(edge.a, path[^1]))
                    path.Add(edge.b);
                else if (Meet(edge.b, path[^1]))
                    path.Add(edge.a);
                else
                    path.Insert(0, Meet(edge.a, path[0]) ? edge.b : edge.a);
            }
            joined.Add(path);
        }
        return joined;
    }

    /// <summary>
    /// Running distance from the first point: (0, 0, 0), (4, 0, 0), (4, 0, 4) gives 0, 4, 8. The
    /// last entry is the whole length.
    /// </summary>
    static float[] Lengths(List<Vector3> path)
    {
        var lengths = new float[path.Count];
        for (int i = 1; i < path.Count; i++)
            lengths[i] = lengths[i - 1] + Vector3.Distance(path[i - 1], path[i]);
        return lengths;
    }

    void Hang(List<Vector3> path)
    {
        // Measured before the ends move: a path of length 4 with ratio 0.056 gains 0.224 at each
        // end, 4.448 in all. The lengths are then taken anew, so that the texture spans the longer
        // strip.
        float beyond = Lengths(path)[^1] * extendRatio;
        Vector3 start = Vector3.Normalize(path[1] - path[0]), end = Vector3.Normalize(path[^1] - path[^2]);
        (path[0], path[^1]) = (path[0] - start * beyond, path[^1] + end * beyond);
        var lengths = Lengths(path);
        // A path may run either way, and the winding of its triangles decides which side shows.
        // Comparing its run with across picks the winding; flipNormals reverses the choice.
        bool isTurned = Vector3.Dot(path[^1] - path[0], across) > 0 != flipNormals;
        var (places, uv, triangles) = (new List<Vector3>(), new List<Vector2>(), new List<int>());
        for (int i = 0; i < path.Count; i++)
        {
            // Each point gives a top vertex at 2 * i and a bottom one at 2 * i + 1. The triangles
            // below count on this pairing and join point i to point i + 1, so the last point adds
            // none.
            places.AddRange([path[i], path[i] - Vector3.UnitY * extrudeHeight]);
            float along = lengths[i] / lengths[^1] * uvScaleU;
            uv.AddRange([new(along, uvScaleV), new(along, 0)]);
            int at = 2 * i;
            if (i < path.Count - 1)
                triangles.AddRange(isTurned ? [at, at + 1, at + 2, at + 1, at + 3, at + 2] : [at, at + 2, at + 1, at + 1, at + 2, at + 3]);
        }
        var strip = new SceneObject("TileShadow");
        strip.Transform.SetParent(tileShadowRoot.Transform, keepWorld: true);
        var renderer = strip.Add<MeshRenderer>();
        renderer.Mesh = new(new() { Name = "TileShadow", Positions = [.. places], Uv = [.. uv], Submeshes = [[.. triangles]] });
        renderer.CastsShadow = false;
        if (material == null)
            return;
        // A copy for each strip, since the value depends on its number of segments: one segment
        // divides it by 2, two divide it by 4. The template stays unchanged.
        var shade = new Material(material);
        // The longer a strip, the less of it fades at its ends.
        shade.SetVector(Ends, new(material.GetVector(Ends).X / ((path.Count - 1) * 2), 0, 0, 0));
        renderer.SharedMaterial = shade;
    }
}
