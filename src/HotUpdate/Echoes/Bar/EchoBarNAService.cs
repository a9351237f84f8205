/*
 * Starts and stops a voice recording through the platform's native speech service and hands the
 * result, read from its JSON, to a callback.
 */
using System;
using System.Collections.Generic;

/// <summary>A recording that nobody has given an id.</summary>
public static class EchoBarNAService
{
    static readonly Dictionary<string, object> wish = new() { ["needSpeechToText"] = true, ["fileFormat"] = "mp3", ["needDb"] = false, ["needAverageDb"] = true };

    public static void StartRecording() => NativeManager.SendNativeService(ServiceConstant.NaSpeechService, NativeServiceUtil.StartRecordingAction, wish);

    /// <param name="callback">Gets null without a recording.</param>
    public static void StopRecording(Action<EchoDataDefine.VoiceRecordingInfo> callback)
    {
        var call = NativeManager.SendNativeService(ServiceConstant.NaSpeechService, NativeServiceUtil.StopRecordingAction, new Dictionary<string, object>());
        // Without a call object the callback runs at once, inside StopRecording; otherwise it runs
        // when the call completes. Callers must cope with both orders, and a failed call gives
        // null too.
        if (call == null)
            callback?.Invoke(null);
        else
            call.completed += () => callback?.Invoke(call.IsValid ? Json.Read<EchoDataDefine.VoiceRecordingInfo>(Json.TextOf(call.Result)) : null);
    }
}

public static class EchoDataDefine
{
    public class VoiceRecordingInfo
    {
        public string localPath, speechText;
        public float averageDb;
    }
}
