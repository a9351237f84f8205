using System.Collections.Generic;

namespace KivoroFramework.Timelines;

/// <summary>Where on a role a timeline's animation plays.</summary>
public enum AnimancerRoleLayer { Default, Default1, Default2, Default3, Default4, Default5, Default6, Default7, Default8, Default9 }

public struct TimelineRecordData
{
    public AnimancerRoleLayer layer;
    public bool mirror, crossFade;
}

/// <summary>On a role: what it does otherwise than a timeline's track says.</summary>
public class AniPlayParams : Behaviour
{
    readonly Dictionary<(TimelinePlayer, Engine.TimelineTrack), TimelineRecordData> m_params = [];

    public void AddRecord(TimelinePlayer player, Engine.TimelineTrack track, TimelineRecordData record_data) => m_params[(player, track)] = record_data;

    public TimelineRecordData? GetRecord(TimelinePlayer player, Engine.TimelineTrack track) => m_params.TryGetValue((player, track), out var record) ? record : null;

    public void ClearRecord(TimelinePlayer player, Engine.TimelineTrack track) => m_params.Remove((player, track));

    public void ClearRecords() => m_params.Clear();
}

/// <summary>Beside a timeline's player: none of its sounds is heard.</summary>
public class AudioMuteComponent : Behaviour;

public static class TimeLineUtils
{
    /// <summary>What a track is bound to; null for nothing.</summary>
    public static T GetBindingObject<T>(TimelinePlayer pd, Engine.TimelineTrack track_asset) where T : EngineObject =>
        pd != null && track_asset != null && pd.Timeline?.Tracks.Contains(track_asset) == true ? (T)pd.GetBinding(track_asset) : null;

    public static T GetBindingObject<T>(SceneObject timeline_root, Engine.TimelineTrack track_asset) where T : EngineObject =>
        timeline_root == null ? null : GetBindingObject<T>(timeline_root.Get<TimelinePlayer>(), track_asset);
}
