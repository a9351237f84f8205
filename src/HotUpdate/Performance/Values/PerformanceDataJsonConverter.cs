/*
 * Writes tuning values as short JSON objects for reading by people. The type of the data picks the
 * shape: cloud and business data show their four tiers, default data its one value, and other
 * kinds become null. The objects are anonymous, so serializing them doesn't lead back into this
 * converter.
 */
using System;
using Kivoro.DynamicPerformance.Data;
using Newtonsoft.Json;

namespace Kivoro.DynamicPerformance.Json;

/// <summary>Tuning values in short, for people: each column as its plain value. Nothing reads them back.</summary>
public class PerformanceDataJsonConverter : JsonConverter<PerformanceDataBase>
{
    /// <summary>
    /// With false, Json.NET leaves this converter out when reading and uses its ordinary way, so
    /// ReadJson below isn't reached through a serializer.
    /// </summary>
    public override bool CanRead => false;

    /// <summary>
    /// The when clause gives both levelled types one variable, as an "or" pattern can't declare
    /// one. The weight is written as 0 whatever the data holds. A tier that was not set has no
    /// CurrentValue and shows as null.
    /// </summary>
    public override void WriteJson(JsonWriter writer, PerformanceDataBase data, JsonSerializer serializer) => serializer.Serialize(writer, data switch
    {
        BusinessPerformanceData or CloudPerformanceData when data is LevelledPerformanceData levels => new
        {
            data.key, weight = 0, data.describe, data.parameterType,
            super = levels.super.CurrentValue, high = levels.high.CurrentValue, medium = levels.medium.CurrentValue, low = levels.low.CurrentValue,
        },
        DefaultPerformanceData everywhere => new { data.key, weight = 0, data.describe, data.parameterType, everywhere.value },
        _ => null,
    });

    public override PerformanceDataBase ReadJson(JsonReader reader, Type type, PerformanceDataBase existing, bool hasExisting, JsonSerializer serializer) => throw new NotSupportedException();
}
