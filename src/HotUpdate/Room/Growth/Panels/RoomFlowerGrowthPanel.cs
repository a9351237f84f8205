/*
 * Shows the growth of one's own room, today's progress, the tasks that add to it and what visits
 * give. SetData shows the loading layout and calls RequestNet, whose answer either fills the page
 * or leaves a retry layout. The same request runs again when a flower bed has been bought. Buttons
 * mostly pass through Go, which reports the click before it acts. The two row classes at the end
 * only draw the tasks they are handed and pass a click back to the panel.
 */
using System;
using System.Collections.Generic;
using static BusinessTrackHelper;
using LayoutStatus = LoadingSmileLayoutMono.LayoutStatus;

namespace KivoroFramework;

/// <summary>How far one's own room has grown, how much of that today, and what lets it grow on.</summary>
public class RoomFlowerGrowthPanel : GrowthSheet<APP.RoomFlowerGrowthPanelRef>
{
    const string PageName = "PageSpaceGrowthValue", previousPage = "RoomFlowerGrowthPanel";

    const string Action_Id_Detail = "detail", Action_Id_Description = "description", Action_Id_Upgrade_Entry = "upgrade_entry", Action_Id_Prick = "prick",
        Action_Id_Use_Toys = "use_toys", Action_Id_Invite = "invite";

    [Runtime] RoomFlowerGrowthModel _model;
    [Runtime] Lifetime asking;

    public static void OpenMySelf() => UIManager.Instance.ShowUI(UIType.RoomFlowerGrowthPanel);
    public static void CloseMySelf() => UIManager.Instance.CloseUI(UIType.RoomFlowerGrowthPanel);

    /// <summary>
    /// The class name is needed here: this method hides the statically imported one of the same
    /// name.
    /// </summary>
    static void ClickWidget(string action) => BusinessTrackHelper.ClickWidget(new Builder().SetPage(PageName).SetActionID(action));

    public override void OnAwake()
    {
        base.OnAwake();
        Show(false, viewRef.FlowerGrowthInteractItemMono, viewRef.FlowerGrowthInviteItemMono);
        viewRef.BackButton.OnClick.Add(CloseMySelf);
        viewRef.RecordButton.OnClick.Add(OnRecordButtonClick);
        viewRef.HelpButton.OnClick.Add(OnHelpButtonClick);
        viewRef.NextLevelRoundedImageBtn.OnClick.Add(OnNextLevelButtonClick);
        viewRef.GotoInviteBtn.OnClick.Add(() => Go(Action_Id_Invite, Invite));
        viewRef.ProgressTitleLayoutBtn.OnClick.Add(ShowDialog);
        viewRef.VipDailyLimitLayoutBtn.OnClick.Add(OnClickGoToVipLayoutBtn);
    }

    void OnRecordButtonClick() => Go(Action_Id_Detail, RoomFlowerGrowthDetailPanel.OpenMySelf);
    void OnHelpButtonClick() => Go(Action_Id_Description, () => OpenHtml("#/k-zone-growth", previousPage));
    void OnNextLevelButtonClick() => Go(Action_Id_Upgrade_Entry, RoomFlowerGrowthUpgradePanel.OpenMySelf);
    /// <summary>
    /// Does not pass through Go, so no click is reported here.
    /// </summary>
    void OnClickGoToVipLayoutBtn() => RechargePurchaseHelper.GoToPurchaseVip(PageName);

    /// <summary>
    /// The click is reported first, because what follows may close this panel or open another.
    /// </summary>
    static void Go(string action, Action there)
    {
        ClickWidget(action);
        there();
    }

    protected override void AddMessageHandlers()
    {
        base.AddMessageHandlers();
        // RoomFlowerGrowthUpgradeBuyPanel sends this after a purchase, so the numbers here are
        // asked for again while the panel stays open.
        Life.Hear(MsgType.RefreshRoomFlowerGrowthUpgradePanelUI, RequestNet);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        ExposePage(new Builder().SetPage(PageName));
        // The loading layout gets RequestNet as its way to try again, so it must have it before a
        // failed answer can show the retry layout.
        viewRef.LoadingSmileLayoutMono.Init(RequestNet);
        ShowScrollView(false, LayoutStatus.LoadingSmile);
        RequestNet();
        RoomShareHelper.PrepareShareInAdvance();
    }

    void ShowScrollView(bool isShowScrollView, LayoutStatus layoutStatus)
    {
        Show(isShowScrollView, viewRef.TotalScrollView);
        viewRef.LoadingSmileLayoutMono.SetLayoutStatus(layoutStatus);
    }

    /// <summary>
    /// Does not bring back the loading layout itself, so a refresh after a purchase keeps the old
    /// numbers until the answer comes. A failed one hides them behind the retry layout.
    /// </summary>
    void RequestNet() => Net.RequestFlowerGrowth(Life.Instead(ref asking), answer =>
    {
        ShowScrollView(answer.IsGood, answer.IsGood ? LayoutStatus.None : LayoutStatus.RetryLayout);
        if (answer.IsGood)
            FillNetData(answer.Value);
    });

    /// <summary>
    /// PersonalScore and InviteInteractTask must be there; the two task lists may be null.
    /// </summary>
    void FillNetData(RoomFlowerGrowthModel model)
    {
        // Stored before anything else, since CheckVipFlag and ShowDialog read it from the field.
        _model = model;
        var score = model.PersonalScore;
        viewRef.CurrentGrowthValueText.Text = score.GrowthScore;
        viewRef.NextLevelRequiredText.Text = Words.StringFormat("mine_kzone_flowers_growthpage_upgrade", score.UpgradeNextLevelScore)
            + """ <sprite name="NextBlack" tint=1>""";
        viewRef.DailyProgressText.Text = Text("mine_kzone_flowers_growthpage_today");
        // The label uses the capitalised members of the score, while the bar below uses the
        // lower-case ones, which are numbers.
        viewRef.DailyProgressNumText.Text = $"({score.ObtainedTodayGrowthScore}/{score.ObtainedTodayUpperLimitScore})";
        CheckVipFlag();
        // The bar's top is at least 1, so a limit of 0 still gives it a length. With 30 of 100 it
        // runs from 0 to 100 and stands at 30; with 0 of 0 it runs from 0 to 1 and stands at 0.
        var bar = viewRef.ProgressBarLayout;
        (bar.MinValue, bar.MaxValue) = (0, Math.Max(1, score.obtainedTodayUpperLimitScore));
        bar.Value = score.obtainedTodayGrowthScore;
        // Only tasks marked to be shown get a row. Each row is given Do as its click handler.
        FillRows<FlowerGrowthInteractItemMono, InteractTask>(viewRef.TaskListLayoutGroup.Transform, viewRef.FlowerGrowthInteractItemMono,
            model.InteractTaskList?.FindAll(task => task.IsShowItem), (row, task) =>
                row.InitializeTaskItem(model.IsVip, model.IsReachLimitFlag, task, Do));
        viewRef.InviteName.Text = Text("mine_kzone_flowers_growth_event_invite");
        var visits = model.InviteInteractTask.SubTaskList;
        // Without visits the whole block is hidden, so that no empty frame stays on the page.
        Show(visits is { Count: > 0 }, viewRef.InteractionListVerticalLayout);
        FillRows<FlowerGrowthInviteItemMono, InviteItem>(viewRef.InteractionListVerticalLayout.Transform,
            viewRef.FlowerGrowthInviteItemMono, visits,
            (row, task) => row.InitializeTaskItem(task));
        // Comes last, when the rows and texts that decide the height are in place.
        Layout.Rebuild(viewRef.TotalScrollView.Content);
    }

    /// <summary>
    /// The offer to become a member and the member icon exclude each other, and both need the shop.
    /// Without the shop neither is shown, whatever the membership. Inviting is blocked once the
    /// limit is reached.
    /// </summary>
    void CheckVipFlag()
    {
        viewRef.GotoInviteBtn.Interactable = !_model.IsReachLimitFlag;
        bool hasShop = RoomFlowerGrowthModel.IsEcoSystemEnable;
        Show(hasShop && !_model.IsVip, viewRef.VipDailyLimitLayoutBtn);
        Show(hasShop && _model.IsVip, viewRef.DailyProgressVipIcon);
        viewRef.VipEveryDayUpperLimitText.Text = Words.StringFormat("mine_kzone_flowers_growthpage_memberlimited",
            _model.PersonalScore.VipUpperLimitScore);
    }

    void ShowDialog() => Explain(Text("mine_kzone_flowers_popup_growthvalue_title"),
        Words.GetX7FStringForKeyForJava(_model.TaskIntroductionText));

    /// <summary>
    /// A kind other than UseToys ends in poking a flower, so a new kind of task needs its own
    /// branch here.
    /// </summary>
    void Do(int kind)
    {
        if (kind == InteractTask.UseToys)
            OnClickGoToToys();
        else
            OnClickPokeFlower();
    }

    void OnClickPokeFlower() => Go(Action_Id_Prick, () =>
    {
        // The panels close before the message goes out, so the room is no longer covered when it
        // is told to start.
        BackToRoom();
        Messenger.Broadcast(MsgType.PokeFlowerFromRoomFlowerGrowthPanel);
    });

    void OnClickGoToToys() => Go(Action_Id_Use_Toys, () =>
    {
        BackToRoom();
        RoomTool.OpenToyPage(KnapsackMenuType.defaultType);
    });

    /// <summary>
    /// Closes the level panel as well as this one, as either would still cover the room.
    /// </summary>
    static void BackToRoom()
    {
        UIManager.Instance.CloseUI(UIType.RoomLevelPanel);
        CloseMySelf();
    }

    static void Invite()
    {
        // The share starts only if the account check passes, and its result is not waited for.
        if (AccountPermissionHelper.Instance.IsValid(true))
            _ = RoomShareHelper.ShareImmediately(App.Data.Models.ShareEnum.PreviousPage.PageSpaceGrowthValue);
    }
}

/// <summary>Something to do oneself, and a button that leads to it.</summary>
public class FlowerGrowthInteractItemMono : GrowthTaskRow
{
    [Runtime] public InteractTask TaskData;

    /// <summary>
    /// Members see GetVip as their reward and others see RewardNumber. The button works only while
    /// the task is open and the limit is not reached: an unfinished task at the limit is still
    /// blocked.
    /// </summary>
    public void InitializeTaskItem(bool isVipMember, bool isReachLimit, InteractTask task, Action<int> clicked)
    {
        TaskData = task;
        Fill(isVipMember, "PageSpaceGrowthValue", task.Image, task.TaskTitle, task.Suffix, "mine_kzone_flowers_growthpage_evertime",
            isVipMember ? task.GetVip : task.RewardNumber, task.ExtraRewardNumber);
        var button = Part<Button>("ActionButton");
        button.Interactable = !task.IsCompleted && !isReachLimit;
        // A row can be filled again after a refresh. Without clearing, one click would then run
        // the handlers of earlier fills too.
        button.OnClick.RemoveAll();
        button.OnClick.Add(() => clicked(task.TaskType));
        Part<Label>("ActionButtonText").Text = App.Common.Localization.LanguageManager.Instance.GetStringForKey(task.ButtonText);
    }
}

/// <summary>What visits give.</summary>
public class FlowerGrowthInviteItemMono : Behaviour
{
    [Runtime] public InviteItem TaskData;
    [Runtime] ImageLoader pictures;

    /// <summary>
    /// The three rewards go into one sentence in a fixed order: strangers, friends, members. The
    /// translated text must have its places in that order.
    /// </summary>
    public void InitializeTaskItem(InviteItem task)
    {
        TaskData = task;
        var words = App.Common.Localization.LanguageManager.Instance;
        (pictures ??= new()).SetImage(Transform.FindDeep("TaskIcon").Get<Image>(), task.Image, needHide: false);
        Transform.FindDeep("TaskNameText").Get<Label>().Text = words.GetStringForKey(task.TaskTitle) + task.Suffix;
        Transform.FindDeep("RewardDescriptionText").Get<Label>().Text = words.StringFormat("mine_kzone_flowers_growthpage_rules",
            Coloured(task.StrangerNumber), Coloured(task.FriendNumber), Coloured(task.VipNumber));
    }

    static string Coloured(string number) => $"<color=#23A5FF>{number}</color>";

    /// <summary>
    /// The loader exists only once the row has been filled.
    /// </summary>
    void OnDestroy() => pictures?.Dispose();
}
