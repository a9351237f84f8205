/*
 * Works out at which moments of the day a person hears from a friend, and sends what fell due
 * since the last look in that friend's name, through the server's requests. Go starts one loop;
 * later calls just change whom it serves. In each round Catch reads the stored time of the last
 * look, collects the moments since, stores the new time and lets Write find one friend and one
 * reason for each moment. These times, the used openings and the posts already spoken of are kept
 * in the setting table, so they outlast a restart.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.People;

/// <summary>
/// Friends write first, once or twice a day and each with a reason: something they remember, a post, news of their own. What would have come while the
/// program was closed is there at the next start. Who got no answer doesn't go on writing.
/// </summary>
sealed class Letters(PhoneServer server, ServerTools tools, Minds minds)
{
    /// <summary>
    /// LongAway, Patience and Between count days, MostAtOnce letters, and MostUsed the entries kept
    /// under 'letters used'.
    /// </summary>
    const int MostAtOnce = 3, LongAway = 7, Patience = 21, Between = 3, MostUsed = 130;

    /// <summary>After so many days one may say the same again.</summary>
    const int Forgotten = 75;
    const double Pause = 60;

    /// <summary>On the first day one gets to know each other.</summary>
    static readonly TimeSpan settling = TimeSpan.FromHours(14), aPost = TimeSpan.FromHours(40);

    /// <summary>
    /// Whom the loop in Go serves. Empty until the first call, which is how Go knows that it has to
    /// start the loop.
    /// </summary>
    string reader = "";

    /// <summary>
    /// Local time without a zone, like the ticks read back from the settings, so the two compare
    /// directly.
    /// </summary>
    DateTime Now => tools.Clock.GetLocalNow().DateTime;

    /// <summary>From now on for this person.</summary>
    public async void Go(string person)
    {
        // Has to be read before reader is set: without it each change of person would add another
        // loop. The loop passes reader, not person, and so follows later calls.
        var isFirst = reader == "";
        reader = person;
        await Catch(person);
        while (isFirst)
        {
            await tools.Delay(Pause);
            await Catch(reader);
        }
    }

    async Task Catch(string person)
    {
        try
        {
            var key = "letters " + person;
            // Somebody without a stored time starts 14 hours ahead; until then last lies after Now
            // and Moments yields nothing.
            var last = tools.Store.First($"select value from setting where key = {key}")?.Text(0) is { } ticks ? new DateTime(long.Parse(ticks)) : Now + settling;
            // Settling never puts the time more than 14 hours ahead, so the clock was set back.
            // Without this nothing would come until it had caught up.
            if (Now < last && last - Now > settling) last = Now;
            var due = Moments(person, last, Now).Concat(minds.Memory.Meetings(person, last, Now)).Order().ToList();
            // With nothing due the old time stays, or the first look would cut the settling short.
            var next = due.Count > 0 ? Now : last;
            // Stored before anything is sent: if a request fails, the next look doesn't take up
            // the same moments again.
            tools.Store.Run($"insert into setting values({key}, {next.Ticks.ToString()}) on conflict do update set value = excluded.value");
            // Moments gives at most two a day, 14 in a week; more than that is a long absence, and
            // the first letter sent is the one to mention it.
            var isLate = due.Count > 2 * LongAway;
            // The newest three are written, older ones are dropped.
            foreach (var moment in due.TakeLast(MostAtOnce))
            {
                await Write(person, moment, isLate);
                isLate = false;
            }
        }
        catch (ServerError e) { tools.Log.Write("Nobody writes: " + e.Message); }
    }

    /// <summary>One in the morning, and on most days one in the evening.</summary>
    static IEnumerable<DateTime> Moments(string person, DateTime after, DateTime until)
    {
        for (var day = after.Date; day <= until; day = day.AddDays(1))
        {
            // Each look works the times out anew, so they hang on person and day alone. 1234 gives
            // 08:34 (1234 % 200 = 34) and 18:16 (1234 / 200 = 6); 1234 % 5 is 4, so the evening
            // counts, which it doesn't for 0 and 1.
            var number = Hand.Number($"{person} {day:yyyyMMdd}");
            var morning = day.AddMinutes(8 * 60 + number % 200);
            var evening = day.AddMinutes(18 * 60 + 10 + number / 200 % 170);
            // The start is excluded and the end included, so a moment on the border of two looks
            // comes once.
            if (morning > after && morning <= until) yield return morning;
            if (number % 5 > 1 && evening > after && evening <= until) yield return evening;
        }
    }

    async Task Write(string to, DateTime moment, bool wasAway)
    {
        // Asked in the name of the one who gets the letter: IsMine in these chats means that
        // person wrote last.
        var chats = ((JArray)await server.Request(to, "GET", "phone/chats")).OfType<JObject>().Select(ChatMessage.Read).ToDictionary(last => last.Partner);
        var friends = ((JArray)await server.Request(to, "GET", "phone/friends")).OfType<JObject>().Where(friend => friend.Get("block_status", 0) == 0)
            .Select(friend => friend.Get("friends_userid", "")).Where(id => minds.Of(id) != null && !Waits(id)).ToList();
        if (friends.Count == 0) return;
        // Those with whom one talks come first, but not always the same.
        var order = friends.OrderBy(id => (chats.ContainsKey(id) ? 0 : 20) + Hand.Number($"{id} {moment:yyyyMMdd HH}") % 40).ToList();
        // A remembered fact goes before all other reasons, and the first friend who finds words
        // for one ends the search.
        foreach (var (user, fact, id) in minds.Memory.Due(to, moment).Where(one => friends.Contains(one.User)))
        {
            if (minds.Of(user).AskAfter(fact, await Mine(user)) is not { } asked) continue;
            minds.Memory.Said(id);
            await Send(user, asked);
            return;
        }
        // One list for all persons. Nothing here adds to it, so new entries can only come from the
        // calls it is handed to.
        var used = (tools.Store.First($"select value from setting where key = 'letters used'")?.Text(0) ?? "").Split('\n').ToList();
        foreach (var friend in order.Where(id => !minds.Memory.Waits(id, to, moment)))
        {
            var (mind, mine) = (minds.Of(friend), await Mine(friend));
            // The first reason that gives a reply wins. After a long absence just that one opening
            // is tried; on a holiday the greeting stands in for walls and things, and the plain
            // opening still follows if it gives null.
            var reply = wasAway ? mind.Open("writes after long", mine, used) : await About(mind, mine)
                ?? await FlowerNews.Of(server, tools, mind, to, mine)
                ?? await CreatureNews.Of(server, tools, mind, to, mine, used)
                ?? (Holiday(moment) is { } day ? mind.Open(day, mine, used) : await NewWalls.Of(server, tools, mind, mine, used) ?? await NewThings.Of(server, tools, mind, mine, used))
                ?? mind.Open(Hand.Number($"{friend} {moment:yyyyMMdd}") % 2 == 0 ? "writes" : null, mine, used);
            if (reply == null) continue;
            await Send(friend, reply);
            var kept = string.Join('\n', used.TakeLast(MostUsed));
            tools.Store.Run($"insert into setting values('letters used', {kept}) on conflict do update set value = excluded.value");
            return;
        }

        // Who has written lately; whose letter is the last word, or who said hello and heard nothing. Who owes an answer gives that first.
        bool Waits(string friend)
        {
            var key = $"letter {friend} {to}";
            // No stored letter counts as 0, long enough ago to pass the next test.
            var written = tools.Store.First($"select value from setting where key = {key}")?.Text(0) is { } at ? long.Parse(at) : 0;
            if (tools.NowMs - written < TimeSpan.FromDays(Between).TotalMilliseconds) return true;
            if (!chats.TryGetValue(friend, out var last)) return false;
            if (last.IsMine) return true;
            // A letter of ten days ago with nothing after it still holds the friend back; after 21
            // days they may try again.
            return tools.NowMs - last.At < TimeSpan.FromDays(Patience).TotalMilliseconds && (written >= last.At || tools.Store.First($"select 1 from message where sender = {to} and (one = {friend} or other = {friend}) limit 1") == null);
        }

        async Task<List<string>> Mine(string friend) =>
            [.. ((JArray)await server.Request(friend, "GET", "phone/chat/history", new JObject { ["targetId"] = to, ["objectNames"] = new JArray(MessageKind.Text), ["count"] = 200 }))
                .Select(m => ChatMessage.Read((JObject)m)).Where(m => m.IsMine && tools.NowMs - m.At < TimeSpan.FromDays(Forgotten).TotalMilliseconds).Select(m => m.Words)];

        // Somebody has read what one told everybody.
        async Task<Reply> About(Mind mind, List<string> mine)
        {
            // The moment has no zone, so it needs its offset before it can be compared with the
            // milliseconds of a post.
            var since = new DateTimeOffset(moment - aPost, tools.Clock.LocalTimeZone.GetUtcOffset(moment)).ToUnixTimeMilliseconds();
            if (tools.Store.First($"select id, text from post where user = {to} and at > {since} and text <> '' order by at desc limit 1") is not { } post) return null;
            var key = "letter about " + post.Text(0);
            if (tools.Store.First($"select 1 from setting where key = {key}") != null) return null;
            if ((await mind.Answer(new(Place.Chat, "", mine), post.Text(1))).Texts is not [var first, ..] || mind.Open("writes about post", mine, []) is not { } opening) return null;
            // Marked only when answer and opening both exist, so a friend without words leaves the
            // post to the next one.
            tools.Store.Run($"insert into setting values({key}, '') on conflict do nothing");
            return InNeed.In(post.Text(1)) != null ? new Reply([first], "hug") : opening with { Texts = [.. opening.Texts, first] };
        }

        async Task Send(string friend, Reply reply)
        {
            foreach (var text in reply.Texts)
            {
                tools.Ago = Now - moment;
                var sent = server.Request(friend, "POST", "phone/chat/send", new JObject { ["targetId"] = to, ["objectName"] = MessageKind.Text, ["content"] = Json.Text(new JObject { ["content"] = text }) });
                // Taken while Ago is still set, because Waits compares it with the time of the
                // message itself.
                var at = tools.NowMs.ToString();
                // Put back before the await: other work may run meanwhile and shares this value.
                tools.Ago = TimeSpan.Zero;
                await sent;
                var key = $"letter {friend} {to}";
                tools.Store.Run($"insert into setting values({key}, {at}) on conflict do update set value = excluded.value");
            }
        }
    }

    /// <summary>
    /// Goes by the letter's moment, not by today, so one caught up on the 26th for the 25th is
    /// still a Christmas letter.
    /// </summary>
    static string Holiday(DateTime day) => (day.Month, day.Day) switch
    {
        (12, 24) or (12, 25) => "writes at christmas",
        (12, 31) or (1, 1) => "writes at new year",
        (2, 14) => "writes on valentine's",
        (10, 31) => "writes at halloween",
        _ => null,
    };
}
