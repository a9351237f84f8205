using System;
using System.Buffers;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Text;
using System.Threading.Tasks;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

/// <summary>
/// The one way from records to JSON text and back: public fields in their order, names matched without case, invariant numbers.
/// Texts that look like dates stay texts, and halves of characters pass unharmed.
/// </summary>
public static class Json
{
    // A number that is null is one that isn't there: servers send both.
    sealed class Members : DefaultContractResolver
    {
        protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
        {
            var property = base.CreateProperty(member, memberSerialization);
            if (property.PropertyType.IsValueType && Nullable.GetUnderlyingType(property.PropertyType) == null)
                property.NullValueHandling ??= NullValueHandling.Ignore;
            return property;
        }

        // The usual one makes machine code for each member at its first use, which takes longer than most records take all their lives.
        protected override IValueProvider CreateMemberValueProvider(MemberInfo member) => new ReflectionValueProvider(member);
    }

    static readonly Members members = new();

    /// <summary>Nobody asks on which line a value stood.</summary>
    static readonly JsonLoadSettings plain = new() { LineInfoHandling = LineInfoHandling.Ignore };

    static readonly JsonSerializer full = JsonSerializer.Create(Settings());

    static readonly JsonSerializer brief = JsonSerializer.Create(Settings(s =>
    {
        s.NullValueHandling = NullValueHandling.Ignore;
        s.DefaultValueHandling = DefaultValueHandling.Ignore;
    }));

    static JsonSerializerSettings Settings(Action<JsonSerializerSettings> change = null)
    {
        var settings = new JsonSerializerSettings
        {
            ContractResolver = members,
            DateParseHandling = DateParseHandling.None,
            Culture = CultureInfo.InvariantCulture,
            MaxDepth = 512,
            CheckAdditionalContent = true,
        };
        change?.Invoke(settings);
        return settings;
    }

    /// <summary>
    /// Finds out beside the frames how records of a type are read, and all that they hold. At the first reading of a large one that takes
    /// longer than the reading itself.
    /// </summary>
    public static Task Learn<T>() => Task.Run(() => Learn(typeof(T), []));

    static void Learn(Type type, HashSet<Type> known)
    {
        if (type == null || !known.Add(type))
            return;
        switch (members.ResolveContract(type))
        {
            case JsonObjectContract record:
                foreach (var member in record.Properties)
                    Learn(member.PropertyType, known);
                break;
            case JsonArrayContract list:
                Learn(list.CollectionItemType, known);
                break;
            case JsonDictionaryContract map:
                Learn(map.DictionaryValueType, known);
                break;
        }
    }

    public static string Write(object value) => Write(full, value);

    /// <summary>Leaves out members that are null or have their type's default.</summary>
    public static string WriteBrief(object value) => Write(brief, value);

    public static T Read<T>(string text)
    {
        using var reader = Reader(text);
        return full.Deserialize<T>(reader);
    }

    /// <summary>Entries of the record's lists that can't be read are left out and told; all others come.</summary>
    public static T Read<T>(string text, Action<Exception> leftOut)
    {
        try
        {
            return Read<T>(text);
        }
        catch (JsonException)
        {
            if (members.ResolveContract(typeof(T)) is not JsonObjectContract record || Parse(text) is not JObject all)
                throw;
            foreach (var member in record.Properties)
                if (all[member.PropertyName] is JArray list && members.ResolveContract(member.PropertyType) is JsonArrayContract { CollectionItemType: { } type })
                    foreach (var entry in list.ToArray())
                        try
                        {
                            entry.ToObject(type, full);
                        }
                        catch (JsonException problem)
                        {
                            leftOut(problem);
                            entry.Remove();
                        }
            return Read<T>(all);
        }
    }

    public static T Read<T>(JToken token) => token == null ? default : token.ToObject<T>(full);

    public static object Read(string text, Type type)
    {
        using var reader = Reader(text);
        return full.Deserialize(reader, type);
    }

    /// <summary>Throws when the text isn't exactly one JSON value.</summary>
    public static JToken Parse(string text)
    {
        using var reader = Reader(text);
        var token = JToken.ReadFrom(reader, plain);
        while (reader.Read())
            if (reader.TokenType != JsonToken.Comment)
                throw new JsonReaderException("more text behind the value");
        return token;
    }

    /// <summary>A token of its own, through the text form.</summary>
    public static JToken ToToken(object value) => value is JToken token ? token.DeepClone() : Parse(Write(value));

    /// <summary>A text's own characters; the JSON text of anything else; empty for nothing.</summary>
    public static string TextOf(JToken token) => token switch
    {
        null or { Type: JTokenType.Null or JTokenType.Undefined } => "",
        JValue { Value: string text } => text,
        _ => Write(token),
    };

    /// <summary>Readers use them one after the other.</summary>
    sealed class Buffers : IArrayPool<char>
    {
        public char[] Rent(int minimumLength) => ArrayPool<char>.Shared.Rent(minimumLength);

        public void Return(char[] array)
        {
            if (array != null)
                ArrayPool<char>.Shared.Return(array);
        }
    }

    static readonly Buffers buffers = new();

    internal static JsonTextReader Reader(string text) => new(new StringReader(text))
    {
        ArrayPool = buffers,
        DateParseHandling = DateParseHandling.None,
        Culture = CultureInfo.InvariantCulture,
        MaxDepth = 512,
    };

    static string Write(JsonSerializer serializer, object value)
    {
        var text = new StringWriter(new StringBuilder(256), CultureInfo.InvariantCulture);
        using (var writer = new JsonTextWriter(text))
            serializer.Serialize(writer, value);
        return text.ToString();
    }
}
