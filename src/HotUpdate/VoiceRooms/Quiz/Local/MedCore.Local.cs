/*
 * Plays a quiz whose referee is on this computer. InitDemoServer starts the referee and the
 * messaging, then joins a room that hands the clients' messages to NetMgr and carries its answers
 * back. Requests such as ReqAnswer and SendPose leave through NetMgr.SendToServer. TurnEnd shows
 * the result of a turn step by step; after the last one it sets IsWaitGameEnd, for which GameEnd
 * waits before it shows the winner and enters the end state.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Kivoro.Medgame.Protobuf.MedGameInfo;
using Newtonsoft.Json.Linq;
using Join = Kivoro.Medgame.Protobuf.ApiMedRoomGameJoin.Request;
using Phase = VoiceRooms.MedGameStateMachine.StateType;

namespace VoiceRooms;

// The turns of a quiz without the real server.
public partial class MedCore
{
    const int LastTurn = 9;
    static readonly string[] winning = ["6270010110", "6270010210", "6270010310", "6270010410"];

    /// <summary>
    /// Both question banks, read on first use and kept; index 0 is listQuiz1, index 1 is listQuiz2.
    /// </summary>
    string[][] lists;

    public MedNetMgr NetMgr { get; }
    public MedTestServer TestServer { get; }

    /// <summary>The last turn has been shown.</summary>
    public bool IsWaitGameEnd { get; private set; }

    /// <summary>What one can ask anybody.</summary>
    public IReadOnlyList<string> listQuiz1 => QuizList(0);

    /// <summary>More daring ones.</summary>
    public IReadOnlyList<string> listQuiz2 => QuizList(1);

    /// <summary>The referee is on this computer, and whoever uses it is the first to come in.</summary>
    public void InitDemoServer()
    {
        // Both are set up before the room exists, so that they are ready when the first client
        // joins.
        TestServer.Init();
        NetMgr.Init();
        KivoroClient.CurrentClient = InitMirror().Join(DataManager.GetMyUid());
    }

    /// <summary>A room that carries what both ends of the quiz say, for as long as it lasts.</summary>
    public KivoroServer InitMirror()
    {
        // The room's own limit is 4, so it is set to the number of seats on the map.
        var room = new KivoroServer { maxPlayers = MedMap.Seats };
        room.OnServerGetMsg += NetMgr.OnServerReceiveMsg;
        NetMgr.ToClients = room.SendMsgToClients;
        // Closing sends everybody off, which also clears CurrentClient and the helper's Server.
        Life.OnEnd(room.Close);
        return KivoroMirrorHelper.Server = room;
    }

    string[] QuizList(int bank)
    {
        if (lists == null)
        {
            var handle = ResourcesMgr.LoadAssetSyncByHandle<TextAsset>("Assets/GameRes/Kivshow/questions.json");
            lists = Json.Read<string[][]>(handle.GetAssetObject<TextAsset>().Text);
            // The parsed arrays no longer need the asset, so it can go at once.
            handle.Release();
        }
        return lists[bank];
    }

    public void RefreshQuetion(int turnId, int libId, int questionId)
    {
        // Library 1 is bank 0 and library 2 is bank 1; other libraries aren't checked. In a bank
        // of 50, question 49 passes and 50 throws, before TurnId has changed.
        if (libId is 1 or 2)
            ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(questionId, QuizList(libId - 1).Length);
        TurnId = turnId;
    }

    public void ReqAnswer() => NetMgr.SendToServer(MedMsg_c2s.Ready, new Join { UserUid = DataManager.GetMyUid() });

    public void SendPose(string struid, string pose)
    {
        // One's own pose is played without waiting for the room. When it comes back, PlayPose with
        // fource false leaves it out, so it isn't played twice.
        PlayPose(struid, pose, true);
        NetMgr.SendToServer(MedMsg_c2s.PlayPose, new Join { UserUid = struid, Name = pose });
    }

    /// <param name="fource">One's own has been played when it was sent.</param>
    public void PlayPose(string struid, string pose, bool fource)
    {
        if (CharacterMgr.GetPlayerFromUid(struid) is { } player && (fource || !player.IsMe))
            player.Play(pose, "0", player.PlayPoseEnd);
    }

    public void AddRobot()
    {
        // Robots can only be added while the topic is being chosen, and only by whoever sits on
        // the first seat.
        if (GameMachine?.CurrentStateType == Phase.MedGameChooseTopicState && CharacterMgr.GetMe() is { SeatIndex: 0 } me)
            SendAddRobot(me.Uid);
    }

    void SendAddRobot(string struid) => NetMgr.SendToServer(MedMsg_c2s.AddRobot, new Join { UserUid = struid });

    public async Task TurnEnd(MedGameScore medGameTurnEnd)
    {
        Messenger.Broadcast(MsgType.MedTurnEnd, medGameTurnEnd);
        var panel = UIManager.Instance.GetUI<MedPlayingPanel>(UIType.MedPlayingPanel).Alive();
        CurMap?.CamController.SetCameraState(MedCamController.CameraState.Default);
        CharacterMgr.AllPlay(AnimState.jupai);
        panel?.TurnEndProcessShowAllAnswer(medGameTurnEnd);
        await Life.Wait(1900);
        // A turn has up to two matched pairs, shown one after the other. A pair with somebody who
        // isn't on the stage is passed over without a wait.
        await Celebrate(medGameTurnEnd.UidMatch1, medGameTurnEnd.UidMatch2);
        await Celebrate(medGameTurnEnd.UidMatch3, medGameTurnEnd.UidMatch4);
        // Made into a list since it is gone through twice, now for the scores and later for those
        // who are out.
        var results = medGameTurnEnd.GameInfo.PlayerInfo.Select(info => (Info: info, Player: CharacterMgr.GetPlayerFromUid(info.Uid))).Where(static one => one.Player != null).ToList();
        foreach (var (info, player) in results)
            player.Play(info.CurAddScore > 0 ? AnimState.jiafen : info.CurAddScore < 0 ? AnimState.jianfen : AnimState.anim_idle, false, null, null);
        if (panel != null)
            await panel.TurnEndProcessShowAddScore(medGameTurnEnd);
        // The panel may have closed during the wait, so it is looked at again before each further
        // use.
        panel.Alive()?.TurnEndProcessUpdateScore(medGameTurnEnd);
        // A TurnId of 9 still goes on below, 10 is the first to stop here. Then nobody is shown
        // dropping out and the panel's closing step is left to the end of the game.
        if (medGameTurnEnd.GameInfo.TurnId > LastTurn)
        {
            IsWaitGameEnd = true;
            return;
        }
        // Out is who has less than 1 and lost points in this very turn: a score of 0 after -1 is
        // out, a score of 0 with no change is not.
        var lost = results.FindAll(static one => one.Info is { Score: < 1, CurAddScore: < 0 });
        foreach (var (_, player) in lost)
            player.Play(AnimState.taotai, false, null, null);
        if (lost.Count > 0)
            await Life.Wait(2000);
        panel.Alive()?.TurnEndProcessEnd();
    }

    async Task Celebrate(string struid1, string struid2)
    {
        if (CharacterMgr.GetPlayerFromUid(struid1) is not { } one || CharacterMgr.GetPlayerFromUid(struid2) is not { } other)
            return;
        await ShowHePai(CharacterMgr.CloneAvatar(one, other), one, other, 1);
    }

    /// <summary>Somebody is out of the game.</summary>
    public async Task ShowTaoTai(MedCharacter player)
    {
        player.Play(AnimState.taotai, false, null, null);
        await Life.Wait(2000);
        // The storyboard takes two figures, so the same player is given for both.
        await CharacterMgr.PlayStoryboardAni(CharacterMgr.CloneAvatar(player, player), "250414034657103000000910", "6240070110", "6240070210");
        CurMap?.CamController.SetHepaiActive(false);
        await Life.Wait(500);
    }

    public async Task GameEnd(MedGameEnd medGameEnd)
    {
        // The end may arrive while the last turn is still being shown. Each wait has a limit, and
        // the loop begins another as long as the flag isn't set.
        while (!IsWaitGameEnd)
            await Life.Until(() => IsWaitGameEnd, RevealLimit);
        // Of equals the later one.
        if (medGameEnd.GameInfo.PlayerInfo.OrderBy(static one => one.Score).LastOrDefault() is not { } best || CharacterMgr.GetPlayerFromUid(best.Uid) is not { } winner)
            return;
        winner.Play(AnimState.win, false, null, null);
        CurMap?.CamController.SwitchTarget(winner.Avatar.Transform);
        await Life.Wait(2000);
        // The winner fills all four slots, one for each id in winning. The fixed id serves when
        // the server lists no asset under that key.
        await CharacterMgr.PlayStoryboardAniFiveSlot(CharacterMgr.CloneAvatar(winner, winner, winner, winner), DataMgr.GetAssetIdByKey("anim_med_sp_win") ?? "250414054502103000008910", winning, null);
        // Entered last, so that the end state doesn't cut the winner's show short.
        GameMachine?.Enter(Phase.MedGameEndState, medGameEnd);
    }
}
