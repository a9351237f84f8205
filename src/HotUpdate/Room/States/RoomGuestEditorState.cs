/// <summary>On stage in a friend's room.</summary>
public class RoomGuestEditorState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    public override void Enter(params object[] args)
    {
        if (!RoomUtil.ProfileEnterNote)
            Panels.ShowUI(UIType.RoomOperateStatePanel, true);
        else if (!Store.IsMeRoom)
            RoomUtil.ProfileEnterNote = false;
        Panels.CloseUI(UIType.RoomFurniturePanel);
    }

    public override void Exit() => Panels.CloseUI(UIType.RoomOperateStatePanel, immediately: true);
}
