using System;
using System.Collections.Generic;
using App.Common.Localization;
using DovFramework;
using HotUpdate.FrameWork.Utility;
using Newtonsoft.Json.Linq;
using Code = ServiceBusCaller.ErrorCode;
using HttpUtility = DovFramework.HttpUtility;

// A room comes from the server and goes back.
public partial class RoomNet
{
    public const string MaxSpaceCountConfID = "kivoro_u3d_max_space_count";

    /// <summary>
    /// Into the store. <paramref name="formHomePage"/> is 1 for the first load and 0 for a reload. Tells: it is the room being shown;
    /// it was readable; code and message of a refusal; the room, which may come with a refusal, too.
    /// </summary>
    public void GetUserRoomMsgV_New(
        string uid, string tarSpaceId, int formHomePage, Action<bool, bool, Code, string, RoomInfoReceiveMsg> action)
    {
        var world = World;
        GetSpaceData(uid, tarSpaceId, formHomePage, reply =>
        {
            // Another room has been opened since: it keeps its own data.
            if (World != world)
                return;
            var error = reply.Async.Error;
            bool success = reply.Success;
            var room = Store.SetRoomInfoV_New(success ? reply.ResultStr : reply.ResultErrorStr);
            if (success && room == null)
                action?.Invoke(false, false, Code.Unknown, null, null);
            else
                action?.Invoke(
                    success && room.space_info.SpaceId == DataManager.Instance.CurRoomSpaceId, true, error.code, error.msg, room);
        });
    }

    /// <summary>Before the room has a scene: <see cref="DataManager"/> keeps what came. An empty answer: nothing was asked.</summary>
    public RequestResult GetUserRoomMsgV_New_2(string uid, string tarSpaceId, int formHomePage, Action<bool> callBack) =>
        GetSpaceData(uid, tarSpaceId, formHomePage, reply =>
        {
            var room = reply.Success ? Read<RoomInfoReceiveMsg>(reply.ResultStr) : null;
            if (room == null)
                YLog.Error($"GetUserRoomMsgV_New_2 {reply.Async.Error.code}");
            DataManager.Instance.RoomInfoReceiveMsg = room;
            DataManager.Instance.ErrorRoomInfoReceiveMsg = room != null ? null : Read<RoomInfoReceiveMsg>(reply.ResultErrorStr);
            callBack?.Invoke(room != null);
        });

    /// <summary>The room as the server has it, for a screen that may show something else.</summary>
    public void FetchRoom(string uid, string spaceId, Action<JToken> back) => FetchRoom(visit, uid, spaceId, answer =>
    {
        if (answer.IsGood)
            back(answer.Value);
    });

    public void FetchRoom(Lifetime life, string uid, string spaceId, Action<Answer<JToken>> then) =>
        life.Fetch(Us + "mile/get_space_data", new { target_user_id = uid, from_space_id = spaceId ?? "", from = 0 }, then);

    // A reply without a result counts as one that can't be read, or the room would load for ever.
    static RequestResult GetSpaceData(string uid, string spaceId, int from, Action<RequestResultCallBackParams> answer)
    {
        if (string.IsNullOrEmpty(uid))
            return default;
        var query = new Dictionary<string, object> { ["target_user_id"] = uid, ["from_space_id"] = spaceId ?? "", ["from"] = from };
        var call = Get(Us + "mile/get_space_data", query, answer);
        if (call != null)
            call.completed += () =>
            {
                if (call.IsValid && Json.TextOf(call.Result) == "")
                    answer(new() { Success = true, Async = call });
            };
        return new() { ResultAction = answer };
    }

    /// <summary>Tells of failures only.</summary>
    public void GetUserRoomMsgV2(string uid, long timeStamp, int userCode, Action<bool, bool> action)
    {
        if (!string.IsNullOrEmpty(uid))
            Get("/api/userspace/user/homev3", new() { ["userid"] = uid, ["space_update_at"] = timeStamp }, reply =>
            {
                if (!reply.Success)
                    action?.Invoke(false, true);
            });
    }

    Lifetime cubesAsked, configAsked, priceAsked;

    /// <summary>How many cubes the room may have, for whoever hears <see cref="MsgType.SpaceCountChange"/>.</summary>
    public void GetCubeMsg(string uid, string spaceId) => GetCubeMsg(visit.Instead(ref cubesAsked), uid, spaceId, success =>
    {
        if (success)
            Messenger.Broadcast(MsgType.SpaceCountChange);
    });

    /// <summary>Until the server tells, as many as are known, or else as it has.</summary>
    public void GetCubeMsg(Lifetime life, string uid, string spaceId, Action<bool> action)
    {
        var store = World?.GetCRoomDataModuleData(spaceId)?.RoomDataModule;
        if (!string.IsNullOrEmpty(uid))
            life.Fetch<string>(Us + "room/infov1", new { userid = uid, space_id = spaceId }, answer =>
            {
                bool success = answer.IsGood && Take(answer.Value, text => store?.SetCubeInfo(text));
                if (!success && store is { CubeInfoMsg: null } or { IsCubeInfoOld: true })
                    store.SetCubeInfoDefault();
                action(success);
            });
    }

    /// <summary>It is wanted for as long as a room is open.</summary>
    /// <param name="action">Hears whether it is there: no, perhaps, and then yes.</param>
    public void GetDynamicConfigMsg(string confID, Action<bool> action) => visit.Instead(ref configAsked).Fetch<string>(
        "common/setting/config/dynamic", new { conf_id = confID }, answer => action(answer.IsGood && Take(answer.Value, RoomMgr.Instance.SetDynamicConfigMsg)));

    /// <summary>Guides and tips that have been seen there.</summary>
    public void GetRoomExtraDataMsg(string userid, Action<RoomExtraData> onSuccess, Action onFailed)
    {
        var wait = HttpUtility.CommonHttpPostRequest<RoomExtraData>(Us + "mile/get_extra_get", new() { ["space_id"] = userid });
        wait.completed += () =>
        {
            if (wait.IsValid)
                onSuccess?.Invoke(wait.Result);
            else
                onFailed?.Invoke();
        };
    }

    /// <summary>By which everybody places the same creatures. Calls back on success only.</summary>
    public void GetPlimmoSeed(string spaceid, Action<PlimmoSeedMsg> callback) =>
        Get(Us + "mile/plimmo_seed", new() { ["space_id"] = spaceid }, reply =>
        {
            if (!reply.Success || Read<PlimmoSeedMsg>(reply.ResultStr) is not { } seed || Store.SpaceId is { Length: > 0 } here && here != spaceid)
                return;
            try
            {
                Store._plimmoSeedMsg = seed;
                callback?.Invoke(seed);
                SeedCreatures(unchecked((int)seed.seed));
            }
            catch (Exception e)
            {
                YLog.Error(e, "GetPlimmoSeed");
            }
        });

    // Written where the creatures are.
    static partial void SeedCreatures(int seed);

    const string Gone = "mine_kzone_toast_nozone";

    /// <summary>Saves the decoration. The room becomes what the server made of it, also after a refusal.</summary>
    public void PostRoomMsg(Action<bool> action)
    {
        var room = CloneUtility.DeepCopyWithJsonConvert(Store.GetRoomInfo<RoomInfoNew>());
        if (room == null)
        {
            YLog.Error("PostRoomMsg: no room");
            action?.Invoke(false);
            return;
        }
        ProcessServerData(room);
        room.DataVersion = RoomConst.DataVersion;
        var (sync, store) = (CurrentSync, Store);
        if (store.GivenUpWeather is { } stick)
            CancleInteractiveProps(store.SpaceId, stick.object_id, stick.asset_id, null);
        Post(Us + "mile/save_decoration", new RoomInfoSendMsg { RoomInfoNew = room, SpaceId = store.SpaceId }, reply =>
        {
            var call = reply.Async;
            SettleHarvestTips();
            bool isUnsaved = false;
            if (!call.IsValid && call.Error.msg == Gone)
            {
                // The two have parted: each is at home in a room of their own.
                store.SetSaved();
                UIManager.Instance.ShowMessageWithKey(Gone);
                action?.Invoke(false);
                if (store == Store)
                    Messenger.Broadcast<string>(MsgType.SwitchRoomTypeDone, null);
                return;
            }
            if (call.Result is JObject result && result["space_info"] is JObject)
            {
                store.SetSaved();
                sync?.SetRoomDataAndReloadRoom(result, false);
            }
            else if (isUnsaved = CanSaveAgain(sync))
            {
                // Nothing is known of the server's room: people come back into this one.
                store.BringFriendsBack();
                RoomResMgr.Instance.RefreshRoom(Store.SpaceId);
                Messenger.Broadcast(MsgType.RefreshRoomFriendUI);
            }
            if (call.IsValid)
                TellHost("Space_Build", new { user_id = DataManager.GetMyUid() });
            else if (call.Error.code == Code.SaveDecoration_ObjectIdError && sync == CurrentSync)
                ShowRetractedItem();
            else if (isUnsaved)
                RoomResMgr.Ask(UIType.CommonConfirmPanel2, "room_unsaved_title", "room_unsaved_text", "room_unsaved_again", "room_unsaved_later", () =>
                {
                    if (CanSaveAgain(sync))
                        PostRoomMsg(action);
                });
            else
                // Decorated anew, it is saved at the end of that.
                UIManager.Instance.ShowMessageWithKey(
                    store.IsUnsaved && store == Store ? "room_unsaved_title" : "backend_toast_public_unknown_error");
            action?.Invoke(call.IsValid);
        });
    }

    // Still there, and not being decorated anew.
    static bool CanSaveAgain(RoomSyncBase sync) => sync != null && sync == CurrentSync && !Store.HasRoomBackupData();

    static void SettleHarvestTips()
    {
        Settle(ref RoomDiskCacheHelper.TempIsShowNoSeedHarvestTip, ref RoomDiskCacheHelper.IsShowNoSeedHarvestTip);
        Settle(ref RoomDiskCacheHelper.TempIsShowSeedHarvestTip, ref RoomDiskCacheHelper.IsShowSeedHarvestTip);

        static void Settle(ref bool isPending, ref bool isShown)
        {
            if (isPending)
                isPending = isShown = false;
        }
    }

    void ShowRetractedItem()
    {
        string nameKey = Store.PersonalRoomData?.PutFailedItemNameKey;
        string content = LanguageManager.Instance.GetStringForKey("kzone_personalspace_myspace_popup_content_prop");
        if (!string.IsNullOrEmpty(nameKey))
            content = content.Replace("%s", LanguageManager.Instance.GetStringForKey(nameKey));
        UIManager.Instance.ShowUI(UIType.CommonConfirmPanel2, KivoroFramework.CommonConfirmPanel2.PanelType.OK,
            "kzone_personalspace_myspace_popup_title_propretract", content, (Action)(() => PostRoomMsg(null)), null,
            "global_popupbutton_general_center_known");
    }

    static RoomSyncBase CurrentSync => World?.GetCRoomSync(Store.SpaceId)?.RoomSyncModuel;

    public void PostRoomPlimmoSaveMsg(List<PlimmoInfo> allPlimmoInfos, Action<bool> action) =>
        Post(Us + "mile/plimmo_save", new RoomSavePlimmoMsg { SpaceId = Store.SpaceId, PlimmoInfos = allPlimmoInfos }, reply =>
            action?.Invoke(reply.Success));

    public ICallbackWaitResult<JToken> UpdateSpaceTemplateImage(
        string spaceId, string thumbPath, RoomInfoNew userSpaceSend, Dictionary<string, string> objectInfo) =>
        HttpUtility.CommonHttpPostRequest<JToken>("api/proxy/economy-go/userspace/update", new()
        {
            ["space_id"] = spaceId, ["thumb_path"] = thumbPath, ["user_space"] = userSpaceSend, ["object_info"] = objectInfo,
        });

    /// <summary>Calls back once they are there.</summary>
    public void GetPaletteColorMsg(Lifetime life, Action action) => life.Fetch<string>(Us + "color/list", new { space_id = Store.SpaceId }, answer =>
    {
        if (answer.IsGood && Take(answer.Value, Store.SetPaletteColor))
            action();
    });

    public void PostPaletteColorAddMsg(ColorAdd color, Action<bool> action) => Post(Us + "color/add", color, reply =>
    {
        var added = reply.Success ? Read<ColorIdMsg>(reply.ResultStr) : null;
        if (added != null)
            Store.AddCollectColor(new() { Color = color.color, Id = added.id });
        action?.Invoke(added != null);
    });

    /// <summary>The colour goes even when the server refuses.</summary>
    public void PostPaletteColorDeleteMsg(long colorIndex, Action<bool> action) =>
        Post(Us + "color/delete", new ColorIdMsg { id = colorIndex, space_id = Store.SpaceId }, reply =>
        {
            bool success = reply.Success;
            Store.DeleteCollectColor(colorIndex);
            action?.Invoke(success);
        });

    /// <summary>What one more cube costs.</summary>
    public void GetSkuRoomMsg() => GetSkuRoomMsg(visit.Instead(ref priceAsked), static _ => { });

    public void GetSkuRoomMsg(Lifetime life, Action<bool> action) => life.Fetch<string>(
        "api/proxy/economy-go/asset/getskuroom", null, answer => action(answer.IsGood && Take(answer.Value, Store.SetSkuRoomInfo)));
}
