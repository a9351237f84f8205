/*
 * Models tuning values as they come from the different sources. A DefaultPerformanceData has one
 * value for every device, while the levelled kinds have one for each of four tiers, picked by Of.
 * CloudPerformanceData also fills itself from JSON through SetData, where the kind of token
 * decides the ParameterType and the PerformanceValue.
 */
using System;
using System.Numerics;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Kivoro.DynamicPerformance.Data;

/// <summary>A tuning value and its key. Of several with one key, the greatest weight counts.</summary>
public abstract class PerformanceDataBase
{
    public string key;
    public int weight;
    public string describe;
    public ParameterType parameterType;

    /// <summary>
    /// Derived from parameterType, hence not written to JSON. Object and unknown numbers both end
    /// as EngineObject.
    /// </summary>
    [JsonIgnore] public Type Type => parameterType switch
    {
        ParameterType.Int32 => typeof(int),
        ParameterType.Boolean => typeof(bool),
        ParameterType.String => typeof(string),
        ParameterType.Single => typeof(float),
        ParameterType.Range => typeof(Vector4),
        ParameterType.Vector2 => typeof(Vector2),
        ParameterType.Vector3 => typeof(Vector3),
        ParameterType.Color => typeof(Color),
        ParameterType.Texture => typeof(Texture),
        ParameterType.Material => typeof(Material),
        ParameterType.Shader => typeof(Shader),
        ParameterType.AudioClip => typeof(AudioClip),
        ParameterType.AnimationCurve => typeof(AnimationCurve),
        _ => typeof(EngineObject),
    };
}

/// <summary>The same for every device.</summary>
public class DefaultPerformanceData : PerformanceDataBase
{
    public PerformanceValue value;
}

/// <summary>One value for each tier.</summary>
public abstract class LevelledPerformanceData : PerformanceDataBase
{
    public PerformanceValue super, high, medium, low;

    /// <summary>0 to 4; nothing above.</summary>
    public PerformanceValue Of(int level) => level switch { <= 1 => low, 2 => medium, 3 => high, 4 => super, _ => default };

    /// <summary>
    /// PerformanceValue is a struct, so each tier gets its own copy and can be changed alone later.
    /// </summary>
    protected void SetAll(ParameterType type, PerformanceValue value)
    {
        parameterType = type;
        super = high = medium = low = value;
    }
}

public class BusinessPerformanceData : LevelledPerformanceData;

public class DeviceRatingPerformanceData : LevelledPerformanceData;

public class CloudPerformanceData : LevelledPerformanceData
{
    /// <summary>Reads one entry of the remote configuration: a plain value for all tiers, or a whole record.</summary>
    public CloudPerformanceData SetData(string entryKey, JToken token)
    {
        key = entryKey;
        // A plain value is no JObject, so the cast gives null and the weight becomes 0, the
        // description empty.
        weight = (int?)(token as JObject)?["weight"] ?? 0;
        describe = (string)(token as JObject)?["describe"] ?? "";
        switch (token.Type)
        {
            case JTokenType.Object:
                // The settings are needed for colours and vectors, which stand in the record as
                // text. The record's own key, weight, description and type then replace what was
                // set above.
                var whole = JsonConvert.DeserializeObject<CloudPerformanceData>(token.ToString(), Json.JsonConverterHelper.GetJsonSerializerSetting());
                (super, high, medium, low) = (whole.super, whole.high, whole.medium, whole.low);
                (key, weight, describe, parameterType) = (whole.key, whole.weight, whole.describe, whole.parameterType);
                break;
            case JTokenType.Integer:
                // The way a number is written decides its kind: 1 is stored as an int and 1.0 as a
                // float. Since values aren't converted on reading, GetValue<float>() on the entry
                // 1 gives 0. A number outside the range of int throws.
                SetAll(ParameterType.Int32, PerformanceValue.Of((int)token));
                break;
            case JTokenType.Float:
                SetAll(ParameterType.Single, PerformanceValue.Of((float)token));
                break;
            case JTokenType.Boolean:
                SetAll(ParameterType.Boolean, PerformanceValue.Of((bool)token));
                break;
            default:
                // Takes strings and whatever else is left, such as arrays. Blanks and line feeds
                // are removed, inside strings as well: "High End" becomes "HighEnd", and "(1, 2)"
                // becomes "(1,2)", which VectorText still reads.
                SetAll(ParameterType.String, PerformanceValue.Of(token.ToString().Replace(" ", "").Replace("\n", "")));
                break;
        }
        return this;
    }
}
