/*
 * Gets a user's record over HTTP and hands it to a callback. GetAvatarInfo passes a reader to
 * Request, which parses the reply into a list; the first record then gets its note name from the
 * native side before the callback runs. Failures reach the callback as null.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

/// <summary>Fetches the records of users who are not known yet.</summary>
public class GroupChatNet : Singleton<GroupChatNet>
{
    const string Path = "api/proxy/user/info/getusersdress";
    const double Timeout = 10;

    /// <summary>A request that fails may tell so twice.</summary>
    public void GetAvatarInfo(string userId, Action<asset_user_info> complete) => Request(userId, complete, list =>
    {
        var first = list?.Count > 0 ? list[0] : null;
        // No record, one without user info, or my own goes out at once, without asking for a note
        // name.
        if (first?.user_info == null || first.user_info.user_id == DataManager.GetMyUid())
        {
            complete(first);
            return;
        }
        AskNote(first, () => complete(first));
    });

    static void AskNote(asset_user_info one, Action then) => NetManager.Instance.FriendsNet.GetFriendInfoFromNative(one.user_info.user_id, friend =>
    {
        // Without a friend entry the note name becomes null.
        one.user_info.notename_native = friend?.notename;
        then?.Invoke();
    });

    static void Request<T>(string users, Action<T> complete, Action<List<asset_user_info>> read) where T : class
    {
        try
        {
            // The reply may be an object or a string that itself holds JSON; the string is parsed
            // once more before the list is taken out.
            HttpRequest.HttpGetRequest(Path, new Dictionary<string, object> { ["user_id"] = users }, Timeout).AddCallback(
                (JToken reply) => read(Json.Read<List<asset_user_info>>((reply is JValue { Value: string text } ? Json.Parse(text) : reply)?["user_profile_list"])),
                error =>
                {
                    // Has to come before the throw, or the caller would not hear of the failure.
                    complete(null);
                    throw new ServiceBusCaller.ServiceException((int)error.code, error.msg, error.tips, error.result);
                });
        }
        catch (Exception e)
        {
            YLog.Error(e, Path);
            complete(null);
        }
    }
}
