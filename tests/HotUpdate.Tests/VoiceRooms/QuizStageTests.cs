/*
 * Takes the quiz's stage through its phases against the server, with simulated players in the
 * other seats. Start opens a room, enters it, waits until the seats are full and presses the start
 * button; Enter and Leave can then be repeated in the middle of a round. Play runs the world until
 * a condition holds or the time is up, and the conditions read the static MedCore, its state
 * machine and the open panels. As acts on the server as some user, while Phone.IsOnline cuts the
 * client off, so a test can let the two drift apart and check that they meet again.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Com.Kivoro.Quorvel.Proto.Im;
using Google.Protobuf;
using Host.Server;
using Host.Server.Play;
using HotUpdate.Application.NAModuleManage;
using VoiceRooms;
using Show = Kivoro.Kivshow.Protobuf;
using Phase = VoiceRooms.MedGameStateMachine.StateType;

namespace HotUpdate.Tests;

/// <summary>The quiz from an empty room to the result, with the real server and simulated players behind it.</summary>
public sealed class QuizStageTests : JoinedPageTest
{
    const int Quick = 5;

    /// <summary>
    /// The last delegate moves the quiz's world on, so the phases advance while a test waits in
    /// here. The one before it builds the failure text, which names the phase, the turn and the
    /// number of players at the moment of giving up.
    /// </summary>
    void Play(Func<bool> until, double seconds) => Play(Quick, until, seconds,
        static () => $"the quiz stands still in {MedCore.CurGameMachine?.CurrentStateType}, turn {MedCore.Instance.TurnId}, {MedCore.CurCharacterMgr.ListPlayer.Count} players",
        static () => Game.MedWorld.DoUpdate(Time.Delta));

    static T Panel<T>(UIType type) where T : UIBasePanel => UIManager.Instance.GetUI<T>(type);

    /// <summary>
    /// Gives false while the core isn't running or has no state machine, so it can be polled while
    /// the page is still opening.
    /// </summary>
    static bool Is(Phase phase) => MedCore.IsRunning && MedCore.CurGameMachine?.CurrentStateType == phase;

    VoiceRoomModuleEntry Enter()
    {
        // The room's description is fetched anew at each entry, so somebody who comes back starts
        // from what the server knows now.
        string info = (string)As(Me, "phone/play/party")["roomInfo"];
        var page = new VoiceRoomModuleEntry("VoiceRoomScene", Json.Write(new { roomInfo = info }), "1");
        page.OnEnter();
        page.OnResume();
        return page;
    }

    static void Leave(VoiceRoomModuleEntry page)
    {
        page.OnPause();
        page.OnExit();
        // Every Leave checks this as well, so a stage that outlives its page fails the test at the
        // place where it happened.
        Assert.False(MedCore.IsRunning);
    }

    /// <summary>
    /// The phase alone isn't enough: the panel has to be open, in its own Answer state and with its
    /// keys visible, or the key presses would come too early.
    /// </summary>
    static bool CanAnswer() => Is(Phase.MedGameAnswerState)
        && Panel<MedGamePlayingPanel>(UIType.MedGamePlayingPanel) is { CurrentState: MedGamePlayingPanel.MyEnum.Answer } panel && panel.viewRef.AnswerPanel.ActiveSelf;

    static void Answer()
    {
        // The keys spell 012.5 and the display has to read 12.5, so the leading zero is dropped.
        // OkBut sends the number, and the text still stands afterwards.
        var panel = Panel<MedGamePlayingPanel>(UIType.MedGamePlayingPanel);
        foreach (string key in new[] { "0", "1", "2", "PointBut", "5", "OkBut" })
            panel.OnNumButtonClick(key);
        Assert.Equal("12.5", panel.viewRef.TextShow.Text);
    }

    /// <summary>While one answers one is alone with the question.</summary>
    static void SitDownLate()
    {
        // The exchange happens in the client's own list of players, without the server. The
        // newcomer takes the seat that has just become free, and their figure has to start out
        // hidden.
        var players = MedCore.CurCharacterMgr;
        var gone = players.ListPlayer.Find(static player => !player.IsMe);
        players.RemoveSeat(gone.Uid);
        players.CreatePlayerWithSeatIndex(new() { Uid = "late", NickName = "Late" }, gone.SeatIndex);
        Assert.False(players.GetPlayerFromUid("late").Root.SceneObject.IsActive);
    }

    /// <summary>The drums go on until somebody stops them.</summary>
    static bool Rolls() => AudioManager.Instance.SceneObject.GetAllInChildren<AudioSource>(true).Exists(static source => source is { Group: SoundGroup.Effects, Loop: true, IsPlaying: true });

    /// <summary>Somebody else begins the next round while one looks at the last result, and others have come meanwhile.</summary>
    static void GoOnFromTheCards()
    {
        var players = MedCore.CurCharacterMgr;
        // The end phase is entered by hand with an empty result, since this is about what follows
        // it and not about the scores.
        MedCore.CurGameMachine.Enter(Phase.MedGameEndState, new GameEndInfo { roomRound = new(), gameRoundResultInfo = new() });
        var gone = players.ListPlayer.Find(static player => !player.IsMe);
        var arrow = Panel<MedEffectPanel>(UIType.MedEffectPanel).viewRef.RootArrow.Transform.GetChild(0).SceneObject;
        Messenger.Broadcast(MsgType.MedUpdateSelectPlayer, new List<string> { gone.Uid });
        Assert.True(arrow.ActiveSelf);
        // The selected player goes while the arrow still points at them, so entering the game has
        // to hide an arrow whose target no longer exists.
        players.RemoveSeat(gone.Uid);
        Messenger.Broadcast(MsgType.MedEnterGame);
        Assert.False(arrow.ActiveSelf);
        players.CreatePlayerWithSeatIndex(new() { Uid = "new", NickName = "New" }, gone.SeatIndex);
        Frame();
        // The new question has to give the newcomer an evaluation panel too, although their seat
        // belonged to somebody else during the last result.
        MedCore.Instance.RefreshQuetionNet(2, "?", 0, -1, false);
        Assert.NotNull(MedCore.Instance.Answers.GetEvaluationPanelById(gone.SeatIndex));
    }

    /// <summary>Without the network from one's typing until the next question: the number isn't for that one.</summary>
    static void GoOnFromTheOpenPad()
    {
        var panel = MedGamePlayingPanel.Open();
        panel.SetState(MedGamePlayingPanel.MyEnum.Answer, 0);
        // The 7 is typed but never confirmed, so the pad is still open when turn 3 arrives and has
        // to leave its Answer state by itself.
        panel.OnNumButtonClick("7");
        MedCore.Instance.RefreshQuetionNet(3, "?", 0, -1, false);
        Assert.NotEqual(MedGamePlayingPanel.MyEnum.Answer, panel.CurrentState);
    }

    /// <summary>Each moves in a picture of their own.</summary>
    void PictureEverybody()
    {
        var core = MedCore.Instance;
        var pictures = new SceneObject("Pictures").Add<MedResultFollowRenderer>();
        pictures.Init(core, core.CharacterMgr.ListPlayer.ToDictionary(static player => player.SeatIndex, static player => new Kivoro.Base.Protobuf.UserInfo { Uid = player.Uid, NickName = player.Name }));
        // The pictures are compared after everybody has loaded; otherwise a figure that appears
        // late would pass for movement.
        Play(() => Enumerable.Range(0, MedMap.Seats).All(seat => pictures.GetCharacter(seat).IsLoadFinish), 60);
        uint[] before = pictures.GetResultRenderTexture(MedMap.Seats - 1).ReadPixels();
        // The animation goes to the character at place 0, while the comparison looks at the last
        // picture. That one has to change within two seconds by its own movement.
        pictures.PlayAvatarAnim(pictures.GetCharacter(0).SeatIndex, AnimState.anim_med_end_win);
        Play(Passed(2), 3);
        Assert.NotEqual(before, pictures.GetResultRenderTexture(MedMap.Seats - 1).ReadPixels());
        // Seats count from 0, so MedMap.Seats is the first index past the end and has to give null
        // instead of throwing.
        Assert.Null(pictures.GetResultRenderTexture(MedMap.Seats));
        EngineObject.Destroy(pictures.SceneObject);
    }

    VoiceRoomModuleEntry Start()
    {
        // The bridge is set up before the page is entered, here and in the tests that don't use
        // Start.
        UnityPbBridgeService.Instance.Init();
        As(Me, "phone/play/open", new { kind = (int)PlayKind.Quiz });
        var page = Enter();
        Play(() => Is(Phase.MedGameChooseTopicState), 12);
        // Simulated players fill the room after it has opened. Waiting for the last seat gives the
        // tests a full round to begin with.
        Play(() => MedCore.CurCharacterMgr.ListPlayer.Count == MedMap.Seats, 30);
        Panel<MedRoomPreparePanel>(UIType.MedRoomPreparePanel).viewRef.BtnStart.OnClick.Invoke();
        return page;
    }

    /// <summary>Without the network until others have heard that.</summary>
    void MissUntil(Func<IMessage, bool> heard)
    {
        // The test listens to the pushes themselves, so it still learns what was sent while the
        // phone is offline. The flag never goes back to false, so a later push of another kind
        // can't undo a hit.
        bool isThere = false;
        Phone.IsOnline = false;
        Phone.Pushed += Hear;
        Play(() => isThere, 400);
        Phone.Pushed -= Hear;
        Phone.IsOnline = true;

        void Hear(Push push) => isThere |= push is Push.Protobuf { Body: Com.Kivoro.Quorvel.Proto.Im.IMMessage message } && Wire.Pushes.Unwrap(message) is { } told && heard(told);
    }

    [Fact]
    public void Whoever_was_without_a_network_finds_the_round_where_it_stands()
    {
        var page = Start();
        Play(CanAnswer, 20);
        // What one says meanwhile is said again.
        Phone.IsOnline = false;
        Answer();
        // Four seconds pass offline after OkBut, so the first attempt to send the answer can't get
        // through. The score checked below shows that it reached the server later.
        Play(Passed(4), 5);
        Phone.IsOnline = true;
        Play(() => Is(Phase.MedGameTalkWithState), 90);
        Assert.Equal("12.5", MedCore.CurCharacterMgr.GetMe().Score);

        // The start of turn 2 is missed on purpose. The client has to learn the turn and its
        // question after it is online again.
        MissUntil(static told => told is Show.IMTurnStart.Message { TurnQuestion.TurnId: 2 });
        Play(CanAnswer, 8);
        Assert.Equal(2, MedCore.Instance.TurnId);
        MissUntil(static told => told is Show.IMTurnChat.Message);
        Play(() => Is(Phase.MedGameTalkWithState), 2);
        // The answer keys were open when the network went, so reaching the right phase isn't
        // enough; they have to be gone as well.
        Play(() => !Panel<MedGamePlayingPanel>(UIType.MedGamePlayingPanel).viewRef.AnswerPanel.ActiveSelf, 2);
        MissUntil(static told => told is Show.IMTurnShowPlayerAnswers.Message);
        Play(() => Is(Phase.MedGamePublishState) && MedCore.Instance.TurnId == 3, 2);

        // Somebody has left, and the round is over.
        string gone = MedCore.CurCharacterMgr.ListPlayer.Find(static player => !player.IsMe).Uid;
        // The phone goes offline before the other leaves, so both the departure and the round's
        // result are missed and have to be caught up with together.
        Phone.IsOnline = false;
        As(gone, "phone/play/leave");
        MissUntil(static told => told is Show.IMGameRoundResult.Message);
        Play(() => Is(Phase.MedGameEndState), 2);
        Assert.Null(MedCore.CurCharacterMgr.GetPlayerFromUid(gone));
        Leave(page);
    }

    [Fact]
    public void Whoever_sits_down_in_the_moment_in_which_the_stage_opens_is_seen()
    {
        UnityPbBridgeService.Instance.Init();
        As(Me, "phone/play/open", new { kind = (int)PlayKind.Quiz });
        var page = Enter();
        var server = MedCore.Instance.MedianImpIMReceiver;
        // The message is prepared beforehand and handed straight to the receiver in the ready
        // event. It therefore arrives in the middle of the stage's opening, a moment that a push
        // over the network would hardly ever meet.
        var comes = Wire.Pushes.Wrap(LiveRoomBizType.LiveroomBizKivshow, new Show.IMPlayerSeatUpdate.Message { PlayerUid = "late", PlayerSeatUpdateType = (int)Show.Common.PlayerSeatUpdateType.EnterSeat, UserInfo = new() { Uid = "late", NickName = "Late" } });
        server.MedReceivedGameReadyAction += _ => server.OnReceiveGameIMMessage(LiveRoomData.Parser.ParseFrom(comes.Body));
        Play(() => Is(Phase.MedGameChooseTopicState), 12);
        Assert.NotNull(MedCore.CurCharacterMgr.GetPlayerFromUid("late"));
        Leave(page);
    }

    [Fact]
    public void Whoever_takes_over_the_room_is_called_its_host_and_what_people_write_stays_text()
    {
        const string host = "20000021";
        UnityPbBridgeService.Instance.Init();
        string room = (string)As(host, "phone/play/open", new { kind = (int)PlayKind.Quiz })["room"];
        As(Me, "phone/play/join", new { room });
        // The user sits before the host leaves, so there is somebody to take over the room.
        As(Me, "phone/play/sit", new { seat = 0 });
        var page = Enter();
        Play(() => Is(Phase.MedGameChooseTopicState), 12);
        Assert.False(IsHost(Me));
        As(host, "phone/play/leave");
        Play(() => IsHost(Me), 2);
        var board = MedCore.Instance.QuestionUI;
        board.SetQuestion("How many <b>cups</b>?");
        // The laid out characters are compared and not the text that was set, because that text
        // would hold the tags even if they had been read as markup.
        Assert.Equal("How many <b>cups</b>?", string.Concat(board.viewRef.TxtQuestion.Layout.Characters.ToArray().Select(static one => (char)one.Code)));
        Leave(page);

        // The host's name is set in a colour, so the opening tag at its beginning tells them from
        // the others.
        static bool IsHost(string user) => MedEffectPanel.Current.GetNameByUid(user).viewRef.Name.Text.StartsWith("<color", StringComparison.Ordinal);
    }

    [Fact]
    public void Whoever_wears_a_suit_stands_in_its_way_before_and_after_they_have_done_something()
    {
        UnityPbBridgeService.Instance.Init();
        // The suit is put on before the room is entered, so the avatar has to load with it and
        // take up its idle pose without any further call.
        WearSuit(Me);
        As(Me, "phone/play/open", new { kind = (int)PlayKind.Quiz });
        var page = Enter();
        Play(() => Is(Phase.MedGameChooseTopicState) && MedCore.CurCharacterMgr.GetMe() is { IsLoadFinish: true }, 30);
        var me = MedCore.CurCharacterMgr.GetMe();
        Assert.True(me.Avatar.t0SuitHandle.TryGetIdleAnimaAssetId(out var idle));
        Play(Stands, 12);
        me.Play(AnimState.anim_med_win, true, null, null);
        // The idle pose has to stop first. Without this wait the next one could succeed before the
        // winning animation had even begun.
        Play(() => !Stands(), 5);
        me.PlayIdleWithProp();
        Play(Stands, 5);
        // The pose is looked at about once a second for twenty seconds, so another idle that sets
        // in later is noticed too.
        for (int second = 0; second < 20; second++)
        {
            Play(Passed(1), 2);
            Assert.True(Stands());
        }
        Leave(page);

        // Exactly one asset may be playing, and it has to be the suit's own; a second one beside
        // it counts as a failure.
        bool Stands() => me.Avatar.GetCom<CM_AvatarSkillPlayController>().GetPlayingSkillGraphGroupAssetIDList() is [var only] && only == idle.assetId;
    }

    /// <summary>As the others' phones do.</summary>
    void Say(string user, string score) => Await(Phone.Server.Request(user, "median/player/answer/question", new Show.APIPlayerAnswerQuestion.Request
    {
        RoomRound = MedCore.Instance.Net._panoramicInfo.RoomRound, Score = score, Submit = score != "", GiveUp = score == "",
    }.ToByteArray()));

    /// <summary>All but one other go home as soon as the first question is there.</summary>
    string GoOnWithTwo()
    {
        // The others go after the question has come, so the round has begun with full seats and
        // has to cope with two. The id of the one who stays is returned.
        Play(() => Is(Phase.MedGameAnswerState), 12);
        var others = MedCore.CurCharacterMgr.ListPlayer.FindAll(static player => !player.IsMe).ConvertAll(static player => player.Uid);
        foreach (string gone in others.Skip(1))
            As(gone, "phone/play/leave");
        Play(() => MedCore.CurCharacterMgr.ListPlayer.Count == 2, 2);
        return others[0];
    }

    /// <summary>
    /// Two equal answers make both of them winners. Without a score, Say sends a request to give
    /// up, and nobody wins.
    /// </summary>
    [Theory]
    [InlineData("12.5", 2), InlineData("", 0)]
    public void Two_who_are_left_play_on_whether_they_agree_or_say_nothing(string score, int winners)
    {
        var page = Start();
        string other = GoOnWithTwo();
        // Both answers go to the server as requests and not through the panel, so the client's
        // score and GiveUp below come from what the server reports back.
        Say(other, score);
        Say(Me, score);
        Play(() => Is(Phase.MedGamePublishState), 12);
        Play(() => Is(Phase.MedGameTalkWithState), 40);
        Assert.Equal((score, score == ""), (MedCore.CurCharacterMgr.GetMe().Score, MedCore.CurCharacterMgr.GetMe().GiveUp));
        // The next question comes for both.
        Play(() => MedCore.Instance.TurnId == 2 && Is(Phase.MedGameAnswerState), 90);
        Show.IMGameRoundResult.Message over = null;
        // The handler is added before the game is ended, so the result can't slip by. By the time
        // the end phase is reached, over has been filled.
        MedCore.Instance.MedianImpIMReceiver.MedOneRoundEnd += result => over = result;
        MedCore.Instance.Net.EndGame();
        Play(() => Is(Phase.MedGameEndState), 40);
        Assert.Equal(winners, over.GameRoundResultInfo.PlayerResultInfos.Count(static one => one.Winner));
        Panel<MedResultPanel>(UIType.MedResultPanel).viewRef.ButtonBack.OnClick.Invoke();
        Play(() => Is(Phase.MedGameChooseTopicState), 5);
        Leave(page);
    }

    static Func<bool> Passed(double seconds)
    {
        // The end is fixed when the method is called and not at the first poll, so each wait needs
        // a condition of its own. The limit given to Play has to be longer than this time.
        double end = Time.Now + seconds;
        return () => Time.Now >= end;
    }

    [Fact]
    public void A_round_is_played_to_its_end_and_back_to_the_topics()
    {
        var page = Start();

        // Whoever comes back finds the round as it stands.
        Play(() => Is(Phase.MedGameAnswerState), 12);
        // The page is left twice in turn 1, once during the question and once during the talk, and
        // has to come back to the same phase each time.
        Leave(page);
        page = Enter();
        Play(CanAnswer, 20);
        SitDownLate();
        Answer();
        Play(() => Is(Phase.MedGameTalkWithState), 90);
        Leave(page);
        page = Enter();
        Play(() => Is(Phase.MedGameTalkWithState), 12);

        // Turn 1 has been answered above, so answered starts at 1. Its talk is still going on, so
        // skipped starts at 0 and the loop has to end that one too.
        var (seen, answered, skipped, isLiked, isBack) = (new HashSet<(int, Phase)>(), 1, 0, false, false);
        MedEvaluationPanel judged = null;
        // This condition also plays the game: it runs again and again, and the counters and flags
        // keep each action to once a turn or once a game. It ends with the end phase.
        Play(() =>
        {
            var (turn, phase) = (MedCore.Instance.TurnId, MedCore.CurGameMachine.CurrentStateType);
            seen.Add((turn, phase));
            if (phase == Phase.MedGamePublishState && turn == 2 && !isBack)
            {
                Leave(page);
                page = Enter();
                isBack = true;
                // The phase and turn read above belong to the stage that has just been left, so
                // this pass ends here and the next one reads them again.
                return false;
            }
            var panel = Panel<MedGamePlayingPanel>(UIType.MedGamePlayingPanel);
            // The phone's keyboard hides the question, but not from whoever has to answer it.
            if (turn == 3 && answered < turn && phase == Phase.MedGameAnswerState && !CanAnswer())
                MedCore.Instance.VoiceRoomCommonHandle.VMBoardStatus(VoiceRoomManager.EVoiceRoomDialogStatus.Keyboard, 400);
            if (answered < turn && CanAnswer())
            {
                // The keyboard was reported just before in turn 3, so this shows that the question
                // is visible to whoever has to answer it.
                Assert.True(MedCore.Instance.QuestionUI.SceneObject.IsActive);
                answered = turn;
                Answer();
            }
            if (phase == Phase.MedGameTalkWithState && !isLiked)
            {
                var other = MedCore.CurCharacterMgr.ListPlayer.Find(static player => !player.IsMe);
                MedCore.Instance.Answers.ShowEvaluationPanel(other.SeatIndex);
                // The panel is kept, because the count on it changes later, when the like has come
                // back.
                judged = MedCore.Instance.Answers.GetEvaluationPanelById(other.SeatIndex);
                judged.viewRef.BtnThumbUp.OnClick.Invoke();
                isLiked = true;
            }
            // In turn 1 the talk is skipped only after the like has been counted; skipping earlier
            // could end the phase before it shows. Later turns don't wait for that.
            if (phase == Phase.MedGameTalkWithState && skipped < turn && panel.viewRef.SkipBut.SceneObject.IsActive && (turn > 1 || judged.viewRef.TxtThumbUpCount.Text != "0"))
            {
                skipped = turn;
                Assert.Equal("12.5", MedCore.CurCharacterMgr.GetMe().Score);
                panel.viewRef.SkipBut.OnClick.Invoke();
            }
            return phase == Phase.MedGameEndState;
        }, 600);
        Assert.Equal((5, 5), (answered, skipped));
        // Watching began in the talk of turn 1, so its publish phase was never seen and the check
        // starts at turn 2.
        for (int turn = 2; turn <= 5; turn++)
            Assert.True(seen.Contains((turn, Phase.MedGamePublishState)) && seen.Contains((turn, Phase.MedGameTalkWithState)), $"turn {turn}");
        Play(() => MedCore.CurDataMgr.endAIResultInfo.Count == MedMap.Seats, 20);
        Panel<MedResultPanel>(UIType.MedResultPanel).viewRef.ButtonBack.OnClick.Invoke();
        Play(() => Panel<MedRoomPreparePanel>(UIType.MedRoomPreparePanel) != null, 5);
        // The next result has places for its people too.
        var cards = MedCore.CurMap.MapObj.Transform.Find("MedSettlementPrefab");
        Assert.All(Enumerable.Range(1, MedMap.Seats), seat => Assert.NotNull(cards.Find($"root{seat}").Find("player")));
        // These steps build on the finished round: the first enters the end phase by hand and goes
        // on with question 2, the second with question 3.
        GoOnFromTheCards();
        GoOnFromTheOpenPad();
        PictureEverybody();
        SoundPlay.Init();
        // The sound is started as a loop, so it wouldn't end by itself. Leaving the page has to
        // stop it.
        MedCore.Instance.SoundMgr.PlaySfxByKey("sound_med_win1", true);
        Until(Rolls, 3000);
        Leave(page);
        Assert.False(Rolls());
    }
}
