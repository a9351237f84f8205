/*
 * Supplies the spaces from which LdMap builds the board. Init fills boardSpaces with the usual
 * board through InitSim, and InitBoard replaces it when the server's environment info names
 * spaces, so InitBoard has to come after Init. An empty list from the server changes nothing.
 */
using System.Collections.Generic;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;

namespace KivoroGame;

// The spaces by which the board is built: the server's, or those of the usual board.
public partial class LdNetMgr
{
    const int Ring = 36, Lane = 5, End = 10000, PerArm = Ring / LdCore.Seats;

    public List<LogicBoardSpace> boardSpaces { get; private set; } = [];

    public void InitBoard()
    {
        if (Core.LudoMdu.Model.LudoEnvironmentInfo.GameBoard.LogicBoardSpaces is { Count: > 0 } told)
            boardSpaces = [.. told];
    }

    void InitSim() => boardSpaces = [.. Spaces()];

    public static IEnumerable<LogicBoardSpace> Spaces()
    {
        // NextCircleId stays 0 here, an id that this board lacks, and so the way ends.
        yield return new() { SpaceId = End, SpaceType = (int)GameBoardSpaceType.SpaceFinish, SpaceColor = -1, TurnColor = -1, LaneType = -1 };
        for (int seat = 0; seat < LdCore.Seats; seat++)
        {
            yield return new() { SpaceId = End + 1 + seat, SpaceColor = seat, NextCircleId = 1 + seat * PerArm, TurnColor = -1, LaneType = -1 };
            for (int step = 1; step <= Lane; step++)
                yield return new() { SpaceId = (seat + 1) * 100 + step, SpaceType = 1, SpaceColor = seat, NextCircleId = step == Lane ? End : (seat + 1) * 100 + step + 1, TurnColor = -1, LaneType = 1 };
        }
        for (int id = 1; id <= Ring; id++)
        {
            // With four seats PerArm is 9: space 8 turns to 201 in seat 1's lane, and 35 to 101,
            // since 36 / 9 % 4 is 0. Space 4 flies to 12, space 1 jumps to 5, and 36 is followed
            // by 1.
            bool flies = id % PerArm == 4, turns = id % PerArm == 8;
            int seat = turns ? (id + 1) / PerArm % LdCore.Seats : -1;
            yield return new()
            {
                SpaceId = id, SpaceType = flies ? 2 : 1, SpaceColor = (id - 1) % LdCore.Seats, NextCircleId = id % Ring + 1, NextFlyId = id % PerArm == 6 ? 0 : (id + (flies ? 7 : 3)) % Ring + 1, TurnColor = seat,
                NextFinalId = turns ? (seat + 1) * 100 + 1 : 0,
            };
        }
    }
}
