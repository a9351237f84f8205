/*
 * Captures one scene sharp, blurred and sharp again, and compares the number of distinct pixel
 * values. Blur mixes the two sides of an edge into in-between shades, so the count must rise.
 */
using System.Linq;
using System.Numerics;
using Xunit;

namespace HotUpdate.Tests.Effects;

public class BlurTests : FeatureTest, IClassFixture<HiddenWindow>
{
    [Fact]
    public void A_picture_can_be_taken_out_of_focus_and_the_next_one_is_sharp()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        (camera.Orthographic, camera.OrthographicSize, camera.Background) = (true, 1, Color.Black);
        var half = new SceneObject("half").Add<PlainShape>();
        // Puts the shape to one side, so that the picture holds both shape and black background
        // with an edge between.
        half.Transform.LocalPosition = new(1, 0, 5);
        half.Transform.LocalScale = new Vector3(2, 4, 1);
        half.Get<MeshRenderer>().SharedMaterial = new(Shader.Find("Unlit"));

        int Shades(bool isBlur)
        {
            var screen = new Rect(0, 0, 512, 512);
            var picture = ARHelper.CaptureCamera(camera, screen, screen, isBlur: isBlur);
            return picture.ReadPixels().ToArray().Distinct().Count();
        }

        int sharp = Shades(false);
        Assert.InRange(sharp, 2, 5);
        Assert.InRange(Shades(true), sharp + 3, 256);
        // The last capture shows that blur asked for once doesn't carry over into the next
        // picture.
        Assert.Equal(sharp, Shades(false));
    }
}
