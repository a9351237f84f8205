/*
 * Fills the two rows of tabs and the list of creature kinds below them. LoadMenu builds the first
 * row from one answer; a choice there rebuilds or skips the second row, and both ways lead to
 * Select, which asks for the recent kinds or for a sorted page of a region. These list requests
 * share asking, so that a new choice takes the place of the request before it. _curPlimmoDataList
 * holds what the list shows, one entry for each asset id, and _lastId says where the next page
 * starts, empty when there is nothing to follow.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using App.Data.Models;

namespace KivoroFramework;

// One's creatures by where they come from.
public partial class PlimmoEditPanel
{
    const int RecentType = -1, PoiType = 1, CountryType = 2, SpotLevel = 3;
    const int TabSize = 32, SubTabSize = 28;

    [Runtime] readonly List<PlimmoEditMenuItem> menuList = [], menuList_2 = [];
    [Runtime] readonly List<Collect> _curPlimmoDataList = [];
    /// <summary>
    /// The sort type goes back to 1 with a choice in either row; only the sort panel sets another.
    /// _curPlimmoCount is the number owned as LoadMenu learned it, and decides which hint an empty
    /// recent list gets.
    /// </summary>
    [Runtime] int curSelectMenuIndex_1, curSelectMenuIndex_2, _curSortType = 1, _curPlimmoCount;
    [Runtime] string curRegion = "", _lastId = "";

    [Runtime] Lifetime asking;

    PlimmoEditMenuItem Menu => menuList.ElementAtOrDefault(curSelectMenuIndex_1);
    /// <summary>
    /// False also while there is no menu at that index.
    /// </summary>
    bool IsRecent => Menu?.MenuType == RecentType;

    void LoadMenu()
    {
        menuList.Add(new() { nameKey = "plimmo_invitation_panel_center_recentlyinvited", MenuType = RecentType, Region = "" });
        PlimmoNet.Instance.TabRight.Post(Life, new { }, answer =>
        {
            if (!answer.IsGood)
                return;
            var reply = answer.Value;
            Show(false, viewRef.Loading);
            _curPlimmoCount = reply.GetRightTabNumTxt();
            // The tab of all one's creatures, with neither region nor place to narrow it; left out
            // when none are owned.
            if (_curPlimmoCount > 0)
                menuList.Add(new() { nameKey = "room_creatures_mine", MenuType = PoiType, Region = "", PoiKey = "" });
            menuList.AddRange((reply.GetPoiList() ?? []).Select(poi => Tab(poi, PoiType)));
            menuList.AddRange((reply.GetRegionSummaryMenuList() ?? []).Select(region => Tab(region, CountryType)));
            // Whoever has invited nobody yet begins with those who wait, unless they came for a certain one: that comes by itself.
            int first = _autoSelectPlimmoId != "" || Recent.RecentPlimmoIds.Count > 0 || menuList.Count == 1 ? 0 : 1;
            // With 5 owned and nothing recent, first is 1, the tab of all. When the recent tab is
            // the only one, it is 0.
            ShowTabs(viewRef.RootContent, menuList, TabSize, first, OnMenuSelected);
            BusinessTrackHelper.ViewCard(Card("plimmo_card"));
        });

        static PlimmoEditMenuItem Tab(TabRightURLMsg.Summary from, int type) => new()
        {
            nameKey = from.name_key, MenuType = type, Region = from.country_code ?? "", PoiKey = from.poi_key,
            icon = from.icon, iconFill = from.icon_fill,
        };
    }

    static void ShowTabs(CustomToggleGroup tabs, List<PlimmoEditMenuItem> menus, int size, int chosen, Action<MenuBaseItem, int> select)
    {
        tabs.Clear();
        // The items have to exist before GetChild reaches for them by index.
        tabs.EnsureSize<CommonAnimTextItem>(menus.Count);
        foreach (var (i, menu) in menus.Index())
            tabs.GetChild<CommonAnimTextItem>(i).SetData(new CommonAnimTextItemParam
            {
                index = i, item = menu, action = select, selectFontSize = size, UnSelectFontSize = size,
            });
        Layout.Rebuild((RectTransform)tabs.Transform);
        // An index beyond the row selects nothing.
        if (chosen < menus.Count)
            tabs.GetChild<CommonAnimTextItem>(chosen).SelectItem();
    }

    void OnMenuSelected(MenuBaseItem item, int index)
    {
        if (item is not PlimmoEditMenuItem menu)
            return;
        (curRegion, curSelectMenuIndex_1, curSelectMenuIndex_2, _curSortType) = (menu.Region, index, 0, 1);
        // Also drops a spot tab that AddSpotTab put in for the region before.
        menuList_2.Clear();
        if (menu.MenuType == CountryType)
            menuList_2.AddRange([SubTab("global_content_gerenal_all", 0), SubTab("plimmo_myplimmo_haveset_bottom_country", 1),
                SubTab("plimmo_myplimmo_haveset_bottom_city", 2)]);
        else if (menu.MenuType == PoiType)
            menuList_2.Add(SubTab("global_content_gerenal_all", 0));
        Show(menu.MenuType != RecentType, viewRef.BtnSort.SceneObject);
        // A choice of one is none.
        Show(menuList_2.Count > 1, viewRef.MenuLayout2Root);
        // A country has three sub tabs here, a place one and the recent tab none. With fewer than
        // two the row is hidden, so nobody can tap it and Select is called directly, with the only
        // sub tab or with the menu itself.
        if (menuList_2.Count > 1)
            ShowTabs(viewRef.RootContent2, menuList_2, SubTabSize, 0, OnSubMenuSelected);
        else
            Select(menuList_2.FirstOrDefault() ?? menu, 0, 1);

        PlimmoEditMenuItem SubTab(string name, int level) => new()
        {
            nameKey = name, MenuType = menu.MenuType, SubMenuType = level, Region = menu.Region, PoiKey = menu.PoiKey,
        };
    }

    void OnSubMenuSelected(MenuBaseItem item, int index) => Select((PlimmoEditMenuItem)item, index, 1);

    void Select(PlimmoEditMenuItem menu, int index, int sortType)
    {
        Show(false, viewRef.NoneTip);
        Show(false, viewRef.NoneTip2);
        curSelectMenuIndex_2 = index;
        if (menu.MenuType == RecentType)
        {
            AskRecent();
            return;
        }
        _curSortType = sortType;
        Ask(menu, isAnew: true);
    }

    void OnBtnSort()
    {
        Panels.ShowUI(UIType.PlimmoSortPanel, Sort(1), Sort(2), Sort(3), Sort(4), _curSortType);

        Action Sort(int type) => () =>
        {
            // The order already in use asks for nothing and only closes the panel. Choosing 3
            // while 1 is in use loads the same sub tab anew from its first page.
            if (_curSortType != type && menuList_2.ElementAtOrDefault(curSelectMenuIndex_2) is { } menu)
                Select(menu, curSelectMenuIndex_2, type);
            Panels.CloseUI(UIType.PlimmoSortPanel);
        };
    }

    void Ask(PlimmoEditMenuItem menu, bool isAnew)
    {
        if (isAnew)
        {
            // Emptied before the answer comes, so that the kinds of the former tab don't stay
            // under the new one.
            _curPlimmoDataList.Clear();
            // Whoever pulls at the empty list doesn't ask for what follows the last one.
            _lastId = "";
            RefreshList();
        }
        bool isCountry = menu.MenuType == CountryType;
        // Another tab may be chosen meanwhile.
        PlimmoNet.Instance.GetCollectList.Post(Life.Instead(ref asking), new()
        {
            plimmo_type = menu.MenuType, country_code = menu.Region, region_level = menu.SubMenuType, poi_key = menu.PoiKey,
            last_id = _lastId, sort_type = _curSortType, need_menu = isCountry ? 1 : 0,
        }, answer =>
        {
            // After a failure _lastId is still the old one, so another pull at the end asks for
            // the same page.
            if (!answer.IsGood || answer.Value is not { } reply)
                return;
            if (isCountry)
                AddSpotTab(reply.MenuList);
            if (isAnew)
                _curPlimmoDataList.Clear();
            Add(reply.List);
            Show(reply.List is not { Count: > 0 }, viewRef.NoneTip);
            // Without a next page this becomes empty, and AskForMore stops asking.
            _lastId = reply.last_id ?? "";
            RefreshList();
        });
    }

    void AddSpotTab(List<CollectMenu> regions)
    {
        // The spot tab is added once for each choice in the first row, and only when the answer
        // lists a region of that level.
        if (menuList_2.Exists(m => m.SubMenuType == SpotLevel) || regions?.Find(r => r.region_level == SpotLevel) is not { } spot)
            return;
        menuList_2.Add(new() { nameKey = spot.GetMenuRegionName(), MenuType = CountryType, SubMenuType = SpotLevel, Region = curRegion });
        // Redrawing selects the current sub tab again, which can lead back here through Select and
        // Ask; the check for an existing spot tab ends that round.
        ShowTabs(viewRef.RootContent2, menuList_2, SubTabSize, curSelectMenuIndex_2, OnSubMenuSelected);
    }

    void AskForMore(Vector2 place)
    {
        // Asks only at the end of the list, when a page follows and a sub tab is chosen. The
        // recent list leaves _lastId empty and so never gets here.
        if (place.Y >= 1 && _lastId != "" && menuList_2.ElementAtOrDefault(curSelectMenuIndex_2) is { } menu)
            Ask(menu, isAnew: false);
    }

    void AskRecent()
    {
        // Taken before the early return below, so that even without a new request an older list
        // answer is dropped and can't overwrite the recent kinds.
        var life = Life.Instead(ref asking);
        // A kind that one came for is put among the recent ones first, so that the request below
        // asks for it too. It is then forgotten, so this happens once.
        if (_autoSelectPlimmoId != "")
            Recent.AddIdToRecentPlimmoIds(_autoSelectPlimmoId);
        _autoSelectPlimmoId = "";
        if (Recent.RecentPlimmoIds.Count == 0)
        {
            Take(null, _curPlimmoCount);
            return;
        }
        PlimmoNet.Instance.GetRecentList.Post(life, new() { asset_id = Recent.RecentPlimmoIds }, answer =>
        {
            if (!answer.IsGood)
            {
                // Passed on as 0 owned, so a failure shows NoneTip. An empty answer with 5 owned
                // shows NoneTip2 instead.
                Take(null, 0);
                return;
            }
            Take(answer.Value.List, _curPlimmoCount);
            // Sent only after Take has filled the list, because the cells compare the asset id
            // with the data they were given.
            if (Room.RoomSceneMsg?.SelectPlimmoAssetId is { Length: > 0 } chosen)
                Messenger.Broadcast(MsgType.AutoSelectRecentListFirstItem, chosen);
        });

        void Take(List<Collect> creatures, int owned)
        {
            _curPlimmoDataList.Clear();
            _lastId = "";
            Add(creatures);
            bool isEmpty = _curPlimmoDataList.Count == 0;
            Show(isEmpty && owned == 0, viewRef.NoneTip);
            Show(isEmpty && owned > 0, viewRef.NoneTip2);
            RefreshList();
        }
    }

    /// <summary>
    /// A missing list counts as empty, and a kind that is already listed is passed over: with A and
    /// B known, an answer of B and C leaves A, B, C.
    /// </summary>
    void Add(List<Collect> creatures) =>
        _curPlimmoDataList.AddRange((creatures ?? []).Where(c => !_curPlimmoDataList.Exists(known => known.asset_id == c.asset_id)));

    void RefreshList()
    {
        // Whether a creature is used is worked out anew from the room's own data, whatever the
        // answer said.
        foreach (var kind in _curPlimmoDataList)
            foreach (var creature in kind.object_id_list ?? [])
                creature.is_used = Info?.GetPlimmoInfo(creature.object_id) != null;
        // The number must match the list, since Provide reads _curPlimmoDataList by the cell's
        // index.
        viewRef.PlimmoScrollRect.EnsureSize<PlimmoEditItem>(_curPlimmoDataList.Count, true);
    }

    void Provide(Transform cell, int index) =>
        cell.SceneObject.GetOrAdd<PlimmoEditItem>().SetData(_curPlimmoDataList[index], Menu?.nameKey ?? "");
}
