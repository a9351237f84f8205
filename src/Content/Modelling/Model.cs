using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Content.Modelling;

/// <summary>What the content compiler turns into a template: a tree of nodes, and what the catalogue needs to know.</summary>
public sealed class Model
{
    public string Name = "";
    public ModelNode Root = new();

    /// <summary>Where the piece is worn: "top", "hair" and so on; empty for the body and the head.</summary>
    public string Slot = "";

    /// <summary>Colours (sRGB, "#rrggbb") that stand for the piece in lists.</summary>
    public List<string> Colours = [];

    /// <summary>Free facts by name: clip thresholds, hidden hair, the view for a thumbnail.</summary>
    public SortedDictionary<string, string> Facts = [];

    /// <summary>PNG files by the name that materials use.</summary>
    public SortedDictionary<string, byte[]> Textures = [];
}

public sealed class ModelNode
{
    public string Name = "";
    public Vector3 Position;
    public Quaternion Rotation = Quaternion.Identity;
    public Vector3 Scale = Vector3.One;
    public List<ModelNode> Children = [];

    /// <summary>Rigid without weights and shapes.</summary>
    public MeshData Mesh;
    public string RootBone = "";
    public List<ModelMaterial> Materials = [];
    public bool Visible = true;
    public bool CastsShadow = true;

    public Matrix4x4 Local =>
        Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateFromQuaternion(Rotation) * Matrix4x4.CreateTranslation(Position);

    public ModelNode Add(ModelNode child)
    {
        Children.Add(child);
        return child;
    }

    public IEnumerable<ModelNode> All()
    {
        yield return this;
        foreach (var child in Children)
            foreach (var node in child.All())
                yield return node;
    }
}

public enum Shading
{
    Cloth,
    Skin,
    Hair,

    /// <summary>A picture on the face, blended over the skin.</summary>
    Decal,

    /// <summary>Drawn lines and areas on the face: vertex colours, hardly shaded.</summary>
    Ink,
    Glass,
}

public sealed class ModelMaterial
{
    public string Name = "";
    public Shading Shading;

    /// <summary>Texture names by property: "_BaseMap", "_TintMask".</summary>
    public SortedDictionary<string, string> Textures = [];

    /// <summary>Numbers, and colours as sRGB, by property.</summary>
    public SortedDictionary<string, Vector4> Values = [];

    /// <summary>The engine's shader for it.</summary>
    public string Shader => "Avatar/" + Shading;
}
