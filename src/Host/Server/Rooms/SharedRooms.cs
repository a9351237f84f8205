using System;
using System.Linq;

namespace Host.Server.Rooms;

/// <summary>
/// Two who belong together have a room of their own for as long as they do: its id is that of both. Each chooses whether others see that one or
/// their first.
/// </summary>
public sealed class SharedRooms
{
    const char Between = '-';

    readonly ServerTools tools;

    public SharedRooms(ServerTools tools)
    {
        this.tools = tools;
        tools.Store.Run($"create table if not exists room_shown(user text primary key) without rowid");
    }

    public static string IdOf(string user, string partner) => string.Join(Between, new[] { user, partner }.Order(StringComparer.Ordinal));

    /// <summary>Whether somebody is at home there.</summary>
    public static bool IsHome(string space, string user) => space.Split(Between).Contains(user);

    /// <summary>Null for whoever has nobody.</summary>
    public string Of(string user) =>
        tools.Store.First($"select partner from couple where user = {user}") is { } found ? IdOf(user, found.Text(0)) : null;

    /// <summary>Null when there is no such room, or no longer.</summary>
    public string[] Owners(string space) =>
        space.Contains(Between)
        && tools.Store.First($"select user, partner from couple where user < partner and user || '-' || partner = {space}") is { } pair
            ? [pair.Text(0), pair.Text(1)] : null;

    /// <summary>Where somebody lives for others.</summary>
    public string Shown(string user) =>
        tools.Store.First($"select 1 from room_shown where user = {user}") != null && Of(user) is { } shared ? shared : user;

    public void Show(string user, bool isShared)
    {
        if (isShared) tools.Store.Run($"insert into room_shown values({user}) on conflict do nothing");
        else tools.Store.Run($"delete from room_shown where user = {user}");
    }

    /// <summary>What stands there is free for its owners again.</summary>
    public void Close(string user, string partner)
    {
        var space = IdOf(user, partner);
        foreach (var one in new[] { user, partner }) Show(one, false);
        tools.Store.Run($"update room set kind = {Room.Closed} where space = {space}");
        tools.Store.Run($"delete from room_thing where space = {space}");
        tools.Store.Run($"delete from room_guest where space = {space}");
    }
}
