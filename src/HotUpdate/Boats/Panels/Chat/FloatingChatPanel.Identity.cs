/*
 * Handles who has shown who they are: the buttons for it, the invitation, the other's card and the
 * mark at their name. OnRefreshFloatingState takes in a new state, sets the buttons and calls
 * OnStageChange if the stage is another one. One's own name is shown through Reveal, whether the
 * wish comes from the button, the invitation or the card, and isRevealing lets one request run at
 * a time.
 */
using System.Linq;
using Boot.Module.Floating.MVC.Model;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

// Who shows who they are, and who would like to know.
namespace KivoroFramework;

public abstract partial class FloatingChatPanel<TNode>
{
    const float CardUpSeconds = 0.5f, CardDownSeconds = 0.3f;

    /// <summary>
    /// The card's place while it is away, below, and the one it slides up to.
    /// </summary>
    static readonly System.Numerics.Vector2 _originPos = new(0, -500), _targetPos = new(0, 92);

    Lifetime identityMark;
    bool isRevealing;

    void SetIdentityByStage()
    {
        // In the Hidden stage one can show oneself, and after that invite the other until they
        // have done it too. In other stages neither button is there.
        bool isHidden = Meeting.Stage == FloatingStateInfo.Hidden, mine = Meeting.MySelfInfo.IsPublic, theirs = Meeting.OtherInfo.IsPublic;
        Show(isHidden && !mine, viewRef.BtnPublicIdentity, viewRef.BtnLitPublicIdentity);
        Show(isHidden && mine && !theirs, viewRef.BtnInviteIdentity, viewRef.BtnLitInviteIdentity);

        // Both sizes are switched together; ShowAround decides which of them is seen.
        static void Show(bool isShown, Button large, Button small)
        {
            large.SceneObject.SetActive(isShown);
            small.SceneObject.SetActive(isShown);
        }
    }

    void OnRefreshFloatingState(FloatingStateInfo state)
    {
        // Compared before Meeting is replaced, or the change would be lost.
        bool isNews = state.Stage != Meeting.Stage;
        Meeting = state;
        // Also needed when the stage is the same, as one of the two may have become public within
        // it.
        SetIdentityByStage();
        HandleTime();
        // Both may have said who they are while nothing came through.
        if (isNews)
            OnStageChange(state.Stage);
    }

    protected virtual void OnStageChange(int stage)
    {
        SetIdentityByStage();
        if (stage != FloatingStateInfo.Public)
            return;
        HandleTime();
        // The card asks one to show oneself, which is settled at this stage.
        if (viewRef.UserInfoDialog.SceneObject.ActiveSelf)
            CloseUserInfoDialog();
        ScriptPanel?.MoveUI(true);
        ScriptPanel?.SetScrollViewSize();
        SmallClock.Transform.SetIsShowByCanvasGroup(true);
        viewRef.BtnLitChangeUser.SetIsShowByCanvasGroup(!MessagePanel.SceneObject.ActiveSelf);
        PointAtName();
    }

    /// <summary>Only one's own name; the other one decides for themselves.</summary>
    void OnClickBtnOpenIdentity() => Reveal(static () => { });

    /// <summary>
    /// Asks the room to make one's name public and runs then only if that worked.
    /// </summary>
    void Reveal(System.Action then)
    {
        if (isRevealing)
        {
            UIManager.Instance.ShowMessageWithKey("world_floating_matching_toast_public");
            return;
        }
        isRevealing = true;
        Room.OnClickBtnOpenIdentity(Life.Guard<bool>(isDone =>
        {
            // Cleared before the result is looked at, so that one can try again after a failure.
            isRevealing = false;
            SetIdentityByStage();
            if (!isDone)
                return;
            // They may have asked for it at the same moment.
            UIManager.Instance.CloseUI(UIType.FloatingInviteDialog);
            then();
        }));
    }

    void OnPublicIdentity()
    {
        Room.CloseKeyBoard();
        SetIdentityByStage();
        PointAtName();
    }

    /// <summary>It can be tapped now.</summary>
    void PointAtName()
    {
        // The first argument picks the other one's plate, not one's own.
        Ctrls.FloatingAvatarComponentCtrl.SetIsShowCheckIdentity(false, true);
        // A new call replaces the running timer; the old one would take the mark away too early.
        Life.Instead(ref identityMark).After(FloatingConst.PublicIdentityDialogDuration, () => Ctrls.FloatingAvatarComponentCtrl.SetIsShowCheckIdentity(false, false));
    }

    void OnInvitePublicIdentity()
    {
        NativeManager.SendNativeEvent("kHideProfileFloatCard");
        Room.CloseKeyBoard();
        // An older invitation goes at once, as the same dialog is opened again below.
        UIManager.Instance.CloseUI(UIType.FloatingInviteDialog, immediately: true);
        // It asks the same.
        UIManager.Instance.CloseUI(UIType.FloatingPublicWarningDialog);
        Count("invate_open");
        FloatingProcessLogHelper.ShowFloatingInviteDialog(Meeting);
        // The dialog gets a list of its own, an empty one if there are no tags.
        UIManager.Instance.ShowBusinessNodeBindUI(UIType.FloatingInviteDialog, FloatingMdu, new FloatingInviteDialog.DialogFloatingInviteDialogParam
        {
            FloatingStateInfo = Meeting, DescKey = "world_floating_matching_popup_invite_time", Tags = [.. Meeting.OtherInfo.Tags ?? []],
            Action = Life.Guard(() =>
            {
                // Looked at when the answer is given, since things can be settled while the dialog
                // is open.
                if (!isSettled)
                    OnClickBtnOpenIdentity();
            }),
        });
    }

    /// <summary>The other one has said who they are, and it can be seen as soon as one does the same.</summary>
    void ShowUserInfoDialog()
    {
        FloatingBusinessTrackHelper.ShowUserInfoDialog(Meeting.FloatingId, Meeting.OtherInfo.Uid);
        Room.CloseKeyBoard();
        var card = viewRef.CardBg;
        // A slide down that is still running would pull the card away again and switch the dialog
        // off.
        card.KillTweens();
        viewRef.UserInfoDialog.SceneObject.SetActive(true);
        card.AnchoredPosition = _originPos;
        card.TweenAnchoredPosition(_targetPos, CardUpSeconds).SetEase(Curve("MoveUp"));
    }

    void CloseUserInfoDialog()
    {
        var card = viewRef.CardBg;
        card.KillTweens();
        // The dialog stays on until the card is down, or the slide wouldn't be seen.
        card.TweenAnchoredPosition(_originPos, CardDownSeconds).SetEase(Curve("MoveDown")).OnComplete(() => viewRef.UserInfoDialog.SceneObject.SetActive(false));
    }

    void OnDialogPublicBtnClick()
    {
        FloatingBusinessTrackHelper.ClickUserInfoDialogPublicBtn(Meeting.FloatingId, Meeting.OtherInfo.Uid);
        // The card closes and the profile opens only when one's own name has been made public;
        // after a failure the card stays.
        Reveal(() =>
        {
            CloseUserInfoDialog();
            Room.ParentNode.OpenProfilePage();
        });
    }

    void ShowTheSweepEffect()
    {
        var sweep = viewRef.FloatingChatScanTag;
        // Set before the effect is switched on, so that its end isn't missed. Being off
        // afterwards, it can be switched on anew next time.
        sweep.onComplete = () => sweep.SceneObject.SetActive(false);
        sweep.SceneObject.SetActive(true);
    }
}
