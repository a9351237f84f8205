/*
 * Turns each message into one JSON line with the frame number the owner last set and the
 * milliseconds since the recorder was made. Add first makes the message a JSON value without line
 * breaks, then writes the whole line under a lock so that threads can't mix theirs.
 */
using System;
using System.Globalization;
using System.IO;
using System.Text;
using Newtonsoft.Json;

namespace Host.Bridge;

/// <summary>Writes every message that passes the pipe as a line {"frame","ms","to","message"}.</summary>
public sealed class PipeRecorder(TextWriter lines) : IDisposable
{
    readonly long start = TimeProvider.System.GetTimestamp();

    public int Frame { get; set; }

    public PipeRecorder(string file) : this(new StreamWriter(file, false, new UTF8Encoding(false)) { AutoFlush = true }) { }

    public void Add(string to, string message)
    {
        var ms = TimeProvider.System.GetElapsedTime(start).TotalMilliseconds.ToString("0.###", CultureInfo.InvariantCulture);
        message = OneLine(message);
        lock (lines) lines.WriteLine($"{{\"frame\":{Frame},\"ms\":{ms},\"to\":\"{to}\",\"message\":{message}}}");
    }

    public void Dispose() => lines.Dispose();

    static string OneLine(string message)
    {
        try
        {
            using var reader = new JsonTextReader(new StringReader(message));
            while (reader.Read()) { }
            // An object on a single line goes in as it is, anything else as a quoted string. The
            // depth tells of a text such as {"a":1 that ends early without an exception.
            if (reader.Depth > 0 || !message.StartsWith('{') || message.AsSpan().IndexOfAny('\r', '\n') >= 0) message = JsonConvert.ToString(message);
        }
        catch (JsonException) { message = JsonConvert.ToString(message); }
        return EscapeHalves(message);
    }

    /// <summary>A file can't hold half of a character pair, but its escaped form.</summary>
    static string EscapeHalves(string text)
    {
        // Made at the first lone half only; until then nothing is copied, and a text without any
        // is returned itself.
        StringBuilder escaped = null;
        for (var i = 0; i < text.Length; i++)
        {
            if (char.IsHighSurrogate(text[i]) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]))
            {
                escaped?.Append(text[i]).Append(text[i + 1]);
                // Steps over the low half, which would otherwise be taken for a lone one and
                // escaped.
                i++;
            }
            else if (char.IsSurrogate(text[i])) (escaped ??= new StringBuilder(text, 0, i, text.Length + 16)).Append("\\u").Append(((int)text[i]).ToString("x4"));
            else escaped?.Append(text[i]);
        }
        return escaped?.ToString() ?? text;
    }
}
