using System;
using System.Threading;
using Google.Protobuf;
using Kivoro.Ludogame.Protobuf.Common;
using static KivoroGame.LdGameStateMachine;

namespace KivoroGame;

/// <summary>
/// One round of the board game on its stage. It shows what the server says (<see cref="LdNetMgr"/>) and asks for one's own throws; it decides
/// nothing. Everything that it began ends with <see cref="OnDestroy"/>.
/// </summary>
public partial class LdCore
{
    public const int Seats = 4;

    static LdCore instance;

    Lifetime show;

    static LdCore() => TestReset.Register(static () => instance = null);

    LdCore(LogicWorld world)
    {
        World = world;
        MapMgr = new(this);
        CharacterMgr = new(this);
        SkillMgr = new(this);
        EffectMgr = new(this);
        ComMgr = new(this);
        UIMgr = new(this);
        NetMgr = new(this);
        ResMgr = new(this);
        KitMgr = new(this);
        LudoGameData = new(this);
        GameMachine = new(this);
        ShowAnew();
    }

    /// <summary>The round that is on the stage; without one, an empty one.</summary>
    public static LdCore Instance => instance ??= new(null);

    public static LdGameData CurGameData => Instance.LudoGameData;
    public static LdMap CurMap => Instance.Map;
    public static LdCharacterMgr CurCharacterMgr => Instance.CharacterMgr;
    public static LdSkillMgr CurSkillMgr => Instance.SkillMgr;
    public static LdEffectMgr CurEffectMgr => Instance.EffectMgr;
    public static LdNetMgr CurNetMgr => Instance.NetMgr;
    public static LdGameStateMachine CurGameMachine => Instance.GameMachine;
    public static LdDice CurDice => Instance.diceController?.ldDice;

    /// <summary>The pawn that is on turn.</summary>
    public static LdCharacter CurPlayer => Instance.CharacterMgr.GetCurPlayer();

    /// <summary>Null without a round.</summary>
    public static LudoMdu CurLudoMdu => Instance.LudoMdu;

    public static LudoCtrlGroup CurCtrlGroup => CurLudoMdu?.CtrlGroup;
    public static LudoGameDataSyncCtrl CurGameDataSyncCtrl => CurCtrlGroup?.GameDataSyncCtrl;

    /// <summary>Ends whatever is being shown.</summary>
    public static CancellationToken GlobalCancellationToken => Instance.Show.Token;

    public static bool IsTurnPlayerMe => CurGameData.IsMyTurn;

    public Lifetime Life { get; } = new();

    /// <summary>Of what is being shown. It ends before the round does when one was away, and comes back into a later moment.</summary>
    public Lifetime Show => show;

    public LudoMdu LudoMdu { get; private set; }
    public LogicWorld World { get; }
    public LdGameData LudoGameData { get; }
    public LdMapMgr MapMgr { get; }
    public LdCharacterMgr CharacterMgr { get; }
    public LdSkillMgr SkillMgr { get; }
    public LdEffectMgr EffectMgr { get; }
    public LdComMgr ComMgr { get; }
    public LdUIMgr UIMgr { get; }
    public LdNetMgr NetMgr { get; }
    public LdResMgr ResMgr { get; }
    public LdKitMgr KitMgr { get; }
    public LdGameStateMachine GameMachine { get; }

    /// <summary>Null until there is a board.</summary>
    public LdDiceController diceController { get; private set; }

    /// <summary>One comes into the middle of it.</summary>
    public bool NeedReconnect { get; private set; }

    /// <summary>The server's last word on this round.</summary>
    public Action<IMessage> Ended { get; set; } = _ => { };

    /// <summary>There is nothing to play on.</summary>
    public Action Failed { get; set; } = () => { };

    public LdMap Map => MapMgr.CurMap;
    public LdCamController Cameras => Map.CamController;
    public bool IsChoosingProps => LudoGameData.panoramicInfo.gamePhase == GamePhase.ChoseProp;
    public bool HasPawns => CharacterMgr.listPlayer.Count == Seats;

    /// <summary>The opening is over: from now on what happens is shown.</summary>
    public bool HasOpened => GameMachine.Running && GameMachine.CurrentStateType != StateType.LdGameLoadingState;

    /// <summary>One may throw now, or use something before.</summary>
    public bool CanRoll() => GameMachine.Running && GameMachine.CurrentStateType == StateType.LdGameWaitInputState && LudoGameData.IsMyTurn && !IsChoosingProps;

    /// <summary>Whatever was before, this round has a stage of its own.</summary>
    /// <param name="world">Null for the board game's.</param>
    public static LdCore Begin(LogicWorld world = null) => instance = new(world ?? Game.LudoWorld);

    void ShowAnew() => Life.Instead(ref show);
}
