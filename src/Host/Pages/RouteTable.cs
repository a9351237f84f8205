/*
 * Turns a route's name and parameters from the 3D part into a page or a sheet on the phone. The
 * static tables hold what belongs to each name; the constructor binds them to one screen and
 * enters them all into routes, where Open looks them up. Pages are pushed and answer at once with
 * null, questions answer when their page ends, and sheets return their own task. Around serves the
 * routes that wrap a scene: it takes the scene's special page, or else a plain ScenePage.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Records;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>Which page answers to which route of the 3D part.</summary>
public sealed class RouteTable
{
    /// <summary>Pages of the 3D part that have a page of the phone's own around them; all others get a plain <see cref="ScenePage"/>.</summary>
    static readonly Dictionary<string, Func<JToken, Page>> scenes = new()
    {
        ["UserAvatarSettings"] = _ => new WardrobePage(),
        ["PersonalSpaceScene"] = RoomPage.Of,
        ["PlimmoWorld"] = data => new ScenePage(Titles.Of("PlimmoWorld"), "PlimmoWorld", data) { ClosesItself = true },
        ["PlimmoNearScene"] = data => new ScenePage(Titles.Of("PlimmoNearScene"), "PlimmoNearScene", data) { ClosesItself = true },
        ["PlimmoIllustrated"] = data => new ScenePage(Titles.Of("PlimmoIllustrated"), "PlimmoIllustrated", data) { ClosesItself = true },
        ["PersonalHomePageScene"] = ProfilePage.Of,
        ["RecommendDetailScene"] = data => new PostScenePage(data) { ClosesItself = true },
        ["ShowOffHistoryDetail"] = data => new ScenePage(Titles.Of("ShowOffHistoryDetail"), "ShowOffHistoryDetail", data) { ClosesItself = true },
        ["BuzzSituationScene"] = data => new ScenePage(Titles.Of("BuzzSituationScene"), "BuzzSituationScene", data) { ClosesItself = true },
        ["ShowOffScene"] = data => new ScenePage(Titles.Of("ShowOffScene"), "ShowOffScene", data) { ClosesItself = true },
        ["IMBackgroundScene"] = data => new ScenePage(Titles.Of("IMBackgroundScene"), "IMBackgroundScene", data) { ClosesItself = true },
        ["EchoSquare"] = data => new ScenePage(Titles.Of("EchoSquare"), "EchoSquare", data) { ClosesItself = true },
        ["EchoListScene"] = data => new ScenePage(Titles.Of("EchoSquare"), "EchoListScene", data) { ClosesItself = true },
        ["EchoBornScene"] = data => new ScenePage(Titles.Of("EchoSquare"), "EchoBornScene", data) { ClosesItself = true },
        ["StatusPostScene"] = data => new StatusPage(data),
        ["MapSquareScene"] = data => new ScenePage(Titles.Of("MapSquareScene"), "MapSquareScene", data) { ClosesItself = true },
        ["AmusementParkScene"] = _ => new NearbyPage(),
        ["BlindBoxScene"] = data => new ScenePage(Say.Of("phone_boxes"), "BlindBoxScene", data) { ClosesItself = true },
        ["FloatingScene"] = data => new BoatPage(data),
        ["LudoGameScene"] = data => new BoardGamePage(data),
        ["ItemShopScene"] = data => new ScenePage(Say.Of("phone_shop"), "ItemShopScene", data) { ClosesItself = true },
    };

    /// <summary>Pages that nobody waits for.</summary>
    static readonly Dictionary<string, Func<JObject, Page>> pages = new()
    {
        ["unityContainerPage"] = p => Around(p.Get("sceneName", ""), p["sceneData"]),
        ["virtual_image_edit_page"] = _ => new WardrobePage(),
        ["show_off_page"] = p => p.Get("sceneName", "") == "ShowOffEditScene" ? Around("ShowOffScene", new JObject { ["sourceType"] = 1, ["activityId"] = "" }) : new StatusPage(new JObject { ["previous_page"] = p.Get("previousPage", "") }),
        ["similar_status_page"] = _ => new PostsPage(),
        ["relation_intimate_detail_page"] = _ => new CouplePage(),
        ["graphics_setting"] = _ => Places.Quality(),
        ["vip_purchase_page"] = _ => new MembershipPage(),
        ["picture_preview"] = p => new PicturePage(p),
        ["open_photo_wall"] = p => new PhotoWallPage(p.Get("space_id", ""), p.Get("wall_id", ""), p.Get("user_id", "")),
        ["music_container_page"] = _ => new RecordsPage(),
        ["preview_media_page"] = p => new PicturePage(p),
        ["wonderful_moments_page"] = p => new PicturePage(new JObject { ["pictures"] = p["image_paths"], ["showType"] = "download" }),
        ["show_off_events_page"] = p => new ActivitiesPage(p["topic"]),
        ["map_page"] = p => new MapPage(p),
        ["show_off_search_page"] = p => new PlacesPage(p),
        ["allfootprints_page"] = p => new FootprintsPage(new Friend(p.Get("userid", ""), p.Get("name", ""), "")),
        ["open_conversation"] = p => new ChatPage(new Friend(p.Get("targetId", ""), p.Get("name", ""), p.Get("profile", "")), gives: p.Get("openGiftPanel", false)),
    };

    /// <summary>Pages whose caller waits for what they return when they close.</summary>
    static readonly Dictionary<string, Func<JObject, Page>> questions = new()
    {
        ["callSystemPhotoAbility"] = p => new PhotoPicker(1, p.Get("albumType", 0) == 4, p.Get("cutOut", false) ? p.Get("ratio", 0f) : 0),
        ["container_edit_page"] = p => new PhotoPicker(1, false, p.Get("ratio", 1f)),
        ["multiple_all_albums_picker_page"] = p => new PhotoPicker(Math.Clamp(p.Get("maxAllSelectCount", 9), 1, 99), false, asAlbum: true),
    };

    /// <summary>Sheets over the page that shows.</summary>
    static readonly Dictionary<string, Func<PhoneScreen, JObject, Task<JToken>>> sheets = new()
    {
        ["shopping_cart_page"] = CartSheet.Show,
        ["page_purse_goods_details"] = GoodsSheet.Show,
        ["wallet_page"] = WalletSheet.Show,
        ["quick_recharge_coin_page"] = WalletSheet.Show,
        ["profile_float_card"] = (screen, p) => p.Get("previousPage", "") == "PageFloatingMatchRoom" ? BoatCard.Open(screen, p) : ProfileSheet.Open(screen, p.Get("userid", "")),
        ["profile_page"] = (screen, p) => ProfileSheet.Open(screen, p.Get("userid", "")),
        ["profile_voiceroom_card"] = VoiceRoomCard.Open,
        ["profile_ludo_card"] = BoardCard.Open,
        ["share"] = ShareSheet.Show,
        ["floating_filter_pop"] = BoatSheets.Filter,
        ["floating_rating_pop"] = BoatSheets.Rate,
        ["exchange_now_camera_page"] = BoatPhotos.Send,
        ["reply_photo_camera_page"] = BoatPhotos.Answer,
        ["blindbox_instruction_page"] = BoxSheets.ShowOdds,
        ["open_html_page"] = OpenAddress,
        ["native_homePage"] = (screen, _) =>
        {
            screen.GoHome();
            screen.Greet();
            // Nothing is returned to the caller, but it gets a finished task, so waiting for it
            // ends at once.
            return Task.FromResult<JToken>(null);
        },
        ["report"] = ReportSheet.Show,
        ["multi_report"] = ReportSheet.Choose,
    };

    /// <summary>
    /// Sorts an address three ways: opened boxes get their sheet, addresses known to RoomPages get
    /// the phone's own page, and all others open as a web page.
    /// </summary>
    static Task<JToken> OpenAddress(PhoneScreen screen, JObject wanted)
    {
        var address = wanted.Get("url", "");
        // Tested first, because otherwise the address would go on to RoomPages or the web page.
        // Here the caller gets the sheet's own task.
        if (address.StartsWith(BoxSheets.Opened, StringComparison.Ordinal)) return BoxSheets.ShowOpened(screen);
        // RoomPages.Of gives null for an address it doesn't know, and only then is the web page
        // made, with the title that was sent along.
        screen.Push(RoomPages.Of(address) ?? new WebPage(address, wanted.Get("centerTitle", "")));
        return Task.FromResult<JToken>(null);
    }

    /// <summary>
    /// Names must match exactly, in upper and lower case, too. Each has one handler.
    /// </summary>
    readonly Dictionary<string, Func<JObject, Task<JToken>>> routes = new(StringComparer.Ordinal);
    readonly PhoneScreen screen;

    public RouteTable(PhoneScreen screen)
    {
        // The handlers made by OnPage read this field when a route is opened, not when it is
        // entered.
        this.screen = screen;
        // These callers get null as soon as the page is pushed. "unityContainerPage" with the
        // sceneName "LudoGameScene", for instance, goes through Around and pushes a BoardGamePage.
        foreach (var (route, make) in pages) OnPage(route, make, waits: false);
        // Waiting is the default of OnPage, so these callers get what the page ends with. The
        // picker for several pictures keeps its limit from 1 to 99: 150 becomes 99, 0 becomes 1,
        // and without a number it is 9.
        foreach (var (route, make) in questions) OnPage(route, make);
        // The table is static and knows no screen, so this table's own is passed in with each
        // call.
        foreach (var (route, show) in sheets) On(route, p => show(screen, p));
    }

    /// <summary>The phone's page around a page of the 3D part.</summary>
    public static Page Around(string scene, JToken data) => scenes.TryGetValue(scene, out var make) ? make(data) : new ScenePage(Titles.Of(scene), scene, data);

    /// <summary>
    /// Entering a name again replaces its handler without an error, so one added after the
    /// constructor wins over the one from the tables.
    /// </summary>
    public void On(string route, Func<JObject, Task<JToken>> open) => routes[route] = open;

    /// <param name="waits">Whether the caller waits for what the page returns when it closes.</param>
    public void OnPage(string route, Func<JObject, Page> make, bool waits = true) => On(route, parameters =>
    {
        // Made anew for each opening, from the parameters of that call; no page is kept for the
        // next one.
        var page = make(parameters);
        screen.Push(page);
        // The task of Ended stays open as long as the page does, so a page used as a question has
        // to complete it, or its caller waits on.
        return waits ? page.Ended.Task : Task.FromResult<JToken>(null);
    });

    /// <summary>
    /// The way in for every route. Handlers run at once on the caller's thread, up to their first
    /// wait.
    /// </summary>
    public Task<JToken> Open(string route, JObject parameters)
    {
        // The handler's task is passed on as it is, with its result or its failure.
        if (routes.TryGetValue(route, out var open)) return open(parameters);
        screen.Toast(Say.Of("phone_no_page"));
        // An unknown name gives a failed task instead of throwing here, so the caller meets the
        // error where it awaits the answer. The user has already seen the toast.
        return Task.FromException<JToken>(new ServiceError(1, "no such page: " + route));
    }
}
