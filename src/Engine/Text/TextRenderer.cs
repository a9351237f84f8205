/*
 * Turns one slot of a label's layout into quads for the scene. WorldLabel calls Show whenever its
 * text is refreshed, and Show picks the slot's font or sprite asset and has Write rebuild the
 * geometry. PrepareMesh later compares the material with the one last written and calls Write
 * again if it differs. The quads reach the geometry through SceneTextSink.
 */
using System.Numerics;

namespace Engine;

/// <summary>
/// Draws the characters of a <see cref="WorldLabel"/> that come from one font or sprite asset. Another material may be set at any time.
/// </summary>
public sealed class TextRenderer : GeometryRenderer
{
    public bool IsPart;

    WorldLabel label;
    Texture texture;
    Material drawnWith;
    int slot, materialRevision;

    /// <summary>The font or sprite asset; null while there is nothing to draw.</summary>
    public EngineObject Source { get; private set; }

    internal void Show(WorldLabel label, TextLayout layout, int slot)
    {
        this.label = label;
        this.slot = slot;
        // A label keeps renderers it no longer needs. Their slot lies beyond the layout's, so the
        // source becomes null and Write leaves the geometry empty.
        Source = slot < layout.Slots.Count ? layout.Slots[slot] : null;
        texture = Source switch { FontAsset font => font.Atlas.Texture, SpriteAsset sprites => sprites.Texture, _ => null };
        Write(layout, MaterialInUse);
    }

    /// <summary>
    /// A material set on this renderer wins. Otherwise letters take the label's, and pictures take
    /// their own with the label material's order and stencil states.
    /// </summary>
    Material MaterialInUse =>
        SharedMaterial != null ? SharedMaterial
        : Source is SpriteAsset sprites ? TextMaterial.ForPictures(sprites, label.SharedMaterial)
        : label.SharedMaterial;

    void Write(TextLayout layout, Material material)
    {
        var geometry = Geometry;
        geometry.Vertices.Clear();
        geometry.Indices.Clear();
        geometry.Draws.Clear();
        // Raised even when nothing gets drawn, since the old quads have been cleared by then.
        geometry.Revision++;
        drawnWith = material;
        materialRevision = material == null ? 0 : material.Revision;
        LocalBounds = default;
        if (Source is null)
            return;
        layout.Write(slot, material, new SceneTextSink(geometry));
        // Without vertices the bounds must stay at default; the loop below would leave min at the
        // largest and max at the smallest float.
        if (geometry.Vertices.Count == 0)
            return;
        var min = new Vector3(float.MaxValue);
        var max = new Vector3(float.MinValue);
        foreach (ref readonly var vertex in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(geometry.Vertices))
        {
            min = Vector3.Min(min, vertex.Position);
            max = Vector3.Max(max, vertex.Position);
        }
        LocalBounds = Bounds.Between(min, max);
        // A material may move the whole text.
        if (IsPart)
            LocalBounds.Include(label.Renderer.LocalBounds);
        geometry.Draws.Add(new() { Material = material, Texture = texture, Count = geometry.Indices.Count });
    }

    internal override GpuMesh PrepareMesh(CommandList list)
    {
        if (IsPart && label != null)
            SortingOrder = label.Renderer.SortingOrder;
        // Materials are set and changed behind the label's back.
        if (label != null && Source is not null && Geometry.Draws.Count > 0)
        {
            var material = MaterialInUse;
            // The reference shows that another material was set, the revision that the same one
            // was changed. Either can alter the quads, as the layout writes them with the
            // material.
            if (!ReferenceEquals(material, drawnWith) || material.Revision != materialRevision)
                Write(label.Layout, material);
        }
        return base.PrepareMesh(list);
    }
}

readonly struct SceneTextSink(UiGeometry geometry) : ITextSink
{
    public void Quad(in TextCorner bottomLeft, in TextCorner topLeft, in TextCorner topRight, in TextCorner bottomRight)
    {
        // Taken before the corners are added, so the indices point at this quad: the second one
        // starts at 4 and gets 4, 5, 6 and 4, 6, 7.
        int at = geometry.Vertices.Count;
        geometry.Vertices.Add(bottomLeft.ToVertex());
        geometry.Vertices.Add(topLeft.ToVertex());
        geometry.Vertices.Add(topRight.ToVertex());
        geometry.Vertices.Add(bottomRight.ToVertex());
        geometry.Indices.AddRange([at, at + 1, at + 2, at, at + 2, at + 3]);
    }
}
