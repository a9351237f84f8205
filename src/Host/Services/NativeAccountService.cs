using System.Threading.Tasks;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>The person signed in, as the 3D part asks for them.</summary>
sealed class NativeAccountService : HostService
{
    /// <summary>Four parts: with fewer the 3D part takes itself for version 0 and hides things.</summary>
    public const string AppVersion = "9.9.9.0";

    public NativeAccountService(HostCore phone) : base("NativeAccountService")
    {
        var (server, account) = (phone.Server, phone.Account);
        On("getLocalUserInfo", _ => LocalUser(server, account));
        On("getEcoSystem", _ => new JObject { ["ecoSystemEnable"] = true });
        On("getPrivacyPermissionList", _ => new JObject { ["app_version"] = AppVersion, ["network_status"] = phone.NetworkType });
        On("getAreaInformation", async _ => new JObject { ["region"] = Json.Object(await server.Request(account.UserId, "GET", "phone/account")).Get("region", "") });
        On("updateUserInfo", async p =>
        {
            if (p.Get<int?>("register_flow_blocking_phase") is not { } phase) return await server.Request(account.UserId, "POST", "user/user/info/updateuserinfo", p);
            phone.SignedUp(phase);
            return null;
        });
        On("nativeLogout", _ => phone.SignIn(""));
    }

    /// <summary>The phone knows who is signed in, also while the server doesn't answer.</summary>
    static async Task<JToken> LocalUser(PhoneServer server, Account account)
    {
        try
        {
            var record = Json.Object(await server.Request(account.UserId, "GET", "phone/account"));
            record["region"] = record.Get("region", "").ToLowerInvariant();
            account.Record = record.ToString(Formatting.None);
            return record;
        }
        catch (ServerError) when (account.UserId != "")
        {
            var kept = Json.Object(account.Record);
            return kept.Get("userid", "") == account.UserId ? kept : new JObject { ["userid"] = account.UserId };
        }
    }
}
