/*
 * Ties the quiz to the life of a voice room node. OnCreate hands the room id to MedNet, registers
 * the receivers and then starts the core; Update drives it, and OnDestroy takes everything down
 * again. The remaining methods are calls out to the phone app, such as the topic selector,
 * following and the profile page. They rely on data the core has gathered since the node was
 * created.
 */
using System.Linq;

namespace VoiceRooms;

public partial class VoiceRoomBusinessNodeManager
{
    partial void AddQuiz() => Add<MedianGameNode>(VoiceRoomConst.KivShowGameId, VoiceRoomBusinessNodeType.MedianGameNode, new MedianGameNodeConfig());
}

/// <summary>The voice room while the quiz is on.</summary>
public class MedianGameNode : VoiceRoomBaseBusinessNode
{
    const string TopicSelector = "KivShowService", SayHi = "message_chat_sayhi_fromkivshow";
    const int Following = 12;

    static MedCore Core => MedCore.Instance;

    public override VoiceRoomBusinessNodeType NodeType => VoiceRoomBusinessNodeType.MedianGameNode;

    public override void OnCreate()
    {
        base.OnCreate();
        var manager = Mdu.VoiceRoomManager;
        // The room id comes before everything else, since requests such as AddFullRobot read it
        // from Net and refuse to run while it is empty.
        Core.Net.SetGameIdAndRoomId((int)Intent["GameId"], (string)Intent["RoomId"]);
        // The first answers may come at once.
        manager.RegisterIVoiceRoomHandles(IVoiceRoomCommonHandle.ECommonBizType.Median, Core.VoiceRoomCommonHandle);
        manager.RegisterIVoiceRoomGameIMReceiver(IVoiceRoomGameIMReceiver.EIMBizType.Median, Core.MedianImpIMReceiver);
        Core.Init(this);
        manager.RegisterVoiceRoomSound(Core.MedianImpVoiceRoomSound);
        Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.kivkivshow);
    }

    public override void Update() => Core.Update();

    public override void OnPause()
    {
        base.OnPause();
        Mdu.VoiceRoomManager.SendCloseVoiceRoomDialogEvent();
        Mdu.VoiceRoomManager.SendHideInputKeyboardEvent();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.kivkivshow);
        var manager = Mdu.VoiceRoomManager;
        manager.RemoveIVoiceRoomHandles(IVoiceRoomCommonHandle.ECommonBizType.Median);
        manager.RemoveIVoiceRoomGameIMReceiver(IVoiceRoomGameIMReceiver.EIMBizType.Median);
        manager.RemoveVoiceRoomSound();
        // Core reads MedCore.Instance at each use, so the instance is kept in a local: Net is
        // still needed after OnDestroy. The room id is cleared last, so the teardown can still
        // read it.
        var core = Core;
        core.OnDestroy();
        Game.MedWorld.CloseWorld();
        core.Net.ClearGameIdAndRoomId();
    }

    public void OpenTopicSelector(Kivoro.Kivshow.Protobuf.IMGameRoomInfo.Message room) => UnityPbBridgeService.Instance.CallNaPbService(TopicSelector, "openTopicSelector", room, null);

    public void CloseTopicSelector() => UnityPbBridgeService.Instance.CallNaPbService(TopicSelector, "closeTopicSelector", null, null);

    /// <summary>
    /// The answer's content is not looked at: null counts as failure and anything else as success.
    /// The callback is called without a null check, so it must be given.
    /// </summary>
    public void FollowUser(string uid, System.Action<bool> told) => Mdu.VoiceRoomManager.FollowUser(uid, Following, answer => told(answer != null));

    public void OpenProfilePage(string targetUid)
    {
        // The page needs the ids and types of the room, so nothing opens until the join response
        // with its RoomInfo has come.
        var data = MedCore.CurDataMgr;
        if (data.vRoomJoinGameResponse?.RoomInfo is not { } room)
            return;
        // True when there is no microphone data, when this user has no entry, or when the entry
        // has MicType 1. A user listed with MicType 2, for instance, gives false.
        bool isHeard = data.multiMicInfo?.MicInfoMap.Values.FirstOrDefault(one => one.Uid == targetUid) is not { } microphone || microphone.MicType == 1;
        Core.Net.UserData.GetUserData(targetUid, out var userData, out var userInfo);
        // userData may be null; the null-conditional lookups then pass null for the image wall and
        // the couple info instead of throwing.
        NativeUtil.OpenVoiceRoomProfilePage(targetUid, userInfo, userData?["image_wall"]?["user_visions"], userData?["couple_info"], Mdu.VoiceRoomManager.IsRoomOwner ? 1 : 0,
            room.RoomId, room.ImGroupId, room.RoomType, room.RoomBizType, room.ShowId, data.GreetingKeys, SayHi, isHeard);
        BusinessTrackHelper.ClickWidget(Core.GetCommonTrackParam("PageVoiceRoom").SetCard("avatar_card").SetFriendId(targetUid));
    }
}
