namespace Engine;

/// <summary>Draws a rigid mesh.</summary>
public sealed class MeshRenderer : Renderer
{
    public Mesh Mesh;

    public override Bounds Bounds => Mesh == null ? new(Transform.Position, default) : Mesh.Bounds.Transformed(Transform.LocalToWorld);

    internal override GpuMesh PrepareMesh(CommandList list) => Mesh == null ? null : Mesh.Prepare(list);

    internal override int SubmeshCount => Mesh.SubmeshCount;

    internal override (int First, int Count) Submesh(int index) => Mesh.Submesh(index);
}
