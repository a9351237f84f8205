/*
 * Keeps a menu tree and the cards of its menus in a BaseMenuData that a subclass supplies.
 * CategoryListUpdate walks the tree, fills the lookups by id and type and prepares card records
 * for menus without children. Adding and removing cards works on such a record and does nothing
 * for a menu that has none. In a record, assetList holds the order and cardIdToIndex each card's
 * place in it, so both must change together.
 */
using System.Collections.Generic;
using System.Linq;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;

namespace App.Data.Models;

/// <summary>A tree of menus and the cards in them. Cards keep the server's order; one that comes again takes the place of the old one.</summary>
public abstract class BaseMenuMod<T> : Singleton<T> where T : BaseMenuMod<T>
{
    /// <summary>
    /// Null until a subclass sets it. The lookups then answer as if there were no menus, but
    /// CategoryListUpdate and SetCategoryAssetData need it.
    /// </summary>
    protected BaseMenuData baseMenuData;

    public virtual int GetAssetListCount(int menuId) => Find(menuId)?.assetList.Count ?? 0;
    /// <summary>
    /// An unknown menu gives 0 too, the same as one whose first page is still to come.
    /// </summary>
    public virtual long GetMenuLastId(int menuId) => Find(menuId)?.lastId ?? 0;

    /// <summary>With all above it, so that the panel opens there.</summary>
    public virtual void SetDefaultSelectedMenuType(int menuType) => baseMenuData?.specialListItems.GetValueOrDefault(menuType)?.SetIsDefaultSelected(true);
    public virtual void SetDefaultSelectedMenuId(int menuId) => baseMenuData?.menuId2ListItems.GetValueOrDefault(menuId)?.SetIsDefaultSelected(true);

    /// <summary>
    /// Unknown menus give -1, because 0 is what a known menu without a type has.
    /// </summary>
    public virtual int GetMenuType(int menuId) => baseMenuData?.menuId2MenuTypeCache.TryGetValue(menuId, out int type) == true ? type : -1;
    public virtual long GetMenuVersion(int menuId) => baseMenuData?.menuId2MenuVersionCache.GetValueOrDefault(menuId) ?? 0;

    /// <summary>Null behind the last one.</summary>
    public virtual Card GetAssetItemData(int menuId, int index) => Find(menuId) is { } data && index < data.assetList.Count ? data.assetList[index] : null;

    /// <summary>
    /// Keeps the message's own list, not a copy, so clearing the data empties that list as well.
    /// Lookup entries of an earlier tree remain until Clear.
    /// </summary>
    public virtual void CategoryListUpdate(DecorationMenuMsg msg)
    {
        baseMenuData.tabList = msg?.list;
        foreach (var menu in msg?.list ?? [])
            ListItemCache(menu);
    }

    void ListItemCache(ListItem menu)
    {
        var (id, type) = (menu.menuId, menu.menuType);
        baseMenuData.menuId2MenuTypeCache[id] = type;
        baseMenuData.menuId2MenuVersionCache[id] = menu.menuUnitVersion;
        baseMenuData.menuId2ListItems[id] = menu;
        if (menu.isBagMenu)
            baseMenuData.totalOnlyBagMenuIds.Add(id);
        // Type 0 counts as none; otherwise all such menus would compete for one entry. If two
        // menus share another type, the one visited later wins.
        if (type != 0)
            (baseMenuData.menuType2MenuIdCache[type], baseMenuData.specialListItems[type]) = (id, menu);
        if (menu.child_list == null || menu.child_list.Count == 0 && !baseMenuData.assetItemDataDic.ContainsKey(id))
            SetCategoryAssetData(id, type, new());
        foreach (var child in menu.child_list ?? [])
            ListItemCache(child);
    }

    /// <summary>
    /// Replaces the whole record with its page position, so the index in the new one must already
    /// match its list.
    /// </summary>
    public virtual void SetCategoryAssetData(int menuId, int menuType, MenuCategoryAssetData data) => baseMenuData.assetItemDataDic[menuId] = data;

    /// <summary>After each card that comes in.</summary>
    public virtual void AddOneAsset(Card card) { }

    protected MenuCategoryAssetData Find(int menuId) => baseMenuData?.assetItemDataDic.GetValueOrDefault(menuId);

    public bool CheckCategoryListDataIsExist() => baseMenuData?.tabList is { Count: > 0 };

    public bool TryGetMenuId(int menuType, out int menuId)
    {
        // Set first, because the lookup is skipped when baseMenuData is null and the out value
        // would stay unassigned.
        menuId = 0;
        return baseMenuData?.menuType2MenuIdCache.TryGetValue(menuType, out menuId) == true;
    }

    public bool TryGetMenuVersion(int menuId, out long version)
    {
        version = 0;
        return baseMenuData?.menuId2MenuVersionCache.TryGetValue(menuId, out version) == true;
    }

    public bool TryGetMenuVersionByMenuType(int menuType, out long version)
    {
        version = 0;
        return TryGetMenuId(menuType, out int id) && TryGetMenuVersion(id, out version);
    }

    /// <summary>
    /// A new list each time, so callers may change it freely.
    /// </summary>
    public List<int> TryGetOnlyBagMenuIds() => [.. baseMenuData?.totalOnlyBagMenuIds ?? []];

    public bool TryGetCategoryAssetData(int menuId, out MenuCategoryAssetData data) => (data = Find(menuId)) != null;

    public bool TryGetCategoryAssetDataByMenuType(int menuType, out MenuCategoryAssetData data)
    {
        data = TryGetMenuId(menuType, out int id) ? Find(id) : null;
        return data != null;
    }

    public void Add2AssetList(int menuId, IEnumerable<Card> newAssets)
    {
        // Copied with ToList before the loop, so that the source may be a view of the very list
        // that the loop changes.
        foreach (var card in Find(menuId) == null ? [] : newAssets?.ToList() ?? [])
            Add2AssetList(menuId, card, -1);
    }

    /// <param name="addIndex">Below 0 a known card stays where it is, and a new one goes to the end.</param>
    public void Add2AssetList(int menuId, Card asset, int addIndex)
    {
        if (Find(menuId) is not { } data)
            return;
        bool isKnown = data.cardIdToIndex.TryGetValue(asset.cardId, out int index);
        // The new object takes the old one's slot, so no position changes and the index stays
        // valid.
        if (isKnown && addIndex < 0)
            data.assetList[index] = asset;
        else
        {
            // Taken out before the insertion, so addIndex counts without the old card: in A, B, C,
            // moving A to 2 first leaves B, C and then gives B, C, A. An addIndex above the
            // remaining count makes Insert throw.
            if (isKnown)
                data.assetList.RemoveAt(index);
            data.assetList.Insert(addIndex < 0 ? data.assetList.Count : addIndex, asset);
            // At the end nothing else moves.
            if (addIndex < 0)
                data.cardIdToIndex[asset.cardId] = data.assetList.Count - 1;
            else
                RefreshCardId2IndexCache(data);
        }
        // Called for new and replaced cards alike, once list and index agree again, so an override
        // can rely on both.
        AddOneAsset(asset);
    }

    public void RemoveFromAssetList(int menuId, ICollection<string> cardIds)
    {
        if (Find(menuId) is not { } data)
            return;
        // Ids that aren't in the list are ignored. The page position stays, so fetching goes on
        // from the same place.
        data.assetList.RemoveAll(card => cardIds.Contains(card.cardId));
        RefreshCardId2IndexCache(data);
    }

    /// <summary>The last ones; never all.</summary>
    public void RemoveFromAssetList(int menuId, int count)
    {
        if (count <= 0 || Find(menuId) is not { } data)
            return;
        // Equality is refused too: of 5 cards, 4 can go, but 5 can't.
        if (count >= data.assetList.Count)
        {
            YLog.Error("ShowOff | RemoveFromAssetList | count >= assetData.assetList.Count");
            return;
        }
        // With 10 cards and a count of 3, positions 7 to 9 go. The others keep their places; the
        // rebuild is there to drop the removed ids.
        data.assetList.RemoveRange(data.assetList.Count - count, count);
        RefreshCardId2IndexCache(data);
    }

    /// <summary>
    /// Rebuilds the index from the list, and is needed after a direct change to assetList. If an id
    /// occurs twice, its last position counts.
    /// </summary>
    public void RefreshCardId2IndexCache(MenuCategoryAssetData data)
    {
        data.cardIdToIndex.Clear();
        for (int i = 0; i < data.assetList.Count; i++)
            data.cardIdToIndex[data.assetList[i].cardId] = i;
    }
}
