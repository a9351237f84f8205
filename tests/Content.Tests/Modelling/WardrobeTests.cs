/*
 * Puts the avatar into the library's poses and checks that clothes behave: skin stays below the
 * cloth, raised arms don't stretch it into wings, and heels touch the ground. Each test turns a
 * pose into bone matrices with the rig, then moves mesh corners by Placed, which does the skinning
 * on the CPU. Pairs links skin to cloth once at rest, and the same pairs are followed through all
 * poses.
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

public class WardrobeTests
{
    /// <summary>
    /// Leaves out variants whose name continues another piece's name, as top_star_tee_navy does
    /// with top_star_tee, so that each cut is tested once.
    /// </summary>
    public static IEnumerable<object[]> Clothes => AvatarLibrary.Names
        .Where(n => n.StartsWith("top_") || n.StartsWith("bottom_") || n.StartsWith("suit_") || n.StartsWith("QV_cloth"))
        .Where(n => !AvatarLibrary.Names.Any(other => n.StartsWith(other + "_")))
        .Select(n => new object[] { n });

    [Theory]
    [MemberData(nameof(Clothes))]
    public void SkinStaysUnderTheClothWhileMoving(string name)
    {
        var piece = Pieces.Get(name);
        var cloth = Mesh(piece, name + "_LOD0");
        var skin = Mesh(Pieces.Get(AvatarBody.BodyName), "body_LOD0");
        // Skin that the piece hides is not drawn and may poke through, so Pairs skips it.
        var hidden = Clothing.Covered([piece]);
        var pairs = Pairs(skin, cloth, hidden);
        var worst = (Depth: 0f, Pose: "", Place: Vector3.Zero);
        int out_ = 0;
        foreach (var (pose, turns) in Poses.All)
        {
            var worlds = AvatarRig.Rig.Pose(turns.Turns);
            foreach (var (s, c) in pairs)
            {
                var (p, n) = Placed(skin, s, worlds);
                var (q, _) = Placed(cloth, c, worlds);
                // How far the skin lies beyond its cloth corner, measured along the posed skin
                // normal. Negative means covered, and less than .006 is let pass.
                float depth = Vector3.Dot(p - q, n);
                if (depth < .006f)
                    continue;
                out_++;
                if (depth > worst.Depth)
                    worst = (depth, pose, skin.Positions[s]);
            }
        }
        // where the thighs rub, a few corners may
        Assert.True(out_ <= 4 + pairs.Count * Poses.All.Count / 200, $"{out_} of {pairs.Count} places come through, the worst by {worst.Depth} at {worst.Place} in \"{worst.Pose}\"");
    }

    [Theory]
    [MemberData(nameof(Clothes))]
    public void RaisedArmsDrawNoWings(string name)
    {
        if (name.StartsWith("bottom"))
            return;
        var worlds = AvatarRig.Rig.Pose(Poses.All["up"].Turns);
        var mesh = Mesh(Pieces.Get(name), name + "_LOD0");
        var posed = Enumerable.Range(0, mesh.Positions.Length).Select(i => Placed(mesh, i, worlds).Item1).ToArray();
        float whole = 0, drawn = 0;
        foreach (var t in mesh.Submeshes.SelectMany(s => s.Chunk(3)))
        {
            // This is twice the triangle's area, which does no harm because only the share of
            // drawn to whole is used.
            float area = Vector3.Cross(posed[t[1]] - posed[t[0]], posed[t[2]] - posed[t[0]]).Length();
            whole += area;
            // A triangle counts as drawn out when any edge is more than .06 longer than at rest.
            // An absolute limit keeps tiny edges from counting for a small stretch.
            if (Enumerable.Range(0, 3).Any(k => (posed[t[k]] - posed[t[(k + 1) % 3]]).Length() > (mesh.Positions[t[k]] - mesh.Positions[t[(k + 1) % 3]]).Length() + .06f))
                drawn += area;
        }
        // a little in the armpit has to give way
        Assert.True(drawn < whole * .08f, $"{drawn / whole:p1} of the cloth is drawn out");
    }

    [Fact]
    public void HeelsStandOnTheGround()
    {
        var shoe = Mesh(Pieces.Get("shoes_party_heels"), "shoes_party_heels_LOD0");
        var pose = Poses.All["heels"];
        // The pose's shift moves the body as well as turning joints, and without it the soles
        // would not be at the height the pose intends.
        var worlds = AvatarRig.Rig.Pose(pose.Turns, pose.Shift);
        var places = Enumerable.Range(0, shoe.Positions.Length).Select(i => Placed(shoe, i, worlds).Item1).ToArray();
        // The two ends of the shoe are measured apart, since one touching end would hide that the
        // other floats or sinks.
        Assert.InRange(places.Where(p => p.Z < -.03f).Min(p => p.Y), -.012f, .012f);
        Assert.InRange(places.Where(p => p.Z > .03f).Min(p => p.Y), -.012f, .012f);
    }

    /// <summary>Shown corners of the skin, each with the nearest corner of the cloth over it.</summary>
    static List<(int Skin, int Cloth)> Pairs(MeshData skin, MeshData cloth, Func<Vector2, bool> hidden)
    {
        var pairs = new List<(int, int)>();
        for (int s = 0; s < skin.Positions.Length; s++)
        {
            if (hidden(skin.Uv2[s]))
                continue;
            int best = -1;
            // Starts as the search radius and shrinks with each better match. Skin with no cloth
            // within .035 gets no pair.
            float nearest = .035f;
            for (int c = 0; c < cloth.Positions.Length; c++)
            {
                var to = cloth.Positions[c] - skin.Positions[s];
                float away = to.Length();
                // The cloth must lie outward, within about 45 degrees of the skin's normal, and
                // face within 60 degrees of it. This keeps out the far side of a sleeve or the
                // other leg. A corner exactly on the skin fails, as 0 is not above 0.
                if (away < nearest && Vector3.Dot(to, skin.Normals[s]) > away * .7f && Vector3.Dot(cloth.Normals[c], skin.Normals[s]) > .5f)
                    (nearest, best) = (away, c);
            }
            if (best >= 0)
                pairs.Add((s, best));
        }
        return pairs;
    }

    /// <summary>
    /// Blends the matrices of four bones by weight. Vectors are rows here, so the bind pose comes
    /// first and takes the corner into the bone's space before the bone's world matrix places it.
    /// Blending changes lengths, hence the normalized normal.
    /// </summary>
    static (Vector3, Vector3) Placed(MeshData mesh, int i, Matrix4x4[] worlds)
    {
        Matrix4x4 At(int bone) => mesh.BindPoses[bone] * worlds[AvatarRig.Rig[mesh.Bones[bone]]];
        var w = mesh.Weights[i];
        var m = At(w.Bone0) * w.Weight0 + At(w.Bone1) * w.Weight1 + At(w.Bone2) * w.Weight2 + At(w.Bone3) * w.Weight3;
        return (Vector3.Transform(mesh.Positions[i], m), Vector3.Normalize(Vector3.TransformNormal(mesh.Normals[i], m)));
    }

    static MeshData Mesh(Model model, string node) => model.Root.All().First(n => n.Name == node).Mesh;
}
