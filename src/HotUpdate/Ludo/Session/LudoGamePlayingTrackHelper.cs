namespace KivoroGame;

/// <summary>What one taps during a round, for the phone app's statistics.</summary>
public static class LudoGamePlayingTrackHelper
{
    /// <param name="assetId">Of what is meant; empty for nothing in particular.</param>
    public static void ClickWidget(string actionID, string assetId)
    {
        var turn = LdCore.CurGameData.panoramicInfo.roomTurnInfo;
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageRumbaloInGame").SetCard("rumbalo_card").SetActionID(actionID).SetParam("room_id", turn.roomId)
            .SetParam("round_id", turn.roundId).SetParam("homeowner_user_id", LdCore.CurLudoMdu?.Model.LudoLiveRoomInfo.HomeOwnerMember?.Uid).SetFriendId(DataManager.GetMyUid())
            .SetParam("assets_id", assetId).SetParam("is_turn_user", LdCore.IsTurnPlayerMe ? 1 : 0));
    }
}
