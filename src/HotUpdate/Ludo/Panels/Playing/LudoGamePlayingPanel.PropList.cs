/*
 * Runs the pocket of props: its buttons, its opening and closing, the bar of possible targets and
 * the explanations. InitListData rebuilds all buttons from the round's data. A prop found on the
 * board comes in through OnReceiveLudoPlayingPropGet, which notes whether it is new; the effect
 * panel lets it fly, and OnReceivePropGetAnimEnd may open the pocket, after which CheckNewGuide
 * explains it. MyNewPropGuide carries the id between these steps. Whether the pocket is open is
 * told by PropExpandBtn being active, with PropCollapseBtn as its opposite.
 */
using System.Collections.Generic;
using System.Linq;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;
using KivoroGame;
using static KivoroGame.LudoPlayingDataManager;

namespace KivoroFramework;

// What one has found lies in a pocket, which opens by itself on one's own turn. Whatever is new is explained once.
public partial class LudoGamePlayingPanel
{
    const string KEY_NEWPROPGUIDE = "NewPropGuide";
    const float openDuration = .5f, closeDuration = .2f, propAvatarBarDuration = .167f;

    /// <summary>Prop ids that wait for their explanation.</summary>
    readonly List<int> MyNewPropGuide = [];

    /// <summary>
    /// The tip on screen, or null. While it is set, CheckPropClose leaves the pocket open.
    /// </summary>
    PropItemGuideTipSample _newGuideForProp;

    bool IsNeedShowNewGuideForProp => MyNewPropGuide.Count > 0;

    public bool IsShowGuideDialog => _newGuideForProp != null;

    /// <summary>
    /// Looked up in the hierarchy at each use, so there is no list to keep in step after a rebuild.
    /// </summary>
    IEnumerable<PropItemBtnMono> PropButtons => viewRef.PropExpandBg.SceneObject.GetAllInChildren<PropItemBtnMono>();

    /// <summary>Where what one finds flies to.</summary>
    public System.Numerics.Vector3 GetGetItemPos => viewRef.PropCollapseBtn.Transform.Position;

    void InitPropButtons()
    {
        viewRef.PropItemBtnSample.SetActive(false);
        viewRef.GuideSample.SetActive(false);
        viewRef.PropCollapseBtn.OnClick.Add(OnClickPropCollapseBtn);
        viewRef.PropExpandBtn.OnClick.Add(OnClickPropExpandBtn);
        viewRef.PropDescribeBtn.OnClick.Add(OnClickPropDescribeBtn);
        this.Life.Hear<LdGameData.LdPropGetInfo>(MsgType.LudoPlayingPropGet, OnReceiveLudoPlayingPropGet);
        // With what everybody has taken along.
        this.Life.Hear(MsgType.LudoGameStart, InitListData);
        this.Life.Hear<int, int>(MsgType.LudoUpdatePlayerGetPropAnimStart, OnReceivePropGetAnimStart);
        this.Life.Hear<EPropGetFrom>(MsgType.LudoUpdatePlayerGetPropAnimEnd, OnReceivePropGetAnimEnd);
    }

    void InitPropList()
    {
        InitListData();
        // At the start the pocket lies open only if it is one's turn and there is something in it.
        SwitchPropExpandBtn(IsMyTurn() && IsIHavePropList());
    }

    /// <summary>As the round has it; whether the pocket is open stays as it is.</summary>
    void InitListData()
    {
        // Copied first, because destroying changes the hierarchy that is being searched. They go
        // at once, so that ShowPropButtons below no longer finds them.
        foreach (var old in PropButtons.ToArray())
            EngineObject.DestroyNow(old.SceneObject);
        int all = 0;
        foreach (var held in Data.GetMyPlayerInfo()?.listPlayerPropInfo ?? [])
        {
            if (held.propCount <= 0 || Data.GetItemData((int)held.propId) is not { } row)
                continue;
            // Counts pieces, not kinds: two of one prop and one of another make 3 on two buttons.
            all += held.propCount;
            var made = EngineObject.Instantiate(viewRef.PropItemBtnSample);
            made.Name = "Prop" + row.PropId;
            made.Transform.SetParent(viewRef.PropExpandBg, false);
            made.SetActive(true);
            var button = made.Get<PropItemBtnMono>();
            button.SetData(row, held.propCount, OnClickPropItem);
            button.LongPressed = isOn =>
            {
                // A press replaces whatever tip is open, because only one is remembered; letting
                // go just removes it.
                HideNewGuideUI();
                if (isOn)
                    ShowNewGuideUIWithChild(button, false);
            };
        }
        viewRef.PropNumText.Text = all.ToString();
        viewRef.PropNumText.Transform.Parent.SceneObject.SetActive(all > 0);
        ShowPropButtons();
        if (all == 0)
            SwitchPropExpandBtn(false);
    }

    void OnClickPropDescribeBtn()
    {
        LudoGamePlayingTrackHelper.ClickWidget("props_detail", "");
        NativeDialogWidget.Instance.ShowLudoImageDialog("ludo_illustrate_popup_title_proprule", [.. LudoMdu.Model.LudoEnvironmentInfo.Prop.Item]);
    }

    void OnClickPropCollapseBtn()
    {
        LudoGamePlayingTrackHelper.ClickWidget("props", "");
        if (IsIHavePropList())
            OpenPropList();
        else
            UIManager.Instance.ShowMessageWithKey("ludo_gamepage_toast_noprop");
    }

    void OnClickPropExpandBtn()
    {
        // Folding the pocket also gives back a prop that is chosen but not confirmed; otherwise
        // the second call does nothing.
        HandleConfirmUI();
        OnClickReturnBackBtn();
    }

    /// <summary>Until it is confirmed.</summary>
    bool MayTakeBack => IsEqualCurrentState(EMachineState.PropSelected) && IsMyTurn() && IsCanCheckTurnTextAfterMySelectPropEnd;

    /// <summary>One keeps it after all.</summary>
    void OnClickReturnBackBtn()
    {
        if (!MayTakeBack)
            return;
        // Sent while CurGamePlayingPropItem and the state still belong to the choice. After that
        // the others learn through NoProp that nobody is being aimed at, and the state changes
        // last.
        Messenger.Broadcast<PropItem, PropBackType>(MsgType.MySelectPropEnd, CurGamePlayingPropItem, PropBackType.BackBtn);
        SyncUsingPropState(NoProp, []);
        ChangeMachineState(EMachineState.PropUnSelect, IsGoOnCountDown);
    }

    /// <summary>At once, without a movement.</summary>
    public void SwitchPropExpandBtn(bool isOpen)
    {
        HideNewGuideUI();
        // Ends a half-finished movement and restores full size and opacity, so the pocket never
        // stays small or pale.
        Stop(viewRef.PropExpandEffectRoot);
        viewRef.PropExpandBtn.SceneObject.SetActive(isOpen);
        viewRef.PropCollapseBtn.SceneObject.SetActive(!isOpen);
    }

    public void OpenPropList()
    {
        // Empty or already open: nothing moves, and the check for a new explanation is not made
        // either.
        if (!IsIHavePropList() || viewRef.PropExpandBtn.SceneObject.ActiveSelf)
            return;
        MoveActionDialog(false);
        OpenPropListAnimation(CheckNewGuide);
    }

    void OpenPropListAnimation(System.Action onCompleteAnim)
    {
        OpenPropAvatarList(false, false);
        // Must come before the starting values below, since it sets opacity and scale back to 1.
        SwitchPropExpandBtn(true);
        var list = viewRef.PropExpandEffectRoot;
        var looks = list.SceneObject.GetOrAdd<CanvasGroup>();
        looks.Alpha = 0;
        list.LocalScale = new(.1f);
        // Fully visible after .25 seconds, full size after .5; the callback waits for the size,
        // when the buttons have reached their places.
        looks.TweenAlpha(1, openDuration / 2);
        list.TweenScale(1, openDuration).SetEase(Ease.OutBack).OnComplete(onCompleteAnim);
    }

    void ClosePropListAnimationWhenClick()
    {
        if (!viewRef.PropExpandBtn.SceneObject.ActiveSelf)
            return;
        var list = viewRef.PropExpandEffectRoot;
        Stop(list);
        list.SceneObject.GetOrAdd<CanvasGroup>().TweenAlpha(0, closeDuration);
        // The buttons change over only at the end. For these .2 seconds the pocket still counts as
        // open, and OpenPropList does nothing.
        list.TweenScale(.2f, closeDuration).SetEase(Ease.OutQuad).OnComplete(() => SwitchPropExpandBtn(false));
    }

    static void Stop(RectTransform moving)
    {
        moving.KillTweens();
        var looks = moving.SceneObject.GetOrAdd<CanvasGroup>();
        looks.KillTweens();
        looks.Alpha = 1;
        moving.LocalScale = new(1);
    }

    public void OpenPropAvatarList(bool isOpen, bool hasAnimation)
    {
        var bar = viewRef.PropAvatarListSample;
        // A closing movement still under way would hide the bar at its end, even if it has been
        // opened again since.
        bar.KillTweens();
        bar.LocalScale = new(1);
        if (!hasAnimation)
            bar.SceneObject.SetActive(isOpen);
        else if (isOpen)
            OpenPropAvatarListAnimation(bar);
        else
            ClosePropAvatarListAnimation(bar);
    }

    void ClosePropAvatarListAnimation(RectTransform bar)
    {
        // After .334 seconds the bar is switched off by the call without animation, which also
        // brings its scale back from 0 to 1. A hidden bar has nothing to close.
        if (bar.SceneObject.ActiveSelf)
            bar.TweenScale(0, 2 * propAvatarBarDuration).SetEase(Ease.InBack).OnComplete(() => OpenPropAvatarList(false, false));
    }

    void OpenPropAvatarListAnimation(RectTransform bar)
    {
        bar.SceneObject.SetActive(true);
        bar.LocalScale = new(.1f);
        bar.TweenScale(1, 2 * propAvatarBarDuration).SetEase(Ease.OutBack);
        int index = 0;
        foreach (var person in viewRef.PropAvatarListContent.SceneObject.GetAllInChildren<ProfileAvatarItemSample>())
            person.EnterAnim(index++);
    }

    void OnReceiveLudoPlayingPropGet(LdGameData.LdPropGetInfo told)
    {
        // A negative seat means that nobody stepped on a prop: then only the buttons are rebuilt.
        if (told.StepOnPropPlayerSeatIndex >= 0)
        {
            FillAddNewPropTurnText(told.StepOnPropPlayerSeatIndex, told.StepOnPropId);
            if (Data.IsMe(told.StepOnPropPlayerSeatIndex))
            {
                // Only the latest find waits for an explanation, and only if this user has not had
                // it explained before.
                MyNewPropGuide.Clear();
                if (!LocalStorage.GetBool(GetNewPropGuideKey(told.StepOnPropId), false))
                    MyNewPropGuide.Add(told.StepOnPropId);
            }
        }
        InitListData();
    }

    void OnReceivePropGetAnimStart(int seat, int prop)
    {
        // Whoever gets the prop, the pocket folds up, and an unconfirmed choice is taken back with
        // it.
        OnClickPropExpandBtn();
        // The referee's word comes before the answer to one's own choice, and closes its panel.
        if (LdCore.Instance.IsChoosingProps && Data.IsMe(seat))
            FillPrepareProTurnTextForMyself(prop);
    }

    void FillPrepareProTurnTextForMyself(int prop) => OnReceiveManualChosenPrepareProp(Data.GetItemData(prop));

    /// <summary>It has arrived: the pocket takes a breath.</summary>
    void OnReceivePropGetAnimEnd(EPropGetFrom propGetFrom)
    {
        var pocket = viewRef.PropEffectRoot.Transform;
        pocket.KillTweens();
        // If a second prop lands during the pulse, the new one starts from full size and not from
        // a squeezed one.
        pocket.LocalScale = new(1);
        pocket.TweenPunchScale(new(.2f), .4f, 2, .5f).OnComplete(() =>
        {
            // A prop from the board is already among the buttons, so the pocket only opens if it
            // is one's turn and the state allows it. One from the preparation is added now and
            // shown whoever is on turn; if others are still choosing, the waiting message follows.
            if (propGetFrom == EPropGetFrom.LudoGamePlayingPanel)
            {
                if (IsMyTurn() && IsCanShowPropListUI())
                    OpenPropList();
                return;
            }
            InitListData();
            OpenPropList();
            if (!IsAllPlayerChoseProp)
                Messenger.Broadcast(MsgType.LudoToastWaitingPrepareProp);
        });
    }

    /// <summary>
    /// One key for each user and prop, so another account on the same device gets its own
    /// explanations.
    /// </summary>
    static string GetNewPropGuideKey(int prop) => $"{KEY_NEWPROPGUIDE}_{DataManager.GetMyUid()}_{prop}";

    /// <summary>The first time that one has such a thing.</summary>
    void CheckNewGuide()
    {
        if (IsNeedShowNewGuideForProp && !IsShowGuideDialog)
            ShowGuide();
    }

    void ShowGuide()
    {
        // If no button carries a waiting id, nothing is marked, and the explanation can still come
        // at a later opening.
        if (PropButtons.FirstOrDefault(one => MyNewPropGuide.Contains(one.CurrentConfigItemModel.PropId)) is not { } found)
            return;
        ShowNewGuideUIWithChild(found, true);
        // Counts as explained as soon as it is shown, however it is closed.
        LocalStorage.SetBool(GetNewPropGuideKey(found.CurrentConfigItemModel.PropId), true);
    }

    /// <summary>What it does, above it.</summary>
    /// <param name="isNeedTimer">It goes by itself.</param>
    void ShowNewGuideUIWithChild(PropItemBtnMono button, bool isNeedTimer)
    {
        var parent = (RectTransform)viewRef.NewGuideHangPoint.Transform;
        var made = EngineObject.Instantiate(viewRef.GuideSample);
        made.Transform.SetParent(parent, false);
        made.SetActive(true);
        _newGuideForProp = made.Get<PropItemGuideTipSample>();
        // The tip gets ClearNewGuideForProp as its callback, which forgets both the tip and the
        // waiting ids.
        _newGuideForProp.SetData(button.CurrentConfigItemModel.DescKey, ClearNewGuideForProp, isNeedTimer);
        var triangle = made.Transform.Find("LowerTriangle");
        // Only X follows the button, so the tip stays at its hanging point while its triangle
        // points at the right prop.
        triangle.Position = triangle.Position with { X = button.Transform.Position.X };
    }

    void HideNewGuideUI()
    {
        // Takes away the tip alone; this method itself does not touch MyNewPropGuide. Without a
        // tip it does nothing, so callers need not check.
        if (_newGuideForProp != null)
            _newGuideForProp.Dismiss();
        _newGuideForProp = null;
    }

    void ClearNewGuideForProp()
    {
        MyNewPropGuide.Clear();
        _newGuideForProp = null;
    }
}
