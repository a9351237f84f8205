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

    void SetHour(float hour) => weather.m_WeatherSystem.Now = Time.Local.Date.AddHours(hour);

    protected override void Build()
    {
        var scene = ResourcesMgr.InstantiateSync(Template);
        scene.Transform.SetParent(Transform);
        boats = scene.GetInChildren<FloatingBoatMgr>();
        boats.Init(new() { World = World, SelfDtDressUp = Outfit(DemoAvatarType.Type1) });
        boats.CameraController.IsTestMode = true;
        weather = ResourcesMgr.InstantiateSync(FloatingWeatherCtrl.Path).Get<FloatingWeatherController>();
        weather.Transform.SetParent(scene.Transform);
        weather.SceneLoadedStart(new());
        this.Life.OnEnd(weather.StopSound);
        Panel.Slider("Hour", 0, 24, 18.4f, SetHour);
        SetHour(18.4f);
        Panel.Choice("Weather", ["rain", "snow", "clouds", "clear"], Clear, weather.SetWeatherType);
        Panel.Button("Sail", boats.EnterFloatingState);
        Panel.Button("Lie still", boats.EnterStartState);
        Panel.Button("Meet", () => boats.MeetOtherPlayer("123", Outfit(DemoAvatarType.Type3)));
        Panel.Button("Part", boats.DismissOtherPlayer);
        Panel.Toggle("Keyboard", false, shows => boats.CameraController.OnKeyboardStateChanged(shows, -1));
        AddSeagull(scene.GetInChildren<Camera>());
        foreach (var sight in Conf.Get<FloatingScenaryDataConf>().Dic.Values)
            Panel.Button(sight.ScenaryType, () => boats.SceneryMgr.EnterScenery(new() { AssetItems = [new() { asset_id = sight.AssetId }] }));
    }

    void AddSeagull(Camera camera)
    {
        var page = new FloatingMdu { FloatingBoatMgr = boats, Camera = camera };
        page.FloatingCtrlGroup = new(page);
        var seagull = page.FloatingCtrlGroup.FloatingNpcCtrl;
        seagull.Init();
        this.Life.OnEnd(seagull.OnDispose);
        this.Life.EachFrame(seagull.OnUpdate);
        this.Life.Hear(seagull.OnClickNpc, _ => seagull.ShowMessage("Oh! You can see me?", null, null, 5, false, false));
        foreach (string does in new[] { "comes", "calls", "speaks", "thinks", "leaves" })
            Panel.Button("Seagull " + does, () => GameCommand.Try(seagull, does));
    }
}
