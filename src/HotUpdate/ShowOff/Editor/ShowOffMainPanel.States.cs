namespace KivoroFramework;

// What each state shows.
public partial class ShowOffMainPanel
{
    public void SetPanelState(PanelState state, bool isForce = false) { }
    public void SetNormalShowState(bool isShowAni) { }
    public void QsShowOrHideEntry(bool isShown) { }
}
