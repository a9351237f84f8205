using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>One way to look after a room: what it gives each time, members more, and how often a day it counts.</summary>
public sealed record Care(string Name, int Type, int Points, int ForMembers, int ADay, string Sign, string Colour)
{
    public static readonly Care
        Poke = new("poke", 1, 2, 1, 5, "leaf", "#7CCDB2"),
        Toys = new("toys", 2, 4, 2, 5, "dice", "#7DB4EA"),
        Collect = new("collect", 3, 3, 1, 10, "sun", "#FFC94D"),

        // It depends on who comes.
        Visit = new("visit", 4, 5, 5, 5, "people", "#F2776B");

    public static readonly IReadOnlyList<Care> Own = [Poke, Toys, Collect];
}

/// <summary>
/// Rooms grow with the care they get. Points open levels, and with each comes a flower bed, which can also be bought ahead. A day that was
/// counted once stays counted, wherever somebody moves their clock.
/// </summary>
public sealed class Growth
{
    public const int ADay = 60, ADayForMembers = 100, OfFriends = 10, OfMembers = 15;

    /// <summary>In coins.</summary>
    const int FirstBed = 60, MoreEach = 20;

    const long SecretShop = 86_400_000;

    /// <summary>Points that a level needs.</summary>
    public static readonly IReadOnlyList<int> Levels = [0, 20, 60, 120, 200, 320, 480, 700, 1000, 1400];

    /// <summary>With these comes a cube for the room.</summary>
    static readonly int[] withCube = [4, 7, 10];

    readonly ServerTools tools;
    readonly Goods goods;
    readonly Garden garden;

    public Growth(ServerTools tools, Goods goods, Garden garden)
    {
        (this.tools, this.goods, this.garden) = (tools, goods, garden);
        tools.Store.Run($"""
            create table if not exists growth(space text primary key, points integer not null, beds integer not null, seen integer not null,
            secret integer not null) without rowid
            """);
        tools.Store.Run($"""
            create table if not exists growth_day(space text not null, day text not null, care text not null, count integer not null,
            points integer not null, primary key(space, day, care)) without rowid
            """);
        tools.Store.Run($"""
            create table if not exists growth_event(id integer primary key, space text not null, user text not null, care text not null,
            points integer not null, at integer not null, day text not null)
            """);
        tools.Store.Run($"create index if not exists growth_event_of on growth_event(space, id)");
    }

    string Today => tools.Clock.GetLocalNow().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    public bool IsMember(string user) => tools.Store.First($"select vip from user where id = {user}")?.Number(0) == 1;

    public int LimitOf(string space) => IsMember(space) ? ADayForMembers : ADay;

    Row Row(string space)
    {
        tools.Store.Run($"insert into growth values({space}, 0, 0, 1, 0) on conflict do nothing");
        return tools.Store.First($"select points, beds, seen from growth where space = {space}")!.Value;
    }

    public int Points(string space) => (int)(tools.Store.First($"select points from growth where space = {space}")?.Number(0) ?? 0);

    public static int LevelAt(int points) => Levels.Count(needed => needed <= points);

    public int Level(string space) => LevelAt(Points(space));

    /// <summary>Beds beyond those that everybody begins with, by levels or for coins.</summary>
    public int Beds(string space) => (int)(tools.Store.First($"select beds from growth where space = {space}")?.Number(0) ?? 0);

    public int PointsToday(string space) =>
        (int)tools.Store.First($"select coalesce(sum(points), 0) from growth_day where space = {space} and day = {Today}")!.Value.Number(0);

    public int TimesToday(string space, Care care) =>
        (int)(tools.Store.First($"select count from growth_day where space = {space} and day = {Today} and care = {care.Name}")?.Number(0) ?? 0);

    /// <summary>Somebody looked after the room. Returns the points that it got: none once the day's measure is full.</summary>
    public int Earn(Room room, string user, Care care)
    {
        var (space, day) = (room.Id, Today);
        if (room.Kind != Room.Personal || care == Care.Visit && (room.Owns(user) || HasVisited(space, user, day))) return 0;
        var worth = care != Care.Visit ? care.Points + (IsMember(space) ? care.ForMembers : 0)
            : IsMember(user) ? OfMembers : Relation.Between(tools.Store, space, user).Follows ? OfFriends : care.Points;
        var points = Math.Min(worth, LimitOf(space) - PointsToday(space));
        if (points <= 0 || tools.Store.Run($"""
            insert into growth_day values({space}, {day}, {care.Name}, 1, {points})
            on conflict do update set count = count + 1, points = points + excluded.points where count < {care.ADay}
            """) == 0) return 0;
        var before = LevelAt((int)Row(space).Number(0));
        tools.Store.Run($"update growth set points = points + {points} where space = {space}");
        tools.Store.Run($"insert into growth_event(space, user, care, points, at, day) values({space}, {user}, {care.Name}, {points}, {tools.NowMs}, {day})");
        for (var level = before + 1; level <= Level(space); level++) Open(room, level);
        return points;
    }

    bool HasVisited(string space, string user, string day) => tools.Store.First($"""
        select 1 from growth_event where space = {space} and user = {user} and care = {Care.Visit.Name} and day = {day}
        """) != null;

    /// <summary>What comes with a level, unless it was bought before.</summary>
    void Open(Room room, int level)
    {
        if (Beds(room.Id) < level - 1) AddBed(room);
        tools.Store.Run($"update growth set secret = {tools.NowMs + SecretShop} where space = {room.Id}");
        if (withCube.Contains(level) && room.Owners.Count > 0) goods.Give(room.Owners[0], Sales.Cube);
    }

    /// <summary>What the next level needs; at the top, what the last one needed.</summary>
    public static int NextAt(int points) => Levels[Math.Min(LevelAt(points), Levels.Count - 1)];

    /// <summary>The next flower bed for coins, or null when there is none left. The snapshot is good for this one only.</summary>
    public (string Unit, int Price, string Snapshot)? Offer(string space)
    {
        var beds = Beds(space);
        return beds < Levels.Count - 1 ? ("sku_flower_bed", FirstBed + beds * MoreEach, $"bed-{beds}") : null;
    }

    /// <summary>One more flower bed.</summary>
    public void AddBed(Room room)
    {
        Row(room.Id);
        tools.Store.Run($"update growth set beds = beds + 1 where space = {room.Id}");
        garden.AddPlots(room, 1);
    }

    /// <summary>Until when the merchant shows what others don't see.</summary>
    public long SecretUntil(string space) => tools.Store.First($"select secret from growth where space = {space}")?.Number(0) ?? 0;

    public static int CubesAt(int level) => 1 + withCube.Count(with => with <= level);

    public static bool BringsCube(int level) => withCube.Contains(level);

    /// <summary>Whether the room has risen since its owner last looked; asked once.</summary>
    public bool TakeNews(string space)
    {
        var (level, seen) = (Level(space), tools.Store.First($"select seen from growth where space = {space}")?.Number(0) ?? 1);
        return level > seen && tools.Store.Run($"update growth set seen = {level} where space = {space}") > 0;
    }

    /// <summary>Where points came from, from the newest back; by its owners or by others.</summary>
    public List<Row> Events(Room room, bool byOthers, long before, int most) => tools.Store.Rows($"""
        select id, user, care, points, at from growth_event
        where space = {room.Id} and id < {before} and (user <> {room.Owners.FirstOrDefault() ?? ""}) = {(byOthers ? 1 : 0)} order by id desc limit {most}
        """);

    /// <summary>All that others' visits gave; the rest is one's own.</summary>
    public int ByOthers(Room room) => (int)tools.Store.First($"""
        select coalesce(sum(points), 0) from growth_event where space = {room.Id} and user <> {room.Owners.FirstOrDefault() ?? ""}
        """)!.Value.Number(0);
}
