/*
 * Reads and writes a container file laid out as leading bytes, a mark, the table's length, the
 * table and then the assets end to end. The constructor checks and reads the table once; Open then
 * hands out streams that read their own stretch through the one shared file handle. The Bundle
 * must therefore stay undisposed as long as any of these streams is read. Write produces the same
 * layout, so a change to one side needs the other.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Text;
using Microsoft.Win32.SafeHandles;

namespace Engine;

/// <summary>A file of assets: a few leading bytes, a table of contents, then the assets as they are. Reads from any thread.</summary>
public sealed class Bundle : IDisposable
{
    const uint Magic = 0x3142_4B50;

    readonly SafeFileHandle file;
    readonly Dictionary<string, (long Offset, int Length)> contents = new(StringComparer.Ordinal);

    /// <param name="offset">How many bytes stand before the contents.</param>
    public Bundle(string path, int offset)
    {
        file = File.OpenHandle(path, FileMode.Open, FileAccess.Read, FileShare.Read, FileOptions.RandomAccess);
        try
        {
            var head = new byte[8];
            if (RandomAccess.Read(file, head, offset) != 8 || BitConverter.ToUInt32(head) != Magic)
                throw new InvalidDataException($"{Path.GetFileName(path)} is no bundle");
            int length = BitConverter.ToInt32(head, 4);
            // The length is checked before memory is taken for it. With -1 the table gets 0 bytes,
            // the lengths differ and the file is refused.
            var table = new byte[length >= 0 && length <= RandomAccess.GetLength(file) ? length : 0];
            if (table.Length != length || RandomAccess.Read(file, table, offset + 8) != table.Length)
                throw new InvalidDataException($"{Path.GetFileName(path)} is cut off");
            using var r = new BinaryReader(new MemoryStream(table), Encoding.UTF8);
            // Places in the table count from the first asset byte. With offset 16 and a table of
            // 100 bytes, start is 124, and an asset at 10 lies at 134.
            long start = offset + 8 + table.Length;
            for (int i = r.ReadInt32(); i > 0; i--)
                contents[r.ReadString()] = (start + r.ReadInt64(), r.ReadInt32());
        }
        catch (Exception e)
        {
            // A constructor that throws leaves the caller nothing to dispose, so the handle is
            // closed here.
            file.Dispose();
            if (e is EndOfStreamException or FormatException)
                throw new InvalidDataException($"{Path.GetFileName(path)} is damaged", e);
            throw;
        }
    }

    public Stream Open(string asset) => contents.TryGetValue(asset, out var place)
        ? new Part(file, place.Offset, place.Length)
        : throw new FileNotFoundException($"no {asset} in its bundle");

    public void Dispose() => file.Dispose();

    sealed class Part(SafeFileHandle file, long start, int length) : Stream
    {
        public override bool CanRead => true;
        public override bool CanSeek => true;
        public override bool CanWrite => false;
        public override long Length => length;
        public override long Position { get; set; }

        public override int Read(Span<byte> buffer)
        {
            // Keeps a read inside its asset: at 90 of 100 with room for 32 it asks for 10, and at
            // the end for 0.
            int count = (int)Math.Clamp(length - Position, 0, buffer.Length);
            int read = RandomAccess.Read(file, buffer[..count], start + Position);
            // Bytes were due by the table but the file has ended; returning 0 would pass for a
            // normal end.
            if (read == 0 && count > 0)
                throw new EndOfStreamException("a bundle is cut off");
            Position += read;
            return read;
        }

        public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));

        public override long Seek(long offset, SeekOrigin origin) =>
            Position = offset + (origin == SeekOrigin.Begin ? 0 : origin == SeekOrigin.End ? length : Position);

        public override void Flush() { }
        public override void SetLength(long value) => throw new NotSupportedException();
        public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();
    }

    public static void Write(Stream to, int offset, IReadOnlyList<(string Path, byte[] Bytes)> assets)
    {
        for (int i = 0; i < offset; i++)
            to.WriteByte((byte)(i * 73 + 41));
        using var table = new MemoryStream();
        // The table is built in memory first because its length goes before it in the file.
        using (var w = new BinaryWriter(table, Encoding.UTF8, leaveOpen: true))
        {
            w.Write(assets.Count);
            long at = 0;
            foreach (var (path, bytes) in assets)
            {
                w.Write(path);
                w.Write(at);
                w.Write(bytes.Length);
                // Sizes of 10 and 20 give places 0 and 10, which hold only if the bytes follow in
                // list order.
                at += bytes.Length;
            }
        }
        to.Write(BitConverter.GetBytes(Magic));
        to.Write(BitConverter.GetBytes((int)table.Length));
        table.WriteTo(to);
        foreach (var (_, bytes) in assets)
            to.Write(bytes);
    }
}
