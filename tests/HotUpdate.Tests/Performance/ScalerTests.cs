/*
 * Checks how scalers trade picture quality for speed, both when the indexer picks them and when
 * their levels are moved by hand. The constructor gives the shared manager a fresh indexer and
 * settings before a test makes its scalers. Wait then plays a spell of slow or fast frames that
 * ends in a single decision. Effects are read from Drawing.Savings, the render settings, the
 * camera or the frame rate, and must vanish with the scaler.
 */
using System;
using System.Linq;
using Kivoro.DynamicPerformance;
using Kivoro.DynamicPerformance.Provider.Cloud;

namespace HotUpdate.Tests.Performance;

public class ScalerTests : FeatureTest
{
    readonly DynamicPerformanceManager manager;

    public ScalerTests()
    {
        manager = (DynamicPerformanceManager)DynamicPerformanceUtility.DynamicPerformance;
        manager.Indexer = new(manager.Settings = new CloudProviderSettings { indexerSettings = new(), scalerSettings = new() });
    }

    T Make<T>() where T : DynamicPerformanceScaler, new() => new() { Enabled = true };

    /// <summary>Frames that take so many times their time, until the next step.</summary>
    void Wait(float times)
    {
        manager.FrameTiming = new() { AverageFrameTime = times / Runtime.TargetFrameRate };
        // The mean looks back.
        manager.Indexer.TimeUntilNextAction = float.MaxValue;
        // The endless delay above holds back all steps while these updates fill the mean with the
        // new frame time. Otherwise values from the last spell would blur the decision, or several
        // steps would be taken.
        for (int i = 0; i < 130; i++)
            manager.Indexer.Update();
        manager.Indexer.TimeUntilNextAction = 0;
        manager.Indexer.Update();
    }

    [Fact]
    public void The_cheapest_goes_first_and_the_dearest_comes_back_first()
    {
        var (batching, resolution, transparency) = (Make<DynamicBatching>(), Make<DynamicResolution>(), Make<DynamicTransparency>());
        manager.PerformanceMetrics = new() { PerformanceBottleneck = PerformanceBottleneck.GPU };
        int[] Levels() => [batching.CurrentLevel, resolution.CurrentLevel, transparency.CurrentLevel];
        Wait(1.2f);
        // One spell makes one step, and batching stays at 0 throughout while the GPU is the
        // bottleneck.
        Assert.Equal([0, 1, 0], Levels());
        Wait(1.2f);
        Wait(1.2f);
        Assert.Equal([0, 2, 1], Levels());
        Assert.True(Drawing.Savings.Transparent && Drawing.Savings.RenderScale < 1);
        Wait(.5f);
        // Transparency, taken last, is given back first; resolution keeps both its steps.
        Assert.Equal([0, 2, 0], Levels());

        // Switching a scaler off lifts its effect at the next update but keeps its level, so the
        // saving returns when it is switched on again. Its two levels then need two fast spells to
        // go.
        resolution.Enabled = false;
        manager.Indexer.Update();
        Assert.Equal(1, Drawing.Savings.RenderScale);
        resolution.Enabled = true;
        manager.Indexer.Update();
        Assert.True(Drawing.Savings.RenderScale < 1);
        Wait(.5f);
        Wait(.5f);
        Assert.Equal([0, 0, 0], Levels());
    }

    [Fact]
    public void A_forced_level_is_there_at_once_and_stays()
    {
        var shadow = Make<DynamicShadowQuality>();
        shadow.OverrideLevel = 3;
        // The override works on assignment, without an update of the indexer. The fast spell that
        // follows would otherwise bring the level down.
        Assert.Equal((3, 3), (shadow.CurrentLevel, Drawing.Savings.ShadowQuality));
        Wait(.5f);
        Assert.Equal(3, shadow.CurrentLevel);
        // Destroying the scaler has to undo its saving, which is kept in shared state and would
        // outlast it.
        EngineObject.DestroyNow(shadow);
        Assert.Equal(0, Drawing.Savings.ShadowQuality);
    }

    /// <summary>
    /// Each row holds the values after the steps down, followed by the value after one step back
    /// up. The view distances lie 24 apart and do not start from the camera's own 300.
    /// </summary>
    [Theory]
    [InlineData(typeof(DynamicDynamicMSAA), new[] { 1, 0, 1, 2 })]
    [InlineData(typeof(DynamicShadowQuality), new[] { 1, 2, 3, 2 })]
    [InlineData(typeof(DynamicViewDistance), new[] { 976, 952, 928, 952 })]
    [InlineData(typeof(DynamicFramerate), new[] { 59, 58, 57, 57 })]
    public void Steps_down_and_up(Type kind, int[] expected)
    {
        var camera = new SceneObject("camera") { Tag = "MainCamera" }.Add<Camera>();
        int rate = Runtime.TargetFrameRate;
        camera.Far = 300;
        var scaler = (DynamicPerformanceScaler)Activator.CreateInstance(kind);
        int Value() => kind.Name switch
        {
            nameof(DynamicDynamicMSAA) => DynamicPerformanceRenderSettings.AntiAliasingQualityBias,
            nameof(DynamicShadowQuality) => DynamicPerformanceRenderSettings.ShadowQualityBias,
            nameof(DynamicViewDistance) => (int)camera.Far,
            _ => Runtime.TargetFrameRate,
        };
        // A scaler with fewer than three levels uses only the front of its row: with a maximum of
        // 2, the first two values are steps and the third is the one after stepping back.
        int most = Math.Min(scaler.MaxLevel, 3);
        // Select is lazy, so the levels rise while Assert.Equal walks through the sequence.
        // DecreaseLevel therefore has to come after this assertion.
        Assert.Equal(expected[..most], Enumerable.Range(0, most).Select(_ =>
        {
            scaler.IncreaseLevel();
            return Value();
        }));
        scaler.DecreaseLevel();
        Assert.Equal(expected[most], Value());
        EngineObject.DestroyNow(scaler);
        // The camera's 300 and the frame rate from before must both be back.
        Assert.Equal((300, rate), (camera.Far, Runtime.TargetFrameRate));
    }
}
