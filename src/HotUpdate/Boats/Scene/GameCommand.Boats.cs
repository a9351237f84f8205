/*
 * Puts the boats' scene into a wanted state on command: an hour and weather, a sight, or something
 * the seagull does. Sea and Sight act on the running managers, so they need the scene to be
 * loaded. Seagull passes its word to Try, which starts Do without being waited for and ends
 * quietly when cancelled; the test bench calls Try with a seagull of its own.
 */
using System.ComponentModel;
using System.Linq;
using Boot.Module.Floating.MVC.Model;
using Cfg;

public static partial class GameCommand
{
    [Description("On the boats: an hour, and a weather (0 rain, 1 snow, 2 clouds, 3 clear)")]
    public static void Sea(float hour, int weather)
    {
        var sky = WeatherSystem.Current;
        var plan = sky.Get<FloatingWeatherController>();
        // Counts from today's midnight: 18.5 gives 18:30, and 25 gives 01:00 tomorrow.
        sky.Now = Time.Local.Date.AddHours(hour);
        plan.ChangeWeatherByScenery(plan.m_WeatherTypes[weather]);
        sky.Finish();
    }

    [Description("On the boats: lets a sight pass by at once, by its name")]
    public static void Sight(string name)
    {
        var sights = FloatingBoatMgr.GetInstance().SceneryMgr;
        // This only clears a flag that the queue's wait reads later. Without the two frames
        // between, EnterScenery would find IsPlaying false and start a second loop beside the old
        // one.
        sights.ExitScenery();
        CoroutineUtility.YieldFrameAction(2, () => sights.EnterScenery(new() { AssetItems = [new() { asset_id = Conf.Get<FloatingScenaryDataConf>().Dic.Values.First(s => string.Equals(s.ScenaryType, name, System.StringComparison.OrdinalIgnoreCase)).AssetId }], CurrentStageID = 2 }));
    }

    [Description("On the boats: the seagull comes, calls, speaks, thinks or leaves")]
    public static void Seagull(string does) => Try(FloatingMdu.GetInstance().FloatingCtrlGroup.FloatingNpcCtrl, does);

    internal static async void Try(FloatingNpcCtrl seagull, string does)
    {
        try
        {
            await Do(seagull, does);
        }
        catch (System.OperationCanceledException)
        {
            // It went with its page.
        }
    }

    static async System.Threading.Tasks.Task Do(FloatingNpcCtrl seagull, string does)
    {
        // Each word needs the seagull there first, even "leaves"; an unknown word does no more
        // than this.
        await seagull.ShowNpc();
        await (does switch
        {
            "comes" => seagull.PlayAnimaFlyIn(-1, FloatingConst.NpcFlySpeed, true),
            "calls" => seagull.PlayAnimaFlyInWithNotice(-1, float.MaxValue, false),
            "leaves" => seagull.PlayAnimaFlyOut(FloatingConst.NpcFlySpeed),
            _ => System.Threading.Tasks.Task.CompletedTask,
        });
        if (does == "speaks")
            seagull.ShowMessage("Psst! Shall we put on a little play, the two of you and I?", () => { }, null, FloatingConst.ShortBubbleDisplayTime, false, false);
        if (does == "thinks")
            seagull.ShowLoadingMessage();
    }
}
