using System.Collections.Generic;
using Newtonsoft.Json;

// What is placed: ideas, exchanges of pictures, groups.
namespace App.Data.Models;

public class KivIdeaModel : BaseKivInfo
{
    [JsonProperty("content_text")] public string ContentText;
    [JsonProperty("url_list")] public List<KivIdeaImageVideoModel> UrlList;
}

public class KivIdeaImageVideoModel
{
    [JsonProperty("video_width")] public int VideoWidth;
    [JsonProperty("video_height")] public int VideoHeight;
    [JsonProperty("video_url")] public string VideoUrl;
    [JsonProperty("image_width")] public int ImageWidth;
    [JsonProperty("image_height")] public int ImageHeight;
    [JsonProperty("image_url")] public string ImageUrl;
    [JsonProperty("type")] public int Type;
}

public class KivComponentMomentExchangeModel : BaseKivInfo
{
    [JsonProperty("userid")] public string UserId;
    [JsonProperty("kiv_id")] public string KivId;
    [JsonProperty("id")] public string WhatUpId;
    [JsonProperty("kiv_version")] public string KivVersion;
    [JsonProperty("describe_str")] public string DescribeStr;
    [JsonProperty("participant")] public int Participant;
    [JsonProperty("unlock")] public int Unlock;
    [JsonProperty("images_url")] public List<string> ImagesUrlList;
    [JsonProperty("user_image_count")] public int UserImageCount;
    [JsonProperty("total_image_count")] public int TotalImageCount;
    [JsonProperty("kiv_user_profile")] public string KivUserProfile;
    [JsonProperty("first_image_url")] public string FirstImageUrl;
    [JsonProperty("list_count")] public int ListCount;
}

public class KivComponentMomentExchangeDetailModel : BaseKivInfo
{
    [JsonProperty("whatup_id")] public string WhatUpId;
    [JsonProperty("describe_str")] public string DescribeStr;
    [JsonProperty("participant")] public int Participant;
    [JsonProperty("last_id")] public string LastId;
    [JsonProperty("is_end")] public int IsEnd;
    [JsonProperty("reply")] public List<KivComponentMomentExchangeReplyModel> ReplyList;
    [JsonProperty("user_image_count")] public int UserImageCount;
    [JsonProperty("total_image_count")] public int TotalImageCount;
}

public class KivComponentMomentExchangeReplyModel
{
    [JsonProperty("reply_id")] public string ReplyId;
    [JsonProperty("userid")] public string UserId;
    [JsonProperty("profile")] public string Profile;
    [JsonProperty("nickname")] public string NickName;
    [JsonProperty("image_url")] public string ImageUrl;
    [JsonProperty("first_image")] public int FirstImage;
}

public class KivComponentGroupModel : BaseKivInfo
{
    [JsonProperty("id")] public string Id;
    [JsonProperty("introduction")] public string Introduction;
    [JsonProperty("group_id")] public string GroupId;
    [JsonProperty("group_name")] public string groupName;
    [JsonProperty("group_num")] public int groupNum;
    [JsonProperty("group_status")] public int groupStatus;
    [JsonProperty("group_ceiling")] public int groupCeiling;
    [JsonProperty("group_avatar")] public string groupAvatar;
    [JsonProperty("group_avatar_color")] public string groupAvatarColor;
    [JsonProperty("group_members")] public List<KivGroupUser> groupMembers;
}

public class KivGroupUser
{
    [JsonProperty("userid")] public string UserId;
}
