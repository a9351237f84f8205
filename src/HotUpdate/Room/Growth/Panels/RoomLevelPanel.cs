/*
 * Shows the room's levels as a horizontal pager of cards, with the progress, benefits and tasks
 * around the chosen one. SetData puts up the loading state and RequestNet fetches the data;
 * FillNetData stores _model and _upgradeItems, fills the task lists and then the cards, and
 * selects the room's current level. Swipes and arrow buttons both end in OnSelectedItem, which
 * keeps the index in snapped and redraws the details. A refresh message repeats the request, after
 * which the selection is back at the current level.
 */
using System;
using System.Collections.Generic;
using static BusinessTrackHelper;
using LayoutStatus = LoadingSmileLayoutMono.LayoutStatus;

namespace KivoroFramework;

/// <summary>The levels that a room rises through, card by card, with what comes with each and how to get there.</summary>
public class RoomLevelPanel : GrowthSheet<APP.RoomLevelPanelRef>
{
    const string PageName = "PageSpaceLevel", previousPage = "RoomLevelPanel";
    const int FullOpen = 4;

    static readonly Color reached = Color.Parse("#F5F0FF"), ahead = Color.Parse("#F3F3F3"), reachedTitle = Color.Parse("#DA5D1F"), aheadTitle = Color.Parse("#0B0B0B");

    [Runtime] RoomLevelModel _model;
    [Runtime] List<SpaceXpPointItem> _upgradeItems = [];
    [Runtime] TemplateCells cards;
    /// <summary>
    /// Index in _upgradeItems of the chosen card; the arrow buttons count from it.
    /// </summary>
    [Runtime] int snapped;
    [Runtime] Lifetime asking;

    SceneObject CardTemplate => viewRef.FlowerListHorizontalViewPager.Transform.FindDeep("RoomLevelFlowerItemMono").SceneObject;

    /// <summary>
    /// The title, gap and list about reaching further levels, which ShowLevel hides together once
    /// the top is reached.
    /// </summary>
    SceneObject[] ReachList => [viewRef.ListVerticalLayoutTitle.SceneObject, viewRef.ListVerticalLayoutTitleEmptyPx20,
        viewRef.ListVerticalLayout];

    public BaseOnboardingProcess RoomProcess => OnboardingManager.Instance.GetRoomSpaceGiftOnboardingProcess();

    public static void OpenMySelf() => UIManager.Instance.ShowUI(UIType.RoomLevelPanel);
    public static void CloseMySelf() => UIManager.Instance.CloseUI(UIType.RoomLevelPanel);

    public override void OnAwake()
    {
        base.OnAwake();
        // Found once, before the pager holds copies of it; the cell factory keeps this reference
        // instead of searching by name again.
        var template = CardTemplate;
        Show(false, template, viewRef.RoomLevelBenefitsItemMono, viewRef.RoomLevelInteractItemMono);
        // The card gets a copy that carries its DataIndex; the entry in _upgradeItems stays
        // unchanged.
        cards = new(_ => template, (cell, index) =>
            cell.GetOrAdd<RoomLevelFlowerItemMono>().SetData(_upgradeItems[index] with { DataIndex = index }));
        viewRef.FlowerListHorizontalViewPager.Centred = OnSelectedItem;
        // Back, help and ranking buttons exist twice, once with Empty in the name, and both of a
        // pair need the same handler.
        foreach (var back in (Button[])[viewRef.BackButton, viewRef.BackButtonEmpty])
            back.OnClick.Add(CloseMySelf);
        foreach (var help in (Button[])[viewRef.HelpButton, viewRef.HelpButtonEmpty])
            help.OnClick.Add(() => OpenHtml("#/flower/k-zone", previousPage));
        foreach (var ranking in (Button[])[viewRef.RankingBtn, viewRef.RankingBtnEmpty])
            ranking.OnClick.Add(OnRankingBtnClick);
        viewRef.GotoInviteBtn.OnClick.Add(OnClickInvite);
        viewRef.GotoMyRoomBtn.OnClick.Add(() =>
        {
            Track("go_space_card");
            CloseMySelf();
        });
        viewRef.LeftBtn.OnClick.Add(OnClickLeftBtn);
        viewRef.RightBtn.OnClick.Add(OnClickRightBtn);
        // RoomLevelBenefitsItemMono switches its toggle off right after a tap, which a group has
        // to allow.
        viewRef.BenefitsToggleGroup.AllowSwitchOff = true;
    }

    protected override void AddMessageHandlers()
    {
        base.AddMessageHandlers();
        // Asks again without going back to the loading state, so the shown levels stay until the
        // answer is there.
        Life.Hear(MsgType.RefreshRoomFlowerGrowthUpgradePanelUI, RequestNet);
    }

    static void Track(string card) => ClickWidget(new Builder().SetPage(PageName).SetCard(card));

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        HandleTutorial();
        ExposePage(new Builder().SetPage(PageName));
        Show(Room.IsMeRoom, viewRef.RankingBtn, viewRef.RankingBtnEmpty);
        // Comparing with true makes missing room data count as no red dot.
        Show(Room.IsMeRoom && Room.PersonalRoomData?.like_red_point == true, viewRef.RankingRedDot);
        viewRef.LoadingSmileLayoutMono.Init(Retry);
        // Set before the request, so that the answer has the last word on what is shown.
        ShowScrollView(false, LayoutStatus.LoadingSmile);
        RequestNet();
        if (Room.IsMeRoom)
            RoomShareHelper.PrepareShareInAdvance();
    }

    void ShowScrollView(bool isShowScrollView, LayoutStatus layoutStatus)
    {
        // EmptyRoot stands in for the content while it loads, after a failure and when there are
        // no levels; the status says which.
        Show(!isShowScrollView, viewRef.EmptyRoot);
        viewRef.LoadingSmileLayoutMono.SetLayoutStatus(layoutStatus);
    }

    public void Retry() => RequestNet();

    void RequestNet() => Net.RequestLevelInfo(Life.Instead(ref asking), answer =>
    {
        if (answer.IsGood)
            FillNetData(answer.Value);
        else
            ShowScrollView(false, LayoutStatus.RetryLayout);
    });

    void FillNetData(RoomLevelModel model)
    {
        // Covers a null list as well as an empty one. It returns before _model and _upgradeItems
        // change, so the two keep matching each other.
        if (model.SpaceXpPintsList is not { Count: > 0 } levels)
        {
            ShowScrollView(false, LayoutStatus.ListEmpty);
            return;
        }
        (_model, _upgradeItems) = (model, [.. levels]);
        // Needs _model from the line above, as the rows read the membership from it.
        FillInteractiveListVerticalGroup(viewRef.MyInteractTaskListLayoutGroup, model.InteractTaskList);
        FillInteractiveListVerticalGroup(viewRef.OhterInteractTaskListLayoutGroup, model.InviteInteractTask);
        viewRef.ListVerticalLayoutTitle.Text = Text("mine_kzone_gradepage_task_title");
        ShowScrollView(true, LayoutStatus.None);
        FillScrollViewForFlowerList();
    }

    /// <summary>
    /// FindIndex gives -1 when no level matches, and Max turns that into the first card.
    /// </summary>
    int GetMyLevelIndex() => Math.Max(0, _upgradeItems.FindIndex(level => level.level == _model.SpaceLevelScore.currentLevel));

    void FillScrollViewForFlowerList()
    {
        // Set before the fill because the scroll below runs a frame later and reads the field only
        // then.
        snapped = GetMyLevelIndex();
        cards.Fill(viewRef.FlowerListHorizontalViewPager, _upgradeItems.Count);
        // The list needs its place before it can show a card in the middle.
        Life.AfterFrames(1, () => viewRef.FlowerListHorizontalViewPager.ScrollToCenterCell(snapped));
        // Shows the details right away instead of waiting for the pager to report a centred card.
        OnSelectedItem(snapped);
    }

    void FillInteractiveListVerticalGroup(Component group, List<SpaceInteractTask> tasks)
    {
        // A null or empty list hides the whole group.
        Show(tasks is { Count: > 0 }, group);
        FillRows<RoomLevelInteractItemMono, SpaceInteractTask>(group.Transform, viewRef.RoomLevelInteractItemMono, tasks,
            (row, task) => row.InitializeTaskItem(_model.IsVip, _model.IsReachLimitFlag, task));
    }

    /// <summary>
    /// Called by the pager when a card is centred, and directly by Turn and the first fill. An
    /// index outside the list leaves the details as they were.
    /// </summary>
    void OnSelectedItem(int index)
    {
        snapped = index;
        if (index >= 0 && index < _upgradeItems.Count)
            ShowLevel(_upgradeItems[index], index == _upgradeItems.Count - 1);
        UpdateNavigationButtons();
    }

    void ShowLevel(SpaceXpPointItem level, bool isLast)
    {
        UpdateSelectFlowerPlotText(level);
        UpdateSelectLevelBenefits(level);
        // The names run the other way round: Lock and LockBG belong to a level that is reached,
        // UnLock and UnLockBG to one still ahead.
        Show(level.IsReachLevel, viewRef.LockBG, viewRef.Lock);
        Show(!level.IsReachLevel, viewRef.UnLockBG, viewRef.UnLock);
        // On the last level, once reached, nothing is left to gain: the label says achieved
        // instead of unlocked, and ReachList goes away.
        bool isTop = level.IsReachLevel && isLast;
        if (viewRef.Lock.GetInChildren<Label>() is { } word && word != null)
            word.Text = Text(isTop ? "mine_kzone_growth_upgradepage_achieved" : "mine_kzone_gradepage_unlocked");
        Show(!isTop, ReachList);
        Layout.Rebuild(viewRef.TotalScrollView.Content);
        // Lists within the list know their height only now.
        Life.AfterFrames(1, () => Layout.Rebuild(viewRef.TotalScrollView.Content));
    }

    void UpdateSelectFlowerPlotText(SpaceXpPointItem level)
    {
        viewRef.PlotText.Text = Words.StringFormat("mine_kzone_gradepage_rights_plot", level.RoomCount);
        viewRef.FlowerPlotText.Text = Words.StringFormat("mine_kzone_gradepage_rights_planter", level.FlowerSlotCount);
        Pictures.SetImage(viewRef.LevelIcon, level.level_icon, needHide: false);
        Pictures.SetImage(viewRef.LevelTextIcon, level.level_icon_big, needHide: false);
        // Plain numbers for the bar; the text below uses the formatted ones.
        var (now, needed) = (_model.SpaceLevelScore.current_xp_points, level.level_xp_points);
        string text = Words.StringFormat("mine_kzone_gradepage_growthnumber", _model.SpaceLevelScore.CurrentXpPoints, level.LevelXpPoints);
        // A reached level that needs 0 points has no goal to show: a text like 120/0 becomes 120,
        // and the bar is full. This relies on the translated text having the slash directly before
        // the number.
        bool isFirst = level.IsReachLevel && needed == 0;
        viewRef.CurrentProgressText.Text = isFirst ? text.Replace("/" + level.LevelXpPoints, "") : text;
        var bar = viewRef.ProgressBarLayout;
        bar.MinValue = 0;
        // At least 1, so that the bar's range is not empty when both numbers are 0.
        bar.MaxValue = Math.Max(1, isFirst ? now : needed);
        // Held at the goal: of 300 needed, 120 points fill the bar to 120 and 450 points only to
        // 300.
        bar.Value = isFirst ? bar.MaxValue : Math.Min(needed, now);
    }

    void UpdateSelectLevelBenefits(SpaceXpPointItem level)
    {
        bool hasAny = level.unlock_item_list is { Count: > 0 };
        Show(hasAny, viewRef.LevelBenefitsVertical, viewRef.LevelBenefitsVerticalEmptyPx40);
        // The section is hidden by now, so its old rows and colours can stay until a level with
        // benefits is chosen.
        if (!hasAny)
            return;
        viewRef.LevelBenefitsVertical.Color = viewRef.LevelBenefitsArrows.Color = level.IsReachLevel ? reached : ahead;
        viewRef.LevelBenefitsTitle.Color = level.IsReachLevel ? reachedTitle : aheadTitle;
        viewRef.LevelBenefitsTitle.Text = Text("relationship_couple_rightspage_title_page");
        viewRef.LevelBenefitsDescribe.Text = Text("mine_kzone_gradepage_rights_content");
        // Joins the rows to one toggle group and sends a tap on a gift to OnSelectedItemBenefits,
        // which opens its page.
        FillRows<RoomLevelBenefitsItemMono, UnlockItemListItem>(viewRef.BenefitsToggleGroup.Transform, viewRef.RoomLevelBenefitsItemMono,
            level.unlock_item_list,
            (row, gift) => row.SetData(gift, viewRef.BenefitsToggleGroup, OnSelectedItemBenefits));
    }

    static void OnSelectedItemBenefits(UnlockItemListItem chosen) => OpenHtml(chosen.h5_detail_url, previousPage, FullOpen);

    void UpdateNavigationButtons()
    {
        // The first card has no left button and the last no right one; a single level has neither.
        Show(snapped > 0, viewRef.LeftBtn);
        Show(snapped < _upgradeItems.Count - 1, viewRef.RightBtn);
    }

    void OnClickLeftBtn() => Turn(-1);
    void OnClickRightBtn() => Turn(1);

    void Turn(int by)
    {
        int to = snapped + by;
        // Keeps a tap at either end from leaving the list.
        if (to < 0 || to >= _upgradeItems.Count)
            return;
        viewRef.FlowerListHorizontalViewPager.ScrollToCenterCell(to);
        // Redraws the details at once; if the pager reports the same card later, that only repeats
        // the work.
        OnSelectedItem(to);
    }

    void OnRankingBtnClick()
    {
        Track("rank_card");
        // The flag is cleared in the room's data too, or the dot would be back when SetData next
        // reads it; the broadcast tells other listeners.
        if (Room.PersonalRoomData is { } room)
            room.like_red_point = false;
        Show(false, viewRef.RankingRedDot);
        Messenger.Broadcast(MsgType.RoomRankingRedDotChange, false);
        NativeUtil.OpenHtmlPage("#/k-zone-ranking-list", "", "", false, 0, themeModel: "dark");
    }

    static void OnClickInvite()
    {
        Track("dropby_card");
        RoomGoFriendSpaceListPanel.OpenMySelf(RoomGoFriendSpaceListPanel.EntryType.MineTab);
    }

    /// <summary>The template's row about the progress leads there.</summary>
    public void OpenGrowth() => RoomFlowerGrowthPanel.OpenMySelf();

    /// <summary>Shows a newcomer what there is, and the way back to the gift.</summary>
    void HandleTutorial()
    {
        // The check itself moves the guide on: a second call to NextStep here would pass over a
        // step. Without a guide or a further step, the page opens without the tutorial.
        if (RoomProcess is not { } guide || guide.NextStep() is not { } step)
            return;
        step.StartStep(new DefaultOnboardingProcessStepParam
        {
            TipTextKey = "mine_kzone_flowers_update_gift", TipOffsetY = 425,
            MaskItems =
            [
                new()
                {
                    // The masked target is the back button, whose tap has to carry the tutorial on
                    // as well as close the page.
                    TargetTransform = viewRef.BackButton.SceneObject.Rect, MaskType = 0, PaddingLeft = 10, PaddingRight = 10,
                    PaddingTop = 10, PaddingBottom = 10,
                    OnClick = () =>
                    {
                        // Closes the page, then advances the guide, and only then has the room's
                        // panel, if there is one, show its third step.
                        CloseMySelf();
                        guide.NextStep();
                        UIManager.Instance.GetUI<RoomOperateStatePanel>(UIType.RoomOperateStatePanel)?.ShowTutorialStep3();
                    },
                },
                new() { TargetTransform = viewRef.PanelOnboarding, WithHandIcon = false, PaddingLeft = 2, PaddingRight = 2, PaddingTop = 2,
                    PaddingBottom = 89 },
            ],
        });
    }
}
