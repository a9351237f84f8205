/*
 * Stores what the decoration menus show and keeps it in step with messages, purchases and the
 * room. SetEnable starts and stops listening; while it is on, pages of cards arrive by message,
 * are filtered and go into the list of their menu. AddOneAsset enters a card's contents and items
 * for sale in two lookups, by asset id and by item id, which the other methods query and update.
 * Display, server calls and questions about the room go through the partial methods at the end.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;

namespace App.Data.Models;

/// <summary>
/// The decoration menus' store, while their panel is open. What is known of an asset is shared by all cards that show it.
/// </summary>
public partial class RoomEditMod : BaseMenuMod<RoomEditMod>
{
    RoomEditData _dataCache;
    /// <summary>
    /// True while the message listeners are registered.
    /// </summary>
    bool isEnable;

    /// <summary>
    /// Sets baseMenuData in the same step, so that the base class and this one work on the same
    /// object.
    /// </summary>
    RoomEditData Data => _dataCache ??= (RoomEditData)(baseMenuData = new RoomEditData());

    protected override void InitInstance() => _ = Data;

    public void SetEnable(bool isOn)
    {
        // Without this check a second switch-on would register the listeners twice.
        if (isOn == isEnable)
            return;
        isEnable = isOn;
        if (isOn)
            Init();
        else
            Clear();
    }

    void Init()
    {
        Messenger.AddListener<bool, BaseAssetListMsg>(MsgType.RoomEditCategoryAssetListUpdate, RoomEditCategoryAssetListUpdate);
        Messenger.AddListener<DecorationMenuMsg>(MsgType.RoomEditCategoryListUpdate, CategoryListUpdate);
    }

    void Clear()
    {
        // Data is emptied but stays the same object, which the base class holds too.
        Data.Clear();
        Messenger.RemoveListener<bool, BaseAssetListMsg>(MsgType.RoomEditCategoryAssetListUpdate, RoomEditCategoryAssetListUpdate);
        Messenger.RemoveListener<DecorationMenuMsg>(MsgType.RoomEditCategoryListUpdate, CategoryListUpdate);
    }

    public override void CategoryListUpdate(DecorationMenuMsg msg)
    {
        // The base handles the message first, so that ShowMenus runs on updated data.
        base.CategoryListUpdate(msg);
        ShowMenus(msg);
    }

    public override void SetCategoryAssetData(int menuId, int menuType, MenuCategoryAssetData data)
    {
        base.SetCategoryAssetData(menuId, menuType, data);
        // The menu's id says where the cards go, its type which ones they are.
        Add2AssetList(menuId, DefaultCards.Of((RoomEditorMenuType)menuType));
    }

    public override void AddOneAsset(Card card)
    {
        // Only contents whose id is among the card's asset ids are remembered. The card isn't put
        // in a menu's list here.
        var assets = card.GetAssetIds();
        RefreshContentInfo([.. (card.itemList ?? []).SelectMany(i => i.contentList ?? []).Where(c => assets.Contains(c.id))]);
        RefreshItemInfo(card.itemList);
    }

    public void RoomEditCategoryAssetListUpdate(bool isSuccess, BaseAssetListMsg msg)
    {
        if (msg == null)
            return;
        if (!TryGetCategoryAssetData(msg.menuId, out var data))
        {
            YLog.Error("Room | menuId is not exist, menuId : " + msg.menuId);
            return;
        }
        if (isSuccess)
        {
            // The message's type tells which list it carries; another type, or a null list, counts
            // as an empty page.
            IReadOnlyList<Card> cards = (msg as SpaceAssetListMsg)?.list ?? (IReadOnlyList<Card>)(msg as CategoryAssetListMsg)?.list ?? [];
            // An empty page sets -1 whatever the message says. The count is taken before
            // filtering, so a page whose cards are all dropped still keeps the place for the next
            // request.
            data.lastId = cards.Count > 0 ? msg.lastId : -1;
            // Saved looks skip the content check, which is only for asset cards.
            Add2AssetList(msg.menuId, msg is SpaceAssetListMsg ? cards : [.. cards.Where(HasContent)]);
        }
        // Called after a failure too, with the count of the cards already there.
        ShowPage(isSuccess, msg.menuId, data.assetList.Count);
    }

    /// <summary>Items without any content go.</summary>
    static bool HasContent(Card card)
    {
        if (card.itemList is not { Count: > 0 })
        {
            YLog.Error("Room | itemList is null, card id : " + card.cardId);
            return false;
        }
        // Changes the card itself while it is being tested: of three items with one empty, two
        // stay and the card is kept. It is dropped only when none is left.
        card.itemList.RemoveAll(item =>
        {
            bool isEmpty = item.contentList is not { Count: > 0 };
            if (isEmpty)
                YLog.Error("Room | contentList is null, item id : " + item.itemId);
            return isEmpty;
        });
        return card.itemList.Count > 0;
    }

    /// <summary>After a purchase: what is owned is asked for anew.</summary>
    public void ClearMyAssetCache()
    {
        // Walks the list of ids and not the dictionary, whose entries are replaced on the way.
        // Menus that have no entry yet get none.
        foreach (int id in Data.totalOnlyBagMenuIds)
            if (Data.assetItemDataDic.ContainsKey(id))
                Data.assetItemDataDic[id] = new();
    }

    /// <summary>A saved look is gone.</summary>
    public void RemoveSpaceItem(string spaceId)
    {
        if (TryGetCategoryAssetDataByMenuType((int)RoomEditorMenuType.Style, out var data)
            && data.assetList.FindIndex(c => c is SpaceAssetUIItem && c.cardId == spaceId) is var index and >= 0)
        {
            data.assetList.RemoveAt(index);
            // The cards behind the removed one have moved up by one, so their remembered positions
            // no longer hold.
            RefreshCardId2IndexCache(data);
        }
    }

    /// <summary>Null for an asset that no menu has shown.</summary>
    public ContentInfo GetContentInfo(string assetId) => assetId == null ? null : Data.assetId2ContentInfo.GetValueOrDefault(assetId);

    /// <summary>The shared one of an asset stays the same object.</summary>
    public void RefreshContentInfo(List<ContentInfo> contentInfos)
    {
        // Custom contents and those without an id are passed over.
        foreach (var content in contentInfos?.Where(c => c.type == ItemIdType.Asset && c.id != null) ?? [])
            if (Data.assetId2ContentInfo.TryGetValue(content.id, out var known))
            {
                // Limits only grow: a known 3 stays 3 when 1 arrives. The object list is replaced
                // by the latest one and shared with it, not copied.
                known.haveNumLimit = Math.Max(known.haveNumLimit, content.haveNumLimit);
                known.standardNum = Math.Max(known.standardNum, content.standardNum);
                known.objectList = content.objectList;
            }
            else
            {
                Data.assetId2ContentInfo[content.id] = content;
            }
    }

    /// <summary>These were bought.</summary>
    public void RefreshContentInfo(string assetId, List<string> objectIds)
    {
        if (GetContentInfo(assetId) is not { } content)
            return;
        // Ids that are already known are skipped, so a repeated call adds nothing and doesn't mark
        // the content as new again.
        foreach (string id in objectIds ?? [])
            if (!content.IsContain(id))
            {
                (content.objectList ??= []).Add(new() { objectId = id });
                content.isNew = true;
            }
    }

    public void RefreshItemInfo(List<BaseItemInfo> itemInfos)
    {
        // Only items for sale that have an id are kept; a later one with the same id replaces the
        // earlier.
        foreach (var item in itemInfos ?? [])
            if (item.itemType is UICardOrItemType.Sku or UICardOrItemType.BSku && item.itemId != null)
                Data.skuId2ItemInfo[item.itemId] = item;
    }

    public BaseItemInfo GetSkuItemInfo(string itemId) => itemId == null ? null : Data.skuId2ItemInfo.GetValueOrDefault(itemId);

    /// <summary>The first one that brings this asset.</summary>
    public BaseItemInfo GetSkuItemInfoByAssetId(string assetId) =>
        string.IsNullOrEmpty(assetId) ? null : ItemsToBuy.FirstOrDefault(item => item.GetAllAssetIds().Contains(assetId));

    /// <summary>All that the menus have shown to buy.</summary>
    public IEnumerable<BaseItemInfo> ItemsToBuy => Data.skuId2ItemInfo.Values;

    /// <summary>Whether a menu shows it as a thing for members.</summary>
    public bool IsForMembers(string assetId) =>
        Data.assetItemDataDic.Values.SelectMany(d => d.assetList).Any(card => card.GetIsVip() && card.GetFirstAssetId() == assetId);

    /// <summary>Things that aren't paid yet stay as they are.</summary>
    public void SetUsedObject(string assetId, string objectId, bool isUsed)
    {
        if (string.IsNullOrEmpty(assetId) || string.IsNullOrEmpty(objectId) || objectId.StartsWith(RoomConst.TagString)
            || GetContentInfo(assetId) is not { } content)
            return;
        // An object that isn't listed yet is added only if it is the user's. isMine stays false
        // unless AskIfMine sets it, and then nothing changes.
        var known = content.objectList?.Find(o => o.objectId == objectId);
        if (known == null)
        {
            bool isMine = false;
            AskIfMine(objectId, ref isMine);
            if (!isMine)
                return;
            (content.objectList ??= []).Add(known = new() { objectId = objectId });
        }
        (known.isUsed, known.sceneType) = (isUsed, isUsed ? ObjectUseSceneType.PersonSpace : ObjectUseSceneType.None);
    }

    public bool GetIsSelected(HashSet<string> totalIds, HashSet<string> idSet, out HashSet<string> intersection)
    {
        // A new set, so idSet itself isn't changed. A null idSet gives an empty result and false,
        // but totalIds must not be null.
        intersection = [.. idSet ?? []];
        intersection.IntersectWith(totalIds);
        return intersection.Count > 0;
    }

    /// <summary>What stands in the room is new no longer.</summary>
    public void RefreshNewTagState(HashSet<string> totalSelectedIds)
    {
        // The same object can show up on cards of several menus; it is reported once per call,
        // while its mark is cleared on each card.
        var told = new HashSet<string>();
        foreach (var card in Data.assetItemDataDic.Values.SelectMany(d => d.assetList).OfType<AssetUIItem>())
        {
            // One object of the card in the room is enough to clear all the new marks of that
            // card.
            if (!card.GetObjectIds().Overlaps(totalSelectedIds) || !card.GetIsNew(out var newIds))
                continue;
            foreach (string id in newIds)
            {
                if (told.Add(id))
                    TellSeen(id);
                card.SetIsNew(id, false);
            }
        }
    }

    // Written where the rooms are: whether an object of the room belongs to the user, whether anything stands outside the walls,
    // what the server hears, and what the open panel shows.
    partial void ShowMenus(DecorationMenuMsg msg);
    partial void ShowPage(bool isSuccess, int menuId, int cardCount);
    partial void AskIfMine(string objectId, ref bool isMine);
    partial void AskForOutside(ref bool isOutside);
    partial void TellSeen(string assetId);

    /// <summary>
    /// Asked anew at each read, as furniture may have moved; the answer is false unless
    /// AskForOutside sets it.
    /// </summary>
    internal bool HasFurnitureOutside
    {
        get
        {
            bool isOutside = false;
            AskForOutside(ref isOutside);
            return isOutside;
        }
    }
}
