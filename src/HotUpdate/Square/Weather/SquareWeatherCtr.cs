using System.Linq;
using System.Numerics;

/// <summary>
/// What the sign over a place on the map says, for whoever stands below it: rain or snow, the light of such a day, and umbrellas. Friends who have
/// nothing else to do share one.
/// </summary>
public class SquareWeatherCtr(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    const string Folder = "Assets/GameRes/Prefab/Scene/Square/Weather/";

    /// <summary>Between two looks at who has come.</summary>
    const float LookAgain = .5f;

    /// <summary>How far somebody goes to a friend's umbrella.</summary>
    const float Far = 5.5f;

    SquareSky sky;
    string shown;
    float wait;

    public override void Init() { }

    /// <summary>What is still loading isn't wanted any more.</summary>
    public override void OnDispose() => shown = null;

    public override void OnUpdate()
    {
        if (SquareMdu.MduType != SquareMduType.MapSquare || !SquareMdu.Model.GetWeatherDone)
            return;
        if (SquareMdu.Model.SquareWeatherInfo?.Weather is var now && now != shown)
            Change(now);
        if ((wait -= Time.Delta) > 0 || sky.Alive()?.umbrella is not { } umbrella)
            return;
        wait = LookAgain;
        var people = SquareMdu.ControllerGroup.SquareAgentCtr.GetAllActiveSquareAgent();
        foreach (var agent in people)
            (agent.View as SquareAvatarView)?.Hold(umbrella, sky);
        BringTogether([.. people.OfType<SquareUserAgent>()]);
    }

    /// <summary>Two at a time. The user's own figure stays where it is.</summary>
    static void BringTogether(SquareUserAgent[] friends)
    {
        friends = [.. friends.Where(one => one.IsAlone && one.Umbrella != null).OrderByDescending(one => DataManager.IsMe(one.UniqueId))];
        foreach (var host in friends.Where(one => one.IsStanding && one.Umbrella.IsHeld))
        {
            float Way(SquareUserAgent other) => Vector3.Distance(other.SquareActor.GetPosition(), host.SquareActor.GetPosition());
            if (friends.Where(one => one != host && !DataManager.IsMe(one.UniqueId)).MinBy(Way) is not { } guest || Way(guest) > Far)
                continue;
            guest.Join(host);
            return;
        }
    }

    void Change(string weather)
    {
        shown = weather;
        string path = $"{Folder}{weather}.prefab";
        if (weather == null || !ResourcesMgr.HasAsset(path))
        {
            Replace(null);
            return;
        }
        ResourcesMgr.Instantiate(path, made =>
        {
            if (shown != weather || SquareMdu.Root.Alive() == null)
            {
                EngineObject.Destroy(made);
                return;
            }
            Replace(made?.Get<SquareSky>());
            if (made == null)
                return;
            made.Transform.SetParent(SquareMdu.WeatherEnvRootRootTrans, false);
            sky.Come(SquareMdu);
        });
    }

    /// <summary>Only when the next one is there: the sun doesn't come out between rain and storm.</summary>
    void Replace(SquareSky next)
    {
        sky.Alive()?.Leave();
        sky = next;
        foreach (var friend in SquareMdu.ControllerGroup.SquareAgentCtr.GetAllActiveSquareAgent().OfType<SquareUserAgent>())
            friend.Part();
    }
}
