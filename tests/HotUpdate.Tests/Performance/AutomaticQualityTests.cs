/*
 * Drives the automatic choice of picture quality through saved settings, made-up frame times and
 * host events, and reads back the resulting level. Start writes the device level and the player's
 * choice before Init, so both are there when the control starts; Check then feeds one measurement
 * and runs one decision. The last two tests leave that path and look at server rules and at the
 * settings kept for the next start.
 */
using System;
using System.Linq;
using Boot.Tests;
using Kivoro.DynamicPerformance;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Performance;

/// <summary>"Automatic": simpler when it must be, better when there is time, and never on a whim.</summary>
public class AutomaticQualityTests : FeatureTest
{
    static global::DynamicPerformance.DynamicPerformanceManager Control => global::DynamicPerformance.DynamicPerformanceManager.Instance;

    void Start(string choice)
    {
        SharePreference.SaveInt("key_performance_device_level", 3);
        SharePreferenceBridge.SaveString("key_quality_setting", choice);
        Control.Init();
        Frame(2);
        DynamicPerformanceUtility.SetNeedUpdatePerformanceState(LogicMoudleType.personal_space);
    }

    /// <summary>
    /// Turns pictures a second into a frame time, and busy into the GPU's share of a thirtieth of a
    /// second: .7 gives about 23 ms, the default .2 about 7 ms. One call moves the level by one
    /// step at most in the cases here.
    /// </summary>
    static QualityLevel Check(float framesASecond, float busy = .2f)
    {
        ((DynamicPerformanceManager)DynamicPerformanceHolder.Instance).FrameTiming = new() { AverageFrameTime = 1 / framesASecond, AverageGpuFrameTime = busy / 30 };
        Control.HandleGraphicSettingOnConditions();
        return DynamicPerformanceUtility.GetCurrentQualityLevel();
    }

    [Fact]
    public void It_follows_the_pictures()
    {
        Start("""{"auto_quality":true,"quality_level":3}""");
        // From High, 15.1 pictures a second change nothing while 14.9 cost a step. Low is the
        // floor. At 30 a second a GPU busy for .7 holds the level down; with the default .2 it
        // climbs back one step per check.
        Assert.Equal(
            [QualityLevel.High, QualityLevel.Medium, QualityLevel.Low, QualityLevel.Low, QualityLevel.Low, QualityLevel.Medium, QualityLevel.High],
            [Check(15.1f), Check(14.9f), Check(9), Check(9), Check(30, busy: .7f), Check(30), Check(30)]);
        Runtime.KeepsQuality = true;
        try
        {
            Assert.Equal(QualityLevel.High, Check(5));
        }
        finally
        {
            // The flag is static, so it has to be reset even when the assertion fails, or later
            // tests would run with quality held.
            Runtime.KeepsQuality = false;
        }
    }

    [Fact]
    public void Whoever_saves_power_has_the_simplest_at_once()
    {
        Host.On("BasicService/getBatteryInfo", _ => FakeHost.Success(new { isLowPowerModeEnabled = false }));
        DynamicPerformanceService.Instance.Init();
        Start("""{"auto_quality":true,"quality_level":3}""");
        // No Check is called after this event: the level must fall from High to Low at once, not
        // by way of Medium.
        Host.Event("PowerStateDidChange", new { isLowPowerModeEnabled = true });
        Frame(2);
        Assert.Equal(QualityLevel.Low, DynamicPerformanceUtility.GetCurrentQualityLevel());
        DynamicPerformanceService.Instance.Dispose();
    }

    [Fact]
    public void A_check_comes_once_a_minute()
    {
        Start("""{"auto_quality":true,"quality_level":3}""");
        Time.Skip(61);
        // Reading the property uses up the turn, so the second read is false although 61 seconds
        // have passed. A stray extra read would swallow a check.
        Assert.Equal([true, false], [Control.IsStepPerformanceCd, Control.IsStepPerformanceCd]);
    }

    [Fact]
    public void Rules_of_the_servers_choose_assets_by_place_person_and_device()
    {
        string platform = OperatingSystem.IsWindows() ? "windows" : OperatingSystem.IsMacOS() ? "osx" : "linux";
        (bool, RemoteAssetLevel) For(string rules, string user = "42")
        {
            bool fits = DynamicPerformanceUtility.FindRule(JArray.Parse(rules.Replace("HERE", platform)), "SG", user, out var level);
            return (fits, level);
        }

        // In both misses below, the level handed out is still that of the rule that did not fit,
        // so only the returned bool tells whether it counts.
        Assert.Equal((false, RemoteAssetLevel.SuperLowLevel), For("""[{"resLevel":0,"platform":"ios","countrys":"SG"}]"""));
        // The first rule fails on the country, TH against SG. The second fits because its suffix
        // lists single final characters, and user 42 ends in 2.
        Assert.Equal((true, RemoteAssetLevel.LowLevel), For("""[{"resLevel":0,"platform":"HERE","countrys":"TH"},{"resLevel":1,"platform":"ios,HERE","userIdsSuffix":"012"}]"""));
        Assert.Equal((true, RemoteAssetLevel.SuperLowLevel), For("""[{"resLevel":0,"platform":"HERE","deviceIdsSuffix":"0123456789abcdef"}]"""));
        Assert.Equal((false, RemoteAssetLevel.LowLevel), For("""[{"resLevel":1,"platform":"HERE","userIds":"42","userIdsSuffix":"2"}]""", user: ""));
        // The budget is that of the smallest limit not below the free amount, whatever the order
        // of the list: 20 and 32 both take the 32 entry. Above the highest limit, 100 gets the
        // largest entry's 2000.
        Assert.Equal([500, 1000, 1000, 2000], new[] { 10f, 20, 32, 100 }.Select(free => DynamicPerformanceUtility.BudgetFor(free, [(16, 500), (64, 2000), (32, 1000)])));
    }

    [Fact]
    public void What_the_phone_says_of_such_devices_holds_from_the_next_start()
    {
        Expect("Load quality setting failed");
        var first = Script.Benchmark.QualitySettingMgr.Instance;
        first.Init();
        // Init has stored level 3 although the state is still Initing, so the stored value does
        // not wait for loading to end.
        Assert.Equal((true, Script.Benchmark.QualitySettingMgr.State.Initing, 3), (first.Cached, first.SettingState, SharePreference.GetInt("QualitySettingPipelineAssetLevel")));
        SharePreference.SaveFloat("QualitySettingRenderScale", 2.5f);
        SharePreference.SaveInt("QualitySettingTextureQuality", 7);
        Assert.Equal(new(512, 256), Script.Benchmark.QualitySettingMgr.GetMakeupResolution());
        EngineObject.DestroyNow(first.SceneObject);
    }
}
