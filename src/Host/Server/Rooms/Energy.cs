/*
 * Keeps each person's energy balance, a log of every change to it, and their pollen by kind, in
 * three tables of the store. Collect is the main path: it counts today's log entries against the
 * limit, has the garden take the energy, lets the boosts raise it, books it through Change, then
 * adds pollen and perhaps a seed. Because the daily limit is read from the same log that Change
 * writes, balance and log have to be written together. Pay goes through Change too, while MakeSeed
 * turns pollen into seeds without touching the energy.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>The energy that people gather from flowers, at home and at their friends', and the pollen that sticks to them.</summary>
public sealed class Energy
{
    public const int TimesADay = 20, TimesForMembers = 40, PollenForASeed = 5;

    /// <summary>The 3D part has words for it.</summary>
    public const int Enough = 20905;

    const string FirstSeed = "NoNeedFlowerGuide510Drop";
    /// <summary>
    /// A hashed number that leaves no remainder when divided by this wins a seed.
    /// </summary>
    const int SeedOneIn = 6;

    readonly ServerTools tools;
    readonly Garden garden;
    readonly Growth growth;
    readonly Boosts boosts;

    internal Energy(ServerTools tools, Garden garden, Growth growth, Boosts boosts)
    {
        (this.tools, this.garden, this.growth, this.boosts) = (tools, garden, growth, boosts);
        // The check makes the database refuse an update that would push a balance below zero.
        tools.Store.Run($"create table if not exists energy(user text primary key, amount integer not null check(amount >= 0)) without rowid");
        tools.Store.Run($"""
            create table if not exists energy_event(id integer primary key, user text not null, amount integer not null, why text not null,
            other text not null, at integer not null, day text not null)
            """);
        tools.Store.Run($"create index if not exists energy_event_of on energy_event(user, id)");
        // Serves the count in TimesToday, which filters by just these columns.
        tools.Store.Run($"create index if not exists energy_event_on on energy_event(user, day, why)");
        tools.Store.Run($"""
            create table if not exists pollen(user text not null, asset text not null, count integer not null check(count >= 0),
            primary key(user, asset)) without rowid
            """);
    }

    /// <summary>
    /// The local day as text. It is stored with each event, so the daily count starts again at
    /// local midnight.
    /// </summary>
    string Today => tools.Clock.GetLocalNow().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    public long Of(string user) => tools.Store.First($"select amount from energy where user = {user}")?.Number(0) ?? 0;

    public int LimitOf(string user) => growth.IsMember(user) ? TimesForMembers : TimesADay;

    /// <summary>
    /// Spending is logged with another reason and doesn't count. A count gives a row even when
    /// nothing matches, so the result is not null.
    /// </summary>
    public int TimesToday(string user) => (int)tools.Store.First($"""
        select count(*) from energy_event where user = {user} and day = {Today} and why in ('own', 'friend')
        """)!.Value.Number(0);

    void Change(string user, long amount, string why, string other = "")
    {
        // The row has to exist before the sum is added. Inserting a negative amount directly would
        // break the check even for someone with enough energy; starting from 0, a balance of 50
        // and a change of -20 give 30.
        tools.Store.Run($"insert into energy values({user}, 0) on conflict do nothing");
        tools.Store.Run($"update energy set amount = amount + {amount} where user = {user}");
        tools.Store.Run($"""
            insert into energy_event(user, amount, why, other, at, day) values({user}, {amount}, {why}, {other}, {tools.NowMs}, {Today})
            """);
    }

    public void Pay(string user, long price)
    {
        // A price equal to the balance is allowed and leaves 0.
        if (Of(user) < price) throw new ServerError(ServerError.Malformed, "room_energy_short");
        Change(user, -price, "spent");
    }

    /// <summary>Takes what the flowers of a cube give just now. Returns the seeds that lay among them; the caller keeps the room.</summary>
    public JArray Collect(Room room, int cube, string user, RoomStore rooms, bool isGuided)
    {
        // Refused before any flower is touched: with a limit of 20, the twenty-first collecting of
        // the day ends here.
        if (TimesToday(user) >= LimitOf(user)) throw new ServerError(Enough, "");
        // TakeEnergy changes Taken on the flowers it empties, so the old values are kept to tell
        // afterwards which ones gave something.
        var before = room.Flowers.ToDictionary(f => f.Id, f => f.Taken);
        var energy = garden.TakeEnergy(room, cube, user);
        if (energy == 0) throw new ServerError(ServerError.NotFound, "room_energy_gone");
        var isOwn = room.Owns(user);
        // Booked with the boosts, rounded up: 7 energy with two boosts gives 7 + (7 * 10 * 2 + 99)
        // / 100 = 9. The count used for luck below already includes this entry.
        Change(user, boosts.More(room, energy), isOwn ? "own" : "friend", isOwn ? "" : room.Id);
        if (isOwn) growth.Earn(room, user, Care.Collect);
        // One pollen for each kind, however many flowers of that kind gave energy.
        var kinds = room.Flowers.Where(f => before.GetValueOrDefault(f.Id) != f.Taken).Select(f => f.Asset).Distinct().ToArray();
        foreach (var kind in kinds) tools.Store.Run($"""
            insert into pollen values({user}, {kind}, 1) on conflict do update set count = count + 1
            """);
        // TakeFirstSeed stands last because it marks the seed as taken; a visit to a friend or an
        // unguided collecting must not use it up.
        var isFirst = isGuided && isOwn && TakeFirstSeed(rooms, room.Id);
        // Luck belongs to the person, the day and how often they have been there.
        var isLucky = People.Hand.Number($"{Today} {user} {TimesToday(user)}") % SeedOneIn == 0;
        // One seed at most, even when both reasons hold.
        return isFirst || isLucky ? [garden.GiveSeeds(user, kinds[tools.Random.Next(kinds.Length)], 1)] : [];
    }

    /// <summary>Whoever is shown around finds a seed, once.</summary>
    static bool TakeFirstSeed(RoomStore rooms, string space)
    {
        var hints = rooms.Hints(space);
        if ((bool?)hints[FirstSeed] == true) return false;
        hints[FirstSeed] = true;
        rooms.KeepHints(space, hints);
        return true;
    }

    /// <summary>
    /// Newest first. The last id of one page serves as the upper bound for the next.
    /// </summary>
    public List<Row> Events(string user, long before, int most) => tools.Store.Rows($"""
        select id, amount, why, other, at from energy_event where user = {user} and id < {before} order by id desc limit {most}
        """);

    /// <summary>
    /// Kinds that the garden doesn't know are left out, as are those used up to 0, whose rows
    /// remain.
    /// </summary>
    public JArray Pollen(string user) =>
        new(tools.Store.Rows($"select asset, count from pollen where user = {user} and count > 0 order by count desc, asset")
        .Select(row => (Kind: garden[row.Text(0)], Count: row.Number(1))).Where(p => p.Kind != null).Select(p => new JObject
        {
            ["asset_id"] = p.Kind.Id, ["image"] = garden.PictureOf(p.Kind.Picture), ["red_point"] = p.Count >= PollenForASeed,
            ["have_num"] = p.Count,
            ["num"] = PollenForASeed, ["name_key"] = p.Kind.Name, ["mutation_level"] = p.Kind.Level, ["create_at"] = "",
        }));

    /// <summary>
    /// Pollen of different kinds isn't added up: 3 of one and 2 of another make no seed.
    /// </summary>
    public bool CanMakeSeeds(string user) =>
        tools.Store.First($"select 1 from pollen where user = {user} and count >= {PollenForASeed}") != null;

    /// <summary>A seed out of pollen, as the 3D part shows what one got. Two taps that saw the same pollen make one.</summary>
    public JObject MakeSeed(string user, string asset, long seen)
    {
        // Checking and taking are one statement. If two taps both saw 12, the first leaves 7 and
        // the second, still asking for 12, changes no row and is refused.
        if (garden[asset] == null || tools.Store.Run($"""
            update pollen set count = count - {PollenForASeed} where user = {user} and asset = {asset} and count >= {PollenForASeed} and count = {seen}
            """) == 0) throw new ServerError(ServerError.NotFound, "room_pollen_short");
        var seed = garden.GiveSeeds(user, asset, 1);
        seed["remain_num"] = seen - PollenForASeed;
        return seed;
    }
}
