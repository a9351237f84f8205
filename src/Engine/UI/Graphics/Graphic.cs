using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// A UI element that draws something. Its mesh is asked for when it is dirty and a canvas draws it; it works without a canvas too.
/// </summary>
public abstract class Graphic : Behaviour, IRectListener
{
    static readonly List<IMeshModifier> modifiers = [];
    static Material defaultMaterial;

    [Authored] Color color = Color.White;
    [Authored] Material material;

    readonly MeshBuilder mesh = new();
    Material rendered, prepared;
    int preparedRevision;

    /// <summary>Takes part in what the pointer hits.</summary>
    public bool RaycastTarget = true;

    [Authored] Vector4 raycastPadding;

    /// <summary>How much smaller than the element its touchable part is at the left, bottom, right and top; negative values enlarge it.</summary>
    public Vector4 RaycastPadding
    {
        get => raycastPadding;
        set
        {
            if (raycastPadding == value)
                return;
            raycastPadding = value;
            SetVerticesDirty();
        }
    }

    /// <summary>The part that the pointer hits, in the element's own space.</summary>
    public Rect TouchRect
    {
        get
        {
            var (rect, less) = (Rect.Rect, raycastPadding);
            return new(rect.X + less.X, rect.Y + less.Y, rect.Width - less.X - less.Z, rect.Height - less.Y - less.W);
        }
    }

    /// <summary>Unmasked even below a <see cref="Mask"/>.</summary>
    public bool IgnoresMasks;

    internal bool VerticesDirty = true, MaterialDirty = true;
    internal int MeshVersion;
    internal StencilRole Stencil;

    /// <summary>What UI elements without a material are drawn with.</summary>
    public static Material DefaultMaterial => defaultMaterial ??= new Material(Shader.Find("UI/Default"));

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

    /// <summary>Multiplies what is drawn, beside the element's own colour; not kept in templates.</summary>
    [Runtime] public Color Tint = Color.White;

    /// <summary>Its own material; null draws with the default one.</summary>
    public virtual Material Material
    {
        get => material;
        set
        {
            if (ReferenceEquals(material, value))
                return;
            material = value;
            SetMaterialDirty();
        }
    }

    /// <summary>What the material's "_MainTex" is drawn with.</summary>
    public virtual Texture MainTexture => Texture2D.White;

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>The canvas that it lies on; null while it lies on none.</summary>
    public Canvas Canvas => Rect.Canvas;

    /// <summary>What is really drawn with: below a mask a copy that carries the stencil test.</summary>
    public Material MaterialForRendering
    {
        get
        {
            if (MaterialDirty || prepared == null || rendered == null || prepared.Revision != preparedRevision)
            {
                MaterialDirty = false;
                prepared = Material;
                if (prepared == null)
                    prepared = DefaultMaterial;
                rendered = PrepareMaterial(prepared);
                preparedRevision = prepared.Revision;
            }
            return rendered;
        }
    }

    /// <summary>The triangles as they are now, in the rectangle's space.</summary>
    public MeshBuilder Mesh
    {
        get
        {
            if (!VerticesDirty)
                return mesh;
            VerticesDirty = false;
            MeshVersion++;
            mesh.Clear();
            Fill(mesh);
            Owner.GetAll(modifiers);
            foreach (var modifier in modifiers)
                if (modifier is Component { Enabled: true })
                    modifier.Modify(mesh, this);
            modifiers.Clear();
            mesh.Measure();
            return mesh;
        }
    }

    public void SetVerticesDirty() => VerticesDirty = true;

    public void SetMaterialDirty() => MaterialDirty = true;

    /// <summary>The space that it wants has changed.</summary>
    public virtual void SetLayoutDirty()
    {
        if (Owner is { Transform: RectTransform rect })
            Layout.Changed(rect);
    }

    public void SetAllDirty()
    {
        SetVerticesDirty();
        SetMaterialDirty();
        SetLayoutDirty();
    }

    public virtual void OnRectChanged() => SetVerticesDirty();

    /// <summary>Writes the triangles; the builder is empty.</summary>
    protected internal abstract void Fill(MeshBuilder mesh);

    /// <summary>Answers the material to draw with; called whenever the material is dirty, so it may write properties onto its answer.</summary>
    protected virtual Material PrepareMaterial(Material material) => StencilMaterials.Get(material, Stencil);
}

/// <summary>A component that changes what the graphic beside it draws.</summary>
public interface IMeshModifier
{
    void Modify(MeshBuilder mesh, Graphic graphic);
}
