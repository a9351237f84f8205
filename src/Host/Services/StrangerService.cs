using Host.Server;

namespace Host.Services;

/// <summary>What may pass between people who needn't be friends.</summary>
sealed class StrangerService : HostService
{
    public StrangerService(PhoneServer server, Account account) : base("StrangerService") =>
        On("canSendMessage", p => server.Request(account.UserId, "POST", "phone/chat/may_write", p));
}
