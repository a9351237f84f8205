/*
 * Builds an animated WebP out of picture files by writing the container itself. Encode lets Skia
 * compress each picture, CopyPixels takes the image chunks out of that still file, and Chunk wraps
 * them as a frame. Frames gather in a stream of their own and follow the header chunks, as the
 * header needs the size that is known only after the first picture.
 */
using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.IO;
using SkiaSharp;

namespace Host.Services;

/// <summary>Makes one endless moving picture out of single ones.</summary>
static class AnimatedWebp
{
    const int Quality = 85;

    /// <summary>
    /// Pictures appear in the order given. The rate must be above zero, as it divides.
    /// </summary>
    public static byte[] Encode(IReadOnlyList<string> pictures, double framesPerSecond)
    {
        var frames = new MemoryStream();
        int width = 0, height = 0;
        foreach (var file in pictures)
        {
            using var picture = SKImage.FromEncodedData(file) ?? throw new InvalidDataException($"{Path.GetFileName(file)} is no picture");
            // The first picture sets the size for all, and 0 means that none has been read.
            if (width == 0) (width, height) = (picture.Width, picture.Height);
            if (picture.Width != width || picture.Height != height) throw new InvalidDataException("the pictures differ in size");
            using var still = picture.Encode(SKEncodedImageFormat.Webp, Quality);
            var frame = new MemoryStream();
            frame.Write(new byte[6]); // at the top left
            // The format stores sizes less one: 750 becomes 749, written as ED 02 00.
            frame.Write(ThreeBytes(width - 1));
            frame.Write(ThreeBytes(height - 1));
            // A frame's duration in whole milliseconds: 18 a second gives 55.6, so 56.
            frame.Write(ThreeBytes((int)Math.Round(1000 / framesPerSecond)));
            frame.WriteByte(2); // replaces what was there
            CopyPixels(still.ToArray(), frame);
            Chunk(frames, "ANMF", frame.ToArray());
        }
        if (width == 0) throw new InvalidDataException("no pictures");

        var body = new MemoryStream();
        body.Write("WEBP"u8);
        Chunk(body, "VP8X", [0x12, 0, 0, 0, .. ThreeBytes(width - 1), .. ThreeBytes(height - 1)]); // moving, with alpha
        Chunk(body, "ANIM", new byte[6]); // clear background, endless
        frames.WriteTo(body);
        var whole = new MemoryStream();
        Chunk(whole, "RIFF", body.ToArray());
        return whole.ToArray();
    }

    /// <summary>The parts of a still picture's file that hold its pixels and its alpha.</summary>
    static void CopyPixels(ReadOnlySpan<byte> still, Stream to)
    {
        // The first 12 bytes are "RIFF", the file's length and "WEBP"; chunks follow, each with 8
        // bytes of name and length.
        for (var at = 12; at + 8 <= still.Length;)
        {
            var length = 8 + (int)BinaryPrimitives.ReadUInt32LittleEndian(still[(at + 4)..]);
            // Chunks start at even places: 13 bytes of content make 21 with the head, so the next
            // is 22 further on.
            length += length & 1;
            var name = still.Slice(at, 4);
            if (name.SequenceEqual("ALPH"u8) || name.SequenceEqual("VP8 "u8) || name.SequenceEqual("VP8L"u8)) to.Write(still.Slice(at, Math.Min(length, still.Length - at)));
            at += length;
        }
    }

    static void Chunk(Stream to, string name, byte[] content)
    {
        foreach (var letter in name) to.WriteByte((byte)letter);
        Span<byte> length = stackalloc byte[4];
        BinaryPrimitives.WriteInt32LittleEndian(length, content.Length);
        to.Write(length);
        to.Write(content);
        // The filling byte isn't counted in the length written above, as RIFF demands.
        if ((content.Length & 1) == 1) to.WriteByte(0);
    }

    static byte[] ThreeBytes(int number) => [(byte)number, (byte)(number >> 8), (byte)(number >> 16)];
}
