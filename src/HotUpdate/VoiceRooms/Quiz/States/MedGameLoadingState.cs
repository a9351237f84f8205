using System;
using System.Threading.Tasks;
using Kivoro.Kivshow.Protobuf.Common;
using Kivoro.Liveroom.Protobuf;
using Phase = VoiceRooms.MedGameStateMachine.StateType;
using Config = Kivoro.Kivshow.Protobuf.APIGameResourcesConfig;

namespace VoiceRooms;

/// <summary>From nothing to where the round stands: first what the stage is made of, then the stage, then who is there.</summary>
public class MedGameLoadingState(MedCore core) : MedGameState(core)
{
    enum GameAckState { None, Connecting, Connected }

    const string NetworkTrouble = "global_networkerrorpage_network_popup_error";

    /// <summary>Seconds: nobody waits longer than that for the stage. Before that one has to know what it is made of, and do without what is missing.</summary>
    const double Longest = 10, Known = 7, Complete = 8, Shortest = 2;

    /// <summary>Milliseconds that the server has to answer also when a slow computer has used up the time for the stage.</summary>
    const int ToAnswer = 3000;

    GameAckState _gameAckState;
    double began;

    /// <summary>Milliseconds that are left.</summary>
    int Until(double seconds) => Math.Max(0, (int)((began + seconds - Time.Now) * 1000));

    public override void Enter(object[] args)
    {
        began = Time.Now;
        Core.LoadingMgr.ShowLoading();
        Core.VoiceRoomCommonHandle.VMGroupInSuccess += OnReceiveGroupInSuccess;
        Core.NetMgr.Init();
        Core.Life.Play(Load);
    }

    public override void Exit() => Core.VoiceRoomCommonHandle.VMGroupInSuccess -= OnReceiveGroupInSuccess;

    async Task Load()
    {
        Answer<Config.Response>? told = null;
        Core.Net.GameResourcesConfig(VoiceRoomConst.KivShowGameId, answer => told = answer);
        // These are the same whatever the server says.
        Core.Answers.Init();
        await Core.Life.Until(() => told != null, Until(Known));
        if (told is not { IsGood: true, Value: { } config })
        {
            // Without a network that is nobody's fault.
            (told is { IsUnknown: false } ? (Action<string>)YLog.Error : YLog.Warning)($"GetGameResourcesConfig error: {told?.Error.msg}\n Exit Median!");
            Leave(NetworkTrouble);
            return;
        }
        var environment = Core.DataMgr.EnvironmentInfo = new(config);
        if (Core.LoadingMgr.Files.Refuses(environment.GameResourcesVersion, environment.LatestGameResourcesVersion, environment.AppAssetVersion) is { } why)
        {
            Leave(why);
            return;
        }
        double asked = Time.Now;
        Core.LoadingMgr.Files.Download(Core.DataMgr.AllPaths(), isGood =>
        {
            // It shows how far it has come, and takes as long as it takes.
            began += Time.Now - asked;
            if (isGood)
            {
                Core.Life.Play(Build);
                return;
            }
            UIManager.Instance.ShowMessageWithKey(NetworkTrouble);
            NAModuleMgr.Instance.PopModule(null);
        });
    }

    async Task Build()
    {
        if (!await Core.MapMgr.Init(Until(Complete)))
        {
            Leave(NetworkTrouble);
            return;
        }
        Core.CharacterMgr.Init();
        Core.UIMgr.Init(MedCore.CurMap.MapObj);
        UIManager.Instance.ShowUI(UIType.MedEffectPanel);
        // Large: the first question would have to wait for it.
        MedGamePlayingPanel.Open();
        await Core.Life.Wait(Until(Shortest));
        // The server says how the room stands as soon as this phone is in its conversation. What it said before is old: until now the round's pushes went by.
        Core.DataMgr.joinGameRoomInfo = null;
        Acknowledge();
        if (await Core.Life.Until(() => Core.DataMgr is { joinGameRoomInfo: not null, vRoomJoinGameResponse: not null }, Math.Max(Until(Longest), ToAnswer)))
            Begin(Core.DataMgr.joinGameRoomInfo);
        else
            Leave(NetworkTrouble);
    }

    void Acknowledge()
    {
        _gameAckState = GameAckState.None;
        Core.VoiceRoomManager?.AskForVoiceRoomGroupInStatus(status =>
        {
            _gameAckState = status == 1 ? GameAckState.Connected : GameAckState.Connecting;
            if (status == 1)
                Core.VoiceRoomManager?.UpdateGroupTagInfo();
        });
    }

    /// <summary>The phone has been let into the conversation after all.</summary>
    void OnReceiveGroupInSuccess(RoomIntoInfo into)
    {
        if (_gameAckState == GameAckState.Connecting)
            Acknowledge();
    }

    void Begin(Kivoro.Kivshow.Protobuf.IMGameRoomInfo.Message state)
    {
        Core.Net.UpdateRoomInfo(state);
        Core.LoadingMgr.HideLoading();
        if ((GameRoundState)state.PanoramicInfo.GameRoundState == GameRoundState.PlayIng)
            Core.GameMachine.Enter(Phase.MedGameReconnectionState, state);
        else if (!Core.ShowMissedResult(state))
            Core.GameMachine.Enter(Phase.MedGameChooseTopicState);
        Core.Net.CatchUpSeats();
    }

    /// <summary>A result is shown once.</summary>
    public static bool IsSeen(string round)
    {
        string key = DataManager.GetMyUid() + round;
        bool isSeen = CacheStorageUtil.Load(key, 0) == 1;
        CacheStorageUtil.Save(key, 1);
        return isSeen;
    }

    void Leave(string why)
    {
        // The stage doesn't come either when one has left meanwhile.
        if (Core.Life.HasEnded)
            return;
        UIManager.Instance.ShowMessageWithKey(why);
        Core.VoiceRoomManager?.SendQuitVoiceRoom();
    }
}
