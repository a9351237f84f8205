using System;
using System.Collections.Generic;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Boot.Module.Floating.MVC.Model;

/// <summary>What the server says about meetings on boats. Routes: 1 is by voice, 2 in writing.</summary>
public static partial class FloatingMsg
{
    /// <summary>How the page is opened: usually at its start.</summary>
    public class EnterFloatingParams
    {
        /// <summary>Looking for somebody at once: as the phone has promised, on the route of one's choice with the start page below, or in writing.</summary>
        public const int Recall = 1, OnRoute = 2, InWriting = 3;

        [JsonProperty("enterType")] public int EnterType;
        [JsonProperty("routeType")] public int? RouteType;
        [JsonProperty("gender")] public int Gender;
        [JsonProperty("language")] public string Language;
    }

    public class FloatingEnvironmentInfo
    {
        /// <summary>The user has told enough to be matched.</summary>
        [JsonProperty("ready")] public bool Ready;
        [JsonProperty("initVipCount")] public bool InitVipCount;
        [JsonProperty("routeInfo")] public List<RouteInfo> RouteList;
        [JsonProperty("weatherInfo")] public FloatingWeatherInfo WeatherInfo;
        [JsonProperty("campaignInfo")] public FloatingCampaignInfo FloatingCampaignInfo;
    }

    public class FloatingCampaignInfo
    {
        [JsonProperty("campaignId")] public string CampaignId;
        [JsonProperty("campaignName")] public string CampaignName;
        [JsonProperty("campaignDesc")] public string CampaignDesc;
    }

    public class RouteInfo
    {
        [JsonProperty("routeType")] public int RouteType;

        /// <summary>Meetings left.</summary>
        [JsonProperty("routeCount")] public int RouteCount;
        [JsonProperty("canJoinOther")] public int CanJoinOther;
        [JsonProperty("defaultRouteCount")] public int DefaultRouteCount;
        [JsonProperty("vipRouteCount")] public int VipRouteCount;
    }

    public class InviteDiscloseResponse
    {
        [JsonProperty("remainingTimes")] public int RemainingTimes = 1;
    }

    public class DiscloseSelfInfoResponse
    {
        /// <summary>The partner's.</summary>
        [JsonProperty("disclosureStatus")] public int DisclosureStatus;
    }

    /// <summary>One meeting.</summary>
    public class FloatingStateInfo
    {
        public const int Over = 0, Hidden = 2, Public = 3;

        [JsonProperty("floatingId")] public string FloatingId;
        [JsonProperty("stage")] public int Stage;
        [JsonProperty("matchTime")] public long MatchTime;
        [JsonProperty("countdownReminderTime")] public int CountdownReminderTime = 60;

        /// <summary>Seconds after the start until which names can be revealed.</summary>
        [JsonProperty("disclosureLeftTime")] public int DisclosureLeftTime;
        [JsonProperty("routeLeftNum")] public int RouteLeftNum;

        /// <summary>Milliseconds.</summary>
        [JsonProperty("startTime")] public long StartTime;
        [JsonProperty("routeType")] public int RouteType;
        [JsonProperty("user1")] public FloatingUserInfo User1;
        [JsonProperty("user2")] public FloatingUserInfo User2;
        [JsonProperty("weatherInfo")] public FloatingWeatherInfo WeatherInfo;
        [JsonProperty("roomInfo")] public FloatingRoomInfo FloatingRoomInfo;
        [JsonProperty("photoInfo")] public FloatingGeneratePhotoData PhotoInfo;
        [JsonProperty("canJoinOther")] public int CanJoinOther;
        [JsonProperty("mainRouteType")] public int MainRouteType;
        [JsonProperty("addRouteType")] public int AddRouteType;
        [JsonProperty("initVipCount")] public bool InitVipCount;
        [JsonProperty("copywritingLatestSeconds")] public int CopywritingLatestSeconds;
        [JsonProperty("messageTemplates")] public List<string> MessageTemplates;
        [JsonProperty("mutualFollowed")] public bool MutualFollowed;

        [JsonIgnore] public InviteDiscloseResponse InviteDiscloseResponse { get; set; } = new();

        bool IsFirst => User1.Uid == DataManager.GetMyUid();

        [JsonIgnore] public FloatingUserInfo MySelfInfo => IsFirst ? User1 : User2;
        [JsonIgnore] public FloatingUserInfo OtherInfo => IsFirst ? User2 : User1;

        /// <summary>Of the same meeting: an answer may be older than the last notice, and nobody becomes a stranger again.</summary>
        public void KeepWhatIsKnown(FloatingStateInfo former)
        {
            // The server doesn't say again how often one may still invite.
            InviteDiscloseResponse = former.InviteDiscloseResponse;
            Stage = Math.Max(Stage, former.Stage);
            MySelfInfo.DisclosureStatus |= former.MySelfInfo.DisclosureStatus;
            OtherInfo.DisclosureStatus |= former.OtherInfo.DisclosureStatus;
        }
    }

    public class FloatingUserInfo
    {
        [JsonProperty("uid")] public string Uid { get; set; }
        [JsonProperty("gender")] public int Gender { get; set; }
        [JsonProperty("userType")] public string UserType;
        [JsonProperty("name")] public string NickName { get; set; }
        [JsonProperty("nickName")] string OtherName { get => NickName; set => NickName = value; }
        [JsonProperty("profile")] public string Profile;

        /// <summary>The outfit, packed.</summary>
        [JsonProperty("dressDataGzip")] public string _DressData;
        [JsonProperty("tagNames")] public string[] Tags = [];
        [JsonProperty("defaultMatchReasons")] public List<string> DefaultMatchReasons;

        /// <summary>1: the other one may know who it is.</summary>
        [JsonProperty("disclosureStatus")] public int DisclosureStatus;
        [JsonProperty("version")] string _version;
        [JsonProperty("effectStacks")] public EffectStack[] EffectStacks { get; set; }
        [JsonProperty("roleInfo")] public RoleInfo RoleInfo;
        [JsonProperty("discloseSelf")] public bool DiscloseSelf;

        Equipments _dressData;

        /// <summary>No person, but one that is made.</summary>
        [JsonIgnore] public bool FiveFlag => UserType == "8";

        /// <summary>Of those who run the app.</summary>
        [JsonIgnore] public bool OperationFlag => UserType == "9";

        [JsonIgnore] public int Version => int.TryParse(_version, out int version) ? version : 0;

        [JsonIgnore] public Equipments DressData
        {
            get => _dressData ??= CompressUtility.GetEquipments(_DressData);
            set => _dressData = value;
        }

        [JsonIgnore] public bool IsPublic => DisclosureStatus == 1;
    }

    /// <summary>Where both talk.</summary>
    public class FloatingRoomInfo
    {
        [JsonProperty("gid")] public string GroupId;
        [JsonProperty("roomId")] public string RoomId;

        /// <summary>Goes to the phone's conference as it is: a <see cref="StreamInfo"/>.</summary>
        [JsonProperty("streamInfo")] public JToken FloatingStreamInfo;
    }

    public class StreamInfo
    {
        [JsonProperty("type")] public int StreamType;
        [JsonProperty("parameters")] public StreamParameters StreamParameters;
    }

    public class StreamParameters
    {
        [JsonProperty("sdkAppId")] public string AppId;
        [JsonProperty("sdkRoomId")] public string RoomId;
        [JsonProperty("userSig")] public string UserSig;
        [JsonProperty("expireTime")] public long ExpireTime;
        [JsonProperty("audioQuality")] public int AudioQuality;
    }

    /// <summary>A sight comes into view.</summary>
    public class MeetEvent
    {
        [JsonProperty("meet_type")] public string MeetType;
        [JsonProperty("ct")] public long Ct;
        [JsonProperty("timeout_sec")] public long TimeoutSec;
        [JsonProperty("scenery")] public MeetSceneryData SceneryData;
        [JsonProperty("current_stage_id")] public int CurrentStageID;
    }

    public class MeetSceneryData
    {
        [JsonProperty("art_res")] public List<FloatingAssetItem> AssetItems;
    }
}
