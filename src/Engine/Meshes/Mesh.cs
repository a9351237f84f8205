using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;

namespace Engine;

/// <summary>
/// Triangles to draw, over plain arrays. After changing the arrays of <see cref="Data"/> call <see cref="Changed"/>.
/// </summary>
public sealed class Mesh : EngineObject
{
    GpuMesh gpu;
    (int First, int Count)[] submeshes = [];
    Bounds[] boneBounds;
    Bounds bounds;
    bool stale = true, uploadNeeded = true;

    // Made when somebody asks for a shape by its name.
    Dictionary<string, int> shapeIndices;
    int indexedShapes;

    public Mesh() : this(new MeshData()) { }

    public Mesh(MeshData data)
    {
        Data = data;
        Name = data.Name;
    }

    public MeshData Data { get; private set; }

    /// <summary>Counts up with every change.</summary>
    public int Revision { get; private set; }

    public int VertexCount => Data.Positions.Length;

    public int SubmeshCount => Data.Submeshes.Count;

    public int ShapeCount => Data.Shapes.Count;

    public string ShapeName(int index) => Data.Shapes[index].Name;

    /// <summary>-1 for a name that it doesn't have.</summary>
    public int ShapeIndex(string name)
    {
        if (shapeIndices == null || indexedShapes != ShapeCount)
        {
            shapeIndices = [];
            for (indexedShapes = 0; indexedShapes < ShapeCount; indexedShapes++)
                shapeIndices.TryAdd(ShapeName(indexedShapes) ?? "", indexedShapes);
        }
        return shapeIndices.TryGetValue(name ?? "", out int index) ? index : -1;
    }

    /// <summary>Around all vertices at rest.</summary>
    public Bounds Bounds
    {
        get
        {
            Measure();
            return bounds;
        }
        set
        {
            Measure();
            bounds = value;
        }
    }

    /// <summary>Exchanges all arrays.</summary>
    public void SetData(MeshData data)
    {
        Data = data;
        Changed();
    }

    public void Changed()
    {
        stale = uploadNeeded = true;
        boneBounds = null;
        shapeIndices = null;
        restPoints = null;
        Revision++;
    }

    void Measure()
    {
        if (!stale)
            return;
        stale = false;
        bounds = Around(Data.Positions);
        submeshes = new (int, int)[Data.Submeshes.Count];
        int first = 0;
        for (int i = 0; i < submeshes.Length; i++)
        {
            submeshes[i] = (first, Data.Submeshes[i].Length);
            first += Data.Submeshes[i].Length;
        }
    }

    static Bounds Around(ReadOnlySpan<Vector3> points)
    {
        if (points.Length == 0)
            return default;
        Vector3 min = points[0], max = min;
        foreach (var p in points)
        {
            min = Vector3.Min(min, p);
            max = Vector3.Max(max, p);
        }
        return Bounds.Between(min, max);
    }

    internal (int First, int Count) Submesh(int index)
    {
        Measure();
        return submeshes[index];
    }

    /// <summary>For each bone the box, in the bone's space, around what it moves; negative where it moves nothing.</summary>
    internal Bounds[] BoneBounds
    {
        get
        {
            if (boneBounds != null)
                return boneBounds;
            int count = Data.BindPoses.Length;
            var min = new Vector3[count];
            var max = new Vector3[count];
            Array.Fill(min, new Vector3(float.MaxValue));
            Array.Fill(max, new Vector3(float.MinValue));
            for (int i = 0; i < Data.Weights.Length; i++)
            {
                var w = Data.Weights[i];
                Take(w.Bone0, w.Weight0, i);
                Take(w.Bone1, w.Weight1, i);
                Take(w.Bone2, w.Weight2, i);
                Take(w.Bone3, w.Weight3, i);
            }
            boneBounds = new Bounds[count];
            for (int i = 0; i < count; i++)
                boneBounds[i] = min[i].X > max[i].X ? new(default, new(-1)) : Bounds.Between(min[i], max[i]);
            return boneBounds;

            void Take(int bone, float weight, int vertex)
            {
                if (weight < 0.05f || bone >= count)
                    return;
                var p = Vector3.Transform(Data.Positions[vertex], Data.BindPoses[bone]);
                min[bone] = Vector3.Min(min[bone], p);
                max[bone] = Vector3.Max(max[bone], p);
            }
        }
    }

    /// <summary>Normals from the triangles; vertices at the same place share theirs.</summary>
    public void RecalculateNormals()
    {
        var at = Data.Positions;
        var sums = new Dictionary<Vector3, Vector3>(at.Length);
        foreach (var indices in Data.Submeshes)
            for (int i = 0; i + 2 < indices.Length; i += 3)
            {
                Vector3 a = at[indices[i]], b = at[indices[i + 1]], c = at[indices[i + 2]];
                var n = Vector3.Cross(b - a, c - a);
                sums[a] = sums.GetValueOrDefault(a) + n;
                sums[b] = sums.GetValueOrDefault(b) + n;
                sums[c] = sums.GetValueOrDefault(c) + n;
            }
        Data.Normals = new Vector3[at.Length];
        for (int i = 0; i < at.Length; i++)
        {
            var n = sums.GetValueOrDefault(at[i]);
            Data.Normals[i] = n.LengthSquared() > 1e-20f ? Vector3.Normalize(n) : Vector3.UnitY;
        }
        Changed();
    }

    MeshPoint[] restPoints;

    /// <summary>Shared: not to be written to.</summary>
    internal MeshPoint[] RestPoints => restPoints ??= Points();

    internal MeshPoint[] Points()
    {
        var points = new MeshPoint[Data.Positions.Length];
        bool hasNormals = Data.Normals.Length == points.Length;
        for (int i = 0; i < points.Length; i++)
            points[i] = new() { Position = Data.Positions[i], Normal = hasNormals ? Data.Normals[i] : Vector3.UnitY };
        return points;
    }

    internal GpuMesh Prepare(CommandList list)
    {
        ThrowIfDestroyed();
        if (uploadNeeded)
            Upload(list);
        return gpu;
    }

    void Upload(CommandList list)
    {
        uploadNeeded = false;
        var mesh = gpu ??= new();
        var points = Points();
        var corners = new MeshCorner[points.Length];
        for (int i = 0; i < corners.Length; i++)
        {
            ref var c = ref corners[i];
            c.Color = i < Data.Colors.Length ? Data.Colors[i] : uint.MaxValue;
            if (i < Data.Uv.Length)
                c.Uv = Data.Uv[i];
            if (i < Data.Uv2.Length)
                c.Uv2 = Data.Uv2[i];
            if (i >= Data.Weights.Length)
                continue;
            var w = Data.Weights[i];
            (c.Bone0, c.Bone1, c.Bone2, c.Bone3) = (w.Bone0, w.Bone1, w.Bone2, w.Bone3);
            c.Weight1 = Whole(w.Weight1);
            c.Weight2 = Whole(w.Weight2);
            c.Weight3 = Whole(w.Weight3);
            c.Weight0 = (ushort)Math.Max(65535 - c.Weight1 - c.Weight2 - c.Weight3, 0);
        }
        int total = 0;
        foreach (var part in Data.Submeshes)
            total += part.Length;
        var indices = new int[total];
        total = 0;
        foreach (var part in Data.Submeshes)
        {
            part.CopyTo(indices, total);
            total += part.Length;
        }
        list.Upload(gl => mesh.Upload(gl, points, corners, indices));
    }

    static ushort Whole(float weight) => (ushort)(Math.Clamp(weight, 0, 1) * 65535 + 0.5f);

    protected override void OnDestroyed()
    {
        if (gpu is { } gone)
            Drawing.Free(gone.Free);
        gpu = null;
    }

    protected internal override EngineObject CopyAsset()
    {
        using var stream = new MemoryStream();
        Data.Write(stream);
        stream.Position = 0;
        return new Mesh(MeshData.Read(stream)) { Name = Name };
    }

    internal sealed class Loader : AssetLoader
    {
        public override object Prepare(string path, byte[] bytes) => MeshData.Read(new MemoryStream(bytes));

        public override EngineObject Create(AssetSource source, object prepared) => new Mesh((MeshData)prepared);
    }
}
