using System;
using Google.Protobuf;
using Kivoro.Kivshow.Protobuf.Common;
using Kivoro.Kivshow.Protobuf.GamePanoramic;
using Kivoro.Liveroom.Protobuf.Api.Party.ApiRoomMultiJoin;
using Newtonsoft.Json.Linq;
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

    public enum LikeType { Like, Dislike }

    void _CommonHttpPbRequestForMedian<T>(string path, IMessage requestPb, Action<Answer<T>> then = null) where T : class, IMessage, new() =>
        core.Life.Ask<T>(path, requestPb, answer => then?.Invoke(answer), ServerFamily.QuizShow);

    /// <summary>Nobody waits for the answer; the log tells whether it came.</summary>
    void Tell<T>(string path, IMessage requestPb, Func<string> good, Func<string> bad) where T : class, IMessage, new() =>
        _CommonHttpPbRequestForMedian<T>(path, requestPb, answer => YLog.Med(answer.IsGood ? good() : bad()));

    long Turn => _panoramicInfo?.RoomRound.TurnId ?? 0;

    public void GameResourcesConfig(int gameId, Action<Answer<Show.APIGameResourcesConfig.Response>> then) =>
        _CommonHttpPbRequestForMedian(GameResourcesConfigUrl, new Show.APIGameResourcesConfig.Request { GameId = gameId }, then);

    public void RequestStartGame(RoomRoundInfo info, Action<bool> OnComplete) =>
        _CommonHttpPbRequestForMedian<Show.APIHostStartGame.Response>(StartGameUrl, new Show.APIHostStartGame.Request { RoomRound = info }, answer => OnComplete?.Invoke(answer.IsGood));

    /// <param name="submit">Else it is what has been typed so far.</param>
    public void SendAnswer(string answerNum, bool giveUp, bool submit)
    {
        string score = giveUp ? "" : answerNum;
        long turn = Turn;
        Tell<Show.APIPlayerAnswerQuestion.Response>(PlayerAnswerQuestionUrl, new Show.APIPlayerAnswerQuestion.Request { RoomRound = Round, GiveUp = giveUp, Score = score, Submit = submit },
            () => $"发送答案成功，第 {turn} 回合，答案内容：{score}", () => $"发送答案失败 第 {turn} 回合");
    }

    public void SkipTalk() => Tell<Show.APIPlayerSkipDiscussion.Response>(PlayerSkipDiscussionUrl, new Show.APIPlayerSkipDiscussion.Request { RoomRound = Round },
        () => $"跳过讨论成功，第 {Turn} 回合", () => $"跳过讨论失败 第 {Turn} 回合");

    public void SendLikeOrTrample(bool isLike, int nBeAttackSeatIndex)
    {
        if (core.CharacterMgr.GetPlayerFromSeat(nBeAttackSeatIndex) is not { } player)
        {
            YLog.Med($"发送点赞/踩失败，座位号 {nBeAttackSeatIndex} 的玩家不存在");
            return;
        }
        var mode = isLike ? TurnPlayerLikeMode.LikePlayer : TurnPlayerLikeMode.DislikePlayer;
        Tell<Show.APITurnPlayerLikeDislike.Response>(TurnPlayerDislikeOrLikeUrl, new Show.APITurnPlayerLikeDislike.Request { RoomRound = Round, TurnPlayerLikeMode = (int)mode, BeActionPlayerUid = player.Uid },
            () => Told("成功"), () => Told("失败!!"));

        string Told(string how) => $"发送点赞/踩 {how} 第 {Turn} 回合，点赞/踩类型：{mode}，被操作者座位号：{nBeAttackSeatIndex}";
    }

    /// <summary>After the round.</summary>
    public void RequestPlayerLike(string beLikeUid, LikeType likeType, RoomRoundInfo roomRoundInfo, Action<bool> OnComplete) => _CommonHttpPbRequestForMedian<Show.APIGameRoundResultPlayerLike.Response>(
        PlayerLikeUrl, new Show.APIGameRoundResultPlayerLike.Request { RoomRound = roomRoundInfo, BeLikeUid = beLikeUid, LikeMode = (int)likeType }, answer => OnComplete?.Invoke(answer.IsGood));

    /// <param name="OnComplete">Gets null when there is none.</param>
    public void RequestGameRoundResult(RoomRoundInfo roomRoundInfo, Action<Show.APIGameRoundResult.Response> OnComplete) => _CommonHttpPbRequestForMedian<Show.APIGameRoundResult.Response>(
        GameRoundResult, new Show.APIGameRoundResult.Request { GameId = roomRoundInfo.GameId, RoomId = roomRoundInfo.RoomId, RoundId = roomRoundInfo.RoundId }, answer => OnComplete?.Invoke(answer.IsGood ? answer.Value : null));

    public void RequestPlayerUpdatePlacardProp(string assetId, string imgUrl) => _CommonHttpPbRequestForMedian<Props.APIPlayerUpdatePlacardProp.Response>(APIPlayerUpdatePlacardPropUrl,
        new Props.APIPlayerUpdatePlacardProp.Request { GameId = Round.GameId, RoomId = Round.RoomId, PlacardProp = new() { PlacardAssetId = assetId ?? "", PlacardImgUrl = imgUrl ?? "" } });

    /// <summary>Somebody comes for each free place.</summary>
    public void AddFullRobot()
    {
        if (core.MedNode?.Mdu?.Model.CurrentRoomId is { Length: > 0 } room)
            _CommonHttpPbRequestForMedian<Response>(AddRobotUrl, new Request { RoomId = room, RoomType = QuizRoom, RoomBizType = QuizRoom });
        else
            YLog.Error("AddFullRobot roomId is null");
    }

    /// <summary>For whoever works on the result: the round is over now, as it stands.</summary>
    public void EndGame() => core.Life.Ask<JObject>(EndGameUrl, new { roomId = core.MedNode?.Mdu?.Model.CurrentRoomId, uid = DataManager.GetMyUid() }, static answer => YLog.Med($"EndGame result: {answer.IsGood}"));

    public void GetGreetingKeys() => core.Life.Fetch<Greetings.Response>(GetGreetingKeysUrl, new Greetings.Request { Scene = GreetingScene }, answer =>
    {
        if (answer is { IsGood: true, Value: not null })
            core.DataMgr.GreetingKeys = [.. answer.Value.Keys];
        else if (!answer.IsUnknown)
            YLog.Error("MedNet.GetGreetingKeys: GetGreetingKeys failed!");
    });
}
