/*
 * Stores the fetched menus of movements and emotions and reports each update to the callbacks of
 * ShowOffMainPanel. SetEnable starts and stops listening and empties the store both times. Pages
 * of cards are stripped of cards without content and appended to their menu. The recently used
 * menu is instead rebuilt from cards cached by id, in the order of the ids kept in PlayerPrefs.
 */
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;

public class ShowOffMainPanelData : BaseMenuData
{
    /// <summary>By card: what was used before, and what has been used since.</summary>
    public readonly Dictionary<string, ShowOffPropItemInfo> cacheUsedItem = [];

    public override void Clear()
    {
        base.Clear();
        cacheUsedItem.Clear();
    }
}

/// <summary>The menus of movements and emotions, as far as they have been fetched, while a post is being written.</summary>
public class ShowOffMainPanelMod : BaseMenuMod<ShowOffMainPanelMod>, IUIMenuPanelMod
{
    ShowOffMainPanelData _dataCache;
    bool isEnable;

    /// <summary>
    /// The base class gets the same object through baseMenuData, so both work on one store.
    /// </summary>
    ShowOffMainPanelData Data => _dataCache ??= (ShowOffMainPanelData)(baseMenuData = new ShowOffMainPanelData());

    public void SetEnable(bool enable)
    {
        // A repeated call would otherwise add the listeners twice and empty menus in use.
        if (enable == isEnable)
            return;
        isEnable = enable;
        Data.Clear();
        if (enable)
        {
            Messenger.AddListener<bool, BaseAssetListMsg>(MsgType.ShowOffPropCategoryAssetListUpdate, ShowOffPropCategoryAssetListUpdate);
            Messenger.AddListener<DecorationMenuMsg>(MsgType.ShowOffPropCategoryListUpdate, CategoryListUpdate);
            return;
        }
        Messenger.RemoveListener<bool, BaseAssetListMsg>(MsgType.ShowOffPropCategoryAssetListUpdate, ShowOffPropCategoryAssetListUpdate);
        Messenger.RemoveListener<DecorationMenuMsg>(MsgType.ShowOffPropCategoryListUpdate, CategoryListUpdate);
    }

    public override void CategoryListUpdate(DecorationMenuMsg msg)
    {
        base.CategoryListUpdate(msg);
        KivoroFramework.ShowOffMainPanel.CategoryListCallBack?.Invoke(msg);
    }

    public void ShowOffPropCategoryAssetListUpdate(bool isSuccess, BaseAssetListMsg page)
    {
        if (page == null)
            return;
        if (!TryGetCategoryAssetData(page.menuId, out var data))
        {
            YLog.Error("ShowOff Prop | menuId is not exist, menuId : " + page.menuId);
            return;
        }
        if (isSuccess)
        {
            var cards = (page as ShowOffPropAssetListMsg)?.list ?? [];
            // Counted before the filter. An empty page sets -1, the end of the menu, while a page
            // whose cards are all dropped keeps its lastId, so the next one can still be fetched.
            data.lastId = cards.Count > 0 ? page.lastId : -1;
            cards.RemoveAll(card => !HasContent(card));
            if (GetMenuType(page.menuId) == (int)ShowOffMenuType.RecentlyUsed)
            {
                // The page only supplies the cards; which are shown, and in what order, comes from
                // the stored ids.
                cards.ForEach(CacheUsedItem);
                ShowRecentlyUsed(page.menuId);
            }
            else
                Add2AssetList(page.menuId, cards);
        }
        // Also told of a failure, with the count of cards held so far, but not of a null page or
        // an unknown menu.
        KivoroFramework.ShowOffMainPanel.CategoryAssetListCallBack?.Invoke(isSuccess, page.menuId, data.assetList.Count);
    }

    /// <summary>
    /// Changes the card as well: items without contents are removed, and the card stays if any item
    /// is left. ToArray below allows removal during the loop.
    /// </summary>
    static bool HasContent(ShowOffPropItemInfo card)
    {
        if (card.itemList is not { Count: > 0 })
        {
            YLog.Error("ShowOff Prop | itemList is null, card id : " + card.cardId);
            return false;
        }
        foreach (var item in card.itemList.Where(item => item.contentList is not { Count: > 0 }).ToArray())
        {
            YLog.Error("ShowOff Prop | contentList is null, item id : " + item.itemId);
            card.itemList.Remove(item);
        }
        return card.itemList.Count > 0;
    }

    public void CacheUsedItem(ShowOffPropItemInfo card) => Data.cacheUsedItem[card.cardId] = card;

    /// <summary>Fills that menu anew, the last one used first.</summary>
    public void ShowRecentlyUsed(int menuId)
    {
        if (!TryGetCategoryAssetData(menuId, out var data))
            return;
        // List and index are emptied together, as the cards are then added from the start. Stored
        // ids whose card hasn't been cached are left out.
        data.assetList.Clear();
        data.cardIdToIndex.Clear();
        Add2AssetList(menuId, CacheUtility.LoadListFromPlayerPrefs(ShowOffConst.recentlyUsedKey)
            .Select(id => Data.cacheUsedItem.GetValueOrDefault(id)).Where(card => card != null));
    }
}
