/*
 * Turns a Tone into mono samples, 48000 a second, through a table that finds each instrument by
 * name. Most entries hand a wave formula to Ring or Hold, which choose how long it sounds and how
 * its loudness runs, and leave the loop over the samples to Sound. Others filter noise through a
 * Band, run a string's loop, or go to Speech. Nothing is kept between calls: chance comes from the
 * note's Seed alone, so equal tones give equal samples, which Score relies on when it reuses them.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Content.Sounds;

/// <summary>One note to be sounded: heights in hertz, length in seconds.</summary>
public readonly record struct Tone(double From, double To, double Length, string Vowel, int Seed);

/// <summary>Voices made of a few waves each. A note may ring on past its length.</summary>
public static class Instruments
{
    /// <summary>Samples in which a string gets going.</summary>
    const double Begins = 88;

    /// <summary>
    /// Samples a second. The filter numbers in Loudness hold for this rate alone, so the two have
    /// to change together.
    /// </summary>
    public const int Rate = 48000;

    /// <summary>
    /// The phase is in radians and already follows a glide, so p * 2 is an overtone; time is in
    /// seconds from the note's start, for what fades or trembles.
    /// </summary>
    delegate double Wave(double phase, double time);

    /// <summary>
    /// The keys are the names that scores write. An instrument that uses Seed must also stand in
    /// HasChance, or Score gives it seed 0 each time and its equal notes come out identical.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Func<Tone, float[]>> All = new Dictionary<string, Func<Tone, float[]>>
    {
        ["marimba"] = note => Ring(note, 0.2 + 50 / note.From, 0.002, (p, t) =>
            Math.Sin(p) + 0.35 * Math.Exp(-t * 18) * Math.Sin(p * 3.93) + 0.12 * Math.Exp(-t * 40) * Math.Sin(p * 9.2)),
        ["bell"] = note => Ring(note, 0.8, 0.002, (p, t) =>
            Math.Sin(p + 0.9 * Math.Exp(-t * 3) * Math.Sin(p * 3)) + 0.25 * Math.Exp(-t * 2) * Math.Sin(p * 2.01)),
        ["keys"] = note => Ring(note, 1.1, 0.004, (p, t) =>
            Math.Sin(p + 0.9 * Math.Exp(-t * 5) * Math.Sin(p)) + 0.15 * Math.Exp(-t * 7) * Math.Sin(p * 7)),
        ["blip"] = note => Hold(note, 0.004, 0.03, (p, t) => Math.Sin(p) + 0.2 * Math.Sin(2 * p)),
        ["flute"] = note => Hold(note, 0.05, 0.12, (p, t) =>
            Math.Sin(p + 0.06 * Math.Sin(t * 33) * Math.Min(t * 3, 1)) + 0.22 * Math.Sin(2 * p) + 0.06 * Math.Sin(3 * p)),
        ["bass"] = note => Hold(note, 0.008, 0.08, (p, t) => Math.Sin(p) + 0.35 * Math.Exp(-t * 6) * Math.Sin(2 * p) + 0.12 * Math.Exp(-t * 9) * Math.Sin(3 * p)),
        ["pad"] = note => Hold(note, 0.25, 0.6, (p, t) =>
        {
            // Three voices, 0.3% apart and started one radian from each other, beat slowly against
            // one another. Each has four partials that weaken with k squared: 0.45 for the first,
            // 0.03 for the fourth.
            double sum = 0;
            for (int i = -1; i <= 1; i++)
                for (int k = 1; k <= 4; k++)
                    sum += Math.Sin(k * (p * (1 + i * 0.003) + i)) / (k * k * 2.2);
            return sum;
        }),
        ["pluck"] = Pluck,
        ["kick"] = note => Ring(note with { From = 130, To = 46, Length = 0.07 }, 0.12, 0.001, (p, t) => 1.2 * Math.Sin(p)),
        ["brush"] = note => Hiss(note, 0.09, 1800, 7000),
        ["hat"] = note => Hiss(note, 0.025, 6500, 15000),
        ["clap"] = Clap,
        ["swish"] = Swish,
        ["voice"] = Speech.Sing,
    };

    /// <summary>Whether the same note sounds a little different each time.</summary>
    public static bool HasChance(string instrument) => instrument is "pluck" or "brush" or "hat" or "clap" or "swish" or "voice";

    /// <summary>Struck, then dying away on its own.</summary>
    static float[] Ring(Tone note, double decay, double attack, Wave wave) =>
        Sound(note, Math.Max(note.Length, decay * 5), t => Math.Min(t / attack, 1) * Math.Exp(-t / decay), wave);

    /// <summary>Sounds as long as it is held.</summary>
    static float[] Hold(Tone note, double attack, double release, Wave wave) =>
        Sound(note, note.Length + release, t => Math.Min(t / attack, 1) * Math.Clamp((note.Length + release - t) / release, 0, 1), wave);

    static float[] Sound(Tone note, double seconds, Func<double, double> loudness, Wave wave)
    {
        // The envelope's own length decides the count, not the note's, so there is room for the
        // ringing or the release.
        var samples = new float[(int)(seconds * Rate)];
        double phase = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            double t = i / (double)Rate;
            // Summed step by step, since the height may change on the way: multiplying the present
            // height by t would bend a glide to wrong pitches.
            phase += 2 * Math.PI * Height(note, t) / Rate;
            samples[i] = (float)(loudness(t) * wave(phase, t) * 0.5);
        }
        return samples;
    }

    /// <summary>
    /// Glides by equal ratios, as the ear hears steps: from 220 to 880 Hz it stands at 440 halfway.
    /// The clamp keeps a note that rings past its length at To.
    /// </summary>
    public static double Height(Tone note, double time) => note.From * Math.Pow(note.To / note.From, Math.Clamp(time / note.Length, 0, 1));

    /// <summary>A string: a burst of noise that runs round and loses its edge.</summary>
    static float[] Pluck(Tone note)
    {
        var random = new Random(note.Seed);
        // Half a sample is lost in going round; what is still missing, the string is played a little slower or faster for.
        var loop = new double[Math.Max(2, (int)Math.Round(Rate / note.From - 0.5))];
        // Steps round the loop for each sample: at 440 Hz the loop has 109 places (109.09 - 0.5,
        // rounded) and faster is 109.5 * 440 / 48000 = 1.00375. The fraction left over stays in
        // part, between the steps now and next.
        double faster = (loop.Length + 0.5) * note.From / Rate, part = 0, now = 0, next = 0;
        double soft = 0;
        for (int i = 0; i < loop.Length; i++)
            loop[i] = soft += (random.NextDouble() * 2 - 1 - soft) * 0.6;
        // The mean has to go: averaging neighbours doesn't remove it, so it would linger as an
        // offset that shrinks by just 0.4% a round.
        double middle = loop.Average();
        for (int i = 0; i < loop.Length; i++)
            loop[i] -= middle;
        var samples = new float[(int)((note.Length + 1.2) * Rate)];
        for (int i = 0, at = 0; i < samples.Length; i++)
        {
            // Takes as many whole steps as have come due, mostly one, sometimes none or two.
            for (part += faster; part >= 1; part--)
            {
                int after = (at + 1) % loop.Length;
                (now, next) = (next, loop[at]);
                // Averaging with the neighbour wears off the high partials first; 0.498 in place
                // of a half lets the rest die away too.
                loop[at] = (loop[at] + loop[after]) * 0.498;
                at = after;
            }
            // Reads between two steps, rises over the first samples and fades over the last 2000,
            // about 42 ms, so that neither end clicks.
            samples[i] = (float)((now + (next - now) * part) * Math.Clamp((samples.Length - i) / 2000.0, 0, 1) * Math.Min(i / Begins, 1));
        }
        return samples;
    }

    /// <summary>
    /// Takes only the seed from the note. It lasts six decays, by when e^-6 leaves 0.25% of the
    /// loudness: about 0.15 s for the hat.
    /// </summary>
    static float[] Hiss(Tone note, double decay, double low, double high)
    {
        var band = new Band(low, high, note.Seed);
        var samples = new float[(int)(decay * 6 * Rate)];
        for (int i = 0; i < samples.Length; i++)
            samples[i] = (float)(band.Next() * Math.Exp(-i / (decay * Rate)));
        return samples;
    }

    static float[] Clap(Tone note)
    {
        var band = new Band(700, 4200, note.Seed);
        var samples = new float[(int)(0.3 * Rate)];
        for (int i = 0; i < samples.Length; i++)
        {
            double t = i / (double)Rate;
            // Three bursts 8 ms apart, each falling to 4% before the next, then one longer tail
            // from 24 ms on.
            double hands = t < 0.024 ? Math.Exp(-(t % 0.008) * 400) : Math.Exp(-(t - 0.024) * 32);
            samples[i] = (float)(band.Next() * hands * 1.3);
        }
        return samples;
    }

    /// <summary>Air: noise whose band moves from one height to the other.</summary>
    static float[] Swish(Tone note)
    {
        var band = new Band(note.From * 0.7, note.From * 1.6, note.Seed);
        var samples = new float[(int)(note.Length * Rate)];
        for (int i = 0; i < samples.Length; i++)
        {
            double at = i / (double)samples.Length;
            // The band's edges cost powers and exponentials, so they are renewed every 64 samples,
            // about 1.3 ms.
            if (i % 64 == 0)
            {
                double height = Height(note, i / (double)Rate);
                band.Move(height * 0.7, height * 1.6);
            }
            // Silent at both ends and loudest about 37% of the way through, where 0.37^0.7 is a
            // half.
            samples[i] = (float)(band.Next() * Math.Sin(Math.PI * Math.Pow(at, 0.7)));
        }
        return samples;
    }

    /// <summary>Noise between two heights.</summary>
    sealed class Band(double low, double high, int seed)
    {
        readonly Random random = new(seed);
        /// <summary>
        /// What passes lies above the low edge and below the high one, hence the names.
        /// </summary>
        double above = Share(low), below = Share(high), slow, a, b;

        /// <summary>
        /// How far a smoothing filter moves towards its input in one sample, for a given edge:
        /// about 0.21 at 1800 Hz.
        /// </summary>
        static double Share(double height) => 1 - Math.Exp(-2 * Math.PI * height / Rate);

        /// <summary>
        /// Changes the edges but not the filters' state, so the noise goes on without a jump.
        /// </summary>
        public void Move(double toLow, double toHigh) => (above, below) = (Share(toLow), Share(toHigh));

        public double Next()
        {
            double noise = random.NextDouble() * 2 - 1;
            // Two smoothings take off what is over the high edge; slow then follows what is under
            // the low edge, which is subtracted. Each call moves the state on, so it has to be
            // called once a sample.
            a += (noise - a) * below;
            b += (a - b) * below;
            slow += (b - slow) * above;
            return (b - slow) * 1.6;
        }
    }
}
