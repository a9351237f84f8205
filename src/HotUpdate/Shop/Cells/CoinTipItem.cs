/*
 * Shows the coin and energy balances of a page and handles taps on them. Init goes by the economy
 * switch: when it is off, the item hides and waits for EcoSystemReceived to run Init again; when
 * it is on, the item listens for balance messages and host notifications and asks for fresh
 * balances. The listeners hang on one Lifetime, which Init replaces and Dispose ends.
 */
using System;
using System.Numerics;
using Newtonsoft.Json.Linq;

/// <summary>The user's coins, kept current. A tap opens the wallet.</summary>
public class CoinTipItem : UIItemViewRef<APP.CoinTipItemRef>
{
    const string PayPage = "PagePlimmoPay", DecoratePage = "PageDecorate";
    const int CoinsOnly = 1, EnergyOnly = 2;
    /// <summary>
    /// A raw 123456 becomes 12.3456, which is rounded to 12.35 before it is formatted.
    /// </summary>
    const double CoinUnit = 10000;

    /// <summary>What a tap does where something is paid.</summary>
    [Runtime] public Action actionWalletClick;

    string _page;
    bool _isEcoEnable;
    Lifetime life;

    public override void Awake()
    {
        base.Awake();
        viewRef.CoinTipItem.OnClick.Add(BtnWalletClick);
    }

    public void Init(string page)
    {
        // Init runs again from its own EcoSystemReceived handler, so the former listeners must end
        // first, or messages would be handled twice.
        life?.End();
        (_page, _isEcoEnable) = (page, DataManager.GetMyModel().IsEcoSystemEnable());
        SceneObject.SetActive(_isEcoEnable);
        Transform.LocalScale = _isEcoEnable ? Vector3.One : Vector3.Zero;
        life = new();
        if (!_isEcoEnable)
        {
            // The host may say so later: a page can be open before it has answered.
            life.Hear(MsgType.EcoSystemReceived, () => Init(page));
            return;
        }
        viewRef.Coin1.SetActive(true);
        life.Hear<long>(MsgType.KivergyChange, OnKivergyChange);
        life.Hear<double>(MsgType.KivoroCoinChange, OnKivoroCoinChange);
        life.HearHost("chargeSuccessNotification", OnChargeSuccessNotification);
        life.HearHost("refreshBalanceNotification", OnRefreshBalanceNotification);
        life.HearHost(UnityNetworkStateManager.KNetworkTypeChangedStr, _ => OnEnable());
        OnEnable();
    }

    public void Dispose()
    {
        life?.End();
        life = null;
        // The owner's action goes too, so it must be set again if Init follows later.
        actionWalletClick = null;
    }

    void OnEnable()
    {
        RefreshKivoroCoin();
        RefreshKivergyCoin();
    }

    void OnDestroy() => life?.End();

    public void RefreshKivoroCoin()
    {
        if (_isEcoEnable)
            NativeUtil.CreditCheck();
    }

    public void RefreshKivergyCoin() => NativeUtil.KivergyCheck();

    /// <param name="count">In ten-thousandths of a coin.</param>
    public void OnKivoroCoinChange(double count) => viewRef.KivoroVal.Text = FormatUtil.Instance.GetNumberFormat(Math.Round(count / CoinUnit, 2));

    public void OnKivergyChange(long count) => viewRef.KivergyVal.Text = count.ToString(System.Globalization.CultureInfo.InvariantCulture);

    public void OnChargeSuccessNotification(JToken body)
    {
        if (body is JObject)
            OnKivoroCoinChange(ItemShopNet.Balance(body));
    }

    public void OnRefreshBalanceNotification(JToken body)
    {
        if (body is not JObject)
            return;
        // A refreshType that is no whole number counts as 0 and passes both checks below, so both
        // balances are refreshed. 1 leaves out the energy, 2 leaves out the coins.
        int type = int.TryParse(Json.TextOf(body["refreshType"]), out int asked) ? asked : 0;
        if (type != EnergyOnly)
            RefreshKivoroCoin();
        if (type != CoinsOnly)
            RefreshKivergyCoin();
    }

    public void BtnWalletClick()
    {
        if (_page == PayPage)
        {
            actionWalletClick?.Invoke();
            return;
        }
        // The click is only reported here; the wallet still opens afterwards.
        if (_page == DecoratePage)
            BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(DecoratePage).SetCard("asset_card"));
        NativeUtil.ShowWalletPage(_page);
    }
}
