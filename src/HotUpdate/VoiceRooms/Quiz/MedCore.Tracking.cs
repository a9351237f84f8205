using System;
using System.Linq;
using Kivoro.Kivshow.Protobuf.GamePanoramic;

namespace VoiceRooms;

// What all statistics of the quiz begin with.
public partial class MedCore
{
    /// <param name="round">The room's newest without one.</param>
    public BusinessTrackHelper.Builder GetCommonTrackParam(string page, RoomRoundInfo round = null)
    {
        round ??= DataMgr.joinGameRoomInfo?.PanoramicInfo.RoomRound;
        return new BusinessTrackHelper.Builder().SetPage(page).SetParam("room_id", round?.RoomId ?? "").SetParam("show_id", MedNode?.Mdu?.Model.CurrentShowId ?? "")
            .SetParam("round_id", string.IsNullOrEmpty(round?.RoundId) ? DataMgr.roundId : round.RoundId).SetParam("homeowner_user_id", DataMgr.vRoomJoinGameResponse?.RoomInfo?.RoomOwner ?? "");
    }

    /// <summary>Also who is there, as soon as the phone app has counted them.</summary>
    public void GetCommonTrackParamWithOnlineNum(string page, Action<BusinessTrackHelper.Builder> action)
    {
        const int playing = 1, waiting = 2;
        var told = GetCommonTrackParam(page).SetParam("user_location", CharacterMgr.MyIsPlayers ? "on_mic" : "under_mic")
            .SetParam("onmic_userids", CharacterMgr.ListPlayer.Select(static player => player.Uid).ToArray()).SetParam("status", IsInGame ? playing : waiting);
        VoiceRoomManager?.SendQueryOnlineNum(count => action(told.SetParam("online_num", count)));
    }
}
