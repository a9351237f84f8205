using System;
using System.Collections;
using System.Collections.Generic;
using Newtonsoft.Json;

// The pages of the action menu on screen. A newer request of a kind takes the place of the running one.
public partial class GlobalNet
{
    const string NetworkError = "global_toast_network_popup_error";

    Routine _categoryListCo, categoryAssetListCo, categoryOnlyAssetListCo;

    void AddCommonAnimMsg()
    {
        Messenger.AddListener(MsgType.CommonAnimCategoryListFromServer, GetCommonAnimCategoryListFromServer);
        Messenger.AddListener<long, (int, long)>(MsgType.CommonAnimGetCategoryAssetListFromServer, GetCommonAnimCategoryAssetListFromServer);
        Messenger.AddListener<Dictionary<string, object>>(MsgType.CommonAnimGetCategoryOnlyAssetListFromServer, GetCommonAnimCategoryOnlyAssetListFromServer);
    }

    public void GetCommonAnimCategoryListFromServer()
    {
        var menus = CommonAnimMod.Instance;
        var parameters = new Dictionary<string, object> { ["vip_entrance_switch"] = VipSwitch, ["economic_entrance_switch"] = EconomicSwitch };
        Restart(ref _categoryListCo, Fetch<CommonAnimMenuMsg>(menus.GetCommonAnimCategoryListUrl(), parameters, "StartGetCategoryListFromService", msg =>
        {
            KeepDomain(msg.cdn_domain);
            if (msg.list == null)
                YLog.Error("CommonAnim | InitCategoryList msg.list is null!!!");
            else
                menus.CacheCategoryList(msg);
        }));
    }

    public void GetCommonAnimCategoryAssetListFromServer(long lastId, (int Id, long Version) menu)
    {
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
        Restart(ref categoryAssetListCo, Fetch<CommonAnimAssetListMsg>(
            menus.GetCommonAnimCategoryAssetListUrl(), parameters, "StartGetCommonAnimCategoryAssetListFromServer",
            msg =>
            {
                KeepDomain(msg.cdnDomain);
                menus.CacheCategoryAssetListItem(msg);
            }));
    }

    public void GetCommonAnimCategoryOnlyAssetListFromServer(Dictionary<string, object> parameters)
    {
        var menus = CommonAnimMod.Instance;
        if (menus.GetAssetItemData(-1).lastId == -1)
            return;
        Restart(ref categoryOnlyAssetListCo, Fetch<CommonAnimOnlyAssetListMsg>(
            menus.GetCommonAnimCategoryOnlyAssetListUrl(), parameters, "StartGetCommonOnlyAnimCategoryAssetListFromServer", msg =>
            {
                KeepDomain(msg.cdnDomain);
                menus.CacheCategoryOnlyAssetListItem(msg);
            }));
    }

    static void Restart(ref Routine running, IEnumerator next)
    {
        CoroutineUtility.StopCoroutine(running);
        running = CoroutineUtility.StartCoroutine(next);
    }

    static IEnumerator Fetch<T>(string url, Dictionary<string, object> parameters, string name, Action<T> take) where T : class
    {
        var call = HttpRequest.HttpGetRequest(url, parameters, 10);
        if (call == null)
            yield break;
        yield return call;
        if (call.IsValid && Read<T>(call) is { } msg)
        {
            take(msg);
            yield break;
        }
        UIManager.Instance.ShowMessageWithKey(NetworkError);
        Messenger.Broadcast(MsgType.GetAssetListError);
        YLog.Error($"CommonAnim | {name} : \n{call.Error.msg}");
    }

    static T Read<T>(ServiceBusCaller.AsyncService call) where T : class
    {
        try
        {
            return Json.Read<T>(Json.TextOf(call.Result));
        }
        catch (JsonException e)
        {
            YLog.Error(e, "");
            return null;
        }
    }

    static void KeepDomain(string domain)
    {
        if (!string.IsNullOrEmpty(domain))
            imageDomain = domain;
    }
}
