using System;
using System.Collections.Generic;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>One thing of an order.</summary>
public class PlimmoAccOrderInfo
{
    public string item_id;
    public int cnt;
    public string snapshot_id, item_type;
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public string object_id;
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public int? upgrade_plot;
}

/// <summary>What one can ask the server about creatures.</summary>
public partial class PlimmoNet : Singleton<PlimmoNet>
{
    const string Creatures = "api/proxy/assets/plimmo/", Economy = "api/proxy/economy-go/";

    public readonly Question<OwnDetailURLMsg.RequestParam, OwnDetailURLMsg> OwnDetail = new(Creatures + "own_detail");
    public readonly Question<GetCollectListURLMsg.RequestParam, GetCollectListURLMsg> GetCollectList = new(Creatures + "own_list");
    public readonly Question<RequestRecentListParam, GetRecentListURLMsg> GetRecentList = new(Creatures + "recent_list");
    public readonly Question<GetUnlockListURLMsg.RequestParam, GetUnlockListURLMsg> GetUnlockList = new(Creatures + "unlock_list");
    public readonly Question<object, TabRightURLMsg> TabRight = new(Creatures + "menu");
    public readonly Question<ShareURLMsg.RequestParam, ShareURLMsg> Share = new(Creatures + "share", isOnce: true);

    /// <summary>Calls one. Called twice, it comes once.</summary>
    public readonly Question<UnlockURLMsg.RequestParam, JToken> Unlock = new(Creatures + "unlock", isOnce: true);

    /// <param name="isOnce">Whoever asks wants to know at once when it fails; else it goes on until there is an answer.</param>
    public sealed class Question<TParam, TReply>(string path, bool isOnce = false)
    {
        public void Post(Lifetime life, TParam param, Action<Answer<TReply>> then)
        {
            if (isOnce)
                life.Ask(path, param, then, again: true);
            else
                life.Fetch(path, param, then, byPost: true);
        }
    }

    public void RequestGetMenu(Lifetime life, Action<Answer<RequestGetMenuMsg>> then) => life.Fetch(Creatures + "menu", new { }, then, byPost: true);

    public void RequestGetHandBookList(Lifetime life, RequestGetHandBookListMsg.RequestParam wish, Action<Answer<RequestGetHandBookListMsg>> then) =>
        life.Fetch(Creatures + "handbook", wish, then, byPost: true);

    public void RequestGetPlimmoDetail(Lifetime life, PlimmoCurrent current, string asset, Action<Answer<RequestGetPlimmoDetailMsg>> then) =>
        life.Fetch(Creatures + "detail", new { current, asset_id = asset }, then, byPost: true);

    public void RequestGetPlimmoNear(Lifetime life, PosInfo place, Action<Answer<GetPlimmoNearMsg>> then)
    {
        var query = new Dictionary<string, object> { ["lon"] = place.Lon, ["lat"] = place.Lat };
        if (!string.IsNullOrEmpty(place.CountryCode))
            query["country_code"] = place.CountryCode;
        life.Fetch(Creatures + "nearby", query, then);
    }

    public void RequestGetCityList(Lifetime life, string country, Action<Answer<RequestGetCityListMsg>> then) =>
        life.Fetch(Creatures + "city_list", new { country_code = country }, then, byPost: true);

    /// <summary>What the ways to live on a land are called.</summary>
    public void RequestPlimmoMenuConf(Lifetime life, string country, Action<Answer<RequestPlimmoMenuConfMsg>> then) =>
        life.Fetch(Creatures + "menu_conf", new { country_code = country }, then);

    /// <summary>All that creatures of a kind have heard.</summary>
    public void RequestGetShowoffList(Lifetime life, string asset, Action<Answer<RequestGetShowoffListMsg>> then) =>
        life.Fetch(Creatures + "showoff_list", new { asset_id = asset }, then, byPost: true);

    /// <summary>The page of one's own creatures was seen, whoever waits there.</summary>
    public void RequestUpdatePlimmoUnlockTime(Lifetime life) => life.Ask<JToken>(Creatures + "read", new { }, static _ => { });

    /// <summary>Whether there are creatures where the user is.</summary>
    public void RequestGetPlimmoOpenRegionConfig(Lifetime life, Action<Answer<RequestGetPlimmoOpenRegionConfigMsg>> then) =>
        life.Ask(Creatures + "open_region_config", new { }, then, again: true);

    // What can be bought.

    public void RequestGetPlimmoQuickGetSkuInfo(Lifetime life, Action<Answer<RequestGetPlimmoQuickGetSkuInfoMsg>> then) =>
        life.Fetch(Economy + "asset/plimmo_setnow_sku_info", new { }, then);

    public void RequestGetPlimmoSkuInfo(Lifetime life, List<PlimmoRequestSkuInfo> wanted, Action<Answer<RequestGetPlimmoSkuInfoMsg>> then) =>
        life.Fetch(Economy + "asset/getskuinfo", new { sku_ids = wanted }, then, byPost: true);

    public void RequestPlimmoCheckUpgrade(Lifetime life, string creature, Action<Answer<RequestPlimmoCheckUpgradeMsg>> then) =>
        life.Fetch(Creatures + "activity/check_upgrade", new { object_id = creature }, then);

    public void RequestPlimmoHasExchange(Lifetime life, Action<Answer<RequestPlimmoHasExchangeMsg>> then) => life.Fetch(Economy + "mall/plimmo_exchange", new { }, then);

    public void RequestPlimmoExchangeRed(Lifetime life, Action<Answer<RequestPlimmoExchangeRedMsg>> then) => life.Fetch(Creatures + "redeem_red_dot", new { }, then);

    /// <summary>Buys at once, with what the server has for sale: a creature that needn't be waited for, or a bed of flowers.</summary>
    /// <param name="again">The server sells it only once, however often it is asked.</param>
    public void RequestPlimmoAccelerate(Lifetime life, PlimmoAccOrderInfo order, Action<Answer<RequestPlimmoAccelerateMsg>> then, bool again = false) =>
        life.Ask("api/proxy/order-api/orvane/merrow/purchase/goods_purchase_mix", new { order_info = new[] { order } }, then, again);
}
