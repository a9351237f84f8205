/*
 * Plays suit animations and floating skills directly on the skill controller, without making them
 * the current animation that ChangeAnim tracks. They load what they need through WhenLoaded, while
 * PlayAppear without a suit goes to ChangeAnim, which wants the animation loaded beforehand. The
 * suit's entrance turns the trail and footprint effects on, and its idling turns them off.
 */
using System.Collections.Generic;

// Special suits, and what people do on a boat.
public partial class AvatarAnimPlayer
{
    public void PlayAppear(AnimData animData)
    {
        if (_avatar.GetIsWearT0Suit())
            PlayT0SuitAppear();
        else
            ChangeAnim(animData, null, false);
    }

    public void PlayT0SuitAppear()
    {
        if (IsLudoPlatformStarted)
        {
            // One call uses the flag up: the platform's entrance takes the place of the suit's
            // once, and the next call plays the suit's.
            IsLudoPlatformStarted = false;
            return;
        }
        if (!_avatar.GetIsWearT0Suit())
            return;
        if (_avatar.t0SuitHandle.TryGetSpawnAnimaAssetId(out var animation))
            PlayOfSuit(animation, 1);
        ShowSuitEffects(true);
    }

    public void PlayT0SuitIdle()
    {
        if (!_avatar.GetIsWearT0Suit())
            return;
        if (_avatar.t0SuitHandle.TryGetIdleAnimaAssetId(out var animation))
            PlayOfSuit(animation, -1);
        ShowSuitEffects(false);
    }

    void ShowSuitEffects(bool isShow)
    {
        _avatar.t0SuitHandle.SetIsShowTailingEffect(isShow, false);
        _avatar.t0SuitHandle.SetIsShowFootprintsEffect(isShow, false);
    }

    void PlayOfSuit((string assetId, List<string> nodeIds) animation, int loopCount)
    {
        // A null or empty node list plays nothing; otherwise the first node is taken.
        if (animation.nodeIds is [var node, ..])
            WhenLoaded(animation.assetId, () => Player.PlaySkillTimeline(animation.assetId, node, false, loopCount, 0, -1, 1));
    }

    void WhenLoaded(string asset, System.Action play) => WaitingLoads.Add(Player, asset, model =>
    {
        // The player may have been destroyed while the load ran, and Player needs the avatar that
        // Destroy drops.
        if (model != null && !_isDestroyed)
            play();
    });

    public void PlayFloatingSkill(AnimData animData, bool isFullBody)
    {
        if (_isDestroyed)
            return;
        string asset = animData.AssetId, node = string.IsNullOrEmpty(animData.NodeId) ? GameUtility.GetAssetConfArtFirstNodeId(asset) : animData.NodeId;
        if (isFullBody)
        {
            if (Player.HasSkillGraph())
                Player.RemoveAllSkillGraphGroup("");
        }
        else
        {
            if (Player.UpperBodyAsset != null && Player.UpperBodyAsset != asset)
                Player.RemoveSkillGraphGroup(Player.UpperBodyAsset, false);
            // Recorded before the load ends, so a call for another asset meanwhile already finds
            // this one to remove.
            Player.UpperBodyAsset = asset;
        }
        WhenLoaded(asset, () =>
        {
            if (Player.GetSkillTimeline(node) is { } timeline)
                Player.AddGraph(timeline.SkillGraph, isFullBody ? 0 : 1);
            else
                NativeUtil.LogService("skillTimeline is null !!!");
            Player.PlaySkillTimeline(node, isFullBody, -1, 0, 0, false, 1, animData.IsMirror, false);
        });
    }
}
