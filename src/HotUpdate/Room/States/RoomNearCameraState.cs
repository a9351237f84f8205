public class RoomNearCameraState(CRoomStateMachine machine) : BaseNearCameraState(machine)
{
    /// <summary>The panel lays itself out for whom it shows.</summary>
    protected override void OnChangeTargetOpenPanel()
    {
        Panels.CloseUI(UIType.RoomOperateStatePanel, immediately: true);
        Panels.ShowUI(UIType.RoomOperateStatePanel);
    }
}
