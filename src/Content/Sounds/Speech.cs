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

    public static bool Knows(string vowel) => vowel == "" || vowels.ContainsKey(vowel);

    public static float[] Sing(Tone note)
    {
        double[] tones = vowels[note.Vowel == "" ? "a" : note.Vowel];
        var samples = new float[(int)((note.Length + 0.05) * Instruments.Rate)];
        var random = new Random(note.Seed);
        Span<double> last = stackalloc double[3], before = stackalloc double[3];
        double phase = 0, breath = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            double t = i / (double)Instruments.Rate;
            double height = Instruments.Height(note, t) * (1 + 0.012 * Math.Sin(t * 34));
            phase = (phase + height / Instruments.Rate) % 1;
            breath += (random.NextDouble() * 2 - 1 - breath) * 0.3;
            // Opens slowly and shuts at once, as a throat does.
            double buzz = (phase < 0.6 ? phase / 0.6 : (1 - phase) / 0.4) * 2 - 1 + breath * 0.12;
            double sum = 0;
            for (int k = 0; k < 3; k++)
            {
                double width = 60 + 40 * k, r = Math.Exp(-Math.PI * width / Instruments.Rate);
                double value = (1 - r) * 4 * buzz + 2 * r * Math.Cos(2 * Math.PI * tones[k] / Instruments.Rate) * last[k] - r * r * before[k];
                (before[k], last[k]) = (last[k], value);
                sum += value * (k == 0 ? 0.5 : 0.32);
            }
            double loudness = Math.Min(t / 0.025, 1) * Math.Clamp((note.Length + 0.05 - t) / 0.06, 0, 1);
            samples[i] = (float)(sum * loudness * (note.Vowel == "m" ? 0.5 : 1));
        }
        return samples;
    }
}
