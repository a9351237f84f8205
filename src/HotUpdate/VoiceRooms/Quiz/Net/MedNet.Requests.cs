/*
 * Sends the quiz's requests to the server. Most go through _CommonHttpPbRequestForMedian, which
 * binds the request to the core's lifetime, shows the tips of the answer and then calls back. Many
 * come in pairs: a plain request that takes the round and hands over the whole answer, and a
 * shorter form that fills in the current round or reduces the answer to a bool, a value or a log
 * line. EndGame and GetGreetingKeys go to the lifetime directly and so show no tips here. RoomId
 * is set when the node is created and emptied when it is destroyed.
 */
using System;
using Google.Protobuf;
using Kivoro.Kivshow.Protobuf.Common;
using Kivoro.Kivshow.Protobuf.GamePanoramic;
using Kivoro.Liveroom.Protobuf.Api.Party.ApiRoomMultiJoin;
using Newtonsoft.Json.Linq;
using RequestMethod = DovFramework.HttpUtility.RequestMethod;
using Greetings = Kivoro.Im.Protobuf.IMGreetingKeysGet;
using Props = Kivoro.Base.Protobuf;
using Show = Kivoro.Kivshow.Protobuf;

namespace VoiceRooms;

// What the quiz asks the server.
public partial class MedNet
{
    const string PlayerLikeUrl = "result/player/like", StartGameUrl = "host/start/game", PlayerAnswerQuestionUrl = "player/answer/question", PlayerSkipDiscussionUrl = "player/skip/discussion",
        TurnPlayerDislikeOrLikeUrl = "turn/player/like/dislike", GameResourcesConfigUrl = "game/kivshow/game/resources/config", APIPlayerUpdatePlacardPropUrl = "game/kivchat/update/placard/prop",
        GameRoundResult = "game/kivshow/game/round/result", AddRobotUrl = "liveroom/api/v2/room/robot/join", GetGreetingKeysUrl = "kivoro-im-hub/api/v2/greeting_keys/get",
        EndGameUrl = "test/host/settlement";

    const int QuizRoom = 3, GreetingScene = 3;

    /// <summary>
    /// Sent to the server as a number, Like as 0 and Dislike as 1, so changing the order changes
    /// the meaning of the request.
    /// </summary>
    public enum LikeType { Like, Dislike }

    /// <summary>Of the quiz that is on; "" after it.</summary>
    public string RoomId { get; private set; } = "";

    /// <summary>
    /// Only the room id is kept; requests that need a game id take it as a parameter or from the
    /// round.
    /// </summary>
    public void SetGameIdAndRoomId(int gameId, string roomId) => RoomId = roomId;

    public void ClearGameIdAndRoomId() => RoomId = "";

    /// <summary>
    /// The tips come before the callback, so a caller need not report a failure to the user again.
    /// The callback may be null; T cannot be inferred then and must be written out, as AddFullRobot
    /// does. Requests go by Tcp unless the caller asks for Http.
    /// </summary>
    void _CommonHttpPbRequestForMedian<T>(string path, IMessage requestPb, Action<Answer<T>> then, RequestMethod requestMethod = RequestMethod.Tcp) where T : class, IMessage, new() =>
        core.Life.Ask<T>(path, requestPb, answer =>
        {
            UIManager.Instance.ShowTips(answer);
            then?.Invoke(answer);
        }, ServerFamily.QuizShow, requestMethod);

    /// <summary>Nobody waits for the answer; the log tells whether it came.</summary>
    static Action<Answer<T>> Tell<T>(Func<string> good, Func<string> bad) => answer => YLog.Med(answer.IsGood ? good() : bad());

    /// <summary>
    /// Zero until the first panoramic info has come. It is read afresh at each use, so it moves on
    /// with the round.
    /// </summary>
    long Turn => _panoramicInfo?.RoomRound.TurnId ?? 0;

    public void GameResourcesConfig(int gameId, Action<Answer<Show.APIGameResourcesConfig.Response>> then) =>
        _CommonHttpPbRequestForMedian(GameResourcesConfigUrl, new Show.APIGameResourcesConfig.Request { GameId = gameId }, then, RequestMethod.Http);

    public void StartNewRound(RoomRoundInfo roomRoundInfo, Action<Answer<Show.APIHostStartGame.Response>> then) =>
        _CommonHttpPbRequestForMedian(StartGameUrl, new Show.APIHostStartGame.Request { RoomRound = roomRoundInfo }, then);

    /// <summary>
    /// OnComplete gets false for any answer that is not good, without the reason; use StartNewRound
    /// when the answer itself is needed.
    /// </summary>
    public void RequestStartGame(RoomRoundInfo info, Action<bool> OnComplete) => StartNewRound(info, answer => OnComplete?.Invoke(answer.IsGood));

    public void PlayerAnswerQuestion(RoomRoundInfo roomRoundInfo, bool giveUp, string score, bool submit, Action<Answer<Show.APIPlayerAnswerQuestion.Response>> then) =>
        _CommonHttpPbRequestForMedian(PlayerAnswerQuestionUrl, new Show.APIPlayerAnswerQuestion.Request { RoomRound = roomRoundInfo, GiveUp = giveUp, Score = score, Submit = submit }, then);

    /// <param name="submit">Else it is what has been typed so far.</param>
    public void SendAnswer(string answerNum, bool giveUp, bool submit)
    {
        // Giving up sends an empty score, even if a number had been typed. Otherwise answerNum
        // must not be null, since protobuf string fields refuse null.
        string score = giveUp ? "" : answerNum;
        // Taken before sending, so that the log names the turn the answer was for. An answer sent
        // in turn 4 whose reply arrives in turn 5 is still logged as turn 4.
        long turn = Turn;
        PlayerAnswerQuestion(Round, giveUp, score, submit, Tell<Show.APIPlayerAnswerQuestion.Response>(() => $"发送答案成功，第 {turn} 回合，答案内容：{score}", () => $"发送答案失败 第 {turn} 回合"));
    }

    public void PlayerSkipDiscussion(RoomRoundInfo roomRoundInfo, Action<Answer<Show.APIPlayerSkipDiscussion.Response>> then) =>
        _CommonHttpPbRequestForMedian(PlayerSkipDiscussionUrl, new Show.APIPlayerSkipDiscussion.Request { RoomRound = roomRoundInfo }, then);

    /// <summary>
    /// Unlike in SendAnswer, Turn is read when the reply arrives, so the log may name a later turn
    /// than the one that was skipped.
    /// </summary>
    public void SkipTalk() => PlayerSkipDiscussion(Round, Tell<Show.APIPlayerSkipDiscussion.Response>(() => $"跳过讨论成功，第 {Turn} 回合", () => $"跳过讨论失败 第 {Turn} 回合"));

    public void TurnPlayerDislikeOrLike(RoomRoundInfo roomRoundInfo, TurnPlayerLikeMode nLikeType, string beActionPlayerUid, Action<Answer<Show.APITurnPlayerLikeDislike.Response>> then) => _CommonHttpPbRequestForMedian(
        TurnPlayerDislikeOrLikeUrl, new Show.APITurnPlayerLikeDislike.Request { RoomRound = roomRoundInfo, TurnPlayerLikeMode = (int)nLikeType, BeActionPlayerUid = beActionPlayerUid }, then);

    public void SendLikeOrTrample(bool isLike, int nBeAttackSeatIndex)
    {
        // The caller knows only the seat, while the server wants a uid. An empty seat is logged
        // and nothing is sent.
        if (core.CharacterMgr.GetPlayerFromSeat(nBeAttackSeatIndex) is not { } player)
        {
            YLog.Med($"发送点赞/踩失败，座位号 {nBeAttackSeatIndex} 的玩家不存在");
            return;
        }
        var mode = isLike ? TurnPlayerLikeMode.LikePlayer : TurnPlayerLikeMode.DislikePlayer;
        // The uid is read now, so the request is about whoever sits there at this moment, even if
        // the seat changes hands before the reply.
        TurnPlayerDislikeOrLike(Round, mode, player.Uid, Tell<Show.APITurnPlayerLikeDislike.Response>(() => Told("成功"), () => Told("失败!!")));

        // Shared by both outcomes; the mode and seat are those of the call, but the turn is the
        // one at the time of the reply.
        string Told(string how) => $"发送点赞/踩 {how} 第 {Turn} 回合，点赞/踩类型：{mode}，被操作者座位号：{nBeAttackSeatIndex}";
    }

    /// <summary>
    /// This is for the result of a finished round and sends a LikeType. Likes during a turn go
    /// through TurnPlayerDislikeOrLike, which has a mode enum of its own; the two must not be
    /// mixed.
    /// </summary>
    public void PlayerLike(string beLikeUid, LikeType likeType, RoomRoundInfo roomRoundInfo, Action<Answer<Show.APIGameRoundResultPlayerLike.Response>> then) =>
        _CommonHttpPbRequestForMedian(PlayerLikeUrl, new Show.APIGameRoundResultPlayerLike.Request { RoomRound = roomRoundInfo, BeLikeUid = beLikeUid, LikeMode = (int)likeType }, then);

    /// <summary>After the round.</summary>
    public void RequestPlayerLike(string beLikeUid, LikeType likeType, RoomRoundInfo roomRoundInfo, Action<bool> OnComplete) =>
        PlayerLike(beLikeUid, likeType, roomRoundInfo, answer => OnComplete?.Invoke(answer.IsGood));

    /// <summary>
    /// Takes the ids apart from any round object, so a result can be asked for by its round id
    /// alone. RequestGameRoundResult fills them from a RoomRoundInfo.
    /// </summary>
    public void QueryGameRoundResult(int gameId, string roomId, string roundId, Action<Answer<Show.APIGameRoundResult.Response>> then) =>
        _CommonHttpPbRequestForMedian(GameRoundResult, new Show.APIGameRoundResult.Request { GameId = gameId, RoomId = roomId, RoundId = roundId }, then);

    /// <param name="OnComplete">Gets null when there is none.</param>
    public void RequestGameRoundResult(RoomRoundInfo roomRoundInfo, Action<Show.APIGameRoundResult.Response> OnComplete) =>
        QueryGameRoundResult(roomRoundInfo.GameId, roomRoundInfo.RoomId, roomRoundInfo.RoundId, answer => OnComplete?.Invoke(answer.IsGood ? answer.Value : null));

    /// <summary>
    /// Null arguments become empty strings, because protobuf string fields throw on null. The
    /// current round supplies game and room, and nobody is called back; only the tips show a
    /// failure.
    /// </summary>
    public void RequestPlayerUpdatePlacardProp(string assetId, string imgUrl) => _CommonHttpPbRequestForMedian<Props.APIPlayerUpdatePlacardProp.Response>(APIPlayerUpdatePlacardPropUrl,
        new Props.APIPlayerUpdatePlacardProp.Request { GameId = Round.GameId, RoomId = Round.RoomId, PlacardProp = new() { PlacardAssetId = assetId ?? "", PlacardImgUrl = imgUrl ?? "" } }, null, RequestMethod.Http);

    /// <summary>Somebody comes for each free place.</summary>
    public void AddFullRobot()
    {
        // Outside the quiz RoomId is empty, so this logs an error and sends nothing.
        if (RoomId != "")
            _CommonHttpPbRequestForMedian<Response>(AddRobotUrl, new Request { RoomId = RoomId, RoomType = QuizRoom, RoomBizType = QuizRoom }, null, RequestMethod.Http);
        else
            YLog.Error("AddFullRobot roomId is null");
    }

    /// <summary>For whoever works on the result: the round is over now, as it stands.</summary>
    public void EndGame() => core.Life.Ask<JObject>(EndGameUrl, new { roomId = RoomId, uid = DataManager.GetMyUid() }, static answer => YLog.Med($"EndGame result: {answer.IsGood}"));

    public void GetGreetingKeys() => core.Life.Fetch<Greetings.Response>(GetGreetingKeysUrl, new Greetings.Request { Scene = GreetingScene }, answer =>
    {
        // The keys are replaced only by a good answer that has a value, so a failure leaves the
        // earlier ones in place. An answer marked IsUnknown is passed over without an error in the
        // log.
        if (answer is { IsGood: true, Value: not null })
            core.DataMgr.GreetingKeys = [.. answer.Value.Keys];
        else if (!answer.IsUnknown)
            YLog.Error("MedNet.GetGreetingKeys: GetGreetingKeys failed!");
    });
}
