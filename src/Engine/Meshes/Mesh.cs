/*
 * Keeps a MeshData together with what is derived from it: bounds, submesh ranges, bone boxes,
 * grain, shape indices, rest points and the copy on the GPU. These are made when asked for, apart
 * from the bone boxes that the loader brings along, and Changed discards them. Whoever writes to
 * the arrays has to call Changed afterwards, or the old results stay in use. Prepare is the way to
 * drawing: it puts an upload on the command list if one is due and returns the GpuMesh.
 */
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
    /// <summary>
    /// Negative means not yet worked out; zero is a valid result, for a mesh without any area.
    /// </summary>
    float grain = -1;
    /// <summary>
    /// Two flags, because measuring and uploading happen at different times and each clears only
    /// its own.
    /// </summary>
    bool stale = true, uploadNeeded = true;

    /// <summary>Still what a file says.</summary>
    bool isAsRead;

    // Made when somebody asks for a shape by its name.
    Dictionary<string, int> shapeIndices;
    /// <summary>
    /// How many shapes the dictionary was built from, so that shapes added without a call of
    /// Changed are noticed.
    /// </summary>
    int indexedShapes;

    public Mesh() : this(new MeshData()) { }

    /// <summary>
    /// The arrays are taken over, not copied. The name is copied once; SetData leaves it as it is.
    /// </summary>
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
            // The field itself is the counter, so it ends equal to ShapeCount and marks the
            // dictionary as current. With TryAdd the first of equal names wins: "a", "b", "a"
            // gives 0 for "a". A null name counts as "".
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
            // Measuring first clears the stale flag; otherwise the next read would measure and
            // overwrite the value set here. It holds until Changed is called.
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
        // The caller may go on writing to the arrays, so from now on Upload has to copy them
        // before it returns.
        isAsRead = false;
        grain = -1;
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
            // Submeshes of 6 and 12 indices give (0, 6) and (6, 12), matching the joined index
            // list of ArrangedMesh.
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

    /// <summary>As wide as its triangles are, in metres; the larger ones count more.</summary>
    internal float Grain
    {
        get
        {
            if (grain >= 0)
                return grain;
            // The root of the mean area, where each triangle counts by its own area. Areas of 1
            // and 3 give sums of 4 and 10, so the result is the root of 2.5, about 1.58, where a
            // plain mean would give 1.41.
            float areas = 0, squares = 0;
            var points = Data.Positions;
            foreach (int[] corners in Data.Submeshes)
                for (int i = 0; i + 2 < corners.Length; i += 3)
                {
                    var a = points[corners[i]];
                    float area = Vector3.Cross(points[corners[i + 1]] - a, points[corners[i + 2]] - a).Length() / 2;
                    areas += area;
                    squares += area * area;
                }
            return grain = areas > 0 ? MathF.Sqrt(squares / areas) : 0;
        }
    }

    internal int TriangleCount
    {
        get
        {
            Measure();
            // The end of the last range is the number of all indices: (6, 12) ends at 18, which
            // makes 6 triangles.
            return submeshes.Length == 0 ? 0 : (submeshes[^1].First + submeshes[^1].Count) / 3;
        }
    }

    /// <summary>For each bone the box, in the bone's space, around what it moves; negative where it moves nothing.</summary>
    internal Bounds[] BoneBounds => boneBounds ??= AroundBones(Data);

    /// <summary>
    /// Static and without engine objects, so that the loader can run it before there is a Mesh. A
    /// bind pose takes a vertex at rest into the space of its bone.
    /// </summary>
    static Bounds[] AroundBones(MeshData data)
    {
        int count = data.BindPoses.Length;
        var min = new Vector3[count];
        var max = new Vector3[count];
        // The limits start inside out, so the first vertex sets both, and a bone without vertices
        // can be told by a minimum above its maximum.
        Array.Fill(min, new Vector3(float.MaxValue));
        Array.Fill(max, new Vector3(float.MinValue));
        for (int i = 0; i < data.Weights.Length; i++)
        {
            var w = data.Weights[i];
            Take(w.Bone0, w.Weight0, i);
            Take(w.Bone1, w.Weight1, i);
            Take(w.Bone2, w.Weight2, i);
            Take(w.Bone3, w.Weight3, i);
        }
        var boxes = new Bounds[count];
        for (int i = 0; i < count; i++)
            boxes[i] = min[i].X > max[i].X ? new(default, new(-1)) : Bounds.Between(min[i], max[i]);
        return boxes;

        void Take(int bone, float weight, int vertex)
        {
            // A bone that holds a vertex with less than 0.05 doesn't widen its box for it, so such
            // a vertex may stick out. Bone numbers without a bind pose are passed over.
            if (weight < 0.05f || bone >= count)
                return;
            var p = Vector3.Transform(data.Positions[vertex], data.BindPoses[bone]);
            min[bone] = Vector3.Min(min[bone], p);
            max[bone] = Vector3.Max(max[bone], p);
        }
    }

    /// <summary>Normals from the triangles; vertices at the same place share theirs.</summary>
    public void RecalculateNormals()
    {
        var at = Data.Positions;
        // Keyed by exact position: vertices doubled for a seam in the uv or for a hard edge get
        // one common normal, which makes that edge smooth.
        var sums = new Dictionary<Vector3, Vector3>(at.Length);
        foreach (var indices in Data.Submeshes)
            for (int i = 0; i + 2 < indices.Length; i += 3)
            {
                Vector3 a = at[indices[i]], b = at[indices[i + 1]], c = at[indices[i + 2]];
                // Left at its full length, twice the triangle's area, so that larger triangles
                // count more in the sum.
                var n = Vector3.Cross(b - a, c - a);
                sums[a] = sums.GetValueOrDefault(a) + n;
                sums[b] = sums.GetValueOrDefault(b) + n;
                sums[c] = sums.GetValueOrDefault(c) + n;
            }
        Data.Normals = new Vector3[at.Length];
        for (int i = 0; i < at.Length; i++)
        {
            var n = sums.GetValueOrDefault(at[i]);
            // Vertices that no triangle uses, or whose sum cancels out, point up; normalizing a
            // zero vector would give NaN.
            Data.Normals[i] = n.LengthSquared() > 1e-20f ? Vector3.Normalize(n) : Vector3.UnitY;
        }
        Changed();
    }

    /// <summary>
    /// Changed drops this array instead of refilling it, so an upload still queued keeps the values
    /// it was given.
    /// </summary>
    MeshPoint[] restPoints;

    /// <summary>Shared: not to be written to.</summary>
    internal MeshPoint[] RestPoints
    {
        get
        {
            if (restPoints == null)
                ArrangedMesh.WritePoints(Data, restPoints = new MeshPoint[VertexCount]);
            return restPoints;
        }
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
        // A GpuMesh that is held is not written over: it goes to Drawing.Free, and the new
        // contents get one of their own. Otherwise the same one is filled again.
        if (gpu is { IsHeld: true } held)
        {
            Drawing.Free(held.Free);
            gpu = null;
        }
        // The lambdas below capture this local, since the field may be null or another mesh by the
        // time they run.
        var mesh = gpu ??= new();
        // Where the processor moves the vertices, these are kept anyway.
        var points = Drawing.SkinsOnProcessor && Data.Weights.Length > 0 ? RestPoints : null;
        if (!isAsRead)
        {
            // The arrays may change right after this call, so they are copied here; the lambda
            // touches only the copy.
            var arranged = new ArrangedMesh(Data, points);
            list.Upload(gl => arranged.Upload(gl, mesh));
            return;
        }
        // Nobody writes to these arrays, so the drawing thread can arrange them.
        var data = Data;
        // The local holds on to the present data, should SetData exchange it before this runs.
        list.Upload(gl => new ArrangedMesh(data, points).Upload(gl, mesh));
    }

    protected override void OnDestroyed()
    {
        if (gpu is { } gone)
            Drawing.Free(gone.Free);
        gpu = null;
    }

    protected internal override EngineObject CopyAsset()
    {
        // Writing and reading back gives the copy arrays of its own, so changing one mesh leaves
        // the other alone. Bounds are measured anew.
        using var stream = new MemoryStream();
        Data.Write(stream);
        stream.Position = 0;
        return new Mesh(MeshData.Read(stream)) { Name = Name };
    }

    internal sealed class Loader : AssetLoader
    {
        public override object Prepare(string path, Stream file)
        {
            var data = MeshData.Read(new BufferedStream(file));
            // Walking all weights takes time, so it is done in this step, which may run off the
            // main thread.
            return (data, AroundBones(data));
        }

        public override EngineObject Create(AssetSource source, object prepared)
        {
            var (data, boxes) = ((MeshData, Bounds[]))prepared;
            // Nobody else has this data yet, which is what makes isAsRead true until the first
            // call of Changed.
            return new Mesh(data) { boneBounds = boxes, isAsRead = true };
        }
    }
}
