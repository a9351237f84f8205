/*
 * Checks how sensitive KeptPicture.Differs is: a band of a stored picture, from y 40 to y 110, is
 * drawn again some pixels lower, and only a shift of 5 may exceed MostOther, not 0 or 1.
 */
using System.IO;
using Kept;
using SkiaSharp;

namespace HotUpdate.Tests;

public class KeptPictureTests
{
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, false)]
    [InlineData(5, true)]
    public void A_row_that_moved_is_noticed_and_a_softer_edge_is_not(int down, bool isOther)
    {
        using var page = SKBitmap.Decode(Path.Combine(TestPackage.Repository(), "tests", "Pictures", "controls.png"));
        using var changed = page.Copy();
        using (var canvas = new SKCanvas(changed))
        {
            canvas.ClipRect(new(0, 40, page.Width, 110));
            canvas.DrawBitmap(page, 0, down);
        }
        Assert.Equal(isOther, KeptPicture.Differs(page, changed) > KeptPicture.MostOther);
    }
}
