/*
 * Plays the quiz and a small round-based demo room inside the test process and checks what their
 * servers decide. Begin starts the demo server and collects what it sends to the local client in
 * told, where the tests look for the end of a turn or of the game. The tests move a server's time
 * on by passing an amount to Update, so a turn ends at a moment they choose. The core, the mirror
 * flags, the log and the messenger are static, so the tests close or unsubscribe what they have
 * used.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Kivoro.Medgame.Protobuf.MedGameInfo;
using VoiceRooms;
using Message = VoiceRooms.MedNetMgr.MedMsg_s2c;

namespace HotUpdate.Tests;

/// <summary>The quiz without the real server: both ends talk to each other.</summary>
public sealed class QuizLocalTests : JoinedPageTest
{
    /// <summary>
    /// Holds the decoded messages in the order of their arrival. xUnit makes a new instance of the
    /// class for each test case, so the list starts empty.
    /// </summary>
    readonly List<(Message Id, byte[] Body)> told = [];

    MedCore Begin()
    {
        var core = MedCore.Instance;
        core.InitDemoServer();
        // A message arrives as JSON with a numeric id and a Base64 body. The body stays as bytes,
        // because the id decides which protobuf parser fits.
        KivoroClient.OnLocalClientGetMsg += text =>
        {
            var message = Json.Read<MedNetMgr.MirrorMsg>(text);
            told.Add(((Message)message.id, Convert.FromBase64String(message.msg)));
        };
        return core;
    }

    /// <summary>
    /// The pair names two players with the same answer: 250 from players 1 and 2 gives "1 2", and
    /// 300 from players 0 and 1 gives "0 1", though three others share 500. Five equal answers name
    /// nobody, which leaves just the space between two empty ids. An answer of -1 is never sent.
    /// </summary>
    [Theory]
    [InlineData(new[] { 100, 250, 250, 400, 900 }, new[] { 80, 100, 100, 120, 80 }, "1 2")]
    [InlineData(new[] { 300, 300, 500, 500, 500 }, new[] { 80, 80, 120, 120, 120 }, "0 1")]
    [InlineData(new[] { 700, 700, 700, 700, 700 }, new[] { 120, 120, 120, 120, 120 }, " ")]
    [InlineData(new[] { 100, 200, 300, 400, -1 }, new[] { 80, 100, 120, 80, 80 }, " ")]
    public void The_middle_answer_wins(int[] answers, int[] scores, string pair)
    {
        var core = Begin();
        var server = core.TestServer;
        for (int i = 0; i < answers.Length; i++)
            server.c2sEnterRoom(i.ToString(), "Friend " + i);
        core.NetMgr.SendStartGame(3);
        // Ten different questions have to be drawn, with two easy ones among them.
        Assert.Equal((10, 2), (server.Asked.Distinct().Count(), server.Asked.Count(static question => question.m_QuestionType == MedTestServer.QuestionType.Easy)));
        server.c2sReady("0");
        for (int i = 0; i < answers.Length; i++)
            if (answers[i] >= 0)
                server.c2sAnswerQuestion(1, i.ToString(), answers[i]);
        // In the last row player 4 stays silent, so the turn has to end with an answer missing.
        server.Update(27);
        Assert.Equal(scores, server.Roles.Select(static role => role.m_nScore));
        var turn = MedGameScore.Parser.ParseFrom(told.Last(static one => one.Id == Message.TurnEnd).Body);
        Assert.Equal(pair, turn.UidMatch1 + " " + turn.UidMatch2);
        // These numbers are tied to the question lists the core loads; a list that grows or
        // shrinks needs new ones here.
        Assert.Equal((219, 382), (core.listQuiz1.Count, core.listQuiz2.Count));
        core.OnDestroy();
    }

    [Fact]
    public void Ten_questions_with_robots_end_the_game()
    {
        var core = Begin();
        var server = core.TestServer;
        server.c2sEnterRoom(Me, "I");
        server.c2sAddRobot(Me);
        server.c2sAddRobot(Me);
        core.NetMgr.SendStartGame(1);
        for (int turn = 1; turn <= 10; turn++)
        {
            Assert.Equal(turn, core.TurnId);
            core.NetMgr.SendAnswer(1234);
            // No time passes between the answer and this check, so the person's answer has to
            // close the turn at once, with the robots' part already done.
            Assert.Equal(turn, told.Count(static one => one.Id == Message.TurnEnd));
            // The longer step leads to the next question. After the tenth turn 2 is enough for the
            // game's end, which Single below expects exactly once.
            server.Update(turn < 10 ? 62 : 2);
        }
        Assert.Equal(3, MedGameEnd.Parser.ParseFrom(told.Single(static one => one.Id == Message.GameEnd).Body).GameInfo.PlayerInfo.Count);
        Assert.True(KivoroMirrorHelper.IsServer && KivoroMirrorHelper.IsClient);
        core.OnDestroy();
        Assert.False(KivoroMirrorHelper.IsServer || KivoroMirrorHelper.IsClient);
    }

    [Fact]
    public void People_in_a_room_of_their_own_play_rounds_while_all_are_ready()
    {
        var server = new DemoServer();
        var players = new DemoClientLogic(static () => new SceneObject("Somebody"));
        players.Init();
        // Connecting fails while no server is set, and later for a foreign address. It works once
        // the server is there and the address is left as it is.
        Assert.False(new MirrorClient().Connect());
        KivoroMirrorHelper.Server = server;
        Assert.False(new MirrorClient { serverAddress = "elsewhere.example" }.Connect());
        Assert.True(new MirrorClient().Connect());
        var heard = new List<string>();
        Action<string, string, LogKind> listen = (text, _, _) => heard.Add(text);
        Log.Received += listen;
        // Sent before a round has begun, this line must not turn up in heard.
        DemoChatUI.SendText("too early");
        var others = new[] { "1", "2", "3" }.Select(server.Join).ToList();
        Assert.Null(server.Join("4"));
        foreach (var client in server.KivoroClients)
        {
            // The check comes before the flag is set, so the state has to stay at Prepare even
            // when just the last client isn't ready.
            server.CheckReadyToBegin();
            Assert.Equal(KivoroServer.KivoroServerCommonState.Prepare, server._serverState);
            client.readyToBegin = true;
        }
        server.CheckReadyToBegin();
        Assert.Equal(KivoroServer.KivoroServerCommonState.Playing, server._serverState);
        Assert.Equal([(0, 6f), (3, -6f)], new[] { 0, 3 }.Select(i => (i, players.Players[i].Transform.Position.X)));
        Assert.False(DemoChatUI.SendText("   "));
        DemoChatUI.SendText(" hello ");
        server.Update(server.defaultRoundDuration + 1);

        // Whoever comes later has to be ready first.
        server.OnClientDisconnect(others[0]);
        var late = server.Join("4");
        server.Update(server.defaultRoundDuration + 1);
        // Round 2 is cut short: the count is back at 1, and "Round 2 is over" is missing from the
        // list below. The newcomer gets index 3, though the one who left had joined before two who
        // are still there.
        Assert.Equal(((3, 1), KivoroServer.KivoroServerCommonState.Prepare), ((late.index, server._rountCount), server._serverState));
        late.readyToBegin = true;
        server.CheckReadyToBegin();

        // Or go again.
        server.OnClientDisconnect(others[1]);
        server.OnClientDisconnect(server.Join("5"));
        server.Close();
        Log.Received -= listen;
        Assert.Equal(["Round 1 begins", "hello", "Round 1 is over", "Round 2 begins", "Round 1 begins", "Round 1 begins"], heard);
        Assert.Null(server.Join("5"));
        Assert.Empty(server.KivoroClients);
    }

    [Fact]
    public void A_line_shows_once_in_a_row_and_a_pose_names_itself()
    {
        var chat = ResourcesMgr.InstantiateSync("Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/medGame/MedChatPanel.prefab").Get<MedChatPanel>();
        // A line is dropped when it equals the one right before it. The last "hello" follows "hey"
        // and is shown again.
        foreach (string words in new[] { "hello", "hello", "hey", "hello" })
            chat.OnReceivedChatMessage(new() { Content = new() { UserInfo = new() { Name = "Mia" }, MessageContent = words } });
        chat.OnReceivedChatMessage(null);
        Assert.Equal(["Mia:hello", "Mia:hey", "Mia:hello"], chat.viewRef.ContentChat.GetAllInChildren<Label>().Select(static line => line.Text));
        string posed = "";
        // The delegate is kept in a variable so that the same one can be removed again.
        Callback<string, string> hear = (uid, pose) => posed = uid + " " + pose;
        Messenger.AddListener(MsgType.MedPlayPose, hear);
        chat.viewRef.Content.GetAllInChildren<Button>(true)[2].OnClick.Invoke();
        Messenger.RemoveListener(MsgType.MedPlayPose, hear);
        Assert.Equal(Me + " 241217090819101800008810", posed);
        // Nobody plays the board game.
        chat.viewRef.BtnInput.onClick();
        // Nothing is asserted about these two controls; they have to work without throwing.
        chat.viewRef.TogMic.IsOn = true;
        EngineObject.Destroy(chat.SceneObject);
    }

    [Fact]
    public void What_the_quiz_offers_without_asking_for_it_itself()
    {
        var core = MedCore.Instance;
        // Values above 1 are taken as percent, so 80 becomes 0.8. From 1 downwards they are taken
        // as they are, so 1 means full volume and not one percent.
        foreach (var (asked, volume) in new[] { (80f, .8f), (.5f, .5f), (1f, 1f) })
        {
            core.SoundMgr.SetMusicVolume(asked);
            Assert.Equal(volume, AudioManager.Instance.Volume);
        }
        Assert.Equal(0, core.VoiceRoomCommonHandle.QueryGameVersion(0));
        core.DataMgr.EnvironmentInfo = new(new() { GameResourcesVersion = 7 });
        Assert.Equal(7, core.VoiceRoomCommonHandle.QueryGameVersion(0));

        core.LoadingMgr.ShowLoading();
        core.LoadingMgr.HideLoadingAsync(0.5f);
        var view = Assert.Single(Scene.FindAll<CanvasScaler>(), static one => one.SceneObject.Name.StartsWith("KivshowLoading", StringComparison.Ordinal));
        Frame(10);
        // The variable keeps its reference throughout, so the comparison below can become true
        // only through the engine's own == operator, which treats a destroyed object as null.
        // Assert.Null would look at the reference instead. The view has to go between the 10th and
        // the 40th frame.
        Assert.False(view == null);
        Frame(30);
        Assert.True(view == null);
        core.OnDestroy();
    }
}
