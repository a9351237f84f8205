using System.Threading.Tasks;
using Phase = VoiceRooms.MedGameStateMachine.StateType;

namespace VoiceRooms;

/// <summary>A running quiz: its managers, its phases, and the clock that all its waits belong to. The server decides, this shows.</summary>
public partial class MedCore
{
    static MedCore instance;

    static MedCore() => TestReset.Register(static () => instance = null);

    /// <summary>Made when it is first asked for; a quiz that has ended leaves the next one a new core.</summary>
    public static MedCore Instance => instance ??= new();

    /// <summary>Without making one.</summary>
    public static bool IsRunning => instance != null;

    public static MedDataMgr CurDataMgr => Instance.DataMgr;
    public static MedCharacterMgr CurCharacterMgr => Instance.CharacterMgr;
    public static MedMap CurMap => Instance.MapMgr.CurMap;
    public static MedGameStateMachine CurGameMachine => Instance.GameMachine;
    public static Med2DUIMachine CurMed2DUIMachine => Instance.Med2DUIMachine;
    public static VoiceRoomMdu CurMedMdu => Instance.MedNode?.Mdu;

    /// <summary>Ends with the quiz: what waits for something here comes to nothing then.</summary>
    public Lifetime Life { get; } = new();

    public MedMapMgr MapMgr { get; }
    public MedCharacterMgr CharacterMgr { get; }
    public MedNet Net { get; }
    public MedDataMgr DataMgr { get; } = new();
    public MedSoundMgr SoundMgr { get; }
    public MedDialogMgr DialogMgr { get; }
    public MedAnswerTextManager Answers { get; }
    public MedGameStateMachine GameMachine { get; private set; }
    public Med2DUIMachine Med2DUIMachine { get; private set; }
    public VoiceRoomBaseBusinessNode MedNode { get; private set; }
    public MedianImpVoiceRoomCommonHandle VoiceRoomCommonHandle { get; } = new();
    public MedianImpIMReceiver MedianImpIMReceiver { get; } = new();
    public MedianImpVoiceRoomSound MedianImpVoiceRoomSound { get; } = new();

    public int TurnId { get; set; }

    /// <summary>Until then the answers are still being shown.</summary>
    public bool CouldEnterTalk { get; set; }

    public bool CouldEnterEndGame { get; private set; }

    public MedQuestionUI QuestionUI => CurMap?.QuestionUI;

    public VoiceRoomManager VoiceRoomManager => MedNode?.Mdu?.VoiceRoomManager;

    MedCore() => (MapMgr, CharacterMgr, Net, SoundMgr, DialogMgr, NetMgr, TestServer, Answers) = (new(this), new(this), new(this), new(this), new(this), new(this), new(this), new(this));

    public void Init(VoiceRoomBaseBusinessNode node)
    {
        MedNode = node;
        Net.Init();
        NetMgr.Init();
        Life.Hear<string, string>(MsgType.MedPlayPose, SendPose);
        Med2DUIMachine ??= new(this);
        if (!Med2DUIMachine.Running)
            Med2DUIMachine.Start();
        GameMachine ??= new(this);
        if (!GameMachine.Running)
            GameMachine.Start();
    }

    /// <summary>Without a room around it: somebody else builds the stage and says what happens.</summary>
    public void InitStage()
    {
        (Med2DUIMachine, GameMachine) = (new(this), new(this, Phase.MedGameTestServerState));
        Med2DUIMachine.Start();
        GameMachine.Start();
    }

    public void Update()
    {
        GameMachine?.Update();
        Med2DUIMachine?.Update();
        TestServer.Update(Time.Delta);
        DebugKeys();
    }

    public void OnDestroy()
    {
        Life.End();
        foreach (var panel in new[] { UIType.MedRoomPreparePanel, UIType.MedGamePlayingPanel, UIType.MedResultPanel, UIType.MedFollowPanel, UIType.MedEffectPanel })
            UIManager.Instance.CloseUI(panel, null, true);
        Net.Destroy();
        NetMgr.Destroy();
        GameMachine?.Stop();
        Med2DUIMachine?.Stop();
        Answers.Reset();
        CharacterMgr.Destory();
        MedEffectManager.Instance.ClearAll();
        MapMgr.Destroy();
        if (instance == this)
            instance = null;
    }

    public bool IsInGame => GameMachine?.CurrentStateType is Phase.MedGameAnswerState or Phase.MedGamePublishState or Phase.MedGameTalkWithState;

    public static void Vibrate(VibrateNativeService.VibrationLevel level) => VibrateNativeService.RequestVibrateService(level);

    public void SetCouldEndGame(bool couldEndGame) => CouldEnterEndGame = couldEndGame;

    /// <summary>For the length of a scene; false when the quiz has ended meanwhile.</summary>
    public async Task<bool> Wait(int milliseconds)
    {
        await Life.Wait(milliseconds);
        return !Life.HasEnded;
    }
}
