using System;
using System.Collections.Generic;
using System.Linq;
using Content.Sounds;

namespace Host.Server.Voices;

/// <summary>Says a text without its words: its vowels in its rhythm, rising at the end of a question.</summary>
static class Babble
{
    const int MostSyllables = 48;
    const double Syllable = 0.13, Loudest = 0.7, AtTheEnd = 1.5, Asking = 1.2;
    const string Vowels = "aeiou";

    /// <summary>Above music and effects, in LUFS.</summary>
    const double Heard = -18;

    /// <summary>How long a voice rests, in seconds: between words, at a comma, at the end of a sentence.</summary>
    static readonly Dictionary<string, double> rests = new() { [" "] = 0.02, [","] = 0.16, ["."] = 0.3 };

    /// <summary>A wave file.</summary>
    public static byte[] Say(string text, Timbre timbre)
    {
        var syllables = Syllables(text).Take(MostSyllables).ToList();
        if (syllables.TrueForAll(rests.ContainsKey)) syllables = ["m", "m"];
        var spirits = timbre.Melody == 0 ? 0 : Mood.Of(text).Spirits;
        var (pace, melody) = (timbre.Pace * (spirits > 0 ? 1.1 : spirits < 0 ? 0.8 : 1), timbre.Melody * (spirits > 0 ? 1.4 : spirits < 0 ? 0.5 : 1));
        var isQuestion = text.TrimEnd() is [.., '?' or '？'];
        var notes = new List<(double At, float[] Samples)>();
        double at = 0;
        for (var i = 0; i < syllables.Count; i++)
        {
            if (rests.TryGetValue(syllables[i], out var rest))
            {
                // "..." is one rest.
                if (i == 0 || rests.GetValueOrDefault(syllables[i - 1]) < rest) at += rest / pace;
                continue;
            }
            var isLast = syllables.FindIndex(i + 1, one => !rests.ContainsKey(one)) < 0;
            var along = i / (double)syllables.Count;
            var lift = (isQuestion && i >= syllables.Count - 2 ? 5 : 2 - 4 * along + (i * 7 + syllables[i][0]) % 3) * melody + 2 * spirits;
            var height = timbre.Height * Math.Pow(2, lift / 12) / timbre.Small;
            var length = Syllable / pace * (isLast || syllables[i + 1] is "," or "." ? AtTheEnd : 1);
            var falls = isQuestion && isLast && melody > 0 ? Asking : 1 - 0.06 * melody;
            // A small mouth is a grown-up's that is played faster.
            notes.Add((at, Speech.Sing(new(height, height * falls, length * timbre.Small, syllables[i], i))));
            at += length;
        }
        return Write(Mix(notes, at + 0.1, timbre.Small));
    }

    /// <summary>All voices are equally loud.</summary>
    public static byte[] Write(float[] voice)
    {
        var gain = Gain(Heard, voice, voice);
        return Waves.Write([.. voice.Select(one => one * gain)]);
    }

    /// <summary>What brings a sound to that loudness, in LUFS, or as near as its loudest moment allows.</summary>
    public static float Gain(double wanted, float[] left, float[] right) =>
        (float)Math.Min(Math.Pow(10, (wanted - Loudness.Of(left, right)) / 20), 0.9 / (left.Concat(right).Select(Math.Abs).DefaultIfEmpty().Max() + 1e-6));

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
        return loudest == 0 ? all : [.. all.Select(one => (float)(one * Loudest / loudest))];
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
            else if (!char.IsLetter(sign) && sign != '\'') yield return sign is ',' or ';' or ':' or '，' or '、' ? "," : sign is '.' or '!' or '?' or '…' or '。' or '！' or '？' ? "." : " ";
        }
    }
}
