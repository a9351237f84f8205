/*
 * Runs the strip as a small state machine around _progressState. SetData or one of the public Show
 * methods sets a state, Show switches pictures and buttons to it and restarts the timer, and
 * Update moves on when the time is up: Sending becomes Fail after 15 seconds, Complete hides after
 * 3, Fail stays. The buttons for ignoring and resending act on the last run in SayHiNet. Entry and
 * exit both go through Move, which stops the movement before it.
 */
using System;

namespace KivoroFramework;

/// <summary>The strip at the top that tells how an answer fares: on its way, there with a way to the chat, or failed with another try.</summary>
public class SayHiNotificationBarPanel : UIPanelViewRef<APP.SayHiNotificationBarPanelRef>
{
    public enum ProgressState { Hide, Sending, Complete, Fail }

    public record CreateNotificationBarUIParam
    {
        public string PageName;
        public Action GoToOneOnOneChatAction;
        public ProgressState ProgressState;
    }

    /// <summary>
    /// Waiting times are in seconds. The names of the heights follow the entry: the strip rests at
    /// -200 and leaves towards 130.
    /// </summary>
    const float resultWaittingTime = 3, sendingWaittingTime = 15, Duration = 0.4f, StartAnchorPosY = 130, EndAnchorPosY = -200, ShownAlpha = 0.8f;

    float timer;
    Action _goToOneOnOneChatAction;
    /// <summary>
    /// Set only by ForceActiveState; Show obeys it, so a new state can't switch on a strip that is
    /// held back.
    /// </summary>
    bool _isUIActive = true;
    /// <summary>
    /// Starts as Hide, the first value, so a result that is the first thing a new strip hears of
    /// moves it in.
    /// </summary>
    ProgressState _progressState;
    string _pageName = "";
    AnimationCurve _onEnterPositionCurve, _onEnterAlphaCurve, _onExitPositionCurve, _onExitAlphaCurve;

    public static void OpenMySelf(CreateNotificationBarUIParam param) => UIManager.Instance.ShowUI(UIType.SayHiNotificationBarPanel, param);

    public static void CloseMySelf() => UIManager.Instance.Alive()?.CloseUI(UIType.SayHiNotificationBarPanel, null, true);

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.GotoSeeRoot.OnClick.Add(OnClickGoToSeeRootBtn);
        viewRef.IgnoreBtn.OnClick.Add(() =>
        {
            NetManager.Instance.SayHiNet.Drop();
            HideMySelf(true);
            Track("echo_failed", "ignore");
        });
        viewRef.ResendBtn.OnClick.Add(() =>
        {
            // The strip keeps its state here; a change is left to the notices that ResendRequest
            // sends out.
            NetManager.Instance.SayHiNet.ResendRequest();
            Track("echo_failed", "try_again");
        });
        var curves = viewRef.Curve;
        (_onEnterPositionCurve, _onEnterAlphaCurve) = (curves["OnEnterPositionCurve"], curves["OnEnterAlphaCurve"]);
        (_onExitPositionCurve, _onExitAlphaCurve) = (curves["OnExitPositionCurve"], curves["OnExitAlphaCurve"]);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Called without the parameter, the strip stays as it is.
        if (args is not [CreateNotificationBarUIParam given, ..])
            return;
        (_pageName, _goToOneOnOneChatAction) = (given.PageName, given.GoToOneOnOneChatAction);
        switch (given.ProgressState)
        {
            case ProgressState.Hide: HideMySelf(true); break;
            case ProgressState.Sending: ShowSending(); break;
            case ProgressState.Complete: ShowComplete(); break;
            case ProgressState.Fail: ShowFail(); break;
        }
    }

    void Track(string card, string action) =>
        BusinessTrackHelper.ClickDialog(new BusinessTrackHelper.Builder().SetPage(_pageName).SetCard(card).SetActionID(action));

    void OnClickGoToSeeRootBtn()
    {
        if (_goToOneOnOneChatAction == null)
        {
            YLog.Error("Nobody said where the answer can be seen");
            return;
        }
        Track("echo_success", "go_view");
        _goToOneOnOneChatAction();
    }

    public void UpdateAction(Action action) => _goToOneOnOneChatAction = action;

    public void ShowSending()
    {
        Show(ProgressState.Sending, "map_showoff_sayhi_popup_sending");
        // Show moves the strip in only for results, so Sending has to do it here.
        PlayAnimation();
    }

    public void ShowComplete() => Show(ProgressState.Complete, "map_showoff_sayhi_popup_send");

    public void ShowFail() => Show(ProgressState.Fail, "map_showoff_sayhi_popup_sendfailed");

    void Show(ProgressState state, string key)
    {
        // A result that comes after the strip has gone brings it back.
        bool isBack = _progressState == ProgressState.Hide && state != ProgressState.Sending;
        // isBack has to be worked out before this line, which overwrites the old state.
        _progressState = state;
        viewRef.SendingImg.SceneObject.SetActive(state == ProgressState.Sending);
        viewRef.CompleteImg.SceneObject.SetActive(state == ProgressState.Complete);
        viewRef.FailImg.SceneObject.SetActive(state == ProgressState.Fail);
        viewRef.GotoSeeRoot.SceneObject.SetActive(state == ProgressState.Complete);
        viewRef.IgnoreAneResendRoot.SetActive(state == ProgressState.Fail);
        viewRef.TipTxt.Text = App.Common.Localization.LanguageManager.Instance.GetStringForKey(key);
        // Each state gets its full time, even if the one before had nearly run out.
        timer = 0;
        SceneObject.SetActive(_isUIActive);
        if (isBack)
            PlayAnimation();
    }

    /// <summary>
    /// The state changes before the movement starts, so Update stops counting while the strip is
    /// still leaving.
    /// </summary>
    public void HideMySelf(bool withAnimation)
    {
        (_progressState, timer) = (ProgressState.Hide, 0);
        CloseAnimation(withAnimation);
    }

    /// <summary>Results change it while it is hidden, but don't bring it back.</summary>
    public void ForceActiveState(bool isActive)
    {
        // True only gives leave: the strip appears with the next Show. False hides it at once,
        // without movement.
        _isUIActive = isActive;
        if (!isActive)
            HideMySelf(false);
    }

    void Update()
    {
        if (_progressState == ProgressState.Hide)
            return;
        timer += Time.Delta;
        if (_progressState == ProgressState.Sending)
        {
            // Changes the strip alone. The request goes on, and its result can still replace the
            // failure shown here.
            if (timer >= sendingWaittingTime)
                ShowFail();
        }
        // Unsent words wait for a decision.
        else if (timer >= resultWaittingTime && _progressState != ProgressState.Fail)
            HideMySelf(true);
    }

    void PlayAnimation() => Move(ShownAlpha, EndAnchorPosY, _onEnterAlphaCurve, _onEnterPositionCurve);

    void CloseAnimation(bool withAnimation)
    {
        // A strip that is already inactive has nothing to move and is just switched off.
        if (withAnimation && SceneObject.IsActive)
            Move(0, StartAnchorPosY, _onExitAlphaCurve, _onExitPositionCurve).OnComplete(() => SceneObject.SetActive(false));
        else
            SceneObject.SetActive(false);
    }

    Tween Move(float alpha, float height, AnimationCurve fade, AnimationCurve way)
    {
        var (picture, rect) = (viewRef.Bg, viewRef.Bg.Rect);
        // An exit still running would otherwise switch the strip off at its end, in the middle of
        // a new entry.
        picture.KillTweens();
        rect.KillTweens();
        return new Sequence().Join(Shaped(picture.TweenAlpha(alpha, Duration), fade)).Join(Shaped(rect.TweenAnchoredY(height, Duration), way))
            .SetTarget(rect);
    }

    /// <summary>
    /// A missing curve leaves the tween with its default easing.
    /// </summary>
    static Tween Shaped(Tween tween, AnimationCurve curve) => curve == null ? tween : tween.SetEase(curve);
}
