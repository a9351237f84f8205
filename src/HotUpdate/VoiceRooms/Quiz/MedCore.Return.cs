/*
 * Brings the quiz to the point a room message describes. Reconnection sets up the scene from the
 * start and then enters the phase in the message. CatchUp works on a game already running: it
 * keeps a phase that still fits and hands anything else to the reconnection state.
 * ShowMissedResult leads to a result that came meanwhile. ShowTalk and SetAnswerState fill in who
 * has skipped, judged or answered.
 */
using System.Collections.Generic;
using System.Linq;
using Kivoro.Kivshow.Protobuf.Common;
using Kivoro.Kivshow.Protobuf.GameTurn;
using Phase = VoiceRooms.MedGameStateMachine.StateType;
using RoomInfo = Kivoro.Kivshow.Protobuf.IMGameRoomInfo;

namespace VoiceRooms;

// Whoever comes into a round, or back, finds it as it stands.
public partial class MedCore
{
    /// <summary>The last seconds of a talk.</summary>
    const int Hurry = 5;

    public void Reconnection(RoomInfo.Message msg)
    {
        Net.Reconnection(msg.PanoramicInfo);
        // No question yet means turn 0.
        TurnId = (int)(msg.TurnQuestion?.TurnId ?? 0);
        VoiceRoomManager?.EnterAnsweringState();
        Messenger.Broadcast(MsgType.MedEnterGame);
        // The map has to exist by now, as it is used without a null check from here on.
        CurMap.SetMapType(MedMap.MapType.None);
        CurMap.ReconnectSetLogo();
        Answers.RegisterAll();
        SoundMgr.PlayBgmByKey("sound_med_bgm0");
        CurMap.CamController.SetCameraState(MedCamController.CameraState.Default);
        QuestionUI.SetActive(true);
        // Phases not listed get only the common setup above.
        switch ((GamePhase)msg.PanoramicInfo.GamePhase)
        {
            case GamePhase.GameStart:
                GameMachine.Enter(Phase.MedGameChooseTopicState);
                UIManager.Instance.CloseUI(UIType.MedRoomPreparePanel);
                break;
            case GamePhase.GameTurnAnsweringQuestion:
                // The last argument is true only if my own answer is still missing.
                RefreshQuetionNet((int)msg.TurnQuestion.TurnId, msg.TurnQuestion.QuestionContent, msg.PlayGetMedianCount, msg.TurnAnsweringCountDown, NeedShowAnswerPanel(msg.TurnPlayerAnswers));
                SetAnswerState(msg.TurnPlayerAnswers);
                break;
            case GamePhase.GameTurnShowPlayerAnswers:
                GameMachine.Enter(Phase.MedGamePublishState, msg.TurnQuestion, msg.TurnPlayerAnswers, msg.Events, true);
                break;
            case GamePhase.GameTurnChat:
                CouldEnterTalk = true;
                ResetEvaluationPanel();
                QuestionUI.SetRound((int)msg.TurnQuestion.TurnId);
                QuestionUI.SetQuestion(msg.TurnQuestion.QuestionContent);
                SetScores(msg.TurnPlayerAnswers);
                // Passes on the countdown from the message, so the talk continues with the time
                // that is left.
                GameMachine.Enter(Phase.MedGameTalkWithState, msg.TurnShowAnswersCountDown);
                ShowTalk(msg);
                // Answers whose seat has no character are passed over.
                foreach (var answer in msg.TurnPlayerAnswers)
                    CharacterMgr.GetPlayerFromSeat(answer.PlayerSeat)?.ShowAnswerNum(answer.Median);
                break;
        }
    }

    /// <summary>The phone was out of reach for a while: what began or ended meanwhile is made up for, and what still goes on goes on.</summary>
    public void CatchUp(RoomInfo.Message msg, bool isSameTurn)
    {
        var now = GameMachine.CurrentStateType;
        // Stands before the check for the ending because the titles may arrive while the ending is
        // playing.
        if (msg.PlayerResultAITags.Count > 0)
            Net.Title(msg.PlayerResultAITags);
        // The ending moves on to the result by itself; entering another state now would cut across
        // it.
        if (Net.IsEnding)
            return;
        // No round is running. A result not seen yet comes first; without one, a game still open
        // here goes back to choosing a topic, and if that is already the state, only the prepare
        // group is shown again.
        if ((GameRoundState)msg.PanoramicInfo.GameRoundState != GameRoundState.PlayIng)
        {
            if (ShowMissedResult(msg))
                return;
            if (IsInGame)
                GameMachine.Enter(Phase.MedGameChooseTopicState);
            else if (now == Phase.MedGameChooseTopicState)
                Messenger.Broadcast(MsgType.MedShowPerpareGroup);
            return;
        }
        if (IsInGame)
            Answers.RegisterAll();
        // A phase is kept only if message, turn and local state agree. Talking in turn 3 while the
        // message talks in turn 4 falls to the default, and so does GameStart while a game is
        // still open here.
        switch ((GamePhase)msg.PanoramicInfo.GamePhase)
        {
            case GamePhase.GameStart when !IsInGame:
            case GamePhase.GameTurnShowPlayerAnswers when isSameTurn && now == Phase.MedGamePublishState:
                break;
            case GamePhase.GameTurnAnsweringQuestion when isSameTurn && now == Phase.MedGameAnswerState:
                SetAnswerState(msg.TurnPlayerAnswers);
                // The others' answers are marked in any case; the panel asks again only if mine is
                // missing.
                if (NeedShowAnswerPanel(msg.TurnPlayerAnswers))
                    MedGamePlayingPanel.Open().SayAgain();
                break;
            case GamePhase.GameTurnChat when isSameTurn && now == Phase.MedGameTalkWithState:
                ShowTalk(msg);
                // Coming back with 5 or less left, one gets the big countdown at once, starting
                // from what remains.
                if (msg.TurnShowAnswersCountDown <= Hurry)
                    MedGamePlayingPanel.Open().ShowBigCountDown(msg.TurnShowAnswersCountDown);
                break;
            default:
                UIManager.Instance.CloseUI(UIType.MedFollowPanel);
                Med2DUIMachine.Enter(Med2DUIMachine.EStateType.Answering);
                GameMachine.Enter(Phase.MedGameReconnectionState, msg);
                break;
        }
    }

    /// <summary>False when there is none, or it has been seen.</summary>
    public bool ShowMissedResult(RoomInfo.Message msg)
    {
        // A round counts as seen by its id, so the same result isn't shown twice.
        if (msg.GameRoundResultInfo == null || MedGameLoadingState.IsSeen(msg.PanoramicInfo.RoomRound.RoundId))
            return false;
        // Those of an earlier round are no longer true.
        DataMgr.endAIResultInfo = [];
        GameMachine.Enter(Phase.MedGameEndState, new GameEndInfo
        {
            roomRound = msg.PanoramicInfo.RoomRound, lastTurnPlayerAnswers = [.. msg.LastTurnPlayerAnswers], gameRoundResultInfo = msg.GameRoundResultInfo,
            userInfo = [.. msg.UserInfo], playerResultAITags = [.. msg.PlayerResultAITags],
        });
        return true;
    }

    void ShowTalk(RoomInfo.Message msg)
    {
        // Absent while there is nothing about skipping to show.
        if (msg.TurnSkipDiscussion is { } skipped)
            Net.ShowSkipped(skipped);
        LikeOrTrampleReconnection(msg.TurnPlayerLike);
        QuestionUI.SetTips(msg.TipsContent);
    }

    /// <summary>
    /// A protobuf string is never null, so an empty score means no answer, unless the player gave
    /// up.
    /// </summary>
    static bool HasAnswered(TurnPlayerAnswer answer) => answer.GiveUp || answer.Score != "";

    void SetAnswerState(IEnumerable<TurnPlayerAnswer> l_answer)
    {
        foreach (var answer in l_answer.Where(HasAnswered))
        {
            if (CharacterMgr.GetPlayerFromSeat(answer.PlayerSeat) is not { } player)
                continue;
            player.SendAnswerOk();
            // Giving up counts as answered too, but adds an empty score and the timeout animation.
            if (!answer.GiveUp)
                continue;
            player.SetScore("", true);
            player.Play(AnimState.anim_med_timeout, false, null, null);
        }
    }

    /// <summary>
    /// False for someone who only watches, as GetMe finds no character then, and false once my seat
    /// has answered or given up.
    /// </summary>
    public bool NeedShowAnswerPanel(IEnumerable<TurnPlayerAnswer> l_answer) => CharacterMgr.GetMe() is { } me && !l_answer.Any(answer => answer.PlayerSeat == me.SeatIndex && HasAnswered(answer));
}
