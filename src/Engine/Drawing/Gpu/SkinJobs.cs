/*
 * Moves the points of skinned meshes on the processor and hands them to the graphics side in one
 * shared buffer. Run lays all jobs end to end in one array, lets Move fill each job's stretch,
 * then uploads the whole. Bind afterwards points a job's mesh at its stretch, so it needs the job
 * as it stands in the list after Run.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Threading.Tasks;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>A mesh to be moved by its bones into the world.</summary>
struct SkinJob
{
    public GpuMesh Output;
    public MeshPoint[] Points;
    /// <summary>
    /// Points and Weights must hold at least this many entries; Move goes by it alone.
    /// </summary>
    public int Count;
    public BoneWeight[] Weights;

    /// <summary>Place of its first bone's matrix, in vectors.</summary>
    public int FirstBone;
    /// <summary>
    /// Written by Run and counted in points, not bytes.
    /// </summary>
    public int Offset;
}

/// <summary>
/// Skinning for machines without a graphics card: all cores move the vertices once, for the shadow and every camera,
/// many times faster than the software driver's vertex stage.
/// </summary>
sealed unsafe class SkinJobs
{
    /// <summary>Those of one person: to wake other threads would take longer.</summary>
    const int FewPoints = 24000;

    MeshPoint[] moved = [];
    uint buffer;

    public void Run(GL gl, List<SkinJob> jobs, List<Vector4> bones)
    {
        if (jobs.Count == 0)
            return;
        int total = 0;
        // By reference, so that the offset lands in the list itself and not in a copy. Counts of
        // 100 and 50 give offsets 0 and 100.
        foreach (ref var job in CollectionsMarshal.AsSpan(jobs))
        {
            job.Offset = total;
            total += job.Count;
        }
        // A quarter is spare, so small growth needs no new array: 1000 points make room for 1250.
        // Old points need no copying, as each run moves them anew.
        if (moved.Length < total)
            moved = new MeshPoint[total * 5 / 4];
        // Jobs write to separate stretches and need no lock; the loop returns only when all are
        // done, so the upload sees finished points.
        if (total > FewPoints)
            Parallel.For(0, jobs.Count, i => Move(jobs[i], CollectionsMarshal.AsSpan(bones)));
        else
            foreach (ref readonly var job in CollectionsMarshal.AsSpan(jobs))
                Move(job, CollectionsMarshal.AsSpan(bones));
        if (buffer == 0)
            buffer = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        fixed (void* p = moved)
            gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(total * sizeof(MeshPoint)), p, BufferUsageARB.StreamDraw);
    }

    public void Bind(GL gl, in SkinJob job) => job.Output.BorrowPoints(gl, buffer, job.Offset);

    void Move(in SkinJob job, ReadOnlySpan<Vector4> bones)
    {
        var matrices = MemoryMarshal.Cast<Vector4, Matrix4x4>(bones[job.FirstBone..]);
        var output = moved.AsSpan(job.Offset, job.Count);
        for (int i = 0; i < output.Length; i++)
        {
            ref readonly var w = ref job.Weights[i];
            ref readonly var p = ref job.Points[i];
            ref readonly var a = ref matrices[w.Bone0];
            Vector4 x = a.X, y = a.Y, z = a.Z, t = a.W;
            // From here up the first bone counts as the whole, and the others are not even read.
            // Weights are not normalised: a sum of 0.5 would pull a point halfway to the world's
            // origin.
            if (w.Weight0 < 0.999f)
            {
                x *= w.Weight0;
                y *= w.Weight0;
                z *= w.Weight0;
                t *= w.Weight0;
                Blend(matrices[w.Bone1], w.Weight1, ref x, ref y, ref z, ref t);
                if (w.Weight2 > 0)
                    Blend(matrices[w.Bone2], w.Weight2, ref x, ref y, ref z, ref t);
                if (w.Weight3 > 0)
                    Blend(matrices[w.Bone3], w.Weight3, ref x, ref y, ref z, ref t);
            }
            output[i].Position = (x * p.Position.X + y * p.Position.Y + z * p.Position.Z + t).AsVector3();
            // A direction must not be shifted, so the translation in t is left out.
            output[i].Normal = (x * p.Normal.X + y * p.Normal.Y + z * p.Normal.Z).AsVector3();
        }
    }

    static void Blend(in Matrix4x4 m, float weight, ref Vector4 x, ref Vector4 y, ref Vector4 z, ref Vector4 t)
    {
        x += m.X * weight;
        y += m.Y * weight;
        z += m.Z * weight;
        t += m.W * weight;
    }
}
