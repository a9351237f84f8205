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
    readonly List<(Message Id, byte[] Body)> told = [];

    MedCore Begin(bool carriesBack = false)
    {
        var core = MedCore.Instance;
        core.TestServer.Init();
        var room = new KivoroServer();
        room.OnServerGetMsg += core.NetMgr.OnServerReceiveMsg;
        KivoroClient.CurrentClient = room.Join(Me);
        core.NetMgr.ToClients = text =>
        {
            var message = Json.Read<MedNetMgr.MirrorMsg>(text);
            told.Add(((Message)message.id, Convert.FromBase64String(message.msg)));
            if (carriesBack)
                room.SendMsgToClients(text);
        };
        return core;
    }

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
        Assert.Equal((10, 2), (server.Asked.Distinct().Count(), server.Asked.Count(static question => question.m_QuestionType == MedTestServer.QuestionType.Easy)));
        server.c2sReady("0");
        for (int i = 0; i < answers.Length; i++)
            if (answers[i] >= 0)
                server.c2sAnswerQuestion(1, i.ToString(), answers[i]);
        server.Update(27);
        Assert.Equal(scores, server.Roles.Select(static role => role.m_nScore));
        var turn = MedGameScore.Parser.ParseFrom(told.Last(static one => one.Id == Message.TurnEnd).Body);
        Assert.Equal(pair, turn.UidMatch1 + " " + turn.UidMatch2);
        Assert.Equal((219, 382), (core.listQuiz1.Count, core.listQuiz2.Count));
        core.OnDestroy();
    }

    [Fact]
    public void Ten_questions_with_robots_end_the_game()
    {
        var core = Begin(true);
        core.NetMgr.Init();
        var server = core.TestServer;
        server.c2sEnterRoom(Me, "I");
        server.c2sAddRobot(Me);
        server.c2sAddRobot(Me);
        core.NetMgr.SendStartGame(1);
        for (int turn = 1; turn <= 10; turn++)
        {
            Assert.Equal(turn, core.TurnId);
            core.NetMgr.SendAnswer(1234);
            Assert.Equal(turn, told.Count(static one => one.Id == Message.TurnEnd));
            server.Update(turn < 10 ? 62 : 2);
        }
        Assert.Equal(3, MedGameEnd.Parser.ParseFrom(told.Single(static one => one.Id == Message.GameEnd).Body).GameInfo.PlayerInfo.Count);
        core.OnDestroy();
    }

    [Fact]
    public void People_in_a_room_of_their_own_sit_down_and_hear_each_other()
    {
        var server = new DemoServer();
        var players = new DemoClientLogic(static () => new SceneObject("Somebody"));
        players.Init();
        KivoroClient.CurrentClient = server.Join("0");
        string heard = "";
        Action<string, string, LogKind> listen = (text, _, _) => heard += text;
        Log.Received += listen;
        DemoChatUI.SendText("too early");
        foreach (string uid in new[] { "1", "2", "3" })
            server.Join(uid);
        server.AllPlayersReady = true;
        Assert.Equal(KivoroServer.KivoroServerCommonState.Playing, server._serverState);
        Assert.Equal([(0, 6f), (3, -6f)], new[] { 0, 3 }.Select(i => (i, players.Players[i].Transform.Position.X)));
        Assert.False(DemoChatUI.SendText("   "));
        DemoChatUI.SendText(" hello ");
        Log.Received -= listen;
        Assert.Equal("hello", heard);
        // Somebody who comes later has to be ready first.
        server.Join("4");
        Assert.False(server.AllPlayersReady);
    }
}
