using System.Collections.Generic;
using App.Data.Models;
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

    /// <summary>Nobody plays on a board that the others don't have.</summary>
    public bool EnvironmentIsNewest { get; set; } = true;

    public bool ResPackageVersionSupport { get; set; } = true;

    /// <summary>The running round as it was told last; null without one.</summary>
    public PanoramicInfo PanoramicInfo { get; set; }

    public RoomTurnInfo Turn => PanoramicInfo?.GameRoomTurnInfo;

    /// <summary>What one's avatar can do for the others; null until it is known.</summary>
    public CommonAnimAssetListMsg CommonAnimAssetListMsg { get; set; }

    /// <summary>Done once; null from then on.</summary>
    public EnterLudoParams EnterLudoParams { get; set; }

    /// <summary>The same, as the phone app wrote it.</summary>
    public string LudoJsonParams { get; set; } = "";

    /// <summary>Words with which one may begin to talk to somebody.</summary>
    public List<string> GreetingKeys { get; set; } = [];
}

/// <summary>The open board game: its flow, its room, and what serves both.</summary>
public class LudoMdu
{
    LudoService _ludoService;

    public LudoMdu(Lifetime life, EnterLudoParams entered, string json = "")
    {
        Life = life;
        SceneMgr = new(this);
        Model = new() { EnterLudoParams = entered, LudoJsonParams = json };
        CtrlGroup = new(this);
        Net = new(this);
        GameRoomMgr = new(this);
    }

    public Lifetime Life { get; }
    public LudoSceneMgr SceneMgr { get; }
    public LudoModel Model { get; }
    public LudoBusinessNodeManager BusinessNodeManager { get; private set; }
    public LudoCtrlGroup CtrlGroup { get; }
    public LudoNet Net { get; }
    public GameRoomMgr GameRoomMgr { get; }

    /// <summary>It stands while one waits for a round.</summary>
    public LudoPlatformMgr LudoPlatformMgr { get; } = new();

    public void Init()
    {
        SceneMgr.Init();
        CtrlGroup.Init();
        Net.Init();
        GameRoomMgr.Init();
        _ludoService = new(Life);
        StayAwake();
        Life.Back(UIManager.Instance.BackGesture);
        BusinessNodeManager = new(this) { OnStackPopToEmpty = Leave };
        Life.EachFrame(CtrlGroup.OnUpdate);
        Life.EachFrame(BusinessNodeManager.OnUpdate);
        Life.EachLateFrame(CtrlGroup.OnLateUpdate);
        BusinessNodeManager.Start();
    }

    /// <summary>Whoever waits for others touches nothing for minutes.</summary>
    void StayAwake()
    {
        const int never = -1;
        int usual = BaiscService.GetSleepTimeout();
        Life.Pair(() => BaiscService.SetSleepTimeout(never), () => BaiscService.SetSleepTimeout(usual));
    }

    public static void Leave() => NAModuleMgr.Instance.PopModule(null);

    public void Dispose()
    {
        // Nobody waits for who has gone. In a round one's pawn goes on by itself, and one may come back to it.
        if (Model.LudoLiveRoomInfo.RoomInfo is { Status: not (int)LudoRoomPrepareNode.RoomStatus.Start })
            GameRoomMgr.LeaveGameRoom();
        GameRoomMgr.StopGroupConversation();
        CtrlGroup.OnDispose();
        BusinessNodeManager.Clear();
    }
}
