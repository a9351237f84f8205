using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>Coins and what the 3D part buys by itself. Its coins are counted in ten-thousandths.</summary>
sealed class UnityItemShopService : HostService
{
    public UnityItemShopService(PhoneServer server, Account account) : base("UnityItemShopService") =>
        On("creditCheck", async _ => new JObject { ["balance"] = Json.Object(await server.Request(account.UserId, "GET", "phone/purse")).Get("parts", "0") });
}
