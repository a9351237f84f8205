/*
 * Fetches the action menu's category list and its two kinds of asset list when a message asks for
 * them, and gives each reply to CommonAnimMod to cache. AddCommonAnimMsg ties the messages to the
 * methods, so it has to run before the first of them is sent. The three methods build their
 * parameters and leave the request and the handling of errors to Fetch. Each reply may also renew
 * the shared imageDomain.
 */
using System;
using System.Collections.Generic;

// The pages of the action menu on screen. Each is asked for until it is there; a newer question of a kind takes the place of the one before.
public partial class GlobalNet
{
    const string NetworkError = "global_toast_network_popup_error";

    /// <summary>
    /// One for each kind, so that a question for cards doesn't displace the one for the category
    /// list.
    /// </summary>
    Lifetime askingMenus, askingCards, askingOnlyCards;

    void AddCommonAnimMsg()
    {
        Messenger.AddListener(MsgType.CommonAnimCategoryListFromServer, GetCommonAnimCategoryListFromServer);
        // The type arguments must match the sender's: the last id, then the menu's id and version
        // as a pair.
        Messenger.AddListener<long, (int, long)>(MsgType.CommonAnimGetCategoryAssetListFromServer, GetCommonAnimCategoryAssetListFromServer);
        Messenger.AddListener<Dictionary<string, object>>(MsgType.CommonAnimGetCategoryOnlyAssetListFromServer, GetCommonAnimCategoryOnlyAssetListFromServer);
    }

    public void GetCommonAnimCategoryListFromServer()
    {
        var menus = CommonAnimMod.Instance;
        var parameters = new Dictionary<string, object> { ["vip_entrance_switch"] = VipSwitch, ["economic_entrance_switch"] = EconomicSwitch };
        Fetch<CommonAnimMenuMsg>(ref askingMenus, menus.GetCommonAnimCategoryListUrl(), parameters, "StartGetCategoryListFromService", msg =>
        {
            KeepDomain(msg.cdn_domain);
            // A reply without a list is not cached, though its domain has been kept by then.
            if (msg.list == null)
                YLog.Error("CommonAnim | InitCategoryList msg.list is null!!!");
            else
                menus.CacheCategoryList(msg);
        });
    }

    public void GetCommonAnimCategoryAssetListFromServer(long lastId, (int Id, long Version) menu)
    {
        // A last id of -1 sends no request.
        if (lastId == -1)
            return;
        var menus = CommonAnimMod.Instance;
        var parameters = new Dictionary<string, object>
        {
            ["last_id"] = lastId,
            ["menu_id"] = menu.Id,
            ["menu_unit_version"] = menu.Version,
            ["vip_entrance_switch"] = VipSwitch,
            ["economic_entrance_switch"] = EconomicSwitch,
        };
        Fetch<CommonAnimAssetListMsg>(
            ref askingCards, menus.GetCommonAnimCategoryAssetListUrl(), parameters, "StartGetCommonAnimCategoryAssetListFromServer",
            msg =>
            {
                KeepDomain(msg.cdnDomain);
                menus.CacheCategoryAssetListItem(msg);
            });
    }

    public void GetCommonAnimCategoryOnlyAssetListFromServer(Dictionary<string, object> parameters)
    {
        var menus = CommonAnimMod.Instance;
        // Looks at the cached item for -1: as long as its lastId is -1, nothing is fetched.
        if (menus.GetAssetItemData(-1).lastId == -1)
            return;
        Fetch<CommonAnimOnlyAssetListMsg>(
            ref askingOnlyCards, menus.GetCommonAnimCategoryOnlyAssetListUrl(), parameters, "StartGetCommonOnlyAnimCategoryAssetListFromServer", msg =>
            {
                KeepDomain(msg.cdnDomain);
                menus.CacheCategoryOnlyAssetListItem(msg);
            });
    }

    /// <summary>
    /// The field comes by ref so that Instead works on the caller's own Lifetime, which keeps the
    /// three kinds apart. The name serves only for the log.
    /// </summary>
    static void Fetch<T>(ref Lifetime asking, string url, Dictionary<string, object> parameters, string name, Action<T> take) where T : class =>
        CommonAnimMod.Instance.Asking.Instead(ref asking).Fetch<T>(url, parameters, answer =>
        {
            // An answer holds either a value, which goes to take, or an error, which leads to the
            // toast, the broadcast for listeners and the log line below.
            if (answer.Value is { } msg)
            {
                take(msg);
                return;
            }
            UIManager.Instance.ShowMessageWithKey(NetworkError);
            Messenger.Broadcast(MsgType.GetAssetListError);
            YLog.Error($"CommonAnim | {name} : \n{answer.Error.msg}");
        });

    /// <summary>
    /// An empty domain leaves the last one in place, so a reply that names none doesn't spoil image
    /// addresses.
    /// </summary>
    static void KeepDomain(string domain)
    {
        if (!string.IsNullOrEmpty(domain))
            imageDomain = domain;
    }
}
