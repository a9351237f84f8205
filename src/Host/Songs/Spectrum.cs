/*
 * Turns stereo sound into rows of loudness, one row for each moment and one number for each band
 * of pitch. Of steps through the sound at even times, mixes both sides into a window of 1024
 * samples that fades at its ends, and hands it to Transform. That replaces the samples with their
 * frequencies in place, so the one buffer is filled again for each moment. The lower half of the
 * result is then averaged, four values to a band, and written as decibels.
 */
using System;
using System.Numerics;
using Content.Sounds;

namespace Host.Songs;

/// <summary>How strong each height of a sound is, in decibels below the loudest there can be, evenly from 0 to 24000 hertz.</summary>
public static class Spectrum
{
    public const int Bands = 128;
    public const float Lowest = -80;
    const int Window = 1024, PerBand = Window / 2 / Bands;

    /// <summary>One for each part of a second.</summary>
    public static float[][] Of(float[] left, float[] right, int aSecond)
    {
        // The product is taken as a long, because samples times moments can pass the range of an
        // int. A last part of a moment is dropped. The right side must be at least as long as the
        // left, whose length alone is checked.
        var all = new float[(int)((long)left.Length * aSecond / Instruments.Rate)][];
        var sound = new Complex[Window];
        for (var i = 0; i < all.Length; i++)
        {
            var from = (int)((long)i * Instruments.Rate / aSecond);
            // Fades the window in and out, so that its cut edges don't smear over all bands. Past
            // the end of the sound it is filled with silence.
            for (var j = 0; j < Window; j++)
                sound[j] = from + j < left.Length ? (left[from + j] + right[from + j]) / 2 * (0.5 - 0.5 * Math.Cos(2 * Math.PI * j / Window)) : 0;
            Transform(sound);
            var bands = all[i] = new float[Bands];
            for (var band = 0; band < Bands; band++)
            {
                double power = 0;
                for (var j = band * PerBand; j < (band + 1) * PerBand; j++) power += sound[j].Magnitude * sound[j].Magnitude;
                // A full tone reaches 1024 / 4 = 256 in its own value, hence the 48.2 dB taken
                // off. The 1e-12 keeps the logarithm finite: silence gives about -168, which is
                // clamped to -80.
                bands[band] = (float)Math.Clamp(10 * Math.Log10(power / PerBand + 1e-12) - 20 * Math.Log10(Window / 4.0), Lowest, 0);
            }
        }
        return all;
    }

    /// <summary>Fourier's, in place; the length is a power of two.</summary>
    static void Transform(Complex[] values)
    {
        // Puts the values in the order of their reversed bits, which the joining below needs. j
        // counts with its bits reversed: among 8 values, 1 changes places with 4. The test i < j
        // swaps each pair once, not back again.
        for (int i = 1, j = 0; i < values.Length; i++)
        {
            var bit = values.Length >> 1;
            for (; (j & bit) != 0; bit >>= 1) j ^= bit;
            j ^= bit;
            if (i < j) (values[i], values[j]) = (values[j], values[i]);
        }
        // Joins neighbouring transforms into ones twice as long, from 2 up to the whole length.
        for (var length = 2; length <= values.Length; length <<= 1)
        {
            var turn = Complex.FromPolarCoordinates(1, -2 * Math.PI / length);
            for (var from = 0; from < values.Length; from += length)
            {
                var now = Complex.One;
                for (var i = from; i < from + length / 2; i++, now *= turn)
                {
                    var (one, other) = (values[i], values[i + length / 2] * now);
                    (values[i], values[i + length / 2]) = (one + other, one - other);
                }
            }
        }
    }
}
