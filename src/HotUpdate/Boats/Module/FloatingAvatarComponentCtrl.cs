using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using AnimData = AvatarAnimPlayer.AnimData;
using Vector3 = System.Numerics.Vector3;

/// <summary>What hangs above those in the boats, what they do, and what they wear as long as a play runs.</summary>
public partial class FloatingAvatarComponentCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    /// <summary>Poses move the whole body, and what is done on top of one only the upper half.</summary>
    const int Pose = 5, OnPose = 3;

    const string Head = "Head_M_point";

    static readonly Vector3 tagPlace = new(0, 1.6f, -0.42f);

    SceneObject _tagView;
    Lifetime tagging;

    /// <summary>What each wore before the play; used once, so that nobody ends up in a stranger's clothes.</summary>
    DT_DressUp _myDressUpClone, _otherDressUpClone;

    static FloatingBoatMgr BoatsOf(FloatingMdu page) => page.FloatingBoatMgr.Alive();

    /// <summary>What the user likes, around their head on the start page.</summary>
    public void ShowTagView()
    {
        var life = Life.Instead(ref tagging);
        life.Play(async () =>
        {
            await life.Until(() => BoatsOf(FloatingMdu)?.GetAvatarParentGo(true) != null, int.MaxValue);
            if (_tagView != null || FloatingMdu.BusinessNodeManager.GetCurrentNode() is not FloatingHomeNode)
                return;
            _tagView = SquareTagHelper.CreateAvatarTag(
                DataManager.GetMyUid(), FloatingMdu.FloatingBoatMgr.GetAvatarParentGo(true).Transform, FloatingMdu.Camera, DataManager.GetMyModel().GetTagNames(), tagPlace, false);
            foreach (var ring in _tagView.GetAllInChildren<SetTMPUGUICircle>(true))
                ring.needZtestAlways = true;
        });
    }

    public void HideTagView()
    {
        tagging?.End();
        if (_tagView != null)
            EngineObject.Destroy(_tagView);
        _tagView = null;
    }

    /// <summary>Null while nobody sits there.</summary>
    public Transform GetAvatarHeadTrans(bool isSelf) => BoatsOf(FloatingMdu)?.GetAvatarParentGo(isSelf) is { } seat && seat != null ? seat.Transform.FindDeep(Head) : null;

    public void PlayAvatarAnima(bool isSelf, string assetId, string nodeId) => Life.Play(async () =>
    {
        if (FloatingMdu.FloatingBoatMgr.GetAvatar(isSelf) is not { } avatar)
            return;
        var player = new AvatarAnimPlayer(avatar);
        var loader = new AvatarAnimLoader(player, avatar, assetId);
        await Life.Until(() => loader.IsDone, int.MaxValue);
        bool isValid = loader.IsValid;
        loader.Destroy();
        if (!isValid || avatar.SceneObject == null)
            return;
        int? kind = AssetConfig<AssetConfArtItem>.Get(assetId)?.AnimType;
        bool isMirror = kind == OnPose ? isSelf : !isSelf;
        player.PlayFloatingSkill(new AnimData(assetId, nodeId, kind == Pose, -1, default, default, 1, isMirror, true), kind != OnPose);
    });

    public void ChangeOwnOutfit() => ChangeOutfit(true, Model.CampaignScriptData?.OwnInfo?.RoleInfo?.RoleClothingIds, ref _myDressUpClone);

    public void ChangeOtherOutfit() => ChangeOutfit(false, Model.CampaignScriptData?.OppositeInfo?.RoleInfo?.RoleClothingIds, ref _otherDressUpClone);

    /// <summary>Into a costume; face and skin stay as they are.</summary>
    void ChangeOutfit(bool isSelf, List<string> clothes, ref DT_DressUp before)
    {
        if (clothes is not { Count: > 0 } || FloatingMdu.FloatingBoatMgr.GetAvatar(isSelf) is not { } avatar)
            return;
        var dress = avatar.RequireCom<CM_DressUp>();
        before ??= dress.data.DeepClone();
        foreach (string id in dress.GetAllPartIds().Distinct().Where(id => !DressUpConst.CheckIsDefault(id) && SpaceDressup.CheckIsStyleItem(AssetConfig.GetByAssetId(id))).ToList())
            dress.RemoveDressUpPart(id);
        clothes.ForEach(dress.AddDressUpPart);
    }

    public void RestoreOwnClothing() => Restore(true, ref _myDressUpClone);

    public void RestoreOtherClothing() => Restore(false, ref _otherDressUpClone);

    void Restore(bool isSelf, ref DT_DressUp before)
    {
        if (before == null)
            return;
        BoatsOf(FloatingMdu)?.GetAvatar(isSelf)?.RequireCom<CM_DressUp>().RefreshDressUp(before);
        before.Release();
        before = null;
    }

    /// <summary>Nobody will want it back.</summary>
    public void ReleaseDressUp()
    {
        _myDressUpClone?.Release();
        _otherDressUpClone?.Release();
        _myDressUpClone = _otherDressUpClone = null;
    }

    public override void OnDispose()
    {
        HideTagView();
        ReleaseDressUp();
        base.OnDispose();
    }
}
