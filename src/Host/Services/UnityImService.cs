using System.Threading.Tasks;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>Instant messages of the 3D part, and what it asks about earlier ones.</summary>
sealed class UnityImService : HostService
{
    public UnityImService(HostCore phone, IPhoneUi ui) : base("UnityImService")
    {
        var (server, account) = (phone.Server, phone.Account);
        On("unitySendMessage", p => p.Get("conversationType", "") == "group" ? SendToGroup(p) : server.Request(account.UserId, "POST", "phone/chat/send", new JObject
            {
                ["targetId"] = p["targetId"],
                ["objectName"] = p["messageType"],
                ["content"] = p["messageContent"] is JValue text ? text : Json.Text(p["messageContent"]),
            }));
        On("unityResendMessage", SendToGroup);
        On("requestFloatingOfflineMessage", async p =>
        {
            var missed = await server.Request(account.UserId, "POST", "phone/group/missed", new JObject { ["group"] = p["gid"], ["version"] = p["msgVersion"] });
            _ = phone.Guest.Call("FloatingService", "OnOffLineMessage", new JObject { ["messages"] = missed });
            return null;
        });
        // Nothing of a group is kept here: its lines go with the talk, and so do its photos.
        Accept("deleteConversation", "updateImageReplied");
        On("unityGetHistoryMessages", p => server.Request(account.UserId, "GET", "phone/chat/history", p));
        // Nobody has been found for the user by their answers alone.
        On("queryDNAStatus", _ => new JObject { ["status"] = 0 });
        On("queryAmoretClickIntervalConfig", _ => new JObject { ["time"] = 5 * 24 * 3_600_000L });
        On("kiv_im_panel_check", p => ui.Widget("kiv_im_panel_check", p));

        Task<JToken> SendToGroup(JObject p) => server.Request(account.UserId, "POST", "phone/group/send", new JObject
        {
            ["group"] = p["targetId"], ["kind"] = p["messageType"], ["content"] = Json.Object(p["messageContent"]),
        });
    }
}
