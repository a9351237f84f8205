/// <summary>A kept look was put into the room's data, and is built under a cover. Decorating goes on with it.</summary>
public class RoomRefreshUseTemplateState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    CRoomLoadingData _cRoomLoadingData;
    bool _loadingOutTime;

    public override void Enter(params object[] args)
    {
        // If this state is entered again, a timeout left from last time would end the wait at the
        // first Update.
        _loadingOutTime = false;
        Messenger.AddListener(MsgType.RoomLoadingOutTime, RoomLoadingOutTime);
        _cRoomLoadingData = RoomMgr.Instance.ECSRoomWorld.GetCRoomLoadingData(SpaceId);
        // Cleared before RefreshRoom is called below, as Update asks this same object whether
        // loading is done.
        _cRoomLoadingData?.Clear();
        Messenger.Broadcast(MsgType.LoadingPanelShowFlag, true);
        Panels.ShowUI(UIType.PersonalSpaceLoadingPanel, ScreenType.Center);
        if (!Panels.GetUIIsOpenning(UIType.RoomEditPanel))
            Panels.ShowUI(UIType.RoomEditPanel);
        Store.BroadcastSelectedIds();
        Messenger.Broadcast(MsgType.FurnitureColorsChanged);
        RoomUtil.ChangeSize(Store.RoomInfo?.GetSpaceInfos(), SpaceId);
        RoomUtil.RefreshAllWalls(SpaceId);
        RoomResMgr.Instance.RefreshRoom(SpaceId, Store.BroadcastSelectedIds);
    }

    void RoomLoadingOutTime() => _loadingOutTime = true;

    public override void Update()
    {
        // Only a plain false keeps the cover up. Without loading data the answer is null, which
        // isn't false, so the state is left at once; a timeout ends the wait even while loading
        // goes on.
        if (_loadingOutTime || _cRoomLoadingData?.IsLoadDone() != false)
            Wish = BaseRoomStateMachine.StateType.WaitInputEditState;
    }

    public override void Exit()
    {
        Messenger.RemoveListener(MsgType.RoomLoadingOutTime, RoomLoadingOutTime);
        Messenger.Broadcast(MsgType.LoadingPanelShowFlag, false);
        RoomMgr.Instance.ECSRoomWorld?.GetCWindowMgr(SpaceId)?.SelectLightWindow();
    }
}
