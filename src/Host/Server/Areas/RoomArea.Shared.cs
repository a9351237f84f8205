/*
 * Switches what a player shows between their own room and the shared one, hands the turn to
 * decorate to one owner at a time, and closes the shared room. CloseShared is no route: Map hooks
 * it to the end of a couple.
 */
using System.Linq;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Rooms for two: which one each of them shows, and who of them decorates.</summary>
sealed partial class RoomArea
{
    const int BrokenUp = 1, PartnerDecorates = 20014;

    void MapShared(Routes routes)
    {
        routes.Json(Mile + "decorating_set", Decorate);
        routes.Json(Mile + "space_switch", r =>
        {
            // A number other than Room.Couple means one's own room, which needs no check.
            var isShared = r.Number("switch_to") == Room.Couple;
            if (isShared && rooms.Shared.Of(r.User) == null) throw new ServerError(ServerError.NotFound, "mine_kzone_toast_nozone");
            rooms.Shared.Show(r.User, isShared);
            return new JObject { ["switch_to"] = r.Number("switch_to") };
        });
    }

    JToken Decorate(ServerRequest request)
    {
        var (user, space) = (request.User, request.Id("space_id"));
        if (!rooms.OwnersOf(space).Contains(user)) throw new ServerError(ServerError.NotFound, "room_conflict_not_yours");
        // Anything but 1 gives the turn back; Begin answers false when the turn cannot be had.
        if (request.Number("decorating") != 1) rooms.Decorating.End(space, user);
        else if (!rooms.Decorating.Begin(space, user)) throw new ServerError(PartnerDecorates, "");
        return new JObject { ["space_id"] = space };
    }

    /// <summary>Two part: whoever is in their room is told, and each keeps what is theirs.</summary>
    public void CloseShared(string user, string partner)
    {
        // Without a shared room there is nothing to do; otherwise the news goes out before the
        // room closes.
        if (rooms.Shared.Of(user) is not { } space) return;
        news.Tell(space, "", new RoomChange(RoomChange.Moved, new() { ["out_type"] = BrokenUp }));
        rooms.Shared.Close(user, partner);
    }
}
