using System;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

namespace KivoroGame;

/// <summary>What one knows of the others in the room, and can do about them.</summary>
public class LudoUserCtrl(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    const string XEventLudoProfileCardClose = "XEventLudoProfileCardClose", BlockStatusDidChangeNotification = "blockStatusDidChangeNotification";

    readonly Dictionary<string, JObject> _userDataDic = [], _userInfoDic = [];
    readonly Dictionary<string, double> _promptTime = [];

    LudoLiveRoomInfo Room => LudoMdu.Model.LudoLiveRoomInfo;

    public override void Init()
    {
        LudoMdu.Net.GetGreetingKeys();
        Life.Hear(LudoMdu.GameRoomMgr.OnUserJoinRoom, joined =>
        {
            foreach (var member in joined.Member)
                if (!GetUserData(member.Uid, out _, out _))
                    LoadUserData(member.Uid);
        });
        Life.Hear(LudoMdu.GameRoomMgr.OnWarningCivilizedSpeech, _ => UIManager.Instance.ShowMessageWithKey("ludo_gamepage_toast_warn"));
        Life.Hear<string>(MsgType.LudoActionMute, OnLudoBlockUid);
        Life.Hear<string>(MsgType.LudoActionKickout, OnLudoActionKickout);
        Life.Hear<string>(MsgType.LudoActionUrgePrepare, OnActionUrgePrepare);
        Life.Hear<List<string>>(MsgType.LudoActionFriendInvite, OnLudoActionFriendInvite);
        // On one of the phone's own pages.
        Life.HearHost(BlockStatusDidChangeNotification, body =>
        {
            if ((string)body?["userId"] is { } uid && (bool?)body["block_status"] is { } blocks && blocks != LudoMdu.GameRoomMgr.Blocks(uid))
                OnLudoBlockUid(uid);
        });
        Life.HearHost(XEventLudoProfileCardClose, OnProfileCardClose);
    }

    /// <summary>True when all is known of somebody.</summary>
    public bool GetUserData(string uid, out JObject data, out JObject info) => _userDataDic.TryGetValue(uid ?? "", out data) & _userInfoDic.TryGetValue(uid ?? "", out info);

    public void LoadUserData(string uid)
    {
        if (string.IsNullOrEmpty(uid))
            return;
        LudoMdu.Net.GetUserContentData(uid, data =>
        {
            data["image_wall"] = (data["image_wall"] as JObject)?["user_visions"];
            _userDataDic[uid] = data;
        });
        LudoMdu.Net.GetUserInfo(uid, info => _userInfoDic[uid] = info);
    }

    /// <summary>The card may have learned something newer.</summary>
    void OnProfileCardClose(JToken body)
    {
        string uid = (string)body?["user_id"] ?? "";
        if (_userInfoDic.ContainsKey(uid) && body["profile"] is JObject info)
            _userInfoDic[uid] = info;
        if (_userDataDic.TryGetValue(uid, out var data))
            data["image_wall"] = body["image_wall"];
    }

    bool IsHere(string uid) => Room.TryGetMemberByUid(uid, out _);

    void Track(string action, string uid) => LudoBusinessTrackHelper.ClickWidgetPreparePage(action, Room.RoomId, Room.HomeOwnerMember?.Uid, uid);

    void OnLudoActionFriendInvite(List<string> uids)
    {
        if (uids.Count > 0)
            LudoMdu.GameRoomMgr.FriendInvite(uids, []);
    }

    void OnLudoActionKickout(string uid)
    {
        LudoBusinessTrackHelper.ClickOutBtn(Room.RoomId, Room.HomeOwnerMember?.Uid, uid);
        if (!IsHere(uid))
            return;
        LudoMdu.GameRoomMgr.GameRoomPermsUsage(uid, GameRoomMgr.SendAway);
        Track("out", uid);
    }

    void OnActionUrgePrepare(string uid)
    {
        LudoBusinessTrackHelper.ClickUrgeBtn(Room.RoomId, Room.HomeOwnerMember?.Uid, uid);
        if (_promptTime.TryGetValue(uid, out double before) && Time.Now - before <= LudoGameConst.MinTimeUrgePrepare)
        {
            UIManager.Instance.ShowMessageWithKey("global_toast_operate_frequent");
            return;
        }
        _promptTime[uid] = Time.Now;
        if (!IsHere(uid))
            return;
        LudoMdu.GameRoomMgr.GameRoomPermsUsage(uid, GameRoomMgr.Urge);
        Track("urge", uid);
    }

    /// <summary>From now on one neither reads nor hears them, or does again.</summary>
    void OnLudoBlockUid(string uid)
    {
        if (!IsHere(uid))
            return;
        bool blocks = !LudoMdu.GameRoomMgr.Blocks(uid), isPlaying = LudoMdu.BusinessNodeManager.GetCurrentNode()?.NodeType == LudoBusinessNodeType.LudoGamePlayingNode;
        Action<string, string, string, bool, string, string> track = blocks ? LudoBusinessTrackHelper.ClickBlockBtn : LudoBusinessTrackHelper.ClickUnblockBtn;
        track(Room.RoomId, Room.HomeOwnerMember?.Uid, uid, isPlaying, LudoMdu.Model.Turn?.RoundId, LdCore.IsTurnPlayerMe ? "1" : "0");
        LudoMdu.GameRoomMgr.BlockUid(uid, blocks, isDone =>
        {
            if (!isDone || Room.SelfMember is not { } me)
                return;
            GameRoomMgr.MuteRemoteAudio(uid, blocks);
            NativeManager.SendNativeService("IMConversationService", blocks ? "blockUser" : "unBlockUser", new Dictionary<string, object> { ["uids"] = new[] { uid } });
            // Two quick taps both block, and the room may have told of it already.
            me.MsgBlockedUid.Remove(uid);
            if (blocks)
                me.MsgBlockedUid.Add(uid);
        });
    }
}
