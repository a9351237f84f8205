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

        public Dictionary<string, object> GetDic() => new() { ["user_id"] = userIds };
    }
}

public class RoomInfoMsg : AutoGenerate.RoomInfo, INetMsg;

public static class RequestMe
{
    public const string RequestUserDetailsPath = "/api/proxy/user/info/getloginuserdress";

    public static AsyncService Get(AssetUserInfoMsg.RequestParam param, Action<AssetUserInfoMsg> success, Action<RemoteError> fail) =>
        HttpUtility.Get(RequestUserDetailsPath, param, success, fail);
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
            if (!answer.IsUnknown)
                then(answer.Value?.user_profile_list?.FirstOrDefault());
        });
}

public static class RequestRoom
{
    public const string RequestRoomDetailsPath = "/api/proxy/userspace/mile/get_space_data";
}

public static class GetAssetIconById
{
    public const string GetAssetIconByIdURL = "/api/proxy/economy-go/asset/getskudetail";

    public static AsyncService Post(GetAssetIconByIdURLMsg.RequestParam param, Action<GetAssetIconByIdURLMsg> success, Action<RemoteError> fail) =>
        HttpUtility.Post(GetAssetIconByIdURL, param, success, fail);
}

/// <summary>An item of the shop in detail.</summary>
public class GetAssetIconByIdURLMsg
{
    public Detail detail { get; set; }
    public string cdn_domain { get; set; }
    public string user_avatar_domain { get; set; }

    public class Detail
    {
        public string is_support_reuse { get; set; }
        public string is_space_toy { get; set; }
        public string background_thumb_path { get; set; }
        public string author_name_key { get; set; }
        public string intro_key { get; set; }
        public List<string> tags { get; set; }
        public string thumb_path { get; set; }
        public string can_buy { get; set; }
        public int own_count { get; set; }
        public string show_name_key { get; set; }
        public string author_intro_key { get; set; }
        public string author_logo_path { get; set; }
        public string is_support_interactive { get; set; }
        public string is_space_furniture { get; set; }
        public string is_support_diy { get; set; }
        public string is_vip { get; set; }
        public string is_support_handhelde { get; set; }
        public string is_own { get; set; }
    }

    public class RequestParam : IRequestDic
    {
        public string AssetID, SkuId, GoodsID, CardType, ActivityURL, ActivityTypeDescKey, ActivityActionDescKey;
        public int ActivityType;

        public Dictionary<string, object> GetDic() => new()
        {
            ["asset_id"] = AssetID,
            ["sku_id"] = SkuId,
            ["goods_id"] = GoodsID,
            ["card_type"] = CardType,
            ["activity_type"] = ActivityType,
            ["activity_url"] = ActivityURL,
            ["activity_type_desc_key"] = ActivityTypeDescKey,
            ["activity_action_desc_key"] = ActivityActionDescKey,
        };
    }
}
