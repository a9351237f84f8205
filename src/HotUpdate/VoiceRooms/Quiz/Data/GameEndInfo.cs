/*
 * Turns the end of a quiz that ran without the real server into the shape that a round's result
 * has otherwise. Of takes the players' scores, seats and names from the MedGameEnd, picks the
 * winner, and lists for each matched pair the two seats and its count.
 */
using System.Collections.Generic;
using System.Linq;
using Kivoro.Base.Protobuf;
using Kivoro.Kivshow.Protobuf.GamePanoramic;
using Kivoro.Kivshow.Protobuf.GameRoundResult;
using Kivoro.Kivshow.Protobuf.GameTurn;
using Kivoro.Medgame.Protobuf.MedGameInfo;

namespace VoiceRooms;

/// <summary>A round that is over.</summary>
public class GameEndInfo
{
    public RoomRoundInfo roomRound;
    public List<TurnPlayerAnswer> lastTurnPlayerAnswers = [];
    public GameRoundResultInfo gameRoundResultInfo;
    public List<UserInfo> userInfo = [];
    public List<PlayerResultAITag> playerResultAITags = [];

    /// <summary>Of a quiz without the real server: whoever has most has won, of equals the later one.</summary>
    public static GameEndInfo Of(MedGameEnd end)
    {
        var players = end.GameInfo.PlayerInfo;
        // OrderBy keeps equals in their order, so scores 3, 5, 5 leave the third player last.
        // Without players the winner is null and the lists built from them stay empty.
        string winner = players.OrderBy(static one => one.Score).LastOrDefault()?.Uid;
        var info = new GameEndInfo { roomRound = new(), gameRoundResultInfo = new(), userInfo = [.. players.Select(static one => new UserInfo { Uid = one.Uid, NickName = one.Name })] };
        info.gameRoundResultInfo.PlayerResultInfos.AddRange(players.Select(one => new PlayerResultInfo { PlayerUid = one.Uid, PlayerSeat = one.Seat, Winner = one.Uid == winner, QuitMidway = one.IsDisconnect }));
        foreach (var pair in end.LHePaiData)
            info.gameRoundResultInfo.RoundInSyncPlayerInfos.Add(new RoundInSyncPlayerInfo { PlayerSeats = { SeatOf(pair.UidMatch1), SeatOf(pair.UidMatch2) }, InSyncCount = pair.Count });
        return info;

        // Both ids of a pair must belong to players of this game: First throws for an unknown one.
        int SeatOf(string uid) => players.First(one => one.Uid == uid).Seat;
    }
}
