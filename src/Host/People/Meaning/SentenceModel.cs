using System;
using System.Collections.Generic;
using System.IO;
using System.IO.MemoryMappedFiles;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Host.People.Meaning;

/// <summary>
/// A small language model that turns a sentence into a direction: sentences that mean alike point alike. It stays on the disk, and only what is
/// read of it comes into memory. The content build makes the file (Content/Talk/ModelFile.cs): words, then all numbers in the order in which they are used here.
/// Not safe for two threads at once.
/// </summary>
public sealed unsafe class SentenceModel : IDisposable
{
    public const int Size = 384, Inner = 1536, Layers = 6, Heads = 12, Positions = 64;
    const int HeadSize = Size / Heads, Plain = 1, AtOnce = 4;

    /// <summary>What one sentence has been on its way through the layers, the first left out.</summary>
    public const int Shades = (Layers - Plain) * Size;
    static readonly float shade = 1.4f / MathF.Sqrt(Layers - Plain);

    const float Tiny = 1e-12f;

    readonly MemoryMappedFile file;
    readonly MemoryMappedViewAccessor view;
    readonly byte* start;
    readonly WordPieces words;
    readonly Table embeddings, positions, kind;
    readonly float* firstScale, firstShift;
    readonly Layer[] layers = new Layer[Layers];
    readonly float[] row = new float[Inner];

    /// <summary>Rows of small numbers, each with its own measure.</summary>
    readonly struct Table(sbyte* cells, float* measures, int width)
    {
        public void Read(int index, Span<float> to)
        {
            var from = new ReadOnlySpan<sbyte>(cells + (long)index * width, width);
            var measure = measures[index];
            var i = 0;
            for (; i <= width - Vector<sbyte>.Count; i += Vector<sbyte>.Count)
            {
                Vector.Widen(new Vector<sbyte>(from[i..]), out var low, out var high);
                Vector.Widen(low, out var a, out var b);
                Vector.Widen(high, out var c, out var d);
                (Vector.ConvertToSingle(a) * measure).CopyTo(to[i..]);
                (Vector.ConvertToSingle(b) * measure).CopyTo(to[(i + Vector<float>.Count)..]);
                (Vector.ConvertToSingle(c) * measure).CopyTo(to[(i + 2 * Vector<float>.Count)..]);
                (Vector.ConvertToSingle(d) * measure).CopyTo(to[(i + 3 * Vector<float>.Count)..]);
            }
            for (; i < width; i++) to[i] = from[i] * measure;
        }
    }

    /// <summary>A matrix, a row for each number that comes out, and what is added to it.</summary>
    readonly record struct Weights(Table Rows, nint Shift, int In, int Out);

    readonly record struct Layer(Weights Query, Weights Key, Weights Value, Weights Joined, nint Scale1, nint Shift1, Weights Wide, Weights Narrow, nint Scale2, nint Shift2);

    public SentenceModel(string path)
    {
        file = MemoryMappedFile.CreateFromFile(path, FileMode.Open, null, 0, MemoryMappedFileAccess.Read);
        view = file.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
        view.SafeMemoryMappedViewHandle.AcquirePointer(ref start);
        var at = start;
        var length = *(int*)at;
        words = new WordPieces(Encoding.UTF8.GetString(at + 4, length));
        at += 4 + length;
        embeddings = TableAt(*(int*)Take(4), Size);
        positions = TableAt(Positions, Size);
        kind = TableAt(1, Size);
        firstScale = Floats(Size);
        firstShift = Floats(Size);
        for (var i = 0; i < Layers; i++)
            layers[i] = new Layer(Matrix(Size, Size), Matrix(Size, Size), Matrix(Size, Size), Matrix(Size, Size), (nint)Floats(Size), (nint)Floats(Size),
                Matrix(Size, Inner), Matrix(Inner, Size), (nint)Floats(Size), (nint)Floats(Size));

        byte* Take(long bytes)
        {
            var here = at;
            at += bytes;
            return here;
        }

        float* Floats(int count) => (float*)Take(4L * count);

        Table TableAt(int rows, int width)
        {
            var measures = Floats(rows);
            return new((sbyte*)Take((long)rows * width), measures, width);
        }

        Weights Matrix(int width, int rows) => new(TableAt(rows, width), (nint)Floats(rows), width, rows);
    }

    /// <summary>Of length one, or null for a text without words.</summary>
    /// <param name="shades">Gets what tells moods apart better than the meaning alone.</param>
    public float[] Read(string text, float[] shades = null)
    {
        var pieces = words.Of(text, Positions);
        if (pieces.Count <= 2) return null;
        var count = pieces.Count;
        var state = new float[count * Size];
        for (var i = 0; i < count; i++) Place(pieces[i], i, state.AsSpan(i * Size, Size));
        Norm(state, firstScale, firstShift);
        float[] query = new float[count * Size], key = new float[count * Size], value = new float[count * Size], seen = new float[count * Size], wide = new float[count * Inner];
        for (var at = 0; at < Layers; at++)
        {
            var layer = layers[at];
            Multiply(state, layer.Query, query);
            Multiply(state, layer.Key, key);
            Multiply(state, layer.Value, value);
            Attend(query, key, value, seen, count);
            Multiply(seen, layer.Joined, query);
            AddTo(state, query);
            Norm(state, (float*)layer.Scale1, (float*)layer.Shift1);
            Multiply(state, layer.Wide, wide);
            Bend(wide);
            Multiply(wide, layer.Narrow, query);
            AddTo(state, query);
            Norm(state, (float*)layer.Scale2, (float*)layer.Shift2);
            if (shades == null || at < Plain) continue;
            var here = Together(state);
            for (var k = 0; k < Size; k++) shades[(at - Plain) * Size + k] = here[k] * shade;
        }
        return Together(state);
    }

    static float[] Together(float[] state)
    {
        var meaning = new float[Size];
        for (var i = 0; i < state.Length; i += Size)
            for (var k = 0; k < Size; k++) meaning[k] += state[i + k];
        var length = MathF.Sqrt(Dot(meaning, meaning));
        for (var k = 0; k < Size; k++) meaning[k] /= length;
        return meaning;
    }

    void Place(int piece, int position, Span<float> to)
    {
        embeddings.Read(piece, to);
        positions.Read(position, row);
        for (var k = 0; k < Size; k++) to[k] += row[k];
        kind.Read(0, row);
        for (var k = 0; k < Size; k++) to[k] += row[k];
    }

    void Multiply(float[] from, Weights weights, float[] to)
    {
        var count = from.Length / weights.In;
        var weightRow = row.AsSpan(0, weights.In);
        var shift = (float*)weights.Shift;
        for (var o = 0; o < weights.Out; o++)
        {
            weights.Rows.Read(o, weightRow);
            var i = 0;
            for (; i <= count - AtOnce; i += AtOnce) Dot(weightRow, from.AsSpan(i * weights.In, AtOnce * weights.In), shift[o], to.AsSpan(i * weights.Out + o), weights.Out);
            for (; i < count; i++) to[i * weights.Out + o] = Dot(weightRow, from.AsSpan(i * weights.In, weights.In)) + shift[o];
        }
    }

    /// <summary>The same for several rows, so that the processor needn't wait for one sum after the other.</summary>
    static void Dot(ReadOnlySpan<float> weights, ReadOnlySpan<float> rows, float shift, Span<float> to, int step)
    {
        ref var w = ref MemoryMarshal.GetReference(MemoryMarshal.Cast<float, Vector<float>>(weights));
        ref var r = ref MemoryMarshal.GetReference(MemoryMarshal.Cast<float, Vector<float>>(rows));
        int width = weights.Length / Vector<float>.Count, i = 0;
        Vector<float> even0 = default, even1 = default, even2 = default, even3 = default, odd0 = default, odd1 = default, odd2 = default, odd3 = default;
        for (; i + 1 < width; i += 2)
        {
            var (even, odd) = (Unsafe.Add(ref w, i), Unsafe.Add(ref w, i + 1));
            ref var here = ref Unsafe.Add(ref r, i);
            even0 += even * here;
            odd0 += odd * Unsafe.Add(ref here, 1);
            here = ref Unsafe.Add(ref here, width);
            even1 += even * here;
            odd1 += odd * Unsafe.Add(ref here, 1);
            here = ref Unsafe.Add(ref here, width);
            even2 += even * here;
            odd2 += odd * Unsafe.Add(ref here, 1);
            here = ref Unsafe.Add(ref here, width);
            even3 += even * here;
            odd3 += odd * Unsafe.Add(ref here, 1);
        }
        to[0] = Vector.Sum(even0 + odd0) + shift;
        to[step] = Vector.Sum(even1 + odd1) + shift;
        to[2 * step] = Vector.Sum(even2 + odd2) + shift;
        to[3 * step] = Vector.Sum(even3 + odd3) + shift;
    }

    static void Attend(float[] query, float[] key, float[] value, float[] seen, int count)
    {
        Span<float> shares = stackalloc float[Positions];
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
            var measure = 1 / MathF.Sqrt(spread / Size + Tiny);
            for (var k = 0; k < Size; k++) one[k] = (one[k] - mean) * measure * scale[k] + shift[k];
        }
    }

    /// <summary>Lets through what is above zero, and little of the rest.</summary>
    static void Bend(float[] values)
    {
        for (var i = 0; i < values.Length; i++) values[i] *= 0.5f * (1 + Erf(values[i] * 0.70710678f));
    }

    static float Erf(float x)
    {
        var t = 1 / (1 + 0.3275911f * MathF.Abs(x));
        var y = 1 - ((((1.061405429f * t - 1.453152027f) * t + 1.421413741f) * t - 0.284496736f) * t + 0.254829592f) * t * MathF.Exp(-x * x);
        return MathF.CopySign(y, x);
    }

    /// <summary>How alike two directions are, up to 1.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Dot(ReadOnlySpan<float> a, ReadOnlySpan<float> b)
    {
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

    public void Dispose()
    {
        view.SafeMemoryMappedViewHandle.ReleasePointer();
        view.Dispose();
        file.Dispose();
    }
}
