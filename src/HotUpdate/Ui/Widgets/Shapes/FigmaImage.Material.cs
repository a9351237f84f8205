/*
 * Supplies the material a shape is drawn with, and chooses at each preparation between one shared
 * by many images and the image's own. The shared one serves while there is no usable gradient and
 * nobody else has written to the own material; otherwise PrepareMaterial writes all values,
 * keywords and gradients to the own one. ownRevision holds the material's revision after this
 * class's last writes, which makes foreign writes noticeable. OnDestroyed releases the loaded
 * assets and the own material, but leaves the shared ones to the other images.
 */
using System;
using System.Numerics;

public partial class FigmaImage
{
    /// <summary>
    /// Further colours are left out by SetGradient. Must stay a multiple of four, because four stop
    /// times share a vector.
    /// </summary>
    public const int MAX_GRADIENT_STOPS = 16;

    static Material shared, sharedClamped;

    readonly AssetHandleWrapperPool _assetHandleWrapperPool = new();
    Material m_DynamicMaterial;
    int ownRevision;

    /// <summary>Always its own, whatever the template names.</summary>
    public override Material Material
    {
        get => m_DynamicMaterial == null ? CreateDynamicMaterial() : m_DynamicMaterial;
        set { }
    }

    Material CreateDynamicMaterial()
    {
        // The asset is located before loading, and the shader found by name steps in when it is
        // missing or fails to load.
        var shader = AssetSystem.Locate(FigmaShaderPath) != null ? _assetHandleWrapperPool.LoadAssetSync<Shader>(FigmaShaderPath) : null;
        m_DynamicMaterial = new Material(shader == null ? Shader.Find("UI/Shape") : shader) { Flags = ObjectFlags.DontSave };
        // Taken after the setup, so a new material counts as untouched.
        ownRevision = m_DynamicMaterial.Revision;
        return m_DynamicMaterial;
    }

    protected override Material PrepareMaterial(Material material)
    {
        // A gradient style without any colours is treated as if there were no gradient.
        bool fill = m_Fill != FillStyle.Solid && IsUsable(m_FillGradient), stroke = m_StrokeFill != FillStyle.Solid && IsUsable(m_StrokeGradient);
        // Somebody else has written onto it.
        bool isTouched = material.Revision != ownRevision;
        if (!fill && !stroke && !isTouched)
            return base.PrepareMaterial(Shared(material.Shader, m_ImageScaleMode == ImageScaleMode.Fit));

        // Everything is written each time, as the own material may still hold values from an
        // earlier state.
        material.SetVector("_StrokeColor", AsVector(m_StrokeColor));
        material.SetFloat("_StrokeWidth", m_StrokeWidth);
        material.SetVector("_FillColor", AsVector(m_FillColor));
        material.SetVector("_ArcAngleRangeInnerRadius", ArcAndHole);
        material.SetVector("_CornerRadius", ShaderRadii);
        material.SetKeyword("STROKE", m_StrokeWidth > 0);
        material.SetKeyword("LINEAR_GRADIENT", fill && m_Fill == FillStyle.LinearGradient);
        material.SetKeyword("RADIAL_GRADIENT", fill && m_Fill == FillStyle.RadialGradient);
        material.SetKeyword("STROKE_GRADIENT_LINEAR", stroke && m_StrokeFill == FillStyle.LinearGradient);
        material.SetKeyword("STROKE_GRADIENT_RADIAL", stroke && m_StrokeFill == FillStyle.RadialGradient);
        material.SetKeyword("SHAPE_RECTANGLE", m_Shape == ShapeType.Rectangle);
        material.SetKeyword("SHAPE_ELLIPSE", m_Shape == ShapeType.Ellipse);
        material.SetKeyword("SHAPE_STAR", m_Shape == ShapeType.Star);
        material.SetKeyword("ARC_ANGLE_RANGE", m_EllipseArcAngleRange.Y < FullArc);
        material.SetKeyword("CLAMP_TEXTURE", m_ImageScaleMode == ImageScaleMode.Fit);
        if (fill)
            SetGradientProperties(material);
        if (stroke)
            SetStrokeGradientProperties(material);
        // The writes above must not pass for somebody else's. After a foreign write the old number
        // stays, so the image keeps to its own material from then on.
        if (!isTouched)
            ownRevision = material.Revision;
        return base.PrepareMaterial(material);
    }

    /// <summary>
    /// Keeps one material for each clamp setting and makes a new one when the shader differs.
    /// Nothing that belongs to a single image may be written to it, as it would show in the others.
    /// </summary>
    static Material Shared(Shader shader, bool clamped)
    {
        // A reference to the static field, so the assignment below fills the field itself.
        ref var material = ref clamped ? ref sharedClamped : ref shared;
        if (material != null && ReferenceEquals(material.Shader, shader))
            return material;
        material = new Material(shader) { Name = "Shapes", Flags = ObjectFlags.DontSave };
        material.SetKeyword("PACKED", true);
        material.SetKeyword("CLAMP_TEXTURE", clamped);
        return material;
    }

    static bool IsUsable(Gradient gradient) => gradient is { Colors.Count: > 0 };

    void SetGradientProperties(Material material) =>
        SetGradient(material, "_", m_FillGradient, EnsureGradientHandles(m_GradientHandlePositions, m_Fill));

    void SetStrokeGradientProperties(Material material) =>
        SetGradient(material, "_Stroke", m_StrokeGradient, EnsureGradientHandles(m_StrokeGradientHandlePositions, m_StrokeFill));

    static void SetGradient(Material material, string prefix, Gradient gradient, Vector2[] handles)
    {
        Span<Vector4> colors = stackalloc Vector4[MAX_GRADIENT_STOPS], stops = stackalloc Vector4[MAX_GRADIENT_STOPS / 4];
        // Stack memory isn't sure to be zero, and the unused places are sent along too.
        colors.Clear();
        stops.Clear();
        int count = Math.Min(gradient.Colors.Count, MAX_GRADIENT_STOPS);
        for (int i = 0; i < count; i++)
        {
            var key = gradient.Colors[i];
            float time = Math.Clamp(key.Time, 0, 1);
            // The alpha is read from the whole gradient at this time and replaces the one in the
            // colour key.
            colors[i] = AsVector(key.Color.WithAlpha(gradient.Evaluate(time).A));
            // Four times to a vector: stop 5 lands in the second component of the second vector.
            stops[i / 4][i % 4] = time;
        }
        Span<Vector4> places = stackalloc Vector4[4];
        places.Clear();
        float[] numbers = GetFloatArray(handles);
        // Two points to a vector, so the third handle fills the first half of the second one; at
        // most eight points fit.
        for (int i = 0; i < Math.Min(numbers.Length, 16); i++)
            places[i / 4][i % 4] = numbers[i];
        material.SetArray(prefix + "GradientColors", colors);
        material.SetArray(prefix + "GradientStops", stops);
        material.SetArray(prefix + "GradientHandlePositions", places);
        material.SetFloat(prefix + "GradientNumStops", count);
    }

    /// <summary>
    /// Radial: the centre, then a point to each side of it that spans the radii. Linear: from 0 to
    /// 1 along X, with the end repeated as the third point.
    /// </summary>
    public static Vector2[] GetDefaultGradientHandles(FillStyle style) =>
        style == FillStyle.RadialGradient ? [new(0.5f, 0.5f), new(1, 0.5f), new(0.5f, 1)] : [new(0, 0), new(1, 0), new(1, 0)];

    /// <summary>A radial gradient needs three points that aren't in one line.</summary>
    public static Vector2[] EnsureGradientHandles(Vector2[] handles, FillStyle style)
    {
        if (handles is not { Length: > 2 })
            return GetDefaultGradientHandles(style);
        Vector2 a = handles[1] - handles[0], b = handles[2] - handles[0];
        // Equal products mean that both directions from the first handle lie in one line: (0,0),
        // (1,0), (1,0) gives 0 = 0 and is replaced for a radial gradient, but kept for a linear
        // one.
        return style == FillStyle.RadialGradient && a.X * b.Y == a.Y * b.X ? GetDefaultGradientHandles(style) : handles;
    }

    public static float[] GetFloatArray(Vector2[] points)
    {
        var numbers = new float[points.Length * 2];
        for (int i = 0; i < points.Length; i++)
            (numbers[i * 2], numbers[i * 2 + 1]) = (points[i].X, points[i].Y);
        return numbers;
    }

    static Vector4 AsVector(Color c) => new(c.R, c.G, c.B, c.A);

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        _assetHandleWrapperPool.Destroy();
        // Only a material that still bears the flag set in CreateDynamicMaterial is destroyed.
        if (m_DynamicMaterial != null && m_DynamicMaterial.Flags == ObjectFlags.DontSave)
            Destroy(m_DynamicMaterial);
        m_DynamicMaterial = null;
    }
}
