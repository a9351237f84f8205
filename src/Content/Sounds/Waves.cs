/*
 * Turns float samples into the bytes of a wave file and back again. Write puts Head's 44 bytes
 * before the samples, and Read relies on just that layout, so a field added to Head moves what
 * Read looks for. Read takes one channel only, though Write can put several side by side. Samples
 * at the older rate go through Spread, so that a caller gets them at Instruments.Rate.
 */
using System;
using System.IO;

namespace Content.Sounds;

public static class Waves
{
    /// <summary>A wave file of 16 bits; all channels are of one length.</summary>
    public static byte[] Write(params float[][] channels)
    {
        var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        writer.Write(Head(channels.Length, channels[0].Length * channels.Length * 2));
        for (int i = 0; i < channels[0].Length; i++)
            foreach (var channel in channels)
                writer.Write((short)(Math.Clamp(channel[i], -1, 1) * 32767));
        return stream.ToArray();
    }

    /// <summary>What stands before so many bytes of samples.</summary>
    public static byte[] Head(int channels, int bytes)
    {
        var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        int frame = channels * 2;
        writer.Write("RIFF"u8);
        // The size counts what follows it: the other 36 bytes of the head, and the samples.
        writer.Write(36 + bytes);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)channels);
        writer.Write(Instruments.Rate);
        writer.Write(Instruments.Rate * frame);
        writer.Write((short)frame);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(bytes);
        return stream.ToArray();
    }

    /// <summary>Samples of a file that was written here, also of an older one with fewer of them; null for any other.</summary>
    public static float[] Read(byte[] wave)
    {
        const int Start = 44, Older = 44100;
        // The number at 20 is two shorts in one, format 1 below and one channel above; two
        // channels would give 0x20001 and so null.
        if (wave.Length < Start || BitConverter.ToInt32(wave, 16) != 16 || BitConverter.ToInt32(wave, 20) != 0x10001
            || BitConverter.ToInt32(wave, 24) is not (Instruments.Rate or Older) || BitConverter.ToInt16(wave, 34) != 16)
            return null;
        var samples = new float[(wave.Length - Start) / 2];
        for (int i = 0; i < samples.Length; i++)
            samples[i] = BitConverter.ToInt16(wave, Start + i * 2) / 32768f;
        return BitConverter.ToInt32(wave, 24) == Older && samples.Length > 0 ? Spread(samples, Older / (double)Instruments.Rate) : samples;
    }

    static float[] Spread(float[] samples, double step)
    {
        var spread = new float[(int)(samples.Length / step)];
        for (int i = 0; i < spread.Length; i++)
        {
            int at = (int)(i * step);
            // The last sample has no neighbour and is blended with itself.
            spread[i] = float.Lerp(samples[at], samples[Math.Min(at + 1, samples.Length - 1)], (float)(i * step - at));
        }
        return spread;
    }
}
