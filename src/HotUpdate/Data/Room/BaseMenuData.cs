using System.Collections.Generic;

namespace App.Data.Models;

/// <summary>What is known of a tree of menus.</summary>
public abstract class BaseMenuData
{
    /// <summary>By the menu's id, for menus without others below them.</summary>
    public readonly Dictionary<int, MenuCategoryAssetData> assetItemDataDic = [];

    /// <summary>The top menus, as they came.</summary>
    public List<ListItem> tabList = [];

    public readonly Dictionary<int, int> menuId2MenuTypeCache = [], menuType2MenuIdCache = [];
    public readonly Dictionary<int, long> menuId2MenuVersionCache = [];

    /// <summary>By type; those without one aren't here.</summary>
    public readonly Dictionary<int, ListItem> specialListItems = [];
    public readonly Dictionary<int, ListItem> menuId2ListItems = [];

    /// <summary>Menus of what the user owns.</summary>
    public readonly HashSet<int> totalOnlyBagMenuIds = [];

    public virtual void Clear()
    {
        assetItemDataDic.Clear();
        tabList?.Clear();
        menuId2MenuTypeCache.Clear();
        menuType2MenuIdCache.Clear();
        menuId2MenuVersionCache.Clear();
        specialListItems.Clear();
        menuId2ListItems.Clear();
        totalOnlyBagMenuIds.Clear();
    }
}

/// <summary>The cards of one menu, as far as they have been fetched.</summary>
public class MenuCategoryAssetData
{
    /// <summary>Where the next page begins: 0 before the first one, -1 after the last.</summary>
    public long lastId;

    public readonly List<BaseUIItemInfo<BaseItemInfo>> assetList = [];
    public readonly Dictionary<string, int> cardIdToIndex = [];
}

public class RoomEditData : BaseMenuData
{
    /// <summary>Shared by all cards that show the asset.</summary>
    public readonly Dictionary<string, ContentInfo> assetId2ContentInfo = [];

    /// <summary>What can be bought, in the order in which it was first seen.</summary>
    public readonly Dictionary<string, BaseItemInfo> skuId2ItemInfo = [];

    public override void Clear()
    {
        base.Clear();
        assetId2ContentInfo.Clear();
        skuId2ItemInfo.Clear();
    }
}
