using System;
using System.IO;
using System.IO.MemoryMappedFiles;
using System.Numerics;
using System.Text;

namespace Host.People.Meaning;

/// <summary>Rows of small numbers, each with its own measure.</summary>
readonly unsafe struct Table(sbyte* cells, float* measures, int width)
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

/// <summary>A file of words and numbers that stays on the disk, and only what is read of it comes into memory. It is read once from its beginning to its end.</summary>
sealed unsafe class Numbers : IDisposable
{
    readonly MemoryMappedFile file;
    readonly MemoryMappedViewAccessor view;
    byte* at;

    public Numbers(string path)
    {
        file = MemoryMappedFile.CreateFromFile(path, FileMode.Open, null, 0, MemoryMappedFileAccess.Read);
        view = file.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
        view.SafeMemoryMappedViewHandle.AcquirePointer(ref at);
    }

    byte* Take(long bytes)
    {
        var here = at;
        at += bytes;
        return here;
    }

    public int Count() => *(int*)Take(4);

    public string Text() => Count() is var length ? Encoding.UTF8.GetString(Take(length), length) : null;

    public float* Floats(int count) => (float*)Take(4L * count);

    public Table Table(int rows, int width)
    {
        var measures = Floats(rows);
        return new((sbyte*)Take((long)rows * width), measures, width);
    }

    public Weights Matrix(int width, int rows) => new(Table(rows, width), (nint)Floats(rows), width, rows);

    /// <summary>The same without anything that is added.</summary>
    public Weights Plain(int width, int rows) => new(Table(rows, width), 0, width, rows);

    public void Dispose()
    {
        view.SafeMemoryMappedViewHandle.ReleasePointer();
        view.Dispose();
        file.Dispose();
    }

    /// <summary>Writes what <see cref="Table"/> reads.</summary>
    public static void Write(BinaryWriter to, ReadOnlySpan<float> values, int width)
    {
        var measures = new float[values.Length / width];
        for (var i = 0; i < measures.Length; i++)
        {
            foreach (var value in values.Slice(i * width, width)) measures[i] = MathF.Max(measures[i], MathF.Abs(value));
            to.Write(measures[i] = MathF.Max(measures[i], 1e-9f) / 127);
        }
        for (var i = 0; i < values.Length; i++) to.Write((sbyte)MathF.Round(values[i] / measures[i / width]));
    }

    /// <summary>Writes what <see cref="Text"/> reads. Numbers begin at fours.</summary>
    public static void Write(BinaryWriter to, string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        to.Write((bytes.Length + 4) / 4 * 4);
        to.Write(bytes);
        for (var i = bytes.Length; i < (bytes.Length + 4) / 4 * 4; i++) to.Write((byte)'\n');
    }
}
