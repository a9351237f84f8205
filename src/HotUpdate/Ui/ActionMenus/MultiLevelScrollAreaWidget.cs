/*
 * Leads through up to three rows of categories to a grid of cards. Init comes first, as it stores
 * the data source and the owner's callbacks. The owner then passes the tree to
 * CategoryListCallBackMethod, which fills the first row and selects a tab. Each selected tab runs
 * OnClickLevelItem, which fills the next row or, at a menu without children, shows its cards.
 * Pages come back through CategoryAssetListCallBackMethod, and _curSelectedMenuId decides whether
 * they are drawn.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;

namespace KivoroFramework;

/// <summary>Up to three rows of categories above a grid of cards. Its owner fetches the data and fills the cells.</summary>
public partial class MultiLevelScrollAreaWidget : UIItemViewRef<APP.MultiLevelScrollAreaWidgetRef>
{
    /// <summary>
    /// The order counts: the number is stored in each menu, and one more gives the row below.
    /// Nothing is registered behind Lv3, which ends the descent.
    /// </summary>
    public enum Level { Lv1, Lv2, Lv3 }

    /// <summary>Classes of the rows' tabs and of the grid's cells.</summary>
    public string firstLevelItemName, secondLevelItemName, thirdLevelItemName, loopItemName;

    public int contentBottomPadding;

    readonly Dictionary<Level, (CustomToggleGroup Row, Type Item)> _dictionary = [];
    /// <summary>
    /// Also the sign that FindItems has done its work.
    /// </summary>
    Type _loopItemType;
    IUIMenuPanelMod _mod;
    Action<int, bool> _refreshAssetListPanel;
    Action<long, int, int, long, (string, string)> _getCategoryAssetListFromService;
    Action<Transform, int, bool> _provideCallBack;
    Action _scrollToBottomCallBack;
    Action<MenuBaseItem, int> _clickTagItemCallBack;
    /// <summary>
    /// A default type of -1 and a default id of 0 mean that none was asked for.
    /// </summary>
    int _curSelectedMenuId, _preSelectedMenuId, _defaultSelectedMenuType = -1, _defaultSelectedMenuId;
    (string CardId, string Text, int MenuId, int MenuType) _defaultSelectedCardId;
    FadeInOutScrollBar _fadeInOutScrollBar;

    public int CurSelectedMenuId => _curSelectedMenuId;
    public int CurSelectedMenuType => _mod.GetMenuType(_curSelectedMenuId);
    public long CurSelectedMenuVersion => _mod.GetMenuVersion(_curSelectedMenuId);

    public override void Awake()
    {
        base.Awake();
        FindItems();
    }

    // The data may come before the first frame.
    void FindItems()
    {
        // Runs once from Awake or from the first tree, whichever comes earlier. If the cell class
        // was not found this stays null, and the next call looks again.
        if (_loopItemType != null)
            return;
        _loopItemType = Find(loopItemName);
        _dictionary[Level.Lv1] = (viewRef.FirstContent, Find(firstLevelItemName));
        _dictionary[Level.Lv2] = (viewRef.SecondContent, Find(secondLevelItemName));
        _dictionary[Level.Lv3] = (viewRef.ThirdContent, Find(thirdLevelItemName));
    }

    /// <summary>
    /// Tries the name inside this namespace first and then as it is given. An empty name gives
    /// null.
    /// </summary>
    static Type Find(string name) => string.IsNullOrEmpty(name) ? null : TypeNames.Find("KivoroFramework." + name) ?? TypeNames.Find(name);

    /// <param name="refreshAssetListPanel">Told the menu that shows now, and whether it is another one.</param>
    /// <param name="provideCallBack">Fills a cell; the flag says that its card is the one to select first.</param>
    /// <param name="getCategoryAssetList">Fetches a page: cursor, menu's id, type and version, and the card to begin with.</param>
    public void Init(
        IUIMenuPanelMod mod, Action<int, bool> refreshAssetListPanel, Action<Transform, int, bool> provideCallBack, Action scrollToBottomCallBack,
        Action<long, int, int, long, (string, string)> getCategoryAssetList, Action<MenuBaseItem, int> clickTagItemCallBack = null)
    {
        (_mod, _refreshAssetListPanel, _provideCallBack) = (mod, refreshAssetListPanel, provideCallBack);
        (_scrollToBottomCallBack, _getCategoryAssetListFromService, _clickTagItemCallBack) = (scrollToBottomCallBack, getCategoryAssetList, clickTagItemCallBack);
        // Takes off the handlers of an earlier Init, or a second one would make each retry click
        // count twice. It is not final, because the callbacks assigned just above have to survive.
        OnDispose(isFinal: false);
        _fadeInOutScrollBar = new(viewRef.Handle, viewRef.Scrollbar, viewRef.ScrollRect, ScrollToBottomCallBack);
        viewRef.ScrollRect.provideData = ProvideData;
        viewRef.BtnPropPanelRetry.OnClick.Add(OnRetryClick);
        viewRef.ScrollRect.OnValueChanged.Add(OnScrolled);
    }

    /// <summary>
    /// Holds for the next tree only. A type of 1 or more wins over the id.
    /// </summary>
    public void SetDefaultSelectedInfo(int menuType, int menuId) => (_defaultSelectedMenuType, _defaultSelectedMenuId) = (menuType, menuId);

    public void SetDefaultSelectedCardId(string cardId, string text, int menuId, int menuType) => _defaultSelectedCardId = (cardId, text, menuId, menuType);

    /// <summary>The tree of categories has come.</summary>
    public void CategoryListCallBackMethod(DecorationMenuMsg msg)
    {
        // The wish reaches the data source before the row is built, because building it selects a
        // tab at once. It is then reset, so that a later tree does not jump back to it.
        if (_defaultSelectedMenuType >= 1)
            _mod.SetDefaultSelectedMenuType(_defaultSelectedMenuType);
        else if (_defaultSelectedMenuId > 0)
            _mod.SetDefaultSelectedMenuId(_defaultSelectedMenuId);
        (_defaultSelectedMenuType, _defaultSelectedMenuId) = (-1, 0);
        InitLevelItems(Level.Lv1, OnClickLevelItem, msg.list);
    }

    /// <summary>A page of cards has come, or failed to.</summary>
    public void CategoryAssetListCallBackMethod(bool isSuccess, int menuId, int assetCount)
    {
        // An answer for a menu that was left meanwhile draws nothing, but a success still uses up
        // the wanted card.
        if (menuId == _curSelectedMenuId)
        {
            // A question in answer to a failure would fail at once, again and again.
            if (menuId > 0)
                RefreshAssetListPanel(menuId, mayAsk: isSuccess);
            // Set after the refresh, which hides both tips.
            if (assetCount == 0)
                (isSuccess ? viewRef.NoneTip : viewRef.ErrorTip).SetActive(true);
        }
        // They are still to come.
        if (isSuccess)
            _defaultSelectedCardId = default;
    }

    public void RefreshCurMenuPanel()
    {
        // 0 means that no menu has been selected yet.
        if (_curSelectedMenuId > 0)
            RefreshAssetListPanel(_curSelectedMenuId);
    }

    public void OnUpdate() => _fadeInOutScrollBar?.OnUpdate();

    public void OnDispose() => OnDispose(isFinal: true);

    /// <summary>
    /// Takes the widget off its views. Only the final call also lets go of the owner's callbacks,
    /// so that the widget no longer keeps the owner alive; Init passes false to keep them.
    /// </summary>
    void OnDispose(bool isFinal)
    {
        _fadeInOutScrollBar?.Dispose();
        _fadeInOutScrollBar = null;
        viewRef.ScrollRect.provideData = null;
        viewRef.BtnPropPanelRetry.OnClick.Remove(OnRetryClick);
        viewRef.ScrollRect.OnValueChanged.Remove(OnScrolled);
        if (!isFinal)
            return;
        _refreshAssetListPanel = null;
        _provideCallBack = null;
        _scrollToBottomCallBack = null;
        _getCategoryAssetListFromService = null;
        _clickTagItemCallBack = null;
    }

    void InitLevelItems(Level level, Action<MenuBaseItem, int> tapped, List<ListItem> menus)
    {
        FindItems();
        if (!_dictionary.TryGetValue(level, out var found))
        {
            YLog.Error($"MultiLevelScrollAreaWidget: no row for {level}");
            return;
        }
        var row = found.Row;
        // The row may have been hidden by an earlier menu without children.
        row.Transform.Parent.SceneObject.SetActive(true);
        row.EnsureSize(found.Item, menus.Count);
        for (int i = 0; i < menus.Count; i++)
        {
            // A tap hands over only the menu and its index, so the menu itself has to say which
            // row it is in.
            menus[i].level = (int)level;
            row.GetChild<BaseBarItem>(i).SetData(new CommonAnimTextItemParam { index = i, item = menus[i], action = tapped, imageDomain = GlobalNet.imageDomain });
        }
        // Selecting runs the tap, which may fill the next row before this call returns. One call
        // for the first row thus goes down to a menu with cards.
        if (menus.Count > 0)
            row.GetChild<BaseBarItem>(FirstToSelect(menus)).SelectItem();
        Layout.Rebuild((RectTransform)row.Transform);
    }

    /// <summary>
    /// A mark for selection comes first and is used up, so the next visit does not follow it again.
    /// Otherwise the last default menu wins: with defaults at 1 and 3 it is 3. With neither, -1
    /// becomes 0.
    /// </summary>
    static int FirstToSelect(List<ListItem> menus)
    {
        int marked = menus.FindIndex(m => m.isDefaultSelect);
        if (marked < 0)
            return Math.Max(0, menus.FindLastIndex(m => m.isDefaultMenu));
        menus[marked].isDefaultSelect = false;
        return marked;
    }

    void OnClickLevelItem(MenuBaseItem menu, int index)
    {
        // Kept before it is overwritten, since RefreshAssetListPanel compares the two to tell a
        // new menu from a refresh.
        _preSelectedMenuId = _curSelectedMenuId;
        _curSelectedMenuId = menu.menuId;
        // The owner hears of each selected tab, also of those that only open another row, and
        // before rows or cards change.
        _clickTagItemCallBack?.Invoke(menu, index);
        var next = (Level)menu.level + 1;
        // A category with children shows no cards of its own. The tab selected in the next row
        // becomes the current menu instead.
        if (((ListItem)menu).child_list is { Count: > 0 } children)
        {
            InitLevelItems(next, OnClickLevelItem, children);
            return;
        }
        RefreshAssetListPanel(menu.menuId);
        // Empties and hides the rows that belonged to the menu before. A menu without children in
        // the first row clears the second and third; one in the third row clears none.
        for (; _dictionary.TryGetValue(next, out var below); next++)
        {
            below.Row.Clear();
            below.Row.Transform.Parent.SceneObject.SetActive(false);
        }
    }
}
