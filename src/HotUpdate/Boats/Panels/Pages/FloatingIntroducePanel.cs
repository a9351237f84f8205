/*
 * Gives an introduction panel its one action: the confirm button closes it.
 */
namespace KivoroFramework;

public class FloatingIntroducePanel : FloatingBasePanel<APP.FloatingIntroducePanelRef, FloatingHomeNode>
{
    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.ConfirmBtn.OnClick.Add(() => Close());
    }
}
