namespace Engine;

/// <summary>
/// A UI element that draws something. Its mesh is asked for when it is dirty and a canvas draws it; it works without a canvas too.
/// </summary>
public abstract class Graphic : Component, IRectListener
{
    [Authored] Color color = Color.White;
    [Authored] Material material;

    /// <summary>Takes part in what the pointer hits.</summary>
    public bool RaycastTarget = true;

    public Color Color
    {
        get => color;
        set
        {
            if (color == value)
                return;
            color = value;
            SetVerticesDirty();
        }
    }

    /// <summary>Its own material; null draws with the default one.</summary>
    public virtual Material Material
    {
        get => material;
        set
        {
            material = value;
            SetMaterialDirty();
        }
    }

    /// <summary>What the material's "_MainTex" is drawn with.</summary>
    public virtual Texture MainTexture => Texture2D.White;

    internal bool VerticesDirty = true, MaterialDirty = true;

    public void SetVerticesDirty() => VerticesDirty = true;

    public void SetMaterialDirty() => MaterialDirty = true;

    public virtual void SetLayoutDirty() { }

    public virtual void OnRectChanged() => SetVerticesDirty();

    /// <summary>Writes the triangles; the builder is empty.</summary>
    protected internal abstract void Fill(MeshBuilder mesh);
}
