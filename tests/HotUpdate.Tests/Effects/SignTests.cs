/*
 * Puts a title on a small world-space sign and takes eight pictures over time. A long title must
 * change from picture to picture, a short one must stand still, and neither may draw outside the
 * sign.
 */
using System.Linq;

namespace HotUpdate.Tests.Effects;

public class SignTests : FeatureTest, IClassFixture<HiddenWindow>
{
    /// <summary>
    /// Picture size in pixels. The camera shows 2 units across and the sign is 1 wide, so it fills
    /// columns 64 to 192; the last check leaves 2 more pixels on both sides.
    /// </summary>
    const int Side = 256;

    [Theory]
    [InlineData("Mia's notes", false)]
    [InlineData("All that we have seen this summer 🌻 by the sea", true)]
    public void A_line_that_is_too_long_glides_and_never_leaves_its_sign(string title, bool glides)
    {
        var camera = new SceneObject("camera").Add<Camera>();
        (camera.Orthographic, camera.OrthographicSize, camera.Background, camera.PostProcessing) = (true, 1, Color.Black, false);
        var label = new SceneObject("sign", ui: true).Add<WorldLabel>();
        (label.Transform.LocalPosition, label.Rect.SizeDelta, label.FontSize, label.Anchor) = (new(0, 0, 5), new(1, 0.2f), 1, TextAnchor.Middle);
        label.SceneObject.Add<TMPScrollScreenCtrl>().TMPScrollInput(title);

        var seen = Enumerable.Range(0, 8).Select(_ =>
        {
            Frame(30);
            return ARHelper.CaptureCamera(camera, new(0, 0, Side, Side), new(0, 0, Side, Side)).ReadPixels();
        }).ToArray();

        Assert.Equal(glides, seen.Skip(1).Any(picture => !picture.SequenceEqual(seen[0])));
        // Without some text in sight, the checks for standing still and for clean edges would pass
        // on blank pictures.
        Assert.Contains(seen, picture => picture.Distinct().Count() > 1);
        // The sign is half as wide as the picture.
        foreach (var picture in seen)
            Assert.Single(picture.Where((_, i) => i % Side is < Side / 4 - 2 or > Side * 3 / 4 + 2).Distinct());
    }
}
