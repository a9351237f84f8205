/*
 * Fills two grids with cards, one from PoiList and one from RegionSummaryMenuList. SetData shows
 * or hides the section of each and then has SetCardCellList rebuild its row from nothing, so no
 * card is kept from one call to the next. A click on a card becomes a PlimmoBookPanelParams and
 * goes out through Chosen. Awake has to run before SetData, as the size of a card is read there.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace KivoroFramework;

public class PlimmoCardListCellCoreParams
{
    public List<TabRightURLMsg.Summary> PoiList, RegionSummaryMenuList;

    public bool ExistPoi => PoiList is { Count: > 0 };
    public bool ExistRegionSummaryMenu => RegionSummaryMenuList is { Count: > 0 };
}

/// <summary>A card for each place from which called creatures came, and below them one for each land.</summary>
public class PlimmoCardListCellCore : Behaviour
{
    const int Place = 1, Land = 2;

    public SceneObject PlimmoCardCell, GameObjectPoi, GameObjectRegion;
    public RectTransform PoiRoot, RegionRoot;

    /// <summary>Opens the book of a card.</summary>
    [Runtime] public Action<PlimmoBookPanelParams> Chosen;

    Vector2 usual;

    /// <summary>
    /// Read once, before a single card can widen the grid; read later, the widened size could pass
    /// for the usual one. Both rows use it.
    /// </summary>
    void Awake() => usual = PoiRoot.Get<GridLayout>().CellSize;

    public void SetData(PlimmoCardListCellCoreParams from)
    {
        GameObjectPoi.SetActive(from.ExistPoi);
        GameObjectRegion.SetActive(from.ExistRegionSummaryMenu);
        SetCardCellList(PoiRoot, from.PoiList ?? [], Place);
        SetCardCellList(RegionRoot, from.RegionSummaryMenuList ?? [], Land);
    }

    void SetCardCellList(RectTransform row, List<TabRightURLMsg.Summary> cards, int type)
    {
        // The loop ends only because a destroyed child leaves the row at once; with a delayed
        // destroy ChildCount would stay the same.
        while (row.ChildCount > 0)
            DestroyNow(row.GetChild(0).SceneObject);
        // One alone takes all the room.
        var grid = row.Get<GridLayout>();
        // Two cells and the gap between them: a width of 100 with a spacing of 10 becomes 210.
        grid.CellSize = cards.Count == 1 ? usual with { X = 2 * usual.X + grid.Spacing.X } : usual;
        foreach (var from in cards)
        {
            var card = Instantiate(PlimmoCardCell, row);
            card.Name = from.poi_key is { Length: > 0 } place ? place : from.country_code;
            card.SetActive(true);
            // Chosen is looked up at the click, so it may be set after the cards are made.
            card.Get<PlimmoCardCell>().SetData(new()
            {
                TxtCount = from.own_count, URLList = from.plimmo_image_list, URLBgImage = from.background_image, RegionKey = from.name_key, Icon = from.icon_fill,
                ClickAction = () => Chosen?.Invoke(new()
                {
                    TitleKey = from.name_key, PlimmoCollectListCellParams = new() { region = from.country_code, poi_key = type == Place ? from.poi_key : null, plimmo_type = type },
                }),
            });
        }
    }
}
