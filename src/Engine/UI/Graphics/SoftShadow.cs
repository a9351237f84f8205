using System.Numerics;

namespace Engine;

/// <summary>A wide, faint shadow under a plain or rounded image without a picture.</summary>
public sealed class SoftShadow : Behaviour, IMeshModifier
{
    static readonly MeshBuilder shadow = new();

    [Authored] Color color = new(0.23f, 0.16f, 0.23f, 0.1f);
    [Authored] float blur = 30;
    [Authored] Vector2 offset = new(0, -10);

    public Color Color { get => color; set => Set(ref color, value); }

    /// <summary>How far it fades beyond the edge.</summary>
    public float Blur { get => blur; set => Set(ref blur, value); }

    public Vector2 Offset { get => offset; set => Set(ref offset, value); }

    void Set<T>(ref T field, T value)
    {
        field = value;
        Changed();
    }

    void Changed()
    {
        if (Owner is not null && Owner.Get<Graphic>() is { } graphic)
            graphic.SetVerticesDirty();
    }

    public void Modify(MeshBuilder mesh, Graphic graphic)
    {
        if (!ReferenceEquals(graphic.MainTexture, Texture2D.White))
            return;
        var rect = graphic.Rect.Rect;
        shadow.Clear();
        RoundMesh.Shadow(
            shadow,
            new(rect.X + offset.X, rect.Y + offset.Y, rect.Width, rect.Height),
            graphic is Image image ? image.Radii : default,
            blur,
            color.WithAlpha(color.A * graphic.Color.A));
        mesh.PutBelow(shadow);
    }

    void OnEnable() => Changed();

    void OnDisable() => Changed();
}
