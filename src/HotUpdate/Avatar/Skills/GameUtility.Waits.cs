using System;
using System.Threading;
using System.Threading.Tasks;

public static partial class GameUtility
{
    /// <summary>
    /// Loads an animation as the avatar's only one and plays it. Null when it can't be had; a cancelled wait throws.
    /// </summary>
    /// <param name="nodeId">Null for the first node.</param>
    public static async Task<SkillTimeline> WaitPlaySkillTimeline(ET_Avatar etAvatar, string assetId, string nodeId, bool reset, int loopCount, float blendTime, bool isMuted, Action<SkillTimeline> onComplete, CancellationToken cancellationToken = default)
    {
        var player = etAvatar.RequireCom<CM_AvatarSkillPlayController>();
        player.RemoveAllSkillGraphGroup();
        SkillTimeline played = null;
        bool isOver = false;
        player.AddSkillGroup(assetId, model =>
        {
            isOver = true;
            if (model == null || cancellationToken.IsCancellationRequested)
                return;
            played = player.PlaySkillTimeline(nodeId ?? GetAssetConfArtFirstNodeId(assetId), false, loopCount, blendTime);
            if (played == null)
                return;
            played.SkillGraph.SetMuted(isMuted);
            played.OnComplete = onComplete;
        });
        while (!isOver && !etAvatar.data.isDestroy)
            await NextFrame(cancellationToken);
        return played;
    }

    /// <summary>Waits until the avatar has the node, then holds the pose that it has after so many seconds.</summary>
    public static async Task WaitStepUpdateSkillTimeline(ET_Avatar etAvatar, string assetId, float deltaTime, bool reset, string nodeId, CancellationToken cancellationToken = default)
    {
        nodeId ??= GetAssetConfArtFirstNodeId(assetId);
        var player = etAvatar.RequireCom<CM_AvatarSkillPlayController>();
        while (!player.HasSkillTimeline(nodeId))
        {
            // Neither there nor on its way.
            if (etAvatar.data.isDestroy || player.data.GetDTSkillAnimGroup(assetId) == null)
                return;
            await NextFrame(cancellationToken);
        }
        etAvatar.StopSkillTimeline(nodeId, true);
        etAvatar.StepUpdateSkillTimeline(nodeId, deltaTime, reset);
        await NextFrame(cancellationToken);
    }

    static async Task NextFrame(CancellationToken cancellationToken)
    {
        await Loop.NextFrame();
        cancellationToken.ThrowIfCancellationRequested();
    }
}
