using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using App.Common.Localization;
using Kivoro.Kivshow.Protobuf.Common;
using Kivoro.Kivshow.Protobuf.GameEvent;
using Kivoro.Kivshow.Protobuf.GameTurn;
using Phase = VoiceRooms.MedGameStateMachine.StateType;
using RoomInfo = Kivoro.Kivshow.Protobuf.IMGameRoomInfo;

namespace VoiceRooms;

// From a question to the talk about its answers.
public partial class MedCore
{
    const int RevealLimit = 8000, TalkLimit = 5000;

    /// <summary>How two who think alike celebrate, and for how long, by how often they have.</summary>
    const string Together = "250617103800103100012310";
    static readonly int[] together = [3600, 3600, 4600];

    public void RefreshQuetionNet(int turnId, string question, int nBingoCount, int nCountTime, bool showKeyboard)
    {
        TurnId = turnId;
        GameMachine.Enter(Phase.MedGameAnswerState, turnId, question, nBingoCount, nCountTime, showKeyboard);
    }

    /// <summary>All that the stage shows after the answers. Only then may the talk begin.</summary>
    public async Task TurnEndNet(TurnQuestionInfo questionInfo, IReadOnlyList<TurnPlayerAnswer> l_PlayerAnswers, IReadOnlyList<EventInfo> eventList, bool isReconnect)
    {
        CouldEnterTalk = false;
        SetCouldEndGame(false);
        Med2DUIMachine.Enter(Med2DUIMachine.EStateType.Answering);
        CurMap.CamController.SetCameraState(MedCamController.CameraState.Default);
        QuestionUI.SetRound((int)questionInfo.TurnId);
        QuestionUI.SetQuestion(questionInfo.QuestionContent);
        QuestionUI.SetType(MedQuestionUI.QuestionType.ShowAll);
        var panel = MedGamePlayingPanel.Open();
        panel.SetState(MedGamePlayingPanel.MyEnum.ShowInfo, 0);
        panel.HideInfo();
        foreach (var answer in l_PlayerAnswers)
            CharacterMgr.GetPlayerFromSeat(answer.PlayerSeat)?.SetScore(answer.Score, answer.GiveUp);
        var median = Last(GameEventId.EventGetMedian)?.Unpack<PlayerGetMedian>();
        if (median != null)
            foreach (var player in CharacterMgr.ListPlayer)
                if (isReconnect)
                    player.ShowAnswerNum(median.PlayerSeats.Contains(player.SeatIndex));
                else
                    player.ShowAnswerAni(median.PlayerSeats.Contains(player.SeatIndex));
        if (!isReconnect)
            await Life.Until(() => CharacterMgr.ListPlayer.TrueForAll(p => !p.PlayShowAnswerAni), RevealLimit);
        if (Life.HasEnded)
            return;
        foreach (var player in CharacterMgr.ListPlayer)
            player.PlayIdle(MedCharacter.MyIdleType.wait);
        if (Last(GameEventId.EventAllPlayerSameAnswer) != null)
        {
            CurMap.SetMapType(MedMap.MapType.HePai);
            SoundMgr.PlaySfxByKey("sound_med_firework");
            CharacterMgr.AllPlay(AnimState.anim_med_allmed);
            if (await Wait(1900))
                OpenTalk();
            return;
        }
        if (median is { PlayerSeats.Count: > 0 })
        {
            foreach (var player in CharacterMgr.ListPlayer.FindAll(p => median.PlayerSeats.Contains(p.SeatIndex)))
            {
                if (!await Wait(500))
                    return;
                player.Play(AnimState.anim_med_getmed, false, null, () => player.PlayIdle(MedCharacter.MyIdleType.wait));
            }
            SoundMgr.PlaySfxByKey("sound_med_getmed");
            if (!await Wait(2000))
                return;
        }
        if (Last(GameEventId.EventLoseMedian)?.Unpack<PlayerLoseMedian>() is { PlayerSeats.Count: > 0 } missed && !await ShowLoseMedian(missed))
            return;
        var pairs = eventList.Where(e => e.EventId is >= (int)GameEventId.EventPlayerInSyncLev1 and <= (int)GameEventId.EventPlayerInSyncLev3).Select(e => e.EventBody.Unpack<PlayerInSyncLevel>()).Where(p => p.PlayerSeats.Count > 1).ToList();
        foreach (var pair in pairs)
        {
            var (one, other) = (CharacterMgr.GetPlayerFromSeat(pair.PlayerSeats[0]), CharacterMgr.GetPlayerFromSeat(pair.PlayerSeats[1]));
            if (one == null || other == null)
                continue;
            CurMap.SetMapType(MedMap.MapType.HePai);
            panel.ShowInfo(Words("kivshow_ingame_talking_info_tacit", one.Name, other.Name));
            if (!await Wait(2000))
                return;
            panel.HideInfo();
            if (!await ShowHePai(one, other, pair.InSyncLevel) || !await Wait(800))
                return;
        }
        CurMap.SetMapType(MedMap.MapType.None);
        OpenTalk();

        Google.Protobuf.WellKnownTypes.Any Last(GameEventId id) => eventList.LastOrDefault(e => e.EventId == (int)id)?.EventBody;
    }

    void OpenTalk()
    {
        CouldEnterTalk = true;
        SetCouldEndGame(true);
    }

    static string Words(string key, string one, string other) => LanguageManager.Instance.StringFormat(key, TextLooks.Plain(one), TextLooks.Plain(other));

    async Task<bool> ShowLoseMedian(PlayerLoseMedian missed)
    {
        foreach (int seat in missed.PlayerSeats)
            if (CharacterMgr.GetPlayerFromSeat(seat) is { } player)
                player.Play(AnimState.anim_med_lossmed, false, null, () => player.PlayIdle(MedCharacter.MyIdleType.wait));
        CurMap.SetMapType(MedMap.MapType.Loss);
        SoundMgr.PlaySfxByKey("sound_med_lossmed");
        return await Wait(2500);
    }

    async Task<bool> ShowHePai(MedCharacter one, MedCharacter other, int nLevel)
    {
int wait = together[nLevel is > 0 and <= 3 ? nLevel - 1 : 0];
        SoundMgr.PlayBgmByKey("sound_med_bgm2");
        SoundMgr.PlaySfxByKey("sound_med_compatible");
        one.Play(Together, "0", null);
        other.Play(Together, "0", null);
        if (!await Wait(wait))
            return false;
        one.PlayIdle(MedCharacter.MyIdleType.wait);
        other.PlayIdle(MedCharacter.MyIdleType.wait);
        SoundMgr.PlayBgmByKey("sound_med_bgm1");
        return true;
    }

    public async Task EnterTalk()
    {
        await Life.Until(() => CouldEnterTalk, TalkLimit);
        if (!Life.HasEnded)
            GameMachine.Enter(Phase.MedGameTalkWithState);
    }

    /// <summary>Whoever comes into a round finds it as it stands.</summary>
    public void Reconnection(RoomInfo.Message msg)
    {
        VoiceRoomManager?.EnterAnsweringState();
        Answers.RegisterAll();
        SoundMgr.PlayBgmByKey("sound_med_bgm0");
        CurMap.CamController.SetCameraState(MedCamController.CameraState.Default);
        QuestionUI.SceneObject.SetActive(true);
        switch ((GamePhase)msg.PanoramicInfo.GamePhase)
        {
            case GamePhase.GameStart:
                GameMachine.Enter(Phase.MedGameChooseTopicState);
                UIManager.Instance.CloseUI(UIType.MedRoomPreparePanel);
                break;
            case GamePhase.GameTurnAnsweringQuestion:
                RefreshQuetionNet((int)msg.TurnQuestion.TurnId, msg.TurnQuestion.QuestionContent, msg.PlayGetMedianCount, msg.TurnAnsweringCountDown, NeedShowAnswerPanel(msg.TurnPlayerAnswers));
                foreach (var answer in msg.TurnPlayerAnswers.Where(HasAnswered))
                    CharacterMgr.GetPlayerFromSeat(answer.PlayerSeat)?.SendAnswerOk();
                break;
            case GamePhase.GameTurnShowPlayerAnswers:
                GameMachine.Enter(Phase.MedGamePublishState, msg.TurnQuestion, msg.TurnPlayerAnswers, msg.Events, true);
                break;
            case GamePhase.GameTurnChat:
                CouldEnterTalk = true;
                QuestionUI.SetRound((int)msg.TurnQuestion.TurnId);
                QuestionUI.SetQuestion(msg.TurnQuestion.QuestionContent);
                GameMachine.Enter(Phase.MedGameTalkWithState, msg.TurnShowAnswersCountDown);
                QuestionUI.SetTips(msg.TipsContent);
                foreach (var answer in msg.TurnPlayerAnswers)
                    if (CharacterMgr.GetPlayerFromSeat(answer.PlayerSeat) is { } player)
                    {
                        player.SetScore(answer.Score, answer.GiveUp);
                        player.ShowAnswerNum(answer.Median);
                    }
                break;
        }
    }

    static bool HasAnswered(TurnPlayerAnswer answer) => answer.GiveUp || answer.Score != "";

    public bool NeedShowAnswerPanel(IEnumerable<TurnPlayerAnswer> l_answer) => CharacterMgr.GetMe() is { } me && !l_answer.Any(answer => answer.PlayerSeat == me.SeatIndex && HasAnswered(answer));
}
