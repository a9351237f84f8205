/*
 * Records the engine's sound output as a 16-bit stereo wave file and lists events beside it with
 * their time in that recording. Audio hands samples to Hear, which counts them, and starting
 * sounds to Begin, which calls Note; Note takes its time from that count. Dispose has to run, as
 * only then does the wave file learn its length.
 */
extern alias ContentTools;

using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Threading;
using Engine;
using Instruments = ContentTools::Content.Sounds.Instruments;
using Loudness = ContentTools::Content.Sounds.Loudness;
using Waves = ContentTools::Content.Sounds.Waves;

namespace Desktop;

/// <summary>Keeps what is heard: a wave file, and beside it a list of when which sound began, how loud, and what a finger or a walk did.</summary>
sealed class SoundRecord : IDisposable
{
    readonly Lock gate = new();
    readonly FileStream wave;
    readonly StreamWriter list;
    readonly Dictionary<string, string> loudness = [];
    /// <summary>
    /// Pairs of left and right samples written so far, and thereby the clock of the list.
    /// </summary>
    long moments;

    public SoundRecord(string file)
    {
        wave = File.Create(file);
        list = new(Path.ChangeExtension(file, ".txt"));
        // The length isn't known yet, so this head says 0 and keeps the room for the one that
        // Dispose writes over it.
        wave.Write(Waves.Head(2, 0));
        Audio.Began += Begin;
        Audio.Hear(Hear);
    }

    void Hear(ReadOnlySpan<float> stereo)
    {
        Span<byte> bytes = stackalloc byte[2];
        lock (gate)
        {
            foreach (float sample in stereo)
            {
                // Without the clamp a sample of 1.2 would go beyond the range of a short.
                BitConverter.TryWriteBytes(bytes, (short)(Math.Clamp(sample, -1, 1) * short.MaxValue));
                wave.Write(bytes);
            }
            moments += stereo.Length / 2;
        }
    }

    void Begin(AudioClip clip, SoundGroup group, float volume)
    {
        // Music is packed, and as loud as its score says.
        if (!loudness.TryGetValue(clip.Name, out string loud))
            loudness[clip.Name] = loud = clip.Samples == null ? "" : Measure(clip).ToString("0.0 LUFS", CultureInfo.InvariantCulture);
        Note(string.Create(CultureInfo.InvariantCulture, $"{group} {clip.Name} {volume:0.00} {loud}"));
    }

    static double Measure(AudioClip clip)
    {
        var sides = new float[2][];
        for (int side = 0; side < 2; side++)
        {
            sides[side] = new float[clip.FrameCount];
            // A mono clip gives both sides the same samples, as side % 1 is 0.
            for (int i = 0; i < clip.FrameCount; i++)
                sides[side][i] = clip.Samples[i * clip.Channels + side % clip.Channels];
        }
        return Loudness.Of(sides[0], sides[1]);
    }

    public void Note(string what)
    {
        lock (gate)
            list.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{moments / (double)Instruments.Rate:0.00}\t{what}"));
    }

    public void Dispose()
    {
        Audio.Hear(null);
        Audio.Began -= Begin;
        lock (gate)
        {
            wave.Position = 0;
            // Four bytes a moment: two sides of two bytes, so 1000 moments are 4000 bytes.
            wave.Write(Waves.Head(2, (int)(moments * 4)));
            wave.Dispose();
            list.Dispose();
        }
    }
}
