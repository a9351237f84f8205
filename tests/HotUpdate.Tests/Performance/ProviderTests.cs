/*
 * Checks how the performance manager is tied to its providers: which subsystems exist, how a
 * platform's readings and switches pass through, how scalers find their settings and which loader
 * is used. Phone plays the platform. Once set as PlatformPerformance.Instance, its properties are
 * read over the following frames, and calls to DynamicPerformanceUtility come back to it as
 * changed properties or calls of its switches.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Kivoro.DynamicPerformance;
using Kivoro.DynamicPerformance.Extension;
using Kivoro.DynamicPerformance.Provider;
using Kivoro.DynamicPerformance.Provider.Cloud;

namespace HotUpdate.Tests.Performance;

public class ProviderTests : FeatureTest
{
    static DynamicPerformanceManager Manager => (DynamicPerformanceManager)DynamicPerformanceUtility.DynamicPerformance;

    [Fact]
    public void Every_provider_has_its_subsystem_the_platform_s_one_a_frame_later()
    {
        var all = Enum.GetValues<DynamicPerformanceGroup>().Where(g => g != DynamicPerformanceGroup.User).ToList();
        // Straight after setup only the AdaptivePerformance group lacks a system, because the
        // platform's one needs a frame to arrive.
        Assert.Equal(all.Where(g => g != DynamicPerformanceGroup.AdaptivePerformance), all.Where(g => Manager.GetDynamicPerformanceSystem(g) != null));
        Frame(2);
        // Reading running would throw on a missing system, so this also proves that the late one
        // has come by now.
        Assert.All(all, g => Assert.False(Manager.GetDynamicPerformanceSystem(g).running));
        Assert.Empty(Errors);
    }

    /// <summary>
    /// A platform whose readings the test sets by hand. It names only temperature level and trend
    /// as capabilities, and is active only after Initialize has been called.
    /// </summary>
    sealed class Phone : IPlatformPerformance
    {
        public bool StartsItself { get; init; }
        public bool Initialized { get; private set; }
        public bool Active => Initialized;
        public Feature Capabilities => Feature.TemperatureLevel | Feature.TemperatureTrend;
        public float DataCollectionFrequency { get; set; }
        public int ThermalWarning { get; set; }
        public float TemperatureLevel { get; set; }
        public float TemperatureTrend { get; set; }
        public FrameTiming FrameTiming { get; set; }
        public PerformanceMetrics Metrics { get; set; }
        public PerformanceDataRecord Data => default;
        public bool AutomaticPerformanceControl => true;
        public PerformanceControlMode PerformanceControlMode => PerformanceControlMode.System;
        public int MaxCpuPerformanceLevel => 4;
        public int MaxGpuPerformanceLevel => 3;
        public int CpuLevel { get; set; }
        public int GpuLevel { get; set; }
        public bool CpuPerformanceBoost { get; set; }
        public bool GpuPerformanceBoost { get; set; }
        public bool Logging => false;
        public int LoggingFrequencyInFrames => 7;
        /// <summary>
        /// Starts as false rather than null, so that the later switch to true can be seen.
        /// </summary>
        public bool? AutomaticPerformanceMode { get; set; } = false;
        public IReadOnlyList<(string Name, Action<bool> Switch)> Scalers { get; init; } = [];
        public event PerformanceBottleneckChangeHandler BottleneckChanged;
        /// <summary>
        /// The empty accessors let the manager subscribe although these two events are never
        /// raised; only BottleneckChanged is, through Slow.
        /// </summary>
        public event PerformanceLevelChangeHandler LevelChanged { add { } remove { } }
        public event PerformanceBoostChangeHandler BoostChanged { add { } remove { } }
        public void Initialize() => Initialized = true;
        public void Slow() => BottleneckChanged?.Invoke(new() { PerformanceBottleneck = PerformanceBottleneck.GPU });
    }

    [Fact]
    public void What_a_platform_measures_is_passed_on()
    {
        var on = new List<bool>();
        // Both switches write to the same list, so its length shows how many of them were called.
        var phone = new Phone { Scalers = [("Shadows", on.Add), ("Fur", on.Add)] };
        PlatformPerformance.Instance = phone;
        var heat = new List<WarningLevel>();
        Manager.ThermalEvent += m => heat.Add(m.WarningLevel);
        var slow = new List<PerformanceBottleneck>();
        Messenger.AddListener<PerformanceBottleneckChangeEventArgs>(MsgType.Performance_BottleneckChange_Event, e => slow.Add(e.PerformanceBottleneck));
        Frame();
        // No warning is raised by the phone itself; ThermalWarning stays 0 throughout. The levels
        // seen below come from the temperature: .85 makes ThrottlingImminent and .95 makes
        // Throttling.
        phone.TemperatureLevel = .85f;
        Frame(3);
        phone.TemperatureTrend = .2f;
        Frame();
        phone.TemperatureLevel = .95f;
        Frame();
        phone.Slow();
        // Four events in six frames: an unchanged reading is not repeated, but a new trend is
        // reported even when the warning level stays the same.
        Assert.Equal([WarningLevel.NoWarning, WarningLevel.ThrottlingImminent, WarningLevel.ThrottlingImminent, WarningLevel.Throttling], heat);
        Assert.Equal([PerformanceBottleneck.GPU], slow);
        // The phone's FrameTiming is never set, so a positive average has to come from the
        // manager's own side.
        Assert.True(Manager.FrameTiming.AverageFrameTime > 0);
        Assert.Equal((4, true, false), (Manager.MaxCpuPerformanceLevel, Manager.SupportedFeature(6), Manager.SupportedFeature(9)));
        DynamicPerformanceUtility.SetScalerIsEnable(true, "Fur");
        DynamicPerformanceUtility.SetIsAutomaticPerformanceMode(true);
        DynamicPerformanceUtility.SetFrequencyOfDataAcquisition(5);
        Assert.Equal([true], on);
        Assert.Equal((true, 5f), (phone.AutomaticPerformanceMode, phone.DataCollectionFrequency));
    }

    /// <summary>
    /// A warning of 0 stays NoWarning at .5 and even below zero. A warning of 2 means Throttling
    /// however cool the reading is, here .1. The value 5 is no known level and, with a negative
    /// temperature, gives None.
    /// </summary>
    [Theory]
    [InlineData(0, .5f, WarningLevel.NoWarning)]
    [InlineData(0, -.5f, WarningLevel.NoWarning)]
    [InlineData(5, -.5f, WarningLevel.None)]
    [InlineData(2, .1f, WarningLevel.Throttling)]
    public void Warnings_and_temperature_make_one_level(int warning, float temperature, WarningLevel level) =>
        Assert.Equal(level, DynamicPerformanceManager.GetThermalWarning(warning, temperature));

    /// <summary>
    /// The names of these two classes matter, since records are looked up by type name: DynamicLOD
    /// has one in the profile, Shadows has none and keeps the base scaler's name.
    /// </summary>
    sealed class Shadows : DynamicPerformanceScaler;

    sealed class DynamicLOD : DynamicPerformanceScaler;

    [Fact]
    public void Scalers_take_the_records_that_are_called_like_them_from_the_chosen_profile()
    {
        // The indexer must be in place before the scalers are made. It gets a settings object of
        // its own, yet the profiles loaded below from another one still reach the scalers.
        Manager.Indexer = new(new CloudProviderSettings { indexerSettings = new() });
        var (lod, other) = (new DynamicLOD(), new Shadows());
        // Profiles without a name or with an empty one stand among the named, so the lookup has to
        // get past them.
        var settings = new CloudProviderSettings { scalerSettings = new(), m_scalerProfileList = [new(), new() { Name = "far" }, new() { Name = "" }, new() { Name = "lost" }] };
        // The 9 marks this profile, so that the scaler's maxLevel tells where its record came
        // from.
        settings.m_scalerProfileList[1].DynamicLOD.maxLevel = 9;
        settings.LoadScalerProfile("lost");
        Assert.NotEqual(settings.scalerSettings.DynamicLOD, lod.m_defaultSetting);
        settings.LoadScalerProfile("far");
        Assert.Equal(("Dynamic LOD", 9, "Base Scaler"), (lod.Name, lod.m_defaultSetting.maxLevel, other.Name));
    }

    /// <summary>
    /// Answers Initialize with a fixed result and counts the calls, which shows which loaders were
    /// tried.
    /// </summary>
    sealed class Loader(bool works) : DynamicPerformanceLoaderHelper
    {
        public int Calls;

        public override bool Initialize()
        {
            Calls++;
            return works;
        }

        public override ISubsystem GetDefaultSubsystem() => null;
        public override IDynamicPerformanceSettings GetSettings() => null;
    }

    [Fact]
    public void The_first_loader_that_works_is_the_only_one()
    {
        var (broken, good, spare) = (new Loader(false), new Loader(true), new Loader(true));
        var settings = new DynamicPerformanceManagerSettings { performanceLoaders = [null, broken, good, spare] };
        settings.InitializeLoaderSync();
        settings.InitializeLoaderSync();
        // The null entry is skipped, broken is tried once and good ends the search before spare.
        // The second call finds a loader at work and tries nobody, hence one call each and not
        // two.
        Assert.Equal((true, 1, 1, 0), (settings.isInitializationComplete, broken.Calls, good.Calls, spare.Calls));
        settings.DeinitializeLoader();
        Assert.False(settings.isInitializationComplete);
    }
}
