namespace Engine;

/// <summary>Triangles of a canvas's kind that stand in the scene by themselves: text, pictures, trails. The materials come with the geometry.</summary>
public class GeometryRenderer : Renderer
{
    readonly GeometryMesh mesh = new();

    [Runtime] public UiGeometry Geometry = new();

    /// <summary>Around the geometry, in the object's own space.</summary>
    [Runtime] public Bounds LocalBounds = new(default, new(1));

    public GeometryRenderer() => CastsShadow = false;

    public override Bounds Bounds => LocalBounds.Transformed(Transform.LocalToWorld);

    internal override GpuMesh PrepareMesh(CommandList list) => Geometry == null ? null : mesh.Prepare(Geometry, list);

    internal override int SubmeshCount => 0;

    internal override (int First, int Count) Submesh(int index) => default;

    internal override bool HasSrgbColors => true;
}
