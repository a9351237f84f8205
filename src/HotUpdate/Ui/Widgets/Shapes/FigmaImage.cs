using System;
using System.Numerics;

public enum ShapeType { Rectangle, Ellipse, Star }

public enum FillStyle { Solid, LinearGradient, RadialGradient }

public enum StrokePositionType { Inside, Outside, Center }

public enum ImageScaleMode { Fill, Fit, Stretch, Tile }

/// <summary>
/// Draws flat shapes with a stroke, gradients and a picture from four vertices; the shader does the rest. Plain shapes carry all they need
/// in their vertices and share one draw; gradients, and what others write onto <see cref="Material"/>, take one each.
/// </summary>
public partial class FigmaImage : ShapeGraphic
{
    public const string FigmaShaderPath = "Assets/IncludeRes/ExportBundle/aba_shaders/ProjectShader/2D/FigmaImageShader.shader";
    public const float FullArc = 6.2831855f;

    [Authored] ShapeType m_Shape;
    [Authored] Color m_StrokeColor = Color.White, m_FillColor = Color.White;
    [Authored] float m_StrokeWidth;
    [Authored] Vector4 m_CornerRadius;
    [Authored] StrokePositionType m_StrokePosition;
    [Authored] FillStyle m_Fill, m_StrokeFill;
    [Authored] ImageScaleMode m_ImageScaleMode;
    [Authored] float m_EllipseInnerRadius = 1;
    [Authored] Vector2 m_EllipseArcAngleRange = new(0, FullArc);
    [Authored] Vector3[] m_ImageTransform;
    [Authored] float m_ImageScaleFactor = 1;
    [Authored] Gradient m_FillGradient, m_StrokeGradient;
    [Authored] Vector2[] m_GradientHandlePositions = GetDefaultGradientHandles(FillStyle.LinearGradient);
    [Authored] Vector2[] m_StrokeGradientHandlePositions = GetDefaultGradientHandles(FillStyle.LinearGradient);

    public ShapeType Shape { get => m_Shape; set => Set(ref m_Shape, value); }
    public Color StrokeColor { get => m_StrokeColor; set => Set(ref m_StrokeColor, value); }
    public Color FillColor { get => m_FillColor; set => Set(ref m_FillColor, value); }

    /// <summary>Drawn inwards from the edge.</summary>
    public new float StrokeWidth { get => m_StrokeWidth; set => Set(ref m_StrokeWidth, value); }

    /// <summary>Upper left, upper right, lower right, lower left.</summary>
    public Vector4 CornerRadius { get => m_CornerRadius; set => Set(ref m_CornerRadius, value); }
    public StrokePositionType StrokePosition { get => m_StrokePosition; set => Set(ref m_StrokePosition, value); }
    public new FillStyle Fill { get => m_Fill; set => Set(ref m_Fill, value); }
    public FillStyle StrokeFill { get => m_StrokeFill; set => Set(ref m_StrokeFill, value); }
    public ImageScaleMode ScaleMode { get => m_ImageScaleMode; set => Set(ref m_ImageScaleMode, value); }

    /// <summary>Size of the hole as a part of the ellipse; 0 and 1 leave none.</summary>
    public float EllipseInnerRadius { get => m_EllipseInnerRadius; set => Set(ref m_EllipseInnerRadius, value); }

    /// <summary>In radians, clockwise from the right.</summary>
    public Vector2 EllipseArcAngleRange { get => m_EllipseArcAngleRange; set => Set(ref m_EllipseArcAngleRange, value); }

    /// <summary>For a stretched picture: (width, 0, left), (0, height, top) as parts of it.</summary>
    public Vector3[] ImageTransform { get => m_ImageTransform; set => Set(ref m_ImageTransform, value); }
    public float ImageScaleFactor { get => m_ImageScaleFactor; set => Set(ref m_ImageScaleFactor, value); }
    public Gradient FillGradient { get => m_FillGradient; set => Set(ref m_FillGradient, value); }
    public Gradient StrokeGradient { get => m_StrokeGradient; set => Set(ref m_StrokeGradient, value); }

    /// <summary>Start, end and side of the gradient in the unit square.</summary>
    public Vector2[] GradientHandlePositions { get => m_GradientHandlePositions; set => Set(ref m_GradientHandlePositions, value); }
    public Vector2[] StrokeGradientHandlePositions { get => m_StrokeGradientHandlePositions; set => Set(ref m_StrokeGradientHandlePositions, value); }

    void Set<T>(ref T field, T value)
    {
        field = value;
        SetMaterialDirty();
        SetVerticesDirty();
    }
}

/// <summary>Frees the word "Fill" for the paint.</summary>
public abstract class ShapeGraphic : Image
{
    protected sealed override void Fill(MeshBuilder mesh) => WriteShape(mesh);

    protected abstract void WriteShape(MeshBuilder mesh);
}
