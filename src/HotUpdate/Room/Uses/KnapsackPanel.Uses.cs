/*
 * Takes a tapped item through its checks to a broadcast that starts the use, and later marks the
 * outcome. A tap runs _OnAssetListItemClick, perhaps a question, then Use and
 * AssetListItemClickRoom, whose Begin remembers the item and its object id and broadcasts
 * RoomKnapsackClick. The result comes back to ReturnMutuallyExclusiveResult, which relies on those
 * two fields to know what was put to use. Clearing the room goes its own way through
 * OnBtnClearClickRoom.
 */
using System;
using System.Collections.Generic;
using App.Common.Localization;

namespace KivoroFramework;

// Something is used, or what one has out of the bag goes back.
public partial class KnapsackPanel
{
    const int NewFlowerRules = 2;

    /// <summary>
    /// Holds one id at most, as ShowLoading empties it before adding. The cells read it to show
    /// loading, and a second tap on the same asset is turned away by it.
    /// </summary>
    readonly HashSet<string> loadingAssetId = [];
    KnapsackListItem _currentSelectItem;
    string objectId;

    static RoomSyncBase Sync => RoomMgr.Instance.ECSRoomWorld?.GetCRoomSync(Room.SpaceId)?.RoomSyncModuel;

    static string Say(string key) => LanguageManager.Instance.GetStringForKey(key);

    static void Toast(string key) => Panels.ShowMessageWithKey(key);

    /// <param name="assetId">Null when nothing is on its way any more.</param>
    void ShowLoading(string assetId)
    {
        loadingAssetId.Clear();
        if (assetId != null)
            loadingAssetId.Add(assetId);
        RefreshCells();
    }

    void _OnAssetListItemClick(KnapsackListItem item)
    {
        // Reusable items go straight through; single-use ones do so only once the question has
        // been put.
        if (!IsUsedUp(item) || SharePreference.GetBoolean(RoomConst.UseNoReuseItemKey, false))
        {
            Use(item);
            return;
        }
        // Once, and never again.
        SharePreference.SaveBoolean(RoomConst.UseNoReuseItemKey, true);
        // The note was saved before asking, so the question does not return even if the user backs
        // out.
        RoomResMgr.Ask(UIType.CommonConfirmPanel4, Say("room_bag_once_title").Replace("%s", Say(item.showNameKey)), WhatItDoes(item), "room_bag_once_use",
            "mine_personalspace_spacepage_popup_rethink", () => Use(item));
    }

    static string WhatItDoes(KnapsackListItem item)
    {
        // A weather stick, for example, gets the hint ending in "weather" and then the general
        // line; any other kind, or an asset without a configuration, gets the general line alone.
        string once = Say("mine_personalspace_weather_popup_content"), kind = RoomNewDataUtil.GetConf(item.GetFirstAssetId())?.furnitureType switch
        {
            nameof(FURNITURETYPE.weatherstick) => "weather", nameof(FURNITURETYPE.fireworks) => "firework", nameof(FURNITURETYPE.flowerFertilizer) => "fertilizer", _ => null,
        };
        return kind == null ? once : Say("mine_kzone_flowers_update_hint_" + kind) + "\n" + once;
    }

    void Use(KnapsackListItem item)
    {
        if (!item.GetIsSupport(uiType))
            Toast("mine_ootd_cloth_toast_update");
        else if (IsUsedUp(item) && item.GetCount() == 0)
            Toast("room_bag_used_up");
        else if (item.GetCategory() == (int)ItemCategory.KnapsackDefaultItem)
            OnBtnClearClickRoom();
        else
            AssetListItemClickRoom(item);
    }

    void AssetListItemClickRoom(KnapsackListItem item)
    {
        string assetId = item.GetFirstAssetId(), kind = RoomNewDataUtil.GetConf(assetId)?.furnitureType;
        // Tapped twice: the first one is still under way, or done.
        if (isClosed || loadingAssetId.Contains(assetId) || IsInUse(item))
            return;
        // The mark is taken off here without waiting for the server to confirm it.
        if (item.GetIsNew())
        {
            item.SetIsNew(assetId, false);
            Net.UpdateItemReaded(assetId);
        }
        if (kind == nameof(FURNITURETYPE.flowerFertilizer) && Room.PersonalRoomData?.is_new_flower_version == NewFlowerRules)
        {
            Toast("mine_kzone_flower_prop_toast_version_uselimit");
            return;
        }
        // Comparing with true also turns the tap away when there is no sync module at all.
        if (Sync?.CanPostSyncMsg() != true)
        {
            Toast("global_toast_operate_frequent");
            return;
        }
        // Only when a weather is already set does the user have to agree first, so Begin may run
        // much later than the tap.
        if (kind == nameof(FURNITURETYPE.weatherstick) && Room.GetRoomInfo<RoomInfoNew>()?.weather_stick != null)
            UIFuncCenter.AskForWeather(Begin);
        else
            Begin();

        void Begin()
        {
            // The bag may have been closed while the question was open.
            if (isClosed)
                return;
            (_currentSelectItem, objectId) = (item, item.GetFirstObjectId() ?? item.GetObjectId() ?? "");
            viewRef.BtnDetail.SceneObject.SetActive(true);
            // Comes before the broadcast, so that a result arriving during it clears the loading
            // mark rather than being overwritten by it.
            ShowLoading(assetId);
            Messenger.Broadcast(MsgType.RoomKnapsackClick, assetId, objectId);
            BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(Page).SetCard("try_card")
                .SetActionID(Room.IsMeRoom ? "my_space" : "friend_space").SetParam("menu", Number(_curSelectedMenuId)).SetParam("asset_id", assetId));
        }
    }

    /// <param name="returned">What had to make way: assets by entity.</param>
    void ReturnMutuallyExclusiveResult(PropUseType result, Dictionary<string, string> returned)
    {
        loadingAssetId.Clear();
        if (result == PropUseType.Success)
        {
            // What made way is marked as back in the bag. The entity's uid has to be turned into
            // an object id first, and assets from pages not loaded are passed over.
            foreach (var (uid, assetId) in returned)
                _GetItemByAssetId(assetId)?.SetUsedObject(RoomEntityFactory.GetObjectIdByUID(uid), false);
            // Uses the object id kept by Begin, since the result itself doesn't name the object.
            _currentSelectItem?.SetUsedObject(objectId, true);
            ShowWhatIsOn();
        }
        else if (result == PropUseType.NoSpace)
        {
            Toast("kzone_personalspace_knapsack_toast_noposition");
        }
        else if (result == PropUseType.LoadAssetFailure)
        {
            Toast("global_toast_server_popup_error");
        }
        // Reached for every result; those without a branch above only lose their loading mark.
        RefreshCells();
    }

    /// <summary>The room's mode does it, and tells the server.</summary>
    void OnBtnClearClickRoom()
    {
        if (RoomTool.GetRoomAvatarView(Room.SpaceId) == null)
            return;
        // The marks come off before the broadcast, while the things can still be looked up by
        // their ids.
        foreach (string id in RoomTool.GetOwnFurnitureID(Me))
            if (RoomMgr.Instance.ECSRoomWorld.GetCFurnitureData(id, Room.SpaceId)?.FurnitureInfo is { } thing)
                _GetItemByAssetId(thing.asset_id)?.SetUsedObject(id, false);
        Messenger.Broadcast(MsgType.ClearKnapsakProp);
        _currentSelectItem = null;
        foreach (var button in (Button[])[viewRef.BtnSwitch, viewRef.BtnDetail, viewRef.BtnClear])
            button.SceneObject.SetActive(false);
        RefreshCells();
    }
}
