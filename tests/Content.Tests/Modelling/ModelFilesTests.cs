/*
 * Checks the asset files written for a model by collecting them in a dictionary instead of on
 * disk. One test reads the written templates back through the engine's TemplateReader and looks at
 * the bones; the other builds a two-part model by hand and looks at the renderer types in the
 * JSON.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using Content.Avatar;
using Content.Modelling;
using Engine;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Content.Tests.Modelling;

public class ModelFilesTests
{
    [Fact]
    public void TemplatesReadBackWithTheirBones()
    {
        // The component types' assembly is registered before the reader has to find them by name.
        TypeNames.Add(typeof(QualityComponent).Assembly);
        var material = new Material(Shader.Find("Avatar/Skin"));
        foreach (string name in new[] { AvatarBody.BodyName, AvatarBody.HeadName, "hair_bob", "glasses_heart" })
        {
            var files = new Dictionary<string, byte[]>();
            string path = ModelFiles.Write(files.Add, Pieces.Get(name), "Assets/A");
            // Only assets that were really written are found, so a reference to anything else is
            // reported as a problem. Contents don't matter here: meshes are empty and every other
            // type gets the same material.
            var reader = new TemplateReader(path, (asset, type) => !files.ContainsKey(asset) ? null : type == typeof(Mesh) ? new Mesh() : material);
            var root = reader.Read(JObject.Parse(Encoding.UTF8.GetString(files[path])));
            Assert.Empty(reader.Problems);
            var renderers = root.GetAllInChildren<SkinnedRenderer>(includeInactive: true);
            Assert.True(renderers.Count >= 3);
            Assert.All(renderers, r => Assert.True(r.RootBone != null && r.Bones.Length > 0 && r.Bones.All(b => b != null)));
        }
    }
    [Fact]
    public void OnlyWhatBendsIsSkinned()
    {
        static ModelNode Node(string name, MeshData mesh) => new() { Name = name, Mesh = mesh, Materials = [new() { Name = name + "_paint" }] };
        var model = new Model { Name = "chair" };
        model.Root.Add(Node("legs", new()));
        model.Root.Add(Node("cushion", new() { Shapes = { new() { Name = "sat_on" } } }));
        var files = new Dictionary<string, byte[]>();
        var root = JObject.Parse(Encoding.UTF8.GetString(files[ModelFiles.Write(files.Add, model, "Assets/A")]));
        // Neither part has bones. The legs have no shapes and get a plain renderer, while the
        // cushion's single shape is enough to need a skinned one.
        Assert.Equal(["MeshRenderer", "SkinnedRenderer"], root["children"].Select(c => (string)c["components"][0]["type"]));
    }
}
