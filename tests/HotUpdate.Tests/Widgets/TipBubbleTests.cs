/*
 * Checks the size, place, lifetime and screen fitting of a UINoticeBubbleItem. Make puts the
 * prefab on the common layer, and SetTheNotice fills it from a record and a duration, where -1
 * means that it stays. A new text can need some frames before the bubble has its final size and
 * place.
 */
using System.Linq;
using System.Numerics;

namespace HotUpdate.Tests;

public class TipBubbleTests : WidgetTest
{
    UINoticeBubbleItem Make()
    {
        BeginCanvas();
        var tip = ResourcesMgr.InstantiateSync(UITypeConst.Folder + "parts/UINoticeBubbleItem.prefab").Get<UINoticeBubbleItem>();
        tip.Transform.SetParent(Panels.CommonLayer, keepWorld: false);
        return tip;
    }

    [Fact]
    public void A_bubble_stands_as_its_record_says()
    {
        var tip = Make();
        tip.SetTheNotice(new() { theText = "hello" }, -1);
        Assert.Equal((532f, 427f, -52f), (tip.Root.Rect.Size.X, tip.theArrows.Transform.LocalPosition.X, tip.theArrows.Transform.LocalPosition.Y));
        Assert.Equal(Vector3.Zero, tip.Root.Transform.LocalPosition);
        Assert.True(tip.theEffect.ActiveSelf);

        tip.SetTheNotice(new() { theText = string.Join(' ', Enumerable.Repeat("words", 40)), VerticalDir = ArrowVerticallDirection.Top, TxtMaxLine = 2, theAddType = TheAddType.Add2Double, isShowEffect = false }, -1);
        // While the long text is being measured the bubble is kept far off the screen, so its
        // wrong size is never seen; a few frames later it is back at zero.
        Assert.True(tip.Root.Transform.LocalPosition.X > 10000);
        Frame(4);
        Assert.Equal(Vector3.Zero, tip.Root.Transform.LocalPosition);
        Assert.Equal((161f, 11.5f), (tip.theArrows.Transform.LocalPosition.X, tip.theArrows.Transform.LocalPosition.Y));
        float twoLines = tip.theBg.Rect.Size.Y;
        // Forty words would need more, so a height in this range shows that TxtMaxLine held the
        // text to two lines.
        Assert.InRange(twoLines, 100, 130);
        Assert.False(tip.theEffect.ActiveSelf);

        tip.Test_MaxWidth = 300;
        int taps = 0;
        tip.SetTheNotice(new() { IsDefault = true, ClickAction = () => taps++ }, -1);
        tip.OnClickBubble();
        Assert.Equal((300f, 1), (tip.Root.Rect.Size.X, taps));
    }

    [Fact]
    public void A_bubble_goes_when_its_time_is_up()
    {
        var tip = Make();
        int gone = 0;
        tip.SetTheNotice(new() { theText = "a", DestroyAction = () => gone++ }, 1);
        // Changing Duration on a live bubble takes effect: -1 stops the countdown begun with 1,
        // and setting 1 again lets it run out within 40 frames.
        tip.Duration = -1;
        Frame(40);
        Assert.Equal(0, gone);
        tip.Duration = 1;
        Frame(40);
        Assert.Equal(1, gone);
        Assert.True(tip == null);
    }

    /// <summary>
    /// The first bubble sticks out at the left and moves right only; the second is beyond the right
    /// and top edges and moves left and down.
    /// </summary>
    [Theory]
    [InlineData(-100, 300, 1, 0)]
    [InlineData(500, 1150, -1, -1)]
    public void A_bubble_moves_into_the_screen(float x, float y, int right, int up)
    {
        var tip = Make();
        tip.SetTheNotice(new() { theText = "a text that is wide", theAddType = TheAddType.Add2Right }, -1);
        tip.Transform.Position = new(x, y, 0);
        Frame(2);
        var before = tip.theBg.Transform.Position;
        tip.AdjustPositionToFitScreen();
        var moved = tip.theBg.Transform.Position - before;
        System.Span<Vector3> corners = stackalloc Vector3[4];
        tip.theBg.Rect.GetWorldCorners(corners);
        Assert.InRange(corners[0].X, -0.01, Screen.Width);
        // Corner 0 is the lower left and corner 2 the upper right; the 0.01 allows for rounding.
        Assert.InRange(corners[2].X, 0, Screen.Width + 0.01);
        Assert.InRange(corners[2].Y, 0, Screen.Height + 0.01);
        // The cast drops the fraction, so a shift of less than one unit counts as none.
        Assert.Equal((right, up), (System.Math.Sign((int)moved.X), System.Math.Sign((int)moved.Y)));
    }
}
