/// <summary>Waits for what the person chooses on the panel.</summary>
public abstract class BaseErrorState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    public override void Enter(params object[] args)
    {
        Panels.CloseUI(UIType.PersonalSpaceLoadingPanel);
        Net.TellWhetherClosed(true);
        // Without RoomErrorStatePanelParams as the first argument no panel opens, though the true
        // has been sent by then.
        if (args is [RoomErrorStatePanelParams error, ..])
            Panels.ShowUI(UIType.RoomErrorStatePanel, error);
    }

    public override void Exit()
    {
        Panels.CloseUI(UIType.RoomErrorStatePanel);
        // Sent whether or not a panel was shown, so the true from Enter is always taken back.
        Net.TellWhetherClosed(false);
    }
}
