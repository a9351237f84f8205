using System;
using System.Globalization;
using System.IO;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>One envelope: a chunk of a message.</summary>
public struct SplitMessage
{
    public const int messageMaxSize = 0x100000;

    public string ver, type, seq;
    public int count, index;
    public string bodyString;

    /// <summary>Scalars of any kind are read as their text.</summary>
    public static SplitMessage Read(string envelope)
    {
        var message = new SplitMessage();
        int seen = 0;
        using var reader = Json.Reader(envelope);
        if (!reader.Read() || reader.TokenType != JsonToken.StartObject)
            throw new JsonReaderException("an envelope is an object");
        while (reader.Read() && reader.TokenType == JsonToken.PropertyName)
        {
            string name = (string)reader.Value;
            reader.Read();
            switch (name)
            {
                case "ver": message.ver = Text(reader); seen |= 1; break;
                case "type": message.type = Text(reader); seen |= 2; break;
                case "seq": message.seq = Text(reader); seen |= 4; break;
                case "count": message.count = Number(reader); seen |= 8; break;
                case "index": message.index = Number(reader); seen |= 16; break;
                case "body": message.bodyString = Text(reader) ?? "null"; seen |= 32; break;
                default: reader.Skip(); break;
            }
        }
        return seen == 63 ? message : throw new JsonReaderException("an envelope lacks a key");
    }

    /// <summary>Cuts a message and hands out its envelopes in order.</summary>
    public static void Write(in SendInvoker invoker, Action<string> send)
    {
        string body = invoker.body;
        int count = Math.Max(1, (body.Length + messageMaxSize - 1) / messageMaxSize);
        for (int index = 0; index < count; index++)
        {
            string slice = count == 1 ? body : body.Substring(index * messageMaxSize, Math.Min(messageMaxSize, body.Length - index * messageMaxSize));
            var text = new StringWriter(new StringBuilder(slice.Length + slice.Length / 8 + 128), CultureInfo.InvariantCulture);
            using (var writer = new JsonTextWriter(text))
            {
                writer.WriteStartObject();
                writer.WritePropertyName("ver");
                writer.WriteValue(invoker.ver);
                writer.WritePropertyName("type");
                writer.WriteValue(invoker.type);
                writer.WritePropertyName("seq");
                writer.WriteValue(invoker.seq);
                writer.WritePropertyName("count");
                writer.WriteValue(count);
                writer.WritePropertyName("index");
                writer.WriteValue(index);
                writer.WritePropertyName("body");
                writer.WriteValue(slice);
                writer.WriteEndObject();
            }
            send(text.ToString());
        }
    }

    static string Text(JsonTextReader reader) => reader.TokenType switch
    {
        JsonToken.Null => null,
        JsonToken.String => (string)reader.Value,
        JsonToken.StartObject or JsonToken.StartArray => Json.Write(JToken.ReadFrom(reader)),
        _ => Convert.ToString(reader.Value, CultureInfo.InvariantCulture),
    };

    static int Number(JsonTextReader reader) => reader.TokenType is JsonToken.Integer or JsonToken.Float
        ? Convert.ToInt32(reader.Value, CultureInfo.InvariantCulture)
        : throw new JsonReaderException("not a number");
}
