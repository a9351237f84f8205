/*
 * Checks the arithmetic of Stack and Grid and the line breaking and caret of Paragraph. The layout
 * tests arrange a view in a rectangle that starts at zero and compare the frames of its children
 * with sums worked out by hand. The text tests use the Body style of the theme and check limits
 * and round trips instead of exact positions, which depend on the fonts.
 */
using System.Linq;
using Host.Shell;
using SkiaSharp;
using Xunit;

namespace Host.Tests.Shell;

public class LayoutTests
{
    static View Box(float width, float height) => new() { Width = width, Height = height };

    static SKRect[] Arrange(View view, float width, float height)
    {
        view.Arrange(SKRect.Create(width, height));
        return [.. view.Children.Select(c => c.Frame)];
    }

    [Fact]
    public void A_row_shares_what_is_left_among_those_that_grow()
    {
        // Of 200, padding leaves 190, the two gaps 170 and the fixed child 120, shared 1 to 3 as
        // 30 and 90. A margin comes out of the child's own share, so the last is 90 - 8 = 82 wide.
        var row = new Stack { Sideways = true, Gap = 10, Padding = 5 }.Add(new View { Width = 50 }, new View { Grow = 1 }, new View { Grow = 3, Margin = (4, 0) });
        Assert.Equal([new SKRect(5, 5, 55, 95), new SKRect(65, 5, 95, 95), new SKRect(109, 5, 191, 95)], Arrange(row, 200, 100));
    }

    [Fact]
    public void Hidden_children_take_no_room_and_a_change_moves_the_others()
    {
        var first = Box(10, 30);
        var column = new Stack { Gap = 8 }.Add(first, Box(10, 20));
        Assert.Equal(38, Arrange(column, 100, 100)[1].Top);
        first.Visible = false;
        // With the hidden child its gap of 8 goes too, or the second would stand at 8.
        Assert.Equal(0, Arrange(column, 100, 100)[1].Top);
        first.Visible = true;
        first.Height = 50;
        first.Relayout();
        Assert.Equal(58, Arrange(column, 100, 100)[1].Top);
    }

    [Fact]
    public void A_grid_row_is_as_high_as_its_highest_cell()
    {
        // Each column is (110 - 10) / 2 = 50 wide, so the second starts at 60. The first row is 50
        // high, which puts the third cell at 50 + 10 = 60 and makes the whole 60 + 20 = 80 high.
        var grid = new Grid { Columns = 2, Gap = 10 }.Add(new View { Height = 30 }, new View { Height = 50 }, new View { Height = 20 });
        var cells = Arrange(grid, 110, 200);
        Assert.Equal((60f, 0f, 60f), (cells[1].Left, cells[1].Top, cells[2].Top));
        Assert.Equal(80, grid.Measure(new SKSize(110, 1000)).Height);
    }

    [Theory]
    [InlineData("one two three four five six seven", 3)]
    [InlineData("你好，明天我们一起去公园看花吧，好不好？", 3)]
    [InlineData("สวัสดีค่ะวันนี้อากาศดีมากไปเที่ยวกันไหมเพื่อนเอ๋ย", 3)]
    public void Long_texts_wrap_within_their_width_and_end_in_dots(string text, int most)
    {
        var whole = new Paragraph(text, Theme.Body, 90);
        Assert.True(whole.Lines.Count > 1);
        // The lower limit rules out empty lines, the upper one leaves a little for rounding. The
        // Chinese and Thai texts have no spaces to break at.
        Assert.All(whole.Lines, line => Assert.InRange(line.Width, 1, 90.1f));
        var cut = new Paragraph(text + text + text, Theme.Body, 90, most);
        Assert.True(cut.Shortened);
        Assert.Equal(most, cut.Lines.Count);
        Assert.All(cut.Lines, line => Assert.InRange(line.Width, 1, 90.1f));
    }

    [Fact]
    public void The_caret_goes_where_a_finger_points()
    {
        const string text = "Hi 👨‍👩‍👧 ok\nthere";
        var paragraph = new Paragraph(text, Theme.Body, 300);
        // The family is one sign of eight UTF-16 units, from 3 to 11, so no index inside it is
        // tried. 14 is the end of the first line, 16 lies within the second.
        foreach (var index in new[] { 0, 2, 3, 11, 12, 14, 16, text.Length })
        {
            var caret = paragraph.Caret(index);
            Assert.Equal(index, paragraph.IndexAt(new SKPoint(caret.Left, caret.MidY)));
        }
    }
}
