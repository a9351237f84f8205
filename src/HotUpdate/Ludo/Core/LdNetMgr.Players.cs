using System;
using System.Collections.Generic;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;
using Kivoro.Unity.Im.Ludo;
using static KivoroGame.LdGameStateMachine;

namespace KivoroGame;

// What players do before anything happens: they hold the dice, think of whom to use something on, and ask the server.
public partial class LdNetMgr
{
    const int TakenBack = -1, RobotsCancel = 3;

    bool isAsking;

    /// <summary>How to ask for a throw, and what to do with "no". The workshop throws by itself.</summary>
    public Action<RollDiceMode, Action> Throws { get; set; } = (mode, refused) => core.LudoMdu.Net.Roll(core.LudoGameData.panoramicInfo.roomTurnInfo.ToPbData(), mode, refused);

    /// <summary>Seconds for which one's own throw was held in this turn.</summary>
    public float RollTime { get; private set; }

    void InitMsg(LudoGameDataSyncCtrl sync)
    {
        Core.Life.Hear(sync.OnReceivedUsingPropAction, OnReceiveSomebodyUsingProp);
        Core.Life.Hear(sync.OnReceivedGameBotChoosePropAction, robot =>
        {
            var chosen = new LudoUsingPropMsg { Uid = robot.Uid, PropId = robot.BizType == RobotsCancel ? TakenBack : robot.PropId };
            chosen.TargertPlayerSeats.AddRange(robot.TargetPlayerSeats);
            OnReceiveSomebodyUsingProp(chosen);
        });
        Core.Life.Hear(sync.OnReceivedStartKeepRollingDiceAction, told =>
        {
            if (Core.HasOpened)
                Core.diceController.SyncLongPress(told.Uid);
        });
        Core.Life.Hear(sync.OnReceivedPokeEventAction, OnReceivedPokeEvent);
        Core.Life.Hear<string, PropItem>(MsgType.MySelectPropEnter, OnReceivePlayingPropSelected);
        Core.Life.Hear<PropItem, PropBackType>(MsgType.MySelectPropEnd, OnReceiveLudoPlayingPropEnd);
        Core.Life.Hear<long, List<int>>(MsgType.MySelectPropPlayingFrom2D, OnReceiveMySelectPropPlaying);
        Core.Life.Hear<long, List<int>>(MsgType.MySelectPropPlayingFrom3D, OnReceiveMySelectPropPlaying);
    }

    void OnReceivedPokeEvent(LudoPokeMsg told) => Core.CharacterMgr.RecvPoke(told.Uid, told.TargetUid);

    /// <summary>One's own panel: a thing has been taken, whom it is for comes next.</summary>
    void OnReceivePlayingPropSelected(string uid, PropItem prop)
    {
        Core.CharacterMgr.SetPlayerChoose(true, prop.PropId, uid, PropBackType.BackBtn);
        Core.GameMachine.Enter(StateType.LdGameWaitState);
    }

    void OnReceiveLudoPlayingPropEnd(PropItem prop, PropBackType backType)
    {
        Core.CharacterMgr.SetPlayerChoose(false, 0, "", backType);
        if (backType == PropBackType.BackBtn)
            Core.GameMachine.Enter(StateType.LdGameWaitInputState);
        Messenger.Broadcast(MsgType.LudoUpdatePlayerPropEnd);
    }

    void OnReceiveMySelectPropPlaying(long prop, List<int> targets)
    {
        Core.CharacterMgr.UsingPropState(targets, false);
        Messenger.Broadcast(MsgType.LudoUpdatePlayerPropUse, prop, targets);
    }

    /// <summary>All see whom somebody thinks of, as long as it is their turn.</summary>
    public void OnReceiveSomebodyUsingProp(LudoUsingPropMsg told)
    {
        if (!Core.HasOpened || !IsIdle || Core.CharacterMgr.GetPlayerByUid(told.Uid) is not { IsMe: false } pawn || pawn.Seat != Data.turnPlayerSeat)
            return;
        if (told.PropId == TakenBack)
        {
            Core.CharacterMgr.SetPlayerChoose(false, 0, "", PropBackType.BackBtn);
            Core.SwitchBack(pawn);
        }
        else if (Data.GetItemData((int)told.PropId) == null)
        {
            return;
        }
        else if (told.TargertPlayerSeats.Count == 0)
        {
            Core.CharacterMgr.SetPlayerChoose(true, (int)told.PropId, told.Uid, PropBackType.BackBtn);
        }
        else
        {
            Core.CharacterMgr.UsingPropState(told.TargertPlayerSeats, false);
        }
        Messenger.Broadcast(MsgType.LudoUpdatePlayerPropUse, told.PropId, new List<int>(told.TargertPlayerSeats));
    }

    public void RequestRoll(RollDiceMode mode, float rollTime)
    {
        if (!Core.CanRoll())
            return;
        RollTime = rollTime;
        Ask(refused => Throws(mode, refused));
        Core.Track("dice");
    }

    /// <summary>With a number that a developer wants; the server of a real round throws its own.</summary>
    public void RequestTestRoll(int diceNumber) => Core.LudoMdu.Net.TestRoll(Turn, Data.GetUid(Data.turnPlayerSeat), diceNumber, () => Core.GameMachine.Enter(StateType.LdGameWaitState));

    /// <param name="failed">Nothing has come of it.</param>
    public void RequestUseProp(int prop, IReadOnlyList<int> seats, Action failed)
    {
        bool isAsked = Ask(refused => Core.LudoMdu.Net.UseProp(Turn, prop, seats, () =>
        {
            refused();
            failed();
        }));
        if (!isAsked)
            failed();
    }

    RoomTurnInfo Turn => Data.panoramicInfo.roomTurnInfo.ToPbData();

    /// <summary>One question at a time: false while another one is open.</summary>
    bool Ask(Action<Action> ask)
    {
        if (isAsking || !Data.IsMyTurn)
            return false;
        long turn = Data.panoramicInfo.roomTurnInfo.turnId;
        isAsking = true;
        Core.GameMachine.Enter(StateType.LdGameWaitState);
        Messenger.Broadcast(MsgType.LudoUpdateDiceTipVisible, false);
        ask(() =>
        {
            isAsking = false;
            // Nothing has come of it: one may try again.
            if (Data.panoramicInfo.roomTurnInfo.turnId != turn || !IsIdle || Core.GameMachine.CurrentStateType != StateType.LdGameWaitState)
                return;
            MayThrow();
        });
        return true;
    }

    /// <summary>Whoever is on turn has the dice in their hand again.</summary>
    void MayThrow()
    {
        var pawn = Core.CharacterMgr.GetCurPlayer();
        Core.CharacterMgr.HidePropGo();
        Core.Cameras.SetFullScreen(false);
        Core.SwitchBack(pawn);
        Core.GameMachine.Enter(StateType.LdGameWaitInputState);
        pawn.PlayDiceDefault();
    }

    /// <summary>The others see the dice being shaken.</summary>
    public void RequestLongRoll() => Core.LudoMdu.CtrlGroup.GameDataSyncCtrl.SyncKeepRollingDiceState();
}
