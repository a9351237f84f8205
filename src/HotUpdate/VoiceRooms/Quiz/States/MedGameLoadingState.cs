using System.Threading.Tasks;
using Kivoro.Kivshow.Protobuf.Common;
using Phase = VoiceRooms.MedGameStateMachine.StateType;
using Config = Kivoro.Kivshow.Protobuf.APIGameResourcesConfig;

namespace VoiceRooms;

/// <summary>From nothing to where the round stands: first what the stage is made of, then the stage, then who is there.</summary>
public class MedGameLoadingState(MedCore core) : MedGameState(core)
{
    const int ShownFor = 600, Limit = 10000;

    public override void Enter(object[] args) => Core.Life.Play(Load);

    async Task Load()
    {
        Answer<Config.Response>? told = null;
        Core.Net.GameResourcesConfig(answer => told = answer);
        await Core.Life.Until(() => told != null, Limit);
        if (Core.Life.HasEnded)
            return;
        if (told is not { IsGood: true, Value: { } config })
        {
            Leave("global_networkerrorpage_network_popup_error");
            return;
        }
        var environment = Core.DataMgr.EnvironmentInfo = new(config);
        if (environment.GameResourcesVersion != environment.LatestGameResourcesVersion)
            Leave("kivshow_list_profile_unsupported");
        else if (MedCore.CurMedMdu is { } room && room.Model.CurrentGameConfigVersion != environment.GameResourcesVersion)
            Leave("kivshow_list_profile_roomversiontoolow");
        else if (!await Core.MapMgr.Init())
            Leave("global_networkerrorpage_network_popup_error");
        else
            await Begin();
    }

    async Task Begin()
    {
        Core.CharacterMgr.Init();
        UIManager.Instance.ShowUI(UIType.MedEffectPanel);
        // Large: the first question would have to wait for it.
        MedGamePlayingPanel.Open();
        if (!await Core.Wait(ShownFor))
            return;
        // The server says how the room stands as soon as this phone is in its conversation. What it said before is old: until now the round's pushes went by.
        Core.DataMgr.joinGameRoomInfo = null;
        Core.VoiceRoomManager?.AskForVoiceRoomGroupInStatus(_ => { });
        if (!await Core.Life.Until(() => Core.DataMgr.joinGameRoomInfo != null, Limit))
        {
            if (!Core.Life.HasEnded)
                Leave("global_networkerrorpage_network_popup_error");
            return;
        }
        var state = Core.DataMgr.joinGameRoomInfo;
        Core.Net.UpdateRoomInfo(state);
        MedCore.CurMap.HideLoading();
        switch ((GameRoundState)state.PanoramicInfo.GameRoundState)
        {
            case GameRoundState.PlayIng:
                Core.GameMachine.Enter(Phase.MedGameReconnectionState, state);
                break;
            case GameRoundState.Finished when state.GameRoundResultInfo != null && !IsSeen(state.PanoramicInfo.RoomRound.RoundId):
                Core.GameMachine.Enter(Phase.MedGameEndState, new GameEndInfo
                {
                    roomRound = state.PanoramicInfo.RoomRound, lastTurnPlayerAnswers = [.. state.LastTurnPlayerAnswers], gameRoundResultInfo = state.GameRoundResultInfo,
                    userInfo = [.. state.UserInfo], playerResultAITags = [.. state.PlayerResultAITags],
                });
                break;
            default:
                Core.GameMachine.Enter(Phase.MedGameChooseTopicState);
                break;
        }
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
