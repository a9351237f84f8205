/*
 * Lets one server path fail while a page opens and checks that the page completes itself once the
 * server answers again. The single test sets the fault, opens the scene with what Parameters
 * gives, waits ten seconds, lifts the fault and waits for IsThere. Parameters and IsThere must be
 * kept in step: the first leaves in post the id that the second looks up. A new scene needs a case
 * in both unless the defaults fit it.
 */
using System.Linq;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Pages;

/// <summary>Pages whose server can't answer for ten seconds. Nobody taps, and nobody comes back.</summary>
public class TroubleTests : FeaturePageTest
{
    /// <summary>
    /// Counted in frames, at 30 to the second.
    /// </summary>
    const int TenSeconds = 300;
    const string Assets = "api/proxy/economy-go/asset/", People = "api/proxy/user/info/getusersdress";

    /// <summary>
    /// Set for UserAvatarSettings alone, the scene whose answer is looked for in a call of the
    /// guest and not on the page.
    /// </summary>
    Task<JObject> menus;

    string post;

    /// <summary>
    /// Null until the square's module exists, which IsThere takes as not there yet.
    /// </summary>
    static SquareModel Square => SquareClusterMgr.Instance.GetMainMapSquareMdu()?.Model;

    [Theory]
    [InlineData("ItemShopScene", Assets + "getspaceshopmenu")]
    [InlineData("ItemShopScene", Assets + "getspaceshopasset")]
    [InlineData("StatusPostScene", Assets + "get_boop_state_menu_asset")]
    [InlineData("MapSquareScene", "api/proxy/data/map_data_new")]
    [InlineData("MapSquareScene", "api/proxy/data/get_weather")]
    [InlineData("EchoSquare", "api/proxy/content-core-server/echo/square")]
    [InlineData("EchoListScene", "api/proxy/content-core-server/echo/list")]
    [InlineData("BuzzSituationScene", "api/proxy/comments/query/comments_likes_num")]
    [InlineData("RecommendDetailScene", "api/proxy/moments-service/moments/showoff/batch_detail")]
    [InlineData("PersonalHomePageScene", "api/proxy/moments/showoff/recent")]
    [InlineData("PersonalHomePageScene", People)]
    [InlineData("ShowOffScene", "api/proxy/moments/voice/timbre/list")]
    [InlineData("ShowOffScene", "api/proxy/activity-internal/topic/available/location/list")]
    [InlineData("IMBackgroundScene", Assets + "getimsinglechatmenu")]
    [InlineData("IMBackgroundScene", Assets + "getimsinglechatasset")]
    [InlineData("IMBackgroundScene", People)]
    [InlineData("UserAvatarSettings", Assets + "getdressasset")]
    public void What_failed_comes_by_itself(string scene, string path)
    {
        Allow("fault on demand", "GetCategoryListFromService", "GetCategoryAssetListFromService", "GetPostStatusMenuAssets failed");
        // Nobody has said which version runs here.
        Allow("ResourceDataService.MarkMenus");
        // Set before the page opens, so that its very first request meets the fault.
        Phone.Server.Faults.Set(new() { ["path"] = path, ["status"] = 500 });
        Open(scene, Parameters(scene));
        if (scene == "UserAvatarSettings")
        {
            ResourceDataService.Instance.Init();
            // Asked once, while the server is failing, and not awaited. This same call has to hold
            // out until the server is back, as nothing repeats it here.
            menus = Phone.Guest.Call("ResourceDataService", "getlistwithmenu", new JObject());
        }
        Frame(TenSeconds);
        // Proves that the fault really hit what the page needs. Without this, a path that the page
        // never asks for would pass the test.
        Assert.False(IsThere(scene, path));
        Phone.Server.Faults.Set([]);
        // Allows twice the time of the failure, 600, for the page to try again by itself.
        Until(() => IsThere(scene, path), 2 * TenSeconds);
    }

    /// <summary>
    /// Not a mere lookup: for most scenes it writes a post or picks one and keeps its id in post,
    /// so it must run before IsThere.
    /// </summary>
    object Parameters(string scene)
    {
        if (scene == "ItemShopScene")
            return new { shopType = "fitmentProp" };
        if (scene == "IMBackgroundScene")
            return new { other_uid = Mina };
        if (scene is "EchoSquare" or "EchoListScene")
        {
            // Takes the post with the most echoes, so that the echo pages have something to show.
            // There has to be at least one post, or known would be null.
            var known = As(Me, "phone/posts").MaxBy(one => (int)one["echoes"]);
            (post, string writer) = ((string)known["id"], (string)known["user"]);
            return new { show_off_id = post, user_id = writer, content_user_id = writer };
        }
        post = Tell(Mina, "hello");
        // One object serves the remaining scenes, with the same id and user under the several keys
        // they read.
        return new { show_off_id = post, user_id = Mina, userId = Mina, open_type = 5, kiv_index_type = 101, kiv_index_id = post, kiv_index_user_id = Mina };
    }

    /// <summary>
    /// Asks for data from the server and not just for an open page, since the frame of a page can
    /// stand without it. Where a scene has two paths, the path decides what to look at; the
    /// ShowOffScene arm with the condition must stay above the general one. The two echo scenes
    /// build their keys differently: for post 15 the flag is followed by "_15_0" in one and by
    /// "150" in the other. The result of menus is read after IsCompleted, so it never blocks.
    /// </summary>
    bool IsThere(string scene, string path) => scene switch
    {
        "ItemShopScene" => Scene.FindAll<EditScrollItem>().Any(card => card.itemData != null),
        "StatusPostScene" => Scene.FindAll<StatusPostItem>().Any(item => item.Data != null),
        "MapSquareScene" => path.EndsWith("weather") ? Square is { SquareWeatherInfo: not null } : Square is { SquareItemsDataDic.Count: > 0 },
        "PersonalHomePageScene" or "RecommendDetailScene" => PersonalHomePageViewMgr.Instance.ViewLoadFinish,
        "ShowOffScene" when path.EndsWith("timbre/list") => Panel<ShowOffMainPanel>(UIType.ShowOffMainPanel).GetTimbreId(true) != 0,
        "ShowOffScene" => Panel<ShowOffMainPanel>(UIType.ShowOffMainPanel)?.viewRef.ActivityList.Active == true,
        "EchoSquare" => SquareClusterMgr.Instance.GetSquareMduById($"{SquareConstant.EchoSquareModuleFlag}_{post}_0").Model.GetEchoSquareDataFinish,
        "EchoListScene" => SquareClusterMgr.Instance.GetSquareMduById($"{SquareConstant.EchoSquareModuleFlag}{post}0")?.Model.EchoShowOffs is { Count: > 0 },
        "BuzzSituationScene" => Panel<BuzzSituationMainPanel>(UIType.BuzzSituationMainPanel).viewRef.CommentAndLike.Transform
            .Find("Like/LikeNum").SceneObject.Get<Label>().Text != "",
        "IMBackgroundScene" => path == People ? Game.ImBackgroundWorld.Scene?.isAvatarReady == true
            : Scene.FindAll<IMBackgroundItem>().Any(item => item.CurrentData != default),
        _ => menus.IsCompleted && menus.Result["result"] is JObject { HasValues: true },
    };
}
