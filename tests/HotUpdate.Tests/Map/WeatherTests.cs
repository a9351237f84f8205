/*
 * Checks that falling particles span the whole width of the camera's view and that a change of
 * light starts from its present intensity. Both tests attach SetWeather to the camera with a light
 * and a root for the particles, then let frames run. The weather is set up once per case and must
 * follow when the camera's aspect changes.
 */
using System.Linq;

namespace HotUpdate.Tests.Map;

/// <summary>The weather over the streets.</summary>
public class WeatherTests : Avatar.AvatarTest
{
    [Theory]
    [InlineData(TimeType.Overcast, WeatherType.Rainy)]
    [InlineData(TimeType.StormOvercast, WeatherType.Storm)]
    [InlineData(TimeType.Night, WeatherType.Snowy)]
    public void It_falls_on_all_of_the_picture_in_any_window(TimeType time, WeatherType kind)
    {
        const float high = 5;
        var camera = Camera;
        (camera.Orthographic, camera.OrthographicSize) = (true, high);
        var weather = camera.SceneObject.Add<SetWeather>();
        (weather.mainCam, weather.mainLight, weather.weatherRoot) = (camera, new SceneObject("sun").Add<Light>(), new SceneObject("weather", camera.Transform));
        (weather.timeType, weather.weatherType) = (time, kind);
        foreach (float aspect in new[] { .46f, 16 / 9f })
        {
            camera.Aspect = aspect;
            // Flakes take their time.
            Frame(9 * 30);
            // Keeps the systems that move downwards; others under the root needn't fill the width.
            var all = weather.weatherRoot.GetAllInChildren<ParticleSystem>().Where(p => p.Velocity.Y < 0).ToArray();
            Assert.NotEmpty(all);
            Assert.All(all, falling =>
            {
                // The renderer leaves half as much room again around them.
                var around = falling.Get<ParticleRenderer>().Bounds;
                // The bounds are 1.5 times the particles' width, so half that width is a third of
                // the bounds: 18 gives 6, not 9. The edge is half the view's width less .4, about
                // 8.49 at 16:9 and 1.9 at .46.
                float middle = around.Center.X, reach = around.Size.X / 3, edge = high * aspect - .4f;
                Assert.True(middle - reach < -edge && middle + reach > edge, $"{falling.Name} at {aspect}: {middle} and {reach} to each side");
            });
        }
    }

    [Fact]
    public void Light_that_is_on_its_way_goes_on_from_there()
    {
        var weather = Camera.SceneObject.Add<SetWeather>();
        (weather.mainCam, weather.mainLight, weather.weatherRoot) = (Camera, new SceneObject("sun").Add<Light>(), new SceneObject("weather", Camera.Transform));
        Frame(40);
        weather.timeType = TimeType.Night;
        // Stops partway through the change to night, since 40 frames are given for a change to
        // settle.
        Frame(15);
        float before = weather.mainLight.Intensity;
        weather.timeType = TimeType.Day;
        Frame();
        // One frame after turning back, the intensity may differ by at most .03; a restart from
        // either end would show as a jump.
        Assert.Equal(before, weather.mainLight.Intensity, .03f);
        Frame(40);
        Assert.Equal(1, weather.mainLight.Intensity, .01f);
    }
}
