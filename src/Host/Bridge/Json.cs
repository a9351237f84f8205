using System;
using System.IO;
using System.IO.Compression;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Host.Bridge;

/// <summary>JSON as it crosses the pipe: texts that look like dates stay texts.</summary>
public static class Json
{
    /// <summary>Nobody asks on which line a value stood, and it would double what small values take.</summary>
    static readonly JsonLoadSettings plain = new() { LineInfoHandling = LineInfoHandling.Ignore };

    public static JToken Parse(string text)
    {
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None, MaxDepth = 256 };
        var token = JToken.ReadFrom(reader, plain);
        while (reader.Read())
            if (reader.TokenType != JsonToken.Comment) throw new JsonReaderException("More than one value.");
        return token;
    }

    public static string Text(JToken token) => token == null ? "null" : token.ToString(Formatting.None);

    /// <summary>Gzipped, in base64, as the 3D part unpacks it.</summary>
    public static string Packed(JToken token)
    {
        using var packed = new MemoryStream();
        using (var zip = new GZipStream(packed, CompressionLevel.Fastest, leaveOpen: true)) zip.Write(Encoding.UTF8.GetBytes(Text(token)));
        return Convert.ToBase64String(packed.GetBuffer(), 0, (int)packed.Length);
    }

    /// <summary>The token as an object: itself, the object written in its text, or an empty one.</summary>
    public static JObject Object(JToken token)
    {
        if (token is JObject found) return found;
        if (token is JValue { Type: JTokenType.String or JTokenType.Raw } text && ((string)text)?.StartsWith('{') == true)
        {
            try { return (JObject)Parse((string)text); }
            catch (JsonException) { }
        }
        return [];
    }

    /// <summary>The scalar under the key, or the default when it is missing or of another kind.</summary>
    public static T Get<T>(this JObject from, string key, T otherwise = default)
    {
        if (from[key] is not JValue { Value: not null } value) return otherwise;
        if (value.Value is T found) return found;
        try { return value.ToObject<T>(); }
        catch (System.Exception e) when (e is JsonException or System.FormatException or System.OverflowException or System.ArgumentException or System.InvalidCastException) { return otherwise; }
    }
}
