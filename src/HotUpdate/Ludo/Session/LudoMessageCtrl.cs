/*
 * Opens and closes the phone app's input bar for a room. OpenKeyBoard first checks that one may
 * talk, then gathers tracking data that depends on whether a round is being played, and passes
 * both to the native side.
 */
using Kivoro.Liveroom.Protobuf;

namespace KivoroGame;

/// <summary>The phone app's bar to write in: what is written there goes to everybody in the room.</summary>
public class LudoMessageCtrl(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    const int Room = 3;

    /// <param name="maxLength">-1 for as much as one likes.</param>
    public void OpenKeyBoard(RoomInfo roomInfo, int maxLength)
    {
        // Asked before the room is checked, so a muted player gets the message in either case.
        if (!LudoMdu.GameRoomMgr.MayTalk)
        {
            UIManager.Instance.ShowMessageWithKey("global_security_toast_mineaccout_muted");
            return;
        }
        if (roomInfo == null)
            return;
        bool isPlaying = LudoMdu.BusinessNodeManager.GetCurrentNode()?.NodeType == LudoBusinessNodeType.LudoGamePlayingNode;
        var analysis = new BusinessTrackHelper.Builder().SetPage(isPlaying ? "PageRumbaloInGame" : "PageRumbaloRoom").SetCard("rumbalo_card").SetActionID("send")
            .SetParam("homeowner_user_id", LudoMdu.Model.LudoLiveRoomInfo.HomeOwnerMember?.Uid).SetParam("room_id", roomInfo.RoomId);
        // Turn and round are added only during a round; in the waiting room the page name differs
        // and both are left out.
        if (isPlaying)
            analysis.SetParam("is_turn_user", LdCore.IsTurnPlayerMe ? "1" : "0").SetParam("round_id", LudoMdu.Model.Turn?.RoundId);
        NativeServiceUtil.ShowInput(new()
        {
            businessId = LudoGameConst.LudoBusinessId, page = LudoGameConst.Page, groupId = roomInfo.Gid, extendGid = roomInfo.RoomId, extendGroupType = Room, minLength = 1, maxLength = maxLength, Analysis = analysis,
        });
    }

    /// <summary>
    /// Uses the same businessId and page with which the bar was opened.
    /// </summary>
    public static void CloseKeyBoard() => NativeServiceUtil.HideInput(new() { businessId = LudoGameConst.LudoBusinessId, page = LudoGameConst.Page });
}
