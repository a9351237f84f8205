/*
 * Sets up an action menu from one settings object and adds what this kind does in its own way: the
 * line behind the first category, the card cells and the report to its owner. SetData comes first,
 * because it stores the callbacks and sizes that the overrides use and then calls Open with the
 * server paths. Afterwards the owner can mark cards, reload them after a purchase or move the
 * menu.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using App.Data.Models;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;

namespace KivoroFramework;

/// <summary>The menu above the line to write in, and in rooms: its cards have names, prices and counts.</summary>
public class CommonAnimCategoryItem : ActionMenu<APP.CommonAnimCategoryItemRef>
{
    const int UsualIconSize = 80;

    Action<Card> assetClickCallBack;
    Action<List<string>, bool, List<Card>> refreshMenu;
    float height;
    bool isShowCount, isHaveLine = true, isShowDefaultPage;

    protected override float SpaceWithoutChildren => 24;

    /// <summary>
    /// Null settings are logged and leave the menu as it was.
    /// </summary>
    public void SetData(CommonAnimCateGoryItemParam settings)
    {
        if (settings == null)
        {
            YLog.Error("CommonAnimCateGoryItemParam is null!");
            return;
        }
        (categoryType, requsetParam, uiType, assetClickCallBack, noMenuText) = (settings.categoryType, settings.param, settings.uiType, settings.assetClickCallBack, settings.noMenuText);
        (refreshMenu, height, isShowCount, isHaveLine) = (settings.refreshMenu, settings.height, settings.isShowCount, settings.isHaveLine);
        // Only 0 is replaced, by 80; other numbers are taken as they are.
        firstOrderSize = settings.firstOrderIconSize == 0 ? UsualIconSize : settings.firstOrderIconSize;
        Open(settings.CommonAnimCategoryListUrl, settings.CommonAnimCategoryAssetListUrl, settings.CommonAnimCategoryOnlyAssetListUrl);
    }

    /// <summary>
    /// Opens each row at its first tab, whatever the menus say.
    /// </summary>
    protected override int FirstOf(List<CommonAnimListItem> menus, bool areChildren) => 0;

    /// <summary>A line stands behind the first category.</summary>
    protected override void InitMainCategoryList(List<CommonAnimListItem> menus)
    {
        var row = viewRef.RootContent.Transform;
        var line = viewRef.Line.Transform;
        // The line has to be out of the row while the base class fills it, or it would sit among
        // the tabs.
        line.SetParent(row.Parent, keepWorld: false);
        base.InitMainCategoryList(menus);
        bool hasLine = menus.Count > 1 && isHaveLine;
        viewRef.Line.SetActive(hasLine);
        // With a single category nothing stands behind the first one, so the line stays hidden and
        // outside the row.
        if (!hasLine)
            return;
        line.SetParent(row, keepWorld: false);
        // Index 1 is the place right after the first tab. The row is laid out again because the
        // line came in after the base class had finished.
        line.SiblingIndex = 1;
        Layout.Rebuild((RectTransform)row);
    }

    /// <summary>
    /// A card that is null gives a null id, so ids and cards keep the same positions.
    /// </summary>
    protected override void TellCards(CategoryAssetItemData data) =>
        refreshMenu?.Invoke([.. data.assetList.Select(c => c?.GetFirstAssetId())], isShowDefaultPage, data.assetList);

    protected override void Resize(int count, bool isRefresh) => viewRef.ScrollRect.EnsureSize<CommonAnimAssetItem>(count, isRefresh);

    /// <summary>
    /// The tail cell is added whether or not this is the last page; ProvideData picks its text from
    /// the cursor. 10 cards in 4 columns give 12 + 1 = 13 cells.
    /// </summary>
    protected override void ResizeWithEnd(int count, bool isRefresh, bool isLast) => Resize(InWholeRows(count) + 1, isRefresh);

    protected override void ProvideData(Transform cell, int index)
    {
        var data = Shown;
        var view = cell.Get<CommonAnimAssetItem>();
        if (index >= data.assetList.Count)
        {
            // Cells that only fill up the last row are empty; the one after them says that more is
            // loading or that nothing follows.
            var state = index != InWholeRows(data.assetList.Count) ? PropItemState.Empty : data.lastId == LastPageShown ? PropItemState.NoMoreTips : PropItemState.LoadingTips;
            view.SetData(uiType, null, null, false, false, false, false, state);
            return;
        }
        var card = data.assetList[index];
        string asset = card?.GetFirstAssetId() ?? "";
        // Names show in a menu without categories, and otherwise only where the menu asks for
        // them.
        view.SetData(
            uiType, card, assetClickCallBack, selectedAssetIdList.Contains(asset), loadingAssetList.Contains(asset),
            !HasMenus || Menus.CheckIsItemNeedShowName(curSelectedMenuId), isShowCount, PropItemState.Normal);
    }

    /// <summary>Marks the cells with these assets as selected, and as loading.</summary>
    public void RefreshAssetItemState(HashSet<string> selected, HashSet<string> loading)
    {
        (selectedAssetIdList, loadingAssetList) = (selected ?? [], loading ?? []);
        // Null sets were replaced by empty ones above, so ProvideData can call Contains without a
        // check.
        Resize(Shown.assetList.Count, isRefresh: true);
    }

    public int GetMenuId() => curSelectedMenuId;

    public int GetCurrentMenuType() => Menus.GetMenuTypeByMenuId(curSelectedMenuId);

    /// <summary>The shown cards anew, after something was bought.</summary>
    public void RefreshPanelWithSkuAsset()
    {
        // Cards already held are skipped when a page is merged, so without this the copies from
        // before the purchase would stay.
        if (Shown.assetList.Count > 0)
            Menus.ClearAssetItemCache(curSelectedMenuId);
        AskForPage(0);
    }

    public void SetCommonAnimCategoryItemAnim(float x, float y, float duration, Ease ease)
    {
        var rect = (RectTransform)Transform;
        // A move still running would pull the menu towards its old target.
        rect.KillTweens();
        rect.TweenAnchoredPosition(new Vector2(x, y), duration).SetEase(ease);
    }

    /// <summary>
    /// Counts the parts between commas, so "a,b,c" gives 3. It needs a text under asset_id, and
    /// splitting yields at least one part; ReturnAssetListCount checks for a missing or empty text
    /// first and gives 0.
    /// </summary>
    public int GetAssetCount() => ((string)requsetParam["asset_id"]).Split(',').Length;

    public int ReturnAssetListCount() => requsetParam?.GetValueOrDefault("asset_id") is string { Length: > 0 } ? GetAssetCount() : 0;

    public bool RenderDefaultList(int menuId) => isShowDefaultPage = false;
}
