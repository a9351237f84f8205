using System;
using System.Collections.Generic;
using System.Linq;
using Host.Server;
using Host.Server.Posts;
using Host.Server.Rooms;

namespace Host.People.Days;

/// <summary>Somebody at somebody's, for less than an hour.</summary>
/// <param name="Slot">Two hours of the town's day; nobody makes two visits in it, and nobody who has guests makes one.</param>
sealed record Call(long Slot, string Guest, string Host, long At);

/// <summary>Who visits whom. It follows from the clock alone, so that it can be asked for any time, and nobody is in two places.</summary>
sealed class Rounds(ServerTools tools)
{
    const long Minute = 60_000, Slot = 120 * Minute, Length = 50 * Minute;
    const int First = 10, Last = 22, Pals = 6, OneInSo = 6;

    /// <summary>Of a hundred; a room that is well looked after draws more people.</summary>
    const int ChanceOfYours = 18, MoreWithLevel = 5, MostChance = 55;

    static readonly string[] everybody = [.. Profiles.All.Select(who => who.Id)];

    /// <summary>Of people whom nobody simulates: their friends come by.</summary>
    List<(string Id, string[] Friends, int Chance)> homes;

    long Offset(long at) => (long)Moment.Local(tools, at).Offset.TotalMilliseconds;

    long SlotOf(long at) => (at + Offset(at)) / Slot;

    /// <summary>All visits that began between the two times.</summary>
    public IEnumerable<Call> Between(long from, long to)
    {
        homes = [.. tools.Store.Rows($"select id from user where bot = 0").Select(row => row.Text(0)).Select(id => (id, FriendsOf(id), Math.Min(MostChance, ChanceOfYours + MoreWithLevel * LevelOf(id))))];
        for (var slot = SlotOf(from); slot <= SlotOf(to); slot++)
            foreach (var call in In(slot))
                if (call.At > from && call.At <= to) yield return call;
    }

    /// <summary>Everybody who is at somebody's right now.</summary>
    public IEnumerable<Call> Now(long at) => Between(at - Length, at);

    /// <summary>Who is at somebody's about now.</summary>
    public List<string> GuestsOf(string host, long at) => [.. Between(at - Slot, at).Where(call => call.Host == host && call.Slot == SlotOf(at)).Select(call => call.Guest)];

    IEnumerable<Call> In(long slot)
    {
        var hour = slot * Slot / (60 * Minute) % 24;
        if (hour is < First or >= Last) yield break;
        var taken = new HashSet<string>();
        foreach (var (id, friends, chance) in homes)
            if (friends.Length > 0 && Mix(id, slot) % 100 < chance && friends[Mix(id, slot + 1) % friends.Length] is var friend && taken.Add(friend)) yield return Visit(friend, id);
        var guests = everybody.Where(one => !taken.Contains(one) && Mix(one, slot) % OneInSo == 0).ToList();
        var away = taken.Concat(guests).ToHashSet();
        // They have favourites, others every week.
        var week = slot * Slot / (7 * 24 * 60 * Minute);
        foreach (var guest in guests)
            if (Enumerable.Range(0, Pals).Select(i => everybody[Math.Min(Mix(guest, week * Pals + i) % everybody.Length, Mix(guest, slot * Pals + i) % everybody.Length)]).FirstOrDefault(one => !away.Contains(one)) is { } host)
                yield return Visit(guest, host);

        Call Visit(string guest, string host) =>
            new(slot, guest, host, slot * Slot - Offset(slot * Slot) + (5 + Mix(guest, slot + 2) % 55) * Minute);
    }

    string[] FriendsOf(string id) =>
        [.. tools.Store.Rows($"select f.friend from friend f join user u on u.id = f.friend where f.user = {id} and f.blocked = 0 and u.bot > 0 order by f.friend").Select(row => row.Text(0))];

    int LevelOf(string id) => Growth.LevelAt((int)(tools.Store.First($"select points from growth where space = {id}")?.Number(0) ?? 0));

    static int Mix(string user, long time) => (int)(Whereabouts.Mix(Whereabouts.Number(user), time) % int.MaxValue);
}
