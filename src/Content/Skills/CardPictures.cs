/*
 * Renders avatars frozen at one moment of a clip, as PNG bytes, as a picture, or into a stage that
 * the caller owns. At samples the clip and works out where the joints are, Put dresses the avatar
 * and adds its models to the stage, and Fit aims the camera. The overloads that take a Kept first
 * make a key from the sampled pose and render only when nothing is kept under it. Whoever calls
 * the public Put frames the stage themselves. Built models are shared by all pictures of one
 * instance.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using Content.Animation;
using Content.Avatar;
using Content.Modelling;
using Content.Modelling.Preview;
using Content.Skills.Props;
using Kept = Content.Build.Kept;

namespace Content.Skills;

/// <summary>Small pictures of avatars in the middle of an animation.</summary>
sealed class CardPictures
{
    const int Size = 256;

    /// <summary>From the joint that the head hangs on.</summary>
    internal static readonly Vector3 HeadMiddle = Vector3.Transform(new(0, 1.90f, 0), Inverse(AvatarRig.Rig.WorldOf("Head_M_point")));

    /// <summary>
    /// A matrix that can't be inverted gives the all-zero matrix instead of an exception, and would
    /// put HeadMiddle at the origin.
    /// </summary>
    static Matrix4x4 Inverse(Matrix4x4 matrix) => Matrix4x4.Invert(matrix, out var inverse) ? inverse : default;

    /// <summary>
    /// GetOrAdd may run its factory twice when threads race, but only the stored Lazy is asked for
    /// its value, so each model is built once.
    /// </summary>
    readonly ConcurrentDictionary<string, Lazy<Model>> models = [];

    Model ModelOf(string name) => models.GetOrAdd(name, n => new(() => AvatarLibrary.Build(n))).Value;

    static IEnumerable<string> Worn(string look) => [AvatarBody.BodyName, AvatarBody.HeadName, .. Looks.All[look].Wears];

    /// <summary>The picture, unless the same code has drawn the same pose before.</summary>
    /// <param name="held">What lies in the right hand; null for nothing.</param>
    /// <param name="code">Stands for the sources of whoever draws.</param>
    public byte[] Draw(Kept kept, string code, ClipDraft clip, CardDraft card, Prop held = null)
    {
        var (moment, joints) = At(clip, card.Moment);
        // The key holds the pose itself, so editing a clip elsewhere than at this moment doesn't
        // change it. A prop counts by name only; a change to its shape has to show in the code
        // argument.
        string pose = Convert.ToHexString(MemoryMarshal.AsBytes(moment.AsSpan()));
        return kept.Get($"{clip.Name}.{card.Look}.{card.Moment}.png", Kept.Key(code, pose, card.Look, held?.Name ?? ""), () => Draw(moment, joints, card.Look, held));
    }

    byte[] Draw(float[] moment, Matrix4x4[] joints, string look, Prop held)
    {
        var stage = new Stage { Clear = true, Floor = false };
        Put(stage, look, moment, joints, Matrix4x4.Identity);
        // Row vectors: the prop is first shifted within the wrist's space, then carried along by
        // the wrist.
        if (held != null)
            stage.Add(held.Model, 0, _ => default, Matrix4x4.CreateTranslation(held.Place) * joints[AvatarRig.Rig["Wrist_R_point"]]);
        Fit(stage, joints, .3f);
        return stage.Draw(Size, Size).ToPng();
    }

    /// <summary>Several in one picture, each at a moment of a clip and at a place.</summary>
    public byte[] Draw(Kept kept, string code, (ClipDraft Clip, float Second, string Look, Matrix4x4 Place)[] people)
    {
        var all = people.Select(p => (At(p.Clip, p.Second).Moment, p.Look, p.Place)).ToArray();
        string pose = string.Concat(all.Select(a => Convert.ToHexString(MemoryMarshal.AsBytes(a.Moment.AsSpan())) + a.Look + a.Place));
        // The name takes the first two clips, so this needs at least two people.
        return kept.Get($"{people[0].Clip.Name}.{people[1].Clip.Name}.{string.Join('.', people.Select(p => p.Look))}.png", Kept.Key(code, pose), () => Draw(people, Size, Size).ToPng());
    }

    /// <param name="isWhole">From head to feet, however they stand.</param>
    public Picture Draw((ClipDraft Clip, float Second, string Look, Matrix4x4 Place)[] people, int width, int height, bool isWhole = false)
    {
        var all = people.Select(p => (At(p.Clip, p.Second), p.Look, p.Place)).ToArray();
        var stage = new Stage { Clear = true, Floor = false };
        foreach (var ((moment, joints), look, place) in all)
            Put(stage, look, moment, joints, place);
        // The first person's joints, before their place is applied, choose the camera for
        // everybody.
        Fit(stage, all[0].Item1.Joints, 0, isWhole);
        return stage.Draw(width, height);
    }

    /// <summary>Puts somebody into a picture of something else.</summary>
    public void Put(Stage stage, string look, ClipDraft clip, float second, Matrix4x4 place)
    {
        var (moment, joints) = At(clip, second);
        Put(stage, look, moment, joints, place);
    }

    static (float[] Moment, Matrix4x4[] Joints) At(ClipDraft clip, float second)
    {
        var moments = Motion.Of(clip);
        // Seconds outside the clip give its first or last moment. At a rate of 30, second .5 would
        // be index 15.
        float[] moment = moments[Math.Clamp((int)(second * Motion.Rate), 0, moments.Length - 1)];
        var figure = new Figure();
        figure.Set(moment);
        return (moment, Joints(figure));
    }

    void Put(Stage stage, string name, float[] moment, Matrix4x4[] joints, Matrix4x4 place)
    {
        Looks.All[name].Colour(stage);
        var worn = Worn(name).Select(ModelOf).ToArray();
        stage.Hidden = Clothing.Covered(worn);
        var weights = new Dictionary<string, float>();
        if (worn.Any(m => m.Facts.ContainsKey("IsHat")))
            weights[FaceShapes.Name(FaceShapes.Hat, 0)] = 1;
        // Controls run from 0 to 100, weights from 0 to 1: 25 becomes .25, and 150 becomes 1.
        foreach (var (word, shape) in Controls.Faces)
            weights[FaceShapes.Name(shape, 0)] = Math.Clamp(moment[Controls.Find(word).At], 0, 100) / 100;
        foreach (var model in worn)
            stage.Add(model, 0, n => joints[AvatarRig.Rig[n == "Face_M" ? "Head_M_point" : n]], place, weights);
    }

    /// <summary>As close as the pose allows; who stands still is seen from the hips up.</summary>
    static void Fit(Stage stage, Matrix4x4[] joints, float turn, bool isWhole = false)
    {
        // A neck at .3 counts as lying and is seen from the side and above; at 1.0 the whole body
        // is fitted; at 1.5 only what is above .95, unless isWhole.
        float neck = joints[AvatarRig.Rig["Head_M_point"]].Translation.Y;
        bool isLying = neck < .4f;
        if (isLying)
            turn = 1.1f;
        stage.Fit(Vector3.Normalize(new(MathF.Sin(turn), isLying ? .7f : .08f, MathF.Cos(turn))), neck > 1.2f && !isWhole ? .95f : float.MinValue);
    }

    /// <summary>
    /// World matrices, indexed like the rig's joints. Parents must stand before their children in
    /// the rig, because a joint multiplies by its parent's finished matrix.
    /// </summary>
    internal static Matrix4x4[] Joints(Figure figure)
    {
        var rig = AvatarRig.Rig;
        int root = rig["Root_M"];
        var worlds = new Matrix4x4[rig.Joints.Count];
        for (int i = 0; i < worlds.Length; i++)
        {
            var joint = rig.Joints[i];
            // Joints before the root and those ending in "_point" aren't animated: they keep the
            // rig's own rotation and just follow their parent.
            bool moves = i >= root && !joint.Name.EndsWith("_point");
            worlds[i] = Matrix4x4.CreateFromQuaternion(moves ? figure.Turns[i] : joint.Rotation) * Matrix4x4.CreateTranslation(i == root ? figure.Root : joint.Position);
            if (joint.Parent >= 0)
                worlds[i] *= worlds[joint.Parent];
        }
        return worlds;
    }
}
