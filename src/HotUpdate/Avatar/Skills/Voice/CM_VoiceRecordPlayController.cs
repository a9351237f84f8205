using System;

/// <summary>Lets the avatar speak along while its user records a voice: mouth and gestures by loudness.</summary>
public class CM_VoiceRecordPlayController : CM_Component
{
    int _curVoiceSkillIndex = -1;

    /// <summary>Counts the other animations: a gesture that arrives late must not end one.</summary>
    int others;

    TalkingMouth Mouth => owner.GetCom<CM_DressUp>()?.data.headTM is { } head && head != null ? head.SceneObject.GetOrAdd<TalkingMouth>() : null;

    /// <param name="volume">Loudness from 0 to 1.</param>
    /// <param name="enable">Moves the mouth too.</param>
    /// <param name="isNewVoice">Begins the gesture anew.</param>
    public void PlayVoiceRecord(string assetId, float volume, bool enable, bool isNewVoice)
    {
        if (enable)
            Mouth?.Speak(volume);
        int mine = others;
        Load(assetId, () =>
        {
            if (mine != others)
                return;
            float limited = Math.Clamp(volume, 0, 1);
            int index = ShowOffUtility.CalSkillNodeIndex(limited);
            if (!isNewVoice && index == _curVoiceSkillIndex)
                return;
            _curVoiceSkillIndex = index;
            ShowOffUtility.PlayShowOffVoiceRecord(false, owner, assetId, index, ShowOffUtility.CalVoicePlaySpeed(limited));
        });
    }

    public void PlaySkillTimeline(string assetId, string nodeId)
    {
        _curVoiceSkillIndex = -1;
        int mine = ++others;
        Load(assetId, () =>
        {
            if (mine == others)
                Play(assetId, nodeId);
        });
    }

    void Play(string assetId, string nodeId) => owner.RequireCom<CM_AvatarSkillPlayController>().PlaySkillTimeline(
        string.IsNullOrEmpty(nodeId) || nodeId == "0" ? GameUtility.GetAssetConfArtFirstNodeId(assetId) : nodeId, loopCount: 0, blendTime: .2f,
        checkDressComplete: false);

    void Load(string assetId, Action then) => owner.RequireCom<CM_AvatarSkillPlayController>().AddSkillGroup(assetId, model =>
    {
        if (model != null && !owner.data.isDestroy)
            then();
    });

    public void ClearMouthAndToothBlend() => Mouth?.Stop();
}
