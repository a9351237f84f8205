/*
 * Asks the server about plays and voices that two people in a meeting can take on: tips, script
 * data, roles, draws, invitations and replies. Every method sends a small body through the
 * caller's Lifetime and passes the outcome to a callback, except for submitting a role, which
 * shows only a failure. Answers wrapped in a named member are unpacked by Part, which is shared
 * with the rest of the class, and both kinds of invitation go through Invite.
 */
using System;
using System.Collections.Generic;
using Boot.Module.Floating.MVC.Model;
using Newtonsoft.Json.Linq;

// Plays and other voices. That somebody asks or has agreed comes as a notice to both.
public partial class FloatingNet
{
    /// <summary>
    /// Each prefix builds on the one before and ends with a slash, so that the names below can
    /// simply be appended.
    /// </summary>
    const string Campaign = Floating + "campaign/", Role = Campaign + "script/role/", Voice = Campaign + "voice/";

    public const string
        GetFloatingCampaignTipUrl = Campaign + "tip", GetFloatingCampaignScriptDataUrl = Campaign + "script/info", FloatingCampaignScriptInviteRoleUrl = Role + "invite",
        FloatingCampaignScriptInviteRoleReplyUrl = Role + "reply", GetFloatingRoleInfoUrl = Role + "info", FloatingSubmitRoleInfoUrl = Role + "submit", FloatingDrawRoleInfoUrl = Role + "draw",
        GetFloatingVoiceCategoriesUrl = Voice + "categories", GetFloatingVoiceDrawUrl = Voice + "draw", GetFloatingVoiceReplyDrawUrl = Voice + "reply", FloatingVoiceInviteUrl = Voice + "invite";

    /// <summary>
    /// Goes through Fetch as a post, while the other requests here use Ask. A failure isn't shown
    /// here; it is left to then.
    /// </summary>
    public void GetFloatingCampaignTipInfo(Lifetime life, string campaignId, Action<Answer<FloatingActivityDesDialogMsg>> then) => life.Fetch(GetFloatingCampaignTipUrl, new { campaignId }, then, byPost: true);

    /// <summary>Refused until both have drawn.</summary>
    public void GetFloatingCampaignScriptData(Lifetime life, string floatingId, Action<Answer<FloatingCampaignScriptData>> then) => life.Ask(GetFloatingCampaignScriptDataUrl, new { floatingId }, then);

    public void FloatingCampaignScriptInviteRole(Lifetime life, string floatingId, string campaignId, Action<bool> then) => Invite(life, FloatingCampaignScriptInviteRoleUrl, floatingId, campaignId, then);

    public void FloatingVoiceInvite(Lifetime life, string floatingId, string campaignId, Action<bool> then) => Invite(life, FloatingVoiceInviteUrl, floatingId, campaignId, then);

    /// <summary>
    /// True says only that the server took the invitation. What the other one answers comes later,
    /// through the reply signals of FloatingMessageCtrl. The reason for a failure is shown before
    /// then is told false, so callers needn't show it again.
    /// </summary>
    static void Invite(Lifetime life, string path, string floatingId, string campaignId, Action<bool> then) => life.Ask<JToken>(path, new { floatingId, campaignId }, answer =>
    {
        ShowWhy(answer);
        then(answer.IsGood);
    });

    /// <summary>Whoever agrees has drawn with it.</summary>
    public void FloatingCampaignScriptInviteRoleReply(Lifetime life, string floatingId, string campaignId, bool agree, Action<Answer<RoleInfo>> then) =>
        life.Ask<RoleInfoResult>(FloatingCampaignScriptInviteRoleReplyUrl, new { floatingId, campaignId, agree }, answer => then?.Invoke(new(answer.Value?.RoleInfo, answer.Error, answer.IsGood)));

    /// <summary>
    /// Unpacks VoiceInfo but passes IsGood on as it came, unlike Part. A good answer can therefore
    /// still hold a null Value, and a listener has to check both. Then may be null if nobody wants
    /// to know.
    /// </summary>
    public void GetFloatingVoiceReplyDrawInfo(Lifetime life, string floatingId, string campaignId, bool agree, Action<Answer<VoiceCategory>> then) =>
        life.Ask<VoiceInfoResult>(GetFloatingVoiceReplyDrawUrl, new { floatingId, campaignId, agree }, answer => then?.Invoke(new(answer.Value?.VoiceInfo, answer.Error, answer.IsGood)));

    /// <summary>
    /// Good only if roleInfos is there; an empty list counts as there, and FloatingDataCtrl then
    /// keeps it.
    /// </summary>
    public void GetFloatingRoleInfo(Lifetime life, Action<Answer<List<RoleInfo>>> then) => Part(life, GetFloatingRoleInfoUrl, new { }, "roleInfos", then);

    /// <summary>A part that was chosen instead of drawn.</summary>
    public void FloatingSubmitRoleInfo(Lifetime life, string campaignId, string roleId)
    {
        // Without a meeting id or a role id nothing is sent, and the caller isn't told, as there
        // is no callback.
        if (Model.CurrentFloatingStateInfo?.FloatingId is { Length: > 0 } floatingId && !string.IsNullOrEmpty(roleId))
            life.Ask<JToken>(FloatingSubmitRoleInfoUrl, new { floatingId, campaignId, roleId }, ShowWhy);
    }

    /// <summary>One draws once; asked again, it is the same.</summary>
    public void GetFloatingDrawRoleInfo(Lifetime life, string floatingId, string campaignId, Action<Answer<RoleInfo>> then) =>
        Part(life, FloatingDrawRoleInfoUrl, new { floatingId, campaignId }, "roleInfo", then);

    public void GetFloatingVoiceCategory(Lifetime life, Action<Answer<List<VoiceCategory>>> then) => Part(life, GetFloatingVoiceCategoriesUrl, new { }, "voiceCategories", then);

    /// <summary>
    /// If voiceInfo is missing or null, the answer arrives as not good, even though the request
    /// itself went well.
    /// </summary>
    public void GetFloatingVoiceDrawInfo(Lifetime life, string floatingId, string campaignId, Action<Answer<VoiceCategory>> then) =>
        Part(life, GetFloatingVoiceDrawUrl, new { floatingId, campaignId }, "voiceInfo", then);
}
