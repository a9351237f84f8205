/*
 * Sells one more flower bed for coins. SetData takes either a ready offer or a target number to
 * ask an offer for, and FillNetData shows it. The buy button sends the offer's SkuId and
 * SnapshotId; the answer then goes to OnBought, which tells the other panels and closes, or to
 * OnRefused, which opens the recharge, reloads the offer or shows the reason. _IsBuying blocks a
 * second purchase, and _IsShowingRechargeDialog holds buying back for a while after a recharge was
 * opened.
 */
using System;
using System.Linq;
using Newtonsoft.Json.Linq;
using LayoutStatus = LoadingSmileLayoutMono.LayoutStatus;

namespace KivoroFramework;

/// <summary>One more flower bed for coins. Who has too few is led to where there are more.</summary>
public class RoomFlowerGrowthUpgradeBuyPanel : GrowthSheet<APP.RoomFlowerGrowthUpgradeBuyPanelRef>
{
    const string PageName = "PageCurrentGrowthValue";
    /// <summary>
    /// Error codes of the purchase answer that OnRefused treats on their own.
    /// </summary>
    const int TooFewCoins = -103, PriceChanged = -104;
    /// <summary>
    /// Coin messages count in ten-thousandths of a coin.
    /// </summary>
    const float UntilCoins = 10, Parts = 10_000;

    double _myCoinBalance;
    RoomFlowerGrowthUpgradeModel model;
    /// <summary>
    /// The target stays -1 when the panel is opened with a ready offer. wait is the number of the
    /// latest countdown, by which older timers know that they no longer count.
    /// </summary>
    int upgradeToTargetNumber = -1, wait;
    bool _IsShowingRechargeDialog, _IsBuying;
    Lifetime asking;

    public static void OpenMySelf(object offer) => UIManager.Instance.ShowUI(UIType.RoomFlowerGrowthUpgradeBuyPanel, offer);

    public static void OpenMySelf(int upgradeToTargetNumber) =>
        UIManager.Instance.ShowUI(UIType.RoomFlowerGrowthUpgradeBuyPanel, upgradeToTargetNumber);

    public static void CloseMySelf() => UIManager.Instance.CloseUI(UIType.RoomFlowerGrowthUpgradeBuyPanel);

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnBuyNew.OnClick.Add(OnClickBtnBuyNew);
        viewRef.CloseBtn.OnClick.Add(CloseMySelf);
        viewRef.UIDragComponent.FinishAction = CloseMySelf;
    }

    protected override void AddMessageHandlers()
    {
        base.AddMessageHandlers();
        Life.Hear<double>(MsgType.KivoroCoinChange, OnKivoroCoinChange);
        // Both halves must name the same handlers, or the removal would not match what was added.
        Life.Pair(
            () => RechargePurchaseHelper.AddBuyEvent(OnRechargeSuccessNotification, OnRechargeDialogDismissEvent),
            () => RechargePurchaseHelper.RemoveBuyEvent(OnRechargeSuccessNotification, OnRechargeDialogDismissEvent));
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        viewRef.LoadingSmileLayoutMono.Init(RequestUpgradeExpandWithNumber);
        UpdateUIState(true);
        ShowBtnRotateLoading(false);
        bool hasShop = RoomFlowerGrowthModel.IsEcoSystemEnable;
        Show(hasShop, viewRef.BtnBuyNew);
        if (hasShop)
            NativeUtil.CreditCheck();
        // A missing or null argument matches neither type and falls to the default, which closes
        // the panel a frame later rather than in the middle of opening.
        switch (args.FirstOrDefault())
        {
            case RoomFlowerGrowthUpgradeModel offer:
                FillNetData(offer);
                break;
            case int number:
                upgradeToTargetNumber = number;
                RequestUpgradeExpandWithNumber();
                break;
            default:
                YLog.Error("RoomFlowerGrowthUpgradeBuyPanel: nothing is offered");
                Life.AfterFrames(1, () => Close());
                break;
        }
    }

    void UpdateUIState(bool isWaiting)
    {
        viewRef.LoadingSmileLayoutMono.SetLayoutStatus(isWaiting ? LayoutStatus.LoadingSmile : LayoutStatus.None);
        Show(!isWaiting, viewRef.Content);
    }

    /// <summary>
    /// Serves the first load by number, the retry button and a changed price. The content stays
    /// hidden until a good answer comes.
    /// </summary>
    void RequestUpgradeExpandWithNumber()
    {
        UpdateUIState(true);
        Net.RequestUpgradeExpand(Life.Instead(ref asking), upgradeToTargetNumber, answer =>
        {
            if (answer.IsGood)
                FillNetData(answer.Value);
            else
                viewRef.LoadingSmileLayoutMono.SetLayoutStatus(LayoutStatus.RetryLayout);
        });
    }

    void FillNetData(RoomFlowerGrowthUpgradeModel offer)
    {
        UpdateUIState(false);
        model = offer;
        viewRef.BuyNewInfoTitle.Text = Text("mine_kzone_growth_updrade_popup_extendpay");
        viewRef.BuyInfoDescribe.Text = Words.GetX7FStringForKeyForJava(offer.UpgradeText);
        viewRef.FreeUnLockTip.Text = Words.StringFormat("mine_kzone_growth_updrade_popup_extendfree", offer.NextLevelPoints);
        viewRef.UnLockProgress.Text =
            Words.StringFormat("mine_personalspace_decorate_topup_cellextend_freetoget_progress",
                $"{offer.CurrentPoints}/{offer.NextLevelPoints}");
        viewRef.TxtBuyNew.Text = Number(offer.Price);
        Life.AfterFrames(1, () => Layout.Rebuild(viewRef.BtnBuyNew.SceneObject.Rect));
    }

    void OnKivoroCoinChange(double parts)
    {
        // 123456 parts become 12.3456 and are shown as 12.35. The balance is only for display:
        // whether it is enough is decided by the answer to the purchase.
        _myCoinBalance = Math.Round(parts / Parts, 2);
        viewRef.TopCoinNum.Text = Number(_myCoinBalance);
    }

    void OnRechargeSuccessNotification(JToken body)
    {
        // The coins have come, so buying is possible again at once, without waiting for the
        // countdown.
        CancelRechargeCountdown();
        RechargePurchaseHelper.OnChargeSuccessNotification(body, OnKivoroCoinChange);
    }

    void OnRechargeDialogDismissEvent(JToken body) => CancelRechargeCountdown();

    void StartRechargeCountdown()
    {
        _IsShowingRechargeDialog = true;
        // The timer compares its own number with the latest. Start makes wait 1, a cancel makes it
        // 2, and the first timer then finds 1 against 2 and does nothing, even if a new countdown
        // is running.
        int mine = ++wait;
        Life.After(UntilCoins, () =>
        {
            if (mine == wait)
                _IsShowingRechargeDialog = false;
        });
    }

    void CancelRechargeCountdown()
    {
        wait++;
        _IsShowingRechargeDialog = false;
    }

    void OnClickBtnBuyNew()
    {
        // There is nothing to buy until an offer has been filled in, and a purchase under way must
        // not be sent twice.
        if (model == null || _IsBuying)
            return;
        if (_IsShowingRechargeDialog)
        {
            UIManager.Instance.ShowMessageWithKey("payment_transaction_10s_reminder_text");
            return;
        }
        _IsBuying = true;
        // The request below gets a lifetime of its own instead of one from Life, so its answer is
        // still handled after the panel has closed. The target goes along only if positive: 12 is
        // sent as 12, -1 as null.
        ShowBtnRotateLoading(true);
        // It is paid for, also when nobody looks any more.
        PlimmoNet.Instance.RequestPlimmoAccelerate(new(), new()
        {
            item_id = model.SkuId, cnt = 1, snapshot_id = model.SnapshotId, item_type = "sku", upgrade_plot = upgradeToTargetNumber > 0
                ? upgradeToTargetNumber : null,
        }, answer =>
        {
            if (answer.IsGood)
                OnBought();
            else
                OnRefused(answer.Error);
        });
    }

    /// <summary>
    /// The other panels are told even if this one has gone; only closing needs it to be there.
    /// _IsBuying stays set, so nothing more can be bought in the frames before it closes.
    /// </summary>
    void OnBought()
    {
        Messenger.Broadcast(MsgType.RefreshRoomFlowerGrowthUpgradePanelUI);
        NotifyBuyState(0);
        if (this != null && !IsClosed())
            Life.AfterFrames(2, () => Close());
    }

    void OnRefused(ServiceBusCaller.RemoteError error)
    {
        if (this == null || IsClosed())
            return;
        _IsBuying = false;
        ShowBtnRotateLoading(false);
        // Too few coins is no final refusal: the recharge opens, and no purchase state is sent.
        if ((int)error.code == TooFewCoins)
        {
            RechargePurchaseHelper.BuyNewCoin(model.Price, PageName);
            StartRechargeCountdown();
            return;
        }
        NotifyBuyState((int)error.code);
        UIManager.Instance.ShowReason(error.msg);
        // The new offer brings the new price and a new SnapshotId, which the next try needs.
        if ((int)error.code == PriceChanged)
            RequestUpgradeExpandWithNumber();
    }

    /// <summary>
    /// 0 is sent as Success, -104 as SnapShotIdError and any other code as UnKnow.
    /// </summary>
    static void NotifyBuyState(int code) => Messenger.Broadcast(MsgType.SpacePurchaseStateRefresh,
        code switch { 0 => SpacePurchaseSate.Success, PriceChanged => SpacePurchaseSate.SnapShotIdError, _ => SpacePurchaseSate.UnKnow });

    void ShowBtnRotateLoading(bool isTurning)
    {
        Show(!isTurning, viewRef.BuyIcon, viewRef.TxtBuyNew);
        viewRef.BtnBuyNew.Interactable = !isTurning;
        Show(isTurning, viewRef.ImageLoading);
        viewRef.ImageLoading.Transform.Spin(isTurning);
    }
}
