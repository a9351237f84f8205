using System.Linq;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What rooms have earned by the care they got.</summary>
sealed partial class RoomArea
{
    const int Ranked = 3, FewestVisits = 3;
    const long Week = 7 * 86_400_000L;

    /// <summary>The three rooms that most people came to within a week wear a badge.</summary>
    JObject Rewards(Room room)
    {
        var since = tools.NowMs - Week;
        var best = tools.Store.Rows($"""
            select space from room_visit where at > {since} group by space having count(*) >= {FewestVisits} order by count(*) desc, space limit {Ranked}
            """).Select(row => row.Text(0)).ToList();
        var (rank, secret) = (best.IndexOf(room.Id) + 1, rooms.Growth.SecretUntil(room.Id));
        return new()
        {
            ["rank"] = rank, ["space_badge_end_time"] = rank > 0 ? tools.NowMs + 86_400_000 : null, ["secret_shop_end_time"] = secret > 0
                ? secret : null,
        };
    }
}
