/*
 * Puts an avatar into an animation's pose, either playing or stepped to a given moment. Both ways
 * go through GetSkillTimeline, which settles the node id, has the animation loaded if the player
 * lacks it and returns null if the node is still missing. The callers then leave the pose alone
 * instead of throwing.
 */
using System.Threading;
using System.Threading.Tasks;

// The avatar at a moment of an animation. Without a node id, of the animation's first node.
public static partial class SnapshotUtility
{
    static string NodeOf(string assetId, string nodeId) => string.IsNullOrEmpty(nodeId) ? GameUtility.GetAssetConfArtFirstNodeId(assetId) : nodeId;

    /// <summary>Loads the animation if need be; null when there is no such node, which is logged.</summary>
    public static async Task<SkillTimeline> GetSkillTimeline(ET_Avatar avatar, string assetId, string nodeId, CancellationToken token)
    {
        nodeId = NodeOf(assetId, nodeId);
        var player = avatar.RequireCom<CM_AvatarSkillPlayController>();
        if (!player.HasSkillTimeline(nodeId))
        {
            // Says only that loading has ended, since the callback's argument is ignored; whether
            // it worked shows in the lookup below.
            bool tried = false;
            player.AddSkillGroup(assetId, _ => tried = true);
            await Until(() => tried, token);
        }
        // Set again because loading may have added objects, which a camera that draws only this
        // layer would miss.
        avatar.SetLayer(Layer, true);
        var timeline = player.GetSkillTimeline(nodeId);
        if (timeline == null)
            YLog.Error($"the picture keeps its pose: no node {nodeId} in animation {assetId}");
        return timeline;
    }

    public static async Task<SkillTimeline> WaitPlaySkillTimeline(ET_Avatar avatar, string assetId, string nodeId, CancellationToken token)
    {
        var timeline = await GetSkillTimeline(avatar, assetId, nodeId, token);
        return timeline == null ? null : avatar.GetCom<CM_AvatarSkillPlayController>().PlaySkillTimeline(timeline.nodeId);
    }

    public static async Task WaitStepUpdateSkillTimeline(ET_Avatar avatar, string assetId, float step, string nodeId, bool reset, CancellationToken token)
    {
        if (await GetSkillTimeline(avatar, assetId, nodeId, token) is { } timeline)
        {
            var player = avatar.GetCom<CM_AvatarSkillPlayController>();
            // Stopped first, so that the timeline doesn't run on by itself from the stepped
            // moment.
            player.StopSkillTimeline(timeline.nodeId);
            player.StepUpdateSkillTimeline(timeline.nodeId, step, reset);
        }
        await Loop.NextFrame();
    }
}
