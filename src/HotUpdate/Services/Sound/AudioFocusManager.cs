using System;
using System.Collections.Generic;
using System.Globalization;
using Newtonsoft.Json.Linq;

/// <summary>Asks the host to lower or pause other programs' sound for a while.</summary>
public class AudioFocusManager : Singleton<AudioFocusManager>
{
    /// <summary>The host gets the name.</summary>
    public enum AudioFocusGainType
    {
        AUDIOFOCUS_GAIN_EXCLUSIVE,
        AUDIOFOCUS_GAIN_DUCK,
        AUDIOFOCUS_GAIN_DUCK_FREE,
        AUDIOFOCUS_GAIN_RECORD,
        AUDIOFOCUS_GAIN_VIDEO,
    }

    const string Service = "AudioFocusService", Failed = "-1";

    int audioFocusIdCount = 1;

    /// <summary>Answers the id to give the focus back with; the callback gets the host's word on it, "-1" for a refusal.</summary>
    public string RequestAudioFocus(AudioFocusGainType focusType, Action<string> onRequest = null)
    {
        string id = (++audioFocusIdCount).ToString(CultureInfo.InvariantCulture);
        NativeManager.SendNativeService(Service, "requestAudioFocus", new Dictionary<string, string>
        {
            ["type"] = focusType.ToString(),
            ["audioFocusId"] = id,
        })?.AppendCallback((JObject reply) => onRequest?.Invoke((string)reply["audioFocusId"]), _ => onRequest?.Invoke(Failed));
        return id;
    }

    public void AbandonAudioFocus(string audioFocusId) =>
        NativeManager.SendNativeService(Service, "abandonAudioFocus", new Dictionary<string, string> { ["audioFocusId"] = audioFocusId });
}
