using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Records;

/// <summary>Writes the classes that a sample of JSON can be read into. Nothing is written before all of it is understood.</summary>
public sealed class JsonParse
{
    static readonly HashSet<string> keywords =
    [
        .. """
        abstract as base bool break byte case catch char checked class const continue decimal default delegate do double else enum event explicit
        extern false finally fixed float for foreach goto if implicit in int interface internal is lock long namespace new null object operator out
        override params private protected public readonly ref return sbyte sealed short sizeof stackalloc static string struct switch this throw
        true try typeof uint ulong unchecked unsafe ushort using virtual void volatile while
        """.Split([' ', '\n']),
    ];

    readonly Dictionary<string, string> classes = [];
    readonly List<string> order = [];

    /// <summary>"record NAME FILE": the file holds a JSON object, such as a reply out of a recorded run.</summary>
    public static int Run(string[] args)
    {
        if (args.Length != 2)
        {
            Console.Error.WriteLine("record NAME FILE");
            return 1;
        }
        try
        {
            Console.Write(Read(File.ReadAllText(args[1]), args[0]));
            return 0;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException or FormatException)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }
    }

    public static string Read(string json, string name)
    {
        var made = new JsonParse();
        made.GenerateClassDefinition(ClassName(name), JObject.Parse(json));
        return string.Join("\n", made.order.Select(n => made.classes[n]));
    }

    /// <summary>Answers the name that it got: another class of the same name and other members takes a number.</summary>
    string GenerateClassDefinition(string wanted, JObject sample)
    {
        string name = wanted;
        for (int number = 2; order.Contains(name); number++)
            name = wanted + number;
        order.Add(name);
        var text = new StringBuilder($"public class {name}\n{{\n");
        var taken = new HashSet<string> { name };
        foreach (var (key, value) in sample)
        {
            string member = SanitizePropertyName(key);
            while (!taken.Add(member))
                member += "_";
            if (member != key)
                text.Append($"    [JsonProperty({JsonConvert.ToString(key)})] ");
            else
                text.Append("    ");
            text.Append($"public {InferPropertyType(key, value)} {member} {{ get; set; }}\n");
        }
        classes[name] = text.Append("}\n").ToString();
        // Two that say the same are one.
        string body = Body(name), same = order.Find(other => other != name && classes.ContainsKey(other) && Body(other) == body && ClassNameOf(other) == ClassNameOf(name));
        if (same == null)
            return name;
        order.Remove(name);
        classes.Remove(name);
        return same;

        string Body(string of) => classes[of][(classes[of].IndexOf('\n') + 1)..];
        string ClassNameOf(string of) => of.TrimEnd('0', '1', '2', '3', '4', '5', '6', '7', '8', '9');
    }

    string InferPropertyType(string key, JToken value) => value.Type switch
    {
        JTokenType.Object => GenerateClassDefinition(ClassName(key), (JObject)value),
        JTokenType.Array => $"List<{ElementType(key, (JArray)value)}>",
        JTokenType.Integer => value.Value<decimal>() is >= int.MinValue and <= int.MaxValue ? "int" : "long",
        JTokenType.Float => "float",
        JTokenType.Boolean => "bool",
        JTokenType.Date => "DateTime",
        _ => "string",
    };

    /// <summary>One element may have what another lacks.</summary>
    string ElementType(string key, JArray all)
    {
        var records = all.OfType<JObject>().ToList();
        if (records.Count == 0)
            return all.Count == 0 ? "string" : InferPropertyType(key, all.MaxBy(static v => v.Type == JTokenType.Float));
        var whole = new JObject();
        foreach (var record in records)
            whole.Merge(record, new JsonMergeSettings { MergeArrayHandling = MergeArrayHandling.Concat, MergeNullValueHandling = MergeNullValueHandling.Ignore });
        return GenerateClassDefinition(ClassName(key), whole);
    }

    /// <summary>"user-Name-ID" gives userNameId; what no name can hold becomes "_".</summary>
    public static string SanitizePropertyName(string key)
    {
        string[] parts = key.Split('-');
        string name = Plain((parts.Length > 1 ? parts[0].ToLowerInvariant() : parts[0]) + string.Concat(parts.Skip(1).Where(static p => p.Length > 0).Select(static p => char.ToUpperInvariant(p[0]) + p[1..].ToLowerInvariant())));
        return keywords.Contains(name) ? "@" + name : name;
    }

    static string ClassName(string key) =>
        Plain(string.Concat(key.Split('-', '_', '.', ' ').Where(static p => p.Length > 0).Select(static p => char.ToUpperInvariant(p[0]) + p[1..])));

    static string Plain(string name)
    {
        string plain = string.Concat(name.Select(static c => char.IsAsciiLetterOrDigit(c) || c == '_' ? c : '_'));
        return plain == "" || char.IsDigit(plain[0]) ? "_" + plain : plain;
    }
}
