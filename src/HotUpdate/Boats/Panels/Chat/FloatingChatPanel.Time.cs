/*
 * Shows the time of a meeting, which HandleTime reads anew each second once SetData has set
 * Meeting. While the stage is Hidden the large countdown shows what is left, and near its end
 * Remind plays a sound and opens a warning dialog. In other stages the small clock shows how long
 * the talk has lasted, and ShowPassed opens a popup after three minutes. When UseSky takes the
 * large countdown away, ShowLitCountDown runs a second timer that writes the remaining time into
 * the same small clock.
 */
using System;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

// How long two have talked, or how long they can still say who they are.
namespace KivoroFramework;

public abstract partial class FloatingChatPanel<TNode>
{
    /// <summary>
    /// In seconds: with 180 and 5 the clock glitters from 175 to 180, both included.
    /// </summary>
    const int FirstSight = 180, Announced = 5, DialogSeconds = 10;

    static readonly Color plenty = Color.Parse("#3B2A3A"), little = Color.White;

    Lifetime litCountdown;
    /// <summary>
    /// The first two keep Remind, which runs again each second, from repeating the sound and the
    /// dialog; the third stops HandleTime at settlement.
    /// </summary>
    bool _isCountdownAlarm, _isShowedDialog, isSettled;

    /// <summary>Once for each user.</summary>
    static bool HaveYouMetAStrangeSightForTheFirstTime
    {
        // True while the popup is still due: without a stored value it reads as true, and
        // ShowPassed stores false.
        get => LocalStorage.GetBool(DataManager.MyKey(nameof(HaveYouMetAStrangeSightForTheFirstTime)), true);
        set => LocalStorage.SetBool(DataManager.MyKey(nameof(HaveYouMetAStrangeSightForTheFirstTime)), value);
    }

    /// <summary>At the upper edge, with its pill.</summary>
    protected SceneObject SmallClock => viewRef.TxtPositiveTimer.Transform.Parent.SceneObject;

    /// <summary>Seconds.</summary>
    long Passed => Math.Max(ServerTimeTool.GetServerTime() - Meeting.StartTime / 1000, 0);
    /// <summary>
    /// StartTime is in milliseconds, the rest in seconds. A start of 1000000 with 300 to go gives
    /// 200 at server time 1100; past the end it stays 0.
    /// </summary>
    long Left => Math.Max(Meeting.StartTime / 1000 + Meeting.DisclosureLeftTime - ServerTimeTool.GetServerTime(), 0);

    void HandleTime()
    {
        // After settlement the clocks keep their last text.
        if (isSettled)
            return;
        bool isHidden = Meeting.Stage == FloatingStateInfo.Hidden;
        viewRef.PanelCountdown.SceneObject.SetActive(isHidden);
        if (isHidden)
            ShowCountdown(Left);
        else
            ShowPassed(Passed);
    }

    void ShowPassed(long passed)
    {
        viewRef.BtnPublicIdentity.SceneObject.SetActive(false);
        viewRef.BtnLitPublicIdentity.SceneObject.SetActive(false);
        viewRef.BtnChangeUser.SceneObject.SetActive(false);
        SmallClock.SetActive(true);
        viewRef.BtnLitChangeUser.SceneObject.SetActive(true);
        viewRef.TxtPositiveTimer.Text = Clock(passed);
        // It glitters before the first sight comes.
        viewRef.TxtPositiveTimer.Get<SetTMPScrollTex>().useCustomTimer = passed is >= FirstSight - Announced and <= FirstSight;
        // A panel opened later than the third minute still gets here, as there is no upper limit.
        if (passed < FirstSight || !HaveYouMetAStrangeSightForTheFirstTime)
            return;
        // Stored before the dialog opens, so that the next second does not open another.
        HaveYouMetAStrangeSightForTheFirstTime = false;
        UIManager.Instance.CreateCommonDialog()
            .SetTitleKey("world_floating_matching_wonders_popup_title").SetContentKey("world_floating_matching_wonders_popup_content")
            .SetPositiveTextKey("global_popupbutton_general_center_known_countdown").SetShowCancel(false).SetDuration(DialogSeconds).Show();
    }

    /// <summary>
    /// 200 gives "03 : 20". Minutes do not turn into hours: 3600 gives "60 : 00".
    /// </summary>
    static string Clock(long seconds) => $"{seconds / 60:00} : {seconds % 60:00}";

    void ShowCountdown(long left)
    {
        viewRef.TxtCountdownMinutes.Text = $"{left / 60:00}";
        viewRef.TxtCountdownSeconds.Text = $"{left % 60:00}";
        bool isLate = left <= Meeting.CountdownReminderTime;
        viewRef.TxtCountdownMinutes.Color = viewRef.TxtCountdownSeconds.Color = isLate ? little : plenty;
        viewRef.PanelCountdown.Texture = isLate ? viewRef.TextureFloatingCountDownBGGreen : viewRef.TextureFloatingCountDownBGWhite;
        viewRef.ImgPublicIdentity.Sprite = isLate ? viewRef.ImgPublicIdentityColorfulBg : viewRef.ImgPublicIdentityBlackBg;
        if (isLate)
            Remind(left);
    }

    void Remind(long left)
    {
        if (!_isCountdownAlarm)
            Ctrls.FloatingSoundCtrl.PlayFloatingMatchCountdown();
        // The sound is latched apart from the dialog, which may have to wait for a later second.
        _isCountdownAlarm = true;
        // Whoever is being asked already needs no reminder.
        if (_isShowedDialog || Meeting.MySelfInfo.IsPublic || UIManager.Instance.GetUIIsOpenning(UIType.FloatingInviteDialog))
            return;
        // Set only past the check above: if the invite dialog is open now, the next second tries
        // again.
        _isShowedDialog = true;
        string id = Meeting.FloatingId;
        FloatingBusinessTrackHelper.ViewCardFloatingRemindCard(id);
        Room.CloseKeyBoard();
        UIManager.Instance.ShowUI(UIType.FloatingPublicWarningDialog, new FloatingPublicWarningDialog.PublicWarningDialogData
        {
            CountDown = (int)left,
            OnConfirm = Life.Guard(() =>
            {
                // Takes the way of a tap, through the throttled listener of the button.
                viewRef.BtnPublicIdentity.OnClick.Invoke();
                FloatingBusinessTrackHelper.ClickDialogFloatingRemindCard("ensure", id);
            }),
            OnCancel = () => FloatingBusinessTrackHelper.ClickDialogFloatingRemindCard("cancel", id),
        });
    }

    /// <summary>In the small clock, while keyboard or menu take the room of the large one.</summary>
    protected void ShowLitCountDown()
    {
        if (Meeting.Stage >= FloatingStateInfo.Public)
            return;
        SmallClock.SetActive(true);
        SmallClock.Transform.SetIsShowByCanvasGroup(true);
        // Kept in a field so that HideLitCountDown can end it.
        Life.Instead(ref litCountdown).Every(1, ShowLeft);
        ShowLeft();

        void ShowLeft()
        {
            // Past Hidden, ShowPassed writes to this same label, so this timer has to give it up.
            if (Meeting.Stage > FloatingStateInfo.Hidden)
                litCountdown.End();
            else
                viewRef.TxtPositiveTimer.Text = Clock(Left);
        }
    }

    protected void HideLitCountDown()
    {
        litCountdown?.End();
        SmallClock.SetActive(false);
    }
}
