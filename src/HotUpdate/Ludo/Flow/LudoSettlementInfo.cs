/*
 * Keeps the turn and the result of a round and reads the result's parts from it; after Dispose
 * they are null again.
 */
using System;
using System.Collections.Generic;
using Google.Protobuf.Collections;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Kivoro.Ludogame.Protobuf.GameRoundResult;

namespace KivoroGame;

/// <summary>How a round ended, in parts; each is null before it has.</summary>
public class LudoSettlementInfo : IDisposable
{
    public RoomTurnInfo RoomTurnInfo { get; set; }
    public GameRoundResultInfo GameRoundResultInfo { get; set; }

    /// <summary>
    /// A new list at each read, so changing it leaves the result as it is.
    /// </summary>
    public List<PlayerRoundResult> PlayerRoundResults => GameRoundResultInfo == null ? null : [.. GameRoundResultInfo.PlayerRoundResults];
    public List<PlayerGameStatsTitle> PlayerGameStatsTitles => GameRoundResultInfo == null ? null : [.. GameRoundResultInfo.PlayerGameStatsTitles];
    /// <summary>
    /// The result's own map and not a copy, unlike the lists.
    /// </summary>
    public MapField<string, PlayerLike> PlayerLikeDic => GameRoundResultInfo?.PlayerLikeMap;
    public List<EpicMoment> EpicMoments => GameRoundResultInfo == null ? null : [.. GameRoundResultInfo.EpicMoments];

    public void Dispose() => (RoomTurnInfo, GameRoundResultInfo) = (null, null);
}
