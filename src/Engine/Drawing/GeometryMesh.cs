/*
 * Copies a canvas's geometry while a frame is recorded, for the drawing thread to upload later.
 * Prepare calls Upload only when the geometry object or its revision differs from the last one.
 * Upload puts a PendingUpload on the command list; its Run hands the vertices to the mesh, then
 * gives back the arrays and itself.
 */
using System;
using System.Buffers;
using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>The graphics side of a <see cref="UiGeometry"/>.</summary>
sealed class GeometryMesh
{
    GpuMesh gpu = new();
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
        // A held mesh isn't overwritten: it is freed once nothing recorded before needs it, and a
        // new one takes its place.
        if (gpu.IsHeld)
        {
            Drawing.Free(gpu.Free);
            gpu = new();
        }
        from = geometry;
        revision = geometry.Revision;
        int vertexCount = geometry.Vertices.Count, indexCount = geometry.Indices.Count;
        // Copies, so the geometry may change before Run. Rented arrays can be longer than asked
        // for, hence the counts.
        var vertices = ArrayPool<UiVertex>.Shared.Rent(vertexCount);
        var indices = ArrayPool<int>.Shared.Rent(indexCount);
        CollectionsMarshal.AsSpan(geometry.Vertices).CopyTo(vertices);
        CollectionsMarshal.AsSpan(geometry.Indices).CopyTo(indices);
        if (!uploads.TryDequeue(out var upload))
            upload = new();
        upload.Fill(gpu, vertices, vertexCount, indices, indexCount);
        list.Upload(upload.Go);
    }

    static readonly ConcurrentQueue<PendingUpload> uploads = new();

    /// <summary>What the drawing thread still has to take over. Used again: a canvas may change in every frame.</summary>
    sealed class PendingUpload
    {
        public readonly Action<GL> Go;
        GpuMesh mesh;
        UiVertex[] vertices;
        int[] indices;
        int vertexCount, indexCount;

        /// <summary>
        /// One delegate for life, so reuse allocates none.
        /// </summary>
        public PendingUpload() => Go = Run;

        public void Fill(GpuMesh mesh, UiVertex[] vertices, int vertexCount, int[] indices, int indexCount) =>
            (this.mesh, this.vertices, this.vertexCount, this.indices, this.indexCount) = (mesh, vertices, vertexCount, indices, indexCount);

        void Run(GL gl)
        {
            mesh.UploadUi(gl, vertices.AsSpan(0, vertexCount), indices.AsSpan(0, indexCount));
            ArrayPool<UiVertex>.Shared.Return(vertices);
            ArrayPool<int>.Shared.Return(indices);
            // Emptied before it is queued: from then on the recording side may fill it again.
            Fill(null, null, 0, null, 0);
            uploads.Enqueue(this);
        }
    }
}
