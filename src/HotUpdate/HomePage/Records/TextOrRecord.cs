using System;
using Newtonsoft.Json;

/// <summary>A record that some paths of the server send as it is, others as its JSON text. Null when it can't be read.</summary>
public sealed class TextOrRecord<T> : JsonConverter where T : class
{
    public override bool CanWrite => false;

    public override bool CanConvert(Type type) => type == typeof(T);

    public override object ReadJson(JsonReader reader, Type type, object existing, JsonSerializer serializer)
    {
        if (reader.TokenType != JsonToken.String)
            return serializer.Deserialize<T>(reader);
        try
        {
            return Json.Read<T>((string)reader.Value);
        }
        catch (JsonException e)
        {
            YLog.Error(e, typeof(T).Name);
            return null;
        }
    }

    public override void WriteJson(JsonWriter writer, object value, JsonSerializer serializer) => throw new NotSupportedException();
}
