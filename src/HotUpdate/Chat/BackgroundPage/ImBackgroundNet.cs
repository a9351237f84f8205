/*
 * Fetches the list of backgrounds, saves the chosen one and builds the page's tracking events.
 * GetIMSingleChatAsset needs two requests, since the menu id from the first is a parameter of the
 * second. Both run through Get, which turns the callback of a fetch into a task and fails by
 * exception. SetBackground reports failure by its result instead.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using DovFramework;
using App.Common.Localization;
using KivoroFramework;
using Newtonsoft.Json.Linq;

public class ImBackgroundNet
{
    public const string
        GetImSingleChatMenuUrl = "api/proxy/economy-go/asset/getimsinglechatmenu",
        GetImSingleChatAssetUrl = "api/proxy/economy-go/asset/getimsinglechatasset",
        SetBackgroundUrl = "api/proxy/space/v1/conversation/setbackground";
    const int BackgroundMenu = 16, OneChat = 1, AllChats = 4;

    /// <summary>
    /// A new dictionary per call, because Get adds its own keys to it.
    /// </summary>
    static Dictionary<string, object> Entrances() => new() { ["economic_entrance_switch"] = "on", ["vip_entrance_switch"] = "on" };

    /// <summary>Until it is there; cancelled when the life ends before.</summary>
    static Task<JObject> Get(Lifetime life, string url, string key, int value, string also = null)
    {
        var parameters = Entrances();
        parameters[key] = value;
        if (also != null)
            parameters[also] = 0;
        var got = new TaskCompletionSource<JObject>();
        // Answer and end of life may come in either order. The TrySet calls let the first one
        // count and ignore the other.
        life.OnEnd(() => got.TrySetCanceled());
        life.Fetch<JObject>(url, parameters, answer =>
        {
            // An error from the server becomes an InvalidOperationException, which the panel
            // catches. An unknown outcome is shown to the user and leaves the task open until the
            // life ends and cancels it.
            if (answer.IsGood)
                got.TrySetResult(answer.Value);
            else if (answer.IsUnknown)
                UIManager.Instance.ShowMessageWithKey(LanguageKeyConstants.global_toast_network_popup_error);
            else
                got.TrySetException(new InvalidOperationException(answer.Error.msg));
        });
        return got.Task;
    }

    static async Task<int> GetMenuId(Lifetime life)
    {
        var menus = (await Get(life, GetImSingleChatMenuUrl, "scene_type", 1))["list"] as JArray;
        // The nullable cast lets entries without a menu_type be passed over. If none matches, or
        // there is no list, the exception stops the second request.
        return menus?.FirstOrDefault(menu => (int?)menu["menu_type"] == BackgroundMenu) is { } found
            ? (int)found["menu_id"]
            : throw new InvalidOperationException("Menu ID 16 not found");
    }

    public async Task<List<(bool isVip, bool isNew, string id, string thumbUrl, string color)>> GetIMSingleChatAsset(Lifetime life)
    {
        var reply = await Get(life, GetImSingleChatAssetUrl, "menu_id", await GetMenuId(life), "last_id");
        string domain = (string)reply["cdn_domain"];
        // A reply without a list gives no cards and no error. Domain and path are joined as they
        // stand, without a slash between them.
        return [.. (reply["list"] as JArray ?? []).Select(card =>
        {
            // Takes the first content of the first item. If either is missing, id and colour are
            // null and the card is still listed.
            var content = First(First(card["item_list"])?["content_list"]);
            return ((string)card["card_type"] == "vip", (bool?)card["new"] == true, (string)content?["id"], domain + (string)card["thumb_path"], (string)content?["color_value"]);
        })];

        static JToken First(JToken list) => (list as JArray)?.FirstOrDefault();
    }

    /// <summary>Without a user, for all chats. Nobody has to wait for it: when it fails, the user is told.</summary>
    public async Task<bool> SetBackground(string assetId, string userId, string backgColor)
    {
        // An empty user switches both the conversation type and its id: "all" takes the place of a
        // uid.
        bool isForAll = string.IsNullOrEmpty(userId);
        var reply = await HttpUtility.CommonHttpPostRequest<JToken>(SetBackgroundUrl, new()
        {
            ["conv_type"] = isForAll ? AllChats : OneChat,
            ["conv_id"] = isForAll ? "all" : userId,
            ["backg_id"] = assetId,
            ["backg_color"] = backgColor,
        });
        // A failed reply doesn't throw here, so callers may drop the task, as the dialog of the
        // panel does.
        if (!reply.IsValid)
            UIManager.Instance.ShowMessageWithKey(LanguageKeyConstants.global_toast_network_popup_error);
        return reply.IsValid;
    }
}

public static class ImBackgroundBusinessTrackHelper
{
    /// <summary>
    /// Both events share this base, so page, previous page and membership are reported alike; a
    /// click adds its action id.
    /// </summary>
    static BusinessTrackHelper.Builder Page(bool userIsVip, string assetID, bool isFromGeneral) => new BusinessTrackHelper.Builder()
        .SetPage("PageIMBgPreview").SetPreviousPage(isFromGeneral ? "PageGeneralSet" : "PagePrivateLetterChat")
        .SetParam("user_is_vip", userIsVip ? "1" : "-1").SetAssetId(assetID);

    public static void ExposePageImBackgroundPage(bool userIsVip, string assetID, bool isFromGeneral) => BusinessTrackHelper.ExposePage(Page(userIsVip, assetID, isFromGeneral));

    public static void ClickWidgetImBackgroundPage(bool userIsVip, string assetID, bool isFromGeneral) =>
        BusinessTrackHelper.ClickWidget(Page(userIsVip, assetID, isFromGeneral).SetActionID("use"));
}
