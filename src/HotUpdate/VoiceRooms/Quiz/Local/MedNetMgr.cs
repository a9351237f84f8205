/*
 * Passes quiz messages between the client and a referee in the same program. Each message is
 * turned into protobuf bytes, written as Base64 and wrapped with its number in JSON. SendToServer
 * gives that text to KivoroClient, SendToClient to the ToClients delegate. Both receiving methods
 * unwrap it with Open and choose by number: on the client's side they lead to Core or a Messenger
 * broadcast, on the server's side to Core.TestServer. Init starts the listening and Destroy has to
 * end it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Kivoro.Medgame.Protobuf.MedGameInfo;
using Answer = Kivoro.Medgame.Protobuf.APIMedPlayerAnswer.Request;
using Join = Kivoro.Medgame.Protobuf.ApiMedRoomGameJoin.Request;
using Start = Kivoro.Medgame.Protobuf.ApiRoomGameStart.Request;

namespace VoiceRooms;

/// <summary>
/// The numbers count up from 1000 and travel as plain ints, so a member put in the middle shifts
/// those behind it, and both ends must change together.
/// </summary>
public enum MedMsg_c2s { EnterRoom = 1000, StartGame, Ready, AnswerQuestion, PlayPose, AddRobot }

/// <summary>Both ends of the quiz without the real server: a message is its number and its bytes, as JSON.</summary>
public class MedNetMgr(MedCore core) : MedBaseMgr(core)
{
    /// <summary>
    /// Starts at 2000, clear of the requests: a text given to the wrong receiver matches no case
    /// there and is dropped.
    /// </summary>
    public enum MedMsg_s2c { EnterRoom_back = 2000, StartGame_back, SendQuestion, TurnEnd, ReadyList, GameEnd, DisconnectList, AnserList, PlayPose_back }

    public class MirrorMsg
    {
        public int id;
        public string msg;
    }

    /// <summary>Carries what the server says; without one it goes nowhere.</summary>
    public Action<string> ToClients;

    public void Init()
    {
        // The event holds on to this manager until Destroy. A second Init without a Destroy
        // between would handle each message twice.
        KivoroClient.OnLocalClientGetMsg += OnClientReceiveMsg;
        Core.Net.GetGreetingKeys();
    }

    public void Destroy() => KivoroClient.OnLocalClientGetMsg -= OnClientReceiveMsg;

    public static string ConvertMsg(int id, IMessage message) => Json.Write(new MirrorMsg { id = id, msg = Convert.ToBase64String(message.ToByteArray()) });

    public void SendToServer(MedMsg_c2s id, IMessage message) => KivoroClient.SendMsgToServer(ConvertMsg((int)id, message));

    public void SendToClient(MedMsg_s2c id, IMessage message) => ToClients?.Invoke(ConvertMsg((int)id, message));

    public void SendStartGame(int star) => SendToServer(MedMsg_c2s.StartGame, new Start { Star = star });

    /// <param name="score">In hundredths.</param>
    public void SendAnswer(int score) => SendToServer(MedMsg_c2s.AnswerQuestion, new Answer { GameInfo = new() { TurnId = Core.TurnId }, Uid = DataManager.GetMyUid(), Score = score });

    /// <summary>
    /// False for a null object, a missing msg, broken JSON or bad Base64, and the caller then drops
    /// the text. The out values are set first because each way out, the catch too, needs them
    /// assigned. The protobuf bytes are parsed later by the caller, outside this catch.
    /// </summary>
    static bool Open(string text, out int id, out byte[] body)
    {
        (id, body) = (0, []);
        try
        {
            if (Json.Read<MirrorMsg>(text) is not { msg: { } packed } message)
                return false;
            (id, body) = (message.id, Convert.FromBase64String(packed));
            return true;
        }
        catch (Exception e) when (e is FormatException or Newtonsoft.Json.JsonException)
        {
            return false;
        }
    }

    public void OnClientReceiveMsg(string text)
    {
        if (!Open(text, out int id, out byte[] body))
            return;
        switch ((MedMsg_s2c)id)
        {
            case MedMsg_s2c.EnterRoom_back:
                // The whole roster comes each time, not just the newcomer. A seat beyond the map's
                // range falls back to seat 0.
                foreach (var one in MedGameInfo.Parser.ParseFrom(body).PlayerInfo)
                    Core.CharacterMgr.CreatePlayerWithSeatIndex(new() { Uid = one.Uid, NickName = one.Name }, one.Seat < MedMap.Seats ? one.Seat : 0);
                Messenger.Broadcast(MsgType.MedEnterGame);
                break;
            // The roster in the body stays unread; the arrival alone counts.
            case MedMsg_s2c.StartGame_back:
                Core.ReqAnswer();
                break;
            case MedMsg_s2c.SendQuestion:
                var question = MedGameTurnStart.Parser.ParseFrom(body);
                Core.RefreshQuetion(question.TurnId, question.LibId, question.QuestionId);
                break;
            case MedMsg_s2c.TurnEnd:
                var turn = MedGameScore.Parser.ParseFrom(body);
                Core.Life.Play(() => Core.TurnEnd(turn));
                break;
            case MedMsg_s2c.ReadyList:
                Messenger.Broadcast(MsgType.MedReadyList, MedGameInfo.Parser.ParseFrom(body));
                break;
            case MedMsg_s2c.GameEnd:
                var end = MedGameEnd.Parser.ParseFrom(body);
                Core.Life.Play(() => Core.GameEnd(end));
                break;
            case MedMsg_s2c.DisconnectList:
                Messenger.Broadcast(MsgType.MedDisconnectList, MedGameInfo.Parser.ParseFrom(body));
                break;
            case MedMsg_s2c.AnserList:
                // Whoever hasn't answered carries MedRole.None, which is -1, and is left out. Uids
                // without a character are passed over.
                foreach (var one in MedGameInfo.Parser.ParseFrom(body).PlayerInfo.Where(static one => one.CurAnswerScore >= 0))
                    Core.CharacterMgr.GetPlayerFromUid(one.Uid)?.Play(AnimState.qinsong, false, null, null);
                break;
            case MedMsg_s2c.PlayPose_back:
                var pose = Join.Parser.ParseFrom(body);
                Core.PlayPose(pose.UserUid, pose.Name, false);
                break;
        }
    }

    public void OnServerReceiveMsg(string text)
    {
        // Without a running test server the message is dropped, even if it could be read.
        if (!Open(text, out int id, out byte[] body) || Core.TestServer is not { } server)
            return;
        switch ((MedMsg_c2s)id)
        {
            case MedMsg_c2s.EnterRoom:
                var entered = Join.Parser.ParseFrom(body);
                server.c2sEnterRoom(entered.UserUid, entered.Name);
                break;
            case MedMsg_c2s.StartGame:
                server.c2sStartGame(Start.Parser.ParseFrom(body).Star);
                break;
            case MedMsg_c2s.Ready:
                server.c2sReady(Join.Parser.ParseFrom(body).UserUid);
                break;
            case MedMsg_c2s.AnswerQuestion:
                var answer = Answer.Parser.ParseFrom(body);
                // A missing GameInfo becomes turn 0, which the referee refuses once the first
                // question is out, as turns count from 1.
                server.c2sAnswerQuestion(answer.GameInfo?.TurnId ?? 0, answer.Uid, answer.Score);
                break;
            case MedMsg_c2s.PlayPose:
                server.c2sPlayPose(Join.Parser.ParseFrom(body));
                break;
            case MedMsg_c2s.AddRobot:
                server.c2sAddRobot(Join.Parser.ParseFrom(body).UserUid);
                break;
        }
    }
}
