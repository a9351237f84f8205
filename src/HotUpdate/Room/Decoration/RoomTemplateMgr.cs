/*
 * Saves the present room as a look, refreshes a look's picture, and furnishes a room from a look.
 * Saving goes from the snapshot through TemplateFilterRoomInfo to the server. The other way,
 * UseTemplate fetches a look, and Use filters it, builds a room with GenerateRoomInfo, lets
 * TakeOver bring in the people, and fills the store before the state machine refreshes the view.
 * If the look needs an update, Use remembers its id in _updateSpaceId, which a later
 * UpdateTemplate reads and clears. Saving and updating share _callback.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;

/// <summary>Looks: whole rooms that somebody keeps, and uses again.</summary>
public partial class RoomTemplateMgr : Singleton<RoomTemplateMgr>
{
    const string Failed = "settings_setting_default_toast_operationfailed";

    /// <summary>
    /// Set when a save or an update starts, and read when its result is there: true with an empty
    /// text, or false with the reason.
    /// </summary>
    Action<bool, string> _callback;

    /// <summary>Its picture is out of date.</summary>
    string _updateSpaceId = "";

    static RoomDataModule Store => DataManager.Instance.RoomDataModule;
    static RoomNet Net => NetManager.Instance.RoomNet;

    public void SetUpdateTemplateTask(string spaceId) => _updateSpaceId = spaceId;

    /// <summary>Hands over where the picture lies; an empty text without one.</summary>
    public void OpenSnapshot(Action<string> callback) => InnerSnapshotMgr.Instance.SnapshotWithMainCamera(
        InnerSnapshotMgr.SnapshotType.RoomSave, ImageRequest.RoomSaveTemplate, picture => callback(picture?.ServerImagePath ?? ""));

    static string FailedText => LanguageManager.Instance.GetStringForKey(Failed);

    /// <summary>Keeps the room as it is now.</summary>
    public void GenerateTemplate(Action<bool, string> callback)
    {
        _callback = callback;
        OpenSnapshot(picture =>
        {
            // Nothing is sent without a picture, nor if the store's room isn't a RoomInfoNew, for
            // which the filter returns null.
            if (string.IsNullOrEmpty(picture) || TemplateFilterRoomInfo(Store.RoomInfo) is not { } room)
            {
                _callback?.Invoke(false, FailedText);
                return;
            }
            BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageDecorate").SetCard("save_space_card")
                .SetParam("product_id", string.Join(",", room.GetAllAssetIds())));
            Net.SaveSpaceMatchToServer(GetRoomData(room, picture, room.GetObjectInfos()), (id, thumb) =>
            {
                Messenger.Broadcast(MsgType.AddNewSpaceItem, (id, thumb));
                _callback?.Invoke(true, "");
            }, error => _callback?.Invoke(false, error));
        });
    }

    /// <summary>The remembered look gets a new picture, and the room's content.</summary>
    public void UpdateTemplate(Action<bool, string> callback)
    {
        // No look is waiting, which counts as success: no snapshot is taken and the server isn't
        // asked.
        if (string.IsNullOrEmpty(_updateSpaceId))
        {
            callback?.Invoke(true, "");
            return;
        }
        _callback = callback;
        OpenSnapshot(picture =>
        {
            if (string.IsNullOrEmpty(picture) || Store.GetRoomInfo<RoomInfoNew>() is not { } room)
            {
                End(false, FailedText);
                return;
            }
            var wait = Net.UpdateSpaceTemplateImage(_updateSpaceId, picture, room, room.GetObjectInfos());
            wait.completed += () => End(wait.IsValid, wait.IsValid ? "" : wait.Error);
        });

        void End(bool success, string text)
        {
            // Cleared after a failure, too, so another UpdateTemplate does nothing until an id is
            // set again. It comes before the callback, so an id set in there survives.
            _updateSpaceId = "";
            _callback?.Invoke(success, text);
        }
    }

    public void DeleteTemplate(string spaceId, Action callback) => Net.DelSpaceAssetFromServer(spaceId);

    public static MatchRoomInfoSendMsg GetRoomData(RoomInfoNew room, string picture, Dictionary<string, string> objects) =>
        new() { thumb_path = picture, user_space = room, object_info = objects };

    /// <summary>A copy without people, what they brought, and what lies below the floor.</summary>
    public static RoomInfoNew TemplateFilterRoomInfo(IRoomInfo info)
    {
        if (info is not RoomInfoNew room)
            return null;
        // A deep copy, so that the live room keeps its people and furniture while this one is cut
        // down.
        var copy = CloneUtility.DeepCopyWithJsonConvert(room);
        var brought = (copy.UserAvatarInfos ?? []).SelectMany(a => a.OwnFurnitureID ?? []).ToHashSet();
        // Floor level stays: y = 0 is kept, y = -1 goes. The brought ids had to be collected
        // before the avatars are emptied below, as they come from the avatars' OwnFurnitureID.
        copy.AllFurnitureInfos = [.. (copy.AllFurnitureInfos ?? []).Where(f => !brought.Contains(f.object_id) && f.Position.y >= 0)];
        foreach (var furniture in copy.AllFurnitureInfos)
            furniture.interacted_by = null;
        (copy.UserAvatarInfos, copy.OffStageAvatarInfos, copy.weather_stick) = ([], [], null);
        RoomNewDataUtil.CheckSpaceRealObjectId(copy);
        return copy;
    }

    /// <summary>Furnishes the room like a kept one. The server hears of it when the room is saved.</summary>
    public void UseTemplate(string spaceId, Action<bool> callback)
    {
        // Remembered now, since the user may be in another space when the reply comes.
        string here = Store.SpaceId;
        Net.GetSpaceMatchDetailFromServer(spaceId, look =>
        {
            // Whoever no longer decorates this room keeps theirs.
            bool isWanted = Store.SpaceId == here && Store.HasRoomBackupData();
            // The callback hears the answer before Use runs, so on true the store still holds the
            // old room.
            callback?.Invoke(isWanted);
            if (isWanted)
                Use(look);
        }, error =>
        {
            callback?.Invoke(false);
            UIManager.Instance.ShowReason(error);
        });
    }

    void Use(MatchRoomInfo look)
    {
        KeepAllowedOrnaments(look);
        look.SpaceInfo.FilterRoomIbjs(look.AssetInfoMap, look.IsSuit);
        var store = Store;
        // Needs the room that is still in the store, so it has to run before SetRoomInfo puts in
        // the new one.
        RoomRefreshResetState.TellFree(store.RoomInfo);
        var room = GenerateRoomInfo(look);
        RoomNewDataUtil.CheckSpaceRealObjectId(room);
        if (store.RoomInfo is { } current)
            TakeOver(store, current, room);
        // The version numbers copied from the look give way to the current one.
        room.DataVersion = room.MinCodeVersion = RoomConst.DataVersion;
        if (store.PersonalRoomData is { } data)
            (data.IsFromRoomTemp, data.OldToNew) = (true, look.OldToNew ? 1 : 0);
        RoomUtil.CheckRoomInfo(room);
        store.SetRoomInfo(room, store.PersonalRoomData?.UserInfos);
        if (look.NeedUpdate)
            _updateSpaceId = look.SpaceID;
        // Comes last, because the refresh is meant for the room that the store holds by now.
        // Without a world or a machine the data has changed all the same.
        if (RoomMgr.Instance.ECSRoomWorld?.GetCRoomStateMachine(store.SpaceId) is { } machine)
            machine.CurState = BaseRoomStateMachine.StateType.RoomRefreshUseTemplateState;
    }

    /// <summary>Some ornaments are for members. Those that were bought stay.</summary>
    static void KeepAllowedOrnaments(MatchRoomInfo look)
    {
        var store = Store;
        bool isMember = DataManager.GetMyModel().GetUserIsVip(out _);
        // An ornament can only go if its type is Vip or isn't found in the map. In a couple room
        // its owner then decides: with vip_type 0 it goes, with 1 it stays, and it also stays if
        // the owner isn't found. In a Personale room the present user's membership decides. Other
        // room types lose nothing.
        look.SpaceInfo.AllOrnamentInfos?.RemoveAll(o =>
            look.AssetInfoMap?.GetValueOrDefault(o.asset_id ?? "")?.Type is null or UICardOrItemType.Vip
            && (store.RoomType == App.RoomType.CoupleRoom ? store.PersonalRoomData?.GetRoomUserInfo(o.owner_userid) is { vip_type: not 1 }
                : store.RoomType == App.RoomType.Personale && !isMember));
    }

    // People stay, and what is theirs.
    static void TakeOver(RoomDataModule store, IRoomInfo current, RoomInfoNew room)
    {
        if (current is RoomInfoNew old)
            (room.PlimmoInfos, room.Flowers, room.UserIdsList) = (old.PlimmoInfos, old.Flowers, old.UserIdsList);
        (room.UserAvatarInfos, room.UserId) = (current.GetUserAvatarInfos(), store.RoomData?.GetSpaceId());
        // The first avatar may still list furniture that the new room lacks, and those ids are
        // taken off it. ToArray is needed because own shrinks inside the loop while the query
        // would still be reading it.
        if (room.UserAvatarInfos?.FirstOrDefault() is { OwnFurnitureID: { } own } owner)
            foreach (string id in own.Where(id => !room.AllFurnitureInfos.Exists(f => f.object_id == id)).ToArray())
            {
                owner.interacted_by?.Remove(id);
                own.Remove(id);
            }
        LinkPier(room.AllFurnitureOffRoom);
    }

    /// <summary>The first pier shows the first thing that stands outside.</summary>
    static void LinkPier(List<FurnitureInfoOutRoom> outside)
    {
        // Both searches start at the front and empty the links of what they pass, so linking has
        // to wait until both are done. With pier P, pier Q and statue S, the first stops at P; the
        // second clears P, Q and S and stops at S. Then P.ShowWith gets the key S, and S.ShowBy
        // the key P.
        var pier = UnlinkUntil(IsPier);
        var shown = UnlinkUntil(f => !IsPier(f));
        if (pier == null || shown == null)
            return;
        pier.ShowWith[shown.object_id] = null;
        shown.ShowBy[pier.object_id] = null;

        // A thing without a configuration isn't a pier, so it can be the one that is shown.
        static bool IsPier(FurnitureInfoOutRoom f) => RoomNewDataUtil.GetConf(f.asset_id)?.functionType == (int)FunctionType.Block;

        FurnitureInfoOutRoom UnlinkUntil(Predicate<FurnitureInfoOutRoom> found)
        {
            foreach (var thing in outside ?? [])
            {
                (thing.ShowWith, thing.ShowBy) = ([], []);
                if (found(thing))
                    return thing;
            }
            return null;
        }
    }
}
