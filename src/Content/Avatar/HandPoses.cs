/*
 * Writes named hand and foot poses as JSON. Text looks up the joint turns in All and puts them on
 * the resting rotation of both sides; for a pose that is also in arms, it has Lifted solve the
 * right arm and carries the result over to the left. The foot_heel pose is also applied to the rig
 * by Stretched, from which HeelLift and OnHeels work out how far the ankle rises and where things
 * below it go.
 */
using System.Collections.Generic;
using System.Numerics;
using Content.Animation;
using Content.Modelling;
using Newtonsoft.Json.Linq;

namespace Content.Avatar;

/// <summary>How hands hold and feet stand: turns of single joints, the same for both sides.</summary>
public static class HandPoses
{
    /// <summary>Turns by joint without its side, degrees.</summary>
    public static readonly IReadOnlyDictionary<string, Dictionary<string, Vector3>> All = new SortedDictionary<string, Dictionary<string, Vector3>>
    {
        ["hand_arm"] = Fingers(22, 30, 24, new(0, -12, 6), new(0, -8, 0)),
        ["hand_aside"] = Fingers(46, 60, 44, new(0, -22, 18), new(0, -20, 12)),
        ["hand_carry"] = Fingers(46, 60, 44, new(0, -22, 18), new(0, -20, 12)),
        ["hand_grip"] = Fingers(62, 74, 52, new(0, -24, 26), new(0, -18, 18)),
        ["hand_hold"] = Fingers(34, 46, 34, new(0, -20, 10), new(0, -20, 8)),
        ["hand_hug"] = Fingers(16, 24, 18, new(0, -10, 0), new(0, -8, 0)),
        ["hand_open"] = Fingers(4, 6, 4, default, default),
        ["hand_point"] = Point(),
        ["hand_umbrella"] = Fingers(46, 60, 44, new(0, -22, 18), new(0, -20, 12)),
        ["foot_heel"] = new() { ["Ankle"] = new(0, 0, 32), ["Toes"] = new(0, 0, -32) },
    };

    /// <summary>Poses that lift the arm, too, told for the right one: where the wrist is, the palm faces and the fingers point, as in content/animation.</summary>
    static readonly Dictionary<string, (Vector3 Hand, Vector3 Palm, Vector3 Tip)> arms = new()
    {
        ["hand_arm"] = (new(.235f, 1.245f, .235f), new(-1, 0, .2f), new(-.15f, .1f, 1)),
        ["hand_aside"] = (new(.440f, 1.300f, .140f), new(-1, 0, .1f), new(.1f, .12f, 1)),
        ["hand_carry"] = (new(.150f, 1.325f, .275f), new(-1, 0, .1f), new(-.1f, .12f, 1)),
        ["hand_hug"] = (new(.135f, 1.330f, .235f), new(0, 0, -1), new(-1, .12f, .1f)),
        ["hand_umbrella"] = (new(.375f, 1.380f, .215f), new(-1, 0, .1f), new(-.1f, .12f, 1)),
    };

    /// <summary>How much higher a stretched foot puts the ankle; the shin gives way, so that the body keeps its height.</summary>
    public static readonly float HeelLift = AvatarRig.Rig.PlaceOf("Toes_R").Y - Stretched()[AvatarRig.Rig["Toes_R"]].Translation.Y;

    /// <summary>
    /// Already runs during static initialisation, for HeelLift. All must stay declared above that
    /// field, or it would still be null here.
    /// </summary>
    static Matrix4x4[] Stretched()
    {
        var turns = new Dictionary<string, Quaternion>();
        foreach (var (joint, turn) in All["foot_heel"])
            turns[joint + "_L"] = turns[joint + "_R"] = Rig.Euler(turn.X, turn.Y, turn.Z);
        return AvatarRig.Rig.Pose(turns);
    }

    /// <summary>Where something has to be on the flat foot to come to a place below the heel of the stretched one.</summary>
    public static Vector3 OnHeels(Vector3 place)
    {
        string ankle = place.X < 0 ? "Ankle_L" : "Ankle_R";
        // Posing the rig leaves the ankle in place and sinks the toes by HeelLift, so the place is
        // lowered by as much first. Then it goes into the stretched ankle's own space and out
        // again through the flat ankle; the left matrix of the product acts first.
        Matrix4x4.Invert(Stretched()[AvatarRig.Rig[ankle]], out var toAnkle);
        return Vector3.Transform(place - new Vector3(0, HeelLift, 0), toAnkle * AvatarRig.Rig.WorldOf(ankle));
    }

    static Dictionary<string, Vector3> Fingers(float first, float second, float third, Vector3 thumb, Vector3 thumbTip)
    {
        var turns = new Dictionary<string, Vector3> { ["ThumbFinger1"] = thumb, ["ThumbFinger2"] = thumbTip };
        // Skips the first finger name, as the thumb has its own two turns above. The others bend
        // by negative Y: a first of 62 becomes (0, -62, 0).
        foreach (string finger in AvatarRig.Fingers[1..])
        {
            turns[finger + "Finger1"] = new(0, -first, 0);
            turns[finger + "Finger2"] = new(0, -second, 0);
            turns[finger + "Finger3"] = new(0, -third, 0);
        }
        return turns;
    }

    static Dictionary<string, Vector3> Point()
    {
        // Repeats the numbers of hand_grip, then all but straightens the index finger to 4
        // degrees. A change to that grip has to be made here, too.
        var turns = Fingers(62, 74, 52, new(0, -24, 26), new(0, -18, 18));
        for (int joint = 1; joint <= 3; joint++)
            turns["IndexFinger" + joint] = new(0, -4, 0);
        return turns;
    }

    /// <summary>The text that the pose tables hold, with every posed joint's whole placement.</summary>
    public static string Text(string pose)
    {
        var joints = new JArray();
        // A pose has to be in All, or this throws; an entry in arms alone isn't enough.
        foreach (var (name, turn) in All[pose])
            foreach (string side in new[] { "_L", "_R" })
            {
                var joint = AvatarRig.Rig.Joints[AvatarRig.Rig[name + side]];
                // The turn stands on the right, so it happens in the joint's own axes before its
                // resting rotation. What is written is the whole rotation, not the difference.
                var euler = Engine.Angles.FromRotation(joint.Rotation * Rig.Euler(turn.X, turn.Y, turn.Z));
                // An ankle moves towards its parent by HeelLift: with a length of .40 and a lift
                // of .04, the position is scaled by .9. This shortens the shin by what the
                // stretched foot adds.
                joints.Add(new JObject { ["name"] = joint.Name, ["position"] = Numbers(name == "Ankle" ? joint.Position * (1 - HeelLift / joint.Position.Length()) : joint.Position), ["rotation"] = Numbers(euler), ["childList"] = new JArray() });
            }
        if (arms.TryGetValue(pose, out var arm))
        {
            var turns = Lifted(arm);
            foreach (string name in new[] { "Scapula", "Shoulder", "Elbow", "Wrist" })
            {
                int right = AvatarRig.Rig[name + "_R"], left = AvatarRig.Rig[name + "_L"];
                // Takes the resting rotation out of the solved one, leaving only the turn. Put on
                // each side's own resting rotation, it gives back the solved pose on the right and
                // its counterpart on the left.
                var turn = Quaternion.Conjugate(AvatarRig.Rig.Joints[right].Rotation) * turns[right];
                foreach (int at in new[] { left, right })
                    joints.Add(new JObject { ["name"] = AvatarRig.Rig.Joints[at].Name, ["rotation"] = Numbers(Engine.Angles.FromRotation(AvatarRig.Rig.Joints[at].Rotation * turn)), ["childList"] = new JArray() });
            }
        }
        // The name decides the key: a new foot pose must start with "foot" or it is written as a
        // hand.
        string kind = pose.StartsWith("foot") ? "footShapeBones" : "handBone";
        return new JObject { ["ext_info"] = new JObject { [kind] = new JObject { ["boneList"] = joints } } }.ToString(Newtonsoft.Json.Formatting.None);
    }

    static Quaternion[] Lifted((Vector3 Hand, Vector3 Palm, Vector3 Tip) arm)
    {
        // Controls other than these three stay at zero. Each vector fills three floats in a row
        // from its control's At.
        var pose = new float[Controls.Count];
        foreach (var (name, value) in new[] { ("handR", arm.Hand), ("palmR", arm.Palm), ("tipR", arm.Tip) })
            value.CopyTo(pose, Controls.Find(name).At);
        var figure = new Figure();
        figure.Aim(pose);
        figure.Set(pose);
        return figure.Turns;
    }

    static JObject Numbers(Vector3 v) => new() { ["x"] = v.X, ["y"] = v.Y, ["z"] = v.Z };
}
