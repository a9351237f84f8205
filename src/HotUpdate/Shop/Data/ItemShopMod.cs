using System.Collections.Generic;
using System.Linq;
using static App.Data.Models.UICardOrItemType;

/// <summary>What the servers told the running shop: its menus, their cards so far, and what is on trial. Tells whenever something came.</summary>
public class ItemShopMod : Singleton<ItemShopMod>
{
    const int NoMenu = -1;

    readonly Dictionary<int, List<ShopListItem>> _shopListItems = [];
    readonly Dictionary<int, CategoryAssetData> _assetItemDataDic = [];
    readonly Dictionary<string, HashSet<string>> _sku2AssetIds = [];
    HashSet<string> _tempFittingItems = [];
    ShopPanelMenuMsg _shopPanelMenuMsg;
    int _tempFittingMenuId = NoMenu;

    public void Init() { }

    public ShopPanelMenuMsg GetShopPanelMenuMsg() => _shopPanelMenuMsg;

    /// <summary>The menu of what is on trial, or -1.</summary>
    public int GetTempFittingMenuId() => _tempFittingMenuId;

    public ShopType GetShopType() => DataManager.Instance.ShopDataModule.ShopType;

    /// <summary>An empty record, which nobody keeps, for a menu of which nothing is known.</summary>
    public CategoryAssetData GetAssetsData(int menuId, out bool isInitFromService)
    {
        isInitFromService = _assetItemDataDic.TryGetValue(menuId, out var known);
        return known ?? new();
    }

    /// <summary>Those of all menus so far.</summary>
    public IEnumerable<ShopItemUIItem> Cards => _assetItemDataDic.Values.SelectMany(menu => menu.assetList).OfType<ShopItemUIItem>();

    /// <summary>From the top menu down to this one.</summary>
    public List<ShopListItem> GetTotalPathForMenuId(int menuId) => _shopListItems.GetValueOrDefault(menuId) ?? [];

    public bool CheckAssetInTempFitting(string assetId) => assetId != null && _tempFittingItems.Contains(assetId);

    /// <summary>What somebody gets who buys it.</summary>
    public List<string> GetAssetIdsByItemId(string itemId) => itemId != null && _sku2AssetIds.TryGetValue(itemId, out var ids) ? [.. ids] : [];

    public void CacheTempFittingAssetItemId(HashSet<string> ids) => _tempFittingItems = ids;

    public void CategoryListCallBack(ShopPanelMenuMsg msg)
    {
        _shopPanelMenuMsg = msg;
        foreach (var menu in msg.list ?? [])
            Keep(menu);
        Messenger.Broadcast(MsgType.ItemShopCategoryListUpdate);
    }

    void Keep(ShopListItem menu)
    {
        if (menu.menuType == (int)RoomEditorMenuType.TempFitting)
            _tempFittingMenuId = menu.menuId;
        var path = new List<ShopListItem>();
        for (var one = menu; one != null; one = one.parent)
            path.Insert(0, one);
        _shopListItems[menu.menuId] = path;
        foreach (var child in menu.child_list?.Where(c => c != null) ?? [])
        {
            child.parent = menu;
            Keep(child);
        }
    }

    /// <summary>Adds a page. After a failure the message only says which menu it was for.</summary>
    public void CategoryAssetListCallBack(bool isSuccess, ShopCategoryAssetListMsg msg)
    {
        if (msg == null)
            return;
        var record = isSuccess ? Add(msg) : null;
        if (msg.menuId == _tempFittingMenuId)
            Messenger.Broadcast(MsgType.TempFittingAssetListUpdate, record);
        Messenger.Broadcast(MsgType.ItemShopCategoryAssetListUpdate, isSuccess, msg.menuId);
    }

    CategoryAssetData Add(ShopCategoryAssetListMsg page)
    {
        if (!_assetItemDataDic.TryGetValue(page.menuId, out var record))
            _assetItemDataDic[page.menuId] = record = new();
        var cards = page.assetList.WithoutGaps();
        record.lastId = cards is { Count: > 0 } ? page.lastId : -1;
        var known = record.assetList.ToHashSet(new ShopItemUIItemComparer());
        foreach (var card in cards ?? [])
        {
            if (!known.Add(card))
                continue;
            record.assetList.Add(card);
            if (card.cardType is Sku or BSku)
                foreach (var item in card.itemList.Where(i => i.itemType == card.cardType && i.itemId != null))
                {
                    if (!_sku2AssetIds.TryGetValue(item.itemId, out var assets))
                        _sku2AssetIds[item.itemId] = assets = [];
                    assets.UnionWith(item.GetAllAssetIds());
                }
        }
        return record;
    }

    public void TempFittingAssetListCallBack(bool isSuccess, ShopCategoryAssetListMsg msg)
    {
        if (_tempFittingMenuId == NoMenu)
        {
            YLog.Error("ItemShop | Temp Fitting MenuId is missing!");
            return;
        }
        if (isSuccess)
            CacheTempFittingAssetItemId([.. (msg.assetList.WithoutGaps() ?? []).Select(c => c.GetFirstAssetId()).Where(id => id != null)]);
        msg.menuId = _tempFittingMenuId;
        CategoryAssetListCallBack(isSuccess, msg);
    }

    /// <summary>The ways to menus outlive it, and so does the menu of what is on trial.</summary>
    public void Clear()
    {
        _shopPanelMenuMsg = null;
        _assetItemDataDic.Clear();
        _tempFittingItems.Clear();
        _sku2AssetIds.Clear();
    }
}
