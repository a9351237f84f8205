/*
 * Lets a friend collect a creature that is ready and makes a reply of it. Of checks when such news
 * was last told, then asks the server as the friend for what waits, unlocks it and reads its
 * details. The mind finds the words, and a request made as the listener decides whether a line
 * about its home follows.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.People;

/// <summary>Friends call the small creatures that have heard them, and tell of it now and then. To whom has none like that they say where it came from.</summary>
static class CreatureNews
{
    const string Creatures = "api/proxy/assets/plimmo/", Told = "letter about creature";
    static readonly TimeSpan between = TimeSpan.FromDays(4);

    /// <summary>Null when nobody has come, or when somebody told of theirs lately.</summary>
    public static async Task<Reply> Of(PhoneServer server, ServerTools tools, Mind mind, string to, IReadOnlyList<string> mine, ICollection<string> used)
    {
        Task<JToken> Ask(string user, string path, JObject parameters) => server.Request(user, "POST", Creatures + path, parameters);

        // One stored time counts for all friends. Abs keeps a time far ahead, left by a clock
        // since put back, from holding up news until then.
        if (tools.Store.First($"select value from setting where key = {Told}")?.Text(0) is { } last && Math.Abs(tools.NowMs - long.Parse(last)) < between.TotalMilliseconds) return null;
        var friend = mind.Who.Id;
        var waiting = (await Ask(friend, "unlock_list", new() { ["last_id"] = "" }))["list"]!.OfType<JObject>();
        if (waiting.FirstOrDefault(one => one.Get("unlock_expire", 0L) <= tools.NowMs) is not { } ready) return null;
        var (kind, id) = (ready.Get("asset_id", ""), new JObject { ["asset_id"] = ready["asset_id"], ["object_id"] = ready["object_id"] });
        await Ask(friend, "unlock", id);
        var known = (JObject)await Ask(friend, "own_detail", id);
        if (mind.Open("has a creature", mine, used, known.Get("name", "")) is not { } news) return null;
        // Stored only once there are words; a creature unlocked without any doesn't start the four
        // days.
        tools.Store.Run($"insert into setting values({Told}, {tools.NowMs.ToString()}) on conflict do update set value = excluded.value");
        var isMissing = !(await Ask(to, "recent_list", new() { ["asset_id"] = new JArray(kind) }))["list"]!.Any();
        // A JSON null isn't a JObject either, so the region steps in for it.
        var home = known["poi_plimmo"] as JObject ?? (JObject)known["region_plimmo"];
        var where = isMissing ? mind.Open("knows where creatures live", mine, used, home.Get("name_key", "").ToLowerInvariant()) : null;
        return news with { Texts = [.. news.Texts, .. where?.Texts ?? []] };
    }
}
