/*
 * Holds the server's answer to a text and evens out its older and newer forms. Callers read
 * movements through GetPreAction and GetActionList, which build entries from the single ids of
 * older posts when new_version is false. Both store what they build in the record itself, so
 * reading also changes it.
 */
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>The server's proposal for a text: voice and movements.</summary>
public class AIMatchResult
{
    public string text_language, voice_text, voice_uri, voice_uri_new;
    public AIMatchResult_Action action;
    [JsonIgnore] public bool isCache;
    public string action_text;
}

/// <summary>How the avatar of a post moves. Older posts name one animation before and one after, newer ones bring lists.</summary>
public class AIMatchResult_Action
{
    const string DefaultRecording = "240910024103101000001210";

    public string recording_id;
    public List<int> recording_index;
    public string preceding_id, resident_id;
    public string preceding_node_id = "0", resident_node_id = "0";
    public string voice_emotion_color;
    public bool force_close_record, new_version;

    [JsonProperty("recording_min_intensity")] public float recording_min_intensity { get; set; }
    [JsonProperty("recording_max_intensity")] public float recording_max_intensity { get; set; }
    [JsonProperty("preceding_action")] public AnimIdsInfo PreAction { get; set; }
    [JsonProperty("resident_actions")] public List<AnimIdsInfo> ResActionList { get; set; }

    [JsonIgnore] public string PrecedingNodeId => string.IsNullOrEmpty(preceding_node_id) ? "0" : preceding_node_id;
    [JsonIgnore] public string ResidentNodeId => string.IsNullOrEmpty(resident_node_id) ? "0" : resident_node_id;
    [JsonIgnore] public string RecordingId => string.IsNullOrEmpty(recording_id) ? DefaultRecording : recording_id;

    /// <summary>
    /// The maximum counts only when above both the minimum and 0.05, otherwise it becomes 1. So
    /// (0.2, 0.6) stays, while (0.2, 0.1) gives (0.2, 1) and (0, 0.04) gives (0, 1).
    /// </summary>
    [JsonIgnore]
    public (float Min, float Max) RecordingIntensity =>
        (recording_min_intensity, recording_max_intensity > recording_min_intensity && recording_max_intensity > 0.05f ? recording_max_intensity : 1);

    /// <summary>
    /// Null for a new-version record that names no preceding action. The type is set on each call,
    /// also for an entry that came from JSON.
    /// </summary>
    public AnimIdsInfo GetPreAction()
    {
        if (PreAction == null && !new_version)
            PreAction = new(preceding_id, PrecedingNodeId, SequenceSkillType.Preceding);
        if (PreAction != null)
            PreAction.SkillType = SequenceSkillType.Preceding;
        return PreAction;
    }

    /// <summary>The record's own list. The photo goes to the first animation of its prop.</summary>
    public List<AnimIdsInfo> GetActionList(PhotoParams photo)
    {
        ResActionList ??= [];
        ResActionList.RemoveAll(static a => a == null);
        // The entry is added to the stored list, so a second call finds one and adds no other.
        if (ResActionList.Count == 0 && !new_version)
            ResActionList.Add(new(resident_id, ResidentNodeId, SequenceSkillType.Resident));
        if (!string.IsNullOrEmpty(photo?.AssetId) && ResActionList.Find(a => a.AssetId == photo.AssetId) is { } holder)
            holder.Param = photo;
        return ResActionList;
    }

    /// <summary>
    /// Works through GetActionList, so it too removes nulls and may add the older post's entry.
    /// With no photo given, a Param set earlier stays.
    /// </summary>
    public List<string> GetAssetIdsActionList() => [.. GetActionList(null).Select(a => a.AssetId)];
}

/// <summary>From the recording of an echo to the list of echoes.</summary>
public class EchoRecordWorldToEchoListMsg
{
    public string Uqid;
    public AIMatchResult_Action action;
    public ShowData showData;
    public bool isShowBigBubble;
    public string echo_id;
}
