/*
 * Supplies the Json.NET settings with which tuning values are read and written. Colours and
 * vectors travel as text in the format of VectorText, through converters that share
 * TextJsonConverter and add just the two translations. Engine objects are written as null and read
 * back as null. CloudPerformanceData uses these settings for whole records from the remote
 * configuration.
 */
using System;
using System.Numerics;
using Newtonsoft.Json;

namespace Kivoro.DynamicPerformance.Json;

public static class JsonConverterHelper
{
    /// <summary>
    /// One shared instance. Changing it through the getter changes it for everyone who uses it.
    /// </summary>
    static readonly JsonSerializerSettings settings = new()
    {
        Converters = { new ColorJsonConverter(), new ObjectJsonConverter(), new Vector2JsonConverter(), new Vector3JsonConverter(), new Vector4JsonConverter() },
    };

    public static JsonSerializerSettings GetJsonSerializerSetting() => settings;
}

/// <summary>A value that stands in JSON as text; anything else reads as the value's default.</summary>
public abstract class TextJsonConverter<T> : JsonConverter<T>
{
    /// <summary>
    /// What a token that isn't text gives, JSON null included. The vectors keep the zero vector;
    /// colours take white.
    /// </summary>
    protected virtual T Otherwise => default;

    protected abstract string Write(T value);
    protected abstract T Read(string text);

    public sealed override void WriteJson(JsonWriter writer, T value, JsonSerializer serializer) => writer.WriteValue(Write(value));

    public sealed override T ReadJson(JsonReader reader, Type type, T existing, bool hasExisting, JsonSerializer serializer)
    {
        // Text in the wrong format is not replaced by Otherwise here: Read decides, and for
        // vectors it throws.
        if (reader.TokenType == JsonToken.String)
            return Read((string)reader.Value);
        // Moves past a whole object or array. Without this the reader would stand inside it, and
        // the properties that follow would be misread.
        reader.Skip();
        return Otherwise;
    }
}

public class ColorJsonConverter : TextJsonConverter<Color>
{
    protected override Color Otherwise => Color.White;
    protected override string Write(Color value) => VectorText.Write(value);
    protected override Color Read(string text) => VectorText.ReadColor(text);
}

public class Vector2JsonConverter : TextJsonConverter<Vector2>
{
    protected override string Write(Vector2 value) => VectorText.Write(value.X, value.Y);
    protected override Vector2 Read(string text) => VectorText.Read2(text);
}

public class Vector3JsonConverter : TextJsonConverter<Vector3>
{
    protected override string Write(Vector3 value) => VectorText.Write(value.X, value.Y, value.Z);
    protected override Vector3 Read(string text) => VectorText.Read3(text);
}

public class Vector4JsonConverter : TextJsonConverter<Vector4>
{
    protected override string Write(Vector4 value) => VectorText.Write(value.X, value.Y, value.Z, value.W);
    protected override Vector4 Read(string text) => VectorText.Read4(text);
}

/// <summary>Engine objects can't travel.</summary>
public class ObjectJsonConverter : JsonConverter
{
    /// <summary>
    /// Takes in derived types too, so one converter serves the engine types that inherit from
    /// EngineObject.
    /// </summary>
    public override bool CanConvert(Type type) => typeof(EngineObject).IsAssignableFrom(type);

    public override void WriteJson(JsonWriter writer, object value, JsonSerializer serializer) => writer.WriteNull();

    public override object ReadJson(JsonReader reader, Type type, object existing, JsonSerializer serializer)
    {
        // A nested object has to be passed over completely, or reading goes on in the middle of
        // it.
        reader.Skip();
        return null;
    }
}
