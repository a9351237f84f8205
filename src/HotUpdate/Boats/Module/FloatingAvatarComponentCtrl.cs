using AssetCfg;
using AnimData = AvatarAnimPlayer.AnimData;

/// <summary>What both do in their boats.</summary>
public class FloatingAvatarComponentCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    /// <summary>Poses move the whole body, and what is done on top of one only the upper half.</summary>
    const int Pose = 5, OnPose = 3;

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
