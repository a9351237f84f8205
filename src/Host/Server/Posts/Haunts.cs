using System;
using System.Collections.Generic;
using System.Linq;

namespace Host.Server.Posts;

/// <summary>
/// Who is at which of the town's places. Some of those who are out stay where others are, each for two hours; in the middle of the day and in the
/// evening there is a party somewhere in each quarter, and most of them go there.
/// </summary>
sealed class Haunts(ServerTools tools)
{
    const long Stay = 2 * 3_600_000;
    const int OneIn = 4, Suspended = 400;

    /// <summary>The hours of a day when there are parties.</summary>
    static readonly (int From, int To)[] parties = [(11, 14), (18, 23)];

    /// <summary>When those of now have begun and will end, in milliseconds; null between two of them.</summary>
    public (long Begins, long Ends)? Hours
    {
        get
        {
            var there = tools.Clock.GetLocalNow();
            var (from, to) = parties.FirstOrDefault(party => there.Hour >= party.From && there.Hour < party.To);
            return to == 0 ? null : (At(from), At(to));

            long At(int hour) => new DateTimeOffset(there.Date.AddHours(hour), there.Offset).ToUnixTimeMilliseconds();
        }
    }

    static long Sign(Quarter quarter) => quarter.Column * 16 + quarter.Row + 40;

    /// <summary>Null between two of them.</summary>
    public Spot Party(Quarter quarter)
    {
        if (Hours == null) return null;
        var there = tools.Clock.GetLocalNow();
        var spots = Spot.In(quarter);
        return spots[(int)(Whereabouts.Mix(Sign(quarter), there.DayOfYear * 2 + there.Hour / 16) % spots.Count)];
    }

    /// <summary>Null for who is at none.</summary>
    /// <param name="quarter">Where they are just now.</param>
    public Spot Of(string user, Quarter quarter)
    {
        if (quarter == null) return null;
        var id = Whereabouts.Number(user);
        var time = (tools.NowMs + Whereabouts.Mix(id, 0) % Stay) / Stay;
        var chance = Whereabouts.Mix(id, time + 5);
        if (chance % OneIn != 0) return null;
        chance /= OneIn;
        if (Party(quarter) is { } party && chance % 3 > 0) return party;
        var spots = Spot.In(quarter);
        var liked = 1 + spots.Count / 4;
        return spots[(int)((Whereabouts.Mix(Sign(quarter), time) + chance / 3 % liked) % spots.Count)];
    }

    /// <summary>Everybody simulated who is there.</summary>
    public IEnumerable<string> At(Spot spot)
    {
        var quarter = Quarter.Nearest(spot.Longitude, spot.Latitude);
        return tools.Store.Rows($"select id, bot from user where bot > 0 and status < {Suspended}")
            .Select(row => row.Text(0) is var id && Whereabouts.Of(id, row.Number(1) == 1, tools.NowMs) == quarter && Of(id, quarter) == spot ? id : null).Where(id => id != null);
    }
}
