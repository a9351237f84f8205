/*
 * Shows a panel whose return button closes it.
 */
namespace KivoroFramework;

public class RoomSharePanel : UIPanelViewRef<APP.RoomSharePanelRef>
{
    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.ReturnBtn.OnClick.Add(() => Close());
    }
}
