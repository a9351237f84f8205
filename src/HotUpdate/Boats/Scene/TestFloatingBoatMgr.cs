using System.ComponentModel;
using Cfg;

/// <summary>The boats without anybody who looks for company.</summary>
[Description("The sea with its boats: hours, meetings, sights and the keyboard")]
public class TestFloatingBoatMgr : Bench
{
    const string Template = "Assets/GameRes/Prefab/Scene/Floating/sc_floating_start.prefab";

    FloatingBoatMgr boats;

    protected override void Build()
    {
        var scene = ResourcesMgr.InstantiateSync(Template);
        scene.Transform.SetParent(Transform);
        boats = scene.GetInChildren<FloatingBoatMgr>();
        boats.Init(new() { World = World, SelfDtDressUp = Outfit(DemoAvatarType.Type1) });
        boats.CameraController.IsTestMode = true;
        var sky = scene.GetInChildren<SeaSky>();
        Panel.Slider("Hour", 0, 24, 18.4f, hour => sky.Hour = hour);
        sky.Hour = 18.4f;
        Panel.Button("Sail", boats.EnterFloatingState);
        Panel.Button("Lie still", boats.EnterStartState);
        Panel.Button("Meet", () => boats.MeetOtherPlayer("123", Outfit(DemoAvatarType.Type3)));
        Panel.Button("Part", boats.DismissOtherPlayer);
        Panel.Toggle("Keyboard", false, shows => boats.CameraController.OnKeyboardStateChanged(shows, -1));
        foreach (var sight in Conf.Get<FloatingScenaryDataConf>().Dic.Values)
            Panel.Button(sight.ScenaryType, () => boats.SceneryMgr.EnterScenery(new() { AssetItems = [new() { asset_id = sight.AssetId }] }));
    }
}
