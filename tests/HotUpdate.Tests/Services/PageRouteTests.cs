/*
 * Checks the page-opening messages that NativeUtil sends to the host, with their route, parameter
 * names, value types and order. A row of Routes names a case and holds the expected text, and
 * calls holds the action under the same name. The theory runs the action inside SentBy, which
 * hands back the message sent to OpenPage, and compares it as plain text. Two further tests cover
 * a room, whose message is checked field by field, and a comment page, which sends a tracking
 * message as well.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

public class PageRouteTests : ServiceTest
{
    /// <summary>
    /// SentBy and OptionsOf pick the message out of the host's calls by this name, so calls to
    /// other host methods do not disturb the comparison.
    /// </summary>
    const string OpenPage = "PageRouterService/openPage";

    /// <summary>
    /// The ludo card case passes this in and expects the same object back under "profile".
    /// </summary>
    static readonly JToken person = JToken.Parse("""{"name":"Mia"}""");

    // What is called, the route, its parameters with their types and order.
    public static readonly TheoryData<string, string, string> Routes = new()
    {
        { "floating", "unityContainerPage", """{"sceneName":"FloatingScene","previousPage":"MapScene","sceneData":null}""" },
        { "floating from", "unityContainerPage", """{"sceneName":"FloatingScene","previousPage":"Chat","sceneData":null}""" },
        { "AR", "unityContainerPage", """{"sceneName":"ARScene","previousPage":"MapScene","sceneData":{"targetSubmodule":"ar"}}""" },
        { "AR elsewhere", "unityContainerPage", """{"sceneName":"ARScene","previousPage":"MapScene","sceneData":{"targetSubmodule":"x"}}""" },
        { "AR text", "unityContainerPage", """{"sceneName":"ARScene","previousPage":"MapScene","sceneData":"not json"}""" },
        { "discovery", "unityContainerPage", """{"sceneName":"ARScene","previousPage":"MapScene","sceneData":{"targetSubmodule":"discovery"}}""" },
        { "echo", "unityContainerPage", """{"sceneName":"EchoSquare","previousPage":"","sceneData":{"a":1}}""" },
        { "show-off scene", "unityContainerPage", """{"sceneName":"ShowOffScene","previousPage":"MapSquareScene","sceneData":{"sourceType":1,"activityId":""}}""" },
        { "background", "unityContainerPage", """{"sceneName":"IMBackgroundScene","previousPage":"PrivateChatScene","sceneData":{"other_uid":"u"}}""" },
        { "recommend", "unityContainerPage", """{"sceneName":"RecommendDetailScene","previousPage":"","sceneData":{"user_id":"u","show_off_id":"s","from_page":null}}""" },
        { "status page", "unityContainerPage", """{"sceneName":"StatusPostScene","previousPage":null}""" },
        { "web", "open_html_page", """{"url":"a?b&x=1&y=2","previousPage":"p","centerTitle":"","showToolbar":true,"showType":0,"immersion":false}""" },
        { "dark web", "open_html_page", """{"url":"a","previousPage":"p","centerTitle":"t","showToolbar":false,"showType":2,"immersion":true,"themeMode":"dark","identifier":"i"}""" },
        { "map", "map_page", """{"place_id":null,"lat":0.0,"lon":0.0,"zoom_level":14,"place_name":null,"place_type":null,"screen_type":3,"screen_value":"v","dip_key":null,"icon_url":null}""" },
        { "profile", "profile_page", """{"userid":"u","type":0,"previousPage":""}""" },
        { "half profile", "profile_page", """{"userid":"u","type":1,"previousPage":"p"}""" },
        { "ludo card", "profile_ludo_card", """{"userid":"u","profile":{"name":"Mia"},"image_wall":[],"couple_info":null,"previousPage":"","muteState":1,"ludoCardType":2,"roomId":"r","groupId":"g","analysis":{"page":"p","room_id":"r","homeowner_user_id":"h","friend_id":"u","is_turn_user":"1"},"hiList":["hi"],"source":{"icon":"","contentKey":"message_chat_sayhi_fromrumbalo"}}""" },
        { "chat", "open_conversation", """{"targetId":"u","name":"Mia","profile":"p.png","isOfficial":false,"previousPage":"","echo_data":null,"openGiftPanel":false}""" },
        { "preview", "kiv_preview_page", """{"previousPage":"p","kiv_index_type":102,"content_type":-1,"kiv_image_url":null,"state_image_url":null,"video_path":null,"image_path":null}""" },
        { "topic", "kiv_preview_page", """{"previousPage":"p","kiv_index_type":101,"content_type":7,"kiv_image_url":null,"state_image_url":null,"video_path":null,"image_path":null,"topic_id":5,"topic_title":"t"}""" },
        { "item", "page_purse_goods_details", """{"asset_id":"a","activity_type":0,"show_buy":false,"is_half":false,"isRegister":false}""" },
        { "cart", "shopping_cart_page", """{"skuInfos":[{"skuId":"s","count":2,"campaign_ids":null,"usedAssetList":null}],"unlockSpaceCount":0,"previousPage":"PageDecorate","isRegister":false}""" },
        { "settings", "graphics_setting", "null" },
    };

    /// <summary>
    /// Looked up by the first column of Routes: a row without an entry here fails with a
    /// KeyNotFoundException, and an entry without a row is not run. Some pairs show a rule. "web"
    /// joins x and y to "a?b" with "&amp;", because the address already has a question mark. "AR"
    /// fills in targetSubmodule "ar", while "AR elsewhere" keeps its own "x" and "AR text" passes
    /// on as a string what does not parse. "preview" with type 102 turns content type 7 into -1 and
    /// drops the topic, while "topic" with type 101 keeps both.
    /// </summary>
    static readonly Dictionary<string, Action> calls = new()
    {
        ["floating"] = () => NativeUtil.OpenFloating(""),
        ["floating from"] = () => NativeUtil.OpenFloating("Chat"),
        ["AR"] = () => NativeUtil.OpenAR(null, "{}"),
        ["AR elsewhere"] = () => NativeUtil.OpenAR(null, """{"targetSubmodule":"x"}"""),
        ["AR text"] = () => NativeUtil.OpenAR(null, "not json"),
        ["discovery"] = () => NativeUtil.OpenDiscovery(null),
        ["echo"] = () => NativeUtil.OpenEcho("""{"a":1}""", null),
        ["show-off scene"] = () => NativeUtil.OpenShowOff(null),
        ["background"] = () => NativeUtil.OpenImBackground("u"),
        ["recommend"] = () => NativeUtil.OpenRecommendDetailScene("u", "s", null),
        ["status page"] = () => NativeUtil.OpenStatusPostPage(null),
        ["web"] = () => NativeUtil.OpenHtmlPage("a?b", "p", toHtmlParams: new() { ["x"] = "1", ["y"] = "2" }),
        ["dark web"] = () => NativeUtil.OpenHtmlPage("a", "p", "t", false, 2, "i", true, [], "dark"),
        ["map"] = () => NativeUtil.OpenNaMap(null, new() { screen_type = 3, screen_value = "v" }),
        ["profile"] = () => NativeUtil.OpenProfilePage("u", true, null),
        ["half profile"] = () => NativeUtil.OpenRecommendDetail("u", false, "p"),
        ["ludo card"] = () => NativeUtil.OpenLudoProfilePage("u", person, new JArray(), null, 1, 2, "r", "g", "h", "p", "", "1", ["hi"], null),
        ["chat"] = () => NativeUtil.OpenPrivateConversation("u", "Mia", "p.png", null),
        ["preview"] = () => NativeUtil.OpenBuzzPreviewPage("p", 102, 7, null, null, null, null, JToken.Parse("""{"topic_id":5}""")),
        ["topic"] = () => NativeUtil.OpenBuzzPreviewPage("p", 101, 7, null, null, null, null, JToken.Parse("""{"topic_id":5,"topic_title":"t"}""")),
        ["item"] = () => NativeUtil.ShowItemDetail(new() { asset_id = "a" }),
        ["cart"] = () => NativeUtil.ShowShoppingCart(new() { skuInfos = [new() { skuId = "s", count = 2 }], previousPage = "PageDecorate" }),
        ["settings"] = () => NativeUtil.OpenGraphicSetting(),
    };

    /// <summary>
    /// Adding a page takes a row in Routes and an entry in calls with the same name. The name also
    /// tells which case failed, since several rows share a route.
    /// </summary>
    [Theory]
    [MemberData(nameof(Routes))]
    public void A_page_gets_exactly_its_parameters(string what, string route, string parameters)
    {
        // With two dollar signs a single brace is plain text and a double one inserts a value, so
        // "settings" expects {"routePath":"graphics_setting","params":null}. Because text is
        // compared, a renamed key, another order, 0 in place of 0.0 or a left-out null fails the
        // test.
        Assert.Equal($$"""{"routePath":"{{route}}","params":{{parameters}}}""", SentBy(calls[what], OpenPage));
        // Has to follow SentBy, which makes the call whose options are read here.
        Assert.Equal("", (string)OptionsOf(OpenPage));
    }

    /// <summary>
    /// Picks single fields out of the message, so other fields may be added to the scene data
    /// without breaking this test.
    /// </summary>
    [Fact]
    public void A_room_opens_with_its_whole_message()
    {
        // Takes the parameters out of the sent text; the route beside them is not compared here.
        var sent = Json.Parse(SentBy(() => NativeUtil.OpenPersonalRoomSpace("u", "creature", tabEnum: 2), OpenPage))["params"];
        Assert.Equal("PersonalSpaceScene PersonalSpaceScene", $"{sent["sceneName"]} {sent["previousPage"]}");
        var data = sent["sceneData"];
        // One string holds four checks. "u", "creature" and 2 come from the arguments, while the 1
        // of cameraFovType is filled in by the call itself.
        Assert.Equal("u 1 creature 2", $"{data["userId"]} {data["cameraFovType"]} {data["SelectPlimmoAssetId"]} {data["_tabEnum"]}");
        // The indexer gives a C# null for a missing key but a token for a JSON null, so these two
        // lines prove that the keys are there, not that they hold a value.
        Assert.NotNull(data["plimmoInfo"]["owned"]);
        Assert.NotNull(data["bookPanelParams"]["TitleKey"]);
    }

    /// <summary>
    /// One call leads to two host messages: SentBy returns the one that opens the page, and Sent
    /// fetches the tracking one by its own name.
    /// </summary>
    [Fact]
    public void A_comment_page_is_also_counted()
    {
        // ContentType goes in as the number 4 and is expected as the text "4" in both messages.
        string page = SentBy(() => NativeUtil.OpenCommentLikePage(new() { KivIndexType = 101, KivIndexId = "k", ContentType = 4, PreviousPage = "p" }), OpenPage);
        // The fragment begins and ends with a quote, which a raw string on one line cannot do,
        // hence the form over several lines.
        Assert.Contains("""
            "doc_id":"k","doc_type":"4"
            """.Trim(), page);
        // Assert.Single returns the only element, so this also fails if the page is counted twice.
        // Fields that were not given are expected as null, not left out.
        Assert.Equal(
            """{"event":"viewCard","params":{"page":"p","card":"comment_card","buzz_id":null,"buzz_topic_id":null,"publish_time":null,"doc_id":"k","doc_type":"4","friend_id":null}}""",
            Assert.Single(Sent("StaticService/track")));
    }
}
