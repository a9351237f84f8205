using System;
using System.Linq;
using Google.Protobuf;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server;

/// <summary>Who asks, and what.</summary>
/// <param name="Attempt">The same when somebody tries the same again because the answer got lost; empty where none gets lost.</param>
public sealed record ServerRequest(string User, string Method, string Path, JObject Parameters, byte[] Protobuf = null, string Attempt = "")
{
    const int LongestId = 64, MostIds = 500;

    /// <summary>A text that must be there.</summary>
    public string Text(string key, int longest = 2000)
    {
        var text = Parameters.Get<string>(key);
        if (string.IsNullOrEmpty(text)) throw new ServerError(ServerError.Malformed, key + " is missing");
        return text.Length <= longest ? text : throw new ServerError(ServerError.Malformed, key + " is too long");
    }

    public string TextOr(string key, string otherwise, int longest = 2000) =>
        string.IsNullOrEmpty(Parameters.Get<string>(key)) ? otherwise : Text(key, longest);

    public long Number(string key, long otherwise = 0) => Parameters.Get(key, otherwise);

    /// <summary>An id that must be there: letters, digits, "_", "-", "." and ":" only.</summary>
    public string Id(string key) => CheckId(Text(key, LongestId), key);

    /// <summary>Ids given as a list or as a text with commas.</summary>
    public string[] Ids(string key)
    {
        var ids = Parameters[key] is JArray list
            ? list.Select(id => id.ToString()).ToArray()
            : Parameters.Get(key, "").Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (ids.Length > MostIds) throw new ServerError(ServerError.Malformed, "too many " + key);
        foreach (var id in ids) CheckId(id, key);
        return ids;
    }

    public T Message<T>() where T : IMessage<T>, new()
    {
        try { return new MessageParser<T>(() => new T()).ParseFrom(Protobuf); }
        catch (InvalidProtocolBufferException e) { throw new ServerError(ServerError.Malformed, e.Message); }
    }

    static string CheckId(string id, string key) =>
        id.Length is > 0 and <= LongestId && id.All(c => char.IsAsciiLetterOrDigit(c) || c is '_' or '-' or '.' or ':')
            ? id
            : throw new ServerError(ServerError.Malformed, key + " is no id");
}
