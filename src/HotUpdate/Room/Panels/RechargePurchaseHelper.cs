/*
 * Opens the app's own pages through its native services and hears how a purchase ended through two
 * native events. A caller registers its handlers with AddBuyEvent, opens a page, lets
 * OnChargeSuccessNotification read the balance from the success event's body, and takes the
 * handlers off with RemoveBuyEvent.
 */
using System;
using System.Globalization;
using Newtonsoft.Json.Linq;

/// <summary>The phone app's pages for membership and coins.</summary>
public static class RechargePurchaseHelper
{
    public const string ChargeSuccessNotification = "chargeSuccessNotification";
    const string Dismissed = "RechargeDialogDismissEvent";

    public static void GoToPurchaseVip(string previousPage)
    {
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(previousPage).SetCard("vip_icon").SetParam("user_is_vip", "-1"));
        NativeUtil.OpenVipPage("flower", "popup", previousPage);
    }

    public static void BuyNewCoin(int price, string previousPage) => NativeManager.SendNativeService("PageRouterService", "openPage",
        new { routePath = "quick_recharge_coin_page", @params = new { previousPage, totalPrice = (long)price } });

    public static void AddBuyEvent(EventBus.EventHandler onRechargeSuccess, EventBus.EventHandler onRechargeDismiss)
    {
        NativeManager.AddNativeEvent(ChargeSuccessNotification, onRechargeSuccess);
        NativeManager.AddNativeEvent(Dismissed, onRechargeDismiss);
    }

    /// <summary>
    /// Needs the same two handlers, in the same order, as AddBuyEvent got.
    /// </summary>
    public static void RemoveBuyEvent(EventBus.EventHandler onRechargeSuccess, EventBus.EventHandler onRechargeDismiss)
    {
        NativeManager.RemoveNativeEvent(ChargeSuccessNotification, onRechargeSuccess);
        NativeManager.RemoveNativeEvent(Dismissed, onRechargeDismiss);
    }

    /// <summary>Tells the new balance.</summary>
    public static void OnChargeSuccessNotification(JToken body, Action<double> onSuccess)
    {
        if (body == null)
            return;
        // The body may be a parsed object or JSON text; both {"balance":"12.5"} forms give 12.5,
        // and a missing balance counts as 0.
        string balance = (string)(body as JObject ?? JObject.Parse(body.ToString()))["balance"] ?? "0";
        // An empty text would make Parse throw. The invariant culture reads the point as the
        // decimal sign whatever the phone's language.
        double value = balance == "" ? 0 : double.Parse(balance, CultureInfo.InvariantCulture);
        onSuccess?.Invoke(value);
    }
}
