/*
 * Sells the immediate arrival of one waiting creature for coins. SetData stores the creature and
 * shows the price, asking for an offer only when PlimmoMgr holds none; because the offer is kept
 * there, it outlasts this sheet. The pay button sends the purchase with the offer's sku and
 * snapshot ids, or asks for the price while there is no offer. A good answer opens the creature's
 * card; a refusal leads to buying coins, or to a message and perhaps a new price.
 */
using System;
using System.Linq;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Some coins, and the creature comes at once.</summary>
public class PlimmoPayPanel : UIPanelViewRef<APP.PlimmoPayPanelRef>
{
    const string PageName = "PlimmoPayPanel", CoinPage = "PagePlimmoPay";
    /// <summary>
    /// The negative numbers are matched against the error code of a refused purchase, the last two
    /// against can_upgrade.
    /// </summary>
    const int CoinUnit = 10_000, TooFewCoins = -103, PriceChanged = -104, HasGrown = 1, CanGrow = 2;

    UnlockDetail _params;
    Action actionPaySuccess;

    /// <summary>From the creature's own card; else from the list.</summary>
    bool isDetail;
    Lifetime asking;

    static PlimmoNet.RequestGetPlimmoQuickGetSkuInfoMsg Offer { get => PlimmoMgr.Instance.quickGetSkuInfoMsg; set => PlimmoMgr.Instance.quickGetSkuInfoMsg = value; }

    BusinessTrackHelper.Builder Card => new BusinessTrackHelper.Builder().SetPage(isDetail ? "PagePlimmoWaitCall" : "PageMyPlimmo").SetCard("plimmo_pay_card");

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BgClose.OnClick.Add(() => Close());
        viewRef.BtnPayHelp.OnClick.Add(() => viewRef.PanelPayHelp.SetActive(true));
        viewRef.BtnClosePayHelp.OnClick.Add(() => viewRef.PanelPayHelp.SetActive(false));
        viewRef.ButtonPay.OnClick.Add(OnButtonPay);
        UIDraggablePanel.Watch(viewRef.PanelPay, () => Close());
    }

    /// <param name="args">The creature, whether its card in the list was pressed, and what to do when it has come.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Other arguments change nothing. The third one is optional: when it is missing or no
        // Action, nothing extra is done after the purchase.
        if (args is not [UnlockDetail creature, bool fromCell, ..])
            return;
        (_params, isDetail, actionPaySuccess) = (creature, !fromCell, args.ElementAtOrDefault(2) as Action);
        viewRef.PanelPayHelp.SetActive(false);
        // Hidden until RequestCheckUpgrade is answered, so that the words for an earlier creature
        // don't show for this one.
        viewRef.TxtDesc.SceneObject.SetActive(false);
        viewRef.CoinTipItem.Init(CoinPage);
        viewRef.CoinTipItem.actionWalletClick = static () => RechargePurchaseHelper.BuyNewCoin(0, PageName);
        if (Offer == null)
            RequestPrice();
        else
            ShowPrice();
        // Asked for each creature, unlike the price, which may already be stored.
        RequestCheckUpgrade();
        BusinessTrackHelper.ViewDialog(Card);
    }

    void RequestPrice()
    {
        ShowWaiting(true);
        PlimmoNet.Instance.RequestGetPlimmoQuickGetSkuInfo(Life.Instead(ref asking), answer =>
        {
            if (answer.IsGood)
            {
                Offer = answer.Value;
                ShowPrice();
                return;
            }
            // The button can be pressed again and now offers another try: with no offer stored,
            // OnButtonPay asks for the price instead of paying.
            ShowWaiting(false);
            viewRef.TxtPay.Text = LanguageManager.Instance.GetStringForKey("global_content_general_tryagain");
        });
    }

    void ShowPrice()
    {
        ShowWaiting(false);
        // The offer counts in units of which 10,000 make one shown coin: 300,000 appears as 30.
        viewRef.TxtPay.Text = $"{FormatUtil.Instance.GetNumberFormat(Offer.original_price / CoinUnit)} {LanguageManager.Instance.GetStringForKey("purchase_cashier_pay_button")}";
        Layout.Rebuild(viewRef.GameObjectPayInfo.Rect);
    }

    /// <summary>Some grow while they are hurried on, and say so.</summary>
    void RequestCheckUpgrade() => PlimmoNet.Instance.RequestPlimmoCheckUpgrade(Life, _params.object_id, answer =>
    {
        // A failed answer becomes -1, which the next check turns away, so the line stays hidden. 0
        // hides it too, 2 gives the prompt and 1 the words for the upper limit.
        int state = answer.IsGood ? answer.Value.can_upgrade : -1;
        if (state is not (0 or HasGrown or CanGrow))
            return;
        viewRef.TxtDesc.SceneObject.SetActive(state != 0);
        viewRef.TxtDesc.Text = LanguageManager.Instance.GetStringForKey(state == CanGrow ? "plimmo_myplimmo_setnow_popup_prompt" : "plimmo_myplimmo_setnow_popup_promptupperlimit");
    });

    void ShowWaiting(bool isWaiting)
    {
        viewRef.GameObjectPayInfo.SetActive(!isWaiting);
        viewRef.ImageLoading.SetActive(isWaiting);
        viewRef.ImageLoading.Transform.Spin(isWaiting);
        // Locked while an answer is awaited, so that a second tap can't send a second payment.
        viewRef.ButtonPay.Interactable = !isWaiting;
    }

    void OnButtonPay()
    {
        if (_params == null)
            return;
        if (Offer is not { } offer)
        {
            RequestPrice();
            return;
        }
        ShowWaiting(true);
        BusinessTrackHelper.ClickDialog(Card.SetActionID("pay"));
        // What is paid for comes also when the sheet is closed meanwhile.
        var page = UIManager.Instance.GetUI(UIType.PlimmoMainPanel);
        // Runs on the main panel's life when that panel is open; without it the request depends on
        // this sheet's own.
        PlimmoNet.Instance.RequestPlimmoAccelerate((page != null ? page : this).Life, new()
        {
            item_id = offer.sku_id, cnt = 1, snapshot_id = offer.snapshot_id, item_type = "sku", object_id = _params.object_id, upgrade_plot = 0,
        }, answer =>
        {
            // A creature that was paid for is shown even when this sheet is gone. A refusal is
            // told only while the sheet is there, since it changes the sheet's button.
            if (answer.IsGood)
                Show(answer.Value.plimmo_info);
            else if (this != null)
                Refuse(answer.Error, (int)offer.original_price);
        }, again: true);
    }

    /// <summary>
    /// The caller's action and the closing wait for the callback given to OpenDetail. The action
    /// comes first and also runs when the sheet has gone.
    /// </summary>
    void Show(PlimmoNet.PlimmoAccSuccessInfo come) => PlimmoMgr.Instance.OpenDetail(
        new() { effectType = 2, NeedFlip = isDetail, AssetID = come.asset_id, ObjectID = come.object_id, UrlImage = come.image }, () =>
        {
            actionPaySuccess?.Invoke();
            if (this != null)
                Close();
        });

    void Refuse(ServiceBusCaller.RemoteError error, int price)
    {
        ShowWaiting(false);
        // Too few coins leads straight to buying more, without a message. Other errors show the
        // server's words, and a changed price is fetched as well, so that the next payment carries
        // the new snapshot id.
        if ((int)error.code == TooFewCoins)
        {
            RechargePurchaseHelper.BuyNewCoin(price, PageName);
            return;
        }
        UIManager.Instance.ShowReason(error.msg);
        if ((int)error.code == PriceChanged)
            RequestPrice();
    }

    public override void OnClose()
    {
        viewRef.CoinTipItem.Dispose();
        base.OnClose();
    }
}
