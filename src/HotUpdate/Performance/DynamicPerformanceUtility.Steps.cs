/*
 * Moves the quality by itself under the Auto choice and passes the measuring manager's events on
 * as messages. RegisterPerformanceEvent links the two once a manager exists; the steps read the
 * current and the device's level, work out a target and hand it to Step. Both directions stop at
 * MayStep unless the choice is Auto and a feature is on screen.
 */
using System;
using Kivoro.DynamicPerformance;

// Automatic steps of the quality, and what the manager tells.
public static partial class DynamicPerformanceUtility
{
    static WarningLevel _curWarningLevel;

    public static void RegisterPerformanceEvent()
    {
        if (DynamicPerformanceHolder.Instance is not { } manager)
            return;
        // These handlers aren't taken off here, so calling this twice for one manager would send
        // each message twice.
        manager.ThermalStatus.ThermalEvent += OnThermal;
        manager.PerformanceStatus.PerformanceBoostChangeEvent += static e => Messenger.Broadcast(MsgType.Performance_BoostChange_Event, e);
        manager.PerformanceStatus.PerformanceBottleneckChangeEvent += static e => Messenger.Broadcast(MsgType.Performance_BottleneckChange_Event, e);
        manager.PerformanceStatus.PerformanceLevelChangeEvent += static e => Messenger.Broadcast(MsgType.Performance_LevelChange_Event, e);
        Messenger.AddListener<LogicMoudleType>(MsgType.Performance_EnterBusinessModuleChange_Event, SetNeedUpdatePerformanceState);
        Messenger.AddListener(MsgType.UserLogOutEvent, static () => logicMoudleType = LogicMoudleType.none);
        _currentUserSettingQualityLevel = GetCurrentUserSettingQualityLevel();
        // The level is applied here because the remembered choice now equals the stored one, and
        // SetUserSettingQualityType skips a choice that is already in force. The cast works as
        // both enums share the numbers 0 to 4; Auto, 5, has no quality level.
        if (_currentUserSettingQualityLevel != UserSettingQualityLevel.Auto)
            manager.SetCurrentQualityLevel((QualityLevel)_currentUserSettingQualityLevel);
    }

    static void OnThermal(ThermalMetrics metrics)
    {
        Messenger.Broadcast(MsgType.Performance_ThermalChange_Event, metrics);
        // Metrics go out with each event, the warning message only when the level differs from the
        // last one.
        if (metrics.WarningLevel == _curWarningLevel)
            return;
        var before = _curWarningLevel;
        _curWarningLevel = metrics.WarningLevel;
        Messenger.Broadcast(MsgType.Performance_ThermalWarningLevelChange_Event, before, _curWarningLevel);
    }

    static bool MayStep => GetCurrentUserSettingQualityLevel() == UserSettingQualityLevel.Auto && logicMoudleType != LogicMoudleType.none;

    /// <summary>One step down, and never above what the device can do.</summary>
    public static void HandleQualityDegradation(bool isToQualityLevelLow)
    {
        if (!MayStep)
            return;
        int now = (int)GetCurrentQualityLevel(), device = (int)GetCurrentDeviceLevel();
        // From 3 on a device of 3 the target is 2. From 4 on a device of 2 it is min(3, 2) = 2, so
        // the drop can exceed one level. At 1 the target stays 1 and nothing happens.
        int target = isToQualityLevelLow || now <= 1 ? 1 : Math.Min(now - 1, device);
        if (target < now)
            Step(now, target);
    }

    /// <summary>One step up, as far as the device can.</summary>
    public static void HandleQualityUpgrades()
    {
        if (!MayStep)
            return;
        int now = (int)GetCurrentQualityLevel(), device = (int)GetCurrentDeviceLevel();
        // From 2 on a device of 3 the target is 3. From 4 on a device of 2 it is 2, which isn't
        // higher, so nothing happens.
        int target = Math.Min(now + 1, device);
        if (now < target)
            Step(now, target);
    }

    static void Step(int from, int to)
    {
        var (before, after) = ((QualityLevel)from, (QualityLevel)to);
        // Set before the messages, so that listeners read the new level. The stored choice stays
        // Auto.
        SetCurrentQualityLevel(after);
        Messenger.Broadcast(MsgType.Performance_NeedUpdateQuality_Event);
        Log.Info($"QualityLevel change, currentQualityLevel:{before}, targetQualityLevel:{after}");
        Messenger.Broadcast(MsgType.Performance_QualityLevelChange_Event, before, after);
    }
}
