/*
 * Holds a version of three numbers that can be ordered. Text enters through FromString, and
 * LessThan and the operators all come down to CompareTo.
 */
using System;

/// <summary>"Main.Code.Resource".</summary>
public readonly record struct VersionNumber(int Main, int Code, int Resource) : IComparable<VersionNumber>
{
    public static VersionNumber FromString(string s)
    {
        if (s?.Split('.') is { Length: 3 } parts && int.TryParse(parts[0], out int main) && int.TryParse(parts[1], out int code) && int.TryParse(parts[2], out int resource))
            return new VersionNumber(main, code, resource);
        YLog.Error("VersionNumber FromString error:" + s);
        return default;
    }

    /// <summary>
    /// Compares numbers, not text, and Main decides first: 1.10.0 is above 1.9.9.
    /// </summary>
    public int CompareTo(VersionNumber other) => (Main, Code, Resource).CompareTo((other.Main, other.Code, other.Resource));

    /// <summary>
    /// Empty text gives false without a log entry. Unreadable text counts as 0.0.0, which no
    /// version without negative parts is below.
    /// </summary>
    public bool LessThan(string version) => !string.IsNullOrEmpty(version) && this < FromString(version);

    public static bool operator <(VersionNumber a, VersionNumber b) => a.CompareTo(b) < 0;
    public static bool operator >(VersionNumber a, VersionNumber b) => a.CompareTo(b) > 0;
    public static bool operator <=(VersionNumber a, VersionNumber b) => a.CompareTo(b) <= 0;
    public static bool operator >=(VersionNumber a, VersionNumber b) => a.CompareTo(b) >= 0;

    public override string ToString() => $"{Main}.{Code}.{Resource}";
}
