/*
 * Checks how TextEditor edits text by what a reader sees as letters, not by UTF-16 units,
 * including selection, undo, input methods and the length limit.
 */
using Host.Shell;
using Xunit;

namespace Host.Tests.Shell;

public class TextEditorTests
{
    /// <summary>
    /// The limit is set before the text goes in, so it holds for that too. With 0 the text isn't
    /// cut.
    /// </summary>
    static TextEditor With(string text, int most = 0)
    {
        var editor = new TextEditor { MaxLength = most };
        editor.Insert(text);
        return editor;
    }

    /// <summary>
    /// Joined emoji, skin tones and flags go as a whole, but the Thai letter loses only its last
    /// mark.
    /// </summary>
    [Theory]
    [InlineData("a👨‍👩‍👧", "a")]
    [InlineData("a👍🏽", "a")]
    [InlineData("a🇹🇭", "a")]
    [InlineData("กี่", "กี")]
    [InlineData("ab", "a")]
    [InlineData("", "")]
    public void Backspace_takes_away_one_letter(string text, string left)
    {
        var editor = With(text);
        editor.Backspace();
        Assert.Equal(left, editor.Text);
    }

    [Fact]
    public void The_caret_never_stands_inside_a_letter()
    {
        var editor = With("x👨‍👩‍👧กี่y");
        editor.Left();
        editor.Left();
        // The x takes 1 unit and the family 8, so the caret is at 9 after passing y and the three
        // units of the Thai letter.
        Assert.Equal(9, editor.Caret);
        editor.Left(select: true);
        Assert.Equal("👨‍👩‍👧", editor.Selected);
        editor.Insert("b");
        Assert.Equal("xbกี่y", editor.Text);
        // Forwards the whole Thai letter goes, unlike with Backspace.
        editor.Delete();
        Assert.Equal("xby", editor.Text);
        editor.Undo();
        editor.Undo();
        Assert.Equal("x👨‍👩‍👧กี่y", editor.Text);
    }

    [Fact]
    public void What_an_input_method_composes_counts_only_when_decided()
    {
        var editor = With("我");
        editor.Compose("nihao", 5);
        Assert.Equal(("我", "我nihao"), (editor.Text, editor.Shown));
        // Replaces what was being composed instead of following it.
        editor.Insert("你好");
        Assert.Equal(("我你好", "我你好"), (editor.Text, editor.Shown));
    }

    [Fact]
    public void A_full_text_takes_what_fits_and_says_so()
    {
        var full = 0;
        var editor = With("👍🏽👍🏽", 4);
        editor.Full = () => full++;
        editor.Insert("abc");
        // Each thumb with its skin tone counts as one, so two places are left: "ab" fits and "c"
        // is dropped.
        Assert.Equal(("👍🏽👍🏽ab", 1), (editor.Text, full));
        editor.SelectAll();
        editor.Insert("new");
        // The selected text gives up its room first, so three letters fit and Full isn't called
        // again.
        Assert.Equal(("new", 1), (editor.Text, full));
    }
}
