/*
 * Runs the table talk of the simulated people in one quiz room. See records the answers of a turn,
 * Talk then writes a short script from them and speaks it line by line, and Asked and Retort steer
 * what is said back when somebody talks to them meanwhile. They share the last answers and the key
 * of the turn being talked about; that key is zero when no talk is on, and changing it stops a
 * running talk. See has to come before Talk for the same turn, or Talk does nothing.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;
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
    /// <summary>
    /// The most lines one script may have. What is over is cut from the end, so the order in which
    /// Script adds lines is also their priority.
    /// </summary>
    const int ATalk = 5;

    /// <summary>Somebody who has answered.</summary>
    sealed record Player(string User, string Name, string Score)
    {
        /// <summary>
        /// Taken from the Median flag of the answer when Players builds the record.
        /// </summary>
        public bool IsHit;

        /// <summary>
        /// Null for an empty or unreadable score, which is how the script tells those without an
        /// answer from the rest. The invariant culture makes "7.5" the same number on a machine
        /// that writes decimal commas.
        /// </summary>
        public double? Number => double.TryParse(Score, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;
    }

    /// <summary>What gives away that somebody talks about the answers, and what is said back.</summary>
    static readonly (string Sign, string[] Signs)[] given =
    [
        ("back why", ["why", "how come", "为什么", "怎么会"]),
        ("back secret", ["no comment", "secret", "not telling", "won t say", "不告诉", "秘密", "无可奉告"]),
        ("back proud", ["i won", "i win", "i was right", "nailed it", "赢了", "我对了", "猜中"]),
        ("back next", ["next", "go on", "hurry up", "skip", "下一题", "快点", "跳过"]),
        ("back too", ["me too", "same here", "same", "我也是", "一样"]),
        ("back hard", ["hard", "difficult", "tricky", "no idea", "好难", "太难"]),
        ("back doubt", ["no way", "really ?", "seriously", "for real", "不会吧", "真的吗", "不可能"]),
        ("back laugh", ["haha", "hahaha", "hahahaha", "lol", "hehe", "哈哈", "笑死"]),
    ];

    /// <summary>
    /// These matter only after a "why": they narrow the question to the highest or the lowest
    /// answer.
    /// </summary>
    static readonly string[] many = ["many", "much", "high", "多"], few = ["few", "little", "low", "少"];

    /// <summary>How often each has hit the middle in this round.</summary>
    readonly Dictionary<string, int> hits = [];

    /// <summary>
    /// The turn under discussion as Of gives it, or 0 for none. A running Talk compares it with its
    /// own copy to learn that it is out of date.
    /// </summary>
    long talked;

    /// <summary>Of the last answers.</summary>
    Show.IMTurnShowPlayerAnswers.Message shown;

    /// <summary>All hear of them, once each.</summary>
    public void See(Show.IMTurnShowPlayerAnswers.Message answers)
    {
        var turn = answers.PanoramicInfo.RoomRound;
        // The same answers arrive once for each simulated person in the room. Without this return
        // one hit would be counted several times.
        if (shown != null && Of(shown.PanoramicInfo.RoomRound) == Of(turn)) return;
        // The first turn opens a new round, so the counts start over before this turn's hits are
        // added.
        if (turn.TurnId == 1) hits.Clear();
        shown = answers;
        // Answers name seats while hits are kept by user, so the seat is looked up among the
        // players. A seat without a player is passed over.
        foreach (var answer in answers.PlayerAnswers.Where(one => one.Median))
            if (answers.PanoramicInfo.PlayerInfos.FirstOrDefault(one => one.PlayerSeat == answer.PlayerSeat)?.PlayerUid is { } user) hits[user] = hits.GetValueOrDefault(user) + 1;
    }

    /// <summary>
    /// Goes from user to seat to answer, and gives an empty text if either step finds nothing. It
    /// needs shown to be set, which holds while talked isn't 0.
    /// </summary>
    string ScoreOf(string user) => shown.PanoramicInfo.PlayerInfos.FirstOrDefault(one => one.PlayerUid == user) is { } player ? shown.PlayerAnswers.FirstOrDefault(one => one.PlayerSeat == player.PlayerSeat)?.Score ?? "" : "";

    /// <summary>"Why so many?" is for whoever has said most.</summary>
    protected override IEnumerable<string> Asked(string words, IReadOnlyList<string> present)
    {
        // The question goes to everybody present unless a talk is on, the words ask why, and no
        // one present is called by name.
        if (talked == 0 || !Says(words, given[0].Signs) || present.Any(user => words.Contains(Town.VisitorOf(user).Profile.Name, StringComparison.OrdinalIgnoreCase))) return present;
        // Sorted from the lowest number to the highest, leaving out whoever has none; the picks
        // below rely on that order.
        var answered = present.Where(user => double.TryParse(ScoreOf(user), CultureInfo.InvariantCulture, out _)).OrderBy(user => double.Parse(ScoreOf(user), CultureInfo.InvariantCulture)).ToList();
        // With answers 2, 5 and 9, "many" leaves the one who said 9, "few" the one who said 2, and
        // a plain "why" all three.
        return answered.Count == 0 ? present : Says(words, many) ? answered[^1..] : Says(words, few) ? answered[..1] : answered;
    }

    protected override async Task<bool> Retort(string user, string words)
    {
        if (talked == 0) return false;
        // Takes the first number in the words, decimals included: "not 1.5 or 2" gives "1.5". It
        // is empty if there is none.
        var number = Regex.Match(words, @"\d+(\.\d+)?").Value;
        // The first fitting row wins, so the order of the table decides when words fit several. A
        // number counts only when no row fits; with neither, the result is false and nothing is
        // said here.
        var sign = given.FirstOrDefault(one => Says(words, one.Signs)).Sign ?? (number != "" ? "back number" : null);
        return sign != null && await Say(user, sign, ("mine", ScoreOf(user)), ("said", number));
    }

    /// <summary>
    /// Folds round and turn into one number for cheap comparison; the next turn of the same round
    /// is one higher.
    /// </summary>
    static long Of(Show.GamePanoramic.RoomRoundInfo turn) => turn.RoundId.GetHashCode() * 31L + turn.TurnId;

    /// <summary>Once for each turn, whoever hears first that it begins.</summary>
    public async void Talk(Show.GamePanoramic.RoomRoundInfo turn)
    {
        // Leaves if this turn is already being talked about, or if its answers haven't been
        // recorded by See.
        if (talked == Of(turn) || shown == null || Of(shown.PanoramicInfo.RoomRound) != Of(turn)) return;
        // Set before the first await, so that calls for the same turn arriving during the wait
        // return at once.
        var mine = talked = Of(turn);
        var question = shown.TurnQuestion.QuestionContent;
        // Nobody can await an async void method, and an exception escaping from it would bring
        // down the process. That is why both kinds are caught and logged here.
        try
        {
            var people = await Players();
            // Leaves a pause of 2 to 3 before the first line. Max keeps a longer silence that is
            // already set.
            Silence = Math.Max(Silence, Now + 2 + Tools.Random.NextDouble());
            foreach (var (speaker, sign, about) in Script(people, question))
            {
                // The condition is handed over so that waiting for a turn to speak can fail once
                // EndTalk or another turn has changed talked; the rest of the script is then
                // dropped.
                if (!await Turn(() => talked == mine)) return;
                await Say(speaker.User, sign, about, speaker.Score);
                Silence += 1 + 2 * Tools.Random.NextDouble();
            }
        }
        catch (ServerError e) { Tools.Log.Write("A talk about answers ended: " + e.Message); }
        catch (Exception e) { Tools.Log.Error("A talk about answers was interrupted: " + e); }
    }

    /// <summary>
    /// Besides stopping a running Talk, this makes Asked and Retort treat words as having nothing
    /// to do with answers.
    /// </summary>
    public void EndTalk() => talked = 0;

    async Task<List<Player>> Players()
    {
        // Asks the room afresh, because people may have moved since they answered. Those standing
        // have seat -1 and are left out; no room gives an empty table. Two members on one seat
        // would make ToDictionary throw.
        var members = (await Room())?["members"]!.OfType<JObject>().Where(one => one.Get("seat", -1) >= 0).ToDictionary(one => one.Get("seat", -1)) ?? [];
        return [.. shown.PlayerAnswers.Where(answer => members.ContainsKey(answer.PlayerSeat)).Select(answer =>
            new Player(members[answer.PlayerSeat].Get("user", ""), members[answer.PlayerSeat].Get("name", ""), answer.Score) { IsHit = answer.Median })];
    }

    /// <summary>Who says what to whom. Somebody real is spoken to first, then people explain themselves.</summary>
    IEnumerable<(Player Speaker, string Sign, Player About)> Script(List<Player> people, string question)
    {
        // Only simulated people speak, in shuffled order so that the same one doesn't open each
        // talk. With none there is no script.
        var mine = people.Where(one => Town.Has(one.User)).OrderBy(_ => Tools.Random.Next()).ToList();
        if (mine.Count == 0) return [];
        var answered = people.Where(one => one.Number != null).ToList();
        var lines = new List<(Player, string, Player)>();
        // Walks through the shuffled speakers and wraps around by the remainder, which spreads the
        // lines among them.
        var next = 0;
        if (answered.Count == 0) return [(mine[0], "nobody", null)];
        // Needs a number from everybody and at least two people. Scores are compared as text, so
        // "5" and "5.0" are not alike.
        if (answered.Count == people.Count && answered.Count > 1 && answered.TrueForAll(one => one.Score == answered[0].Score)) lines.Add((mine[next++], "all alike", null));
        foreach (var real in people.Where(one => !Town.Has(one.User)))
        {
            var speaker = mine[next++ % mine.Count];
            lines.Add((speaker, Compare(speaker, real), real));
            // Two times in three another speaker asks as well. It takes at least two speakers, or
            // one person would both comment and ask.
            if (real.Number != null && mine.Count > 1 && Tools.Random.Next(3) > 0) lines.Add((mine[next++ % mine.Count], "ask", real));
        }
        // Somebody wonders about whoever is furthest away, who has to explain it.
        if (mine.Find(one => IsFurthest(one, answered)) is { } odd && mine.Find(one => one != odd && one.Number != null && !lines.Exists(line => line.Item1 == one)) is { } critic && Tools.Random.Next(3) > 0)
        {
            // The critic comes first because the next line is the reply to it. Critics are chosen
            // among those without a line so far.
            lines.Add((critic, Compare(critic, odd), odd));
            lines.Add((odd, Tools.Random.Next(2) == 0 ? "missed" : "why mine", null));
        }
        // Whoever has the fewest lines comes first. The counts are taken before the loop starts,
        // so lines added in it don't change the order.
        foreach (var speaker in mine.Where(one => one.Number != null).OrderBy(one => lines.Count(line => line.Item1 == one)).ToList())
        {
            // Agreement is voiced once in a script. After that come, by chance, pride in a hit,
            // the speaker's own view, or a reason that Character finds for the question.
            var other = answered.Find(one => one != speaker && Town.Has(one.User) && one.Score == speaker.Score);
            lines.Add(other != null && !lines.Exists(line => line.Item2 == "same") ? (speaker, "same", other)
                : speaker.IsHit && Tools.Random.Next(2) == 0 ? (speaker, "hit", null)
                : Tools.Random.Next(2) == 0 ? (speaker, "why mine", null)
                : (speaker, Character.Reason(Town.VisitorOf(speaker.User).Profile, question), null));
        }
        return lines.Take(ATalk);
    }

    /// <summary>
    /// With 2, 5 and 9 both 2 and 9 are furthest, unless that answer was a hit. Someone without a
    /// number equals neither end.
    /// </summary>
    static bool IsFurthest(Player one, List<Player> all) => !one.IsHit && (one.Number == all.Max(other => other.Number) || one.Number == all.Min(other => other.Number));

    /// <summary>
    /// The checks run from special to general. "bravo again" needs a second hit in this round, this
    /// turn's included. Near means within a quarter of the larger size: 8 against 10 differs by 2,
    /// under 2.5, and is near; 7 against 10 differs by 3, so 10 is "higher".
    /// </summary>
    string Compare(Player me, Player other) =>
        other.Number is not { } theirs ? "silent"
        : other.IsHit && !me.IsHit && hits.GetValueOrDefault(other.User) > 1 && Tools.Random.Next(2) == 0 ? "bravo again"
        : other.IsHit && !me.IsHit ? "bravo"
        : me.Number is not { } mine ? "ask"
        : theirs == mine ? "same"
        : Math.Abs(theirs - mine) <= 0.25 * Math.Max(Math.Abs(theirs), Math.Abs(mine)) ? "near"
        : theirs > mine ? "higher" : "lower";

    /// <summary>Something that belongs to a moment, such as "hello" or "won".</summary>
    public async Task Remark(string user, string sign)
    {
        // No condition is passed, so unlike the lines of a talk this isn't tied to a turn, and
        // EndTalk doesn't call it off.
        if (await Turn()) await Say(user, sign, null, "");
    }

    Task Say(string user, string sign, Player about, string mine) => Say(user, sign, ("name", about?.Name), ("answer", about?.Score), ("mine", mine));
}
