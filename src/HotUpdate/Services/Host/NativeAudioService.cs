using System;
using System.Collections.Generic;
using System.Globalization;
using Newtonsoft.Json.Linq;

/// <summary>Who plays; the host gets the name.</summary>
public enum AudioSession
{
    ShowOffPost,
    QuicklyShowOff,
    Map,
    AR,
    HomePage,
    Test,
    POIRoom,
    Footprint,
    MapSquare,
    EchoRecord,
    ShowOffSquare,
    EchoBar,
    Plimmo,
    Floating,
}

public class NativeAudioServiceExtra(AudioFlag[] sources, bool isPlay)
{
    public AudioFlag[] sourceList = sources;
    public long startTime;
    public AudioPlayControl playControl = new() { isMute = !isPlay };
}

public class AudioFlag
{
    public int music_id;

    /// <summary>A path on this device, or an address.</summary>
    public string music_url;
}

public class AudioPlayControl
{
    public bool isMute;
}

/// <summary>Sounds that the host plays, in sessions above one another.</summary>
public static class NativeAudioService
{
    const string Service = "AudioService";

    public static void PlayAudio(AudioSession session, NativeAudioServiceExtra extra, int zIndex) => Send(
        "Play", new() { ["session"] = session.ToString(), ["extra"] = extra, ["zIndex"] = zIndex });

    public static void StopAudio(AudioSession session, int zIndex) => Send("Stop", Of(session, zIndex));

    /// <summary>A session that only the host knows by name.</summary>
    public static void StopAudio(string session, int zIndex) => Send(
        "Stop", new() { ["session"] = session, ["zIndex"] = zIndex, ["category"] = "local" });

    public static void PauseAudio(AudioSession session, int zIndex) => Send("Pause", Of(session, zIndex));

    public static void ResumeAudio(AudioSession session, int zIndex) => Send("Resume", Of(session, zIndex));

    public static ServiceBusCaller.AsyncService MuteAudio(AudioSession session, int zIndex) => Send("Mute", Of(session, zIndex));

    public static ServiceBusCaller.AsyncService UnMuteAudio(AudioSession session, int zIndex) => Send("UnMute", Of(session, zIndex));

    /// <summary>0 when the host can't tell.</summary>
    public static void GetAudioDuration(string localPath, Action<float> callback) =>
        Send("Duration", new() { ["localPath"] = localPath })?.AddCallback(
            (JToken length) => callback?.Invoke(float.Parse(Json.TextOf(length), CultureInfo.InvariantCulture)),
            _ => callback?.Invoke(0));

    static Dictionary<string, object> Of(AudioSession session, int zIndex) => new() { ["session"] = session.ToString(), ["zIndex"] = zIndex };

    static ServiceBusCaller.AsyncService Send(string what, Dictionary<string, object> parameters)
    {
        if (Log.DebugSink != null)
            YLog.Debug($"Audio Service {what}: {Json.Write(parameters)}");
        return NativeManager.SendNativeService(Service, what.ToLowerInvariant(), parameters);
    }
}
