/*
 * Shows either a tree of categories with a grid of cards, or one list without categories, as
 * categoryType says. A subclass sets its fields and calls Open; from there a tab leads to its
 * children or straight to its cards. Data is kept in the shared CommonAnimMod: this class asks for
 * it by broadcast and draws again when an update message comes. The lastId of a list steers the
 * paging: 0 means the first page is still to be asked for, a positive number is the cursor of the
 * next page, and -1 means the last page is there.
 */
using System;
using System.Collections.Generic;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>A menu of things to do: categories, their children, and a grid of cards that loads on as it is scrolled.</summary>
public abstract class ActionMenu<TRef> : UIItemViewRef<TRef> where TRef : IActionMenuRef
{
    /// <summary>
    /// The same number in two roles: SingleList stands where a menu id would, LastPageShown is a
    /// value of lastId.
    /// </summary>
    protected const int SingleList = -1, LastPageShown = -1;

    const int UsualIconSize = 80, ChildTextSize = 28, ChildIconSize = 56;

    protected HashSet<string> selectedAssetIdList = [], loadingAssetList = [];
    protected CategoryType categoryType;
    protected UIType uiType;
    protected string noMenuText, subTitleText;

    /// <summary>Of the top categories.</summary>
    protected int firstOrderSize = UsualIconSize;

    /// <summary>Sent with every request of a menu without categories.</summary>
    protected Dictionary<string, object> requsetParam;

    protected FadeInOutScrollBar fadeInOutScrollBar;

    CommonAnimAssetItemInfo _curSelectedAssetItemItemValue, _preSelectedAssetItemItemValue;

    protected static CommonAnimMod Menus => CommonAnimMod.Instance;

    protected int curSelectedMenuId { get; private set; }
    protected long curSelectedMenuVersion { get; private set; }

    protected bool HasMenus => categoryType == CategoryType.ThreeLevelMenu;

    protected CategoryAssetItemData Shown => Menus.GetAssetItemData(curSelectedMenuId);

    /// <summary>Setting the one that was current before leaves nothing to go back to.</summary>
    public CommonAnimAssetItemInfo CurSelectedAssetItemItem
    {
        get => _curSelectedAssetItemItemValue;
        set
        {
            // Has to run before the current value is overwritten. After A and then B, the previous
            // one is A; setting A again makes A current and the previous one null.
            _preSelectedAssetItemItemValue = value == _preSelectedAssetItemItemValue ? null : _curSelectedAssetItemItemValue;
            _curSelectedAssetItemItemValue = value;
        }
    }

    /// <summary>So many cells, filled anew where they are or from the start.</summary>
    protected abstract void Resize(int count, bool isRefresh);

    /// <summary>With what stands behind the cards.</summary>
    protected abstract void ResizeWithEnd(int count, bool isRefresh, bool isLast);
    protected abstract void ProvideData(Transform cell, int index);

    /// <summary>Which tab is on at first; -1 for none.</summary>
    protected abstract int FirstOf(List<CommonAnimListItem> menus, bool areChildren);

    /// <summary>Room above the grid when there is no second row.</summary>
    protected virtual float SpaceWithoutChildren => 0;

    /// <summary>
    /// Called after the grid has its size. RenderAssetList calls it for an empty list too,
    /// RefreshAssetListPanel only when there are cards.
    /// </summary>
    protected virtual void TellCards(CategoryAssetItemData data) { }

    public override void Awake()
    {
        base.Awake();
        fadeInOutScrollBar = new(viewRef.Handle, viewRef.Scrollbar, viewRef.ScrollRect, ScrollToBottomCallBack);
        viewRef.ScrollRect.provideData = ProvideData;
        Menus.SetEnable(true);
        viewRef.RetryBtn.OnClick.Add(RetryGetAssetList);
        this.Life.Hear(MsgType.CommonAnimCategoryListUpdate, InitCategoryList);
        this.Life.Hear<int>(MsgType.CommonAnimCategoryAssetListUpdate, RenderAssetList);
        this.Life.Hear(MsgType.GetAssetListError, GetAssetListError);
    }

    /// <summary>
    /// The scroll bar is a plain object without an update of its own, so it is driven from here.
    /// </summary>
    void Update() => fadeInOutScrollBar.OnUpdate();

    void OnDestroy()
    {
        fadeInOutScrollBar.Dispose();
        Menus.SetEnable(false);
    }

    /// <summary>Server paths of the tree, of a menu's pages, and of the pages of a menu without categories.</summary>
    protected void Open(string tree, string pages, string singleList)
    {
        // The paths and the type must be in place before the first request, which InitCategoryList
        // or RefreshOnlyAssetListPanel may send below.
        Menus.SetCommonAnimCategoryListUrl(tree);
        Menus.SetCommonAnimCategoryAssetListUrl(pages);
        Menus.SetCommonAnimCategoryOnlyAssetListUrl(singleList);
        Menus.SetCateGoryType(categoryType);
        viewRef.TopRoot.SetActive(HasMenus);
        viewRef.ChildClassRoot.SetActive(HasMenus);
        viewRef.TextTitle.SetActive(!HasMenus);
        if (HasMenus)
        {
            InitCategoryList();
            return;
        }
        viewRef.TextMessage.Text = noMenuText;
        viewRef.SubTitle.Text = subTitleText;
        // A LocalAssetItem menu gets its texts only; nothing is loaded for it here.
        if (categoryType == CategoryType.OnlyAssetItem)
            RefreshOnlyAssetListPanel();
    }

    /// <summary>
    /// Without a tree it asks the server and returns. The CommonAnimCategoryListUpdate message
    /// calls it again, and then the tabs are filled.
    /// </summary>
    void InitCategoryList()
    {
        if (Menus.GetCommonAnimMenuMsg()?.list is not { } menus)
        {
            Messenger.Broadcast(MsgType.CommonAnimCategoryListFromServer);
            return;
        }
        viewRef.NetworkError.SetActive(false);
        InitMainCategoryList(menus);
    }

    protected virtual void InitMainCategoryList(List<CommonAnimListItem> menus)
    {
        Fill(viewRef.RootContent, menus, InitSubCategoryList, areChildren: false, param => param.iconSize = firstOrderSize);
        Layout.Rebuild((RectTransform)viewRef.RootContent.Transform);
    }

    /// <summary>
    /// A menu with children fills the second row, and the child switched on there loads the grid.
    /// One without children holds cards itself, so the second row is hidden and the grid loads at
    /// once.
    /// </summary>
    void InitSubCategoryList(MenuBaseItem menu, int index)
    {
        var children = (menu as CommonAnimListItem)?.childList;
        bool hasChildren = children is { Count: > 0 };
        viewRef.Content.Transform.Parent.SceneObject.SetActive(hasChildren);
        viewRef.BottomArea.Spacing = hasChildren ? 0 : SpaceWithoutChildren;
        if (!hasChildren)
        {
            InitAssetListPanel(menu, index);
            return;
        }
        Fill(viewRef.Content, children, InitAssetListPanel, areChildren: true, param =>
        {
            param.selectFontSize = param.UnSelectFontSize = ChildTextSize;
            param.iconSize = ChildIconSize;
        });
        Layout.Rebuild((RectTransform)viewRef.Content.Transform);
    }

    /// <summary>A tab for each menu; the first one is switched on, which shows what it holds.</summary>
    void Fill(CustomToggleGroup row, List<CommonAnimListItem> menus, Action<MenuBaseItem, int> tapped, bool areChildren, Action<CommonAnimTextItemParam> shape)
    {
        // All tabs may be off while the row is being filled, so the group doesn't force one on
        // before it has data. Afterwards one that is on can't be tapped off.
        row.AllowSwitchOff = true;
        row.EnsureSize<CommonAnimTextItem>(menus.Count);
        for (int i = 0; i < menus.Count; i++)
        {
            var param = new CommonAnimTextItemParam { index = i, item = menus[i], action = tapped };
            shape(param);
            row.GetChild<CommonAnimTextItem>(i).SetData(param);
        }
        // Comes after the loop, when the tabs have their data, because switching one on leads to
        // its action. An index of -1, or one past the end, leaves all tabs alone.
        if (FirstOf(menus, areChildren) is var first && first >= 0 && first < menus.Count)
            row.GetChild<CommonAnimTextItem>(first).SelectItem();
        row.AllowSwitchOff = false;
    }

    void InitAssetListPanel(MenuBaseItem menu, int index) => RefreshAssetListPanel(menu.menuId, menu.menuUnitVersion);

    void RefreshAssetListPanel(int menuId, long version)
    {
        // Compared before the id is overwritten: the same menu is refreshed where it stands,
        // another one starts from the top.
        bool isSame = menuId == curSelectedMenuId;
        (curSelectedMenuId, curSelectedMenuVersion) = (menuId, version);
        var data = Shown;
        int count = data.assetList.Count;
        viewRef.NoneTip.SetActive(false);
        viewRef.NetworkError.SetActive(false);
        if (data.lastId == LastPageShown && count > 0)
            ResizeWithEnd(count, isSame, isLast: true);
        else
            Resize(count, isSame);
        if (count > 0)
            TellCards(data);
        // Asks when nothing was loaded yet, or when there is a cursor but no cards. With lastId 40
        // and 20 cards it waits for scrolling; with -1 and no cards it shows that there are none.
        if (data.lastId == 0 || data.lastId > 0 && count == 0)
            AskForPage(data.lastId);
        else
            viewRef.NoneTip.SetActive(count == 0);
        fadeInOutScrollBar.HideScrollBar();
    }

    void RefreshOnlyAssetListPanel()
    {
        var data = Shown;
        // Cards that are already there are drawn first; SingleList is the id RenderAssetList
        // expects in a menu without categories.
        if (data.assetList.Count > 0)
            RenderAssetList(SingleList);
        if (data.lastId == 0 || data.lastId > 0 && data.assetList.Count == 0)
            AskForPage(data.lastId);
        fadeInOutScrollBar.HideScrollBar();
    }

    /// <summary>
    /// An answer may come after another tab was tapped. It still clears the network notice, but the
    /// grid is left alone, and that menu's cards are read from Menus when its tab is chosen. The
    /// grid is refreshed in place, so a further page doesn't throw the reader back to the top.
    /// </summary>
    void RenderAssetList(int menuId)
    {
        viewRef.NetworkError.SetActive(false);
        if (menuId != (HasMenus ? curSelectedMenuId : SingleList))
            return;
        var data = Shown;
        int count = data.assetList.Count;
        if (data.lastId == LastPageShown && count > 0)
            ResizeWithEnd(count, isRefresh: true, isLast: true);
        else
            Resize(count, isRefresh: true);
        viewRef.NoneTip.SetActive(count == 0);
        TellCards(data);
    }

    /// <summary>
    /// The cursor goes out together with the menu's id and version; a menu without categories sends
    /// requsetParam and no cursor.
    /// </summary>
    protected virtual void AskForPage(long cursor)
    {
        if (HasMenus)
            Messenger.Broadcast(MsgType.CommonAnimGetCategoryAssetListFromServer, cursor, (curSelectedMenuId, curSelectedMenuVersion));
        else
            Messenger.Broadcast(MsgType.CommonAnimGetCategoryOnlyAssetListFromServer, requsetParam);
    }

    void ScrollToBottomCallBack()
    {
        var data = Shown;
        // Below 1 there is no next page to ask for: -1 is the end, and 0 means the first page is
        // still due.
        if (data.lastId < 1)
            return;
        AskForPage(data.lastId);
        // Puts the loading notice behind the cards until RenderAssetList draws the grid again with
        // the answer.
        ResizeWithEnd(data.assetList.Count, isRefresh: true, isLast: false);
    }

    /// <summary>
    /// If the tree itself is missing it comes first, as a page needs a chosen menu. Otherwise the
    /// current list is asked for from its first page.
    /// </summary>
    void RetryGetAssetList()
    {
        viewRef.NetworkError.SetActive(false);
        if (HasMenus && Menus.GetCommonAnimMenuMsg()?.list == null)
            Messenger.Broadcast(MsgType.CommonAnimCategoryListFromServer);
        else
            AskForPage(0);
    }

    /// <summary>Further pages come by themselves: nobody has to lose those that are there.</summary>
    void GetAssetListError() => viewRef.NetworkError.SetActive(Shown.assetList.Count == 0);

    /// <summary>To the end of the last row.</summary>
    protected int InWholeRows(int count)
    {
        // Rounds up to full rows. With 4 columns, 10 cards give (10 + 3) / 4 = 3 rows, so 12
        // cells; 12 stays 12 and 0 stays 0. There must be at least one column.
        int columns = viewRef.ScrollRect.ContentConstraintCount;
        return (count + columns - 1) / columns * columns;
    }

    public CommonAnimAssetItemInfo GetItemByAssetId(string assetId) => categoryType == CategoryType.LocalAssetItem ? null : Menus.GetAssetItemByAssetId(assetId);

    /// <summary>
    /// Marks the card's data; the cells on screen follow only with isRefresh. Whoever marks several
    /// cards can ask for that once, with the last. An unknown asset is logged and skipped.
    /// </summary>
    public void SetAssetItemIsUsed(string assetId, string objectId, bool isUsed, bool isRefresh)
    {
        var card = Menus.GetAssetItemByAssetId(assetId);
        if (card == null)
        {
            YLog.Error("CommonAnimCategoryItem | Not found AssetItem");
            return;
        }
        card.SetUsedObject(objectId, isUsed);
        if (isRefresh)
            viewRef.ScrollRect.RefreshCells();
    }
}
