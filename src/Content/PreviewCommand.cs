/*
 * Draws avatars on one sheet, a picture for each combination of look, pose, face and view, and
 * saves it to the path given as last argument. Run reads key=value options, builds each needed
 * model once and shares them between the pictures. A picture comes either from the preview's own
 * Stage or, with "engine", from DrawInEngine, where Dress adds the models and poses the bones and
 * Painter sets the materials. Both ways take camera and colours from the same Stage, so these are
 * set before the two part.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Content.Avatar;
using Content.Modelling;
using Content.Modelling.Preview;

namespace Content;

/// <summary>
/// Looks are in Looks.cs, views in View.cs, poses in Poses.cs; "count" prints triangles, "engine" draws as the program does.
/// </summary>
static class PreviewCommand
{
    public static int Run(string[] args)
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        // Splits at the first equals sign, so a value may hold more of them. A key given twice
        // throws.
        var options = args.Where(a => a.Contains('=')).ToDictionary(a => a[..a.IndexOf('=')], a => a[(a.IndexOf('=') + 1)..]);
        string[] looks = options.GetValueOrDefault("look", "mia").Split(',');
        string[] views = options.GetValueOrDefault("view", "front").Split(',');
        string[] poses = options.GetValueOrDefault("pose", "stand").Split(',');
        int level = int.Parse(options.GetValueOrDefault("level", "0"));
        int width = int.Parse(options.GetValueOrDefault("width", "450")), height = int.Parse(options.GetValueOrDefault("height", "620"));
        string[] shapes = options.GetValueOrDefault("face", "").Split(',');

        // A copy, since entries are replaced and added below and Looks.All has to keep its own.
        var all = new Dictionary<string, Look>(Looks.All);
        if (options.TryGetValue("wear", out string wear))
            foreach (string name in looks)
                all[name] = all[name].With(wear.Split(','));
        // Takes the place of the looks asked for: the first one, with "wear" already applied, is
        // dressed once with each piece whose name starts with the slot and an underscore. Each
        // such look goes by the piece's name.
        if (options.TryGetValue("each", out string slot))
        {
            var look = all[looks[0]];
            looks = [.. AvatarLibrary.Names.Where(n => n.StartsWith(slot + "_"))];
            foreach (string piece in looks)
                all[piece] = look.With(piece);
        }

        // Distinct, so a piece worn in several looks is built once.
        var names = looks.SelectMany(l => all[l].Wears).Concat([AvatarBody.BodyName, AvatarBody.HeadName]).Distinct().ToArray();
        var models = new Model[names.Length];
        // Each thread writes only its own slot, so no lock is needed, and models[i] stays the
        // model of names[i], which the choice of worn pieces relies on.
        Parallel.For(0, names.Length, i => models[i] = AvatarLibrary.Build(names[i]));
        Console.WriteLine($"built in {watch.ElapsedMilliseconds} ms");
        if (options.ContainsKey("count"))
            foreach (var model in models)
                Console.WriteLine(model.Name + " " + string.Join(" ", model.Root.All().Where(n => n.Mesh != null).Select(n => n.Mesh.Submeshes.Sum(s => s.Length / 3))));

        int count = looks.Length * views.Length * poses.Length * shapes.Length;
        int columns = int.Parse(options.GetValueOrDefault("columns", Math.Min(count, 4).ToString()));
        // Rows are rounded up: 5 pictures in 4 columns give (5 + 3) / 4 = 2.
        var sheet = new Sheet(columns, (count + columns - 1) / columns, width, height);
        int at = 0;
        foreach (string lookName in looks)
            foreach (string pose in poses)
                foreach (string shape in shapes)
                    foreach (string view in views)
                    {
                        var look = all[lookName];
                        var stage = View.Stage(view);
                        // Eye and target move alike, so the camera follows nine tenths of the
                        // pose's shift without turning.
                        stage.Eye += Poses.All[pose].Shift * .9f;
                        stage.Target += Poses.All[pose].Shift * .9f;
                        // Has to come before drawing in the engine too, as Painter reads skin,
                        // hair, brow and eye tones from this stage.
                        look.Colour(stage);
                        var worlds = AvatarRig.Rig.Pose(Poses.All[pose].Turns, Poses.All[pose].Shift);
                        var weights = new Dictionary<string, float>();
                        if (shape != "")
                            weights[FaceShapes.Name(shape, level)] = 1;
                        // Body and head are always among them, whatever the look wears; Dress
                        // looks them up with First, which throws when there is none.
                        var worn = models.Where((_, i) => look.Wears.Contains(names[i]) || names[i] is AvatarBody.BodyName or AvatarBody.HeadName).ToArray();
                        // A hat brings its own head shape at full weight, beside the face asked
                        // for.
                        if (worn.Any(m => m.Facts.ContainsKey("IsHat")))
                            weights[FaceShapes.Name(FaceShapes.Hat, level)] = 1;
                        // What follows this branch serves only the preview's own drawing; Painter
                        // and Dress do their own hiding of skin and posing.
                        if (options.ContainsKey("engine"))
                        {
                            sheet.Put(at++, DrawInEngine(stage, look, Poses.All[pose], worn, level, weights, width, height));
                            continue;
                        }
                        stage.Hidden = Clothing.Covered(worn);
                        // Nodes follow the bone of their own name, except the face, which follows
                        // the head's.
                        foreach (var model in worn)
                            stage.Add(model, level, n => worlds[AvatarRig.Rig[n == "Face_M" ? "Head_M_point" : n]], Matrix4x4.Identity, weights);
                        if (view == views[0])
                            Console.WriteLine($"{lookName} {pose}: {stage.Triangles} triangles");
                        sheet.Put(at++, stage.Draw(width, height));
                    }
        sheet.Picture.Save(args[^1]);
        Console.WriteLine($"{watch.ElapsedMilliseconds} ms");
        return 0;
    }

    /// <summary>
    /// The view is not drawn here; it lends its camera and, through Dress, its tones.
    /// </summary>
    public static Picture DrawInEngine(Stage view, Look look, TestPose pose, Model[] worn, int level, Dictionary<string, float> shapes, int width, int height)
    {
        using var stage = new EngineStage(view.Eye, view.Target, view.FieldOfView);
        Dress(stage, view, pose, worn, level, shapes);
        return stage.Draw(width, height);
    }

    /// <summary>Puts an avatar into the scene; the view has its colours.</summary>
    public static void Dress(EngineStage stage, Stage view, TestPose pose, Model[] worn, int level, Dictionary<string, float> shapes)
    {
        var paint = Painter(view, worn);
        stage.Add(worn.First(m => m.Name == AvatarBody.BodyName), level, null, paint);
        stage.Add(worn.First(m => m.Name == AvatarBody.HeadName), level, stage.Bone("Head_M_point"), paint);
        foreach (var model in worn.Where(m => m.Name is not (AvatarBody.BodyName or AvatarBody.HeadName)))
            stage.Add(model, level, null, paint);
        foreach (var (shape, weight) in shapes)
            stage.SetShape(shape, weight);
        // Shoes with a foot type bend the feet first and the pose comes on top. Turns are
        // multiplied on, so where both turn one bone, the order counts.
        if (worn.Any(m => m.Facts.ContainsKey("FootType")))
            Turn(Poses.All["heels"]);
        Turn(pose);

        void Turn(TestPose pose)
        {
            // Added to what the bone has, not set: this keeps its rest position and lets two poses
            // follow each other.
            stage.Bone("root_jnt").LocalPosition += pose.Shift;
            foreach (var (bone, turn) in pose.Turns)
                stage.Bone(bone).LocalRotation *= turn;
        }
    }

    /// <summary>Gives materials what a dressed avatar's have: its colours, and the skin that clothes cover left out.</summary>
    public static Action<Engine.Material, ModelMaterial> Painter(Stage view, Model[] worn) => (material, made) =>
    {
        // Materials with a shading not named below are left as they are.
        if (made.Shading == Shading.Skin)
        {
            material.SetFloat("_AddColorOff", 0);
            material.SetVector("_AddColor", Colour.ToSrgb(view.SkinTone));
            // Only the body's skin is clipped by the thresholds; other skin gets 0.
            material.SetFloat("_Skin_Clip", made.Name == "skin_body" ? 1 : 0);
            // The order is the numbering: FootThres goes to _ClipThreshold01, BodyThres2 to
            // _ClipThreshold07.
            string[] facts = ["FootThres", "LegWaistThres", "BodyThres", "ArmThres", "HandThres", "BodyThres1", "BodyThres2"];
            for (int i = 0; i < facts.Length; i++)
                material.SetFloat("_ClipThreshold0" + (i + 1), Clothing.Threshold(worn, facts[i]));
        }
        else if (made.Shading == Shading.Hair)
            material.SetVector("_BaseColor", Colour.ToSrgb(view.HairTone));
        else if (made.Shading == Shading.Decal)
            material.SetVector("_AddColor", Colour.ToSrgb(made.Name == "brows" ? view.BrowTone with { W = 1 } : view.EyeTone));
    };
}
