/*
 * Builds the two rows of category tabs and turns a tap into the cards to show. BuildCategories
 * fills the upper row, or broadcasts a request for the tree while there is none. Fill switches on
 * the first tab, which leads to ShowMenu; that fills the lower row in the same way, or passes a
 * menu without children to RefreshAssetListPanel.
 */
using System;
using System.Collections.Generic;
using App.Data.Models;

namespace KivoroFramework;

// The two rows of categories.
public partial class CommonAnimCategoryItem
{
    const int ChildTextSize = 28, ChildIconSize = 56;

    /// <summary>Room above the grid when there is no second row.</summary>
    const float SpaceWithoutChildren = 24;

    void BuildCategories()
    {
        if (Menus.GetCommonAnimMenuMsg()?.list is not { } menus)
        {
            Messenger.Broadcast(MsgType.CommonAnimCategoryListFromServer);
            return;
        }
        viewRef.NetworkError.SetActive(false);
        var row = viewRef.RootContent;
        var line = viewRef.Line.Transform;
        // The line is no child of the row while Fill sizes it and fetches tabs by index; it goes
        // back in afterwards.
        line.SetParent(row.Transform.Parent, keepWorld: false);
        Fill(row, menus, ShowMenu, param => param.iconSize = firstOrderSize);
        bool hasLine = menus.Count > 1 && isHaveLine;
        viewRef.Line.SetActive(hasLine);
        if (hasLine)
        {
            line.SetParent(row.Transform, keepWorld: false);
            line.SiblingIndex = 1;
        }
        Layout.Rebuild((RectTransform)row.Transform);
    }

    void ShowMenu(MenuBaseItem menu, int index)
    {
        // A missing list of children counts like an empty one.
        var children = ((CommonAnimListItem)menu).childList;
        bool hasChildren = children is { Count: > 0 };
        viewRef.Content.Transform.Parent.SceneObject.SetActive(hasChildren);
        viewRef.BottomArea.Spacing = hasChildren ? 0 : SpaceWithoutChildren;
        if (!hasChildren)
        {
            RefreshAssetListPanel(menu.menuId, menu.menuUnitVersion);
            return;
        }
        // A child leads straight to its cards; children of its own would not be opened.
        Fill(viewRef.Content, children, (child, _) => RefreshAssetListPanel(child.menuId, child.menuUnitVersion), param =>
        {
            param.selectFontSize = param.UnSelectFontSize = ChildTextSize;
            param.iconSize = ChildIconSize;
        });
        Layout.Rebuild((RectTransform)viewRef.Content.Transform);
    }

    /// <summary>A tab for each menu; the first one is switched on, which shows what it holds.</summary>
    static void Fill(CustomToggleGroup row, List<CommonAnimListItem> menus, Action<MenuBaseItem, int> tapped, Action<CommonAnimTextItemParam> shape)
    {
        // No tab has to be on while the row is rebuilt. The rule returns at the end, once the
        // first tab is on.
        row.AllowSwitchOff = true;
        row.EnsureSize<CommonAnimTextItem>(menus.Count);
        for (int i = 0; i < menus.Count; i++)
        {
            var param = new CommonAnimTextItemParam { index = i, item = menus[i], action = tapped, imageDomain = GlobalNet.imageDomain };
            shape(param);
            row.GetChild<CommonAnimTextItem>(i).SetData(param);
        }
        if (menus.Count > 0)
            row.GetChild<CommonAnimTextItem>(0).SelectItem();
        row.AllowSwitchOff = false;
    }
}
