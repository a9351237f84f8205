/*
 * Brings the parts of one avatar together: outfit calls go to CM_DressUp, movement to CM_MoveTo,
 * effects to a ClothingEffect on the scene object. What it keeps itself includes the outfit for
 * each state, the user it stands for and a count of holders, which SetDestroy asks before it lets
 * the avatar go. Some members accept that CM_DressUp is missing, such as IsSkinComplete and
 * RefreshDressUpData; others, such as GetBodyObj, need it.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>One user's avatar. Its outfit is in <see cref="CM_DressUp"/>, its animations in the skill players.</summary>
public partial class ET_Avatar : ET_Unit
{
    readonly Dictionary<string, DT_DressUp> _dressupDir = [];

    /// <summary>The user whom it stands for; null for nobody. Each has a voice of their own.</summary>
    public string Person { get; set; }

    /// <summary>While somebody holds it, it can't be destroyed.</summary>
    public uint AnchorAvatarReferenceCount { get; private set; }

    CM_DressUp DressUp => GetCom<CM_DressUp>();

    public override bool IsSkinComplete() => DressUp?.isDressUpComplete == true;

    public void AddAnchorAvatarReferenceCount() => AnchorAvatarReferenceCount++;
    /// <summary>
    /// Stops at 0, because an unsigned count would wrap round to a huge number.
    /// </summary>
    public void ReleaseAnchorAvatarReferenceCount() => AnchorAvatarReferenceCount -= AnchorAvatarReferenceCount > 0 ? 1u : 0;
    public uint GetAnchorAvatarReferenceCount() => AnchorAvatarReferenceCount;

    public override void SetDestroy(bool unbind)
    {
        HideClothingEffects();
        // Effects are hidden by now, held or not. Releasing the last hold doesn't destroy the
        // avatar by itself; SetDestroy has to be called again.
        if (AnchorAvatarReferenceCount != 0)
        {
            PushToAnchor();
            YLog.Error($"CreateMedianSnapshot---Avatar is not destroyed, anchorAvatarReferenceCount:{AnchorAvatarReferenceCount}");
            return;
        }
        if (data.isDestroy)
            return;
        StopAnimations();
        base.SetDestroy(unbind);
    }

    // Written where the square's anchor is.
    partial void PushToAnchor();

    /// <summary>The outfit for one status.</summary>
    public void SetDressupState(string state, DT_DressUp data) => _dressupDir[state] = data;

    public DT_DressUp GetDressUpWithState(string state) => _dressupDir.GetValueOrDefault(state);

    public void ChangeDressupState(string state)
    {
        // A state without an outfit leaves the present one on.
        if (GetDressUpWithState(state) is { } outfit)
            DressUp.RefreshDressUp(outfit);
    }

    /// <summary>Changes into another outfit; an empty one gives the region's default.</summary>
    public void RefreshDressUpData(DT_DressUp newData)
    {
        if (newData == null)
            return;
        // Without a default outfit, or if none can be made from it, the empty one is passed on as
        // it is.
        if (newData.IsEmptyData() && DataUtility.DefaultOutfit is { } outfit)
            newData = GameUtility.CreateDressUp(newData.stateFlag, outfit, false) ?? newData;
        DressUp?.RefreshDressUp(newData);
    }

    public void RemoveAllDressUp() => DressUp.RemoveAllDressUpPart();
    public List<string> GetAllPartIds() => DressUp.GetAllPartIds();

    static SceneObject ObjectOf(Transform transform) => transform == null ? null : transform.SceneObject;

    public SceneObject GetModelObj() => ObjectOf(DressUp?.data.modelTM);
    public SceneObject GetBodyObj() => ObjectOf(DressUp.data.bodyTM);
    public SceneObject GetHeadObj() => ObjectOf(DressUp.data.headTM);
    public SceneObject GetStatusObj() => ObjectOf(DressUp.data.statusTM);

    public void RecalculateBounds() => DressUp.RecalculateBounds();
    public Bounds GetBounds() => DressUp.data.GetBounds();

    public void ForceLodLevel(int level)
    {
        DressUp.lODGroup.forceLevel = level;
        DressUp.RefreshMouthVoiceLevel();
    }

    public void SetLayer(string name, bool recursive) => Utility.SetLayer(SceneObject, name, recursive);

    /// <summary>Sits down there; null gets up.</summary>
    public void BindTrans(Transform trans) => Transform.PutBelow(trans);

    public void MoveTo(Vector3 target, float speed, Action<ET_Entity> callback)
    {
        RequireCom<CM_MoveTo>().MoveTo(target, speed, callback);
        // Uses the same direction as the move, which is zero when the avatar is nearly there.
        FaceTo(CM_MoveTo.Direction(GetPosition(), target));
    }

    public void ShowFrozenEffect() => ShowEffectByName(RenderTag.Frozen);
    public void ShowGlitchEffect() => ShowEffectByName(RenderTag.Glitch);
    public void ShowEffectByName(string tagName) => SceneObject.GetOrAdd<ClothingEffect>().Show(tagName);

    public void HideClothingEffects()
    {
        // Looks for the effect without adding one, unlike ShowEffectByName, as there is nothing to
        // hide on an avatar that never showed any.
        if (SceneObject != null && SceneObject.Get<ClothingEffect>() is { } effect)
            effect.Hide();
    }
}

/// <summary>
/// These three add nothing to ET_Avatar; they differ from it in type alone.
/// </summary>
public class ET_ChatAvatar : ET_Avatar;

public class ET_VRAvatar : ET_Avatar;

public class ET_PrivateRoomAvatar : ET_Avatar;
