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

    public void Init()
    {
        SoundCtrl = new(life, () => Model.LudoEnvironmentInfo);
        GameDataSyncCtrl = new(this);
        GameRoomMgr = new(this);
        BusinessNodeManager = new(this) { OnStackPopToEmpty = Leave };
        life.EachFrame(BusinessNodeManager.OnUpdate);
        BusinessNodeManager.Start();
    }

    public static void Leave() => NAModuleMgr.Instance.PopModule(null);

    public void Dispose() => BusinessNodeManager.Clear();
}
