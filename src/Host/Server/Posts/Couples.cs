using System;
using Host.Bridge;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Posts;

/// <summary>Who belongs together, since when, and how close they are.</summary>
sealed class Couples(ServerTools tools)
{
    const long Day = 86_400_000;
    const int ADay = 10, ALevel = 100;

    /// <summary>They part, and nothing of it is undone yet.</summary>
    public event Action<string, string> Ended;

    /// <summary>Null for whoever has nobody.</summary>
    public string Of(string user) => tools.Store.First($"select partner from couple where user = {user}")?.Text(0);

    long Since(string user) => tools.Store.First($"select since from couple where user = {user}")?.Number(0) ?? tools.NowMs;

    /// <summary>The first day counts.</summary>
    long Days(string user) => Math.Max(0, tools.NowMs - Since(user)) / Day + 1;

    /// <summary>A heart for every message since then, and some for every day.</summary>
    long Score(string user, string partner)
    {
        var (one, other) = Chats.Pair(user, partner);
        return Days(user) * ADay + tools.Store.First($"select count(*) from message where one = {one} and other = {other} and at >= {Since(user)}")!.Value.Number(0);
    }

    /// <summary>1 for those who are closest of all.</summary>
    long Rank(long score)
    {
        var rank = 1;
        foreach (var row in tools.Store.Rows($"select user, partner from couple where user < partner"))
            if (Score(row.Text(0), row.Text(1)) > score) rank++;
        return rank;
    }

    /// <summary>0 for whoever has nobody.</summary>
    public long Level(string user) => Of(user) is { } partner ? 1 + Score(user, partner) / ALevel : 0;

    public void End(string user, string partner)
    {
        Ended?.Invoke(user, partner);
        tools.Store.Run($"delete from couple where user in ({user}, {partner})");
        Tell(user, partner, "QV:BreakIntimateRelation", new JObject { ["is_breakup"] = true });
    }

    /// <summary>Each of the two hears it from the other.</summary>
    public void Tell(string user, string partner, string kind, JObject content)
    {
        foreach (var (one, other) in new[] { (user, partner), (partner, user) })
            tools.Push(one, new Push.Call("UnityIM", "AllType", new JObject
            {
                ["messageId"] = "0", ["objectName"] = kind, ["conversationType"] = "system", ["targetId"] = other, ["senderUserId"] = other, ["sentStatus"] = "SENT",
                ["sentTime"] = tools.NowMs, ["content"] = content.DeepClone(),
            }));
    }

    public JObject Write(string user, string partner)
    {
        var (days, score) = (Days(user), Score(user, partner));
        return new JObject { ["partner"] = partner, ["days"] = days, ["score"] = score, ["rank"] = Rank(score), ["space"] = SharedRooms.IdOf(user, partner) };
    }
}
