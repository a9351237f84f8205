using System;
using System.Collections.Generic;
using System.Linq;

// What stands in the room on trial. Each such thing has an id of its own until it is paid.
public partial class RoomResMgr
{
    const int NoWall = -1;

    /// <summary>By asset, in the order in which they were placed.</summary>
    readonly Dictionary<string, List<string>> _objectIdPool = [];

    /// <summary>Never goes back, so that no id comes twice in a run.</summary>
    readonly Dictionary<string, int> _objectIdIndexPool = [];

    // What a suit or a look brought, to be bought as it is sold.
    readonly List<(SkuListItem Item, string AssetId)> cacheSkuListItem = [];
    readonly List<(BSkuItemCartInfo Item, string AssetId)> cacheBskuListItem = [];
    readonly List<(ActivityInfos Item, string AssetId)> cacheActivityListItem = [];

    /// <summary>For each cube the unbought things that its walls and its floor wear; empty for none.</summary>
    public readonly Dictionary<int, Dictionary<ItemCategory, string>> cacheCurSelectGoods = [];

    /// <summary>A new line of the cart.</summary>
    public record CacheInfoParam(
        Type theType, string assetId, string objectId, int wallIndex, BaseItemInfo targetInfo, bool isVip, bool isFloor);

    public bool IsNonPurchasedSkuObjectId(string objectId) => RoomUtil.IsNonPurchasedSkuObjectId(objectId);

    public List<string> GetCacheSkuObjectIds(string assetId) => assetId != null && _objectIdPool.TryGetValue(assetId, out var ids) ? ids : [];

    /// <param name="isSetSkuCache">It came with a suit or a look, and no card of the menus stands for it.</param>
    /// <param name="wallIndex">Of which cube it covers a wall or the floor, or -1.</param>
    public string GetRandomObjectId(string assetId, bool isSetSkuCache, bool isVip, int wallIndex, bool isFloor)
    {
        int number = _objectIdIndexPool[assetId] = _objectIdIndexPool.TryGetValue(assetId, out int last) ? last + 1 : 0;
        string id = $"{RoomConst.TagString}{DataManager.GetMyUid()}_{assetId}_{number}";
        if (!_objectIdPool.TryGetValue(assetId, out var ids))
            _objectIdPool[assetId] = ids = [];
        ids.Add(id);
        if (!isSetSkuCache)
            return id;
        if (isHaveCache(assetId, out var kind))
        {
            if (wallIndex == NoWall && !isFloor)
                SetTheCacheInfo(kind, assetId, id);
            return id;
        }
        if (RoomEditMod.Instance.GetSkuItemInfoByAssetId(assetId) is not { } item)
            return id;
        kind = item.itemType switch
        {
            UICardOrItemType.BSku => typeof(BSkuItemCartInfo), UICardOrItemType.Sku => typeof(SkuListItem),
            UICardOrItemType.Activity => typeof(ActivityInfos), _ => null,
        };
        if (!SetTheInitWallInfo(item.itemId, wallIndex, isFloor, id, kind))
            AddTheCacheInfo(new(kind, assetId, id, wallIndex, item, isVip, isFloor));
        return id;
    }

    bool isHaveCache(string assetId, out Type kind)
    {
        kind = cacheSkuListItem.Exists(e => e.AssetId == assetId) ? typeof(SkuListItem)
            : cacheBskuListItem.Exists(e => e.AssetId == assetId) ? typeof(BSkuItemCartInfo)
            : cacheActivityListItem.Exists(e => e.AssetId == assetId) ? typeof(ActivityInfos) : null;
        return kind != null;
    }

    void SetTheCacheInfo(Type kind, string assetId, string objectId)
    {
        if (kind == typeof(SkuListItem) && cacheSkuListItem.Find(e => e.AssetId == assetId).Item is { } sku)
        {
            sku.count++;
            (sku.objectIdList ??= []).Add(objectId);
        }
        else if (kind == typeof(BSkuItemCartInfo) && cacheBskuListItem.Find(e => e.AssetId == assetId).Item is { } bundle)
        {
            bundle.count++;
            (bundle.objectIdList ??= []).Add(objectId);
        }
        else if (cacheActivityListItem.Find(e => e.AssetId == assetId).Item is { } activity)
        {
            activity.count++;
            (activity.objectIdList ??= []).Add(objectId);
        }
    }

    /// <summary>Both walls of a cube are sold as one: the second is in the cart already.</summary>
    bool SetTheInitWallInfo(string skuId, int wallIndex, bool isFloor, string objectId, Type kind)
    {
        bool isHave = kind == typeof(SkuListItem) ? cacheSkuListItem.Exists(e => e.Item.skuId == skuId)
            : kind == typeof(BSkuItemCartInfo) ? cacheBskuListItem.Exists(e => e.Item.bSkuId == skuId)
            : kind == typeof(ActivityInfos) && cacheActivityListItem.Exists(e => e.Item.goodsId == skuId);
        if (isHave && wallIndex != NoWall)
            ChosenOf(wallIndex)[isFloor ? ItemCategory.NewFloor : ItemCategory.RightWall] = objectId;
        return isHave;
    }

    /// <summary>The record of a cube, made when there is none.</summary>
    public Dictionary<ItemCategory, string> ChosenOf(int spaceIndex)
    {
        if (!cacheCurSelectGoods.TryGetValue(spaceIndex, out var chosen))
            cacheCurSelectGoods[spaceIndex] = chosen = [];
        return chosen;
    }

    void AddTheCacheInfo(CacheInfoParam param)
    {
        if (param.theType == typeof(SkuListItem))
            cacheSkuListItem.Add((new()
            {
                assetId = param.assetId, campaign_ids = [param.targetInfo.GetDiscountCampaignInfo()?.campaignId], skuId = param.targetInfo.itemId,
                count = 1, isVip = param.isVip, objectIdList = [param.objectId],
            }, param.assetId));
        else if (param.theType == typeof(BSkuItemCartInfo))
            cacheBskuListItem.Add((new() { bSkuId = param.targetInfo.itemId, count = 1, assetid = param.assetId, objectIdList = [] }, param.assetId));
        if (param.wallIndex == NoWall)
            return;
        var chosen = ChosenOf(param.wallIndex);
        chosen[param.isFloor ? ItemCategory.NewFloor : chosen.ContainsKey(ItemCategory.LeftWall) ? ItemCategory.RightWall : ItemCategory.LeftWall] = param.objectId;
    }

    /// <summary>It was taken away, or is paid.</summary>
    public void CleanCacheObjectId(string assetId, string objectId)
    {
        if (assetId == null)
            return;
        if (_objectIdPool.TryGetValue(assetId, out var ids) && ids.Remove(objectId) && ids.Count == 0)
            _objectIdPool.Remove(assetId);
        foreach (var (item, _) in cacheSkuListItem.Where(e => e.AssetId == assetId))
            if (item.objectIdList?.Remove(objectId) == true)
                item.count--;
        cacheSkuListItem.RemoveAll(e => e.Item.count <= 0);
    }

    /// <summary>
    /// It has left the room. False when nobody gets anything back: it was on trial, or another one on trial is the owned one now.
    /// </summary>
    public bool Release(string assetId, string objectId)
    {
        if (IsNonPurchasedSkuObjectId(objectId))
        {
            CleanCacheObjectId(assetId, objectId);
            return false;
        }
        if (GetCacheSkuObjectIds(assetId) is not [var waiting, ..])
            return true;
        RefreshIdWithRealObjectId(assetId, objectId, waiting);
        return false;
    }

    public void CleanAllCacheObjectId()
    {
        _objectIdPool.Clear();
        cacheSkuListItem.Clear();
        cacheBskuListItem.Clear();
        cacheActivityListItem.Clear();
        cacheCurSelectGoods.Clear();
    }

    /// <summary>Forgets what the room doesn't hold any more.</summary>
    public void CheckTheCacheInfo(HashSet<string> allIds)
    {
        if (_objectIdPool.Count == 0)
            return;
        foreach (var ids in _objectIdPool.Values)
            ids.RemoveAll(id => !allIds.Contains(id) && !IsChosen(id));
        foreach (string asset in _objectIdPool.Where(p => p.Value.Count == 0).Select(p => p.Key).ToArray())
            _objectIdPool.Remove(asset);
    }

    bool IsChosen(string id) => cacheCurSelectGoods.Values.Any(chosen => chosen.ContainsValue(id));

    public bool IsHaveItemNeedToBuy() => _objectIdPool.Count > 0 || Store.GetRemainCubeCount() < 0;

    public bool IsHaveWallInCache(List<string> ids) => ids?.Exists(IsChosen) == true;

    /// <summary>What the cart opens with: the chosen cards, and what a suit or a look brought.</summary>
    public ShoppingCartInfo GetTheNeedBuySkuInfos(List<AssetUIItem> cards)
    {
        var cart = new ShoppingCartInfo { previousPage = "PageDecorate", unlockSpaceCount = Math.Max(0, -Store.GetRemainCubeCount()) };
        List<(SkuListItem Item, string AssetId)> single = [];
        List<BSkuItemCartInfo> bundles = [];
        List<ActivityInfos> activities = cards is { Count: > 0 } ? [] : null;
        foreach (var card in cards ?? [])
            AddCard(card, single, bundles, activities);
        foreach (var (item, assetId) in cacheSkuListItem)
        {
            var listed = single.FindAll(e => e.AssetId == assetId);
            listed.ForEach(e => e.Item.count++);
            if (listed.Count == 0 && _objectIdPool.ContainsKey(assetId))
                single.Add((item, assetId));
        }
        foreach (var (item, assetId) in cacheBskuListItem)
        {
            var listed = bundles.FindAll(b => b.assetid == assetId);
            listed.ForEach(b => b.count++);
            if (listed.Count == 0 && _objectIdPool.ContainsKey(assetId))
                bundles.Add(item);
        }
        cart.skuInfos = single.ConvertAll(e => new SkuItemCartInfo { skuId = e.Item.skuId, count = e.Item.count, campaign_ids = e.Item.campaign_ids });
        (cart.bSkuInfos, cart.activityInfos) = (bundles, activities);
        return cart;
    }

    void AddCard(AssetUIItem card, List<(SkuListItem Item, string AssetId)> single, List<BSkuItemCartInfo> bundles, List<ActivityInfos> activities)
    {
        string assetId = card.GetFirstAssetId(), itemId = card.itemList?.FirstOrDefault()?.itemId;
        int placed = GetCacheSkuObjectIds(assetId).Count;
        switch (card.cardType)
        {
            case UICardOrItemType.Sku when CountOf(card, placed) is > 0 and var count && !single.Exists(e => e.AssetId == assetId):
                single.Add((new()
                {
                    assetId = assetId, campaign_ids = [card.GetDiscountCampaignInfo()?.campaignId], skuId = card.GetFirstSkuId(), isVip = card.GetIsVip(),
                    count = count,
                }, assetId));
                break;
            case UICardOrItemType.BSku when CountOf(card, placed) is > 0 and var count && !bundles.Exists(b => b.bSkuId == itemId):
                bundles.Add(new() { bSkuId = itemId, assetid = assetId, count = count });
                break;
            case UICardOrItemType.Activity when placed > 0 && !activities.Exists(a => a.goodsId == itemId):
                activities.Add(new() { goodsId = itemId, activityType = card.activityInfo?.activityType ?? 0, activityUrl = card.activityInfo?.activityURL });
                break;
        }
    }

    /// <summary>Walls and floors are paid once, however many cubes wear them.</summary>
    int CountOf(AssetUIItem card, int placed)
    {
        if (card.GetFirstItemCategoryThree() is not (ItemCategory.Wall or ItemCategory.LeftWall or ItemCategory.RightWall or ItemCategory.NewFloor))
            return placed;
        return card.SpaceIndex is { Count: > 0 }
            && IsHaveWallInCache([.. (card.itemList?.FirstOrDefault()?.GetAllAssetIds() ?? []).SelectMany(GetCacheSkuObjectIds)]) ? 1 : 0;
    }

    /// <summary>After a purchase: the first ones placed become the bought ones.</summary>
    public void RefreshIdsWithRealObjectIds(string assetId, List<string> realIds)
    {
        string[] placed = [.. GetCacheSkuObjectIds(assetId)];
        for (int i = Math.Min(placed.Length, realIds?.Count ?? 0) - 1; i >= 0; i--)
        {
            World?.GetCSkuItemData(Store.SpaceId)?.ModifySkuIdToObjectId(placed[i], realIds[i]);
            RefreshIdWithRealObjectId(assetId, realIds[i], placed[i]);
        }
    }

    /// <summary>A thing on trial becomes one that is owned.</summary>
    public void RefreshIdWithRealObjectId(string assetId, string objectId, string tempId)
    {
        var (store, room) = (Store, Store.RoomInfo);
        if (room?.FindFurnitureInfo(tempId) is { } info)
            Rename(store, room, info, assetId, objectId, tempId);
        else
            YLog.Error("RoomResMgr.RefreshIdWithRealObjectId roomObjInfo is null!");
        if (room is RoomInfoNew all)
            foreach (RoomObjInfo other in new RoomObjInfo[] { all.BackGround, all.Climate }.Concat(all.BackgroundMusic ?? []).Concat(all.Light ?? []))
                if (other?.object_id == tempId)
                    other.object_id = objectId;
        CleanCacheObjectId(assetId, tempId);
    }

    static void Rename(RoomDataModule store, IRoomInfo room, RoomObjInfo info, string assetId, string objectId, string tempId)
    {
        if (Camera.Main is { } camera && camera != null && camera.SceneObject.Get<RoomCameraComponent>() is { } view && view != null)
            view.SetTagetNull();
        // Walls and floors go by the id that they have in their cube.
        World?.DestroyEntity(RoomEntityFactory.GetEntityUid(store.SpaceId, info.object_id));
        info.object_id = objectId;
        if (info is FurnitureInfoOutRoom { ShowBy: { Count: > 0 } stands })
            foreach (string id in stands.Keys)
                if (World?.GetCFurnitureData(id, store.SpaceId)?.FurnitureInfo is FurnitureInfoOutRoom { ShowWith: { } shown })
                {
                    shown.Clear();
                    shown[objectId] = null;
                }
        foreach (var space in room.GetSpaceInfos() ?? [])
        {
            if (space.RealWallLeftObjectId == tempId)
                Wear(ref space.RealWallLeftObjectId, space.WallLeft);
            else if (space.RealWallRightObjectId == tempId)
                Wear(ref space.RealWallRightObjectId, space.WallRight);
            else if (space.RealFloorObjectId == tempId)
                Wear(ref space.RealFloorObjectId, space.Floor);

            void Wear(ref string realId, RoomObjInfo part)
            {
                realId = objectId;
                if (part == null)
                    return;
                World?.DestroyEntity(RoomEntityFactory.GetEntityUid(store.SpaceId, part.object_id));
                part.object_id = FurnitureHelper.GetNewObjectId(objectId, space.Index);
                RoomEntityFactory.CreateFurnitureEntity(part.object_id, store.SpaceId, part.asset_id, false);
            }
        }
        if (info is BackgroundMusic)
            RoomEntityFactory.CreateBackgroundMusicEntity(objectId, store.SpaceId, assetId, false, false);
        else if (room.GetAllLightInfos()?.Exists(light => light == info) == true)
            RoomEntityFactory.CreateLightEntity(objectId, store.SpaceId, assetId, false, false);
        else if (info is not (WallInfo or FloorInfo))
            RoomEntityFactory.CreateFurnitureEntity(objectId, store.SpaceId, assetId, false);
    }
}
