/*
 * Tests the bubble prefab that shows a post: its text, picture, frame, activity, voice state and
 * play button. The constructor makes a new bubble for each test and runs one frame before it is
 * used. Pictures come from a local PictureServer whose delay lets a test put a late answer behind
 * a newer wish. Frames run faster than real time, so tests that wait for a download either poll
 * with Until or sleep between frames.
 */
using System.Collections.Generic;
using System.Linq;

namespace HotUpdate.Tests.Avatar;

public class PostBubbleTests : WidgetTest
{
    readonly ShowoffBubble3Mono bubble;

    public PostBubbleTests()
    {
        BeginCanvas();
        bubble = ResourcesMgr.InstantiateSync(UITypeConst.Folder + "commonItem/Bubble/ShowOffBubble3.prefab").Get<ShowoffBubble3Mono>();
        Frame();
    }

    /// <summary>
    /// Keywords get a size tag, and a "&lt;" from the post is wrapped in noparse so that it stays
    /// text. Next to Chinese characters a keyword also gets spaces. "size" is among the keywords to
    /// show that the tags added for "walk" aren't searched themselves.
    /// </summary>
    [Theory]
    [InlineData("a walk?", "a <size=32>walk</size>?")]
    [InlineData("<b>walk", "<noparse><</noparse>b><size=32>walk</size>")]
    [InlineData("去walk吧", "去 <size=32>walk</size> 吧")]
    [InlineData("", "")]
    public void Keywords_are_larger_and_tags_stay_text(string text, string marked)
    {
        bubble.SetText(text, ["walk", "size"]);
        Assert.Equal(marked, bubble.viewRef.RecScrollText.Text);
        // The voice hint takes the place of the words when the text is empty.
        Assert.Equal(text == "", bubble.viewRef.CenterOnlyVoiceHint.ActiveSelf);
    }

    [Fact]
    public void A_post_without_words_shows_that_it_has_a_voice()
    {
        new ShowOffBubble { bubbleObject = bubble.SceneObject }.SetShowData(new(), false, false, true);
        Assert.True(bubble.viewRef.CenterOnlyVoiceHint.ActiveSelf);
    }

    /// <summary>
    /// A short text, marked by 0 lines, leaves the window at its full height. A longer one shrinks
    /// it to whole lines, so that no line is cut in half.
    /// </summary>
    [Theory]
    [InlineData("a walk?", 0)]
    [InlineData("learned to whistle with a blade of grass today and am quite proud of it", 3)]
    [InlineData("learned to whistle with a blade of grass today, then my neighbour came and asked whether I could please learn something else", 3)]
    public void Of_a_long_text_whole_lines_show(string text, int lines)
    {
        bubble.SetText(text, ["whistle"]);
        bubble.ChangeBubbleType(ShowOffBubbleType.OnlyText);
        bubble.SetScrollText(false, true);
        Frame(2);
        var (words, window) = (bubble.viewRef.RecScrollText, bubble.viewRef.ScrollTextRect);
        // The height of three lines is taken from the text's own layout: its preferred height
        // times 3, divided by the number of lines.
        float fits = lines == 0 ? bubble.noPicTextAreaSize.Y : words.PreferredHeight * lines / words.Layout.Lines.Count;
        Assert.Equal(fits, window.Size.Y, 3f);
        Assert.Equal(0, bubble.viewRef.ScrollText.VerticalNormalizedPosition, 2f);
    }

    /// <summary>
    /// Sides keep their ratio: 640 by 480 at a height of 320 is 320 * 640 / 480 = 426.67 wide. That
    /// figure is rounded, so the width has a tolerance while the height must match exactly.
    /// </summary>
    [Theory, InlineData(640, 480, 426.67f, 320), InlineData(480, 640, 240, 320), InlineData(500, 500, 240, 240)]
    public void Pictures_keep_their_shape(int width, int height, float shownWidth, float shownHeight)
    {
        using var server = new PictureServer { File = new Texture2D(width, height).EncodePng() };
        bubble.SetImg(server.Address + "a.png");
        Until(() => !bubble.viewRef.PicLoading.ActiveSelf);
        Assert.Equal((shownWidth, shownHeight), (bubble.viewRef.Img.Rect.Size.X, bubble.viewRef.Img.Rect.Size.Y), (a, b) => System.MathF.Abs(a.Item1 - b.Item1) < .01f && a.Item2 == b.Item2);
    }

    [Fact]
    public void A_picture_of_the_post_before_never_appears()
    {
        using var server = new PictureServer { File = new Texture2D(8, 8).EncodePng(), DelayMilliseconds = 50 };
        bubble.SetImg(server.Address + "old.png");
        // From here on the picture asked for belongs to an earlier post, and its answer must be
        // ignored.
        bubble.UpdateVersion();
        // Without this wait the request might not have left yet, and the test would prove nothing.
        Until(() => server.Asked.Count > 0);
        // Sleeping gives at least 100 ms of real time, twice the server's delay, so the old answer
        // has time to arrive. The loading sign must outlast it.
        for (int i = 0; i < 100; i++)
        {
            Frame();
            System.Threading.Thread.Sleep(1);
        }
        Assert.True(bubble.viewRef.PicLoading.ActiveSelf);
    }

    [Fact]
    public void Frame_and_activity_are_those_that_were_wanted_last()
    {
        using var slow = new PictureServer { File = new Texture2D(8, 8).EncodePng(), DelayMilliseconds = 100 };
        using var fast = new PictureServer { File = new Texture2D(16, 8).EncodePng() };
        Frame();
        bubble.SetTheme("#FD9BDC", slow.Address + "frame.png", "");
        bubble.SetActivity(new() { activityId = "1", nameText = "old", iconUrl = slow.Address + "icon.png" }, "");
        // Both old requests, frame and icon, have to be under way before the newer wishes come.
        Until(() => slow.Asked.Count == 2);
        bubble.SetTheme("", "", "#FD9BDC");
        // This theme names no file, so its frame is there at once and can be remembered for the
        // comparison below.
        var frame = bubble.viewRef.Bg.Sprite;
        bubble.SetActivity(new() { activityId = "2", nameText = "new", iconUrl = fast.Address + "icon.png" }, "");
        Until(() => slow.Steps == 4 && bubble.viewRef.EventTitle.ActiveSelf);
        // Gives a late answer some frames in which it could wrongly take over.
        Frame(20);
        Assert.True(frame == bubble.viewRef.Bg.Sprite);
        // The fast server's icon is 16 wide and the slow one's 8, so the width tells which of them
        // is shown.
        Assert.Equal(16, bubble.viewRef.EventPic.Sprite.Texture.Width);
        bubble.SetActivity(null, "");
        Frame(20);
        Assert.False(bubble.viewRef.EventTitle.ActiveSelf);
    }

    [Fact]
    public void The_text_runs_along_with_the_voice()
    {
        bubble.SetText(string.Concat(Enumerable.Repeat("a long way to go ", 30)), []);
        Frame(2);
        bubble.Play(1);
        Assert.True(bubble.viewRef.StatePlayIcon.ActiveSelf);
        var places = new List<float>();
        for (int i = 0; i < 40; i++)
        {
            Frame();
            places.Add(bubble.viewRef.ScrollText.VerticalNormalizedPosition);
        }
        // The voice lasts one second. The fifteenth frame lies about halfway through it, and by
        // the fortieth the text has reached its end at 0.
        Assert.InRange(places[14], .4f, .6f);
        Assert.Equal(0, places[^1]);
        Assert.True(bubble.viewRef.StateIcon.ActiveSelf);
    }

    /// <summary>
    /// A tap in each of 18 frames may count twice. If the first counts at once, the pause is 9 to
    /// 17 frames: with 8 the taps of frames 1, 9 and 17 would all count.
    /// </summary>
    [Fact]
    public void The_button_waits_a_moment_between_taps()
    {
        int taps = 0;
        bubble.SetPlayClick(_ => taps++);
        for (int i = 0; i < 18; i++)
        {
            Frame();
            bubble.viewRef.BtnPlay.OnClick.Invoke();
        }
        Assert.Equal(2, taps);
    }

    /// <summary>
    /// A known mood brings its own button colour, another valid colour is used as it is, and text
    /// that is no colour falls back to a default.
    /// </summary>
    [Theory, InlineData("#FD9BDC", "#F08FAEFF"), InlineData("#123456", "#123456FF"), InlineData("nonsense", "#59FFA8FF")]
    public void The_frame_follows_the_mood(string color, string button)
    {
        bubble.SetNormalTheme(color);
        Assert.Equal(button, bubble.viewRef.BtnPlayBg.Color.ToHex());
        Assert.NotNull(bubble.viewRef.Bg.Sprite);
    }
}
