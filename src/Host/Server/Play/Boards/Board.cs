using System.Collections.Generic;
using System.Linq;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;

namespace Host.Server.Play.Boards;

/// <summary>
/// The board: a ring of 36 spaces, on which each colour starts at a place of its own, goes round once and turns off into its lane to the
/// common end. A pawn that stops on its colour jumps on; from one space of each colour it flies.
/// </summary>
public static class Board
{
    public const int Players = 4, Ring = 36, Lane = 5, End = 10000, Jump = 4, Flight = 8;
    const int Apart = Ring / Players, TurnOff = 35, FlyFrom = 13, Nothing = -1;

    public static int StartOf(int seat) => End + 1 + seat;

    public static bool IsStart(int space) => space > End;

    public static bool IsRing(int space) => space is > 0 and <= Ring;

    public static bool IsLane(int space) => space is > Ring and < End;

    static int Round(int space) => (space - 1 + 2 * Ring) % Ring + 1;

    static int ColourOf(int space) => (space - 1) % Players;

    /// <summary>Where the pawns of a colour leave the ring.</summary>
    static int TurnOffOf(int seat) => Round(TurnOff + seat * Apart);

    static bool IsFlight(int space) => Enumerable.Range(0, Players).Any(seat => space == Round(FlyFrom + seat * Apart));

    /// <summary>The last space of a colour before its lane: nobody jumps past it.</summary>
    static bool IsLast(int space) => Enumerable.Range(0, Players).Any(seat => space == Round(TurnOffOf(seat) - 2));

    /// <summary>The next space on this colour's way; the end has none.</summary>
    public static int Next(int seat, int space) =>
        space == End ? 0
        : IsStart(space) ? Round(1 + (space - End - 1) * Apart)
        : IsLane(space) ? space % 100 < Lane ? space + 1 : End
        : space == TurnOffOf(seat) ? (seat + 1) * 100 + 1
        : Round(space + 1);

    public static int Before(int seat, int space) =>
        space == End ? (seat + 1) * 100 + Lane
        : IsLane(space) ? space % 100 > 1 ? space - 1 : TurnOffOf(seat)
        : Round(space - 1);

    /// <summary>How many spaces are still to go.</summary>
    public static int Left(int seat, int space)
    {
        var left = 0;
        for (; space != End; space = Next(seat, space)) left++;
        return left;
    }

    /// <summary>Where a pawn of this colour goes on to that has stopped here; 0 for nowhere.</summary>
    public static int Onward(int seat, int space, out bool flies)
    {
        flies = IsRing(space) && IsFlight(space);
        return !IsRing(space) || ColourOf(space) != seat || IsLast(space) ? 0 : Round(space + (flies ? Flight : Jump));
    }

    /// <summary>As the 3D part reads it.</summary>
    public static IEnumerable<LogicBoardSpace> Describe()
    {
        yield return Space(End, GameBoardSpaceType.SpaceFinish, Nothing, 0, Nothing);
        for (var seat = 0; seat < Players; seat++) yield return Space(StartOf(seat), GameBoardSpaceType.SpaceBorn, seat, Next(seat, StartOf(seat)), Nothing);
        for (var space = 1; space <= Ring; space++)
        {
            var colour = ColourOf(space);
            var described = Space(space, IsFlight(space) ? GameBoardSpaceType.SpaceFly : GameBoardSpaceType.SpaceNormal, colour, Round(space + 1), (int)GameBoardLaneType.Circle);
            described.NextFlyId = IsLast(space) ? 0 : Round(space + (IsFlight(space) ? Flight : Jump));
            for (var seat = 0; seat < Players; seat++)
                if (space == TurnOffOf(seat)) (described.NextFinalId, described.TurnColor) = (Next(seat, space), seat);
            yield return described;
        }
        for (var seat = 0; seat < Players; seat++)
            for (var step = 1; step <= Lane; step++)
                yield return Space((seat + 1) * 100 + step, GameBoardSpaceType.SpaceNormal, seat, Next(seat, (seat + 1) * 100 + step), (int)GameBoardLaneType.Final);
    }

    static LogicBoardSpace Space(int id, GameBoardSpaceType type, int colour, int next, int lane) =>
        new() { SpaceId = id, SpaceType = (int)type, SpaceColor = colour, NextCircleId = next, LaneType = lane, TurnColor = Nothing };
}
