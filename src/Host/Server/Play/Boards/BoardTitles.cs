/*
 * Gives each seat of a round a title, by weighing its statistics against titles that other seats
 * have taken before it. Of walks through the ranked seats, those with the fewest distinct titles
 * first, and stops at the seat it was asked for. Earned supplies the candidates in order of
 * preference. Nothing is kept between calls: the whole distribution is worked out again for each
 * seat, so the answers fit together only while the round stays unchanged.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Kivoro.Ludogame.Protobuf.Common;

namespace Host.Server.Play.Boards;

/// <summary>What one is called after a round: whatever stands out most in what one did.</summary>
static class BoardTitles
{
    /// <param name="Link">The seat that the title names; -1 for nobody.</param>
    public readonly record struct Title(StatsTitleId Id, int Link, int Score);

    /// <summary>No two are called the same: whoever has little to choose from comes first.</summary>
    public static Title Of(BoardRound round, int seat)
    {
        var taken = new HashSet<StatsTitleId>();
        // Earned can yield one id twice, as with three sixes, hence the count by distinct id.
        // Seats with equal counts keep their order from Ranks, because OrderBy is stable.
        foreach (var one in round.Ranks().OrderBy(one => Earned(round, one).DistinctBy(earned => earned.Id).Count()))
        {
            // When all that a seat earned is taken, the step title serves again.
            var title = Earned(round, one).Where(earned => !taken.Contains(earned.Id)).DefaultIfEmpty(new(StatsTitleId.TacticsMaxStep, -1, round.Stats[one].Steps)).First();
            if (one == seat) return title;
            taken.Add(title.Id);
        }
        throw new ArgumentOutOfRangeException(nameof(seat));
    }

    /// <summary>What stands out most comes first.</summary>
    static IEnumerable<Title> Earned(BoardRound round, int seat)
    {
        var mine = round.Stats[seat];
        // With Knocks of 2, 2, 1 this is the group of seat 2, counted twice; without knocks it is
        // null.
        var often = mine.Knocks.GroupBy(other => other).OrderByDescending(other => other.Count()).FirstOrDefault();
        var by = Enumerable.Range(0, Board.Players).Where(other => other != seat).OrderByDescending(other => round.Stats[other].Knocks.Count(one => one == seat)).First();
        var hits = round.Stats[by].Knocks.Count(one => one == seat);
        if (round.Winner == seat && mine.Knocked == 0) yield return new(StatsTitleId.KilledCntZero, -1, 0);
        if (often?.Count() >= 2) yield return new(StatsTitleId.KillCntSamePlayer, often.Key, often.Count());
        if (mine.Knocks.Count >= 3) yield return new(StatsTitleId.KillCntSum, -1, mine.Knocks.Count);
        if (hits >= 2) yield return new(StatsTitleId.KilledCntSamePlayer, by, hits);
        if (mine.Knocked >= 3) yield return new(StatsTitleId.KilledCntSum, -1, mine.Knocked);
        if (mine.Bounces >= 2) yield return new(StatsTitleId.RollbackCntFinalLane, -1, mine.Bounces);
        if (mine.Flights >= 1) yield return new(StatsTitleId.TacticsFly, -1, mine.Flights);
        if (mine.Sixes >= 3) yield return new(StatsTitleId.TacticsDiceSix, -1, mine.Sixes);
        if (mine.Used >= 2) yield return new(StatsTitleId.TacticsUseProp, -1, mine.Used);
        if (mine.Ones >= 3) yield return new(StatsTitleId.TacticsDiceOne, -1, mine.Ones);
        if (mine.Found >= 2 && mine.Used == 0) yield return new(StatsTitleId.TacticsGetPropNoUse, -1, mine.Found);
        if (mine.Jumps >= 2) yield return new(StatsTitleId.TacticsJump, -1, mine.Jumps);
        if (mine.Knocks.Count == 0) yield return new(StatsTitleId.KillCntZero, -1, 0);
        // Unconditional, so nobody is left without a candidate. The weaker claims below count only
        // once this title is taken: a single six is named only then.
        yield return new(StatsTitleId.TacticsMaxStep, -1, mine.Steps);
        if (mine.Sixes > 0) yield return new(StatsTitleId.TacticsDiceSix, -1, mine.Sixes);
        if (mine.Ones > 0) yield return new(StatsTitleId.TacticsDiceOne, -1, mine.Ones);
        if (mine.Jumps > 0) yield return new(StatsTitleId.TacticsJump, -1, mine.Jumps);
    }
}
