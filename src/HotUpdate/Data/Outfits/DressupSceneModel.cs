/*
 * Tracks the state of the dress-up scene and works out what an outfit still needs paid. Pages of
 * menu cards arrive through UpdateMenuItemIds, and Take sorts each card's assets into the menu's
 * ids and the records of single items, units sold as one and activities.
 * OnShoppingCartPurchaseSuccess then marks in these records what was paid. GetNoPaidItemList reads
 * them to fill the cart, so apart from members' things it knows just what listed cards have
 * brought. The constructor subscribes to the messages and Dispose ends that.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace App.Data.Models;

/// <summary>The dress-up scene: what is worn in each status, what the menus have shown, and what of it isn't paid.</summary>
public class DressupSceneModel : IDisposable
{
    const string Purchased = "kGoodsPurchaseFinishNotification";

    readonly Dictionary<string, global::DressupGroupInfo> _dressupGroupInfos = [];
    readonly Dictionary<int, HashSet<string>> _menuId2AssetIds = [];
    /// <summary>
    /// By asset id. A count of 0 marks the item as unpaid.
    /// </summary>
    readonly Dictionary<string, SkuListItem> _unpaidItems = [];
    /// <summary>
    /// By the unit's own item id; _assetId2MultiSkuIds leads from an asset to it. An owned or paid
    /// unit is removed here, but its assets keep their entry there.
    /// </summary>
    readonly Dictionary<string, Sku2MultiItem> _unpaidMultiItems = [];
    readonly Dictionary<string, ActivityInfos> theActivityInfos = [];
    readonly Dictionary<string, string> _assetId2MultiSkuIds = [];
    string _status = "";
    int _dressFlag = 1;
    bool _isRegister, _isLookAtHead, _isFromDressupSample;

    readonly Lifetime life = new();

    public DressupSceneModel()
    {
        life.Hear<int, ServiceBusCaller.Result>(MsgType.UpdateMenuItemIds, UpdateMenuItemIds);
        life.Hear(MsgType.OpenDressupUIFromDressSample, OpenDressupUIFromDressSample);
        life.Hear<int>(MsgType.LookAtAvatar, LookAtAvatar);
        life.HearHost(Purchased, OnShoppingCartPurchaseSuccess);
    }

    public void Dispose()
    {
        // Ends the subscriptions first, so that no message fills the dictionaries again after they
        // are cleared.
        life.End();
        _menuId2AssetIds.Clear();
        _dressupGroupInfos.Clear();
    }

    public void SetStatus(string status, int dressFlag) => (_status, _dressFlag) = (status, dressFlag);
    public string GetStatus() => _status;
    public int GetDressFlag() => _dressFlag;

    /// <summary>Keeps the group's one suit.</summary>
    public void SetDressUpGroupInfo(string status, global::DressupGroupInfo groupInfo)
    {
        var own = new global::DressupGroupInfo();
        // Copied through the suit id, so the stored group holds at most one suit and doesn't
        // follow later changes of groupInfo.
        own.SetSuitId(groupInfo.GetSuitId());
        _dressupGroupInfos[status] = own;
    }

    public global::DressupGroupInfo GetDressUpGroupInfo(string status)
    {
        // An unknown status gets an empty group that is stored as well, so what the caller changes
        // in it is kept.
        if (!_dressupGroupInfos.TryGetValue(status, out var group))
            _dressupGroupInfos.Add(status, group = new());
        return group;
    }

    public bool CheckItemIsInCustomMenu(int menuId, string itemId) => _menuId2AssetIds.TryGetValue(menuId, out var ids) && ids.Contains(itemId);

    public void LookAtAvatar(int flag) => _isLookAtHead = flag == 1;
    public bool CheckIsLookHead() => _isLookAtHead;
    public void OpenDressupUIFromDressSample() => _isFromDressupSample = true;
    public bool CheckIsFromDressupSample() => _isFromDressupSample;
    public void SetIsRegister(bool value) => _isRegister = value;
    public bool CheckIsRegister() => _isRegister;

    /// <summary>A page of a menu's cards: the first one, at 0, begins the menu anew.</summary>
    public void UpdateMenuItemIds(int lastId, ServiceBusCaller.Result result)
    {
        if (ReadObject(result?.Value) is not { } page)
            return;
        int menuId = (int?)Number(page["menu_id"]) ?? 0;
        if (page["list"] is not JArray list)
        {
            // A first page without a list empties the menu; a later one leaves it as it is.
            if (lastId == 0 && _menuId2AssetIds.TryGetValue(menuId, out var known))
                known.Clear();
            return;
        }
        if (!_menuId2AssetIds.TryGetValue(menuId, out var ids))
            _menuId2AssetIds.Add(menuId, ids = []);
        if (lastId == 0)
            ids.Clear();
        foreach (var element in list)
        {
            // Caught for each card, so that one unreadable card doesn't cost the rest of the page.
            try
            {
                Take(Json.Read<DressUpUIItemInfo>(element), ids);
            }
            catch (Exception e)
            {
                YLog.Error(e, "UpdateMenuItemIds " + menuId);
            }
        }
    }

    void Take(DressUpUIItemInfo card, HashSet<string> ids)
    {
        // Won or bought somewhere else since it was last listed.
        foreach (var (id, count) in card.GetOwnedCount())
            if (count > 0)
            {
                // Goes before the additions below, which may put the id back with the card's newer
                // record.
                _unpaidItems.Remove(id);
                theActivityInfos.Remove(id);
            }
        bool isSuit = card.cardType == UICardOrItemType.Suit;
        // The parts of a suit or collocation don't count as cards of this menu.
        if (!isSuit && card.cardType != UICardOrItemType.Collocation)
            ids.UnionWith(card.GetAssetIds());
        if (!isSuit || card.suitType is 0 or 1)
            foreach (var item in card.GetSkuInfo())
                _unpaidItems[item.assetId] = item;
        if (isSuit && card.IsEarned && card.GetActivityInfosForSuit(out var earned) is { } suit)
            foreach (string id in earned)
                theActivityInfos[id] = suit;
        if (isSuit && card.IsSoldAsOne && card.GetSkuMultiInfo() is var (isOwned, unit) && unit.GetItemId() is { } key)
        {
            // Noted for an owned unit too: GetNoPaidMultiItemList then takes its assets out of the
            // list without charging for them.
            foreach (string id in unit.assetIds)
                _assetId2MultiSkuIds[id] = key;
            if (isOwned)
                _unpaidMultiItems.Remove(key);
            else
                _unpaidMultiItems[key] = unit;
        }
        if (card.GetActivityInfos() is { assetId: not null } activity)
            theActivityInfos[activity.assetId] = activity;
    }

    static JObject ReadObject(object value)
    {
        try
        {
            // Takes a JSON text, bare or in a JValue, or an object. JSON that isn't an object
            // gives null, and unreadable text is logged and gives null.
            return (value switch
            {
                null => null,
                string text => Json.Parse(text),
                JValue { Value: string text } => Json.Parse(text),
                _ => Json.ToToken(value),
            }) as JObject;
        }
        catch (Newtonsoft.Json.JsonException e)
        {
            YLog.Error(e, "DressupSceneModel");
            return null;
        }
    }

    static long? Number(JToken token) => long.TryParse(Json.TextOf(token), out long number) ? number : null;

    /// <summary>The host's cart has been paid.</summary>
    public void OnShoppingCartPurchaseSuccess(JToken body)
    {
        if (ReadObject(body) is not { } message)
            return;
        // A message without a code counts as a success.
        bool success = (Number(message["code"]) ?? 0) == 0;
        if (success)
        {
            var bought = ReadAll<ShopObjectOrderInfo>(message["assets_info"]);
            // A paid unit leaves the unpaid units, and its order is done with. Otherwise each
            // asset sold under that item id gets the count added, and above 0 it is no longer
            // offered.
            foreach (var order in ReadAll<ShopOrderInfo>(message["order_info"]))
                if (!string.IsNullOrEmpty(order.itemId) && order.cnt > 0 && !_unpaidMultiItems.Remove(order.itemId))
                    foreach (var item in _unpaidItems.Values.Where(i => i.GetItemId() == order.itemId))
                        item.count += order.cnt;
            foreach (var (id, activity) in theActivityInfos)
                activity.count += bought.Find(b => b.assetId == id)?.objectIdList?.Count ?? 0;
        }
        YLog.Debug("Shop | OnShoppingCartPurchaseSuccess state : " + success);
    }

    static List<T> ReadAll<T>(JToken list) where T : class
    {
        var read = new List<T>();
        foreach (var element in list as JArray ?? [])
        {
            try
            {
                if (Json.Read<T>(element) is { } record)
                    read.Add(record);
            }
            catch (Newtonsoft.Json.JsonException e)
            {
                YLog.Error(e, "OnShoppingCartPurchaseSuccess");
            }
        }
        return read;
    }

    /// <summary>What the cart must hold for an outfit. Members' things and those of units are taken out of the list.</summary>
    public (List<Sku2MultiItem>, List<SkuListItem>) GetNoPaidItemList(List<string> assetIds, out List<ActivityInfos> theActivites)
    {
        theActivites = [];
        var singles = new List<SkuListItem>();
        bool isVip = DataManager.GetMyModel().GetUserIsVip(out _);
        // Runs backwards, since RemoveAt moves the later ids down. "v1x" matches, "vest" doesn't;
        // for a member the match is removed without an entry.
        for (int i = assetIds.Count - 1; i >= 0; i--)
            if (assetIds[i] is ['v', >= '0' and <= '9', ..])
            {
                if (!isVip)
                    singles.Add(new() { assetId = assetIds[i], count = 1, isVip = true });
                assetIds.RemoveAt(i);
            }
        // Must come before the loop below: it takes the units' assets out of assetIds, which could
        // otherwise be charged singly as well.
        var multis = GetNoPaidMultiItemList(assetIds);
        foreach (string id in assetIds)
        {
            // A new record with at most one of the two ids, so that the cart's count of 1 doesn't
            // touch the stored one.
            if (_unpaidItems.TryGetValue(id, out var item) && item.count == 0)
                singles.Add(new()
                {
                    assetId = item.assetId, count = 1, campaign_ids = item.campaign_ids,
                    skuId = item.GetItemType() == UICardOrItemType.Sku ? item.skuId : null,
                    bSkuId = item.GetItemType() == UICardOrItemType.BSku ? item.bSkuId : null,
                });
            // One activity can give several assets of the outfit and is listed once.
            if (theActivityInfos.TryGetValue(id, out var activity) && activity.count == 0 && !theActivites.Contains(activity))
                theActivites.Add(activity);
        }
        return (multis, singles);
    }

    public List<Sku2MultiItem> GetNoPaidMultiItemList(List<string> assetIds)
    {
        var units = new Dictionary<string, Sku2MultiItem>();
        for (int i = assetIds.Count - 1; i >= 0; i--)
        {
            string id = assetIds[i];
            if (!_assetId2MultiSkuIds.TryGetValue(id, out string key))
                continue;
            // Removed whether the unit is owned or not. With a unit of a, b and c, the outfit [a,
            // b, x] leaves [x], and the unit, if unpaid, collects a and b.
            assetIds.RemoveAt(i);
            if (!_unpaidMultiItems.TryGetValue(key, out var unpaid))
                continue;
            if (!units.TryGetValue(key, out var unit))
                units.Add(key, unit = new() { skuId = unpaid.skuId, bSkuId = unpaid.bSkuId, campaignIds = unpaid.campaignIds, assetId2Count = unpaid.assetId2Count });
            unit.assetIds.Add(id);
        }
        return [.. units.Values.Where(u => u.CheckIsNeedToBuy())];
    }
}
