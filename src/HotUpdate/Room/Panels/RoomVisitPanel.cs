/*
 * Shows a panel whose return button closes it.
 */
namespace KivoroFramework;

public class RoomVisitPanel : UIPanelViewRef<APP.RoomVisitPanelRef>
{
    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.ReturnBtn.OnClick.Add(() => Close());
    }
}
