/*
 * Reads a body pose from JSON text and lays it over a live skeleton, matching bones by name. The
 * parsed bone tree is flattened into a name table when Mapping is first read, and PosedBones walks
 * the scene's transforms against that table. Begin gives it the root, Hold notes the matching
 * bones with their present local values, Apply writes the pose and may be called repeatedly, and
 * Restore or LetGo writes the noted values back. Without a root, Hold ends up with no bones and
 * the other calls do nothing.
 */
using System.Collections.Generic;
using System.Numerics;

public interface IBodyParser
{
    BodyHandBonePose Parse(string text);
}

public class BodyHandPoseParser : IBodyParser
{
    public BodyHandBonePose Parse(string text) => Json.Read<BodyHandBonePose>(text);
}

public class BodyHandBonePose
{
    public BodyHandBonePose_ExtInfo ext_info;
}

public class BodyHandBonePose_ExtInfo
{
    public BodyHandBonePose_HandBone handBone;
    public BodyHandBonePose_HandBone footShapeBones;
}

public class BodyHandBonePose_HandBone
{
    public List<BodyHandBonePoseData> boneList;

    /// <summary>
    /// Filled from boneList by Mapping and then kept, so a change to boneList is not noticed once
    /// the table has an entry.
    /// </summary>
    readonly Dictionary<string, BodyHandBonePoseData> mapping = [];

    /// <summary>Of two with one name the later counts, children after their parent.</summary>
    public static void Collect(List<BodyHandBonePoseData> list, Dictionary<string, BodyHandBonePoseData> into)
    {
        foreach (var bone in list ?? [])
        {
            // A bone without a name is dropped together with everything in its childList, because
            // the recursion below is never reached for it.
            if (bone?.name == null)
                continue;
            into[bone.name] = bone;
            Collect(bone.childList, into);
        }
    }

    [Newtonsoft.Json.JsonIgnore]
    public Dictionary<string, BodyHandBonePoseData> Mapping
    {
        get
        {
            if (mapping.Count == 0)
                Collect(boneList, mapping);
            return mapping;
        }
    }
}

public class BodyHandBonePoseData
{
    public string name;
    public BodyHandBonePoseData_XYZ position;
    public BodyHandBonePoseData_XYZ rotation;
    public List<BodyHandBonePoseData> childList;

    /// <summary>
    /// Worked out at the first read and kept; a later change to rotation doesn't reach it.
    /// </summary>
    Quaternion? turn;

    /// <summary>
    /// Throws when position is null, which is why ApplyTo tests the field before reading this.
    /// </summary>
    [Newtonsoft.Json.JsonIgnore] public Vector3 Position => position.Value;
    [Newtonsoft.Json.JsonIgnore] public Vector3 RotationVector3 => rotation.Value;
    [Newtonsoft.Json.JsonIgnore] public Quaternion RotationQuaternion => turn ??= Angles.ToRotation(RotationVector3);

    /// <summary>What the text doesn't give stays as it is.</summary>
    public void ApplyTo(Transform bone)
    {
        if (position != null)
            bone.LocalPosition = Position;
        if (rotation != null)
            bone.LocalRotation = RotationQuaternion;
    }
}

public class BodyHandBonePoseData_XYZ
{
    public float x, y, z;

    [Newtonsoft.Json.JsonIgnore] public Vector3 Value => new(x, y, z);
}

/// <summary>Bones below one root that a pose holds, and where they were before.</summary>
sealed class PosedBones
{
    readonly record struct BonePoseData(Vector3 position, Quaternion rotation);

    readonly Dictionary<string, BonePoseData> before = [];
    readonly List<(Transform Bone, BodyHandBonePoseData Pose, bool IsArm)> posed = [];
    Transform root;

    public void Begin(Transform root)
    {
        this.root = root;
        before.Clear();
        posed.Clear();
    }

    /// <summary>
    /// Takes the bones' present values as the ones to go back to. Call LetGo before holding another
    /// pose, or the values of the old pose are noted instead.
    /// </summary>
    public void Hold(BodyHandBonePose_HandBone pose)
    {
        before.Clear();
        posed.Clear();
        if (root != null)
            Walk(root, pose.Mapping);
    }

    void Walk(Transform bone, Dictionary<string, BodyHandBonePoseData> pose)
    {
        if (pose.TryGetValue(bone.Name, out var data))
        {
            before.TryAdd(bone.Name, new(bone.LocalPosition, bone.LocalRotation));
            posed.Add((bone, data, !bone.Name.Contains("Finger")));
        }
        // An inactive child is passed over with its whole branch; the root itself is not tested.
        for (int i = 0; i < bone.ChildCount; i++)
            if (bone.GetChild(i).SceneObject.ActiveSelf)
                Walk(bone.GetChild(i), pose);
    }

    /// <param name="arm">How far arms follow the pose; fingers always do.</param>
    public void Apply(float arm = 1)
    {
        // At arm 0 an arm bone is left alone, at 1 it takes the whole pose, and between them only
        // its rotation is blended, so a pose without a rotation is skipped. The blend starts from
        // the bone's present rotation: two calls at 0.5 with nothing resetting the bone between
        // them bring it three quarters of the way.
        foreach (var (bone, pose, isArm) in posed)
            if (bone == null || isArm && (arm == 0 || arm < 1 && pose.rotation == null))
                continue;
            else if (isArm && arm < 1)
                bone.LocalRotation = Quaternion.Slerp(bone.LocalRotation, pose.RotationQuaternion, arm);
            else
                pose.ApplyTo(bone);
    }

    public void Restore()
    {
        // The list stays filled, so Apply can lay the same pose on again afterwards.
        foreach (var (bone, _, _) in posed)
            if (bone != null && before.TryGetValue(bone.Name, out var was))
                (bone.LocalPosition, bone.LocalRotation) = (was.position, was.rotation);
    }

    public void LetGo()
    {
        Restore();
        posed.Clear();
    }
}
