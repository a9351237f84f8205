/*
 * Puts a drawing quality in force at start-up and then reacts to messages and host events. Init,
 * or the first use of DynamicPerformanceUtility, goes through Prepare, which builds the measuring
 * manager and hooks up its events. Start subscribes the handlers, reads the tuning values and
 * applies the stored choice, or the device's level when there is none; OnDestroy takes the same
 * handlers off. From then on messages open and close performance tracks, tell the user of
 * automatic steps, and bring in choices made on the host's page. The choice itself lives in the
 * store behind DynamicPerformanceUtility, not in a field here.
 */
using System.Collections.Generic;
using Kivoro.DynamicPerformance;
using Newtonsoft.Json.Linq;

namespace DynamicPerformance;

/// <summary>Steers the quality while the program runs: follows the user's choice, or steps up and down by itself.</summary>
public partial class DynamicPerformanceManager : SingletonBehaviour<DynamicPerformanceManager>
{
    const string KeyQualityChangeEvent = "key_quality_change_event", PowerStateDidChange = "PowerStateDidChange";

    /// <summary>
    /// Names under which a module's performance is tracked. A module without an entry gets no
    /// track. Two modules may share a name, as personal_space and personal_page_space share
    /// "space", so their tracks can't be told apart.
    /// </summary>
    static readonly Dictionary<LogicMoudleType, string> reportKeys = new()
    {
        [LogicMoudleType.fitting_room] = "dressup",
        [LogicMoudleType.personal_space] = "space",
        [LogicMoudleType.personal_page_space] = "space",
        [LogicMoudleType.showoff] = "boop",
        [LogicMoudleType.im_page] = "IM",
        [LogicMoudleType.floating_main] = "floating",
        [LogicMoudleType.rumbalo_prepare] = "rumbalo",
        [LogicMoudleType.rumbalo_gaming] = "rumbalo",
        [LogicMoudleType.kivkivshow] = "kivkivshow",
        [LogicMoudleType.ktv] = "KivKara",
        [LogicMoudleType.IntimateSquare] = "IntimateSquare",
        [LogicMoudleType.LocalBuddy] = "LocalBuddy",
        [LogicMoudleType.BlindBox] = "BlindBox",
        [LogicMoudleType.NewUserOnboarding] = "NewUserOnboarding",
    };

    [Runtime] double _frequencySecond;
    /// <summary>
    /// These numbers hold until Start replaces them with the tuning values, for which it passes the
    /// same numbers as fallbacks.
    /// </summary>
    [Runtime] int _durationOfThePerformanceCd = 60, _defaultApplicationFrameRate = 30;
    [Runtime] float _qualityAutomaticallyUpDownPercentageFrameRate = .5f, _qualityAutomaticallyUpDownPercentageBattery = .5f;

    /// <summary>
    /// Its counts of drawn and skipped pictures live in this instance, while the mark that a trial
    /// is on is stored and outlasts it.
    /// </summary>
    readonly FirstQuality first = new();

    public void Init() => Init(1);

    public void Init(bool isInitAP) => Init(isInitAP ? 0 : -1);

    /// <param name="delayFrameInitAP">Frames before the platform's own measurements start; negative for never.</param>
    public void Init(int delayFrameInitAP) => Prepare(delayFrameInitAP);

    internal static void Prepare(int delayFrameInitAP)
    {
        // The events are hooked up in the branch that creates the manager, because
        // RegisterPerformanceEvent adds handlers that would otherwise pile up and send messages
        // twice. It has to follow Initialize, since it returns at once when there is no manager.
        if (DynamicPerformanceHolder.Instance == null)
        {
            DynamicPerformanceInitializer.Initialize(delayFrameInitAP);
            DynamicPerformanceUtility.RegisterPerformanceEvent();
        }
        // With a manager in place this asks again for the platform's measurements, if the delay is
        // positive and they don't run yet. For 0 or a negative delay it does nothing.
        DynamicPerformanceInitializer.Initialize(delayFrameInitAP);
    }

    void Start()
    {
        Messenger.AddListener<QualityLevel, QualityLevel>(MsgType.Performance_QualityLevelChange_Event, OnQualityLevelChange);
        Messenger.AddListener<LogicMoudleType>(MsgType.Performance_EnterBusinessModuleChange_Event, OnEnterBusinessModuleChange);
        Messenger.AddListener<LogicMoudleType>(MsgType.Performance_ExitBusinessModuleChange_Event, OnExitBusinessModuleChange);
        NativeManager.AddNativeEvent(KeyQualityChangeEvent, OnQualityChange);
        NativeManager.AddNativeEvent(PowerStateDidChange, OnPowerStateDidChange);

        // Comes before the level is read and the choice is checked below, because a list that
        // names this device can change the stored rating and also store a first choice.
        DynamicPerformanceUtility.SetDefaultDeviceLevelJson(Value("quality_android_device_level_config", ""));
        int period = Value("track_performance_frequency_second", 60);
        PerformanceBusinessTrackHelper.BeginPerformanceTrack(period + "s_report", period);
        DynamicPerformanceUtility.SetFrequencyOfDataAcquisition((uint)Value("performance_frequency_data_acquisition", 10));
        _durationOfThePerformanceCd = Value("duration_of_the_performance_cd", 60);
        _qualityAutomaticallyUpDownPercentageFrameRate = Value("quality_automatically_up_down_percentage_frameRate", .5f);
        _qualityAutomaticallyUpDownPercentageBattery = Value("quality_automatically_up_down_percentage_battery", .5f);
        Runtime.TargetFrameRate = _defaultApplicationFrameRate = Value("default_application_frameRate", 30);

        var level = DynamicPerformanceUtility.GetCurrentDeviceLevel();
        // None means that nobody has chosen and no level was stored for them. The device's level
        // then becomes the choice and the trial begins, in which FirstQuality may lower it.
        // Otherwise the stored level is applied; under Auto that is the last fixed level, so auto
        // with quality_level 3 starts at High and steps from there.
        if (DynamicPerformanceUtility.GetCurrentUserSettingQualityLevel() == UserSettingQualityLevel.None)
        {
            DynamicPerformanceUtility.SetUserSettingQualityType((UserSettingQualityLevel)level);
            FirstQuality.IsOnTrial = true;
        }
        else
            DynamicPerformanceUtility.SetCurrentQualityLevel(DynamicPerformanceUtility.GetCurrentUserSettingQualityConfig().Level);
        QueryPerformanceConfig();
        ReportFirstLaunch(level);
        PerformanceBusinessTrackHelper.AppUnityStart(level);
    }

    protected override void OnDestroy()
    {
        Messenger.RemoveListener<QualityLevel, QualityLevel>(MsgType.Performance_QualityLevelChange_Event, OnQualityLevelChange);
        Messenger.RemoveListener<LogicMoudleType>(MsgType.Performance_EnterBusinessModuleChange_Event, OnEnterBusinessModuleChange);
        Messenger.RemoveListener<LogicMoudleType>(MsgType.Performance_ExitBusinessModuleChange_Event, OnExitBusinessModuleChange);
        NativeManager.RemoveNativeEvent(KeyQualityChangeEvent, OnQualityChange);
        NativeManager.RemoveNativeEvent(PowerStateDidChange, OnPowerStateDidChange);
        base.OnDestroy();
    }

    static T Value<T>(string key, T otherwise) => DynamicPerformanceUtility.GetValueByKey(key, otherwise);

    static void ReportFirstLaunch(DeviceLevel level)
    {
        // The flag is cleared before sending, so a later Start in the same run reports nothing.
        if (!IsLaunchTheApplication)
            return;
        IsLaunchTheApplication = false;
        BusinessTrackHelper.SendTrackMessage("deviceLevel", new BusinessTrackHelper.Builder()
            .SetParam("cp_status", level == DeviceLevel.None ? "0" : "1")
            .SetParam("device_level", level.ToString()));
    }

    /// <summary>What comes is for the next start.</summary>
    public void QueryPerformanceConfig() => NativeManager.SendNativeService(
        "AppConfig", "getDynamicConfig", new Dictionary<string, string> { ["conf_id"] = DynamicPerformanceConst.PerformanceConfigKeys, ["type"] = "normal" })
        ?.AddCallback(
            (JToken answer) =>
            {
                // An empty answer leaves the stored values alone. From {"global":{...}} the inner
                // object is kept as text; an answer without "global" replaces the stored values
                // with empty text.
                if (Json.TextOf(answer) is { Length: > 0 } text)
                    DynamicPerformanceUtility.SetCloudJsonData(Json.Parse(text)["global"]?.ToString() ?? "");
            },
            error => YLog.Warning("no tuning values from the servers: " + error.msg));

    void OnQualityLevelChange(QualityLevel before, QualityLevel now)
    {
        // Under a fixed choice no toast appears. From Medium to High the enhance text shows, from
        // High to Medium the reduce text.
        if (DynamicPerformanceUtility.GetCurrentUserSettingQualityLevel() == UserSettingQualityLevel.Auto)
            UIManager.Instance.ShowMessageWithKey(before < now ? "global_resolution_auto_enhance_toast" : "global_resolution_auto_reduce_toast");
    }

    void OnEnterBusinessModuleChange(LogicMoudleType module)
    {
        if (reportKeys.TryGetValue(module, out string key))
            PerformanceBusinessTrackHelper.BeginPerformanceTrack(key);
    }

    void OnExitBusinessModuleChange(LogicMoudleType module)
    {
        if (reportKeys.TryGetValue(module, out string key))
            PerformanceBusinessTrackHelper.EndPerformanceTrack(key);
    }

    /// <summary>The user chose on the host's settings page.</summary>
    void OnQualityChange(JToken body)
    {
        // Ends the trial, so that FirstQuality.Watch no longer lowers what the person picked.
        FirstQuality.IsOnTrial = false;
        // The choice is read from the store and not from the body. Passing it to
        // SetUserSettingQualityType puts it in force, since the stored choice can be newer than
        // the one remembered there.
        var (auto, level) = DynamicPerformanceUtility.GetCurrentUserSettingQualityConfig();
        DynamicPerformanceUtility.SetUserSettingQualityType(auto ? UserSettingQualityLevel.Auto : (UserSettingQualityLevel)level);
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageImageQualitySet").SetCard(auto ? "open" : "close"));
    }

    /// <summary>Whoever saves power needn't wait for the next round.</summary>
    void OnPowerStateDidChange(JToken body)
    {
        HandleGraphicSettingOnConditions();
        // A body without the key counts as low power mode being off.
        Messenger.Broadcast(MsgType.Performance_PowerStateDidChange_Event, (bool?)body["isLowPowerModeEnabled"] ?? false);
    }
}
