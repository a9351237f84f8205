using System;
using System.Collections.Generic;
using Boot.Module.Floating.MVC.Model;
using HotUpdate.Application.Module.Floating.MVC.Model;
using Newtonsoft.Json.Linq;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

/// <summary>What the boats ask the server. Answers come as long as the asker lives.</summary>
public class FloatingNet
{
    const string Floating = "matching/api/v1/floating/";
    const string NetworkError = "global_networkerrorpage_network_popup_error";

    /// <summary>What one can do in a boat.</summary>
    public const string ActionMenuUrl = "api/proxy/economy-go/asset/getfloatingchatmenu", ActionAssetUrl = "api/proxy/economy-go/asset/getfloatingchatasset";

    public const string
        GetFloatingEnvironmentInfoUrl = Floating + "prepare", StartFloatingMatchUrl = Floating + "start", FloatingMatchingRobotUrl = Floating + "robot/accept",
        StartFloatingMatchOtherRouteUrl = "matching//api/v1/floating/start/another", GetFloatingInfoUrl = Floating + "info", InterruptFloatingUrl = Floating + "interrupt",
        DiscloseSelfInfoUrl = Floating + "disclosure", InviteDiscloseInfoUrl = Floating + "disclosure/invite", FloatingFeedbackUrl = Floating + "feedback/submit",
        ScriptUrl = Floating + "campaign/script/", VoiceUrl = Floating + "campaign/voice/",
        FloatingQuestionGetUrl = Floating + "question/get", FloatingQuestionExchangeUrl = Floating + "question/exchange";

    /// <summary>The server's own reason, if people can read it.</summary>
    public static void ShowWhy<T>(Answer<T> answer)
    {
        if (!answer.IsGood)
            UIManager.Instance.ShowReason(answer.Error.msg, NetworkError);
    }

    public void GetFloatingEnvironmentInfo(Lifetime life, Action<Answer<FloatingEnvironmentInfo>> then) => life.Ask(GetFloatingEnvironmentInfoUrl, new { }, then, again: true);

    public void StartFloatingMatch(Lifetime life, int routeType, int? enterType, Action<Answer<SuggestRobotWrapper>> then)
    {
        var asked = new JObject { ["routeType"] = routeType, ["boopLanguage"] = BaiscService.BoopLanguage, ["isInterrupt"] = true };
        if (enterType is { } way)
            asked["enterType"] = way;
        life.Ask(StartFloatingMatchUrl, asked, then);
    }

    public void StartFloatingMatchOtherRoute(Lifetime life, Action<Answer<SuggestRobotWrapper>> then) => life.Ask(StartFloatingMatchOtherRouteUrl, new { }, then);

    /// <summary>The match comes as a notice like any other.</summary>
    public void FloatingMatchingRobot(Lifetime life) => life.Ask<JToken>(FloatingMatchingRobotUrl, new { }, ShowWhy);

    public void GetFloatingStateInfo(Lifetime life, Action<Answer<FloatingStateInfo>> then) =>
        life.Ask(GetFloatingInfoUrl, new { boopLanguage = BaiscService.BoopLanguage }, then, again: true);

    /// <summary>Leaves a search (without an id) or a meeting.</summary>
    public void InterruptFloating(Lifetime life, string floatingId, Action<bool> then = null) => life.Ask<JToken>(InterruptFloatingUrl, new { floatingId }, answer =>
    {
        ShowWhy(answer);
        then?.Invoke(answer.IsGood);
    });

    public void DiscloseSelfInfo(Lifetime life, string floatingId, Action<Answer<DiscloseSelfInfoResponse>> then) => life.Ask<DiscloseSelfInfoResponse>(DiscloseSelfInfoUrl, new { floatingId }, answer =>
    {
        ShowWhy(answer);
        then(answer);
    });

    public void InviteDiscloseInfo(Lifetime life, string floatingId, Action<Answer<InviteDiscloseResponse>> then) => life.Ask(InviteDiscloseInfoUrl, new { floatingId }, then);

    /// <summary>How two stand to each other changes while they talk.</summary>
    public void AreFriends(Lifetime life, string uid, Action<bool> then) => life.Fetch<JObject>("user/user/info/profile", new { userid = uid }, answer =>
    {
        if (answer.IsGood && answer.Value["Relation"] is { } relation)
            then((int)relation["follow_status"] == 1 && (int)relation["followed_status"] == 1);
    });

    static string OfCampaign(string campaignId) => campaignId == FloatingActivityType.Voice ? VoiceUrl : ScriptUrl + "role/";

    /// <summary>The answer comes as a notice to both.</summary>
    public void InviteToCampaign(Lifetime life, string floatingId, string campaignId) => life.Ask<JToken>(OfCampaign(campaignId) + "invite", new { floatingId, campaignId }, ShowWhy);

    public void ReplyToCampaign(Lifetime life, string floatingId, string campaignId, bool agree) =>
        life.Ask<JToken>(OfCampaign(campaignId) + "reply", new { floatingId, campaignId, agree }, ShowWhy);

    public void GetFloatingRoleInfo(Lifetime life, Action<Answer<List<RoleInfo>>> then) => Part(life, ScriptUrl + "role/info", new { }, "roleInfos", then);

    /// <summary>One draws once; asked again, it is the same.</summary>
    public void GetFloatingDrawRoleInfo(Lifetime life, string floatingId, Action<Answer<RoleInfo>> then) => Part(life, ScriptUrl + "role/draw", new { floatingId }, "roleInfo", then);

    public void GetFloatingVoiceCategory(Lifetime life, Action<Answer<List<VoiceCategory>>> then) => Part(life, VoiceUrl + "categories", new { }, "voiceCategories", then);

    public void GetFloatingVoiceDrawInfo(Lifetime life, string floatingId, Action<Answer<VoiceCategory>> then) => Part(life, VoiceUrl + "draw", new { floatingId }, "voiceInfo", then);

    /// <summary>Refused until both have drawn.</summary>
    public void GetFloatingCampaignScriptData(Lifetime life, string floatingId, Action<Answer<FloatingCampaignScriptData>> then) => life.Ask(ScriptUrl + "info", new { floatingId }, then);

    public void GetFloatingCampaignTip(Lifetime life, string campaignId, Action<Answer<FloatingActivityDesDialogMsg>> then) => life.Ask(Floating + "campaign/tip", new { campaignId }, then);

    /// <summary>One member of the answer.</summary>
    static void Part<T>(Lifetime life, string path, object asked, string name, Action<Answer<T>> then) => life.Ask<JObject>(path, asked, answer =>
    {
        bool isThere = answer.IsGood && answer.Value[name] is JContainer;
        then(new(isThere ? Json.Read<T>(answer.Value[name]) : default, answer.Error, isThere));
    }, again: true);

    public void FloatingFeedback(Lifetime life, string floatingId, int feedbackType) => life.Ask<JToken>(FloatingFeedbackUrl, new { floatingId, feedbackType }, static _ => { });

    public void GetFloatingQuestion(Lifetime life, string floatingId, Action<Answer<JObject>> then) => life.Ask(FloatingQuestionGetUrl, new { floatingId }, then, again: true);

    public void SubmitFloatingQuestion(Lifetime life, FloatingQuestionModel question, Action<Answer<FloatingStateInfo>> then) => life.Ask(FloatingQuestionExchangeUrl, new
    {
        floatingId = question.FloatingId, questionId = question.QuestionId, questionDesc = question.QuestionDesc, choices = question.Choices, answers = question.Answers,
    }, then);
}
