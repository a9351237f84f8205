using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>The group conversation of a room where people play. Who enters it, also after a while away, is told by the server how all stands.</summary>
sealed class ConversationService : HostService
{
    const int NoNetwork = 1, IsOver = 2;

    public ConversationService(HostCore phone, IPhoneUi ui) : base("IMConversationService")
    {
        On("startGroupConversation", async p =>
        {
            if (!phone.IsOnline) throw new ServiceError(NoNetwork, "no network");
            try { await phone.Server.Request(phone.Account.UserId, "POST", "phone/play/return", new JObject { ["room"] = p["roomId"], ["scene"] = p["scene"] }); }
            catch (Server.ServerError e) { throw new ServiceError(IsOver, e.Message); }
            return null;
        });
        foreach (var action in new[] { "showGroupConversation", "hideGroupConversation" }) On(action, p => ui.Widget(action, p));
        Accept("stopGroupInTimer", "updateParams", "endGroupConversation", "updateGroupTagInfo", "blockUser", "unBlockUser");
    }
}
