/*
 * Builds a small street of ten houses with two avatars, hangs a weather object in front of the
 * camera, and offers buttons for the hour, the weather and the bonus weather. Build does all the
 * setup; afterwards the buttons only write to fields of the one SetWeather component, which their
 * lambdas reach through the setWeather field.
 */
using System;
using System.ComponentModel;
using System.Linq;
using System.Numerics;

/// <summary>Every hour and every weather of the map's streets.</summary>
[Description("The map's weather, at every hour")]
public class TestWeather : Bench
{
    static readonly string[] roofs = ["#F4A6B8", "#F2776B", "#8FB8E6", "#7CCDB2", "#FFC94D"];

    SetWeather setWeather;

    protected override void Build()
    {
        Stage.LookAt(new(0, 1.4f, 0), width: 7, height: 7);
        for (int i = 0; i < 10; i++)
        {
            // Five houses to a row, with integer division picking the row: i = 7 is column 2 of
            // row 1, so x = 2 * 1.6 - 3.2 = 0 and z = -2.4 - 0.6 = -3.
            var at = new Vector3(i % 5 * 1.6f - 3.2f, 0, i / 5 * -2.4f - 0.6f);
            // Steps of 3 through five colours use each before one repeats: 0, 3, 1, 4, 2.
            Color.TryParse(roofs[i * 3 % roofs.Length], out var roof);
            Shapes.Add(Transform, PlainShapeKind.Box, new(1, 0.9f, 1), Color.White, at with { Y = 0.45f });
            Shapes.Add(Transform, PlainShapeKind.Box, new(1.15f, 0.35f, 1.15f), roof, at with { Y = 1.07f });
        }
        AddAvatar(new(-0.6f, 0, 1.2f));
        AddAvatar(new(0.6f, 0, 1.2f));
        var sun = new SceneObject("Sun", Transform).Add<Light>();
        var sky = new SceneObject("Weather", Stage.Camera.Transform);
        sky.Transform.LocalPosition = new(0, 0, 8);
        setWeather = sky.Add<SetWeather>();
        (setWeather.weatherRoot, setWeather.mainCam, setWeather.mainLight) = (sky, Stage.Camera, sun);
        Panel.Buttons([.. Enum.GetValues<TimeType>().Select<TimeType, (string, Action)>(time => (time.ToString(), () => setWeather.timeType = time))]);
        // None is left out here because its own button below clears the bonus weather too.
        Panel.Buttons([.. Enum.GetValues<WeatherType>().Where(weather => weather != WeatherType.None).Select<WeatherType, (string, Action)>(weather => (weather.ToString(), () => setWeather.weatherType = weather))]);
        Panel.Buttons(("None", () => (setWeather.weatherType, setWeather.weatherBonusType) = (WeatherType.None, WeatherBonusType.None)),
            ("Rainbow", () => setWeather.weatherBonusType = WeatherBonusType.Rainbow), ("Volume light", () => setWeather.weatherBonusType = WeatherBonusType.VolumeLight));
    }
}
