/*
 * Tells the server who enters a room, leaves it, goes on stage, watches or decorates, and brings
 * the shown room in line with the replies. UserPostEnterOrOutRoom posts the event, and its answer
 * goes through ApplyEntry or ApplyExit, which change Store and, by way of RoomSyncFacade, the
 * avatars and furniture. Store.SpaceId decides whether such a reply still concerns the room on
 * screen. The smaller requests go through PostDirect and tell their callers whether the call was
 * valid. The builders at the end only make change records and send nothing.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using App;
using Newtonsoft.Json.Linq;
using Code = ServiceBusCaller.ErrorCode;

/// <summary>
/// Counting starts at 1, so Exit is 2 and Update is 3, and a default value of 0 is none of them.
/// </summary>
public enum RoomUserAction { Join = 1, Exit, Update }

public enum RoomUsePropType { None, NormalType }

// Coming, going, being on stage.
public partial class RoomNet
{
    // The server hears of these with what is done.
    public void PostDynamicInfo(string roomId, RoomUserAction action, RoomUsePropType usePropType, Action<bool> completion) { }
    public void PostCurrentRoomDynamicInfo(RoomUserAction roomUserAction, RoomUsePropType usePropType, Action<bool> callBack) { }

    const string KickOutKey = "RoomKickOutByMasterMsgKey", Enter = "enter";

    /// <summary>To be in the room, or out of it: what came last counts.</summary>
    Lifetime presence;

    /// <summary>
    /// <paramref name="postType"/> is "enter" or "out". With <paramref name="getData"/> nothing of the reply is applied.
    /// No call back when another room is shown by then.
    /// </summary>
    public void UserPostEnterOrOutRoom(
        string postType, string roomId, string target_user_id, int isStare, Action<bool, Code> callBack,
        int timeOut = 0, bool getData = false)
    {
        if (string.IsNullOrEmpty(roomId))
        {
            callBack?.Invoke(false, Code.UserAction);
            return;
        }
        var parameters = new Dictionary<string, object>
        {
            ["event_type"] = postType, ["space_id"] = roomId, ["is_stare"] = isStare, ["timeout_enter"] = timeOut,
            ["target_user_id"] = target_user_id,
        };
        // Done before the branch, so that "out" takes the place of an earlier "enter" as well.
        // Only "enter" is asked on this new lifetime; "out" gets one of its own, which doesn't
        // hang on the visit.
        var wish = visit.Instead(ref presence);
        if (postType == Enter)
            wish.Ask<JToken>(Us + "mile/enter_out", parameters, Take, again: true);
        else
            // Also when the visit is over by then.
            new Lifetime().Ask<JToken>(Us + "mile/enter_out", parameters, Take);

        void Take(Answer<JToken> answer)
        {
            // The shown room can change while the request is under way. Applying the reply then
            // would put one room's avatars and furniture into another.
            if (roomId != Store.SpaceId)
                return;
            // The reply is read as a different type for each event, and one that can't be read
            // changes nothing, though callBack still hears that the answer was good. With "enter"
            // and a timeOut of 1 the entry counts as coming back after a timeout.
            if (!getData && answer.IsGood && postType == Enter && Read<UserExitRoomMsgData>(answer.Value) is { } entered)
                ApplyEntry(entered, roomId, timeOut == 1);
            else if (!getData && answer.IsGood && postType == "out" && Read<UserOutRoomMsgData>(answer.Value) is { } left)
                ApplyExit(left, roomId);
            // Comes after the reply is applied, so the caller already finds the changed store. A
            // failed request ends here, too, with its error code.
            callBack?.Invoke(answer.IsGood, answer.Error.code);
        }
    }

    /// <summary>
    /// Clears the place before it is taken: whoever had to go off stage is removed from the scene
    /// and listed as off stage, with the things that go along, and only then is the new avatar
    /// added. Without off_stage_info only that last step is done.
    /// </summary>
    static void GoOnStage(UserExitRoomMsgData reply, string spaceId)
    {
        if (reply.off_stage_info is { } gone)
        {
            RefreshAvatars(gone.affect_avatar_infos, spaceId);
            RoomSyncFacade.RefreshFurniture(gone.affect_furn_list, spaceId, true);
            RoomSyncFacade.RemoveFurniture(gone.remove_furn_list, spaceId);
            if (gone.off_stage_avatar_info is { } leaver)
            {
                RoomSyncFacade.RemoveAvatar(leaver.userid);
                Store.AddOffStageInfos(leaver);
            }
        }
        RoomSyncFacade.AddAvatar(reply.user_avatar_info, reply.room_user_info, null, true);
    }

    static void ApplyEntry(UserExitRoomMsgData reply, string spaceId, bool isBackAfterTimeout)
    {
        bool isOnStage = reply.on_stage == 1;
        // Skipped when the one who enters owns the room. With no room info in the store the
        // comparison is null != true, so the entry is applied as for a guest.
        if (reply.user_avatar_info is { } avatar && Store.GetRoomInfo<RoomInfoNew>()?.IsRoomOwnerByUserId(avatar.userid) != true)
        {
            RoomUtil.UpdateInteractionFlowerInfo(reply.space_opt_res, true);
            // Before GoOnStage, so that the avatar is added to the room that came with the reply
            // and not to the one being replaced.
            if (isBackAfterTimeout && reply.space_info is { } room)
                RoomSyncBase.ReplaceRoom(Store, room);
            if (isOnStage)
                GoOnStage(reply, spaceId);
        }
        if (isOnStage)
            return;
        Store.AddOffStageInfos(reply.off_stage_avatar_info);
        UIManager.Instance.ShowMessageWithKey("mine_kzone_toast_fullofavatar");
    }

    static void ApplyExit(UserOutRoomMsgData reply, string spaceId)
    {
        // Whoever wasn't on stage has no avatar to take away: only the entry in the off stage list
        // goes, and the furniture is left as it is.
        if (reply.on_stage != 1)
        {
            if (reply.off_stage_avatar_info is { } watcher)
                Store.RemoveOffStageInfos(watcher.userid);
            return;
        }
        string me = DataManager.GetMyUid();
        // An owner's leaving changes nothing in the scene, and neither does a reply that finds no
        // room in the store.
        if (Store.GetRoomInfo<RoomInfoNew>() is not { } room || room.IsRoomOwnerByUserId(me))
            return;
        RoomSyncFacade.RemoveFurniture(reply.remove_furn_list, spaceId);
        RoomSyncFacade.RefreshFurniture(reply.affect_furn_list, spaceId, true);
        // A roommate's avatar stays behind when its user goes. If the user isn't found in the
        // room, the left side is null, which also differs from 1, so the removal is still asked
        // for.
        if (room.FindUserAvatarInfo(me)?.IsRoommate != 1)
            RoomSyncFacade.RemoveAvatar(me);
        RefreshAvatars(reply.affect_avatar_infos, spaceId);
    }

    static void RefreshAvatars(List<UserAvatarInfo> avatars, string spaceId)
    {
        foreach (var avatar in avatars ?? [])
            RoomSyncFacade.RefreshAvatar(avatar, spaceId);
    }

    /// <summary>The user's avatar goes on stage at a thing, or off it.</summary>
    public void RoomAvatarEnterOrExit(string eventType, string space_id, string furntiureId, Action<bool> callBack) => PostDirect(
        Us + "mile/member_change", new() { ["event_type"] = eventType, ["space_id"] = space_id, ["furn_id"] = furntiureId }, call =>
        {
            if (!call.IsValid)
            {
                UIManager.Instance.ShowMessageWithKey("mine_kzone_toast_fullofavatar");
                // A refusal brings a room along in its result, and the scene is set from that;
                // when the shown room has no sync, this step is left out.
                CurrentSync?.SetRoomDataAndReloadRoom(call.Result, false);
            }
            else
            {
                if (eventType == Enter)
                    RoomUtil.AvatarEnterRoomMsgDataResponse(Json.TextOf(call.Result), space_id);
                else
                    RoomUtil.AvatarExitRoomMsgDataResponse(Json.TextOf(call.Result), space_id);
                Messenger.Broadcast<IRoomInfo>(MsgType.RoomStaticInfoUpdate, null);
            }
            callBack?.Invoke(call.IsValid);
        });

    /// <summary>Watching from home.</summary>
    public void UserPostStareOrCancleStare(int postType, string spaceId, Action<bool> callBack)
    {
        if (!string.IsNullOrEmpty(spaceId))
            PostDirect(Us + "mile/stare_at", new() { ["space_id"] = spaceId, ["stare_type"] = postType }, call =>
                callBack?.Invoke(call.IsValid));
    }

    /// <summary>Of two owners only one decorates at a time.</summary>
    public void OnPostRoomDecoratingSet(string spaceId, int decorating, Action<bool> callBack)
    {
        // Other kinds of room need no turn-taking, so the answer is yes at once and the server
        // isn't asked.
        if (Store.RoomType != RoomType.CoupleRoom)
            callBack?.Invoke(true);
        else if (!string.IsNullOrEmpty(spaceId))
            PostDirect(Us + "mile/decorating_set", new() { ["space_id"] = spaceId, ["decorating"] = decorating }, call =>
            {
                if (callBack == null)
                    return;
                callBack(call.IsValid);
                ShowError(call.Error);
                if (call.Error.code == Code.RoomIsDecrating)
                    UIManager.Instance.ShowMessageWithKey("mine_kzone_toast_beingdecorated");
            });
    }

    /// <summary>Between one's own room and the couple's.</summary>
    public void OnPostSpaceSwitch(int switchType, Action<bool> callBack) =>
        PostDirect(Us + "mile/space_switch", new() { ["switch_to"] = switchType }, call =>
        {
            if (callBack == null)
                return;
            callBack(call.IsValid);
            ShowError(call.Error);
        });

    /// <summary>
    /// Has to be run as a coroutine: merely calling it sends nothing. The outcome is only logged,
    /// so a failed call doesn't reach whoever started it.
    /// </summary>
    public IEnumerator _addRoomVisitRecord(string friendUid)
    {
        var call = HttpRequest.HttpPostRequest("api/userspace/visitor/addrecord", new { friend_userid = friendUid }, TimeoutSeconds);
        yield return call;
        YLog.Debug($"visit of {friendUid} noted: {call?.IsValid}");
    }

    /// <summary>The owner has shown the user out; null when not.</summary>
    public RoomKickOutMessage GetKickOutMessage() => LocalStorage.GetObject<RoomKickOutMessage>(KickOutKey);

    public void ClearKickOutMessage() => LocalStorage.SetObject(KickOutKey, null);

    // Changes for the others in the room; these only make them.
    public PostDynamicData PostDynamicData2Server_AddInteractHeld(string uid, string interactedIed) => Interacts(new()
    {
        userid = uid, interact_type = PostInteractStaticFurniture.Holds, hold_with = new() { [interactedIed] = new() },
    });

    /// <summary>
    /// Both numbers are ints and easily swapped: the animation comes first, then the position. An
    /// animId of 3 and a posIndex of 1 become anim index 3 and pos index 1 under the furniture's
    /// id.
    /// </summary>
    public PostDynamicData PostDynamicData2Server_AddInteractSeat(string uid, string interactedId, int animId, int posIndex) =>
        Interacts(new()
    {
        userid = uid, interact_type = PostInteractStaticFurniture.Interacts,
        interacted_by = new()
        {
            [interactedId] = new() { interact_furniture_pos_index = posIndex, interact_furniture_anim_index = animId },
        },
    });

    static PostDynamicData Interacts(PostInteractStaticFurniture data) =>
        new() { opt_type = (int)RoomDataSyncType.AvatarInteractFurniture, opt_data = data };
}
