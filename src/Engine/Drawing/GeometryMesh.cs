using System;
using System.Buffers;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The graphics side of a <see cref="UiGeometry"/>.</summary>
sealed class GeometryMesh
{
    readonly GpuMesh gpu = new();
    UiGeometry from;
    int revision;

    public GpuMesh Prepare(UiGeometry geometry, CommandList list)
    {
        if (geometry.Draws.Count == 0)
            return null;
        if (ReferenceEquals(geometry, from) && revision == geometry.Revision)
            return gpu;
        Upload(geometry, list);
        return gpu;
    }

    void Upload(UiGeometry geometry, CommandList list)
    {
        from = geometry;
        revision = geometry.Revision;
        int vertexCount = geometry.Vertices.Count, indexCount = geometry.Indices.Count;
        var vertices = ArrayPool<UiVertex>.Shared.Rent(vertexCount);
        var indices = ArrayPool<int>.Shared.Rent(indexCount);
        CollectionsMarshal.AsSpan(geometry.Vertices).CopyTo(vertices);
        CollectionsMarshal.AsSpan(geometry.Indices).CopyTo(indices);
        var mesh = gpu;
        list.Upload(gl =>
        {
            mesh.UploadUi(gl, vertices.AsSpan(0, vertexCount), indices.AsSpan(0, indexCount));
            ArrayPool<UiVertex>.Shared.Return(vertices);
            ArrayPool<int>.Shared.Return(indices);
        });
    }
}
