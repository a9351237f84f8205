using System;
using System.Numerics;
using Framework;

namespace KivoroFramework.Timelines;

/// <summary>
/// Hands an object to another parent, once in each run of its clip, and leaves it there. Paths start at the bound object, or at the
/// top of the timeline's own template.
/// </summary>
[Serializable]
public class TransferExpandBehaviour : TimelineAction
{
    public Vector3 localPostion, localRotation, localScale = Vector3.One, mirrorLocalPosition, mirrorLocalRotation, mirrorLocalScale = Vector3.One;
    public TransferType type;
    public bool mirror;
    public string childPath, parentPath, mirrorParentPath;

    Transform mainRoot;
    bool isTransfer, hasWaited;

    public bool GetIsTransfer() => isTransfer;

    public override void OnFrame(in TimelineMoment moment)
    {
        if (isTransfer)
            return;
        // What it is placed by may have to take up its own pose first.
        if (type == TransferType.Location && !hasWaited)
        {
            hasWaited = true;
            return;
        }
        if (mainRoot == null && moment.Bound is SceneObject bound)
            mainRoot = bound.Transform;
        if (mainRoot == null || string.IsNullOrEmpty(childPath) || string.IsNullOrEmpty(parentPath))
            return;
        bool isMirrored = mirror && (mainRoot.Get<AniPlayParams>()?.GetRecord(moment.Player, moment.Track)?.mirror ?? true);
        var template = moment.Player.Transform.Parent?.Parent;
        var child = Find(childPath, template);
        var parent = isMirrored && Find(mirrorParentPath, template) is { } other ? other : Find(parentPath, template);
        if (child == null || parent == null)
            return;
        var before = child.Parent;
        child.SetParent(parent, false);
        child.LocalPosition = isMirrored ? mirrorLocalPosition : localPostion;
        child.LocalEuler = isMirrored ? mirrorLocalRotation : localRotation;
        child.LocalScale = isMirrored ? mirrorLocalScale : localScale;
        if (type == TransferType.Location)
            child.SetParent(before);
        isTransfer = true;
    }

    Transform Find(string path, Transform template) =>
        string.IsNullOrEmpty(path) ? null : mainRoot.Find(path) ?? (template == null ? null : template.Find(path));

    public override void OnInactive(in TimelineMoment moment) => isTransfer = false;
}
