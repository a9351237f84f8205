/*
 * Prepares a mesh whose points are changed by blend shapes and then placed by bones. Where the GPU
 * skins, PrepareMesh uploads the blended points when they change, and DescribeObject writes the
 * bones for the shader. Where the processor does, MoveVertices queues a SkinJob that gives points
 * in world space, and the object's matrix becomes the identity. Both ways take their matrices from
 * Placement, and Bake uses it too for a copy in the object's space. The flag shapesChanged and the
 * mesh's revision tell when blended points are out of date.
 */
using System;
using System.Buffers;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Draws a mesh that follows bones and blend shapes.</summary>
public sealed class SkinnedRenderer : Renderer
{
    [Authored] Mesh mesh;
    /// <summary>
    /// In percent, by shape index. It may be shorter than the mesh's shapes, and the missing ones
    /// count as 0.
    /// </summary>
    [Authored] float[] weights = [];

    /// <summary>One for each of the mesh's bind poses; a missing one leaves its vertices with the object.</summary>
    public Transform[] Bones = [];

    public Transform RootBone;

    /// <summary>
    /// The first has blend shapes applied and waits for bones in the shader; the second has both
    /// applied by the processor.
    /// </summary>
    GpuMesh shaped, moved;
    /// <summary>
    /// Blended points for MoveVertices, in a rented array that is kept until the shape changes.
    /// Null means that the mesh's rest points serve.
    /// </summary>
    MeshPoint[] points;
    /// <summary>
    /// The Moment of the last SkinJob, so that more passes in the same one share its result.
    /// </summary>
    int movedAt;
    bool shapesChanged = true;
    int shapedRevision, measured;
    Bounds bounds;

    public Mesh Mesh
    {
        get => mesh;
        set
        {
            // Setting the same mesh again must not count as a change. The weights stay with their
            // indices when another mesh comes.
            if (ReferenceEquals(mesh, value))
                return;
            mesh = value;
            shapesChanged = true;
            Changes++;
        }
    }

    /// <summary>Counts up when any gets another mesh or another place in the tree.</summary>
    internal static int Changes { get; private set; }

    protected internal override void OnParentChanged() => Changes++;

    /// <summary>0 to 100; an index that the mesh doesn't have reads 0.</summary>
    public float GetShapeWeight(int index) => (uint)index < (uint)weights.Length ? weights[index] : 0;

    public void SetShapeWeight(int index, float weight)
    {
        // An unchanged weight returns early, which saves blending and uploading the points again.
        // The weight isn't held to 0 to 100.
        if (index < 0 || mesh == null || index >= mesh.ShapeCount || GetShapeWeight(index) == weight)
            return;
        if (weights.Length < mesh.ShapeCount)
            Array.Resize(ref weights, mesh.ShapeCount);
        weights[index] = weight;
        shapesChanged = true;
    }

    public void SetShapeWeight(string name, float weight)
    {
        if (mesh != null)
            SetShapeWeight(mesh.ShapeIndex(name), weight);
    }

    /// <summary>
    /// Needs a mesh; callers check for null first. Weights without bind poses, or the reverse, make
    /// it a plain mesh.
    /// </summary>
    bool HasBones => mesh.Data.Weights.Length > 0 && mesh.Data.BindPoses.Length > 0;

    /// <summary>
    /// False when the processor skins: the points arrive moved, and a skinned program would move
    /// them twice.
    /// </summary>
    internal override bool IsSkinned => HasBones && !Drawing.SkinsOnProcessor;

    /// <summary>
    /// Like Submesh, expects a mesh, so ask PrepareMesh first, which gives null without one.
    /// </summary>
    internal override int SubmeshCount => mesh.SubmeshCount;

    internal override (int First, int Count) Submesh(int index) => mesh.Submesh(index);

    public override Bounds Bounds
    {
        get
        {
            if (mesh == null)
                return new(Transform.Position, default);
            if (!HasBones)
                return mesh.Bounds.Transformed(Transform.LocalToWorld);
            // Reused while recording, when many passes ask. Outside of it the bones may still move
            // within the same Moment, so the boxes are measured again.
            if (measured == Drawing.Moment && Drawing.IsRecording)
                return bounds;
            measured = Drawing.Moment;
            bool any = false;
            var boxes = mesh.BoneBounds;
            for (int i = 0; i < boxes.Length; i++)
            {
                // A negative extent marks a bone without a box of its own; including it would
                // spoil the sum.
                if (boxes[i].Extents.X < 0)
                    continue;
                var bone = i < Bones.Length ? Bones[i] : null;
                var box = boxes[i].Transformed(bone == null ? Transform.LocalToWorld : bone.LocalToWorld);
                if (any)
                    bounds.Include(box);
                else
                    bounds = box;
                any = true;
            }
            // Without a usable box it shrinks to a point at the object, and that is kept for the
            // Moment as well.
            return any ? bounds : bounds = new(Transform.Position, default);
        }
    }

    internal override GpuMesh PrepareMesh(CommandList list)
    {
        if (mesh == null || mesh.VertexCount == 0)
            return null;
        var plain = mesh.Prepare(list);
        if (HasBones && Drawing.SkinsOnProcessor)
            return MoveVertices(plain, list);
        // Nothing changed since the last call; shaped is null when no shape has weight, and then
        // the plain mesh is drawn.
        if (!shapesChanged && shapedRevision == mesh.Revision)
            return shaped ?? plain;
        shapesChanged = false;
        // Has to be read before the next line overwrites the revision.
        bool exchanged = shapedRevision != mesh.Revision;
        shapedRevision = mesh.Revision;
        if (!HasShape)
        {
            shaped = null;
            return plain;
        }
        // A held mesh is left as it is and a new one takes its place. The same goes for one that
        // was built over other GPU data.
        if (shaped == null || exchanged || !shaped.IsOver(plain) || shaped.IsHeld)
            shaped = GpuMesh.Over(plain);
        UploadShape(list);
        return shaped;
    }

    void UploadShape(CommandList list)
    {
        // Taken into locals because the upload runs later, when the fields may have changed. For
        // the same reason the rented array goes back through ReturnLater and not at once. It may
        // be longer than the mesh, hence the count.
        var (target, points, count) = (shaped, Shape(), mesh.VertexCount);
        list.Upload(gl => target.UploadPoints(gl, points.AsSpan(0, count)));
        list.ReturnLater(points);
    }

    GpuMesh MoveVertices(GpuMesh plain, CommandList list)
    {
        if (movedAt == Drawing.Moment)
            return moved;
        movedAt = Drawing.Moment;
        if (shapesChanged || shapedRevision != mesh.Revision)
        {
            shapesChanged = false;
            shapedRevision = mesh.Revision;
            // A slow picture may still read them.
            if (points != null && !moved.IsHeld)
                list.ReturnLater(points);
            // The old array went back above unless moved is held; in that case it is let go
            // without returning to the pool.
            points = HasShape ? Shape() : null;
        }
        if (moved == null || !moved.IsOver(plain))
            moved = GpuMesh.Over(plain);
        var poses = mesh.Data.BindPoses;
        int at = list.Bones.Count;
        // Makes room for four vectors per bone: with 30 in the list and 2 bones it grows to 38.
        // The span has to be taken after this, since growing may move the list's storage, and
        // nothing may be added while it is in use. The new places hold no set value until the loop
        // fills them.
        CollectionsMarshal.SetCount(list.Bones, at + poses.Length * 4);
        var matrices = MemoryMarshal.Cast<Vector4, Matrix4x4>(CollectionsMarshal.AsSpan(list.Bones)[at..]);
        for (int i = 0; i < poses.Length; i++)
            matrices[i] = Placement(i, poses[i]);
        // FirstBone counts single vectors here, while DescribeObject counts in threes.
        list.Add(new SkinJob { Output = moved, Points = points ?? mesh.RestPoints, Count = mesh.VertexCount, Weights = mesh.Data.Weights, FirstBone = at });
        return moved;
    }

    bool HasShape => weights.AsSpan(0, Math.Min(weights.Length, mesh.ShapeCount)).ContainsAnyExcept(0f);

    /// <summary>The mesh's points in their present shape, in a rented array, which may be longer.</summary>
    MeshPoint[] Shape()
    {
        // The caller owns the array and has to give it back: Bake does so directly, the others
        // through ReturnLater.
        var points = ArrayPool<MeshPoint>.Shared.Rent(mesh.VertexCount);
        mesh.RestPoints.CopyTo(points, 0);
        for (int s = 0; s < Math.Min(weights.Length, mesh.ShapeCount); s++)
        {
            // At weight 50, an offset of 2 moves the point by 1. Shapes add up, so their order
            // makes no real difference.
            float weight = weights[s] / 100;
            if (weight == 0)
                continue;
            var shape = mesh.Data.Shapes[s];
            // A shape lists just the points that it moves; Vertices tells which. Normals may be
            // shorter, and the sums aren't brought back to length one here.
            for (int i = 0; i < shape.Vertices.Length; i++)
            {
                ref var point = ref points[shape.Vertices[i]];
                point.Position += shape.Positions[i] * weight;
                if (i < shape.Normals.Length)
                    point.Normal += shape.Normals[i] * weight;
            }
        }
        return points;
    }

    internal override ObjectBlock DescribeObject(CommandList list)
    {
        var block = base.DescribeObject(list);
        if (!HasBones)
            return block;
        if (Drawing.SkinsOnProcessor)
        {
            // The vertices come in the world's space already.
            block.Object = Matrix4x4.Identity;
            return block;
        }
        var poses = mesh.Data.BindPoses;
        int at = list.Bones.Count;
        // Counts in bones of three vectors, so the list's length has to be a multiple of three at
        // this point.
        block.FirstBone = at / 3;
        CollectionsMarshal.SetCount(list.Bones, at + poses.Length * 3);
        var rows = CollectionsMarshal.AsSpan(list.Bones)[at..];
        for (int i = 0; i < poses.Length; i++)
        {
            // Transposing puts the shift into the fourth numbers of the first three rows. The last
            // row is then (0, 0, 0, 1) and is left out, which saves a quarter of the room.
            var m = Matrix4x4.Transpose(Placement(i, poses[i]));
            rows[i * 3] = m.X;
            rows[i * 3 + 1] = m.Y;
            rows[i * 3 + 2] = m.Z;
        }
        return block;
    }

    /// <summary>
    /// The bind pose takes a point from the mesh into the bone's space, then the bone takes it into
    /// the world. Without a bone the pose is skipped too, so the point follows the object.
    /// </summary>
    Matrix4x4 Placement(int bone, in Matrix4x4 pose)
    {
        var t = bone < Bones.Length ? Bones[bone] : null;
        return t == null ? Transform.LocalToWorld : pose * t.LocalToWorld;
    }

    /// <summary>
    /// Writes the present shape, bones and blend shapes included, into a mesh in this object's own space. Works on a switched-off renderer too.
    /// </summary>
    public void Bake(Mesh into)
    {
        if (mesh == null)
        {
            into.SetData(new MeshData());
            return;
        }
        Posing.Apply();
        var source = mesh.Data;
        var points = Shape();
        int count = mesh.VertexCount;
        // Arrays of the right length are written over, so baking into the same mesh again and
        // again doesn't allocate them anew.
        var positions = into.Data.Positions.Length == count ? into.Data.Positions : new Vector3[count];
        var normals = into.Data.Normals.Length == count ? into.Data.Normals : new Vector3[count];
        if (HasBones)
        {
            var toLocal = Transform.WorldToLocal;
            var placements = new Matrix4x4[source.BindPoses.Length];
            // Placement ends in the world; the last factor brings it back into the object's space.
            for (int i = 0; i < placements.Length; i++)
                placements[i] = Placement(i, source.BindPoses[i]) * toLocal;
            for (int i = 0; i < count; i++)
            {
                var w = source.Weights[i];
                // Blends up to four matrices: 0.75 and 0.25 give three parts of the first and one
                // of the second. The weights are expected to add up to 1, as nothing here divides
                // by their sum. Bones with no weight aren't looked up, except for the first.
                var m = placements[w.Bone0] * w.Weight0;
                if (w.Weight1 > 0)
                    m += placements[w.Bone1] * w.Weight1;
                if (w.Weight2 > 0)
                    m += placements[w.Bone2] * w.Weight2;
                if (w.Weight3 > 0)
                    m += placements[w.Bone3] * w.Weight3;
                positions[i] = Vector3.Transform(points[i].Position, m);
                normals[i] = Vector3.Normalize(Vector3.TransformNormal(points[i].Normal, m));
            }
        }
        else
        {
            for (int i = 0; i < count; i++)
                (positions[i], normals[i]) = (points[i].Position, Vector3.Normalize(points[i].Normal));
        }
        // Comes after the last read, because another renter may write to the array from here on.
        ArrayPool<MeshPoint>.Shared.Return(points);
        // Weights, bind poses and shapes are left out, since they are already worked into the
        // points; the result is a plain mesh.
        into.SetData(new MeshData
        {
            Name = source.Name,
            Positions = positions,
            Normals = normals,
            Uv = source.Uv,
            Uv2 = source.Uv2,
            Colors = source.Colors,
            Submeshes = [.. source.Submeshes],
        });
    }
}
