using System;
using System.Globalization;

/// <summary>A set of the body's 128 slots: what a piece of clothing takes, what an animation hides.</summary>
public readonly record struct SlotBites(ulong s1, ulong s2)
{
    public static readonly SlotBites Full = new(ulong.MaxValue, ulong.MaxValue);
    public static readonly SlotBites Zero;

    const int FirstDigits = 16;

    public bool IsZero => (s1 | s2) == 0;
    public bool NotZero => !IsZero;

    /// <summary>Hexadecimal: the first 16 digits are one number, the rest is another. Unreadable text is logged and counts as none.</summary>
    public static SlotBites FromString(string text)
    {
        if (string.IsNullOrEmpty(text) || text == "nosense")
            return Zero;
        ulong second = 0;
        if (text.Length > FirstDigits)
        {
            if (!Read(text.AsSpan(FirstDigits), out second))
                return Unreadable(text, 0);
            text = text[..FirstDigits];
        }
        return Read(text, out ulong first) ? new(first, second) : Unreadable(text, second);
    }

    public static SlotBites FromLong(long value) => new(unchecked((ulong)value), 0);

    public bool Conflict(SlotBites other) => (s1 & other.s1 | s2 & other.s2) != 0;
    public bool Compatible(SlotBites other) => !Conflict(other);
    public bool Contains(SlotBites other) => (s1 & other.s1) == other.s1 && (s2 & other.s2) == other.s2;

    public static SlotBites operator |(SlotBites a, SlotBites b) => new(a.s1 | b.s1, a.s2 | b.s2);
    public static SlotBites operator &(SlotBites a, SlotBites b) => new(a.s1 & b.s1, a.s2 & b.s2);
    public static SlotBites operator ^(SlotBites a, SlotBites b) => new(a.s1 ^ b.s1, a.s2 ^ b.s2);

    static bool Read(ReadOnlySpan<char> digits, out ulong value) =>
        ulong.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out value);

    static SlotBites Unreadable(string text, ulong second)
    {
        YLog.Error("SlotBites parse error:" + text);
        return new(0, second);
    }
}
