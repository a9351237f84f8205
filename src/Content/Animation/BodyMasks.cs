/*
 * Writes one mask text for each body part. All lists every joint path in every mask and sets it
 * true only where PartOf gives that part, so a joint belongs to one mask at most.
 */
using System.Collections.Generic;
using System.Linq;
using Content.Avatar;
using Newtonsoft.Json.Linq;

namespace Content.Animation;

/// <summary>Eight masks that divide the avatar. All list the same places; the face is the head object itself.</summary>
public static class BodyMasks
{
    public const string Folder = "Assets/GameRes/AvatarMask";

    /// <summary>Each part with the joints at which it begins.</summary>
    static readonly (string Name, string[] From)[] parts =
    [
        ("RightFoot", ["Hip_R"]),
        ("LeftFoot", ["Hip_L"]),
        ("LowTrunk", ["DeformationSystem"]),
        ("UpperTrunk", ["Spine1_M"]),
        ("LeftHand", ["Scapula_L"]),
        ("RightHand", ["Scapula_R"]),
        ("Head", ["Neck_M"]),
        ("Face", []),
    ];

    public static IEnumerable<(string Name, string Text)> All()
    {
        var joints = AvatarRig.Rig.Joints;
        foreach (var (name, _) in parts)
        {
            var mask = new JObject();
            for (int j = 0; j < joints.Count; j++)
                mask[AvatarClips.PathOf(j)] = PartOf(j) == name;
            // The empty path is the object that carries the clip, as in the face tracks, which
            // have an empty path too.
            mask[""] = name == "Face";
            yield return (name, mask.ToString(Newtonsoft.Json.Formatting.None));
        }
    }

    static string PartOf(int joint)
    {
        // Looks at the joint itself first and then upwards, so the nearest beginning wins over one
        // further up. A joint above all beginnings gives null and is false in each mask.
        for (; joint >= 0; joint = AvatarRig.Rig.Joints[joint].Parent)
            foreach (var (name, from) in parts)
                if (from.Contains(AvatarRig.Rig.Joints[joint].Name))
                    return name;
        return null;
    }
}
