/*
 * Moves one object of a skill's animation under another parent and puts it back when the track
 * stops. SkillEventPlayTransform carries the settings: its Initialize hands them to the track's
 * Init, which finds the object and remembers its parent and local pose, and its Trigger calls
 * SetTransform, which chooses the target and the way to attach. BodyTM has to be set from outside
 * before that, or the trigger does nothing. Stop relies on what Init remembered.
 */
using System;
using System.Numerics;

namespace Framework;

public enum TransferType
{
    /// <summary>Goes along with its new parent.</summary>
    Follow,

    /// <summary>Stays where it is put.</summary>
    Location,
}

[Serializable]
public class TransformData
{
    public Vector3 LocalPos, LocalRot, localScale = Vector3.One, mirrorPos, mirrorRot, mirrorScale = Vector3.One;
    public TransferType type;

    /// <summary>The new parent belongs to the animation, not to the avatar.</summary>
    public bool inSelf;
    public bool mirror;
    public string childPath, parentPath, mirrorParentPath;
}

/// <summary>Hands an object of the animation to another parent, until the skill stops.</summary>
public class SkillTrackTransform : TimelineTrack
{
    TransformData _data;
    Vector3 _pos, _scale;
    Quaternion _rot;

    public Transform BodyTM { get; set; }
    public Transform Child { get; private set; }
    public Transform CacheTM { get; private set; }
    public Transform RootTM { get; private set; }
    public Transform curParent { get; private set; }

    public void Init(TransformData _transformData)
    {
        _data = _transformData;
        RootTM = GetInParents<Skill>(true)?.Transform.Parent?.Parent;
        if (RootTM == null)
        {
            YLog.Error("Find root fail");
            return;
        }
        Child = RootTM.Find(_data.childPath);
        if (Child == null)
            return;
        CacheTM = curParent = Child.Parent;
        (_pos, _rot, _scale) = (Child.LocalPosition, Child.LocalRotation, Child.LocalScale);
    }

    /// <summary>
    /// Both are needed: with the flag set but no mirror path, the ordinary path and the ordinary
    /// pose are used together.
    /// </summary>
    bool IsMirrored => _data.mirror && !string.IsNullOrEmpty(_data.mirrorParentPath);

    public void SetTransform()
    {
        if (_data == null || BodyTM == null || Child == null)
            return;
        var target = _data.inSelf ? RootTM.Find(_data.parentPath) : BodyTM.Find(IsMirrored ? _data.mirrorParentPath : _data.parentPath);
        if (_data.type == TransferType.Follow)
            PlayTransferFollow(target);
        else
            PlayTransferLocation(target);
    }

    public void PlayTransferFollow(Transform parent)
    {
        Child.SetParent(parent, false);
        Child.LocalPosition = IsMirrored ? _data.mirrorPos : _data.LocalPos;
        Child.LocalEuler = IsMirrored ? _data.mirrorRot : _data.LocalRot;
        Child.LocalScale = IsMirrored ? _data.mirrorScale : _data.localScale;
        curParent = parent;
    }

    public void PlayTransferLocation(Transform parent)
    {
        var before = Child.Parent;
        PlayTransferFollow(parent);
        // This SetParent leaves out the false that the others pass, so the child keeps the place
        // that the target gave it instead of applying the same local values to its former parent.
        Child.SetParent(before);
    }

    public override void Stop()
    {
        base.Stop();
        if (Child == null)
            return;
        // The parent goes first, because the remembered pose is local to it.
        Child.SetParent(CacheTM, false);
        (Child.LocalPosition, Child.LocalRotation, Child.LocalScale) = (_pos, _rot, _scale);
        curParent = CacheTM;
    }
}

public class SkillEventPlayTransform : TimelineEvent
{
    public TransformData transformData;

    SkillTrackTransform _track;

    /// <summary>
    /// The track holds this same object, so a change made after Initialize still counts at the next
    /// Trigger.
    /// </summary>
    public override void SetMirror(bool isMirror) => transformData.mirror = isMirror;

    public override void Initialize()
    {
        _track = TimelineTrack as SkillTrackTransform;
        _track.Alive()?.Init(transformData);
    }

    public override void Trigger() => _track.Alive()?.SetTransform();
}
