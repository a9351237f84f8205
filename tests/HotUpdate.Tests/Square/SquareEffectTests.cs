/*
 * Runs the loading effect for thirty frames and one more: three rings are there at first, then
 * just the second of them and a new one.
 */
using System.Linq;
using Xunit;

namespace HotUpdate.Tests.Square;

public class SquareEffectTests : RunningTest
{
    [Fact]
    public void Rings_come_every_ten_frames_and_the_first_and_third_go_after_thirty()
    {
        var rings = new SceneObject("people").Add<SquareLoadingPeopleCirclesHelper>();
        rings.circle = new SceneObject("ring");
        Frame(30, 0.03);
        var before = rings.circles.ToList();
        Assert.Equal(3, before.Count);
        Frame(1, 0.03);
        Assert.Equal([before[1], rings.circles[^1]], rings.circles);
        Assert.DoesNotContain(rings.circles[^1], before);
    }
}
