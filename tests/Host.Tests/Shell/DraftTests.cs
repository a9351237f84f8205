/*
 * Checks that unsent words of a chat outlive their page and their store, and that PhotoPicker
 * refuses files that don't hold a whole picture. Both tests write to a temporary folder that
 * xunit's new instance for each test creates and Dispose deletes. Open ties a new TextField to a
 * place in Drafts, and opening a KeyValueStore again on the same folder plays the restart.
 */
using System;
using System.IO;
using System.Linq;
using Host.Bridge;
using Host.Pages;
using Host.Shell;
using SkiaSharp;
using Xunit;

namespace Host.Tests.Shell;

public sealed class DraftTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("drafts").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    static TextField Open(Drafts drafts, string place = "me chat mina")
    {
        var field = new TextField(oneLine: false);
        drafts.Follow(field, place);
        return field;
    }

    [Fact]
    public void Words_are_there_again_until_they_have_arrived()
    {
        using (var store = new KeyValueStore(folder))
        {
            var drafts = new Drafts(store);
            var field = Open(drafts);
            field.Insert("hello");
            var sent = drafts.Send("me chat mina");
            Assert.Equal("", field.Text);
            field.Insert("and");
            // Refused, after the page has been opened anew.
            field = Open(drafts);
            Assert.Equal("and", field.Text);
            // The refusal reaches the field opened last, though another was open when the words
            // were sent; they go back in front of the newer ones, on a line of their own.
            sent(false);
            Assert.Equal("hello\nand", field.Text);
            Assert.Equal("", Open(drafts, "me chat theo").Text);
        }
        using (var store = new KeyValueStore(folder))
        {
            var drafts = new Drafts(store);
            Assert.Equal("hello\nand", Open(drafts).Text);
            // Calling the result with true says the words have arrived, so the next store finds
            // none.
            drafts.Send("me chat mina")(true);
        }
        using (var store = new KeyValueStore(folder))
            Assert.Equal("", Open(new(store)).Text);
    }

    [Fact]
    public void Only_pictures_that_can_be_shown_are_chosen()
    {
        string Write(string name, byte[] bytes)
        {
            var file = Path.Combine(folder, name);
            File.WriteAllBytes(file, bytes);
            return file;
        }
        using var drawn = new SKBitmap(300, 200);
        // Noise hardly compresses, so half of either file ends in the middle of the pixels, with
        // the header intact.
        new Random(1).NextBytes(drawn.GetPixelSpan());
        byte[] png = drawn.Encode(SKEncodedImageFormat.Png, 100).ToArray(), jpeg = drawn.Encode(SKEncodedImageFormat.Jpeg, 90).ToArray();
        Assert.Null(PhotoPicker.Problem(Write("a.png", png)));
        Assert.Null(PhotoPicker.Problem(Write("a.jpg", jpeg)));
        Assert.NotNull(PhotoPicker.Problem(Write("text.png", "no picture"u8.ToArray())));
        Assert.NotNull(PhotoPicker.Problem(Write("cut.png", [.. png.Take(png.Length / 2)])));
        Assert.NotNull(PhotoPicker.Problem(Write("cut.jpg", [.. jpeg.Take(jpeg.Length / 2)])));
    }
}
