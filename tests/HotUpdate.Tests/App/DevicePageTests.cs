/*
 * Builds the camera page and the sensor page from JSON and works them as a person would. A
 * pretended camera writes down each start and stop, so the first test can compare the whole course
 * of events. The second sets the gravity that the device feels and reads how far the object has
 * turned.
 */
using System.Collections.Generic;
using System.Linq;

namespace HotUpdate.Tests;

/// <summary>The pages on which developers try the device's camera and its sensor.</summary>
public class DevicePageTests : WidgetTest
{
    sealed class Pretended(bool isFront, params (int, int)[] sizes) : DeviceCamera
    {
        /// <summary>
        /// Starts as "width x height @ rate" and stops, in the order in which they came.
        /// </summary>
        public readonly List<string> Started = [];

        public override string Kind => isFront ? "front" : "back";
        public override bool IsFrontFacing => isFront;
        public override IReadOnlyList<(int Width, int Height)> Resolutions => sizes;

        public override Texture Start(int width, int height, int frameRate)
        {
            Started.Add($"{width}x{height}@{frameRate}");
            return new Texture2D(width, height);
        }

        public override void Stop() => Started.Add("stop");
    }

    [Fact]
    public void The_largest_picture_is_shown_and_can_be_made_slower()
    {
        BeginCanvas();
        var back = new Pretended(false, (40, 30), (80, 60));
        // The front camera has the larger picture, but the back one has to be chosen.
        DeviceCamera.All.AddRange([new Pretended(true, (900, 900)), back]);
        var page = Show("""{ "rect": {}, "components": ["RawImage", { "type": "CameraTexture", "textureFrameRate": 10 }] }""").Get<CameraTexture>();
        Frame(2);
        Tap(Panels.CommonLayer.GetAllInChildren<Button>().Single(b => b.Name == "FPS -10"));
        Tap(Panels.CommonLayer.GetAllInChildren<Button>().Single(b => b.Name == "back 40 x 30"));
        EngineObject.Destroy(page.SceneObject);
        Frame();
        // The largest size, 80 x 60, is asked for upright as 60x80. At 10 frames a second, ten
        // fewer would be none, so the rate goes round to 60. Each change stops the camera before
        // it starts anew, and destroying the page stops it for good.
        Assert.Equal(["60x80@10", "stop", "60x80@60", "stop", "30x40@60", "stop"], back.Started);
    }

    [Fact]
    public void A_camera_turns_as_the_device_is_held()
    {
        BeginCanvas();
        string[] labels = ["text", "fpsText", "lowPassFilterText", "stableText"], sliders = ["slider", "fpsSlider", "lowPassFilterSlider", "stableSlider"];
        // Two dollar signs make single braces plain JSON and double ones the places to fill in.
        string Children(string[] names, string type) => string.Join(',', names.Select(n => $$"""{ "id": "{{n}}", "rect": {}, "components": ["{{type}}"] }"""));
        // Points each field at the child with the same id, as in "slider": "#slider".
        string Fields(string[] names) => string.Join(',', names.Select(n => $"\"{n}\": \"#{n}\""));
        var eye = Show($$"""
            { "rect": {}, "components": [{ "type": "GyroController", {{Fields(labels)}}, {{Fields(sliders)}} }], "children": [{{Children(labels, "Label")}}, {{Children(sliders, "Slider")}}] }
            """);
        // Gravity pulls as much along z as it does downwards, which makes a tilt of 45 degrees.
        Input.Gravity = new(0, -1, 1);
        Frame(2);
        Assert.Equal(45, eye.Transform.LocalEuler.X, 1);
        // The input is shared by all, so the next test must not find the device tilted.
        Input.Gravity = default;
    }
}
