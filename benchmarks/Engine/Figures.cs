/*
 * Builds avatar models once and puts figures together from them. The constructor builds the pieces
 * of the given looks, and Create can use only looks whose pieces are among them. Create joins
 * body, head and clothes through Add, then lets HideSkin clip the skin. Meshes, materials and
 * textures are shared between figures, so a change to a material shows on each figure of the same
 * look.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Content.Avatar;
using Content.Modelling;
using Engine;

namespace Benchmarks;

/// <summary>Dressed avatars, put together straight from their models.</summary>
sealed class Figures
{
    readonly Dictionary<string, Model> models = [];
    readonly Dictionary<ModelNode, Mesh> meshes = [];
    /// <summary>
    /// The look is part of the key because the colours come from it.
    /// </summary>
    readonly Dictionary<(string, string, string), Material> materials = [];
    /// <summary>
    /// Arrays are compared by reference, so a texture is shared where models hold the same array,
    /// not merely equal bytes.
    /// </summary>
    readonly Dictionary<byte[], Texture2D> textures = [];

    public Figures(params IEnumerable<string> looks)
    {
        var names = looks.SelectMany(l => Looks.All[l].Wears).Append(AvatarBody.BodyName).Append(AvatarBody.HeadName).Distinct().ToArray();
        var built = new Model[names.Length];
        // Each index writes its own slot, so the builds need no lock. The dictionary does not
        // allow concurrent writes and is filled afterwards on one thread.
        Parallel.For(0, names.Length, i => built[i] = AvatarLibrary.Build(names[i]));
        for (int i = 0; i < names.Length; i++)
            models[names[i]] = built[i];
    }

    /// <param name="level">Detail from 0, the finest, to 2.</param>
    public SceneObject Create(string lookName, int level)
    {
        var look = Looks.All[lookName];
        var figure = new SceneObject(lookName);
        var body = Add(models[AvatarBody.BodyName], figure.Transform, figure.Transform, look, lookName, level);
        // Head and clothes take their bones from the body, so the body must be added first.
        Add(models[AvatarBody.HeadName], body.FindDeep("Head_M_point"), body, look, lookName, level);
        foreach (var piece in look.Wears)
            Add(models[piece], figure.Transform, body, look, lookName, level);
        HideSkin(body, look);
        return figure;
    }

    Transform Add(Model model, Transform parent, Transform bones, Look look, string lookName, int level)
    {
        var root = AddNode(model.Root, parent);
        // Bones are looked up only now that AddNode has built the whole tree, as one may come
        // later in it than the mesh that uses it. For level 1, only nodes whose names end in LOD1
        // get a renderer.
        foreach (var (node, o) in pending)
        {
            if (!node.Name.EndsWith("LOD" + level))
                continue;
            var renderer = o.Add<SkinnedRenderer>();
            if (!meshes.TryGetValue(node, out var mesh))
                meshes[node] = mesh = new Mesh(node.Mesh);
            renderer.Mesh = mesh;
            // A bone missing from the shared skeleton is taken from the piece's own nodes.
            renderer.Bones = [.. node.Mesh.Bones.Select(b => bones.FindDeep(b) ?? root.FindDeep(b))];
            renderer.SharedMaterials = [.. node.Materials.Select(m => MaterialOf(m, model, look, lookName))];
        }
        pending.Clear();
        return root;
    }

    /// <summary>
    /// Filled by AddNode and emptied at the end of Add, so that no node is carried over to the next
    /// model.
    /// </summary>
    readonly List<(ModelNode, SceneObject)> pending = [];

    Transform AddNode(ModelNode node, Transform parent)
    {
        var o = new SceneObject(node.Name, parent);
        o.Transform.LocalPosition = node.Position;
        o.Transform.LocalRotation = node.Rotation;
        o.Transform.LocalScale = node.Scale;
        if (node.Mesh != null && node.Visible)
            pending.Add((node, o));
        foreach (var child in node.Children)
            AddNode(child, o.Transform);
        return o.Transform;
    }

    Material MaterialOf(ModelMaterial source, Model model, Look look, string lookName)
    {
        if (materials.TryGetValue((lookName, model.Name, source.Name), out var known))
            return known;
        var material = new Material(Shader.Find("Avatar/" + source.Shading)) { Name = source.Name };
        foreach (var (property, name) in source.Textures)
        {
            if (!model.Textures.TryGetValue(name, out var png))
                continue;
            if (!textures.TryGetValue(png, out var texture))
                textures[png] = texture = TextureFile.Decode(png, mipmaps: true);
            material.SetTexture(property, texture);
        }
        switch (source.Shading)
        {
            case Shading.Skin:
                material.SetInt("_AddColorOff", 0);
                // A ratio, so a look with the same skin colour as the head texture gets 1, 1, 1.
                var tone = Colour.Of(look.Skin) / Colour.Of(HeadTexture.Skin);
                material.SetColor("_AddColor", new Color(tone.X, tone.Y, tone.Z).ToSrgb());
                break;
            case Shading.Hair:
                material.SetColor("_BaseColor", Hex(look.Hair));
                break;
            // Decals with a tint mask stop here and take the iris colour, if there is one; the
            // others go on to the next case and are coloured from the hair.
            case Shading.Decal when source.Textures.ContainsKey("_TintMask"):
                material.SetInt("_Masked", 1);
                if (look.Iris is { } iris)
                    material.SetColor("_AddColor", Hex(iris));
                break;
            case Shading.Decal:
                material.SetColor("_AddColor", Hex(Content.Modelling.Colour.Mix(look.Hair, 0x4A2E2A, 0.45f)));
                break;
        }
        return materials[(lookName, model.Name, source.Name)] = material;
    }

    static Color Hex(int rgb) => new((rgb >> 16 & 255) / 255f, (rgb >> 8 & 255) / 255f, (rgb & 255) / 255f);

    void HideSkin(Transform body, Look look)
    {
        string[] zones = ["FootThres", "LegWaistThres", "BodyThres", "ArmThres", "HandThres", "BodyThres1", "BodyThres2"];
        foreach (var renderer in body.GetAllInChildren<SkinnedRenderer>())
        {
            // The head hangs below the body, so its renderers are found here too; the prefix
            // decides which ones are clipped.
            if (!renderer.Name.StartsWith("body_"))
                continue;
            var skin = renderer.SharedMaterial;
            skin.SetInt("_Skin_Clip", 1);
            // Zone i sets threshold i + 1, so FootThres goes to _ClipThreshold01. Where several
            // pieces name the same zone, the last in look.Wears counts.
            for (int i = 0; i < zones.Length; i++)
                foreach (var piece in look.Wears)
                    if (models[piece].Facts.TryGetValue(zones[i], out string threshold))
                        skin.SetFloat("_ClipThreshold0" + (i + 1), float.Parse(threshold, CultureInfo.InvariantCulture));
        }
    }
}
