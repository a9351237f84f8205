/*
 * Holds the vertex array and buffers that a draw reads, and fills them through OpenGL. Upload and
 * UploadUi give a mesh data of its own; Over makes one that takes corners and indices from
 * another, with points from UploadPoints or BorrowPoints. The other must be uploaded first, since
 * both do nothing while it has no indices. Arrays and buffers are made on first use and keep their
 * numbers until Free, which the finalizer leaves to a queue.
 */
using System;
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>The corner of a mesh as the shaders read it, but for its place and normal, which shapes may move.</summary>
[StructLayout(LayoutKind.Sequential)]
struct MeshCorner
{
    /// <summary>
    /// SetCorners holds these offsets as plain numbers: Uv at 0, Uv2 at 8, Color at 16, bones at
    /// 20, weights at 28, 36 bytes in all. Whoever moves a field must change them there.
    /// </summary>
    public Vector2 Uv, Uv2;
    public uint Color;
    public ushort Bone0, Bone1, Bone2, Bone3;
    public ushort Weight0, Weight1, Weight2, Weight3;
}

[StructLayout(LayoutKind.Sequential)]
struct MeshPoint
{
    public Vector3 Position, Normal;
}

/// <summary>The graphics side of a mesh or of a canvas's triangles.</summary>
sealed unsafe class GpuMesh
{
    uint array, points, corners, indices;
    int indexCount, heldBy;
    GpuMesh shared;

    public uint Array => array;

    public bool IsOver(GpuMesh mesh) => ReferenceEquals(shared, mesh);

    /// <summary>Whether these indices have arrived.</summary>
    public bool Has(int first, int count) => array != 0 && first + count <= (shared ?? this).indexCount;

    /// <summary>A slow picture still shows it: what changes has to become another mesh.</summary>
    public bool IsHeld => Drawing.IsHeldBy(heldBy);

    public void Hold(int slowPicture)
    {
        heldBy = slowPicture;
        // The shared corners and indices are drawn too, so their owner has to stay as it is.
        shared?.Hold(slowPicture);
    }

    /// <summary>A mesh with points of its own that borrows all the rest.</summary>
    public static GpuMesh Over(GpuMesh mesh) => new() { shared = mesh };

    public void Upload(GL gl, ReadOnlySpan<MeshPoint> pointData, ReadOnlySpan<MeshCorner> cornerData, ReadOnlySpan<int> indexData)
    {
        Begin(gl);
        UploadPoints(gl, pointData);
        Fill(gl, BufferTargetARB.ArrayBuffer, ref corners, cornerData, BufferUsageARB.StaticDraw);
        SetCorners(gl);
        Fill(gl, BufferTargetARB.ElementArrayBuffer, ref indices, indexData, BufferUsageARB.StaticDraw);
        indexCount = indexData.Length;
    }

    /// <summary>New places and normals for the same triangles.</summary>
    public void UploadPoints(GL gl, ReadOnlySpan<MeshPoint> data)
    {
        // Leaving before Begin makes no array, so Has stays false and a later call still counts as
        // the first.
        if (shared is { indexCount: 0 })
            return;
        bool first = array == 0;
        Begin(gl);
        Fill(gl, BufferTargetARB.ArrayBuffer, ref points, data, BufferUsageARB.DynamicDraw);
        uint stride = (uint)sizeof(MeshPoint);
        Attribute(gl, 0, 3, VertexAttribPointerType.Float, false, stride, 0);
        Attribute(gl, 1, 3, VertexAttribPointerType.Float, false, stride, 12);
        if (first && shared != null)
        {
            // The vertex array remembers where its attributes and indices come from, so borrowing
            // once is enough: Fill puts new data into a buffer under the same number.
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, shared.corners);
            SetCorners(gl);
            gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, shared.indices);
        }
    }

    /// <summary>Takes places and normals from a buffer that holds those of many meshes.</summary>
    public void BorrowPoints(GL gl, uint buffer, int first)
    {
        if (shared.indexCount == 0)
            return;
        bool created = array == 0;
        Begin(gl);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        uint stride = (uint)sizeof(MeshPoint);
        // With first = 100, places begin at byte 2400 and normals at 2412, so the shared indices
        // count from this mesh's own first point. The buffer isn't kept in points, so Free leaves
        // it alone.
        Attribute(gl, 0, 3, VertexAttribPointerType.Float, false, stride, first * sizeof(MeshPoint));
        Attribute(gl, 1, 3, VertexAttribPointerType.Float, false, stride, first * sizeof(MeshPoint) + 12);
        if (!created)
            return;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, shared.corners);
        SetCorners(gl);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, shared.indices);
    }

    static void SetCorners(GL gl)
    {
        uint stride = (uint)sizeof(MeshCorner);
        Attribute(gl, 2, 2, VertexAttribPointerType.Float, false, stride, 0);
        Attribute(gl, 3, 4, VertexAttribPointerType.UnsignedByte, true, stride, 16);
        Attribute(gl, 4, 2, VertexAttribPointerType.Float, false, stride, 8);
        gl.EnableVertexAttribArray(6);
        // The integer form hands bone numbers over as they are, where VertexAttribPointer would
        // make floats of them. Weights are normalized: 65535 becomes 1.
        gl.VertexAttribIPointer(6, 4, VertexAttribIType.UnsignedShort, stride, (void*)20);
        Attribute(gl, 7, 4, VertexAttribPointerType.UnsignedShort, true, stride, 28);
    }

    public void UploadUi(GL gl, ReadOnlySpan<UiVertex> vertices, ReadOnlySpan<int> indexData)
    {
        Begin(gl);
        // Whole vertices stand in points, without a separate corners buffer. The offsets must
        // match UiVertex, and attributes 2 and 4 carry four numbers here instead of two.
        Fill(gl, BufferTargetARB.ArrayBuffer, ref points, vertices, BufferUsageARB.StreamDraw);
        uint stride = (uint)sizeof(UiVertex);
        Attribute(gl, 0, 3, VertexAttribPointerType.Float, false, stride, 0);
        Attribute(gl, 3, 4, VertexAttribPointerType.UnsignedByte, true, stride, 12);
        Attribute(gl, 2, 4, VertexAttribPointerType.Float, false, stride, 16);
        Attribute(gl, 4, 4, VertexAttribPointerType.Float, false, stride, 32);
        Attribute(gl, 1, 3, VertexAttribPointerType.Float, false, stride, 48);
        Attribute(gl, 5, 4, VertexAttribPointerType.Float, false, stride, 60);
        Fill(gl, BufferTargetARB.ElementArrayBuffer, ref indices, indexData, BufferUsageARB.StreamDraw);
        indexCount = indexData.Length;
    }

    void Begin(GL gl)
    {
        if (array == 0)
            array = gl.GenVertexArray();
        // Has to come before an index buffer is bound, because that binding is stored in whichever
        // vertex array is current.
        gl.BindVertexArray(array);
    }

    static void Fill<T>(GL gl, BufferTargetARB target, ref uint buffer, ReadOnlySpan<T> data, BufferUsageARB usage) where T : unmanaged
    {
        if (buffer == 0)
            buffer = gl.GenBuffer();
        gl.BindBuffer(target, buffer);
        fixed (T* p = data)
            gl.BufferData(target, (nuint)(data.Length * sizeof(T)), p, usage);
    }

    static void Attribute(GL gl, uint index, int count, VertexAttribPointerType type, bool normalized, uint stride, int offset)
    {
        gl.EnableVertexAttribArray(index);
        gl.VertexAttribPointer(index, count, type, normalized, stride, (void*)offset);
    }

    public void Free(GL gl)
    {
        if (array != 0)
            gl.DeleteVertexArray(array);
        if (points != 0)
            gl.DeleteBuffer(points);
        if (corners != 0)
            gl.DeleteBuffer(corners);
        if (indices != 0)
            gl.DeleteBuffer(indices);
        // Zeros make Has false, keep the finalizer from queueing Free again and let a later upload
        // start afresh.
        array = points = corners = indices = 0;
        indexCount = 0;
    }

    ~GpuMesh()
    {
        // Finalizers run on a thread without the GL context, so this only queues the work; the
        // delegate keeps the object alive until then.
        if (array != 0)
            GpuThread.Abandoned.Enqueue(Free);
    }
}
