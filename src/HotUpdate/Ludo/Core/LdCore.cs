using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Google.Protobuf;
using Kivoro.Base.Protobuf;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GamePanoramic;

namespace KivoroGame;

/// <summary>
/// One round of the board game on its stage. It shows what the server says (<see cref="LdNetMgr"/>) and asks for one's own throws; it decides
/// nothing. Everything that it began ends with <see cref="OnDestroy"/>.
/// </summary>
public partial class LdCore
{
    public const int Seats = 4;
    const int DressLimit = 10000;

    /// <summary>What the game waits for.</summary>
    public enum StateType { LdGameLoadingState, LdGameWaitInputState, LdGameWaitState }

    static LdCore instance;

    static LdCore() => TestReset.Register(static () => instance = null);

    public LdCore(LogicWorld world, LudoEnvironmentInfo environment, LudoSoundCtrl sounds = null)
    {
        (World, Sounds, LudoGameData.Environment) = (world, sounds, environment);
        Map = new(this);
        CharacterMgr = new(this);
        NetMgr = new(this);
        instance = this;
    }

    /// <summary>The round that is on the stage; null without one.</summary>
    public static LdCore Instance => instance;

    public static LdGameData CurGameData => instance?.LudoGameData;

    public Lifetime Life { get; } = new();
    public LogicWorld World { get; }
    public LudoSoundCtrl Sounds { get; }
    public LdGameData LudoGameData { get; } = new();
    public LdMap Map { get; }
    public LdCharacterMgr CharacterMgr { get; }
    public LdNetMgr NetMgr { get; }
    public LdDice CurDice { get; private set; }
    public LdDiceController diceController { get; private set; }
    public StateType State { get; set; }

    /// <summary>The opening is over: from now on what happens is shown.</summary>
    public bool HasOpened { get; private set; }

    public bool HasPawns => CharacterMgr.listPlayer.Count == Seats;

    /// <summary>The server's last word on this round.</summary>
    public Action<IMessage> Ended { get; set; } = _ => { };

    public LdCamController Cameras => Map.CamController;
    public LdCharacter CurPlayer => CharacterMgr.GetPlayer(LudoGameData.turnPlayerSeat);
    public bool IsTurnPlayerMe => LudoGameData.IsMe(LudoGameData.turnPlayerSeat);
    public bool IsChoosingProps => LudoGameData.panoramicInfo.GamePhase == (int)GamePhase.ChoseProp;
    public bool CanRoll => HasOpened && State == StateType.LdGameWaitInputState && IsTurnPlayerMe && !IsChoosingProps && NetMgr.IsIdle;

    public void Sound(string key) => Sounds?.PlayLudoSfxByKey(key, false);

    /// <param name="isRunning">One comes into the middle of it.</param>
    /// <returns>False when there is nothing to play on.</returns>
    public async Task<bool> Init(PanoramicInfo state, IReadOnlyCollection<UserInfo> users, int turnSeat, bool isRunning, int countdown)
    {
        LudoGameData.SetPanoramicData(state, users);
        (LudoGameData.turnPlayerSeat, LudoGameData.CountdownSeconds) = (turnSeat, countdown);
        if (isRunning)
            LudoGameData.nReconnectBeginTurnId = LudoGameData.panoramicInfo.GameRoomTurnInfo.TurnId;
        Sounds?.PlayLudoBgm(LudoSoundCtrl.LudoBgmInGameKey);
        if (!await Map.Load())
            return false;
        CurDice = new(this);
        diceController = new(this);
        Map.InitItem();
        CharacterMgr.Init();
        // Who can't be dressed in time comes as they are.
        await Life.Until(() => CharacterMgr.IsLoadFinish, DressLimit);
        foreach (var pawn in CharacterMgr.listPlayer)
        {
            Map.SetStartTileState(pawn.Seat, LudoGameData.GetPlayerInfo(pawn.Seat)?.FlyingState != (int)FlyingPlayerState.StateNoReady, true);
            pawn.Settle();
        }
        Messenger.Broadcast(MsgType.LudoGameStartLoadOk);
        Cameras.SetFullScreen(true);
        if (!isRunning && !IsChoosingProps)
            await Life.Wait(500);
        HasOpened = true;
        if (isRunning)
            SetFinalLane(CharacterMgr.HasInLine());
        if (!IsChoosingProps)
        {
            Cameras.SetFullScreen(false, true);
            TurnChange(isRunning ? countdown : -1);
        }
        return true;
    }

    public void Update()
    {
        if (Cameras == null || CurDice == null)
            return;
        NetMgr.Update();
        CharacterMgr.Update();
        diceController.Update();
        CurDice.Follow();
    }

    /// <summary>Somebody is on turn.</summary>
    /// <param name="countdown">Seconds that are left; below 0 a whole turn.</param>
    public void TurnChange(int countdown = -1)
    {
        if (CurPlayer is not { } pawn)
            return;
        State = StateType.LdGameWaitInputState;
        Cameras.SetFullScreen(false);
        Cameras.SwitchTarget(pawn);
        pawn.PlayDiceDefault();
        foreach (var other in CharacterMgr.listPlayer)
            if (other != pawn && other.CurMapCom.IsStart)
                other.Play(AnimState.anim_start);
        Messenger.Broadcast(MsgType.LudoUpdateDiceTipVisible, true);
        Messenger.Broadcast(MsgType.LudoTurnStart, LudoGameData.turnPlayerSeat, countdown);
    }

    /// <summary>All as the state has it, without a show.</summary>
    internal void Reconnect()
    {
        foreach (var pawn in CharacterMgr.listPlayer)
        {
            Map.SetStartTileState(pawn.Seat, LudoGameData.GetPlayerInfo(pawn.Seat)?.FlyingState != (int)FlyingPlayerState.StateNoReady, true);
            pawn.Settle();
            pawn.TellDistance();
        }
        CurDice.ShowNumber(null, 0);
        Map.InitItem();
        SetFinalLane(CharacterMgr.HasInLine());
        if (!IsChoosingProps)
            TurnChange(LudoGameData.CountdownSeconds);
    }

    public void SetFinalLane(bool isFinal)
    {
        if (LudoGameData.isFinalLane == isFinal)
            return;
        LudoGameData.isFinalLane = isFinal;
        PlayUsualMusic();
    }

    void PlayUsualMusic() => Sounds?.PlayLudoBgm(LudoGameData.isFinalLane ? LudoSoundCtrl.LudoBgmFinaleAccelerateKey : LudoSoundCtrl.LudoBgmInGameKey);

    internal void End(IMessage result) => Ended(result);

    public void OnDestroy()
    {
        if (Life.HasEnded)
            return;
        Life.End();
        CharacterMgr.Destory();
        Map.Destroy();
        if (instance == this)
            instance = null;
    }
}
