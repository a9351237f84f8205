using System;

namespace Content.Sounds;

/// <summary>How loud people hear a sound: its loudest 400 milliseconds, in LUFS, as broadcasters measure it.</summary>
public static class Loudness
{
    const double Window = 0.4, Silence = -70;

    public static double Of(float[] left, float[] right)
    {
        double[] a = Weigh(left), b = Weigh(right);
        int window = (int)(Window * Instruments.Rate);
        double sum = 0, loudest = 0;
        for (int i = 0; i < a.Length; i++)
        {
            sum += a[i] + b[i] - (i >= window ? a[i - window] + b[i - window] : 0);
            loudest = Math.Max(loudest, sum);
        }
        return loudest <= 0 ? Silence : Math.Max(Silence, -0.691 + 10 * Math.Log10(loudest / window));
    }

    /// <summary>The energy of each moment, as the ear takes it: less of the bass, a little more of the treble. The numbers belong to 48 kHz.</summary>
    static double[] Weigh(float[] samples)
    {
        var energy = new double[samples.Length];
        double x1 = 0, x2 = 0, y1 = 0, y2 = 0, z1 = 0, z2 = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            double x = samples[i];
            double y = 1.53512485958697 * x - 2.69169618940638 * x1 + 1.19839281085285 * x2 + 1.69065929318241 * y1 - 0.73248077421585 * y2;
            double z = y - 2 * y1 + y2 + 1.99004745483398 * z1 - 0.99007225036621 * z2;
            (x2, x1, y2, y1, z2, z1) = (x1, x, y1, y, z1, z);
            energy[i] = z * z;
        }
        return energy;
    }
}
