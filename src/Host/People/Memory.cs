using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Host.Server;

namespace Host.People;

/// <summary>What people know of each other, kept in the store with its day. One thing comes up once.</summary>
public sealed class Memory(ServerTools tools)
{
    const int Evening = 18, MostKept = 12;

    /// <summary>For so long one may still come to where somebody waits.</summary>
    static readonly TimeSpan waiting = TimeSpan.FromHours(3);

    /// <summary>Nobody asks after last month's exam.</summary>
    static readonly TimeSpan fresh = TimeSpan.FromDays(5), petsComeUp = TimeSpan.FromDays(4);

    /// <summary>Who plays every evening isn't reminded of it every evening.</summary>
    static readonly TimeSpan rests = TimeSpan.FromDays(20);

    /// <summary>For so long nobody jokes.</summary>
    static readonly TimeSpan inNeed = TimeSpan.FromHours(6);

    bool isReady;

    Store Store
    {
        get
        {
            if (isReady) return tools.Store;
            tools.Store.Run($"""
                create table if not exists mind_fact(
                    id integer primary key, user text not null, other text not null, kind text not null, about text not null, what text not null,
                    day integer not null, said integer not null default 0, at integer not null)
                """);
            isReady = true;
            return tools.Store;
        }
    }

    /// <summary>Who is at the computer: one of them at a time is out among people, where nobody is spoken to alone.</summary>
    public string Guest { get; set; } = "";

    public DateTime Now => tools.Clock.GetLocalNow().DateTime;

    /// <summary>Who hears the same again knows it only once; a few facts about each are enough.</summary>
    public void Keep(string user, string other, Fact fact)
    {
        if (fact.IsShared)
        {
            if (Store.First($"select 1 from mind_fact where user = {user} and other = {other} and kind = {fact.Kind} and said > {(Now - rests).Ticks}") != null) return;
            // The last time counts.
            Store.Run($"delete from mind_fact where user = {user} and other = {other} and kind = {fact.Kind}");
        }
        Store.Run($"delete from mind_fact where user = {user} and other = {other} and kind = {fact.Kind} and about = {fact.About}");
        Store.Run($"insert into mind_fact(user, other, kind, about, what, day, at) values({user}, {other}, {fact.Kind}, {fact.About}, {fact.What}, {fact.Day.Ticks}, {Now.Ticks})");
        Store.Run($"delete from mind_fact where user = {user} and other = {other} and id not in (select id from mind_fact where user = {user} and other = {other} order by id desc limit {MostKept})");
    }

    /// <summary>What it is time to come back to, by whoever knows it; each once.</summary>
    public IEnumerable<(string User, Fact Fact, long Id)> Due(string other, DateTime now)
    {
        return [.. Store.Rows($"select user, kind, about, what, day, id, at from mind_fact where other = {other} and said = 0 order by kind <> 'meeting', day")
            .Select(row => (User: row.Text(0), Fact: new Fact(row.Text(1), row.Text(2), row.Text(3), new DateTime(row.Number(4))), Id: row.Number(5), Told: new DateTime(row.Number(6))))
            .Where(one => one.Fact.Kind switch
            {
                "pet" => now - one.Told > petsComeUp,
                "meeting" => now >= one.Fact.Day && now < one.Fact.Day + waiting,
                _ => now >= one.Fact.Day.AddHours(Evening) && now < one.Fact.Day + fresh,
            })
            .Select(one => (one.User, one.Fact, one.Id))];
    }

    /// <summary>When people wait for somebody whom they have arranged to meet.</summary>
    public IEnumerable<DateTime> Meetings(string other, DateTime after, DateTime until) =>
        [.. Store.Rows($"select day from mind_fact where other = {other} and kind = 'meeting' and said = 0 and day > {after.Ticks} and day <= {until.Ticks}").Select(row => new DateTime(row.Number(0)))];

    /// <summary>What two have arranged; null for nothing.</summary>
    public Fact Meeting(string user, string other) =>
        Store.First($"select about, what, day from mind_fact where user = {user} and other = {other} and kind = 'meeting' and day > {(Now - waiting).Ticks}") is { } row ? new("meeting", row.Text(0), row.Text(1), new DateTime(row.Number(2))) : null;

    /// <summary>Null when nothing is arranged any more.</summary>
    public void Arrange(string user, string other, Fact meeting)
    {
        Store.Run($"delete from mind_fact where user = {user} and other = {other} and kind = 'meeting'");
        if (meeting != null) Keep(user, other, meeting);
    }

    /// <summary>Whether somebody has something in mind that they will soon ask about.</summary>
    public bool Waits(string user, string other, DateTime now) =>
        Store.First($"select 1 from mind_fact where user = {user} and other = {other} and said = 0 and kind <> 'pet' and day > {(now - fresh).Ticks}") != null;

    /// <summary>Whether somebody has said lately that they don't want to live: to this person, or where all heard it.</summary>
    public bool IsInNeed(string user, string other, Place where) =>
        Store.First($"select 1 from mind_fact where other = {other} and kind = 'need' and about = {where.ToString()} and at > {(Now - inNeed).Ticks} and (user = {user} or about <> 'Chat')") != null;

    public void Said(long id) => Store.Run($"update mind_fact set said = {Now.Ticks} where id = {id}");

    /// <summary>What somebody tells of themselves needs no asking after: an exam passed, a trip that was nice.</summary>
    public void Settle(string user, string other, string text)
    {
        foreach (var row in Store.Rows($"select id, about, kind from mind_fact where user = {user} and other = {other} and said = 0 and kind not in ('pet', 'need') and day <= {Now.Ticks}"))
            if (text.Contains(row.Text(1).Split(' ')[^1], StringComparison.OrdinalIgnoreCase)) Said(row.Number(0));
    }

    /// <summary>A pet's name; null for one that isn't known.</summary>
    public string Pet(string user, string other, string kind) => Store.First($"select what from mind_fact where user = {user} and other = {other} and kind = 'pet' and about = {kind}")?.Text(0);
}
