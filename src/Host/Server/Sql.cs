using System.Collections.Generic;
using System.Runtime.CompilerServices;
using System.Text;

namespace Host.Server;

/// <summary>A statement written as an interpolated string. Every hole becomes a bound parameter, so no value is ever read as SQL.</summary>
[InterpolatedStringHandler]
public readonly struct Sql(int literalLength, int formattedCount)
{
    readonly StringBuilder text = new(literalLength + 3 * formattedCount);

    internal string Text => text.ToString();

    internal List<object> Values { get; } = new(formattedCount);

    public void AppendLiteral(string literal) => text.Append(literal);

    public void AppendFormatted<T>(T value)
    {
        text.Append('$').Append(Values.Count);
        Values.Add(value);
    }
}
