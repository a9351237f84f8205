/*
 * Turns the bytes of a RIFF/WAVE file into interleaved float samples, or works out how long they
 * last. Read and Seconds both start with Find, which walks the chunks, gathers the format and
 * returns the data chunk as a slice of the input. Read then has Convert decode that slice, while
 * Seconds only divides its length.
 */
using System;
using System.IO;

namespace Engine;

/// <summary>Reads wave files of 8, 16, 24 or 32 bits and of floating numbers.</summary>
public static class WaveFile
{
    const int Pcm = 1, Float = 3, Extensible = 0xFFFE;

    readonly record struct Format(int Kind, int Channels, int Rate, int Bits)
    {
        /// <summary>
        /// Bytes in one sample. It throws for what Convert can't decode, so Seconds refuses the
        /// same formats as Read.
        /// </summary>
        public int SampleSize => Bits / 8 is > 0 and <= 4 and var size && (Kind == Pcm || Kind == Float && Bits == 32)
            ? size
            : throw new InvalidDataException($"a wave file of kind {Kind} with {Bits} bits");
    }

    public static (float[] Samples, int Channels, int SampleRate) Read(ReadOnlySpan<byte> file)
    {
        var data = Find(file, out var format);
        return (Convert(data, format), format.Channels, format.Rate);
    }

    /// <summary>How long it lasts, without reading all of it.</summary>
    public static double Seconds(ReadOnlySpan<byte> file)
    {
        var data = Find(file, out var format);
        // For 176400 bytes of 16-bit stereo at 44100: 88200 samples, 44100 moments, 1 second.
        return data.Length / format.SampleSize / (double)format.Channels / format.Rate;
    }

    static ReadOnlySpan<byte> Find(ReadOnlySpan<byte> file, out Format format)
    {
        if (file.Length < 12 || !file[..4].SequenceEqual("RIFF"u8) || !file[8..12].SequenceEqual("WAVE"u8))
            throw new InvalidDataException("not a wave file");
        int kind = 0, channels = 0, rate = 0, bits = 0;
        for (int at = 12; at + 8 <= file.Length;)
        {
            var name = file.Slice(at, 4);
            // A chunk that claims more than is left is cut to the end of the file. A negative
            // length ends the search.
            int length = Math.Min(BitConverter.ToInt32(file[(at + 4)..]), file.Length - at - 8);
            if (length < 0)
                break;
            var part = file.Slice(at + 8, length);
            if (name.SequenceEqual("fmt "u8))
            {
                kind = BitConverter.ToUInt16(part);
                channels = BitConverter.ToUInt16(part[2..]);
                rate = BitConverter.ToInt32(part[4..]);
                bits = BitConverter.ToUInt16(part[14..]);
                // The extensible form keeps the real kind at the start of its sub-format, at byte
                // 24.
                if (kind == Extensible)
                    kind = BitConverter.ToUInt16(part[24..]);
            }
            else if (name.SequenceEqual("data"u8))
            {
                // The format has to stand before the data; otherwise channels is still 0 here and
                // this throws.
                if (channels is < 1 or > 2 || rate < 1)
                    throw new InvalidDataException($"a wave file with {channels} channels and {rate} moments a second");
                format = new(kind, channels, rate, bits);
                return part;
            }
            // Chunks are padded to an even length: one of 5 bytes takes 8 + 5 + 1 = 14.
            at += 8 + length + (length & 1);
        }
        throw new InvalidDataException("a wave file without sound");
    }

    static float[] Convert(ReadOnlySpan<byte> data, in Format format)
    {
        int size = format.SampleSize;
        var samples = new float[data.Length / size];
        for (int i = 0; i < samples.Length; i++)
        {
            var value = data[(i * size)..];
            // Eight bits are unsigned with silence at 128. Three bytes go into the top of an int
            // so that the sign comes out right: 00 00 80 gives -1.
            samples[i] = size switch
            {
                1 => (value[0] - 128) / 128f,
                2 => BitConverter.ToInt16(value) / 32768f,
                3 => (value[0] << 8 | value[1] << 16 | value[2] << 24) / 2147483648f,
                _ => format.Kind == Float ? BitConverter.ToSingle(value) : BitConverter.ToInt32(value) / 2147483648f,
            };
        }
        return samples;
    }
}
