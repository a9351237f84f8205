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
    static bool IsShopCard(Card card) => card.cardType is UICardOrItemType.Sku or UICardOrItemType.Activity or UICardOrItemType.BSku;

    static bool IsWallKind(ItemCategory category) => category is LeftWall or RightWall or Category.Wall;

    /// <summary>What the chosen cube wears on trial.</summary>
    Dictionary<ItemCategory, string> ChosenHere => cacheCurSelectGoods.GetValueOrDefault(Room.CurSelectSpaceIndex);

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
        if (category == OutEnvColor)
        {
            ShowColorBtn(true, (int)category);
            return;
        }
        string assetId = card.GetFirstAssetId();
        if (!string.IsNullOrEmpty(assetId))
            BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(Page).SetParam("item_id", assetId).SetParam("menu", _curSelectedMenuId.ToString()));
        if (_totalLoadingIds.Contains(assetId ?? ""))
        {
            curSelectedList.RemoveAll(c => c.GetFirstAssetId() == assetId);
            CancelLoading();
            return;
        }
        SetTheCacheGoodsInfo(category);
        if (category is FloorColor or LeftWallColor or RightWallColor or NewFloorColor)
        {
            bool isOff = category is LeftWallColor or RightWallColor && IsSelected(card);
            ItemColorClickCallBack?.Invoke((int)category, Menus.GetCurColorCache().GetValueOrDefault((int)category, Color.White), isOff);
            ShowColorBtn(!isOff, (int)category);
        }
        else if (!Place(card, category))
            return;
        ShowFullApplyBtn(_totalCanApplyFullMenuType.Contains(CurSelectedMenuType));
    }

    bool IsSelected(AssetUIItem card) => Menus.GetIsSelected(card.GetObjectIds(), _totalSelectedIds, out _);

    /// <summary>False when nothing was done.</summary>
    bool Place(AssetUIItem card, ItemCategory category)
    {
        bool isShopCard = IsShopCard(card), isRemove = false;
        if (category is Category.Light or Weather or Category.BackgroundMusic && isShopCard && RoomTool.GetCacheSkuObjectIds(card.GetFirstAssetId()) is [var first, ..])
            isRemove = _totalSelectedIds.Contains(first);
        else if (!isShopCard && category is Category.Light or Weather or Category.BackgroundMusic or LeftWall or RightWall)
            isRemove = IsSelected(card);
        SetTheCacheGoodsInfo(card, ref isRemove);
        var view = new AssetUIItemToView { asset_id = card.GetFirstAssetId(), category = (int)category, isVip = card.GetIsVip() };
        bool sendsMore = false, areAllReal = false;
        if (card.GetItemUseType() == ItemUseType.UserTypeWithState)
        {
            if (!TryGetFree(card, isShopCard, out view.object_id))
                return false;
        }
        else
            view.object_id = isShopCard ? GetSkuObjID(card, view, out sendsMore) : card.GetOneObjectId([]) ?? card.GetObjectIds().FirstOrDefault();
        if (sendsMore)
            Messenger.Broadcast(MsgType.RoomClickMoreItemClick, GetTheNeedInfo(card, isRemove, out areAllReal), isRemove);
        else if (!string.IsNullOrEmpty(view.object_id))
            Messenger.Broadcast(MsgType.RoomEditorPanelItemClick, view, isRemove);
        else
        {
            YLog.Error("Room | RoomEditorPanel ScrollItemClickCallBack objectId is missing!, assetId : " + view.asset_id);
            return false;
        }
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
        var category = card.GetFirstItemCategoryThree();
        string owned = card.GetObjectIds().FirstOrDefault();
        if (IsWallKind(category))
        {
            // One that is sold alone is sent as a pair of one.
            IsNeedMoreSend = true;
            return null;
        }
        if (owned != null)
            return owned;
        string id = RoomTool.GetCacheSkuObjectIds(view.asset_id).FirstOrDefault() ?? RoomTool.GetRandomObjectId(view.asset_id);
        if (category == NewFloor)
            Choose(card, NewFloor, id);
        return id;
    }

    void Choose(AssetUIItem card, ItemCategory slot, string id)
    {
        int here = Room.CurSelectSpaceIndex;
        if (!card.SpaceIndex.Contains(here))
            card.SpaceIndex.Add(here);
        RoomResMgr.Instance.ChosenOf(here)[slot] = id;
    }

    List<AssetUIItemToView> GetTheNeedInfo(AssetUIItem card, bool isRemove, out bool isRealObjID)
    {
        isRealObjID = true;
        List<AssetUIItemToView> views = [];
        foreach (var content in card.itemList[0].contentList)
        {
            string id = Menus.GetContentInfo(content.id)?.objectList?.FirstOrDefault()?.objectId;
            if (id == null)
            {
                isRealObjID = false;
                id = RoomTool.GetCacheSkuObjectIds(content.id).FirstOrDefault() ?? RoomTool.GetRandomObjectId(content.id);
                if (!isRemove)
                    Choose(card, content.categoryThree, id);
            }
            views.Add(new() { asset_id = content.id, object_id = id, category = (int)content.categoryThree, isVip = card.GetIsVip() });
        }
        return views;
    }

    void SetSkuCache(AssetUIItem card, bool isRemove, bool IsNeedMoreSend, bool isRealObjID)
    {
        if (!isRemove && IsShopCard(card) && !(IsNeedMoreSend && isRealObjID) && !curSelectedList.Exists(c => c.GetFirstAssetId() == card.GetFirstAssetId()))
            curSelectedList.Add(card);
    }

    /// <summary>What the chosen cube wore there on trial goes, unless another cube wears it, too.</summary>
    void SetTheCacheGoodsInfo(ItemCategory theTargetKey)
    {
        var slot = theTargetKey switch
        {
            LeftWallColor or LeftWall => LeftWall, RightWallColor or RightWall => RightWall, NewFloorColor or NewFloor => NewFloor, _ => None,
        };
        if (slot == None || ChosenHere is not { } chosen || !chosen.TryGetValue(slot, out string id) || string.IsNullOrEmpty(id))
            return;
        if (id.Split('_') is [_, _, var assetId, _] && !IsWornElsewhere(id))
            RoomTool.CleanCacheObjectId(assetId, id);
        chosen[slot] = "";
    }

    bool IsWornElsewhere(string id) => cacheCurSelectGoods.Any(cube => cube.Key != Room.CurSelectSpaceIndex && cube.Value.ContainsValue(id));

    /// <summary>The card whose wall or floor this one replaces. Its own one comes off.</summary>
    void SetTheCacheGoodsInfo(AssetUIItem item, ref bool isRemove)
    {
        var category = item.GetFirstItemCategoryThree();
        if (!IsShopCard(item) || category != NewFloor && !IsWallKind(category) || ChosenHere?.GetValueOrDefault(category) == null)
            return;
        int here = Room.CurSelectSpaceIndex;
        var kinds = item.GetAllItemCategoryThree();
        if (curSelectedList.Find(c => c.SpaceIndex.Contains(here) && c.GetAllItemCategoryThree().SequenceEqual(kinds)) is not { } old)
            return;
        isRemove = false;
        if (old.GetFirstAssetId() == item.GetFirstAssetId())
            isRemove = category != NewFloor;
        old.SpaceIndex.Remove(here);
        foreach (var content in old.itemList[0].contentList)
            foreach (string id in RoomTool.GetCacheSkuObjectIds(content.id).ToArray())
            {
                if (IsWornElsewhere(id))
                    return;
                RoomTool.CleanCacheObjectId(content.id, id);
            }
        if (category != NewFloor || old.SpaceIndex.Count == 0)
            curSelectedList.Remove(old);
    }

    void RefreshCacheCubeInfo(RoomSpaceInfo cube)
    {
        var chosen = cacheCurSelectGoods[cube.Index] = [];
        foreach (var (slot, id) in new[] { (LeftWall, cube.RealWallLeftObjectId), (RightWall, cube.RealWallRightObjectId), (NewFloor, cube.RealFloorObjectId) })
            if (id?.StartsWith(RoomConst.TagString) == true)
                chosen[slot] = id;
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
            RoomTool.RefreshIdsWithRealObjectIds(bought.assetId, bought.objectIdList);
        }
        curSelectedList.RemoveAll(c => objects?.Exists(o => o.assetId == c.GetFirstAssetId()) == true && RoomTool.GetCacheSkuObjectIds(c.GetFirstAssetId()).Count == 0);
        Room.BroadcastSelectedIds();
    }

    void OnShoppingCartPurchaseSuccess(List<string> assetIds)
    {
        Menus.ClearMyAssetCache();
        RefreshAssetListPanel(_curSelectedMenuId);
    }
}
