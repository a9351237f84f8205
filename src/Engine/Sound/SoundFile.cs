using System;
using System.Collections.Generic;
using System.IO;
using NLayer;

namespace Engine;

/// <summary>Sounds out of wave, MP3 and packed files.</summary>
public static class SoundFile
{
    /// <summary>From any thread. Throws <see cref="InvalidDataException"/> when the file is no sound.</summary>
    public static (float[] Samples, int Channels, int SampleRate) Read(byte[] file)
    {
        try
        {
            return file.AsSpan().StartsWith("RIFF"u8) ? WaveFile.Read(file) : PackedSound.IsOne(file) ? Unpack(new(file)) : ReadMpeg(file);
        }
        catch (Exception e) when (e is not InvalidDataException)
        {
            throw new InvalidDataException("neither a wave nor an MP3 file", e);
        }
    }

    /// <summary>How long it lasts. Throws when the file is no sound.</summary>
    public static double Seconds(byte[] file)
    {
        if (file.AsSpan().StartsWith("RIFF"u8))
            return WaveFile.Seconds(file);
        if (PackedSound.IsOne(file))
        {
            var packed = new PackedSound(file);
            return packed.FrameCount / (double)packed.SampleRate;
        }
        var (samples, channels, rate) = Read(file);
        return samples.Length / (double)channels / rate;
    }

    static (float[], int, int) ReadMpeg(byte[] file)
    {
        using var mpeg = new MpegFile(new MemoryStream(file));
        var samples = new List<float>();
        var part = new float[mpeg.Channels * 4608];
        int count;
        while ((count = mpeg.ReadSamples(part, 0, part.Length)) > 0)
            samples.AddRange(part.AsSpan(0, count));
        return ([.. samples], mpeg.Channels, mpeg.SampleRate);
    }

    static (float[], int, int) Unpack(PackedSound packed)
    {
        var samples = new float[packed.FrameCount * packed.Channels];
        for (int block = 0; block * PackedSound.Block < packed.FrameCount; block++)
            packed.Unpack(block, samples.AsSpan(block * PackedSound.Block * packed.Channels));
        return (samples, packed.Channels, packed.SampleRate);
    }

    /// <summary>From any thread; what it answers makes the clip, on the main thread. Throws when the file is no sound.</summary>
    public static Func<AudioClip> Open(byte[] file)
    {
        if (PackedSound.IsOne(file))
        {
            var packed = new PackedSound(file);
            return () => new AudioClip(packed);
        }
        var (samples, channels, rate) = Read(file);
        return () => new AudioClip(samples, channels, rate);
    }
}
