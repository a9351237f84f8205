namespace Engine;

/// <summary>Draws a rigid mesh.</summary>
public sealed class MeshRenderer : Renderer
{
    /// <summary>Pixels from corner to corner: where they stand closer, nobody sees that there are fewer.</summary>
    const float Fine = 2;

    public Mesh Mesh;

    /// <summary>The same with fewer and fewer triangles, for where it is small on the picture.</summary>
    public Mesh[] Plainer = [];

    Mesh drawn;

    internal override void Fit(float pixels)
    {
        drawn = Mesh;
        float size = Plainer.Length == 0 ? 0 : Bounds.Size.Length() * pixels / Fine;
        foreach (var plainer in Plainer)
            if (size * size < plainer.TriangleCount)
                drawn = plainer;
    }

    public override Bounds Bounds => Mesh == null ? new(Transform.Position, default) : Mesh.Bounds.Transformed(Transform.LocalToWorld);

    internal override GpuMesh PrepareMesh(CommandList list) => Mesh == null ? null : drawn.Prepare(list);

    internal override int SubmeshCount => drawn.SubmeshCount;

    internal override (int First, int Count) Submesh(int index) => drawn.Submesh(index);
}
