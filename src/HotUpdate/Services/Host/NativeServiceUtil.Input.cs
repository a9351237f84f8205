using System;
using System.Collections.Generic;
using Newtonsoft.Json;

/// <summary>How the host's text bar opens.</summary>
public class ShowInputParam
{
    public string businessId, textValue;
    public bool showBackButton;
    public string page, groupId;
    public int minLength;

    /// <summary>-1 is no limit.</summary>
    public int maxLength = -1;

    public string extendGid { get; set; }
    public int extendGroupType { get; set; }

    [JsonProperty("analysis")] Dictionary<string, object> analysis = [];

    [JsonIgnore] public BusinessTrackHelper.Builder Analysis { set => analysis = value?.Build(); }
}

public class HideInputParam
{
    public string businessId, page;
}

public class SpeechRecordingParam
{
    /// <summary>The caller's choice; stopping takes the same.</summary>
    public string id;

    public bool needSpeechToText = true;
    public string fileFormat = "mp3";
    public bool needDb;
    public bool needAverageDb = true;
    public int rateRecurrenceDb = 500;
}

public class SpeechRecordingResult
{
    public string localPath, speechText;
    public float averageDb;
    public string textLanguage;
    public float maxDb, minDb;
}

// The host's keyboard and microphone.
public static partial class NativeServiceUtil
{
    public const string NaInputService = "NaInputService";
    public const string ShowInputAction = "showInput";
    public const string HideInputAction = "hideInput";
    public const string NaSpeechService = "NaSpeechService";
    public const string StartRecordingAction = "startRecording";
    public const string StopRecordingAction = "stopRecording";
    public const string StopDeterminedRecordingAction = "stopDeterminedRecording";
    public const string StartAmbienceRecordingAction = "startAmbienceRecording";
    public const string StopAmbienceRecordingAction = "stopAmbienceRecording";

    public static void ShowInput(ShowInputParam param)
    {
        param.textValue ??= "";
        NativeManager.SendNativeService(NaInputService, ShowInputAction, param);
    }

    public static void HideInput(HideInputParam param) => NativeManager.SendNativeService(NaInputService, HideInputAction, param);

    public static void StartRecording(SpeechRecordingParam param, Action<bool> callback) => Start(StartRecordingAction, "StartRecording", param, callback);

    /// <summary>The callback's flag tells a determined stop from this one.</summary>
    public static void StopRecording(string id, Action<SpeechRecordingResult, bool> callback) => Stop(StopRecordingAction, id, callback, false);

    public static void StopDeterminedRecording(string id, Action<SpeechRecordingResult, bool> callback) =>
        Stop(StopDeterminedRecordingAction, id, callback, true);

    public static void StartAmbienceRecording(string id, Action<bool> callback) =>
        Start(StartAmbienceRecordingAction, "StartAmbienceRecording", IdOnly(id), callback);

    public static void StopAmbienceRecording(string id) => NativeManager.SendNativeService(NaSpeechService, StopAmbienceRecordingAction, IdOnly(id));

    static Dictionary<string, string> IdOnly(string id) => new() { ["id"] = id };

    static void Start(string action, string name, object parameters, Action<bool> callback) =>
        NativeManager.SendNativeService(NaSpeechService, action, parameters)?.AddCallback(
            _ => callback?.Invoke(true),
            error =>
            {
                YLog.Error($"ShowOff | {name} | Error: {error.msg}");
                callback?.Invoke(false);
            });

    static void Stop(string action, string id, Action<SpeechRecordingResult, bool> callback, bool determined)
    {
        var call = NativeManager.SendNativeService(NaSpeechService, action, IdOnly(id));
        if (call != null)
            call.completed += () => callback?.Invoke(Read<SpeechRecordingResult>(call, out _), determined);
    }
}
