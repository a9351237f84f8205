/*
 * Shows the price of the next boxes and pays for them. SetData takes the number of boxes and works
 * out the price; status and coin messages refresh it while the sheet is open. Pay then goes one of
 * three ways: straight on when no coins are needed, to the recharge page when coins are short, or
 * to a confirm dialog. Both paying ways end in GetCardImmediately, whose callback closes the sheet
 * on success and gives the controls back on failure. Closing by hand slides the sheet down first.
 */
using System;
using System.Globalization;
using Newtonsoft.Json.Linq;

namespace KivoroFramework;

/// <summary>A sheet that says what the next boxes cost, and takes cards or coins for them.</summary>
public partial class BlindBoxPayPanel : BlindBoxBasePanel<APP.BlindBoxPayPanelRef, BlindBoxBaseBusinessNode>
{
    const float SlideSeconds = 0.5f, Below = -862;
    const uint Finished = 2;
    /// <summary>
    /// Prices are in whole coins, while kivoroCoinNum counts in ten-thousandths of one: a price of
    /// 300 is compared as 3000000.
    /// </summary>
    const ulong CoinUnit = 10000;

    BlindBoxCtrlGroup ctrlGroup;
    BlindBoxModel model;
    /// <summary>
    /// needAccCard is how many cards must still be bought, and disCountNeed what those cost in
    /// whole coins. Both are set in OnUpdatePlayerBoxStatus and are only as fresh as its last run.
    /// </summary>
    int openBoxNum = 1, needAccCard, disCountNeed;
    bool hasEnoughAccCard, isLeaving;

    RectTransform Sheet => viewRef.PanelPay.Rect;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BgClose.OnClick.Add(OnBtnClosePanelPay);
        viewRef.ButtonPay.OnClick.Add(Pay);
        viewRef.ButtonAward.OnClick.Add(OnClickFirstAward);
        UIDraggablePanel.Watch(viewRef.PanelPay, OnBtnClosePanelPay);
        Life.Hear(MsgType.UpdatePlayerBoxStatus, OnUpdatePlayerBoxStatus);
        Life.Hear<double>(MsgType.KivoroCoinChange, OnKivoroCoinChange);
        Life.Hear<BlindBoxNetCtrl.RequestRechargeFirstAwardMsg>(MsgType.UpdateBlindBoxPayFirstAward, OnUpdatePayFirstAwardInfo);
        Life.HearHost("chargeSuccessNotification", OnChargeSuccessNotification);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        (ctrlGroup, model) = (BlindBoxMdu.CtrlGroup, BlindBoxMdu.Model);
        // The first argument is the number of boxes. Without one, or with something other than an
        // int, it is 1.
        openBoxNum = args is [int number, ..] ? number : 1;
        isLeaving = false;
        Slide(0);
        viewRef.CoinTipItem1.Init("PagePlimmoPay");
        viewRef.CoinTipItem1.actionWalletClick = ctrlGroup.PayCtrl.ShowKivoroCoinReChargeNoTip;
        OnKivoroCoinChange(model.kivoroCoinNum);
        UpdateCountdown();
        // Needs openBoxNum and the model, so it follows both.
        OnUpdatePlayerBoxStatus();
        OnEndFirstAward();
        // The offer stays hidden until this answer comes. Life.Guard ties the callback to the
        // panel's life.
        ctrlGroup.NetCtrl.RequestRechargeFirstAward(Life.Guard<BlindBoxNetCtrl.RequestRechargeFirstAwardMsg>(OnUpdatePayFirstAwardInfo), null);
    }

    Tween Slide(float to)
    {
        // Opening and closing move the same sheet, so a slide still running is stopped before the
        // next begins.
        Sheet.KillTweens();
        return Sheet.TweenAnchoredY(to, SlideSeconds).SetEase(UIManager.Instance.GetAnimCurve(new(0.32f, 0.72f), new(0, 1)));
    }

    void CheckProp()
    {
        hasEnoughAccCard = model.CanGotchaWithoutBeans(openBoxNum, BlindBoxMdu);
        ShowWay();
        viewRef.GameObjectPayInfo.SetActive(!hasEnoughAccCard);
        viewRef.GameObjectCardInfo.SetActive(hasEnoughAccCard);
    }

    /// <summary>
    /// Kept apart from CheckProp because HideLoading needs it too, to bring back the card group
    /// that OnOpenBox hides.
    /// </summary>
    void ShowWay()
    {
        viewRef.GroupKivoroCoin.SetActive(!hasEnoughAccCard);
        viewRef.GroupAccCard.SetActive(hasEnoughAccCard);
    }

    void OnUpdatePlayerBoxStatus()
    {
        // A free box or new cards may be enough now. While one pays, all stays as it was.
        if (viewRef.ButtonPay.Interactable)
            CheckProp();
        var (toBuy, needed) = ctrlGroup.PayCtrl.GetNeedAccCardNum(openBoxNum, false);
        var config = model.APIGameResourcesConfigData;
        // The full price takes no account of cards in hand. At 30 coins a card and 3 cards a box,
        // ten boxes come to 900; if 24 cards must be bought, 720 is asked and 900 is shown beside
        // it.
        int price = (int)config.BoosterCard.PriceBeans, origin = price * (int)config.GameLogic.SingeDrawBoosterCards * openBoxNum;
        (needAccCard, disCountNeed) = (toBuy, price * toBuy);
        viewRef.TextCardNum.Text = BlindBoxConst.GetI18Num(model.accCardNum);
        viewRef.TxtPayCard.Text = BlindBoxConst.GetI18Num(needed);
        viewRef.TxtPayCoinOrigin.Text = BlindBoxConst.GetI18Num(origin);
        // With nothing saved, both prices would be the same, so the full one is hidden.
        viewRef.TxtPayCoinOrigin.SceneObject.SetActive(origin != disCountNeed);
        viewRef.TxtPayCoin.Text = BlindBoxConst.GetI18Num(disCountNeed);
        viewRef.TxtTitle2.Text = BlindBoxConst._(BlindBoxConst.KEY_PAY_NEED_ACC_TIP, needAccCard.ToString(CultureInfo.InvariantCulture));
        Arrange();
    }

    void Arrange()
    {
        Layout.Rebuild(viewRef.GameObjectPayInfo.Rect);
        Layout.Rebuild(viewRef.GameObjectCardInfo.Rect);
        Layout.Rebuild(viewRef.GroupIcon);
    }

    void OnKivoroCoinChange(double coins)
    {
        // A negative number of coins must not reach the unsigned cast, so it counts as 0.
        model.kivoroCoinNum = (ulong)Math.Max(coins, 0);
        viewRef.CoinTipItem1.OnKivoroCoinChange(coins);
        Arrange();
    }

    void OnChargeSuccessNotification(JToken body)
    {
        RechargePurchaseHelper.OnChargeSuccessNotification(body, OnKivoroCoinChange);
        OnEndFirstAward();
    }

    void Update()
    {
        if (model == null)
            return;
        OnUpdateFirstAward();
        UpdateCountdown();
    }

    void UpdateCountdown()
    {
        // Missing player data counts as waiting too, since null differs from Finished.
        bool isWaiting = model.APIPlayerHomeInfoData?.StatusInfo?.CoolDownStatus != Finished;
        viewRef.TxtDesc.SceneObject.SetActive(isWaiting);
        viewRef.TxtDesc2.SceneObject.SetActive(isWaiting);
        // The colour tag is closed inside the argument, so just the words before the countdown are
        // tinted.
        if (isWaiting)
            viewRef.TxtDesc.Text = viewRef.TxtDesc2.Text =
                "<color=#8D7A86>" + BlindBoxConst._(BlindBoxConst.KEY_PAY_ACC_TIP, "</color>" + ctrlGroup.GotchaCtrl.GetCountdown().Item2);
    }

    public override bool OnEscape()
    {
        OnBtnClosePanelPay();
        return true;
    }

    void OnBtnClosePanelPay()
    {
        // A second tap during the slide would start it again. SetData resets the flag when the
        // sheet is next shown.
        if (isLeaving)
            return;
        isLeaving = true;
        Slide(Below).OnComplete(() => Close());
    }

    /// <summary>
    /// Cards or free boxes go first and ask nothing more. Too few coins lead to a recharge, unless
    /// an earlier request for this many boxes is still unanswered: then it goes on to the dialog in
    /// spite of the balance.
    /// </summary>
    void Pay()
    {
        ulong price = (ulong)disCountNeed * CoinUnit;
        if (hasEnoughAccCard)
            OnOpenBox();
        else if (model.kivoroCoinNum < price && !ctrlGroup.NetCtrl.IsUnanswered(openBoxNum))
            ctrlGroup.PayCtrl.ShowKivoroCoinReCharge((long)price);
        else
            AskForCoins();
    }

    void OnOpenBox()
    {
        var spinner = viewRef.ImageLoading;
        spinner.SetActive(true);
        spinner.Transform.TweenLocalEuler(new(0, 0, -360), 1).SetRelative().SetEase(Ease.Linear).SetLoops(-1, LoopKind.Incremental);
        viewRef.GroupAccCard.SetActive(false);
        // Besides stopping a second tap, this keeps OnUpdatePlayerBoxStatus from switching between
        // cards and coins while the request runs.
        viewRef.ButtonPay.Interactable = false;
        ctrlGroup.GotchaCtrl.GetCardImmediately(openBoxNum, Life.Guard<bool>(isPaid =>
        {
            HideLoading();
            if (isPaid)
                Close();
        }));
    }

    /// <summary>
    /// Undoes what OnOpenBox did to the view. The spin has no end of its own, so it is killed here
    /// and in OnClose.
    /// </summary>
    void HideLoading()
    {
        viewRef.ImageLoading.Transform.KillTweens();
        viewRef.ImageLoading.SetActive(false);
        viewRef.ButtonPay.Interactable = true;
        ShowWay();
    }

    /// <summary>
    /// Looked up at each use, because the dialog may have been closed in the meantime; it is then
    /// null and the callers skip it.
    /// </summary>
    static CommonConfirmPanel3 Dialog => (UIManager.Instance.GetUI(UIType.CommonConfirmPanel3) as CommonConfirmPanel3).Alive();

    void AskForCoins()
    {
        string title = $"{BlindBoxConst._(BlindBoxConst.KEY_PAY_TITLE)}\n<sprite name=\"kivoroCoin\"><size=36>{BlindBoxConst.GetI18Num(disCountNeed)}</size>";
        UIManager.Instance.ShowUI(UIType.CommonConfirmPanel3, title, null, null, BlindBoxConst.KEY_PAY_OK, BlindBoxConst.KEY_PAY_CANCEL, false);
        // The dialog has to be shown before it can be found and given its confirm action.
        Dialog?.SetConfirmLoading(OnOpenBoxWithDialog);
    }

    /// <summary>
    /// Success closes the sheet, and OnClose takes the dialog along. On failure the dialog stays
    /// and stops its loading view, so one can try again.
    /// </summary>
    void OnOpenBoxWithDialog() => ctrlGroup.GotchaCtrl.GetCardImmediately(openBoxNum, Life.Guard<bool>(isPaid =>
    {
        if (isPaid)
            Close();
        else
            Dialog?.HideLoading();
    }));

    public override void OnClose()
    {
        viewRef.CoinTipItem1.Dispose();
        viewRef.ImageLoading.Transform.KillTweens();
        UIManager.Instance.CloseUI(UIType.CommonConfirmPanel3, null, true);
        base.OnClose();
    }
}
