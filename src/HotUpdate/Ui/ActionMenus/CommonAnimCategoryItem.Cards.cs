/*
 * Draws the cards of the selected menu and asks for more of them by broadcasting messages. Menus
 * holds the cards and a cursor, lastId, which is 0 before the first page, positive while more may
 * follow and -1 behind the last. A tapped category arrives in RefreshAssetListPanel, a loaded page
 * in RenderList; both size the grid, and ProvideData fills its cells from Shown.
 */
using System;
using System.Linq;
using App.Data.Models;

namespace KivoroFramework;

// The grid of cards.
public partial class CommonAnimCategoryItem
{
    /// <summary>
    /// The two share a number but not a meaning: one stands where a menu id is expected, the other
    /// is a cursor.
    /// </summary>
    const int SingleList = -1, LastPageShown = -1;

    bool HasMenus => categoryType == CategoryType.ThreeLevelMenu;

    CategoryAssetItemData Shown => Menus.GetAssetItemData(curSelectedMenuId);

    void RefreshAssetListPanel(int menuId, long version)
    {
        // Compared before the next line overwrites the id; afterwards it would be true for every
        // menu. Shown reads that id too, so the data is fetched only after it.
        bool isSame = menuId == curSelectedMenuId;
        (curSelectedMenuId, curSelectedMenuVersion) = (menuId, version);
        var data = Shown;
        int count = data.assetList.Count;
        viewRef.NoneTip.SetActive(false);
        if (data.lastId == LastPageShown && count > 0)
            ResizeWithEnd(count, isSame);
        else
            Resize(count, isSame);
        if (count > 0)
            TellCards(data);
        // A cursor of 5 with no cards asks again from 5, and -1 with no cards shows the tip. A
        // cursor of 5 with 30 cards asks nothing here, as scrolling down does that.
        if (data.lastId == 0 || data.lastId > 0 && count == 0)
            AskForPage(data.lastId);
        else
            viewRef.NoneTip.SetActive(count == 0);
        fadeInOutScrollBar.HideScrollBar();
    }

    void RefreshSingleList()
    {
        var data = Shown;
        if (data.assetList.Count > 0)
            RenderList(SingleList);
        if (data.lastId == 0 || data.lastId > 0 && data.assetList.Count == 0)
            AskForPage(data.lastId);
        fadeInOutScrollBar.HideScrollBar();
    }

    void RenderList(int menuId)
    {
        viewRef.NetworkError.SetActive(false);
        // A page of a menu that was left meanwhile is not drawn.
        if (menuId != (HasMenus ? curSelectedMenuId : SingleList))
            return;
        var data = Shown;
        int count = data.assetList.Count;
        if (data.lastId == LastPageShown && count > 0)
            ResizeWithEnd(count, isRefresh: true);
        else
            Resize(count, isRefresh: true);
        viewRef.NoneTip.SetActive(count == 0);
        TellCards(data);
    }

    void TellCards(CategoryAssetItemData data) =>
        refreshMenu?.Invoke([.. data.assetList.Select(c => c?.GetFirstAssetId())], isShowDefaultPage, data.assetList);

    void AskForPage(long cursor)
    {
        // Only a menu with categories sends the cursor; the single list sends its fixed
        // parameters.
        if (HasMenus)
            Messenger.Broadcast(MsgType.CommonAnimGetCategoryAssetListFromServer, cursor, (curSelectedMenuId, curSelectedMenuVersion));
        else
            Messenger.Broadcast(MsgType.CommonAnimGetCategoryOnlyAssetListFromServer, param);
    }

    void ScrollToBottomCallBack()
    {
        var data = Shown;
        // Stops at 0, where no page has come yet, and at -1, where none is left.
        if (data.lastId < 1)
            return;
        AskForPage(data.lastId);
        ResizeWithEnd(data.assetList.Count, isRefresh: true);
    }

    void RetryGetAssetList()
    {
        viewRef.NetworkError.SetActive(false);
        // Without the tree there is no menu to ask for, so the tree comes first.
        if (HasMenus && Menus.GetCommonAnimMenuMsg()?.list == null)
            Messenger.Broadcast(MsgType.CommonAnimCategoryListFromServer);
        else
            AskForPage(0);
    }

    void ShowNetworkError() => viewRef.NetworkError.SetActive(true);

    void Resize(int count, bool isRefresh) => viewRef.ScrollRect.EnsureSize<CommonAnimAssetItem>(count, isRefresh);

    void ResizeWithEnd(int count, bool isRefresh) => Resize(InWholeRows(count) + 1, isRefresh);

    /// <summary>
    /// Rounds up to full rows so that the extra cell starts a row of its own. With 10 cards in 4
    /// columns: (10 + 3) / 4 * 4 = 12, so cells 10 and 11 are empty and cell 12 has the tip.
    /// </summary>
    int InWholeRows(int count)
    {
        int columns = viewRef.ScrollRect.ContentConstraintCount;
        return (count + columns - 1) / columns * columns;
    }

    void ProvideData(Transform cell, int index)
    {
        var data = Shown;
        var view = cell.Get<CommonAnimAssetItem>();
        if (index >= data.assetList.Count)
        {
            var state = index != InWholeRows(data.assetList.Count) ? PropItemState.Empty : data.lastId == LastPageShown ? PropItemState.NoMoreTips : PropItemState.LoadingTips;
            view.SetData(uiType, null, null, false, false, false, false, state);
            return;
        }
        var card = data.assetList[index];
        string asset = card?.GetFirstAssetId() ?? "";
        view.SetData(
            uiType, card, assetClickCallBack, selectedAssetIdList.Contains(asset), loadingAssetList.Contains(asset),
            !HasMenus || Menus.CheckIsItemNeedShowName(curSelectedMenuId), isShowCount, PropItemState.Normal);
    }
}
