/*
 * Holds the paths and request bodies for what the boats ask of the server: matching, meetings,
 * questions, revealing oneself, user data and greetings. A method builds its body, sends it
 * through the Lifetime it is given, by Ask or by Fetch, and passes an Answer to the callback. Some
 * methods show a failure themselves with ShowWhy, while others leave it to the caller, so look at
 * the method before adding a message. Apart from the greeting keys, which go into Model, results
 * are only handed on, and storing them is up to the caller.
 */
using System;
using System.Collections.Generic;
using Boot.Module.Floating.MVC.Model;
using HotUpdate.Application.Module.Floating.MVC.Model;
using Newtonsoft.Json.Linq;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;
using Greetings = Kivoro.Im.Protobuf.IMGreetingKeysGet;

/// <summary>What the boats ask the server. Answers come as long as the asker lives.</summary>
public partial class FloatingNet(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    /// <summary>
    /// Ends with a slash, as names are appended to it directly, also by the campaign paths.
    /// </summary>
    const string Floating = "matching/api/v1/floating/";
    const string NetworkError = "global_networkerrorpage_network_popup_error";
    /// <summary>
    /// Sent as the scene with requests for user content and for greeting keys.
    /// </summary>
    const int FromBoats = 1;

    /// <summary>What one can do in a boat.</summary>
    public const string ActionMenuUrl = "api/proxy/economy-go/asset/getfloatingchatmenu", ActionAssetUrl = "api/proxy/economy-go/asset/getfloatingchatasset";

    public const string
        FloatingQuestionGetUrl = Floating + "question/get", FloatingQuestionExchangeUrl = Floating + "question/exchange", FloatingHeartbeatUrl = Floating + "heartbeat",
        GetFloatingEnvironmentInfoUrl = Floating + "prepare", StartFloatingMatchUrl = Floating + "start", FloatingMatchingRobotUrl = Floating + "robot/accept",
        StartFloatingMatchOtherRouteUrl = "matching//api/v1/floating/start/another", StartFloatingRecallMatchingUrl = Floating + "recall", DiscloseSelfInfoUrl = Floating + "disclosure",
        InviteDiscloseInfoUrl = Floating + "disclosure/invite", ReplyForInviteDiscloseUrl = Floating + "disclosure/reply", InterruptFloatingUrl = Floating + "interrupt",
        ExchangeFloatingUrl = Floating + "exchange", GetFloatingInfoUrl = Floating + "info", FloatingFeedbackUrl = Floating + "feedback/submit",
        GetUserContentDataUrl = "api/proxy/data/personal", GetUserInfoUrl = "/user/user/info/profile", GetGreetingKeysUrl = "kivoro-im-hub/api/v2/greeting_keys/get";

    /// <summary>The server's own reason, if people can read it.</summary>
    public static void ShowWhy<T>(Answer<T> answer)
    {
        // Does nothing for a good answer, so callers run it first and check IsGood afterwards. It
        // also serves as the whole callback where only a failure matters.
        if (!answer.IsGood)
            UIManager.Instance.ShowReason(answer.Error.msg, NetworkError);
    }

    /// <summary>One member of the answer.</summary>
    static void Part<T>(Lifetime life, string path, object asked, string name, Action<Answer<T>> then) => life.Ask<JObject>(path, asked, answer =>
    {
        // Only objects and arrays are a JContainer; a JSON null isn't. So an empty questions array
        // is good and gives an empty list, while null or a missing member gives the default value
        // and IsGood false, and callers need just one check. A plain number or text under that
        // name would be turned away too. IsGood is tested first, so Value is read only from a good
        // answer.
        bool isThere = answer.IsGood && answer.Value[name] is JContainer;
        then(new(isThere ? Json.Read<T>(answer.Value[name]) : default, answer.Error, isThere));
    }, again: true);

    public void GetFloatingEnvironmentInfo(Lifetime life, Action<Answer<FloatingEnvironmentInfo>> then) => life.Ask(GetFloatingEnvironmentInfoUrl, new { }, then, again: true);

    public void StartFloatingMatch(Lifetime life, int routeType, string boopLanguage, bool isInterrupt, int? enterType, Action<Answer<SuggestRobotWrapper>> then)
    {
        // A JObject instead of an anonymous type, so that enterType can be left out altogether
        // when there is none, rather than sent as null.
        var asked = new JObject { ["routeType"] = routeType, ["boopLanguage"] = boopLanguage, ["isInterrupt"] = isInterrupt };
        if (enterType is { } way)
            asked["enterType"] = way;
        life.Ask(StartFloatingMatchUrl, asked, then);
    }

    /// <summary>For who was called back: somebody like those whom the phone has told of.</summary>
    public void StartFloatingRecallMatch(Lifetime life, int routeType, int? recallGender, string recallLanguage, string boopLanguage, Action<Answer<SuggestRobotWrapper>> then)
    {
        var asked = new JObject { ["isAgree"] = true, ["routeType"] = routeType, ["boopLanguage"] = boopLanguage };
        // Tests for null only: a recallGender of 0 is still sent, and so is an empty
        // recallLanguage.
        if (recallGender is { } gender)
            asked["recallGender"] = gender;
        if (recallLanguage != null)
            asked["recallLanguage"] = recallLanguage;
        life.Ask(StartFloatingRecallMatchingUrl, asked, then);
    }

    /// <summary>
    /// Sends no route type, unlike the two starts above, so the choice of route isn't made here.
    /// </summary>
    public void StartFloatingMatchOtherRoute(Lifetime life, Action<Answer<SuggestRobotWrapper>> then) => life.Ask(StartFloatingMatchOtherRouteUrl, new { }, then);

    /// <summary>The match comes as a notice like any other.</summary>
    public void FloatingMatchingRobot(Lifetime life) => life.Ask<JToken>(FloatingMatchingRobotUrl, new { }, ShowWhy);

    /// <summary>
    /// The answer is ignored on purpose: a heartbeat that fails puts nothing on the screen.
    /// </summary>
    public void ReportHeartbeat(Lifetime life) => life.Ask<JToken>(FloatingHeartbeatUrl, new { }, static _ => { });

    public void GetFloatingStateInfo(Lifetime life, string boopLanguage, Action<Answer<FloatingStateInfo>> then) => life.Ask(GetFloatingInfoUrl, new { boopLanguage }, then, again: true);

    /// <summary>Leaves a search (without an id) or a meeting.</summary>
    public void InterruptFloating(Lifetime life, string floatingId, Action<bool> then = null) => life.Ask<JToken>(InterruptFloatingUrl, new { floatingId }, answer =>
    {
        ShowWhy(answer);
        // Told false when leaving failed, after the reason has been shown.
        then?.Invoke(answer.IsGood);
    });

    /// <summary>
    /// Then gets failed answers too and must check IsGood, but the reason has already been shown.
    /// </summary>
    public void DiscloseSelfInfo(Lifetime life, string floatingId, Action<Answer<DiscloseSelfInfoResponse>> then) => life.Ask<DiscloseSelfInfoResponse>(DiscloseSelfInfoUrl, new { floatingId }, answer =>
    {
        ShowWhy(answer);
        then(answer);
    });

    /// <summary>
    /// Shows nothing on failure, unlike DiscloseSelfInfo; that is left to then.
    /// </summary>
    public void InviteDiscloseInfo(Lifetime life, string floatingId, Action<Answer<InviteDiscloseResponse>> then) => life.Ask(InviteDiscloseInfoUrl, new { floatingId }, then);

    /// <summary>Yes is the same as to reveal oneself.</summary>
    public void ReplyForInviteDisclose(Lifetime life, bool agree, string floatingId) => life.Ask<JToken>(ReplyForInviteDiscloseUrl, new { isAgree = agree, floatingId }, ShowWhy);

    public void ExchangeFloating(Lifetime life, Action<Answer<JToken>> then) => life.Ask(ExchangeFloatingUrl, new { }, then);

    public void FloatingFeedback(Lifetime life, string floatingId, int feedbackType) => life.Ask<JToken>(FloatingFeedbackUrl, new { floatingId, feedbackType }, static _ => { });

    /// <summary>
    /// The questions come without meeting and users filled in here;
    /// FloatingDataCtrl.GetFloatingQuestions adds them.
    /// </summary>
    public void GetFloatingQuestion(Lifetime life, string floatingId, Action<Answer<List<FloatingQuestionModel>>> then) => Part(life, FloatingQuestionGetUrl, new { floatingId }, "questions", then);

    /// <summary>
    /// The meeting id is taken from the question and not from Model, so FloatingId must have been
    /// set before, as GetFloatingQuestions does. The two users aren't sent.
    /// </summary>
    public void SubmitFloatingQuestion(Lifetime life, FloatingQuestionModel question, Action<Answer<FloatingStateInfo>> then) => life.Ask(FloatingQuestionExchangeUrl, new
    {
        floatingId = question.FloatingId, questionId = question.QuestionId, questionDesc = question.QuestionDesc, choices = question.Choices, answers = question.Answers,
    }, then);

    /// <summary>Pictures and whom they belong to.</summary>
    public void GetUserContentData(Lifetime life, string targetUserId, Action<Answer<JObject>> then) =>
        life.Fetch(GetUserContentDataUrl, new { target_userid = targetUserId, scene = FromBoats }, then, byPost: true);

    /// <summary>
    /// Gives the raw profile; AreFriends reads the Relation member from it and tells null if that
    /// is missing.
    /// </summary>
    public void GetUserInfo(Lifetime life, string targetUserId, Action<Answer<JObject>> then) => life.Fetch(GetUserInfoUrl, new { userid = targetUserId }, then);

    /// <summary>What can be said to somebody new; those known before stay when there is no answer.</summary>
    public void GetGreetingKeys(Lifetime life) => life.Fetch<Greetings.Response>(GetGreetingKeysUrl, new Greetings.Request { Scene = FromBoats }, answer =>
    {
        // A good answer replaces the whole list, even with an empty one. A failure leaves Model
        // alone and is logged, unless the answer is marked IsUnknown.
        if (answer is { IsGood: true, Value: not null })
            Model.GreetingKeys = [.. answer.Value.Keys];
        else if (!answer.IsUnknown)
            YLog.Error("FloatingNet.GetGreetingKeys: GetGreetingKeys failed!");
    });

    /// <summary>How two stand to each other changes while they talk.</summary>
    /// <param name="then">Told null when there is no answer.</param>
    public void AreFriends(Lifetime life, string uid, Action<bool?> then) => GetUserInfo(life, uid, answer =>
        then(answer.IsGood && answer.Value["Relation"] is { } relation ? (int)relation["follow_status"] == 1 && (int)relation["followed_status"] == 1 : null));
}
