/*
 * Builds the models of the bare avatar: body, head, eyes, brows and a separate tooth. Each method
 * puts parts and materials into a Piece and adds the result under the model's root. Body, eyes,
 * brows and tooth are bound to the avatar's rig, while the head has a rig of one joint and is set
 * about the head point. Names and Rule gather the rules by which a face shape moves points, and
 * head, eyes and brows use the same ones so that they move together.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Modelling;
using Engine;

namespace Content.Avatar;

/// <summary>The bare avatar: body with rig, and the head that hangs on its head point.</summary>
public static class AvatarBody
{
    public const string BodyName = "QV_avatar_body_rig_new", HeadName = "QV_avatar_head_rig_new", ToothName = "QV_head_tooth";

    public static Model Body()
    {
        var model = new Model { Name = BodyName, Root = { Name = BodyName } };
        model.Textures["skin_body"] = Pictures.Plain(HeadTexture.Skin);
        // The corners bound the space in which the skin is built; the shape has to fit inside
        // them.
        var skin = new Solid(BodyShape.Skin, 0xFFFFFF, new(-.46f, -.01f, -.20f), new(.46f, 1.76f, .20f))
        {
            Cell = .0070f,
            Budget = [2400, 900, 420],
            // Flat triangles would look through what lies close to the skin.
            Sunk = [0, .002f, .005f],
            Region = BodyZones.Zone,
            Depth = BodyZones.Depth,
        };
        // Takes away the skin at the neck and at the arm ends, where the head and the finer hands
        // take over.
        skin.Open(Fields.Above(1.735f));
        skin.Open(Tailor.SleeveEnd(1.955f, .03f));
        // the hands are finer than the rest and reach a little into the arms
        var hands = new Solid(BodyShape.Skin, 0xFFFFFF, new(-.50f, .88f, -.10f), new(.50f, 1.16f, .14f))
        {
            Cell = .0042f,
            Budget = [1500, 500, 200],
            Region = _ => BodyZones.Hand,
            Depth = (_, _) => 1,
        };
        var wrist = Tailor.SleeveEnd(1.950f, .09f);
        // The sign is turned so that the hands keep the side the skin gave up. 1.950 against the
        // skin's 1.955 makes the overlap, so change the two together.
        hands.Open(p => -wrist(p));
        // One sphere mirrored serves both knees, so the box spans both legs.
        var knees = new Solid(Fields.Mirror(Fields.Sphere(AvatarRig.Knee, AvatarRig.KneeCap)), 0xFFFFFF, new(-.16f, .56f, -.08f), new(.16f, .70f, .08f))
        {
            Cell = .009f,
            Budget = [240, 120, 60],
            Inner = true,
            Region = BodyZones.Zone,
            Depth = BodyZones.Depth,
        };
        // Skin, hands and knees share the one material, so no change of shading shows where they
        // overlap.
        var piece = new Piece("body_", AvatarRig.Rig)
        {
            Parts = { skin, hands, knees },
            Materials = { new() { Name = "skin_body", Shading = Shading.Skin, Textures = { ["_BaseMap"] = "skin_body" } } },
            Weights = p => AvatarRig.Weigh(p),
            RootBone = "Root_M",
            Shade = BodyShape.Skin,
        };
        foreach (var level in piece.Levels())
            model.Root.Add(level);
        model.Root.Add(AvatarRig.Rig.ToNodes());
        return model;
    }

    /// <summary>
    /// Holds one joint at the origin without a parent. Head uses it for weights, mark points and
    /// nodes alike.
    /// </summary>
    static readonly Rig headRig = HeadRig();

    static Rig HeadRig()
    {
        var rig = new Rig();
        rig.Add("Face_M", null, default, Quaternion.Identity);
        return rig;
    }

    /// <summary>
    /// Bone0 stays 0, so every point hangs fully on the head rig's single joint and the head moves
    /// as one stiff part.
    /// </summary>
    static readonly BoneWeight still = new() { Weight0 = 1 };

    /// <summary>
    /// The shapes are described at the height where the head sits on the body, from 1.66 up; Origin
    /// names the head point there. The mark points are given the same Origin, or they would part
    /// from the face.
    /// </summary>
    public static Model Head()
    {
        var model = new Model { Name = HeadName, Root = { Name = HeadName } };
        model.Textures["skin_head"] = HeadTexture.Paint();
        var geometry = model.Root.Add(new() { Name = "Geometry" });
        // Detail is 6 instead of 1 at the lower front and far out at the sides. The conditional
        // binds last, so either condition is enough.
        var skin = new Solid(HeadShape.Skin, 0xFFFFFF, new(-.32f, 1.66f, -.30f), new(.32f, 2.24f, .30f))
        {
            Cell = .0062f,
            Budget = [2600, 900, 440],
            Detail = p => p.Z > .16f && p.Y < 1.9f || MathF.Abs(p.X) > .238f && p.Y < 1.93f ? 6 : 1,
            Uv = HeadShape.Uv,
        };
        var neck = BodyShape.Neck;
        var piece = new Piece("head_", headRig)
        {
            Parts = { skin, new Mouth() },
            Materials =
            {
                new() { Name = "skin_head", Shading = Shading.Skin, Textures = { ["_BaseMap"] = "skin_head" } },
                new() { Name = "mouth", Shading = Shading.Ink },
            },
            Weights = _ => still,
            RootBone = "Face_M",
            Shade = HeadShape.Smooth,
            Shapes = HeadShapes,
            Origin = AvatarRig.Rig.PlaceOf("Head_M_point"),
        };
        foreach (var level in piece.Levels())
            geometry.Add(level);
        geometry.Add(MarkPoints.Build(headRig, still, piece.Origin));
        model.Root.Add(headRig.ToNodes());
        return model;
    }

    static (string, Func<Vector3, Vector3>)[] HeadShapes(int level)
    {
        return [.. Names().Select(name => (FaceShapes.Name(name, level), Rule(name)))];
    }

    /// <summary>
    /// A name may stand in both tables, so doubles are dropped; Rule then joins the two entries
    /// into one shape.
    /// </summary>
    static IEnumerable<string> Names() => FaceShapes.Whole.Keys.Concat(FaceShapes.Skin.Keys).Distinct();

    /// <summary>What eyes and brows do when the head changes its shape: they stay on its skin.</summary>
    static (string, Func<Vector3, Vector3>)[] OnSkin(int level) =>
        [.. Names().Where(name => name != FaceShapes.EarsOff).Select(name => (FaceShapes.Name(name, level), Rule(name)))];

    /// <summary>
    /// Rules give movements, not places, which is why two can be added. The name must be in at
    /// least one table, or the result is null.
    /// </summary>
    static Func<Vector3, Vector3> Rule(string name)
    {
        FaceShapes.Whole.TryGetValue(name, out var whole);
        FaceShapes.Skin.TryGetValue(name, out var skin);
        return whole == null ? skin : skin == null ? whole : p => whole(p) + skin(p);
    }

    /// <summary>What hats and hair do when the head changes its shape: the further off the skin, the less.</summary>
    public static (string, Func<Vector3, Vector3>)[] FollowHead(int level) =>
        [.. FaceShapes.Whole.Select(s => (FaceShapes.Name(s.Key, level), s.Key == FaceShapes.Big
            ? s.Value
            : new Func<Vector3, Vector3>(p => s.Value(p) * (1 - .85f * Fields.Smooth(.008f, .050f, HeadShape.Smooth(p))))))];

    /// <summary>
    /// The name serves as model, root and texture name. The material finds its pictures by that key
    /// and by the key with "_tint", so the two must stay in step.
    /// </summary>
    public static Model Eyes(string name, EyeStyle style)
    {
        var model = new Model { Name = name, Slot = "eyes", Root = { Name = name }, Colours = { Colour.Text(style.Iris) } };
        model.Textures[name] = style.Paint(false);
        model.Textures[name + "_tint"] = style.Paint(true);
        var piece = new Piece("eyes_", AvatarRig.Rig)
        {
            Materials = { new() { Name = "eyes", Shading = Shading.Decal, Textures = { ["_BaseMap"] = name, ["_TintMask"] = name + "_tint" }, Values = { ["_Masked"] = Vector4.UnitX } } },
            Weights = p => new() { Bone0 = (ushort)AvatarRig.Rig["Head_M"], Weight0 = 1 },
            RootBone = "Head_M",
            Shapes = OnSkin,
        };
        // Each eye takes its own half of the picture: side 1 the half from 0 to .5, side -1 the
        // rest.
        for (int side = -1; side <= 1; side += 2)
        {
            // the avatar's right eye is on the left of the picture
            bool right = side > 0;
            (string, float)[] closed = [(FaceShapes.Blink, -.16f), (FaceShapes.Happy, .36f), (right ? FaceShapes.WinkRight : FaceShapes.WinkLeft, .30f)];
            // The same closing shapes go to the eye and to its lid, so the eye folds away under
            // the very names that bring the lid. Each side lists only its own wink.
            piece.Parts.Add(new FacePatch(EyeStyle.Centre * new Vector2(side, 1), new(EyeStyle.Unit), .0012f, new(right ? 0 : .5f, 0), new(right ? .5f : 1, 1), mirrored: true)
            {
                Grid = 13,
                Moves =
                [
                    .. closed.Select(c => (c.Item1, new Func<Vector2, Vector2>(at => style.Fold(at, !right, c.Item2)))),
                    (FaceShapes.Wide, at => at * new Vector2(1.04f, 1.10f)),
                    (FaceShapes.Sad, at => new(at.X, at.Y * .93f - .04f)),
                    (FaceShapes.Angry, at => new(at.X, at.Y * .86f - .04f)),
                ],
            });
            piece.Parts.Add(new ClosedLid(style, side, closed));
        }
        piece.AddTo(model.Root);
        return model;
    }

    /// <summary>
    /// Moves shift points in the patch's own measure, where the brow's centre is 0, so .45 is a
    /// share of the patch and not a length in the world.
    /// </summary>
    public static Model Brows(string name, BrowStyle style)
    {
        var model = new Model { Name = name, Slot = "brows", Root = { Name = name } };
        model.Textures[name] = style.Paint();
        var piece = new Piece("brows_", AvatarRig.Rig)
        {
            Materials = { new() { Name = "brows", Shading = Shading.Decal, Textures = { ["_BaseMap"] = name } } },
            Weights = p => new() { Bone0 = (ushort)AvatarRig.Rig["Head_M"], Weight0 = 1 },
            RootBone = "Head_M",
            Shapes = OnSkin,
        };
        for (int side = -1; side <= 1; side += 2)
        {
            // Turns the sign with the side, so one formula slants both brows as mirror images.
            // Where at.X * inner is 1, Sad raises by .52 and Angry lowers by .78; at -1 they give
            // -.32 and +.14.
            float inner = -side;
            piece.Parts.Add(new FacePatch(BrowStyle.Centre * new Vector2(side, 1), BrowStyle.Half, .0012f, default, Vector2.One, mirrored: side < 0)
            {
                Grid = 6,
                Moves =
                [
                    (FaceShapes.Wide, at => at + new Vector2(0, .45f)),
                    (FaceShapes.Happy, at => at + new Vector2(0, .30f)),
                    (FaceShapes.Smile, at => at + new Vector2(0, .18f)),
                    (FaceShapes.Sad, at => at + new Vector2(0, .42f * at.X * inner + .10f)),
                    (FaceShapes.Angry, at => at + new Vector2(-.10f * inner, -.46f * at.X * inner - .32f)),
                ],
            });
        }
        piece.AddTo(model.Root);
        return model;
    }

    public static Model Tooth()
    {
        var model = new Model { Name = ToothName, Root = { Name = ToothName } };
        // Only one material here, so the mouth part is told to use submesh 0; in the head the
        // mouth's material comes second. It is weighted to "Head_M" of the avatar's rig, not to
        // the head's own joint.
        var piece = new Piece("head_tooth_", AvatarRig.Rig)
        {
            Parts = { new Mouth { TeethOnly = true, Submesh = 0 } },
            Materials = { new() { Name = "tooth", Shading = Shading.Ink } },
            Weights = p => new() { Bone0 = (ushort)AvatarRig.Rig["Head_M"], Weight0 = 1 },
            RootBone = "Head_M",
        };
        piece.AddTo(model.Root);
        return model;
    }
}
