/*
 * Holds together the one quiz that can run at a time. The first use of Instance builds the core
 * with its managers; Init then ties it to a voice room, or InitStage sets it up without one, and
 * both start the two state machines. Update drives them once per call. OnDestroy ends Life first,
 * takes everything down and forgets the instance, so that the next use of Instance starts afresh.
 */
using System.Threading.Tasks;
using Phase = VoiceRooms.MedGameStateMachine.StateType;

namespace VoiceRooms;

/// <summary>A running quiz: its managers, its phases, and the clock that all its waits belong to. The server decides, this shows.</summary>
public partial class MedCore
{
    /// <summary>
    /// Null before the first use of Instance and again after OnDestroy.
    /// </summary>
    static MedCore instance;

    static MedCore() => TestReset.Register(static () => instance = null);

    /// <summary>Made when it is first asked for; a quiz that has ended leaves the next one a new core.</summary>
    public static MedCore Instance => instance ??= new();

    /// <summary>Without making one.</summary>
    public static bool IsRunning => instance != null;

    /// <summary>
    /// This and the shortcuts below go through Instance, so reading one after the quiz has ended
    /// makes a new core. Ask IsRunning first where that mustn't happen.
    /// </summary>
    public static MedDataMgr CurDataMgr => Instance.DataMgr;
    public static MedCharacterMgr CurCharacterMgr => Instance.CharacterMgr;
    public static MedMap CurMap => Instance.MapMgr.CurMap;
    public static MedSkillMgr CurSkillMgr => Instance.SkillMgr;
    public static MedNetMgr CurNetMgr => Instance.NetMgr;
    public static MedTestServer CurTestServer => Instance.TestServer;
    public static MedGameStateMachine CurGameMachine => Instance.GameMachine;
    public static Med2DUIMachine CurMed2DUIMachine => Instance.Med2DUIMachine;
    public static VoiceRoomMdu CurMedMdu => Instance.MedNode?.Mdu;

    /// <summary>
    /// Counted while the core is being made, before the quiz opens panels of its own. OnDestroy
    /// hands it to UIManager.Clear.
    /// </summary>
    readonly int panelsBefore = UIManager.Instance == null ? 0 : UIManager.Instance.UIList.Count;

    /// <summary>Ends with the quiz: what waits for something here comes to nothing then.</summary>
    public Lifetime Life { get; } = new();

    public MedMapMgr MapMgr { get; }
    public MedCharacterMgr CharacterMgr { get; }
    public MedSkillMgr SkillMgr { get; }
    public MedComMgr ComMgr { get; }
    public MedUIMgr UIMgr { get; }
    public MedNet Net { get; }
    public MedDataMgr DataMgr { get; }
    public MedSoundMgr SoundMgr { get; }
    public MedLoadingMgr LoadingMgr { get; }
    public MedDialogMgr DialogMgr { get; }
    public MedAnswerTextManager Answers { get; }
    /// <summary>
    /// Null until Init or InitStage, which is why Update, OnDestroy and IsInGame allow for it.
    /// </summary>
    public MedGameStateMachine GameMachine { get; private set; }
    public Med2DUIMachine Med2DUIMachine { get; private set; }
    /// <summary>
    /// Stays null on a stage without a room; CurMedMdu and VoiceRoomManager are null then too.
    /// </summary>
    public VoiceRoomBaseBusinessNode MedNode { get; private set; }
    public MedianImpVoiceRoomCommonHandle VoiceRoomCommonHandle { get; }
    public MedianImpIMReceiver MedianImpIMReceiver { get; }
    public MedianImpVoiceRoomSound MedianImpVoiceRoomSound { get; } = new();

    public int TurnId { get; set; }

    /// <summary>Until then the answers are still being shown.</summary>
    public bool CouldEnterTalk { get; set; }

    /// <summary>
    /// False while TurnEndNet shows the answers, true again from OpenTalk on.
    /// </summary>
    public bool CouldEnterEndGame { get; private set; }

    public MedQuestionUI QuestionUI => UIMgr.QuestionUI.Alive();

    public VoiceRoomManager VoiceRoomManager => MedNode?.Mdu?.VoiceRoomManager;

    /// <summary>
    /// The right side of each assignment is worked out in full before anything is stored. Managers
    /// in the first group therefore get a core whose managers are all still null, and may keep it
    /// but not reach through it while being constructed. The second group comes later because two
    /// of its members need DataMgr. A constructor mustn't use Instance either: it isn't set yet and
    /// would make another core.
    /// </summary>
    MedCore()
    {
        (MapMgr, CharacterMgr, SkillMgr, ComMgr, UIMgr, Net, DataMgr, SoundMgr, LoadingMgr, DialogMgr, Answers) = (new(this), new(this), new(this), new(this), new(this), new(this), new(this), new(this), new(this), new(this), new(this));
        (NetMgr, TestServer, MedianImpIMReceiver, VoiceRoomCommonHandle) = (new(this), new(this), new(DataMgr), new(DataMgr));
    }

    public void Init(VoiceRoomBaseBusinessNode node)
    {
        // The node and the message handlers come before the machines, so that a phase finds both
        // when it starts.
        MedNode = node;
        Net.Init();
        Life.Hear<string, string>(MsgType.MedPlayPose, SendPose);
        GameMachine ??= new(this);
        Med2DUIMachine ??= new(this);
        // A machine that exists is kept, and one that runs isn't started again.
        if (!Med2DUIMachine.Running)
            Med2DUIMachine.Start();
        if (!GameMachine.Running)
            GameMachine.Start();
    }

    /// <summary>Without a room around it: somebody else builds the stage and says what happens.</summary>
    public void InitStage()
    {
        (Med2DUIMachine, GameMachine) = (new(this), new(this, Phase.MedGameTestServerState));
        // The 2D UI starts first, as in Init, since the game's phases may switch it.
        Med2DUIMachine.Start();
        GameMachine.Start();
    }

    public void Update()
    {
        GameMachine?.Update();
        Med2DUIMachine?.Update();
        SkillMgr.Update();
        TestServer.Update(Time.Delta);
        DebugKeys();
    }

    public void OnDestroy()
    {
        // First of all, so that pending waits come to nothing before the managers they would use
        // are gone.
        Life.End();
        if (UIManager.Instance != null)
            UIManager.Instance.Clear(panelsBefore);
        DialogMgr.Dispose();
        NetMgr.Destroy();
        LoadingMgr.Dispose();
        SoundMgr.Dispose();
        GameMachine?.Stop();
        Med2DUIMachine?.Stop();
        Answers.Reset();
        CharacterMgr.Destory();
        MedEffectManager.Instance.ClearAll();
        MapMgr.Destroy();
        // Cleared last, so the static shortcuts still lead to this core during the teardown, and
        // only if no other core has taken its place.
        if (instance == this)
            instance = null;
    }

    /// <summary>
    /// True from the question to the end of the talk; false in all other phases and before there is
    /// a machine.
    /// </summary>
    public bool IsInGame => GameMachine?.CurrentStateType is Phase.MedGameAnswerState or Phase.MedGamePublishState or Phase.MedGameTalkWithState;

    public static bool HandleUIClick() => RaycastUtility.IsPointerOverUIObjectAll();

    public static void Vibrate(VibrateNativeService.VibrationLevel level) => VibrateNativeService.RequestVibrateService(level);

    public void SetCouldEndGame(bool couldEndGame) => CouldEnterEndGame = couldEndGame;

    /// <summary>For the length of a scene; false when the quiz has ended meanwhile.</summary>
    public async Task<bool> Wait(int milliseconds)
    {
        await Life.Wait(milliseconds);
        return !Life.HasEnded;
    }
}
