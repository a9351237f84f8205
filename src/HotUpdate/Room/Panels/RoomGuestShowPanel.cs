/*
 * A panel whose one button of its own closes it.
 */
namespace KivoroFramework;

public class RoomGuestShowPanel : UIPanelViewRef<APP.RoomGuestShowPanelRef>
{
    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.SelfReturnBtn.OnClick.Add(() => Close());
    }
}
