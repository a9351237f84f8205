/// <summary>Builds the room, and waits until everything stands; not for long.</summary>
public abstract class BaseLoadState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    /// <summary>
    /// Measured in unscaled time, so a slowed or halted game clock doesn't stretch it.
    /// </summary>
    const double LongestSeconds = 5;

    bool _loadingOutTime;
    double _lastTime;

    public override void Enter(params object[] args)
    {
        (_lastTime, _loadingOutTime) = (Time.UnscaledNow, false);
        // Added before the load starts, so a message sent during it is heard.
        Messenger.AddListener(MsgType.RoomLoadingOutTime, RoomLoadingOutTime);
        Windows?.Clear();
        RoomUtil.ChangeSize(Store.RoomInfo?.GetSpaceInfos(), SpaceId);
        // On a map the same modes run, and it places its things by itself.
        if (RoomMgr.Instance.CurRoomWord is RoomWorld)
            RoomResMgr.Instance.LoadRoom(SpaceId, false);
    }

    public void RoomLoadingOutTime() => _loadingOutTime = true;

    protected abstract void EnterNextState();

    public override void Update()
    {
        // A missing world or missing loading data counts as not done, and then only the flag leads
        // on.
        if (_loadingOutTime || RoomMgr.Instance.ECSRoomWorld?.GetCRoomLoadingData(SpaceId)?.IsLoadDone() == true)
        {
            EnterNextState();
            // One timeout gives one call of EnterNextState; a finished load would give it again
            // for as long as this mode lasts.
            _loadingOutTime = false;
        }
        else if (Time.UnscaledNow - _lastTime > LongestSeconds)
        {
            // Only raises the flag: when 5.1 seconds have passed it is set here, and the next
            // Update goes on with whatever stands.
            _loadingOutTime = true;
        }
    }

    public override void Exit()
    {
        Windows?.SelectLightWindow();
        Messenger.RemoveListener(MsgType.RoomLoadingOutTime, RoomLoadingOutTime);
    }
}
