/*
 * Checks lookups of tuning values by key, and the forms a PerformanceValue takes as text and JSON.
 * The lookups go through DynamicPerformanceUtility and rest on shared static state: the saved
 * device level, the chosen quality and the live manager. So the device level is written before the
 * first read, and a restart is played by destroying the manager and clearing its holder.
 */
using System;
using System.Linq;
using System.Numerics;
using Kivoro.DynamicPerformance;
using Kivoro.DynamicPerformance.Data;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Performance;

public class TuningValueTests : FeatureTest
{
    static T Read<T>(string key, T otherwise) => DynamicPerformanceUtility.GetValueByKey(key, otherwise);

    [Fact]
    public void Values_follow_the_device_until_a_quality_is_set()
    {
        SharePreference.SaveInt("key_performance_device_level", 1);
        Assert.Equal(.7f, Read("business_renderScale", 0f));
        DynamicPerformanceUtility.SetCurrentQualityLevel(QualityLevel.High);
        Assert.Equal(1f, Read("business_renderScale", 0f));
        // The key exists but holds a float, so a read as int gives the fallback 7 without an
        // error. The unknown key further down gives its fallback too, but adds one error.
        Assert.Equal(7, Read("business_renderScale", 7));
        Assert.Empty(Errors);
        Assert.Equal(3, Read("unheard_of", 3));
        Assert.Single(Errors);
    }

    [Fact]
    public void No_feature_asks_for_a_value_that_isn_t_there()
    {
        foreach (var module in Enum.GetValues<LogicMoudleType>())
            DynamicPerformanceUtility.SetNeedUpdatePerformanceState(module);
        _ = SkinEntityMgr.Instance;
        // Asked again because SkinEntityMgr exists only from the line before; its Instance is read
        // just to create it.
        DynamicPerformanceUtility.SetNeedUpdatePerformanceState(LogicMoudleType.fitting_room);
        Assert.Empty(Errors);
    }

    [Fact]
    public void Remote_values_replace_our_own_from_the_next_start()
    {
        Expect("no tuning value has the key lost");
        SharePreference.SaveInt("key_performance_device_level", 1);
        Assert.Equal(30, Read("default_application_frameRate", 0));
        DynamicPerformanceUtility.SetCloudJsonData("""
            {"default_application_frameRate": 60, "some": "a b", "list": [1, 2],
             "key_u3d_performance_config": [{"key": "x", "weight": 2, "low": {"intValue": 5, "currentTypeIndex": 1}}, 5], "lost": 1}
            """);
        // The manager in use keeps its 30 although the new data is in. The 60 appears once the
        // manager is destroyed and the holder emptied.
        Assert.Equal(30, Read("default_application_frameRate", 0));
        EngineObject.DestroyNow(SceneObject.Find("DynamicPerformanceManager"));
        DynamicPerformanceHolder.Instance = null;
        Assert.Equal(60, Read("default_application_frameRate", 0));
        // Spaces are dropped from a text, and a list comes back as compact JSON.
        Assert.Equal("ab", Read("some", ""));
        Assert.Equal("[1,2]", Read("list", ""));
        Assert.Equal(5, Read("x", 0));
        // "lost" stands behind the list whose second entry is a bare 5, and it isn't found, though
        // x from the first entry is.
        Assert.False(DynamicPerformanceUtility.TryGetValueByKey("lost", out int _));
    }

    [Theory]
    [InlineData("1", ParameterType.Boolean, true)]
    [InlineData("TRUE", ParameterType.Boolean, true)]
    [InlineData("2.5", ParameterType.Single, 2.5f)]
    [InlineData("12", ParameterType.Int32, 12)]
    public void Texts_become_values(string text, ParameterType type, object value) =>
        Assert.Equal(value, PerformanceValue.ConvertStringToPerformanceValueByParameterType(text, type).CurrentValue);

    [Fact]
    public void Vectors_and_colours_travel_as_text()
    {
        var settings = Kivoro.DynamicPerformance.Json.JsonConverterHelper.GetJsonSerializerSetting();
        var value = PerformanceValue.Of(new Color(.5f, 1, 0, 1)).SetValue(new Vector2(1, 2));
        string json = Newtonsoft.Json.JsonConvert.SerializeObject(value, settings);
        // Setting a vector leaves the colour in place, so the JSON carries both.
        Assert.Equal(("RGBA(0.500, 1.000, 0.000, 1.000)", "(1.000, 2.000)"), ((string)JObject.Parse(json)["colorValue"], (string)JObject.Parse(json)["vector2Value"]));
        Assert.Equal(new Vector2(1, 2), Newtonsoft.Json.JsonConvert.DeserializeObject<PerformanceValue>(json, settings).GetValue<Vector2>());
        // Three numbers don't make a colour here: the result is white, not red.
        Assert.Equal(Color.White, PerformanceValue.ConvertStringToPerformanceValueByParameterType("RGBA(1, 0, 0)", ParameterType.Color).GetValue<Color>());
    }
}
