/*
 * Fill lays everything out around the origin from the size of the rectangle alone. Four DrawCircle
 * calls come first and number their vertices through triangleIdx, which starts at 0, so they rely
 * on an empty mesh. The two Band calls then fill the cross between the circles and take their
 * start from the mesh's vertex count.
 */
using System;
using System.Numerics;

/// <summary>A rounded rectangle of one colour: a circle in each corner and two bands.</summary>
public class RoundCorner : Graphic
{
    /// <summary>Fraction of half the shorter side.</summary>
    [Authored] float radius = 1;
    [Runtime] public int triangleIdx;

    /// <summary>Of each circle.</summary>
    public int triangleCount = 100;

    public float Radius
    {
        get => radius;
        set
        {
            radius = value;
            SetVerticesDirty();
        }
    }

    protected override void Fill(MeshBuilder mesh)
    {
        var half = Rect.Size / 2;
        // At 200 by 100 a radius of 1 gives r = 50 and inner = (50, 0): two circles at each end, a
        // first band of no height and a second one 100 wide.
        float r = radius * MathF.Min(half.X, half.Y);
        var inner = half - new Vector2(r);
        triangleIdx = 0;
        float step = 360f / triangleCount;
        DrawCircle(mesh, -inner, r, triangleCount, step, Color);
        DrawCircle(mesh, new(-inner.X, inner.Y), r, triangleCount, step, Color);
        DrawCircle(mesh, inner, r, triangleCount, step, Color);
        DrawCircle(mesh, new(inner.X, -inner.Y), r, triangleCount, step, Color);
        Band(mesh, new(half.X, inner.Y));
        Band(mesh, new(inner.X, half.Y));
    }

    void DrawCircle(MeshBuilder mesh, Vector2 centre, float size, int count, float step, Color color)
    {
        mesh.Add(GetUIVertex(centre, color));
        for (int i = 0; i < count; i++)
        {
            // Sine goes to X, so the rim starts at the top and runs clockwise.
            var (sin, cos) = MathF.SinCos(i * step * MathF.PI / 180);
            mesh.Add(GetUIVertex(centre + new Vector2(sin, cos) * size, color));
        }
        for (int i = 1; i < count; i++)
            mesh.Triangle(triangleIdx, triangleIdx + i, triangleIdx + i + 1);
        // Closes the fan from the last rim vertex back to the first.
        mesh.Triangle(triangleIdx, triangleIdx + count, triangleIdx + 1);
        // Steps past the centre and the rim: with 100 segments the circles start at 0, 101, 202
        // and 303.
        triangleIdx += count + 1;
    }

    void Band(MeshBuilder mesh, Vector2 half)
    {
        int at = mesh.VertexCount;
        foreach (var vertex in GetRectangleQuad(Color, -half, new(-half.X, half.Y), half, new(half.X, -half.Y)))
            mesh.Add(vertex);
        mesh.Triangle(at, at + 1, at + 2);
        mesh.Triangle(at + 2, at + 3, at);
    }

    static UiVertex[] GetRectangleQuad(Color color, params ReadOnlySpan<Vector2> points) =>
        [GetUIVertex(points[0], color), GetUIVertex(points[1], color), GetUIVertex(points[2], color), GetUIVertex(points[3], color)];

    static UiVertex GetUIVertex(Vector2 point, Color color) => new() { Position = new(point, 0), Color = color.Pack() };
}
