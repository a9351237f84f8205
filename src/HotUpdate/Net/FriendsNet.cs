/*
 * Asks the host for the local user's account state and for data on friends, and the server for the
 * account states of friends. Replies go through Read, which turns a failed or unreadable one into
 * null, so the methods here only check for null. The user's own state ends up in DataManager, that
 * of friends in AccountStateMgr. The class has no instance fields, so one request doesn't disturb
 * another.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

/// <summary>Friends as the host and the servers know them.</summary>
public class FriendsNet
{
    public const string FriendService = "FriendService";
    public const string ModifyFriendEvent = "FriendService.modifyFriend";
    public const string NativeAccountService = "NativeAccountService";
    public const string GetLocalUserInfoAction = "getLocalUserInfo";
    public const string GetFriendAccountStateUrl = "/friends/friends/friends/showfriendsstatus";

    public class GetFriendInfoParam
    {
        public List<string> userIds = [];
    }

    public void AddNativeEvent() { }

    public void RemoveNativeEvent() { }

    /// <summary>The task counts as done whatever the host answers.</summary>
    public void GetMyAccountState(GetMyAccountStateTask task)
    {
        var call = NativeManager.SendNativeService(NativeAccountService, GetLocalUserInfoAction);
        // Without a call no completion will come, so the task is closed here and doesn't wait for
        // ever.
        if (call == null)
        {
            task.Success = true;
            return;
        }
        call.completed += () =>
        {
            // A task asked to stop changes nothing, and its Success is left alone too.
            if (task.IsStopRequested)
                return;
            if (DataManager.GetMyAvatarInfo() is { } me && Read<LocalUserAccountStatus>(call) is { } status)
            {
                // Only 0 is translated by name. Other numbers are cast, so they have to agree with
                // the values of AccountState.
                me.accountState = status.user_status == 0 ? AccountState.Normal : (AccountState)status.user_status;
                YLog.Debug($"NativeAccountService-getLocalUserInfo: userStatus={status.user_status}");
                // Stored before the broadcast, so that listeners find the new state.
                DataManager.Instance.SetAvatarInfo(me);
                Messenger.Broadcast(MsgType.AvatarDataArrived, me.uid);
            }
            else
            {
                YLog.Error("NativeAccountService-getLocalUserInfo: null");
            }
            task.Success = true;
        };
    }

    /// <summary>Null for the callback when the host has nothing.</summary>
    public void GetFriendInfoFromNative(List<string> userIds, Action<List<GetFriendInfo>> callback)
    {
        // Null gives an empty list without asking the host, which callers can tell from the null
        // of a missing reply.
        if (userIds == null)
        {
            callback([]);
            return;
        }
        // The ids are copied, so a caller may change its own list afterwards.
        var call = NativeManager.SendNativeService(FriendService, "getFriendInfo", new GetFriendInfoParam { userIds = [.. userIds] });
        if (call == null)
        {
            callback(null);
            return;
        }
        call.completed += () =>
        {
            // This only logs. Read answers null for an invalid call, so the callback below still
            // runs, with null.
            if (!call.IsValid)
                YLog.Error("UnityImService error:" + call.Error.msg);
            // Null entries are dropped, which lets the lookup by id below read each friend without
            // a check.
            callback(Read<List<GetFriendInfo>>(call)?.FindAll(friend => friend != null));
        };
    }

    /// <summary>Null for a failure, and for a reply that can't be read.</summary>
    static T Read<T>(ServiceBusCaller.AsyncService call) where T : class
    {
        // Only JSON errors become null; other exceptions go on to the caller.
        try
        {
            return call.IsValid ? Json.Read<T>(Json.TextOf(call.Result)) : null;
        }
        catch (Newtonsoft.Json.JsonException e)
        {
            YLog.Error(e, "FriendsNet");
            return null;
        }
    }

    /// <summary>
    /// Looks for the id in the reply and doesn't just take the first entry. The callback gets null
    /// when there is no reply or the id isn't in it.
    /// </summary>
    public void GetFriendInfoFromNative(string userId, Action<GetFriendInfo> callback) =>
        GetFriendInfoFromNative([userId], friends => callback(friends?.Find(f => f.friends_userid == userId)));

    /// <summary>The user's own name for a friend goes first.</summary>
    public string GetFriendName(GetFriendInfo friend) =>
        friend == null ? null : string.IsNullOrEmpty(friend.notename) ? friend.nickname : friend.notename;

    public void GetFriendAccountStateMsg(string userId, Action<bool> callback)
    {
        // An empty id sends nothing, and the callback is not called.
        if (!string.IsNullOrEmpty(userId))
            CoroutineUtility.StartCoroutine(GetFriendAccountState(userId, callback));
    }

    /// <summary>
    /// The ids "7" and "9" are sent as "7,9,". A null or empty list sends nothing and doesn't call
    /// back.
    /// </summary>
    public void GetFriendsAccountStateMsg(List<string> userIds, Action<bool> callback)
    {
        // The server wants a comma behind each.
        if (userIds is { Count: > 0 })
            CoroutineUtility.StartCoroutine(GetFriendAccountState(string.Concat(userIds.Select(id => id + ",")), callback));
    }

    static IEnumerator GetFriendAccountState(string userIds, Action<bool> callback)
    {
        var call = HttpRequest.HttpGetRequest(GetFriendAccountStateUrl, new Dictionary<string, object> { ["friends_userids"] = userIds }, 10);
        if (call == null)
            yield break;
        yield return call;
        // An empty list counts as success. Only an unreadable reply or one without data is a
        // failure.
        var friends = Read<FriendsUserAccountStatus>(call)?.data?.Where(friend => friend != null).ToList();
        bool stored = friends != null;
        if (stored)
        {
            YLog.Debug($"FriendsNet | GetFriendAccountState {GetFriendAccountStateUrl} success ");
            // The states are stored before the callback runs, so it can already read them.
            foreach (var friend in friends)
                AccountStateMgr.Instance.SetAccountState(
                    friend.friends_userid, new AccountStateExtend { State = (AccountState)friend.friends_status, HasGetNew = true });
        }
        if (!stored)
            YLog.Error($"FriendsNet | GetFriendAccountState {GetFriendAccountStateUrl}");
        callback(stored);
    }
}
