/*
 * Drives a talking avatar by the loudness of its voice. PlayVoiceTimeline starts the sound and the
 * phase timer; DoUpdate then calls StepVoice, which at fixed intervals turns the mouth's amplitude
 * into an animation index and a speed for Talk. A sliced voice takes its animation from
 * voiceTimeDataList by playing time, another uses assetId throughout. Reset must put the step
 * state back before each start.
 */
using System;
using System.Collections.Generic;

// Talking: livelier and faster where the voice is louder.
public partial class ShowOffSkillData
{
    const float voiceInterval = 0.3f, newVoiceInterval = 0.5f, SilentSeconds = 8;

    public readonly List<VoiceTimeData> voiceTimeDataList = [];

    float playTime, sinceStep;
    int curVoiceSkillIndex = -1;

    public void AddVoiceTimeData(List<VoiceTimeData> list) => voiceTimeDataList.AddRange(list);
    public void AddVoiceTimeData(VoiceTimeData one) => voiceTimeDataList.Add(one);

    void PlayVoiceTimeline()
    {
        ShowOffUtility.Show(owner);
        var (clip, length) = ShowOffAudioManager.Instance.GetAudioClip(showOffSequence.audioUrl);
        owner.GetCom<CM_MouthVoice>()?.PlayVoice((clip, length), showOffSequence.audioUrl, showOffSequence.isPlayAudio);
        // Without a usable clip the phase still ends, after 8 seconds.
        invokeTimeData.Start(clip != null && length > 0 ? length : SilentSeconds, completeCallback);
    }

    void StepVoice(float deltaTime)
    {
        if (owner.GetCom<CM_MouthVoice>() is not { } mouth)
            return;
        bool isSliced = showOffSequence.isUseNewVoiceData;
        float interval = isSliced ? newVoiceInterval : voiceInterval;
        playTime += deltaTime;
        // The first step is the first frame.
        sinceStep = sinceStep == float.MaxValue ? interval : sinceStep + deltaTime;
        string talking = isSliced ? GetVoiceTimeAssetId(playTime) : assetId;
        if (sinceStep < interval || string.IsNullOrEmpty(talking))
            return;
        // Subtracting keeps the remainder: 0.35 seconds against an interval of 0.3 leave 0.05 for
        // the next step, so the rhythm doesn't drift.
        sinceStep -= interval;

        // Relative to the loudest amplitude and capped at 1. A maximum of 0 counts as silence,
        // which also avoids a division by zero.
        float level = mouth.maxAmplitude > 0 ? MathF.Min(MathF.Abs(mouth.CalAmplitude(playTime)) / mouth.maxAmplitude, 1) : 0;
        // With a range from 0.4 to 0.8, a level of 0.5 gives a volume of 0.6.
        float volume = data is VoiceIntensity range ? range.minIntensity + level * (range.maxIntensity - range.minIntensity) : level;
        int index = ShowOffUtility.CalSkillNodeIndex(volume);
        // A sliced voice talks anew at each step because its asset may have changed. Otherwise the
        // animation runs on until the index changes, and the speed changes only with it.
        if (isSliced || index != curVoiceSkillIndex)
            Talk(talking, index, ShowOffUtility.CalVoicePlaySpeed(volume));
        Player.OnVoiceStartCallback?.Invoke();
        // Listeners get the plain level, not the volume fitted into the range.
        Player.OnVoiceIntensityCallback?.Invoke(level);
    }

    void Talk(string talking, int index, float speed)
    {
        string node = GameUtility.GetAssetConfArtNodeIdFromIndex(talking, index);
        if (string.IsNullOrEmpty(node))
        {
            YLog.Error($"node id:{nodeId} is empty in PlayVoiceTimeline");
            return;
        }
        if (Skills.data.GetDTSkillAnimGroup(talking) is not { _entity: not null })
        {
            // There for one of the next steps.
            Skills.AddSkillGroup(talking);
            return;
        }
        if (Skills.FindSkillTimeByEqumented(node) is not { } timeline)
        {
            YLog.Error("skillTimeline is null in PlayVoiceTimeline");
            return;
        }
        // Set only when the timeline was found, so a step that returned above is tried again.
        curVoiceSkillIndex = index;
        ShowOffUtility.Show(owner);
        ShowOffUtility.ProcessSkillLayerAndMask(this, timeline);
        ShowOffUtility.PlayShowOffVoiceRecord(showOffSequence.isUseNewVoiceData, owner, talking, index, speed);
    }

    public string GetVoiceTimeAssetId(float time)
    {
        // Time past the end stays with the last slice: with three slices, index 5 becomes 2.
        if (voiceTimeDataList.Count > 0)
            return voiceTimeDataList[Math.Min((int)(time / ShowOffConst.recordChangeInterval), voiceTimeDataList.Count - 1)].assetId;
        YLog.Error("voiceTimeDataList.Count == 0!!!");
        return "";
    }

    /// <summary>All animations that it talks with.</summary>
    internal IEnumerable<string> TalkingAssets => showOffSequence.isUseNewVoiceData ? voiceTimeDataList.ConvertAll(v => v.assetId) : [assetId];
}
