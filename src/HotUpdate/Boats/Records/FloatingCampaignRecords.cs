/*
 * Holds the shapes in which the server's JSON describes campaigns: a dialog about one, its
 * scripts, roles and voices, and the robot suggested during a search. They are plain data without
 * logic. Json.NET fills them by the names in the attributes, so a member can be renamed freely but
 * a key can't. No member here has an initial value, so whatever the JSON leaves out is null, lists
 * included.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

// Plays that two can act in, and voices that they can borrow.
namespace Boot.Module.Floating.MVC.Model;

public static class FloatingActivityType
{
    public const string Script = "campaign:1:script", Voice = "campaign:2:voice";
}

public class FloatingActivityDesDialogMsg
{
    [JsonProperty("title")] public string Title;
    [JsonProperty("timeTip")] public string TimeTip;
    [JsonProperty("content")] public string Content;
    /// <summary>
    /// Null if the dialog comes without a campaign.
    /// </summary>
    [JsonProperty("campaignInfo")] public CampaignJson CampaignJson;
}

/// <summary>
/// Script and voice campaigns share this one shape; the members that weren't sent stay null.
/// </summary>
public class CampaignJson
{
    [JsonProperty("scriptDetails")] public List<string> ScriptDetails;
    [JsonProperty("scriptPicture")] public string ScriptPicture;
    [JsonProperty("voiceDesc")] public string VoiceDesc;
    [JsonProperty("voiceCategories")] public List<VoiceCategory> VoiceCategories;
    [JsonProperty("roleInfos")] public List<RoleInfo> Roles;
}

public class VoiceCategory
{
    /// <summary>The number of the effect.</summary>
    [JsonProperty("voiceId")] public string VoiceId;
    [JsonProperty("voiceName")] public string VoiceName;
    [JsonProperty("voiceIcon")] public string VoiceIcon;
    [JsonProperty("voiceContent")] public string VoiceContent;
}

/// <summary>
/// An envelope: the voice lies one level down, under voiceInfo.
/// </summary>
public class VoiceInfoResult
{
    [JsonProperty("voiceInfo")] public VoiceCategory VoiceInfo { get; set; }
}

public class FloatingCampaignScriptData
{
    [JsonProperty("ownInfo")] public OwnInfo OwnInfo;
    [JsonProperty("oppositeInfo")] public OppositeInfo OppositeInfo;
    [JsonProperty("initiatorRoleId")] public string InitiatorRoleId;
    [JsonProperty("initiatorUid")] public string InitiatorUid;
    [JsonProperty("scriptRecap")] public string ScriptRecap;
    [JsonProperty("envDesc")] public string EnvDesc;
}

/// <summary>One side of a play.</summary>
public class OwnInfo
{
    [JsonProperty("uid")] public string Uid;
    [JsonProperty("roleInfo")] public RoleInfo RoleInfo;
    [JsonProperty("messages")] public List<string> Messages;
}

/// <summary>
/// Adds nothing to OwnInfo and inherits its keys, so both sides of a play are read alike.
/// </summary>
public class OppositeInfo : OwnInfo;

public class RoleInfoResult
{
    [JsonProperty("roleInfo")] public RoleInfo RoleInfo { get; set; }
}

/// <summary>
/// Used for a campaign's roles, both sides of a script, RoleInfoResult and FloatingUserInfo, so a
/// changed key touches them all.
/// </summary>
public class RoleInfo
{
    [JsonProperty("roleId")] public string RoleId;
    [JsonProperty("roleName")] public string RoleName;
    [JsonProperty("roleNameAbbr")] public string RoleNameAbbr;
    [JsonProperty("roleIcon")] public string RoleIcon;

    /// <summary>What is worn as long as the play runs.</summary>
    [JsonProperty("roleClothingIds")] public List<string> RoleClothingIds;
}

public class SuggestRobotWrapper
{
    [JsonProperty("suggestRobot")] public SuggestRobot SuggestRobot;
    /// <summary>
    /// The same key as in FloatingActivityDesDialogMsg, but read into another type: id, name and
    /// description here, the script and voice details there.
    /// </summary>
    [JsonProperty("campaignInfo")] public FloatingMsg.FloatingCampaignInfo FloatingCampaignInfo;
}

/// <summary>Offered as long as no person is found.</summary>
public class SuggestRobot
{
    [JsonProperty("uid")] public string Uid;
    [JsonProperty("nickName")] public string NickName;
}
