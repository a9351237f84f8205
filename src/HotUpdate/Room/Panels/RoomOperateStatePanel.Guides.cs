/*
 * Leads the player through the room in three guides: the room's level, the garden with its first
 * energy and merchant, and the couple space. Tutorial_OnAwake asks Attention to show the level
 * guide, and Tutorial_OnData takes up the garden or couple guide when room data is there. Whatever
 * goes through Attention gets a done callback that must be called once the guide is over;
 * _endTutorial and endCoupleGuide keep it until then. OnboardingManager counts the garden's steps,
 * so each ShowFlowerOnboarding method must find the guide at its own step, which is why Lead is
 * called before moving on.
 */
using System;
using System.Linq;
using App;

namespace KivoroFramework;

// What a newcomer is shown: the room's level, the first energy, the merchant. Each darkens all but what is to be pressed.
public partial class RoomOperateStatePanel
{
    const string EffectAssetPath = "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_room/buff/vfx_Kzone_flower2_laoyonghu.prefab";
    const float EffectSeconds = 2.5f;
    /// <summary>
    /// The tips' vertical offsets from the hole, above and below it, and the mask type of each
    /// hole.
    /// </summary>
    const int HighTip = 425, TipBelow = -100, Round = 0;

    /// <summary>A newcomer gets to know the room before its levels.</summary>
    const long KnownAfter = 300;

    /// <summary>Steps of the garden's guide that come before the first energy: two pages, then planting.</summary>
    const int UntilPlanting = 2, UntilEnergy = 5;

    /// <summary>The garden was just saved: the guide goes on here, with a bubble of energy or with the merchant.</summary>
    public static bool IsSaveFlower, IsSaveFlowerToShop;

    /// <summary>
    /// The bubble that the hole in the mask follows. It is the first ready one for collecting and
    /// the first in countdown after that; null leaves the hole where it is.
    /// </summary>
    EnergyBubble _cachedEnergyBubble;

    static OnboardingManager Guides => OnboardingManager.Instance;
    static BaseOnboardingProcess RoomSpaceGiftProcess => Guides.GetRoomSpaceGiftOnboardingProcess();
    /// <summary>
    /// May be null when no garden guide is under way, so callers use it with a null check.
    /// </summary>
    static BaseOnboardingProcess FlowerGuide => Guides.GetRoomFLowerOnboardingProcess();

    void OpenRoomLevel() => RoomLevelPanel.OpenMySelf();

    void Tutorial_OnAwake()
    {
        viewRef.SelfFlowerGuideItem.OnClick.Add(OnClickFlowerGuideItem);
        viewRef.SelfCoupleSpaceGuideItem.OnClick.Add(OnClickCoupleSpaceGuideItem);
        viewRef.BtnNext1.OnClick.Add(OnClickNext1Btn);
        viewRef.BtnNext2.OnClick.Add(OnClickNext2Btn);
        Show(false, viewRef.PanelTutorial.SceneObject, viewRef.PanelDialog.SceneObject);
        // IsLevelNews decides whether the guide may be shown, and HandleTutorial shows it and
        // later calls done.
        Attention.Instance.Ask(this, IsLevelNews, HandleTutorial);
    }

    /// <summary>
    /// IsKnown stands last on purpose: it writes the first-seen time, so the waiting time begins
    /// only when all the other conditions hold.
    /// </summary>
    bool IsLevelNews() => IsMeRoom && Room.RoomExtraData is { NoNeedFlowerUpgradeTips510: false } && Room.CanShowRoomLevelUpOnboarding
        && !IsGuided && IsKnown();

    /// <summary>One that another page has covered is in progress still, but shows nothing.</summary>
    static bool IsGuided => UIManager.Instance.GetUIIsOpenning(UIType.CommonOnboardingPanel);

    /// <summary>
    /// The first call stores the time and says no. Seen first at 1000, the room is still new at
    /// 1300, as 300 isn't more than KnownAfter, and known from 1301.
    /// </summary>
    static bool IsKnown()
    {
        // Keyed by user, so each account on the same device has its own waiting time.
        string key = "RoomFirstSeen_" + DataManager.GetMyUid();
        long now = TimeUtility.GetTimeStamp(), first = LocalStorage.GetLong(key);
        if (first == 0)
            LocalStorage.SetLong(key, now);
        return first != 0 && now - first > KnownAfter;
    }

    // A guide that was left in the middle goes on where it was, also after a restart.
    void Tutorial_OnData()
    {
        // Guides are for the owner, and what was seen must be loaded before anything can be
        // decided.
        if (!IsMeRoom || Room.RoomExtraData is not { } seen)
            return;
        if (IsCoupleRoom)
        {
            // An active tutorial panel means a guide is on screen already; asking again would
            // start a second one on top.
            if (!seen.NoNeedCoupleSpaceGuide && !viewRef.PanelTutorial.SceneObject.ActiveSelf)
                Attention.Instance.Ask(this, () => Room.RoomExtraData is { NoNeedCoupleSpaceGuide: false } && !IsGuided, done =>
                {
                    // Set before the pages appear, since the button on the second page calls it.
                    // Until then Attention waits for done.
                    endCoupleGuide = () =>
                    {
                        CoverTalk();
                        done();
                    };
                    ShowCoupleSpaceGuide();
                    CoverTalk();
                });
            // A couple room has no garden guide, so nothing below applies to it.
            return;
        }
        if (seen.NoNeedFlowerTips510 || viewRef.PanelTutorial.SceneObject.ActiveSelf)
            return;
        // The flags are static and outlive the panel that was left for the garden. Copying and
        // clearing them here uses each of them once; the returns above leave them for a later
        // call.
        var (toEnergy, toShop) = (IsSaveFlower, IsSaveFlowerToShop);
        IsSaveFlower = IsSaveFlowerToShop = false;
        // The merchant goes before the energy when both flags are set. Without a running guide the
        // merchant step has nothing to attach to, and the next cases are tried.
        if (toShop && FlowerGuide != null)
            ShowFlowerOnboarding9();
        else if (toEnergy)
            // The bubbles need a moment to be there.
            Life.After(0.6f, ShowFirstEnergy);
        else if (Room.PersonalRoomData?.RoomInfo?.Flowers?.Exists(flower => flower.spaceIndex >= 0) == true)
            Attention.Instance.Ask(this, () => Room.RoomExtraData is { NoNeedFlowerTips510: false } && !IsGuided, done =>
            {
                // done follows at once, because from here on the garden guide keeps its own state
                // in OnboardingManager.
                ShowFirstEnergy();
                done();
            });
    }

    /// <summary>
    /// Keeps the running guide only if it counts 6 steps, UntilEnergy + 1, and its current step is
    /// Ready. In any other case, also without a guide, it begins again from 5.
    /// </summary>
    void ShowFirstEnergy()
    {
        // Time may have passed since this was asked for, so the panel must still be active, and
        // the panel for found seeds must not be open.
        if (Status != UIStatus.Active || UIManager.Instance.GetUI(UIType.RoomGetFlowerSeedPanel) != null)
            return;
        // A step that another page has covered can't just go on.
        if (FlowerGuide?.GetCompletedStepCount() != UntilEnergy + 1 || FlowerGuide.GetCurrentStep().Status != OnboardingStepStatus.Ready)
            Guides.BeginFlowerGuide(UntilEnergy);
        // Without a ready bubble the index is -1, which sends ShowFlowerOnboarding6 on to the
        // merchant.
        var bubble = World?.GetCRoomEnergyBubbleView(Room.SpaceId)?.GetFirstReadyBubble();
        _cachedEnergyBubble = bubble;
        ShowFlowerOnboarding6(bubble?.spaceIndex ?? -1);
    }

    void Tutorial_OnClose() => _cachedEnergyBubble = null;

    /// <summary>
    /// Copies the position once per call, so the hole follows a moving bubble only as often as this
    /// is called.
    /// </summary>
    void UpdateEnergyBubbleOnboardingPosition()
    {
        if (_cachedEnergyBubble is { View: { } view } && view != null)
            viewRef.FlowerOnboardingEnergyBubbleRect.Position = view.Transform.Position;
    }

    /// <summary>Begins with two pages that tell what there is; who has seen them goes on with planting.</summary>
    void StartFlowerOnboarding()
    {
        // With 3 completed steps the guide begins at 2 and the room goes straight to editing
        // flowers; with 2 or fewer, or no guide, it starts with the first page.
        bool isGoingOn = FlowerGuide?.GetCompletedStepCount() > UntilPlanting;
        var step = Guides.BeginFlowerGuide(isGoingOn ? UntilPlanting : 0);
        if (isGoingOn)
            GoTo(BaseRoomStateMachine.StateType.RoomEditFlowerState);
        else
            step.StartStep(new DefaultCustomOnboardingProcessStepParam { TargetUIType = UIType.RoomFlowerTip1Panel });
    }

    /// <summary>Where the guide has darkened the room, "Later" brings it back.</summary>
    Action _endTutorial;

    void HandleTutorial(Action done)
    {
        // Clears itself before anything else, so the end runs once even if several buttons and
        // callbacks lead to it. Null also tells the later steps that the player has left.
        _endTutorial = () =>
        {
            _endTutorial = null;
            Show(false, viewRef.PanelTutorial.SceneObject, viewRef.PanelDialog.SceneObject);
            CoverTalk();
            done();
        };
        Show(true, viewRef.PanelTutorial.SceneObject);
        CoverTalk();
        // The levels belong to the personal room. In a couple room a dialog offers to switch there
        // instead of starting the steps.
        if (!IsCoupleRoom)
            StartTutorial();
        else
            SetIsShowPanelDialog("mine_kzone_update_popup_title", "mine_kzone_entrance_flower_couplezoneoldusertips", TextAlign.Center,
                "mine_kzone_entrance_flower_couplezoneoldusertodo", () => Net.OnPostSpaceSwitch((int)RoomType.Personale, success =>
                {
                    // When the switch fails the room stays as it is and nobody is told of a
                    // change.
                    if (!success)
                        return;
                    // Cleared before the broadcast, so a listener that reads it doesn't find the
                    // old target.
                    if (Room.RoomSceneMsg is { } scene)
                        scene.targetSpaceId = null;
                    Messenger.Broadcast<string>(MsgType.SwitchRoomTypeDone, null);
                }));
    }

    void StartTutorial()
    {
        // Both callbacks are set before the first step starts, so no early end is missed.
        var guide = Guides.BeginSpaceGiftGuide();
        guide.OnProcessEndCallback = (_, _) => Room.SetNoNeedFlowerUpgradeTips510(true);
        // Postponed for good goes through the same call as a finished guide. Otherwise only the
        // flag in the loaded data is set, which keeps IsLevelNews quiet until that data is
        // replaced.
        guide.OnPostponed = isForGood =>
        {
            if (isForGood)
                Room.SetNoNeedFlowerUpgradeTips510(true);
            else if (Room.RoomExtraData is { } seen)
                seen.NoNeedFlowerUpgradeTips510 = true;
            _endTutorial?.Invoke();
        };
        ShowTutorialStep1(() =>
        {
            // Who went back during the greeting wants no more of it.
            if (_endTutorial != null)
                ShowTutorialStep2(guide);
        });
    }

    /// <summary>A greeting. The guide goes on without it when it can't be had.</summary>
    void ShowTutorialStep1(Action done) => ResourcesMgr.Instantiate(EffectAssetPath, made =>
        {
            // Loading takes time and the panel may be closed by now. The effect is then destroyed,
            // as nobody else would do it, and the guide doesn't go on.
            if (this == null || IsClosed())
            {
                if (made != null)
                    SceneObject.Destroy(made);
                return;
            }
            // No effect to show, so the next step follows without the wait.
            if (made == null)
            {
                done();
                return;
            }
            made.Transform.SetParent(viewRef.PanelTutorial, keepWorld: false);
            Write(made.Transform, "text1", Text("mine_kzone_flowers_update"));
            Write(made.Transform, "text2", Text("mine_kzone_flowers_update_grade"));
            // The greeting stays for 2.5 s and is removed before the next step puts its mask on
            // the room.
            Life.After(EffectSeconds, () =>
            {
                SceneObject.Destroy(made);
                done();
            });
        });

    /// <summary>
    /// The part may lie at any depth below the parent, but it must exist and carry a Label.
    /// </summary>
    static void Write(Transform parent, string part, string text) => parent.FindDeep(part).Get<Label>().Text = text;

    /// <summary>
    /// Only the room icon can be pressed, and pressing it does what it does without a guide.
    /// ShowTutorialStep3 is public because it is called from elsewhere once the levels were seen.
    /// </summary>
    void ShowTutorialStep2(BaseOnboardingProcess guide) => guide.GetCurrentStep()?.StartStep(new DefaultOnboardingProcessStepParam
    {
        TipTextKey = "mine_kzone_flowers_update_mygrade", TipOffsetY = HighTip,
        MaskItems = [Hole(viewRef.RoomIcon.SceneObject.Rect, 10, OnClickRoomIcon)],
    });

    /// <summary>
    /// Gives the hole the same padding on all four sides; a padding of 10 makes it 20 wider and 20
    /// higher than its target.
    /// </summary>
    static OnboardingMaskItem Hole(RectTransform target, float padding, Action pressed) => new()
    {
        TargetTransform = target, MaskType = Round, PaddingLeft = padding, PaddingRight = padding, PaddingTop = padding,
        PaddingBottom = padding, OnClick = pressed,
    };

    /// <summary>After the levels: there is a gift in the garden, for who hasn't been there.</summary>
    public void ShowTutorialStep3()
    {
        // Who knows the garden already needs no gift dialog, so the guide ends here and done is
        // called.
        if (Room.RoomExtraData is { NoNeedFlowerTips510: true })
        {
            RoomSpaceGiftProcess?.SkipProcess();
            _endTutorial?.Invoke();
            return;
        }
        SetIsShowPanelDialog("mine_kzone_flowers_updategift_popup_title", "mine_kzone_flowers_updategift_popup_content",
            TextAlign.Left, "web_pontix_kivoroplus_benefit_flower_button", () =>
            {
                // The guide ends before the garden opens, so the dark cover is gone and Attention
                // is released when the player leaves the room view.
                RoomSpaceGiftProcess?.SkipProcess();
                _endTutorial?.Invoke();
                OnClickEditFlowerBtn();
            });
    }

    /// <summary>
    /// One dialog serves several texts. Handlers are assigned, not added, so showing it again
    /// replaces the old action instead of running both.
    /// </summary>
    void SetIsShowPanelDialog(string title, string content, TextAlign align, string button, Action pressed)
    {
        var dialog = viewRef.PanelDialog;
        Show(true, viewRef.PanelTutorial.SceneObject, dialog.SceneObject);
        Write(dialog, "TxtTitle", Text(title));
        Write(dialog, "TxtContent", Text(content));
        dialog.FindDeep("TxtContent").Get<Label>().Align = align;
        Write(dialog.FindDeep("BtnOK"), "Text", Text(button));
        dialog.FindDeep("BtnOK").Get<CustomButton>().onClick = () =>
        {
            // Hidden before the action runs, because the action may open something else, even this
            // dialog again.
            Show(false, dialog.SceneObject);
            pressed();
        };
        dialog.FindDeep("BtnLater").Get<CustomButton>().onClick = LeaveTutorial;
        // Needed after the texts are written, as their length decides the size of the dialog.
        Layout.Rebuild(dialog);
    }

    /// <summary>
    /// Works at any step: the gift process may not exist, and the end may have run already.
    /// </summary>
    void LeaveTutorial()
    {
        RoomSpaceGiftProcess?.SkipProcess();
        _endTutorial?.Invoke();
    }

    /// <summary>
    /// Set in Tutorial_OnData while the couple guide is on; it takes the cover off and calls done.
    /// </summary>
    Action endCoupleGuide;

    void ShowCoupleSpaceGuide() => FadeIn(viewRef.Step1, viewRef.Arrow1);

    static void FadeIn(SceneObject page, RectTransform arrow)
    {
        var group = page.GetOrAdd<CanvasGroup>();
        // Alpha goes to 0 before the page is activated, so it doesn't flash at full strength. The
        // arrow starts at size zero and grows after 0.3 s, when the page has faded in; all is
        // there after 0.6 s.
        group.Alpha = 0;
        page.SetActive(true);
        group.TweenAlpha(1, 0.3f).SetEase(Ease.OutQuad);
        arrow.LocalScale = default;
        new Sequence().AppendInterval(0.3f).Append(arrow.TweenScale(1, 0.3f).SetEase(Ease.OutQuad));
    }

    void OnClickNext1Btn()
    {
        Show(false, viewRef.Step1);
        FadeIn(viewRef.Step2, viewRef.Arrow2);
    }

    void OnClickNext2Btn()
    {
        Show(false, viewRef.Step2);
        // Nothing waits for this dialog, so the guide is marked as seen and ended while the
        // pictures may still be open.
        ShowCoupleSpaceIntroduceDialog(null);
        Room.SetNoNeedCoupleSpaceGuide();
        endCoupleGuide?.Invoke();
    }

    static void ShowCoupleSpaceIntroduceDialog(Action done)
    {
        // Without pages there is nothing to show, but done is called all the same, so a caller
        // that waits isn't left hanging.
        if (Room.CoupleSpaceConfig?.CoupleSpaceConfigList is not { Count: > 0 } pages)
        {
            done?.Invoke();
            return;
        }
        var shown = NativeManager.SendNativeService("WidgetService", "image_dialog_widget", new
        {
            titleKey = "mine_kzone_illustration_popup_title", positive = "global_popupbutton_general_center_known",
            datas = pages.Select(page => new { titleKey = page.TitleKey, contentKey = page.ContentKey, url = page.ImageUrl }),
        });
        // The dialog belongs to the native side; done follows when that call completes.
        shown.completed += () => done?.Invoke();
    }

    void ShowSpaceRevisionNotesDialog() => UIManager.Instance.CreateCommonDialog().SetTitleKey("mine_kzone_update_popup_title")
        .SetContentKey("mine_kzone_update_popup_content").SetPositiveTextKey("global_popupbutton_general_center_known").SetShowCancel(false)
        .SetContentTextAlignment(ChildAlignment.MiddleLeft).Show();

    /// <summary>
    /// Darkens all but one hole for the current step, and does nothing when there is no guide or
    /// step. The optional action is for a press beside the hole.
    /// </summary>
    void Begin(string tip, int offset, OnboardingMaskItem hole, Action<bool> beside = null) => FlowerGuide?.GetCurrentStep()?.StartStep(
        new DefaultOnboardingProcessStepParam { TipTextKey = tip, TipOffsetY = offset, MaskItems = [hole], OnBgClick = beside });

    /// <summary>The first energy. When no flower gives any yet, the guide goes on to the merchant.</summary>
    void ShowFlowerOnboarding6(int spaceIndex)
    {
        if (spaceIndex < 0)
        {
            // Skips three steps, from collecting the energy to the merchant, so the guide's count
            // matches the step shown next.
            Lead(3);
            ShowFlowerOnboarding9();
            return;
        }
        Begin("mine_kzone_flowers_update_hint_collect", TipBelow, Hole(viewRef.FlowerOnboardingEnergyBubbleRect, 0, () =>
        {
            // The guide moves on before the bubble is collected, so whatever reacts to the
            // collecting finds it at the next step.
            Lead(1);
            Messenger.Broadcast(MsgType.CollectRoomEnergyBubble, spaceIndex);
        }));
    }

    /// <summary>
    /// Asks for the guide anew at each step, so it simply stops having an effect if the guide ends
    /// on the way.
    /// </summary>
    static void Lead(int steps)
    {
        for (int i = 0; i < steps; i++)
            FlowerGuide?.NextStep();
    }

    /// <summary>The seeds that were found speak for themselves.</summary>
    public void ShowFlowerOnboarding7() { }

    public void ShowFlowerOnboarding8()
    {
        // Moves the hole from the collected bubble to one that is still counting down. Pressing it
        // collects nothing and leads to the merchant.
        _cachedEnergyBubble = World?.GetCRoomEnergyBubbleView(Room.SpaceId)?.GetFirstCountdownBubble();
        Begin("mine_kzone_flowers_update_hint_collect_again", TipBelow, Hole(viewRef.FlowerOnboardingEnergyBubbleRect, 0, () =>
        {
            Lead(1);
            ShowFlowerOnboarding9();
        }));
    }

    /// <summary>
    /// The last step: a press on the merchant ends the guide and then opens him, while a press
    /// beside the hole only ends it.
    /// </summary>
    public void ShowFlowerOnboarding9() =>
        Begin("mine_kzone_flowers_update_hint_exchange_entrance", 100, Hole(viewRef.MysteriousMerchantBtn.SceneObject.Rect, 0, () =>
    {
        FlowerGuide?.SkipProcess();
        OnClickMysteriousMerchantBtn();
    }), _ => FlowerGuide?.SkipProcess());

    void EditGuideAction() => UIManager.Instance.ShowUI(UIType.RoomEditGuidePanel);

    void OnClickGuideItem()
    {
        Track("inter_tutorial_card");
        EditGuideAction();
    }

    static void OnClickCoupleSpaceGuideItem() => ShowCoupleSpaceIntroduceDialog(null);

    static void OnClickFlowerGuideItem()
    {
        RoomBusinessTrackHelper.ClickSelfFlowerGuideCard();
        NativeUtil.OpenHtmlPage("#/flower/strategy", "", "");
    }
}
