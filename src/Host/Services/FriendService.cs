/*
 * Turns friend calls into requests to the phone's server, in the name of whoever is signed in at
 * that moment.
 */
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.Services;

sealed class FriendService : HostService
{
    public FriendService(PhoneServer server, Account account) : base("FriendService")
    {
        On("getFriendInfo", p => server.Request(account.UserId, "GET", "phone/friends", new JObject { ["userIds"] = p["userIds"] ?? new JArray() }));
        // Asks for this one user: a list with an entry means yes, an empty list or another answer
        // no.
        On("isFriend", async p => (await server.Request(account.UserId, "GET", "phone/friends", new JObject { ["userIds"] = new JArray(p["userId"]) }) as JArray)?.Count > 0);
        On("followFriend", async p =>
        {
            var relation = await server.Request(account.UserId, "POST", "phone/follow", new JObject { ["user_id"] = p["toUserId"] });
            return new JObject { ["relation_status"] = relation["is_follow"], ["be_relation_status"] = relation["is_followed"] };
        });
    }
}
