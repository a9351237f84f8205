/*
 * Shows the steps of growth as cards to swipe through, with a dot for each and the details of the
 * card in the middle. SetData and the message after a purchase both lead to Retry, whose answer
 * rebuilds cards and dots in FillNetData. From then on the pager calls OnSelectedItem whenever
 * another card is centred. _upgradeItems and IndicatorList must stay the same length, since one
 * index is used for both.
 */
using System.Collections.Generic;
using LayoutStatus = LoadingSmileLayoutMono.LayoutStatus;

namespace KivoroFramework;

/// <summary>The next flower beds, card by card: when they come by themselves, and a way to have one now.</summary>
public class RoomFlowerGrowthUpgradePanel : GrowthSheet<APP.RoomFlowerGrowthUpgradePanelRef>
{
    [Runtime] readonly List<FlowerGrowthUpgradeConfItem> _upgradeItems = [];
    [Runtime] readonly List<SceneObject> IndicatorList = [];
    [Runtime] RoomFlowerGrowthUpgradeModel _model;
    [Runtime] TemplateCells cards;
    [Runtime] int snapped;
    [Runtime] Lifetime asking;

    public static void OpenMySelf() => UIManager.Instance.ShowUI(UIType.RoomFlowerGrowthUpgradePanel);
    public static void CloseMySelf() => UIManager.Instance.CloseUI(UIType.RoomFlowerGrowthUpgradePanel);

    public override void OnAwake()
    {
        base.OnAwake();
        var template = viewRef.HorizontalViewPager.Transform.FindDeep("RoomFlowerGrowthUpgradeItemMono").SceneObject;
        Show(false, template, viewRef.IndicatorImgPrefab);
        // The card gets a copy that carries its position; the entry in the list stays unchanged.
        cards = new(_ => template, (cell, index) =>
            cell.GetOrAdd<RoomFlowerGrowthUpgradeItemMono>().SetData(_upgradeItems[index] with { DataIndex = index }));
        viewRef.HorizontalViewPager.Centred = OnSelectedItem;
        viewRef.BackButton.OnClick.Add(CloseMySelf);
        viewRef.GoToUpgradeBtn.OnClick.Add(OnUpgradeButtonClick);
        viewRef.UpgradeStarLayoutBtn.OnClick.Add(OnClickH5Button);
    }

    /// <summary>
    /// Hands over the offer already loaded, so the buy panel need not ask for it again.
    /// </summary>
    void OnUpgradeButtonClick() => RoomFlowerGrowthUpgradeBuyPanel.OpenMySelf(_model);
    void OnClickH5Button() => OpenHtml("#/growth-milestone", "");

    protected override void AddMessageHandlers()
    {
        base.AddMessageHandlers();
        Life.Hear(MsgType.RefreshRoomFlowerGrowthUpgradePanelUI, OnReceiveRefreshSelectItem);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        ShowUpgradeBtn(false);
        viewRef.LoadingSmileLayoutMono.Init(Retry);
        ShowScrollView(false, LayoutStatus.LoadingSmile);
        Retry();
    }

    /// <summary>
    /// The shop has the last word: without it the button stays hidden whatever the caller wants.
    /// </summary>
    void ShowUpgradeBtn(bool isShown) => Show(isShown && RoomFlowerGrowthModel.IsEcoSystemEnable, viewRef.GoToUpgradeBtn);

    void ShowScrollView(bool isShown, LayoutStatus status)
    {
        Show(isShown, viewRef.VerticalLayout);
        viewRef.LoadingSmileLayoutMono.SetLayoutStatus(status);
    }

    void OnReceiveRefreshSelectItem() => Retry();

    /// <summary>
    /// Keeps what is on screen until the answer comes, as only SetData shows the loading layout
    /// first.
    /// </summary>
    void Retry() => Net.RequestUpgradeExpand(Life.Instead(ref asking), 0, answer =>
    {
        if (answer.IsGood)
            FillNetData(answer.Value);
        else
            ShowScrollView(false, LayoutStatus.RetryLayout);
    });

    void FillNetData(RoomFlowerGrowthUpgradeModel model)
    {
        // Somebody who has just got a bed stays with its card.
        bool isAgain = _upgradeItems.Count > 0 && _upgradeItems.Count == model.ConfList?.Count;
        _model = model;
        viewRef.CurrentNumberText.Text = model.CurrentPoints;
        _upgradeItems.Clear();
        _upgradeItems.AddRange(model.ConfList ?? []);
        foreach (var dot in IndicatorList)
            SceneObject.Destroy(dot);
        IndicatorList.Clear();
        foreach (var _ in _upgradeItems)
        {
            var dot = SceneObject.Instantiate(viewRef.IndicatorImgPrefab, viewRef.IndicatorHorizontalLayoutGroup.Transform);
            dot.SetActive(true);
            IndicatorList.Add(dot);
        }
        ShowScrollView(true, LayoutStatus.None);
        // With no cards, Clamp would get an upper bound of -1 and throw, and OnSelectedItem would
        // find no entry.
        if (_upgradeItems.Count == 0)
            return;
        // A fresh list opens at the current level, kept within the cards: with 5 cards, level 7
        // opens the last one, index 4.
        int first = isAgain ? snapped : System.Math.Clamp(model.CurrentLevel, 0, _upgradeItems.Count - 1);
        cards.Fill(viewRef.HorizontalViewPager, _upgradeItems.Count);
        // Scrolling waits a frame for the cards just filled in, while the call below shows the
        // details at once.
        Life.AfterFrames(1, () => viewRef.HorizontalViewPager.ScrollToCenterCell(first));
        OnSelectedItem(first);
    }

    /// <summary>
    /// The index must be that of an entry in _upgradeItems. It is kept in snapped, so that a reload
    /// can come back to the same card.
    /// </summary>
    void OnSelectedItem(int index)
    {
        snapped = index;
        for (int i = 0; i < IndicatorList.Count; i++)
            IndicatorList[i].Get<Toggle>().IsOn = i == index;
        var step = _upgradeItems[index];
        bool isGot = step.IsCompletedFlag;
        viewRef.SelectItemGrowthNumberText.Text = step.CurrentPoints;
        viewRef.NextCompleteText.Text = Text("mine_kzone_growth_upgradepage_achieved");
        viewRef.NextNumberText.Text = "+" + step.NeedPoints;
        Show(isGot, viewRef.NextCompleteText);
        Show(!isGot, viewRef.NextUnCompleteText, viewRef.NextUnCompleteStarLayout);
        // Buying is offered only on a step not yet reached, and only if the answer allows it.
        ShowUpgradeBtn(!isGot && _model.IsShowUpgradeBtn);
    }
}

/// <summary>The card of a step.</summary>
public class RoomFlowerGrowthUpgradeItemMono : Behaviour
{
    [Runtime] ImageLoader pictures;

    public FlowerGrowthUpgradeConfItem UpgradeItem { get; private set; }

    /// <summary>
    /// A cell can be filled more than once, so the loader is made the first time and used again
    /// after that.
    /// </summary>
    public void SetData(FlowerGrowthUpgradeConfItem step)
    {
        UpgradeItem = step;
        (pictures ??= new()).SetImage(Transform.FindDeep("FlowerImg").Get<Image>(), step.Image);
    }

    void OnDestroy() => pictures?.Dispose();
}
