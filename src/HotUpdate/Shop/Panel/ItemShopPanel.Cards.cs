/*
 * Fills the card grid of the chosen menu and reacts to taps on it. RefreshAssetListPanel switches
 * the menu and asks the server when there are no cards; the answer arrives in
 * ItemShopCategoryAssetListUpdate, which resizes the grid and may choose the first card. The grid
 * then calls ProvideData for its cells. The cards stay in ItemShopMod and are read through Shown,
 * so _curSelectedMenuId has to be set before the grid is drawn. ScrollItemClickCallBack sets
 * _curSelectedShopItem, from which price and cart controls are worked out.
 */
using System.Collections.Generic;
using System.Linq;
using static App.Data.Models.UICardOrItemType;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;

namespace KivoroFramework;

// The grid of cards of one menu, page by page.
public partial class ItemShopPanel
{
    /// <summary>
    /// LastPageShown is the value of lastId once no further page is left. The tail tip needs more
    /// than ShortList cards, so 10 get none and 11 may.
    /// </summary>
    const int LastPageShown = -1, ShortList = 10;
    /// <summary>
    /// RefreshTailTip hides the tip while the normalized scroll position is 0.1 or less. Aside is
    /// the y at which PlaceTailTip parks a hidden tip.
    /// </summary>
    const float NearTop = 0.1f, Aside = 9999;

    int _curSelectedMenuId, _curSelectedMenuType;
    long _curSelectedMenuVersion;
    /// <summary>
    /// Replaced whole by OnLoadingItemChange. It is searched with the ids IdOf gives, so a card
    /// without one never counts as loading.
    /// </summary>
    HashSet<string> _totalLoadingIds = [];
    ShopItemUIItem _curSelectedShopItem;
    /// <summary>
    /// Matters in Resize only while the count is 0: then it keeps one cell for the sign of loading.
    /// </summary>
    bool isWaiting;

    /// <summary>
    /// Looked up afresh at each use by the current menu id, so a change of menu takes effect at
    /// once.
    /// </summary>
    CategoryAssetData Shown => ItemShopMod.Instance.GetAssetsData(_curSelectedMenuId, out _);

    bool IsTrial => _curSelectedMenuType == (int)RoomEditorMenuType.TempFitting;

    void RefreshAssetListPanel(int menuId, int menuType, long version)
    {
        // Compared before the next line overwrites the old id; afterwards it would be true for
        // every menu.
        bool isSame = _curSelectedMenuId == menuId;
        (_curSelectedMenuId, _curSelectedMenuType, _curSelectedMenuVersion) = (menuId, menuType, version);
        var data = Shown;
        // Null entries go first, since the counts below decide between tip, waiting cell and
        // request, and ProvideData indexes this list.
        data.assetList.RemoveAll(card => card == null);
        viewRef.ErrorTip.SetActive(false);
        // An empty list means one of two things: at the last page there is nothing to show,
        // otherwise cards are still to come and the waiting cell takes their place.
        viewRef.NoneTip.SetActive(data.assetList.Count == 0 && data.lastId == LastPageShown);
        isWaiting = data.assetList.Count == 0 && data.lastId != LastPageShown;
        Resize(data.assetList.Count, isSame);
        if (data.assetList.Count == 0)
            AskForPage(data.lastId);
        _fadeInOutScrollBar.HideScrollBar();
        RefreshTailTip(true);
    }

    void AskForPage(long cursor)
    {
        // The trial menu is asked for by the item ids the panel was opened with, null if it had
        // none; other menus by id and version.
        if (IsTrial)
            Net.GetTempFittingAssetListFromServer(cursor, _itemShopParam?.skuInfos?.Select(s => s.GetItemId()).ToList());
        else
            Net.GetCategoryAssetListFromService(cursor, _curSelectedMenuId, _curSelectedMenuVersion);
    }

    void AskForMenus()
    {
        ShowWaiting();
        Net.GetCategoryListFromService((int)Shop, DataManager.Instance.ShopDataModule.IsTempFitting);
    }

    /// <summary>While there is nothing to show yet, the sign of loading is the only cell.</summary>
    void ShowWaiting()
    {
        // Must precede Resize, which reads the flag: 0 cards then give one cell, and ProvideData
        // draws it as index 0, the footer of an empty list.
        isWaiting = true;
        Resize(0, true);
    }

    void Resize(int count, bool isRefresh) => viewRef.ScrollRect.EnsureSize<EditScrollItem>(count == 0 && isWaiting ? 1 : count, isRefresh);

    /// <summary>
    /// Rounds up to whole rows in integer arithmetic: 7 cards in 3 columns give (7 + 2) / 3 * 3 =
    /// 9, while 6 stay 6 and 0 stays 0. columns must be above 0.
    /// </summary>
    static int FullRows(int count, int columns) => (count + columns - 1) / columns * columns;

    void ScrollToBottomCallBack()
    {
        var data = Shown;
        // A cursor below 1 leads to no next page here, and the trial menu isn't continued by
        // scrolling.
        if (data.lastId < 1 || IsTrial)
            return;
        AskForPage(data.lastId);
        // The cell past the full rows is the footer with the sign of loading. 7 cards in 3 columns
        // make 10 cells: 7 and 8 are empty, and 9 is the footer at the start of its own row.
        Resize(FullRows(data.assetList.Count, viewRef.ScrollRect.ContentConstraintCount) + 1, true);
    }

    void OnPropPanelRetryClick()
    {
        viewRef.ErrorTip.SetActive(false);
        // Menus come first, as without them there is no menu to fetch cards for. If cards are
        // already there, a retry asks for nothing.
        if (ItemShopMod.Instance.GetShopPanelMenuMsg() == null)
            AskForMenus();
        else if (Shown is { assetList.Count: 0 } data)
        {
            ShowWaiting();
            AskForPage(data.lastId);
        }
    }

    void ItemShopCategoryAssetListUpdate(bool success, int menuId)
    {
        // The user may have changed tabs since the request; a late answer must not touch the tips
        // and grid of the menu now shown.
        if (menuId != _curSelectedMenuId)
            return;
        isWaiting = false;
        var data = ItemShopMod.Instance.GetAssetsData(menuId, out bool isInitFromService);
        Resize(data.assetList.Count, true);
        bool isEmpty = data.assetList.Count == 0;
        // At most one of the two tips shows, depending on success, and neither does once there are
        // cards.
        viewRef.NoneTip.SetActive(isEmpty && success && isInitFromService);
        viewRef.ErrorTip.SetActive(isEmpty && !success);
        RefreshTailTip(true);
        // Leaves _forceSelectFirstMenuId standing, so the wish to choose the first card lasts
        // until cards have come.
        if (isEmpty)
            return;
        if (_curSelectedShopItem == null || menuId == _forceSelectFirstMenuId)
            ScrollItemClickCallBack(data.assetList[0], true);
        _forceSelectFirstMenuId = 0;
    }

    void RefreshScrollRect()
    {
        int count = Shown.assetList.Count;
        Resize(count, true);
        // The tip isn't switched on here, because a count of 0 alone doesn't tell an empty menu
        // from one still loading.
        if (count > 0)
            viewRef.NoneTip.SetActive(false);
    }

    void OnLoadingItemChange(HashSet<string> ids)
    {
        _totalLoadingIds = ids;
        RefreshScrollRect();
    }

    void ProvideData(Transform transform, int index)
    {
        var cell = transform.Get<EditScrollItem>();
        var data = Shown;
        if (index >= data.assetList.Count)
        {
            bool isFooter = index == FullRows(data.assetList.Count, viewRef.ScrollRect.ContentConstraintCount);
            cell.SetData(this, null, null, false, false, 0, 0, false, false, !isFooter ? ShowOffPropItem.State.Empty
                : data.lastId == LastPageShown ? ShowOffPropItem.State.NoMoreTips : ShowOffPropItem.State.LoadingTips);
            return;
        }
        if (data.assetList[index] is not ShopItemUIItem card)
            return;
        // Has to be asked before SetData gives the cell its card. The report below is sent only
        // for a card new to the cell, not for each redraw after a count or loading change.
        bool isNew = !cell.CheckIsSame(card);
        string id = IdOf(card);
        cell.SetData(this, card, ScrollItemClickCallBack, card.cardId == _curSelectedShopItem?.cardId, id != null && _totalLoadingIds.Contains(id),
            0, CountOf(id), false, true, ShowOffPropItem.State.Normal);
        cell.SetGoClickCallBack(GoClickCallBack);
        if (isNew)
            Track(BusinessTrackHelper.RView, card);
    }

    /// <summary>Under which it is sold; null for what isn't.</summary>
    static string IdOf(ShopItemUIItem card) => card?.cardType switch { Sku => card.GetFirstSkuId(), BSku => card.GetFirstBSkuId(), _ => null };

    void ScrollItemClickCallBack(Card tapped, bool autoSelected)
    {
        if (tapped is not ShopItemUIItem card)
            return;
        if (!card.GetIsSupport(uiType))
        {
            Toast("mine_ootd_cloth_toast_update");
            return;
        }
        // Reported before the checks below, so a tap that only cancels a download or changes
        // nothing is counted too.
        if (!autoSelected)
        {
            TrackTrial(card, "asset_card");
            Track(BusinessTrackHelper.ClickWidget, card);
        }
        // A tap on a card still loading calls the loading off, and the choice stays as it was.
        if (IdOf(card) is { } id && _totalLoadingIds.Contains(id))
        {
            Messenger.Broadcast(MsgType.CancelItemDownLoad);
            return;
        }
        // What couldn't be shown is tried again.
        if (card.cardId == _curSelectedShopItem?.cardId && ShopViewMgr.Instance.ViewLoadFinish)
            return;
        // Set before the calls below, since ShowChosen and the redrawn cells read it.
        _curSelectedShopItem = card;
        Messenger.Broadcast(MsgType.ShopUIItemPreview, card);
        ShowChosen();
        RefreshScrollRect();
    }

    void GoClickCallBack(Card card)
    {
        if (card is ShopItemUIItem { cardType: Activity, activityInfo.activityURL: { Length: > 0 } url })
            NativeUtil.OpenHtmlPage(url, Store);
    }

    void Track(System.Action<BusinessTrackHelper.Builder> send, ShopItemUIItem card)
    {
        // Cards without an asset id aren't reported. send decides the kind of event.
        if (card.GetFirstAssetId() is { Length: > 0 } id)
            send(new BusinessTrackHelper.Builder().SetPage(Store).SetParam("item_id", id).SetParam("menu", Number(_curSelectedMenuId)));
    }

    /// <summary>The line below the last card of a long list.</summary>
    void RefreshTailTip(bool rebuild)
    {
        var (tip, content, layout) = (viewRef.TailTip, viewRef.ContentRect, viewRef.ContentLayout);
        var data = Shown;
        bool isShown = data.assetList.Count > ShortList && data.lastId == LastPageShown && viewRef.ScrollRect.VerticalNormalizedPosition > NearTop;
        tip.SceneObject.SetActive(isShown);
        int bottom = isShown ? (int)tip.Size.Y : 0;
        // The padding makes room for the tip below the cards and is written only on a change.
        // Scrolling comes here with rebuild false, which spares a layout rebuild on every move.
        if (layout.Padding.Bottom != bottom)
            layout.Padding = layout.Padding with { Bottom = bottom };
        if (isShown && rebuild)
            Layout.Rebuild(content);
        PlaceTailTip();
    }

    /// <summary>The list gets longer with it, in the next frame.</summary>
    void PlaceTailTip()
    {
        var (tip, content) = (viewRef.TailTip, viewRef.ContentRect);
        // With the content at y 300 and 1000 high, a tip of 40 goes to 300 - 1000 + 40 = -660.
        // Update repeats this each frame, because the content moves and changes its size.
        tip.AnchoredPosition = new(0, tip.SceneObject.ActiveSelf ? content.AnchoredPosition.Y - content.Size.Y + tip.Size.Y : Aside);
    }
}
