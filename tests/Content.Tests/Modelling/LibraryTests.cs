/*
 * Checks the avatar library as a whole: meshes are sound enough to draw, head shapes exist at each
 * level of detail, the rig mirrors left and right, and building is repeatable. Models come from
 * the shared cache in Pieces, so a piece is loaded or made once even when several tests want it.
 * Only the repeat test calls the library directly, to have a second build to compare.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Avatar;
using Content.Modelling;
using Engine;
using Xunit;

namespace Content.Tests.Modelling;

public class LibraryTests
{
    [Fact]
    public void EveryMeshCanBeDrawnAndFollowsTheAvatarsBones()
    {
        // Problems are gathered over the whole library and asserted once at the end, so one run
        // shows every bad mesh and not just the first.
        var problems = new List<string>();
        foreach (string name in AvatarLibrary.Names)
        {
            var model = Pieces.Get(name);
            var nodes = model.Root.All().ToArray();
            foreach (var node in nodes.Where(n => n.Mesh != null))
            {
                var mesh = node.Mesh;
                void Check(bool good, string what)
                {
                    if (!good)
                        problems.Add($"{name}/{node.Name}: {what}");
                }
                int corners = mesh.Positions.Length;
                Check(mesh.Submeshes.Sum(s => s.Length) > 0, "empty");
                Check(mesh.Submeshes.All(s => s.All(i => i >= 0 && i < corners)), "an index past the end");
                Check(node.Materials.Count >= mesh.Submeshes.Count, "too few materials");
                // One infinite or NaN coordinate makes the sum non-finite, so a single test covers
                // all three. Normals may be off unit length by less than .01.
                Check(mesh.Positions.All(p => float.IsFinite(p.X + p.Y + p.Z)) && mesh.Normals.All(n => MathF.Abs(n.Length() - 1) < .01f), "broken numbers");
                Check(mesh.Weights.All(w => MathF.Abs(w.Weight0 + w.Weight1 + w.Weight2 + w.Weight3 - 1) < .001f), "weights that don't add up");
                // The root bone is checked along with the mesh's bones, but the filter drops
                // everything for a mesh without bones, where a missing root bone is fine.
                Check(mesh.Bones.Append(node.RootBone).Where(b => mesh.Bones.Length > 0).All(b => nodes.Any(n => n.Name == b)), "a bone that isn't there");
                Check(mesh.Shapes.All(s => s.Vertices.All(v => v < corners)), "a shape past the end");
                Check(node.Materials.SelectMany(m => m.Textures.Values).All(model.Textures.ContainsKey), "a texture that isn't there");
                // The far level has a budget of 2000 triangles. Three indices make one triangle,
                // so 6000 indices in all just pass.
                if (node.Name.EndsWith("LOD2"))
                    Check(mesh.Submeshes.Sum(s => s.Length / 3) <= 2000, $"{mesh.Submeshes.Sum(s => s.Length / 3)} triangles far away");
            }
        }
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    [Theory]
    [InlineData(0, "QV_mod_BS.QV_mod_a", "QV_mod_BS.QV_mouse_cat", "QV_mod_BS.QV_ears_off", "QV_mod_BS.QV_mod_big")]
    [InlineData(1, "QV_mod_LOD1_BS.QV_mod_LOD1_a", "QV_mod_LOD1_BS.QV_mod_LOD1_s")]
    [InlineData(2, "QV_mod_LOD2_BS.QV_mod_LOD2_e", "QV_mod_LOD2_BS.QV_mod_LOD2_o")]
    public void HeadKnowsItsShapesAtEveryLevel(int level, params string[] names)
    {
        var geometry = Pieces.Get(AvatarBody.HeadName).Root.Children.First(c => c.Name == "Geometry");
        var shapes = geometry.Children.First(c => c.Name == "head_LOD" + level).Mesh.Shapes;
        // A shape must also move at least one vertex; the right name on an empty shape is not
        // enough.
        Assert.All(names, name => Assert.Contains(shapes, s => s.Name == name && s.Vertices.Length > 0));
    }

    [Fact]
    public void EqualAnglesGiveMirroredArmsAndLegs()
    {
        var turns = new Dictionary<string, Quaternion>();
        // Both sides get the very same angles, so any mirroring has to come from the rig itself.
        foreach (string side in new[] { "L", "R" })
        {
            turns["Shoulder_" + side] = Rig.Euler(12, 40, -25);
            turns["Elbow_" + side] = Rig.Euler(0, 20, -50);
            turns["Hip_" + side] = Rig.Euler(8, 5, -40);
        }
        var worlds = AvatarRig.Rig.Pose(turns);
        foreach (string joint in new[] { "Wrist", "MiddleFinger3", "Ankle", "Toes" })
        {
            Vector3 left = worlds[AvatarRig.Rig[joint + "_L"]].Translation, right = worlds[AvatarRig.Rig[joint + "_R"]].Translation;
            // Flipping X of the right joint must land on the left one: (-.6, 1.2, 0) becomes (.6,
            // 1.2, 0).
            Assert.True((left - right with { X = -right.X }).Length() < 1e-4f, $"{joint}: {left} {right}");
        }
    }

    [Theory]
    [InlineData("hat_beanie")]
    [InlineData("top_hoodie")]
    [InlineData("eyes_round")]
    public void BuildsTheSameTwice(string name) =>
        Assert.Equal(StoredModel.Write(Pieces.Get(name)), StoredModel.Write(AvatarLibrary.Build(name)));
}
