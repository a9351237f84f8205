/*
 * Builds a bench on which the boats' scene can be tried by hand. Build loads the scene and sets up
 * the boats first, because the weather is hung under them, then fills the panel. The chosen hour
 * and sky are kept in fields, so they outlast a weather that is switched off and come back with
 * the next one. The panel can remove the weather at any time, which is why its users check for
 * null.
 */
using System.ComponentModel;
using Cfg;

/// <summary>The boats without anybody who looks for company.</summary>
[Description("The sea with its boats: hours, meetings, sights and the keyboard")]
public class TestFloatingBoatMgr : Bench
{
    const string Template = "Assets/GameRes/Prefab/Scene/Floating/sc_floating_start.prefab";

    const int Clear = 3;

    FloatingBoatMgr boats;
    FloatingWeatherController weather;

    int sky = Clear;
    float hour = 18.4f;

    /// <summary>
    /// Hours from today's midnight: 18.4 is 18:24, and the slider's end at 24 is tomorrow's
    /// midnight.
    /// </summary>
    void SetHour(float now)
    {
        hour = now;
        if (weather != null)
            weather.m_WeatherSystem.Now = Time.Local.Date.AddHours(now);
    }

    void SetSky(int chosen)
    {
        sky = chosen;
        if (weather != null)
            weather.SetWeatherType(chosen);
    }

    void SetWeather(bool isThere)
    {
        if (weather != null)
        {
            weather.StopSound();
            Destroy(weather.SceneObject);
        }
        weather = null;
        if (!isThere)
            return;
        weather = ResourcesMgr.InstantiateSync(FloatingWeatherCtrl.Path).Get<FloatingWeatherController>();
        weather.Transform.SetParent(boats.Transform);
        weather.SceneLoadedStart(new());
        // The setters skip a missing weather, so they come after the field is filled.
        SetHour(hour);
        SetSky(sky);
    }

    protected override void Build()
    {
        var scene = ResourcesMgr.InstantiateSync(Template);
        scene.Transform.SetParent(Transform);
        boats = scene.GetInChildren<FloatingBoatMgr>();
        boats.Init(new() { World = World, SelfDtDressUp = Outfit(DemoAvatarType.Type1) });
        boats.CameraController.IsTestMode = true;
        SetWeather(true);
        this.Life.OnEnd(() => SetWeather(false));
        Panel.Slider("Hour", 0, 24, hour, SetHour);
        // The place in this list is the number given to SetWeatherType, so the order matters.
        Panel.Choice("Weather", ["rain", "snow", "clouds", "clear"], sky, SetSky);
        Panel.Toggle("There is weather", true, SetWeather);
        Panel.Button("A sky for this device", () =>
        {
            if (weather != null)
                weather.SetWeatherQuality();
        });
        Panel.Button("Silence", () =>
        {
            if (weather != null)
                weather.StopSound();
        });
        Panel.Button("Sail", boats.EnterFloatingState);
        Panel.Button("Lie still", boats.EnterStartState);
        Panel.Button("Meet", () => boats.MeetOtherPlayer("123", Outfit(DemoAvatarType.Type3)));
        Panel.Button("Part", boats.DismissOtherPlayer);
        Panel.Toggle("Keyboard", false, shows => boats.CameraController.OnKeyboardStateChanged(shows, -1));
        AddSeagull(scene.GetInChildren<Camera>());
        // The stage stays 0 for these buttons, so sights pressed one after another queue up
        // instead of displacing each other.
        foreach (var sight in Conf.Get<FloatingScenaryDataConf>().Dic.Values)
            Panel.Button(sight.ScenaryType, () => boats.SceneryMgr.EnterScenery(new() { AssetItems = [new() { asset_id = sight.AssetId }] }));
    }

    /// <summary>
    /// The page is made just to hold boats and camera, so the seagull's start, updates and disposal
    /// are tied to the bench's life by hand.
    /// </summary>
    void AddSeagull(Camera camera)
    {
        var page = new FloatingMdu { FloatingBoatMgr = boats, Camera = camera };
        page.FloatingCtrlGroup = new(page);
        var seagull = page.FloatingCtrlGroup.FloatingNpcCtrl;
        seagull.Init();
        this.Life.OnEnd(seagull.OnDispose);
        this.Life.EachFrame(seagull.OnUpdate);
        this.Life.Hear(seagull.OnClickNpc, _ => seagull.ShowMessage("Oh! You can see me?", null, null, 5, false, false));
        // These words must match those in GameCommand.Do; another would merely show the seagull.
        foreach (string does in new[] { "comes", "calls", "speaks", "thinks", "leaves" })
            Panel.Button("Seagull " + does, () => GameCommand.Try(seagull, does));
    }
}
