using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>How it went to buy a cube.</summary>
public enum SpacePurchaseSate { Success = 0, UnKnow = 1, SnapShotIdError = 5 }

/// <summary>What the shop asks the servers, and what the phone app tells of purchases.</summary>
public partial class ItemShopNet
{
    const string Shop = "api/proxy/economy-go/asset/";
    const int LastPageShown = -1;

    /// <summary>The latter three are those of what is being asked.</summary>
    Lifetime life, askingMenus, askingCards, askingTrial;
    (ShopType, bool)? askedMenus;
    int? curReqMenuId;

    public static string ImageDomain { get => ImageDomains.Shop; set => ImageDomains.Shop = value; }

    static ShopType CurrentType => DataManager.Instance.ShopDataModule.ShopType;

    public void Init()
    {
        Clear();
        life = new();
        life.Hear<SpacePruchaseMsg>(MsgType.BuyNewSpace, BuyNewSpace);
        life.HearHost("chargeSuccessNotification", OnChargeSuccessNotification);
        life.HearHost(ServiceConstant.ShoppingCartPurchaseSuccess, OnShoppingCartPurchaseSuccess);
        life.HearHost("kShoppingGoodsCountSyncNotification", OnShoppingCartCountSync);
    }

    public void Clear()
    {
        life?.End();
        life = null;
        EndQuestions();
    }

    /// <summary>The shop has closed and keeps nothing: the next one asks for what is owned then.</summary>
    public void EndQuestions()
    {
        foreach (var asking in new[] { askingMenus, askingCards, askingTrial })
            asking?.End();
        (askedMenus, curReqMenuId) = (null, null);
    }

    /// <summary>The menus of a shop. Another shop's request takes the place of one under way.</summary>
    public void GetCategoryListFromService(int shopType, bool isTempFitting)
    {
        var type = (ShopType)shopType;
        if (type is not (ShopType.FurnitureShop or ShopType.ToyShop or ShopType.FlowerShop))
        {
            YLog.Error("ItemShop | GetCategoryListFromService type is unknow, type : " + shopType);
            return;
        }
        if (askedMenus == (type, isTempFitting))
            return;
        askedMenus = (type, isTempFitting);
        string path = type switch
        {
            ShopType.ToyShop => Shop + "getspaceinteractshopmenu_consumables",
            ShopType.FlowerShop => Shop + "getspaceflowershopmenu",
            _ => Shop + "getspaceshopmenu",
        };
        Fetch<ShopPanelMenuMsg>(ref askingMenus, path, Entrances(("is_temp_fitting", isTempFitting ? 1 : 0)), nameof(GetCategoryListFromService), msg =>
        {
            askedMenus = null;
            if (msg == null)
            {
                // No menu is chosen yet: none has cards.
                Messenger.Broadcast(MsgType.ItemShopCategoryAssetListUpdate, false, 0);
                return;
            }
            ImageDomain = msg.cdnDomain.Or(ImageDomain);
            ItemShopMod.Instance.CategoryListCallBack(msg);
        });
    }

    /// <summary>One page of a menu's cards. False when it was asked already, or when there is none.</summary>
    public bool GetCategoryAssetListFromService(long lastId, int menuId, long menuUnitVersion)
    {
        if (lastId == LastPageShown || menuId == curReqMenuId)
            return false;
        curReqMenuId = menuId;
        string path = CurrentType switch
        {
            ShopType.ToyShop => Shop + "getspaceinteractshopasset_consumables",
            ShopType.FlowerShop => Shop + "getspaceflowershopasset",
            _ => Shop + "getspaceshopasset",
        };
        Fetch<ShopCategoryAssetListMsg>(
            ref askingCards, path, Entrances(("last_id", lastId), ("menu_id", menuId), ("menu_unit_version", menuUnitVersion)),
            nameof(GetCategoryAssetListFromService), page =>
            {
                curReqMenuId = null;
                ImageDomain = page?.cdnDomain.Or(ImageDomain) ?? ImageDomain;
                ItemShopMod.Instance.CategoryAssetListCallBack(page != null, page ?? new() { lastId = lastId, menuId = menuId });
            });
        return true;
    }

    /// <summary>The cards of what is on trial.</summary>
    public void GetTempFittingAssetListFromServer(long lastId, List<string> itemIds)
    {
        if (lastId == LastPageShown)
            return;
        if (itemIds is not { Count: > 0 })
        {
            YLog.Error("RoomNet | GetTempFittingAssetListFromServer itemIds is null");
            return;
        }
        Fetch<ShopCategoryAssetListMsg>(
            ref askingTrial, Shop + "tmpspaceasset", new() { ["item_ids"] = string.Join(',', itemIds.Where(id => !string.IsNullOrEmpty(id))) },
            nameof(GetTempFittingAssetListFromServer), page =>
            {
                ImageDomain = page?.cdnDomain.Or(ImageDomain) ?? ImageDomain;
                ItemShopMod.Instance.TempFittingAssetListCallBack(page != null, page ?? new());
            });
    }

    static Dictionary<string, object> Entrances(params (string Name, object Value)[] query) => new(query.Select(static q => KeyValuePair.Create(q.Name, q.Value)))
    {
        ["vip_entrance_switch"] = ResHelper.KivoroVipEntranceSwitch, ["economic_entrance_switch"] = ResHelper.KivoroVipEconomicEntranceSwitch,
    };

    /// <summary>Takes the place of what was asked before. Null means that there is no answer yet, or none that can be read.</summary>
    void Fetch<T>(ref Lifetime asking, string path, Dictionary<string, object> query, string asked, Action<T> then) where T : class =>
        (life ??= new()).Instead(ref asking).Fetch<JToken>(path, query, answer => then(Read<T>(answer, asked)));

    static T Read<T>(Answer<JToken> answer, string asked) where T : class
    {
        try
        {
            if (answer.IsGood && JsonConvert.DeserializeObject<T>(Json.TextOf(answer.Value), new JsonSerializerSettings { NullValueHandling = NullValueHandling.Ignore }) is { } read)
                return read;
            YLog.Error($"ItemShopNet | {asked} : \n{answer.Error.msg}");
        }
        catch (JsonException e)
        {
            YLog.Error(e, "ItemShopNet | " + asked);
        }
        return null;
    }
}

public partial class NetManager
{
    public ItemShopNet ItemShopNet { get; } = new();
}
