using System.Collections;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

namespace KivoroGame;

/// <summary>Somebody else in the room: the host's card about them, and what one can ask for there.</summary>
public class LudoUserCtrl
{
    const string Service = "LudoGameService", Conversation = "IMConversationService";
    const float MinTimeUrgePrepare = 5;

    readonly LudoMdu mdu;
    readonly Dictionary<string, double> _promptTime = [];

    public LudoUserCtrl(LudoMdu mdu)
    {
        this.mdu = mdu;
        mdu.Life.Serve(Service, OnAsked);
    }

    LudoLiveRoomInfo Room => mdu.Model.LudoLiveRoomInfo;

    IEnumerator OnAsked(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        var asked = JObject.Parse(Json.TextOf(request.param));
        string uid = (string)asked["uid"] ?? "";
        switch (request.action)
        {
            case "ActionCreateRoom" when asked["uids"]?.ToObject<List<string>>() is { Count: > 0 } friends:
                mdu.GameRoomMgr.FriendInvite(friends, []);
                break;
            case "ActionMute" when IsHere(uid):
                OnLudoBlockUid(uid);
                break;
            case "ActionKickout" when IsHere(uid):
                mdu.GameRoomMgr.KickOut(uid);
                break;
            case "ActionUrgePrepare" when IsHere(uid):
                OnActionUrgePrepare(uid);
                break;
        }
        yield break;
    }

    bool IsHere(string uid) => Room.Members.Exists(m => m.Uid == uid);

    void OnActionUrgePrepare(string uid)
    {
        if (_promptTime.TryGetValue(uid, out double before) && Time.Now - before <= MinTimeUrgePrepare)
        {
            UIManager.Instance.ShowMessageWithKey("global_toast_operate_frequent");
            return;
        }
        _promptTime[uid] = Time.Now;
        mdu.GameRoomMgr.UrgePrepare(uid);
    }

    /// <summary>From now on one neither reads nor hears them, or does again.</summary>
    void OnLudoBlockUid(string uid)
    {
        bool blocks = !mdu.GameRoomMgr.Blocks(uid);
        mdu.GameRoomMgr.BlockUid(uid, blocks, isDone =>
        {
            if (!isDone || Room.SelfMember is not { } me)
                return;
            NativeManager.SendNativeService("LiveService", "muteRemoteAudio", new Dictionary<string, object> { ["uid"] = uid, ["mute"] = blocks });
            NativeManager.SendNativeService(Conversation, blocks ? "blockUser" : "unBlockUser", new Dictionary<string, object> { ["uids"] = new[] { uid } });
            if (blocks)
                me.MsgBlockedUid.Add(uid);
            else
                me.MsgBlockedUid.Remove(uid);
        });
    }

    public void OpenLudoProfilePage(string uid)
    {
        if (!IsHere(uid) || DataManager.IsMe(uid))
            return;
        bool isPlaying = mdu.BusinessNodeManager.GetCurrentNode()?.NodeType == LudoBusinessNodeType.LudoGamePlayingNode, isOwner = Room.SelfMember?.Role == 1;
        NativeUtil.OpenLudoProfilePage(uid, new JObject(), new JArray(), null, mdu.GameRoomMgr.Blocks(uid) ? 1 : 0, !isPlaying && isOwner ? 1 : 0, Room.RoomId, Room.RoomInfo?.Gid,
            Room.HomeOwnerMember?.Uid, isPlaying ? "PageRumbaloInGame" : "PageRumbaloRoom", mdu.Model.Turn?.RoundId, "0", [], "LudoGameScene");
    }

    public static void CloseLudoProfilePage() => NativeManager.SendNativeEvent("kHideProfileLudoCard");
}
