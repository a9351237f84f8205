/*
 * Writes a clip to a compact binary stream and reads it back. Write and Read mirror each other
 * value by value: mark, length, loop flag, table of names, events, then tracks with either samples
 * or curves. Nothing in the stream labels its values, so a change on one side needs the same
 * change on the other. Tracks name their path and property by position in the table. Samples are
 * rounded to 16 bits, while curve keys keep their exact bytes.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>The compact form of a clip: names once, samples as 16 bits between each number's least and greatest value.</summary>
public static class ClipFile
{
    const uint Magic = 0x3150_4C43;

    /// <summary>
    /// Fewer than four bytes give false instead of an exception, so any content can be asked about.
    /// </summary>
    public static bool IsBinary(ReadOnlySpan<byte> bytes) => bytes.Length >= 4 && MemoryMarshal.Read<uint>(bytes) == Magic;

    public static void Write(AnimationClip clip, Stream stream)
    {
        // The stream stays the caller's: disposing the writer flushes it but leaves it open.
        using var w = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        w.Write(Magic);
        w.Write(clip.Length);
        w.Write(clip.Loop);
        var names = new List<string>();
        // This first pass only fills the table, which must be complete before it is written. The
        // Index calls in the track loop below then find each name and add none.
        foreach (var track in clip.Tracks)
        {
            Index(names, track.Path);
            Index(names, track.Property);
        }
        w.Write(names.Count);
        foreach (var name in names)
            w.Write(name);
        w.Write(clip.Events.Count);
        foreach (var e in clip.Events)
        {
            w.Write(e.Time);
            w.Write(e.Function);
            // The writer takes no null, so "" stands for it. Read turns "" back into null, which
            // means an empty argument also returns as null.
            w.Write(e.Argument ?? "");
        }
        w.Write(clip.Tracks.Count);
        foreach (var track in clip.Tracks)
        {
            // Positions take 16 bits, so the table must not hold more than 65536 different names.
            w.Write((ushort)Index(names, track.Path));
            w.Write((ushort)Index(names, track.Property));
            w.Write((byte)track.Kind);
            w.Write((byte)track.Width);
            w.Write(track.Samples != null);
            if (track.Samples != null)
                WriteSamples(w, track);
            else
                foreach (var curve in track.Curves)
                    WriteCurve(w, curve);
        }
    }

    /// <summary>
    /// Gives the name's position and appends the name if it is new. The list only grows at its end,
    /// so positions once given stay right.
    /// </summary>
    static int Index(List<string> names, string name)
    {
        int at = names.IndexOf(name);
        if (at >= 0)
            return at;
        names.Add(name);
        return names.Count - 1;
    }

    /// <summary>
    /// Goes number by number, not moment by moment, so that each of the track's numbers gets its
    /// own range. With a range of 2 to 4, the sample 3 is stored as 32768 and comes back as about
    /// 3.00002.
    /// </summary>
    static void WriteSamples(BinaryWriter w, ClipTrack track)
    {
        int count = track.Samples.Length / track.Width;
        w.Write(track.Rate);
        w.Write(count);
        for (int k = 0; k < track.Width; k++)
        {
            float min = float.MaxValue, max = float.MinValue;
            for (int i = k; i < track.Samples.Length; i += track.Width)
            {
                min = MathF.Min(min, track.Samples[i]);
                max = MathF.Max(max, track.Samples[i]);
            }
            w.Write(min);
            w.Write(max);
            // A number that never changes is stored as its range alone, which also avoids dividing
            // by 0. ReadSamples makes the same test; if the two differed, all that follows would
            // be read from the wrong place.
            if (max > min)
                for (int i = k; i < track.Samples.Length; i += track.Width)
                    w.Write((ushort)MathF.Round((track.Samples[i] - min) / (max - min) * 65535));
        }
    }

    static void WriteCurve(BinaryWriter w, AnimationCurve curve)
    {
        w.Write((byte)curve.Before);
        w.Write((byte)curve.After);
        w.Write(curve.Keys.Count);
        // The keys go out as they lie in memory, so the fields of CurveKey, their order and their
        // size are part of the format.
        w.Write(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(curve.Keys)));
    }

    public static AnimationClip Read(byte[] bytes)
    {
        using var r = new BinaryReader(new MemoryStream(bytes), Encoding.UTF8);
        if (r.ReadUInt32() != Magic)
            throw new InvalidDataException("not an animation");
        // Initialisers and arguments are evaluated in the order they are written, and each reads
        // from the stream. Reordering them here or in the events below would mix up the values.
        var clip = new AnimationClip { Length = r.ReadSingle(), Loop = r.ReadBoolean() };
        var names = new string[Count(r)];
        for (int i = 0; i < names.Length; i++)
            names[i] = r.ReadString();
        for (int i = Count(r); i > 0; i--)
            clip.Events.Add(new(r.ReadSingle(), r.ReadString(), r.ReadString() is { Length: > 0 } argument ? argument : null));
        for (int i = Count(r); i > 0; i--)
        {
            string path = names[r.ReadUInt16()], property = names[r.ReadUInt16()];
            var kind = (TrackKind)r.ReadByte();
            int width = r.ReadByte();
            // A value travels as a Vector4, so four numbers are the most, and ClipTrack divides by
            // the width, so it can't be 0.
            if (width is < 1 or > 4)
                throw new InvalidDataException("damaged animation");
            clip.Tracks.Add(r.ReadBoolean() ? ReadSamples(r, path, kind, property, width) : ReadCurves(r, path, kind, property, width));
        }
        return clip;
    }

    static ClipTrack ReadSamples(BinaryReader r, string path, TrackKind kind, string property, int width)
    {
        float rate = r.ReadSingle();
        var samples = new float[Count(r) * width];
        for (int k = 0; k < width; k++)
        {
            float min = r.ReadSingle(), max = r.ReadSingle();
            // Fills every width-th place from k on, the same path that WriteSamples took.
            for (int i = k; i < samples.Length; i += width)
                samples[i] = max > min ? min + r.ReadUInt16() * (max - min) / 65535 : min;
        }
        return new(path, kind, property, width, rate, samples);
    }

    static ClipTrack ReadCurves(BinaryReader r, string path, TrackKind kind, string property, int width)
    {
        var curves = new AnimationCurve[width];
        for (int i = 0; i < width; i++)
        {
            curves[i] = new() { Before = (WrapMode)r.ReadByte(), After = (WrapMode)r.ReadByte() };
            var keys = new CurveKey[Count(r)];
            // Throws when the stream ends too early, instead of leaving the remaining keys at
            // zero.
            r.BaseStream.ReadExactly(MemoryMarshal.AsBytes(keys.AsSpan()));
            curves[i].Keys.AddRange(keys);
        }
        return new(path, kind, property, curves);
    }

    /// <summary>
    /// Checks a count before an array is made from it. In a file of 1000 bytes, -1 or 1001 ends in
    /// an exception instead of a bad or huge allocation.
    /// </summary>
    static int Count(BinaryReader r)
    {
        int count = r.ReadInt32();
        if (count < 0 || count > r.BaseStream.Length)
            throw new InvalidDataException("damaged animation");
        return count;
    }
}
