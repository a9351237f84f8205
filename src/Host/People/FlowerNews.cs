/*
 * Lets a visitor mention that a garden's ripe flowers are about to wither. The remembered time and
 * the room row are looked up first, so the server is asked for the garden only when both let it
 * through. The flowers' details then decide, and Mind.Open supplies the reply. The time is stored
 * last.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.People;

/// <summary>Somebody who comes past a garden tells whose flowers won't stand there tomorrow: their energy can still be taken.</summary>
static class FlowerNews
{
    const string Told = "letter about flowers";
    const int Mature = 2;
    static readonly TimeSpan between = TimeSpan.FromDays(3), soon = TimeSpan.FromDays(1);

    /// <summary>Null when nothing withers within a day, or when somebody said so lately.</summary>
    public static async Task<Reply> Of(PhoneServer server, ServerTools tools, Mind mind, string to, IReadOnlyList<string> mine)
    {
        // The key holds only the garden's owner, so one visitor's news keeps the others quiet for
        // three days too.
        var key = $"{Told} {to}";
        if (tools.Store.First($"select value from setting where key = {key}")?.Text(0) is { } last && tools.NowMs - long.Parse(last) < between.TotalMilliseconds) return null;
        if (tools.Store.First($"select 1 from room where space = {to}") == null) return null;
        JObject room;
        try { room = Json.Object(await server.Request(mind.Who.Id, "POST", "api/proxy/userspace/mile/get_space_data", new JObject { ["target_user_id"] = to, ["from_space_id"] = to })); }
        catch (ServerError e) when (e.Code == ServerError.ShownOutToday) { return null; }
        var details = Json.Object(Json.Object(room["flower_info"])["flower_detail_new"]);
        var planted = (Json.Object(room["space_info"])["flowers"] as JArray ?? []).OfType<JObject>().Where(flower => flower.Get("block_index", -1) >= 0);
        // A flower without a countdown counts as 0, so it is withering if its status is Mature;
        // one without a status is not.
        if (!planted.Select(flower => Json.Object(details[flower.Get("object_id", "")])).Any(flower => flower.Get("status", 0) == Mature && flower.Get("count_down_to_wither", 0L) < soon.TotalMilliseconds)) return null;
        // Returning before the insert leaves the three days unstarted when nothing was said.
        if (mind.Open("saw your flowers", mine, []) is not { } news) return null;
        tools.Store.Run($"insert into setting values({key}, {tools.NowMs.ToString()}) on conflict do update set value = excluded.value");
        return news;
    }
}
