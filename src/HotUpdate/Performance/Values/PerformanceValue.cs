/*
 * Stores one tuning value of one of fourteen kinds, each in a field of its own, with
 * currentTypeIndex telling which field counts. SetValue picks field and index by the value's type
 * at run time, and TryGetValue answers if the wanted type fits the stored kind. Of and the
 * conversion from text both go through SetValue, so the index and the field agree. It is a mutable
 * struct: a change made to a copy doesn't reach the variable it was copied from.
 */
using System;
using System.Globalization;
using System.Numerics;
using Newtonsoft.Json;

namespace Kivoro.DynamicPerformance.Data;

/// <summary>One tuning value of any kind. It is read as the kind that was stored, never converted.</summary>
public struct PerformanceValue
{
    public int intValue;
    public string stringValue;
    public bool boolValue;
    public float floatValue;
    public Color colorValue;
    public Vector4 vector4Value;
    public Vector2 vector2Value;
    public Vector3 vector3Value;
    public Texture textureValue;
    public Material materialValue;
    public Shader shaderValue;
    public AudioClip audioClip;
    public EngineObject objectValue;
    public AnimationCurve animationCurve;

    /// <summary>Which of the fields above holds the value, counted from 1.</summary>
    public int currentTypeIndex;

    /// <summary>
    /// The numbers must match those in SetValue. Index 0, a value that was not set, gives null. It
    /// is left out of JSON because the fields and the index already hold it.
    /// </summary>
    [JsonIgnore] public readonly object CurrentValue => currentTypeIndex switch
    {
        1 => intValue,
        2 => stringValue,
        3 => boolValue,
        4 => floatValue,
        5 => colorValue,
        6 => vector4Value,
        7 => vector2Value,
        8 => vector3Value,
        9 => textureValue,
        10 => materialValue,
        11 => shaderValue,
        12 => audioClip,
        13 => objectValue,
        14 => animationCurve,
        _ => null,
    };

    /// <summary>False for a value of another kind.</summary>
    public readonly bool TryGetValue<T>(out T value)
    {
        // The usual kinds without boxing.
        if (currentTypeIndex == 1 && intValue is T i)
            value = i;
        else if (currentTypeIndex == 3 && boolValue is T b)
            value = b;
        else if (currentTypeIndex == 4 && floatValue is T f)
            value = f;
        else if (currentTypeIndex is not (1 or 3 or 4) && CurrentValue is T other)
            value = other;
        else
        {
            // Reached for an unset value, another kind, or a stored null. After SetValue(5),
            // asking for a float ends here with 0 and false.
            value = default;
            return false;
        }
        return true;
    }

    /// <summary>
    /// A missing value and a stored default look the same here; use TryGetValue where the
    /// difference matters.
    /// </summary>
    public readonly T GetValue<T>() => TryGetValue<T>(out var value) ? value : default;

    /// <summary>What has no field of its own is kept as text.</summary>
    public PerformanceValue SetValue<T>(T value)
    {
        // Looks at the type at run time, not at T, so a string passed as object is still kind 2.
        // Null is refused because it has no type to choose by.
        switch ((object)value ?? throw new ArgumentNullException(nameof(value)))
        {
            // Changes this value in place, and the result is a copy of it. Fields of earlier kinds
            // keep their content: after 5 and then "a", intValue is still 5, but index 2 hides it.
            case int v: (intValue, currentTypeIndex) = (v, 1); break;
            case string v: (stringValue, currentTypeIndex) = (v, 2); break;
            case bool v: (boolValue, currentTypeIndex) = (v, 3); break;
            case float v: (floatValue, currentTypeIndex) = (v, 4); break;
            case Color v: (colorValue, currentTypeIndex) = (v, 5); break;
            case Vector4 v: (vector4Value, currentTypeIndex) = (v, 6); break;
            case Vector2 v: (vector2Value, currentTypeIndex) = (v, 7); break;
            case Vector3 v: (vector3Value, currentTypeIndex) = (v, 8); break;
            case Texture v: (textureValue, currentTypeIndex) = (v, 9); break;
            case Material v: (materialValue, currentTypeIndex) = (v, 10); break;
            case Shader v: (shaderValue, currentTypeIndex) = (v, 11); break;
            case AudioClip v: (audioClip, currentTypeIndex) = (v, 12); break;
            // Has to stand below the specific engine kinds, because it also matches types derived
            // from EngineObject and would take them first.
            case EngineObject v: (objectValue, currentTypeIndex) = (v, 13); break;
            case AnimationCurve v: (animationCurve, currentTypeIndex) = (v, 14); break;
            // A long 5 or a double 1.5 ends here as "5" or "1.5" and can be read back as a string,
            // not as a number. The invariant culture keeps the point as decimal sign on every
            // device.
            default: (stringValue, currentTypeIndex) = (Convert.ToString(value, CultureInfo.InvariantCulture), 2); break;
        }
        return this;
    }

    public static PerformanceValue Of<T>(T value) => new PerformanceValue().SetValue(value);

    /// <summary>
    /// Text that doesn't fit its type throws, except that a colour without four parts becomes
    /// white. For booleans "1" and "0" are accepted beside "true" and "false", while "yes" throws.
    /// Textures, materials and the other asset kinds can't be made from text and end in
    /// TypeAccessException.
    /// </summary>
    public static PerformanceValue ConvertStringToPerformanceValueByParameterType(string text, ParameterType type) => type switch
    {
        ParameterType.Int32 => Of(int.Parse(text, CultureInfo.InvariantCulture)),
        ParameterType.Boolean => Of(text == "1" || text != "0" && bool.Parse(text)),
        ParameterType.String => Of(text),
        ParameterType.Single => Of(float.Parse(text, CultureInfo.InvariantCulture)),
        ParameterType.Range => Of(VectorText.Read4(text)),
        ParameterType.Vector2 => Of(VectorText.Read2(text)),
        ParameterType.Vector3 => Of(VectorText.Read3(text)),
        ParameterType.Color => Of(VectorText.ReadColor(text)),
        ParameterType.AnimationCurve => Of(JsonConvert.DeserializeObject<AnimationCurve>(text)),
        _ => throw new TypeAccessException(type.ToString()),
    };

    /// <summary>
    /// Drops the content, and with it references to engine objects, but keeps the kind. An int then
    /// reads as 0 with success, whereas a texture is null and TryGetValue gives false.
    /// </summary>
    public void Dispose() => this = new() { currentTypeIndex = currentTypeIndex };
}
