/*
 * Checks how the floating world's weather follows a plan, how quality settings thin it out, and
 * how passing sights queue up. Plan builds the weather data that both classes use. SeaTests opens
 * the world in its constructor, and its tests step time with Play while Clock.Advance moves the
 * hour of the day. The sight test listens to the enter and exit messages and compares them with
 * the boat's speed.
 */
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using Xunit;

namespace HotUpdate.Tests;

public class WeatherHourTests
{
    /// <summary>
    /// Plan() has no weather hours here, so its named times alone decide. Hours 4 and 5 lie in
    /// "night" too, which runs from 22:00 over midnight to 06:00, yet 4 gives Morning through
    /// "work" while 5 stays Night. Hours 12 and 21 fall in no named time and count as Day.
    /// </summary>
    [Theory]
    [InlineData(4, TimeOfDay.Morning), InlineData(5, TimeOfDay.Night), InlineData(12, TimeOfDay.Day), InlineData(18, TimeOfDay.Evening), InlineData(21, TimeOfDay.Day)]
    [InlineData(23, TimeOfDay.Night), InlineData(24, TimeOfDay.Night), InlineData(3, TimeOfDay.Night)]
    public void Hours_belong_to_the_plans_times_of_day(int hour, TimeOfDay time) => Assert.Equal(time, new WeatherCalculatorAdapter(SeaTests.Plan()).GetCurTimeOfDay(hour));
}

/// <summary>Weather by the server's plan, and what passes by.</summary>
public class SeaTests : JoinedPageTest
{
    const string Fish = "23011415252301020000011", Gulls = "23011415264801010000011", Glow = "23011415303601010000011";
    /// <summary>
    /// Positions in m_WeatherTypes, and so in the array that Shares() returns; rain stands at 0.
    /// </summary>
    const int Snow = 1, Sunny = 3;

    readonly SceneObject sea;

    public SeaTests()
    {
        Game.FloatingWorld.OpenWorld();
        sea = Game.FloatingWorld.FloatingRoot;
    }

    static void Play(double seconds)
    {
        // Time goes in steps of a tenth of a second, so Play(4) makes 40 frames and Play(0.1)
        // exactly one.
        for (int i = 0; i < seconds * 10; i++)
            Loop.Frame(0.1);
    }

    internal static FloatingWeatherInfo Plan(params (int Start, int End, string Key)[] hours) => new()
    {
        weathers = new() { ["2000-01-01"] = new() { intervals = [.. hours.Select(h => new FloatingWeatherInterval { start = h.Start, end = h.End, key = h.Key })] } },
        normalcy_times = [new() { key = "work", start = "04:00", end = "05:00" }, new() { key = "dawn", start = "05:00", end = "08:00" }, new() { key = "dusk", start = "17:00", end = "20:00" }, new() { key = "night", start = "22:00", end = "06:00" }],
    };

    [Fact]
    public void It_rains_from_the_first_moment_clears_up_slowly_and_a_sights_snow_stays_until_it_ends()
    {
        const int hour = 12;
        // Brings the local clock to hour 12 without ever going back: at 9 it adds 27 % 24 = 3
        // hours, at 15 it adds 21, at 12 none.
        Clock.Advance((36 - Time.Local.Hour) % 24 * 3600);
        var weather = ResourcesMgr.InstantiateSync(FloatingWeatherCtrl.Path).Get<FloatingWeatherController>();
        // Hour 12 has two entries, and the first one, rain, must win.
        weather.SceneLoadedStart(Plan((hour, hour, "rain"), (hour, hour, "snow"), (hour + 1, 23, "sunny")));
        Play(0.1);
        // After a single frame rain already has the full share: the first weather is not faded in.
        Assert.Equal([1f, 0f, 0f, 0f], Shares());
        Assert.True(Falls("Drops"));
        // The hour is now 13 and the plan says sunny. After 4 seconds the change is still under
        // way, with shares that add up to 1; 20 seconds later it is complete and the drops are no
        // longer drawn.
        Clock.Advance(3600);
        Play(4);
        Assert.InRange(Shares()[Sunny], 0.1f, 0.9f);
        Assert.Equal(1, Shares().Sum(), 3);
        Play(20);
        Assert.Equal(1, Shares()[Sunny]);
        Assert.False(Falls("Drops"));
        // A sight's weather overrides the plan, which still says sunny, until
        // ChangeWeatherFromScenery hands control back.
        weather.ChangeWeatherByScenery(weather.m_WeatherTypes[Snow]);
        Play(20);
        Assert.Equal(1, Shares()[Snow]);
        weather.ChangeWeatherFromScenery();
        Play(20);
        Assert.Equal(1, Shares()[Sunny]);
        weather.StopSound();

        float[] Shares() => [.. weather.m_WeatherTypes.Select(t => t.Share)];

        bool Falls(string name) => weather.Transform.FindDeep(name).Get<MeshRenderer>().Enabled;
    }

    /// <summary>
    /// The same rain type yields a quarter of the amount at the low level. The level has to be set
    /// before the amount is asked for.
    /// </summary>
    [Theory]
    [InlineData(QualityLevel.Low, 25), InlineData(QualityLevel.High, 100)]
    public void Less_rain_falls_where_pictures_shall_be_simple(QualityLevel level, int amount)
    {
        DynamicPerformanceUtility.SetCurrentQualityLevel(level);
        var weather = ResourcesMgr.InstantiateSync(FloatingWeatherCtrl.Path).Get<FloatingWeatherController>();
        Assert.Equal(amount, new WeatherEffectAdapter().GetAmount(weather.m_WeatherTypes[0]));
    }

    [Theory]
    [InlineData(UserSettingQualityLevel.Low, false), InlineData(UserSettingQualityLevel.Medium, false), InlineData(UserSettingQualityLevel.High, true)]
    public void Boats_are_reflected_unless_pictures_shall_be_simple(UserSettingQualityLevel level, bool isReflected)
    {
        // Set before the wake is created, so the new object has to pick up the setting by itself.
        SkinEntityMgr.Instance.SetWaterEffect(level, true);
        var wake = ResourcesMgr.InstantiateSync("Assets/GameRes/Boats/Wake.prefab");
        Assert.Equal(isReflected, wake.Transform.Find("Mirror").SceneObject.ActiveSelf);
    }

    [Fact]
    public void Sights_come_one_after_the_other_and_wait_while_something_covers_them()
    {
        var boats = sea.GetInChildren<FloatingBoatMgr>();
        boats.Init(new() { World = Game.FloatingWorld });
        boats.EnterFloatingState();
        float usual = boats.dollyCart.Speed;
        var came = new List<string>();
        int gone = 0;
        var life = new Lifetime();
        life.Hear<EnterSceneryData>(MsgType.FloatingEnterScenery, sight => came.Add(sight.AssetItems[0].asset_id));
        life.Hear(MsgType.FloatingExitScenery, () => gone++);
        // Two sights of the same stage are asked for together; one comes and the other waits.
        Show(Gulls, 2);
        Show(Glow, 2);
        Until(() => came.Count == 1);
        Play(6);
        Assert.True(boats.dollyCart.Speed > usual);
        // With the sea switched off, 40 seconds pass without moving the sight on. Its timeline
        // then stands near 10, the 6 seconds before and the 4 after, and the second sight has not
        // come.
        sea.SetActive(false);
        Play(40);
        sea.SetActive(true);
        Play(4);
        Assert.Equal((Gulls, 0), (Assert.Single(came), gone));
        Assert.InRange(boats.sceneryParent.SceneObject.GetInChildren<TimelinePlayer>().Time, 9, 11);
        Until(() => came.Count == 2);
        Assert.Equal([Gulls, Glow], came);
        // Another stage has begun: what waited for the former one is forgotten, and what passes by may do so to its end.
        Show(Gulls, 2);
        // Asking for stage 3 drops the Gulls still waiting from stage 2, so Fish is the third to
        // come, and only after Glow has ended.
        Show(Fish, 3);
        Play(28);
        Assert.Equal(2, came.Count);
        Until(() => came.Count == 3);
        Play(27);
        Assert.Equal([Gulls, Glow, Fish], came);
        Assert.Equal((3, 3, usual), (came.Count, gone, boats.dollyCart.Speed));
        // Whoever is back on the shore meanwhile lies still there.
        Show(Gulls, 3);
        Until(() => came.Count == 4);
        Play(2);
        // Going back to the start ends the running sight at once: the exit message brings the
        // count to 4, and the speed is 0, not the usual one.
        boats.EnterStartState();
        Play(20);
        Assert.Equal((4, 0), (gone, boats.dollyCart.Speed));
        life.End();

        void Show(string id, int stage) => boats.SceneryMgr.EnterScenery(new() { AssetItems = [new() { asset_id = id }], CurrentStageID = stage });
    }
}
