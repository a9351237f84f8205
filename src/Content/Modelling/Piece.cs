using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Engine;

namespace Content.Modelling;

/// <summary>Parts that become one mesh a level of detail, with what they are made of and how they move.</summary>
public sealed class Piece(string mesh, Rig rig)
{
    public readonly List<IPart> Parts = [];
    public readonly List<ModelMaterial> Materials = [];
    public Func<Vector3, BoneWeight> Weights;
    public string RootBone = "";

    /// <summary>What keeps light away from its corners.</summary>
    public Field Shade;
    public float Darkest = .22f;
    public Func<int, (string Name, Func<Vector3, Vector3> Move)[]> Shapes = _ => [];

    /// <summary>The mesh's own origin in the space that the parts are made in.</summary>
    public Vector3 Origin;

    /// <summary>
    /// Adds the three levels below a node, and after them the bones that they use, in their rest placement:
    /// the names by which the piece is later bound to an avatar.
    /// </summary>
    public void AddTo(ModelNode root)
    {
        var used = new SortedSet<string>(StringComparer.Ordinal) { RootBone };
        foreach (var level in Levels())
        {
            root.Add(level);
            used.UnionWith(level.Mesh.Bones);
        }
        var bones = root.Add(new() { Name = "bones" });
        foreach (string name in used)
        {
            Matrix4x4.Decompose(rig.WorldOf(name), out _, out var turn, out var place);
            bones.Add(new() { Name = name, Position = place, Rotation = turn });
        }
    }

    public IEnumerable<ModelNode> Levels()
    {
        var nodes = new ModelNode[3];
        Parallel.For(0, 3, level =>
        {
            var builder = new MeshMaker();
            foreach (var part in Parts)
                part.Build(builder, level);
            var data = builder.Finish(mesh + "LOD" + level, rig, Weights, Shade, Darkest, Shapes(level));
            if (Origin != default)
                for (int i = 0; i < data.Positions.Length; i++)
                    data.Positions[i] -= Origin;
            nodes[level] = new ModelNode { Name = data.Name, Mesh = data, RootBone = RootBone, Materials = [.. Materials.Take(data.Submeshes.Count)] };
        });
        return nodes;
    }
}
