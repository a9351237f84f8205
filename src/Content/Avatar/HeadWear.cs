/*
 * Gives any point full weight on joint Head_M, grounds the garment on HeadShape.Smooth and takes
 * its shape rules from AvatarBody.FollowHead, so it turns and deforms with the head.
 */
using System;
using System.Numerics;
using Content.Modelling;
using Engine;

namespace Content.Avatar;

/// <summary>What moves with the head and follows its shapes.</summary>
public abstract class HeadWear(string name, string slot, params int[] colours) : Garment(name, slot, colours)
{
    protected override Field Ground => HeadShape.Smooth;

    protected override BoneWeight Weigh(Vector3 p) => new() { Bone0 = (ushort)AvatarRig.Rig["Head_M"], Weight0 = 1 };

    protected override (string, Func<Vector3, Vector3>)[] Shapes(int level) => AvatarBody.FollowHead(level);
}
