/*
 * Plays the board game through its own panels against the server, from the room to the result,
 * including lost networks, interrupted pages and other people's actions. Open enters the module
 * and waits for its home panel. Play then runs frames, at a higher speed unless told otherwise,
 * and moves the game's world along until a condition holds; Until and Frame serve where no board
 * has to move. Tests press buttons, send the phone's messages with Call or act for somebody on the
 * server with As. They read the outcome from LdCore, the page's model or the server, and leave
 * with OnPause and then OnExit.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Host.Server.Play.Boards;
using HotUpdate.Application.NAModuleManage;
using Kivoro.Base.Protobuf;
using Kivoro.Liveroom.Protobuf;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Kivoro.Ludogame.Protobuf.GameRoundResult;
using Kivoro.Unity.Im.Ludo;
using KivoroGame;
using PlayerId = KivoroGame.LudoPlatformMgr.PlayerId;

namespace HotUpdate.Tests;

/// <summary>The board game from the page to the result, with the real server, its robots and its clock behind it.</summary>
public sealed class BoardGameStageTests : JoinedPageTest
{
    /// <summary>
    /// The speed for long stretches. Where a short state has to be caught, tests pass speed: 1
    /// instead.
    /// </summary>
    const int Quick = 20;

    /// <summary>
    /// The highest count of strays seen in any frame that Play has run. It is a maximum so that
    /// something seen in one round isn't lost when a later round reports less.
    /// </summary>
    int strays;

    public BoardGameStageTests() => UnityPbBridgeService.Instance.Init();

    /// <summary>
    /// The text for a failure is a function, so it describes the game at the moment of giving up.
    /// The last function moves the world, which needs its own update beside the frames.
    /// </summary>
    void Play(Func<bool> until, double seconds, int speed = Quick) => Play(speed, until, seconds,
        () => $"the game stands still: {LdCore.CurGameMachine.CurrentStateType}, on turn {LdCore.CurGameData.turnPlayerSeat}, idle {LdCore.CurNetMgr.IsIdle}",
        () =>
        {
            Game.LudoWorld.DoUpdate(Time.Delta);
            strays = Math.Max(strays, LdCore.CurNetMgr.Strays);
        });

    /// <summary>
    /// Gives null while the panel isn't open; the waits and the checks for absence build on that.
    /// </summary>
    static T Panel<T>(UIType type) where T : UIBasePanel => UIManager.Instance.GetUI<T>(type);

    /// <summary>In the next round if somebody has won meanwhile.</summary>
    static bool IsOnTurn()
    {
        PlaysOn();
        return LdCore.Instance.CanRoll();
    }

    /// <summary>
    /// Does nothing unless a result is showing, so it can be called at every check of a wait.
    /// </summary>
    static void PlaysOn()
    {
        if (Panel<LudoGameSettlementPanel>(UIType.LudoGameSettlementPanel) is { } over)
            over.viewRef.PlayAgainBtn.OnClick.Invoke();
    }

    /// <summary>
    /// Asks for a throw at every check without looking whose turn it is, so RequestRoll has to put
    /// up with calls at the wrong time.
    /// </summary>
    bool ThrowsUntilTheEnd()
    {
        LdCore.CurNetMgr.RequestRoll(RollDiceMode.Click, 0);
        return Panel<LudoGameSettlementPanel>(UIType.LudoGameSettlementPanel) != null;
    }

    /// <summary>Throws until one of the things that one has works on somebody, and picks whoever is offered.</summary>
    bool UsesSomething()
    {
        // Everything was stolen before it came to that.
        PlaysOn();
        if (!LdCore.Instance.CanRoll())
            return false;
        // Reached only when a throw is possible, so true means that a thing was used and the same
        // turn still has its throw. That ends the wait.
        if (Panel<LudoGamePlayingPanel>(UIType.LudoGamePlayingPanel).HasUsedProp)
            return true;
        // Compared at each own turn before anything is tapped, and so for many different positions
        // on the board.
        AgreesWithReferee(LdCore.CurGameData);
        var panel = Panel<LudoGamePlayingPanel>(UIType.LudoGamePlayingPanel).viewRef;
        foreach (var card in panel.PropExpandBg.SceneObject.GetAllInChildren<PropItemBtnMono>())
            card.Root.OnClick.Invoke();
        foreach (var person in panel.PropAvatarListContent.SceneObject.GetAllInChildren<ProfileAvatarItemSample>())
            person.ProfilePicItemBtn.OnClick.Invoke();
        // Without a list of people there is nobody to use a thing on. Throwing instead keeps the
        // round going until a better turn comes.
        if (!panel.PropAvatarListSample.SceneObject.ActiveSelf)
        {
            LdCore.CurNetMgr.RequestRoll(RollDiceMode.Click, 0);
            return false;
        }
        panel.PlayingConfirmBtn.OnClick.Invoke();
        // The tap on the button had no effect; the next check tries the whole choice again.
        if (!Panel<LudoGamePlayingPanel>(UIType.LudoGamePlayingPanel).HasUsedProp)
            return false;
        // There is no way back from here.
        panel.PropExpandBtn.OnClick.Invoke();
        // While the use is under way, opening the things again must not make a throw possible.
        Assert.False(LdCore.Instance.CanRoll());
        return false;
    }

    /// <summary>Whom one is offered for a thing is whom the referee will accept.</summary>
    static void AgreesWithReferee(LdGameData data)
    {
        var players = data.panoramicInfo.listPlayerInfo;
        // Builds the server's referee from what the client knows. Spaces is indexed by seat, so
        // the players have to be sorted by seat first.
        var referee = new BoardRound { Turn = data.turnPlayerSeat, Spaces = [.. players.OrderBy(p => p.PlayerSeatIndex).Select(p => p.playerSpaceId)] };
        // The client keeps a prop with a count, the referee one entry for each piece: a prop held
        // twice is entered twice.
        foreach (var player in players)
            referee.Held[player.PlayerSeatIndex].AddRange(player.listPlayerPropInfo.SelectMany(held => Enumerable.Repeat((int)held.propId, held.propCount)));
        // Goes through the ids from Back to Swap, which therefore have to follow one another
        // without a gap.
        for (int prop = BoardRound.Back; prop <= BoardRound.Swap; prop++)
        {
            // Compared as sequences, so the client has to name the seats in ascending order, too.
            Assert.Equal(Enumerable.Range(0, LdCore.Seats).Where(seat => referee.CanHit(prop, seat)), data.GetPropPlayerList(prop));
            Assert.Equal(BoardRound.TargetsOf(prop), data.ItemSelectNum(prop));
        }
    }

    /// <summary>
    /// Enters and resumes in the order of a real page. It returns only when the home panel is
    /// there, because the tests press its buttons next.
    /// </summary>
    LudoModuleEntry Open()
    {
        var page = new LudoModuleEntry("LudoGameScene", "{}", "1");
        page.OnEnter();
        page.OnResume();
        Until(() => Panel<LudoHomePanel>(UIType.LudoHomePanel) != null);
        return page;
    }

    [Fact]
    public void Friends_come_into_the_room_and_play_and_whoever_is_sent_away_is_home_again()
    {
        const string friend = "20000001";
        var page = Open();
        LudoRoomPreparePanel panel = null;
        // Counts the taken seats on the panel that OpenRoom opened last, so OpenRoom has to come
        // first.
        int Here() => panel.viewRef.PanelStatus.SceneObject.GetAllInChildren<LudoAvatarStateItem>().Count(seat => seat.CurrentMember != null);
        // Stores the panel anew each time, because the test is sent home in between and then gets
        // another one.
        void OpenRoom()
        {
            Panel<LudoHomePanel>(UIType.LudoHomePanel).viewRef.BtnInvite.OnClick.Invoke();
            Until(() => Panel<LudoRoomPreparePanel>(UIType.LudoRoomPreparePanel) != null);
            panel = Panel<LudoRoomPreparePanel>(UIType.LudoRoomPreparePanel);
        }

        // Once the room is a friend's, the friend may send one away: then one stands in no empty room.
        OpenRoom();
        Call("LudoGameService", "ActionCreateRoom", new { uids = new[] { friend } });
        Play(() => Here() == 2, 60);
        // The room's id is asked for before leaving, as it is needed to come back.
        string me = DataManager.GetMyUid(), room = (string)As(me, "phone/play/room")["room"];
        // These requests go straight to the server. Leaving hands the room to the friend, who may
        // then send away the one who has returned.
        As(me, "phone/play/leave");
        As(me, "phone/play/join", new { room });
        As(me, "phone/play/sit", new { seat = 2 });
        As(friend, "phone/play/send_away", new { user = me });
        Until(() => Panel<LudoHomePanel>(UIType.LudoHomePanel) != null);

        OpenRoom();
        Call("LudoGameService", "ActionCreateRoom", new { uids = new[] { "20000001", "20000002", "20000003" } });
        Play(() => Here() == 4, 60);
        Call("LudoGameService", "ActionKickout", new { uid = "20000002" });
        Play(() => Here() == 3, 10);
        // As soon as everybody is ready; a robot takes the free seat.
        Play(() =>
        {
            // The button is pressed at every check while the room is being prepared, since a press
            // before everybody is ready starts nothing.
            if (page.LudoMdu.BusinessNodeManager.GetCurrentNode() is LudoRoomPrepareNode)
                panel.viewRef.BtnStart.OnClick.Invoke();
            return LdCore.Instance.HasOpened;
        }, 200);
        // Three people are left after the kick, so the fourth player is the robot.
        Assert.Equal(4, LdCore.Instance.CharacterMgr.listPlayer.Count);

        // Also in the middle of a round.
        room = (string)As(me, "phone/play/room")["room"];
        As(me, "phone/play/leave");
        As(me, "phone/play/join", new { room });
        // Who owns the room after one has left isn't fixed, so the server is asked for the owner.
        As((string)As(me, "phone/play/room")["owner"], "phone/play/send_away", new { user = me });
        Until(() => Panel<LudoHomePanel>(UIType.LudoHomePanel) != null);
        page.OnPause();
        page.OnExit();
    }

    [Fact]
    public void A_farewell_that_comes_late_takes_nobody_out_who_is_back()
    {
        var page = Open();
        Panel<LudoHomePanel>(UIType.LudoHomePanel).viewRef.BtnInvite.OnClick.Invoke();
        Until(() => Panel<LudoRoomPreparePanel>(UIType.LudoRoomPreparePanel) != null);
        var (rooms, room) = (page.LudoMdu.GameRoomMgr, page.LudoMdu.Model.LudoLiveRoomInfo.RoomId);
        // Offline before leaving, so that the farewell can't reach the server and is still pending
        // when the room is joined again.
        Phone.IsOnline = false;
        rooms.LeaveGameRoom();
        for (int i = 0; i < 20; i++)
            Frame();
        Phone.IsOnline = true;
        // Stays null until an answer comes, which keeps "no answer yet" apart from "refused".
        bool? isIn = null;
        rooms.JoinGameRoom(room, done => isIn = done);
        Until(() => isIn != null);
        Assert.True(isIn);
        // Lets 50 seconds go by in steps of 5, time enough for a farewell held back to be sent
        // after all. The server must still have the player in the room.
        for (int i = 0; i < 10; i++)
            Pass(5);
        Assert.Equal(room, (string)As(DataManager.GetMyUid(), "phone/play/room")["room"]);
        page.OnPause();
        page.OnExit();
    }

    [Fact]
    public void Whoever_was_muted_by_two_quick_taps_is_heard_again_after_one()
    {
        const string friend = "20000001";
        var page = Open();
        Panel<LudoHomePanel>(UIType.LudoHomePanel).viewRef.BtnInvite.OnClick.Invoke();
        Until(() => Panel<LudoRoomPreparePanel>(UIType.LudoRoomPreparePanel) != null);
        Call("LudoGameService", "ActionCreateRoom", new { uids = new[] { friend } });
        Play(() => page.LudoMdu.Model.LudoLiveRoomInfo.Members.Count == 2, 60);
        var rooms = page.LudoMdu.GameRoomMgr;
        // No frame lies between the two taps, so the second comes before the first is answered.
        // Together they must end in muting and not cancel each other out.
        Messenger.Broadcast(MsgType.LudoActionMute, friend);
        Messenger.Broadcast(MsgType.LudoActionMute, friend);
        Until(() => rooms.Blocks(friend));
        // Lets whatever is left of the two taps finish first, so that the next tap stands alone.
        for (int i = 0; i < 20; i++)
            Frame();
        Messenger.Broadcast(MsgType.LudoActionMute, friend);
        Until(() => !rooms.Blocks(friend));
        page.OnPause();
        page.OnExit();
    }

    [Fact]
    public void Whoever_changes_seats_stands_there_and_whoever_leaves_is_gone()
    {
        const string friend = "20000001";
        var page = Open();
        Panel<LudoHomePanel>(UIType.LudoHomePanel).viewRef.BtnInvite.OnClick.Invoke();
        Until(() => Panel<LudoRoomPreparePanel>(UIType.LudoRoomPreparePanel) != null);
        var (room, platform) = (page.LudoMdu.Model.LudoLiveRoomInfo, page.LudoMdu.LudoPlatformMgr);
        var me = room.SelfMember.Member;
        // Replaces the members by oneself and the friend, one entry for each seat given; without a
        // seat the friend is gone. The UserData is broken JSON on purpose and must not cost
        // anybody their seat.
        PlayerId SeatOfFriend(params int[] seats)
        {
            room.UpdateMemberByPbMember([me, .. seats.Select(seat => new Member { Uid = friend, UserInfo = new() { Uid = friend, NickName = "Mina" }, Player = new() { PlayerSeats = seat, UserData = "{nonsense" } })]);
            ((LudoRoomPrepareNode)page.LudoMdu.BusinessNodeManager.GetCurrentNode()).UpdatePlayerInfoOnPlatform();
            return platform.GetPlayerIdByUid(friend);
        }
        Assert.Equal(PlayerId.Green, SeatOfFriend(1));
        Assert.Equal(PlayerId.Yellow, SeatOfFriend(3));
        // Left out of the new list, the friend must not keep the seat from the call before.
        Assert.Equal(PlayerId.Invalid, SeatOfFriend());
        Assert.Equal((PlayerId)me.Player.PlayerSeats, platform.GetPlayerIdByUid(me.Uid));

        // Nobody goes into the round of a room that they have just been sent away from.
        Frame();
        // Both events are raised without a frame between them, so the start of the round is still
        // under way when the news of being sent away arrives. The latter has to win.
        page.LudoMdu.CtrlGroup.GameDataSyncCtrl.OnGameStartAction.Invoke(new());
        page.LudoMdu.GameRoomMgr.OnRoomKickedOutSelf.Invoke(new());
        Until(() => Panel<LudoHomePanel>(UIType.LudoHomePanel) != null);
        page.OnPause();
        page.OnExit();
    }

    [Fact]
    public void A_microphone_that_opens_after_the_talk_has_ended_isnt_open_in_the_next_one()
    {
        var page = Open();
        var room = page.LudoMdu.GameRoomMgr;
        bool isOn = false;
        // Added before the room is opened, or the start of the conference could be missed.
        room.ConferenceStateChange.Add(on => isOn = on);
        Panel<LudoHomePanel>(UIType.LudoHomePanel).viewRef.BtnInvite.OnClick.Invoke();
        Until(() => isOn);
        bool? isHeard = null;
        // Asks for an open microphone and ends the talk before the answer is there. The answer
        // then has to be false and the room has to stay mute.
        room.MuteAudio(false, heard => isHeard = heard);
        room.StopConference();
        Until(() => isHeard != null);
        Assert.True(room.IsMute);
        Assert.False(isHeard);
        page.OnPause();
        page.OnExit();
    }

    [Fact]
    public void A_like_that_does_not_arrive_is_taken_back_and_two_who_like_each_other_are_seen_to()
    {
        const string friend = "20000001";
        var page = Open();
        string me = DataManager.GetMyUid();
        // The like map says that one has liked the friend already. "nobody" has a result but no
        // entry among the users handed over, so the cards have to manage without that name.
        var result = new GameRoundResultInfo
        {
            PlayerRoundResults = { new PlayerRoundResult { PlayerUid = me, Rank = 2 }, new PlayerRoundResult { PlayerUid = "nobody", Rank = 3 }, new PlayerRoundResult { PlayerUid = friend, Rank = 1, PlayerSeat = 3 } },
            PlayerLikeMap = { [me] = new() { Uid = { friend } } },
        };
        ShowResult(page, result, new() { Uid = me, NickName = "Me" }, new() { Uid = friend, NickName = "Mina" });
        // Looks the card up by rank and not by the order in the result, where the winner comes
        // last.
        LudoGameSettlementCard CardOf(int rank) => Panel<LudoGameSettlementPanel>(UIType.LudoGameSettlementPanel).viewRef.CardBg.Find("Card" + rank).Get<LudoGameSettlementCard>();

        // One's own has nothing to press.
        Assert.False(CardOf(2).LikeBtn.SceneObject.ActiveSelf);
        var theirs = CardOf(1);
        Assert.True(theirs.isLike);
        Assert.Equal("1", theirs.NumTxt.Text);
        // Raises the event of the friend's like. With one's own like already given, it makes the
        // liking mutual, and Cancel ends that.
        void Tell(LikeMode mode) => page.LudoMdu.CtrlGroup.GameDataSyncCtrl.OnReceivedLikeEventAction.Invoke(new() { Uid = friend, BeLikeUid = me, LikeMode = (int)mode });
        Tell(LikeMode.Like);
        Assert.True(theirs.LikeEachOtherImg.ActiveSelf);
        Tell(LikeMode.Cancel);
        Assert.False(theirs.LikeEachOtherImg.ActiveSelf);

        Phone.IsOnline = false;
        // The friend is liked already, so this tap withdraws the like. It shows at once, and when
        // the request fails without a network, the like and its number must come back.
        theirs.LikeBtn.OnClick.Invoke();
        Assert.False(theirs.isLike);
        Until(() => theirs.isLike);
        Assert.Equal("1", theirs.NumTxt.Text);
        Phone.IsOnline = true;
        page.OnPause();
        page.OnExit();
    }

    /// <summary>
    /// Puts the result on the node stack without playing a round. The names of the extras have to
    /// be the ones the settlement node reads, and without players the list is empty.
    /// </summary>
    static void ShowResult(LudoModuleEntry page, GameRoundResultInfo result, params List<UserInfo> players) => page.LudoMdu.BusinessNodeManager.Push(LudoBusinessNodeType.LudoGameSettlementNode,
        new BusinessNodeIntent().PutExtra("GameRoundResultInfo", result).PutExtra("RoomTurnInfo", new RoomTurnInfo { RoomId = "gone" }).PutExtra("UserInfo", players));

    [Fact]
    public void A_result_stays_behind_another_window_and_without_a_network_but_leads_into_the_room_when_it_is_back()
    {
        var page = Open();
        Panel<LudoHomePanel>(UIType.LudoHomePanel).viewRef.BtnInvite.OnClick.Invoke();
        Until(() => Panel<LudoRoomPreparePanel>(UIType.LudoRoomPreparePanel) != null);
        ShowResult(page, new());
        // Looks at the node once after the frames have run, so the result has to be still there at
        // the end of them.
        void StaysFor(int frames)
        {
            for (int i = 0; i < frames; i++)
                Frame();
            Assert.IsType<LudoGameSettlementNode>(page.LudoMdu.BusinessNodeManager.GetCurrentNode());
        }
        // What the game hears when another window comes in front and goes again.
        Messenger.Broadcast(MsgType.ApplicationWillResignActive);
        Messenger.Broadcast(MsgType.ApplicationDidBecomeActive);
        StaysFor(20);
        Phone.IsOnline = false;
        StaysFor(20);
        Phone.IsOnline = true;
        // Nothing is pressed: the network's return alone has to lead from the result to the room.
        Until(() => page.LudoMdu.BusinessNodeManager.GetCurrentNode() is LudoRoomPrepareNode);
        page.OnPause();
        page.OnExit();
    }

    [Fact]
    public void A_round_is_played_to_its_end_and_another_one_follows()
    {
        var page = Open();
        Panel<LudoHomePanel>(UIType.LudoHomePanel).viewRef.BtnStart.OnClick.Invoke();
        Play(ThrowsUntilTheEnd, 3000);
        Assert.Equal(0, strays);

        // One tap, and a prop to choose.
        Panel<LudoGameSettlementPanel>(UIType.LudoGameSettlementPanel).viewRef.PlayAgainBtn.OnClick.Invoke();
        Play(() => LdCore.Instance.HasOpened, 120);
        void LookAway()
        {
            bool isBack = false;
            // Added before the broadcasts, because returning to the game is what makes it ask for
            // the room again. LookAway ends when that answer is in.
            LdCore.CurLudoMdu.CtrlGroup.GameDataSyncCtrl.OnReceivedGameRoomInfoAction.Add(_ => isBack = true);
            Messenger.Broadcast(MsgType.ApplicationWillResignActive);
            Messenger.Broadcast(MsgType.ApplicationDidBecomeActive);
            Play(() => isBack, 5, speed: 1);
        }
        LookAway();
        Assert.True(LdCore.Instance.IsChoosingProps);
        Assert.False(Panel<LudoGamePlayingPanel>(UIType.LudoGamePlayingPanel).viewRef.UnPlayCountDown.SceneObject.ActiveSelf);
        // Nobody picks a prop here, so the choice has to run out by itself before the turns begin.
        Play(() => LdCore.Instance is { HasOpened: true, IsChoosingProps: false, NetMgr.IsIdle: true }, 120);
        // Whoever has used something still throws in the same turn.
        Play(UsesSomething, 2000);
        Assert.True(LdCore.Instance.CanRoll());
        Assert.Equal(0, strays);

        // Whoever thinks of somebody is seen doing it, until they think better of it.
        Play(() =>
        {
            PlaysOn();
            // Waits for a quiet moment in somebody else's turn, so that no pending message or move
            // covers what the thought below should show.
            return LdCore.Instance.HasOpened && !LdCore.IsTurnPlayerMe && LdCore.CurNetMgr.IsIdle && LdCore.CurGameMachine.CurrentStateType == LdGameStateMachine.StateType.LdGameWaitInputState;
        }, 600);
        // Hands in the message as if the player on turn were weighing the prop, and tells whether
        // the row of people appears.
        bool Thinks(int prop, params int[] seats)
        {
            var thought = new LudoUsingPropMsg { Uid = LdCore.CurGameData.GetUid(LdCore.CurGameData.turnPlayerSeat), PropId = prop, TargertPlayerSeats = { seats } };
            LdCore.CurLudoMdu.CtrlGroup.GameDataSyncCtrl.OnReceivedUsingPropAction.Invoke(thought);
            return Panel<LudoGamePlayingPanel>(UIType.LudoGamePlayingPanel).viewRef.PropAvatarListSample.SceneObject.ActiveSelf;
        }
        // A swap shows people without a target and a steal shows them with one; no prop or an
        // unknown one has to take them away again.
        Assert.True(Thinks(LdSkillMgr.Swap));
        Assert.True(Thinks(LdSkillMgr.Steal, 1));
        Assert.False(Thinks(LudoGamePlayingPanel.NoProp));
        Assert.False(Thinks(4711));
        // Whoever looks away meanwhile comes back to a turn in which nobody has thought of anything yet.
        Assert.True(Thinks(LdSkillMgr.Swap));
        LookAway();
        var tips = Panel<LudoTipsPanel>(UIType.LudoTipsPanel).viewRef.TipsLayout.Transform;
        // The newest tip is the last child. It has to be the plain one for somebody else's turn,
        // with no trace of the swap thought of before.
        Assert.Equal("ludo_gamepage_top_tips_othersturn", tips.GetChild(tips.ChildCount - 1).SceneObject.GetInChildren<AutoResizeTextBox>(true).text);

        // Ten seconds without a network; then for so long that somebody has won meanwhile.
        void Miss(int seconds)
        {
            // Moves the clock on by 5 seconds a frame while offline, so the server plays on
            // without the client: Miss(10) takes two steps. The network is back when it returns.
            Phone.IsOnline = false;
            for (int i = 0; i < seconds; i += 5)
            {
                Clock.Advance(5);
                Frame();
            }
            Phone.IsOnline = true;
        }
        Miss(10);
        Play(IsOnTurn, 400);
        // A throw that reaches nobody is none: one tries again, unless the time was over meanwhile.
        Phone.Server.Faults.Set(new() { ["path"] = "ludo/game/ludo/player/roll/dice", ["silent"] = true });
        // The server gives no answer to this throw. It is taken as made at once, so the client has
        // to find out by itself that it may try again, within 12 seconds.
        LdCore.CurNetMgr.RequestRoll(RollDiceMode.Click, 0);
        Assert.False(LdCore.Instance.CanRoll());
        Play(() => LdCore.Instance.CanRoll() || !LdCore.CurNetMgr.IsIdle, 12);
        Phone.Server.Faults.Set([]);
        Play(IsOnTurn, 400);
        // Whoever shakes the dice and then takes hold of the view with a second finger hasn't thrown.
        var mine = LdCore.CurPlayer;
        // Aims one unit above the foot of the figure, at its body, as the camera shows it.
        var place = LdCore.Instance.Cameras.mainCamera.WorldToScreen(mine.Avatar.Transform.Position + Vector3.UnitY);
        Input.FeedFinger(0, TouchPhase.Began, new(place.X, place.Y));
        // At real speed, because the two animation states follow each other quickly and would be
        // skipped over otherwise.
        Play(() => mine.CurAnimState == AnimState.anim_dice_longpress, 3, speed: 1);
        LdCore.Instance.Cameras.SetFingerSwitchCameraActive();
        Play(() => mine.CurAnimState == AnimState.anim_dice_default, 1, speed: 1);
        // The finger is lifted only after the camera has taken over, so this release must no
        // longer count as a throw.
        Input.FeedFinger(0, TouchPhase.Ended, new(place.X, place.Y));
        LdCore.Instance.Cameras.SetFingerSwitchCameraDisable();
        Play(IsOnTurn, 400);
        // And while one's pawn walks: afterwards that belongs to the past, and it stands where it came to.
        LdCore.CurNetMgr.RequestRoll(RollDiceMode.Click, 0);
        Play(() => !LdCore.CurNetMgr.IsIdle, 20);
        // Held on to, because CurPlayer is somebody else once the turn has passed.
        var walks = LdCore.CurPlayer;
        // How far the figure is from the space it belongs to; more than .1 means that it is on its
        // way.
        float Off() => Vector3.Distance(walks.Avatar.Transform.Position, walks.CurMapCom.Position);
        Play(() => Off() > .1f, 20, speed: 1);
        Miss(20);
        Play(() => LdCore.CurGameMachine.CurrentStateType == LdGameStateMachine.StateType.LdGameWaitInputState, 5, speed: 1);
        // Lets six checks pass, so that the figure is measured after it has been put in place.
        int passed = 0;
        Play(() => ++passed > 5, 1, speed: 1);
        Assert.InRange(Off(), 0, .01f);
        Play(IsOnTurn, 400);
        Assert.Equal(0, strays);
        // Each time 1000 seconds go by offline and the client then gets some twenty frames to
        // catch up. After nine times without a result the test gives up.
        for (int times = 0; Panel<LudoGameSettlementPanel>(UIType.LudoGameSettlementPanel) == null; times++)
        {
            Assert.True(times < 9, "nobody wins");
            Miss(1000);
            int frames = 0;
            Play(() => ++frames > 20, 30);
        }

        // Nobody waits for who has gone, also when the network was away as they left.
        Phone.IsOnline = false;
        Panel<LudoGameSettlementPanel>(UIType.LudoGameSettlementPanel).viewRef.BackHomePageBtn.OnClick.Invoke();
        // The way home must not wait for the server, which can't be reached yet.
        Until(() => Panel<LudoHomePanel>(UIType.LudoHomePanel) != null);
        Phone.IsOnline = true;
        // With the network back, the farewell has to arrive after all. No room may come as a plain
        // null or as a JSON null.
        Until(() => As(DataManager.GetMyUid(), "phone/play/room") is null or { Type: Newtonsoft.Json.Linq.JTokenType.Null });
        page.OnPause();
        page.OnExit();
        // Leaving the page has to let go of the module, or the next page would find the old one.
        Assert.Null(LdCore.CurLudoMdu);
    }

    [Fact]
    public void Strangers_are_offered_also_when_only_some_of_the_friends_have_come()
    {
        var page = Open();
        Panel<LudoHomePanel>(UIType.LudoHomePanel).viewRef.BtnInvite.OnClick.Invoke();
        Until(() => Panel<LudoRoomPreparePanel>(UIType.LudoRoomPreparePanel) != null);
        Call("LudoGameService", "ActionCreateRoom", new { uids = new[] { "20000001" } });
        var room = page.LudoMdu.Model.LudoLiveRoomInfo;
        // Pressed right after the invitation, without waiting for the friend, so the search begins
        // in a room that still has free seats.
        Panel<LudoRoomPreparePanel>(UIType.LudoRoomPreparePanel).viewRef.BtnStart.OnClick.Invoke();
        Until(() => room.RoomInfo.Status == (int)LudoRoomPrepareNode.RoomStatus.Matching);
        As("20000002", "phone/play/join", new { room = room.RoomId });
        As("20000002", "phone/play/sit", new { seat = 2 });
        // Reads the last tip, which is the newest, and runs at real speed so that it isn't missed
        // among others.
        Play(() => Panel<LudoTipsPanel>(UIType.LudoTipsPanel)?.viewRef.TipsLayout.Transform is { ChildCount: > 0 } tips
            && tips.GetChild(tips.ChildCount - 1).SceneObject.GetInChildren<AutoResizeTextBox>(true)?.text == "ludo_roompage_match_hint_waiting_wholeworld", 40, speed: 1);
        // Oneself, the one who joined and perhaps the invited friend: the room isn't full when
        // strangers are offered.
        Assert.InRange(room.Members.Count, 2, 3);
        page.OnPause();
        page.OnExit();
    }

    [Fact]
    public void Whoever_closes_the_game_in_a_round_hears_later_how_it_ended()
    {
        var page = Open();
        Panel<LudoHomePanel>(UIType.LudoHomePanel).viewRef.BtnStart.OnClick.Invoke();
        Play(() => LdCore.Instance.HasOpened, 120);
        page.OnPause();
        page.OnExit();
        // Lets 600 times 5, that is 3000 seconds, go by with the page closed, as long as a whole
        // round is allowed to take above.
        for (int i = 0; i < 600; i++)
        {
            Clock.Advance(5);
            Frame();
        }
        page = Open();
        // Nothing is pressed: opening the game is enough to bring up the result of the missed
        // round.
        Until(() => Panel<LudoGameSettlementPanel>(UIType.LudoGameSettlementPanel) != null);
        // Whoever goes home from here is out of the room, too.
        Panel<LudoGameSettlementPanel>(UIType.LudoGameSettlementPanel).viewRef.BackHomePageBtn.OnClick.Invoke();
        Until(() => As(DataManager.GetMyUid(), "phone/play/room") is null or { Type: Newtonsoft.Json.Linq.JTokenType.Null });
        // Nobody is told twice.
        page.OnPause();
        page.OnExit();
        page = Open();
        // The result would come a little after the home panel, so its absence counts only after
        // some frames.
        for (int i = 0; i < 20; i++)
            Frame();
        Assert.Null(Panel<LudoGameSettlementPanel>(UIType.LudoGameSettlementPanel));
        page.OnPause();
        page.OnExit();
    }
}
