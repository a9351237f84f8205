/*
 * Sends a purchase order to the server and reports the outcome through one of two callbacks. The
 * order travels as a list with one entry under order_info.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>One thing of an order.</summary>
public class PlimmoAccOrderInfo
{
    public string item_id;
    public int cnt;
    public string snapshot_id, item_type;
    /// <summary>
    /// Left out of the JSON when null, as is upgrade_plot; the fields above carry no such rule.
    /// </summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public string object_id;
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public int? upgrade_plot;
}

public partial class PlimmoNet
{
    /// <summary>Buys at once, with what the server has for sale.</summary>
    public static void RequestPlimmoAccelerate(PlimmoAccOrderInfo order, Action bought, Action<ServiceBusCaller.RemoteError> refused) =>
        DovFramework.HttpUtility.CommonHttpPostRequestWithError<JObject>("api/proxy/order-api/orvane/merrow/purchase/goods_purchase_mix",
            new() { ["order_info"] = new List<PlimmoAccOrderInfo> { order } }).completedResult += done =>
        {
            // Runs just one of the callbacks once the request completes; the error is passed on as
            // it came.
            if (done.IsValid)
                bought();
            else
                refused(done.Error);
        };
}
