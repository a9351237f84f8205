using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;
using AsyncService = ServiceBusCaller.AsyncService;

/// <summary>How it went to buy a cube.</summary>
public enum SpacePurchaseSate { Success = 0, UnKnow = 1, SnapShotIdError = 5 }

/// <summary>What the shop asks the servers, and what the phone app tells of purchases.</summary>
public partial class ItemShopNet
{
    const string Shop = "api/proxy/economy-go/asset/";
    const double TimeoutSeconds = 10;
    const int LastPageShown = -1;

    Lifetime life;
    AsyncService categoryListCo, categoryAssetListCo, tempFittingAssetListCo;
    (ShopType, bool) askedMenus;
    int curReqMenuId;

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
        if (categoryListCo != null && askedMenus == (type, isTempFitting))
            return;
        askedMenus = (type, isTempFitting);
        string path = type switch
        {
            ShopType.ToyShop => Shop + "getspaceinteractshopmenu_consumables",
            ShopType.FlowerShop => Shop + "getspaceflowershopmenu",
            _ => Shop + "getspaceshopmenu",
        };
        var call = categoryListCo = Get(path, new() { ["is_temp_fitting"] = isTempFitting ? 1 : 0 });
        Then(call, () => categoryListCo == call, () =>
        {
            categoryListCo = null;
            if (CurrentType != type)
                return;
            if (Read<ShopPanelMenuMsg>(call, nameof(GetCategoryListFromService)) is not { } msg)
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
        var type = CurrentType;
        string path = type switch
        {
            ShopType.ToyShop => Shop + "getspaceinteractshopasset_consumables",
            ShopType.FlowerShop => Shop + "getspaceflowershopasset",
            _ => Shop + "getspaceshopasset",
        };
        var call = categoryAssetListCo = Get(path, new() { ["last_id"] = lastId, ["menu_id"] = menuId, ["menu_unit_version"] = menuUnitVersion });
        Then(call, () => categoryAssetListCo == call, () =>
        {
            categoryAssetListCo = null;
            curReqMenuId = -1;
            // A shop that has closed keeps nothing: the next one asks for what is owned then.
            if (CurrentType != type)
                return;
            var page = Read<ShopCategoryAssetListMsg>(call, nameof(GetCategoryAssetListFromService));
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
        var type = CurrentType;
        var call = tempFittingAssetListCo = HttpRequest.HttpGetRequest(
            Shop + "tmpspaceasset", new Dictionary<string, object> { ["item_ids"] = string.Join(',', itemIds.Where(id => !string.IsNullOrEmpty(id))) }, TimeoutSeconds);
        Then(call, () => tempFittingAssetListCo == call, () =>
        {
            tempFittingAssetListCo = null;
            if (CurrentType != type)
                return;
            var page = Read<ShopCategoryAssetListMsg>(call, nameof(GetTempFittingAssetListFromServer));
            ImageDomain = page?.cdnDomain.Or(ImageDomain) ?? ImageDomain;
            ItemShopMod.Instance.TempFittingAssetListCallBack(page != null, page ?? new());
        });
    }

    static AsyncService Get(string path, Dictionary<string, object> query)
    {
        query["vip_entrance_switch"] = ResHelper.KivoroVipEntranceSwitch;
        query["economic_entrance_switch"] = ResHelper.KivoroVipEconomicEntranceSwitch;
        return HttpRequest.HttpGetRequest(path, query, TimeoutSeconds);
    }

    // A request that another one has replaced is never heard of again.
    static void Then(AsyncService call, Func<bool> isWanted, Action answer) => call.completed += () =>
    {
        if (isWanted())
            answer();
    };

    /// <summary>Null after a failure, and for a reply that can't be read.</summary>
    static T Read<T>(AsyncService call, string asked) where T : class
    {
        try
        {
            if (call.IsValid && JsonConvert.DeserializeObject<T>(Json.TextOf(call.Result), new JsonSerializerSettings { NullValueHandling = NullValueHandling.Ignore }) is { } read)
                return read;
            YLog.Error($"ItemShopNet | {asked} : \n{call.Error.msg}");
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
