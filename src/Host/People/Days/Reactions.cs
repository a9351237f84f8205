using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Server;
using Host.Server.Posts;
using Host.Server.Voices;
using Newtonsoft.Json.Linq;

namespace Host.People.Days;

/// <summary>Likes and answers to posts. When they come follows from the post; those of the person at the window are answered first, and always.</summary>
sealed class Reactions(PhoneServer server, ServerTools tools)
{
    const long Minute = 60_000, Day = 24 * 60 * Minute;

    /// <summary>In minutes.</summary>
    static readonly double[] answersToYours = [0.8, 5, 24, 95, 260, 640], answersToOthers = [12, 55, 140, 330],
        likesOfYours = [0.4, 3, 9, 20, 60, 150, 300, 600], likesOfOthers = [4, 18, 45, 90, 170, 300, 480];

    readonly Echoes echoes = new(tools);
    readonly Acting acting = new(tools.Catalogue);
    string[] here;

    /// <summary>Texts whose writers don't want to live, or not: all posts of the last day are looked at again and again.</summary>
    readonly ConcurrentDictionary<string, bool> sad = [];

    sealed record Reaction(long Post, string Writer, string Text, bool IsYours, string Who, long At, bool IsLike);

    /// <summary>Everything that is due between the two times, the earliest first.</summary>
    IEnumerable<Reaction> Due(long from, long to) => tools.Store.Rows($"""
            select p.id, p.user, p.text, p.at, u.bot from post p join user u on u.id = p.user where p.at > {from - Day} and p.at <= {to} and u.bot < {Neighbours.Bot}
            """)
        .SelectMany(row => Of(row.Number(0), row.Text(1), row.Text(2), row.Number(3), row.Number(4) == 0))
        .Where(one => one.At > from && one.At <= to).OrderBy(one => one.At);

    IEnumerable<Reaction> Of(long post, string writer, string text, long at, bool isYours)
    {
        var random = new Random((int)(post * 7919 % int.MaxValue));
        // Friends of the house know each other.
        string[] friends = !isYours ? [.. (here ??= [.. tools.Store.Rows($"select id from user where bot = 1 and status = 0").Select(row => row.Text(0)).Where(Profiles.Has)]).Where(id => id != writer)]
            : [.. tools.Store.Rows($"select f.friend from friend f join user u on u.id = f.friend where f.user = {writer} and f.blocked = 0 and u.bot > 0 and u.status = 0 order by f.friend").Select(row => row.Text(0))];
        random.Shuffle(friends);
        var (answers, likes) = isYours ? (answersToYours, likesOfYours) : (answersToOthers, likesOfOthers);
        // Nobody likes that somebody doesn't want to live.
        var isSad = sad.GetOrAdd(text, static text => InNeed.In(text) != null);
        foreach (var (isLike, when, count) in new[] { (false, answers, isYours ? random.Next(3, 6) : random.Next(1, 5)), (true, likes, isSad ? 0 : random.Next(isYours ? 4 : 1, likes.Length + 1)) })
            foreach (var (i, minutes) in when.Take(count).Index())
                if (i < friends.Length) yield return new(post, writer, text, isYours, friends[isLike ? friends.Length - 1 - i : i], at + (long)(minutes * (0.7 + 0.6 * random.NextDouble()) * Minute), isLike);
    }

    /// <summary>What came while the program was closed.</summary>
    public void CatchUp(long from, long to)
    {
        foreach (var one in Due(from, to))
        {
            tools.Ago = TimeSpan.FromMilliseconds(to - one.At);
            if (one.IsLike) tools.Store.Run($"insert into post_like(post, user, at) values({one.Post}, {one.Who}, {one.At}) on conflict do nothing");
            else if (one.IsYours) Answer(one).GetAwaiter().GetResult();
            else
            {
                var words = EchoLines.Answer(one.Text, Said(one.Post), new Random((int)(one.At % int.MaxValue)));
                echoes.Add(new Echo(0, one.Post, one.Writer, one.Who, one.At) { Kind = Echo.Words, Show = EchoLines.Show(one.Who, words), Action = acting.Of(Mood.Of(words)) }, $"{one.Who} {one.Post}", out _);
            }
            tools.Ago = TimeSpan.Zero;
        }
    }

    /// <summary>What is due now, while the program is open.</summary>
    public async Task Go(long from, long to)
    {
        foreach (var one in Due(from, to).ToList())
            if (one.IsLike) await Try(one, () => server.Request(one.Who, "POST", "phone/post/like", new JObject { ["id"] = one.Post }));
            else await Answer(one);
    }

    Task Answer(Reaction one)
    {
        var words = EchoLines.Answer(one.Text, Said(one.Post), new Random((int)(one.At % int.MaxValue)));
        return Try(one, () => server.Request(one.Who, "POST", "api/proxy/content-core-server/echo/publish", new JObject
        {
            ["echo_type"] = Echo.Words, ["show_off_id"] = one.Post, ["content_user_id"] = one.Writer, ["show_data"] = EchoLines.Show(one.Who, words),
            ["action_data"] = acting.Of(Mood.Of(words)), ["uniq_key"] = $"{one.Who} {one.Post}",
        }));
    }

    /// <summary>The post may be gone by now, or its writer wants to hear nothing from them.</summary>
    async Task Try(Reaction one, Func<Task> what)
    {
        try { await what(); }
        catch (ServerError e) { tools.Log.Write($"{one.Who} couldn't answer post {one.Post}: {e.Message}"); }
    }

    HashSet<string> Said(long post) => [.. echoes.Of(post, "", 50).Select(echo => echo.Text)];
}
