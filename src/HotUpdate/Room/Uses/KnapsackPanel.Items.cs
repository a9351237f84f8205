/*
 * Loads the tabs and then the assets of the chosen tab, and feeds them to the scroll list.
 * AskForMenus leads to OnMenus, which builds the tabs and switches one on; that selection runs
 * RefreshAssetListPanel, which asks for a first page only if none is kept. Pages are kept by menu
 * id, and scrolling to the bottom asks for the next. Resize decides how many cells there are, and
 * _ProvideAssetListItem fills each one from the same state, so the two must agree on the layout.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace KivoroFramework;

// Tabs, and what is in the bag under each, page by page.
public partial class KnapsackPanel
{
    const int LastPage = -1, ManyItems = 8;

    static readonly Color usedUp = Color.White.WithAlpha(0.5f);

    class CategoryAssetData
    {
        /// <summary>
        /// Zero until a page has come, above zero the place to go on from, and LastPage when there
        /// is nothing further.
        /// </summary>
        public long last_id;
        public int data_flag;
        public List<KnapsackListItem> assetList = [];
    }

    /// <summary>
    /// Survives a change of tab, so going back shows what was loaded without asking again. Reload
    /// empties it.
    /// </summary>
    readonly Dictionary<int, CategoryAssetData> _assetItemDataDic = [];
    KnapsackMenuMsg _menuMsg;
    int _menuIndex, _curSelectedMenuId;
    long _menuUnitVersion;
    string _curSelectedCategory;
    bool isWaiting;
    Lifetime menusAsked, pageAsked;

    CategoryAssetData Shown => _assetItemDataDic.GetValueOrDefault(_curSelectedMenuId);

    int Columns => viewRef.ScrollRect.ContentConstraintCount;

    /// <summary>
    /// Rounds up to whole rows: with 4 columns, 10 items give 13 / 4 = 3 rows, so 12 cells, and 0
    /// items give 0.
    /// </summary>
    int FullRows(int count) => (count + Columns - 1) / Columns * Columns;

    void AskForMenus()
    {
        ShowWaiting(true);
        Net.GetKnapsackCategoryList(Life.Instead(ref menusAsked), Room.Uid, answer =>
        {
            if (answer.IsGood)
            {
                OnMenus(answer.Value);
                return;
            }
            Panels.ShowReason(answer.Error.msg);
            OnFailure();
        });
    }

    void OnMenus(KnapsackMenuMsg menus)
    {
        ShowWaiting(false);
        viewRef.NetworkError.SetActive(false);
        _menuMsg = menus;
        RoomNet.ImageDomain = RoomNet.UserSpaceImageDomain = menus.CdnDomain;
        _InitMenuList();
        InitBanner();
        // Must be set before ShowTip, which returns at once without it.
        _dataLoadedFlag = true;
        ShowTip(0);
    }

    void _InitMenuList()
    {
        var (tabs, menus) = (viewRef.RootContent, _menuMsg.ItemList ?? []);
        tabs.Clear();
        tabs.EnsureSize<CommonAnimTextItem>(menus.Count);
        foreach (var (i, menu) in menus.Index())
            tabs.GetChild<CommonAnimTextItem>(i).SetData(new CommonAnimTextItemParam { index = i, item = menu, action = _OnMenuSelectedListener, imageDomain = RoomNet.ImageDomain });
        // Gives -1 when no tab has the asked type; then no tab is switched on here.
        int first = _knapsackMenuType == KnapsackMenuType.defaultType ? 0 : menus.FindIndex(m => m.menuType == (int)_knapsackMenuType);
        if (first >= 0 && first < menus.Count)
        {
            var tab = tabs.GetChild<Toggle>(first);
            // Switched off first so that switching it on is a change even if it was already on,
            // and the selection is reported.
            tab.IsOn = false;
            tab.IsOn = true;
        }
        Layout.Rebuild((RectTransform)tabs.Transform);
    }

    void _OnMenuSelectedListener(MenuBaseItem menu, int index)
    {
        _menuIndex = index;
        if (menu is KnapsackMenuItem tab)
            RefreshAssetListPanel(tab.menuId, tab.menuUnitVersion, tab.GetCategory());
    }

    void RefreshAssetListPanel(int menuId, long version, string category)
    {
        // Compared before the next statement overwrites the selected id; afterwards it would be
        // true every time.
        bool isSame = menuId == _curSelectedMenuId;
        (_curSelectedMenuId, _menuUnitVersion, _curSelectedCategory) = (menuId, version, category);
        var data = Shown;
        // Nothing kept for this tab, or no place to go on from, means its first page is still to
        // be fetched.
        isWaiting = data == null || data.last_id == 0;
        Resize(isSame, data?.assetList.Count >= ManyItems);
        if (isWaiting)
            RoomGet();
        viewRef.EmptyText.SetActive(data is { last_id: LastPage, assetList.Count: 0 });
        viewRef.NetworkError.SetActive(false);
        _fadeInOutScrollBar.HideScrollBar();
    }

    /// <summary>Below a long list a line says that it ends.</summary>
    void Resize(bool isRefresh, bool isLong)
    {
        int count = Shown?.assetList.Count ?? 0;
        // With 4 columns and 10 items at the last page, a long list gets 12 + 1 = 13 cells, the
        // last one starting a row of its own for the closing line. An empty list gets one cell
        // while waiting and none otherwise. Pass isLong only when the shown tab has data, since
        // Shown is read without a null check.
        viewRef.ScrollRect.EnsureSize<RoomToyLoopScrollItem>(
            count == 0 && isWaiting ? 1 : isLong && Shown.last_id == LastPage ? FullRows(count) + 1 : count, isRefresh);
    }

    /// <summary>While there is nothing to show yet, the sign of loading is the only cell.</summary>
    void ShowWaiting(bool isShown)
    {
        isWaiting = isShown;
        Resize(true, false);
    }

    void RoomGet()
    {
        // Remembered because the user may change tabs before the answer comes; a failure for a tab
        // already left must not disturb the one on show.
        int menuId = _curSelectedMenuId;
        Net.GetKnapsackCategoryDetailList(
            Life.Instead(ref pageAsked), menuId, _menuUnitVersion, _curSelectedCategory, Shown?.last_id ?? 0, Shown?.data_flag ?? 0, answer =>
        {
            if (answer.IsGood)
                _OnLoadMenuDetailSuccess(answer.Value);
            else if (menuId == _curSelectedMenuId)
                OnFailure();
        });
    }

    void OnFailure()
    {
        ShowWaiting(false);
        // Nobody has to lose those that are there: further ones come by themselves.
        viewRef.NetworkError.SetActive(Shown is not { assetList.Count: > 0 });
    }

    void _OnRetryBtnClick()
    {
        viewRef.NetworkError.SetActive(false);
        // Without menus there is no tab to load a page for, so the retry has to begin with them.
        if (_menuMsg == null)
        {
            AskForMenus();
            return;
        }
        ShowWaiting(true);
        RoomGet();
    }

    void _OnLoadMenuDetailSuccess(KnapsackMenuDetailMsg page)
    {
        if (!_assetItemDataDic.TryGetValue(page.MenuId, out var data))
            data = _assetItemDataDic[page.MenuId] = new();
        // Drops empty entries and single-use items with none left. The place to go on from is
        // taken from the page as it came, not from this filtered list, so a page that is filtered
        // away entirely still leads to the next; only a null or empty page sets LastPage.
        var items = (page.asset_list ?? []).Where(item => item != null && !(IsUsedUp(item) && item.GetCount() == 0)).ToList();
        (data.last_id, data.data_flag) = page.asset_list is { Count: > 0 } ? (page.last_id, page.data_flag) : (LastPage, 0);
        data.assetList.AddRange(items);
        // The page is kept even when its tab is no longer on show; only the drawing is left out.
        if (page.MenuId != _curSelectedMenuId)
            return;
        viewRef.NetworkError.SetActive(false);
        // All of that page is used up.
        if (data is { assetList.Count: 0, last_id: > 0 })
        {
            // Goes on page by page until something can be shown or the end is reached. The wait is
            // not ended in between.
            RoomGet();
            return;
        }
        isWaiting = false;
        Resize(true, data.assetList.Count > ManyItems);
        viewRef.EmptyText.SetActive(data.assetList.Count == 0);
    }

    void _ScrollToBottomCallBack()
    {
        // Passes only when a further page is known: not before the first has come, nor after the
        // last.
        if (Shown is not { last_id: > 0 } data)
            return;
        RoomGet();
        // One cell beyond the full rows, which _ProvideAssetListItem draws as the sign of loading.
        viewRef.ScrollRect.EnsureSize<RoomToyLoopScrollItem>(FullRows(data.assetList.Count) + 1, true);
    }

    /// <summary>After a purchase, or when the room comes back to the front.</summary>
    void Reload()
    {
        // With nothing kept, choosing the same tab again finds no data and fetches its first page
        // anew.
        _assetItemDataDic.Clear();
        if (_menuMsg?.ItemList?.ElementAtOrDefault(_menuIndex) is { } tab)
            _OnMenuSelectedListener(tab, _menuIndex);
    }

    void _ProvideAssetListItem(Transform transform, int index)
    {
        var (cell, data) = (transform.Get<RoomToyLoopScrollItem>(), Shown);
        int count = data?.assetList.Count ?? 0;
        if (index >= count)
        {
            // With 4 columns and 10 items, cells 10 and 11 only fill the row and stay empty, and
            // cell 12 carries the loading or closing line. With no items cell 0 is that line.
            var end = index != FullRows(count) ? PropItemState.Empty : data?.last_id == LastPage ? PropItemState.NoMoreTips : PropItemState.LoadingTips;
            cell.SetData(this, null, null, false, false, 0, 0, false, false, end);
            return;
        }
        var item = data.assetList[index];
        int left = IsUsedUp(item) ? item.GetCount() : 0;
        cell.SetData(this, item, (_, _) => _OnAssetListItemClick(item), IsInUse(item), loadingAssetId.Contains(item.GetFirstAssetId()), left, 0, false, false, PropItemState.Normal);
        cell.viewRef.TxtCountRoot.SetActive(left > 0);
        if (IsUsedUp(item) && left == 0)
            cell.viewRef.Image.Color = usedUp;
    }

    /// <summary>
    /// Tells the kind of item, not its stock: a single-use item may still have some left, so
    /// callers check GetCount as well.
    /// </summary>
    static bool IsUsedUp(KnapsackListItem item) => item.GetItemUseType() == ItemUseType.UserTypeNotReuse;

    /// <summary>The avatar has all there are of them.</summary>
    static bool IsInUse(KnapsackListItem item) => !IsUsedUp(item) && item.GetObjectCount() > 0 && item.GetCount() == 0;

    /// <summary>
    /// Same number of cells, asked to refresh: this redraws their state without changing the
    /// layout.
    /// </summary>
    void RefreshCells() => viewRef.ScrollRect.EnsureSize<RoomToyLoopScrollItem>(viewRef.ScrollRect.TotalCount, true);

    /// <summary>
    /// Searches every loaded tab, not just the one on show, and gives null for an asset whose page
    /// has not been loaded.
    /// </summary>
    KnapsackListItem _GetItemByAssetId(string assetId) =>
        _assetItemDataDic.Values.SelectMany(data => data.assetList).FirstOrDefault(item => item.GetFirstAssetId() == assetId);

    static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);
}
