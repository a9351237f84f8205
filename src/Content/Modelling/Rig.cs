/*
 * Builds a tree of joints one at a time and derives placements from it. Add and AddAt append to a
 * list and record the index under the name, so a parent has to be there before its children and
 * stands earlier in the list. Pose and ToNodes lean on that order to walk the list once, front to
 * back. Matrices act on row vectors: a joint's own matrix comes first, its parent's world matrix
 * after it.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Content.Modelling;

/// <summary>A tree of named joints in their rest placement.</summary>
public sealed class Rig
{
    readonly List<Joint> joints = [];
    readonly Dictionary<string, int> byName = [];

    /// <summary>
    /// Position and Rotation are relative to the parent, World to the whole rig. Parent is an index
    /// into the list, -1 for a joint without one.
    /// </summary>
    public sealed record Joint(string Name, int Parent, Vector3 Position, Quaternion Rotation, Matrix4x4 World);

    public IReadOnlyList<Joint> Joints => joints;
    public string[] BoneNames => [.. joints.ConvertAll(j => j.Name)];

    public Matrix4x4[] BindPoses => [.. joints.ConvertAll(j => Matrix4x4.Invert(j.World, out var inverse) ? inverse : throw new InvalidOperationException(j.Name))];

    public int this[string name] => byName[name];

    public bool Has(string name) => byName.ContainsKey(name);

    public Vector3 PlaceOf(string name) => joints[byName[name]].World.Translation;

    public Matrix4x4 WorldOf(string name) => joints[byName[name]].World;

    public void Add(string name, string parent, Vector3 position, Quaternion rotation)
    {
        int above = parent == null ? -1 : byName[parent];
        var world = Matrix4x4.CreateFromQuaternion(rotation) * Matrix4x4.CreateTranslation(position);
        if (above >= 0)
            world *= joints[above].World;
        // A name already taken throws here, before the list grows, so indices and names stay in
        // step.
        byName.Add(name, joints.Count);
        joints.Add(new(name, above, position, rotation, world));
    }

    /// <summary>A joint given by where it is in the world.</summary>
    public void AddAt(string name, string parent, Vector3 place, Quaternion facing)
    {
        var above = joints[byName[parent]].World;
        Matrix4x4.Invert(above, out var inverse);
        Matrix4x4.Decompose(above, out _, out var turned, out _);
        // A world rotation is the parent's times the joint's own, so the parent's conjugate on the
        // left leaves the own part.
        Add(name, parent, Vector3.Transform(place, inverse), Quaternion.Normalize(Quaternion.Conjugate(turned) * facing));
    }

    /// <summary>Turns about z, then x, then y; degrees.</summary>
    public static Quaternion Euler(float x, float y, float z) =>
        Quaternion.CreateFromYawPitchRoll(y * MathF.PI / 180, x * MathF.PI / 180, z * MathF.PI / 180);

    /// <summary>
    /// Only the first joint may lack a parent; a later one would index with -1 and throw, as does
    /// an empty rig.
    /// </summary>
    public ModelNode ToNodes()
    {
        var nodes = joints.ConvertAll(j => new ModelNode { Name = j.Name, Position = j.Position, Rotation = j.Rotation });
        for (int i = 1; i < nodes.Count; i++)
            nodes[joints[i].Parent].Add(nodes[i]);
        return nodes[0];
    }

    /// <summary>World placements of all joints with some turned further in their own frame.</summary>
    public Matrix4x4[] Pose(IReadOnlyDictionary<string, Quaternion> turns, Vector3 shift = default)
    {
        var worlds = new Matrix4x4[joints.Count];
        for (int i = 0; i < worlds.Length; i++)
        {
            var joint = joints[i];
            // On the right the extra turn acts first, in the joint's own frame; children inherit
            // it through worlds.
            var turn = turns.TryGetValue(joint.Name, out var t) ? joint.Rotation * t : joint.Rotation;
            var local = Matrix4x4.CreateFromQuaternion(turn) * Matrix4x4.CreateTranslation(joint.Position);
            worlds[i] = joint.Parent < 0 ? local * Matrix4x4.CreateTranslation(shift) : local * worlds[joint.Parent];
        }
        return worlds;
    }

    /// <summary>The four strongest of the given bones.</summary>
    public static BoneWeight Strongest(ReadOnlySpan<(int Bone, float Weight)> all)
    {
        Span<(int Bone, float Weight)> best = stackalloc (int, float)[4];
        foreach (var one in all)
        {
            var carry = one;
            // The places stay sorted downwards: a stronger bone takes one and the displaced bone
            // is carried on. Weights .1, .4, .3, .2, .5 end as .5, .4, .3, .2 with .1 dropped, and
            // the first becomes .5 / 1.4, about .36.
            for (int k = 0; k < 4 && carry.Weight > 0; k++)
                if (carry.Weight > best[k].Weight)
                    (carry, best[k]) = (best[k], carry);
        }
        float sum = best[0].Weight + best[1].Weight + best[2].Weight + best[3].Weight;
        if (sum <= 0)
            return new() { Weight0 = 1 };
        return new()
        {
            Bone0 = (ushort)best[0].Bone, Weight0 = best[0].Weight / sum,
            Bone1 = (ushort)best[1].Bone, Weight1 = best[1].Weight / sum,
            Bone2 = (ushort)best[2].Bone, Weight2 = best[2].Weight / sum,
            Bone3 = (ushort)best[3].Bone, Weight3 = best[3].Weight / sum,
        };
    }
}
