using System;
using Newtonsoft.Json.Linq;

public class ImageEnabledToNative
{
    public bool imageEnabled;
}

/// <summary>Lines for the host's performance monitor.</summary>
public class ApmLogger : Singleton<ApmLogger>
{
    public const string UnityApmService = "UnityApmService";
    public const string APM_EVENT_START = "start";
    public const string APM_EVENT_DRESS = "dress";
    public const string APM_EVENT_IDEA = "idea";
    public const string APM_EVENT_STORY = "story";
    public const string APM_ACTION_BEGIN = "begin";
    public const string APM_ACTION_END = "end";
    public const string APM_ACTION_START_UNITY_INIT_SUCCESS = "start_unity_init_success";
    public const string APM_ACTION_START_SPACE_STANS_SUCCESS = "start_space_trans_success";
    public const string APM_ACTION_DRESS_UNITY_CROP_SUCCESS = "dress_unity_crop_success";
    public const string APM_ACTION_DRESS_IMAGE_UPLOAD_SUCCESS = "dress_image_upload_success";
    public const string APM_ACTION_IDEA_UNITY_CROP_SUCCESS = "idea_unity_crop_success";
    public const string APM_ACTION_IDEA_IMAGE_UPLOAD_SUCCESS = "idea_image_upload_success";
    public const string APM_ACTION_STORY_API_RESPONSE_SUCCESS = "story_api_response_time";
    public const string APM_ACTION_STORY_IMAGE_LOAD_SUCCESS = "story_image_load_time";

    static ApmLogger() => TestReset.Register(static () => imageEnabled = false);

    public static bool imageEnabled;

    class LogLine
    {
        public string eventName, actionName, time;
    }

    public void InvokeLog(string eventName, string actionName) => NativeManager.SendNativeService(
        UnityApmService,
        "OnUnityApmLog",
        new LogLine { eventName = eventName, actionName = actionName, time = GetTimeStampToMilliseconds() },
        GetApmOption());

    public string GetTimeStampToMilliseconds() => TimeUtils.GetUtcTimeStamp().ToString();

    public JObject GetApmOption() => new() { ["sceneName"] = "Apm" };

    public void InvokeImageEnabled() => NativeManager.SendNativeService(UnityApmService, "OnUnityApmImageEnabled", null, GetApmOption())
        ?.AddCallback((ImageEnabledToNative answer) => imageEnabled = answer.imageEnabled);
}
