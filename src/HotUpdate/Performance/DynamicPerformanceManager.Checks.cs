using System;
using Kivoro.DynamicPerformance;

namespace DynamicPerformance;

// Once a minute: is it too slow, or is there time for more?
public partial class DynamicPerformanceManager
{
    /// <summary>Of a frame's time. The next level takes about half as long again, and has to fit.</summary>
    const float Room = .6f;

    const string SuggestionCard = "reduce_image_quality", FirstPopUpKey = "IsWhetherTheFirstPerformancePopUp", LaunchedKey = "IsLaunchTheApplication";

    /// <summary>The next check is due; asking begins the wait for the one after it.</summary>
    public bool IsStepPerformanceCd
    {
        get
        {
            if (Time.UnscaledNow - _frequencySecond < _durationOfThePerformanceCd)
                return false;
            _frequencySecond = Time.UnscaledNow;
            return true;
        }
    }

    /// <summary>Nobody has answered the suggestion yet.</summary>
    public static bool IsWhetherTheFirstPerformancePopUp
    {
        get => SharePreference.GetBoolean(FirstPopUpKey, true);
        set => SharePreference.SaveBoolean(FirstPopUpKey, value);
    }

    public static bool IsLaunchTheApplication
    {
        get => SharePreference.GetBoolean(LaunchedKey, true);
        set => SharePreference.SaveBoolean(LaunchedKey, value);
    }

    void Update()
    {
        if (Runtime.KeepsQuality)
            return;
        first.Watch();
        if (IsStepPerformanceCd)
            HandleGraphicSettingOnConditions();
    }

    /// <summary>One step of the automatic quality; or, where the person has fixed it, perhaps a suggestion.</summary>
    public void HandleGraphicSettingOnConditions()
    {
        if (Runtime.KeepsQuality)
            return;
        var timing = DynamicPerformanceUtility.GetCurrentFrameTimingStatus();
        var user = DynamicPerformanceUtility.GetCurrentUserSettingQualityLevel();
        float target = Runtime.TargetFrameRate > 0 ? Runtime.TargetFrameRate : _defaultApplicationFrameRate;
        bool isStrained = timing.AverageFrame < _qualityAutomaticallyUpDownPercentageFrameRate * target
            || DynamicPerformanceUtility.GetCurrentThermalStatus().WarningLevel > WarningLevel.ThrottlingImminent;
        YLog.Debug(FormattableString.Invariant(
            $"quality {user}: {timing.AverageFrame:0.0} pictures a second, {timing.AverageCpuFrameTime * 1000:0} ms of the processor and {timing.AverageGpuFrameTime * 1000:0} ms of the graphics side for each"));
        if (user == UserSettingQualityLevel.Auto)
        {
            if (DynamicPerformanceUtility.GetIsLowPowerModeEnabled())
                DynamicPerformanceUtility.HandleQualityDegradation(true);
            else if (isStrained)
                DynamicPerformanceUtility.HandleQualityDegradation(false);
            else if (HasRoom(timing, target) && DynamicPerformanceUtility.GetCurrentIDevicePerformanceControl().BatteryLevel > _qualityAutomaticallyUpDownPercentageBattery)
                DynamicPerformanceUtility.HandleQualityUpgrades();
        }
        else if (isStrained && user is UserSettingQualityLevel.Medium or UserSettingQualityLevel.High or UserSettingQualityLevel.Super && IsOnSquare && IsWhetherTheFirstPerformancePopUp)
        {
            Suggest();
        }
    }

    /// <summary>Else it would be simpler again a minute later.</summary>
    static bool HasRoom(FrameTiming timing, float target) => Math.Max(timing.AverageCpuFrameTime, timing.AverageGpuFrameTime) * target < Room;

    /// <summary>A square of the town runs.</summary>
    public Func<bool> IsSquareOpen { get; set; } = static () => false;

    bool IsOnSquare => DynamicPerformanceUtility.logicMoudleType == LogicMoudleType.square_page && IsSquareOpen();

    /// <summary>Simpler pictures would help. Whoever has answered once isn't asked again.</summary>
    void Suggest()
    {
        if (UIManager.Instance.GetUIIsOpenning(UIType.CommonConfirmPanel2))
            return;
        static BusinessTrackHelper.Builder Card() => new BusinessTrackHelper.Builder().SetPage("PageUnknown").SetCard(SuggestionCard);
        BusinessTrackHelper.ViewDialog(Card());
        UIManager.Instance.ShowUI(
            UIType.CommonConfirmPanel2, CommonConfirmPanel2.PanelType.OK_CANCEL, "global_resolution_reduce_suggest_popup_title", "global_resolution_reduce_suggest_popup_content",
            (Action)(() =>
            {
                Answer("go_setting");
                NativeUtil.OpenGraphicSetting();
            }),
            (Action)(() => Answer("think_again")), "global_resolution_reduce_suggest_popup_go_setting", "global_popupbutton_general_center_think");

        void Answer(string action)
        {
            BusinessTrackHelper.ClickDialog(Card().SetActionID(action));
            IsWhetherTheFirstPerformancePopUp = false;
        }
    }
}
