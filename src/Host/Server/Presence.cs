using System;
using Newtonsoft.Json.Linq;

namespace Host.Server;

/// <summary>Who is around; the same on every page.</summary>
static class Presence
{
    const int LastMessages = 80;
    static readonly TimeSpan lately = TimeSpan.FromMinutes(15);

    /// <summary>
    /// A few people of the town always are; who it is changes with the hours. Whoever has just written is, too, and who visits somebody or has guests.
    /// Whoever signs in on this computer isn't while somebody else does.
    /// </summary>
    public static bool IsHere(ServerTools tools, string user) =>
        tools.Store.First($"select 1 from user where id = {user} and bot > 0") != null && IsAround(tools, user);

    static bool IsAround(ServerTools tools, string user) =>
        tools.Store.First($"select 1 from room_guest where user = {user} or space = {user}") != null
        || long.TryParse(user, out var number) && (number * 7 + tools.NowMs / 3_600_000) % 5 < 2
        || tools.Store.First($"select 1 from message where id > (select max(id) from message) - {LastMessages} and sender = {user} and at > {tools.NowMs - (long)lately.TotalMilliseconds}") != null;

    /// <summary>As cards of people carry it.</summary>
    public static JObject Of(ServerTools tools, string user, string viewer = null) =>
        new() { ["status"] = user == viewer || IsHere(tools, user) ? 1 : 0, ["timestamp"] = tools.NowMs / 1000 };
}
