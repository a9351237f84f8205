using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.People;

/// <summary>Every week one of the friends has something new in their room, and says so.</summary>
static class NewThings
{
    const string Told = "letter about things";

    static readonly TimeSpan between = TimeSpan.FromDays(7);

    /// <summary>Null while somebody is in their room, when there is no place, and when one of them has bought something lately.</summary>
    public static async Task<Reply> Of(PhoneServer server, ServerTools tools, Mind mind, IReadOnlyList<string> mine, ICollection<string> used)
    {
        if (tools.Store.First($"select value from setting where key = {Told}")?.Text(0) is { } last && tools.NowMs - long.Parse(last) < between.TotalMilliseconds) return null;
        if (tools.Store.First($"select 1 from room_guest where space = {mind.Who.Id}") != null) return null;
        var name = Json.Object(await server.Request(mind.Who.Id, "POST", "phone/room/new-thing")).Get("name", "");
        if (name == "" || mind.Open("has a new thing", mine, used, name) is not { } news) return null;
        tools.Store.Run($"insert into setting values({Told}, {tools.NowMs.ToString()}) on conflict do update set value = excluded.value");
        return news;
    }
}
