using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

// The phone app's own pages. Nobody waits for them.
public static partial class NativeUtil
{
    /// <summary>The official account behind the love bell.</summary>
    public const string LoveBellAccount = "100000000000001";

    public static void OpenApartmentPage(string previousPage) =>
        Open("apartment_page", new() { ["sceneName"] = "ApartmentScene", ["previousPage"] = previousPage });

    public static void OpenARPage(string previousPage) =>
        Open("native_homePage", new() { ["openPage"] = "discover_tab", ["previousPage"] = previousPage });

    public static void OpenPlayHelpPage(string previousPage) => Open("discover_kiv_help_page", From(previousPage));

    public static void OpenARIntroducePage() => OpenPlayHelpPage("DiscoveryScene");

    /// <summary>The parameters go behind the address as they are, nothing escaped.</summary>
    public static void OpenHtmlPage(
        string url, string previousPage, string centerTitle = "", bool showToolbar = true, int showType = 0, string identifier = "",
        bool immersion = false, Dictionary<string, string> toHtmlParams = null, string themeModel = null)
    {
        if (toHtmlParams is { Count: > 0 })
        {
            string joint = !url.Contains('?') ? "?" : url[^1] is '?' or '&' ? "" : "&";
            url += joint + string.Join('&', toHtmlParams.Select(p => $"{p.Key}={p.Value}"));
        }
        var parameters = new Dictionary<string, object>
        {
            ["url"] = url,
            ["previousPage"] = previousPage,
            ["centerTitle"] = centerTitle,
            ["showToolbar"] = showToolbar,
            ["showType"] = showType,
            ["immersion"] = immersion,
        };
        AddUnlessEmpty(parameters, "themeMode", themeModel);
        AddUnlessEmpty(parameters, "identifier", identifier);
        Open("open_html_page", parameters);
    }

    public static void OpenNaMap(PlaceInfo placeInfo, FilterInfo filterInfo = null)
    {
        var parameters = new Dictionary<string, object>
        {
            ["place_id"] = placeInfo?.PlaceId,
            ["lat"] = placeInfo?.Lat ?? 0,
            ["lon"] = placeInfo?.Lon ?? 0,
            ["zoom_level"] = 14,
            ["place_name"] = placeInfo?.PlaceName,
            ["place_type"] = placeInfo?.PlaceType,
        };
        if (filterInfo != null)
        {
            parameters["screen_type"] = filterInfo.screen_type;
            parameters["screen_value"] = filterInfo.screen_value;
            parameters["dip_key"] = filterInfo.dip_key;
            parameters["icon_url"] = filterInfo.icon_url;
        }
        Open("map_page", parameters);
    }

    public static void OpenCommentLikePage(CommentLikePageParameters param)
    {
        var (docType, docId) = param.KivIndexType switch
        {
            103 => ("property", param.RealSpaceId),
            102 => ("offline_event", param.EventId),
            101 => (param.ContentType.ToString(), param.KivIndexId),
            _ => (null, null),
        };
        Open("comment_like_page", new()
        {
            ["card"] = "comment_card",
            ["previousPage"] = param.PreviousPage,
            ["contentType"] = param.ContentType,
            ["trans_info"] = param.TransInfo,
            ["buzz_id"] = param.BuzzId,
            ["buzz_topic_id"] = param.BuzzTopicId,
            ["doc_id"] = docId,
            ["doc_type"] = docType,
            ["publish_time"] = param.CreateTime,
            ["kiv_index_id"] = param.KivIndexId,
            ["kiv_index_type"] = param.KivIndexType,
            ["kiv_index_userid"] = param.KivIndexUserId,
            ["selectTab"] = param.SelectTab,
            ["scene"] = param.Scene.ToString(),
        });
        BusinessTrackHelper.ViewCard(new BusinessTrackHelper.Builder()
            .SetPage(param.PreviousPage)
            .SetCard("comment_card")
            .SetParam("buzz_id", param.BuzzId)
            .SetParam("buzz_topic_id", param.BuzzTopicId)
            .SetParam("publish_time", param.CreateTime)
            .SetParam("doc_id", docId)
            .SetParam("doc_type", docType)
            .SetFriendId(param.KivIndexUserId));
    }

    public static void OpenDressUpPage(string previousPage, string spaceId) => Open("virtual_image_edit_page", new()
    {
        ["isShowDressUp"] = false,
        ["itemIds"] = "",
        ["previousPage"] = previousPage,
        ["space_id"] = spaceId,
    });

    public static void OpenDressUpTryOnPage(string previousPage, string itemIds) => Open("virtual_image_edit_page", new()
    {
        ["isShowDressUp"] = true,
        ["itemIds"] = itemIds,
        ["scene"] = 1,
        ["previousPage"] = previousPage,
    });

    public static void OpenRecommendDetailPage(SquareStatePostInfo info, string fromPage) => Open("recommend_details_page", new()
    {
        ["open_type"] = 5,
        ["user_id"] = info.UserId,
        ["show_off_id"] = info.ShowOffId,
        ["is_feature"] = info.IsFeature,
        ["create_time"] = info.CreateTime,
        ["is_show_comment"] = false,
        ["from_page"] = fromPage,
    });

    /// <param name="types">What each picture shows, by the server's numbers.</param>
    public static void OpenWonderfulMomentsPage(List<string> pictures, List<int> types, Dictionary<string, string> analysis) =>
        Open("wonderful_moments_page", new() { ["image_paths"] = pictures, ["type_list"] = types, ["analysis"] = analysis });

    public static void OpenLudoInviteFriendsPage(string link) => Open("ludo_invite_friends_page", new() { ["link"] = link });

    public static void OpenAllFootPrintsPage(string uid, string previousPage) =>
        Open("allfootprints_page", new() { ["userid"] = uid, ["previousPage"] = previousPage ?? "" });

    public static void OpenConsumeFeedPage(string previousPage) => Open("consume_feed_page", From(previousPage ?? ""));

    public static void OpenStorePage(string previousPage) => Open("web_store_page", From(previousPage ?? ""));

    public static void OpenPrivateConversation(
        string uid, string name, string profile, string previousPage, bool isOfficial = false, bool openGiftPanel = false, JToken echoData = null) =>
        Open("open_conversation", new()
        {
            ["targetId"] = uid,
            ["name"] = name,
            ["profile"] = profile,
            ["isOfficial"] = isOfficial,
            ["previousPage"] = previousPage ?? "",
            ["echo_data"] = echoData,
            ["openGiftPanel"] = openGiftPanel,
        });

    public static void OpenLoveBell() => Open("open_conversation", new() { ["targetId"] = LoveBellAccount, ["businessType"] = 2 });

    public static void OpenMusicContainer(string previousPage) => Open("music_container_page", From(previousPage));

    public static void OpenBuzzSituationPage(string previousPage, string kivIndexId, string buzzId, string userId, JToken detailData) =>
        Open("buzz_detail_page", new()
        {
            ["previousPage"] = previousPage,
            ["kiv_index_id"] = kivIndexId,
            ["buzz_id"] = buzzId,
            ["buzz_userid"] = userId,
            ["detail_data"] = detailData,
        });

    public static void OpenBuzzPreviewPage(
        string previousPage, int kivIndexType, int contentType, string kivImageUrl, string stateImageUrl, string videoPath, string imagePath, JToken jToken)
    {
        var parameters = new Dictionary<string, object>
        {
            ["previousPage"] = previousPage,
            ["kiv_index_type"] = kivIndexType,
            ["content_type"] = kivIndexType == 101 ? contentType : -1,
            ["kiv_image_url"] = kivImageUrl,
            ["state_image_url"] = stateImageUrl,
            ["video_path"] = videoPath,
            ["image_path"] = imagePath,
        };
        if (jToken is JObject topic && topic.TryGetValue("topic_id", out var id) && topic.TryGetValue("topic_title", out var title))
        {
            parameters["topic_id"] = id;
            parameters["topic_title"] = title;
        }
        Open("kiv_preview_page", parameters);
    }

    public static void ShowShoppingCart(ShoppingCartInfo shoppingCartInfo) => Open("shopping_cart_page", SetFields(shoppingCartInfo));

    public static void ShowItemDetail(ItemDetailInfo data) => Open("page_purse_goods_details", SetFields(data));

    public static void ShowWalletPage(string previousPage) => Open("wallet_page", From(previousPage));

    public static void OpenOfflineResponse(string previousPage) => Open("kiv_offline_feedback_page", From(previousPage));

    public static void OpenInvitePage(string imagePath, string previousPage, JObject option, string inviteType) =>
        Open("invite_page", new() { ["image_path"] = imagePath, ["previousPage"] = previousPage, ["inviteType"] = inviteType }, option);

    public static void OpenShowOff(string spaceId, int sourceType, string previousPage) => Open("show_off_page", new()
    {
        ["previousPage"] = previousPage ?? "",
        ["spaceId"] = spaceId,
        ["sourceType"] = sourceType,
        ["sceneName"] = "ShowOffEditScene",
    });

    public static void OpenToyCardPage(int type) => Open("spiritID_page", new() { ["type"] = type, ["userId"] = DataManager.GetMyUid() });

    public static void OpenGraphicSetting() => Open("graphics_setting");

    public static void OpenUserInfoCompletaionPage() => Open("user_information_completion_page");

    public static void OpenFloatingFilterPop() => Open("floating_filter_pop", new() { ["sceneName"] = "FloatingScene" });

    /// <summary>Tells when the user is done with it.</summary>
    public static void OpenFloatingEvaluationPopUps(string floatingId)
    {
        var call = Open("floating_rating_pop", new() { ["floatingId"] = floatingId });
        if (call != null)
            call.completed += () => Messenger.Broadcast(MsgType.CloseFloatingEvaluationPopUps);
    }

    public static void OpenVipPage(string benefitType, string pageType, string previousPage) =>
        Open("vip_purchase_page", new() { ["benefitType"] = benefitType, ["pageType"] = pageType, ["previousPage"] = previousPage });

    public static void OpenBlindBoxInstructionPage(string previousPage = "") => Open("blindbox_instruction_page", From(previousPage));

    public static void OpenTheIntimacyDetailsPage(string previousPage, string userID) =>
        Open("relation_intimate_detail_page", new() { ["user_id"] = userID, ["previousPage"] = previousPage });

    static Dictionary<string, object> From(string previousPage) => new() { ["previousPage"] = previousPage };

    static void AddUnlessEmpty(Dictionary<string, object> parameters, string key, string value)
    {
        if (!string.IsNullOrEmpty(value))
            parameters[key] = value;
    }

    static Dictionary<string, object> SetFields(object record) => record.GetType().GetFields()
        .Select(field => (field.Name, Value: field.GetValue(record)))
        .Where(field => field.Value != null)
        .ToDictionary(field => field.Name, field => field.Value);
}
