/*
 * Reports the membership switch as on, and asks the server's account record for the type each
 * time, with -1 if it has none.
 */
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.Services;

sealed class MembershipService : HostService
{
    public MembershipService(PhoneServer server, Account account) : base("MembershipService")
    {
        On("querySwitch", _ => new JObject { ["vipSwitch"] = true });
        On("getVipType", async _ => new JObject { ["vipType"] = Json.Object(await server.Request(account.UserId, "GET", "phone/account")).Get("vip_type", -1) });
    }
}
