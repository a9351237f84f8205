using System.Collections.Generic;
using System.Globalization;
using System.Threading.Tasks;
using static BusinessTrackHelper;
using RoomInfo = Kivoro.Kivkara.Protobuf.IMGameRoomInfo;

namespace VoiceRooms;

/// <summary>Fetches what the stage is made of, builds it, and waits for the server to say how the room stands.</summary>
public class KTVLoadingNode : KTVBaseBusinessNode
{
    const string Loaded = "XUnityKivkaraLoaded", NetworkTrouble = "global_networkerrorpage_network_popup_error";
    const float Megabyte = 1048576;

    readonly List<string> _assetPathList = [];
    PackageDownloader _operation;
    float _showTime, CurProgress;
    long CurBytes, SumBytes;
    bool _KTVLoaded, _loadedSuccess;

    public override KTVBusinessNodeType NodeType => KTVBusinessNodeType.KTVLoadingNode;

    public override void OnCreate()
    {
        base.OnCreate();
        var server = Core.KTVImpIMReceiver;
        Life.Pair(() => server.KTVReceivedGameReadyAction += OnReceiveJoinGameInfo, () => server.KTVReceivedGameReadyAction -= OnReceiveJoinGameInfo);
        if (Mdu.VoiceRoomMdu != null)
            LoadGameEnvironment();
    }

    public override void OnResume()
    {
        base.OnResume();
        Core.LoadingMgr.ShowLoadingPrefab();
        ExposePage(Track());
    }

    public override void OnPause()
    {
        base.OnPause();
        Core.LoadingMgr.HideLoadingPrefab();
    }

    public override void Update() => _showTime += Time.Delta;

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
        if (server.GameResourcesVersion != server.LatestGameResourcesVersion)
            Leave("kivshow_list_profile_unsupported");
        else if (Mdu.VoiceRoomMdu.Model.CurrentGameConfigVersion != server.GameResourcesVersion)
            Leave("kivshow_list_profile_roomversiontoolow");
        else if (!long.TryParse(ResourcesMgr.GetResPackageVersion(), CultureInfo.InvariantCulture, out long local) || local < server.AppAssetVersion)
            Leave("global_general_tip_toast_restart");
        else
        {
            _assetPathList.AddRange(Core.DataMgr.AllPaths());
            StartLoadResource();
        }
    }

    void StartLoadResource()
    {
        _operation = ResourcesMgr.CreateBundleDownloader(_assetPathList);
        if (_operation == null)
        {
            CurProgress = 1;
            Life.Play(ProcessLoadResources);
            return;
        }
        _operation.Progressed = (_, _, sum, now) => (SumBytes, CurBytes, CurProgress) = (sum, now, sum == 0 ? 1 : now / (float)sum);
        _operation.Finished = succeeded =>
        {
            if (succeeded)
            {
                CurProgress = 1;
                Life.Play(ProcessLoadResources);
                return;
            }
            UIManager.Instance.ShowMessageWithKey(NetworkTrouble);
            NAModuleMgr.Instance.PopModule(null);
        };
        _operation.Begin();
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
        _loadedSuccess = true;
        PageTime(Track().SetParam("duration_time", _showTime).SetParam("page_status", "success"));
        Core.NetMgr.OnGameReady(msg);
        Push(KTVBusinessNodeType.KTVPlayingNode, new());
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        if (!_loadedSuccess)
        {
            PageTime(Track().SetParam("duration_time", _showTime).SetParam("page_status", "fail"));
            ClickWidget(Track().SetActionID("quit").SetParam("loading_num", CurBytes / Megabyte).SetParam("all_loading_num", SumBytes / Megabyte).SetParam("current_progress", CurProgress).SetParam("loading_dur", _showTime));
        }
        if (_operation is { IsDone: false })
        {
            (_operation.Progressed, _operation.Finished) = (null, null);
            _operation.Cancel();
        }
    }

    static Builder Track()
    {
        var room = Core.VoiceRoomMdu?.Model;
        return new Builder().SetPage("PageVoiceRoom").SetCard("res_load_card").SetParam("room_id", room?.CurrentRoomId).SetParam("game_id", room?.CurrentGameId).SetParam("homeowner_user_id", room?.RoomOwnerUserId);
    }
}
