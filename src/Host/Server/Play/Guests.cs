using System;
using System.Collections.Generic;
using System.Linq;

namespace Host.Server.Play;

/// <summary>Who else could come: friends of the room's owner first, then others who live in town.</summary>
sealed class Guests(ServerTools tools, PlayRooms rooms)
{
    /// <summary>A class: lists of these need no code that is only made when the first guest is asked, which one would see.</summary>
    sealed record Free(string Id, bool IsFriend);

    /// <summary>Rooms to which people are being asked.</summary>
    readonly HashSet<string> filling = [];

    public void Ask(PlayRoom room, int guests)
    {
        var free = tools.Store.Rows($"""
            select u.id, exists(select 1 from friend f where f.user = {room.Owner} and f.friend = u.id and f.blocked = 0) from user u
            where u.bot in (1, 2) and not exists(select 1 from friend f where f.blocked = 1 and (f.user = {room.Owner} and f.friend = u.id or f.user = u.id and f.friend = {room.Owner}))
            """).Select(row => new Free(row.Text(0), row.Number(1) == 1)).Where(one => rooms.Of(one.Id) == null && !room.Invited.Contains(one.Id) && !room.Banned.Contains(one.Id)).ToList();
        foreach (var guest in free.OrderBy(one => one.IsFriend ? 0 : 1).ThenBy(_ => tools.Random.Next()).Take(guests).ToList()) rooms.Invite(room, room.Owner, guest.Id);
    }

    /// <summary>One after the other, as long as somebody real is there, until so many are.</summary>
    public void Gather(PlayRoom room, int people, double first, double between) => tools.Store.AfterCommit(() => tools.Loop.Within(() => Fill(room, people, first, between)));

    async void Fill(PlayRoom room, int people, double first, double between)
    {
        if (!filling.Add(room.Id)) return;
        await tools.Delay(first);
        while (rooms.All.Contains(room))
        {
            try
            {
                if (room.Members.Count < people && room.Members.Exists(member => rooms.IsReal(member.User))) tools.Store.Transaction(() => Ask(room, 1));
            }
            catch (Exception e) { tools.Log.Error("Nobody is asked to come: " + e); }
            await tools.Delay(between);
        }
        filling.Remove(room.Id);
    }
}
