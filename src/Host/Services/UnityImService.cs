using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>Instant messages of the 3D part, and what it asks about earlier ones.</summary>
sealed class UnityImService : HostService
{
    public UnityImService(PhoneServer server, Account account, IPhoneUi ui) : base("UnityImService")
    {
        On("unitySendMessage", p => p.Get("conversationType", "") == "group"
            ? server.Request(account.UserId, "POST", "phone/group/send", new JObject { ["group"] = p["targetId"], ["kind"] = p["messageType"], ["content"] = Json.Object(p["messageContent"]) })
            : server.Request(account.UserId, "POST", "phone/chat/send", new JObject
            {
                ["targetId"] = p["targetId"],
                ["objectName"] = p["messageType"],
                ["content"] = p["messageContent"] is JValue text ? text : Json.Text(p["messageContent"]),
            }));
        On("unityGetHistoryMessages", p => server.Request(account.UserId, "GET", "phone/chat/history", p));
        On("kiv_im_panel_check", p => ui.Widget("kiv_im_panel_check", p));
    }
}
