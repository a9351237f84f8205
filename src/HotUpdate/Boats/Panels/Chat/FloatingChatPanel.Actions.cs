/*
 * Runs the action menu, the tip about a sight that passes and the badge on the button for
 * exchanging answers. Opening the menu hides what is around the boats and moves the camera;
 * CloseActionPanel takes that back, but leaves the countdown and the script's place alone after
 * the Hidden stage or while the sky is in use. Tip and badge are tween sequences tied to what they
 * move, so that KillTweens on it stops the last one before the next begins.
 */
using System.Globalization;
using System.Numerics;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

// What one can do in a boat, what passes by, and the mark of a question that waits.
namespace KivoroFramework;

public abstract partial class FloatingChatPanel<TNode>
{
    const float ViewOverMenu = -1.9f, Usual = -1, TipFade = 0.333f, TipSeconds = 5, TipAt = -500, TipOverTheTalk = -860, BadgeStep = 1 / 6f, BadgeMargin = 20;

    /// <summary>
    /// Size and tilt of each step of a hop. The last one leaves the badge upright at its usual
    /// size; HideBtnRedDot borrows the first for its swell.
    /// </summary>
    static readonly (float Size, float Angle)[] hop = [(1.15f, 10), (0.98f, 2), (1, 0)];

    /// <summary>
    /// The badge's delayed start, kept so that hiding can call it off.
    /// </summary>
    Lifetime badge;

    /// <summary>The menu with its backdrop.</summary>
    protected SceneObject ActionMenu => viewRef.InteractiveMenuItem.Transform.Parent.SceneObject;

    protected CanvasGroup SightTip => viewRef.TxtTipScenery.Transform.Parent.Get<CanvasGroup>();

    static string Switch(bool isOn) => isOn ? "on" : "off";

    /// <summary>Below the boats, so that one sees it done.</summary>
    void OnClickBtnActionPanel()
    {
        var me = DataManager.GetMyModel();
        ActionMenu.SetActive(true);
        viewRef.InteractiveMenuItem.SetData(new()
        {
            uiType = uiType, assetClickCallBack = Room.OnClickBtnActionPanel,
            CommonAnimCategoryListUrl = FloatingNet.ActionMenuUrl, CommonAnimCategoryAssetListUrl = FloatingNet.ActionAssetUrl,
            requsetParam = new() { ["last_id"] = 0, ["vip_entrance_switch"] = Switch(me.GetIsInVipArea()), ["economic_entrance_switch"] = Switch(me.IsEcoSystemEnable()) },
        });
        ShowAround(false);
        MessagePanel.SetIsShowByCanvasGroup(false);
        FloatingMdu.FloatingBoatMgr.CameraController.OnKeyboardStateChanged(true, ViewOverMenu);
        Count("action");
        ShowLitCountDown();
        ScriptPanel?.ShowCampaignScript(false);
        // At the Public stage OnStageChange has moved the script up already.
        if (Meeting.Stage <= FloatingStateInfo.Hidden)
            ScriptPanel?.MoveUI(true);
    }

    protected virtual void CloseActionPanel()
    {
        ActionMenu.SetActive(false);
        ShowAround(true);
        FloatingMdu.FloatingBoatMgr.CameraController.OnKeyboardStateChanged(false, Usual);
        // From here on the script stays up and the countdown lit, whether the menu is open or not.
        if (Meeting.Stage > FloatingStateInfo.Hidden || isSkyInUse)
            return;
        HideLitCountDown();
        ScriptPanel?.MoveUI(false);
    }

    /// <summary>Whoever acts sees the boats at the top, where the buttons are.</summary>
    void ShowAround(bool isShown)
    {
        // Large and small buttons take turns: with isShown the sky decides which set is seen,
        // without it neither is. This goes by canvas group, while SetIdentityByStage switches the
        // objects themselves, so neither undoes the other's choice.
        MessageArea.SetIsShowByCanvasGroup(isShown);
        foreach (var one in new Component[] { viewRef.PanelCountdown, viewRef.BtnPublicIdentity, viewRef.BtnInviteIdentity, viewRef.BtnChangeUser })
            one.SetIsShowByCanvasGroup(isShown && !isSkyInUse);
        foreach (var one in new[] { viewRef.BtnLitPublicIdentity, viewRef.BtnLitInviteIdentity })
            one.SetIsShowByCanvasGroup(isShown && isSkyInUse);
        ShowSmallNext(isShown);
        // The pattern rules out null, the second test a bubble that the engine has destroyed.
        if (Ctrls.FloatingNpcCtrl.GetMessage() is { } bubble && bubble != null)
            bubble.SetIsShowByCanvasGroup(isShown);
        ShowNames(isShown);
    }

    protected void ShowNames(bool areShown)
    {
        Ctrls.FloatingAvatarComponentCtrl.SetIsShowAvatarName(true, areShown);
        Ctrls.FloatingAvatarComponentCtrl.SetIsShowAvatarName(false, areShown);
    }

    /// <summary>Something passes by, and whoever writes would miss it.</summary>
    void OnFloatingEnterScenery(EnterSceneryData sight)
    {
        // Sights before the Hidden stage are passed over, and so is a message whose list is null
        // or empty.
        if (sight.CurrentStageID < FloatingStateInfo.Hidden || sight.AssetItems is not [var first, ..])
            return;
        viewRef.TxtTipScenery.Text = Text("floating_sight_" + FloatingConf.GetFloatingSceneryData(first.asset_id)?.ScenaryType);
        var tip = SightTip;
        var place = (RectTransform)tip.Transform;
        // Lower down when an unfolded script or a question takes up the usual place.
        place.AnchoredPosition = place.AnchoredPosition with { Y = ScriptPanel is { IsUnfolded: true } || Ctrls.FloatingNpcCtrl.IsAsking ? TipOverTheTalk : TipAt };
        // A second sight during the tip starts it afresh from invisible. One run lasts 0.333 + 5 +
        // 0.333 seconds.
        tip.KillTweens();
        tip.Alpha = 0;
        new Sequence().Append(tip.TweenAlpha(1, TipFade).SetEase(Curve("ShowTxtTipScenery"))).AppendInterval(TipSeconds)
            .Append(tip.TweenAlpha(0, TipFade).SetEase(Curve("HideTxtTipScenery"))).SetTarget(tip);
        FloatingVibrateHelper.PlayVibrate(VibrateNativeService.VibrateStrength.StrengthOneForSlight);
        // Each id has a comma before it, the first too: 3 and 7 give ",3,7". The time is in
        // sixtieths of Passed, so 90 gives "1.5", with a point in any language.
        FloatingBusinessTrackHelper.ViewCardFloatingScenery(
            string.Concat(sight.AssetItems.ConvertAll(item => "," + item.asset_id)), (Passed / 60f).ToString(CultureInfo.InvariantCulture), Meeting.FloatingId);
    }

    void OnExchangeAnswerHasPending()
    {
        ShowBtnCircle();
        ShowBtnRedDot();
        FloatingBusinessTrackHelper.ShowSwapAnswerBtn(false, Meeting.FloatingId);
    }

    void OnExchangeAnswerNoPending()
    {
        HideBtnCircle();
        HideBtnRedDot();
        FloatingBusinessTrackHelper.ShowSwapAnswerBtn(true, Meeting.FloatingId);
    }

    SceneObject Circle => viewRef.BtnExchangeAnswer.Transform.Find("Circle").SceneObject;

    void ShowBtnCircle() => Circle.SetActive(true);

    void HideBtnCircle() => Circle.SetActive(false);

    /// <summary>It hops up at the button's corner, twice.</summary>
    void ShowBtnRedDot() => Life.Instead(ref badge).AfterFrames(1, () =>
    {
        var dot = viewRef.ImgRedDot.Rect;
        dot.KillTweens();
        viewRef.ImgRedDot.SetActive(true);
        // From nothing, so that the first hop makes it grow.
        dot.LocalScale = default;
        viewRef.TxtRedDot.Text = Text("world_floating_matching_button_question_waiting");
        // The badge's width follows from the new text and is needed in the next line.
        Layout.Rebuild(dot);
        // Its place counts from its own width: a button of 200 and a badge of 80 give 200 - 80 -
        // 20 = 100.
        dot.AnchoredPosition = dot.AnchoredPosition with { X = ((RectTransform)viewRef.BtnExchangeAnswer.Transform).Size.X - dot.Size.X - BadgeMargin };
        // A pause of one step, three steps of hop, two of pause and three of hop: nine steps of
        // 1/6 second, 1.5 seconds in all.
        var steps = new Sequence().AppendInterval(BadgeStep);
        Hop(steps, dot);
        steps.AppendInterval(2 * BadgeStep);
        Hop(steps, dot);
        steps.SetTarget(dot);
    });

    void Hop(Sequence steps, RectTransform dot)
    {
        // The curves are named from 1, so each entry of hop needs a curve RedDotScale with its
        // number.
        for (int i = 0; i < hop.Length; i++)
            Step(steps, dot, hop[i].Size, hop[i].Angle, i + 1);
    }

    /// <summary>
    /// Size and tilt run at the same time, on the same curve.
    /// </summary>
    void Step(Sequence steps, RectTransform dot, float size, float angle, int curve) => steps
        .Append(dot.TweenScale(size, BadgeStep).SetEase(Curve("RedDotScale" + curve)))
        .Join(dot.TweenLocalEuler(new Vector3(0, 0, angle), BadgeStep).SetEase(Curve("RedDotScale" + curve)));

    void HideBtnRedDot()
    {
        // Without this, a badge that still waits for its frame would come up after it was hidden.
        badge?.End();
        var dot = viewRef.ImgRedDot.Rect;
        dot.KillTweens();
        var steps = new Sequence();
        // It swells to 1.15 first and then shrinks to nothing; the object is switched off only
        // after that.
        Step(steps, dot, hop[0].Size, hop[0].Angle, 1);
        Step(steps, dot, 0, 0, 2);
        steps.SetTarget(dot).OnComplete(() => viewRef.ImgRedDot.SetActive(false));
    }
}
