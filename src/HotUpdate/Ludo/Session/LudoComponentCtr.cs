/*
 * Gathers what the game knows of a member and hands it to the phone app, which shows the profile
 * card; it also passes on invitations and text for the clipboard. OpenLudoProfilePage draws on the
 * room's model, the user data, the current node and the block list.
 */
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

namespace KivoroGame;

/// <summary>The phone app's card about another member, and what else it does for the game.</summary>
public class LudoComponentCtr(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    const string ServiceName = "BasicService", SetPasteboard = "setPasteboard";

    public void OpenLudoProfilePage(string uid)
    {
        var room = LudoMdu.Model.LudoLiveRoomInfo;
        // Nothing opens for oneself, or for somebody who isn't a member of the room.
        if (DataManager.IsMe(uid) || !room.TryGetMemberByUid(uid, out _))
            return;
        // Without a current node one counts as not playing.
        bool isPlaying = LudoMdu.BusinessNodeManager.GetCurrentNode()?.NodeType == LudoBusinessNodeType.LudoGamePlayingNode, isOwner = room.SelfMember?.Role == 1;
        LudoMdu.CtrlGroup.LudoUserCtrl.GetUserData(uid, out var data, out var info);
        // The owner's flag is 1 only outside a round: an owner who is playing sends 0. Missing
        // info and pictures become empty, while couple_info stays null.
        NativeUtil.OpenLudoProfilePage(
            uid, info ?? [], data?["image_wall"] ?? new JArray(), data?["couple_info"], LudoMdu.GameRoomMgr.Blocks(uid) ? 1 : 0, !isPlaying && isOwner ? 1 : 0, room.RoomId, room.RoomInfo?.Gid,
            room.HomeOwnerMember?.Uid, isPlaying ? "PageRumbaloInGame" : "PageRumbaloRoom", LudoMdu.Model.Turn?.RoundId, isPlaying && LdCore.IsTurnPlayerMe ? "1" : "0", LudoMdu.Model.GreetingKeys,
            LudoGameConst.Page);
    }

    public static void CloseLudoProfilePage() => NativeManager.SendNativeEvent("kHideProfileLudoCard");

    public static void OpenLudoInviteFriendsPage(string link) => NativeUtil.OpenLudoInviteFriendsPage(link);

    public static void CopyTheContentToTheClipboard(string content) =>
        NativeManager.SendNativeService(ServiceName, SetPasteboard, new Dictionary<string, string> { ["content"] = content })?.AddCallback(null, static _ => YLog.Error("setPasteboardRequest failed"));
}
