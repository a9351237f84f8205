using System;
using System.Collections.Generic;

namespace Content.Sounds;

/// <summary>A friendly babble: a buzz that three resonances shape into vowels.</summary>
public static class Speech
{
    static readonly Dictionary<string, double[]> vowels = new()
    {
        ["a"] = [860, 1300, 2600],
        ["e"] = [560, 2100, 2700],
        ["i"] = [330, 2700, 3300],
        ["o"] = [520, 930, 2600],
        ["u"] = [370, 800, 2500],
        ["m"] = [260, 1000, 2200],
    };

    /// <summary>How loud a syllable is, as the mean of its waves.</summary>
    const double Spoken = 0.35, Hummed = 0.2;

    public static bool Knows(string vowel) => vowel == "" || vowels.ContainsKey(vowel);

    public static float[] Sing(Tone note) => Sing(note.Length, note.Vowel, note.Seed, t => Instruments.Height(note, t) * (1 + 0.012 * Math.Sin(t * 34)));

    /// <param name="height">In hertz, at each moment.</param>
    /// <param name="opening">How long the lips take to open, in seconds.</param>
    public static float[] Sing(double length, string vowel, int seed, Func<double, double> height, double opening = 0)
    {
        const int often = 32;
        double[] open = vowels[vowel == "" ? "a" : vowel], shut = vowels["m"];
        var samples = new float[(int)((length + 0.05) * Instruments.Rate)];
        var random = new Random(seed);
        Span<double> last = stackalloc double[3], before = stackalloc double[3], turns = stackalloc double[3], decays = stackalloc double[3];
        for (int k = 0; k < 3; k++)
            decays[k] = Math.Exp(-Math.PI * (80 + 40 * k) / Instruments.Rate);
        double phase = 0, breath = 0, buzzBefore = 0, energy = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            double t = i / (double)Instruments.Rate;
            if (i == 0 || i % often == 0 && t < opening + 0.001)
            {
                double share = opening > 0 ? Math.Min(t / opening, 1) : 1;
                for (int k = 0; k < 3; k++)
                    turns[k] = Math.Cos(2 * Math.PI * (shut[k] + (open[k] - shut[k]) * share * share) / Instruments.Rate);
            }
            phase = (phase + height(t) / Instruments.Rate) % 1;
            breath += (random.NextDouble() * 2 - 1 - breath) * 0.3;
            // Opens slowly and shuts at once, as a throat does.
            double buzz = (phase < 0.6 ? phase / 0.6 : (1 - phase) / 0.4) * 2 - 1 + breath * 0.12;
            double sum = 0, edge = (buzz - buzzBefore) * 8;
            buzzBefore = buzz;
            for (int k = 0; k < 3; k++)
            {
                double r = decays[k], value = (1 - r) * 2 * Math.Sqrt(1 - turns[k] * turns[k]) * edge + 2 * r * turns[k] * last[k] - r * r * before[k];
                (before[k], last[k]) = (last[k], value);
                sum += value / (1 << k);
            }
            double loudness = Math.Min(t / 0.025, 1) * Math.Clamp((length + 0.05 - t) / 0.06, 0, 1);
            samples[i] = (float)(sum * loudness);
            energy += samples[i] * samples[i];
        }
        // Every syllable is as loud as the others, whatever its vowel and height.
        float gain = (float)((vowel == "m" ? Hummed : Spoken) / Math.Max(1e-6, Math.Sqrt(energy / samples.Length)));
        for (int i = 0; i < samples.Length; i++)
            samples[i] *= gain;
        return samples;
    }
}
