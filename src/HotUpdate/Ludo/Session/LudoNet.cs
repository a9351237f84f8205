/*
 * Sends the board game's requests and hands the answers to callbacks. Ask is the common way for
 * instance methods: it shows the reason for a failure and then calls back in any case. Methods
 * that go to Life directly show nothing by themselves, or choose what to show, as Roll does. Fetch
 * serves the data that is needed sooner or later, Ask the single actions. Most callers get only a
 * yes or no, while the greeting words go straight into the model.
 */
using System;
using System.Collections.Generic;
using App.Data.Models;
using Google.Protobuf;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Newtonsoft.Json.Linq;
using Code = Kivoro.Base.Protobuf.Code;
using Greetings = Kivoro.Im.Protobuf.IMGreetingKeysGet;
using Ludo = Kivoro.Ludogame.Protobuf;
using Match = Kivoro.Matching.Protobuf;

namespace KivoroGame;

/// <summary>What the board game asks its servers for. Whoever is refused reads why.</summary>
public class LudoNet(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    const string NoNetwork = "global_networkerrorpage_network_popup_error";

    /// <summary>
    /// The game/ludo paths are asked of ServerFamily.BoardGame, which is Ask's default, and the
    /// matching-game paths of ServerFamily.Common, which their methods have to name.
    /// </summary>
    const string GamePlayerRollUrl = "game/ludo/player/roll/dice", GamePlayerUsePropUrl = "game/ludo/player/use/prop", GamePlayerLikeUrl = "game/ludo/result/player/like",
        GetGameResourceConfigUrl = "game/ludo/resources/config", GetGameRoundResultUrl = "game/ludo/game/round/result", GetPlayingGameRoomUrl = "game/ludo/playing/game/room",
        PreparePropUrl = "game/ludo/player/chose/prop", SinglePlayerStartMatchUrl = "matching-game/api/v2/match/game/start",
        MatchingAcceptRobotUrl = "matching-game/api/v2/match/game/accept_robot", MatchingAcceptGlobalUrl = "matching-game/api/v2/match/game/accept_global",
        MatchingCancelUrl = "matching-game/api/v2/match/game/cancel", GetGameChatAssetUrl = "api/proxy/economy-go/asset/getgamechatasset", GetUserContentDataUrl = "api/proxy/data/personal",
        GetUserInfoUrl = "/user/user/info/profile", GetGreetingKeysUrl = "kivoro-im-hub/api/v2/greeting_keys/get";

    /// <summary>
    /// Values for the scene field of two different requests: FromBoardGame goes with the greeting
    /// words, FromRoom with somebody's personal data.
    /// </summary>
    const int FromBoardGame = 2, FromRoom = 1;

    /// <summary>
    /// The callback runs after good and bad answers alike, so it has to look at IsGood itself. It
    /// may be null if nobody waits for the outcome.
    /// </summary>
    public void Ask<T>(string path, IMessage request, Action<Answer<T>> then = null, ServerFamily family = ServerFamily.BoardGame) where T : class, IMessage, new() =>
        Life.Ask<T>(path, request, answer =>
        {
            // An unknown answer gets the network text and its error code isn't read; only a known
            // refusal is translated by WhyNot.
            if (!answer.IsGood)
                UIManager.Instance.ShowReason(answer.Error.tips, answer.IsUnknown ? NoNetwork : WhyNot((Code)(int)answer.Error.code));
            then?.Invoke(answer);
        }, family);

    /// <summary>
    /// Gives the key of a text, not the text. A room that is matching and one that has started
    /// share a key, and a code that isn't listed gets the general server error.
    /// </summary>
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
        SinglePlayerStartMatchUrl, new Match.ApiMatchGameStart.Request { GameId = LudoGameConst.LudoGameId, RoomId = room ?? "", AppGameResourcesVersion = LudoMdu.Model.LudoEnvironmentInfo?.GameResourcesVersion ?? 0 }, a => then(a.IsGood), ServerFamily.Common);

    /// <summary>Strangers may come, too.</summary>
    public void AcceptGlobal(string room) =>
        Ask<Match.ApiMatchGameAcceptGlobal.Response>(MatchingAcceptGlobalUrl, new Match.ApiMatchGameAcceptGlobal.Request { GameId = LudoGameConst.LudoGameId, RoomId = room }, null, ServerFamily.Common);

    /// <summary>
    /// Sends only the room and the game. No callback is given, so a failure shows its reason and
    /// success shows nothing here.
    /// </summary>
    public void AcceptRobot(string room) =>
        Ask<Match.ApiMatchGameAcceptRobot.Response>(MatchingAcceptRobotUrl, new Match.ApiMatchGameAcceptRobot.Request { GameId = LudoGameConst.LudoGameId, RoomId = room }, null, ServerFamily.Common);

    /// <summary>Nobody else is looked for any more.</summary>
    public void MatchingCancel() => Ask<Match.ApiMatchGameCancel.Response>(MatchingCancelUrl, new Match.ApiMatchGameCancel.Request { GameId = LudoGameConst.LudoGameId }, null, ServerFamily.Common);

    /// <summary>What one's avatar can do for the others. It is asked for until it is known.</summary>
    public static void GetGameChatAsset(Lifetime life, Action<Answer<CommonAnimAssetListMsg>> then) =>
        life.Fetch(GetGameChatAssetUrl, new { last_id = 0, economic_entrance_switch = "off", vip_entrance_switch = "off" }, then);

    /// <summary>What somebody shows of themselves.</summary>
    public void GetUserContentData(string uid, Action<JObject> then) => Life.Fetch<JObject>(GetUserContentDataUrl, new { target_userid = uid, scene = FromRoom }, answer => IfThere(answer, then), byPost: true);

    public void GetUserInfo(string uid, Action<JObject> then) => Life.Fetch<JObject>(GetUserInfoUrl, new { userid = uid }, answer => IfThere(answer, then));

    /// <summary>
    /// Calls back only for a good answer with at least one field. A failure or an empty object ends
    /// in silence, so a caller must not wait for the callback to finish its own work.
    /// </summary>
    static void IfThere(Answer<JObject> answer, Action<JObject> then)
    {
        if (answer is { IsGood: true, Value.Count: > 0 })
            then(answer.Value);
    }

    /// <summary>Words with which one may begin to talk to somebody.</summary>
    public void GetGreetingKeys() => Life.Fetch<Greetings.Response>(GetGreetingKeysUrl, new Greetings.Request { Scene = FromBoardGame }, answer =>
    {
        // The words are copied into a new list. After a failure the old list stays, and only a
        // failure that the server itself reported is logged.
        if (answer is { IsGood: true, Value: not null })
            LudoMdu.Model.GreetingKeys = [.. answer.Value.Keys];
        else if (!answer.IsUnknown)
            YLog.Error("LudoNet.GetGreetingKeys: GetGreetingKeys failed!");
    });

    /// <param name="refused">A throw that comes a moment too late is: then one sees the dice fly anyway.</param>
    public void Roll(RoomTurnInfo turn, RollDiceMode mode, Action refused) => Life.Ask<Ludo.APIPlayerRollDice.Response>(
        GamePlayerRollUrl, new Ludo.APIPlayerRollDice.Request { RoomTurn = turn, Uid = DataManager.GetMyUid(), RollDiceMode = (int)mode }, a =>
        {
            // Goes to Life.Ask instead of Ask, so a refusal by the server shows no text; only an
            // unknown answer does.
            if (a.IsUnknown)
                UIManager.Instance.ShowMessageWithKey(NoNetwork);
            // Called for whatever isn't good, the lost connection included, so the caller can
            // always go on.
            if (!a.IsGood)
                refused();
        }, ServerFamily.BoardGame);

    /// <summary>
    /// Uses the same path as Roll, but the caller names the player and the number, and no mode is
    /// sent.
    /// </summary>
    public void TestRoll(RoomTurnInfo turn, string uid, int number, Action thrown) => Life.Ask<Ludo.APIPlayerRollDice.Response>(
        GamePlayerRollUrl, new Ludo.APIPlayerRollDice.Request { RoomTurn = turn, Uid = uid, DiceNumber = number }, a =>
        {
            // The reverse of Roll: success is reported and failure is not.
            if (a.IsGood)
                thrown();
        }, ServerFamily.BoardGame);

    /// <summary>
    /// The seats are copied into the request; an empty sequence is accepted, null throws.
    /// </summary>
    public void UseProp(RoomTurnInfo turn, int prop, IEnumerable<int> seats, Action refused) => Ask<Ludo.APIPlayerUseProp.Response>(
        GamePlayerUsePropUrl, new Ludo.APIPlayerUseProp.Request { RoomTurn = turn, Uid = DataManager.GetMyUid(), PropId = prop, TargetPlayerSeats = { seats } }, a =>
        {
            // By now Ask has shown the reason; this lets the caller take back what it had already
            // displayed or locked.
            if (!a.IsGood)
                refused();
        });

    /// <summary>
    /// The request holds a list of props, of which this fills in one. The callback gets false for a
    /// refusal and for a lost connection alike.
    /// </summary>
    public void RequestPrepareProp(RoomTurnInfo turn, int prop, Action<bool> then) =>
        Ask<Ludo.APIPlayerChoseProp.Response>(PreparePropUrl, new Ludo.APIPlayerChoseProp.Request { RoomTurn = turn, ChosePropIds = { prop } }, a => then(a.IsGood));

    /// <param name="turn">The round's last one.</param>
    public void Like(RoomTurnInfo turn, string uid, bool isLike, Action<bool> then) => Ask<Ludo.APIGameRoundResultPlayerLike.Response>(
        GamePlayerLikeUrl, new Ludo.APIGameRoundResultPlayerLike.Request { RoomTurn = turn, Uid = DataManager.GetMyUid(), BeLikeUid = uid, LikeMode = (int)(isLike ? LikeMode.Like : LikeMode.Cancel) },
        a => then(a.IsGood));
}
