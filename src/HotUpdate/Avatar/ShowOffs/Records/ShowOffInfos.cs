/*
 * Gathers a recording or typed text with the choices made for it before publishing. Only the text,
 * the audio, its id, the type and the language take part in JSON.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>What the recorder or the keyboard produced, on its way to being published.</summary>
public class ShowOffInfos
{
    public string showoffTxt, audio;
    public int audioId, showOffType;
    public string text_language;
    /// <summary>
    /// Fields marked JsonIgnore from here on live in memory only. They are lost when the object
    /// goes through JSON, so they must be handed on separately.
    /// </summary>
    [JsonIgnore] public float average_volume_intensity, recording_min_intensity, recording_max_intensity;
    /// <summary>
    /// ShowOffActivityInfo.IsMatch reads showoffTxt_cur beside showoffTxt; it may be null.
    /// </summary>
    [JsonIgnore] public string showoffTxt_cur, audio_cdn_default, audio_cdn_change, action_preceding_id, action_resident_id, activity_id;
    [JsonIgnore] public int privacy_status;
    [JsonIgnore] public string show_off_image, action_preceding_node_id, action_resident_node_id;
    [JsonIgnore] public List<AnimIdsInfo> action_list;
    [JsonIgnore] public AnimIdsInfo preceding_action;
    [JsonIgnore] public string voice_icon, custom_location_name, custom_location_osm_id, custom_location_alias_id, recording_id;
    [JsonIgnore] public List<int> recording_index;
    [JsonIgnore] public string voice_emotion_color;
    [JsonIgnore] public bool is_show_location;
    [JsonIgnore] public PublishActivityInfo activity_info;
    [JsonIgnore] public string action_text;
    [JsonIgnore] public float echo_voice_duration;
}
