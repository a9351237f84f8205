/*
 * Builds one hidden mesh with a tiny triangle on the face for each numbered place. Build sets the
 * corners on the head's surface, gives them all the one weight passed in, adds the whole-face
 * shape rules so that the places move with the face, and finally shifts the mesh to its origin.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;
using Engine;

namespace Content.Avatar;

/// <summary>
/// The places on the face where ornaments hang: a tiny triangle each, never drawn. Its mean u times 100 is the place's number.
/// </summary>
public static class MarkPoints
{
    public static readonly IReadOnlyDictionary<int, Vector2> Places = new SortedDictionary<int, Vector2>
    {
        [1] = new(0, 2.060f), [2] = new(0, 1.843f), [3] = new(0, 1.762f),
        [7] = new(.140f, 1.806f), [12] = new(-.140f, 1.806f),
        [17] = new(.150f, 1.775f), [22] = new(-.150f, 1.775f),
        [27] = new(.165f, 1.845f), [32] = new(-.165f, 1.845f),
        [37] = new(.120f, 2.010f), [42] = new(-.120f, 2.010f),
        [47] = new(.050f, 1.785f), [52] = new(-.050f, 1.785f),
    };

    public static ModelNode Build(Rig rig, BoneWeight weight, Vector3 origin)
    {
        var mesh = new MeshMaker();
        Span<int> corners = stackalloc int[3];
        foreach (var (number, at) in Places)
        {
            for (int k = 0; k < 3; k++)
            {
                float angle = k * MathF.Tau / 3;
                // Corners lie .0015 from the place, projected onto the face one by one.
                var p = HeadShape.Face(at.X + MathF.Sin(angle) * .0015f, at.Y + MathF.Cos(angle) * .0015f);
                // All three corners share one u, so the mean is exact: place 17 gets .17.
                corners[k] = mesh.Corner(p, HeadShape.Smooth.Normal(p), Vector4.One, new(number / 100f, 0));
            }
            // Corner 1 lies towards +X and 2 towards -X, so this order runs anticlockwise seen
            // from +Z.
            mesh.Triangle(corners[0], corners[2], corners[1]);
        }
        var shapes = new List<(string, Func<Vector3, Vector3>)>();
        foreach (var (name, rule) in FaceShapes.Whole)
            shapes.Add(("markpoints_mod_BS.markpoints" + name[2..], rule));
        var data = mesh.Finish("markpoints_base", rig, _ => weight, null, [.. shapes]);
        // Moved only after Finish, which thus gets positions in the same space as the shape rules.
        for (int i = 0; i < data.Positions.Length; i++)
            data.Positions[i] -= origin;
        return new() { Name = "markpoints_base", Mesh = data, RootBone = rig.Joints[0].Name, Visible = false, Materials = { new() { Name = "none" } } };
    }
}
