/*
 * Turns the wish for a number of boxes into a payment with attempts, cards or coins. OpenBox pays
 * at once if the attempts suffice and otherwise shows the pay panel;
 * OpenBoxImmediatelyWaitCoinCheckProcess refreshes the balance, compares it with the price and
 * leads to the recharge page if it is too low. Both ways of paying meet in RequestOpenBox, which
 * lets one payment run at a time and sends it through NetCtrl. The balance arrives in
 * OnKivoroCoinChange, which also ends the wait in RefreshCoin.
 */
using System;
using Newtonsoft.Json.Linq;
using Task = System.Threading.Tasks.Task;

/// <summary>Works out what boxes cost and pays for them.</summary>
public class BlindBoxPayCtrl : BlindBoxBaseCtrl
{
    public class CallSystemPayPageClass
    {
        public string routePath;
        public CallSystemPayPageDataClass @params;
    }

    public class CallSystemPayPageDataClass
    {
        public string previousPage;
        public long totalPrice;
    }

    const string BT_PANEL = "PageBlindBoxMain";
    const float LongestWait = 10;
    const uint Attempts = 1, Cards = 2, Coins = 3;
    /// <summary>
    /// Balance and recharge page count in units this much smaller than PriceBeans: two cards at a
    /// price of 5 make 100000.
    /// </summary>
    const ulong CoinUnit = 10000;

    readonly BlindBoxModel model;
    /// <summary>
    /// Its own lifetime, ended in OnDispose. It holds the subscriptions, and the wait for coins
    /// watches it so as to stop with the controller.
    /// </summary>
    readonly Lifetime life = new();
    bool isPaying;

    /// <summary>
    /// False from the start of a refresh until the balance is known; still false after RefreshCoin
    /// means that the wait ran out.
    /// </summary>
    public bool RefreshCoinDone { get; private set; }

    public BlindBoxPayCtrl(BlindBoxMdu mdu) : base(mdu)
    {
        model = mdu.Model;
        life.Hear<double>(MsgType.KivoroCoinChange, OnKivoroCoinChange);
        life.HearHost("chargeSuccessNotification", OnChargeSuccessNotification);
        life.HearHost("RechargeDialogDismissEvent", OnRechargeDialogDismissEvent);
    }

    BlindBoxNetCtrl Net => BlindBoxMdu.CtrlGroup.NetCtrl;

    public override void Init() { }

    public override void OnDispose() => life.End();

    public void OpenBox(int openBoxNum, Action<bool> actionResult)
    {
        if (model.gotchaNum >= openBoxNum)
        {
            RequestOpenBox(openBoxNum, actionResult);
            return;
        }
        UIManager.Instance.ShowBusinessNodeBindUI(UIType.BlindBoxPayPanel, BlindBoxMdu, openBoxNum);
        // False because nothing is paid yet: the panel takes over from here.
        actionResult?.Invoke(false);
    }

    /// <summary>One at a time: a second tap doesn't pay for a second box.</summary>
    public void RequestOpenBox(int openBoxNum, Action<bool> actionResult)
    {
        if (isPaying)
        {
            actionResult?.Invoke(false);
            return;
        }
        isPaying = true;
        var (toBuy, needed) = GetNeedAccCardNum(openBoxNum, false);
        // Attempts are used if they cover all boxes, then cards if they suffice, and coins only
        // for the rest. In the last case every card held is spent as well: with 4 cards held, 6 to
        // buy and a price of 5, it sends 4 cards and 30 coins, which NetCtrl scales.
        var (mode, cards, coins) = model.gotchaNum >= openBoxNum ? (Attempts, 0ul, 0ul)
            : model.CanGotchaWithoutBeans(openBoxNum, BlindBoxMdu) ? (Cards, (ulong)needed, 0ul)
            : (Coins, model.accCardNum, model.APIGameResourcesConfigData.BoosterCard.PriceBeans * (ulong)toBuy);
        // Remembered before asking, since curSeriesId may change until the answer comes.
        ulong series = model.curSeriesId;
        Net.RequestAPIPlayerOpenBox(series, (uint)openBoxNum, mode, cards, coins, _ =>
        {
            // Goes before End, whose callback may open the lottery screen: by then the model must
            // name the series that was paid for.
            ReturnTo(series);
            End(true);
        }, error =>
        {
            BlindBoxNetCtrl.TellUntold(error);
            End(false);
        });

        void End(bool isPaid)
        {
            // Freed before the callback, so that the callback itself may start the next payment.
            isPaying = false;
            actionResult?.Invoke(isPaid);
        }
    }

    /// <summary>Somebody may turn the row while the server answers: they see the boxes that they paid for.</summary>
    void ReturnTo(ulong series)
    {
        if (model.curSeriesId == series)
            return;
        model.curSeriesId = series;
        // SwitchModel wants the position in the list, so the series id is looked up there first.
        BlindBoxMdu.CtrlGroup.MapCtrl.SwitchModel(model.GetListSeries().FindIndex(s => s.SeriesId == series));
    }

    /// <summary>Cards to buy, and cards needed in all.</summary>
    /// <param name="isOrigin">What ten would cost if each were paid alone.</param>
    public (int, int) GetNeedAccCardNum(int openBoxNum, bool isOrigin)
    {
        var logic = model.APIGameResourcesConfigData.GameLogic;
        // Negative once the time for the next free attempt has passed; BoxPrice receives it as it
        // is.
        double hoursLeft = (model.nextAddNumTime - model.GetServerDateNow()).TotalHours;
        return Wire.BoxPrice.Cards(openBoxNum, (ulong)model.gotchaNum, model.accCardNum, hoursLeft, logic.SingeDrawBoosterCards, logic.TenDrawBoosterCards, isOrigin);
    }

    public void OpenBoxImmediately(int openBoxNum, Action<bool> actionResult) => OpenBoxImmediatelyWaitCoinCheckProcess(openBoxNum, actionResult);

    /// <summary>
    /// Callers can't await this and learn the outcome only through actionResult, which isn't called
    /// once the controller is disposed.
    /// </summary>
    public async void OpenBoxImmediatelyWaitCoinCheckProcess(int openBoxNum, Action<bool> actionResult)
    {
        // Taken before the wait, to compare with the node that is current after it.
        var asked = BlindBoxMdu.BusinessNodeManager.GetCurrentNode();
        await RefreshCoin();
        if (life.HasEnded)
            return;
        // Whoever has gone on meanwhile buys nothing any more.
        if (BlindBoxMdu.BusinessNodeManager.GetCurrentNode() != asked)
        {
            actionResult?.Invoke(false);
            return;
        }
        if (RefreshCoinDone)
        {
            OpenBoxImmediatelyWaitCoinCheck(openBoxNum, actionResult);
            return;
        }
        UIManager.Instance.ShowMessageWithKey("backend_toast_public_unknown_error");
        actionResult?.Invoke(false);
    }

    public void OpenBoxImmediatelyWaitCoinCheck(int openBoxNum, Action<bool> actionResult)
    {
        ulong price = model.APIGameResourcesConfigData.BoosterCard.PriceBeans * (ulong)GetNeedAccCardNum(openBoxNum, false).Item1 * CoinUnit;
        // Coins only matter if attempts don't suffice. An opening whose answer got lost is let
        // through, as it may be paid already. With no cards to buy the price is 0, and no balance
        // is below that.
        if (model.gotchaNum < openBoxNum && model.kivoroCoinNum < price && !Net.IsUnanswered(openBoxNum))
        {
            ShowKivoroCoinReCharge((long)price);
            actionResult?.Invoke(false);
            return;
        }
        RequestOpenBox(openBoxNum, actionResult);
    }

    /// <summary>Waits for the balance, but not for ever.</summary>
    public async Task RefreshCoin()
    {
        // Must be cleared before UpdateCoin, which may set it at once.
        RefreshCoinDone = false;
        UpdateCoin();
        // Unscaled time, so that a slowed or paused game doesn't stretch the ten seconds.
        double end = Time.UnscaledNow + LongestWait;
        while (!RefreshCoinDone && !life.HasEnded && Time.UnscaledNow < end)
            await Loop.NextFrame();
        YLog.Debug($"RefreshCoin1:{model.kivoroCoinNum}");
    }

    public void UpdateCoin()
    {
        // After CreditCheck the flag waits for OnKivoroCoinChange. Without the eco system there is
        // nothing to wait for, and the balance in the model stands.
        if (DataManager.GetMyModel().IsEcoSystemEnable())
            NativeUtil.CreditCheck();
        else
            RefreshCoinDone = true;
    }

    public void OnKivoroCoinChange(double coin)
    {
        // Negative amounts become 0, because casting a negative double to ulong gives no usable
        // number.
        model.kivoroCoinNum = (ulong)Math.Max(coin, 0);
        RefreshCoinDone = true;
    }

    public void OnChargeSuccessNotification(JToken body) => RechargePurchaseHelper.OnChargeSuccessNotification(body, OnKivoroCoinChange);

    /// <summary>Who left the wallet without coins may be offered a first recharge.</summary>
    public void OnRechargeDialogDismissEvent(JToken body)
    {
        // Only a clear true stops here. A body that is no object, or one without the field, counts
        // as not recharged.
        if (body is JObject told && (bool?)told["rechargeResult"] == true)
            return;
        Net.RequestRechargeJudge(0, judge =>
        {
            YLog.Debug($"1:{judge.show_flag} 2:{judge.hasFirstChargeQualification} 3:{judge.hasSecondChargeQualification}");
            if (judge.show_flag)
                OnShowFirstAwardH5();
        }, null);
    }

    public void OnShowFirstAwardH5() => Net.RequestRechargeFirstAward(award =>
    {
        // Without an address neither the page opens nor the broadcast goes out.
        if (string.IsNullOrEmpty(award.h5_url))
            return;
        YLog.Debug($"rechargeFirstAward: {award.h5_url} {award.start_time} {award.end_time}");
        ShowFirstAwardH5(award.h5_url);
        Messenger.Broadcast(MsgType.UpdateBlindBoxPayFirstAward, award);
    }, null);

    public void ShowFirstAwardH5(string url)
    {
        if (!string.IsNullOrEmpty(url))
            NativeUtil.OpenHtmlPage(url, "BlindBoxPayPanel", BlindBoxConst._("store_blindbox_promo_slogan"), false, 4);
    }

    /// <summary>
    /// The price is in the small units, already multiplied by CoinUnit.
    /// </summary>
    public void ShowKivoroCoinReCharge(long price) => NativeManager.SendNativeService("PageRouterService", "openPage", new CallSystemPayPageClass
    {
        routePath = "quick_recharge_coin_page", @params = new() { previousPage = BT_PANEL, totalPrice = price },
    });

    public void ShowKivoroCoinReChargeNoTip() => ShowKivoroCoinReCharge(0);
}
