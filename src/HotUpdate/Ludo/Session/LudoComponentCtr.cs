using Newtonsoft.Json.Linq;

namespace KivoroGame;

/// <summary>The phone app's card about another member.</summary>
public class LudoComponentCtr(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    public void OpenLudoProfilePage(string uid)
    {
        var room = LudoMdu.Model.LudoLiveRoomInfo;
        if (DataManager.IsMe(uid) || !room.Members.Exists(m => m.Uid == uid))
            return;
        bool isPlaying = LudoMdu.BusinessNodeManager.GetCurrentNode()?.NodeType == LudoBusinessNodeType.LudoGamePlayingNode, isOwner = room.SelfMember?.Role == 1;
        NativeUtil.OpenLudoProfilePage(uid, new JObject(), new JArray(), null, LudoMdu.GameRoomMgr.Blocks(uid) ? 1 : 0, !isPlaying && isOwner ? 1 : 0, room.RoomId, room.RoomInfo?.Gid,
            room.HomeOwnerMember?.Uid, isPlaying ? "PageRumbaloInGame" : "PageRumbaloRoom", LudoMdu.Model.Turn?.RoundId, isPlaying && LdCore.IsTurnPlayerMe ? "1" : "0", [], LudoGameConst.Page);
    }

    public static void CloseLudoProfilePage() => NativeManager.SendNativeEvent("kHideProfileLudoCard");
}
