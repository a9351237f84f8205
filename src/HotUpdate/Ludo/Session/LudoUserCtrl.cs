using System.Collections.Generic;

namespace KivoroGame;

/// <summary>What one can do about somebody else in the room.</summary>
public class LudoUserCtrl(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    readonly Dictionary<string, double> _promptTime = [];

    LudoLiveRoomInfo Room => LudoMdu.Model.LudoLiveRoomInfo;

    public override void Init()
    {
        Life.Hear<string>(MsgType.LudoActionMute, OnLudoBlockUid);
        Life.Hear<string>(MsgType.LudoActionKickout, OnLudoActionKickout);
        Life.Hear<string>(MsgType.LudoActionUrgePrepare, OnActionUrgePrepare);
        Life.Hear<List<string>>(MsgType.LudoActionFriendInvite, OnLudoActionFriendInvite);
        // On one of the phone's own pages.
        Life.HearHost("blockStatusDidChangeNotification", body =>
        {
            if ((string)body?["userId"] is { } uid && (bool?)body["block_status"] is { } blocks && blocks != LudoMdu.GameRoomMgr.Blocks(uid))
                OnLudoBlockUid(uid);
        });
    }

    bool IsHere(string uid) => Room.Members.Exists(m => m.Uid == uid);

    void OnLudoActionFriendInvite(List<string> uids)
    {
        if (uids.Count > 0)
            LudoMdu.GameRoomMgr.FriendInvite(uids, []);
    }

    void OnLudoActionKickout(string uid)
    {
        if (!IsHere(uid))
            return;
        LudoBusinessTrackHelper.ClickOutBtn(Room.RoomId, Room.HomeOwnerMember?.Uid, uid);
        LudoMdu.GameRoomMgr.GameRoomPermsUsage(uid, GameRoomMgr.SendAway);
    }

    void OnActionUrgePrepare(string uid)
    {
        if (!IsHere(uid))
            return;
        LudoBusinessTrackHelper.ClickUrgeBtn(Room.RoomId, Room.HomeOwnerMember?.Uid, uid);
        if (_promptTime.TryGetValue(uid, out double before) && Time.Now - before <= LudoGameConst.MinTimeUrgePrepare)
        {
            UIManager.Instance.ShowMessageWithKey("global_toast_operate_frequent");
            return;
        }
        _promptTime[uid] = Time.Now;
        LudoMdu.GameRoomMgr.GameRoomPermsUsage(uid, GameRoomMgr.Urge);
    }

    /// <summary>From now on one neither reads nor hears them, or does again.</summary>
    void OnLudoBlockUid(string uid)
    {
        if (!IsHere(uid))
            return;
        bool blocks = !LudoMdu.GameRoomMgr.Blocks(uid), isPlaying = LudoMdu.BusinessNodeManager.GetCurrentNode()?.NodeType == LudoBusinessNodeType.LudoGamePlayingNode;
        LudoBusinessTrackHelper.ClickBlockBtn(blocks, Room.RoomId, Room.HomeOwnerMember?.Uid, uid, isPlaying ? LudoMdu.Model.Turn?.RoundId : "", isPlaying ? LdCore.IsTurnPlayerMe ? "1" : "0" : "");
        LudoMdu.GameRoomMgr.BlockUid(uid, blocks, isDone =>
        {
            if (!isDone || Room.SelfMember is not { } me)
                return;
            GameRoomMgr.MuteRemoteAudio(uid, blocks);
            NativeManager.SendNativeService("IMConversationService", blocks ? "blockUser" : "unBlockUser", new Dictionary<string, object> { ["uids"] = new[] { uid } });
            if (blocks)
                me.MsgBlockedUid.Add(uid);
            else
                me.MsgBlockedUid.Remove(uid);
        });
    }
}
