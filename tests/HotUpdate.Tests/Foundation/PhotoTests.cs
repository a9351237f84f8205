/*
 * Checks two ways of composing pictures by comparing single pixels: a photo pasted through a
 * shader onto a transparent square, and one texture laid over another. Plain makes inputs of one
 * color, so an expected pixel follows from its position alone. The class fixture gives the tests a
 * shared HiddenWindow.
 */
using System;
using System.IO;
using System.Numerics;

namespace HotUpdate.Tests;

public class PhotoTests : RunningTest, IClassFixture<HiddenWindow>
{
    /// <summary>
    /// The highest byte of the color is its alpha, so 0 is fully transparent.
    /// </summary>
    static Texture2D Plain(int width, int height, uint color)
    {
        var texture = new Texture2D(width, height);
        Array.Fill(texture.Pixels, color);
        texture.Apply();
        return texture;
    }

    [Fact]
    public void A_framed_photo_stands_in_the_middle_of_a_transparent_square()
    {
        string shader = Path.Combine("resources", "photo_frame_paster.shader");
        // The shader is copied from the repository into the runtime's packaged folder before
        // PhotoPaster is called.
        Directory.CreateDirectory(Path.Combine(Runtime.PackagedFolder, "resources"));
        File.Copy(Path.Combine(Repository(), "content", "assets", shader), Path.Combine(Runtime.PackagedFolder, shader));

        string file = MonoUtility.PhotoPaster(Plain(300, 200, 0), Plain(10, 10, 0xFF2040FF), new Vector4(300, 200, 0, 0));
        var (pixels, width, height) = TextureFile.DecodePixels(File.ReadAllBytes(file));
        Assert.Equal((400, 400), (width, height));
        // In a 400 square a 300 by 200 photo starts at 50 and 100 and ends at 349 and 299. The
        // points lie just inside and just outside these edges.
        foreach (var (x, y, expected) in new[] { (49, 200, 0u), (50, 200, 0xFF2040FF), (349, 299, 0xFF2040FF), (350, 200, 0u), (200, 99, 0u), (200, 100, 0xFF2040FF) })
            Assert.Equal(expected.ToString("X8"), pixels[y * 400 + x].ToString("X8"));
    }

    [Fact]
    public void Pictures_are_laid_over_each_other_in_the_middle()
    {
        var wide = Plain(100, 50, 0xFF0000FF);
        var result = MonoUtility.CombineTexture(wide, Plain(50, 100, 0x80FF0000));
        // The result takes the larger width and the larger height, 100 by 100. The wide picture
        // then fills rows 25 to 74 and the tall one columns 25 to 74.
        Assert.Equal((100, 100), (result.Width, result.Height));
        Assert.Equal(0xFF0000FF, result.Pixels[50 * 100 + 10]);
        Assert.Equal(0u, result.Pixels[0]);
        // Both pictures meet here. Alpha 0x80 is 128 of 255, so each contributes about half.
        var mixed = Color.Unpack(result.Pixels[50 * 100 + 50]);
        Assert.Equal((0.5f, 0.5f), (MathF.Round(mixed.R, 1), MathF.Round(mixed.B, 1)));
    }

    /// <summary>
    /// Climbs from the test's output folder until the solution file is found, so the tests must run
    /// from somewhere beneath it.
    /// </summary>
    static string Repository()
    {
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Kivoro.slnx")))
            folder = Path.GetDirectoryName(folder);
        return folder;
    }
}
