using System;
using System.Numerics;

namespace Engine;

/// <summary>Rectangles with rounded corners and soft edges, as plain triangles.</summary>
static class RoundMesh
{
    const int MostSteps = 16;

    /// <summary>Width of the rim in which the edge fades, in canvas units: about a pixel and a half.</summary>
    const float Rim = 1.6f;

    [ThreadStatic] static Vector2[] outline, directions;

    /// <summary>Where in the outline each corner begins, and where the last one ends.</summary>
    [ThreadStatic] static int[] corners;

    /// <summary>Radii: lower left, upper left, upper right, lower right. A stroke above 0 leaves the middle out.</summary>
    /// <param name="end">What lies further in that direction than the number says is cut off.</param>
    public static void Fill(MeshBuilder mesh, Rect rect, Rect uv, Vector4 radii, float stroke, uint color, (Vector2 Way, float Far)? end = null)
    {
        if (radii == Vector4.Zero && stroke <= 0)
        {
            mesh.Quad(rect, uv, color);
            return;
        }
        if (rect.Width <= 0 || rect.Height <= 0)
            return;
        int count = Outline(rect, radii);
        float inset = MathF.Min(Rim / 2, MathF.Min(rect.Width, rect.Height) / 2);
        int inner = Ring(mesh, rect, uv, count, inset, color, end);
        int outer = Ring(mesh, rect, uv, count, inset - Rim, color & 0xFFFFFF, end);
        Band(mesh, inner, outer, count);
        if (stroke <= 0)
        {
            Inside(mesh, inner);
            return;
        }
        stroke = MathF.Min(stroke, MathF.Min(rect.Width, rect.Height) / 2);
        int edge = Ring(mesh, rect, uv, count, MathF.Max(stroke - Rim / 2, inset), color, end);
        int hole = Ring(mesh, rect, uv, count, stroke + Rim / 2, color & 0xFFFFFF, end);
        Band(mesh, edge, inner, count);
        Band(mesh, hole, edge, count);
    }

    /// <summary>A shadow that fades over <paramref name="blur"/> on both sides of the outline.</summary>
    /// <param name="isHollow">Its middle is hidden by what casts it.</param>
    public static void Shadow(MeshBuilder mesh, Rect rect, Vector4 radii, float blur, Color color, bool isHollow)
    {
        // So faint a shade that nobody sees corners in it.
        const int Rings = 4, Coarser = 2;
        if (rect.Width <= 0 || rect.Height <= 0)
            return;
        float most = MathF.Min(rect.Width, rect.Height) / 2;
        int count = Outline(rect, Vector4.Max(radii, new(MathF.Min(blur, most))), Coarser);
        int first = 0, last = 0;
        for (int i = 0; i <= Rings; i++)
        {
            float t = i / (float)Rings;
            float fade = t * t * (3 - 2 * t);
            int ring = Ring(mesh, rect, new(0, 0, 1, 1), count, MathF.Min(blur * (1 - 2 * t), most), color.WithAlpha(color.A * (1 - fade)).Pack());
            if (i == 0)
                first = ring;
            else
                Band(mesh, last, ring, count);
            last = ring;
        }
        if (!isHollow)
            Inside(mesh, first);
    }

    /// <summary>Each corner by itself and three quads between them: long thin triangles take several times as long to fill.</summary>
    static void Inside(MeshBuilder mesh, int ring)
    {
        for (int corner = 0; corner < 4; corner++)
            for (int i = corners[corner] + 1; i + 1 < corners[corner + 1]; i++)
                mesh.Triangle(ring + corners[corner], ring + i, ring + i + 1);
        Quad(Begin(0), End(0), Begin(1), End(1));
        Quad(Begin(0), End(1), Begin(2), End(3));
        Quad(Begin(2), End(2), Begin(3), End(3));

        int Begin(int corner) => ring + corners[corner];
        int End(int corner) => ring + corners[corner + 1] - 1;

        void Quad(int a, int b, int c, int d)
        {
            mesh.Triangle(a, b, c);
            mesh.Triangle(a, c, d);
        }
    }

    /// <summary>Points along the edge and the way outwards at each.</summary>
    static int Outline(Rect rect, Vector4 radii, int coarser = 1)
    {
        outline ??= new Vector2[4 * (MostSteps + 1)];
        directions ??= new Vector2[4 * (MostSteps + 1)];
        corners ??= new int[5];
        float most = MathF.Min(rect.Width, rect.Height) / 2;
        int count = 0;
        for (int corner = 0; corner < 4; corner++)
        {
            float r = Math.Clamp(radii[corner], 0, most);
            int steps = r <= 0 ? 0 : Math.Clamp((int)(MathF.Sqrt(r) * 1.6f) / coarser + 1, 3, MostSteps);
            float x = corner < 2 ? rect.X + r : rect.Right - r;
            float y = corner is 0 or 3 ? rect.Y + r : rect.Top - r;
            // Clockwise, from straight down at the lower left.
            float start = -MathF.PI / 2 - corner * MathF.PI / 2;
            for (int i = 0; i <= steps; i++)
            {
                var (sin, cos) = MathF.SinCos(start - (steps == 0 ? MathF.PI / 4 : i * MathF.PI / 2 / steps));
                outline[count] = new(x + cos * r, y + sin * r);
                directions[count++] = steps == 0 ? new(MathF.Sign(cos), MathF.Sign(sin)) : new(cos, sin);
            }
            corners[corner + 1] = count;
        }
        return count;
    }

    static int Ring(MeshBuilder mesh, Rect rect, Rect uv, int count, float inset, uint color, (Vector2 Way, float Far)? end = null)
    {
        int at = mesh.VertexCount;
        // A ring further in than a corner's middle has a sharp corner there.
        float x = MathF.Min(inset, rect.Width / 2), y = MathF.Min(inset, rect.Height / 2);
        var min = rect.Min + new Vector2(x, y);
        var max = rect.Max - new Vector2(x, y);
        Span<Vector2> ring = stackalloc Vector2[count];
        for (int i = 0; i < count; i++)
            ring[i] = Vector2.Clamp(outline[i] - directions[i] * inset, min, max);
        if (end is { } line)
            Cut(ring, line.Way, line.Far);
        foreach (var p in ring)
            mesh.Add(new(p, 0), color, new(uv.X + (p.X - rect.X) / rect.Width * uv.Width, uv.Y + (p.Y - rect.Y) / rect.Height * uv.Height));
        return at;
    }

    /// <summary>What lies beyond a line gathers on it, between the two places where the ring crosses it: as many points as before, in the same order.</summary>
    static void Cut(Span<Vector2> ring, Vector2 way, float far)
    {
        var along = new Vector2(-way.Y, way.X);
        float from = float.MaxValue, to = float.MinValue;
        for (int i = 0; i < ring.Length; i++)
        {
            var (a, b) = (ring[i], ring[(i + 1) % ring.Length]);
            float over = Vector2.Dot(a, way) - far, next = Vector2.Dot(b, way) - far;
            if (over > 0 == next > 0)
                continue;
            float crossing = Vector2.Dot(Vector2.Lerp(a, b, over / (over - next)), along);
            (from, to) = (MathF.Min(from, crossing), MathF.Max(to, crossing));
        }
        if (from > to)
            from = to = Vector2.Dot(ring[0], along);
        foreach (ref var p in ring)
            if (Vector2.Dot(p, way) > far)
                p = way * far + along * Math.Clamp(Vector2.Dot(p, along), from, to);
    }

    static void Band(MeshBuilder mesh, int inner, int outer, int count)
    {
        for (int i = 0; i < count; i++)
        {
            int next = i + 1 == count ? 0 : i + 1;
            mesh.Triangle(inner + i, outer + i, outer + next);
            mesh.Triangle(inner + i, outer + next, inner + next);
        }
    }
}
