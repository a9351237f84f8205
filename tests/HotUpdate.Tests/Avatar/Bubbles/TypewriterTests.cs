/*
 * Feeds growing, shrinking and corrected text to a ShowOffTypewriter and checks what it has typed
 * after some frames. The constructor opens the canvas first, puts an image behind, then
 * instantiates the prefab and hangs it on the common layer. The tests set writer.Text, let frames
 * pass and compare Typed with the last line that GetTextWithinWidth yields for a width of 327.
 */
using System;
using System.IO;
using System.Linq;

namespace HotUpdate.Tests.Avatar;

public class TypewriterTests : WidgetTest, IClassFixture<HiddenWindow>
{
    readonly ShowOffTypewriter writer;

    public TypewriterTests()
    {
        BeginCanvas();
        new SceneObject("paper", Panels.CommonLayer, ui: true).Add<Image>().Rect.SizeDelta = new(750, 700);
        writer = ResourcesMgr.InstantiateSync(UITypeConst.Folder + "parts/ShowOffTypewriter.prefab").Get<ShowOffTypewriter>();
        writer.Transform.SetParent(Panels.CommonLayer, keepWorld: false);
    }

    string Typed => writer.viewRef.CurText.GetText();

    [Fact]
    public void Full_lines_rise_while_the_last_is_typed()
    {
        const string text = "I walked along the river today and a duck followed me all the way home, quacking 🦆🦆 as if I owed it bread";
        for (int i = 0; i < 16; i++)
        {
            // The text is 107 UTF-16 units long, so it is whole from i = 10 on, and the later
            // rounds just give the typing time to catch up. The cuts at 80 and 90 fall on either
            // side of the two ducks (units 81 to 84), so none splits a surrogate pair.
            writer.Text = text[..Math.Min(text.Length, (i + 1) * 10)];
            Frame(15);
            if (Environment.GetEnvironmentVariable("KIVORO_PICTURES") is { Length: > 0 } folder)
                File.WriteAllBytes(Path.Combine(folder, $"typed{i:00}.png"), Drawing.TakePicture(null, null).EncodePng());
        }
        var lines = writer.GetTextWithinWidth(text, 327);
        Assert.InRange(lines.Count, 4, 8);
        Assert.Equal(text, string.Concat(lines));
        // A line that began with a low surrogate would mean that wrapping had cut an emoji in two.
        Assert.DoesNotContain(lines, l => char.IsLowSurrogate(l[0]));
        Assert.Equal(lines[^1], Typed);

        writer.Text = "";
        Frame();
        Assert.Equal("", Typed);
        Assert.DoesNotContain(writer.GetAllInChildren<ShowOffTypewriterItem>(true), i => i.GetText() != "");
        Assert.Empty(Errors);
    }

    [Fact]
    public void What_is_taken_back_or_put_right_shows_at_once()
    {
        const string text = "I walked along the river today and a duck followed me all the way home, quacking";
        void Write(string whole, int frames)
        {
            writer.Text = whole;
            Frame(frames);
            Assert.Equal(writer.GetTextWithinWidth(whole, 327)[^1], Typed);
        }
        Write("I walked", 60);
        Write("I walke", 40);
        Write("I talke", 40);
        Write("I talked along the river today and a duck", 240);
        Write(text, 300);
        // Runs 80, 73, 66 and so on down to 3, so the text is never empty here and shrinks back
        // across line breaks on the way.
        for (int length = text.Length; length > 0; length -= 7)
            Write(text[..length], 40);
        Write(text, 400);
        Assert.Empty(Errors);
    }
}
