/*
 * Cuts and fades triangles at the edges of the rectangles around them, and tests boxes and points
 * against the same edges. UpdateClips keeps each edge as a line in canvas space, and Parent links
 * lead from the innermost rectangle outward. Fits tells Batch whether an element needs cutting at
 * all. For those that do, Write calls AddCut, which trims a triangle edge by edge, then lets
 * AddFaded split and dim the rest before Add appends it to Geometry. IsInsideClips answers for
 * single points in Raycast.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Cutting to the rectangles of <see cref="RectMask"/>, on the triangles themselves.</summary>
public sealed partial class Canvas
{
    struct Clip
    {
        public RectMask Mask;
        /// <summary>
        /// Node is an index into nodes; Parent is the index in clips of the next rectangle outward,
        /// or -1.
        /// </summary>
        public int Node, Parent;
        public bool On;
        public Rect Area;
        public Vector4 Fade;
        // Inside is where x * X + y * Y + Z is above zero.
        public Vector3 Left, Bottom, Right, Top;

        /// <summary>
        /// The order left, bottom, right, top must match the components of Fade, which are read
        /// with the same index.
        /// </summary>
        public readonly Vector3 Edge(int i) => i switch { 0 => Left, 1 => Bottom, 2 => Right, _ => Top };
    }

    enum Fit { Inside, Outside, Across }

    readonly List<Clip> clips = [];
    /// <summary>
    /// Shared by all canvases. CutEdge reads polygon, writes cut and swaps them, so only one
    /// triangle can be in work at a time.
    /// </summary>
    static UiVertex[] polygon = new UiVertex[32], cut = new UiVertex[32];

    /// <summary>Whether any of the rectangles has moved.</summary>
    bool UpdateClips()
    {
        bool changed = false;
        for (int i = 0; i < clips.Count; i++)
        {
            var clip = clips[i];
            bool on = clip.Mask.Enabled;
            var area = clip.Mask.Area;
            // Needs UpdateNodes to have run just before, as it sets Moved. After a walk each node
            // counts as moved, so a new entry gets its edges here.
            if (on == clip.On && clip.Fade == clip.Mask.Fade && !nodes[clip.Node].Moved && area.Min == clip.Area.Min && area.Size == clip.Area.Size)
                continue;
            clip.On = on;
            clip.Area = area;
            clip.Fade = clip.Mask.Fade;
            var m = nodes[clip.Node].Matrix;
            var a = Flat(Vector3.Transform(new(area.X, area.Y, 0), m));
            var b = Flat(Vector3.Transform(new(area.X, area.Top, 0), m));
            var c = Flat(Vector3.Transform(new(area.Right, area.Top, 0), m));
            var d = Flat(Vector3.Transform(new(area.Right, area.Y, 0), m));
            // A mirrored rectangle runs the other way round.
            float turn = (b.X - a.X) * (d.Y - a.Y) - (b.Y - a.Y) * (d.X - a.X) > 0 ? -1 : 1;
            clip.Left = Side(a, b, turn);
            clip.Top = Side(b, c, turn);
            clip.Right = Side(c, d, turn);
            clip.Bottom = Side(d, a, turn);
            // The list handed out a copy of the struct, so it has to be put back.
            clips[i] = clip;
            changed = true;
        }
        return changed;
    }

    static Vector2 Flat(Vector3 p) => new(p.X, p.Y);

    /// <summary>
    /// Gives a line as unit normal and offset, so that a point put into it yields its distance,
    /// positive inside. For an unturned area whose left side is at x = 10, Left is (1, 0, -10), and
    /// a point at x = 15 gives 5.
    /// </summary>
    static Vector3 Side(Vector2 from, Vector2 to, float turn)
    {
        var normal = new Vector2(to.Y - from.Y, from.X - to.X) * turn;
        float length = normal.Length();
        // A side without length has no direction. This line gives -1 for any point, so a rectangle
        // without width or height lets nothing through.
        if (length < 1e-9f)
            return new(0, 0, -1);
        normal /= length;
        return new(normal, -Vector2.Dot(normal, from));
    }

    /// <summary>
    /// For each edge, near and far are the least and greatest distances of the box's corners. A box
    /// that reaches into a fade is Across even if no edge cuts it: with a left edge at x = 0 and a
    /// fade of 8, a box from 5 to 20 has near = 5 and must be dimmed. With a clip of -1 the answer
    /// is Inside.
    /// </summary>
    Fit Fits(int clip, Vector2 min, Vector2 max)
    {
        var fit = Fit.Inside;
        for (; clip >= 0; clip = clips[clip].Parent)
        {
            var c = clips[clip];
            if (!c.On)
                continue;
            for (int i = 0; i < 4; i++)
            {
                var edge = c.Edge(i);
                float near = edge.Z + edge.X * (edge.X > 0 ? min.X : max.X) + edge.Y * (edge.Y > 0 ? min.Y : max.Y);
                float far = edge.Z + edge.X * (edge.X > 0 ? max.X : min.X) + edge.Y * (edge.Y > 0 ? max.Y : min.Y);
                if (far <= 0.001f)
                    return Fit.Outside;
                if (near < c.Fade[i] - 0.001f)
                    fit = Fit.Across;
            }
        }
        return fit;
    }

    bool IsInsideClips(int clip, Vector2 point)
    {
        for (; clip >= 0; clip = clips[clip].Parent)
        {
            var c = clips[clip];
            for (int i = 0; c.On && i < 4; i++)
            {
                var edge = c.Edge(i);
                // A point right on the edge is inside, and fades play no part.
                if (edge.X * point.X + edge.Y * point.Y + edge.Z < 0)
                    return false;
            }
        }
        return true;
    }

    /// <summary>Adds what is left of a triangle; its corners are in canvas space.</summary>
    void AddCut(int inner, in UiVertex a, in UiVertex b, in UiVertex c)
    {
        polygon[0] = a;
        polygon[1] = b;
        polygon[2] = c;
        int count = 3;
        for (int clip = inner; clip >= 0 && count > 0; clip = clips[clip].Parent)
        {
            if (!clips[clip].On)
                continue;
            // Stops at zero corners, because Split reads the last corner of its input.
            for (int i = 0; i < 4 && count > 0; i++)
                count = CutEdge(clips[clip].Edge(i), count);
        }
        if (count >= 3)
            AddFaded(polygon.AsSpan(0, count), inner, 0);
    }

    /// <summary>Splits where a fade begins, so that each part fades evenly.</summary>
    void AddFaded(Span<UiVertex> corners, int clip, int edge)
    {
        // Goes on from the given edge, then takes all four edges of each parent. A recursive call
        // therefore resumes just after the edge already dealt with.
        for (; clip >= 0; clip = clips[clip].Parent, edge = 0)
        {
            var c = clips[clip];
            for (; c.On && edge < 4; edge++)
            {
                float width = c.Fade[edge];
                if (width <= 0)
                    continue;
                var line = c.Edge(edge);
                float least = float.MaxValue, most = float.MinValue;
                foreach (ref readonly var v in corners)
                {
                    float distance = Distance(line, v);
                    least = MathF.Min(least, distance);
                    most = MathF.Max(most, distance);
                }
                if (least >= width)
                    continue;
                if (most > width)
                {
                    // Alpha rises across the fade and is level beyond it, which blending between
                    // the corners of one triangle cannot show. The line is moved inward by the
                    // width: its inner side keeps its alpha, and the negated line yields the strip
                    // to dim.
                    var begin = line with { Z = line.Z - width };
                    // One spare corner is enough for each part of a convex polygon. The stack
                    // space is taken at most once in a call, since this branch returns.
                    Span<UiVertex> whole = stackalloc UiVertex[corners.Length + 1], rim = stackalloc UiVertex[corners.Length + 1];
                    AddFaded(whole[..Split(begin, corners, whole)], clip, edge + 1);
                    rim = rim[..Split(-begin, corners, rim)];
                    Dim(rim, line, width);
                    AddFaded(rim, clip, edge + 1);
                    return;
                }
                Dim(corners, line, width);
            }
        }
        Add(corners);
    }

    /// <summary>
    /// Scales alpha by distance over width: with a width of 8, an alpha of 200 at distance 2
    /// becomes 50. Where several edges fade, their factors multiply.
    /// </summary>
    static void Dim(Span<UiVertex> corners, Vector3 line, float width)
    {
        foreach (ref var v in corners)
        {
            uint alpha = (uint)((v.Color >> 24) * Math.Clamp(Distance(line, v) / width, 0, 1) + 0.5f);
            v.Color = v.Color & 0xFFFFFF | alpha << 24;
        }
    }

    void Add(ReadOnlySpan<UiVertex> corners)
    {
        int count = corners.Length;
        if (count < 3)
            return;
        var vertices = Geometry.Vertices;
        var indices = Geometry.Indices;
        int first = vertices.Count;
        for (int i = 0; i < count; i++)
            vertices.Add(corners[i]);
        // A fan around the first corner, which needs a convex polygon: five corners give 0 1 2, 0
        // 2 3 and 0 3 4.
        for (int i = 1; i + 1 < count; i++)
        {
            indices.Add(first);
            indices.Add(first + i);
            indices.Add(first + i + 1);
        }
    }

    static int CutEdge(Vector3 edge, int count)
    {
        // Both buffers grow together, as they swap roles and must stay equally long.
        if (polygon.Length < count + 2)
        {
            Array.Resize(ref polygon, count * 2);
            Array.Resize(ref cut, count * 2);
        }
        int kept = Split(edge, polygon.AsSpan(0, count), cut);
        (polygon, cut) = (cut, polygon);
        return kept;
    }

    /// <summary>The part of a polygon inside an edge: at most one corner more.</summary>
    static int Split(Vector3 edge, ReadOnlySpan<UiVertex> corners, Span<UiVertex> into)
    {
        int kept = 0;
        // Starting from the last corner closes the ring.
        float before = Distance(edge, corners[^1]);
        for (int i = 0; i < corners.Length; i++)
        {
            float here = Distance(edge, corners[i]);
            // The two distances lie on different sides, so the divisor is not zero: -2 and 6 give
            // -2 / -8 = 0.25, a quarter of the way. The crossing goes in ahead of the corner to
            // keep the order around the polygon.
            if (before < 0 != here < 0)
                into[kept++] = Between(corners[i == 0 ? corners.Length - 1 : i - 1], corners[i], before / (before - here));
            if (here >= 0)
                into[kept++] = corners[i];
            before = here;
        }
        return kept;
    }

    static float Distance(Vector3 edge, in UiVertex v) => edge.X * v.Position.X + edge.Y * v.Position.Y + edge.Z;

    /// <summary>
    /// Blends all vertex data, so that texture and shading stay in place on a cut triangle.
    /// </summary>
    static UiVertex Between(in UiVertex a, in UiVertex b, float t) => new()
    {
        Position = Vector3.Lerp(a.Position, b.Position, t),
        Color = a.Color == b.Color ? a.Color : Color.Lerp(Color.Unpack(a.Color), Color.Unpack(b.Color), t).Pack(),
        Uv0 = Vector4.Lerp(a.Uv0, b.Uv0, t),
        Uv1 = Vector4.Lerp(a.Uv1, b.Uv1, t),
        Normal = Vector3.Lerp(a.Normal, b.Normal, t),
        Tangent = Vector4.Lerp(a.Tangent, b.Tangent, t),
    };
}
