/*
 * Fill draws twelve fixed vertices as a full-height middle strip and two side bands, then adds a
 * fan of triangles in each corner. The local Add gives each point its colour and its place in the
 * sprite. GetDrawingDimensions supplies the area for the mesh and for the largest radius, while
 * CalculateColor measures over the full rectangle. The radius as set is kept apart from
 * currentRadius, the one that fits the present size.
 */
using System;
using System.Numerics;

public enum GradientAxis { Horizontal, Vertical }

/// <summary>An image whose corners are cut to quarter circles; optionally coloured along one axis.</summary>
public class RoundedImage : Image
{
    public const int MaxTriangleNum = 30, MinTriangleNum = 1;

    /// <summary>Segments of each corner.</summary>
    public int triangleNum = 20;
    public bool isGradient;
    public GradientAxis gradientDirection;
    public Gradient gradient = new();
    [Authored] float radius = 10, currentRadius = 10;

    public new float Radius
    {
        get => radius;
        set
        {
            // Changes of 0.01 or less are dropped, without a redraw.
            if (MathF.Abs(value - radius) <= 0.01f)
                return;
            radius = value;
            currentRadius = MathF.Min(value, GetMaxAllowedRadius());
            SetVerticesDirty();
        }
    }

    public Outline Outline => Get<Outline>();

    public bool IsShowOutline
    {
        get => Outline is { IsLive: true };
        set
        {
            // An existing outline is only switched on or off; a new one is added just when it is
            // turned on.
            if (Outline is { } outline)
                outline.Enabled = value;
            else if (value)
                SceneObject.Add<Outline>();
        }
    }

    public float GetMaxAllowedRadius()
    {
        var d = GetDrawingDimensions();
        return MathF.Min((d.Z - d.X) / 2, (d.W - d.Y) / 2);
    }

    /// <summary>Left, bottom, right, top: without a sprite's cut-off rim.</summary>
    public Vector4 GetDrawingDimensions()
    {
        var r = Rect.Rect;
        var padding = OverrideSprite == null ? Vector4.Zero : OverrideSprite.Padding;
        // Also catches the missing sprite, so OverrideSprite isn't null below.
        if (padding == Vector4.Zero)
            return new(r.X, r.Y, r.Right, r.Top);
        // The full size includes the rim: an 80 wide sprite with 10 cut off at each side counts as
        // 100, so in a rectangle 200 wide the picture is inset by 20 at each side.
        var size = OverrideSprite.Rect.Size + new Vector2(padding.X + padding.Z, padding.Y + padding.W);
        float w = r.Width / MathF.Round(size.X), h = r.Height / MathF.Round(size.Y);
        return new(r.X + padding.X * w, r.Y + padding.Y * h, r.Right - padding.Z * w, r.Top - padding.W * h);
    }

    public Color CalculateColor(Vector2 position)
    {
        var r = Rect.Rect;
        float t = gradientDirection == GradientAxis.Horizontal ? (position.X - r.X) / r.Width : (position.Y - r.Y) / r.Height;
        // A rectangle without width or height can make t NaN, which Clamp would let through; it
        // takes the start of the gradient instead.
        return gradient.Evaluate(float.IsFinite(t) ? Math.Clamp(t, 0, 1) : 0);
    }

    protected override void Fill(MeshBuilder mesh)
    {
        var d = GetDrawingDimensions();
        var min = new Vector2(d.X, d.Y);
        var max = new Vector2(d.Z, d.W);
        var size = max - min;
        // Starts again from radius so that corners grow back with the box: radius 10 is cut to 6
        // in a box 12 high, and returns to 10 once the box is 100 high. The next line applies the
        // limit and keeps it from going below 0.
        currentRadius = MathF.Max(radius, MathF.Min(currentRadius, GetMaxAllowedRadius()));
        currentRadius = MathF.Max(MathF.Min(currentRadius, MathF.Min(size.X, size.Y) / 2), 0);
        var corner = new Vector2(currentRadius);
        var uv = OverrideSprite == null ? default : OverrideSprite.OuterUv;

        uint color = Color.Pack();
        void Add(Vector2 p)
        {
            var place = (p - min) / size;
            // The gradient replaces Color, it isn't multiplied with it.
            mesh.Add(new(p, 0), isGradient ? CalculateColor(p).Pack() : color, uv.Min + uv.Size * place);
        }

        Vector2 low = min + corner, high = max - corner;
        // The order matters to the indices below: 0 and 1 on the left edge, 2 to 5 down the line
        // at low.X, 6 to 9 down the line at high.X, 10 and 11 on the right edge.
        Add(new(min.X, high.Y));
        Add(new(min.X, low.Y));
        Add(new(low.X, max.Y));
        Add(new(low.X, high.Y));
        Add(low);
        Add(new(low.X, min.Y));
        Add(new(high.X, max.Y));
        Add(high);
        Add(new(high.X, low.Y));
        Add(new(high.X, min.Y));
        Add(new(max.X, high.Y));
        Add(new(max.X, low.Y));
        mesh.Triangle(1, 0, 3);
        mesh.Triangle(1, 3, 4);
        mesh.Triangle(5, 2, 6);
        mesh.Triangle(5, 6, 9);
        mesh.Triangle(8, 7, 10);
        mesh.Triangle(8, 10, 11);

        // In the order of the angles, a quarter turn each from the right through the top. Vertex
        // is the index of the same centre among the twelve, so the fans reuse it.
        ReadOnlySpan<(Vector2 Centre, int Vertex)> corners = [(high, 7), (new(low.X, high.Y), 3), (low, 4), (new(high.X, low.Y), 8)];
        for (int quarter = 0; quarter < 4; quarter++)
        {
            var (centre, vertex) = corners[quarter];
            int first = mesh.VertexCount;
            // One point more than segments, so that both ends of the arc meet the bands.
            for (int i = 0; i <= triangleNum; i++)
            {
                var (sin, cos) = MathF.SinCos((quarter + i / (float)triangleNum) * MathF.PI / 2);
                Add(centre + new Vector2(cos, sin) * currentRadius);
            }
            for (int i = 0; i < triangleNum; i++)
                mesh.Triangle(vertex, first + i + 1, first + i);
        }
    }
}
