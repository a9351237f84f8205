/*
 * Closes the panel from either of its two close buttons, and reports the detail exposure whenever
 * SetData hands it its arguments.
 */
namespace KivoroFramework;

/// <summary>How a room comes to have more rooms.</summary>
public class SpaceUnlockPanel : UIPanelViewRef<APP.SpaceUnlockPanelRef>
{
    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnClose.OnClick.Add(() => Close());
        viewRef.BtnClose1.OnClick.Add(() => Close());
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        RoomUIBuryPoint.SpaceUnlockDetailExposure();
    }
}
