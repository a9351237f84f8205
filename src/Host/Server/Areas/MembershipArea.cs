/*
 * Sells membership once for coins and tells what members get. Join pays from the purse, sets vip
 * in the user's row, raises Joined and pushes two events to the user; it answers with Describe, as
 * the plain request does.
 */
using System;
using Host.Records;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Members have more of each day in their rooms.</summary>
sealed class MembershipArea(ServerTools tools, RoomStore rooms, Purse purse) : IServerArea
{
    /// <summary>In coins, once.</summary>
    const int Price = 300;

    /// <summary>Somebody has become a member; nobody has heard of it yet.</summary>
    public event Action<string> Joined;

    public void Map(Routes routes)
    {
        routes.Json("phone/membership", r => Describe(r.User));
        routes.Json("phone/membership/join", Join);
    }

    JObject Describe(string user) => new()
    {
        ["is_member"] = rooms.Growth.IsMember(user), ["price"] = Price,
        ["energy"] = new JObject { ["members"] = Energy.TimesForMembers, ["others"] = Energy.TimesADay },
        ["growth"] = new JObject { ["members"] = Growth.ADayForMembers, ["others"] = Growth.ADay },
    };

    JToken Join(ServerRequest request)
    {
        // Who is a member already pays nothing and gets the same answer.
        if (!rooms.Growth.IsMember(request.User))
        {
            // Paying comes first, so that if it throws, vip stays unset and Joined isn't raised.
            purse.Pay(request.User, Price * Offer.Coin);
            tools.Store.Run($"update user set vip = 1 where id = {request.User}");
            Joined?.Invoke(request.User);
            tools.Push(request.User, new Push.Event("MembershipVipStatusUpdate", new JObject { ["vipType"] = 1 }));
            tools.Push(request.User, new Push.Event("refreshBalanceNotification", new JObject()));
        }
        return Describe(request.User);
    }
}
