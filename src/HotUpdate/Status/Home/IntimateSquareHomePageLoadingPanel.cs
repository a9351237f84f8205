/*
 * Shows the loading smile while the home page waits for data, or the retry layout at once when the
 * network state is unknown. A failed load switches it to retry. The retry message presses the
 * panel's own button, so a request from the home node takes the same way as a tap.
 */
namespace KivoroFramework;

/// <summary>Where the avatar will be: loading, or try again.</summary>
public class IntimateSquareHomePageLoadingPanel : SquareBasePanel<APP.IntimateSquareHomePageLoadingPanelRef, IntimateSquareHomePageNode>
{
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        bool isOffline = UnityNetworkStateManager.Instance.CurrentNetworkStateType == NetworkStateType.Unknown;
        viewRef.LoadingSmileLayoutMono.Init(
            Retry, isOffline ? LoadingSmileLayoutMono.LayoutStatus.RetryLayout : LoadingSmileLayoutMono.LayoutStatus.LoadingSmile, true);
    }

    public override void OnAwake()
    {
        base.OnAwake();
        Life.Hear(MsgType.IntimateSquareDataLoadedFailed, () => viewRef.LoadingSmileLayoutMono.SetLayoutStatus(LoadingSmileLayoutMono.LayoutStatus.RetryLayout));
        Life.Hear(MsgType.IntimateSquareRetryClick, () => viewRef.LoadingSmileLayoutMono.OnClickRetryBtn());
    }

    /// <summary>
    /// Does nothing when the current node is not one of the stage nodes, as the cast then gives
    /// null.
    /// </summary>
    void Retry() => (SquareMdu?.BusinessNodeManager?.GetCurrentNode() as IntimateSquareStageNode)?.Retry();
}
