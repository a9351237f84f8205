using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.Services;

sealed class FriendService : HostService
{
    const int Follows = 1;

    public FriendService(PhoneServer server, Account account) : base("FriendService")
    {
        On("getFriendInfo", p => server.Request(account.UserId, "GET", "phone/friends", new JObject { ["userIds"] = p["userIds"] ?? new JArray() }));
        On("followFriend", async p =>
        {
            await server.Request(account.UserId, "POST", "phone/friends/add", new JObject { ["user_id"] = p["toUserId"] });
            return new JObject { ["relation_status"] = Follows, ["be_relation_status"] = Follows };
        });
    }
}
