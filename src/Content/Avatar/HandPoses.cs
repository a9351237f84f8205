using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;
using Newtonsoft.Json.Linq;

namespace Content.Avatar;

/// <summary>How hands hold and feet stand: turns of single joints, the same for both sides.</summary>
public static class HandPoses
{
    /// <summary>Turns by joint without its side, degrees.</summary>
    public static readonly IReadOnlyDictionary<string, Dictionary<string, Vector3>> All = new SortedDictionary<string, Dictionary<string, Vector3>>
    {
        ["hand_grip"] = Fingers(62, 74, 52, new(0, -24, 26), new(0, -18, 18)),
        ["hand_hold"] = Fingers(34, 46, 34, new(0, -20, 10), new(0, -20, 8)),
        ["hand_open"] = Fingers(4, 6, 4, default, default),
        ["hand_point"] = Point(),
        ["foot_heel"] = new() { ["Ankle"] = new(0, 0, 32), ["Toes"] = new(0, 0, -32) },
    };

    /// <summary>How much higher a stretched foot puts the ankle; the shin gives way, so that the body keeps its height.</summary>
    public static readonly float HeelLift = AvatarRig.Rig.PlaceOf("Toes_R").Y - Stretched()[AvatarRig.Rig["Toes_R"]].Translation.Y;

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
        Matrix4x4.Invert(Stretched()[AvatarRig.Rig[ankle]], out var toAnkle);
        return Vector3.Transform(place - new Vector3(0, HeelLift, 0), toAnkle * AvatarRig.Rig.WorldOf(ankle));
    }

    static Dictionary<string, Vector3> Fingers(float first, float second, float third, Vector3 thumb, Vector3 thumbTip)
    {
        var turns = new Dictionary<string, Vector3> { ["ThumbFinger1"] = thumb, ["ThumbFinger2"] = thumbTip };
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
        var turns = Fingers(62, 74, 52, new(0, -24, 26), new(0, -18, 18));
        for (int joint = 1; joint <= 3; joint++)
            turns["IndexFinger" + joint] = new(0, -4, 0);
        return turns;
    }

    /// <summary>The text that the pose tables hold, with every posed joint's whole placement.</summary>
    public static string Text(string pose)
    {
        var joints = new JArray();
        foreach (var (name, turn) in All[pose])
            foreach (string side in new[] { "_L", "_R" })
            {
                var joint = AvatarRig.Rig.Joints[AvatarRig.Rig[name + side]];
                var euler = Engine.Angles.FromRotation(joint.Rotation * Rig.Euler(turn.X, turn.Y, turn.Z));
                joints.Add(new JObject { ["name"] = joint.Name, ["position"] = Numbers(name == "Ankle" ? joint.Position * (1 - HeelLift / joint.Position.Length()) : joint.Position), ["rotation"] = Numbers(euler), ["childList"] = new JArray() });
            }
        string kind = pose.StartsWith("foot") ? "footShapeBones" : "handBone";
        return new JObject { ["ext_info"] = new JObject { [kind] = new JObject { ["boneList"] = joints } } }.ToString(Newtonsoft.Json.Formatting.None);
    }

    static JObject Numbers(Vector3 v) => new() { ["x"] = v.X, ["y"] = v.Y, ["z"] = v.Z };
}
