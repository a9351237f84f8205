/*
 * Builds and sends the tracking events of the boats, from loading through the start page and the
 * search to a match, and holds the tools that the meeting events share. On makes a builder for a
 * page, card and action, and the senders of BusinessTrackHelper take it from there. Events that
 * need a session go through WithSession, which first asks the native service for the id and sends
 * once the reply is in. Passing true asks the service to start a session; the other events ask
 * with false.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using Boot.Module.Floating.MVC.Model;
using HotUpdate.Application.Module.Floating.MVC.Model;
using Newtonsoft.Json.Linq;
using static BusinessTrackHelper;

/// <summary>What people do on the boats.</summary>
public static partial class FloatingBusinessTrackHelper
{
    /// <summary>
    /// Compared with AnimType in ClickWidgetFloatingAction. FloatingAvatarComponentCtrl holds the
    /// same two numbers as Pose and OnPose, so change them together.
    /// </summary>
    const int PoseKind = 5, OnPoseKind = 3;

    /// <summary>
    /// The pose last clicked, kept between calls because an action on top is reported together with
    /// it; null before the first.
    /// </summary>
    static string _poseAssetId;

    /// <summary>
    /// A static constructor runs before the first use of the class's static methods, so the reset
    /// is registered before a pose can be stored.
    /// </summary>
    static FloatingBusinessTrackHelper() => TestReset.Register(static () => _poseAssetId = null);

    /// <summary>
    /// "MatchRoom" becomes the page PageFloatingMatchRoom. Null leaves card or action unset, while
    /// an empty string is set as it is.
    /// </summary>
    static Builder On(string page, string card = null, string action = null)
    {
        var builder = new Builder().SetPage("PageFloating" + page);
        if (card != null)
            builder.SetCard(card);
        return action == null ? builder : builder.SetActionID(action);
    }

    /// <summary>A new session begins with each search.</summary>
    public static void GetFloatingSession(bool createSession, Action<string> callback) =>
        NativeManager.SendNativeService("SessionGenerateService", "generateSession", new Dictionary<string, object> { ["sessionName"] = "Floating", ["start"] = createSession })
            ?.AddCallback((JToken reply) =>
            {
                // The callback runs just for a non-empty reply that parses to a JSON object;
                // otherwise, as on a failed call, nothing happens and the caller is not told. An
                // object without sessionId passes null on.
                if (Json.TextOf(reply) is { Length: > 0 } text && Json.Parse(text) is JObject session)
                    callback((string)session["sessionId"]);
            }, static _ => { });

    /// <summary>
    /// The builder is filled before the request, so it holds the values of the moment of the call,
    /// though the event leaves later and may be overtaken by one sent directly.
    /// </summary>
    static void WithSession(Action<Builder> send, Builder builder, bool isNew = false) =>
        GetFloatingSession(isNew, id => send(builder.SetParam("floating_session_id", id)));

    public static void ExposePageFloatingLoadingPage(long duration) => ExposePage(On("Loading").SetDurationTime(duration));
    public static void ClickFloatingLoadingPageCloseBtn() => ClickCard(On("Loading", "close"));
    public static void ExposePageFloatingHomePage(long duration, string card) => ExposePage(On("Start", card ?? "").SetDurationTime(duration));

    public static void ClickFloatingHomePageBtn(bool isLocked, string actionId, int leftTimes, bool needSession, bool createSession)
    {
        var builder = On("Start", isLocked ? "unlocked_popup_card" : "", actionId).SetParam("left_times", leftTimes);
        // createSession counts only together with needSession; without that the click goes out at
        // once.
        if (needSession)
            WithSession(ClickWidget, builder, createSession);
        else
            ClickWidget(builder);
    }

    public static void ViewDialogFloatingUnlockedDialog() => ViewDialog(On("Start", "unlocked_popup_card"));
    public static void ClickDialogFloatingUnlockedDialog() => ClickDialog(On("Start", "unlocked_popup_card", "unlock"));
    public static void ViewDialogEnableVipDialogInHomePage() => ViewDialog(On("Start", "more_times"));
    public static void ClickDialogEnableVipDialogInHomePage(string actionId) => ClickDialog(On("Start", "more_times", actionId));

    static string ByCampaign(string activityId, string script, string voice) =>
        activityId switch { FloatingActivityType.Script => script, FloatingActivityType.Voice => voice, _ => "" };

    static string CampaignCard(string activityId) => ByCampaign(activityId, "floating_drama", "change_voice");

    public static void ShowNpc(string activityId) => ViewCard(On("Start", CampaignCard(activityId)));
    public static void ClickNpc(string activityId) => ClickCard(On("Start", CampaignCard(activityId)));

    /// <summary>
    /// A new builder at each read, because Set calls change the builder they are made on.
    /// </summary>
    static Builder Icon => new Builder().SetPage("PageHomeAggregate").SetCard("floating_drama");

    public static void ShowFloatingActivityIcon() => ViewCard(Icon);
    public static void ClickFloatingActivityIcon() => ClickCard(Icon);

    public static void ExposePageFloatingMatchingPanel(bool isCall, bool isCreatSession) => WithSession(ExposePage, On("Matching", isCall ? "floating_call" : null), isCreatSession);
    /// <summary>
    /// The same event as the one above with both flags true: a recall starts a new session.
    /// </summary>
    public static void ExposePageFloatingRecallMatchingPanel() => WithSession(ExposePage, On("Matching", "floating_call"), true);
    public static void ViewDialogFloatingMatchingExitDialog() => WithSession(ViewDialog, On("Matching", "detainment_card"));
    public static void ClickDialogFloatingMatchingExitDialog(string actionId) => WithSession(ClickDialog, On("Matching", "detainment_card", actionId));
    public static void FloatingAdditionalRouteExposure() => ViewCard(On("Matching", "add_route"));
    public static void FloatingAdditionalRouteClicks(bool isTrue) => ClickCard(On("Matching", "add_route", isTrue ? "ensure" : "cancel"));
    public static void ShowMatchAIGuide() => ViewDialog(On("Matching", "search_ai_card"));
    /// <summary>
    /// The toggle has no parameter of its own but is folded into the action id.
    /// </summary>
    public static void ClickMatchAIGuideYesBtn(bool isToggleOn) => ClickDialog(On("Matching", "search_ai_card", isToggleOn ? "yes_nomore_hint" : "yes"));
    public static void ClickMatchAIGuideNoBtn(bool isToggleOn) => ClickDialog(On("Matching", "search_ai_card", isToggleOn ? "no_nomore_hint" : "no"));

    public static void ViewDialogFloatingRoomStartExitDialog() => WithSession(ViewDialog, On("MatchSuccess", "detainment_card"));

    public static void ClickDialogFloatingRoomStartExitDialog(string actionId, int leftTimes) =>
        WithSession(ClickDialog, On("MatchSuccess", "detainment_card", actionId).SetParam("left_times", leftTimes));

    /// <summary>
    /// Room would name the meeting page, so floating_id is set by hand here.
    /// </summary>
    public static void ShowMatchingReason(string floatingId, List<string> reason) =>
        ViewCard(On("MatchSuccess", "rec_reason_card").SetParam("floating_id", floatingId).SetParam("reason", reason));
}
