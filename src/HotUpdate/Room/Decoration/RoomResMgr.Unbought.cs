using System;
using System.Collections.Generic;
using System.Linq;

// What stands in the room on trial. Each such thing has an id of its own until it is paid.
public partial class RoomResMgr
{
    /// <summary>By asset, in the order in which they were placed.</summary>
    readonly Dictionary<string, List<string>> _objectIdPool = [];

    /// <summary>Never goes back, so that no id comes twice in a run.</summary>
    readonly Dictionary<string, int> _objectIdIndexPool = [];

    public bool IsNonPurchasedSkuObjectId(string objectId) => RoomUtil.IsNonPurchasedSkuObjectId(objectId);

    public List<string> GetCacheSkuObjectIds(string assetId) => assetId != null && _objectIdPool.TryGetValue(assetId, out var ids) ? ids : [];

    public string GetRandomObjectId(string assetId)
    {
        int number = _objectIdIndexPool[assetId] = _objectIdIndexPool.TryGetValue(assetId, out int last) ? last + 1 : 0;
        string id = $"{RoomConst.TagString}{DataManager.GetMyUid()}_{assetId}_{number}";
        Remember(assetId, id);
        return id;
    }

    void Remember(string assetId, string id)
    {
        if (!_objectIdPool.TryGetValue(assetId, out var ids))
            _objectIdPool[assetId] = ids = [];
        ids.Add(id);
    }

    /// <summary>It was taken away, or is paid.</summary>
    public void CleanCacheObjectId(string assetId, string objectId)
    {
        if (assetId == null)
            return;
        if (_objectIdPool.TryGetValue(assetId, out var ids) && ids.Remove(objectId) && ids.Count == 0)
            _objectIdPool.Remove(assetId);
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

    public void CleanAllCacheObjectId() => _objectIdPool.Clear();

    /// <summary>
    /// The list goes by the room: what isn't there any more is forgotten, however it left, and what is back is known again.
    /// </summary>
    /// <param name="allIds">Of everything in the room, and of what its cubes wear.</param>
    public void CheckTheCacheInfo(HashSet<string> allIds)
    {
        var there = allIds.Where(IsNonPurchasedSkuObjectId).ToHashSet();
        foreach (var ids in _objectIdPool.Values)
            ids.RemoveAll(id => !there.Remove(id));
        foreach (string id in there)
            if (id.Split('_', 3) is [_, _, var rest] && rest.LastIndexOf('_') is > 0 and var end)
                Remember(rest[..end], id);
        foreach (string asset in _objectIdPool.Where(p => p.Value.Count == 0).Select(p => p.Key).ToArray())
            _objectIdPool.Remove(asset);
    }

    public bool IsHaveItemNeedToBuy() => _objectIdPool.Count > 0 || Store.GetRemainCubeCount() < 0;

    /// <summary>What the cart opens with: whatever the room has on trial.</summary>
    /// <param name="cards">It came from these, or from a look.</param>
    public ShoppingCartInfo GetTheNeedBuySkuInfos(List<AssetUIItem> cards)
    {
        var cart = new ShoppingCartInfo("PageDecorate")
        {
            unlockSpaceCount = Math.Max(0, -Store.GetRemainCubeCount()), skuInfos = [], bSkuInfos = [],
            activityInfos = cards is { Count: > 0 } ? [] : null,
        };
        var open = _objectIdPool.Keys.ToHashSet();
        var offers = (cards ?? []).Where(card => card.itemList is { Count: > 0 })
            .Select(card => (Kind: card.cardType, Item: card.itemList[0], card.activityInfo))
            .Concat(RoomEditMod.Instance.ItemsToBuy
                .Select(item => (Kind: item.itemType, Item: item, activityInfo: (UIItemActivityInfo)null)))
            // Two walls cost less as a pair.
            .OrderByDescending(offer => IsWorn(offer.Item) ? offer.Item.GetAllAssetIds().Count : 0).ToList();
        foreach (var (kind, item, activity) in offers)
            if (LackingOf(item) is { Count: > 0 } lacking && lacking.IsSubsetOf(open))
                AddLine(kind, item, activity, lacking);
        // Else a pair has to do for one of its walls.
        foreach (var (kind, item, activity) in offers)
            if (LackingOf(item) is var lacking && lacking.Overlaps(open))
                AddLine(kind, item, activity, lacking);
        return cart;

        void AddLine(string kind, BaseItemInfo item, UIItemActivityInfo activity, HashSet<string> lacking)
        {
            open.ExceptWith(lacking);
            int count = IsWorn(item) ? 1 : GetCacheSkuObjectIds(item.GetContentFirstAssetId()).Count;
            if (kind == UICardOrItemType.Sku)
                cart.skuInfos.Add(new()
                {
                    skuId = item.itemId, count = count, campaign_ids = [item.GetDiscountCampaignInfo()?.campaignId],
                });
            else if (kind == UICardOrItemType.BSku)
                cart.bSkuInfos.Add(new() { bSkuId = item.itemId, count = count });
            else if (kind == UICardOrItemType.Activity)
                cart.activityInfos?.Add(new()
                {
                    goodsId = item.itemId, activityType = activity?.activityType ?? 0, activityUrl = activity?.activityURL,
                });
        }
    }

    /// <summary>Walls and floors are paid once, however many cubes wear them.</summary>
    static bool IsWorn(BaseItemInfo item) => item.GetContentFirstCategoryThree()
        is ItemCategory.Wall or ItemCategory.LeftWall or ItemCategory.RightWall or ItemCategory.NewFloor;

    /// <summary>The assets for which one buys it.</summary>
    static HashSet<string> LackingOf(BaseItemInfo item) => IsWorn(item)
        ? [.. item.GetAllAssetIds().Where(id => RoomEditMod.Instance.GetContentInfo(id)?.objectList is not { Count: > 0 })]
        : [item.GetContentFirstAssetId()];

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
        RoomTool.RoomCamera?.SetTagetNull();
        if (info is WallInfo or FloorInfo)
        {
            foreach (var cube in room.GetSpaceInfos())
            {
                Wear(cube, ref cube.RealWallLeftObjectId, cube.WallLeft, ItemCategory.LeftWall);
                Wear(cube, ref cube.RealWallRightObjectId, cube.WallRight, ItemCategory.RightWall);
                Wear(cube, ref cube.RealFloorObjectId, cube.Floor, ItemCategory.NewFloor);
            }
            RoomUtil.RefreshAllWalls(store.SpaceId);
            return;
        }
        World?.DestroyEntity(RoomEntityFactory.GetEntityUid(store.SpaceId, tempId));
        info.object_id = objectId;
        // A pier and what it shows know each other by id.
        var outside = info as FurnitureInfoOutRoom;
        foreach (var pier in Linked(outside?.ShowBy))
            pier.ShowWith = new() { [objectId] = null };
        var shown = Linked(outside?.ShowWith);
        foreach (var thing in shown)
            thing.ShowBy = new() { [objectId] = null };
        if (info is BackgroundMusic)
            RoomEntityFactory.CreateBackgroundMusicEntity(objectId, store.SpaceId, assetId, false, false);
        else if (info is RoomLight)
            RoomEntityFactory.CreateLightEntity(objectId, store.SpaceId, assetId, false, false);
        else
            RoomEntityFactory.CreateFurnitureEntity(objectId, store.SpaceId, assetId, false);
        // Their models stood on the former one's.
        foreach (var thing in shown)
            RoomEntityFactory.CreateFurnitureEntity(thing.object_id, store.SpaceId, thing.asset_id, false);

        List<FurnitureInfoOutRoom> Linked(Dictionary<string, Newtonsoft.Json.Linq.JToken> ids) =>
            [.. (ids?.Keys ?? Enumerable.Empty<string>()).Select(room.FindFurnitureInfo<FurnitureInfoOutRoom>).Where(o => o != null)];

        void Wear(RoomSpaceInfo cube, ref string realId, RoomObjInfo part, ItemCategory category)
        {
            if (realId != tempId || part == null)
                return;
            realId = objectId;
            Renew(cube, category, store.SpaceId, false, () => part.object_id = FurnitureHelper.GetNewObjectId(objectId, cube.Index));
        }
    }
}
