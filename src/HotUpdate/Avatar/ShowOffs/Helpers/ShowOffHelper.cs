/*
 * Derives the pieces of a post that playing needs: its unique key, its text, its voice URL and the
 * voice entry of a sequence. The newer field wins over the older one when it is filled.
 */
using System;
using System.Collections.Generic;

/// <summary>What posts are made of.</summary>
public static class ShowOffHelper
{
    /// <summary>
    /// Used when a post brings no recording indexes; each number is a position in recordingIds.
    /// </summary>
    static readonly int[] usualRecording = [0, 1, 2, 0, 1];

    public static string GetUniqKey(string uniqKey) => !string.IsNullOrEmpty(uniqKey)
        ? uniqKey
        : $"{DataManager.GetMyUid()}_{Time.Clock.GetUtcNow().ToUnixTimeSeconds()}_{Random.Shared.Next(1000)}";

    public static string GetBubbleTxt(ShowData showData) => string.IsNullOrEmpty(showData.final_text) ? showData.voice_to_text : showData.final_text;
    public static string GetVoiceUrl(ShowData showData) => string.IsNullOrEmpty(showData.voice_uri_new) ? showData.voice_uri : showData.voice_uri_new;

    /// <summary>An avatar that speaks a recording.</summary>
    public static ShowOffSkillData GetRecordingAnimSkillData(List<int> recordingIndex, float min, float max, string layer)
    {
        var voice = new ShowOffSkillData("0", "0", SequenceSkillType.Voice, 0, layer, new VoiceIntensity(min, max));
        // The remainder keeps each index inside the three recordingIds: 4 gives 1. The cast to
        // uint comes first so that a negative index cannot give a negative remainder: -1 becomes
        // 4294967295, which gives 0.
        foreach (int index in recordingIndex is { Count: > 0 } ? recordingIndex : (IEnumerable<int>)usualRecording)
            voice.AddVoiceTimeData(new VoiceTimeData(ShowOffConst.recordingIds[(int)((uint)index % ShowOffConst.recordingIds.Length)]));
        return voice;
    }
}
