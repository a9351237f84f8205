/*
 * Turns both shop actions into server requests for the account's user: one reads the purse, the
 * other buys the ordered lines.
 */
using System.Linq;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>Coins, counted in ten-thousandths, and what the 3D part buys by itself.</summary>
sealed class UnityItemShopService : HostService
{
    public UnityItemShopService(PhoneServer server, Account account) : base("UnityItemShopService")
    {
        On("creditCheck", async _ => new JObject { ["balance"] = Json.Object(await server.Request(account.UserId, "GET", "phone/purse")).Get("parts", "0") });
        // Entries that aren't objects are dropped, and an order_info that is no array gives an
        // empty list. The server expects count where the order says cnt.
        On("spacePurchase", async p => await server.Request(account.UserId, "POST", "phone/buy", new JObject
        {
            ["items"] = new JArray((p["order_info"] as JArray ?? []).OfType<JObject>().Select(line => new JObject
            {
                ["item_id"] = line["item_id"], ["count"] = line["cnt"], ["snapshot_id"] = line["snapshot_id"],
            })),
        }));
    }
}
