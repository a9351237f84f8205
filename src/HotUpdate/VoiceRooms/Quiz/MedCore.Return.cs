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
    public void Reconnection(RoomInfo.Message msg)
    {
        Net.Reconnection(msg.PanoramicInfo);
        TurnId = (int)(msg.TurnQuestion?.TurnId ?? 0);
        VoiceRoomManager?.EnterAnsweringState();
        Messenger.Broadcast(MsgType.MedEnterGame);
        CurMap.SetMapType(MedMap.MapType.None);
        CurMap.ReconnectSetLogo();
        Answers.RegisterAll();
        SoundMgr.PlayBgmByKey("sound_med_bgm0");
        CurMap.CamController.SetCameraState(MedCamController.CameraState.Default);
        QuestionUI.SetActive(true);
        switch ((GamePhase)msg.PanoramicInfo.GamePhase)
        {
            case GamePhase.GameStart:
                GameMachine.Enter(Phase.MedGameChooseTopicState);
                UIManager.Instance.CloseUI(UIType.MedRoomPreparePanel);
                break;
            case GamePhase.GameTurnAnsweringQuestion:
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
                GameMachine.Enter(Phase.MedGameTalkWithState, msg.TurnShowAnswersCountDown);
                if (msg.TurnSkipDiscussion is { } skipped)
                    Net.ShowSkipped(skipped);
                LikeOrTrampleReconnection(msg.TurnPlayerLike);
                QuestionUI.SetTips(msg.TipsContent);
                SetScores(msg.TurnPlayerAnswers);
                foreach (var answer in msg.TurnPlayerAnswers)
                    CharacterMgr.GetPlayerFromSeat(answer.PlayerSeat)?.ShowAnswerNum(answer.Median);
                break;
        }
    }

    static bool HasAnswered(TurnPlayerAnswer answer) => answer.GiveUp || answer.Score != "";

    void SetAnswerState(IEnumerable<TurnPlayerAnswer> l_answer)
    {
        foreach (var answer in l_answer.Where(HasAnswered))
        {
            if (CharacterMgr.GetPlayerFromSeat(answer.PlayerSeat) is not { } player)
                continue;
            player.SendAnswerOk();
            if (!answer.GiveUp)
                continue;
            player.SetScore("", true);
            player.Play(AnimState.anim_med_timeout, false, null, null);
        }
    }

    public bool NeedShowAnswerPanel(IEnumerable<TurnPlayerAnswer> l_answer) => CharacterMgr.GetMe() is { } me && !l_answer.Any(answer => answer.PlayerSeat == me.SeatIndex && HasAnswered(answer));
}
