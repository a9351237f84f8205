/*
 * Turns a tap on a card into a message that puts a thing into the room, colours it or takes it
 * off. ScrollItemClickCallBack sorts out what can't be used, what is still loading and what is a
 * mere colour; the rest goes to Place, which finds an object id. An owned object has a real id,
 * while a shop card without one gets a trial id from RoomTool, and curSelectedList remembers the
 * card for the cart. After a purchase RefreshTheSkuItems puts real ids in place of the trial ones
 * and drops the cards that are settled.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using static App.Data.Models.ItemCategory;
using Category = App.Data.Models.ItemCategory;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;

namespace KivoroFramework;

// A tapped card puts its thing into the room, also one that isn't bought yet.
public partial class RoomEditPanel
{
    /// <summary>
    /// Things of these cards may stand in the room on trial, so their ids are also looked for in
    /// RoomTool's cache.
    /// </summary>
    static bool IsShopCard(Card card) => card.cardType is UICardOrItemType.Sku or UICardOrItemType.Activity or UICardOrItemType.BSku;

    static bool IsWallKind(ItemCategory category) => category is LeftWall or RightWall or Category.Wall;

    void ScrollItemClickCallBack(Card clicked, bool isForceClick)
    {
        if (clicked is not AssetUIItem card)
            return;
        if (!card.GetIsSupport(UIType.RoomEditPanel))
        {
            Toast("mine_ootd_cloth_toast_update");
            return;
        }
        if (card.cardType == UICardOrItemType.BagCouple && card.unlockStatus == 0)
        {
            Toast("message_relationship_couplerights_toupgrade");
            return;
        }
        var category = (ItemCategory)card.GetCategory();
        // This colour has no object to place: the palette opens, and the tracking and the loading
        // check below are passed over.
        if (category == OutEnvColor)
        {
            ShowColorBtn(true, (int)category);
            return;
        }
        string assetId = card.GetFirstAssetId();
        if (!string.IsNullOrEmpty(assetId))
            BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(Page).SetParam("item_id", assetId).SetParam("menu", _curSelectedMenuId.ToString()));
        // A tap on a thing that is still loading takes the wish back: its card leaves the cart
        // list and the loading is cancelled.
        if (_totalLoadingIds.Contains(assetId ?? ""))
        {
            curSelectedList.RemoveAll(c => c.GetFirstAssetId() == assetId);
            CancelLoading();
            return;
        }
        if (category is FloorColor or LeftWallColor or RightWallColor or NewFloorColor)
        {
            // The two categories belong together before && applies. A second tap takes a wall
            // colour off, while a floor colour stays and opens its palette again.
            bool isOff = category is LeftWallColor or RightWallColor && IsSelected(card);
            // A category without a cached colour starts with white.
            ItemColorClickCallBack?.Invoke((int)category, Menus.GetCurColorCache().GetValueOrDefault((int)category, Color.White), isOff);
            ShowColorBtn(!isOff, (int)category);
        }
        else if (!Place(card, category))
            return;
        ShowFullApplyBtn(_totalCanApplyFullMenuType.Contains(CurSelectedMenuType));
    }

    bool IsSelected(AssetUIItem card) => Menus.GetIsSelected(card.GetObjectIds(), _totalSelectedIds, out _);

    /// <summary>By a second tap. What every room has only changes: floor and surroundings.</summary>
    bool IsTakenOff(AssetUIItem card, ItemCategory category) =>
        category is Category.Light or Weather or Category.BackgroundMusic or LeftWall or RightWall or Category.Wall
        && (IsShopCard(card) ? card.GetAssetIds().TrueForAll(IsOnTrial) : IsSelected(card));

    /// <summary>
    /// A trial id counts when it is among the selected ids; one that was made but stands nowhere
    /// doesn't.
    /// </summary>
    bool IsOnTrial(string assetId) => RoomTool.GetCacheSkuObjectIds(assetId).Exists(_totalSelectedIds.Contains);

    /// <summary>False when nothing was done.</summary>
    bool Place(AssetUIItem card, ItemCategory category)
    {
        // Worked out before anything is sent, since the messages below can change what is
        // selected.
        bool isShopCard = IsShopCard(card), isRemove = IsTakenOff(card, category);
        var view = new AssetUIItemToView { asset_id = card.GetFirstAssetId(), category = (int)category, isVip = card.GetIsVip() };
        bool sendsMore = false, areAllReal = false;
        if (card.GetItemUseType() == ItemUseType.UserTypeWithState)
        {
            // Things with a state of their own need an object that isn't in use yet, so this may
            // refuse. The others may share one id.
            if (!TryGetFree(card, isShopCard, out view.object_id))
                return false;
        }
        else
            view.object_id = isShopCard ? GetSkuObjID(card, view, out sendsMore) : card.GetOneObjectId([]) ?? card.GetObjectIds().FirstOrDefault();
        // A pair of walls comes with a null object_id, so this must be asked first, or it would
        // end in the error below.
        if (sendsMore)
            Messenger.Broadcast(MsgType.RoomClickMoreItemClick, GetTheNeedInfo(card, out areAllReal), isRemove);
        else if (!string.IsNullOrEmpty(view.object_id))
            Messenger.Broadcast(MsgType.RoomEditorPanelItemClick, view, isRemove);
        else
        {
            YLog.Error("Room | RoomEditorPanel ScrollItemClickCallBack objectId is missing!, assetId : " + view.asset_id);
            return false;
        }
        // Reached once a message went out, so a refused card doesn't enter the cart list.
        SetSkuCache(card, isRemove, sendsMore, areAllReal);
        ShowColorBtn(false, 0);
        return true;
    }

    /// <summary>One that stands nowhere yet, or a new one on trial as long as one may buy more.</summary>
    bool TryGetFree(AssetUIItem card, bool isShopCard, out string objectId)
    {
        objectId = card.GetOneObjectId(_totalSelectedIds);
        if (objectId != null)
            return true;
        string assetId = card.GetFirstAssetId();
        // An owned card without a free object is refused. A shop card counts its trial ids against
        // what may still be bought: with 2 allowed and 2 on trial, a third is refused.
        string refusal = !isShopCard ? "map_kiv_propplacepage_popup_unusable"
            : card.GetRemainPurchaseCount(RoomTool.GetCacheSkuObjectIds(assetId).Count) < 1 ? "purchase_cashier_owned_item_limit_toast" : null;
        if (refusal != null)
        {
            Toast(refusal);
            return false;
        }
        objectId = RoomTool.GetRandomObjectId(assetId);
        return true;
    }

    /// <summary>Of what can be used in several places. Walls of a pair go together.</summary>
    string GetSkuObjID(AssetUIItem card, AssetUIItemToView view, out bool IsNeedMoreSend)
    {
        IsNeedMoreSend = false;
        if (IsWallKind(card.GetFirstItemCategoryThree()))
        {
            // One that is sold alone is sent as a pair of one.
            IsNeedMoreSend = true;
            return null;
        }
        // An owned object comes first, then the id already on trial, then a new one. Taking the
        // trial id again keeps a second tap on the same object, so that it can be taken off.
        return card.GetObjectIds().FirstOrDefault() ?? RoomTool.GetCacheSkuObjectIds(view.asset_id).FirstOrDefault()
            ?? RoomTool.GetRandomObjectId(view.asset_id);
    }

    List<AssetUIItemToView> GetTheNeedInfo(AssetUIItem card, out bool isRealObjID)
    {
        isRealObjID = true;
        List<AssetUIItemToView> views = [];
        foreach (var content in card.itemList[0].contentList)
        {
            // With the left wall owned and the right one not, both are sent, the right one with a
            // trial id, and isRealObjID ends as false.
            string id = Menus.GetContentInfo(content.id)?.objectList?.FirstOrDefault()?.objectId;
            if (id == null)
            {
                isRealObjID = false;
                id = RoomTool.GetCacheSkuObjectIds(content.id).FirstOrDefault() ?? RoomTool.GetRandomObjectId(content.id);
            }
            views.Add(new() { asset_id = content.id, object_id = id, category = (int)content.categoryThree, isVip = card.GetIsVip() });
        }
        return views;
    }

    void SetSkuCache(AssetUIItem card, bool isRemove, bool IsNeedMoreSend, bool isRealObjID)
    {
        // A pair that is owned in full needs no payment, and a card is listed once however often
        // it is tapped. Taking a thing off leaves the list as it is.
        if (!isRemove && IsShopCard(card) && !(IsNeedMoreSend && isRealObjID) && !curSelectedList.Exists(c => c.GetFirstAssetId() == card.GetFirstAssetId()))
            curSelectedList.Add(card);
    }

    /// <summary>What was bought is one's own now.</summary>
    void RefreshTheSkuItems(List<ShopOrderInfo> orders, List<ShopObjectOrderInfo> objects)
    {
        YLog.Debug($"Room | RefreshTheSkuItems, list count: {orders?.Count} {objects?.Count}");
        foreach (var bought in objects ?? [])
        {
            Menus.RefreshContentInfo(bought.assetId, bought.objectIdList);
            if (Menus.GetContentInfo(bought.assetId)?.isSupportInteractive == true)
                Room.isBuyInteractProp = true;
            // Trial ids give way to the bought ones here, and the clean-up after the loop counts
            // what is left of them.
            RoomTool.RefreshIdsWithRealObjectIds(bought.assetId, bought.objectIdList);
        }
        // With two on trial and one bought, one trial id is left and the card stays for the cart.
        // With objects null nothing is removed.
        curSelectedList.RemoveAll(c => objects?.Exists(o => o.assetId == c.GetFirstAssetId()) == true && RoomTool.GetCacheSkuObjectIds(c.GetFirstAssetId()).Count == 0);
        Room.BroadcastSelectedIds();
    }

    void OnShoppingCartPurchaseSuccess(List<string> assetIds)
    {
        // The panel counts its cards from this cache, so it is emptied before the menu is opened
        // anew.
        Menus.ClearMyAssetCache();
        RefreshAssetListPanel(_curSelectedMenuId);
    }
}
