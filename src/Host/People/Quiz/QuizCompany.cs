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
sealed class QuizCompany(Town town, string room) : Tablemates(town, room, Place.Quiz, QuizWords.Remarks)
{
    const int ATalk = 5;

    /// <summary>Somebody who has answered.</summary>
    sealed record Player(string User, string Name, string Score)
    {
        public bool IsHit;

        public double? Number => double.TryParse(Score, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;
    }

    long talked;

    /// <summary>Of the last answers.</summary>
    Show.IMTurnShowPlayerAnswers.Message shown;

    public void See(Show.IMTurnShowPlayerAnswers.Message answers) => shown = answers;

    static long Of(Show.GamePanoramic.RoomRoundInfo turn) => turn.RoundId.GetHashCode() * 31L + turn.TurnId;

    /// <summary>Once for each turn, whoever hears first that it begins.</summary>
    public async void Talk(Show.GamePanoramic.RoomRoundInfo turn)
    {
        if (talked == Of(turn) || shown == null || Of(shown.PanoramicInfo.RoomRound) != Of(turn)) return;
        var mine = talked = Of(turn);
        var question = shown.TurnQuestion.QuestionContent;
        try
        {
            var people = await Players();
            Silence = Math.Max(Silence, Now + 2 + Tools.Random.NextDouble());
            foreach (var (speaker, sign, about) in Script(people, question))
            {
                if (!await Turn(() => talked == mine)) return;
                await Say(speaker.User, sign, about, speaker.Score);
                Silence += 1 + 2 * Tools.Random.NextDouble();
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
        var mine = people.Where(one => Town.Has(one.User)).OrderBy(_ => Tools.Random.Next()).ToList();
        if (mine.Count == 0) return [];
        var answered = people.Where(one => one.Number != null).ToList();
        var lines = new List<(Player, string, Player)>();
        var next = 0;
        if (answered.Count == 0) return [(mine[0], "nobody", null)];
        if (answered.Count == people.Count && answered.Count > 1 && answered.TrueForAll(one => one.Score == answered[0].Score)) lines.Add((mine[next++], "all alike", null));
        foreach (var real in people.Where(one => !Town.Has(one.User)))
        {
            var speaker = mine[next++ % mine.Count];
            lines.Add((speaker, Compare(speaker, real), real));
            if (real.Number != null && mine.Count > 1 && Tools.Random.Next(3) > 0) lines.Add((mine[next++ % mine.Count], "ask", real));
        }
        foreach (var speaker in mine.Where(one => one.Number != null).OrderBy(one => lines.Count(line => line.Item1 == one)).ToList())
        {
            var other = answered.Find(one => one != speaker && Town.Has(one.User) && one.Score == speaker.Score);
            lines.Add(other != null && !lines.Exists(line => line.Item2 == "same") ? (speaker, "same", other)
                : speaker.IsHit && Tools.Random.Next(2) == 0 ? (speaker, "hit", null)
                : IsFurthest(speaker, answered) && Tools.Random.Next(2) == 0 ? (speaker, "missed", null)
                : (speaker, Character.Reason(Town.VisitorOf(speaker.User).Profile, question), null));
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

    /// <summary>Something that belongs to a moment, such as "hello" or "won".</summary>
    public async Task Remark(string user, string sign)
    {
        if (await Turn()) await Say(user, sign, null, "");
    }

    Task Say(string user, string sign, Player about, string mine) => Say(user, sign, ("name", about?.Name), ("answer", about?.Score), ("mine", mine));
}
