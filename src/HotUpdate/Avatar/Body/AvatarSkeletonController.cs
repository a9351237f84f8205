/*
 * Fills the bone table from the body's hierarchy, picks the skinned meshes out of it by name and
 * hands them to the makeup, foot, face ornament and hand controllers. Those four must be assigned
 * before the Init with three arguments runs, since it calls each of them. Afterwards ModifyRigData
 * turns shoulders and wrists to one of two sets of angles, finding the bones through the same
 * table.
 */
using System.Numerics;

public enum ModifyType { None, Big_A_Pose }

/// <summary>Knows an avatar's bones and its meshes at every level of detail, and holds the arms' resting pose.</summary>
public class AvatarSkeletonController : AvatarModelController
{
    static readonly Vector3 _defaultShoulderRotation = new(2.282f, -52.204f, -3.515f), _defaultWristRotation = new(0.509f, -7.111f, 3.486f);
    static readonly Vector3 _frozenShoulderRotation = new(1.499f, -14.19f, 1.787f), _frozenWristRotation = new(-0.104f, 2.87f, 3.522f);

    [Runtime] public Transform holder;
    [Runtime] public SkinnedRenderer bodySkin, headSkin, bodySkinLOD1, headSkinLOD1, bodySkinLOD2, headSkinLOD2, markPointSkin;
    [Runtime] public AvatarMakeupController avatarMakeupController;
    [Runtime] public AvatarFootController avatarFootController;
    [Runtime] public AvatarFaceOrnamentController avatarFaceOrnamentController;
    [Runtime] public AvatarHandController avatarHandController;

    public void Init(Transform holder, Transform body, BodyController bodyController)
    {
        Init();
        this.holder = holder;
        // Has to follow Init(), which empties the table, and come before the Skin calls, which
        // search it.
        Recursive(body);
        markPointSkin = Skin("markpoints_base");
        (bodySkin, bodySkinLOD1, bodySkinLOD2) = (Skin("body_LOD0"), Skin("body_LOD1"), Skin("body_LOD2"));
        (headSkin, headSkinLOD1, headSkinLOD2) = (Skin("head_LOD0"), Skin("head_LOD1"), Skin("head_LOD2"));
        avatarMakeupController.Init(headSkin, bodyController);
        avatarFootController.Init(this);
        avatarFaceOrnamentController.Init(markPointSkin, bodyController);
        avatarHandController.Init(this);
    }

    /// <summary>
    /// Gives null when no object has that name, so a model without head_LOD2 simply leaves that
    /// field null.
    /// </summary>
    SkinnedRenderer Skin(string bone) => GetBone(bone) is { } found ? found.Get<SkinnedRenderer>() : null;

    /// <summary>
    /// None, like any value other than Big_A_Pose, brings the default angles back.
    /// </summary>
    public void ModifyRigData(ModifyType type)
    {
        if (type == ModifyType.Big_A_Pose)
            Execute(_frozenShoulderRotation, _frozenWristRotation);
        else
            Execute(_defaultShoulderRotation, _defaultWristRotation);
    }

    /// <summary>An arm that a hand pose moves keeps that.</summary>
    public void Execute(Vector3 shoulder, Vector3 wrist)
    {
        foreach (bool isLeft in new[] { true, false })
        {
            // Asked for each side apart, so while a pose holds the left hand the right arm still
            // takes the new angles.
            if (avatarHandController != null && avatarHandController.IsUpdateHandBone(isLeft))
                continue;
            string side = isLeft ? "_L" : "_R";
            if (GetBone("Shoulder" + side) is { } upper)
                upper.LocalEuler = shoulder;
            if (GetBone("Wrist" + side) is { } lower)
                lower.LocalEuler = wrist;
        }
    }

    /// <summary>
    /// Lets go of the bones and the holder but, unlike Destroy, leaves the model object and the
    /// renderer list alone.
    /// </summary>
    public void Release()
    {
        m_Bones?.Clear();
        holder = null;
        if (avatarMakeupController != null)
            avatarMakeupController.Destroy();
        if (avatarFaceOrnamentController != null)
            avatarFaceOrnamentController.Release();
    }

    public override void Destroy()
    {
        base.Destroy();
        if (avatarMakeupController != null)
            avatarMakeupController.Destroy();
    }
}
