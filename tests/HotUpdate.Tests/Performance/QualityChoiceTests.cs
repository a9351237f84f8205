/*
 * Follows the quality level from the first start through choices on the host's page to automatic
 * steps. The constructor fixes the device level at 3, which is High, and notes the current level
 * each time a quality update is announced, so changes shows both how often and to what. That
 * listener is added before Start, so the first announcement is caught too.
 */
using System.Collections.Generic;

namespace HotUpdate.Tests.Performance;

public class QualityChoiceTests : FeatureTest
{
    readonly List<string> changes = [];

    public QualityChoiceTests()
    {
        SharePreference.SaveInt("key_performance_device_level", 3);
        Messenger.AddListener(MsgType.Performance_NeedUpdateQuality_Event, () => changes.Add(DynamicPerformanceUtility.GetCurrentQualityLevel().ToString()));
    }

    void Start()
    {
        DynamicPerformance.DynamicPerformanceManager.Instance.Init();
        Frame(2);
    }

    /// <summary>
    /// Saving the text alone announces nothing. The event makes the game read it, and the frames
    /// give that time to happen.
    /// </summary>
    void ChooseInTheHost(string choice)
    {
        SharePreferenceBridge.SaveString("key_quality_setting", choice);
        Host.Event("key_quality_change_event", new { });
        Frame(2);
    }

    /// <summary>
    /// No choice has been saved, so the device's level becomes the user's setting and is announced
    /// exactly once.
    /// </summary>
    [Fact]
    public void The_first_start_chooses_what_the_device_can_do()
    {
        Start();
        Assert.Equal(UserSettingQualityLevel.High, DynamicPerformanceUtility.GetCurrentUserSettingQualityLevel());
        Assert.Equal(["High"], changes);
    }

    [Fact]
    public void What_stutters_for_a_while_is_drawn_more_simply()
    {
        // Stutters compares each moment with those before, so the rows must be passed in order,
        // with running totals.
        var quality = new FirstQuality();
        // Seconds, pictures drawn, pictures left out; a page that loads is slow only once.
        (double, int, int, bool)[] moments =
            [(0, 0, 0, false), (5, 30, 90, false), (10, 180, 90, false), (12, 190, 140, false), (15, 230, 180, false), (20, 290, 240, false), (25, 350, 300, true), (30, 490, 310, false)];
        // From 10 to 25 seconds 170 pictures are drawn, about 11 a second, and 210 left out. At 20
        // that has not lasted long enough, at 25 it has. The slow first five seconds are forgiven
        // because the next five draw 150, and at 30 the rate is good again.
        Assert.All(moments, m => Assert.Equal(m.Item4, quality.Stutters(m.Item1, m.Item2, m.Item3)));

        Start();
        Assert.True(FirstQuality.IsOnTrial);
        ChooseInTheHost("""{"auto_quality":false,"quality_level":3}""");
        // A choice made by the user ends the trial, so the game no longer judges the quality by
        // itself.
        Assert.False(FirstQuality.IsOnTrial);
    }

    [Fact]
    public void A_choice_on_the_host_s_page_counts_even_when_somebody_read_it_before()
    {
        Start();
        SharePreferenceBridge.SaveString("key_quality_setting", """{"auto_quality":false,"quality_level":1}""");
        // This read takes in the new value before the event arrives. If the event were only
        // compared with what was last read, it would seem to change nothing and Low would never be
        // announced.
        DynamicPerformanceUtility.GetCurrentUserSettingQualityLevel();
        ChooseInTheHost("""{"auto_quality":false,"quality_level":1}""");
        Assert.Equal(["High", "Low"], changes);
    }

    [Fact]
    public void Automatic_quality_steps_between_low_and_the_device_s_level()
    {
        Start();
        ChooseInTheHost("""{"auto_quality":true,"quality_level":4}""");
        DynamicPerformanceUtility.SetCurrentQualityLevel(QualityLevel.Super);
        // No place that allows updates has been set yet, so the step is ignored and Super stays.
        DynamicPerformanceUtility.HandleQualityDegradation(false);
        Assert.Equal(QualityLevel.Super, DynamicPerformanceUtility.GetCurrentQualityLevel());

        DynamicPerformanceUtility.SetNeedUpdatePerformanceState(LogicMoudleType.square_page);
        var seen = new List<QualityLevel>();
        for (int i = 0; i < 4; i++)
        {
            DynamicPerformanceUtility.HandleQualityDegradation(false);
            seen.Add(DynamicPerformanceUtility.GetCurrentQualityLevel());
        }
        for (int i = 0; i < 3; i++)
        {
            DynamicPerformanceUtility.HandleQualityUpgrades();
            seen.Add(DynamicPerformanceUtility.GetCurrentQualityLevel());
        }
        // Down from Super, the fourth step finds Low and stays. Upwards it ends at High, the
        // device's level, although the user chose 4 and the start was Super.
        Assert.Equal([QualityLevel.High, QualityLevel.Medium, QualityLevel.Low, QualityLevel.Low, QualityLevel.Medium, QualityLevel.High, QualityLevel.High], seen);
    }
}
