/*
 * Runs the turns of a local quiz. The c2s methods take requests, change the roles and reply
 * through Tell, while Update counts down the current wait. c2sStartGame draws the questions, and
 * s2cSendQuetion sends the next one when the players are ready or the talk has run out. GongBu
 * closes a turn when nobody is left to wait for or the time is up: it scores, looks for pairs,
 * reports and sets the next wait. After the last turn that wait leads to SendGameEnd. Update does
 * nothing before Init.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Kivoro.Medgame.Protobuf.MedGameInfo;
using Join = Kivoro.Medgame.Protobuf.ApiMedRoomGameJoin.Request;
using Told = VoiceRooms.MedNetMgr.MedMsg_s2c;

namespace VoiceRooms;

/// <summary>Referees a quiz of ten questions without the real server: whoever gives the middle answer gains, the outermost ones lose.</summary>
public class MedTestServer(MedCore core) : MedBaseMgr(core)
{
    public enum ServerWaitTimeType { None, waitAnswer, waitTalk, WaitEnd }

    public enum QuestionType { None, Easy, Hard }

    /// <summary>How daring the questions are.</summary>
    public enum QuestionStar { None, One, Two, Three }

    /// <summary>
    /// Compared by value, so GetRandomQuestionIndex can look for a drawn question by building an
    /// equal one.
    /// </summary>
    public readonly record struct MedQuestion(QuestionType m_QuestionType, int m_QuestionIndex);

    /// <summary>Who gave the same answer as nobody else did.</summary>
    readonly record struct MedHePai(int m_nTurnId, MedRole One, MedRole Other);

    /// <summary>
    /// Change is the number of points won or lost in a turn.
    /// </summary>
    const int Questions = 10, Change = 20;
    const float ToAnswer = 26, ToTalk = 61, ToEnd = 1;

    readonly List<MedQuestion> questions = new(Questions);
    readonly List<MedRole> roles = new(MedMap.Seats);

    /// <summary>Of the whole game.</summary>
    readonly List<MedHePai> pairs = [];

    /// <summary>
    /// m_nGongBuCount counts the closed turns and may not pass m_nCurrentTurnId, so each turn is
    /// scored only once.
    /// </summary>
    int m_nCurrentTurnId, m_nGongBuCount, m_nRobotCount;
    float m_timeCount;

    public bool m_init { get; private set; }
    public ServerWaitTimeType m_waitType { get; private set; }
    public IReadOnlyList<MedRole> Roles => roles;
    public IReadOnlyList<MedQuestion> Asked => questions;

    public void Init() => m_init = true;

    void Tell(Told id, Google.Protobuf.IMessage message) => Core.NetMgr.SendToClient(id, message);

    MedGameInfo Info()
    {
        var info = new MedGameInfo { TurnId = m_nCurrentTurnId };
        info.PlayerInfo.AddRange(roles.Select(static role => new PlayerInfo
        {
            Uid = role.uid, Seat = role.m_seatId, Name = role.m_name, Score = role.m_nScore, CurAnswerScore = role.m_nNum, CurAddScore = role.m_curAddScore, PlayerMatchCount = role.m_matchCount,
            IsReady = role.m_isReady ? 1 : 0, IsDisconnect = role.m_isDisconnect,
        }));
        return info;
    }

    public void c2sEnterRoom(string uid, string name)
    {
        // Whoever enters again keeps the old seat and score and just gets the roster. Nobody is
        // taken off the list here, so its length is the next free seat.
        if (!roles.Exists(role => role.uid == uid))
            roles.Add(new(uid, roles.Count, name, false));
        Tell(Told.EnterRoom_back, Info());
    }

    public void c2sAddRobot(string uid)
    {
        if (roles.Exists(role => role.uid == uid && role.m_seatId != 0))
        {
            YLog.Error("创建机器人失败: " + uid);
            return;
        }
        // The rising number makes each robot's name differ, and with it the uid built from the
        // name.
        string name = "机器人：" + ++m_nRobotCount;
        roles.Add(new(uid + name, roles.Count, name, true));
        Tell(Told.EnterRoom_back, Info());
    }

    public void c2sPlayPose(Join pose) => Tell(Told.PlayPose_back, pose);

    public void DisconnectRole(string uid)
    {
        if (m_nCurrentTurnId >= Questions || roles.Find(role => role.uid == uid) is not { } gone)
            return;
        gone.Disconnect();
        Tell(Told.DisconnectList, Info());
    }

    public void c2sStartGame(int star)
    {
        questions.Clear();
        // The easy ones come first. Two stars give five easy and five hard, three stars two and
        // eight; any other value gives eight and two.
        int easy = (QuestionStar)star switch { QuestionStar.Two => 5, QuestionStar.Three => 2, _ => 8 };
        while (questions.Count < Questions)
        {
            var type = questions.Count < easy ? QuestionType.Easy : QuestionType.Hard;
            questions.Add(new(type, GetRandomQuestionIndex(type)));
        }
        Tell(Told.StartGame_back, Info());
    }

    /// <summary>One that isn't asked in this game yet.</summary>
    int GetRandomQuestionIndex(QuestionType type)
    {
        int count = (type == QuestionType.Easy ? Core.listQuiz1 : Core.listQuiz2).Count;
        // Needs a question that is still free, or the pick below throws on an empty array. As up
        // to eight are drawn from either list, each should hold at least eight.
        int[] free = [.. Enumerable.Range(0, count).Where(index => !questions.Contains(new(type, index)))];
        return free[System.Random.Shared.Next(free.Length)];
    }

    /// <summary>The next question comes when all are ready; the first one when whoever sits in front is.</summary>
    public void c2sReady(string uid)
    {
        var sender = roles.Find(role => role.uid == uid);
        if (sender != null)
            sender.m_isReady = true;
        // Robots send nothing themselves, so they become ready with any call.
        foreach (var robot in roles.Where(static role => role.m_isRobot && !role.m_isDead))
            robot.m_isReady = true;
        // The dead and the disconnected hold nobody up. Before the first question seat 0 starts
        // the game alone, even if others aren't ready; from then on one living, connected player
        // who isn't ready is enough to send the list instead.
        if (!(m_nCurrentTurnId == 0 && sender?.m_seatId == 0) && roles.Exists(static role => !role.m_isDead && !role.m_isReady && !role.m_isDisconnect))
            Tell(Told.ReadyList, Info());
        else
            s2cSendQuetion();
    }

    void SetWaitTime(ServerWaitTimeType what, float seconds) => (m_waitType, m_timeCount) = (what, seconds);

    void ClearWaitTime() => SetWaitTime(ServerWaitTimeType.None, 0);

    void s2cSendQuetion()
    {
        // When all are ready early, the talk's countdown is still running and would otherwise send
        // one more question later.
        ClearWaitTime();
        if (m_nCurrentTurnId >= questions.Count)
        {
            YLog.Med("没有题目可发送");
            return;
        }
        // Ready marks given during the talk would otherwise count for the coming turn as well.
        roles.ForEach(static role => role.RefreshState());
        // The index is used before it is raised: the first call takes questions[0] and sends it as
        // turn 1.
        var (type, index) = questions[m_nCurrentTurnId++];
        Tell(Told.SendQuestion, new MedGameTurnStart { TurnId = m_nCurrentTurnId, LibId = (int)type, QuestionId = index });
        SetWaitTime(ServerWaitTimeType.waitAnswer, ToAnswer);
    }

    /// <param name="answer">In hundredths.</param>
    public void c2sAnswerQuestion(int turn, string uid, int answer)
    {
        const int least = 100, most = 9899;
        // An answer that arrives after its turn has passed must not count for the next one.
        if (turn != m_nCurrentTurnId)
        {
            YLog.Error($"c2sAnswerQuestion error:{m_nCurrentTurnId}!={turn} uid:{uid}");
            return;
        }
        // Only the first answer in a turn counts.
        roles.Find(role => role.uid == uid && !role.m_isAnswer)?.Answer(answer);
        foreach (var robot in roles.Where(static role => role is { m_isRobot: true, m_isAnswer: false, m_isDead: false }))
            robot.Answer(System.Random.Shared.Next(least, most + 1));
        // The robots have answered by now, along with the first person who did, so the list shows
        // them too.
        Tell(Told.AnserList, Info());
        if (roles.TrueForAll(static role => role.m_isAnswer || role.m_isDisconnect || role.m_isDead))
            GongBu();
    }

    public void Update(float seconds)
    {
        // The time is only taken off while a wait is set, and the wait ends below 0, not at 0:
        // with steps of one second, 26 runs out on the 27th.
        if (!m_init || m_waitType == ServerWaitTimeType.None || (m_timeCount -= seconds) >= 0)
            return;
        switch (m_waitType)
        {
            case ServerWaitTimeType.waitAnswer:
                GongBu();
                break;
            case ServerWaitTimeType.waitTalk:
                s2cSendQuetion();
                break;
            case ServerWaitTimeType.WaitEnd:
                SendGameEnd();
                break;
        }
    }

    void GongBu()
    {
        ClearWaitTime();
        if (m_nGongBuCount >= m_nCurrentTurnId)
        {
            YLog.Med($"GongBu 次数超过了：{m_nGongBuCount} 题目轮数：{m_nCurrentTurnId}");
            return;
        }
        m_nGongBuCount++;
        // The order matters. Scoring may kill a player, who then can't form a pair, and the report
        // needs the answers and gains that RefreshState wipes at the end.
        PanDuanMidTurn();
        PanDuanHePai();
        SendTurnEnd();
        SetWaitTime(m_nCurrentTurnId < Questions ? ServerWaitTimeType.waitTalk : ServerWaitTimeType.WaitEnd, m_nCurrentTurnId < Questions ? ToTalk : ToEnd);
        roles.ForEach(static role => role.RefreshState());
    }

    void PanDuanHePai()
    {
        // Exactly two with the same number make a pair; three alike make none.
        foreach (var alike in roles.Where(static role => role is { m_isDead: false, m_isDisconnect: false, m_isAnswer: true, m_nNum: not MedRole.None }).GroupBy(static role => role.m_nNum).Where(static alike => alike.Count() == 2))
        {
            pairs.Add(new(m_nCurrentTurnId, alike.First(), alike.Last()));
            foreach (var role in alike)
                role.AddMatchCount();
        }
    }

    void SendTurnEnd()
    {
        // The message has room for two pairs. With fewer, the fields left over stay unset.
        var now = pairs.FindAll(pair => pair.m_nTurnId == m_nCurrentTurnId);
        var score = new MedGameScore { GameInfo = Info() };
        if (now.Count > 0)
            (score.UidMatch1, score.UidMatch2) = (now[0].One.uid, now[0].Other.uid);
        if (now.Count > 1)
            (score.UidMatch3, score.UidMatch4) = (now[1].One.uid, now[1].Other.uid);
        Tell(Told.TurnEnd, score);
    }

    void PanDuanMidTurn()
    {
        var playing = roles.FindAll(static role => !role.m_isDead);
        var answered = playing.FindAll(static role => role.m_isAnswer);
        // Living players without an answer lose points, and nothing of theirs enters the middle
        // below.
        foreach (var silent in playing.Except(answered))
            silent.AddScore(-Change);
        // Equal answers count once in finding the middle. Answers 10, 10, 30 and 50 become 10, 30,
        // 50: the 30 gains, both 10s and the 50 lose. With an even count the upper middle gains,
        // so of 10 and 30 it is the 30. If all agree, all gain; whoever is neither middle nor
        // outermost keeps the score.
        int[] answers = [.. answered.Select(static role => role.m_nNum).Distinct().Order()];
        foreach (var role in answered)
            if (answers.Length == 1 || role.m_nNum == answers[answers.Length / 2])
                role.AddScore(Change);
            else if (role.m_nNum == answers[0] || role.m_nNum == answers[^1])
                role.AddScore(-Change);
    }

    void SendGameEnd()
    {
        ClearWaitTime();
        var end = new MedGameEnd { GameInfo = Info() };
        // The lower seat is put first in the key, so two players fall into one group whichever of
        // them was found first. The most frequent pair leads the list.
        end.LHePaiData.AddRange(pairs.GroupBy(static pair => pair.One.m_seatId < pair.Other.m_seatId ? (pair.One, pair.Other) : (pair.Other, pair.One)).OrderByDescending(static alike => alike.Count())
            .Select(static alike => new MedHePaiData { Count = alike.Count(), UidMatch1 = alike.Key.Item1.uid, UidMatch2 = alike.Key.Item2.uid }));
        Tell(Told.GameEnd, end);
    }
}
