using System;
using System.Collections.Generic;
using System.Linq;
using Content.Sounds;

namespace Host.Server.Voices;

/// <summary>Says a text without its words: its vowels in its rhythm, rising at the end of a question.</summary>
static class Babble
{
    const int MostSyllables = 48;
    const double Syllable = 0.13, Breath = 0.07, Loudness = 0.7;
    const string Pause = " ", Vowels = "aeiou";

    /// <summary>A wave file.</summary>
    public static byte[] Say(string text, Timbre timbre)
    {
        var syllables = Syllables(text).Take(MostSyllables).ToList();
        if (!syllables.Exists(one => one != Pause)) syllables = ["m", "m"];
        var isQuestion = text.TrimEnd() is [.., '?' or '？'];
        var notes = new List<(double At, float[] Samples)>();
        double at = 0;
        for (var i = 0; i < syllables.Count; i++)
        {
            if (syllables[i] == Pause)
            {
                at += Breath / timbre.Pace;
                continue;
            }
            var along = i / (double)syllables.Count;
            var lift = (isQuestion && i >= syllables.Count - 2 ? 5 : 2 - 4 * along + (i * 7 + syllables[i][0]) % 3) * timbre.Melody;
            var height = timbre.Height * Math.Pow(2, lift / 12) / timbre.Small;
            var length = Syllable / timbre.Pace;
            // A small mouth is a grown-up's that is played faster.
            notes.Add((at, Speech.Sing(new(height, height * (1 - 0.06 * timbre.Melody), length * timbre.Small, syllables[i], i))));
            at += length;
        }
        return Waves.Write(Mix(notes, at + 0.1, timbre.Small));
    }

    public static float[] Mix(List<(double At, float[] Samples)> notes, double seconds, double faster)
    {
        var all = new float[(int)(seconds * Instruments.Rate)];
        foreach (var (at, samples) in notes)
        {
            var start = (int)(at * Instruments.Rate);
            for (var i = 0; start + i < all.Length && i * faster < samples.Length - 1; i++)
            {
                var (from, part) = ((int)(i * faster), (float)(i * faster % 1));
                all[start + i] += samples[from] * (1 - part) + samples[from + 1] * part;
            }
        }
        var loudest = all.Max(Math.Abs);
        return loudest == 0 ? all : [.. all.Select(one => (float)(one * Loudness / loudest))];
    }

    /// <summary>Scripts without such vowels have one a sign.</summary>
    static IEnumerable<string> Syllables(string text)
    {
        var isInVowel = false;
        foreach (var sign in text.ToLowerInvariant())
        {
            var vowel = sign == 'y' ? 'i' : sign;
            if (Vowels.Contains(vowel))
            {
                if (!isInVowel) yield return vowel.ToString();
                isInVowel = true;
                continue;
            }
            isInVowel = false;
            if (char.IsLetter(sign) && !char.IsAscii(sign)) yield return Vowels[sign % Vowels.Length].ToString();
            else if (!char.IsLetter(sign) && sign != '\'') yield return Pause;
        }
    }
}
