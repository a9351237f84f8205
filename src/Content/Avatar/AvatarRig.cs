using System;
using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;
using Engine;

namespace Content.Avatar;

/// <summary>
/// The one skeleton. Bones run along x; the two sides are built so that equal angles give mirrored poses.
/// The avatar faces +z, its left is -x.
/// </summary>
public static class AvatarRig
{
    public static readonly string[] Fingers = ["Thumb", "Index", "Middle", "Ring", "Pinky"];

    /// <summary>Joints and tip of each finger: along the hand, towards the thumb, out of the palm.</summary>
    public static readonly Vector3[][] HandPoints =
    [
        [new(.016f, .030f, .010f), new(.042f, .053f, .018f), new(.062f, .064f, .022f), new(.081f, .071f, .025f)],
        [new(.080f, .0335f, .000f), new(.102f, .0370f, .003f), new(.120f, .0390f, .008f), new(.136f, .0400f, .014f)],
        [new(.084f, .0110f, .000f), new(.109f, .0125f, .003f), new(.128f, .0132f, .008f), new(.145f, .0135f, .015f)],
        [new(.081f, -.0115f, .000f), new(.105f, -.0130f, .003f), new(.123f, -.0138f, .008f), new(.139f, -.0142f, .015f)],
        [new(.074f, -.0330f, .000f), new(.093f, -.0375f, .003f), new(.108f, -.0400f, .008f), new(.121f, -.0415f, .014f)],
    ];

    public static readonly Rig Rig = Build();

    public static readonly Vector3 Shoulder = Rig.PlaceOf("Shoulder_R");
    public static readonly Vector3 Elbow = Rig.PlaceOf("Elbow_R");
    public static readonly Vector3 Wrist = Rig.PlaceOf("Wrist_R");
    public static readonly Vector3 Hip = Rig.PlaceOf("Hip_R");
    public static readonly Vector3 Knee = Rig.PlaceOf("Knee_R");
    public static readonly Vector3 Ankle = Rig.PlaceOf("Ankle_R");

    /// <summary>A place near the right hand given in its own measure: out along the hand, towards the thumb, out of the palm.</summary>
    public static Vector3 OfHand(float along, float thumb, float palm) =>
        Vector3.Transform(new(-along, thumb, -palm), Rig.WorldOf("Wrist_R"));

    static Rig Build()
    {
        var rig = new Rig();
        rig.Add("DeformationSystem", null, default, Quaternion.Identity);
        rig.Add("root_jnt", "DeformationSystem", default, Quaternion.Identity);
        var spine = Rig.Euler(0, 270, 272.1857f);
        rig.Add("Root_M", "root_jnt", new(0, 1.2234f, -.0485f), spine);
        rig.AddAt("Spine1_M", "Root_M", new(0, 1.300f, -.045f), spine);
        rig.AddAt("Spine2_M", "Spine1_M", new(0, 1.385f, -.040f), spine);
        rig.AddAt("Chest_M", "Spine2_M", new(0, 1.470f, -.035f), spine);
        rig.AddAt("Neck_M", "Chest_M", new(0, 1.575f, -.025f), spine);
        rig.AddAt("Head_M", "Neck_M", new(0, 1.675f, -.010f), spine);
        rig.AddAt("Head_M_point", "Head_M", new(0, 1.675f, -.010f), Quaternion.Identity);
        AddArm(rig, "R", 1);
        AddArm(rig, "L", -1);
        AddLeg(rig, "R", 1);
        AddLeg(rig, "L", -1);
        rig.AddAt("Root_M_point", "Root_M", rig.PlaceOf("Root_M"), Quaternion.Identity);
        return rig;
    }

    static void AddArm(Rig rig, string side, int sign)
    {
        // x runs outwards and a little down for the left, inwards for the right
        float drop = 9 * MathF.PI / 180;
        var x = new Vector3(-MathF.Cos(drop), -MathF.Sin(drop), 0);
        var z = new Vector3(MathF.Sin(drop), -MathF.Cos(drop), 0);
        var y = Vector3.Cross(z, x);
        if (sign > 0)
            (x, y, z) = (-Mirror(x), -Mirror(y), -Mirror(z));
        rig.AddAt("Scapula_" + side, "Chest_M", new(sign * .036f, 1.535f, -.020f), FromAxes(x, y, z));
        rig.Add("Shoulder_" + side, "Scapula_" + side, new(-sign * .0809f, 0, 0), Rig.Euler(2.282f, -52.204f, -3.515f));
        rig.Add("Elbow_" + side, "Shoulder_" + side, new(-sign * .225f, 0, 0), Rig.Euler(0, 2, -9));
        rig.Add("Wrist_" + side, "Elbow_" + side, new(-sign * .2782f, 0, 0), Rig.Euler(.509f, -7.111f, 3.486f));
        for (int finger = 0; finger < 5; finger++)
        {
            string above = "Wrist_" + side;
            for (int joint = 0; joint < 3; joint++)
            {
                var at = HandPoints[finger][joint];
                if (joint > 0)
                    at -= HandPoints[finger][joint - 1];
                string name = Fingers[finger] + "Finger" + (joint + 1) + "_" + side;
                rig.Add(name, above, new Vector3(at.X, -at.Y, at.Z) * -sign, Quaternion.Identity);
                above = name;
            }
        }
        rig.Add("Wrist_" + side + "_point", "Wrist_" + side, new Vector3(.075f, 0, .022f) * -sign, Quaternion.Identity);
    }

    static void AddLeg(Rig rig, string side, int sign)
    {
        var down = new Vector3(0, sign > 0 ? 1 : -1, 0);
        var back = new Vector3(0, 0, sign > 0 ? 1 : -1);
        var facing = FromAxes(down, back, Vector3.Cross(down, back));
        rig.AddAt("Hip_" + side, "Root_M", new(sign * .073f, 1.150f, -.020f), facing);
        rig.AddAt("Knee_" + side, "Hip_" + side, new(sign * .080f, .635f, -.006f), facing);
        rig.AddAt("Ankle_" + side, "Knee_" + side, new(sign * .084f, .095f, -.030f), facing);
        rig.AddAt("Toes_" + side, "Ankle_" + side, new(sign * .088f, .030f, .052f), facing);
    }

    static Vector3 Mirror(Vector3 v) => new(-v.X, v.Y, v.Z);

    static Quaternion FromAxes(Vector3 x, Vector3 y, Vector3 z) => Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(new(
        x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1)));

    /// <summary>Half as thick as the knee: what lies within goes with the thigh alone, and is the knee's round front when it bends.</summary>
    public const float KneeCap = .047f;

    static float Smooth(float from, float to, float x) => Fields.Smooth(from, to, x);

    /// <summary>Bones and weights of a place on the body or on cloth around it.</summary>
    /// <param name="arms">False for what hangs beside the arms but doesn't belong to them.</param>
    /// <param name="hips">How much the legs pull; less for tops that end above them.</param>
    /// <param name="loose">How far a bend spreads: 1 for skin, more for wide skirts.</param>
    /// <param name="shins">How much of the pull comes from below the knee at least.</param>
    public static BoneWeight Weigh(Vector3 p, float loose = 1, bool arms = true, float hips = 1, float shins = 0)
    {
        string side = p.X >= 0 ? "_R" : "_L";
        var q = new Vector3(MathF.Abs(p.X), p.Y, p.Z);
        if (loose == 1 && (q - Knee).LengthSquared() < (KneeCap + .001f) * (KneeCap + .001f))
            return new() { Bone0 = (ushort)Rig["Hip" + side], Weight0 = 1 };
        Span<(int, float)> all = stackalloc (int, float)[24];
        int n = 0;

        float arm = arms ? ArmShare(q) : 0;
        float leg = LegShare(q, loose) * (1 - arm) * hips;
        float trunk = (1 - arm) * (1 - leg);
        if (trunk > 0)
        {
            ReadOnlySpan<(string Bone, float From)> spine =
                [("Root_M", 0), ("Spine1_M", 1.305f), ("Spine2_M", 1.385f), ("Chest_M", 1.465f), ("Neck_M", 1.590f), ("Head_M", 1.690f)];
            for (int i = 0; i < spine.Length; i++)
            {
                float width = i == 5 ? .018f : .045f;
                float nextWidth = i == 4 ? .018f : .045f;
                float w = (i == 0 ? 1 : Smooth(spine[i].From - width, spine[i].From + width, p.Y))
                    * (i == 5 ? 1 : 1 - Smooth(spine[i + 1].From - nextWidth, spine[i + 1].From + nextWidth, p.Y));
                all[n++] = (Rig[spine[i].Bone], w * trunk);
            }
        }
        if (leg > 0)
        {
            // near the middle both legs pull alike, at skin and trousers only where they meet
            float other = loose > 1 ? .5f * (1 - Smooth(0, .05f * loose, q.X)) : .5f * (1 - Smooth(0, .008f, q.X)) * Smooth(.76f, .88f, q.Y);
            float shin = MathF.Max(shins, Smooth(Knee.Y + .055f, Knee.Y - .055f, q.Y));
            float foot = Smooth(Ankle.Y + .035f, Ankle.Y - .025f, q.Y - MathF.Max(q.Z - .02f, 0) * .3f);
            float toes = Smooth(.030f, .075f, q.Z) * foot;
            string across = side == "_R" ? "_L" : "_R";
            float near = leg * (1 - other);
            all[n++] = (Rig["Hip" + side], near * (1 - shin));
            all[n++] = (Rig["Knee" + side], near * shin * (1 - foot));
            all[n++] = (Rig["Ankle" + side], near * (foot - toes));
            all[n++] = (Rig["Toes" + side], near * toes);
            if (other > 0)
            {
                all[n++] = (Rig["Hip" + across], leg * other * (1 - shin));
                all[n++] = (Rig["Knee" + across], leg * other * shin);
            }
        }
        if (arm > 0)
        {
            float fore = Past(q, Shoulder, Elbow, Wrist, .035f);
            float hand = Past(q, Elbow, Wrist, OfHand(.08f, 0, 0), .022f);
            all[n++] = (Rig["Shoulder" + side], arm * (1 - fore));
            all[n++] = (Rig["Elbow" + side], arm * fore * (1 - hand));
            if (hand > 0)
                n = AddHand(all, n, q, side, arm * fore * hand);
        }
        return Rig.Strongest(all[..n]);
    }

    static int AddHand(Span<(int, float)> all, int n, Vector3 q, string side, float weight)
    {
        Matrix4x4.Invert(Rig.WorldOf("Wrist_R"), out var inverse);
        var h = Vector3.Transform(q, inverse);
        h = new(-h.X, h.Y, -h.Z);
        int finger = -1;
        float nearest = .024f;
        for (int f = 0; f < 5; f++)
            for (int j = 0; j < 3; j++)
            {
                var a = HandPoints[f][j];
                var ab = HandPoints[f][j + 1] - a;
                float t = Math.Clamp(Vector3.Dot(h - a, ab) / ab.LengthSquared(), 0, 1);
                float d = (h - a - ab * t).Length();
                if (d < nearest)
                    (nearest, finger) = (d, f);
            }
        if (finger < 0)
        {
            all[n++] = (Rig["Wrist" + side], weight);
            return n;
        }
        float left = weight;
        for (int j = 0; j < 3; j++)
        {
            var a = HandPoints[finger][j];
            var along = Vector3.Normalize(HandPoints[finger][j + 1] - a);
            float share = Smooth(-.007f, .007f, Vector3.Dot(h - a, along));
            int above = j == 0 ? Rig["Wrist" + side] : Rig[Fingers[finger] + "Finger" + j + side];
            all[n++] = (above, left * (1 - share));
            left *= share;
        }
        all[n++] = (Rig[Fingers[finger] + "Finger3" + side], left);
        return n;
    }

    static float ArmShare(Vector3 q)
    {
        var along = Vector3.Normalize(Elbow - Shoulder);
        float past = Vector3.Dot(q - Shoulder, along);
        float band = .030f - .022f * BelowArmpit(q);
        return Smooth(-.035f, .055f, past) * Smooth(-band, band, NearerToArm(q));
    }

    /// <summary>From 0 at the armpit to 1 where arm and side go their own ways.</summary>
    public static float BelowArmpit(Vector3 p) => Smooth(1.455f, 1.405f, p.Y);

    /// <summary>How much nearer a place is to the right arm than to the trunk: below 0 it belongs to the trunk.</summary>
    public static float NearerToArm(Vector3 q)
    {
        var ab = OfHand(.12f, 0, 0) - Shoulder;
        float t = Math.Clamp(Vector3.Dot(q - Shoulder, ab) / ab.LengthSquared(), 0, 1);
        float toArm = (q - Shoulder - ab * t).Length() - .040f;
        // the trunk as a narrow upright oval: what is nearer to it than to the arm stays with it
        float toTrunk = MathF.Sqrt(q.X * q.X + (q.Z + .02f) * (q.Z + .02f) * 1.3f) - .105f - .072f * Smooth(1.42f, 1.20f, q.Y);
        return toTrunk - toArm;
    }

    static float LegShare(Vector3 q, float loose)
    {
        if (q.Y > 1.30f)
            return 0;
        float crease = Hip.Y + .01f + (q.Z > 0 ? .02f : -.015f) + MathF.Min(q.X, .12f) * .25f;
        return Smooth(crease + .055f * loose, crease - .075f * loose, q.Y);
    }

    static float Past(Vector3 p, Vector3 before, Vector3 joint, Vector3 after, float width)
    {
        var n = Vector3.Normalize(Vector3.Normalize(joint - before) + Vector3.Normalize(after - joint));
        return Smooth(-width, width, Vector3.Dot(p - joint, n));
    }
}
