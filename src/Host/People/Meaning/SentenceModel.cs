/*
 * Turns piece numbers into one vector of length one with a six-layer transformer encoder. The
 * constructor takes words, tables and weights from one Numbers reader, and the order of those
 * calls is the file's layout. Follow keeps Size floats per piece in one flat array and sends it
 * through the layers: attention between pieces, then a widening and narrowing step, each added to
 * its input and normed. Together folds the pieces into one vector. Each call works in its own
 * arrays and shares only the weights, which stay as the constructor set them.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics.Arm;
using System.Runtime.Intrinsics.X86;

namespace Host.People.Meaning;

/// <summary>
/// A small language model that turns a sentence into a direction: sentences that mean alike point alike. It stays on the disk, and only what is
/// read of it comes into memory. The content build makes the file (Content/Talk/ModelFile.cs): words, then all numbers in the order in which they are used here.
/// Safe on any thread.
/// </summary>
public sealed unsafe class SentenceModel : IDisposable
{
    /// <summary>
    /// HeadSize comes to 384 / 12 = 32, which vectors of 4, 8 or 16 floats fill exactly; the sums
    /// below drop what doesn't fill one. AtOnce can't change alone, because the Dot for several
    /// rows spells out four.
    /// </summary>
    public const int Size = 384, Inner = 1536, Layers = 6, Heads = 12, Positions = 64;
    const int HeadSize = Size / Heads, AtOnce = 4;

    /// <summary>
    /// Keeps Norm finite when a piece's numbers are all equal: the factor becomes a million instead
    /// of infinity, and the zero differences stay zero.
    /// </summary>
    const float Tiny = 1e-12f;

    readonly Numbers numbers;
    readonly Table embeddings, positions, kind;
    readonly float* firstScale, firstShift;
    readonly Layer[] layers = new Layer[Layers];

    /// <summary>
    /// A record can't have pointer fields, so scales and shifts are held as nint and cast back in
    /// Follow.
    /// </summary>
    readonly record struct Layer(Weights Query, Weights Key, Weights Value, Weights Joined, nint Scale1, nint Shift1, Weights Wide, Weights Narrow, nint Scale2, nint Shift2);

    public SentenceModel(string path)
    {
        numbers = new Numbers(path);
        Words = new WordPieces(numbers.Text());
        Known = numbers.Count();
        embeddings = numbers.Table(Known, Size);
        positions = numbers.Table(Positions, Size);
        kind = numbers.Table(1, Size);
        firstScale = numbers.Floats(Size);
        firstShift = numbers.Floats(Size);
        // Arguments are evaluated left to right, so their order here is also the reading order.
        // Swapping two of the same shape would compile and quietly exchange their numbers.
        for (var i = 0; i < Layers; i++)
            layers[i] = new Layer(numbers.Matrix(Size, Size), numbers.Matrix(Size, Size), numbers.Matrix(Size, Size), numbers.Matrix(Size, Size), (nint)numbers.Floats(Size), (nint)numbers.Floats(Size),
                numbers.Matrix(Size, Inner), numbers.Matrix(Inner, Size), (nint)numbers.Floats(Size), (nint)numbers.Floats(Size));
    }

    internal WordPieces Words { get; }

    /// <summary>How many pieces of words it has by itself.</summary>
    internal int Known { get; }

    /// <summary>Which way a text points, of length one.</summary>
    internal float[] Read(int[] pieces, Additions more) => Together(Follow(pieces, more));

    /// <summary>What each piece means in its place.</summary>
    /// <param name="more">What was learned on top of the model; null for the model alone.</param>
    internal float[] Follow(IReadOnlyList<int> pieces, Additions more)
    {
        // Takes 1 to Positions pieces: Attend has room for 64 shares, and without a piece Together
        // would divide by a length of zero.
        var count = pieces.Count;
        var state = new float[count * Size];
        for (var i = 0; i < count; i++) Place(pieces[i], i, more, state.AsSpan(i * Size, Size));
        Norm(state, firstScale, firstShift);
        float[] query = new float[count * Size], key = new float[count * Size], value = new float[count * Size], seen = new float[count * Size], wide = new float[count * Inner];
        for (var at = 0; at < Layers; at++)
        {
            // Without additions each added?[n] is null, and Apply stops after the model's own
            // weights. The indexes 0 to 5 stand for Query, Key, Value, Joined, Wide and Narrow.
            var (layer, added) = (layers[at], more?.Layers[at]);
            Apply(state, layer.Query, added?[0], query);
            Apply(state, layer.Key, added?[1], key);
            Apply(state, layer.Value, added?[2], value);
            Attend(query, key, value, seen, count);
            // Attend is done with query, so it serves as the output buffer from here on. Multiply
            // overwrites each cell, so nothing old needs clearing.
            Apply(seen, layer.Joined, added?[3], query);
            AddTo(state, query);
            Norm(state, (float*)layer.Scale1, (float*)layer.Shift1);
            Apply(state, layer.Wide, added?[4], wide);
            Bend(wide);
            Apply(wide, layer.Narrow, added?[5], query);
            AddTo(state, query);
            Norm(state, (float*)layer.Scale2, (float*)layer.Shift2);
        }
        return state;
    }

    void Apply(float[] from, Weights weights, (Weights Down, Weights Up)? added, float[] to)
    {
        Multiply(from, weights, to);
        // What was learned is a product of two matrices: Down takes each piece to down.Out
        // numbers, Up from there to the result's width. With 10 pieces and a down.Out of 8, few
        // holds 80 numbers.
        if (added is not var (down, up)) return;
        float[] few = new float[from.Length / down.In * down.Out], more = new float[to.Length];
        Multiply(from, down, few);
        Multiply(few, up, more);
        AddTo(to, more);
    }

    static float[] Together(float[] state)
    {
        var meaning = new float[Size];
        for (var i = 0; i < state.Length; i += Size)
            for (var k = 0; k < Size; k++) meaning[k] += state[i + k];
        // The sum needn't be divided by the count, since only its direction survives: sums of 3
        // and 4 have length 5 and become 0.6 and 0.8.
        var length = MathF.Sqrt(Dot(meaning, meaning));
        for (var k = 0; k < Size; k++) meaning[k] /= length;
        return meaning;
    }

    void Place(int piece, int position, Additions more, Span<float> to)
    {
        // Numbers from Known upwards belong to words learned on top: with Known at 1000, piece
        // 1003 is row 3 of more.Words. Such a piece needs a more that isn't null.
        if (piece < Known) embeddings.Read(piece, to);
        else more.Words.Read(piece - Known, to);
        Span<float> row = stackalloc float[Size];
        positions.Read(position, row);
        for (var k = 0; k < Size; k++) to[k] += row[k];
        kind.Read(0, row);
        for (var k = 0; k < Size; k++) to[k] += row[k];
    }

    internal void Multiply(float[] from, Weights weights, float[] to)
    {
        var (count, width) = (from.Length / weights.In, weights.In);
        Span<float> two = stackalloc float[2 * width];
        var shift = (float*)weights.Shift;
        for (var o = 0; o < weights.Out; o += 2)
        {
            // With an odd Out the last pair is one row twice: for 5 rows, o = 4 gives last = 4,
            // and the same cell is written twice with the same sum.
            var last = Math.Min(o + 1, weights.Out - 1);
            weights.Rows.Read(o, two);
            weights.Rows.Read(last, two[width..]);
            var (first, second) = shift == null ? (0, 0) : (shift[o], shift[last]);
            var i = 0;
            // Ten pieces go as 4, 4 and then 2 one by one. weights.Out is the distance from one
            // piece's result to the next.
            for (; i <= count - AtOnce; i += AtOnce) Dot(two, from.AsSpan(i * width, AtOnce * width), first, second, to.AsSpan(i * weights.Out), o, last, weights.Out);
            for (; i < count; i++)
            {
                to[i * weights.Out + o] = Dot(two[..width], from.AsSpan(i * width, width)) + first;
                to[i * weights.Out + last] = Dot(two[width..], from.AsSpan(i * width, width)) + second;
            }
        }
    }

    /// <summary>The same for two rows of weights and several others, so that the processor needn't wait for one sum after the other, and reads each number for more than one.</summary>
    static void Dot(ReadOnlySpan<float> two, ReadOnlySpan<float> rows, float first, float second, Span<float> to, int one, int other, int step)
    {
        // These references skip bounds checks, so the caller must pass exactly two rows of weights
        // and four pieces of the same width, a multiple of the vector size.
        ref var w = ref MemoryMarshal.GetReference(MemoryMarshal.Cast<float, Vector<float>>(two));
        ref var r = ref MemoryMarshal.GetReference(MemoryMarshal.Cast<float, Vector<float>>(rows));
        var width = two.Length / 2 / Vector<float>.Count;
        Vector<float> one0 = default, one1 = default, one2 = default, one3 = default, other0 = default, other1 = default, other2 = default, other3 = default;
        for (var i = 0; i < width; i++)
        {
            var (a, b) = (Unsafe.Add(ref w, i), Unsafe.Add(ref w, i + width));
            ref var here = ref Unsafe.Add(ref r, i);
            one0 = Add(a, here, one0);
            other0 = Add(b, here, other0);
            here = ref Unsafe.Add(ref here, width);
            one1 = Add(a, here, one1);
            other1 = Add(b, here, other1);
            here = ref Unsafe.Add(ref here, width);
            one2 = Add(a, here, one2);
            other2 = Add(b, here, other2);
            here = ref Unsafe.Add(ref here, width);
            one3 = Add(a, here, one3);
            other3 = Add(b, here, other3);
        }
        (to[one], to[other]) = (Vector.Sum(one0) + first, Vector.Sum(other0) + second);
        (to[step + one], to[step + other]) = (Vector.Sum(one1) + first, Vector.Sum(other1) + second);
        (to[2 * step + one], to[2 * step + other]) = (Vector.Sum(one2) + first, Vector.Sum(other2) + second);
        (to[3 * step + one], to[3 * step + other]) = (Vector.Sum(one3) + first, Vector.Sum(other3) + second);
    }

    /// <summary>x * y + z, in one step where the processor has one. Vector.MultiplyAddEstimate says the same, but code made ahead computes that number by number.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector<float> Add(Vector<float> x, Vector<float> y, Vector<float> z) => Fma.IsSupported || AdvSimd.IsSupported ? Vector.FusedMultiplyAdd(x, y, z) : x * y + z;

    static void Attend(float[] query, float[] key, float[] value, float[] seen, int count)
    {
        Span<float> shares = stackalloc float[Positions];
        // The shares are added up below, and from the second layer on the array still holds the
        // previous result.
        Array.Clear(seen);
        for (var head = 0; head < Heads; head++)
            for (var i = 0; i < count; i++)
            {
                var (most, sum) = (float.MinValue, 0f);
                for (var k = 0; k < count; k++)
                {
                    shares[k] = Dot(query.AsSpan(i * Size + head * HeadSize, HeadSize), key.AsSpan(k * Size + head * HeadSize, HeadSize)) / MathF.Sqrt(HeadSize);
                    most = MathF.Max(most, shares[k]);
                }
                // Taking off the greatest score leaves the shares unchanged but keeps Exp from
                // overflowing, and sum is at least 1. Scores of 100 and 98 become 1 and 0.135,
                // hence shares of 0.88 and 0.12.
                for (var k = 0; k < count; k++) sum += shares[k] = MathF.Exp(shares[k] - most);
                var to = seen.AsSpan(i * Size + head * HeadSize, HeadSize);
                for (var k = 0; k < count; k++)
                {
                    var share = shares[k] / sum;
                    var from = value.AsSpan(k * Size + head * HeadSize, HeadSize);
                    for (var n = 0; n < HeadSize; n++) to[n] += share * from[n];
                }
            }
    }

    static void AddTo(float[] to, float[] more)
    {
        for (var i = 0; i < to.Length; i++) to[i] += more[i];
    }

    static void Norm(float[] state, float* scale, float* shift)
    {
        for (var at = 0; at < state.Length; at += Size)
        {
            var one = state.AsSpan(at, Size);
            var (mean, spread) = (0f, 0f);
            foreach (var x in one) mean += x;
            mean /= Size;
            foreach (var x in one) spread += (x - mean) * (x - mean);
            // spread / Size is the variance, so each piece gets mean 0 and deviation 1 before
            // scale and shift: with mean 2 and deviation 1, a 3 becomes 1.
            var measure = 1 / MathF.Sqrt(spread / Size + Tiny);
            for (var k = 0; k < Size; k++) one[k] = (one[k] - mean) * measure * scale[k] + shift[k];
        }
    }

    /// <summary>Lets through what is above zero, and little of the rest.</summary>
    static void Bend(float[] values)
    {
        // Multiplies x by the normal distribution's share below x: 1 becomes about 0.84, -1 about
        // -0.16, and 0 stays 0.
        foreach (ref var some in MemoryMarshal.Cast<float, Vector<float>>(values.AsSpan())) some *= 0.5f * (Vector<float>.One + Erf(some * 0.70710678f));
    }

    static Vector<float> Erf(Vector<float> x)
    {
        // The formula holds from 0 up, so it takes the absolute value and puts the sign back at
        // the end, as Erf(-x) = -Erf(x). At 0, t is 1, the factors add up to about 1 and y is
        // about 0.
        var one = Vector<float>.One;
        var t = one / (one + 0.3275911f * Vector.Abs(x));
        var y = one - ((((1.061405429f * t - new Vector<float>(1.453152027f)) * t + new Vector<float>(1.421413741f)) * t - new Vector<float>(0.284496736f)) * t + new Vector<float>(0.254829592f)) * t * Vector.Exp(-x * x);
        return Vector.CopySign(y, x);
    }

    /// <summary>How alike two directions are, up to 1.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Dot(ReadOnlySpan<float> a, ReadOnlySpan<float> b)
    {
        // Only whole vectors count, so lengths must be multiples of the vector size, and b at
        // least as long as a. The result is a cosine only if both have length one, as Read gives
        // them.
        var left = MemoryMarshal.Cast<float, Vector<float>>(a);
        var right = MemoryMarshal.Cast<float, Vector<float>>(b);
        var (even, odd) = (Vector<float>.Zero, Vector<float>.Zero);
        var i = 0;
        for (; i + 1 < left.Length; i += 2)
        {
            even += left[i] * right[i];
            odd += left[i + 1] * right[i + 1];
        }
        if (i < left.Length) even += left[i] * right[i];
        return Vector.Sum(even + odd);
    }

    public void Dispose() => numbers.Dispose();
}
