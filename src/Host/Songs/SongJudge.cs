using System;
using System.Collections.Generic;

namespace Host.Songs;

/// <summary>
/// How well somebody sings a melody, from 0 to 100. Any octave will do, and one may be a little late; what anybody would hit by chance counts nothing.
/// </summary>
public sealed class SongJudge(IReadOnlyList<SungNote> melody)
{
    /// <summary>How far beside a note counts whole, and from where on not at all, in semitones.</summary>
    const double Right = 0.3, Wrong = 0.75;

    /// <summary>How much of a note has to be held: the rest is for consonants and breath.</summary>
    const double Enough = 0.7;
    const double Early = 0.06, Late = 0.15, Chance = 0.17;

    readonly double[] held = new double[melody.Count];
    int first;

    /// <summary>Hears a moment of singing.</summary>
    /// <param name="at">Where the song is.</param>
    public void Hear(double at, double seconds, double hertz)
    {
        while (first < melody.Count && melody[first].Until + Late < at) first++;
        if (hertz <= 0) return;
        var (best, most) = (-1, 0.0);
        for (var i = first; i < melody.Count && melody[i].At - Early <= at; i++)
            if (Closeness(hertz, melody[i].Hertz) is var close && close > most) (best, most) = (i, close);
        if (best >= 0) held[best] += most * seconds;
    }

    static double Closeness(double hertz, double wanted)
    {
        var beside = Math.Abs(Math.IEEERemainder(12 * Math.Log2(hertz / wanted), 12));
        return Math.Clamp((Wrong - beside) / (Wrong - Right), 0, 1);
    }

    /// <summary>Of what should have been sung until then.</summary>
    public int Score(double until = double.MaxValue)
    {
        double all = 0, right = 0;
        for (var i = 0; i < melody.Count && melody[i].Until + Late <= until; i++)
        {
            var wanted = melody[i].Length * Enough;
            all += wanted;
            right += Math.Min(held[i], wanted);
        }
        return all == 0 ? 0 : (int)Math.Round(100 * Math.Max(0, right / all - Chance) / (1 - Chance));
    }
}
