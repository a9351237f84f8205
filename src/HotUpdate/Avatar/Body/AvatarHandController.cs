using System;
using System.Numerics;

/// <summary>Keeps the hands closed around what they hold, whatever the animation does. An arm that carries something is lifted while it would hang.</summary>
[UpdateOrder(100)]
public class AvatarHandController : Behaviour
{
    sealed class Side(string root, string shoulder, string elbow)
    {
        public readonly PosedBones Bones = new();
        public BodyHandBonePose_HandBone Data;

        /// <summary>The text that it was read from.</summary>
        public string Pose;

        /// <summary>Shoulder, wrist, chest, hips.</summary>
        public Transform[] Ends;

        public bool IsHide;

        /// <summary>As long as its pose moves the arm: how far the animation lets it hang.</summary>
        public float Idle;

        public string Root => root;
        public bool Has => Data != null;
        public bool MovesArm => Has && !IsHide && (Data.Mapping.ContainsKey(shoulder) || Data.Mapping.ContainsKey(elbow));
    }

    readonly Side left = new("Scapula_L", "Shoulder_L", "Elbow_L"), right = new("Scapula_R", "Shoulder_R", "Elbow_R");
    readonly BodyHandPoseParser parser = new();

    Side Of(bool isLeft) => isLeft ? left : right;

    public void Init(AvatarSkeletonController skeleton)
    {
        foreach (var (side, end) in new[] { (left, "_L"), (right, "_R") })
        {
            side.Bones.Begin(skeleton.GetBone(side.Root));
            side.Ends = [skeleton.GetBone("Shoulder" + end), skeleton.GetBone("Wrist" + end), skeleton.GetBone("Chest_M"), skeleton.GetBone("Root_M")];
        }
    }

    public void SetData(bool isLeft, string jsonStr)
    {
        var side = Of(isLeft);
        side.Bones.LetGo();
        if (string.IsNullOrEmpty(jsonStr))
        {
            RecoverData(isLeft);
            return;
        }
        side.Data = null;
        side.Data = parser.Parse(jsonStr)?.ext_info?.handBone;
        if (side.Data?.boneList == null)
            side.Data = null;
        else
            side.Bones.Hold(side.Data);
        side.Pose = jsonStr;
        side.Idle = 1;
    }

    public void RecoverData(bool isLeft)
    {
        var side = Of(isLeft);
        side.Data = null;
        side.IsHide = false;
        side.Bones.LetGo();
    }

    /// <summary>For this moment; the next frame poses them again.</summary>
    public void ForceRefreshToDefaultBones()
    {
        left.Bones.Restore();
        right.Bones.Restore();
    }

    /// <param name="state">0 both, 1 left, 2 right.</param>
    public void SetHide(bool isHide, int state)
    {
        if (state is 0 or 1)
            left.IsHide = isHide;
        if (state is 0 or 2)
            right.IsHide = isHide;
    }

    public bool IsUpdateHandBone(bool isLeft) => Of(isLeft).MovesArm;

    public bool Holds(bool isLeft) => Of(isLeft).Has;

    /// <summary>Whether it is still held as somebody wanted it: clothes may have come with something for that hand.</summary>
    public bool Holds(bool isLeft, string pose) => Of(isLeft) is { Has: true } side && side.Pose == pose;

    /// <summary>How far an arm would hang if it carried nothing, from 0 to 1.</summary>
    public float Idle(bool isLeft) => Of(isLeft) is { MovesArm: true } side ? side.Idle : Hanging(Of(isLeft));

    void LateUpdate()
    {
        Apply(left);
        Apply(right);
    }

    static void Apply(Side side)
    {
        if (side.Has && !side.IsHide)
            side.Bones.Apply(side.MovesArm ? side.Idle = Hanging(side) : 1);
    }

    /// <summary>How far along the back an arm points, as a cosine: one that swings while its owner walks hangs, one whose hand lies on a knee doesn't.</summary>
    const float Rests = .76f, Hangs = .84f;

    /// <summary>1 for an arm that points down along the back, 0 for one that does something.</summary>
    static float Hanging(Side side)
    {
        if (side.Ends is not [{ } shoulder, { } wrist, { } chest, { } hips])
            return 1;
        float along = Vector3.Dot(Vector3.Normalize(wrist.Position - shoulder.Position), Vector3.Normalize(hips.Position - chest.Position));
        float share = Math.Clamp((along - Rests) / (Hangs - Rests), 0, 1);
        return share * share * (3 - 2 * share);
    }

    void OnDestroy() => left.Data = right.Data = null;
}

/// <summary>Stretches the feet into shoes that want it.</summary>
[UpdateOrder(100)]
public class AvatarFootController : Behaviour
{
    readonly PosedBones left = new(), right = new();
    readonly BodyHandPoseParser parser = new();
    string lastJsonData = "";
    bool hasBone, isHide;

    public void Init(AvatarSkeletonController skeleton)
    {
        left.Begin(skeleton.GetBone("Knee_L"));
        right.Begin(skeleton.GetBone("Knee_R"));
        lastJsonData = "";
        hasBone = false;
    }

    public void SetData(string jsonData)
    {
        if ((jsonData ?? "") == (lastJsonData ?? ""))
            return;
        lastJsonData = jsonData;
        if (string.IsNullOrEmpty(jsonData))
        {
            isHide = hasBone = false;
            left.LetGo();
            right.LetGo();
            return;
        }
        if (parser.Parse(jsonData)?.ext_info?.footShapeBones is not { boneList: not null } pose)
            return;
        left.LetGo();
        right.LetGo();
        left.Hold(pose);
        right.Hold(pose);
        hasBone = true;
    }

    public void SetHide(bool _isHide) => isHide = _isHide;

    void LateUpdate()
    {
        if (!hasBone || isHide)
            return;
        left.Apply();
        right.Apply();
    }
}
