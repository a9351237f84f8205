using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.Services;

sealed class UnityItemShopService : HostService
{
    public UnityItemShopService(PhoneServer server, Account account) : base("UnityItemShopService") =>
        On("creditCheck", async _ => new JObject { ["balance"] = Json.Object(await server.Request(account.UserId, "GET", "phone/purse")).Get("balance", "0") });
}
