/*
 * Closes itself from its return button and adds nothing else to the base panel.
 */
namespace KivoroFramework;

public class RoomPostMessagePanel : UIPanelViewRef<APP.RoomPostMessagePanelRef>
{
    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.ReturnBtn.OnClick.Add(() => Close());
    }
}
