/*
 * Lays a blurred copy of the graphic's outline beneath its mesh: Modify builds it with
 * RoundMesh.Shadow and inserts it through PutBelow. Graphics with any other texture than the plain
 * white one are left alone.
 */
using System.Numerics;

namespace Engine;

/// <summary>A wide, faint shadow under a plain or rounded image without a picture.</summary>
public sealed class SoftShadow : MeshModifier
{
    /// <summary>
    /// Shared by all instances, so each Modify must clear, fill and copy it before another begins.
    /// </summary>
    static readonly MeshBuilder shadow = new();

    [Authored] Color color = new(0.23f, 0.16f, 0.23f, 0.1f);
    [Authored] float blur = 30;
    [Authored] Vector2 offset = new(0, -10);

    public Color Color { get => color; set => Set(ref color, value); }

    /// <summary>How far it fades beyond the edge.</summary>
    public float Blur { get => blur; set => Set(ref blur, value); }

    public Vector2 Offset { get => offset; set => Set(ref offset, value); }

    public override void Modify(MeshBuilder mesh, Graphic graphic)
    {
        if (!ReferenceEquals(graphic.MainTexture, Texture2D.White))
            return;
        var rect = graphic.Rect.Rect;
        shadow.Clear();
        // An opaque, unstroked image hides the middle only while the offset stays within the blur,
        // as 10 does within 30.
        RoundMesh.Shadow(
            shadow,
            new(rect.X + offset.X, rect.Y + offset.Y, rect.Width, rect.Height),
            graphic is Image image ? image.Radii : default,
            blur,
            color.WithAlpha(color.A * graphic.Color.A),
            isHollow: graphic is Image { StrokeWidth: <= 0, Type: not ImageType.Filled, Color.A: 1 } && offset.Length() <= blur);
        mesh.PutBelow(shadow);
    }
}
