/*
 * Turns a model tree into asset files and hands each one to the write callback, so the caller
 * decides where the bytes go. Write sends out pictures, materials and meshes, and last the
 * template, whose JSON refers to them by path. Both Describe overloads and Renderer build these
 * paths from the same folder prefix, names and extensions as Write does, so a change to one side
 * must be made on the other.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Build;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Modelling;

/// <summary>Writes a model as assets: the template, and beside it a folder with its meshes, pictures and materials.</summary>
public static class ModelFiles
{
    /// <returns>The template's path.</returns>
    public static string Write(Action<string, byte[]> write, Model model, string folder)
    {
        string own = folder + "/" + model.Name + "/";
        foreach (var (name, png) in model.Textures)
            write(own + name + ".png", png);
        // Materials are told apart by name alone: if two differ but share a name, the first one
        // met is written and both nodes refer to it.
        foreach (var material in model.Root.All().SelectMany(n => n.Materials).DistinctBy(m => m.Name))
            write(own + material.Name + ".mat", Bytes(Describe(material, own)));
        foreach (var node in model.Root.All().Where(n => n.Mesh != null))
        {
            using var stream = new System.IO.MemoryStream();
            node.Mesh.Write(stream);
            write(own + node.Name + ".mesh", stream.ToArray());
        }
        string path = folder + "/" + model.Name + ".prefab";
        var root = Describe(model.Root, own);
        // JObject.Add throws if the key exists, and Describe sets it for a node with a mesh, so a
        // model with levels of detail needs a root without one.
        if (model.Root.All().Any(n => n.Mesh != null && n.Name.Contains("LOD")))
            root.Add("components", new JArray("QualityComponent"));
        write(path, Bytes(root));
        return path;
    }

    static byte[] Bytes(JObject json) => System.Text.Encoding.UTF8.GetBytes(json.ToString(Formatting.None));

    static JObject Describe(ModelMaterial material, string own)
    {
        var properties = new JObject();
        foreach (var (name, texture) in material.Textures)
            properties[name] = own + texture + ".png";
        foreach (var (name, value) in material.Values)
            properties[name] = Numbers(value.X, value.Y, value.Z, value.W);
        return new() { ["shader"] = material.Shader, ["properties"] = properties };
    }

    static JObject Describe(ModelNode node, string own)
    {
        var json = new JObject { ["name"] = node.Name };
        // Defaults are left out, so a reader must take a missing position as zero, a missing
        // rotation as none and a missing scale as one.
        if (node.Position != default)
            json["position"] = Numbers(node.Position.X, node.Position.Y, node.Position.Z);
        if (!node.Rotation.IsIdentity)
        {
            var angles = Engine.Angles.FromRotation(node.Rotation);
            json["rotation"] = Numbers(angles.X, angles.Y, angles.Z);
        }
        if (node.Scale != Vector3.One)
            json["scale"] = Numbers(node.Scale.X, node.Scale.Y, node.Scale.Z);
        // The id is the bare name, the same text that Renderer puts after "#" to refer to a bone.
        if (node.Mesh == null)
            json["id"] = node.Name;
        else
            json["components"] = new JArray(Renderer(node, own));
        if (node.Children.Count > 0)
            json["children"] = new JArray(node.Children.Select(c => Describe(c, own)));
        return json;
    }

    static JObject Renderer(ModelNode node, string own)
    {
        // Shapes alone are enough for the skinned renderer; Bones is then an empty array.
        bool bends = node.Mesh.Bones.Length > 0 || node.Mesh.Shapes.Count > 0;
        var json = new JObject
        {
            ["type"] = bends ? "SkinnedRenderer" : "MeshRenderer",
            ["Mesh"] = own + node.Name + ".mesh",
        };
        if (bends)
        {
            json["Bones"] = new JArray(node.Mesh.Bones.Select(b => "#" + b));
            json["RootBone"] = "#" + node.RootBone;
        }
        json["SharedMaterials"] = new JArray(node.Materials.Select(m => own + m.Name + ".mat"));
        json["Enabled"] = node.Visible;
        json["CastsShadow"] = node.CastsShadow;
        return json;
    }

    static JArray Numbers(params float[] numbers) => new(numbers.Select(n => MathF.Round(n, 6)));
}
