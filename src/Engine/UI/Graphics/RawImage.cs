using System.Numerics;

namespace Engine;

/// <summary>Draws a whole texture, such as a render target.</summary>
public class RawImage : Graphic
{
    [Authored] Texture texture;
    [Authored] Rect uvRect = new(0, 0, 1, 1);
    [Authored] float radius;

    public Texture Texture
    {
        get => texture;
        set
        {
            if (ReferenceEquals(texture, value))
                return;
            texture = value;
            SetVerticesDirty();
            SetMaterialDirty();
        }
    }

    /// <summary>The part of the texture that is shown, as fractions; beyond 1 it repeats if the texture does.</summary>
    public Rect UvRect
    {
        get => uvRect;
        set
        {
            uvRect = value;
            SetVerticesDirty();
        }
    }

    public float Radius
    {
        get => radius;
        set
        {
            radius = value;
            SetVerticesDirty();
        }
    }

    public override Texture MainTexture => texture != null ? texture : Texture2D.White;

    public void SetNativeSize()
    {
        if (texture == null)
            return;
        Rect.AnchorMax = Rect.AnchorMin;
        Rect.SizeDelta = new(texture.Width * uvRect.Width, texture.Height * uvRect.Height);
    }

    protected internal override void Fill(MeshBuilder mesh) =>
        RoundMesh.Fill(mesh, Rect.Rect, uvRect, new Vector4(radius), 0, Color.Pack());
}
