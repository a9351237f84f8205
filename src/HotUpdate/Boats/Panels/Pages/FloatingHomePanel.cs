/*
 * Drives the start page: a clock, the number online, the meetings left by voice and by text, and a
 * button for either route. OnAwake hooks up the buttons, SetData fills the page, and UpdateUI
 * refreshes counts and offers when called. ShowCounts copies the counts from the FloatingMdu model
 * into labels and fields; MayStart checks those fields, so ShowCounts has to run after the model
 * changes. OfferMoreTimes and OnMembershipSubscribeSuccess both go through SetRouteButton, which
 * turns a route button into an offer of membership or back into a start button.
 */
using System;
using System.Globalization;
using App.Common.Localization;
using App.KivoroFramework.Extension;
using Boot.Module.Floating.MVC.Model;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

namespace KivoroFramework;

/// <summary>The start page: the hour, how many are out, and two ways to somebody.</summary>
public class FloatingHomePanel : FloatingBasePanel<APP.FloatingHomePanelRef, FloatingHomeNode>
{
    const int Throttle = 300, VoiceThrottle = 500;

    /// <summary>A member's count that membership didn't raise.</summary>
    const int NoMore = -1;

    /// <summary>
    /// Indexed by DayOfWeek, in which Sunday is 0, so this and the list below have to begin with
    /// Sunday.
    /// </summary>
    const string ChineseDays = "日一二三四五六";

    static readonly string[] days = ["SUN", "MON", "TUE", "WED", "THUR", "FRI", "SAT"];

    /// <summary>
    /// No minute is -1, so the first Update fills the clock. The two counts stay 0 until ShowCounts
    /// has read a route, and until then MayStart refuses.
    /// </summary>
    int _timeMinute = -1, _voiceRouteCount, _textRouteCount;
    long _startTime;

    /// <summary>
    /// Looked up in the model at every access, so an object replaced there is seen without a copy
    /// to refresh.
    /// </summary>
    FloatingEnvironmentInfo Environment => FloatingMdu.Model.FloatingEnvironmentInfo;

    static bool IsVip => DataManager.GetMyModel().GetUserIsVip(out _);

    /// <summary>Membership can be had here, and would help.</summary>
    static bool MayBecomeVip => DataManager.GetMyModel().GetIsInVipArea() && !IsVip;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnReturn.OnClick.AddThrottleListener(() =>
        {
            Count("close");
            CurrentNode?.Pop();
        }, Throttle);
        viewRef.BtnIntroduce.OnClick.AddThrottleListener(() =>
        {
            CurrentNode?.ShowIntroducePanel();
            Count("details");
        }, Throttle);
        viewRef.UnlockBtn.OnClick.AddThrottleListener(() =>
        {
            FloatingBusinessTrackHelper.ClickDialogFloatingUnlockedDialog();
            CurrentNode?.ShowUserInfoCompletionPanel();
        }, Throttle);
        viewRef.BtnNavPre.OnClick.AddThrottleListener(() =>
        {
            Count("select");
            NativeUtil.OpenFloatingFilterPop();
        }, Throttle);
        viewRef.VoiceRouteBtn.OnClick.AddThrottleListener(OnClickBtnVoiceRoute, VoiceThrottle);
        viewRef.TextRouteBtn.OnClick.AddThrottleListener(OnClickBtnTextRoute, Throttle);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _startTime = TimeUtility.GetTimeStamp();
        Music(viewRef.BtnMusic, viewRef.MusicOn, viewRef.MusicOff, plays => Count(plays ? "bgm_open" : "bgm_close"));
        ShowCounts();
        var online = FloatingOnlineNumManager.Instance;
        online.GetFloatingNum();
        Life.Pair(
            () => online.RegisterOnlineNumChangeByTMP(viewRef.TxtOnlineNum, "world_floating_homepage_content_chatnumber"),
            () => online.UnRegisterOnlineNumChangeByTMP(viewRef.TxtOnlineNum));
        // OfferMoreTimes is called for its effect as well as its result: it sets the route buttons
        // while the argument is worked out. The time passed is what SetData has taken up to here.
        FloatingBusinessTrackHelper.ExposePageFloatingHomePage(TimeUtility.GetTimeStamp() - _startTime, OfferMoreTimes() ?? "go");
    }

    protected override void AddMessageHandlers()
    {
        base.AddMessageHandlers();
        Life.Hear(FloatingMdu.FloatingCtrlGroup.FloatingMessageCtrl.OnFloatingChangesNumberRoute, _ =>
        {
            OnMembershipSubscribeSuccess();
            ShowCounts();
        });
        Life.Hear(MsgType.OnMembershipSubscribeChange, OnMembershipSubscribeSuccess);
    }

    /// <summary>After the server has told how all stands.</summary>
    public void UpdateUI()
    {
        ShowCounts();
        OfferMoreTimes();
    }

    void ShowCounts()
    {
        viewRef.UnlockPromptLayout.SetActive(!Environment.Ready);
        viewRef.SelectRouteLayout.SetActive(Environment.Ready);
        // Until the user is ready the route labels and the two count fields keep their former
        // values.
        if (!Environment.Ready)
        {
            FloatingBusinessTrackHelper.ViewDialogFloatingUnlockedDialog();
            return;
        }
        foreach (var route in Environment.RouteList ?? [])
        {
            // A count below zero is shown as 0, while the field keeps it as it came: -1 reads as
            // 0, and MayStart refuses it just the same.
            string left = Text("world_floating_homepage_unlock_frequency").Replace("%s", Math.Max(route.RouteCount, 0).ToString(CultureInfo.InvariantCulture));
            if (route.RouteType == FloatingConst.Voice)
                (viewRef.VoiceRouteFrequencyText.Text, _voiceRouteCount) = (left, route.RouteCount);
            else if (route.RouteType == FloatingConst.Text)
                (viewRef.TextRouteFrequencyText.Text, _textRouteCount) = (left, route.RouteCount);
        }
    }

    /// <summary>Whoever has met enough people for today may become a member instead.</summary>
    /// <returns>What is offered; null for nothing.</returns>
    string OfferMoreTimes()
    {
        string offered = null;
        // Where membership can't be had or is held already, the buttons stay as they are.
        if (!MayBecomeVip)
            return null;
        foreach (var route in Environment.RouteList ?? [])
        {
            if (route.RouteCount == NoMore)
            {
                UIManager.Instance.ShowMessageWithKey("web_pontix_kivoroplus_subscribe_success_page_tips");
                continue;
            }
            // With 0 left and InitVipCount false the button offers membership; with 1 left, or
            // InitVipCount true, it starts a match. If both routes have run out, the later one in
            // the list gives the result.
            bool isMore = route.RouteCount < 1 && !Environment.InitVipCount;
            SetRouteButton(route, isMore);
            if (isMore)
                offered = MoreOf(route);
        }
        return offered;
    }

    /// <summary>
    /// Doesn't stop for members as OfferMoreTimes does, so a button can turn back: with 0 left it
    /// offers membership, and once IsVip is true it starts a match again.
    /// </summary>
    void OnMembershipSubscribeSuccess()
    {
        foreach (var route in Environment.RouteList ?? [])
            SetRouteButton(route, route.RouteCount < 1 && !Environment.InitVipCount && !IsVip);
    }

    static string MoreOf(RouteInfo route) => route.RouteType == FloatingConst.Voice ? "voice_route_more" : "text_route_more";

    void SetRouteButton(RouteInfo route, bool isMore)
    {
        bool isVoice = route.RouteType == FloatingConst.Voice;
        var button = isVoice ? viewRef.VoiceRouteBtn : viewRef.TextRouteBtn;
        button.GetInChildren<Label>().Text = Text(isMore ? "world_floating_homepage_frequency_button" : "world_floating_startpage_bottom_startfloating");
        // OnAwake or an earlier call has left a listener here; if it stayed, one tap would do both
        // the old and the new thing.
        button.OnClick.RemoveAll();
        if (isMore)
            button.OnClick.Add(() => ShowMembership(route));
        else if (isVoice)
            button.OnClick.AddThrottleListener(OnClickBtnVoiceRoute, VoiceThrottle);
        else
            button.OnClick.AddThrottleListener(OnClickBtnTextRoute, Throttle);
    }

    void ShowMembership(RouteInfo route)
    {
        Count(MoreOf(route));
        UIManager.Instance.ShowUI(UIType.EnableVipDialog, Environment, (Action)(() =>
        {
            NativeUtil.OpenVipPage("floatingChance", "popup", "PageFloatingStart");
            FloatingBusinessTrackHelper.ClickDialogEnableVipDialogInHomePage("ensure");
        }));
    }

    void OnClickBtnVoiceRoute()
    {
        if (MayStart("voice_route", _voiceRouteCount))
            Life.Play(async () =>
            {
                // The page can be closed while the phone asks for the microphone, so Life is
                // checked after the wait, before another node is pushed.
                if (await FloatingAuthorizationHelper.RequestAuthorizationMicrophone("FloatingScene") && !Life.HasEnded)
                    CurrentNode?.PushVoiceRouteMatchingNode();
            });
    }

    void OnClickBtnTextRoute()
    {
        if (MayStart("text_route", _textRouteCount))
            CurrentNode?.PushTextRouteMatchingNode();
    }

    /// <summary>
    /// The tap is logged before anything is checked, so refused ones are counted too. Then the
    /// number left decides, and if there are some, the account's permission.
    /// </summary>
    bool MayStart(string action, int left)
    {
        FloatingBusinessTrackHelper.ClickFloatingHomePageBtn(!Environment.Ready, action, left, true, true);
        if (left > 0)
            return AccountPermissionHelper.Instance.IsValid(true);
        UIManager.Instance.ShowMessageWithKey("world_floating_homepage_frequency_toast_none");
        return false;
    }

    void Update()
    {
        var now = Time.Local;
        // Runs every frame, but rewrites the labels just when the minute has changed.
        if (now.Minute == _timeMinute)
            return;
        _timeMinute = now.Minute;
        viewRef.TextMonth.Text = now.ToString("MM\ndd", CultureInfo.InvariantCulture);
        // The invariant culture keeps the colon from being swapped for a local time separator:
        // five past nine is 09:05.
        viewRef.TextMinute.Text = now.ToString("HH:mm", CultureInfo.InvariantCulture);
        viewRef.TextWeek.Text = DayOf(now.DayOfWeek);
    }

    /// <summary>
    /// Wednesday is 3: 周三 in simplified Chinese, 週三 in traditional, WED in any other language.
    /// </summary>
    static string DayOf(DayOfWeek day) => LanguageManager.Instance.CurLanguage switch
    {
        Language.zh_hans => "周" + ChineseDays[(int)day],
        Language.zh_hant => "週" + ChineseDays[(int)day],
        _ => days[(int)day],
    };

    /// <summary>
    /// For taps that don't start a match: the count goes out as 0 and both flags as false, where
    /// MayStart sends the count left and true.
    /// </summary>
    void Count(string action) => FloatingBusinessTrackHelper.ClickFloatingHomePageBtn(!Environment.Ready, action, 0, false, false);
}
