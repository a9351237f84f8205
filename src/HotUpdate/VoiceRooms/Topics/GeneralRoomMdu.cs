namespace VoiceRooms;

/// <summary>How name plates and free seats look: on a dark place, on a light one.</summary>
public enum ETemplateColorType { Lark = 1, Light = 2 }

public enum EPlayerSeatUpdateType { ENTER_SEAT, LEAVE_SEAT, CHANGE_SEAT }

public enum EPlayerRole { PLAYER, HOST }

public enum ESeatType { NONE, SEAT_FIX, FREE_WALK }

public enum EPropType { PROP_OFF, PROP_ON }

public static class GeneralRoomConst
{
    /// <summary>Milliseconds between two reports of how loud everybody is.</summary>
    public const int VolumeInterval = 300;
}

/// <summary>A part of the scene that knows its room.</summary>
public abstract class GeneralRoomBaseView : Behaviour
{
    [Runtime] public GeneralRoomMdu GeneralRoomMdu;

    public virtual void Init(GeneralRoomMdu mdu) => GeneralRoomMdu = mdu;
    public virtual void OnShow() { }
    public virtual void OnHide() { }
    public virtual void OnDispose() { }
}

/// <summary>A room in which people sit in their circles and talk.</summary>
public class GeneralRoomMdu
{
    readonly Lifetime life = new();

    public GeneralRoomBusinessNodeManager BusinessNodeManager { get; set; }
    public GeneralRoomCtrlGroup CtrlGroup { get; set; }
    public GeneralRoomModel Model { get; set; }

    /// <summary>Known before <see cref="Init"/>.</summary>
    public VoiceRoomMdu VoiceRoomMdu { get; set; }

    public GeneralRoomImpVoiceRoomCommonHandle VoiceRoomCommonHandle { get; set; }
    public GeneralRoomImpIMReceiver GeneralRoomImpIMReceiver { get; set; }
    public GeneralRoomImpVoiceRoomSound GeneralRoomImpVoiceRoomSound { get; set; }

    public GeneralRoomMdu() => (VoiceRoomCommonHandle, GeneralRoomImpIMReceiver, GeneralRoomImpVoiceRoomSound) = (new(this), new(this), new(this));

    public void Init()
    {
        BusinessNodeManager = new(this) { OnStackPopToEmpty = () => NAModuleMgr.Instance.PopModule(null) };
        Model = new();
        CtrlGroup = new(this);
        Model.Init(this);
        CtrlGroup.Init();
        life.EachFrame(Update);
        life.EachLateFrame(LateUpdate);
        BusinessNodeManager.Start();
    }

    public void Update()
    {
        CtrlGroup.OnUpdate();
        BusinessNodeManager.OnUpdate();
    }

    public void LateUpdate() => CtrlGroup.OnLateUpdate();

    public void Dispose()
    {
        life.End();
        Model.Dispose();
        CtrlGroup.OnDispose();
        BusinessNodeManager?.Clear();
    }
}
