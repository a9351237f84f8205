using System;
using System.Collections.Generic;
using System.Linq;
using Content.Sounds;

namespace Host.Songs;

/// <summary>Something in both languages.</summary>
public sealed record Both(string English, string Chinese)
{
    public string In(string language) => IsChinese(language) ? Chinese : English;

    public static bool IsChinese(string language) => language.StartsWith("zh", StringComparison.OrdinalIgnoreCase);
}

/// <summary>A note of the melody: when it begins and how long it lasts, in seconds, and its height, in semitones from the piano's lowest octave (69 is 440 hertz).</summary>
public sealed record SungNote(double At, double Length, int Height)
{
    public double Until => At + Length;

    public double Hertz => 440 * Math.Pow(2, (Height - 69) / 12.0);
}

/// <summary>What is sung on a note, or over several.</summary>
public sealed record Syllable(string Text, IReadOnlyList<SungNote> Notes)
{
    public double At => Notes[0].At;

    public double Until => Notes[^1].Until;
}

/// <summary>A line of the words, as long as a breath.</summary>
public sealed record SongLine(IReadOnlyList<Syllable> English, IReadOnlyList<Syllable> Chinese)
{
    public double At => English[0].At;

    public double Until => English[^1].Until;

    public IReadOnlyList<Syllable> In(string language) => Both.IsChinese(language) ? Chinese : English;
}

/// <summary>A part that everybody joins in, in seconds.</summary>
public sealed record Chorus(double At, double Length);

/// <summary>A song to sing. Its times are seconds from the moment the band begins.</summary>
/// <param name="Tempo">Quarter notes a minute.</param>
/// <param name="Band">What is played to it.</param>
public sealed record Song(string Id, Both Title, Both From, double Tempo, double Seconds, IReadOnlyList<SongLine> Lines, IReadOnlyList<Chorus> Choruses, Score Band)
{
    public IReadOnlyList<SungNote> Melody { get; } = [.. Lines.SelectMany(line => line.English).SelectMany(syllable => syllable.Notes)];
}
