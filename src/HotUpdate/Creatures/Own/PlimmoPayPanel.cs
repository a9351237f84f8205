using System;
using System.Linq;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Some coins, and the creature comes at once.</summary>
public class PlimmoPayPanel : UIPanelViewRef<APP.PlimmoPayPanelRef>
{
    const string PageName = "PlimmoPayPanel", CoinPage = "PagePlimmoPay";
    const int CoinUnit = 10_000, TooFewCoins = -103, PriceChanged = -104;

    UnlockDetail creature;
    Action actionPaySuccess;
    PlimmoNet.RequestGetPlimmoQuickGetSkuInfoMsg offer;
    Lifetime asking;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BgClose.OnClick.Add(() => Close());
        viewRef.BtnPayHelp.OnClick.Add(() => viewRef.PanelPayHelp.SetActive(true));
        viewRef.BtnClosePayHelp.OnClick.Add(() => viewRef.PanelPayHelp.SetActive(false));
        viewRef.ButtonPay.OnClick.Add(Pay);
        if (viewRef.PanelPay.GetInChildren<UIDraggablePanel>() is var grip && grip != null)
            grip.actionDragEnd = () => Close();
    }

    /// <param name="args">The creature, whether its card in the list was pressed, and what to do when it has come.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        (creature, actionPaySuccess) = (args.FirstOrDefault() as UnlockDetail, args.ElementAtOrDefault(2) as Action);
        viewRef.PanelPayHelp.SetActive(false);
        viewRef.TxtDesc.SceneObject.SetActive(false);
        viewRef.CoinTipItem.Init(CoinPage);
        viewRef.CoinTipItem.actionWalletClick = () => RechargePurchaseHelper.BuyNewCoin(0, PageName);
        AskPrice();
    }

    void AskPrice()
    {
        ShowWaiting(true);
        Life.Instead(ref asking).Fetch<PlimmoNet.RequestGetPlimmoQuickGetSkuInfoMsg>("api/proxy/economy-go/asset/plimmo_setnow_sku_info", new { }, answer =>
        {
            if (!answer.IsGood)
                return;
            offer = answer.Value;
            ShowWaiting(false);
            viewRef.TxtPay.Text = $"{FormatUtil.Instance.GetNumberFormat(offer.original_price / CoinUnit)} {LanguageManager.Instance.GetStringForKey("purchase_cashier_pay_button")}";
            Layout.Rebuild(viewRef.GameObjectPayInfo.Rect);
        });
    }

    void ShowWaiting(bool isWaiting)
    {
        viewRef.GameObjectPayInfo.SetActive(!isWaiting);
        viewRef.ImageLoading.SetActive(isWaiting);
        viewRef.ImageLoading.Transform.Spin(isWaiting);
        viewRef.ButtonPay.Interactable = !isWaiting;
    }

    void Pay()
    {
        if (creature == null || offer == null)
            return;
        ShowWaiting(true);
        // The server sells it once for each creature, so it may be sent again.
        Life.Ask<PlimmoNet.RequestPlimmoAccelerateMsg>("api/proxy/order-api/orvane/merrow/purchase/goods_purchase_mix", new
        {
            order_info = new[]
            {
                new PlimmoAccOrderInfo { item_id = offer.sku_id, cnt = 1, snapshot_id = offer.snapshot_id, item_type = "sku", object_id = creature.object_id, upgrade_plot = 0 },
            },
        }, answer =>
        {
            if (answer.IsGood)
            {
                var come = answer.Value.plimmo_info;
                PlimmoMgr.Instance.OpenDetail(new() { effectType = 2, NeedFlip = true, AssetID = come.asset_id, ObjectID = come.object_id, UrlImage = come.image }, () =>
                {
                    actionPaySuccess?.Invoke();
                    if (this != null)
                        Close();
                });
                return;
            }
            ShowWaiting(false);
            if ((int)answer.Error.code == TooFewCoins)
            {
                RechargePurchaseHelper.BuyNewCoin((int)offer.original_price, PageName);
                return;
            }
            UIManager.Instance.ShowReason(answer.Error.msg);
            if ((int)answer.Error.code == PriceChanged)
                AskPrice();
        }, again: true);
    }

    public override void OnClose()
    {
        viewRef.CoinTipItem.Dispose();
        base.OnClose();
    }
}
