/*
 * Carries messages between home pages and the phone app, hears of new answers to posts, and
 * fetches posts by id. Init must run after the entry style is set, because that decides which
 * listeners are started; they hang on _life, which Clear ends. A request from the phone comes in
 * at OnPersonalHomePageService, is picked apart by Serve and answered through result.Value.
 * Changes between half and full screen share one delayed routine, which must be stopped before a
 * new change. The sending methods mostly just pack a dictionary for the phone.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using Newtonsoft.Json.Linq;
using EntryStyle = PersonalHomePageDataModule.EntryStyleEnum;
using static PersonalHomePageStateMachine;

/// <summary>What home pages and the phone app say to each other.</summary>
public class PersonalHomePageNet : Singleton<PersonalHomePageNet>
{
    /// <summary>
    /// These names are agreed with the other side: changing one here alone cuts the connection
    /// without a compile error.
    /// </summary>
    public const string PersonalHomePageService = "PersonalHomePageService", WelcomeAction = "welcome",
        ChangePersonalHomePageCameraFov = "ChangePersonalHomePageCameraFov",
        UpdatePersonalHomePageCameraFov = "UpdatePersonalHomePageCameraFov",
        HomePageCanBackAction = "HomePageCanBack", SoundClickFinishAction = "SoundClickFinish", UnityBackAction = "Back",
        PostUserStatusAction = "PostUserStatus", kShowOffListOpera = "kShowOffListOpera", SetBarAction = "SetBar",
        ReadAllRecommendDetail = "EventShowOff24hDetailList", FeatureShowOffOperation = "FeatureShowOffOperation",
        post_showoff_detail = "api/proxy/moments-service/moments/showoff/batch_detail";
    const string Scenes = "SceneUiUpdateService", NewEcho = "QV:BoopMatchNotify";
    const float FullScreenDelay = 0.333f;
    const double Timeout = 10;

    /// <summary>
    /// Owns the listeners of one opening. After Clear the ended one stays here until the next Init
    /// puts in a new one.
    /// </summary>
    Lifetime _life = new();
    /// <summary>
    /// The pending step to full screen, null when none was started or it was stopped.
    /// </summary>
    Routine yieldTimeActionCoroutine;

    public RecommendDetail RecommendDetail { get; } = new();
    public ShowOffList ShowOffList { get; } = new();
    public PropsContentClean PropsContentClean { get; } = new();
    public PersonalHomePageDataModule PersonalHomePageDataModule => DataManager.Instance.PersonalHomePageDataModule;

    /// <summary>
    /// Tells the phone which of its scenes a message is meant for; the bar below recommended posts
    /// belongs to the other one.
    /// </summary>
    static JObject GetOptions() => new() { ["sceneName"] = "PersonalHomePageScene" };
    static JObject GetRecommendDetailOptions() => new() { ["sceneName"] = "RecommendDetailScene" };

    public void Init()
    {
        // Ends the listeners of an earlier Init first; otherwise a second one would have messages
        // handled twice.
        Clear();
        _life = new();
        AddNativeService();
        AddIMService();
    }

    public void Clear() => _life.End();

    void AddIMService()
    {
        // Other entry styles give null and hear no messages.
        ImType? type = PersonalHomePageDataModule.EntryStyle switch
        {
            EntryStyle.PersonalHomePage => ImType.PersonalHomePage,
            EntryStyle.ShowOffHistoryDetail => ImType.ShowOffDetail,
            _ => null,
        };
        if (type is { } kind)
            _life.HearMessages(kind, Inner);
    }

    void AddNativeService()
    {
        if (PersonalHomePageDataModule.EntryStyle is EntryStyle.PersonalHomePage or EntryStyle.ShowOffHistoryDetail)
            _life.Serve(PersonalHomePageService, OnPersonalHomePageService);
    }

    /// <summary>Somebody answered a post.</summary>
    static IEnumerator Inner(string action, JToken param, ServiceBusCaller.Result result)
    {
        var message = JObject.Parse(Json.TextOf(param));
        if ((string)message["objectName"] != NewEcho || message["content"] is not { } content)
            yield break;
        // Some senders pack it as text.
        if (content.Type == JTokenType.String)
            content = JObject.Parse((string)content);
        // A missing number counts as 0, and 0 is not passed on. With showOffId "a" and unreadNum 3
        // the broadcast carries "a", 1 and 3.
        int unread = (int?)content["unreadNum"] ?? 0;
        if (unread > 0)
            Messenger.Broadcast(MsgType.PersonalHomePageRefreshEchoNumber, (string)content["showOffId"] ?? "", 1, unread);
    }

    IEnumerator OnPersonalHomePageService(ServiceBusCaller.Request message, ServiceBusCaller.Result result)
    {
        // A request without a param is passed over and gets no answer, even for an action that
        // doesn't read the text.
        string text = message.param == null ? "" : Json.TextOf(message.param);
        if (text != "")
            Serve(message.action, text, result);
        yield return null;
    }

    /// <summary>Whoever has a way back takes it. The phone app learns whether there was anybody to ask.</summary>
    public static Dictionary<string, bool> GoBack()
    {
        var flags = new List<bool>();
        ReturnMessenger<bool>.Broadcast(flags, MsgType.BackGesture);
        return new() { ["canBack"] = flags.Count > 0 };
    }

    void Serve(string action, string text, ServiceBusCaller.Result result)
    {
        switch (action)
        {
            case HomePageCanBackAction:
                result.Value = GoBack();
                break;
            case UpdatePersonalHomePageCameraFov:
                // Here cameraFovType is a number, passed on as it moves. CameraFovType reads the
                // same key as text, where "0" and "1" name the two end states.
                if (Json.Read<Dictionary<string, float>>(text).TryGetValue("cameraFovType", out float ratio))
                    Messenger.Broadcast(MsgType.PersonalHomePageLerpAnim, ratio);
                break;
            case ChangePersonalHomePageCameraFov:
                ChangeFov(text, result);
                break;
            case PostUserStatusAction:
                var user = Json.Read<PersonalHomePageNaMsg>(text);
                // The message is stored before CheckNaMsg runs, so whatever reads the module from
                // there on sees the new status.
                PersonalHomePageDataModule.PersonalHomePageNaMsg = user;
                PersonalHomePageMgr.Instance.CheckNaMsg(user, true);
                break;
        }
    }

    /// <summary>Answers whether the page follows.</summary>
    void ChangeFov(string text, ServiceBusCaller.Result result)
    {
        // The answer for each way out that doesn't reach CameraFovType: offline, reloading, or a
        // state that can't follow.
        result.Value = false;
        if (!NetUtility.IsNetworkReachability())
            return;
        var state = PersonalHomePageMgr.Instance.PersonalHomePageStateMachine.CurrentStateType;
        if (state == StateType.PersonalHomePageErrorState
            && UIManager.Instance.GetUI(UIType.PersonalHomePageErrorStatePanel) is PersonalHomePageErrorStatePanel error)
        {
            // An error page follows only if it can enter the center or the page is already full
            // screen. Otherwise the pull is taken as a wish to reload, and the answer stays false.
            if (error.CanEnterCenter || PersonalHomePageDataModule.EnterParams.IsFullScreen())
                CameraFovType(result, text, false);
            else
                error.OnReload();
        }
        else if (state == StateType.PersonalHomePageWaitInputOperateState
            && UIManager.Instance.GetUI(UIType.PersonalHomePagePreviewPanel) != null)
        {
            // True here makes a change to full screen count for the page's tracking; from the
            // error page it doesn't.
            CameraFovType(result, text, true);
        }
        else
        {
            YLog.Debug($"currentStateType==>{state} loading Cannot pull down during the process");
        }
    }

    /// <summary>
    /// Answers null when the key is missing and true otherwise, also for a type other than "0" and
    /// "1", which changes nothing.
    /// </summary>
    void CameraFovType(ServiceBusCaller.Result result, string text, bool isWaitOperateState)
    {
        SkinEntityMgr.Instance.ResetRenderScale();
        result.Value = null;
        if (!Json.Read<Dictionary<string, string>>(text).TryGetValue("cameraFovType", out string type))
            return;
        var opened = PersonalHomePageDataModule.EnterParams;
        switch (type)
        {
            case "0":
                // Set before the broadcast, so that a listener that looks at EnterParams finds the
                // new value.
                opened.CameraFovType = 0;
                Messenger.Broadcast(MsgType.HomePageUIHalfScreen);
                PersonalHomePageViewMgr.Instance.OnHalfScreen();
                // Without this, a quick change from full to half would still run the delayed
                // OnFullScreen afterwards.
                StopFullScreen();
                break;
            case "1":
                opened.CameraFovType = 1;
                Messenger.Broadcast(MsgType.HomePageUIFullScreen);
                // Stops an earlier wait, so that two requests in a row lead to one OnFullScreen,
                // counted from the later.
                StopFullScreen();
                yieldTimeActionCoroutine = PersonalHomePageMgr.Instance.Opening.After(FullScreenDelay,
                    PersonalHomePageViewMgr.Instance.OnFullScreen);
                if (isWaitOperateState)
                    Messenger.Broadcast(MsgType.HomePageBuryPointFullScreen);
                break;
        }
        result.Value = true;
    }

    void StopFullScreen()
    {
        // Can be called at any time, also when nothing is pending.
        yieldTimeActionCoroutine?.Stop();
        yieldTimeActionCoroutine = null;
    }

    /// <summary>Half of the page is the phone's again.</summary>
    public void UnityBackClick()
    {
        // The phone is told first; then any pending full screen is stopped before the page goes to
        // half.
        NativeManager.SendNativeService(Scenes, UnityBackAction, new JObject(), GetOptions());
        StopFullScreen();
        Messenger.Broadcast(MsgType.HomePageUIHalfScreen);
        PersonalHomePageViewMgr.Instance.OnHalfScreen();
    }

    public void Welcome() => NativeManager.SendNativeService(Scenes, WelcomeAction, null, GetOptions());

    /// <summary>The phone's likes and comments below a list of posts.</summary>
    public void SetBarActive(bool active, bool isInit)
    {
        // At the start the bar is hidden whatever active says, and the entry style isn't looked
        // at.
        if (isInit)
        {
            SetBarActive2Native(false);
            return;
        }
        if (PersonalHomePageDataModule.EntryStyle != EntryStyle.RecommendDetail || !PersonalHomePageViewMgr.Instance.HistoryCommentShow)
            return;
        // For a post without comments nothing is sent, neither show nor hide, so the bar stays as
        // it was. With no current post the message does go out.
        if (Current is null or { HaveComments: true })
            SetBarActive2Native(active);
    }

    /// <summary>
    /// Null before there is a player, so the messages built from it may carry null values.
    /// </summary>
    ShowOffListURLMsg.ShowOffItem Current => PersonalHomePageDataModule.PersonalHomePagePlayer?.GetCurrentShowOff();

    public void SetBarActive2Native(bool isActive) => NativeManager.SendNativeService(
        Scenes, SetBarAction, new Dictionary<string, object> { ["is_show"] = isActive, ["show_off_id"] = Current?.ShowOffID },
            GetRecommendDetailOptions());

    public void OpenAllFootPrintsPage(string userid, string previousPage) => NativeUtil.OpenAllFootPrintsPage(userid, previousPage);

    public void ShowOffListOpera(string opera, int result, string showOffID) => NativeManager.SendNativeEvent(
        kShowOffListOpera, new Dictionary<string, object> { ["opera"] = opera, ["result"] = result, ["show_off_id"] = showOffID });

    /// <param name="hasUnreadShowOff">1 once all are seen, 0 when none is left.</param>
    public void SendReadAll24HoursShowOff(string userId, int hasUnreadShowOff) => NativeManager.SendNativeEvent(
        ReadAllRecommendDetail, new Dictionary<string, object> { ["user_id"] = userId, ["has_unread_showoff"] = hasUnreadShowOff });

    /// <summary>
    /// Only the id and the flag come from the caller. Colour, picture, time and writer are read
    /// from the current post, so call this while showOffId is the one being played.
    /// </summary>
    public void SendFeatureShowOffOperation(string showOffId, bool isFeature) =>
        NativeManager.SendNativeEvent(FeatureShowOffOperation, new Dictionary<string, object>
    {
        ["show_off_id"] = showOffId, ["is_feature"] = isFeature, ["voice_emotion_color"] = Current?.ShowData?.voice_emotion_color,
        ["show_off_image"] = Current?.ShowOffImage, ["create_at"] = Current?.CreateTime, ["user_id"] = Current?.Userid,
    });

    /// <summary>
    /// Two different people: user_id beside each post is the writer, the outer one is the viewer.
    /// </summary>
    static object Named(List<string> showOffIds, string userId) => new
    {
        show_off_list = showOffIds.Select(id => new ShowOffDetailReqParams { show_off_id = id, user_id = userId }).ToList(),
        user_id = DataManager.GetMyUid(), scene = 1,
    };

    /// <summary>Until they are there.</summary>
    public void FetchShowOffs(Lifetime life, List<string> showOffIds, string userId, Action<Answer<ShowOffDetailList>> then)
    {
        // With no ids the server isn't asked, and then gets a default answer before this method
        // returns.
        if (showOffIds is { Count: > 0 })
            life.Fetch(post_showoff_detail, Named(showOffIds, userId), then, byPost: true);
        else
            then(default);
    }

    /// <summary>Asked once, for whoever swipes.</summary>
    public void GetShowOffAsync(List<string> showOffIds, string userId, Action<ShowOffDetailList> callbackSuccess, Action callbackFailed)
    {
        // One attempt with a limit, unlike FetchShowOffs. No ids means no call, and callbackFailed
        // runs at once.
        var call = showOffIds is { Count: > 0 } ? HttpRequest.HttpPostRequest(post_showoff_detail, Named(showOffIds, userId), Timeout) : null;
        if (call == null)
        {
            callbackFailed();
            return;
        }
        call.completed += () =>
        {
            // Exactly one of the two callbacks is chosen here. The result is turned back into text
            // and read again to get the typed list.
            if (call.IsValid)
                callbackSuccess(Json.Read<ShowOffDetailList>(Json.TextOf(call.Result)));
            else
                callbackFailed();
        };
    }
}
