/*
 * Builds the row of tabs above the book and turns a choice in it into a changed wish.
 * UpdatePoiList gets the menus with the first page of a tab, fills menuList and lets _InitMenuList
 * lay out one toggle for each entry. From then on _OnMenuSelectedListener handles a change of tab,
 * and OnMenuTapped a tap on the land already chosen, which opens the sort panel. Both a new choice
 * and the sort panel end in UpdateMenuSortData, which relabels the tabs and loads the book again.
 */
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;

namespace KivoroFramework;

// The kinds of places, or the lands. A tap on the land that shows already asks where on it.
public partial class PlimmoIllustratedPanel
{
    const int PlaceEntry = 1, LandEntry = 2, LetterSize = 32;

    /// <summary>Null until the first page of a tab has come.</summary>
    List<PlimmoEditMenuItem> menuList;
    int curSelectMenuIndex_1;

    /// <summary>With the first page of a tab.</summary>
    void UpdatePoiList(PlimmoNet.RequestGetHandBookListMsg reply)
    {
        // An entry without poi_key is a land. A reply without menus gives an empty list, not null,
        // so the next request doesn't ask for the menus again.
        menuList = [.. (reply.menus ?? []).Select(menu => new PlimmoEditMenuItem
        {
            nameKey = menu.name_key, Region = menu.country_code, PoiKey = menu.poi_key, icon = menu.icon, iconFill = menu.icon_fill, icon_reverse = menu.icon_reverse,
            menuType = string.IsNullOrEmpty(menu.poi_key) ? LandEntry : PlaceEntry,
        })];
        // Places get an entry for all of them at index 0, with no PoiKey. For lands the first one
        // goes into the wish, to match the tab selected below. The grid works with a copy made
        // earlier, so this counts from the next request on.
        if (Wish.plimmo_type == PlaceType)
            menuList.Insert(0, new() { nameKey = "global_content_gerenal_all", menuType = PlaceEntry });
        else if (menuList is [var first, ..])
            Wish.region_plimmo = new() { country_code = first.Region };
        _InitMenuList();
        // The one at which one looked before another page came.
        if (_params.plimmoInfo is { } looked)
            Look(looked);
    }

    void _InitMenuList()
    {
        // Set before tab 0 is selected: should that selection report to _OnMenuSelectedListener,
        // the index is the current one already and the book isn't loaded twice.
        curSelectMenuIndex_1 = 0;
        viewRef.RootContent.EnsureSize<ToggleTextItem5>(menuList.Count);
        foreach (var (i, menu) in menuList.Index())
        {
            var tab = viewRef.RootContent.GetChild<ToggleTextItem5>(i);
            tab.Get<CustomToggle>().index = i;
            tab.SetData(menu, (System.Action<MenuBaseItem, int, bool>)_OnMenuSelectedListener, i, LetterSize);
            tab.ShowArrow(menu.menuType == LandEntry);
            tab.SwitchOnOff(false);
        }
        if (menuList.Count > 0)
            viewRef.RootContent.GetChild<ToggleTextItem5>(0).SelectItem();
        ShowWhere();
    }

    void _OnMenuSelectedListener(MenuBaseItem item, int index, bool isOn)
    {
        // Tabs that go off are ignored. From tab 0 to tab 2, only the report that 2 is on gets
        // through.
        if (!isOn || index == curSelectMenuIndex_1)
            return;
        curSelectMenuIndex_1 = index;
        var menu = (PlimmoEditMenuItem)item;
        // A new region with nothing but its country_code replaces the old one, so the part chosen
        // on the former land isn't carried over. The entry for all places clears poi_plimmo.
        if (menu.menuType == PlaceEntry)
            Wish.poi_plimmo = string.IsNullOrEmpty(menu.PoiKey) ? null : new() { poi_key = menu.PoiKey };
        else
            Wish.region_plimmo = new() { country_code = menu.Region };
        UpdateMenuSortData();
        Track(menu);
    }

    void OnMenuTapped(int index)
    {
        // Returns for another tab, for a list that hasn't come, for an index outside it and for
        // kinds of places, which have no parts to choose from.
        if (index != curSelectMenuIndex_1 || menuList?.ElementAtOrDefault(index) is not { menuType: LandEntry } land)
            return;
        ShowSort(true, land.Region, land.nameKey);
        Track(land);
    }

    static void Track(PlimmoEditMenuItem menu)
    {
        // Keys without a tag of their own are sent as they are. For a land the level is read from
        // the wish, so callers change the wish first.
        var tapped = menu.menuType == PlaceEntry ? Page.SetCard("place_plimmo_tab").SetParam("tag", menu.PoiKey switch
        {
            null or "" => "all_tag", "residence" => "house_tag", "school" => "school_tag", "office_building" => "office_tag", "minimart" => "shop_tag",
            "restaurant" => "dining_tag", "park" => "park_tag", "toilet" => "bathroom_tag", var other => other,
        }) : Page.SetCard("area_plimmo_tab").SetParam("tag", menu.Region).SetActionID(PlimmoConst.LevelName(Wish.region_plimmo?.region_level ?? 0));
        BusinessTrackHelper.ClickWidget(tapped);
    }

    /// <summary>Another wish: its tab says so, and the book follows.</summary>
    void UpdateMenuSortData()
    {
        ShowWhere();
        SortRefreshRequestList();
    }

    /// <summary>Beside the land's name, where on it one looks.</summary>
    void ShowWhere()
    {
        // The lands come with the first page; a filter may be set before.
        if (Wish.plimmo_type != LandType || menuList == null)
            return;
        foreach (var (i, land) in menuList.Index())
        {
            // Only the selected land gets an addition; the others go back to their bare name. At
            // level 2 with osm_ids the cities are named; if that gives nothing, or without ids,
            // the general word for level 2 stands in. Any level but 1, 2 or 3 adds nothing.
            var where = i == curSelectMenuIndex_1 ? Wish.region_plimmo : null;
            string parts = where is { region_level: 2, osm_ids: { Length: > 0 } ids } ? Manager.GetSortCityName(where.country_code, ids) : "";
            string more = parts != "" ? parts : where?.region_level switch
            {
                1 => Text("plimmo_myplimmo_haveset_bottom_country"), 2 => Text("plimmo_myplimmo_haveset_bottom_city"), 3 => Text("plimmo_myplimmo_haveset_bottom_spot"), _ => "",
            };
            viewRef.RootContent.GetChild<ToggleTextItem5>(i).SetLabel(more == "" ? land.nameKey : $"{Text(land.nameKey)} · {more}");
        }
        // The labels may have changed their width, so the row is laid out again.
        Layout.Rebuild((RectTransform)viewRef.RootContent.Transform);
    }
}
