/*
 * Opens and closes the karaoke inside a voice room. The node manager adds KTVGameNode under the
 * karaoke's game id; OnCreate then gives the room's Mdu to the shared KTVCore and registers
 * KTVCore's handlers with the VoiceRoomManager. Update is passed on to KTVCore, and OnDestroy
 * takes out again what OnCreate registered.
 */
namespace VoiceRooms;

public partial class VoiceRoomBusinessNodeManager
{
    partial void AddKaraoke() => Add<KTVGameNode>(VoiceRoomConst.KTVGameId, VoiceRoomBusinessNodeType.KTVGameNode, new KTVGameNodeConfig());
}

/// <summary>The voice room while people sing in it.</summary>
public class KTVGameNode : VoiceRoomBaseBusinessNode
{
    KTVMdu ktvMdu;

    public override VoiceRoomBusinessNodeType NodeType => VoiceRoomBusinessNodeType.KTVGameNode;

    public override void OnCreate()
    {
        base.OnCreate();
        ktvMdu = new() { VoiceRoomMdu = Mdu };
        var (core, manager) = (KTVCore.Instance, Mdu.VoiceRoomManager);
        // Must be set before the karaoke starts: KTVNetManager asks for greeting keys and user
        // data only if it finds a VoiceRoomMdu here.
        core.VoiceRoomMdu = Mdu;
        // The first answers may come at once.
        manager.RegisterIVoiceRoomHandles(IVoiceRoomCommonHandle.ECommonBizType.KTV, core.VoiceRoomCommonHandle);
        manager.RegisterIVoiceRoomGameIMReceiver(IVoiceRoomGameIMReceiver.EIMBizType.KTV, core.KTVImpIMReceiver);
        ktvMdu.Init();
        manager.RegisterVoiceRoomSound(core.KTVImpVoiceRoomSound);
        Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.ktv);
    }

    public override void Update() => KTVCore.Instance.Update();

    public override void OnDestroy()
    {
        base.OnDestroy();
        Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.ktv);
        var manager = Mdu.VoiceRoomManager;
        // The handlers go before the karaoke is disposed of, so that the room no longer calls into
        // it half taken down.
        manager.RemoveIVoiceRoomHandles(IVoiceRoomCommonHandle.ECommonBizType.KTV);
        manager.RemoveIVoiceRoomGameIMReceiver(IVoiceRoomGameIMReceiver.EIMBizType.KTV);
        manager.RemoveVoiceRoomSound();
        ktvMdu?.Dispose();
        KTVCore.Instance.OnDestroy();
    }
}
