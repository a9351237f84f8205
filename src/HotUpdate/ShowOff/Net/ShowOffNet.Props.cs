/*
 * Fetches the menus of movements and the cards inside them, and passes each answer on as a
 * message. Menus come from GetCategoryListFromService; cards come page by page from
 * GetCategoryAssetListFromService or, for recently used ones, from a list of ids kept on the
 * phone. Both kinds of cards go through AskForCards, so a new question for one replaces a pending
 * one for the other. Failures are broadcast too.
 */
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;

// The menus of movements and emotions. Of each kind only the newest question counts.
public partial class ShowOffNet
{
    const string Assets = "api/proxy/economy-go/asset/", CategoryListUrl = Assets + "getanimationmenu",
        CategoryAssetListUrl = Assets + "getanimationasset", RecentCategoryAssetListUrl = Assets + "getanimationcards";

    /// <summary>
    /// One for each kind, so that asking for cards does not end a question for menus.
    /// </summary>
    Lifetime askingMenus, askingCards;

    static List<string> RecentlyUsed => CacheUtility.LoadListFromPlayerPrefs(ShowOffConst.recentlyUsedKey);

    /// <summary>
    /// A new dictionary at each call, because the callers add their own entries to it.
    /// </summary>
    static Dictionary<string, object> Switches() => new()
    {
        ["economic_entrance_switch"] = ResHelper.KivoroVipEconomicEntranceSwitch, ["vip_entrance_switch"] = ResHelper.KivoroVipEconomicEntranceSwitch,
    };

    public void GetCategoryListFromService()
    {
        var query = Switches();
        query["userid"] = DataManager.GetMyUid();
        // The recently used menu is preselected only if something has been used.
        if (RecentlyUsed.Count > 0)
            query["select_menu_type"] = (int)ShowOffMenuType.RecentlyUsed;
        life?.Instead(ref askingMenus).Fetch<DecorationMenuMsg>(CategoryListUrl, query, answer =>
        {
            var menus = answer.Value;
            if (menus == null)
                UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
            // After a failure menus is null and still broadcast; listeners have to cope with that.
            KeepDomain(menus?.cdn_domain);
            Messenger.Broadcast(MsgType.ShowOffPropCategoryListUpdate, menus);
        });
    }

    /// <summary>False without a further page.</summary>
    public bool GetCategoryAssetListFromService(long lastId, int menuId, int menuType, long menuUnitVersion, string topCardId, string topCardType)
    {
        // -1 marks the end of a menu's pages.
        if (lastId == -1)
            return false;
        var query = Switches();
        (query["last_id"], query["menu_id"], query["menu_unit_version"]) = (lastId, menuId, menuUnitVersion);
        if (!string.IsNullOrEmpty(topCardId))
            (query["top_card_id"], query["top_card_type"]) = (topCardId, topCardType);
        AskForCards(CategoryAssetListUrl, query, menuId, (ShowOffMenuType)menuType, lastId);
        return true;
    }

    public bool GetRecentCategoryAssetListFromService(int menuId)
    {
        var body = Switches();
        (body["menu_id"], body["card_ids"]) = (menuId, RecentlyUsed.Take(ShowOffConst.MaxRecentlyCacheCount).ToList());
        // The ids travel in a post. With -1 as last id, a failed answer reads as having no further
        // page.
        AskForCards(RecentCategoryAssetListUrl, body, menuId, ShowOffMenuType.RecentlyUsed, -1, byPost: true);
        return true;
    }

    void AskForCards(string path, Dictionary<string, object> query, int menuId, ShowOffMenuType menuType, long lastId, bool byPost = false) =>
        life?.Instead(ref askingCards).Fetch<ShowOffPropAssetListMsg>(path, query, answer =>
        {
            var page = answer.Value;
            // The menu type is put on each card here, from the question that was asked.
            page?.list?.ForEach(card => card.menuType = menuType);
            KeepDomain(page?.cdnDomain);
            // A failure sends false with an empty page that carries the question's ids: if menu 7
            // fails after card 40, the listener gets 7 and 40 and knows what is missing.
            Messenger.Broadcast<bool, BaseAssetListMsg>(
                MsgType.ShowOffPropCategoryAssetListUpdate, page != null, page ?? new ShowOffPropAssetListMsg { menuId = menuId, lastId = lastId });
        }, byPost);

    static void KeepDomain(string domain)
    {
        // An answer without a domain leaves the former one in use.
        if (!string.IsNullOrEmpty(domain))
            ImageDomain = GlobalNet.imageDomain = domain;
    }
}
