using System.ComponentModel;
using System.Linq;
using Cfg;

public static partial class GameCommand
{
    [Description("On the boats: an hour, and a weather (0 rain, 1 snow, 2 clouds, 3 clear)")]
    public static void Sea(float hour, int weather)
    {
        var sky = WeatherSystem.Current;
        var plan = sky.Get<FloatingWeatherController>();
        sky.Now = Time.Local.Date.AddHours(hour);
        plan.ChangeWeatherByScenery(plan.m_WeatherTypes[weather]);
        sky.Finish();
    }

    [Description("On the boats: lets a sight pass by at once, by its name")]
    public static void Sight(string name)
    {
        var sights = FloatingBoatMgr.GetInstance().SceneryMgr;
        sights.ExitScenery();
        CoroutineUtility.YieldFrameAction(2, () => sights.EnterScenery(new() { AssetItems = [new() { asset_id = Conf.Get<FloatingScenaryDataConf>().Dic.Values.First(s => s.ScenaryType == name).AssetId }] }));
    }
}
