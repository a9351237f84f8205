using System.Collections.Generic;
using Newtonsoft.Json;

namespace App.Data.Models;

public enum ShopType { None = 0, FurnitureShop = 6, ToyShop = 7, FlowerShop = 8 }

/// <summary>The shop's tree of menus.</summary>
public class ShopPanelMenuMsg
{
    [JsonProperty("cdn_domain")] public string cdnDomain;
    public List<ShopListItem> list;
}

public class ShopListItem : MenuBaseItem
{
    public List<ShopListItem> child_list;
    public ShopListItem parent;

    /// <summary>Its tab, while there is one.</summary>
    [JsonIgnore] public Toggle toggel;
}

/// <summary>A page of a menu's cards, or what somebody has on trial.</summary>
public class ShopCategoryAssetListMsg
{
    [JsonProperty("menu_id")] public int menuId;

    /// <summary>Where the next page begins; -1 after the last one.</summary>
    [JsonProperty("last_id")] public long lastId = -1;

    [JsonProperty("cdn_domain")] public string cdnDomain;
    [JsonProperty("list")] public List<ShopItemUIItem> assetList;
}

/// <summary>What is known of a menu's cards.</summary>
public class CategoryAssetData
{
    /// <summary>0 before the first page, -1 after the last one.</summary>
    public long lastId;

    public List<BaseUIItemInfo<BaseItemInfo>> assetList = [];
    public List<BaseUIItemInfo<BaseItemInfo>> disappearAssetList = [];
}

/// <summary>How the room's panels open the shop.</summary>
public class ItemShopPanelInfo
{
    public string previousPage;

    /// <summary>The menu to begin with; 0 for the first one.</summary>
    public int menuId;
}

/// <summary>How the phone app opens the shop.</summary>
public class ItemShopSceneOpenParam
{
    public string previousPage;

    /// <summary>The cart begins with what was tried on.</summary>
    public bool isTemporary;

    /// <summary>"fitmentProp" or "interactProp".</summary>
    public string shopType;

    public List<SkuListItem> skuInfos;
}
