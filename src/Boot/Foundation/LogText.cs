/*
 * Collects the parts of an interpolated string only while Log.DebugSink is set. Otherwise the
 * constructor reports false through isRead, the calling code skips the Append methods and the
 * values between the braces aren't even evaluated, so the missing builder is never touched.
 */
using System.Runtime.CompilerServices;
using System.Text;
using Engine;

namespace framework.common;

/// <summary>An interpolated text for <see cref="Log.DebugSink"/> that is only put together when somebody reads it.</summary>
[InterpolatedStringHandler]
public readonly ref struct LogText
{
    readonly StringBuilder text;

    public LogText(int literalLength, int formattedCount, out bool isRead)
    {
        isRead = Log.DebugSink != null;
        text = isRead ? new StringBuilder(literalLength + formattedCount * 8) : null;
    }

    public void AppendLiteral(string part) => text.Append(part);

    public void AppendFormatted<T>(T value) => text.Append(value);

    /// <summary>
    /// A format of F2 makes the pattern {0:F2}.
    /// </summary>
    public void AppendFormatted<T>(T value, string format) => text.AppendFormat(null, $"{{0:{format}}}", value);

    public override string ToString() => text?.ToString() ?? "";
}
