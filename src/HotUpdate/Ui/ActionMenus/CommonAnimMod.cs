/*
 * Keeps the category tree and the loaded cards for the action menus and announces changes by
 * message. Answers enter through the Cache methods, are stored, and only then broadcast, so that
 * listeners can read the new state through the getters. The category type decides whether cards
 * are kept per menu id or in one common list, so it has to be set before cards are read or
 * cleared. The count of users decides whether answers are accepted at all.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace KivoroFramework;

/// <summary>What the newest action menu on screen has loaded. Between menus, late answers are dropped.</summary>
public partial class CommonAnimMod : Singleton<CommonAnimMod>
{
    const int WithoutCategories = -1;

    readonly CommonAnimData data = new();
    /// <summary>
    /// Menus switched on and not yet off. At 0 the Cache methods drop what arrives.
    /// </summary>
    int users;

    /// <summary>Of what is being asked for the menu; ends with it, and when another one takes its place.</summary>
    public Lifetime Asking { get; private set; } = new();

    public void SetCateGoryType(CategoryType type) => data.CategoryType = type;
    public CategoryType GetCategoryType() => data.CategoryType;
    /// <summary>Another menu may have been open in between, and its categories are no use here.</summary>
    public void SetCommonAnimCategoryListUrl(string url)
    {
        // Compared before the new path is stored. The same path again keeps the tree and the
        // cards.
        if (url != data.CommonAnimCategoryListUrl)
            Clear();
        data.CommonAnimCategoryListUrl = url;
    }

    public string GetCommonAnimCategoryListUrl() => data.CommonAnimCategoryListUrl;
    public void SetCommonAnimCategoryAssetListUrl(string url) => data.CommonAnimCategoryAssetListUrl = url;
    public string GetCommonAnimCategoryAssetListUrl() => data.CommonAnimCategoryAssetListUrl;
    public void SetCommonAnimCategoryOnlyAssetListUrl(string url) => data.CommonAnimCategoryOnlyAssetListUrl = url;
    public string GetCommonAnimCategoryOnlyAssetListUrl() => data.CommonAnimCategoryOnlyAssetListUrl;

    /// <summary>Every menu switches it on and off once; a newer one may come before the older one has gone.</summary>
    public void SetEnable(bool on)
    {
        // Suppose A opens (1), then B (2), which clears A's data. When A goes (1), B's data stays;
        // when B goes (0), all is cleared. The floor of 0 keeps a surplus switch-off from
        // swallowing the next switch-on.
        users = Math.Max(0, users + (on ? 1 : -1));
        if (on || users == 0)
            Clear();
    }

    public void Clear()
    {
        // Ended before it is replaced, as the old one could not be reached afterwards. The new one
        // serves the requests that follow.
        Asking.End();
        Asking = new();
        data.Clear();
    }

    public void ClearNoMenuData() => data.ClearNoMenuAssetId();

    public void CacheCategoryList(CommonAnimMenuMsg msg)
    {
        if (users == 0)
            return;
        data.SetCommonAnimMenuData(msg);
        Messenger.Broadcast(MsgType.CommonAnimCategoryListUpdate);
    }

    public CommonAnimMenuMsg GetCommonAnimMenuMsg() => data.GetCommonAnimMenuMsg();

    public void CacheCategoryAssetListItem(CommonAnimAssetListMsg msg)
    {
        if (users == 0 || msg == null)
            return;
        // The first page of a menu creates its entry; later pages are merged into it.
        if (!data.GetAssetItemData().TryGetValue(msg.menuId, out var menu))
            data.GetAssetItemData().Add(msg.menuId, menu = new CategoryAssetItemData());
        Merge(menu, msg.list, msg.lastId);
        Messenger.Broadcast(MsgType.CommonAnimCategoryAssetListUpdate, msg.menuId);
    }

    public void CacheCategoryOnlyAssetListItem(CommonAnimOnlyAssetListMsg msg)
    {
        if (users == 0 || msg == null)
            return;
        Merge(data.GetOnlyAssetItemData(), msg.list, msg.lastId);
        data.GetOnlyAssetItemData().containNotOline = msg.containNotOnline;
        // There is no menu id to report, so -1 goes in its place; the grid compares with the same
        // number.
        Messenger.Broadcast(MsgType.CommonAnimCategoryAssetListUpdate, WithoutCategories);
    }

    /// <summary>
    /// A removed entry reads as a new one with cursor 0, so its first page is asked for again. The
    /// common list is one lasting object and is reset by hand. Local cards are left alone.
    /// </summary>
    public void ClearAssetItemCache(int menuId)
    {
        if (data.CategoryType == CategoryType.ThreeLevelMenu)
        {
            data.GetAssetItemData().Remove(menuId);
        }
        else if (data.CategoryType == CategoryType.OnlyAssetItem)
        {
            data.GetOnlyAssetItemData().assetList.Clear();
            data.GetOnlyAssetItemData().lastId = 0;
        }
    }

    public CategoryAssetItemData GetAssetItemData(int menuId)
    {
        // Both kinds share one list, and the menu id plays no part.
        if (data.CategoryType is CategoryType.OnlyAssetItem or CategoryType.LocalAssetItem)
            return data.GetOnlyAssetItemData();
        if (data.CategoryType != CategoryType.ThreeLevelMenu)
            YLog.Error("AssetItemData is Empty");
        // The substitute for an unknown menu is not stored: its cursor of 0 says that nothing is
        // loaded, and changes made to it are lost.
        return data.GetAssetItemData().GetValueOrDefault(menuId) ?? new();
    }

    public Dictionary<int, CategoryAssetItemData> GetThreeLevelAssetItemDatas() => data.GetAssetItemData();

    public CommonAnimAssetItemInfo GetAssetItemByAssetId(string assetId)
    {
        // Searches the lists of all loaded menus, or just the common one. OfType also drops null
        // cards, and the result is null when no card matches.
        IEnumerable<CategoryAssetItemData> lists = data.CategoryType == CategoryType.ThreeLevelMenu ? data.GetAssetItemData().Values : [data.GetOnlyAssetItemData()];
        return lists.SelectMany(l => l.assetList).OfType<CommonAnimAssetItemInfo>().FirstOrDefault(c => c.GetFirstAssetId() == assetId);
    }

    /// <summary>
    /// A menu that is not in the cache counts as one without names.
    /// </summary>
    public bool CheckIsItemNeedShowName(int menuId) => data.GetMenuNeedShowNameCache().GetValueOrDefault(menuId);

    public int GetMenuTypeByMenuId(int menuId) => data.GetMenuTypeByMenuId(menuId);

    /// <summary>
    /// Appends a page and moves the cursor. With A and B held, a page of B and C with cursor 7
    /// gives A, B, C and 7, provided the comparer finds the two Bs equal. An empty or missing page
    /// keeps the cards and sets the cursor to -1, whatever the server sent.
    /// </summary>
    static void Merge(CategoryAssetItemData data, List<CommonAnimAssetItemInfo> page, long lastId)
    {
        if (page is not { Count: > 0 })
        {
            data.lastId = -1;
            return;
        }
        data.lastId = lastId;
        foreach (var card in page)
            if (!data.assetList.Contains(card, AssetUIItemComparer.Instance))
                data.assetList.Add(card);
    }
}
