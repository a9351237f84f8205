/*
 * Declares paths, parameters and reply types of the requests for users and rooms. Each
 * RequestParam turns its field into the dictionary that is sent. RequestUsers also makes the call:
 * Get reports to a success or a fail callback, while Fetch runs under a Lifetime and picks a
 * single record out of the reply.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using HotUpdate.FrameWork.Utility;
using static ServiceBusCaller;
using HttpUtility = HotUpdate.FrameWork.Utility.HttpUtility;

namespace App.Data.Models;

public interface INetMsg;

/// <summary>The signed-in user with outfit.</summary>
public class AssetUserInfoMsg : asset_user_info, INetMsg
{
    public class RequestParam : IRequestDic
    {
        public bool show_self;

        public Dictionary<string, object> GetDic() => new() { ["show_self"] = show_self };
    }
}

public class UsersInfoMsg : INetMsg
{
    public List<asset_user_info> user_profile_list { get; set; }

    public class RequestParam : IRequestDic
    {
        public string userIds;

        /// <summary>
        /// The text goes out unchanged under the singular key user_id, so the caller must already
        /// have put several ids into the form that the server expects.
        /// </summary>
        public Dictionary<string, object> GetDic() => new() { ["user_id"] = userIds };
    }
}

public class RoomInfoMsg : AutoGenerate.RoomInfo, INetMsg;

public static class RequestMe
{
    public const string RequestUserDetailsPath = "/api/proxy/user/info/getloginuserdress";
}

public static class RequestUsers
{
    public const string GetProfileByIdUrl = "/api/proxy/user/info/getusersdress";

    public static AsyncService Get(UsersInfoMsg.RequestParam param, Action<UsersInfoMsg> success, Action<RemoteError> fail) =>
        HttpUtility.Get(GetProfileByIdUrl, param, success, fail);

    /// <summary>Until the server has said who it is. Null for somebody whom it doesn't know.</summary>
    public static void Fetch(Lifetime life, string userId, Action<asset_user_info> then) =>
        life.Fetch<UsersInfoMsg>(GetProfileByIdUrl, new { user_id = userId }, answer =>
        {
            // An unknown answer doesn't reach the callback. A known one with a missing or empty
            // list calls it with null.
            if (!answer.IsUnknown)
                then(answer.Value?.user_profile_list?.FirstOrDefault());
        });
}

public static class RequestRoom
{
    public const string RequestRoomDetailsPath = "/api/proxy/userspace/mile/get_space_data";
}
