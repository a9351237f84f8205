/*
 * Unpacks and packs QOA sound. The constructor checks the head and the total length once; Unpack
 * then finds a block by multiplication, as all but the last are equally long, and needs no earlier
 * block, because each begins with the state of its Expectations. Within a block, slices of 20
 * samples take turns by channel, each a 64-bit word with 4 bits for the size and 3 for each
 * sample. Pack runs the same Expectation over the values that Unpack will get, not over the true
 * ones, so both sides foresee the same.
 */
using System;
using System.Buffers.Binary;
using System.IO;

namespace Engine;

/// <summary>
/// Music in a fifth of its size, in the QOA format. It stays packed in memory, and a player unpacks the tenth of a second that it needs next.
/// </summary>
public sealed class PackedSound
{
    /// <summary>Moments that are unpacked at once.</summary>
    public const int Block = Slices * Slice;

    /// <summary>
    /// A full block holds 256 * 20 = 5120 moments. Head is the length in bytes of the file's head
    /// and also of each block's.
    /// </summary>
    const int Slices = 256, Slice = 20, Head = 8, Sizes = 16;
    const uint Name = 0x716f6166;

    /// <summary>By a slice's size and a sample's sign: how far beside the expected the sample is.</summary>
    static readonly int[][] steps = new int[Sizes][];

    /// <summary>The sign for a rest of so many sizes, from -8 to 8.</summary>
    static readonly int[] signs = [7, 7, 7, 5, 5, 3, 3, 1, 0, 0, 2, 2, 4, 4, 6, 6, 6];

    /// <summary>
    /// Kept without a copy and read by each Unpack, so nobody may change the array afterwards.
    /// </summary>
    readonly byte[] file;

    static PackedSound()
    {
        // Even places add and odd ones subtract. Rounding away from zero is part of the format:
        // for size 0 the share 2.5 gives 3, where the default rounding would give 2 and the sound
        // would drift.
        double[] shares = [0.75, -0.75, 2.5, -2.5, 4.5, -4.5, 7, -7];
        for (int i = 0; i < Sizes; i++)
            steps[i] = Array.ConvertAll(shares, share => (int)Math.Round(share * SizeOf(i), MidpointRounding.AwayFromZero));
    }

    public int Channels { get; }
    public int SampleRate { get; }
    public int FrameCount { get; }

    /// <summary>
    /// Grows from 1 for size 0 to 2048 for size 15.
    /// </summary>
    static double SizeOf(int size) => Math.Round(Math.Pow(size + 1, 2.75));

    public static bool IsOne(ReadOnlySpan<byte> file) => file.Length >= Head && BinaryPrimitives.ReadUInt32BigEndian(file) == Name;

    /// <summary>Throws when a part is missing.</summary>
    public PackedSound(byte[] file)
    {
        this.file = file;
        // The second eight bytes are the first block's head, the only place where channels and
        // rate are found.
        if (!IsOne(file) || file.Length < Head * 2)
            throw new InvalidDataException("not a packed sound");
        FrameCount = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(4));
        Channels = file[Head];
        // The top byte of these four is the number of channels; the rate is the other three.
        SampleRate = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(Head)) & 0xffffff;
        // A count beyond the int range reads as negative and is refused too. As the length is
        // checked here, Unpack can cut its pieces without checks of its own.
        if (Channels is < 1 or > 2 || SampleRate < 1 || FrameCount < 1 || file.Length < Size(Channels, FrameCount))
            throw new InvalidDataException($"a packed sound with {Channels} channels, {SampleRate} moments a second and {file.Length} bytes");
    }

    /// <summary>
    /// For 6000 moments of one channel: 8 for the head, 2072 for the full block and 376 for the 880
    /// left over, 2456 bytes in all.
    /// </summary>
    static long Size(int channels, int frames)
    {
        long whole = frames / Block, rest = frames % Block;
        return Head + whole * SizeOfBlock(channels, Block) + (rest > 0 ? SizeOfBlock(channels, (int)rest) : 0);
    }

    /// <summary>
    /// A slice that is begun takes its full eight bytes: 21 moments need two for each channel.
    /// </summary>
    static int SizeOfBlock(int channels, int frames) => Head + channels * (Expectation.Bytes + (frames + Slice - 1) / Slice * sizeof(ulong));

    /// <summary>What comes next, by the four samples before; learns from each one how much they tell.</summary>
    struct Expectation
    {
        public const int Bytes = 16;

        /// <summary>
        /// before1 is the newest sample. The weights are in parts of 8192, which Next shifts away.
        /// </summary>
        int before4, before3, before2, before1, weight4, weight3, weight2, weight1;

        /// <summary>
        /// Weights of -1 and 2 carry on a straight line: after 100 and 110 comes 120.
        /// </summary>
        public static Expectation New => new() { weight2 = -(1 << 13), weight1 = 1 << 14 };

        public readonly int Next => (before4 * weight4 + before3 * weight3 + before2 * weight2 + before1 * weight1) >> 13;

        /// <summary>Weights that have grown too far would soon be wrong everywhere.</summary>
        public readonly long Strain => Math.Max(0, (((long)weight4 * weight4 + (long)weight3 * weight3 + (long)weight2 * weight2 + (long)weight1 * weight1) >> 18) - 0x8ff);

        /// <summary>
        /// Moves each weight by a sixteenth of the step, up if its sample had the step's sign and
        /// down if not. The weights come first, as they are judged by the samples that made the
        /// guess, before these move along.
        /// </summary>
        public void Learn(int sample, int step)
        {
            int by = step >> 4;
            weight4 += before4 < 0 ? -by : by;
            weight3 += before3 < 0 ? -by : by;
            weight2 += before2 < 0 ? -by : by;
            weight1 += before1 < 0 ? -by : by;
            (before4, before3, before2, before1) = (before3, before2, before1, sample);
        }

        public static Expectation Read(ReadOnlySpan<byte> from)
        {
            int At(ReadOnlySpan<byte> bytes, int i) => BinaryPrimitives.ReadInt16BigEndian(bytes[(i * 2)..]);
            return new()
            {
                before4 = At(from, 0), before3 = At(from, 1), before2 = At(from, 2), before1 = At(from, 3),
                weight4 = At(from, 4), weight3 = At(from, 5), weight2 = At(from, 6), weight1 = At(from, 7),
            };
        }

        public readonly void Write(Span<byte> to)
        {
            ReadOnlySpan<int> all = [before4, before3, before2, before1, weight4, weight3, weight2, weight1];
            for (int i = 0; i < all.Length; i++)
                BinaryPrimitives.WriteInt16BigEndian(to[(i * 2)..], (short)all[i]);
        }
    }

    /// <summary>One block, interleaved, from -1 to 1. Any thread may ask for any block.</summary>
    public void Unpack(int block, Span<float> into)
    {
        // Only the last block can be shorter; the rest of the span is then left as it was. The
        // span needs room for the block's moments times the channels.
        int frames = Math.Min(Block, FrameCount - block * Block);
        var data = file.AsSpan((int)(Head + (long)block * SizeOfBlock(Channels, Block)), SizeOfBlock(Channels, frames))[Head..];
        Span<Expectation> expected = stackalloc Expectation[Channels];
        for (int channel = 0; channel < Channels; channel++, data = data[Expectation.Bytes..])
            expected[channel] = Expectation.Read(data);
        for (int from = 0; from < frames; from += Slice)
            for (int channel = 0; channel < Channels; channel++, data = data[sizeof(ulong)..])
            {
                ulong slice = BinaryPrimitives.ReadUInt64BigEndian(data);
                int[] step = steps[slice >> 60];
                ref var next = ref expected[channel];
                // Once the top four bits have named the size, the next sample's three stand at
                // bits 57 to 59, and each round moves the following three there.
                for (int i = from; i < Math.Min(from + Slice, frames); i++, slice <<= 3)
                {
                    int by = step[slice >> 57 & 7], sample = Math.Clamp(next.Next + by, short.MinValue, short.MaxValue);
                    into[i * Channels + channel] = sample / 32768f;
                    // Learns the clamped sample but the whole step, just as PackSlice does; any
                    // difference would grow from sample to sample.
                    next.Learn(sample, by);
                }
            }
    }

    /// <summary>A file of it.</summary>
    public static byte[] Pack(int rate, params float[][] channels)
    {
        // The first channel sets the length; a shorter one after it makes AsSpan throw.
        int count = channels[0].Length;
        var file = new byte[Size(channels.Length, count)];
        BinaryPrimitives.WriteUInt32BigEndian(file, Name);
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(4), count);
        var expected = new Expectation[channels.Length];
        Array.Fill(expected, Expectation.New);
        var sizes = new int[channels.Length];
        var to = file.AsSpan(Head);
        for (int start = 0; start < count; start += Block)
        {
            int frames = Math.Min(Block, count - start), size = SizeOfBlock(channels.Length, frames);
            // The rate has to fit in 24 bits, or it would spill into the number of channels.
            BinaryPrimitives.WriteInt32BigEndian(to, channels.Length << 24 | rate);
            BinaryPrimitives.WriteInt32BigEndian(to[4..], frames << 16 | size);
            to = to[Head..];
            // The state runs on from block to block and is written out at each start, which lets
            // Unpack begin anywhere.
            foreach (var one in expected)
            {
                one.Write(to);
                to = to[Expectation.Bytes..];
            }
            for (int from = start; from < start + frames; from += Slice)
                for (int channel = 0; channel < channels.Length; channel++, to = to[sizeof(ulong)..])
                    BinaryPrimitives.WriteUInt64BigEndian(to, PackSlice(channels[channel].AsSpan(from, Math.Min(Slice, start + frames - from)), ref expected[channel], ref sizes[channel]));
        }
        return file;
    }

    /// <summary>Tries all sizes, the last one first, and takes the one that comes nearest.</summary>
    static ulong PackSlice(ReadOnlySpan<float> samples, ref Expectation expected, ref int lastSize)
    {
        var (best, least, after, bestSize) = (0ul, long.MaxValue, expected, 0);
        for (int i = 0; i < Sizes; i++)
        {
            // Neighbouring slices tend to need similar sizes, so a good result comes early and the
            // other tries break off sooner.
            int size = (lastSize + i) % Sizes, unit = (int)SizeOf(size);
            // A copy, so that every size starts from the same state.
            var next = expected;
            var (slice, wrong) = ((ulong)size, 0L);
            foreach (float value in samples)
            {
                int sample = (int)MathF.Round(Math.Clamp(value, -1, 1) * 32767), foreseen = next.Next, rest = sample - foreseen;
                // Rounds the rest to whole units, at least one, and looks up the step: with size 1
                // the unit is 7, so a rest of 20 makes 3 units, sign 2 and a step of 18.
                int sign = signs[Math.Clamp(Math.Max((Math.Abs(rest) + unit / 2) / unit, 1) * Math.Sign(rest), -8, 8) + 8], by = steps[size][sign];
                int packed = Math.Clamp(foreseen + by, short.MinValue, short.MaxValue);
                // Besides the squared error, strained weights count against a size, even if it
                // fits this slice well.
                wrong += (long)(sample - packed) * (sample - packed) + next.Strain * next.Strain;
                if (wrong >= least)
                    break;
                next.Learn(packed, by);
                slice = slice << 3 | (uint)sign;
            }
            // A short last slice is pushed up so that its size still lands in the top four bits: 5
            // samples fill 19 bits and move by 45.
            if (wrong < least)
                (best, least, after, bestSize) = (slice << 3 * (Slice - samples.Length), wrong, next, size);
        }
        (expected, lastSize) = (after, bestSize);
        return best;
    }
}
