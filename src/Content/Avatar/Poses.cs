/*
 * Holds named test poses as turns per joint and a shift of the whole figure. Most are written out
 * here; those for hands and heels are made by Hands from the shared HandPoses, so they follow any
 * change there. E turns three angles into a quaternion for both.
 */
using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>A few poses to judge clothes in; further turns on top of the rest pose.</summary>
public sealed record TestPose(Dictionary<string, Quaternion> Turns, Vector3 Shift = default);

public static class Poses
{
    /// <summary>
    /// Joints not named get no turn, as "rest" shows with an empty set. Poses alike on both sides,
    /// such as "sit", give left and right the same numbers. The shift makes up for bent or
    /// stretched legs: "sit" lowers the figure by .50, "heels" raises it by HeelLift.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, TestPose> All = new Dictionary<string, TestPose>
    {
        ["rest"] = new([]),
        ["stand"] = new(new() { ["Shoulder_L"] = E(0, -17, 0), ["Shoulder_R"] = E(0, -17, 0), ["Elbow_L"] = E(0, 6, -12), ["Elbow_R"] = E(0, 6, -12), ["Head_M"] = E(-3, 0, 0) }),
        ["up"] = new(new() { ["Shoulder_L"] = E(0, 100, 0), ["Shoulder_R"] = E(0, 100, 0), ["Scapula_L"] = E(0, 15, 0), ["Scapula_R"] = E(0, 15, 0), ["Elbow_L"] = E(0, 15, 0), ["Elbow_R"] = E(0, 15, 0) }),
        ["walk"] = new(new()
        {
            ["Hip_R"] = E(0, 0, -26), ["Knee_R"] = E(0, 0, 10), ["Hip_L"] = E(0, 0, 18), ["Knee_L"] = E(0, 0, 30), ["Ankle_L"] = E(0, 0, -10),
            ["Shoulder_L"] = E(0, -14, -24), ["Shoulder_R"] = E(0, -14, 20), ["Elbow_L"] = E(0, 0, -30), ["Elbow_R"] = E(0, 0, -20),
        }, new(0, -.03f, 0)),
        ["sit"] = new(new()
        {
            ["Hip_R"] = E(0, 0, -84), ["Knee_R"] = E(0, 0, 84), ["Hip_L"] = E(0, 0, -84), ["Knee_L"] = E(0, 0, 84),
            ["Shoulder_L"] = E(0, -10, -24), ["Shoulder_R"] = E(0, -10, -24), ["Elbow_L"] = E(0, 0, -46), ["Elbow_R"] = E(0, 0, -46),
        }, new(0, -.50f, 0)),
        ["wave"] = new(new() { ["Shoulder_L"] = E(0, -17, 0), ["Shoulder_R"] = E(0, 62, 0), ["Elbow_R"] = E(0, 84, -20), ["Elbow_L"] = E(0, 6, -20), ["Head_M"] = E(-6, 0, 0), ["Chest_M"] = E(3, 0, 0) }),
        ["jump"] = new(new()
        {
            ["Hip_R"] = E(0, 0, -62), ["Knee_R"] = E(0, 0, 96), ["Ankle_R"] = E(0, 0, -24), ["Hip_L"] = E(0, 0, -20), ["Knee_L"] = E(0, 0, 74), ["Ankle_L"] = E(0, 0, -24),
            ["Shoulder_L"] = E(0, 70, 0), ["Shoulder_R"] = E(0, 70, 0), ["Elbow_L"] = E(0, 30, 0), ["Elbow_R"] = E(0, 30, 0),
        }),
        ["grip"] = Hands("hand_grip"),
        ["hold"] = Hands("hand_hold"),
        ["point"] = Hands("hand_point"),
        ["heels"] = Hands("foot_heel") with { Shift = new(0, HandPoses.HeelLift, 0) },
    };

    /// <summary>
    /// HandPoses names joints without a side, so each turn is entered under both _L and _R. Shift
    /// stays zero; "heels" sets it afterwards.
    /// </summary>
    static TestPose Hands(string name)
    {
        var turns = new Dictionary<string, Quaternion>();
        foreach (var (joint, turn) in HandPoses.All[name])
            turns[joint + "_L"] = turns[joint + "_R"] = E(turn.X, turn.Y, turn.Z);
        return new(turns);
    }

    static Quaternion E(float x, float y, float z) => Rig.Euler(x, y, z);
}
