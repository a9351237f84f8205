using System.Linq;
using Kivoro.Ludogame.Protobuf.Common;

namespace Host.Server.Play.Boards;

/// <summary>What one is called after a round: whatever stands out most in what one did.</summary>
static class BoardTitles
{
    /// <param name="Link">The seat that the title names; -1 for nobody.</param>
    public readonly record struct Title(StatsTitleId Id, int Link, int Score);

    public static Title Of(BoardRound round, int seat)
    {
        var mine = round.Stats[seat];
        var often = mine.Knocks.GroupBy(other => other).OrderByDescending(other => other.Count()).FirstOrDefault();
        var by = Enumerable.Range(0, Board.Players).Where(other => other != seat).OrderByDescending(other => round.Stats[other].Knocks.Count(one => one == seat)).First();
        var hits = round.Stats[by].Knocks.Count(one => one == seat);
        if (round.Winner == seat && mine.Knocked == 0) return new(StatsTitleId.KilledCntZero, -1, 0);
        if (often?.Count() >= 2) return new(StatsTitleId.KillCntSamePlayer, often.Key, often.Count());
        if (mine.Knocks.Count >= 3) return new(StatsTitleId.KillCntSum, -1, mine.Knocks.Count);
        if (hits >= 2) return new(StatsTitleId.KilledCntSamePlayer, by, hits);
        if (mine.Knocked >= 3) return new(StatsTitleId.KilledCntSum, -1, mine.Knocked);
        if (mine.Bounces >= 2) return new(StatsTitleId.RollbackCntFinalLane, -1, mine.Bounces);
        if (mine.Flights >= 1) return new(StatsTitleId.TacticsFly, -1, mine.Flights);
        if (mine.Sixes >= 3) return new(StatsTitleId.TacticsDiceSix, -1, mine.Sixes);
        if (mine.Used >= 2) return new(StatsTitleId.TacticsUseProp, -1, mine.Used);
        if (mine.Ones >= 3) return new(StatsTitleId.TacticsDiceOne, -1, mine.Ones);
        if (mine.Found >= 2 && mine.Used == 0) return new(StatsTitleId.TacticsGetPropNoUse, -1, mine.Found);
        if (mine.Jumps >= 2) return new(StatsTitleId.TacticsJump, -1, mine.Jumps);
        return mine.Knocks.Count == 0 ? new(StatsTitleId.KillCntZero, -1, 0) : new(StatsTitleId.TacticsMaxStep, -1, mine.Steps);
    }
}
