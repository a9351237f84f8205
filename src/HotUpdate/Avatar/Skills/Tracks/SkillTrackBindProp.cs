/*
 * Loads a prop at its first use, hangs it on a joint of bindObj and takes it back when the track
 * stops. The event passes its data on in Initialize, and its Trigger calls SetProp. The prop is
 * made once and then kept, hidden under the track between uses. Since loading ends in a callback,
 * isWanted holds what was asked for last, and OnLoaded acts on that.
 */
using System;
using System.Numerics;

namespace Framework;

[Serializable]
public class BindPropData
{
    public Vector3 LocalPos, LocalRot, localScale = Vector3.One;

    /// <summary>The joint that holds it.</summary>
    public string JoinName;
    public string AssetId;
}

/// <summary>Puts a thing into the avatar's hand while the skill plays.</summary>
public class SkillTrackBindProp : TimelineTrack
{
    public SceneObject bindObj;

    BindPropData bindPropData;
    SceneObject prop;
    bool isLoading, isWanted;

    public void Init(BindPropData data) => bindPropData = data;

    public void SetProp()
    {
        isWanted = true;
        if (prop != null)
        {
            Bind(prop);
        }
        else if (!isLoading)
        {
            // Set before the call, because OnLoaded may run within it and clears the flag.
            isLoading = true;
            AssetUtility.InstanceByAssetId(bindPropData.AssetId, OnLoaded, E_ResLoadType.Sync);
        }
    }

    void OnLoaded(SceneObject made)
    {
        isLoading = false;
        // The track was destroyed during loading. Nothing else would remove the new object, as
        // OnDestroy has already run.
        if (this == null)
        {
            Destroy(made);
            return;
        }
        prop = made;
        // After a Stop during loading the prop is kept for the next SetProp, but not shown.
        if (isWanted)
            Bind(made);
        else
            PutAway();
    }

    public void Bind(SceneObject o)
    {
        if (bindObj == null || o == null)
            return;
        prop = o;
        prop.SetActive(true);
        var transform = prop.Transform;
        transform.SetParent(Utility.FindChildByName(bindObj.Transform, bindPropData.JoinName), false);
        // Set after the parent, because these values are relative to the joint.
        transform.LocalPosition = bindPropData.LocalPos;
        transform.LocalEuler = bindPropData.LocalRot;
        transform.LocalScale = bindPropData.localScale;
    }

    void PutAway()
    {
        if (prop == null)
            return;
        prop.Transform.SetParent(Transform, false);
        prop.SetActive(false);
    }

    public override void Stop()
    {
        isWanted = false;
        PutAway();
        base.Stop();
    }

    /// <summary>
    /// The prop may hang on the avatar at this time and would then outlive the track.
    /// </summary>
    void OnDestroy() => Destroy(prop);
}

public class SkillEventBindProp : TimelineEvent
{
    public BindPropData BindProp;

    SkillTrackBindProp _track;

    public override void Initialize()
    {
        _track = TimelineTrack as SkillTrackBindProp;
        _track.Alive()?.Init(BindProp);
    }

    public override void Trigger() => _track.Alive()?.SetProp();
}
