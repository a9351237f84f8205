/*
 * Drives a whole test phone through days of simulated time and checks which friend writes, on
 * which day and about what. A test usually says something with Write, lets the phone run for the
 * replies, then calls Sleep once for each day and looks at what came through Chats or Since. The
 * later tests also act on the server directly, with a game, flowers or rooms, and check that the
 * letters agree with what is true there. The phone's clock is the only time that counts, so the
 * order of Run, Sleep and reading decides what is seen.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Google.Protobuf;
using Host.Bridge;
using Host.People;
using Host.Records;
using Host.Services;
using Newtonsoft.Json.Linq;
using Xunit;
using Invite = Kivoro.Im.Protobuf.IMRockPaperScissorsInvite;

namespace Host.Tests.Inside;

/// <summary>Friends who write first.</summary>
public sealed class LettersTests : IDisposable
{
    const string Me = Account.DemoUser, Mina = "20000001";
    /// <summary>
    /// Small catalogues with one creature, one piece of furniture and one flower, so the tests know
    /// beforehand which names a letter can bring: Bao in town, the Moon lamp, the daisy.
    /// </summary>
    readonly TestPhone phone = new(content =>
    {
        var catalogue = Directory.CreateDirectory(Path.Combine(content, "server")).FullName;
        File.WriteAllText(Path.Combine(catalogue, "creatures.json"), """
            {"creatures": [{"id": "creature_bao", "english": "Bao", "chinese": "包包", "image": "bao.png", "home": "town", "grade": "D", "colour": "yellow"}]}
            """);
        File.WriteAllText(Path.Combine(catalogue, "furniture.json"), """{"pieces": [{"id": "lamp_moon", "category": "lamp", "name_key": "Moon lamp", "size": [3, 8, 3]}]}""");
        File.WriteAllText(Path.Combine(catalogue, "flowers.json"), """{"kinds": [{"id": "daisy", "name_key": "Daisy", "level": "B", "price": 10}]}""");
    });

    public void Dispose() => phone.Dispose();

    /// <summary>
    /// Gives one message for each chat, which the tests take as its last. What was written before
    /// it in the same chat has to be read from the history.
    /// </summary>
    List<ChatMessage> Chats() => [.. ((JArray)phone.Ask("phone/chats")).OfType<JObject>().Select(ChatMessage.Read)];

    void Write(string to, string words) =>
        phone.Ask("phone/chat/send", new() { ["targetId"] = to, ["objectName"] = MessageKind.Text, ["content"] = Json.Text(new JObject { ["content"] = words }) });

    /// <summary>
    /// The clock moves within the restart, so the days pass in one leap and not by running through
    /// them. The second afterwards gives the phone time to bring what is due.
    /// </summary>
    void Sleep(double days)
    {
        phone.Restart(() => phone.Clock.Advance(days * 86400));
        phone.Run(1);
    }

    /// <summary>What has come in since, in any chat.</summary>
    List<ChatMessage> Since(DateTimeOffset time) => [.. Chats().Where(last => !last.IsMine && last.At > time.ToUnixTimeMilliseconds())];

    /// <summary>
    /// The clock begins on a Monday, so the fifth sleep leads to Saturday, the day agreed on. A
    /// reminder has to be there on day 5 or 6, and none may come earlier.
    /// </summary>
    [Fact]
    public void Who_has_arranged_to_meet_writes_when_it_is_nearly_time()
    {
        phone.Run(1);
        foreach (var words in new[] { "do you want to go bowling on saturday?", "ok lets say 7" })
        {
            Write(Mina, words);
            phone.Run(20);
        }
        Assert.Contains("Saturday", Chats().Find(chat => chat.Partner == Mina).Words);
        var days = new List<int>();
        for (var day = 1; day <= 7; day++)
        {
            Sleep(1);
            // Nothing is written back, so one reminder can stay the last message and be counted on
            // several days. The checks below therefore ask which days occur and not how many.
            if (Chats().Find(chat => chat.Partner == Mina) is { IsMine: false } last && last.Words.Contains("bowling")) days.Add(day);
        }
        Assert.Contains(days, day => day is 5 or 6);
        Assert.DoesNotContain(days, day => day < 5);
    }

    [Fact]
    public void Nobody_jokes_with_somebody_who_doesnt_want_to_live_and_the_next_day_they_are_asked()
    {
        phone.Run(1);
        Write(Mina, "i don't want to live anymore");
        phone.Run(20);
        Write(Mina, "what are you doing?");
        phone.Run(20);
        // The second message is an everyday question, yet its answer must still be the caring one
        // and not small talk.
        Assert.Contains("I'm here", Chats().Find(chat => chat.Partner == Mina).Words);
        Sleep(1);
        Assert.Matches("how are you today|how was your night", Chats().Find(chat => chat.Partner == Mina).Words);
    }

    [Fact]
    public void What_one_told_comes_up_once_when_it_is_over()
    {
        phone.Run(1);
        // The clock begins on a Monday.
        Write(Mina, "I have an exam on Thursday");
        phone.Run(20);
        var asked = 0;
        // From Monday, Thursday is day 3, so the question belongs on day 4 or 5. The loop goes on
        // to day 8 to catch a second one.
        for (var day = 1; day <= 8; day++)
        {
            Sleep(1);
            var last = Chats().Find(chat => chat.Partner == Mina);
            if (!last.Words.Contains("exam", StringComparison.OrdinalIgnoreCase) || last.IsMine) continue;
            Assert.InRange(day, 4, 5);
            asked++;
            // Without an answer the same letter would still be the last one the next morning and
            // be counted twice.
            Write(Mina, "it went well!");
            phone.Run(20);
        }
        Assert.Equal(1, asked);
    }

    /// <summary>
    /// Days are counted from Monday: the exam is on day 3 and asked about on 4 or 5, the flight is
    /// on day 5 and comes up between 9 and 14. The cat has no date, and its window is 5 to 12.
    /// </summary>
    [Fact]
    public void Three_things_told_on_a_Monday_come_up_once_by_whom_one_told()
    {
        (string Friend, string Told, string Word, int[] Days)[] facts =
        [
            (Mina, "I have an exam on Thursday", "exam", [4, 5]), ("20000002", "my cat is called Biscuit", "biscuit", [5, 12]), ("20000004", "I'm flying to Rome on Saturday", "rome", [9, 14]),
        ];
        phone.Run(1);
        foreach (var fact in facts) Write(fact.Friend, fact.Told);
        phone.Run(30);
        var heard = new List<(string Friend, string Word, int Day)>();
        for (var day = 1; day <= 16; day++)
        {
            // Taken before the sleep, so that Since finds just what this one night brought.
            var before = phone.Clock.GetUtcNow();
            Sleep(1);
            foreach (var letter in Since(before))
            {
                // Letters are matched by the word alone, whoever sent them. A friend who brings up
                // what another was told is thus recorded too, and fails the checks below.
                heard.AddRange(facts.Where(fact => letter.Words.Contains(fact.Word, StringComparison.OrdinalIgnoreCase)).Select(fact => (letter.Partner, fact.Word, day)));
                // Each letter is answered, whatever it is about, because a friend left without an
                // answer holds back from writing again.
                Write(letter.Partner, "good, thank you!");
            }
            // Replies to these answers arrive now, before the next day's starting time is taken,
            // and so don't pass for new letters.
            phone.Run(20);
        }
        foreach (var fact in facts)
        {
            // Fails when a fact never came up as well as when it came up twice.
            var (friend, _, at) = Assert.Single(heard, one => one.Word == fact.Word);
            Assert.Equal(fact.Friend, friend);
            Assert.InRange(at, fact.Days[0], fact.Days[1]);
        }
    }

    /// <summary>However each of them writes it.</summary>
    static string Letters(string words) => string.Concat(words.ToLowerInvariant().Where(char.IsAsciiLetter));

    static HashSet<string> LinesOf(string topics) =>
        [.. Talk.Answers.Where(topic => topic.Name.StartsWith(topics, StringComparison.Ordinal)).SelectMany(topic => topic.Lines).Select(line => Letters(line.Text))];

    [Fact]
    public void Who_has_won_comes_up_once_another_day()
    {
        var about = LinesOf("asks game");
        phone.Run(1);
        // The invitation goes to the server directly, in its protobuf form, and the wait for the
        // result makes sure that it was handled before the clock runs on.
        phone.Core.Server.Request(Me, "kivoro-im-hub/api/v2/rock_paper_scissors/invite", new Invite.Request { PeerUid = Mina }.ToByteArray()).GetAwaiter().GetResult();
        phone.Run(20);
        Write(Mina, "that was fun");
        phone.Run(20);
        var asked = 0;
        for (var day = 0; day < 8; day++)
        {
            Sleep(1);
            var last = Chats().Find(chat => chat.Partner == Mina);
            if (last.IsMine || !about.Contains(Letters(last.Words))) continue;
            asked++;
            // Speaks of something else, so that the question about the game is no longer the last
            // message and isn't counted again the next day.
            Write(Mina, "I'm off to the market");
            phone.Run(20);
        }
        Assert.Equal(1, asked);
    }

    /// <summary>
    /// Asks the server as the phone's own user without going through the phone. A refusal comes out
    /// as the exception itself, so a failed preparation ends the test at once.
    /// </summary>
    JToken Post(string path, JObject parameters) => phone.Core.Server.Request(Me, "POST", "api/proxy/userspace/" + path, parameters).GetAwaiter().GetResult();

    [Fact]
    public void Somebody_says_so_before_flowers_wither()
    {
        var about = LinesOf("saw your flowers");
        phone.Run(1);
        Post("mile/get_space_data", new() { ["target_user_id"] = Me });
        // The catalogue has a single kind, so the first entry of the list serves as the daisy that
        // is planted next.
        var seed = Post("flower/own_list", new() { ["last_id"] = "", ["type"] = 0 })["list"]![0]!["object_id_list"]![0];
        Post("flower/save", new() { ["space_id"] = Me, ["flowers"] = new JArray(new JObject { ["object_id"] = seed, ["asset_id"] = "daisy", ["block_index"] = 0, ["pos_index"] = 3, ["owner"] = Me }) });
        var told = new List<int>();
        // Planted on day 0 and gone after four, the daisy should be spoken of on day 3 and at no
        // other time. Six days also cover the time after it has withered.
        for (var day = 1; day <= 6; day++)
        {
            var before = phone.Clock.GetUtcNow();
            Sleep(1);
            if (Since(before).Exists(letter => about.Contains(Letters(letter.Words)))) told.Add(day);
        }
        // A daisy lives for four days.
        Assert.Equal([3], told);
    }

    [Fact]
    public void Whoever_says_that_they_have_painted_has()
    {
        // Each friend asks for their own room, and the left wall of its first block stands for the
        // whole of it.
        string Wall(string friend) => phone.Core.Server.Request(friend, "POST", "api/proxy/userspace/mile/get_space_data", new() { ["target_user_id"] = friend }).GetAwaiter().GetResult()["space_info"]!["block_infos"]![0]!["wall_left"]!["color"]!.ToString();

        var about = LinesOf("has new walls");
        phone.Run(1);
        var before = Profiles.All.ToDictionary(who => who.Id, who => Wall(who.Id));
        for (var day = 0; day < 12; day++)
        {
            var yesterday = phone.Clock.GetUtcNow();
            Sleep(1);
            if (Since(yesterday).Find(letter => about.Contains(Letters(letter.Words))) is not { } told) continue;
            // Compares with the walls of the very beginning, not of yesterday. It fails if the
            // teller's wall is the same, and also if another friend has painted by now and not
            // said so.
            Assert.Equal([told.Partner], Profiles.All.Select(who => who.Id).Where(id => Wall(id) != before[id]));
            return;
        }
        Assert.Fail("Nobody has painted anything.");
    }

    [Fact]
    public void Whoever_says_that_they_have_something_new_has()
    {
        // Keeps the order in which the server lists the things, which matters for the comparison
        // below.
        List<string> Things(string friend) => [.. phone.Core.Server.Request(friend, "POST", "api/proxy/userspace/mile/get_space_data", new() { ["target_user_id"] = friend }).GetAwaiter().GetResult()["space_info"]!["all_furniture_infos"]!.Select(thing => (string)thing["asset_id"])];

        phone.Run(1);
        var before = Profiles.All.ToDictionary(who => who.Id, who => Things(who.Id));
        for (var day = 0; day < 16; day++)
        {
            var yesterday = phone.Clock.GetUtcNow();
            Sleep(1);
            if (Since(yesterday).Find(letter => Letters(letter.Words).Contains("moonlamp")) is not { } told) continue;
            // The new lamp must come last and everything else must be as it was, so neither a
            // swapped nor a lost piece passes.
            Assert.Equal([.. before[told.Partner], "lamp_moon"], Things(told.Partner));
            return;
        }
        Assert.Fail("Nobody has anything new.");
    }

    [Fact]
    public void Whom_a_creature_heard_tells_of_it_once_in_a_while_and_where_others_live()
    {
        phone.Run(1);
        var told = new List<int>();
        for (var day = 0; day < 9; day++)
        {
            var before = phone.Clock.GetUtcNow();
            Sleep(1);
            // Chats would show one message for each chat, but a friend may send several at once.
            // So up to five texts are read from each chat with news.
            var texts = Since(before).SelectMany(letter => (JArray)phone.Ask("phone/chat/history", new() { ["targetId"] = letter.Partner, ["objectNames"] = new JArray(MessageKind.Text), ["count"] = 5 }))
                .Select(message => ChatMessage.Read((JObject)message).Words).ToList();
            if (!texts.Exists(words => words.Contains("Bao", StringComparison.OrdinalIgnoreCase))) continue;
            // The creature's home in the catalogue is town. It may be named in another message
            // than the creature itself, so all texts of the day are searched.
            Assert.Contains(texts, words => words.Contains("town", StringComparison.OrdinalIgnoreCase));
            told.Add(day);
        }
        Assert.InRange(told.Count, 1, 3);
    }

    /// <summary>
    /// No letter is answered here. That is why twelve days must bring twelve or more different
    /// writers, with no words used twice.
    /// </summary>
    [Fact]
    public void Each_day_brings_one_or_two_and_who_gets_no_answer_waits()
    {
        phone.Run(1);
        Sleep(1);
        var (writers, words) = (new List<string>(), new List<string>());
        for (var day = 0; day < 12; day++)
        {
            var before = phone.Clock.GetUtcNow();
            Sleep(1);
            var letters = Since(before);
            Assert.InRange(letters.Count, 1, 2);
            writers.AddRange(letters.Select(letter => letter.Partner));
            words.AddRange(letters.Select(letter => Letters(letter.Words)));
        }
        Assert.Equal(writers.Count, writers.Distinct().Count());
        Assert.Equal(words.Count, words.Distinct().Count());

        var left = phone.Clock.GetUtcNow();
        // A long absence in one leap must not pile up letters for each missed day: at most three
        // chats may have something new.
        Sleep(200);
        Assert.InRange(Since(left).Count, 1, 3);
    }
}
