/*
 * Shows cards in a grid and acts on a tap at once, except that an animation with several movements
 * opens the ActionListItem strip first. SetData stores the settings and passes the list addresses
 * to Open of the base class; the overrides here pick the menu, size the grid and fill its cells
 * from Shown. The sets of selected and loading assets are read whenever a cell is filled, and
 * their setters also update the cells that exist already.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;

/// <summary>A menu of things to do at once. A card with several movements opens a strip of them first.</summary>
public class InteractiveMenuItem : ActionMenu<APP.InteractiveMenuItemRef>
{
    const string Animation = "animation";

    /// <summary>A list shorter than that ends without a word.</summary>
    const int LongList = 16;

    /// <summary>What the line at the end needs.</summary>
    const float noMoreTipsHeight = 189;

    Action<Card, int> assetClickCallBack;

    float CellHeight => viewRef.ScrollRect.Content.Get<GridLayout>().CellSize.Y;

    public void SetData(InteractiveMenuItemParam settings)
    {
        if (settings == null)
        {
            YLog.Debug($"InteractiveMenuItemParam is null!");
            return;
        }
        (categoryType, uiType, assetClickCallBack, requsetParam) = (settings.categoryType, settings.uiType, settings.assetClickCallBack, settings.requsetParam);
        // A strip left open belongs to a card of the former settings.
        viewRef.ActionListItem.SceneObject.SetActive(false);
        Open(settings.CommonAnimCategoryListUrl, settings.CommonAnimCategoryAssetListUrl, settings.CommonAnimCategoryOnlyAssetListUrl);
    }

    /// <summary>One has to choose among children of which none is marked.</summary>
    protected override int FirstOf(List<CommonAnimListItem> menus, bool areChildren) => menus.FindIndex(static menu => menu.isDefaultMenu) is var marked && marked < 0 && !areChildren ? 0 : marked;

    protected override void Resize(int count, bool isRefresh) => viewRef.ScrollRect.EnsureSize<InteractivePropItem>(count, isRefresh);

    /// <summary>The last row is filled up; behind it stands a mark that more is coming, or that there is no more.</summary>
    protected override void ResizeWithEnd(int count, bool isRefresh, bool isLast)
    {
        // With three columns, 20 cards are filled up to 21 cells, and the mark makes 22.
        int cells = InWholeRows(count) + 1;
        // Low cells leave too little height for the closing line, so the last page gets one more
        // row: 25 cells in that example.
        if (isLast && CellHeight <= noMoreTipsHeight)
            cells += viewRef.ScrollRect.ContentConstraintCount;
        // Under 16 cards there are neither fillers nor a mark.
        Resize(count < LongList ? count : cells, isRefresh);
    }

    protected override void ProvideData(Transform cell, int index)
    {
        var data = Shown;
        var view = cell.Get<InteractivePropItem>();
        if (index < data.assetList.Count)
        {
            var card = data.assetList[index];
            // A null card gets an empty id, so the lookups below still work.
            string asset = card?.GetFirstAssetId() ?? "";
            view.SetData(card, CardItemClick, selectedAssetIdList.Contains(asset), loadingAssetList.Contains(asset), uiType, PropItemState.Normal, 0);
            view.ShowName(!HasMenus || Menus.CheckIsItemNeedShowName(curSelectedMenuId));
            return;
        }
        bool isOver = data.lastId == LastPageShown;
        // Where the mark stands: index 21 for 20 cards in three columns, or 24 when the last page
        // has its extra row. Every other cell behind the cards is empty.
        int at = InWholeRows(data.assetList.Count) + (isOver && CellHeight < noMoreTipsHeight ? viewRef.ScrollRect.ContentConstraintCount : 0);
        var state = index != at ? PropItemState.Empty : isOver ? PropItemState.NoMoreTips : PropItemState.LoadingTips;
        view.SetData(null, null, false, false, uiType, state, noMoreTipsHeight - CellHeight / 2);
    }

    protected override void AskForPage(long cursor)
    {
        // Only a list without menus carries its cursor in the request, and it must be there before
        // the base class asks. The first page, at 0, leaves the parameters as they are.
        if (!HasMenus && cursor > 0)
            requsetParam["last_id"] = cursor;
        base.AskForPage(cursor);
    }

    void CardItemClick(Card card, SceneObject cell)
    {
        // Anything but an animation with at least two movements runs its first movement right
        // away. The cell is let go here because no strip will close later and do it.
        if (card.cardType != Animation || card.itemList.Count < 2)
        {
            assetClickCallBack?.Invoke(card, 0);
            cell.Get<InteractivePropItem>().LetGo();
            return;
        }
        viewRef.ActionListItem.SceneObject.SetActive(true);
        // Without an image domain the strip falls back on the global one.
        viewRef.ActionListItem.SetData(card, assetClickCallBack, uiType, cell, null);
    }

    /// <summary>Marks things in use, each by its asset and the object that it is.</summary>
    public void SetUsedPropSelected(List<(string AssetId, string ObjectId)> used)
    {
        foreach (var (assetId, objectId) in used)
            SetAssetItemIsUsed(assetId, objectId, true, false);
        // Refreshed once, after the whole loop, rather than for each thing.
        viewRef.ScrollRect.RefreshCells();
    }

    public void SetAssetItemSelecteState(HashSet<string> assetIds)
    {
        // Replaces the former selection, so an empty set clears it. It is a copy: later changes to
        // the caller's set don't reach the cells.
        selectedAssetIdList = [.. assetIds];
        foreach (var cell in Cells)
            cell.SetSelected(selectedAssetIdList.Contains(cell.AssetId));
    }

    public void SetAssetItemLoadingState(HashSet<string> assetIds)
    {
        // Kept for cells that are filled later by scrolling; the loop only reaches those that
        // exist now.
        loadingAssetList = [.. assetIds];
        foreach (var cell in Cells)
            cell.SetLoading(loadingAssetList.Contains(cell.AssetId));
    }

    /// <summary>
    /// Cells without an asset are left out, so neither setter touches them.
    /// </summary>
    IEnumerable<InteractivePropItem> Cells => viewRef.ScrollRect.Content.GetAllInChildren<InteractivePropItem>().Where(static cell => cell.AssetId != null);
}
