using System;
using System.Collections.Generic;
using Google.Protobuf;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Code = Kivoro.Base.Protobuf.Code;
using Ludo = Kivoro.Ludogame.Protobuf;
using Match = Kivoro.Matching.Protobuf;

namespace KivoroGame;

/// <summary>What the board game asks its servers for. Whoever is refused reads why.</summary>
public class LudoNet(LudoMdu mdu)
{
    const string NoNetwork = "global_networkerrorpage_network_popup_error";

    const string GamePlayerRollUrl = "game/ludo/player/roll/dice", GamePlayerUsePropUrl = "game/ludo/player/use/prop", GamePlayerLikeUrl = "game/ludo/result/player/like",
        GetGameResourceConfigUrl = "game/ludo/resources/config", GetGameRoundResultUrl = "game/ludo/game/round/result", GetPlayingGameRoomUrl = "game/ludo/playing/game/room",
        PreparePropUrl = "game/ludo/player/chose/prop", SinglePlayerStartMatchUrl = "matching-game/api/v2/match/game/start",
        MatchingAcceptRobotUrl = "matching-game/api/v2/match/game/accept_robot", MatchingAcceptGlobalUrl = "matching-game/api/v2/match/game/accept_global";

    public void Ask<T>(string path, IMessage request, Action<Answer<T>> then = null, ServerFamily family = ServerFamily.BoardGame) where T : class, IMessage, new() =>
        mdu.Life.Ask<T>(path, request, answer =>
        {
            if (!answer.IsGood)
                UIManager.Instance.ShowReason(answer.Error.tips, answer.IsUnknown ? NoNetwork : WhyNot((Code)(int)answer.Error.code));
            then?.Invoke(answer);
        }, family);

    static string WhyNot(Code code) => code switch
    {
        Code.ApiRoomStatusNotExist => "ludo_message_game_toast_over",
        Code.ApiRoomStatusFull => "ludo_message_game_toast_full",
        Code.ApiRoomStatusMatching or Code.ApiRoomStatusGameStarted => "ludo_message_game_toast_ing",
        _ => "global_toast_server_popup_error",
    };

    /// <summary>What the game is made of. It is asked for until it is there.</summary>
    public static void GetGameResourceConfig(Lifetime life, long known, Action<Answer<Ludo.APIGameResourcesConfig.Response>> then) => life.Fetch(
        GetGameResourceConfigUrl, new Ludo.APIGameResourcesConfig.Request { Uid = DataManager.GetMyUid(), GameId = LudoGameConst.LudoGameId, AppGameResourcesVersion = known }, then, ServerFamily.BoardGame);

    /// <summary>The round that one still plays, if there is one. It is asked for until it is known.</summary>
    public static void GetPlayingGameRoom(Lifetime life, Action<Answer<Ludo.APIPlayingGameRoom.Response>> then) => life.Fetch(
        GetPlayingGameRoomUrl, new Ludo.APIPlayingGameRoom.Request { Uid = DataManager.GetMyUid(), GameId = LudoGameConst.LudoGameId }, then, ServerFamily.BoardGame);

    /// <summary>How a round went that ended while one was away.</summary>
    public static void GetGameRoundResult(Lifetime life, string room, string round, Action<Answer<Ludo.APIGameRoundResult.Response>> then) => life.Ask(
        GetGameRoundResultUrl, new Ludo.APIGameRoundResult.Request { Uid = DataManager.GetMyUid(), GameId = LudoGameConst.LudoGameId, RoomId = room ?? "", RoundId = round ?? "" }, then, ServerFamily.BoardGame);

    /// <summary>Into a new room, to which others come.</summary>
    public void SinglePlayerStartMatch(string room, Action<bool> then) => Ask<Match.ApiMatchGameStart.Response>(
        SinglePlayerStartMatchUrl, new Match.ApiMatchGameStart.Request { GameId = LudoGameConst.LudoGameId, RoomId = room ?? "" }, a => then(a.IsGood), ServerFamily.Common);

    /// <summary>Strangers may come, too.</summary>
    public void AcceptGlobal(string room) =>
        Ask<Match.ApiMatchGameAcceptGlobal.Response>(MatchingAcceptGlobalUrl, new Match.ApiMatchGameAcceptGlobal.Request { GameId = LudoGameConst.LudoGameId, RoomId = room }, null, ServerFamily.Common);

    public void AcceptRobot(string room) =>
        Ask<Match.ApiMatchGameAcceptRobot.Response>(MatchingAcceptRobotUrl, new Match.ApiMatchGameAcceptRobot.Request { GameId = LudoGameConst.LudoGameId, RoomId = room }, null, ServerFamily.Common);

    /// <param name="refused">A throw that comes a moment too late is: then one sees the dice fly anyway.</param>
    public void Roll(RoomTurnInfo turn, RollDiceMode mode, Action refused) => mdu.Life.Ask<Ludo.APIPlayerRollDice.Response>(
        GamePlayerRollUrl, new Ludo.APIPlayerRollDice.Request { RoomTurn = turn, Uid = DataManager.GetMyUid(), RollDiceMode = (int)mode }, a =>
        {
            if (a.IsUnknown)
                UIManager.Instance.ShowMessageWithKey(NoNetwork);
            if (!a.IsGood)
                refused();
        }, ServerFamily.BoardGame);

    public void UseProp(RoomTurnInfo turn, int prop, IEnumerable<int> seats, Action refused) => Ask<Ludo.APIPlayerUseProp.Response>(
        GamePlayerUsePropUrl, new Ludo.APIPlayerUseProp.Request { RoomTurn = turn, Uid = DataManager.GetMyUid(), PropId = prop, TargetPlayerSeats = { seats } }, a =>
        {
            if (!a.IsGood)
                refused();
        });

    public void RequestPrepareProp(RoomTurnInfo turn, int prop, Action<bool> then) =>
        Ask<Ludo.APIPlayerChoseProp.Response>(PreparePropUrl, new Ludo.APIPlayerChoseProp.Request { RoomTurn = turn, ChosePropIds = { prop } }, a => then(a.IsGood));

    /// <param name="turn">The round's last one.</param>
    public void Like(RoomTurnInfo turn, string uid, bool isLike, Action<bool> then) => Ask<Ludo.APIGameRoundResultPlayerLike.Response>(
        GamePlayerLikeUrl, new Ludo.APIGameRoundResultPlayerLike.Request { RoomTurn = turn, Uid = DataManager.GetMyUid(), BeLikeUid = uid, LikeMode = (int)(isLike ? LikeMode.Like : LikeMode.Cancel) },
        a => then(a.IsGood));
}
