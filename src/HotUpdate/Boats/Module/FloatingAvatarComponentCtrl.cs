using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using AnimData = AvatarAnimPlayer.AnimData;

/// <summary>What both do in their boats.</summary>
public class FloatingAvatarComponentCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    /// <summary>Poses move the whole body, and what is done on top of one only the upper half.</summary>
    const int Pose = 5, OnPose = 3;

    /// <summary>What both wore before a play, by whether it is the user.</summary>
    readonly Dictionary<bool, DT_DressUp> own = [];

    /// <summary>Into a costume; face and skin stay as they are.</summary>
    public void ChangeOutfit(bool isSelf, List<string> clothes)
    {
        if (clothes is not { Count: > 0 } || FloatingMdu.FloatingBoatMgr.GetAvatar(isSelf) is not { } avatar)
            return;
        var dress = avatar.RequireCom<CM_DressUp>();
        own.TryAdd(isSelf, dress.data.DeepClone());
        foreach (string id in dress.GetAllPartIds().Distinct().Where(id => !DressUpConst.CheckIsDefault(id) && SpaceDressup.CheckIsStyleItem(AssetConfig.GetByAssetId(id))).ToList())
            dress.RemoveDressUpPart(id);
        clothes.ForEach(dress.AddDressUpPart);
    }

    /// <summary>Each copy is used once, so that nobody ends up in a stranger's clothes.</summary>
    public void RestoreClothing()
    {
        foreach (var (isSelf, before) in own)
        {
            FloatingMdu.FloatingBoatMgr.Alive()?.GetAvatar(isSelf)?.RequireCom<CM_DressUp>().RefreshDressUp(before);
            before.Release();
        }
        own.Clear();
    }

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
}
