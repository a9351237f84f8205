using System;

/// <summary>Talking gestures: a calm one and, from some loudness on, a lively one that goes faster the louder it gets.</summary>
public static partial class ShowOffUtility
{
    const float animationSwitchVolume = .3f, animationMaxSpeed = 1.5f;

    public static int CalSkillNodeIndex(float volume) => volume >= animationSwitchVolume ? 1 : 0;

    public static float CalVoicePlaySpeed(float volume) => 1 + animationMaxSpeed * MathF.Max(volume - animationSwitchVolume, 0) / (1 - animationSwitchVolume);

    /// <param name="isNew">Stops everything else first.</param>
    public static void PlayShowOffVoiceRecord(bool isNew, ET_Avatar owner, string assetId, int nodeIndex, float speed)
    {
        string node = GameUtility.GetAssetConfArtNodeIdFromIndex(assetId, nodeIndex);
        if (node == "")
        {
            YLog.Error("node id:" + node + " is empty in PlayVoiceTimeline");
            return;
        }
        var player = owner.RequireCom<CM_AvatarSkillPlayController>();
        if (isNew)
            player.StopAllSkillTimeline(false, includeFurniture: false);
        player.PlaySkillTimeline(node, loopCount: 0, blendTime: .2f, checkDressComplete: false, speed: nodeIndex == 0 ? 1 : speed);
    }
}
