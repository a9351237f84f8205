namespace Engine;

/// <summary>Tints a graphic from one edge to the other.</summary>
public sealed class ColorFade : MeshModifier
{
    [Authored] Color from = Color.White, to = Color.White;
    [Authored] bool sideways;

    /// <summary>At the bottom, or at the left.</summary>
    public Color From { get => from; set => Set(ref from, value); }

    /// <summary>At the top, or at the right.</summary>
    public Color To { get => to; set => Set(ref to, value); }

    public bool Sideways { get => sideways; set => Set(ref sideways, value); }

    public override void Modify(MeshBuilder mesh, Graphic graphic)
    {
        var rect = graphic.Rect.Rect;
        foreach (ref var v in mesh.Vertices)
        {
            float t = sideways ? (v.Position.X - rect.X) / rect.Width : (v.Position.Y - rect.Y) / rect.Height;
            v.Color = (Color.Unpack(v.Color) * Color.Lerp(from, to, t)).Pack();
        }
    }
}
