/*
 * Builds one quad for the whole shape. WriteShape takes the picture's texture range from
 * PictureCorners, lets Pack fill in what is equal at all four corners, then sets what differs.
 * Pack must run before the loop, which replaces only X and Y of Uv0 and keeps Pack's Z and W.
 */
using System;
using System.Numerics;

public partial class FigmaImage
{
    const float KindStep = 1024;

    protected override void WriteShape(MeshBuilder mesh)
    {
        var r = Rect.Rect;
        float w = r.Width, h = r.Height;
        var size = r.Size;
        // A near-circle is passed on slightly uneven: 100 by 100 gives least = 0.01 and a size of
        // 100.01 by 100 in Uv1. The positions stay as they are.
        if (m_Shape == ShapeType.Ellipse && MathF.Max(w, h) * 0.0001f is var least && MathF.Abs(w - h) < least)
            size += w <= h ? new Vector2(least, 0) : new Vector2(0, least);

        var (min, max) = PictureCorners(w, h);
        var vertex = new UiVertex { Color = Color.Pack() };
        Pack(ref vertex);
        ReadOnlySpan<Vector2> corners = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];
        foreach (var corner in corners)
        {
            vertex.Position = new(r.Min + r.Size * corner, 0);
            vertex.Uv0 = vertex.Uv0 with { X = float.Lerp(min.X, max.X, corner.X), Y = float.Lerp(min.Y, max.Y, corner.Y) };
            vertex.Uv1 = new(corner, size.X, size.Y);
            mesh.Add(vertex);
        }
        mesh.Triangle(0, 1, 2);
        mesh.Triangle(2, 3, 0);
    }

    /// <summary>Which part of the picture lies at the lower left and the upper right corner.</summary>
    (Vector2 Min, Vector2 Max) PictureCorners(float w, float h)
    {
        var sprite = OverrideSprite;
        if (sprite == null)
            return (Vector2.Zero, Vector2.One);
        float sw = sprite.Rect.Width, sh = sprite.Rect.Height;
        switch (m_ImageScaleMode)
        {
            case ImageScaleMode.Fill or ImageScaleMode.Fit:
                // A 100 by 200 sprite in a 100 by 100 box: Fill gets k = 0.25 and crops to V 0.25
                // to 0.75; Fit takes the other branch with k = 1, so U runs from -0.5 to 1.5, past
                // the picture's sides.
                if (sw / w < sh / h == (m_ImageScaleMode == ImageScaleMode.Fill))
                {
                    float k = h / (w * (sh / sw)) * 0.5f;
                    return (new(0, 0.5f - k), new(1, 0.5f + k));
                }
                else
                {
                    float k = w / (h * (sw / sh)) * 0.5f;
                    return (new(0.5f - k, 0), new(0.5f + k, 1));
                }
            case ImageScaleMode.Stretch when m_ImageTransform is { Length: > 1 } t:
                // Top is measured downwards but V upwards: top 0.1 and height 0.5 give V 0.4 to
                // 0.9.
                return (new(t[0].Z, 1 - t[1].Z - t[1].Y), new(t[0].Z + t[0].X, 1 - t[1].Z));
            case ImageScaleMode.Tile:
                return (new(0, 1 - h / (sh * m_ImageScaleFactor)), new(w / (sw * m_ImageScaleFactor), 1));
            default:
                return (Vector2.Zero, Vector2.One);
        }
    }

    /// <summary>
    /// What the shader needs of a plain shape, in parts of the vertex that the interface doesn't use. Two bytes a number: clipping
    /// may spoil the last bits of larger ones.
    /// </summary>
    void Pack(ref UiVertex vertex)
    {
        uint fill = m_FillColor.Pack(), stroke = m_StrokeColor.Pack();
        int kind = (int)m_Shape + (m_EllipseArcAngleRange.Y < FullArc ? 4 : 0);
        vertex.Normal = new(fill & 0xFFFF, fill >> 16, stroke & 0xFFFF);
        vertex.Uv0.W = stroke >> 16;
        // An ellipse with a partial arc is kind 1 + 4 = 5; with a stroke of 3 that makes 5123. The
        // clamp keeps a wide stroke from spilling into the next kind.
        vertex.Uv0.Z = kind * KindStep + Math.Clamp(m_StrokeWidth, 0, KindStep - 1);
        vertex.Tangent = m_Shape == ShapeType.Ellipse ? ArcAndHole : ShaderRadii;
    }

    Vector4 ArcAndHole => new(m_EllipseArcAngleRange, m_EllipseInnerRadius, 0);

    /// <summary>
    /// Reordered to upper right, lower right, upper left, lower left.
    /// </summary>
    Vector4 ShaderRadii => new(m_CornerRadius.Y, m_CornerRadius.Z, m_CornerRadius.X, m_CornerRadius.W);
}
