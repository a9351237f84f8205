namespace VoiceRooms;

/// <summary>A running karaoke: its managers, and the life that all its waits belong to. The server decides, the phone app plays the song, this shows who sings.</summary>
public class KTVCore
{
    static KTVCore instance;

    static KTVCore() => TestReset.Register(static () => (instance, IsTest) = (null, false));

    /// <summary>Made when it is first asked for; a karaoke that has ended leaves the next one a new core.</summary>
    public static KTVCore Instance => instance ??= new();

    public static KTVNetManager CurNetMgr => Instance.NetMgr;
    public static KTVDataManager CurDataMgr => Instance.DataMgr;
    public static KTVMapManager CurMapMgr => Instance.MapMgr;
    public static KTVCharacterManager CurCharacterMgr => Instance.CharacterMgr;
    public static KTVLoadingManager CurLoadingMgr => Instance.LoadingMgr;

    /// <summary>Without making one.</summary>
    public static bool IsRunning => instance != null;

    /// <summary>Takes the assets that are known without a server, and no camera paths.</summary>
    public static bool IsTest { get; set; }

    readonly int panelsBefore = UIManager.Instance == null ? 0 : UIManager.Instance.UIList.Count;
    LogicWorld world;

    /// <summary>Ends with the karaoke: what waits for something here comes to nothing then.</summary>
    public Lifetime Life { get; } = new();

    /// <summary>A bench has another one than the karaoke's own.</summary>
    public LogicWorld World { get => world ?? Game.KTVGameWorld; set => world = value; }

    public KTVCharacterManager CharacterMgr { get; }
    public KTVNetManager NetMgr { get; }
    public KTVDataManager DataMgr { get; } = new();
    public KTVMapManager MapMgr { get; }
    public KTVLoadingManager LoadingMgr { get; }
    public KTVSoundManager SoundMgr { get; }
    public ChorusController chorusController { get; }
    public KTVStateController KTVStateController { get; }
    public KTVImpVoiceRoomCommonHandle VoiceRoomCommonHandle { get; } = new();
    public KTVImpIMReceiver KTVImpIMReceiver { get; }
    public KTVImpVoiceRoomSound KTVImpVoiceRoomSound { get; } = new();

    /// <summary>None around a bench.</summary>
    public VoiceRoomMdu VoiceRoomMdu { get; set; }

    public VoiceRoomManager VoiceRoomManager => VoiceRoomMdu?.VoiceRoomManager;

    /// <summary>Null until the stage is there.</summary>
    public KTVEffectManager Effects => MapMgr.CurMap?.EffectManager;

    KTVCore()
    {
        (CharacterMgr, NetMgr, MapMgr, LoadingMgr, SoundMgr, chorusController, KTVStateController) = (new(this), new(this), new(this), new(this), new(this), new(this), new(this));
        KTVImpIMReceiver = new(DataMgr);
    }

    public void Init()
    {
        NetMgr.Init();
        LoadingMgr.Init();
    }

    public void Update() => KTVStateController.Update();

    public void OnDestroy()
    {
        Life.End();
        if (UIManager.Instance != null)
        {
            UIManager.Instance.CloseUI(UIType.KTVEffectPanel, null, true);
            UIManager.Instance.Clear(panelsBefore);
        }
        NetMgr.Destroy();
        CharacterMgr.Destroy();
        MapMgr.Destroy();
        LoadingMgr.Destroy();
        SoundMgr.Dispose();
        if (instance == this)
            instance = null;
        MedEffectManager.Instance.ClearAll();
    }
}
