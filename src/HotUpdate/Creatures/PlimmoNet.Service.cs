/*
 * Answers the phone app's requests to the creature service and sends it a welcome message, with
 * tracking helpers beside it. Init registers OnPlimmoService for a lifetime held in served, and
 * Clear ends that lifetime. Init has to run before requests can be answered.
 */
using System.Collections;
using Newtonsoft.Json.Linq;

// What the phone app can ask while creatures are shown.
public partial class PlimmoNet
{
    const string PlimmoService = "PlimmoService", HomePageCanBack = "HomePageCanBack";

    Lifetime served;

    public void Init()
    {
        // Ends an earlier registration first, so calling Init twice doesn't leave two handlers. On
        // the first call there is none, and Clear does nothing.
        Clear();
        served = new();
        served.Serve(PlimmoService, OnPlimmoService);
    }

    public void Clear() => served?.End();

    /// <summary>To whose page it goes.</summary>
    public JObject GetOptions() => new() { ["sceneName"] = "PlimmoScene" };

    public void Welcome() => NativeManager.SendNativeService("SceneUiUpdateService", "welcome", null, GetOptions());

    /// <summary>Somebody with a hundred creatures, to try pages with.</summary>
    public RequestGetMenuMsg MockRequestGetMenu() => new() { menu_type = 3, own_total_count = 100, poi_summary = [] };

    static IEnumerator OnPlimmoService(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        // Only this action with a param gets a value, the one GoBack returns. Any other request
        // leaves the result as it came, and the routine still ends normally.
        if (request is { action: HomePageCanBack, param: not null })
            result.Value = PersonalHomePageNet.GoBack();
        yield return null;
    }
}

/// <summary>What the phone counts of what creatures have heard.</summary>
public static class PlimmoBuryPoint
{
    public static void ClickWidgetActivityText(string activityName, string activityId) =>
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageAvatarFullScreenHost").SetCard("activity_card").SetParam("activity_name", activityName).SetParam("activity_id", activityId));

    public static void RviewShowOff(string activityName, string activityId, string showOffId)
    {
        // Without an owner's id nothing is tracked. The page name tells one's own home from a
        // friend's, but the owner's id is sent as the friend id in both cases.
        if (DataManager.Instance.PersonalHomePageDataModule.EnterParams?.UserId is { Length: > 0 } owner)
            BusinessTrackHelper.ViewCard(new BusinessTrackHelper.Builder().SetPage(DataManager.IsMe(owner) ? "PageAvatarFullScreenHost" : "PageAvatarFullScreenFriend").SetCard("show_off_icon_card")
                .SetParam("activity_name", activityName).SetParam("activity_id", activityId).SetParam("show_off_id", showOffId).SetFriendId(owner));
    }
}
