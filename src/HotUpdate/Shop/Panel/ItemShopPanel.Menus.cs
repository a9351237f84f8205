/*
 * Builds the rows of menu tabs and leads from a chosen tab to its cards. InitCategoryList fills
 * the first row, or skips it in the toy and flower shops. Switching on a tab calls back to fill
 * the row below, until a menu without children calls RefreshAssetListPanel. The menus come from
 * the server, so InitCategoryList runs from SetData and again when their message arrives. Fill
 * stores each tab's toggle in its menu, which SwitchOn and JumpToCustomTab depend on.
 */
using System;
using System.Collections.Generic;

namespace KivoroFramework;

// Up to three rows of tabs. Choosing one fills the row below it, or shows its cards.
public partial class ItemShopPanel
{
    /// <summary>
    /// Height of the card list in the flower shop, where the second row is hidden.
    /// </summary>
    const float HeightWithoutRows = 554;

    /// <summary>
    /// The menu whose first card is to be chosen even if another card already is; 0 for none. It
    /// stands until ItemShopCategoryAssetListUpdate has cards for the menu shown.
    /// </summary>
    int _forceSelectFirstMenuId;
    /// <summary>
    /// Whether the list's height now leaves room for the third row. It starts true, so the first
    /// tab without children makes the list taller.
    /// </summary>
    bool isHaveChildClass = true;

    void InitCategoryList()
    {
        if (Shop != ShopType.FurnitureShop)
            viewRef.LeftBtnArea.SetActive(false);
        // Without menus only the request goes out; the answer's message runs this method again
        // from the start.
        if (ItemShopMod.Instance.GetShopPanelMenuMsg() is not { } menus)
        {
            AskForMenus();
            return;
        }
        // The trial menu outranks any menu id stored before.
        if (_itemShopParam != null && ItemShopMod.Instance.GetTempFittingMenuId() is > 0 and var onTrial)
            _forceSelectFirstMenuId = onTrial;
        switch (Shop)
        {
            case ShopType.FurnitureShop:
                viewRef.LeftBtnArea.SetActive(!isFull);
                InitMidIconsItem(menus.list ?? []);
                break;
            case ShopType.ToyShop:
                // Toy and flower shops have no first row: a made-up parent with all menus as its
                // children goes straight to the callback, which fills the second row.
                MidToggleSelectedCallBack(new ShopListItem { menuId = (int)RoomEditorMenuType.Bag, child_list = menus.list }, 0);
                break;
            case ShopType.FlowerShop:
                MidToggleSelectedCallBack(new ShopListItem { menuId = (int)RoomEditorMenuType.Flower, child_list = menus.list }, 0);
                break;
            default:
                YLog.Error("ItemShop | shop type is unknow! type : " + Shop);
                break;
        }
        ShowTotal();
        // Comes last, because it switches toggles that exist only once the rows are filled.
        JumpToCustomTab(_forceSelectFirstMenuId);
    }

    void InitMidIconsItem(List<ShopListItem> menus)
    {
        Fill<MidToggleTextItem>(viewRef.MidContent, menus, (tab, menu, i) => tab.SetData(menu, (Action<MenuBaseItem, int>)MidToggleSelectedCallBack, i));
        if (menus.Count > 1)
            SwitchOn(menus[0]);
    }

    static void Fill<T>(CustomToggleGroup row, List<ShopListItem> menus, Action<T, ShopListItem, int> fill) where T : Component
    {
        row.Clear();
        row.EnsureSize<T>(menus.Count);
        for (int i = 0; i < menus.Count; i++)
        {
            var tab = row.GetChild<T>(i);
            // Kept with the menu so that code can switch the tab later. A menu whose row was never
            // filled has none, and SwitchOn passes it over.
            menus[i].toggel = tab.Get<Toggle>();
            fill(tab, menus[i], i);
        }
        Layout.Rebuild((RectTransform)row.Transform);
    }

    // Its choice is told even if it was on.
    static void SwitchOn(ShopListItem menu)
    {
        if (menu.toggel == null)
            return;
        menu.toggel.IsOn = false;
        menu.toggel.IsOn = true;
    }

    void MidToggleSelectedCallBack(MenuBaseItem chosen, int index)
    {
        if (chosen is not ShopListItem { child_list: { Count: > 0 } menus })
            return;
        Fill<ToggleTextItem>(viewRef.RootContent, menus, (tab, menu, i) => tab.SetData(menu, (Action<MenuBaseItem, int>)ClassToggleSelectedCallBack, i));
        SwitchOn(menus[0]);
        if (chosen.menuId != (int)RoomEditorMenuType.Flower)
            return;
        // Done after SwitchOn, whose callbacks may change the height through SetScrollRectHeight;
        // the fixed height has to win.
        viewRef.RootContent.SceneObject.SetActive(false);
        viewRef.ScrollRectTrans.SetSize(1, HeightWithoutRows);
    }

    void ClassToggleSelectedCallBack(MenuBaseItem chosen, int index)
    {
        viewRef.ClassRoot.AdsorptiveToCenter(index);
        TrackTab(chosen);
        if (chosen is ShopListItem { child_list: { Count: > 0 } menus })
        {
            SetScrollRectHeight(true);
            Fill<PSShopChildTextItem>(viewRef.Content, menus, (tab, menu, _) => tab.SetData(menu, (Action<MenuBaseItem>)ChildClassToggleSelectedCallBack));
            SwitchOn(menus[0]);
            return;
        }
        // A menu without children ends the path: the old third row is emptied, its room goes to
        // the cards, and they are loaded.
        viewRef.Content.Clear();
        SetScrollRectHeight(false);
        RefreshAssetListPanel(chosen.menuId, chosen.menuType, chosen.menuUnitVersion);
    }

    void ChildClassToggleSelectedCallBack(MenuBaseItem chosen)
    {
        TrackTab(chosen);
        RefreshAssetListPanel(chosen.menuId, chosen.menuType, chosen.menuUnitVersion);
    }

    /// <summary>The cards have more room while there is no third row.</summary>
    void SetScrollRectHeight(bool isPresent)
    {
        // The change below is relative, so it may run only when the state turns. With a row of 60,
        // a list of 500 grows to 560 without the row and shrinks to 500 with it; repeated calls
        // add nothing.
        if (isHaveChildClass == isPresent)
            return;
        isHaveChildClass = isPresent;
        float row = viewRef.ChildClassRoot.Size.Y;
        viewRef.ScrollRectTrans.SetSize(1, viewRef.ScrollRectTrans.Size.Y + (isPresent ? -row : row));
    }

    /// <summary>The strip came to rest with another tab in its middle.</summary>
    void OnAdsorptiveTarget(int index)
    {
        // An index past the last tab chooses nothing. Otherwise switching the toggle on is enough,
        // as its callback loads the menu.
        if (index < viewRef.RootContent.childCount && viewRef.RootContent.GetChild<Toggle>(index) is { } toggle)
            toggle.IsOn = true;
    }

    void JumpToCustomTab(int menuId)
    {
        if (menuId < 1)
            return;
        // Relies on the path running from the top row down: switching on a parent fills the row
        // below and gives its menus the toggles that the next turn looks for.
        foreach (var menu in ItemShopMod.Instance.GetTotalPathForMenuId(menuId))
            if (menu.toggel != null)
                menu.toggel.IsOn = true;
        // Set again in case cards for a tab on the way have cleared it. The call below chooses the
        // first card if the list is already there; if not, the id waits for the answer.
        _forceSelectFirstMenuId = menuId;
        ItemShopCategoryAssetListUpdate(true, menuId);
    }

    void TrackTab(MenuBaseItem menu) =>
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(Store).SetParam("menu", Number(menu.menuId)));

    /// <summary>
    /// Keeps the reported id independent of the system's language settings.
    /// </summary>
    static string Number(int id) => id.ToString(System.Globalization.CultureInfo.InvariantCulture);
}
