/*
 * Reports users' online status to the host and asks it for theirs; nothing is cached here. The
 * single-user methods wrap their argument in a list and go through the list methods, so the
 * message format is set in one place. Empty input sends nothing, and a query then returns null
 * instead of a call.
 */
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

public class UserOnlineStatusInfo : OnlineStatus
{
    [JsonProperty("user_id", Order = -1)] public string UserId;
}

public static class UserOnlineStatusInfoExtension
{
    /// <summary>
    /// Works on a null status too: the result keeps the user id, with status and timestamp 0.
    /// </summary>
    public static UserOnlineStatusInfo CreateUserOnlineStatusInfo(this OnlineStatus status, string userId) =>
        new() { UserId = userId, Status = status?.Status ?? 0, Timestamp = status?.Timestamp ?? 0 };
}

/// <summary>The host keeps who is online.</summary>
public class OnlineStatusManager : Singleton<OnlineStatusManager>
{
    const string Service = "UserOnlineStatusService";

    public void UpdateOnlineStatus(List<UserOnlineStatusInfo> statuses)
    {
        if (statuses is { Count: > 0 })
            NativeManager.SendNativeService(Service, "post", new Dictionary<string, object> { ["online_status_list"] = statuses });
    }

    public void UpdateOnlineStatus(string userId, int onlineStatus, long timestamp)
    {
        // Without a user id nothing is sent; otherwise the list overload gets a list of one.
        if (!string.IsNullOrEmpty(userId))
            UpdateOnlineStatus([new() { UserId = userId, Status = onlineStatus, Timestamp = timestamp }]);
    }

    /// <summary>Null without anybody to ask about.</summary>
    public ICallbackWaitResult<List<UserOnlineStatusInfo>> GetOnlineStatus(List<string> userIds) => userIds is not { Count: > 0 }
        ? null
        : NativeManager.SendNativeService(Service, "query", new Dictionary<string, object> { ["user_ids"] = userIds })
            ?.MapResult((JToken answer) => Json.Read<List<UserOnlineStatusInfo>>(Json.TextOf(answer)), _ => null);

    /// <summary>
    /// Picks the entry with the same id from the answer, so the value is null when the host leaves
    /// this user out or no list could be had.
    /// </summary>
    public ICallbackWaitResult<UserOnlineStatusInfo> GetOnlineStatus(string userId) => string.IsNullOrEmpty(userId)
        ? null
        : GetOnlineStatus([userId])?.MapResult(all => all?.FirstOrDefault(status => status.UserId == userId));
}
