/*
 * Compares the pixels AstcFile.Decode gives for a small sample with known colours, and expects
 * InvalidDataException for pictures whose headers claim impossible sizes.
 */
using System;
using System.IO;
using Xunit;

namespace Engine.Tests;

public class AstcTests
{
    /// <summary>16 x 10 in blocks of 8 x 5: one colour, gradients, transparency, two colours mixed.</summary>
    const string Sample =
        "E6uhXAgFARAAAAoAAAEAAPz9////////yMhaWh4e//9CgP//AQAAAMBoAQAnJycnsgQBRUAATkJHCEqrGPHbpGUAgf4B/gEBAAAAMWPGjBg=";

    [Fact]
    public void Blocks_become_pixels_from_the_bottom_row_up()
    {
        var (pixels, width, height) = AstcFile.Decode(Convert.FromBase64String(Sample));
        Assert.Equal((16, 10), (width, height));
        // Pixels are 0xAABBGGRR and row 0 is the bottom one, so (15, 8) is index 8 * 16 + 15 =
        // 143. Hex text makes a failure readable as a colour.
        foreach (var (x, y, expected) in new[]
        {
            (2, 7, 0xFF1E5AC8), (0, 0, 0xFF00FF00), (7, 4, 0xFFC920DF), (15, 8, 0xB40000FF), (9, 1, 0xFF00FFFF), (12, 2, 0xFF800040),
        })
            Assert.Equal(expected.ToString("X8"), pixels[y * 16 + x].ToString("X8"));
    }

    /// <summary>
    /// Byte 4 is the block width, and ASTC has none below 4. Bytes 7 to 9 are the picture's width,
    /// lowest first: 0 in byte 7 makes it 0, and 200 in byte 9 makes it 200 * 65536 + 16 =
    /// 13107216.
    /// </summary>
    [Theory]
    [InlineData(4, 3)]
    [InlineData(7, 0)]
    [InlineData(9, 200)]
    public void A_header_that_lies_is_refused(int at, byte value)
    {
        byte[] file = Convert.FromBase64String(Sample);
        file[at] = value;
        Assert.Throws<InvalidDataException>(() => AstcFile.Decode(file));
    }

    /// <summary>A PNG of 118 bytes that claims 65536 x 65536.</summary>
    [Fact]
    public void A_picture_that_claims_more_pixels_than_fit_is_refused()
    {
        // 65536 x 65536 is 2^32, which wraps to 0 in 32 bits, so the size can't be judged by a
        // 32-bit product.
        const string Claim = "iVBORw0KGgoAAAANSUhEUgABAAAAAQAAAQAAAABE/w1OAAAAJ0lEQVR42u3BMQEAAADCoPVPbQwfoAAAAAAAAAAAAAAAAAAAAIC/AUACAAFZrYGoAAAAAElFTkSuQmCC";
        Assert.Contains("65536", Assert.Throws<InvalidDataException>(() => TextureFile.DecodePixels(Convert.FromBase64String(Claim))).Message);
    }
}
