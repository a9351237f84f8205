/*
 * Talks to the server about planting, seeds, pollen and what a room's flowers yield. Saving sends
 * the flowers of the stored room and, if the reply is for the room still in the store, merges it
 * through TakeGarden, which then tells the UI by broadcasts. The other calls leave the result to
 * their caller: those with a Lifetime call back, those returning an ICallbackWaitResult are waited
 * on. Polling one cube's flowers keeps a lifetime per cube in flowersAsked, so that a new question
 * replaces the former one.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using DovFramework;
using Newtonsoft.Json.Linq;

// The garden and what the room earns.
public partial class RoomNet
{
    /// <summary>
    /// Saves the flowers as they stand in the stored room. The action hears false for a refusal or
    /// an unreadable reply, and true once the server's reply could be read.
    /// </summary>
    public void PostSaveFlowerMsg(Action<bool> action, bool isFromGuide)
    {
        // Without room info or flowers this is an empty list, and the post still goes out.
        var flowers = CloneUtility.DeepCopyWithJsonConvert(Store.GetRoomInfo<RoomInfoNew>())?.Flowers ?? [];
        var body = new FlowerInfoSendMsg
        {
            flowers = [.. flowers.Select(f => new SaveFlowerMsg(f))], space_id = Store.SpaceId, guide_mature = isFromGuide ? 1 : 0,
        };
        Post(Us + "flower/save", body, reply =>
        {
            if (!reply.Success)
            {
                ShowError(reply.Async.Error);
                action?.Invoke(false);
                return;
            }
            var saved = Read<FlowerInfoReceiveMsg>(reply.ResultStr);
            // The user may have changed rooms while waiting. A reply for another room is then not
            // merged, but the action still hears true, because the save itself went through.
            if (saved != null && saved.space_id == Store.SpaceId)
                TakeGarden(saved);
            action?.Invoke(saved != null);
        });
    }

    static void TakeGarden(FlowerInfoReceiveMsg saved)
    {
        if (Store.PersonalRoomData is { } room)
        {
            room.flower_score_upgrade_tip = saved.flower_score_upgrade_tip;
            Messenger.Broadcast(MsgType.RefreshFlowerScoreUpTip);
            // Flowers are replaced only by a newer reply: if the room is stamped 100, a reply
            // stamped 101 is taken and one stamped 100 is not. The score tip above is taken from
            // either, and the toast about seeds belongs to the newer case alone.
            if (room.get_space_timestamp < saved.get_space_timestamp)
            {
                (room.FlowerInfos ??= new()).flower_detail_new = saved.change_flower;
                if (saved.add_seed_list is { Count: > 0 })
                    UIManager.Instance.ShowMessageWithKey("mine_kzone_flowers_toast_flowerstoseeds");
            }
        }
        // Outside both conditions, so the panel closes and the energy bubble refreshes even when
        // there was no room data or the reply was older.
        UIManager.Instance.CloseUI(UIType.RoomFurniturePanel);
        Messenger.Broadcast(MsgType.RefreshRoomEnergyBubble);
    }

    /// <summary>Once it is known.</summary>
    public void GetFlowerConfig(Lifetime life, Action<FlowerConfigResponse> action) => FetchKnown(life, "flower/config", null, action);

    /// <summary>
    /// Hands on the whole answer, so the caller has to tell a refusal or a not yet known one from a
    /// good one; GetFlowerConfig spares its caller that.
    /// </summary>
    public void GetBeginnerFlowerSeedList(Lifetime life, Action<Answer<BeginnerFlowerSeedListResponse>> then) => life.Fetch(Us + "flower/primary_list", null, then);

    public ICallbackWaitResult<JObject> SelectBeginnerFlowerSeed(string assetId) =>
        HttpUtility.CommonHttpGetRequest<JObject>(Us + "flower/init_gift", new() { ["asset_id"] = assetId });

    /// <summary>The user's own seeds, a page at a time.</summary>
    public void GetFlowerOwnList(Lifetime life, int type, string lastID, Action<Answer<FlowerInfo>> then) =>
        life.Fetch(Us + "flower/own_list", new { last_id = lastID ?? "", type }, then, byPost: true);

    /// <summary>All kinds of flowers, and which of them the user has had.</summary>
    public ICallbackWaitResult<JObject> GetFlowerHandbook(string lastId) =>
        HttpUtility.CommonHttpGetRequest<JObject>(Us + "flower/handbook", new() { ["last_id"] = lastId ?? "" });

    /// <summary>
    /// Posts only the room's id and shows no error itself; the caller reads the outcome from what
    /// it waits on.
    /// </summary>
    public ICallbackWaitResult<JObject> PickFlower(string spaceID) =>
        HttpUtility.CommonHttpPostRequest<JObject>(Us + "prop/click", new() { ["space_id"] = spaceID });

    /// <summary>
    /// Reads a page of pollen and changes nothing, unlike the overload below, which posts. A null
    /// lastID is sent as "", as for the first page.
    /// </summary>
    public void PollenCrafting(Lifetime life, string lastID, Action<Answer<PollenInfo>> then) =>
        life.Fetch(Us + "flower/pollen", new { last_id = lastID ?? "", type = 0 }, then);

    /// <summary>Makes a seed of pollen.</summary>
    public ICallbackWaitResult<JObject> PollenCrafting(string assetID, long haveNum) =>
        HttpUtility.CommonHttpPostRequest<JObject>(Us + "flower/pollen_change", new() { ["asset_id"] = assetID, ["have_num"] = haveNum });

    /// <summary>Everything that has withered begins anew.</summary>
    public void PlantAgain(string spaceId, Action<bool> callBack) =>
        Post(Us + "flower/plant_again", new { space_id = spaceId }, reply => callBack(reply.Success));

    /// <summary>By cube.</summary>
    readonly Dictionary<int, Lifetime> flowersAsked = [];

    /// <summary>How the flowers of one cube are by now. Nothing is taken over without a callback.</summary>
    public void OnPostFlowerBatchGet(string spaceId, int spaceIndex, Action<bool> callBack)
    {
        if (string.IsNullOrEmpty(spaceId) || callBack == null)
            return;
        // A dictionary entry can't be passed by ref, hence the local. Instead gets the former
        // lifetime and its result is stored for the next call, so asking again about cube 2
        // replaces the entry of cube 2 and leaves cube 3 alone.
        var asking = flowersAsked.GetValueOrDefault(spaceIndex);
        flowersAsked[spaceIndex] = visit.Instead(ref asking);
        asking.Fetch<InterActionResultMsg>(Us + "flower/batch_get", new { space_id = spaceId, block_index = spaceIndex }, answer =>
        {
            // Runs before the flower info is updated, so the callback can't read the new state
            // yet. An answer that is still unknown gives false as well, but shows no error.
            callBack(answer.IsGood);
            if (answer.IsGood)
                RoomUtil.UpdateInteractionFlowerInfo(answer.Value, true);
            else if (!answer.IsUnknown)
                ShowError(answer.Error);
        }, byPost: true);
    }

    /// <summary>Once it is known.</summary>
    public void GetCoupleSpaceConfig(Lifetime life, Action<CoupleSpaceConfigResponse> action) => FetchKnown(life, "mile/couple_space_guide_config", null, action);

    /// <summary>Once it is known.</summary>
    public void GetRoomBuffInfo(Lifetime life, string spaceId, Action<RoomData.GetBuffInfo> action) =>
        FetchKnown(life, "buff/get", new { space_id = spaceId }, action);
}
