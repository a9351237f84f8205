/*
 * Photographs the avatar's head alone, at 108 by 108. OnPrepare invites the avatar, and
 * HandleAvatar turns it, resets its hands and rig and switches off what doesn't belong to the
 * head. OnTake then draws, or returns an empty path when the suit hides the head.
 */
using System;
using System.Numerics;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

/// <summary>A small picture of the signed-in user's head, for what they publish.</summary>
public class PublishImageSnapshotTask : SnapshotTaskBase
{
    SkinAPoseSnapshot _skinAPoseSnapshot;
    ET_Avatar _etAvatar;

    public override SnapshotStartupMode SnapshotStartupMode => SnapshotStartupMode.Single;
    public override string ActionName => "CreatePublishSnapshot";

    /// <summary>
    /// The rig comes from OnPrepare, so this can't be read earlier.
    /// </summary>
    public override CameraParams CameraParams => new(_skinAPoseSnapshot.camera, new(0, 1.95f, -10), Vector3.Zero, .37f);

    public override void OnEnter(JToken inputParam, ServiceBusCaller.Result outputParam)
    {
        base.OnEnter(inputParam, outputParam);
        ImageParams = new((108, 108), SnapshotUtility.GetImgSavePath("Screenshot", nameof(PublishImageSnapshotTask)), 75, true);
    }

    public override async Task OnPrepare()
    {
        (_skinAPoseSnapshot, _etAvatar) = await SnapshotUtility.Invite(DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments(), Life);
        HandleAvatar();
    }

    void HandleAvatar()
    {
        _etAvatar.Transform.LocalEuler = new(0, 180, 0);
        SnapshotUtility.RemoveVipEffectWithHandThings(_etAvatar, SnapshotUtility.RemoveHandThings(_etAvatar));
        var skeleton = _etAvatar.GetCom<CM_DressUp>().GetAvatarSkeletonController();
        skeleton.avatarHandController.ForceRefreshToDefaultBones();
        skeleton.ModifyRigData(ModifyType.None);
        var head = _etAvatar.Transform.FindDeep("Head_M");
        // A renderer stays on if some bone is below Head_M and none is Root_M. Hair that hangs on
        // head bones alone stays; a coat that reaches from Root_M to the head goes, and so do
        // shoes without a head bone.
        foreach (var renderer in _etAvatar.SceneObject.GetAllInChildren<SkinnedRenderer>(true))
            // The body and what it wears hang on the hips, or nowhere near the head.
            if (!Array.Exists(renderer.Bones, bone => bone.IsBelow(head)) || Array.Exists(renderer.Bones, bone => bone.Name == "Root_M"))
                renderer.Enabled = false;
    }

    public override async Task OnTake()
    {
        var output = OutputParam;
        _skinAPoseSnapshot.mainLight.CastsShadow = false;
        // False if a T0 suit is worn and its data hides the head; IsHideHead alone doesn't count.
        bool hasHead = !_etAvatar.GetIsWearT0Suit() || !_etAvatar.GetCom<CM_DressUp>().data.IsHideHead;
        if (hasHead)
            await base.OnTake();
        output.Value = new JObject { ["publish_image"] = hasHead ? ImageParams.ImagePath : "" };
    }
}
