/*
 * Steps time forward and checks widgets that change by themselves: a world label fitted to the
 * screen, a text that waits before it scrolls, and a picture book driven by a frame number. The
 * label and the book are put together on an inactive object and activated only when their fields
 * are set, so they start with complete values. The tests then read the state after a known time or
 * number of frames.
 */
using System.Linq;
using System.Numerics;

namespace HotUpdate.Tests;

/// <summary>Texts and pictures that change from frame to frame.</summary>
public class MovingWidgetTests : WidgetTest
{
    /// <summary>Tenths of a second.</summary>
    static void Pass(int tenths)
    {
        for (int i = 0; i < tenths; i++)
            Loop.Frame(0.1);
    }

    [Fact]
    public void A_text_of_the_scene_shrinks_to_the_screen_and_stands_at_its_upper_left()
    {
        BeginCanvas();
        var camera = new SceneObject("eye") { Tag = "MainCamera" }.Add<Camera>();
        camera.Transform.Position = new(0, 0, -10);
        var sign = new SceneObject("sign", null, ui: true);
        sign.SetActive(false);
        var text = sign.Add<WorldLabel>();
        text.Text = "Too long for the screen";
        var helper = sign.Add<TextSizeHelper>();
        (helper.offsetLeft, helper.offsetRight, helper.offsetTop) = (20, 30, 40);
        helper.originalOffset = helper.offset = new(Screen.Width / 2, Screen.Height / 2, 30);
        sign.SetActive(true);
        // The place is found only after some frames; the limit of 120 keeps a failure from looping
        // forever.
        for (int i = 0; i < 120 && !helper.gotPos; i++)
            Frame();
        Assert.True(helper.gotPos);
        Assert.InRange(text.FontSize, helper.minFontSize, 99);
        Frame(2);
        // The bounds must keep the offsets of 20 on the left and 30 on the right, with one pixel
        // of tolerance. The lower limit of 0.8 shows that the text was not shrunk more than
        // needed.
        Assert.InRange(helper.minBound.X, 19, 21);
        Assert.InRange(helper.maxBound.X, Screen.Width * 0.8f, Screen.Width - 29);
    }

    [Fact]
    public void A_text_stays_hidden_then_stands_then_runs()
    {
        BeginCanvas();
        var text = Show("""
            { "rect": { "size": [300, 40] }, "components": [{ "type": "Label", "Text": "a long title" },
              { "type": "TextScrollHelper", "scroll": [0.5, 2, 0, 1], "scrollStable": [0, 1, 0, 1], "needReset": true, "timer": 1, "timerOffset": 0.5 }] }
            """).Get<TextScrollHelper>();
        (float, Vector4, bool) Now() => (text.mat.GetFloat("_ScrollTimer"), text.mat.GetVector("_ScrollParams"), text.Transform.LocalScale == Vector3.One);
        // The checks fall at 0.3, 0.7 and 1.5 seconds in all. The text is hidden at the first,
        // stands with the scrollStable numbers at the second and runs with those of scroll at the
        // third.
        Pass(3);
        Assert.Equal((1f, text.scrollStable, false), Now());
        Pass(4);
        Assert.Equal((1f, text.scrollStable, true), Now());
        Pass(8);
        var (time, numbers, _) = Now();
        Assert.InRange(time, 1.3f, 1.6f);
        Assert.Equal(text.scroll, numbers);
    }

    /// <summary>
    /// Boundaries lie at 0, 10 and so on up to 130, and the four pictures repeat: 45 is in segment
    /// 4, and 4 modulo 4 gives picture 0. 135 is past the last boundary, so picture 2, set by
    /// SetTex, stays.
    /// </summary>
    [Theory]
    [InlineData(5, 0)]
    [InlineData(15, 1)]
    [InlineData(35, 3)]
    [InlineData(45, 0)]
    [InlineData(20, 2)]
    [InlineData(135, 2)]
    public void A_flip_book_turns_at_its_boundaries(float frame, int picture)
    {
        BeginCanvas();
        var holder = Show("""{ "rect": {}, "components": ["Image"] }""");
        holder.SetActive(false);
        var book = holder.Add<ImageAnimation>();
        (book.image, book.texs, book.segments) = (holder.Get<Image>(), [.. Enumerable.Range(0, 4).Select(_ => new Texture2D(2, 2))], [.. Enumerable.Range(0, 14).Select(i => i * 10)]);
        holder.SetActive(true);
        book.SetTex(2);
        book.frame = frame;
        Frame();
        Assert.Same(book.texs[picture], book.image.OverrideSprite.Texture);
        // At totalFrame the book starts over, so one frame later the number is exactly 0.
        book.frame = book.totalFrame;
        Frame();
        Assert.Equal(0, book.frame);
    }
}
