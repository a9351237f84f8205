/*
 * Offers a retry button that has the current node ask for the park's data again, then closes the
 * panel without waiting for the answer.
 */
namespace KivoroFramework;

/// <summary>Nobody answers: another try.</summary>
public class AmusementParkErrorPanel : SquareBasePanel<APP.AmusementParkErrorPanelRef, AmusementParkWaitInputNode>
{
    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnRetry.OnClick.Add(Retry);
    }

    void Retry()
    {
        AmusementParkBusinessTrackHelper.ClickRetryBtn();
        CurrentNode?.OnClickRetryBtn();
        UIManager.Instance.CloseUI(UIType.AmusementParkErrorPanel, null, false);
    }
}
