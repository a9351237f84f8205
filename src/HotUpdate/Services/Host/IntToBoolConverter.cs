/*
 * Lets a bool be read from a JSON boolean or whole number, and writes it as a boolean.
 */
using System;
using Newtonsoft.Json;

/// <summary>A switch that servers send as a boolean or as a number.</summary>
public class IntToBoolConverter : JsonConverter<bool>
{
    public override bool ReadJson(JsonReader reader, Type objectType, bool existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        // Moves to the closing token, so that the reader goes on behind the nested value.
        if (reader.TokenType is JsonToken.StartObject or JsonToken.StartArray)
            reader.Skip();
        // Whole numbers arrive as long: 0 is false, 1 or -1 true. Null and text, even "1", give
        // false.
        return reader.Value switch
        {
            bool value => value,
            long number => number != 0,
            _ => false,
        };
    }

    public override void WriteJson(JsonWriter writer, bool value, JsonSerializer serializer) => writer.WriteValue(value);
}
