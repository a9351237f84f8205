/*
 * Builds a table of tuning values with one entry per key and a value for each of the four quality
 * levels. The list is filled by a field initializer, so it is complete before the base constructor
 * makes this object the current settings. Fixed rows come first, along with a set for each
 * LogicMoudleType, and TableDatas hands out the list itself.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Kivoro.DynamicPerformance.Data;

namespace Kivoro.DynamicPerformance.Provider.Business;

/// <summary>The program's own tuning values for low, medium, high and super. Remote ones of any weight replace them.</summary>
[DynamicPerformanceConfigurationData("Business", "performance.business")]
public class BusinessProviderSettings : ProviderSettings<BusinessProviderSettings>
{
    /// <summary>
    /// The weight given to each row built here.
    /// </summary>
    const int Weakest = -1;

    protected List<BusinessPerformanceData> businessTables =
    [
        Row("business_renderScale", .7f, .8f, 1f, 1f),
        Row("business_shadowSwitch", true),
        Row("business_shadowResolution", 512, 1024, 2048, 2048),
        Row("business_additionalLightCount", 1, 2, 4, 4),
        Row("business_postProcessSwitch", false, false, true, true),
        Row("business_tonemappingSwitch", false, false, true, true),
        Row("business_bloomSwitch", false, false, true, true),
        Row("business_normalMapSwitch", false),
        Row("business_dotlitMsoOff", false),
        .. Enum.GetValues<LogicMoudleType>().SelectMany(OfModule),

        Row("max_number_in_square", 8, 14, 22, 30),
        Row("default_application_frameRate", 30),
        Row("duration_of_the_performance_cd", 60),
        Row("performance_frequency_data_acquisition", 10),
        Row("track_performance_frequency_second", 60),
        Row("track_performance_frequency_second_in_business", 10),
        Row("quality_automatically_up_down_percentage_frameRate", .5f),
        Row("quality_automatically_up_down_percentage_battery", .5f),
        Row("quality_android_device_level_config", "[]"),
        Row("unity_res_level_config", "[]"),
        Row("unity_superLite_level", ""),
        Row("performance_max_cache_setting", ""),
    ];

    public override IEnumerable<PerformanceDataBase> TableDatas => businessTables;

    /// <summary>
    /// Yields eight rows per module, with keys made from the enum name, such as fitting_room_Mesh.
    /// Renaming an enum member therefore changes the keys.
    /// </summary>
    static IEnumerable<BusinessPerformanceData> OfModule(LogicMoudleType module)
    {
        // fitting_room has 0 at each level, while square_page goes from 2 at low through 1 at
        // medium to 0.
        yield return module switch
        {
            // People look closely at what they put on, and at nobody in a crowd.
            LogicMoudleType.fitting_room => Row(module + "_Mesh", 0),
            LogicMoudleType.square_page => Row(module + "_Mesh", 2, 1, 0, 0),
            _ => Row(module + "_Mesh", 1, 1, 0, 0),
        };
        yield return Row(module + "_Shader", true, false, false, false);
        yield return Row(module + "_TexBias_Diffuse", 0);
        yield return Row(module + "_TexBias_MSO", 0);
        yield return Row(module + "_TexBias_Normal", 0);
        yield return Row(module + "_SSS", true, true, false, false);
        yield return Row(module + "_customBloomSwitch", false, false, true, true);
        yield return Row(module + "_blendShapeSwitch", true);
    }

    /// <summary>
    /// For values that don't depend on the level: 30 becomes 30, 30, 30, 30.
    /// </summary>
    static BusinessPerformanceData Row<T>(string key, T all) => Row(key, all, all, all, all);

    /// <summary>
    /// One T for all four levels means they share a type, and the literals choose it: .7f makes a
    /// row Single, 512 makes it Int32, true makes it Boolean. ParameterType needs a member of that
    /// exact name; otherwise Enum.Parse throws and the settings can't be constructed.
    /// </summary>
    static BusinessPerformanceData Row<T>(string key, T low, T medium, T high, T super) => new()
    {
        key = key,
        weight = Weakest,
        parameterType = Enum.Parse<ParameterType>(typeof(T).Name),
        low = PerformanceValue.Of(low),
        medium = PerformanceValue.Of(medium),
        high = PerformanceValue.Of(high),
        super = PerformanceValue.Of(super),
    };
}
