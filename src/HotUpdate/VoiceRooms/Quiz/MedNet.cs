/*
 * Links the quiz with the server and the voice room around it. Init hooks handlers to the room's
 * callbacks and to the message receiver. Messages about a turn go through InRound, which drops
 * them while the player is loading, and those about the room go straight to their handlers. The
 * handlers store the new state in _panoramicInfo and DataMgr, then move the players, change the
 * phase or broadcast to the panels. The answers to most requests are ignored, because what they
 * change comes back as a message.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using Kivoro.Kivshow.Protobuf.Common;
using Kivoro.Kivshow.Protobuf.GamePanoramic;
using Kivoro.Liveroom.Protobuf;
using Phase = VoiceRooms.MedGameStateMachine.StateType;
using Show = Kivoro.Kivshow.Protobuf;

namespace VoiceRooms;

/// <summary>What the quiz asks the server, and what it does with all that it is told.</summary>
public partial class MedNet(MedCore core)
{
    const string PlayerLikeUrl = "result/player/like", StartGameUrl = "host/start/game", PlayerAnswerQuestionUrl = "player/answer/question", PlayerSkipDiscussionUrl = "player/skip/discussion",
        TurnPlayerDislikeOrLikeUrl = "turn/player/like/dislike", GameResourcesConfigUrl = "game/kivshow/game/resources/config";

    /// <summary>
    /// The numbers go to the server as LikeMode, Like as 0 and Dislike as 1, so the order has to
    /// stay.
    /// </summary>
    public enum LikeType { Like, Dislike }

    /// <summary>The newest state: every request of a round names its round and turn.</summary>
    public PanoramicInfo _panoramicInfo { get; private set; }

    /// <summary>
    /// Never null: before the first state it is an empty round, made anew for each read, so nothing
    /// written into it would last.
    /// </summary>
    RoomRoundInfo Round => _panoramicInfo?.RoomRound ?? new();

    public void GameResourcesConfig(Action<Answer<Show.APIGameResourcesConfig.Response>> then) =>
        core.Life.Ask(GameResourcesConfigUrl, new Show.APIGameResourcesConfig.Request { GameId = VoiceRoomConst.KivShowGameId }, then, ServerFamily.QuizShow);

    /// <summary>
    /// The caller names the round, and learns only whether the request succeeded.
    /// </summary>
    public void RequestStartGame(RoomRoundInfo info, Action<bool> OnComplete) =>
        core.Life.Ask<Show.APIHostStartGame.Response>(StartGameUrl, new Show.APIHostStartGame.Request { RoomRound = info }, answer => OnComplete(answer.IsGood), ServerFamily.QuizShow);

    /// <summary>
    /// Giving up sends an empty score, whatever was typed. The stage reacts only when the server's
    /// message reaches OnTurnPlayerAnswerFunc.
    /// </summary>
    public void SendAnswer(string answerNum, bool giveUp, bool submit) => core.Life.Ask<Show.APIPlayerAnswerQuestion.Response>(
        PlayerAnswerQuestionUrl, new Show.APIPlayerAnswerQuestion.Request { RoomRound = Round, GiveUp = giveUp, Score = giveUp ? "" : answerNum, Submit = submit }, _ => { }, ServerFamily.QuizShow);

    /// <summary>
    /// The count of those who skipped changes with the server's message, not here.
    /// </summary>
    public void SkipTalk() => core.Life.Ask<Show.APIPlayerSkipDiscussion.Response>(PlayerSkipDiscussionUrl, new Show.APIPlayerSkipDiscussion.Request { RoomRound = Round }, _ => { }, ServerFamily.QuizShow);

    public void SendLikeOrTrample(bool isLike, int nBeAttackSeatIndex)
    {
        // The request names the user, not the seat, so nothing is sent for a seat where nobody
        // sits.
        if (core.CharacterMgr.GetPlayerFromSeat(nBeAttackSeatIndex) is { } player)
            core.Life.Ask<Show.APITurnPlayerLikeDislike.Response>(TurnPlayerDislikeOrLikeUrl,
                new Show.APITurnPlayerLikeDislike.Request { RoomRound = Round, TurnPlayerLikeMode = (int)(isLike ? TurnPlayerLikeMode.LikePlayer : TurnPlayerLikeMode.DislikePlayer), BeActionPlayerUid = player.Uid }, _ => { }, ServerFamily.QuizShow);
    }

    /// <summary>
    /// Takes its round from the caller and not from Round, which may have moved on to a newer one.
    /// </summary>
    public void RequestPlayerLike(string beLikeUid, LikeType likeType, RoomRoundInfo roomRoundInfo, Action<bool> OnComplete) => core.Life.Ask<Show.APIGameRoundResultPlayerLike.Response>(
        PlayerLikeUrl, new Show.APIGameRoundResultPlayerLike.Request { RoomRound = roomRoundInfo, BeLikeUid = beLikeUid, LikeMode = (int)likeType }, answer => OnComplete(answer.IsGood), ServerFamily.QuizShow);

    /// <summary>
    /// Only stores the state. Unlike OnRecieveJoinGameInfo, it leaves the room data, the round id
    /// and the players alone.
    /// </summary>
    public void Reconnection(PanoramicInfo panoramicInfo) => _panoramicInfo = panoramicInfo;

    public void Init()
    {
        var host = core.VoiceRoomCommonHandle;
        host.VMGroupInSuccess = into => core.DataMgr.vRoomJoinGameResponse = into;
        host.VMIsDoingGameAction = _ => core.IsInGame;
        host.VMReceivedAnimMessageAction = OnReceivedAnimMessage;
        host.VMMicUpdateAction = microphones =>
        {
            // Stored as a whole before the single broadcasts, so a listener can already look up
            // everybody's microphone.
            core.DataMgr.multiMicInfo = microphones;
            foreach (var one in microphones.MicInfoMap.Values)
                Messenger.Broadcast(MsgType.MedUpdateMic, one.Uid, one.MicType);
        };
        host.VMVoiceVolumeChangeAction = volumes =>
        {
            foreach (var (uid, volume) in volumes)
                Messenger.Broadcast(MsgType.MedMicVolumeChange, uid, volume);
        };
        host.UpdateSelectedAvatarListAction = users => Messenger.Broadcast(MsgType.MedUpdateSelectPlayer, users);
        host.VMFollowedBySomebodyAction = (uid, name) =>
        {
            // The player's own uid is left out, so nobody is told of following by himself.
            if (!DataManager.IsMe(uid))
                UIManager.Instance.ShowMessage(LanguageManager.Instance.StringFormat("backend_message_push_relationship_followed", TextLooks.Plain(name)));
        };
        host.VMBoardStatusAction = (_, height) => OnFullScreenOrHalfScreen(height);
        host.VMUpdateVolumeVibrationAction = volumes =>
        {
            // Other kinds of volume in the list are ignored. The room counts in percent, the sound
            // from 0 to 1: 40 becomes 0.4.
            if (volumes.VolumeList.FirstOrDefault(item => item.Type == Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService.VolumeType.Music) is { } set)
            {
                core.MedianImpVoiceRoomSound.SetVolume(set.Volume / 100f);
                core.MedianImpVoiceRoomSound.IsPlayMusic = set.Switch;
            }
        };
        InitThings();
        var server = core.MedianImpIMReceiver;
        server.On<Show.IMGameRoomInfo.Message>(OnRecieveJoinGameInfo);
        server.On<Show.IMPlayerSeatUpdate.Message>(OnRecieveChangeSeat);
        server.On<Show.IMRoomTopic.Message>(OnRecieveRoomTopic);
        server.On<Show.IMRoomQuestionCreateMode.Message>(OnCreateMode);
        server.On<Show.IMNewRoundStart.Message>(_ => core.CharacterMgr.ListPlayer.ForEach(player => player.PlayIdle(MedCharacter.MyIdleType.idle)));
        // Messages that only make sense within a turn are wrapped in InRound from here on; the
        // round's result and the likes after it are not.
        server.On<Show.IMTurnStart.Message>(InRound<Show.IMTurnStart.Message>(OnTurnStartFunc));
        server.On<Show.IMTurnPlayerAnswer.Message>(InRound<Show.IMTurnPlayerAnswer.Message>(OnTurnPlayerAnswerFunc));
        // The phase has to change before the answers are shown, since TurnEndNet takes any other
        // phase as a sign that it is late.
        server.On<Show.IMTurnShowPlayerAnswers.Message>(InRound<Show.IMTurnShowPlayerAnswers.Message>(shown => core.GameMachine.Enter(Phase.MedGamePublishState, shown.TurnQuestion, shown.PlayerAnswers, shown.Events, false)));
        // Runs as a task, because EnterTalk may have to wait for the end of the reveal.
        server.On<Show.IMTurnChat.Message>(InRound<Show.IMTurnChat.Message>(_ => core.Life.Play(core.EnterTalk)));
        server.On<Show.IMTurnPlayerLikeDisLike.Message>(InRound<Show.IMTurnPlayerLikeDisLike.Message>(core.LikeOrTrample));
        server.On<Show.IMTurnPlayerSkipDiscussion.Message>(InRound<Show.IMTurnPlayerSkipDiscussion.Message>(OnTurnPlayerSkipDiscussionFunc));
        server.On<Show.IMTurnChatTips.Message>(InRound<Show.IMTurnChatTips.Message>(tip => core.QuestionUI?.SetTips(tip.TipsContent)));
        server.On<Show.IMGameRoundResult.Message>(result => core.Life.Play(() => core.GameRoundEnd(result)));
        server.On<Show.IMGameRoundResultAITag.Message>(tags =>
        {
            // The tags come in a message of their own. They are stored before the broadcast, which
            // carries no data, so that listeners can read them here.
            core.DataMgr.endAIResultInfo = [.. tags.PlayerResultAITags];
            Messenger.Broadcast(MsgType.MedEndAIResult);
        });
        server.On<Show.IMGameResultPlayerLike.Message>(like =>
        {
            // Only likes for the player at this device are shown.
            if (DataManager.IsMe(like.BeLikeUid))
                Messenger.Broadcast(MsgType.MedResultShowLike, like.Uid);
        });
    }

    /// <summary>
    /// Takes away the handlers that Init and InitThings put on the receiver.
    /// </summary>
    public void Destroy() => core.MedianImpIMReceiver.Clear();

    /// <summary>Who is still loading learns how the round stands afterwards.</summary>
    Action<T> InRound<T>(Action<T> then) => message =>
    {
        // Such a message is dropped, not kept for later.
        if (core.GameMachine.CurrentStateType is not (Phase.MedGameLoadingState or Phase.MedGameReconnectionState))
            then(message);
    };

    /// <summary>
    /// The phases in which players may move freely. In the others, the turn's own animations would
    /// be disturbed.
    /// </summary>
    bool CanAct => core.GameMachine.CurrentStateType is Phase.MedGameChooseTopicState or Phase.MedGameTalkWithState;

    void OnReceivedAnimMessage(string user, string asset, string node)
    {
        // Animations of users without a seat, or outside these phases, are ignored. Rest brings
        // the player back to the right pose afterwards.
        if (CanAct && core.CharacterMgr.GetPlayerFromUid(user) is { } player)
            player.Play(asset, node, () => Rest(player));
    }

    void OnFullScreenOrHalfScreen(int boardHeight)
    {
        // The pattern fails, and the method ends, when there is no map, no camera controller, or a
        // camera in Focus, which the board mustn't pull away.
        if (MedCore.CurMap?.CamController is not { currentCameraState: not MedCamController.CameraState.Focus } cameras)
            return;
        // A height below 1 means that the board is closed. Then the camera goes back to Default
        // and the question shows again; with an open board it is the other way round.
        cameras.SetCameraState(boardHeight < 1 ? MedCamController.CameraState.Default : MedCamController.CameraState.Gift);
        if (core.IsInGame)
            core.QuestionUI.SceneObject.SetActive(boardHeight < 1);
        Messenger.Broadcast(MsgType.MedPerparePanelHalf, boardHeight >= 1);
        // An empty list takes back the selection once the board is closed.
        if (boardHeight < 1)
            Messenger.Broadcast(MsgType.MedUpdateSelectPlayer, new List<string>());
    }

    void OnRecieveJoinGameInfo(Show.IMGameRoomInfo.Message room)
    {
        _panoramicInfo = room.PanoramicInfo;
        // A state without a round id leaves the last known one in place, which tracking uses.
        if (Round.RoundId != "")
            core.DataMgr.roundId = Round.RoundId;
        core.DataMgr.joinGameRoomInfo = room;
        // Other phases only keep the state; the players and panels are brought up to date from it
        // while the topic is being chosen.
        if (core.GameMachine.CurrentStateType == Phase.MedGameChooseTopicState)
            UpdateRoomInfo(room);
    }

    public void UpdateRoomInfo(Show.IMGameRoomInfo.Message room)
    {
        // Before the broadcasts, so that panels reading the count find the new one.
        core.DataMgr.UpdateQuestionKeyWordsSum(room.QuestionCreateMode.QuestionCreateMode, room.QuestionKeyWordsSum, room.SelfCreateQuestionsSum);
        Messenger.Broadcast(MsgType.MedTopicChange, room.RoomTopic);
        Messenger.Broadcast(MsgType.MedCreateModeChange, room.QuestionCreateMode.QuestionCreateMode);
        // Without user cards no player could be matched, and an empty update would clear the
        // stage. The players stay as they are, and MedEnterGame isn't sent.
        if (room.UserInfo.Count == 0)
            return;
        // Joins seats and user cards by uid. A seat without a card is left out, and of two entries
        // for one seat the first stays, because ToDictionary throws on a repeated key. With A and
        // B both on seat 1 and C on seat 2 without a card, only A on seat 1 remains.
        core.CharacterMgr.UpdatePlayers(room.PanoramicInfo.PlayerInfos.Select(player => (player.PlayerSeat, User: room.UserInfo.FirstOrDefault(card => card.Uid == player.PlayerUid)))
            .Where(one => one.User != null).DistinctBy(one => one.PlayerSeat).ToDictionary(one => one.PlayerSeat, one => Member(one.User, one.User.Uid == room.PanoramicInfo.RoomBaseInfo.HostUid)));
        // After UpdatePlayers, since the props go to players that it may just have made.
        foreach (var player in room.PanoramicInfo.PlayerInfos.Where(static one => one.StatusProp != null || one.PlacardProp != null))
            core.CharacterMgr.GetPlayerFromUid(player.PlayerUid)?.SetPropData(player.StatusProp, player.PlacardProp);
        Messenger.Broadcast(MsgType.MedEnterGame);
    }

    /// <summary>
    /// The host becomes Anchor, everybody else Muilt.
    /// </summary>
    static RoomUser Member(Kivoro.Base.Protobuf.UserInfo card, bool isHost) =>
        new() { Uid = card.Uid, NickName = card.NickName, DressDataGzip = card.DressDataGzip, Role = isHost ? StreamRole.Anchor : StreamRole.Muilt };

    void OnRecieveChangeSeat(Show.IMPlayerSeatUpdate.Message update)
    {
        // The stage isn't there yet; the room's state tells who sits where.
        if (MedCore.CurMap is not { IsLoadFinish: true })
            return;
        switch ((PlayerSeatUpdateType)update.PlayerSeatUpdateType)
        {
            case PlayerSeatUpdateType.EnterSeat:
                core.CharacterMgr.CreatePlayerWithSeatIndex(Member(update.UserInfo, update.PlayerRole == (int)PlayerRole.Host), update.PlayerSeat);
                // Somebody who sits down in the middle of a game has to be registered for the
                // answers too.
                if (core.IsInGame)
                    core.Answers.RegisterAll();
                break;
            case PlayerSeatUpdateType.LeaveSeat:
                core.CharacterMgr.RemoveSeat(update.PlayerUid);
                // If the player at this device leaves while answering, the answer panel, the
                // camera and the 2D UI would otherwise stay as they were for typing.
                if (DataManager.IsMe(update.PlayerUid) && core.GameMachine.CurrentStateType == Phase.MedGameAnswerState)
                {
                    MedGamePlayingPanel.Open().HideFlagPanel(true, true, true);
                    MedCore.CurMap.CamController.SetCameraState(MedCamController.CameraState.Default);
                    core.Med2DUIMachine.Enter(Med2DUIMachine.EStateType.Answering);
                }
                break;
            case PlayerSeatUpdateType.ChangeSeat:
                core.CharacterMgr.ChangeSeat(update.PlayerUid, update.PlayerSeat);
                break;
        }
        Messenger.Broadcast(MsgType.MedEnterGame);
    }

    void OnRecieveRoomTopic(Show.IMRoomTopic.Message topic)
    {
        // The stored room is changed in place, so later readers of it see the new topic. Before
        // the first state there is nothing to change, but the panels are told all the same.
        if (core.DataMgr.joinGameRoomInfo is { } known)
            (known.RoomTopic, known.QuestionCreateMode, known.PanoramicInfo.RoomRound) = (topic.RoomTopic, topic.QuestionCreateMode, topic.RoomRound);
        Messenger.Broadcast(MsgType.MedTopicChange, topic.RoomTopic);
        core.DialogMgr.CloseTopicSelector();
        // In the other modes the questions don't come from the official topics, so no dialog
        // announces them.
        if (topic.QuestionCreateMode.QuestionCreateMode == (int)QuestionCreateMode.Official)
            core.DialogMgr.ShowUpdateTopicDialog(topic.RoomTopic);
    }

    void OnCreateMode(Show.IMRoomQuestionCreateMode.Message mode)
    {
        if (core.DataMgr.joinGameRoomInfo is not { } known)
            return;
        // Has to be compared before the next line overwrites the known mode.
        bool isNew = !mode.QuestionCreateMode.Equals(known.QuestionCreateMode);
        (known.QuestionCreateMode, known.QuestionKeyWordsSum, known.SelfCreateQuestionsSum, known.PanoramicInfo.RoomRound) = (mode.QuestionCreateMode, mode.QuestionKeyWordsSum, mode.SelfCreateQuestionsSum, mode.RoomRound);
        core.DataMgr.UpdateQuestionKeyWordsSum(mode.QuestionCreateMode.QuestionCreateMode, mode.QuestionKeyWordsSum, mode.SelfCreateQuestionsSum);
        // The same message also brings new counts of key words or questions. Only a change of mode
        // opens the dialog.
        if (isNew)
            core.DialogMgr.ShowQuestionCreateModeDialog(mode.QuestionCreateMode.QuestionCreateMode);
        Messenger.Broadcast(MsgType.MedCreateModeChange, mode.QuestionCreateMode.QuestionCreateMode);
    }

    void OnTurnStartFunc(Show.IMTurnStart.Message turn)
    {
        UIManager.Instance.CloseUI(UIType.MedFollowPanel);
        // Before the question appears, so that an answer sent from it names the new round and
        // turn.
        _panoramicInfo = turn.PanoramicInfo;
        // How often the player at this device has hit the median, looked up by seat: with 3 listed
        // for seat 2, the player on seat 2 gets 3. It is 0 for somebody without a seat or an
        // entry.
        int hits = core.CharacterMgr.GetMe() is { } me && turn.PlayGetMedianCount.TryGetValue(me.SeatIndex, out int count) ? count : 0;
        core.RefreshQuetionNet((int)turn.TurnQuestion.TurnId, turn.TurnQuestion.QuestionContent, hits, -1, true);
    }

    void OnTurnPlayerAnswerFunc(Show.IMTurnPlayerAnswer.Message answers)
    {
        foreach (var answer in answers.TurnPlayerAnswerInfos)
        {
            // Passes over empty seats and players already marked as having answered, so a repeated
            // message doesn't play the animation twice.
            if (core.CharacterMgr.GetPlayerFromSeat(answer.PlayerSeat) is not { IsSendAnswer: false } player)
                continue;
            player.SendAnswerOk();
            // Anything but a confirmed answer counts as giving up and is shown at once with an
            // empty score. The score of a confirmed one waits for SetScores in the reveal.
            bool gaveUp = answer.PlayerAnswerType != (int)TurnPlayerAnswerType.ConfirmAnswer;
            if (gaveUp)
                player.SetScore("", true);
            player.Play(gaveUp ? AnimState.anim_med_timeout : AnimState.anim_med_submit, false, null, () => player.PlayIdle(MedCharacter.MyIdleType.wait));
            // Only this player's camera and UI were set up for typing. The short delay lets the
            // animation above start before they change.
            if (player.IsMe)
                core.Life.After(1, () =>
                {
                    MedCore.CurMap.CamController.SetCameraState(MedCamController.CameraState.Default);
                    core.Med2DUIMachine.Enter(Med2DUIMachine.EStateType.Answering);
                });
        }
    }

    void OnTurnPlayerSkipDiscussionFunc(Show.IMTurnPlayerSkipDiscussion.Message skip)
    {
        // Without a positive count down, only the number of those who skipped is renewed.
        if (skip.ChangeCountDown > 0)
            MedGamePlayingPanel.Open().ShowBigCountDown(skip.ChangeCountDown);
        ShowSkipped(skip.TurnSkipDiscussion);
    }

    public void ShowSkipped(Show.GameTurn.TurnSkipDiscussion skipped)
    {
        var seats = skipped.SkipDiscussionPlayerSeats;
        // The last argument is true when there is nothing left for this player to skip: without a
        // seat, or with the own seat already among those who skipped. With seats 1 and 3 listed,
        // it is true on seat 3 and false on seat 2.
        MedGamePlayingPanel.Open().SetSkipButInfo(seats.Count, skipped.AllPlayerCount, core.CharacterMgr.GetMe() is not { } me || seats.Contains(me.SeatIndex));
    }
}
