/*
 * Asks the server about the given users under the account's own id, passing on user_ids and
 * nothing else.
 */
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.Services;

sealed class UserOnlineStatusService : HostService
{
    public UserOnlineStatusService(PhoneServer server, Account account) : base("UserOnlineStatusService")
    {
        Accept("post");
        On("query", p => server.Request(account.UserId, "GET", "phone/online", new JObject { ["user_ids"] = p["user_ids"] }));
    }
}
