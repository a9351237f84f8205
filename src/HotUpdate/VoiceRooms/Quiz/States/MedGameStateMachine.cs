/*
 * Ties each phase of the quiz to the object that carries it out, and holds the shorter phases
 * themselves. A phase is entered by its StateType with loosely typed arguments, which its Enter
 * casts by position, so caller and Enter must agree on their order and types. What the phases
 * share is reached through MedCore. Choosing a topic and the end open their panels in Enter and
 * close them in Exit.
 */
using System.Collections.Generic;
using System.Linq;
using Kivoro.Kivshow.Protobuf.GameEvent;
using Kivoro.Kivshow.Protobuf.GameTurn;
using Kivoro.Medgame.Protobuf.MedGameInfo;
using RoomInfo = Kivoro.Kivshow.Protobuf.IMGameRoomInfo;

namespace VoiceRooms;

/// <summary>The phases of a quiz.</summary>
public class MedGameStateMachine : StateMachine<MedGameStateMachine.StateType>
{
    public enum StateType { MedGameLoadingState, MedGameReconnectionState, MedGameTestServerState, MedGameChooseTopicState, MedGameAnswerState, MedGamePublishState, MedGameTalkWithState, MedGameEndState }

    /// <summary>
    /// One object per phase is made here and used again for each entry, so what a state keeps in
    /// fields must be set anew in its Enter. A new StateType needs its own line here.
    /// </summary>
    public MedGameStateMachine(MedCore core, StateType start = StateType.MedGameLoadingState) : base(start)
    {
        AddState(StateType.MedGameLoadingState, new MedGameLoadingState(core));
        AddState(StateType.MedGameReconnectionState, new MedGameReconnectionState(core));
        // The base class itself: this phase does nothing on entering, updating or leaving.
        AddState(StateType.MedGameTestServerState, new MedGameState(core));
        AddState(StateType.MedGameChooseTopicState, new MedGameChooseTopicState(core));
        AddState(StateType.MedGameAnswerState, new MedGameAnswerState(core));
        AddState(StateType.MedGamePublishState, new MedGamePublishState(core));
        AddState(StateType.MedGameTalkWithState, new MedGameTalkWithState(core));
        AddState(StateType.MedGameEndState, new MedGameEndState(core));
    }
}

public class MedGameState(MedCore core) : IState<MedGameStateMachine.StateType>
{
    protected MedCore Core => core;

    /// <summary>
    /// Starts as MedGameLoadingState, the enum's zero value, until it is set from outside.
    /// MedGameAnswerState compares it with the current phase to see whether a delayed step still
    /// applies.
    /// </summary>
    public MedGameStateMachine.StateType StateType { get; set; }

    public bool CanEnter() => true;

    public virtual void Enter(object[] args) { }

    public virtual void Exit() { }

    public virtual void Update() { }
}

/// <summary>Rebuilds a round for who comes into it.</summary>
public class MedGameReconnectionState(MedCore core) : MedGameState(core)
{
    /// <summary>
    /// Needs the room's state as first argument, as MedGameLoadingState passes it when a round is
    /// being played.
    /// </summary>
    public override void Enter(object[] args) => Core.Reconnection((RoomInfo.Message)args[0]);
}

/// <summary>People sit down, and somebody chooses what it is about.</summary>
public class MedGameChooseTopicState(MedCore core) : MedGameState(core)
{
    public override void Enter(object[] args)
    {
        Core.QuestionUI.SetType(MedQuestionUI.QuestionType.None);
        MedCore.CurMap.CamController.SetCameraState(MedCamController.CameraState.Default);
        // Players who are still loading are passed over.
        foreach (var player in Core.CharacterMgr.ListPlayer.Where(static player => player.IsLoadFinish))
            player.PlayIdle(MedCharacter.MyIdleType.idle);
        Core.Med2DUIMachine.Enter(Med2DUIMachine.EStateType.Prepare);
        UIManager.Instance.ShowUI(UIType.MedRoomPreparePanel);
        Messenger.Broadcast(MsgType.MedEnterGame);
        MedCore.CurMap.ShowBg();
        // Without an answer to joining, one has to ask for entry first. Otherwise a finished game
        // may have been handed over, and the panel opens if this user is in one of its pairs.
        // MedGameLoadingState passes no arguments, so nothing opens then.
        if (Core.DataMgr.vRoomJoinGameResponse == null)
            ReqEnterRoom();
        else if (args is [GameEndInfo over, ..] && over.gameRoundResultInfo.RoomInSyncPlayerInfos.Any(static pair => pair.PlayerUids.Any(DataManager.IsMe)))
            UIManager.Instance.ShowUI(UIType.MedFollowPanel, over);
    }

    /// <summary>Without a real room somebody else may be the server.</summary>
    void ReqEnterRoom() => Core.NetMgr.SendToServer(MedMsg_c2s.EnterRoom, new Kivoro.Medgame.Protobuf.ApiMedRoomGameJoin.Request { UserUid = DataManager.GetMyUid() ?? "", Name = DataManager.GetMyAvatarInfo()?.name ?? "" });

    public override void Update() => Core.CharacterMgr.UpdateInput();

    public override void Exit()
    {
        UIManager.Instance.CloseUI(UIType.MedRoomPreparePanel);
        Core.DialogMgr.Dispose();
        Core.Answers.RegisterAll();
    }
}

/// <summary>All answers of a turn, and what follows from them.</summary>
public class MedGamePublishState(MedCore core) : MedGameState(core)
{
    /// <summary>
    /// Takes four arguments: the question, the answers, the events and a flag. The work is handed
    /// to Core.Life, so Enter doesn't wait for it.
    /// </summary>
    public override void Enter(object[] args) =>
        Core.Life.Play(() => Core.TurnEndNet((TurnQuestionInfo)args[0], (IReadOnlyList<TurnPlayerAnswer>)args[1], (IReadOnlyList<EventInfo>)args[2], (bool)args[3]));

    public override void Update() => Core.CharacterMgr.UpdateInputForProfilePage();
}

public class MedGameEndState(MedCore core) : MedGameState(core)
{
    public override void Enter(object[] args)
    {
        UIManager.Instance.CloseUI(UIType.MedPlayingPanel);
        UIManager.Instance.CloseUI(UIType.MedGamePlayingPanel);
        Core.QuestionUI.SetType(MedQuestionUI.QuestionType.None);
        // A MedGameEnd is turned into a GameEndInfo first; another result goes to the panel as it
        // is.
        UIManager.Instance.ShowUI(UIType.MedResultPanel, args[0] is MedGameEnd local ? GameEndInfo.Of(local) : args[0]);
    }

    public override void Exit() => UIManager.Instance.CloseUI(UIType.MedResultPanel);
}
