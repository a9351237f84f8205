/*
 * Draws models as square PNG pictures, at level 0. Piece chooses by slot: things for the head go
 * through Face, shoes through Shoes, and the rest is framed by its own bounds. Face, Bust, Figure
 * and Prize differ in camera and clothes and meet in Draw, which colours, hides and shapes before
 * it adds the pieces. Painted and Adorned draw from a changed copy of the models. PrizePictures
 * calls one instance from several threads at once, so nothing here may keep state between calls.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Modelling;
using Content.Modelling.Preview;

namespace Content.Avatar;

/// <summary>Pictures of single pieces for the wardrobe: what is worn on the head is shown on one, the rest by itself.</summary>
/// <param name="parts">Draws where hair, skin and brows are, for faces in somebody's own colours.</param>
public sealed class Thumbnails(IReadOnlyDictionary<string, Model> models, bool parts = false)
{
    const int Size = 256;

    /// <summary>Of whoever tries things on; the wardrobe's page knows them, too.</summary>
    public const int Skin = 0xF9D5BD, Hair = 0x7E4E36;

    /// <summary>
    /// The hair has to stay last, because Piece replaces the last entry to change it.
    /// </summary>
    static readonly string[] plainHead = [AvatarBody.BodyName, AvatarBody.HeadName, "QV_cloth_upper_005_low_rig", "eyes_round", "brows_soft", "hair_bob"];

    /// <summary>Pieces that others are shown with.</summary>
    public static IEnumerable<string> Plain => [.. plainHead, "hair_long_waves", "hair_buns"];

    static readonly Matrix4x4[] rest = AvatarRig.Rig.Pose(new Dictionary<string, Quaternion>()), onHeels = AvatarRig.Rig.Pose(Poses.All["heels"].Turns, Poses.All["heels"].Shift);

    /// <param name="iris">Of eyes; null for their own.</param>
    public byte[] Piece(string name, int? iris = null)
    {
        var model = models[name];
        if (model.Slot is "hair" or "hat" or "glasses" or "ears" or "eyes" or "brows")
        {
            // Leaves out the plain piece of the same slot, or two heads of hair would be drawn in
            // one place.
            string[] others = [.. plainHead.Where(p => models[p].Slot != model.Slot)];
            // Another hairstyle for ears, and below for brows, takes the place of the bob.
            if (model.Slot == "ears")
                others[^1] = "hair_buns";
            if (model.Slot == "brows")
                others[^1] = "hair_long_waves";
            // The height to look at and the field of view in degrees. From about 3 away, 8.6 shows
            // some .46 of the head's height for eyes and brows, and 15.6 some .83 for hats.
            var (at, wide) = model.Slot switch { "hat" => (1.985f, 15.6f), "hair" => (1.920f, 14.4f), "glasses" => (1.890f, 11.5f), "ears" => (1.860f, 11.5f), "eyes" => (1.885f, 8.6f), _ => (1.920f, 8.6f) };
            return Face(Skin, Hair, iris, worn: [.. others, name], height: at, wide: wide);
        }
        if (model.Slot == "shoes")
            return Shoes(model);
        // What is worn on the back is turned half around, so that its outer side faces the camera.
        // Bounds and the stage need the same matrix, or the frame misses the piece.
        var place = name == "held_bag" ? HeldThings.FromAhead : model.Slot == "back" ? Matrix4x4.CreateRotationY(MathF.PI) : Matrix4x4.Identity;
        var (low, high) = Bounds(model, place);
        if (model.Slot == "held")
            low.Y = MathF.Max(low.Y, high.Y - .62f); // strings and sticks go on below
        var middle = (low + high) / 2;
        // Half the extent would be .5, so .56 and .55 leave a margin. The larger one counts, as
        // the picture is square.
        float half = MathF.Max((high.X - low.X) * .56f, (high.Y - low.Y) * .55f), turn = .22f;
        const float far = 5;
        // The field of view just spans half at the distance far: a piece .5 wide and .4 high gives
        // a half of .28 and about 6.4 degrees. The eye stands a little to one side and above.
        var stage = new Stage
        {
            Clear = true, Floor = false, Target = middle, FieldOfView = 2 * MathF.Atan(half / far) * 180 / MathF.PI,
            Eye = middle + new Vector3(MathF.Sin(turn), .10f, MathF.Cos(turn)) * far,
        };
        stage.Add(model, 0, Bone, place);
        return stage.Draw(Size, Size).ToPng();
    }

    /// <summary>Those with heels stand as they do when worn.</summary>
    static byte[] Shoes(Model model)
    {
        // The fact FootType marks shoes that need the pose for heels.
        var bones = model.Facts.ContainsKey("FootType") ? onHeels : rest;
        var stage = new Stage { Clear = true, Floor = false };
        stage.Add(model, 0, name => bones[AvatarRig.Rig[name]], Matrix4x4.Identity);
        stage.Fit(Vector3.Normalize(new(MathF.Sin(.7f), .45f, MathF.Cos(.7f))));
        return stage.Draw(Size, Size).ToPng();
    }

    /// <summary>A face in given colours, or with a given shape.</summary>
    public byte[] Face(int skin, int hair, int? iris, (string Shape, int Weight)[] shapes = null, string[] worn = null, float height = 1.90f, float wide = 13.6f)
    {
        // Without worn, the plain head is shown. The eye moves up and down with height, so the
        // angle onto the face stays the same.
        return Draw(new(skin, hair, iris), worn ?? plainHead, new Stage { Clear = true, Floor = false, Eye = new(.42f, height + .10f, 3.0f), Target = new(0, height, 0), FieldOfView = wide }, shapes);
    }

    public byte[] Painted(FacePaint paint)
    {
        var bare = models[AvatarBody.HeadName];
        // Only the dictionary of textures is copied and one entry replaced; the bare head in the
        // shared models stays unpainted, while root and facts are shared with it.
        var head = new Model { Name = bare.Name, Root = bare.Root, Facts = bare.Facts, Textures = new(bare.Textures) { ["skin_head"] = paint.On(bare.Textures["skin_head"]) } };
        return new Thumbnails(new Dictionary<string, Model>(models) { [bare.Name] = head }, parts).Face(Skin, Hair, null, height: 1.850f, wide: 8.6f);
    }

    internal byte[] Adorned(FaceGems gems)
    {
        // The stones go into a copy, so that one face's gems don't turn up in other pictures.
        var all = new Dictionary<string, Model>(models);
        foreach (int place in gems.Places)
        {
            var stone = gems.Build(place);
            var at = MarkPoints.Places[place];
            // Moves the stone from its own origin to its place on the face.
            stone.Root.Position = HeadShape.Face(at.X, at.Y);
            // Draw looks stones up by what PieceAt gives, so that has to match the name from
            // Build.
            all[stone.Name] = stone;
        }
        return new Thumbnails(all, parts).Face(Skin, Hair, null, worn: [.. plainHead, .. gems.Places.Select(gems.PieceAt)], height: 1.850f, wide: 8.6f);
    }

    /// <summary>Head and shoulders, as people show themselves.</summary>
    public byte[] Bust(Look look) => Draw(
        look, [AvatarBody.BodyName, AvatarBody.HeadName, .. look.Wears], new Stage { Clear = true, Floor = false, Eye = new(.55f, 1.92f, 3), Target = new(0, 1.83f, 0), FieldOfView = 16.5f });

    /// <summary>From head to toe, with room for ears and tall hats.</summary>
    public byte[] Figure(Look look) => Draw(
        look, [AvatarBody.BodyName, AvatarBody.HeadName, .. look.Wears], new Stage { Clear = true, Floor = false, Eye = new(1.1f, 1.42f, 6), Target = new(0, 1.19f, 0), FieldOfView = 23.9f });

    /// <summary>Large, with room for tall hats and wings.</summary>
    public byte[] Prize(Look look) => Draw(
        look, [AvatarBody.BodyName, AvatarBody.HeadName, .. look.Wears], new Stage { Clear = true, Floor = false, Eye = new(1.0f, 1.42f, 6), Target = new(0, 1.22f, 0), FieldOfView = 25.5f }, size: 512);

    /// <summary>
    /// Every name in worn has to be in models. Weights of shapes come in per cent and reach the
    /// stage as shares: 50 becomes .5.
    /// </summary>
    byte[] Draw(Look look, string[] worn, Stage stage, (string Shape, int Weight)[] shapes = null, int size = Size)
    {
        look.Colour(stage);
        // After look.Colour, so that this hair tone is the one that stays.
        if (parts)
            (stage.Parts, stage.HairTone) = (true, Vector4.One);
        var pieces = worn.Select(w => models[w]).ToArray();
        // Needs all pieces together, since what one hides depends on what else is worn.
        stage.Hidden = Clothing.Covered(pieces);
        var weights = new Dictionary<string, float>();
        foreach (var (shape, weight) in shapes ?? [])
            weights[shape] = weight / 100f;
        // One hat sets the shape for every piece, so that hair under it is given the same weight.
        if (pieces.Any(p => p.Facts.ContainsKey("IsHat")))
            weights[FaceShapes.Name(FaceShapes.Hat, 0)] = 1;
        foreach (var piece in pieces)
            stage.Add(piece, 0, Bone, Matrix4x4.Identity, weights);
        return stage.Draw(size, size).ToPng();
    }

    /// <summary>
    /// Face_M takes the matrix of Head_M_point; other names are looked up as they are.
    /// </summary>
    static Matrix4x4 Bone(string name) => rest[AvatarRig.Rig[name == "Face_M" ? "Head_M_point" : name]];

    /// <summary>
    /// Measures the first node with a mesh, with its points as stored and moved by place, not posed
    /// by bones. A model without a mesh fails here.
    /// </summary>
    static (Vector3, Vector3) Bounds(Model model, Matrix4x4 place)
    {
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var p in model.Root.All().First(n => n.Mesh != null).Mesh.Positions.Select(p => Vector3.Transform(p, place)))
            (low, high) = (Vector3.Min(low, p), Vector3.Max(high, p));
        return (low, high);
    }
}
