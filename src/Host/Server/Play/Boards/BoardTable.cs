using System.Collections.Generic;
using System.Linq;

namespace Host.Server.Play.Boards;

/// <summary>What a room of the board game knows beside its people: whether it waits or plays, and the round.</summary>
public sealed class BoardTable
{
    public const int Playing = 0, Preparing = 1, Matching = 2;

    public int Status { get; set; } = Preparing;

    /// <summary>Somebody looked for others, instead of inviting them.</summary>
    public bool IsMatched { get; set; }

    public int Rounds { get; set; }

    /// <summary>Another round begins as soon as all who are still here are ready.</summary>
    public bool IsAgain { get; set; }

    public string RoundId { get; set; } = "";

    public long TurnId { get; set; }

    public BoardRound Round { get; set; }

    /// <summary>Who sits where, from the round's beginning to its end, also after they left.</summary>
    public string[] Players { get; set; } = [];

    /// <summary>How often one let the time run out; from the second time on one's pawn goes by itself.</summary>
    public int[] Missed { get; set; } = new int[Board.Players];

    /// <summary>What each chose before the first turn; 0 for nothing yet.</summary>
    public int[] Chosen { get; set; } = new int[Board.Players];

    public int[] Offered { get; set; } = [];

    public Dictionary<string, List<string>> Likes { get; set; } = [];

    public bool IsChoosing => Round is { Winner: < 0 } && Offered.Length > 0 && Chosen.Contains(0);

    public int SeatOf(string user) => System.Array.IndexOf(Players, user);
}
