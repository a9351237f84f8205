/*
 * Subscribes to the message receiver of the quiz and turns pushes into changes of data,
 * characters, camera and panels. OnRecieveJoinGameInfo stores the full room state, and
 * OnTurnStartFunc replaces it when a turn begins. The phase of GameMachine decides what may be
 * done: turn messages during loading or reconnection are dropped through IsTooEarly, while seat
 * updates during loading are collected in sinceState and replayed by CatchUpSeats. After a lost
 * connection, isBack makes the next room state bring the running stage up to date. Panels learn of
 * changes through Messenger broadcasts.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Kivoro.Base.Protobuf;
using Kivoro.Kivshow.Protobuf.Common;
using Kivoro.Kivshow.Protobuf.GamePanoramic;
using Kivoro.Liveroom.Protobuf;
using Phase = VoiceRooms.MedGameStateMachine.StateType;
using Show = Kivoro.Kivshow.Protobuf;

namespace VoiceRooms;

/// <summary>Turns all that server and phone app tell into what the stage does.</summary>
public partial class MedNet(MedCore core)
{
    const string Reconnected = "kIMReconnectSuccessStr";
    const int Open = 1;

    /// <summary>The phone was out of reach, and the server is asked how the round stands.</summary>
    bool isBack;

    /// <summary>Who sat down or left since the state with which the stage will begin.</summary>
    readonly List<Show.IMPlayerSeatUpdate.Message> sinceState = [];

    /// <summary>The newest state: every request of a round names its round and turn.</summary>
    public PanoramicInfo _panoramicInfo { get; private set; }

    public VoiceRoomUserData UserData { get; } = new(core.Life);

    /// <summary>
    /// Before a state has come this is an empty round, so callers can compare and read it without a
    /// null check.
    /// </summary>
    RoomRoundInfo Round => _panoramicInfo?.RoomRound ?? new();

    Phase Now => core.GameMachine.CurrentStateType;

    /// <summary>Who tells it belongs to this quiz and goes with it.</summary>
    public void Init()
    {
        HearHost();
        core.Life.HearHost(Reconnected, _ =>
        {
            // Set before the question goes out, because the next room state reads the flag in
            // OnRecieveJoinGameInfo and clears it.
            isBack = true;
            core.VoiceRoomManager?.AskForVoiceRoomGroupInStatus(null);
        });
        // One Init per receiver: a second would add the handlers again, and a message would then
        // be handled twice.
        var server = core.MedianImpIMReceiver;
        server.MedReceivedGameReadyAction += OnRecieveJoinGameInfo;
        server.MedGamePlayerSeatForOnStage += OnRecieveChangeSeat;
        server.MedRoomTopicAction += OnRecieveRoomTopic;
        server.MedNewRoundAction += OnRecieveGameStart;
        server.MedTurnStartAction += OnTurnStartFunc;
        server.MedTurnPlayerAnswerAction += OnTurnPlayerAnswerFunc;
        server.MedTurnShowAnswersAction += TurnShowAnswersFunc;
        server.MedTurnChatAction += OnTurnChatFunc;
        server.MedTurnPlayerLikeOrTrampleAction += OnTurnPlayerLikeOrTrampleFunc;
        server.MedTurnPlayerSkipDiscussionAction += OnTurnPlayerSkipDiscussionFunc;
        server.MedTurnChatTipsAction += OnTurnChatTipsFunc;
        server.MedOneRoundEnd += OnOneRoundEndFunc;
        server.MedOneRoundEndForAI += OnReceivedEndAIResult;
        server.MedReceivedLikeEventAction += OnReceivedLikeEventAction;
        server.GRReceivedPlayerChoseStatusProp += OnGRReceivedPlayerChoseStatusProp;
        server.GRReceivedPlayerUpdatePlacardProp += GRReceivedPlayerUpdatePlacardProp;
        server.MedReceivedRoomPropUseResultAction += OnReceivedRoomPropUseResultAction;
    }

    /// <summary>
    /// Replaces the stored state only; nothing on the stage moves until somebody acts on it.
    /// </summary>
    public void Reconnection(PanoramicInfo panoramicInfo) => _panoramicInfo = panoramicInfo;

    /// <summary>Who is still loading learns afterwards how the round stands.</summary>
    bool IsTooEarly(string what)
    {
        if (Now is not (Phase.MedGameLoadingState or Phase.MedGameReconnectionState))
            return false;
        YLog.Med($"当前游戏状态是加载或重连状态，{what}: {Now}");
        return true;
    }

    /// <summary>
    /// The state is stored in whatever phase it comes. The stage follows in two cases: after a
    /// reconnection it is refreshed and caught up, and while a topic is chosen it is refreshed
    /// alone. In other phases just the data and the host change.
    /// </summary>
    void OnRecieveJoinGameInfo(Show.IMGameRoomInfo.Message room)
    {
        // Both answers must be worked out before the lines below overwrite isBack and
        // _panoramicInfo. Protobuf messages compare by content, so a round told again with the
        // same values counts as the same turn, though it is a new object.
        bool isSameTurn = room.PanoramicInfo.RoomRound.Equals(Round), isCatchingUp = isBack && Now is not (Phase.MedGameLoadingState or Phase.MedGameReconnectionState);
        isBack = false;
        // This state is newer than the seat updates collected so far; replaying them on top of it
        // would bring back old seats.
        sinceState.Clear();
        _panoramicInfo = room.PanoramicInfo;
        // A state without a round id leaves the last known one in DataMgr.
        if (Round.RoundId != "")
            core.DataMgr.roundId = Round.RoundId;
        core.DataMgr.joinGameRoomInfo = room;
        if (core.CharacterMgr.SetHost(room.PanoramicInfo.RoomBaseInfo.HostUid))
            Messenger.Broadcast(MsgType.MedEnterGame);
        if (isCatchingUp)
        {
            UpdateRoomInfo(room);
            core.CatchUp(room, isSameTurn);
            return;
        }
        // A running turn is not rebuilt from here; its own messages carry it on.
        if (Now != Phase.MedGameChooseTopicState)
            return;
        UpdateRoomInfo(room);
        // When all others go before the first question, the round is off, and one can begin another.
        if (room.PanoramicInfo.GameRoundState != (int)GameRoundState.PlayIng)
            Messenger.Broadcast(MsgType.MedShowPerpareGroup);
    }

    /// <summary>
    /// Sends topic and question mode to the panels, then builds the seats by matching player infos
    /// with user cards by uid. DataMgr gets the question sums first, before the broadcasts.
    /// </summary>
    public void UpdateRoomInfo(Show.IMGameRoomInfo.Message room)
    {
        core.DataMgr.UpdateQuestionKeyWordsSum(room.QuestionCreateMode.QuestionCreateMode, room.QuestionKeyWordsSum, room.SelfCreateQuestionsSum);
        Messenger.Broadcast(MsgType.MedTopicChange, room.RoomTopic);
        Messenger.Broadcast(MsgType.MedCreateModeChange, room.QuestionCreateMode.QuestionCreateMode);
        // Without user cards no seat could be filled, and UpdatePlayers would be handed an empty
        // map, so the players stay as they are.
        if (room.UserInfo.Count == 0)
            return;
        var seats = new Dictionary<int, RoomUser>();
        foreach (var player in room.PanoramicInfo.PlayerInfos)
        {
            // A player without a card is left out, and the first one told for a seat keeps it: of
            // two entries for seat 2 the second is skipped, props included. Member runs before
            // TryAdd can refuse, so the effects and user data of the second are loaded all the
            // same.
            if (room.UserInfo.FirstOrDefault(card => card.Uid == player.PlayerUid) is not { } card || !seats.TryAdd(player.PlayerSeat, Member(card, card.Uid == room.PanoramicInfo.RoomBaseInfo.HostUid)))
                continue;
            (core.DataMgr.PlayerStatusPropDict[card.Uid], core.DataMgr.PlayerPlacardPropDict[card.Uid]) = (player.StatusProp, player.PlacardProp);
        }
        core.CharacterMgr.UpdatePlayers(seats);
        Messenger.Broadcast(MsgType.MedEnterGame);
    }

    /// <summary>Somebody who sits down. How their clothes look is kept beside.</summary>
    RoomUser Member(UserInfo card, bool isHost)
    {
        (core.DataMgr.PlayerFrozenStatus[card.Uid], core.DataMgr.PlayerGlitchStatus[card.Uid]) = (Has("frozen"), Has("glitch"));
        UserData.LoadUserData(card.Uid);
        return new() { Uid = card.Uid, NickName = card.NickName, DressDataGzip = card.DressDataGzip, Role = isHost ? StreamRole.Anchor : StreamRole.Muilt };

        // An effect that is missing counts as off, as does one with a State other than 1.
        bool Has(string effect) => card.EffectStacks.FirstOrDefault(one => one.Name == effect)?.State == 1;
    }

    /// <summary>The stage has begun with the state that was told last.</summary>
    public void CatchUpSeats()
    {
        // Copied and cleared first, since OnRecieveChangeSeat puts updates back into sinceState
        // while the phase is still loading. Call this after the phase has moved on, or they merely
        // return to the list.
        var missed = sinceState.ToList();
        sinceState.Clear();
        missed.ForEach(OnRecieveChangeSeat);
    }

    /// <summary>
    /// Seats change in the order in which the updates arrive, so the ones kept during loading are
    /// appended and later replayed in that same order.
    /// </summary>
    void OnRecieveChangeSeat(Show.IMPlayerSeatUpdate.Message update)
    {
        if (Now == Phase.MedGameLoadingState)
        {
            sinceState.Add(update);
            return;
        }
        string uid = update.PlayerUid;
        switch ((PlayerSeatUpdateType)update.PlayerSeatUpdateType)
        {
            case PlayerSeatUpdateType.EnterSeat:
                core.CharacterMgr.CreatePlayerWithSeatIndex(Member(update.UserInfo, update.PlayerRole == (int)PlayerRole.Host), update.PlayerSeat);
                if (core.IsInGame)
                    core.Answers.RegisterAll();
                // Before any microphone info has come there is nothing to mark, but the broadcast
                // below still tells the panels.
                foreach (var microphone in core.DataMgr.multiMicInfo?.MicInfoMap.Values.Where(one => one.Uid == uid) ?? [])
                    microphone.MicType = Open;
                Messenger.Broadcast(MsgType.MedUpdateMic, uid, Open);
                break;
            case PlayerSeatUpdateType.LeaveSeat:
                core.CharacterMgr.RemoveSeat(uid);
                // Whoever leaves their seat while answering can't go on with it: the view returns
                // to the default camera and the Answering state, just as after an answer has been
                // sent.
                if (DataManager.IsMe(uid) && Now == Phase.MedGameAnswerState)
                {
                    MedGamePlayingPanel.Open().HideFlagPanel(true, true, true);
                    MedCore.CurMap.CamController.SetCameraState(MedCamController.CameraState.Default);
                    core.Med2DUIMachine.Enter(Med2DUIMachine.EStateType.Answering);
                }
                break;
            case PlayerSeatUpdateType.ChangeSeat:
                core.CharacterMgr.ChangeSeat(uid, update.PlayerSeat);
                break;
        }
        // Reached by entering, leaving and changing alike, so that MedEffectPanel deals out the
        // name plates anew.
        Messenger.Broadcast(MsgType.MedEnterGame);
    }

    void OnRecieveRoomTopic(Show.IMRoomTopic.Message topic)
    {
        Messenger.Broadcast(MsgType.MedTopicChange, topic.RoomTopic);
        core.DialogMgr.CloseTopicSelector();
    }

    void OnRecieveGameStart(Show.IMNewRoundStart.Message round) => core.CharacterMgr.ListPlayer.ForEach(static player => player.PlayIdle(MedCharacter.MyIdleType.idle));

    void OnTurnStartFunc(Show.IMTurnStart.Message turn)
    {
        if (IsTooEarly("直接返回，不处理题目"))
            return;
        UIManager.Instance.CloseUI(UIType.MedFollowPanel);
        // Stored before the question is shown, so that a request made from then on names the new
        // turn.
        _panoramicInfo = turn.PanoramicInfo;
        // Zero for somebody who only watches or whose seat isn't in the map. With seat 2 and a map
        // of 2 to 3, hits is 3.
        int hits = core.CharacterMgr.GetMe() is { } me && turn.PlayGetMedianCount.TryGetValue(me.SeatIndex, out int count) ? count : 0;
        core.RefreshQuetionNet((int)turn.TurnQuestion.TurnId, turn.TurnQuestion.QuestionContent, hits, -1, true);
    }

    void OnTurnPlayerAnswerFunc(Show.IMTurnPlayerAnswer.Message answers)
    {
        if (IsTooEarly(nameof(OnTurnPlayerAnswerFunc)))
            return;
        foreach (var answer in answers.TurnPlayerAnswerInfos)
        {
            // Skips empty seats and players already marked as having sent, so an answer told twice
            // doesn't play its animation again.
            if (core.CharacterMgr.GetPlayerFromSeat(answer.PlayerSeat) is not { IsSendAnswer: false } player)
                continue;
            player.SendAnswerOk();
            // Any type but ConfirmAnswer counts as giving up, which clears the score and plays the
            // timeout animation in place of the submit one.
            bool gaveUp = answer.PlayerAnswerType != (int)TurnPlayerAnswerType.ConfirmAnswer;
            if (gaveUp)
                player.SetScore("", true);
            player.Play(gaveUp ? AnimState.anim_med_timeout : AnimState.anim_med_submit, false, null, () => player.PlayIdle(MedCharacter.MyIdleType.wait));
            // Only one's own view changes, after a short delay; for others the animation is all
            // that happens.
            if (player.IsMe)
                core.Life.After(1, () =>
                {
                    MedCore.CurMap.CamController.SetCameraState(MedCamController.CameraState.Default);
                    core.Med2DUIMachine.Enter(Med2DUIMachine.EStateType.Answering);
                });
        }
    }

    void TurnShowAnswersFunc(Show.IMTurnShowPlayerAnswers.Message shown)
    {
        if (!IsTooEarly(nameof(TurnShowAnswersFunc)))
            core.GameMachine.Enter(Phase.MedGamePublishState, shown.TurnQuestion, shown.PlayerAnswers, shown.Events, false);
    }

    void OnTurnChatFunc(Show.IMTurnChat.Message chat)
    {
        // EnterTalk is started through Life and not awaited here, so the handler returns before
        // the talk has been set up.
        if (!IsTooEarly("答题回合中，开始讨论"))
            core.Life.Play(core.EnterTalk);
    }

    void OnTurnPlayerLikeOrTrampleFunc(Show.IMTurnPlayerLikeDisLike.Message likes)
    {
        if (!IsTooEarly("答题回合中，踩、赞"))
            core.LikeOrTrample(likes);
    }

    void OnTurnPlayerSkipDiscussionFunc(Show.IMTurnPlayerSkipDiscussion.Message skip)
    {
        if (IsTooEarly("讨论中，有玩家跳过讨论"))
            return;
        // A countdown of zero or less leaves the one on screen alone; the number of skips is
        // updated either way.
        if (skip.ChangeCountDown > 0)
            MedGamePlayingPanel.Open().ShowBigCountDown(skip.ChangeCountDown);
        ShowSkipped(skip.TurnSkipDiscussion);
    }

    public void ShowSkipped(Show.GameTurn.TurnSkipDiscussion skipped)
    {
        var seats = skipped.SkipDiscussionPlayerSeats;
        // The last argument is false in one case: one's own player exists, has answered and isn't
        // among the seats that skipped. Without a player, without an answer or after a skip it is
        // true.
        MedGamePlayingPanel.Open().SetSkipButInfo(seats.Count, skipped.AllPlayerCount, core.CharacterMgr.GetMe() is not { HasAnswered: true } me || seats.Contains(me.SeatIndex));
    }

    void OnTurnChatTipsFunc(Show.IMTurnChatTips.Message tip)
    {
        if (!IsTooEarly("讨论阶段，官方点评"))
            core.QuestionUI?.SetTips(tip.TipsContent);
    }

    void OnReceivedEndAIResult(Show.IMGameRoundResultAITag.Message tags) => Title(tags.PlayerResultAITags);

    /// <summary>What each is called after the round.</summary>
    public void Title(IEnumerable<Show.GameRoundResult.PlayerResultAITag> tags)
    {
        // The list is copied and stored before the broadcast, so a listener that reads DataMgr
        // finds the new titles.
        core.DataMgr.endAIResultInfo = [.. tags];
        Messenger.Broadcast(MsgType.MedEndAIResult);
    }

    void OnReceivedLikeEventAction(Show.IMGameResultPlayerLike.Message like)
    {
        // Only the one who is liked gets the broadcast, and it carries the uid of the one who
        // likes.
        if (DataManager.IsMe(like.BeLikeUid))
            Messenger.Broadcast(MsgType.MedResultShowLike, like.Uid);
    }
}
