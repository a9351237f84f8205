/*
 * Reads JSON strictly and turns errors into reports with a line number. Parse gives tokens that
 * remember their lines, Read makes objects of them, and Try wraps such work and uses the lines
 * when it fails. Write goes the other way, for rows that are read back later.
 */
using System;
using System.IO;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Catalogue;

/// <summary>JSON sources; mistakes name their line.</summary>
static class Source
{
    /// <summary>
    /// A misspelt field is an error instead of being ignored. Replace makes a list from the source
    /// take the place of a default one, where otherwise its items would be appended.
    /// </summary>
    static readonly JsonSerializer strict = JsonSerializer.Create(new()
    {
        MissingMemberHandling = MissingMemberHandling.Error,
        ObjectCreationHandling = ObjectCreationHandling.Replace,
        DateParseHandling = DateParseHandling.None,
    });

    /// <summary>
    /// Leaves null fields out, so that an asset's JSON holds only what was set.
    /// </summary>
    static readonly JsonSerializer brief = JsonSerializer.Create(new() { NullValueHandling = NullValueHandling.Ignore });

    public static T Parse<T>(string file) where T : JToken
    {
        // Text that looks like a date stays text.
        using var reader = new JsonTextReader(new StreamReader(file)) { DateParseHandling = DateParseHandling.None };
        return (T)JToken.Load(reader, new() { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error });
    }

    public static T Read<T>(JToken token) => token.ToObject<T>(strict);

    public static JToken Write(object value) => JToken.FromObject(value, brief);

    public static int Line(JToken token) => ((IJsonLineInfo)token).LineNumber;

    /// <summary>Runs a step of reading; what goes wrong is reported at the token's line, or the more exact one of the error.</summary>
    public static void Try(Build.Stage stage, string file, JToken token, Action read)
    {
        // Only errors that bad source data can cause are caught; others, such as a missing file,
        // go on to the caller.
        try
        {
            read();
        }
        catch (Exception e) when (e is JsonException or FormatException or InvalidCastException or OverflowException or Google.Protobuf.InvalidProtocolBufferException or Google.Protobuf.InvalidJsonException)
        {
            // With neither a line in the error nor a token the result is 0, and Report then leaves
            // the number out.
            int line = e switch
            {
                JsonSerializationException { LineNumber: > 0 } s => s.LineNumber,
                JsonReaderException { LineNumber: > 0 } r => r.LineNumber,
                _ => token == null ? 0 : Line(token),
            };
            stage.Report(file, line, e.Message);
        }
    }
}
