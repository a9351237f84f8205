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

    static Matrix4x4 Inverse(Matrix4x4 matrix) => Matrix4x4.Invert(matrix, out var inverse) ? inverse : default;

    readonly ConcurrentDictionary<string, Lazy<Model>> models = [];

    Model ModelOf(string name) => models.GetOrAdd(name, n => new(() => AvatarLibrary.Build(n))).Value;

    static IEnumerable<string> Worn(string look) => [AvatarBody.BodyName, AvatarBody.HeadName, .. Looks.All[look].Wears];

    /// <summary>The picture, unless the same code has drawn the same pose before.</summary>
    /// <param name="held">What lies in the right hand; null for nothing.</param>
    /// <param name="code">Stands for the sources of whoever draws.</param>
    public byte[] Draw(Kept kept, string code, ClipDraft clip, CardDraft card, Prop held = null)
    {
        var (moment, joints) = At(clip, card.Moment);
        string pose = Convert.ToHexString(MemoryMarshal.AsBytes(moment.AsSpan()));
        return kept.Get($"{clip.Name}.{card.Look}.{card.Moment}.png", Kept.Key(code, pose, card.Look, held?.Name ?? ""), () => Draw(moment, joints, card.Look, held));
    }

    byte[] Draw(float[] moment, Matrix4x4[] joints, string look, Prop held)
    {
        var rig = AvatarRig.Rig;
        var hand = held == null ? default : Matrix4x4.CreateTranslation(held.Place) * joints[rig["Wrist_R_point"]];
        var stage = Frame(joints, held == null ? [] : [.. held.Model.Root.Mesh.Positions.Select(p => Vector3.Transform(p, hand))]);
        Put(stage, look, moment, joints, Matrix4x4.Identity);
        if (held != null)
            stage.Add(held.Model, 0, _ => default, hand);
        return stage.Draw(Size, Size).ToPng();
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
        foreach (var (word, shape) in Controls.Faces)
            weights[FaceShapes.Name(shape, 0)] = Math.Clamp(moment[Controls.Find(word).At], 0, 100) / 100;
        foreach (var model in worn)
            stage.Add(model, 0, n => joints[AvatarRig.Rig[n == "Face_M" ? "Head_M_point" : n]], place, weights);
    }

    /// <summary>As close as the pose allows; who stands still is seen from the hips up.</summary>
    static Stage Frame(Matrix4x4[] joints, Vector3[] things)
    {
        var rig = AvatarRig.Rig;
        var neck = joints[rig["Head_M_point"]];
        bool isStanding = neck.Translation.Y > 1.2f, isLying = neck.Translation.Y < .4f;
        float turn = isLying ? 1.1f : .3f;
        var towards = Vector3.Normalize(new(MathF.Sin(turn), isLying ? .7f : .08f, MathF.Cos(turn)));
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, towards));
        var up = Vector3.Cross(towards, right);

        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        void Include(Vector3 place, float around)
        {
            var at = new Vector2(Vector3.Dot(place, right), Vector3.Dot(place, up));
            (low, high) = (Vector2.Min(low, at - new Vector2(around)), Vector2.Max(high, at + new Vector2(around)));
        }
        Include(Vector3.Transform(HeadMiddle, neck), .39f);
        for (int i = rig["Root_M"]; i < joints.Length; i++)
            if (!isStanding || joints[i].Translation.Y > .95f)
                Include(joints[i].Translation, isLying ? .13f : .06f);
        foreach (var thing in things)
            Include(thing, .02f);
        var middle = (low + high) / 2;
        var target = right * middle.X + up * middle.Y;
        const float far = 6;
        float half = MathF.Max(high.X - low.X, high.Y - low.Y) / 2;
        return new() { Clear = true, Floor = false, Target = target, Eye = target + towards * far, FieldOfView = 2 * MathF.Atan(half / far) * 180 / MathF.PI };
    }

    internal static Matrix4x4[] Joints(Figure figure)
    {
        var rig = AvatarRig.Rig;
        int root = rig["Root_M"];
        var worlds = new Matrix4x4[rig.Joints.Count];
        for (int i = 0; i < worlds.Length; i++)
        {
            var joint = rig.Joints[i];
            bool moves = i >= root && !joint.Name.EndsWith("_point");
            worlds[i] = Matrix4x4.CreateFromQuaternion(moves ? figure.Turns[i] : joint.Rotation) * Matrix4x4.CreateTranslation(i == root ? figure.Root : joint.Position);
            if (joint.Parent >= 0)
                worlds[i] *= worlds[joint.Parent];
        }
        return worlds;
    }
}
