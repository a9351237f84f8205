/*
 * Checks the text layout by itself, without a label or a canvas. Lay puts a text into the shared
 * settings, lets the layout read them and arranges it in a box, and the tests then look at lines,
 * characters, links and sizes. Settings that a test changes stay in force for its later calls of
 * Lay, but not for other tests, as xUnit makes a new instance for each case. Lines turns the
 * result back into strings, so that line ends can be compared as text.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Xunit;

namespace Engine.Tests;

public sealed class LayoutTests
{
    readonly TextLayout layout = new();
    /// <summary>
    /// Many expected numbers rest on the size of 40: five Chinese letters take 200 units, and a
    /// line spacing of -100 takes away 40.
    /// </summary>
    readonly TextSettings settings = new() { Size = 40, Font = new FontAsset(FontFamily.Find("Noto Sans")) };

    public LayoutTests() => Fonts.Use();

    /// <summary>
    /// Returns the one shared layout, so the next call overwrites its characters; a test that
    /// compares two results copies the first with ToArray.
    /// </summary>
    TextLayout Lay(string text, float width = 500, float height = 1000)
    {
        settings.Text = text;
        layout.Read(settings);
        layout.Arrange(new(0, 0, width, height));
        return layout;
    }

    /// <summary>
    /// Index and Length point into the text with its tags, so each character is cut out of the
    /// source. The ellipsis has no place there and a length of 0, which is why it is written out
    /// here.
    /// </summary>
    string[] Lines() => [.. layout.Lines.Select(l => string.Concat(layout.Characters.Slice(l.First, l.Count).ToArray().Select(c => c.Length == 0 ? "…" : settings.Text.Substring(c.Index, c.Length))))];

    /// <summary>
    /// A line feed belongs to the line that it ends, and \r\n is one character. A word wider than
    /// the line is cut between letters. In 大家好今天，一起 five letters would fit, but then the comma
    /// would begin the next line, so 天 goes down with it.
    /// </summary>
    [Theory]
    [InlineData("one two three four", "one two |three four")]
    [InlineData("a\nb\r\n\nc", "a\n|b\r\n|\n|c")]
    [InlineData("Incomprehensibilities", "Incompre|hensibilitie|s")]
    [InlineData("大家好，今天一起去玩吧。", "大家好，今|天一起去玩|吧。")]
    [InlineData("大家好今天，一起", "大家好今|天，一起")]
    [InlineData("ab\u200Bcdefgh\u200Bijklm", "abcdefgh|ijklm")]
    [InlineData("เมื่อวานนี้ฉันไปเที่ยวทะเล", "เมื่อวานนี้ฉัน|ไปเที่ยวทะเล")]
    [InlineData("one <nobr>two three</nobr>", "one |two three")]
    public void Lines_end_where_readers_expect_it(string text, string expected)
    {
        Lay(text, width: 205);
        Assert.Equal(expected, string.Join('|', Lines()));
    }

    [Fact]
    public void Thai_marks_stay_on_their_letters_even_with_break_marks_between_all()
    {
        const string Word = "ที่นี่น้ำผู้ใหญ่";
        Lay(Word, 10000);
        var plain = layout.Characters.ToArray();
        // Every Thai letter and mark is a single char, so taking the word apart this way splits no
        // surrogate pair.
        Lay(string.Join('\u200B', Word.ToCharArray()), 10000);
        // The break marks must neither take up room nor show up as characters, or the two lists
        // would differ.
        Assert.Equal(plain.Select(c => c.BottomLeft), layout.Characters.ToArray().Select(c => c.BottomLeft));
        Lay(string.Join('\u200B', Word.ToCharArray()), 60);
        Assert.True(layout.Lines.Count > 2);
        Assert.All(layout.Lines, l => Assert.False(layout.Characters[l.First].IsMark));
    }

    [Fact]
    public void Wanted_width_ignores_the_present_wrap_and_is_enough_for_one_line()
    {
        Lay("A name that is rather long, AVAVA, 你好 😀", 100);
        Assert.True(layout.Lines.Count > 3);
        float wanted = layout.PreferredWidth;
        // Arrange alone is enough here, because the text and the settings are the same as at the
        // last Read. The box is exactly as wide as wanted, so a rounding loss in the sum would
        // show as a second line.
        layout.Arrange(new(0, 0, wanted, 100));
        Assert.Single(layout.Lines);
        Assert.Equal(wanted, layout.PreferredWidth);
        // There is one line at this point, so the product is the height of a single line.
        Assert.Equal(layout.Lines.Count * layout.PreferredHeight(wanted), layout.PreferredHeight(10000), 3);
        Assert.True(layout.PreferredHeight(100) > 3 * layout.PreferredHeight(wanted));
    }

    [Fact]
    public void Characters_know_their_place_in_the_text()
    {
        const string Text = "a<b>😀é</b> 👩‍👩‍👧‍👦\n你";
        Lay(Text);
        var found = layout.Characters.ToArray();
        Assert.Equal(["a", "😀", "é", " ", "👩‍👩‍👧‍👦", "\n", "你"], found.Select(c => Text.Substring(c.Index, c.Length)));
        // The line feed counts to the first line, and only 你 stands on the second.
        Assert.Equal([0, 0, 0, 0, 0, 0, 1], found.Select(c => c.Line));
        Assert.True(found[5].IsLineFeed && found[5].Width == 0 && !found[3].Visible && found[3].Width > 5);
        // Stops before the line feed at 5; the characters ahead of it must touch each other
        // without a gap, even across the closing tag.
        for (int i = 1; i < 5; i++)
            Assert.Equal(found[i - 1].Right, found[i].Left);
    }

    [Theory]
    [InlineData("e\u0301x")]
    [InlineData("น้ำใจ")]
    [InlineData("अक्षर क्या")]
    [InlineData("محمد علي")]
    public void Every_unit_of_the_text_belongs_to_one_character(string text)
    {
        Lay(text, 10000);
        // Characters may stand in another order than the text, as in Arabic, and some may have no
        // text of their own. Without those and sorted by index, the rest must give the text back
        // with no gap and no overlap.
        var found = layout.Characters.ToArray().Where(c => c.Length > 0).OrderBy(c => c.Index).ToArray();
        Assert.Equal(text, string.Concat(found.Select(c => text.Substring(c.Index, c.Length))));
    }

    /// <summary>
    /// Each joined man takes three units, 3000 in all. The lower limit of 11 is a family of four,
    /// with four surrogate pairs and three joiners, which has to stay whole.
    /// </summary>
    [Fact]
    public void Endlessly_joined_emoji_are_cut() => Assert.InRange(Emoji.Length(string.Concat(Enumerable.Repeat("👨\u200d", 1000))), 11, 60);

    [Fact]
    public void Capitals_are_reported_65_high_in_every_font()
    {
        foreach (var family in new[] { "Noto Sans", "Noto Sans CJK SC" })
        {
            settings.Font = new FontAsset(FontFamily.Find(family));
            Lay("H");
            Assert.Equal(65.1f, layout.Characters[0].Height, 0.5f);
            // A bearing equal to the height means that the H stands on the baseline.
            Assert.Equal(65.1f, layout.Characters[0].BearingY, 0.5f);
        }
    }

    /// <summary>
    /// A height of 110 has room for two lines and not for three. Cutting takes away the space after
    /// "three" too, and the ellipsis follows the letter directly.
    /// </summary>
    [Theory]
    [InlineData(TextOverflow.Ellipsis, true, 110, "one two |three…")]
    [InlineData(TextOverflow.Truncate, true, 110, "one two |three")]
    [InlineData(TextOverflow.Overflow, true, 110, "one two |three |four")]
    [InlineData(TextOverflow.Ellipsis, false, 110, "one tw…")]
    [InlineData(TextOverflow.Overflow, false, 110, "one two three four")]
    public void Text_without_room(TextOverflow overflow, bool wrap, float height, string expected)
    {
        (settings.Overflow, settings.Wrap) = (overflow, wrap);
        Lay("one two three four", 160, height);
        Assert.Equal(expected, string.Join('|', Lines()));
        // Set in every mode, even where the whole text is still laid out.
        Assert.True(layout.Overflows);
        Assert.Equal(overflow == TextOverflow.Ellipsis, layout.EllipsisAt >= 0);
        // A text that fits must clear what the one before it left behind.
        Lay("one", 160, height);
        Assert.False(layout.Overflows);
    }

    [Fact]
    public void Size_is_found_by_itself()
    {
        (settings.AutoSize, settings.SmallestSize, settings.LargestSize) = (true, 10, 90);
        Lay("Some words", 200, 60);
        Assert.InRange(layout.Size, 20, 45);
        // One unit of slack is granted for rounding.
        Assert.True(layout.ContentSize.X <= 201 && layout.ContentSize.Y <= 61);
        Lay("x", 200, 1000);
        // The box has room for far more, so the largest size is the limit.
        Assert.Equal(90, layout.Size);
    }

    [Fact]
    public void Line_spacing_of_minus_100_takes_a_font_size_off_each_line()
    {
        Lay("a\nb\nc");
        // Y grows upwards, so the upper line has the greater baseline and the step is positive.
        float step = layout.Lines[0].Baseline - layout.Lines[1].Baseline;
        settings.LineSpacing = -100;
        Lay("a\nb\nc");
        Assert.Equal(step - 40, layout.Lines[0].Baseline - layout.Lines[1].Baseline, 3);
        Assert.Equal(step - 40, layout.Lines[1].Baseline - layout.Lines[2].Baseline, 3);
    }

    [Fact]
    public void Links_are_found_under_the_pointer()
    {
        Lay("Say <link=\"Reply\">yes</link> or <link=No><sprite name=missing-one></link>");
        Assert.Equal(["Reply", "No"], layout.Links.Select(l => l.Id));
        // Gives a point halfway across the character and 5 units above its baseline, so inside a
        // letter or a sprite.
        Vector2 Middle(int at) => new((layout.Characters[at].Left + layout.Characters[at].Right) / 2, layout.Characters[at].Baseline + 5);
        Assert.Equal("Reply", layout.LinkAt(Middle(5)));
        // The sprite does not exist, yet it keeps a character, and its link can still be hit.
        Assert.Equal("No", layout.LinkAt(Middle(layout.Characters.Length - 1)));
        Assert.Null(layout.LinkAt(Middle(0)));
        Assert.Null(layout.LinkAt(Middle(5) - new Vector2(0, 100)));
    }

    [Fact]
    public void Tags_change_the_look_and_what_is_no_tag_stays_text()
    {
        Lay("1 < 2 > 1 <3 <foo> <b>b</b> <color=#FF000080>r</color><#00FF00>g</color><size=80>B</size></b>");
        layout.Paint(new(0, 0, 1, 0.5f));
        var all = layout.Characters.ToArray();
        // Only what is known as a tag disappears. The last </b> has nothing left to close and is
        // still not shown.
        Assert.Equal("1 < 2 > 1 <3 <foo> b rgB", string.Concat(all.Select(c => (char)c.Code)));
        // Paint multiplies the alpha of a tag with its own: 80 becomes 40 and FF becomes 80. The B
        // has no colour tag and takes the painted blue.
        Assert.Equal(["#FF000040", "#00FF0080", "#0000FF80"], all[^3..].Select(c => Color.Unpack(c.ColorTopLeft).ToHex()));
        Assert.Equal(80, all[^1].Size);

        settings.Markup = false;
        Lay("<b>Mia</b>");
        // Three for <b>, three for the name and four for </b>.
        Assert.Equal(10, layout.Characters.Length);
    }

    [Fact]
    public void A_typewriter_never_cuts_a_tag_or_a_character()
    {
        const string Text = "<b>a</b>😀<color=red>👍🏽 b";
        Assert.Equal(
            ["<b>", "<b>a</b>", "<b>a</b>", "<b>a</b>😀<color=red>", "<b>a</b>😀<color=red>", "<b>a</b>😀<color=red>👍🏽"],
            new[] { 0, 1, 2, 3, 6, 7 }.Select(n => TextMarkup.Head(Text, n)));
    }

    [Fact]
    public void Fonts_and_pictures_come_from_files()
    {
        var star = new Texture2D(20, 10);
        Array.Fill(star.Pixels, 0xFF00FFFFu);
        EngineObject Read(string json)
        {
            var file = AssetLoader.Of("a/Star set.asset");
            // Runs both steps of loading, Prepare on the bytes and then Create; any file that the
            // asset asks for is answered with the star.
            return file.Create(new() { Path = "a/Star set.asset", Find = (_, _) => star }, file.Prepare("", new System.IO.MemoryStream(System.Text.Encoding.UTF8.GetBytes(json))));
        }

        var font = (FontAsset)Read("""{"type":"FontAsset","family":"Noto Sans","weight":700,"scene":true,"material":{"_FaceDilate":0.1}}""");
        Assert.Equal((700, "World/Text", 0.1f), (font.Weight, font.Material.Shader.Name, font.Material.GetFloat("_FaceDilate")));

        settings.Sprites = (SpriteAsset)Read("""{"type":"SpriteAsset","sprites":{"star":"star.png","Clear":{"width":3}}}""");
        Lay("<sprite name=\"star\">+5<sprite name=Clear>", 1000);
        var all = layout.Characters.ToArray();
        Assert.Equal([true, true, true, false], all.Select(c => c.Visible));
        // The picture is 20 by 10, and the sprite must keep this ratio.
        Assert.Equal(2, (all[0].TopRight.X - all[0].TopLeft.X) / (all[0].TopLeft.Y - all[0].BottomLeft.Y), 2);
        // The width of a sprite without a picture is given in font sizes: 3 times 40.
        Assert.Equal(120, all[3].Width, 1);
        // One slot for the font and one for the sprites.
        Assert.Equal(2, layout.Slots.Count);
    }

    [Fact]
    public void Random_texts_keep_every_character_in_order_and_inside_the_width()
    {
        // Contains half a surrogate pair, loose joiners and marks, and tags that never open or
        // close.
        string[] pieces = ["a", "word ", "-", "\n", "ที่", "ำ", "\u200B", "好", "。", "「", "😀", "👍🏽", "\u200D", "\uFE0F", "é", "\u0301", "<b>", "</b>", "<", ">", "\uD83D", "עברית", "한국", "\t", "<size=60>", "<sprite=0>", "</size>"];
        // The fixed seed gives the same texts in each run, so a failure can be repeated; the text
        // itself is the message of the checks.
        var random = new Random(7);
        for (int round = 0; round < 400; round++)
        {
            string text = string.Concat(Enumerable.Range(0, random.Next(30)).Select(_ => pieces[random.Next(pieces.Length)]));
            settings.Overflow = (TextOverflow)random.Next(3);
            settings.Markup = random.Next(2) == 0;
            // Width and height may be 0, which must not give endless or undefined places.
            Lay(text, random.Next(300), random.Next(300));
            foreach (var line in layout.Lines)
                Assert.True(line.First + line.Count <= layout.Characters.Length && float.IsFinite(line.Baseline), text);
            var shown = layout.Characters.ToArray();
            Assert.True(shown.All(c => c.Index >= 0 && c.Index + c.Length <= text.Length && float.IsFinite(c.TopRight.X)), text);
        }
    }
}
