/*
 * Checks the header of an ASTC file, then unpacks its blocks with AstcBlock into one pixel array,
 * a row of blocks at a time and in parallel. All checks come before the array is made, so the
 * loops can rely on block sizes from 4 to 12 and on enough data.
 */
using System;
using System.IO;
using System.Threading.Tasks;

namespace Engine;

/// <summary>Pictures in ASTC blocks, unpacked in software: few desktop drivers take them as they are.</summary>
public static class AstcFile
{
    const int HeaderLength = 16, BlockLength = 16, LargestSide = 16384;

    public static bool IsAstc(ReadOnlySpan<byte> file) => file.Length >= 4 && file[0] == 0x13 && file[1] == 0xAB && file[2] == 0xA1 && file[3] == 0x5C;

    /// <summary>Bottom row first. From any thread. Throws when header and data don't fit together.</summary>
    public static (uint[] Pixels, int Width, int Height) Decode(byte[] file)
    {
        if (!IsAstc(file) || file.Length < HeaderLength)
            throw new InvalidDataException("not an ASTC file");
        int blockWidth = file[4], blockHeight = file[5];
        int width = file[7] | file[8] << 8 | file[9] << 16, height = file[10] | file[11] << 8 | file[12] << 16;
        if (width is 0 or > LargestSide || height is 0 or > LargestSide)
            throw new InvalidDataException($"Invalid ASTC dimensions: {width}x{height}");
        if (blockWidth is < 4 or > 12 || blockHeight is < 4 or > 12 || file[6] != 1)
            throw new InvalidDataException($"unknown ASTC blocks: {blockWidth}x{blockHeight}x{file[6]}");
        // Rounded up, so a width of 10 in blocks of 4 takes 3 columns.
        int columns = (width + blockWidth - 1) / blockWidth, rows = (height + blockHeight - 1) / blockHeight;
        if (file.Length < HeaderLength + (long)columns * rows * BlockLength)
            throw new InvalidDataException("an ASTC file that ends too early");

        var pixels = new uint[TextureFile.Count(width, height)];
        // Each row of blocks writes only its own pixel lines, so no lock is needed.
        Parallel.For(0, rows, row =>
        {
            // Room for the largest block, 12 by 12; smaller ones use the front part.
            Span<uint> texels = stackalloc uint[144];
            for (int column = 0; column < columns; column++)
            {
                var block = file.AsSpan(HeaderLength + (row * columns + column) * BlockLength, BlockLength);
                new AstcBlock(block, blockWidth, blockHeight).Decode(texels);
                // Blocks at the right edge may reach past the picture; only the part inside is
                // copied.
                int left = column * blockWidth, count = Math.Min(blockWidth, width - left);
                for (int y = 0; y < blockHeight && row * blockHeight + y < height; y++)
                    texels.Slice(y * blockWidth, count).CopyTo(pixels.AsSpan((height - 1 - row * blockHeight - y) * width + left, count));
            }
        });
        return (pixels, width, height);
    }
}
