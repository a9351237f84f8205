using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Newtonsoft.Json;

namespace KivoroGame;

/// <summary>How the phone app opens the board game: 1 and 2 lead into a room, 3 looks for others.</summary>
public class EnterLudoParams
{
    [JsonProperty("enterType")] public int EnterType;
    [JsonProperty("roomId")] public string RoomId;
}

/// <summary>What is known while the board game is open.</summary>
public class LudoModel
{
    public LudoEnvironmentInfo LudoEnvironmentInfo { get; set; }
    public LudoLiveRoomInfo LudoLiveRoomInfo { get; } = new();

    /// <summary>The running round; null without one.</summary>
    public RoomTurnInfo Turn { get; set; }

    /// <summary>Done once; null from then on.</summary>
    public EnterLudoParams EnterLudoParams { get; set; }

    /// <summary>The room was opened for friends: they are chosen first.</summary>
    public bool IsClickToInvite { get; set; }
}

/// <summary>The open board game: its flow, its room, its music.</summary>
public class LudoMdu(Lifetime life, EnterLudoParams entered)
{
    public const int LudoGameId = 100101;

    public Lifetime Life => life;
    public LudoModel Model { get; } = new() { EnterLudoParams = entered };
    public LudoBusinessNodeManager BusinessNodeManager { get; private set; }
    public LudoGameDataSyncCtrl GameDataSyncCtrl { get; private set; }
    public GameRoomMgr GameRoomMgr { get; private set; }
    public LudoSoundCtrl SoundCtrl { get; private set; }
    public LudoVolumeCtr VolumeCtr { get; private set; }
    public LudoUserCtrl UserCtrl { get; private set; }
    public LudoTipsCtrl TipsCtrl { get; private set; }
    public LudoTransitionCtrl TransitionCtrl { get; private set; }

    public void Init()
    {
        SoundCtrl = new(life, () => Model.LudoEnvironmentInfo);
        VolumeCtr = new(life);
        GameDataSyncCtrl = new(this);
        GameRoomMgr = new(this);
        GameRoomMgr.HearTalk();
        UserCtrl = new(this);
        TipsCtrl = new(life);
        TransitionCtrl = new(life, SoundCtrl);
        StayAwake();
        life.Back(UIManager.Instance.BackGesture);
        BusinessNodeManager = new(this) { OnStackPopToEmpty = Leave };
        life.EachFrame(BusinessNodeManager.OnUpdate);
        BusinessNodeManager.Start();
    }

    /// <summary>Whoever waits for others touches nothing for minutes.</summary>
    void StayAwake()
    {
        const int never = -1;
        int usual = BaiscService.GetSleepTimeout();
        life.Pair(() => BaiscService.SetSleepTimeout(never), () => BaiscService.SetSleepTimeout(usual));
    }

    public static void Leave() => NAModuleMgr.Instance.PopModule(null);

    public void Dispose()
    {
        // Nobody waits for who has gone. In a round one's pawn goes on by itself, and one may come back to it.
        if (Model.LudoLiveRoomInfo.RoomInfo is { Status: not LudoLiveRoomInfo.Playing })
            GameRoomMgr.QuitGameRoom(_ => { });
        BusinessNodeManager.Clear();
    }
}
