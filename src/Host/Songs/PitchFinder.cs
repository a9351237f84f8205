using System;
using System.Numerics;
using Host.Bridge;

namespace Host.Songs;

/// <summary>What a moment of singing is: its height in hertz, 0 where nobody sings a note, and how loud it is, from 0 to 100.</summary>
public readonly record struct Pitch(double Hertz, int Loudness);

/// <summary>
/// Finds the note in what a microphone hears, by how well the sound resembles itself a moment later. Hand it the samples in the order in which they
/// came; it may run beside the main thread, one call at a time.
/// </summary>
public sealed class PitchFinder
{
    /// <summary>Every second sample is enough for voices.</summary>
    const int Rate = IMicrophone.Rate / 2, Window = 1024, Lowest = 75, Highest = 1100, Longest = Rate / Lowest, Shortest = Rate / Highest, Compared = Window - Longest - 2;

    /// <summary>How alike it has to be, and how near to the best an earlier likeness: the later ones are lower octaves.</summary>
    const float Clear = 0.8f, NearBest = 0.93f;

    /// <summary>Of the loudest there is, in decibels.</summary>
    const double Silence = -46;

    readonly float[] heard = new float[Window], likeness = new float[Longest + 2];
    float left;
    bool isHalf;

    public Pitch Hear(ReadOnlySpan<float> samples)
    {
        foreach (var sample in samples.Length > Window * 2 ? samples[^(Window * 2)..] : samples) Add(sample);
        double power = 0, mean = 0;
        foreach (var sample in heard) mean += sample;
        mean /= Window;
        foreach (var sample in heard) power += (sample - mean) * (sample - mean);
        var level = power == 0 ? -200 : 10 * Math.Log10(power / Window);
        return level < Silence ? default : new(Find(), (int)Math.Clamp(100 + (level + 12) * 100 / 34, 1, 100));
    }

    int next;

    void Add(float sample)
    {
        isHalf = !isHalf;
        if (isHalf) left = sample;
        else
        {
            heard[next] = (left + sample) / 2;
            next = (next + 1) % Window;
        }
    }

    double Find()
    {
        Span<float> sound = stackalloc float[Window];
        heard.AsSpan(next).CopyTo(sound);
        heard.AsSpan(0, next).CopyTo(sound[(Window - next)..]);
        var still = sound[..Compared];
        var energy = Product(still, still);
        var later = energy;
        var isDown = false;
        var best = 0f;
        for (var lag = 1; lag <= Longest + 1; lag++)
        {
            later += sound[lag + Compared - 1] * sound[lag + Compared - 1] - sound[lag - 1] * sound[lag - 1];
            likeness[lag] = 2 * Product(still, sound.Slice(lag, Compared)) / (energy + later + 1e-9f);
            // The sound resembles itself at once: what counts comes after it has differed.
            if (likeness[lag] < 0) isDown = true;
            if (isDown && lag >= Shortest && lag <= Longest) best = Math.Max(best, likeness[lag]);
        }
        if (best < Clear) return 0;
        isDown = false;
        for (var lag = 2; lag <= Longest; lag++)
        {
            isDown |= likeness[lag] < 0;
            if (!isDown || lag < Shortest || likeness[lag] < best * NearBest || likeness[lag] < likeness[lag - 1] || likeness[lag] < likeness[lag + 1]) continue;
            var (before, here, after) = (likeness[lag - 1], likeness[lag], likeness[lag + 1]);
            var bend = before - 2 * here + after;
            return Rate / (lag + (bend == 0 ? 0 : 0.5 * (before - after) / bend));
        }
        return 0;
    }

    static float Product(ReadOnlySpan<float> one, ReadOnlySpan<float> other)
    {
        var sum = Vector<float>.Zero;
        var i = 0;
        for (; i <= one.Length - Vector<float>.Count; i += Vector<float>.Count) sum += new Vector<float>(one[i..]) * new Vector<float>(other[i..]);
        var all = Vector.Sum(sum);
        for (; i < one.Length; i++) all += one[i] * other[i];
        return all;
    }
}
