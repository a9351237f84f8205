using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.Services;

sealed class FriendService : HostService
{
    public FriendService(PhoneServer server, Account account) : base("FriendService") =>
        On("getFriendInfo", p => server.Request(account.UserId, "GET", "phone/friends", new JObject { ["userIds"] = p["userIds"] ?? new JArray() }));
}
