/*
 * Gives the simulated people at one board their words: remarks on events, replies to what is said,
 * and lines for moments such as the beginning. See makes possible remarks of an event, draws lots
 * for each, waits until the stage has shown it and lets the first that finds a speaker be said.
 * Wait and StopWaiting share waited, to tell whether a real player is still dreaming. Several
 * players report the same news to one company, so See and Wait drop what they were just told. The
 * pause kept in rests holds for remarks only, not for Retort or Speak.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server;
using Host.Server.Play.Boards;
using Host.Server.Play.Quiz;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GameEvent;
using Newtonsoft.Json.Linq;
using Game = Kivoro.Ludogame.Protobuf;

namespace Host.People.Boards;

/// <summary>The simulated people at one board. Whom something has just happened to says a word about it, now and then somebody who saw it; never all, and never at each throw.</summary>
sealed class BoardCompany(Town town, string room) : Tablemates(town, room, Place.Board, lines)
{
    /// <summary>
    /// Both in seconds. The pause after a remark is BetweenRemarks times 1 to 2, so 9 to 18.
    /// </summary>
    const double BetweenRemarks = 9, Patience = 11;
    /// <summary>
    /// The highest result of Board.Left at which somebody counts as nearly home.
    /// </summary>
    const int Near = 4;

    static readonly QuizWords lines = new("board-remarks");

    /// <summary>What gives away that somebody talks about the game, and what is said back.</summary>
    static readonly (string Sign, string[] Signs)[] given =
    [
        ("back who", ["who wants", "who will", "who s going", "who is going", "who s winning", "who is winning", "who s first", "谁想赢", "谁会赢", "谁能赢", "谁领先"]),
        ("back rules", ["how do i", "how do you win", "how do we win", "how to play", "how to win", "how does this work", "how does it work", "rules", "first time", "never played", "怎么玩", "怎麼玩", "怎么赢", "怎麼贏", "规则", "規則", "第一次玩"]),
        ("back sorry", ["sorry", "my bad", "oops", "对不起", "不好意思", "抱歉"]),
        ("back revenge", ["revenge", "get you", "watch out", "beware", "you re next", "报仇", "等着", "小心点"]),
        ("back unfair", ["unfair", "not fair", "cheat", "cheater", "cheating", "rigged", "why me", "so mean", "不公平", "作弊", "耍赖", "为什么是我"]),
        ("back proud", ["i win", "i won", "i will win", "i ll win", "going to win", "gonna win", "i m first", "我赢", "我要赢", "我会赢", "我是第一", "我第一名"]),
        ("back bravo", ["well played", "good game", "gg", "nice one", "well done", "congrats", "congratulations", "bravo", "玩得好", "厉害", "恭喜", "打得好"]),
        ("back luck", ["good luck", "lucky", "luck", "好运", "运气", "加油"]),
        ("back hurry", ["hurry", "hurry up", "come on", "your turn", "faster", "快点", "快一点", "轮到你"]),
        ("back ouch", ["ouch", "ow", "oh no", "no no", "noo", "nooo", "argh", "damn", "哎哟", "不要", "完了", "啊啊"]),
        ("back laugh", ["haha", "hahaha", "hahahaha", "lol", "hehe", "哈哈", "笑死"]),
    ];

    /// <summary>
    /// The event told last, to know it again when the next player reports it.
    /// </summary>
    Game.IMGamePlayerEvent.Message last;
    /// <summary>
    /// The time, on the clock of Now, before which no further remark is made.
    /// </summary>
    double rests;
    /// <summary>
    /// The id of the turn whose player is being waited for; 0 when nobody is.
    /// </summary>
    long waited;

    /// <param name="Speaker">A seat; -1 for anybody who only saw it.</param>
    /// <param name="Weight">Of 10 times, how often it is worth a word.</param>
    readonly record struct Remark(int Speaker, string Sign, int About, int Weight);

    /// <summary>Everybody is told of it; whoever hears it first thinks for all.</summary>
    public async void See(Game.IMGamePlayerEvent.Message played)
    {
        // Protobuf messages are compared by content, so the same event is recognised even if it
        // comes as another object.
        if (played.Equals(last)) return;
        last = played;
        // User ids in the order of seats. Remarks use a seat number as index, so seats have to run
        // from 0 without a gap.
        var players = played.PanoramicInfo.PlayerInfos.OrderBy(one => one.PlayerSeat).Select(one => one.Uid).ToList();
        // Next(10) gives 0 to 9, so a weight of 9 passes nine times in ten and one of 2 twice.
        // ToList draws the lots once only.
        var remarks = Remarks(played).Where(one => Tools.Random.Next(10) < one.Weight).ToList();
        if (Now < rests || remarks.Count == 0) return;
        try
        {
            // First it has to be seen on the stage.
            await Tools.Delay(played.Events.Any(one => one.EventId is (int)GameEventId.KillByWalk or (int)GameEventId.KillByProp or (int)GameEventId.UseProp) ? 7 : 4);
            // Fetched after the delay, so that nobody speaks who has left meanwhile.
            var members = await Members();
            foreach (var remark in remarks)
            {
                // Without a speaker or a turn to speak, the next remark is tried. The pause is
                // tested again here because another event may have been remarked on since the test
                // above.
                if (Speaker(remark, players, members) is not { } speaker || !await Turn(() => Now >= rests)) continue;
                if (!await Say(speaker, remark.Sign, ("name", NameOf(members, remark.About < 0 ? null : players[remark.About])))) continue;
                // Set only when something has really been said; a failed attempt costs no pause.
                // The return then keeps it to one remark for each event.
                rests = Now + BetweenRemarks * (1 + Tools.Random.NextDouble());
                return;
            }
        }
        catch (ServerError e) { Tools.Log.Write("Nobody remarks on the board: " + e.Message); }
        catch (Exception e) { Tools.Log.Error("A remark on the board was interrupted: " + e); }
    }

    /// <summary>
    /// Gives null if the seat belongs to somebody real or to somebody who has gone, whose words
    /// can't be made up here.
    /// </summary>
    string Speaker(Remark remark, List<string> players, List<JObject> members)
    {
        var here = members.Select(one => one.Get("user", "")).Where(Town.Has).ToList();
        if (remark.Speaker >= 0) return here.Find(user => user == players[remark.Speaker]);
        // Who only saw it must not be the one it happened to.
        var others = here.Where(user => remark.About < 0 || user != players[remark.About]).ToList();
        return others.Count == 0 ? null : others[Tools.Random.Next(others.Count)];
    }

    /// <summary>
    /// Empty if the user is null or no longer a member, so a line without a name can still be said.
    /// </summary>
    static string NameOf(List<JObject> members, string user) => members.Find(one => one.Get("user", "") == user)?.Get("name", "") ?? "";

    /// <summary>What one could say about it, what hurts first.</summary>
    static IEnumerable<Remark> Remarks(Game.IMGamePlayerEvent.Message played)
    {
        var by = played.TurnPlayerSeat;
        // Taken out beforehand, as SwapPlayer below learns from it who was swapped. Null if no
        // prop was used.
        var prop = played.Events.Where(one => one.EventId == (int)GameEventId.UseProp).Select(one => one.EventBody.Unpack<PlayerUseProp>()).FirstOrDefault();
        // False sorts before true, so descending puts the hits first; the sort is stable and
        // leaves the rest in their order. The order matters, since See says the first remark that
        // works.
        foreach (var one in played.Events.OrderByDescending(one => one.EventId is (int)GameEventId.KillByWalk or (int)GameEventId.KillByProp))
            switch ((GameEventId)one.EventId)
            {
                case GameEventId.KillByWalk:
                    // Three remarks for one hit. If a real player is hit by a simulated one,
                    // "knocked" finds no speaker and the hitter may say "knocks"; if neither can
                    // speak, an onlooker may.
                    var hit = one.EventBody.Unpack<PlayerKillByWalk>().BeKillPlayerSeat;
                    yield return new(hit, "knocked", by, 9);
                    yield return new(by, "knocks", hit, 8);
                    yield return new(-1, "saw", hit, 6);
                    break;
                case GameEventId.KillByProp:
                    yield return new(one.EventBody.Unpack<PlayerKillByProp>().BeKillPlayerSeat, "bombed", by, 9);
                    break;
                case GameEventId.StealProp:
                    yield return new(one.EventBody.Unpack<PlayerStealProp>().TargertPlayerSeat, "robbed", by, 8);
                    break;
                case GameEventId.Rollback:
                    yield return new(one.EventBody.Unpack<RollBack>().PlayerSeat, "slipped", by, 8);
                    break;
                // The first target other than the player themselves; -1 if there is none, and then
                // nothing is said about the swap.
                case GameEventId.SwapPlayer when prop != null && prop.TargertPlayerSeat.FirstOrDefault(seat => seat != by, -1) is >= 0 and var other:
                    yield return new(other, "swapped", by, 8);
                    break;
                case GameEventId.Fly:
                    yield return new(by, "flew", -1, 4);
                    break;
                case GameEventId.FinalBack:
                    yield return new(by, "bounced", -1, 8);
                    break;
                case GameEventId.GetPropShow or GameEventId.GetPropHide:
                    yield return new(by, "found", -1, 3);
                    break;
                // Only the lowest and the highest throw are worth a word, and those only two times
                // in ten.
                case GameEventId.RollDiceClick when one.EventBody.Unpack<RollDiceClick>().DiceNumber is var number && (number == 1 || number == 6):
                    yield return new(by, number == 6 ? "six" : "one", -1, 2);
                    break;
            }
        // Comes after the remarks on what the prop did, so it is said only if none of those was.
        // About is -1 if it was aimed at nobody else.
        if (prop != null) yield return new(by, "used", prop.TargertPlayerSeat.FirstOrDefault(seat => seat != by, -1), 6);
        var mine = played.PanoramicInfo.PlayerInfos.FirstOrDefault(one => one.PlayerSeat == by);
        // Somebody who has 0 left is not "nearly" there, hence the lower bound.
        if (mine != null && Board.Left(by, mine.PlayerSpaceId) is > 0 and <= Near) yield return new(-1, "nearly", by, 5);
    }

    /// <summary>
    /// The first entry that matches wins, so the order of the list decides: words with both "sorry"
    /// and "good luck" get "back sorry". If none matches, Sign is null and the answer is false.
    /// </summary>
    protected override async Task<bool> Retort(string user, string words) => given.FirstOrDefault(one => Says(words, one.Signs)).Sign is { } sign && await Say(user, sign);

    /// <summary>Somebody real dreams while it is their turn.</summary>
    public async void Wait(long turn, string user)
    {
        // Others may have reported the same turn already, and a simulated player throws without
        // being urged.
        if (turn == waited || Town.Has(user)) return;
        waited = turn;
        await Tools.Delay(Patience);
        // If they have played, waited is 0 or holds a later turn by now. Of those still dreaming
        // after Patience, one in three is spoken to.
        if (waited != turn || HasEnded || Tools.Random.Next(3) > 0) return;
        await Speak("slow", user);
    }

    /// <summary>Their turn, or the round, is over.</summary>
    public void StopWaiting() => waited = 0;

    /// <summary>One of them says something that belongs to a moment, such as "begins" or "lost".</summary>
    public async Task Speak(string sign, string about, string speaker = null)
    {
        try
        {
            var members = await Members();
            // Whoever it is about doesn't say it, so the slow player or the winner is never chosen
            // to speak of themselves here.
            var here = members.Select(one => one.Get("user", "")).Where(user => Town.Has(user) && user != about).ToList();
            // A speaker who is named must be present and not the one it is about; otherwise nobody
            // takes their place and nothing is said.
            if (speaker != null ? !here.Contains(speaker) : here.Count == 0) return;
            if (await Turn()) await Say(speaker ?? here[Tools.Random.Next(here.Count)], sign, ("name", NameOf(members, about)));
        }
        catch (ServerError e) { Tools.Log.Write("Nobody speaks at the board: " + e.Message); }
    }
}
