/*
 * Sends the purchase of a space to the phone app and passes on what the app tells of payments,
 * cart purchases and cart counts. The handlers, which Init registers, check the JSON body first
 * and then broadcast it as typed messages. Succeeded, ReadAll and Balance do the reading, so a
 * malformed body leads to a default or to silence.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

// What was bought and paid.
public partial class ItemShopNet
{
    const long PurchaseSeconds = 10;

    bool _isPurchsingSpace;
    long _triggerSpacePurchaseTimeStamp;

    /// <summary>For so long, a second tap buys nothing.</summary>
    bool IsPurchasingSpace => _isPurchsingSpace && TimeUtility.GetTimeStampSecond() - _triggerSpacePurchaseTimeStamp < PurchaseSeconds;

    /// <summary>
    /// A purchase begun at second 100 blocks taps up to second 109; from 110 on a new one may start
    /// even without an answer. An answer, good or bad, lifts the block at once.
    /// </summary>
    public void BuyNewSpace(SpacePruchaseMsg msg)
    {
        if (msg == null || IsPurchasingSpace)
            return;
        (_isPurchsingSpace, _triggerSpacePurchaseTimeStamp) = (true, TimeUtility.GetTimeStampSecond());
        var call = NativeManager.SendNativeService(ServiceConstant.ItemShopNetService, "spacePurchase", msg);
        call.completed += () =>
        {
            _isPurchsingSpace = false;
            Messenger.Broadcast(MsgType.SpacePurchaseStateRefresh, call.IsValid ? SpacePurchaseSate.Success
                : call.Error.code == ServiceBusCaller.ErrorCode.PurchaseFail ? SpacePurchaseSate.SnapShotIdError : SpacePurchaseSate.UnKnow);
        };
    }

    /// <summary>
    /// Parsing is invariant, so "12.5" reads the same under any phone language; what can't be read
    /// gives 0. Callers make sure that body is an object.
    /// </summary>
    internal static double Balance(JToken body) =>
        double.TryParse(Json.TextOf(body["balance"]), NumberStyles.Float, CultureInfo.InvariantCulture, out double balance) ? balance : 0;

    void OnChargeSuccessNotification(JToken body)
    {
        if (body is JObject)
            Messenger.Broadcast(MsgType.KivoroCoinRechargeSuccess, Balance(body));
    }

    void OnShoppingCartPurchaseSuccess(JToken body)
    {
        if (!Succeeded(body))
            return;
        var orders = ReadAll<ShopOrderInfo>(body["order_info"]);
        var objects = ReadAll<ShopObjectOrderInfo>(body["assets_info"]);
        var assets = objects.Select(o => o.assetId).Where(id => !string.IsNullOrEmpty(id)).ToList();
        // Without a single asset id nothing is announced, not even the orders.
        if (assets.Count == 0)
            return;
        // The same message goes out in two shapes: orders with objects for one kind of listener,
        // bare asset ids for the other.
        Messenger.Broadcast(MsgType.ShoppingCartPurchaseSuccess, orders, objects);
        Messenger.Broadcast(MsgType.ShoppingCartPurchaseSuccess, assets);
        var shop = DataManager.Instance.ShopDataModule;
        // With the room editor open, the purchase counts as its own, and NewItem below carries
        // that form.
        if (UIManager.Instance.GetUI(UIType.RoomEditPanel) != null)
            shop.SetShopForm(ShopForm.RoomEditPanel);
        Messenger.Broadcast(MsgType.NewItem, shop.ShopForm);
    }

    void OnShoppingCartCountSync(JToken body)
    {
        if (Succeeded(body))
            Messenger.Broadcast(MsgType.ShoppingCartItemCountUpdate, ReadAll<ShopOrderInfo>(body["skuInfos"]));
    }

    static bool Succeeded(JToken body) => body is JObject && int.TryParse(Json.TextOf(body["code"]), CultureInfo.InvariantCulture, out int code) && code == 0;

    /// <summary>
    /// Anything but an array gives an empty list. One element of the wrong shape makes the whole
    /// list empty, with an error in the log.
    /// </summary>
    static List<T> ReadAll<T>(JToken list) where T : class
    {
        try
        {
            return (list as JArray)?.ToObject<List<T>>().WithoutGaps() ?? [];
        }
        catch (JsonException e)
        {
            YLog.Error(e, "ItemShopNet: unreadable order");
            return [];
        }
    }
}
