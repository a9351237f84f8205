using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server;
using Host.Server.Play.Quiz;
using Newtonsoft.Json.Linq;
using Show = Kivoro.Kivshow.Protobuf;

namespace Host.People.Quiz;

/// <summary>The simulated people at one quiz: one speaks at a time, about the answers or to whoever speaks to them, and none repeats what was said.</summary>
sealed class QuizCompany(Town town, string room)
{
    const double Breath = 1.7, PerLetter = 0.05, WideLetters = 3;
    const int Remembered = 200, ATalk = 5;

    /// <summary>Somebody who has answered.</summary>
    sealed record Player(string User, string Name, string Score)
    {
        public bool IsHit;

        public double? Number => double.TryParse(Score, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;
    }

    readonly List<QuizWords.Line> said = [];
    double silence;
    long talked, heard = -1;

    /// <summary>Of the last answers.</summary>
    Show.IMTurnShowPlayerAnswers.Message shown;

    ServerTools Tools => town.Tools;

    double Now => Tools.NowMs / 1000.0;

    public bool HasEnded { get; set; }

    public void See(Show.IMTurnShowPlayerAnswers.Message answers) => shown = answers;

    static long Of(Show.GamePanoramic.RoomRoundInfo turn) => turn.RoundId.GetHashCode() * 31L + turn.TurnId;

    async Task<JObject> Room() => await town.VisitorOf(Profiles.All[0].Id).Get("phone/play/room", new JObject { ["room"] = room }) as JObject;

    /// <summary>Once for each turn, whoever hears first that it begins.</summary>
    public async void Talk(Show.GamePanoramic.RoomRoundInfo turn)
    {
        if (talked == Of(turn) || shown == null || Of(shown.PanoramicInfo.RoomRound) != Of(turn)) return;
        var mine = talked = Of(turn);
        var question = shown.TurnQuestion.QuestionContent;
        try
        {
            var people = await Players();
            silence = Math.Max(silence, Now + 2 + Tools.Random.NextDouble());
            foreach (var (speaker, sign, about) in Script(people, question))
            {
                if (!await Turn(() => talked == mine)) return;
                await Say(speaker.User, sign, about, speaker.Score);
                silence += 1 + 2 * Tools.Random.NextDouble();
            }
        }
        catch (ServerError e) { Tools.Log.Write("A talk about answers ended: " + e.Message); }
        catch (Exception e) { Tools.Log.Error("A talk about answers was interrupted: " + e); }
    }

    public void EndTalk() => talked = 0;

    async Task<List<Player>> Players()
    {
        var members = (await Room())?["members"]!.OfType<JObject>().Where(one => one.Get("seat", -1) >= 0).ToDictionary(one => one.Get("seat", -1)) ?? [];
        return [.. shown.PlayerAnswers.Where(answer => members.ContainsKey(answer.PlayerSeat)).Select(answer =>
            new Player(members[answer.PlayerSeat].Get("user", ""), members[answer.PlayerSeat].Get("name", ""), answer.Score) { IsHit = answer.Median })];
    }

    /// <summary>Who says what to whom. Somebody real is spoken to first, then people explain themselves.</summary>
    IEnumerable<(Player Speaker, string Sign, Player About)> Script(List<Player> people, string question)
    {
        var mine = people.Where(one => town.Has(one.User)).OrderBy(_ => Tools.Random.Next()).ToList();
        if (mine.Count == 0) return [];
        var answered = people.Where(one => one.Number != null).ToList();
        var lines = new List<(Player, string, Player)>();
        var next = 0;
        if (answered.Count == 0) return [(mine[0], "nobody", null)];
        if (answered.Count == people.Count && answered.Count > 1 && answered.TrueForAll(one => one.Score == answered[0].Score)) lines.Add((mine[next++], "all alike", null));
        foreach (var real in people.Where(one => !town.Has(one.User)))
        {
            var speaker = mine[next++ % mine.Count];
            lines.Add((speaker, Compare(speaker, real), real));
            if (real.Number != null && mine.Count > 1 && Tools.Random.Next(3) > 0) lines.Add((mine[next++ % mine.Count], "ask", real));
        }
        foreach (var speaker in mine.Where(one => one.Number != null).OrderBy(one => lines.Count(line => line.Item1 == one)).ToList())
        {
            var other = answered.Find(one => one != speaker && town.Has(one.User) && one.Score == speaker.Score);
            lines.Add(other != null && !lines.Exists(line => line.Item2 == "same") ? (speaker, "same", other)
                : speaker.IsHit && Tools.Random.Next(2) == 0 ? (speaker, "hit", null)
                : IsFurthest(speaker, answered) && Tools.Random.Next(2) == 0 ? (speaker, "missed", null)
                : (speaker, Character.Reason(town.VisitorOf(speaker.User).Profile, question), null));
        }
        return lines.Take(ATalk);
    }

    static bool IsFurthest(Player one, List<Player> all) => !one.IsHit && (one.Number == all.Max(other => other.Number) || one.Number == all.Min(other => other.Number));

    static string Compare(Player me, Player other) =>
        other.Number is not { } theirs ? "silent"
        : other.IsHit && !me.IsHit ? "bravo"
        : me.Number is not { } mine ? "ask"
        : theirs == mine ? "same"
        : Math.Abs(theirs - mine) <= 0.25 * Math.Max(Math.Abs(theirs), Math.Abs(mine)) ? "near"
        : theirs > mine ? "higher" : "lower";

    /// <summary>Waits until nobody speaks; false when it is too late then.</summary>
    async Task<bool> Turn(Func<bool> isStillTime = null)
    {
        while (Now < silence && !HasEnded) await Tools.Delay(Math.Max(0.2, silence - Now));
        return !HasEnded && isStillTime?.Invoke() != false;
    }

    /// <summary>Something that belongs to a moment, such as "hello" or "won".</summary>
    public async Task Remark(string user, string sign)
    {
        if (await Turn()) await Say(user, sign, null, "");
    }

    async Task Say(string user, string sign, Player about, string mine)
    {
        var language = Tools.Texts.Language;
        var free = QuizWords.Remarks[sign].Where(line => !said.Contains(line) && (mine != "" || !line.English.Contains("{mine}"))).ToList();
        if (free.Count == 0) return;
        var line = free[Tools.Random.Next(free.Count)];
        said.Add(line);
        if (said.Count > Remembered) said.RemoveAt(0);
        await Speak(user, town.Minds.Of(user).Write(line.In(language).Replace("{name}", about?.Name).Replace("{answer}", about?.Score).Replace("{mine}", mine)));
    }

    async Task Speak(string user, string words)
    {
        silence = Now + Breath + words.Sum(c => c > 0x2E80 ? WideLetters : 1) * PerLetter;
        await town.VisitorOf(user).Post("phone/play/say", new JObject { ["content"] = words });
    }

    /// <summary>What somebody real says comes before all else, and concerns one of them, or some.</summary>
    public async void Hear(JObject message)
    {
        var (speaker, words) = (message.Get("senderUserId", ""), Json.Object(message["content"]).Get("content", ""));
        if (message.Get("messageId", 0L) is var number && number <= heard) return;
        heard = number;
        try
        {
            silence = Math.Max(silence, Now + 1.5);
            var present = (await Room())?["members"]!.OfType<JObject>().Select(one => one.Get("user", "")).Where(town.Has) ?? [];
            foreach (var (mind, _) in town.Minds.Answering(words, present).ToList())
            {
                var reply = await mind.Answer(new Situation(Place.Quiz, speaker), words);
                foreach (var text in reply.Texts)
                {
                    if (!await Turn()) return;
                    await Speak(mind.Who.Id, text);
                }
            }
        }
        catch (ServerError e) { Tools.Log.Write("Nobody answers at the quiz: " + e.Message); }
        catch (Exception e) { Tools.Log.Error("An answer at the quiz was interrupted: " + e); }
    }
}
