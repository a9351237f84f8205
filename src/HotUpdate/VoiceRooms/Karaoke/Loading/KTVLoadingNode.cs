using System.Threading.Tasks;
using RoomInfo = Kivoro.Kivkara.Protobuf.IMGameRoomInfo;

namespace VoiceRooms;

/// <summary>Fetches what the stage is made of, builds it, and waits for the server to say how the room stands.</summary>
public class KTVLoadingNode : KTVBaseBusinessNode
{
    const string Loaded = "XUnityKivkaraLoaded", NetworkTrouble = "global_networkerrorpage_network_popup_error";

    const float AskAgain = 4;

    GameLoading loading;
    bool _KTVLoaded;

    public override KTVBusinessNodeType NodeType => KTVBusinessNodeType.KTVLoadingNode;

    public override void OnCreate()
    {
        base.OnCreate();
        loading = new(Mdu.VoiceRoomMdu?.Model, Life);
        var server = Core.KTVImpIMReceiver;
        Life.Pair(() => server.KTVReceivedGameReadyAction += OnReceiveJoinGameInfo, () => server.KTVReceivedGameReadyAction -= OnReceiveJoinGameInfo);
        if (Mdu.VoiceRoomMdu != null)
            LoadGameEnvironment();
    }

    public override void OnResume()
    {
        base.OnResume();
        Core.LoadingMgr.ShowLoadingPrefab();
        loading.Show();
    }

    public override void OnPause()
    {
        base.OnPause();
        Core.LoadingMgr.HideLoadingPrefab();
    }

    void LoadGameEnvironment() => Core.NetMgr.KTVNet.GameResourcesConfig(Life, Mdu.VoiceRoomMdu.Model.CurrentGameId, answer =>
    {
        if (answer is { IsGood: true, Value: not null })
        {
            Core.DataMgr.EnvironmentInfo = KTVEnvironmentInfo.FromApiResponse(answer.Value);
            CompareGameResourcesVersion();
            return;
        }
        // Without a network that is nobody's fault.
        (answer.IsUnknown ? (System.Action<string>)YLog.Warning : YLog.Error)($"GetGameResourcesConfig error: {answer.Error.msg}\n Exit KTV!");
        Leave(NetworkTrouble);
    });

    void Leave(string why)
    {
        UIManager.Instance.ShowMessageWithKey(why);
        Core.VoiceRoomManager?.SendQuitVoiceRoom();
    }

    void CompareGameResourcesVersion()
    {
        var server = Core.DataMgr.EnvironmentInfo;
        if (loading.Refuses(server.GameResourcesVersion, server.LatestGameResourcesVersion, server.AppAssetVersion) is { } why)
            Leave(why);
        else
            loading.Download(Core.DataMgr.AllPaths(), succeeded =>
            {
                if (succeeded)
                {
                    Life.Play(ProcessLoadResources);
                    return;
                }
                UIManager.Instance.ShowMessageWithKey(NetworkTrouble);
                NAModuleMgr.Instance.PopModule(null);
            });
    }

    /// <summary>Without a stage nobody waits for one.</summary>
    async Task ProcessLoadResources()
    {
        var core = Core;
        bool hasStage = await core.MapMgr.Init();
        if (Life.HasEnded)
            return;
        if (!hasStage)
        {
            Leave(NetworkTrouble);
            return;
        }
        await core.CharacterMgr.Init();
        if (Life.HasEnded)
            return;
        _KTVLoaded = true;
        NativeManager.SendNativeEvent(Loaded);
        // Whoever is asked for it tells how the room stands; that may get lost.
        Life.Every(AskAgain, () => core.VoiceRoomManager?.AskForVoiceRoomGroupInStatus(null));
    }

    /// <summary>For a bench, which has no server to ask: goes on to the empty stage.</summary>
    public void Test() => Life.Play(async () =>
    {
        await Life.Wait(1000);
        await ProcessLoadResources();
        Push(KTVBusinessNodeType.KTVPlayingNode, new());
    });

    /// <summary>What comes before the stage is there says nothing: the next one does.</summary>
    void OnReceiveJoinGameInfo(RoomInfo.Message msg)
    {
        if (!_KTVLoaded)
            return;
        loading.Hide(true);
        Core.NetMgr.OnGameReady(msg);
        Push(KTVBusinessNodeType.KTVPlayingNode, new());
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        loading.Hide(false);
    }
}
