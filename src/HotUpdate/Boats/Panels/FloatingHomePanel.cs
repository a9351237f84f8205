/*
 * Draws the start page from the environment in the model and leads on to matching by voice or by
 * text. OnAwake wires the buttons, SetData subscribes to the changes that rerun UpdateUI, and
 * Update keeps the clock. A tap on a route goes through Start, which looks at the chances left
 * before it pushes a matching node; with none left, OfferMore shows a toast or a membership
 * dialog. Numbers are read from the model at each use, so nothing here has to be kept in step with
 * it.
 */
using System;
using System.Globalization;
using App.KivoroFramework.Extension;
using Boot.Module.Floating.MVC.Model;

namespace KivoroFramework;

/// <summary>The start page: the hour, how many are out, and the way to somebody.</summary>
public class FloatingHomePanel : FloatingBasePanel<APP.FloatingHomePanelRef, FloatingHomeNode>
{
    const int Throttle = 300;

    /// <summary>
    /// Indexed by DayOfWeek, in which Sunday is 0, so the order must stay.
    /// </summary>
    static readonly string[] days = ["SUN", "MON", "TUE", "WED", "THUR", "FRI", "SAT"];

    /// <summary>
    /// No minute equals -1, so the first Update fills in the clock.
    /// </summary>
    int _timeMinute = -1;
    long _startTime;

    FloatingMsg.FloatingEnvironmentInfo Environment => FloatingMdu.Model.FloatingEnvironmentInfo;

    public override void OnAwake()
    {
        base.OnAwake();
        // CurrentNode is looked up at the tap, not here; without a node the tap is still counted
        // but leads nowhere.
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
        viewRef.VoiceRouteBtn.OnClick.AddThrottleListener(() => Start(FloatingConst.Voice), Throttle);
        viewRef.TextRouteBtn.OnClick.AddThrottleListener(() => Start(FloatingConst.Text), Throttle);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _startTime = TimeUtility.GetTimeStamp();
        Music(viewRef.BtnMusic, viewRef.MusicOn, viewRef.MusicOff, plays => Count(plays ? "bgm_open" : "bgm_close"));
        // The message itself is ignored: it only says that the model has to be read again.
        Life.Hear(FloatingMdu.FloatingCtrlGroup.FloatingMessageCtrl.OnFloatingChangesNumberRoute, _ => UpdateUI());
        Life.Hear(MsgType.OnMembershipSubscribeChange, UpdateUI);
        UpdateUI();
        var online = FloatingOnlineNumManager.Instance;
        online.GetFloatingNum();
        // Both calls must name the same label, or the manager would go on holding the one
        // registered here.
        Life.Pair(() => online.RegisterOnlineNumChangeByTMP(viewRef.TxtOnlineNum, "world_floating_homepage_content_chatnumber"), () => online.UnRegisterOnlineNumChangeByTMP(viewRef.TxtOnlineNum));
        FloatingBusinessTrackHelper.ExposePageFloatingHomePage(TimeUtility.GetTimeStamp() - _startTime, "go");
    }

    /// <summary>After the server has told how all stands.</summary>
    public void UpdateUI()
    {
        // Exactly one of the two layouts is visible, depending on Ready.
        viewRef.UnlockPromptLayout.SetActive(!Environment.Ready);
        viewRef.SelectRouteLayout.SetActive(Environment.Ready);
        viewRef.VoiceRouteFrequencyText.Text = Frequency(FloatingConst.Voice);
        viewRef.TextRouteFrequencyText.Text = Frequency(FloatingConst.Text);
    }

    string Frequency(int route) => Text("world_floating_homepage_unlock_frequency").Replace("%s", Left(route).ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// A count below zero is taken as zero, so the page never shows a negative number.
    /// </summary>
    int Left(int route) => Math.Max(FloatingMdu.FloatingCtrlGroup.FloatingDataCtrl.GetRouteCount(route), 0);

    void Update()
    {
        var now = Time.Local;
        // Texts are set only when the minute changes, not at every Update.
        if (now.Minute == _timeMinute)
            return;
        _timeMinute = now.Minute;
        // Month above day: the fifth of March gives 03 and, on the next line, 05.
        viewRef.TextMonth.Text = now.ToString("MM\ndd", CultureInfo.InvariantCulture);
        viewRef.TextMinute.Text = now.ToString("HH:mm", CultureInfo.InvariantCulture);
        viewRef.TextWeek.Text = days[(int)now.DayOfWeek];
    }

    void Start(int route)
    {
        // Counted before the checks, so taps that end in a toast or a dialog are included.
        FloatingBusinessTrackHelper.ClickFloatingHomePageBtn(!Environment.Ready, route == FloatingConst.Voice ? "voice_route" : "text_route", Left(route), true, true);
        // Chances come first: with none left, the account's permission is not even asked for.
        if (Left(route) < 1)
            OfferMore(route);
        else if (AccountPermissionHelper.Instance.IsValid(true) && route == FloatingConst.Voice)
            CurrentNode?.PushVoiceRouteMatchingNode();
        else if (AccountPermissionHelper.Instance.IsValid(false))
            CurrentNode?.PushTextRouteMatchingNode();
    }

    /// <summary>Members meet more people a day.</summary>
    void OfferMore(int route)
    {
        var me = DataManager.GetMyModel();
        // The dialog needs all three: an area with membership, a user who is not yet a member, and
        // an entry for this route to take the member's count from. If one is lacking, or there is
        // no route list, a toast has to do.
        if (!me.GetIsInVipArea() || me.GetUserIsVip(out _) || Environment.RouteList?.Find(r => r.RouteType == route) is not { } counts)
        {
            UIManager.Instance.ShowMessageWithKey("world_floating_homepage_frequency_toast_none");
            return;
        }
        FloatingBusinessTrackHelper.ViewDialogEnableVipDialogInHomePage();
        UIManager.Instance.CreateCommonDialog()
            .SetTitleKey("world_floating_homepage_frequency_toast_none")
            .SetContent(Text("world_floating_homepage_frequency_popup_content_vip").Replace("%s", counts.VipRouteCount.ToString(CultureInfo.InvariantCulture)))
            .SetPositiveTextKey("world_floating_homepage_frequency_button").SetNegativeTextKey("global_popupbutton_general_center_think").SetShowCancel(false)
            .SetNegativeCallBack(() => FloatingBusinessTrackHelper.ClickDialogEnableVipDialogInHomePage("cancel"))
            .SetPositiveCallBack(Life.Guard(() =>
            {
                NativeUtil.OpenVipPage("floatingChance", "popup", "PageFloatingStart");
                FloatingBusinessTrackHelper.ClickDialogEnableVipDialogInHomePage("ensure");
            }))
            .Show();
    }

    /// <summary>
    /// Shares its tracking call with Start, but passes 0 and false where Start passes the chances
    /// left and true.
    /// </summary>
    void Count(string action) => FloatingBusinessTrackHelper.ClickFloatingHomePageBtn(!Environment.Ready, action, 0, false, false);
}
