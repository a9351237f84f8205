/*
 * Loads and shows the cards of the selected menu page by page, keeping what has come in a
 * dictionary by menu id, so that going back to a menu draws from memory. RefreshAssetListPanel
 * selects a menu and, where needed, asks for a page through RoomGet. A good answer goes to
 * _OnLoadMenuDetailSuccess, which appends the cards and sizes the scroll list; the list then has
 * its cells filled by _ProvideAssetListItem. Reaching the bottom asks for the next page, from the
 * cursor kept with the menu.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;

namespace KivoroFramework;

// The cards of each menu, a page at a time.
public partial class RoomStatusPanel
{
    /// <summary>
    /// Stored as last_id once a page came without cards; being below 0, it keeps scrolling from
    /// asking again.
    /// </summary>
    const long NoMorePages = -1;

    static readonly Vector2 pictureMin = new(34, 52), pictureMax = new(-34, -12), frame = new(156, 156);

    readonly Dictionary<int, CategoryAssetData> _assetItemDataDic = [];
    int _curSelectedMenuId;
    long _menuUnitVersion;
    string _curSelectedCategory;
    /// <summary>
    /// Read by Resize only when there are no cards: the list then keeps one cell for the sign of
    /// loading.
    /// </summary>
    bool isWaiting;
    Lifetime menusAsked, pageAsked;

    /// <summary>What has come of one menu.</summary>
    class CategoryAssetData
    {
        /// <summary>0 before the first page, -1 behind the last.</summary>
        public long last_id;

        /// <summary>
        /// Goes back to the server with last_id when the next page is asked for.
        /// </summary>
        public int data_flag;
        public readonly List<Card> assetList = [];
    }

    /// <summary>
    /// Null until the menu's first page has come, which tells "not loaded" from "loaded and empty".
    /// </summary>
    CategoryAssetData Shown => _assetItemDataDic.GetValueOrDefault(_curSelectedMenuId);
    /// <summary>
    /// At least 1, because InWholeRows divides by it.
    /// </summary>
    int CardsPerRow => System.Math.Max(1, viewRef.ScrollRect.ContentConstraintCount);

    /// <summary>
    /// Rounds up to full rows: with 4 cards in a row, 5 becomes (5 + 3) / 4 * 4 = 8, while 8 and 0
    /// stay as they are.
    /// </summary>
    int InWholeRows(int count) => (count + CardsPerRow - 1) / CardsPerRow * CardsPerRow;

    void Resize(int count, bool keepsPlace) => viewRef.ScrollRect.EnsureSize<PSLoopScrollItem>(count == 0 && isWaiting ? 1 : count, keepsPlace);

    /// <summary>While there is nothing to show yet, the sign of loading is the only cell.</summary>
    void ShowWaiting(bool isShown)
    {
        // Has to be set before Resize, which reads it.
        isWaiting = isShown;
        Resize(Shown?.assetList.Count ?? 0, true);
    }

    void OnFailure()
    {
        ShowWaiting(false);
        // Nobody has to lose those that are there: further ones come by themselves.
        viewRef.NetworkError.SetActive(Shown is not { assetList.Count: > 0 });
    }

    /// <summary>With a row that tells of the list's end.</summary>
    void ShowBottomContent(int count, bool keepsPlace) => Resize(InWholeRows(count) + 1, keepsPlace);

    void RefreshCells() => viewRef.ScrollRect.RefreshCells();

    /// <summary>
    /// A menu without an entry is asked for from the start, and a finished one needs no request.
    /// One with pages left shows what it has and leaves the next page to scrolling.
    /// </summary>
    void RefreshAssetListPanel(int menuId, long menuUnitVersion, string category)
    {
        viewRef.NoneTip.SetActive(false);
        // Compared before the next line overwrites the id: only a refresh of the same menu keeps
        // its scroll place.
        bool isSame = _curSelectedMenuId == menuId;
        (_curSelectedMenuId, _menuUnitVersion, _curSelectedCategory) = (menuId, menuUnitVersion, category);
        viewRef.NetworkError.SetActive(false);
        // Shown already means the new menu here. The pattern also holds for a null entry, so an
        // unloaded menu counts as waiting.
        isWaiting = Shown is not { last_id: NoMorePages };
        if (Shown is not { } cards)
        {
            Resize(0, false);
            RoomGet(0, 0);
        }
        else if (cards.last_id == NoMorePages)
        {
            if (cards.assetList.Count > 0)
                ShowBottomContent(cards.assetList.Count, isSame);
            else
                Resize(0, false);
            viewRef.NoneTip.SetActive(cards.assetList.Count == 0);
        }
        else
        {
            Resize(cards.assetList.Count, isSame);
            // Scrolling asks only with a cursor above 0, so a cursor of 0 has to be asked for
            // here.
            if (cards.last_id == 0 || cards.assetList.Count == 0)
                RoomGet(cards.last_id, cards.data_flag);
        }
        (viewRef.ScrollRectTrans.SizeDelta, viewRef.ScrollRectTrans.AnchoredPosition) = (savedScrollSize, new(savedScrollPos.X, savedScrollPos.Y));
        _fadeInOutScrollBar.HideScrollBar();
    }

    void RoomGet(long lastId, int dataFlag)
    {
        // Remembered so that a failure for a menu left meanwhile isn't shown over the present one.
        // A good answer needs no such check, as the page names its own menu.
        int menuId = _curSelectedMenuId;
        Net.GetStatusCategoryDetailList(Life.Instead(ref pageAsked), menuId, _menuUnitVersion, _curSelectedCategory, lastId, dataFlag, answer =>
        {
            if (answer.IsGood)
                _OnLoadMenuDetailSuccess(answer.Value);
            else if (menuId == _curSelectedMenuId)
                OnFailure();
        });
    }

    void _OnLoadMenuDetailSuccess(RoomStatusMsg.RoomStatusMenuDetailMsg page)
    {
        if (!_assetItemDataDic.TryGetValue(page.MenuId, out var cards))
            _assetItemDataDic[page.MenuId] = cards = new();
        // An empty or missing list marks the end, whatever cursor came with it. It is judged
        // before null cards are dropped, so a page of nothing but nulls doesn't end the menu.
        bool isLast = page.asset_list is not { Count: > 0 };
        (cards.last_id, cards.data_flag) = isLast ? (NoMorePages, 0) : (page.last_id, page.data_flag);
        // Without the nulls, the cells and the searches can read each card unchecked.
        cards.assetList.AddRange(page.asset_list?.Where(card => card != null) ?? []);
        // A page for another menu is only stored, and is drawn when that menu is selected.
        if (page.MenuId == _curSelectedMenuId)
        {
            isWaiting = false;
            viewRef.NetworkError.SetActive(false);
            int count = cards.assetList.Count;
            if (cards.last_id == NoMorePages && count > 0)
                ShowBottomContent(count, true);
            else
                Resize(count, true);
            viewRef.NoneTip.SetActive(count == 0);
        }
    }

    void _ScrollToBottomCallBack()
    {
        // Leaves out the end (-1), a cursor of 0 and a menu whose first page hasn't come.
        if (Shown is not { last_id: > 0 } cards)
            return;
        RoomGet(cards.last_id, cards.data_flag);
        // The cursor isn't -1 here, so the added row shows the sign of loading until the page
        // arrives.
        ShowBottomContent(cards.assetList.Count, true);
    }

    void _onRetryBtnClick()
    {
        viewRef.NetworkError.SetActive(false);
        // Without menus there is no menu id to ask a page for, so the menus come first.
        if (_menuMsg == null)
        {
            _GetKnapsackMenu();
            return;
        }
        ShowWaiting(true);
        // A failed request leaves the cursor alone, so the same page is asked for again.
        RoomGet(Shown?.last_id ?? 0, Shown?.data_flag ?? 0);
    }

    void _ProvideAssetListItem(Transform transform, int index)
    {
        var (cell, cards) = (transform.Get<PSLoopScrollItem>(), Shown);
        int count = cards?.assetList.Count ?? 0;
        if (index >= count)
        {
            // With 5 cards in rows of 4 the list has 9 cells: 5 to 7 are empty fillers, and 8, the
            // first of the added row, tells of loading or the end. With no cards, cell 0 is that
            // cell.
            var end = index != InWholeRows(count) ? PropItemState.Empty : cards?.last_id == NoMorePages ? PropItemState.NoMoreTips : PropItemState.LoadingTips;
            cell.SetData(this, null, null, false, false, 0, 0, false, false, end);
            return;
        }
        var card = cards.assetList[index];
        string assetId = card.GetFirstAssetId();
        bool isSelected = assetId != null && assetId == _currentSelectItemAssetId;
        // The id can be known before its card, as when the panel opens on a state already worn;
        // drawing the cell supplies the card.
        if (isSelected)
            _currentSelectItem = card as KnapsackListItem;
        int left = card.GetLeftCount();
        cell.SetData(this, card, _OnAssetListItemClick, isSelected, loadingAssetId.Contains(assetId ?? ""), left, 0, false, false, PropItemState.Normal);
        var view = cell.viewRef;
        view.TxtCount.Text = left.ToString(System.Globalization.CultureInfo.InvariantCulture);
        view.TxtCountRoot.SetActive(false);
        view.Text.Text = App.Common.Localization.LanguageManager.Instance.GetStringForKey(card.showNameKey);
        view.Text.FontSize = 24;
        view.Text.SceneObject.SetActive(true);
        (view.Image.Rect.OffsetMin, view.Image.Rect.OffsetMax) = (pictureMin, pictureMax);
        view.SelectedIcon.Rect.SizeDelta = frame;
    }

    /// <summary>
    /// Searches the loaded pages of all menus, so a card whose page hasn't come gives null.
    /// </summary>
    KnapsackListItem _GetItemByAssetId(string assetId) =>
        _assetItemDataDic.Values.SelectMany(menu => menu.assetList).OfType<KnapsackListItem>().FirstOrDefault(card => card.GetFirstAssetId() == assetId);

    void _OnLoadingItemChanged(List<string> assets) => RefreshCells();

    void OnCloseAssetLoadingAnim(string assetId)
    {
        loadingAssetId.Clear();
        RefreshCells();
    }

    void _OnShoppingCartPurchaseSuccess(List<string> bought)
    {
        // Each menu starts again at its first page when it is next selected; the current one does
        // so at once, by repeating its selection.
        _assetItemDataDic.Clear();
        if (_menuMsg?.ItemList?.ElementAtOrDefault(_menuIndex) is { } menu)
            _OnMenuSelectedListener(menu, _menuIndex);
    }
}
