using App;
using static BaseRoomStateMachine;

/// <summary>The room's mode. Set <see cref="Args"/> first when the mode takes any, then <see cref="CurState"/>; the last wish before a frame counts.</summary>
public class CRoomStateMachine(string uid) : RoomBaseComponent(uid)
{
    CRoomDataModuleData _moudleData;
    StateType _oldState;

    public bool IsInit;
    public object[] Args;
    public BaseRoomStateMachine RoomStateMachine;

    /// <summary>What is wished for, not what runs.</summary>
    public StateType CurState { get; set; }

    /// <summary>Before the present one.</summary>
    public StateType PreState { get; private set; }

    public RoomDataModule RoomDataModule => (_moudleData ??= World?.GetCRoomDataModuleData(SpaceId))?.RoomDataModule;

    public override void InitParam() => IsInit = false;
    public override bool IsRefresh() => CurState != _oldState;

    public override void Destroy()
    {
        IsInit = false;
        Stop();
        RoomStateMachine = null;
    }

    public virtual void InitStateMachine()
    {
        IsInit = true;
        // Without data there is only an error to show, the same for all kinds.
        switch ((RoomType?)RoomDataModule?.PersonalRoomData?.OwnedSpaceInfo?.SpaceType ?? RoomDataModule?.RoomType)
        {
            case RoomType.CoupleRoom:
                RoomStateMachine = new CoupleRoomStateMachine(this);
                break;
            case RoomType.Personale or RoomType.Event or RoomType.POI:
                RoomStateMachine = new RoomStateMachine(this);
                break;
            default:
                YLog.Error("RoomStateMachine Init Error: Unknown Room Type");
                return;
        }
        RoomStateMachine.Start([]);
    }

    public void SwitchState()
    {
        PreState = _oldState;
        _oldState = CurState;
        RoomStateMachine?.Enter(CurState, Args ?? []);
    }

    public void Update() => RoomStateMachine?.Update();

    /// <summary>What runs now; null before there is a machine.</summary>
    public BaseRoomState GetCurState() => RoomStateMachine?.CurrentState as BaseRoomState;

    public StateType GetCurrentStateType() => RoomStateMachine?.CurrentStateType ?? default;
    public StateType GetPrevStateType() => RoomStateMachine?.PrevStateType ?? default;
    public bool IsRunning => RoomStateMachine?.Running == true;

    public void Stop()
    {
        if (IsRunning)
            RoomStateMachine.Stop();
    }
}
