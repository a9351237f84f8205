/*
 * Hands the particles of a ParticleSystem to the drawing code as instances of one mesh. The system
 * places its particles when Instances or Around is read, so count, bounds and instance data agree
 * within a moment. Without a system or particles, PrepareMesh gives null.
 */
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Draws all particles of the system beside it at once: as sprites, or as a mesh.</summary>
public sealed class ParticleRenderer : Renderer
{
    /// <summary>Null for sprites.</summary>
    public Mesh Mesh;

    [Runtime] internal ParticleSystem System;

    public ParticleRenderer() => CastsShadow = false;

    public override Bounds Bounds
    {
        get
        {
            if (System == null)
                return new(Transform.Position, default);
            // Corners of sprites reach further than their edge.
            var around = System.Around;
            // A turned square's corner lies 1.41 times as far out as its edge; 1.5 covers that.
            around = new(around.Center, around.Size * 1.5f);
            return around.Transformed(System.ToWorld);
        }
    }

    internal override int InstanceCount => System == null ? 0 : System.Instances.Length;

    internal override GpuMesh PrepareMesh(CommandList list) =>
        InstanceCount == 0 ? null : Mesh == null ? Drawing.FullScreen(list) : Mesh.Prepare(list);

    internal override int SubmeshCount => Mesh == null ? 1 : Mesh.SubmeshCount;

    internal override (int First, int Count) Submesh(int index) => Mesh == null ? (0, 6) : Mesh.Submesh(index);

    internal override ObjectBlock DescribeObject(CommandList list)
    {
        var block = base.DescribeObject(list);
        block.Object = System.ToWorld;
        // Taken before the particles are appended, so that it points at the first of them; it
        // counts Vector4s, not particles.
        block.FirstInstance = list.Instances.Count;
        block.Facing = System.Facing;
        list.Instances.AddRange(MemoryMarshal.Cast<ParticleInstance, Vector4>(System.Instances));
        return block;
    }
}
